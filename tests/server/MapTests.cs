using Common;
using Server;
using Xunit;

public class MapTests
{
    [Fact]
    public async Task A_player_sees_the_cities_of_others_in_the_part_asked_for()
    {
        await using var server = new LocalServer(new ServerOptions { StandingTime = 1_700_000_000 });
        using var anna = new TestClient(server);
        using var bert = new TestClient(server);
        EntryTests.Settle(anna, "anna", "Anna", 6001);
        EntryTests.Settle(bert, "bert", "Bert", 6001);
        var (x, y) = server.Loop.Ask(() => server.World.PlayerNamed("Bert")!.Thing.Table("city_rec").Rows.Select(city => (city.Int("x"), city.Int("y"))).Single());

        var answer = Ask(x, y, x + 5, y + 5);
        Assert.Equal([1, 0, 0, 0, 0, 1, 0, 0, 0], answer[4..13]);
        Assert.Equal(new Server.Wire.WideText("Bert"), answer[14]);
        Assert.Equal([x << 16 | y, 1], answer[16..18]);
        Assert.Equal(new object[9].Select(_ => (object)0), Ask(x + 1, y + 1, x + 5, y + 5)[4..]);

        List<object> Ask(int left, int top, int right, int bottom)
        {
            anna.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, left << 16 | top, right << 16 | bottom, 0, 0);
            return anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS);
        }
    }
}
