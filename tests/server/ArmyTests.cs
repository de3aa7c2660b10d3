using Server.Features;
using Server.World;

/// <summary>Armies at home: heroes join, change places and leave, and no soldier is lost on the way.</summary>
public sealed class ArmyTests
{
    const int Join = 1, Leave = 2, Heroes = 7, Formation = 8, Counts = 14, Dismiss = 15;
    const int Command = ClientMsgDefine.CLIENT_CUSTOMMSG_ARMY_MGT, Answer = ServerMsgDefine.SERVER_CUSTOMMSG_ARMY_MGT;

    static Player Anna(LocalServer server) => server.World.PlayerNamed("Anna")!;
    static string[] Stand(LocalServer server, string army) =>
        server.Loop.Ask(() => Armies.HeroesOf(Anna(server), Armies.Of(Anna(server), army)!).Select(static hero => $"{hero.Int("ArmyPos")} {hero.Text("Config")}").ToArray());

    [Fact]
    public async Task Heroes_join_change_places_and_go_home_with_their_soldiers()
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var client = TestClient.Settled(server);
        var (army, chief, second, guest, empty) = server.Loop.Ask(() =>
        {
            var army = Armies.Led(Anna(server)).Single();
            var heroes = Armies.HeroesOf(Anna(server), army).ToList();
            return (army.Uid, heroes[0].Uid, heroes[1].Uid, Server.Features.Heroes.Recruit(Anna(server), "Hero5001")!.Uid,
                Anna(server).Own(Schema.ArmyOwner).First(static army => !Armies.IsLed(army)).Uid);
        });
        Assert.Equal(["1 Hero3001", "2 Hero3002", "3 Hero4003"], Stand(server, army));

        // Two change places, one comes for another, and a leader who steps back leaves the lead to the next.
        Assert.Null(client.Refusal(Command, Join, client.City, army, 1, second, 1));
        Assert.Equal(["1 Hero3002", "2 Hero3001", "3 Hero4003"], Stand(server, army));
        Assert.Null(client.Refusal(Command, Join, client.City, army, 2, guest));
        Assert.Null(client.Refusal(Command, Join, client.City, army, 5, second));
        Assert.Equal(["1 Hero5001", "3 Hero4003", "5 Hero3002"], Stand(server, army));
        Assert.Equal(100, server.Loop.Ask(() => Reserves.Count(Anna(server).City(client.City)!, Server.Features.Heroes.Of(Anna(server), chief)!.Int("SoldierType"))));

        Assert.Equal("CreateArmyMaxCount", client.Refusal(Command, Join, client.City, empty, 1, chief, 1));
        Assert.Equal("aj_hero_busy2", client.Refusal(Command, Join, client.City, empty, 1, guest, 1));
        server.Loop.Ask(() => Armies.Of(Anna(server), army)!["MoveStatus"] = 1);
        Assert.Equal("UIArmyInBusy", client.Refusal(Command, Leave, client.City, army, 3));
        server.Loop.Ask(() => Armies.Of(Anna(server), army)!["MoveStatus"] = 0);

        client.Ask(Command, Leave, client.City, army, 1);
        Assert.Equal([Leave, 3, guest], client.Answer(Answer)[..3]);
        client.Ask(Command, Counts);
        Assert.Equal([Counts, client.City, 0, 1], client.Answer(Answer));
        Assert.Null(client.Refusal(Command, Join, client.City, empty, 4, chief, 1));
        Assert.Equal(["1 Hero3001"], Stand(server, empty));
    }

    [Fact]
    public async Task Whatever_the_orders_nobody_stands_twice_and_no_soldier_vanishes()
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            var (anna, random) = (Anna(server), new Random(7));
            foreach (var id in (string[])["Hero5001", "Hero4001", "Hero3003", "Hero3004"]) Server.Features.Heroes.Recruit(anna, id);
            var (heroes, armies, city) = (anna.Own(Schema.HeroOwner), anna.Own(Schema.ArmyOwner), anna.City(client.City)!);
            var all = All();
            Assert.Equal(300, all);
            for (var i = 0; i < 10_000; i++)
            {
                var (hero, army, position) = (heroes[random.Next(heroes.Count)], armies[random.Next(armies.Count)], random.Next(1, 6));
                if (random.Next(3) == 0) Armies.Leave(anna, army, position);
                else if (hero.Text("ArmyUID") is "" || hero.Text("ArmyUID") == army.Uid) Armies.Join(anna, army, hero, position, random.Next(5));
                Assert.Equal(all, All());
                foreach (var one in armies)
                {
                    var places = Armies.HeroesOf(anna, one).Select(static hero => hero.Int("ArmyPos")).ToList();
                    Assert.Equal(places.Distinct(), places);
                    Assert.Equal(places.Count > 0, Armies.IsLed(one) && places[0] == 1);
                }
            }
            return 0;

            long All() => armies.Sum(static army => army.Int("TotalCount")) + Enumerable.Range(0, 3).Sum(soldiers => Reserves.Count(city, soldiers));
        });
    }
}
