/*
 * Most tests here send an order through the client and check its refusal, which is null once the
 * order is accepted, then read the hero again on the server through Ask. Others call rules such as
 * Heroes.GainExperience or Masters.Teach directly inside Ask. Many tests first send an order
 * without its materials, then hand them over with Give and repeat it, so that both the price and
 * the effect are covered. Values such as attack must be read before the change, because the same
 * hero object is altered in place. The helpers at the end look a hero up anew on each call.
 */
using Server.World;

/// <summary>Tests of how heroes gain levels, stars, bonds and new forms, and what it costs.</summary>
public sealed class HeroGrowthTests : HeroTest
{
    /// <summary>
    /// The rows start from level 1 with an empty bar. The first bar takes 100, so 101 leaves 1.
    /// From 300, the first bar takes 100 and the second 130, which leaves 70 at level 3.
    /// </summary>
    [Theory]
    [InlineData(99, 1, 99)]
    [InlineData(100, 2, 0)]
    [InlineData(101, 2, 1)]
    [InlineData(300, 3, 70)]
    [InlineData(1_000_000, 10, -1)] // a full bar at the level cap, and no more
    public void Experience_fills_bars_up_to_the_cap(long experience, int level, long left)
    {
        // Experience is given and read back within one Ask, so nothing else on the server can come
        // between the two.
        var (reached, exp, bar) = Ask(() =>
        {
            var hero = Anna.Own<Hero>().First();
            Heroes.GainExperience(Anna, hero, experience);
            return (hero.Level, hero.Exp, hero.MaxExp);
        });
        // A negative remainder in the data stands for a full bar. It is replaced by the hero's own
        // MaxExp, so the last row needn't know how large the bar is at level 10.
        Assert.Equal((level, left < 0 ? bar : left), (reached, exp));
    }

    [Fact]
    public void Experience_cards_raise_a_hero_to_the_cap_and_a_breakthrough_raises_the_cap()
    {
        // These are the values before any card is used, kept to show later that the levels raised
        // both attack and troops.
        var (attack, troops) = OfFirstHero(static hero => (hero.Atk, hero.SoldierCountMax));
        Assert.NotNull(UseCards("Exp1001", 1));
        Give("Exp1003", 20);
        // Five of the twenty cards are enough to reach the cap of 10, where the level stops until
        // a breakthrough.
        Assert.Null(UseCards("Exp1003", 5));
        Assert.Equal(10, OfFirstHero(static hero => hero.Level));
        Assert.True(OfFirstHero(hero => hero.Atk > attack && hero.SoldierCountMax > troops));

        // The hero now stands at the cap, but without a breakthrough card the order is still
        // refused. With one card, the cap moves from 10 to 15.
        Assert.NotNull(BreakThrough());
        Give("GradeBreakthrough1", 1);
        Assert.Null(BreakThrough());
        Assert.Equal(15, OfFirstHero(static hero => hero.BreachLevel));

        // This order carries the bare id of the hero, while the one for experience cards needs a
        // whole message.
        string? BreakThrough() =>
            client.Refusal(HeroOrders.CS_SUB_MSG_LEVEL_BREAH, OfFirstHero(static hero => hero.Uid));
        string? UseCards(string card, int count) =>
            client.Refusal(
                HeroOrders.CS_SUB_MSG_LEVEL_UP_EXP,
                new UseExperienceCards
                {
                    Hero = OfFirstHero(static hero => hero.Uid),
                    Resource = Purse.Crop,
                    Card = card,
                    CardCount = count,
                }
            );
    }

    [Fact]
    public void A_star_costs_a_card_and_copper_and_makes_a_hero_stronger()
    {
        var attack = OfFirstHero(static hero => hero.Atk);
        // The card for a star depends on the hero's configuration, so it is looked up instead of
        // being written down here.
        var banner = OfFirstHero(static hero => Heroes.StarCard(hero.Config)!);
        var star = new AddStar { Hero = OfFirstHero(static hero => hero.Uid), Card = banner };
        // The same message is sent twice. It fails while card and copper are missing and succeeds
        // once both are there, so the difference can't come from the message itself.
        Assert.NotNull(client.Refusal(HeroOrders.CS_SUB_MSG_STAGE_UP, star));
        Give(banner, 1);
        Give("Copper", 100_000);
        Assert.Null(client.Refusal(HeroOrders.CS_SUB_MSG_STAGE_UP, star));
        // The first star also brings two talent points.
        Assert.Equal((1, 2), OfFirstHero(static hero => (hero.Stage, hero.TalentPoint)));
        Assert.True(OfFirstHero(hero => hero.Atk > attack));
    }

