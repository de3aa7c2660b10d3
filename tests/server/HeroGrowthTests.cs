using System.Text.Json;
using Server.World;

/// <summary>Tests of what heroes gain, and what it costs.</summary>
public sealed class HeroGrowthTests : ServerTest
{
    readonly LocalServer server = new(new() { FixedTime = TestClock.Start });
    readonly TestClient client;

    public HeroGrowthTests() => client = TestClient.Settled(server);

    public override async Task DisposeAsync()
    {
        client.Dispose();
        await server.DisposeAsync();
    }

    Player Anna => server.Player("Anna");

    void Give(string id, int count) => server.Loop.Ask(() => Rewards.Give(Anna, [Rewards.One(id, count)]));

    long Held(string id) => server.Loop.Ask(() => Costs.Held(Anna, id));

    [Theory]
    [InlineData(99, 1, 99)]
    [InlineData(100, 2, 0)]
    [InlineData(101, 2, 1)]
    [InlineData(300, 3, 70)]
    [InlineData(1_000_000, 10, -1)] // a full bar at the level cap, and no more
    public void Experience_fills_bars_up_to_the_cap(long experience, int level, long left)
    {
        var (reached, exp, bar) = server.Loop.Ask(() =>
        {
            var player = Anna;
            var hero = player.Own<Hero>().First();
            Heroes.GainExperience(player, hero, experience);
            return (hero.Level, hero.Exp, hero.MaxExp);
        });
        Assert.Equal((level, left < 0 ? bar : left), (reached, exp));
    }

    [Fact]
    public void Cards_name_the_soldiers_that_their_heroes_lead()
    {
        foreach (var card in GameTables.Get<HeroConfig>().Rows.Where(static card => card.SoldierLvType != 0))
            Assert.Equal((card.ID, Soldiers.ClassOf(card.SoldierLvType)), (card.ID, card.ColSoldierType));
    }

    [Fact]
    public void A_hero_rises_to_his_cap_and_over_it_and_gains_a_star_and_skill()
    {
        Hero Hero() => Anna.Own<Hero>().First();
        T Now<T>(Func<Hero, T> read) => server.Loop.Ask(() => read(Hero()));
        string? Ask(Order what) => client.Refusal(what, Now(hero => hero.Uid));
        string? UseCards(string card, int count) =>
            client.Refusal(
                HeroOrders.CS_SUB_MSG_LEVEL_UP_EXP,
                new UseExperienceCards
                {
                    Hero = Now(hero => hero.Uid),
                    Resource = Purse.Crop,
                    Card = card,
                    CardCount = count,
                }
            );

        var (attack, troops) = Now(hero => (hero.Atk, hero.SoldierCountMax));
        Assert.NotNull(UseCards("Exp1001", 1));
        Give("Exp1003", 20);
        Assert.Null(UseCards("Exp1003", 5));
        Assert.Equal(10, Now(hero => hero.Level));
        Assert.True(Now(hero => hero.Atk) > attack && Now(hero => hero.SoldierCountMax) > troops);

        Assert.NotNull(Ask(HeroOrders.CS_SUB_MSG_LEVEL_BREAH));
        Give("GradeBreakthrough1", 1);
        Assert.Null(Ask(HeroOrders.CS_SUB_MSG_LEVEL_BREAH));
        Assert.Equal(15, Now(hero => hero.BreachLevel));

        attack = Now(hero => hero.Atk);
        var banner = Now(hero => Heroes.StarCard(hero.Config)!);
        var star = new AddStar { Hero = Now(hero => hero.Uid), Card = banner };
        Assert.NotNull(client.Refusal(HeroOrders.CS_SUB_MSG_STAGE_UP, star));
        Give(banner, 1);
        Give("Copper", 100_000);
        Assert.Null(client.Refusal(HeroOrders.CS_SUB_MSG_STAGE_UP, star));
        Assert.Equal((1, 2), Now(hero => (hero.Stage, hero.TalentPoint)));
        Assert.True(Now(hero => hero.Atk) > attack);

        var skill = new RaiseSkill
        {
            Hero = star.Hero,
            Skill = 101,
            Card = "Skill1001",
            CardCount = 1,
        };
        Assert.NotNull(client.Refusal(HeroOrders.CS_SUB_MSG_SKILL_UP, skill));
        foreach (var card in new[] { "Skill1001", "Skill1002", "Skill1003" })
            Give(card, 1);
        Assert.Null(client.Refusal(HeroOrders.CS_SUB_MSG_SKILL_UP, skill));
        Assert.EndsWith(":2", Now(hero => hero.Skill));
    }

