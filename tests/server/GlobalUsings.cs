global using Common;
global using Server;
global using TestKit;
global using Xunit;
