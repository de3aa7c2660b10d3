/*
 * Plays through the duties of heroes with a server and a client in the same process. Orders go
 * through the client, where a refusal of null means that the server accepted them, while the Ask
 * helpers prepare and read the player's state on the server's loop. The two tests with a restart
 * run one server after the other on the same folder, and carry only a slot or an id from the first
 * to the second.
 */
using Server.World;

/// <summary>
/// Tests of heroes: that they have one post at a time, recover stamina, and keep the right soldiers and books after a
/// change.
/// </summary>
public sealed class HeroDutyTests : IDisposable
{
    const int Appoint = ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE;
    const int Work = ClientMsgDefine.CLIENT_CUSTOMMSG_PROC_EVENT;
    const HeroAssistDef.AssistJobType Officer = HeroAssistDef.AssistJobType.AJT_OFFICER;
    const HeroAssistDef.OfficerType Taxes = HeroAssistDef.OfficerType.OT_TALLAGE;

    /// <summary>
    /// xUnit creates a new instance of the class for each test, so tests don't share a folder. It
    /// is deleted only after the test, when both servers of a restart are done with it.
    /// </summary>
    readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    // Soldiers of the first level.
    const int Spearmen = 1101;
    const int Riders = 2101;

    /// <summary>
    /// Looks the player up on each call, so it also works with the second server after a restart. A
    /// question may return a live object such as a hero, but its changing values should then be
    /// read in another Ask, as the tests do with ArmyPos.
    /// </summary>
    static T Ask<T>(LocalServer server, Func<Player, T> question) =>
        server.Loop.Ask(() => question(server.Player("Anna")));

    static void Ask(LocalServer server, Action<Player> change) => server.Loop.Ask(() => change(server.Player("Anna")));

    /// <summary>
    /// The order asks for a post and names the profession it belongs to, so the hero in this slot
    /// needs the profession Officer first.
    /// </summary>
    static AppointOfficer AsTaxCollector(int heroSlot) =>
        new()
        {
            HeroSlot = heroSlot,
            Post = Taxes,
            Profession = Officer,
        };

    /// <summary>Recruits a hero who can hold a post.</summary>
    static Hero Hire(Player player)
    {
        // Recruit can return null, and the tests rely on it succeeding here. The profession is set
        // directly, without the orders by which a player would have it learned.
        var hero = Heroes.Recruit(player, "Hero5001")!;
        hero.AssistJob = Officer;
        hero.AssistLevel = 1;
        return hero;
    }