    [Fact]
    public void Bonds_need_serving_heroes_with_enough_stars()
    {
        const int firstBanner = 1;
        const int ford = 3;
        T Now<T>(string id, Func<Hero, T> read) => server.Loop.Ask(() => read(Heroes.FindHeroOf(Anna, id)!));
        string? Ask(string id, int bond, int level) =>
            client.Refusal(
                HeroBondC2S.CS_SUB_BOND_ACTIVATION,
                new ActivateBond
                {
                    Hero = Now(id, hero => hero.Uid),
                    Bond = bond,
                    Level = level,
                }
            );
        const string tovin = "Hero4003";
        const string bram = "Hero3001";
        const string lisbet = "Hero3002";

        var attack = Now(tovin, hero => hero.Atk);
        Assert.Equal("HeroBond_Lacking", Ask(tovin, ford, 1));
        Ask(tovin, 2, 1); // not a bond of this hero
        Assert.Null(Ask(tovin, firstBanner, 1));
        Assert.Null(Ask(tovin, firstBanner, 1));
        Assert.Equal((attack + 4, 1), Now(tovin, hero => (hero.Atk, hero.Bonds.Count)));

        // The next level only needs a star of the hero himself, because the others have another colour. The level after
        // that needs one of each.
        Assert.Equal("HeroBond_Lacking", Ask(tovin, firstBanner, 2));
        Now(tovin, hero => hero.Stage = 2);
        Assert.Equal("HeroBond_Lacking", Ask(tovin, firstBanner, 3));
        foreach (var other in new[] { bram, lisbet })
            Now(other, hero => hero.Stage = 2);
        Assert.Null(Ask(tovin, firstBanner, 3));
        Assert.Equal(3, Now(tovin, hero => hero.Bonds.Single().BondLevel));
    }

    [Fact]
    public void A_hero_evolves_and_keeps_what_he_has()
    {
        const int ready = 4;
        T Now<T>(Func<Hero, T> read) => server.Loop.Ask(() => read(Heroes.FindHeroOf(Anna, "Hero4003")!));
        string? Ask(Order which, string id) => client.Refusal(which, id);

        Assert.Equal("HeroEvo_NotReady", Ask(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, "Hero4003"));
        Now(hero => (hero.Stage, hero.Skill, hero.AllTalentPoint, hero.FormationID) = (ready, "107:10", 11, "31"));
        Assert.Equal("personal_building_msg_21", Ask(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, "Hero4003"));
        Give("EvoHero5103", 1);
        Give("Copper", 100_000);
        var siege = Now(hero => hero.SiegeRatio);
        var uid = Now(hero => hero.Uid);
        var attack = Now(hero => hero.Atk);
        var copper = Held("Copper");
        Assert.Null(Ask(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, "Hero4003"));
        Assert.Equal(
            (uid, "Hero5103", 0, 3, "107:1"),
            Now(hero => (hero.Uid, hero.Config, hero.Stage, hero.TalentPoint, hero.Skill))
        );
        Assert.True(Now(hero => hero.Atk) > attack);
        // The evolved hero destroys more of a wall, and knows one formation more.
        Assert.True(Now(hero => hero.SiegeRatio) > siege);
        Assert.Equal([31, 1], Now(Armies.FormationsOf));
        Assert.True(copper - Held("Copper") >= 20_000);
        Assert.Equal("HeroEvo_NotReady", Ask(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION2, "Hero5103"));
        // The player's portrait shows the hero's new form.
        Assert.Equal("Hero5103", server.Loop.Ask(() => Anna.Role.Portraits.Single().Icon));

        // Cards of the old form still count for the new one.
        Give("Hero4003", 1);
        Assert.Equal(1L, Held(Heroes.StarCard("Hero5103")!));
    }