    [Fact]
    public void Treatises_raise_the_skill_of_a_hero()
    {
        var skill = new RaiseSkill
        {
            Hero = OfFirstHero(static hero => hero.Uid),
            Skill = 101,
            Card = "Skill1001",
            CardCount = 1,
        };
        Assert.NotNull(client.Refusal(HeroOrders.CS_SUB_MSG_SKILL_UP, skill));
        foreach (var card in new[] { "Skill1001", "Skill1002", "Skill1003" })
            Give(card, 1);
        Assert.Null(client.Refusal(HeroOrders.CS_SUB_MSG_SKILL_UP, skill));
        // The skill is stored as text, with the level after the colon, so a skill at level 2 ends
        // with ":2".
        Assert.EndsWith(":2", OfFirstHero(static hero => hero.Skill));
    }

    [Fact]
    public void Bonds_need_serving_heroes_with_enough_stars()
    {
        const int firstBanner = 1;
        const int ofOtherHeroes = 2;
        const int ford = 3;
        // Looks the hero up by configuration on each call. The same helper also changes heroes
        // below, because an assignment returns a value and so fits a Func.
        T Now<T>(string id, Func<Hero, T> read) => Ask(() => read(Heroes.FindHeroOf(Anna, id)!));
        string? Send(string id, int bond, int level) =>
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
        Assert.Equal("HeroBond_Lacking", Send(tovin, ford, level: 1));
        // The answer is not checked here. That this bond was not formed follows from the count of
        // one bond further down.
        Send(tovin, ofOtherHeroes, level: 1);
        Assert.Null(Send(tovin, firstBanner, level: 1));
        // Repeating an active level is accepted but has no further effect: attack rises by 4 and
        // not by 8, and the hero still has one bond.
        Assert.Null(Send(tovin, firstBanner, level: 1));
        Assert.Equal((attack + 4, 1), Now(tovin, hero => (hero.Atk, hero.Bonds.Count)));

        // The next level only needs a star of the hero himself, because the others have another colour. The level after
        // that needs one of each.
        Assert.Equal("HeroBond_Lacking", Send(tovin, firstBanner, level: 2));
        Now(tovin, hero => hero.Stage = 2);
        // Level 3 is asked for without activating level 2 first. It fails because the two other
        // heroes still lack their stars, and succeeds as soon as both have them.
        Assert.Equal("HeroBond_Lacking", Send(tovin, firstBanner, level: 3));
        foreach (var other in new[] { bram, lisbet })
            Now(other, hero => hero.Stage = 2);
        Assert.Null(Send(tovin, firstBanner, level: 3));
        // Raising a bond changes the level of the entry that exists. A second entry for the same
        // bond would make Single throw.
        Assert.Equal(3, Now(tovin, hero => hero.Bonds.Single().BondLevel));
    }