    [Fact]
    public async Task A_hero_serves_in_an_army_or_in_an_office_but_never_in_both()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var (army, second) = Ask(server, player =>
        {
            // Single demands that the settled player leads exactly one army, and ElementAt(1) that
            // it has at least two heroes. The second hero becomes an officer here, so that the
            // refusal below can only come from serving in the army.
            var army = Armies.Led(player).Single();
            var second = Armies.HeroesOf(player, army).ElementAt(1);
            second.AssistJob = Officer;
            second.AssistLevel = 1;
            return (army.Uid, second);
        });
        Assert.Equal(HeroDuties.Busy, client.Refusal(Appoint, AsTaxCollector(second.Slot)));
        Assert.Equal(
            HeroDuties.Busy,
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_JOB,
                new LearnProfession { HeroSlot = second.Slot, Profession = HeroAssistDef.AssistJobType.AJT_MERCHANT }
            )
        );

        // Heroes leave an army by their position, so it is read just before the order. Once the
        // hero is out, the same appointment that was refused above is accepted.
        Assert.Null(client.RemoveHero(army, Ask(server, _ => second.ArmyPos)));
        Assert.Null(client.Refusal(Appoint, AsTaxCollector(second.Slot)));
        // Now the office keeps the hero out of the army. The same order succeeds below once the
        // hero is relieved, which shows that the office was the only obstacle.
        Assert.Equal(HeroDuties.Busy, client.AddHero(army, position: 2, second.Uid));
        Assert.Null(
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE,
                new RelieveOfficer { HeroSlot = second.Slot, Post = Taxes }
            )
        );
        Assert.Null(client.AddHero(army, position: 2, second.Uid));
        Assert.Equal(army, Ask(server, _ => second.ArmyUID));
    }

    [Fact]
    public async Task Heroes_recover_stamina_overnight_even_after_a_late_order()
    {
        const long night = 10 * Hour;
        int slot;
        // The first server must be disposed before the second one opens the folder. That is why
        // each has its own block and the slot is declared outside of them.
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start, Folder = folder.Path }))
        {
            using var client = TestClient.Settled(server);
            slot = Ask(server, static player => Hire(player).Slot);
            Assert.Null(client.Refusal(Appoint, AsTaxCollector(slot)));
            Assert.Null(client.Refusal(Work, new BeginOfficerWork { HeroSlot = slot, OfferIndex = 0 }));
            // Without this check, the full stamina at the end would prove nothing, as the work
            // might have cost none.
            Assert.True(Ask(server, player => player.Own<Hero>().First(hero => hero.Slot == slot).Stamina) < 100);
        }
        // The clock starts ten hours later, so all but the last minute of the recovery passes
        // while no server is running.
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start + night, Folder = folder.Path }))
        {
            using var client = TestClient.Back(server);
            server.Clock.Advance(Minute);
            Assert.Equal(100f, Ask(server, player => player.Own<Hero>().First(hero => hero.Slot == slot).Stamina));
        }
    }

    [Fact]
    public async Task Soldiers_that_were_offered_for_money_wait_for_an_answer_over_a_restart()
    {
        string hero;
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start, Folder = folder.Path }))
        {
            using var client = TestClient.Settled(server);
            hero = Ask(server, static player =>
            {
                // One card and one sum of Copper have to last for the whole test, although
                // soldiers are asked for twice.
                Rewards.Give(player, [Rewards.One("RandomArmCard", 1), Rewards.One("Copper", 1_000_000)]);
                return Heroes.Recruit(player, "Hero5007")!.Uid;
            });
            Assert.Null(
                client.Refusal(
                    HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE,
                    new SoldierOrder { Hero = hero, LevelType = Riders }
                )
            );
        }
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start + 60, Folder = folder.Path }))
        {
            using var client = TestClient.Back(server);
            // Repeats the order from before the restart to learn what is on offer. LevelType names
            // the soldiers to be replaced here, but the offered ones in the order that accepts
            // them.
            client.Ask(HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, new SoldierOrder { Hero = hero, LevelType = Riders });
            var offered = client.Answer<OfferedSoldiers>(HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE).NewSoldiers;
            Assert.Null(
                client.Refusal(
                    HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE_OK,
                    new SoldierOrder { Hero = hero, LevelType = offered }
                )
            );
            Assert.Equal(offered, Ask(server, player => Heroes.Of(player, hero)!.SoldierLvType));
        }
    }

    [Fact]
    public async Task A_hero_cannot_learn_the_same_soldiers_twice()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var hero = Ask(server, static player =>
        {
            Rewards.Give(player, [Rewards.One("RandomArmCard", 9), Rewards.One("Copper", 9_000_000)]);
            return Heroes.Recruit(player, "Hero5101")!;
        });
        // Copies the list on the server's loop, so a result doesn't change with later orders. Each
        // call reads the present state.
        List<int> Known() => Ask(server, _ => hero.SoldierTypes.Select(static soldiers => soldiers.LevelType).ToList());
        client.Ask(HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, new SoldierOrder { Hero = hero.Uid, LevelType = Known()[0] });
        var offered = client.Answer<OfferedSoldiers>(HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE).NewSoldiers;
        // The answers are ignored on purpose, because it doesn't matter whether the studies
        // succeed. What counts is that neither of them teaches the soldiers that are still on
        // offer.
        for (var i = 0; i < 2; i++)
            client.Refusal(
                HeroOrders.CS_SUB_MSG_SOLDIER_STUDY,
                new SoldierOrder { Hero = hero.Uid, LevelType = Known()[0] }
            );
        Assert.DoesNotContain(offered, Known());
        // Teaches the offered soldiers behind the back of the open offer, so that accepting it
        // would now list them twice.
        Ask(server, player => Soldiers.Teach(player, hero, offered));
        Assert.Equal(
            "UI_LearnSoldier_Known",
            client.Refusal(
                HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE_OK,
                new SoldierOrder { Hero = hero.Uid, LevelType = offered }
            )
        );
        // Distinct keeps the order of the first occurrences, so both lists are equal only if
        // nothing occurs twice.
        Assert.Equal(Known().Distinct(), Known());
    }

    /// <summary>The question before the change promises to return both the horses and the books.</summary>
    [Fact]
    public async Task A_hero_who_changes_from_riders_to_foot_soldiers_leaves_their_horses_and_books_behind()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var hero = Ask(server, player =>
        {
            var recruit = Heroes.Recruit(player, "Hero5007")!;
            recruit.Level = 70;
            // The hero must know the foot soldiers before the order below can change to them.
            Soldiers.Teach(player, recruit, Spearmen);
            Rewards.Give(
                player,
                [Rewards.One("TalentBook402", 1), Rewards.One("Copper", 500_000), Rewards.One("Silver", 1000)]
            );
            recruit.SoldierCount = 100;
            return recruit;
        });
        (int Books, int Listed, long SpareBooks, int Soldiers, long Reserves) Now() =>
            Ask(server, player =>
                (
                    hero.TalentBooks.Count,
                    player.Role.LearnedTalents.Count,
                    Costs.Held(player, "TalentBook402"),
                    hero.SoldierCount,
                    Reserves.Count(player.City(client.City)!, SoldierClass.Cavalry)
                )
            );
        Assert.Null(
            client.Refusal(
                TalentBookOrders.CS_TALENT_BOOK_LEARN,
                new LearnTalentBook
                {
                    Hero = hero.Uid,
                    Slot = 0,
                    Book = "TalentBook402",
                }
            )
        );
        // Read after the book is learned and just before the change, so that the difference comes
        // from the change alone.
        var reservesBefore = Now().Reserves;
        Assert.Null(
            client.Refusal(
                HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER,
                new SoldierOrder { Hero = hero.Uid, LevelType = Spearmen }
            )
        );
        // The hero has no book and no soldiers left, the player's list of learned talents is
        // empty, and one copy of the book is in store. The 100 riders are back in the cavalry
        // reserves of the city: with 40 before, there would be 140.
        Assert.Equal((0, 0, 1L, 0, reservesBefore + 100), Now());
    }
}
