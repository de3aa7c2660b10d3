// All features use the shared code in Holdings, so they needn't import its namespace in each file.
global using Server.Holdings;