    [Fact]
    public void A_hero_evolves_and_keeps_what_he_has()
    {
        const int allStars = 4;
        const string tovin = "Hero4003";
        const string evolvedTovin = "Hero5103";
        // The search still uses the old id after the evolution, and the checks below rely on it
        // finding the evolved hero.
        T Now<T>(Func<Hero, T> read) => Ask(() => read(Heroes.FindHeroOf(Anna, tovin)!));
        string? Send(Order which, string id) => client.Refusal(which, id);

        Assert.Equal("HeroEvo_NotReady", Send(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, tovin));
        // Stars and skill are set directly to make the hero ready. The next refusal is then about
        // materials and no longer about readiness.
        Now(hero => (hero.Stage, hero.Skill, hero.AllTalentPoint, hero.FormationID) = (allStars, "107:10", 11, "31"));
        Assert.Equal("personal_building_msg_21", Send(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, tovin)); // "Not enough materials."
        Give("EvoHero5103", 1);
        Give("Copper", 100_000);
        // These must be read before the order, since evolving changes this very hero and the old
        // values would be lost.
        var siege = Now(hero => hero.SiegeRatio);
        var uid = Now(hero => hero.Uid);
        var attack = Now(hero => hero.Atk);
        var copper = Held("Copper");
        Assert.Null(Send(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, tovin));
        // The hero keeps his id, so whatever refers to it stays valid. His stars go back to 0 and
        // his skill from level 10 to level 1, while he has 3 talent points to spend.
        Assert.Equal(
            (uid, evolvedTovin, 0, 3, "107:1"),
            Now(hero => (hero.Uid, hero.Config, hero.Stage, hero.TalentPoint, hero.Skill))
        );
        Assert.True(Now(hero => hero.Atk) > attack);
        // The evolved hero destroys more of a wall, and knows one formation more.
        Assert.True(Now(hero => hero.SiegeRatio) > siege);
        Assert.Equal([31, 1], Now(Armies.FormationsOf));
        Assert.True(copper - Held("Copper") >= 20_000);
        // The second evolution has an order of its own. With his stars back at 0, the evolved hero
        // isn't ready for it.
        Assert.Equal("HeroEvo_NotReady", Send(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION2, evolvedTovin));
        // The player's portrait shows the hero's new form.
        Assert.Equal(evolvedTovin, Ask(() => Anna.Role.Portraits.Single().Icon));

        // Cards of the old form still count for the new one.
        Give(tovin, 1);
        Assert.Equal(1L, Held(Heroes.StarCard(evolvedTovin)!));
    }

    [Fact]
    public void Training_needs_a_camp_and_is_limited_each_day()
    {
        const int once = HeroTraining.SingleTraining;
        const int allFree = HeroTraining.ContinuedTraining;
        var uid = Ask(() => Hero().Uid);
        Assert.Equal("TrainGeneral_NoCamp", Train(once));
        Ask(() => server.Build(Anna, BuildType.BUILD_TYPE_REDIF_INFANTRY));

        // Training is free for a hero far below the era's level.
        Assert.Null(Train(once));
        // A free training at this low level raises the hero from 1 to 2 but doesn't count towards
        // the day's limit, so the counter stays at 0.
        Assert.Equal((2, 0), Ask(() => (Hero().Level, Anna.Role.HeroTrainCount)));
        Ask(() =>
        {
            // From this level on, trainings are counted. The level is written directly, so the
            // values that depend on it must be recalculated.
            Hero().Level = 6;
            HeroValues.Recalculate(Anna, Hero());
        });
        var silver = Held("Silver");
        Assert.Null(Train(allFree));
        // One order in this mode uses up the day's free trainings and takes no silver. The next
        // single training is number FreePerDay + 1 and costs 5 silver.
        Assert.Equal((HeroTraining.FreePerDay, silver), (Count(), Held("Silver")));
        Assert.Null(Train(once));
        Assert.Equal((HeroTraining.FreePerDay + 1, silver - 5), (Count(), Held("Silver")));
        // Setting the counter to the limit saves paying for the trainings in between.
        Ask(() => Anna.Role.HeroTrainCount = HeroTraining.MaxPerDay);
        Assert.Equal("TrainGeneral_Enough", Train(once));
        // A new day sets the counter back to 0.
        server.Clock.Advance(Day);
        Assert.Equal(0, Count());

        Hero Hero() => Heroes.FindHeroOf(Anna, "Hero3001")!;
        int Count() => Ask(() => Anna.Role.HeroTrainCount);
        string? Train(int times) =>
            client.Refusal(HeroOrders.CS_SUB_MSG_HERO_TRAIN, new TrainHero { Hero = uid, Mode = times });
    }

