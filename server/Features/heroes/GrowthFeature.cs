using Common;
using Server.World;

namespace Server.Features;

/// <summary>The development of heroes: levels, stars, skills, and higher limits for their level.</summary>
sealed class GrowthFeature : IFeature
{
    const int MostCards = 100_000;

    public void Register(Router router)
    {
        On(router, HeroOrders.CS_SUB_MSG_STAGE_UP, OnStageUp);
        On(router, HeroOrders.CS_SUB_MSG_LEVEL_UP_EXP, OnCards);
        On(router, HeroOrders.CS_SUB_MSG_SKILL_UP, OnSkillUp);
        On(router, HeroOrders.CS_SUB_MSG_LEVEL_BREAH, OnBreach);
        On(router, HeroOrders.CS_SUB_MSG_CHANGE_RESET_HERO, OnReset);
        On(router, HeroOrders.CS_SUB_MSG_CHANGE_LOCK_STATE, OnLock);
    }

    /// <summary>Registers the handler of a request that concerns one of the player's heroes.</summary>
    public static void On(Router router, Order what, Action<Session, Thing, Args> answer) =>
        router.On(what, (session, args) =>
        {
            if (Heroes.Of(session.Me, args.Text()) is { } hero)
                answer(session, hero, args);
        });

    /// <summary>
    /// Answers a request that has changed a hero. The hero's values are calculated again before that.
    /// </summary>
    public static void Answer(Session session, Thing hero, Answer what, params ReadOnlySpan<object> values)
    {
        HeroValues.Recalculate(session.Me, hero);
        session.Reply(what, values);
    }

    static void OnStageUp(Session session, Thing hero, Args args)
    {
        var stage = hero.Int("Stage") + 1;
        if (
            stage > hero.Int("Color")
            || HeroValues.Stage(hero, stage) is not { } row
            || Heroes.StarCard(hero.Text("Config")) is not { } card
        )
            return;
        if (!Costs.Pay(session, (card, 1), HeroValues.Price(row.Int("ConsumeMoney"), hero.Int("Color"))))
            return;
        hero["Stage"] = stage;
        var points = PointsOf(stage, GameTables.Get("Hero").Find("ID", hero.Text("Config"))?.Int("SuperCard") == 1);
        hero["TalentPoint"] = hero.Int("TalentPoint") + points;
        hero["AllTalentPoint"] = hero.Int("AllTalentPoint") + points;
        session.World.Events.Tell(session.Me, GameEvent.StarGained, hero.Text("Config"), stage);
        Answer(session, hero, HeroAnswers.SC_SUB_MSG_STAGE_UP, stage);
    }

    /// <summary>Returns the talent points that come with a star.</summary>
    /// <param name="super">Whether the hero's card is marked as better than others of its colour.</param>
    static int PointsOf(int stage, bool super)
    {
        var output = GameTables
            .Get("PropAffect")
            .Rows.FirstOrDefault(row => row.Int("Type") == HeroLevels.ByStar && row.Int("AffectValue") == stage)
            ?.Int("Output")
            ?? 0;
        return GameTables.Get("HeroPoint").Find("ID", output)?.Int(super ? "SuperPoint" : "NormalPoint") ?? 0;
    }

    static void OnCards(Session session, Thing hero, Args args)
    {
        args.Int();
        var card = args.Text();
        var count = args.Int();
        if (count is < 1 or > MostCards || GameTables.Get("CardExp").Find("ExpCard", card) is not { } row)
            return;
        if (IsFull(hero))
        {
            session.Refuse("UIHeroLevelUp015");
            return;
        }
        // A request may come late or twice, so take only as many cards as the hero can still learn from.
        count = (int)Math.Min(count, (Missing(hero) + row.Int("Exp") - 1) / row.Int("Exp"));
        if (!Costs.Pay(session, (card, count), (Purse.ResourceIds[0], (long)count * row.Int("CapitalNum"))))
            return;
        Heroes.Gain(session.Me, hero, (long)count * row.Int("Exp"));
        Answer(session, hero, HeroAnswers.SC_SUB_MSG_LEVEL_UP_EXP);
    }

    /// <summary>
    /// Returns the experience that the hero lacks to a full bar at the highest level that they can have now.
    /// </summary>
    static long Missing(Thing hero) =>
        GameTables
            .Get("HeroLevel")
            .Rows.Where(row => row.Int("ID") >= hero.Int("Level") && row.Int("ID") <= hero.Int("BreachLevel"))
            .Sum(static row => row.Long("Exp")) - hero.Long("Exp");

