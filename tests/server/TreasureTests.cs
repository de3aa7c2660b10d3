using Common;
using Server;
using Server.Features;
using Server.World;
using TestKit;

/// <summary>Treasures lie on the map for whoever comes first.</summary>
public sealed class TreasureTests
{
    const int Order = 3, Fight = 0, Chest = 139, Great = 0;

    [Theory]
    [InlineData(Chest, 1, 1)]
    [InlineData(1, Great, 5)]
    public async Task A_treasure_has_a_guard_and_is_taken_once_by_each_until_it_is_empty(int kind, int level, int shares)
    {
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), StandingTime = 1_700_000_000 });
        using var client = TestClient.Settled(server);
        var (x, y, copper) = (0, 0, 0L);
        var army = server.Loop.Ask(() =>
        {
            var anna = server.World.PlayerNamed("Anna")!;
            copper = Purse.Money(anna, Purse.Copper).Long("value");
            var city = anna.Thing.Table("city_rec").Rows[0];
            (x, y) = (city.Int("x") + 4, city.Int("y"));
            server.World.Only("frontier").Table("treasure_rec").Add(("x", x), ("y", y), ("kind", kind), ("level", level), ("near", anna.Uid));
            var own = Armies.Led(anna).Single();
            foreach (var hero in Armies.HeroesOf(anna, own)) hero["SoldierCount"] = 3000;
            Armies.Recount(anna, own);
            return own.Uid;
        });
        Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, Order, army, Fight, 0, 4, 0, 0, x, y));
        server.Clock.Advance(600);
        server.Clock.Advance(10);
        server.Loop.Ask(() =>
        {
            var anna = server.World.PlayerNamed("Anna")!;
            // Small ones are the first of the day, and hold twice as much.
            Assert.InRange(Purse.Money(anna, Purse.Copper).Long("value") - copper, level == 1 ? 1600 : 12_000, int.MaxValue);
            Assert.Equal(level == 1 ? 1 : 0, anna.Thing.Int("DoubleSilverCount"));
            Assert.Equal(level == 1 ? 1 : 0, anna.Thing.Int("DoubleExpCount"));
            var treasure = server.World.Only("frontier").Table("treasure_rec").Rows.Single();
            Assert.Equal((anna.Uid + ",", shares > 1), (treasure.Text("taken"), treasure.Int("x") == x));
            Assert.Equal(0, anna.Thing.Int("GridAmount"));
            foreach (var hero in Armies.HeroesOf(anna, Armies.Led(anna).Single())) hero["Stamina"] = 100f;
            return 0;
        });
        server.Clock.Advance(600);
        Assert.Equal(shares > 1 ? "UI_WorldTreasure_12" : "March_NoLand", client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, Order, army, Fight, 0, 4, 0, 0, x, y));
    }

    [Fact]
    public async Task Once_on_a_day_for_it_scouts_find_treasures_in_the_south()
    {
        // A Tuesday.
        await using var server = new LocalServer(new() { Places = new FlatPlaces { Open = true }, StandingTime = 1_700_000_000 });
        using var client = TestClient.Settled(server);
        Assert.Equal("Hunt_NotToday", client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_WW));
        Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_TP));
        var (home, found) = server.Loop.Ask(() =>
            (Cities.HomeOf(server.World.PlayerNamed("Anna")!)!.Value, server.World.Only("frontier").Table("treasure_rec").Rows.Select(static row => (X: row.Int("x"), Y: row.Int("y"))).ToList()));
        Assert.Equal(3, found.Count);
        Assert.All(found, place => Assert.True(place.X > home.X && place.Y > home.Y));
        Assert.Equal("Hunt_NotToday", client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_TP));
    }

    [Fact]
    public async Task A_master_teaches_the_first_hero_who_knows_less_than_he()
    {
        const int fencer = 163;
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), StandingTime = 1_700_000_000 });
        using var client = TestClient.Settled(server);
        server.Arm("Anna", 3000);
        var (army, x, y) = server.Loop.Ask(() =>
        {
            var anna = server.World.PlayerNamed("Anna")!;
            var own = Armies.Led(anna).Single();
            if (Armies.HeroesOf(anna, own).Count() < 2) Armies.Join(anna, own, anna.Own(Schema.HeroOwner).First(hero => hero.Text("ArmyUID") == ""), 2);
            Armies.HeroesOf(anna, own).First()["AtkResAdd"] = 9f;
            var (x, y) = (own.Int("ReturnX") + 4, own.Int("ReturnZ"));
            for (var i = 0; i < 2; i++) server.World.Only("frontier").Table("treasure_rec").Add(("x", x), ("y", y + 4 * i), ("kind", fencer), ("level", 1), ("near", anna.Uid));
            return (own.Uid, x, y);
        });
        for (var i = 0; i < 2; i++)
        {
            Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, Order, army, Fight, 0, 4, 0, 0, x, y + 4 * i));
            server.Pass(1200);
            server.Arm("Anna", 3000);
        }
        server.Loop.Ask(() =>
        {
            var anna = server.World.PlayerNamed("Anna")!;
            Assert.Equal([10f, 2f], Armies.HeroesOf(anna, Armies.Led(anna).Single()).Take(2).Select(static hero => (float)hero["AtkResAdd"]));
            Assert.Equal(2, anna.Own(BattleReports.Battle).Count(static story => story.Text("actions").Contains(",AtkResAdd")));
            return 0;
        });
    }
}
