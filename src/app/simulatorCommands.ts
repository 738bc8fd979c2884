export {} // Only the simulator has commands.
