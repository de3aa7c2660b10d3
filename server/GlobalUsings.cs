// Features share what players own. Nothing there knows of a feature, so it names none of theirs.
global using Server.Holdings;
