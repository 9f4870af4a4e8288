"""Reads, checks and packs the game's content: tables, texts, notices and configuration."""
