# Makes the pictures and sounds that the program reads out of their sources in content/.
