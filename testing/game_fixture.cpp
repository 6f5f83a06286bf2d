// The fixture of tests that play the whole game.
