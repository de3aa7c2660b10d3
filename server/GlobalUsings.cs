// Features use the shared code in Holdings. Holdings never use a feature, so this namespace is known everywhere.
global using Server.Holdings;