    [Fact]
    public void Training_needs_a_camp_and_is_limited_each_day()
    {
        const int once = 1;
        const int onward = 2;
        var uid = server.Loop.Ask(() => Hero().Uid);
        Assert.Equal("TrainGeneral_NoCamp", Train(once));
        server.Loop.Ask(() => server.Build(Anna, BuildType.BUILD_TYPE_REDIF_INFANTRY));

        // Training is free for a hero far below the era's level.
        Assert.Null(Train(once));
        Assert.Equal((2, 0), server.Loop.Ask(() => (Hero().Level, Anna.Role.HeroTrainCount)));
        server.Loop.Ask(() =>
        {
            Hero().Level = 6;
            HeroValues.Recalculate(Anna, Hero());
        });
        var silver = Held("Silver");
        Assert.Null(Train(onward));
        Assert.Equal((8, silver), (Count(), Held("Silver")));
        Assert.Null(Train(once));
        Assert.Equal((9, silver - 5), (Count(), Held("Silver")));
        server.Loop.Ask(() => Anna.Role.HeroTrainCount = 16);
        Assert.Equal("TrainGeneral_Enough", Train(once));
        server.Clock.Advance(86_400);
        Assert.Equal(0, Count());

        Hero Hero() => Heroes.FindHeroOf(Anna, "Hero3001")!;
        int Count() => server.Loop.Ask(() => Anna.Role.HeroTrainCount);
        string? Train(int times) =>
            client.Refusal(HeroOrders.CS_SUB_MSG_HERO_TRAIN, new TrainHero { Hero = uid, Times = times });
    }

    [Fact]
    public void Masters_raise_a_hero_to_the_limits_of_their_era()
    {
        Assert.Equal("STrain_Closed", client.Refusal(HeroTrainingOrders.CS_CHALLENGE_MSG_HERO_TRAIN, "Hero3001"));
        server.Loop.Ask(() =>
        {
            var hero = Heroes.FindHeroOf(Anna, "Hero3001")!;
            var limits = GameTables.Get<HeroTrainConfig>().Find("Era", 3)!;
            var levelsBefore = CountLevels();
            var levelBefore = hero.Level;
            Masters.Teach(Anna, hero, limits);
            Assert.Equal(levelsBefore + 40 - levelBefore, CountLevels());
            Assert.Equal(
                (40, 40, 1104, 20f, true),
                (hero.Level, hero.BreachLevel, hero.SoldierLvType, hero.DefResAdd, Masters.HaveTaughtAll(hero, limits))
            );

            // In a late era, masters also promote the hero's soldiers. A hero whose soldiers were not promoted isn't
            // finished, even if these have the same level.
            limits = GameTables.Get<HeroTrainConfig>().Find("Era", 6)!;
            Masters.Teach(Anna, hero, limits);
            Assert.Equal((1207, true), (hero.SoldierLvType, Masters.HaveTaughtAll(hero, limits)));
            Soldiers.Teach(Anna, hero, 1107, 1207);
            Assert.False(Masters.HaveTaughtAll(hero, limits));
        });

        long CountLevels() => Totals.Of(Anna, new(GameEvent.HeroLevel));
    }

