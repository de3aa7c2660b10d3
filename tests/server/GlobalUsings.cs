global using Common;
global using Server;
global using Server.Holdings;
global using TestKit;
global using static TestKit.Durations;
global using Xunit;
