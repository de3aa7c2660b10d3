/*
 * Checks on a running local server that allies can defend, supply and succeed one another, and
 * that the right player reads about it. A test settles its players, lets Ally or FoundAlliance
 * unite them, gives orders through the clients and then reads the news, reports or log. Orders
 * return the refusal, so null means that the server accepted them. Direct access to the world goes
 * through server.Loop.Ask, and marches end when PassTime moves the fixed clock on. Players must be
 * settled before an alliance is founded, because it is founded with their names.
 */
using Server.World;

/// <summary>Tests of what members of an alliance do for each other, and what they are told about it.</summary>
public sealed class AllyTests
{
    const int Metal = (int)ResType.RESOURCE_TYPE_METAL;

    /// <summary>
    /// Anna leads the new alliance, which is why she can expel members and name an heir in the
    /// tests below, while Bert is a plain member.
    /// </summary>
    static void Ally(LocalServer server) => server.Loop.Ask(() => server.FoundAlliance("Owls", "Anna", "Bert"));

    [Fact]
    public async Task Expelling_a_member_who_has_just_left_is_not_blamed_on_a_missing_right()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Ally(server);
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_QUIT));
        // Bert has already gone, so the order may fail, but not for lack of a right, since Anna
        // leads the alliance. Which other answer she gets is left open.
        Assert.NotEqual("UIAlliance_NoRight", anna.Refusal(AllianceOrders.CS_GUILD_FIRE, "Bert"));
    }

    [Fact]
    public async Task A_chosen_successor_is_told_when_the_choice_is_withdrawn()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        Ally(server);
        // Ally takes in Anna and Bert, so Carl joins here directly in the world, without an order
        // from a client.
        server.Loop.Ask(() =>
            Alliances.Join(Alliances.Named(server.World, "Owls")!, server.Player("Carl"), TestClock.Start)
        );
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_DO_DEMISE, "Bert"));
        Assert.Contains("UIAlliance_WillLead#Anna,Owls", bert.ReadNews());
        // Naming Carl replaces Bert without a cancellation in between, and it is Bert, the one
        // replaced, who must hear of it.
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_DO_DEMISE, "Carl"));
        Assert.Contains("UIAlliance_OtherHeir#Anna,Owls", bert.ReadNews());
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_CANCEL_DEMISE));
        Assert.Contains("UIAlliance_LeadsOn#Anna,Owls", carl.ReadNews());
        // The choice was withdrawn above, so Carl has to be named again; otherwise his leaving
        // would take no heir from Anna.
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_DO_DEMISE, "Carl"));
        Assert.Null(carl.Refusal(AllianceOrders.CS_GUILD_QUIT));
        Assert.Contains("UIAlliance_HeirGone#Carl,Owls", anna.ReadNews());
    }

    [Fact]
    public async Task A_player_is_told_when_an_ally_guards_the_city_and_wins()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        Ally(server);
        var army = server.ArmyOf("Bert");
        var home = server.HomeOf("Anna");
        Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_Defend, home.X, home.Y));
        server.PassTime(Hour);
        Assert.Contains($"March_Helper#Bert,{home.X},{home.Y}", anna.ReadNews());

        server.Arm("Bert", soldiers: 1000);
        var attack = server.Arm("Carl", soldiers: 10);
        // With this field near Anna's city, Carl's army can reach it.
        server.Loop.Ask(() => server.Player("Carl").Role.Fields.Add(new() { X = home.X + 3, Y = home.Y }));
        Assert.Null(carl.March(attack, MarchType.PURPOSE_TYPE_FIGHT, home.X, home.Y));
        server.PassTime(Hour);
        Assert.Contains($"March_HelperWon#Bert,Carl,{home.X},{home.Y}", anna.ReadNews());

        // When Bert, who defends Anna's city, is beaten, Anna gets a report about the damage to her walls.
        server.Arm("Anna", soldiers: 0);
        // The odds are reversed, 10 against 1000, and Anna's own army has no soldiers that could
        // win the fight for Bert.
        server.Arm("Bert", soldiers: 10);
        attack = server.Arm("Carl", soldiers: 1000);
        Assert.Null(carl.March(attack, MarchType.PURPOSE_TYPE_FIGHT, home.X, home.Y));
        server.PassTime(Hour);
        // Single also proves that the fight Bert won left Anna without a report, since that one
        // would make two.
        Assert.Equal(
            (FightResultType.Failure, true),
            server.Loop.Ask(() =>
            {
                var report = server.Player("Anna").Role.Reports.Single();
                return (report.Result, WallDamageIn(report.ReportText) > 0);
            })
        );
        // The experience and exploit that Bert gained in defence must not show in Anna's report.
        var (hers, his) = server.Loop.Ask(() => (Story("Anna"), Story("Bert")));
        var experience = $"#{ReportRecord.HeroExperience:D},[5-9],";
        // Bert's text must match first: it shows that the pattern finds such an entry at all, so
        // its absence from Anna's text means something.
        Assert.Matches(experience, his);
        Assert.DoesNotMatch($"{experience}|#{ReportRecord.Exploit:D},{ShowAttack.Defend:D},", hers);

        // The report is one string of separated fields, and the number of the enum member is the
        // index of the field.
        static int WallDamageIn(string report) =>
            int.Parse(report.Split(BattleReportText.Separator)[(int)ReportBattleField.WallDamage]);

        // The last report leads to the battle: its id finds the battle saved for that player,
        // whose actions are returned. This reads the world directly, so it must be called inside
        // Loop.Ask.
        string Story(string name)
        {
            var player = server.Player(name);
            return BattleReports.SavedBattleOf(player, player.Role.Reports[^1].BattleUid)!.Actions;
        }
    }

    [Fact]
    public async Task Goods_from_an_ally_are_announced_with_their_amounts()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Ally(server);
        var army = server.ArmyOf("Bert");
        var home = server.HomeOf("Anna");
        Assert.Null(bert.Carry(army, home.X, home.Y, (Purse.Crop, 200), (Metal, 100)));
        server.PassTime(Hour);
        // The amounts have fixed places: 200 crops come first, 100 metal third, and resources that
        // weren't sent stand as 0.
        Assert.Contains($"March_Goods#Bert,{home.X},{home.Y},@,goods:200|0|100|0", anna.ReadNews());

        // Anna's stores are full now, so the goods can't be unloaded.
        server.Loop.Ask(() => Purse.GiveBeyondLimit(server.Player("Anna"), Purse.Crop, 1_000_000));
        Assert.Null(bert.Carry(army, home.X, home.Y, (Purse.Crop, 200)));
        server.PassTime(Hour);
        Assert.Contains($"March_GoodsLeft#{home.X},{home.Y}", bert.ReadNews());

        // The army marches from a fort now, where it gets no goods for cities.
        server.Loop.Ask(() =>
        {
            var sender = server.Player("Bert");
            Forts.MoveIn(
                sender,
                Armies.Led(sender).Single(),
                server.World.Add<Fort>(static fort => fort.Name = "Rest")
            );
        });
        Assert.Equal(MarchRefusals.LivesInFort, bert.Carry(army, home.X, home.Y, (Metal, 100)));
    }

    [Fact]
    public async Task An_army_sent_to_a_missing_building_site_is_refused_with_a_reason()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Ally(server);
        var (x, y) = server.HomeOf("Anna");
        // No fort is being built five fields away in both directions, so the march must be refused
        // at once instead of setting out for nothing.
        Assert.Equal("Fort_Gone", bert.March(server.ArmyOf("Bert"), MarchType.PURPOSE_TYPE_BUILD_FORT, x + 5, y + 5));
    }

    [Fact]
    public async Task An_alliance_reads_that_the_main_city_of_a_member_has_fallen()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var army = server.Arm("Bert", soldiers: 20_000);
        var (x, y) = server.Loop.Ask(() =>
        {
            // With one member in each alliance, Bert's attack doesn't hit an ally, and the entry
            // in the log of the Owls must be about Anna.
            server.FoundAlliance("Owls", "Anna");
            server.FoundAlliance("Foxes", "Bert");
            var home = Cities.HomeOf(server.Player("Anna"))!.Value;
            var city = Cities.At(server, home.X, home.Y)!;
            // Wear the walls down, so that the next attack breaks them.
            Cities.DamageWalls(server.World, city, Cities.MaxWallHealth(city) - 1, TestClock.Start);
            return home;
        });
        // Damage of the maximum less one leaves full walls with a single point, so the city still
        // stands until this army arrives.
        Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_FIGHT, x, y));
        server.PassTime(Hour);
        Assert.True(server.Loop.Ask(() => LostCities.Has(server.Player("Anna"))));
        // ToList copies the entries while still inside the loop, so the check doesn't walk through
        // a log that the server may be changing.
        Assert.Contains(
            AllianceLogEvent.MemberLostCity,
            server.Loop.Ask(() =>
                Alliances.Named(server.World, "Owls")!.Log.Select(static entry => entry.Type).ToList()
            )
        );
    }
}