    [Fact]
    public void Soldiers_are_trained_changed_and_promoted()
    {
        const int top = 1107;
        const int promoted = 1207;
        var uid = server.Loop.Ask(() => Heroes.Recruit(Anna, "Hero5007")!.Uid);
        T Now<T>(Func<Hero, T> read) => server.Loop.Ask(() => read(Heroes.Of(Anna, uid)!));
        int Led() => Now(hero => hero.SoldierLvType);
        string? Ask(Order what, int soldiers) =>
            client.Refusal(what, new SoldierOrder { Hero = uid, LevelType = soldiers });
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

        Assert.Equal(2101, Led());
        Assert.Equal("personal_building_msg_21", Ask(HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, 1101));
        Give("SoldierUpgrade11", 2);
        Ask(HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, 3101); // not on the hero's card
        Assert.Null(Ask(HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, 1101));
        Assert.Null(Ask(HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER, 1101));
        Assert.Equal((1101, SoldierClass.Infantry), Now(hero => (hero.SoldierLvType, hero.SoldierType)));
        Ask(HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER, 3101); // not known to the hero
        Assert.Equal(1101, Led());

        Give("SoldierUpgrade11", 100);
        Give("Copper", 1_000_000);
        Assert.Equal("HeroSoldierReachLevel", Train(1101));
        server.Loop.Ask(() => Heroes.Of(Anna, uid)!.Level = 70);
        Assert.Null(Train(1101));
        Assert.Equal((1102, 99L), (Led(), Held("SoldierUpgrade11")));
        for (var level = 1102; level < top; level++)
            Assert.Null(Train(level));
        Assert.Equal("UI_SoldierEvoTips_05", Train(top));

        Give("ArmEvolutionCard1", 1);
        Assert.Equal("UI_SoldierEvoBtn2", Ask(HeroOrders.CS_SUB_MSG_SOLDIER_EVOLUTION, top));
        server.Loop.Ask(() => Eras.Begin(server.World, 5, server.Clock.Now));
        Assert.Null(Ask(HeroOrders.CS_SUB_MSG_SOLDIER_EVOLUTION, top));
        Assert.Equal(promoted, Led());
        Assert.Null(Train(promoted));
        Assert.Equal(promoted + 1, Led());
        Assert.Equal(2, Now(hero => hero.SoldierTypes.Count));
    }

