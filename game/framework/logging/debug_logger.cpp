// Logging by category.