    /// <summary>Returns whether the hero has a full bar at the highest level that they can have now.</summary>
    public static bool IsFull(Thing hero) =>
        hero.Int("Level") >= hero.Int("BreachLevel") && hero.Long("Exp") >= hero.Long("MaxExp");

    static void OnSkillUp(Session session, Thing hero, Args args)
    {
        var (skill, level) = Heroes.SkillOf(hero);
        if (
            level >= GameTables.Get("HeroSkillUpgrade").Rows.Count
            || GameTables.Get("HeroSkillUpgrade").Find("Level", level) is not { } row
        )
            return;
        if (
            !Costs.Pay(
                session,
                (SkillCard(hero.Int("Color")), row.Int("ConsumeNum")),
                HeroValues.Price(row.Int("ConsumeMoneyID"), hero.Int("Color"))
            )
        )
            return;
        hero["Skill"] = $"{skill}:{level + 1}";
        session.World.Events.Tell(session.Me, GameEvent.SkillGained, hero.Text("Config"), level + 1);
        Answer(session, hero, HeroAnswers.SC_SUB_MSG_SKILL_UP, int.TryParse(skill, out var id) ? id : 0, level + 1);
    }

    static string SkillCard(int color)
    {
        const int skillCards = 2;
        return GameTables
            .Get("Hero")
            .Rows.First(card =>
                card.Int("ItemType") == skillCards && card.Int("Color") == HeroLevels.TreatiseColor(color)
            )["ID"];
    }

    static void OnBreach(Session session, Thing hero, Args args)
    {
        var cap = hero.Int("BreachLevel");
        if (hero.Int("Level") < cap)
            return;
        if (cap >= Eras.LevelLimit(session.World))
        {
            session.Refuse("UIHeroLevelUp015");
            return;
        }
        if (NextCap(cap) is not var (next, item))
            return;
        if (!Costs.Pay(session, item))
            return;
        hero["BreachLevel"] = Math.Min(next, Eras.LevelLimit(session.World));
        HeroValues.Recalculate(session.Me, hero);
    }

    /// <summary>
    /// Returns a hero to the first level, and turns their experience into cards for others. Stars, skill, soldiers and
    /// the level limit stay.
    /// </summary>
    static void OnReset(Session session, Thing hero, Args args)
    {
        if (Heroes.WhyNotFree(session.Me, hero) is not null)
        {
            session.Refuse(Heroes.Busy);
            return;
        }
        var learned = Heroes.Learned(hero);
        foreach (var piece in hero.Table("equipment_rec").Rows)
            Bag.Add(session.Me, piece.Text("equipment id"), 1);
        hero.Table("equipment_rec").Clear();
        (hero["Level"], hero["Exp"]) = (1, 0L);
        var books = new List<Drop>();
        foreach (var book in GameTables.Get("CardExp").Rows.OrderByDescending(static book => book.Int("Exp")))
        {
            if (learned >= book.Int("Exp"))
                books.Add(Rewards.One(book["ExpCard"], (int)(learned / book.Int("Exp"))));
            learned %= book.Int("Exp");
        }
        Answer(session, hero, HeroAnswers.SC_SUB_MSG_CHANGE_RESET_HERO);
        if (books.Count > 0)
            Rewards.Show(session, Rewards.Give(session.Me, books));
    }

    /// <summary>Locks or unlocks a hero. Locked heroes can't be given away to teach others.</summary>
    static void OnLock(Session session, Thing hero, Args args)
    {
        hero["ProtectState"] = hero.Int("ProtectState") == 0 ? 1 : 0;
        Answer(session, hero, HeroAnswers.SC_SUB_MSG_CHANGE_LOCK_STATE, hero.Int("ProtectState"));
    }

    static (int Cap, (string Id, long Count) Item)? NextCap(int cap)
    {
        foreach (var row in GameTables.Get("HeroLevelBreach").Rows)
        {
            if (row.Int("HeroLevelLimit") == cap)
                return (row.Int("HeroLevelLimitBreach1"), row.Pairs("BreachConsumeItem1").First());
            if (row.Int("HeroLevelLimitBreach1") == cap)
                return (row.Int("HeroLevelLimitBreach2"), row.Pairs("BreachConsumeItem2").First());
        }
        return null;
    }
}
