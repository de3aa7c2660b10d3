using Server.World;

/// <summary>Tests of the text with which the server records what happened in a battle.</summary>
public sealed class BattleStoryTests
{
    [Fact]
    public async Task A_flag_that_gives_courage_counts_in_the_fight_and_stands_in_the_report()
    {
        const int lion = 101;
        const int crown = 100;
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            var army = anna.Own<Army>().First();
            var chief = Heroes.Of(anna, army.ChiefUID)!;
            Fly(crown);
            var attackBefore = chief.Atk;
            Fly(lion);
            Assert.Equal(attackBefore + chief.AtkInit * 0.05f, chief.Atk, 0.01f);
            var story = BattleStory.Write(
                BattleStory.Of(anna, army),
                BattleStory.Of(GameTables.Get<NpcArmyConf>().Rows[0]),
                terrain: 0
            );
            Assert.Contains($"#{(int)ReportRecord.Buffs},0,17#", story);
            Assert.EndsWith($"#{(int)ReportRecord.Flags},{lion},1,0,0", story);

            void Fly(int flag)
            {
                anna.Role.WarStyle = flag;
                server.Rules.BuffsChanged(anna);
            }
        });
    }

    [Fact]
    public async Task A_desert_takes_some_soldiers_before_the_fight()
    {
        const int soldiersPerHero = 1000;
        const int lostPercent = 2;
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Resource = (Purse.Crop, Level: 1), Land = (Climate.Tropical, Ground.Desert) },
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        var army = server.Arm("Anna", soldiersPerHero);
        var (x, y, heroes) = server.Loop.Ask(() =>
            (
                Armies.Led(server.Player("Anna")).First().ReturnX + 4,
                Armies.Led(server.Player("Anna")).First().ReturnZ,
                Armies.HeroesOf(server.Player("Anna"), Armies.Led(server.Player("Anna")).First()).Count()
            )
        );
        Assert.Null(client.March(army, MarchType.PURPOSE_TYPE_FIGHT, x, y));
        server.PassTime(5 * Minute);
        var story = server.Loop.Ask(() => server.Player("Anna").Own<SavedBattle>().Single().Actions);
        Assert.Contains(
            $"#{(int)ReportRecord.PreLose},{heroes * soldiersPerHero * lostPercent / 100},0,{(int)Ground.Desert},{(int)Climate.Tropical}",
            story
        );
    }
}
