// Installs the stand-ins.
