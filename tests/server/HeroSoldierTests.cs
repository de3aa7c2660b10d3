/*
 * Covers the ways in which a hero's soldiers change: training with manuals, lessons from another
 * hero, study, promotion and a paid offer of other kinds. Each test recruits its heroes inside
 * Ask, keeps their ids and finds them again by these, since the soldiers they lead change on the
 * way. Orders go through the client and give null when accepted. Where an order should have no
 * effect, some tests ignore its answer and check the hero's soldiers or the player's items
 * afterwards.
 */
using Server.World;

/// <summary>Tests of the soldiers that heroes lead: how they are trained, changed, promoted and learned.</summary>
public sealed class HeroSoldierTests : HeroTest
{
    // The items with which heroes train and promote their soldiers, and learn to lead others.
    const string Manual = "SoldierUpgrade11";
    const string Commission = "ArmEvolutionCard1";
    const string WrappedWeapon = "RandomArmCard";

    // Soldiers of the first level. The next levels have the next numbers.
    const int Spearmen = 1101;
    /// <summary>
    /// The last digit is the level and the digits before it are the kind, so adding 1 to any of
    /// these numbers gives the same soldiers one level higher.
    /// </summary>
    const int Hammermen = 1301;
    const int Shieldbearers = 1501;
    const int Riders = 2101;
    const int Archers = 3101;

    [Fact]
    public void Cards_name_the_soldiers_that_their_heroes_lead()
    {
        // Cards without soldiers are left out. The card's id stands on both sides of the
        // comparison, so that a failure tells which card is wrong.
        foreach (var card in GameTables.Get<HeroConfig>().Rows.Where(static card => card.SoldierLvType != 0))
            Assert.Equal((card.ID, Soldiers.ClassOf(card.SoldierLvType)), (card.ID, card.ColSoldierType));
    }

    [Fact]
    public void Soldiers_are_trained_changed_and_promoted()
    {
        // Training ends at the seventh level, 1107. A promotion leads from there to 1207, which
        // can be trained further to 1208.
        const int top = Spearmen + 6;
        const int promoted = 1207;
        var uid = Ask(() => Heroes.Recruit(Anna, "Hero5007")!.Uid);
        T Now<T>(Func<Hero, T> read) => Ask(() => read(Heroes.Of(Anna, uid)!));
        int Led() => Now(hero => hero.SoldierLvType);
        string? Send(Order what, int soldiers) =>
            client.Refusal(what, new SoldierOrder { Hero = uid, LevelType = soldiers });
        // Names no manual in the order. The server still takes one from the bag, as the count
        // below shows.
        string? Train(int soldiers) =>
            client.Refusal(
                HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP,
                new TrainSoldiers
                {
                    Hero = uid,
                    LevelType = soldiers,
                    Manual = "",
                    ManualCount = 0,
                }
            );

        Assert.Equal(Riders, Led());
        Assert.Equal("personal_building_msg_21", Send(HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, Spearmen)); // "Not enough materials."
        Give(Manual, 2);
        Send(HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, Archers); // The hero's card doesn't name archers.
        Assert.Null(Send(HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, Spearmen));
        // Learning a kind doesn't yet change whom the hero leads. That takes this second order,
        // which works just for kinds he has learned.
        Assert.Null(Send(HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER, Spearmen));
        Assert.Equal((Spearmen, SoldierClass.Infantry), Now(hero => (hero.SoldierLvType, hero.SoldierType)));
        Send(HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER, Archers); // The hero hasn't learned to lead archers.
        Assert.Equal(Spearmen, Led());

        Give(Manual, 100);
        Give("Copper", 1_000_000);
        // Manuals and copper are there now, so this refusal is about the hero's level, which is
        // raised next.
        Assert.Equal("HeroSoldierReachLevel", Train(Spearmen));
        Ask(() => Heroes.Of(Anna, uid)!.Level = 70);
        Assert.Null(Train(Spearmen));
        // One of 100 manuals was used. The two given earlier are gone as well, spent on learning
        // to lead spearmen, or 101 would be left.
        Assert.Equal((Spearmen + 1, 99L), (Led(), Held(Manual)));
        // Five more trainings, from 1102 to 1106, bring the soldiers to 1107.
        for (var level = Spearmen + 1; level < top; level++)
            Assert.Null(Train(level));
        Assert.Equal("UI_SoldierEvoTips_05", Train(top)); // "These soldiers have learned all they can at this rank…"

        Give(Commission, 1);
        Assert.Equal("UI_SoldierEvoBtn2", Send(HeroOrders.CS_SUB_MSG_SOLDIER_EVOLUTION, top)); // "This opens in the era "{0}"."
        // The commission alone wasn't enough. The same order succeeds once the fifth era has
        // begun.
        Ask(() => Eras.Begin(server.World, era: 5, server.Clock.Now));
        Assert.Null(Send(HeroOrders.CS_SUB_MSG_SOLDIER_EVOLUTION, top));
        Assert.Equal(promoted, Led());
        Assert.Null(Train(promoted));
        Assert.Equal(promoted + 1, Led());
        // The hero knows riders and spearmen. The promotion replaced the old spearmen in his list
        // instead of adding a third kind.
        Assert.Equal(2, Now(hero => hero.SoldierTypes.Count));
    }

