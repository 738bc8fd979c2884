export {} // Phones know the language of an app by themselves.
