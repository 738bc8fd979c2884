export {} // Phones are steered by their owners.
