// The game joined to its services.
