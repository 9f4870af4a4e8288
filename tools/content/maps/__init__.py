"""Makes templates, walkable ground and pictures from the text files in assets/maps."""
