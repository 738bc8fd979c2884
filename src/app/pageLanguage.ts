export {} // Only a web page has to declare its language.