    [Fact]
    public void A_hero_of_the_same_rank_teaches_soldiers_once_and_leaves()
    {
        const int sword = 1101;
        string Recruit(string id) => server.Loop.Ask(() => Heroes.Recruit(Anna, id)!.Uid);
        var hero = Recruit("Hero3005");
        var teacher = Recruit("Hero3011");
        var stranger = Recruit("Hero3006");
        var better = Recruit("Hero4001");
        server.Loop.Ask(() =>
        {
            Heroes.Of(Anna, hero)!.Level = 10;
            Heroes.Of(Anna, teacher)!.Equipment.Add(new() { EquipmentId = "EquipBlade1" });
            return Rewards.Give(Anna, [Rewards.One("Copper", 50_000)]);
        });
        string? LetTeach(string who) =>
            client.Refusal(
                HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP,
                new LetHeroTeach
                {
                    Hero = hero,
                    LevelType = sword,
                    Teacher = who,
                }
            );
        foreach (var nobody in new string[] { stranger, better, hero })
            LetTeach(nobody);
        Assert.Equal(sword, server.Loop.Ask(() => Heroes.Of(Anna, hero)!.SoldierLvType));
        Assert.Null(LetTeach(teacher));
        Assert.Equal(
            (sword + 1, false, 1L),
            server.Loop.Ask(() =>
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
        var (young, evolved) = server.Loop.Ask(() =>
            (Heroes.Recruit(Anna, "Hero5001")!.Uid, Heroes.Recruit(Anna, "Hero5101")!.Uid)
        );
        server.Loop.Ask(() => Rewards.Give(Anna, [Rewards.One("RandomArmCard", 9), Rewards.One("Copper", 9_000_000)]));
        string? Ask(string hero) => client.Refusal(HeroOrders.CS_SUB_MSG_SOLDIER_STUDY, hero);
        List<int> Known(string hero) =>
            server.Loop.Ask(() =>
                Heroes.Of(Anna, hero)!.SoldierTypes.Select(static soldiers => soldiers.LevelType).ToList()
            );
        Ask(young);
        Assert.Single(Known(young));
        for (var i = 0; i < 2; i++)
            Assert.Null(Ask(evolved));
        Assert.Equal([1101, 1301, 1501], Known(evolved).Order());
        Assert.Equal("UI_LearnSoldier_None", Ask(evolved));
        Assert.Equal(7, Held("RandomArmCard"));
    }

    [Fact]
    public void An_offer_of_other_soldiers_is_paid_once_even_if_the_connection_breaks()
    {
        int[] otherRiders = [2301, 2501, 2701];
        var uid = server.Loop.Ask(() => Heroes.Recruit(Anna, "Hero5007")!.Uid);
        string? Ask(TestClient client, Order what, int soldiers) =>
            client.Refusal(what, new SoldierOrder { Hero = uid, LevelType = soldiers });
        Assert.NotNull(Ask(client, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, 2101));
        Give("RandomArmCard", 1);
        Give("Copper", 1_000_000);
        Assert.Null(Ask(client, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, 2101));
        Assert.Equal(0, Held("RandomArmCard"));

        // The player comes back, asks for the offer again, and chooses from it.
        client.Dispose();
        using var again = TestClient.Back(server);
        Assert.Null(Ask(again, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, 2101));
        server.Loop.Ask(() => Soldiers.Teach(Anna, Heroes.Of(Anna, uid)!, 2102, 2101)); // they gain a level
        Ask(again, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE_OK, 1301); // were never offered
        Assert.Equal(2102, server.Loop.Ask(() => Heroes.Of(Anna, uid)!.SoldierLvType));
        foreach (var either in otherRiders)
            Ask(again, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE_OK, either);
        Assert.Contains(server.Loop.Ask(() => Heroes.Of(Anna, uid)!.SoldierLvType), otherRiders);
        Assert.NotNull(
            Ask(
                again,
                HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE,
                server.Loop.Ask(() => Heroes.Of(Anna, uid)!.SoldierLvType)
            )
        );
    }

    [Fact]
    public void A_hero_learns_what_suits_him_from_books_and_one_talent_of_each_sort()
    {
        Hero Hero() => Anna.Own<Hero>().First(static hero => hero.SoldierType == SoldierClass.Infantry);
        T Now<T>(Func<Hero, T> read) => server.Loop.Ask(() => read(Hero()));
        string? Forget(int slot) =>
            client.Refusal(
                TalentBookOrders.CS_TALENT_BOOK_FORGET,
                new ForgetTalentBook { Hero = Now(static hero => hero.Uid), Slot = slot }
            );
        string? Learn(int slot, string book) =>
            client.Refusal(
                TalentBookOrders.CS_TALENT_BOOK_LEARN,
                new LearnTalentBook
                {
                    Hero = Now(static hero => hero.Uid),
                    Slot = slot,
                    Book = book,
                }
            );
        int Known() => Now(static hero => hero.TalentBooks.Count);
        server.Loop.Ask(() =>
            Rewards.Give(
                Anna,
                [
                    Rewards.One("Copper", 500_000),
                    Rewards.One("Silver", 1000),
                    .. (
                        new string[]
                        {
                            "TalentBook301",
                            "TalentBook401",
                            "TalentBook402",
                            "TalentBook501",
                            "TalentBook502",
                            "TalentBook503",
                        }
                    ).Select(static book => Rewards.One(book, 1)),
                ]
            )
        );

        Learn(0, "TalentBook301"); // level too low
        Assert.Equal(0, Known());
        server.Loop.Ask(() =>
        {
            Hero().Level = 70;
            HeroValues.Recalculate(Anna, Hero());
        });
        var defence = Now(static hero => hero.Def);
        Assert.NotNull(Learn(0, "TalentBook402")); // for riders
        Assert.Null(Learn(0, "TalentBook502"));
        Assert.Equal(defence + 36, Now(static hero => hero.Def));
        Assert.NotNull(Learn(1, "TalentBook503")); // two of the best quality
        Assert.Null(Learn(1, "TalentBook301"));
        Assert.NotNull(Learn(2, "TalentBook501")); // both teach to attack
        client.Ask(TalentBookOrders.CS_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY);
        Assert.Equal(
            [0, 1, 0, 1, 0, 0],
            client.Answer<TalentBookCounts>(TalentBookAnswers.SC_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY).Counts
        );
        Assert.Null(Forget(0));
        Assert.Equal((1, defence), (Known(), Now(static hero => hero.Def)));

        // Some books also teach the hero's soldiers.
        var dodge = Dodge();
        Assert.Null(Forget(1));
        Assert.Null(Learn(1, "TalentBook401"));
        Assert.Equal(dodge + 50, Dodge());

        int Dodge() =>
            server.Loop.Ask(() =>
                JsonDocument
                    .Parse(Battles.WriteArmy(Anna, Armies.Of(Anna, Hero().ArmyUID)!))
                    .RootElement.GetProperty("teams")[0]
                    .GetProperty("dodge")
                    .GetInt32()
            );
    }

    [Fact]
    public void Equipment_is_worn_and_forged_into_better()
    {
        const int knightsBlade = 2;
        Hero Hero() => Anna.Own<Hero>().First();
        T Now<T>(Func<Hero, T> read) => server.Loop.Ask(() => read(Hero()));
        string? Dress(Order what, string piece) =>
            client.Refusal(what, new ChangeEquipment { Hero = Now(hero => hero.Uid), Piece = piece });
        var attack = Now(hero => hero.Atk);

        Give("EquipBlade1", 1);
        Assert.Equal("UI_Equip10", Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, "EquipBlade1"));
        server.Loop.Ask(() =>
        {
            Hero().Level = 15;
            HeroValues.Recalculate(Anna, Hero());
            attack = Hero().Atk;
        });
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, "EquipBlade1"));
        Assert.Equal((attack + 8, 0L), (Now(hero => hero.Atk), Held("EquipBlade1")));

