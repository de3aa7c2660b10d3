global using Common;
global using Server;
global using Server.Holdings;
global using TestKit;
global using Xunit;