    [Fact]
    public void Masters_raise_a_hero_to_the_limits_of_their_era()
    {
        Assert.Equal("STrain_Closed", client.Refusal(HeroTrainingOrders.CS_CHALLENGE_MSG_HERO_TRAIN, "Hero3001"));
        Ask(() =>
        {
            var hero = Heroes.FindHeroOf(Anna, "Hero3001")!;
            // The limits of an era are passed to Masters.Teach directly, so the world itself
            // needn't reach that era. The order above was refused as closed for that reason.
            var limits = GameTables.Get<MasterTrainingConfig>().Find("Era", 3)!;
            var levelsBefore = CountLevels();
            var levelBefore = hero.Level;
            Masters.Teach(Anna, hero, limits);
            // The total of gained levels must grow by the levels the masters add. A hero who
            // starts at level 1 would add 39.
            Assert.Equal(levelsBefore + 40 - levelBefore, CountLevels());
            Assert.Equal(
                (40, 40, 1104, 20f, true),
                (hero.Level, hero.BreachLevel, hero.SoldierLvType, hero.DefResAdd, Masters.HaveTaughtAll(hero, limits))
            );

            // In a late era, masters also promote the hero's soldiers. A hero whose soldiers were not promoted isn't
            // finished, even if these have the same level.
            const int topSpearmen = 1107;
            const int promotedSpearmen = 1207;
            limits = GameTables.Get<MasterTrainingConfig>().Find("Era", 6)!;
            Masters.Teach(Anna, hero, limits);
            Assert.Equal((promotedSpearmen, true), (hero.SoldierLvType, Masters.HaveTaughtAll(hero, limits)));
            // The third argument is the new kind of soldiers and the fourth the one it replaces,
            // so this takes the promotion back: 1207 becomes 1107.
            Soldiers.Teach(Anna, hero, topSpearmen, promotedSpearmen);
            Assert.False(Masters.HaveTaughtAll(hero, limits));
        });

        long CountLevels() => Totals.Of(Anna, new(GameEvent.HeroLevel));
    }

    /// <summary>
    /// A single one of these books already teaches more than the hero can learn, so only one may be used.
    /// </summary>
    [Fact]
    public void Only_as_many_books_are_used_as_a_hero_can_learn_from()
    {
        // Using the cards also costs crop. A large store makes sure that the hero's cap, and not a
        // lack of crop, limits how many are used.
        Ask(() => Purse.GiveBeyondLimit(Anna, Purse.Crop, 10_000_000));
        Give("Exp1005", 50);
        client.Refusal(
            HeroOrders.CS_SUB_MSG_LEVEL_UP_EXP,
            new UseExperienceCards
            {
                Hero = Ask(() => Footman().Uid),
                Resource = Purse.Crop,
                Card = "Exp1005",
                CardCount = 50,
            }
        );
        // Of the 50 books ordered, one is used and 49 stay in the bag, with the hero at his cap of
        // 10.
        Assert.Equal((10, 49), Ask(() => (Footman().Level, Bag.Count(Anna, "Exp1005"))));
    }

    /// <summary>
    /// A hero far below the era's level trains for free, as often as the stores allow. But a single order must not
    /// empty the stores.
    /// </summary>
    [Fact]
    public void One_order_covers_no_more_free_trainings_than_a_day_has()
    {
        const int campLevel = 10;
        Ask(() =>
        {
            Eras.Begin(server.World, era: 4, server.Clock.Now);
            server.Build(Anna, BuildType.BUILD_TYPE_REDIF_INFANTRY, campLevel);
            // Level 20 under a cap of 40 leaves the hero room to rise, so the cap doesn't end the
            // training early.
            Footman().Level = 20;
            Footman().BreachLevel = 40;
            HeroValues.Recalculate(Anna, Footman());
            Anna.GiveResources(1_000_000);
        });
        var cropBefore = Crop();
        client.Refusal(
            HeroOrders.CS_SUB_MSG_HERO_TRAIN,
            new TrainHero { Hero = Ask(() => Footman().Uid), Mode = HeroTraining.ContinuedTraining }
        );
        var training = GameTables.Get<CampTrainingConfig>().Find("CampLevel", campLevel)!;
        // The costs are listed by name, and the name of crop is the text form of Purse.Crop.
        var crop = training.CostRes.Single(static part => part.Name == $"{Purse.Crop}").Value;
        // The crop spent shows how many trainings took place: exactly FreePerDay times the price
        // of one, although the stores were filled with far more.
        Assert.Equal(HeroTraining.FreePerDay * crop, cropBefore - Crop());

        long Crop() => Ask(() => Purse.Resource(Anna, Purse.Crop));
    }

    /// <summary>
    /// Reads inside Ask, where the server's state may be touched. Footman doesn't do this itself,
    /// so its callers wrap it in Ask.
    /// </summary>
    T OfFirstHero<T>(Func<Hero, T> read) => Ask(() => read(Anna.Own<Hero>().First()));

    /// <summary>Returns the first hero who leads foot soldiers.</summary>
    Hero Footman() => Anna.Own<Hero>().First(static hero => hero.SoldierType == SoldierClass.Infantry);
}