    [Fact]
    public void A_hero_of_the_same_rank_teaches_soldiers_once_and_leaves()
    {
        string Recruit(string id) => Ask(() => Heroes.Recruit(Anna, id)!.Uid);
        var hero = Recruit("Hero3005");
        var teacher = Recruit("Hero3011");
        var stranger = Recruit("Hero3006");
        var better = Recruit("Hero4001");
        Ask(() =>
        {
            // Gives the pupil a level that allows the training, so that only the choice of teacher
            // can stop it.
            Heroes.Of(Anna, hero)!.Level = 10;
            // The teacher wears a blade to show what becomes of his equipment when he leaves.
            Heroes.Of(Anna, teacher)!.Equipment.Add(new() { EquipmentId = "EquipBlade1" });
            return Rewards.Give(Anna, [Rewards.One("Copper", 50_000)]);
        });
        string? LetTeach(string who) =>
            client.Refusal(
                HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP,
                new LetHeroTeach
                {
                    Hero = hero,
                    LevelType = Spearmen,
                    Teacher = who,
                }
            );
        // A hero of another kind, a better one and the pupil himself are tried in turn. One check
        // afterwards is enough, since any accepted lesson would have raised the soldiers.
        foreach (var nobody in new string[] { stranger, better, hero })
            LetTeach(nobody);
        Assert.Equal(Spearmen, Ask(() => Heroes.Of(Anna, hero)!.SoldierLvType));
        Assert.Null(LetTeach(teacher));
        // The lesson raises the soldiers by one level and uses up the teacher, but his blade
        // returns to the player.
        Assert.Equal(
            (Spearmen + 1, false, 1L),
            Ask(() =>
                (
                    Heroes.Of(Anna, hero)!.SoldierLvType,
                    Heroes.Of(Anna, teacher) is not null,
                    Costs.Held(Anna, "EquipBlade1")
                )
            )
        );
    }

    [Fact]
    public void An_evolved_hero_can_learn_two_more_kinds_of_soldiers()
    {
        // Both heroes are recruited directly, one of them already in his evolved form, so no
        // evolution has to be played through.
        var (young, evolved) = Ask(() =>
            (Heroes.Recruit(Anna, "Hero5001")!.Uid, Heroes.Recruit(Anna, "Hero5101")!.Uid)
        );
        Ask(() => Rewards.Give(Anna, [Rewards.One(WrappedWeapon, 9), Rewards.One("Copper", 9_000_000)]));
        string? Send(string hero) =>
            client.Refusal(HeroOrders.CS_SUB_MSG_SOLDIER_STUDY, new SoldierOrder { Hero = hero, LevelType = Spearmen });
        List<int> Known(string hero) =>
            Ask(() => Heroes.Of(Anna, hero)!.SoldierTypes.Select(static soldiers => soldiers.LevelType).ToList());
        // The hero who hasn't evolved gains nothing, although weapons and copper are there: he
        // still knows one kind.
        Send(young);
        Assert.Single(Known(young));
        for (var i = 0; i < 2; i++)
            Assert.Null(Send(evolved));
        // Sorted before comparing, because the order in which the two kinds are learned doesn't
        // matter here.
        Assert.Equal([Spearmen, Hammermen, Shieldbearers], Known(evolved).Order());
        Assert.Equal("UI_LearnSoldier_None", Send(evolved));
        // Of nine weapons, two were used, one for each successful study. Neither the young hero's
        // attempt nor the evolved hero's third one cost any.
        Assert.Equal(7, Held(WrappedWeapon));
    }

    [Fact]
    public void An_offer_of_other_soldiers_is_paid_once_even_if_the_connection_breaks()
    {
        int[] otherRiders = [2301, 2501, 2701];
        var uid = Ask(() => Heroes.Recruit(Anna, "Hero5007")!.Uid);
        // Takes the client as a parameter, because the test goes on with a second connection after
        // the first is closed.
        string? Send(TestClient client, Order what, int soldiers) =>
            client.Refusal(what, new SoldierOrder { Hero = uid, LevelType = soldiers });
        Assert.NotNull(Send(client, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, Riders));
        Give(WrappedWeapon, 1);
        Give("Copper", 1_000_000);
        Assert.Null(Send(client, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, Riders));
        Assert.Equal(0, Held(WrappedWeapon));

        // The player comes back, asks for the offer again, and chooses from it.
        client.Dispose();
        using var again = TestClient.Back(server);
        // The bag holds no more weapons by now, so this can succeed only if the offer was kept and
        // isn't charged again.
        Assert.Null(Send(again, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, Riders));
        // The third argument is the new kind, the fourth the old. The offer was made for 2101, and
        // it must still be usable now that the hero leads 2102.
        Ask(() => Soldiers.Teach(Anna, Heroes.Of(Anna, uid)!, Riders + 1, Riders)); // The riders gain a level.
        Send(again, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE_OK, Hammermen); // Hammermen were never offered.
        Assert.Equal(Riders + 1, Ask(() => Heroes.Of(Anna, uid)!.SoldierLvType));
        // The test doesn't know which kinds were offered, so it tries all three. Whichever is
        // accepted, the hero must end up with one of them.
        foreach (var either in otherRiders)
            Send(again, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE_OK, either);
        Assert.Contains(Ask(() => Heroes.Of(Anna, uid)!.SoldierLvType), otherRiders);
        // Asking again now is refused, because the choice used up the offer and there is no weapon
        // to pay for a new one.
        Assert.NotNull(
            Send(again, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, Ask(() => Heroes.Of(Anna, uid)!.SoldierLvType))
        );
    }
}