        // The blade that the hero wears is used for the new one.
        Give("Copper", 50_000);
        string? Improve() =>
            client.Refusal(
                HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE_WEAR,
                new ForgeFromWornPiece
                {
                    Recipe = knightsBlade,
                    NewPiece = "EquipBlade2",
                    Hero = Now(hero => hero.Uid),
                    WornPiece = "EquipBlade1",
                }
            );
        Assert.NotNull(Improve());
        Give("EquipSteel", 35);
        Assert.Null(Improve());
        Assert.Equal((attack + 20, 0L, 10L), (Now(hero => hero.Atk), Held("EquipBlade1"), Held("EquipSteel")));
        Assert.Null(
            client.Refusal(
                HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE,
                new ForgePiece { Recipe = 1, NewPiece = "EquipBlade1" }
            )
        );
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, "EquipBlade1"));
        Assert.Equal((1L, 0L), (Held("EquipBlade2"), Held("EquipBlade1")));
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_REMOVE, "EquipBlade1"));
        Assert.Equal((attack, 1L), (Now(hero => hero.Atk), Held("EquipBlade1")));
        // The best blade also strengthens the hero's soldiers.
        Give("EquipBlade3", 1);
        server.Loop.Ask(() => Anna.Own<Hero>().First().Level = 30);
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, "EquipBlade3"));
        Assert.Equal(5, Now(hero => hero.SubAttackAdd));
    }

    [Fact]
    public void Talents_unlock_others_and_return_their_points_when_reset()
    {
        const int sword = 1;
        Hero Hero() => Anna.Own<Hero>().First();
        T Now<T>(Func<Hero, T> read) => server.Loop.Ask(() => read(Hero()));
        string? Raise(int talent) =>
            client.Refusal(
                TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT,
                new RaiseTalent
                {
                    Hero = Now(hero => hero.Uid),
                    Tree = sword,
                    Talent = talent,
                }
            );
        void Grow(int level, int points) =>
            server.Loop.Ask(() =>
            {
                Hero().Level = level;
                Hero().TalentPoint = points;
                Hero().AllTalentPoint = points;
                HeroValues.Recalculate(Anna, Hero());
            });
        Give("Copper", 100_000);

        Assert.Equal("HeroTalent_NoPoints", Raise(101));
        Grow(41, 7);
        var attack = Now(hero => hero.Atk);
        Assert.Equal("HeroTalent_Closed", Raise(102));
        foreach (var point in new[] { 101, 101, 102, 102, 102 })
            Assert.Null(Raise(point));
        Assert.Null(Raise(104)); // one point before it is enough
        Assert.Equal((attack + 9 + 18 + 8, 1), Now(hero => (hero.Atk, hero.TalentPoint)));

        // Forgetting the talents costs silver: 2 for each of two levels, 3 for each of three levels, and 5 for the last
        // one.
        var silver = Held("Silver");
        if (silver < 18)
            Give("Silver", 18);
        silver = Held("Silver");
        Assert.Null(client.Refusal(TalentOrders.CS_SUB_MSG_CLEAR_ALL_TREE, Now(hero => hero.Uid)));
        Assert.Equal((attack, 7, silver - 18), (Now(hero => hero.Atk), Now(hero => hero.TalentPoint), Held("Silver")));
    }

    [Fact]
    public void An_officer_completes_an_event_and_its_reward_is_paid_once()
    {
        const HeroAssistDef.AssistJobType officer = HeroAssistDef.AssistJobType.AJT_OFFICER;
        const HeroAssistDef.OfficerType taxes = HeroAssistDef.OfficerType.OT_TALLAGE;
        const HeroAssistDef.OfficerType chancellor = HeroAssistDef.OfficerType.OT_PERSONNEL;
        const int working = 1;
        const int done = 2;
        Hero Hero() => Anna.Own<Hero>().OrderByDescending(static hero => hero.Policy).First();
        T Now<T>(Func<Hero, T> read) => server.Loop.Ask(() => read(Hero()));
        var slot = Now(hero => hero.Slot);
        server.Loop.Ask(() => Armies.Leave(Anna, Armies.Led(Anna).Single(), ArmyRules.Leader));
        Give("Copper", 5_000);

        string? Appoint(HeroAssistDef.OfficerType post) =>
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE,
                new AppointOfficer
                {
                    HeroSlot = slot,
                    Post = post,
                    Profession = HeroAssistDef.AssistJobType.AJT_OFFICER,
                }
            );
        Appoint(taxes);
        Assert.Equal(HeroAssistDef.OfficerType.OT_NONE, Now(hero => hero.CurOfficer)); // the hero has no profession yet
        Assert.Null(
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_SELECT_ASSIST,
                new LearnProfession { HeroSlot = slot, Profession = officer }
            )
        );
        Appoint(chancellor);
        Assert.Equal(HeroAssistDef.OfficerType.OT_NONE, Now(hero => hero.CurOfficer)); // the castle is too small for it
        Assert.Null(Appoint(taxes));
        Assert.Equal((taxes, 3), Now(hero => (hero.CurOfficer, hero.OfferedWork.Count)));

        server.Loop.Ask(() => Hero().OfferedWork[0].EventId = 8801);
        Assert.Null(
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_PROC_EVENT,
                new BeginOfficerWork { HeroSlot = slot, OfferIndex = 0 }
            )
        );
        // The officer must work until the last second.
        server.Clock.Advance(Now(hero => hero.EndEventTime) - server.Clock.Now - 1);
        Assert.Equal(working, Now(hero => (int)hero.AJState));
        server.Clock.Advance(1);
        Assert.Equal(done, Now(hero => (int)hero.AJState));
        Assert.Equal(
            "please_obtain_reward",
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE,
                new RelieveOfficer { HeroSlot = slot, Post = taxes }
            )
        );
        for (var again = 0; again < 2; again++)
            client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT, slot);
        Assert.Equal(2L, Held("Exp1001"));
        Assert.Null(
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE,
                new RelieveOfficer { HeroSlot = slot, Post = taxes }
            )
        );
        Assert.Equal(HeroAssistDef.SumState.SS_NONE, Now(hero => hero.SumState));

        // A post that the castle has opened stays open, even while the main city is waiting for a new place.
        Assert.True(
            server.Loop.Ask(() =>
            {
                Anna.Role.Cities[0].Level = 10;
                server.Events.Tell(Anna, GameEvent.Built, 1);
                LostCities.RemoveCity(server, Anna, LostCityReasonType.LOST_REASON_BE_OCCUPY);
                server.Events.Tell(Anna, GameEvent.Built, 1);
                return Anna.Role.Posts.Find(post => post.OfficerType == chancellor)!.OpenFlag;
            })
        );
    }

    [Fact]
    public void A_tree_of_talents_tells_what_was_learned_in_it()
    {
        const int tree = 1;
        const int other = 3;
        var uid = server.Loop.Ask(() =>
        {
            var hero = Anna.Own<Hero>().First();
            hero.Talents.Add(
                new()
                {
                    TreeId = tree,
                    NodeId = 12,
                    NodeLevel = 4,
                }
            );
            return hero.Uid;
        });
        List<HeroTalentLevel> Asked(int which)
        {
            client.Ask(TalentOrders.CS_SUB_MSG_QUERY_TREE_INFO, new AskTalents { Hero = uid, Tree = which });
            return client.Answer<HeroTalents>(TalentAnswers.SC_SUB_MSG_QUERY_TREE_INFO).Talents;
        }
        var talent = Assert.Single(Asked(tree));
        Assert.Equal((tree, 12, 4), (talent.Tree, talent.Talent, talent.Level));
        Assert.Empty(Asked(other));
    }

    /// <summary>
    /// A single one of these books already teaches more than the hero can learn, so only one may be used.
    /// </summary>
    [Fact]
    public void Only_as_many_books_are_used_as_a_hero_can_learn_from()
    {
        server.Loop.Ask(() => Purse.GiveBeyondLimit(Anna, Purse.Crop, 10_000_000));
        Give("Exp1005", 50);
        client.Refusal(
            HeroOrders.CS_SUB_MSG_LEVEL_UP_EXP,
            new UseExperienceCards
            {
                Hero = server.Loop.Ask(() => Footman().Uid),
                Resource = Purse.Crop,
                Card = "Exp1005",
                CardCount = 50,
            }
        );
        Assert.Equal((10, 49), server.Loop.Ask(() => (Footman().Level, Bag.Count(Anna, "Exp1005"))));
    }

    /// <summary>
    /// A hero far below the era's level trains for free, as often as the stores allow. But a single order must not
    /// empty the stores.
    /// </summary>
    [Fact]
    public void One_order_covers_no_more_free_lessons_than_a_day_has()
    {
        const int campLevel = 10;
        const int onward = 2;
        server.Loop.Ask(() =>
        {
            Eras.Begin(server.World, 4, server.Clock.Now);
            server.Build(Anna, BuildType.BUILD_TYPE_REDIF_INFANTRY, campLevel);
            Footman().Level = 20;
            Footman().BreachLevel = 40;
            HeroValues.Recalculate(Anna, Footman());
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Purse.GiveBeyondLimit(Anna, kind, 1_000_000);
        });
        var cropBefore = Crop();
        client.Refusal(
            HeroOrders.CS_SUB_MSG_HERO_TRAIN,
            new TrainHero { Hero = server.Loop.Ask(() => Footman().Uid), Times = onward }
        );
        var lesson = GameTables.Get<HeroLesson>().Find("CampLevel", campLevel)!;
        var crop = lesson.CostRes.Single(static part => part.Name == $"{Purse.Crop}").Value;
        Assert.Equal(HeroTraining.FreePerDay * crop, cropBefore - Crop());

        long Crop() => server.Loop.Ask(() => Purse.Resource(Anna, Purse.Crop));
    }

    /// <summary>Returns the first hero who leads foot soldiers.</summary>
    Hero Footman() => Anna.Own<Hero>().First(static hero => hero.SoldierType == SoldierClass.Infantry);
}
