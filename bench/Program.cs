// Ends at once with exit code 0, which means success.
return 0;
