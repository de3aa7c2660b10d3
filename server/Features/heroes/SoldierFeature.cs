using Common;
using Server.World;

namespace Server.Features;

/// <summary>Heroes train their soldiers, promote them, change them for others and learn to lead new ones.</summary>
sealed class SoldierFeature(LocalServer server) : IFeature
{
    const int Unlock = 3, Change = 4, Upgrade = 5, Evolve = 11, Learn = 12, Replace = 13, Take = 14;   // requests, and their answers
    const int WeakColor = 3, WeakTop = 3, PromotedLevel = 8;

    /// <summary>Soldiers that a hero may take in place of others, by the hero. They stand until he takes them, asks again or the server ends.</summary>
    readonly Dictionary<string, Offer> offers = [];

    sealed record Offer(int GivenUp, int Offered, Session To);

    public void Register(Router router)
    {
        GrowthFeature.On(router, Unlock, OnUnlock);
        GrowthFeature.On(router, Learn, OnLearn);
        GrowthFeature.On(router, Replace, OnReplace);
        GrowthFeature.On(router, Take, OnTake);
        GrowthFeature.On(router, Change, OnChange);
        GrowthFeature.On(router, Upgrade, OnUpgrade);
        GrowthFeature.On(router, Evolve, OnEvolve);
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            foreach (var hero in player.Own(Schema.HeroOwner)) Soldiers.Begin(hero);
        });
    }

    static void OnChange(Session session, Thing hero, Args args)
    {
        var to = args.Int();
        if (!Soldiers.Knows(hero, to)) return;
        if (IsAway(session, hero)) return;
        Soldiers.Lead(hero, to);
        GrowthFeature.Answer(session, hero, Change, to);
    }

    static void OnUpgrade(Session session, Thing hero, Args args)
    {
        var now = args.Int();
        if (!Soldiers.Knows(hero, now) || Soldiers.Find(now + 1) is not { } next) return;
        var level = next.Int("Level");
        if (next.Int("Color") <= WeakColor && level > WeakTop) session.Refuse("UI_SoldierEvoTips_10");
        else if (level == PromotedLevel && Evolution(now) is not null) session.Refuse("UI_SoldierEvoTips_05");
        else
        {
            // Another hero who knows them can take the place of the manuals.
            var teacher = args.Left > 0 ? Heroes.Of(session.Me, args.Text()) : null;
            if (teacher is not null && !CanTeach(session.Me, teacher, hero, now)) return;
            var cards = teacher is null ? next.Pairs("ConsumeItems") : [];
            if (!IsReady(session, hero, level) || !Costs.Pay(session, [.. cards, HeroValues.Price(next.Int("ConsumeMoney"), hero.Int("Color"))])) return;
            if (teacher is not null) Heroes.Dismiss(session.Me, teacher);
            Soldiers.Teach(hero, now + 1, now);
            GrowthFeature.Answer(session, hero, Upgrade);
        }
    }

    static bool CanTeach(Player player, Thing teacher, Thing hero, int soldiers) => teacher != hero && teacher.Int("Color") == hero.Int("Color")
        && teacher.Text("ArmyUID") == "" && teacher.Int("SumState") == 0 && Soldiers.OfCard(teacher).Any(type => Soldiers.IsSameLine(type, soldiers));

    static void OnEvolve(Session session, Thing hero, Args args)
    {
        var now = args.Int();
        if (!Soldiers.Knows(hero, now) || Evolution(now) is not { } row) return;
        if (session.Role.Int("WorldType") < WorldTypes.PromotesSoldiers)
        {
            session.Refuse("UI_SoldierEvoBtn2", Eras.Row(WorldTypes.EraOf(WorldTypes.PromotesSoldiers))?["AgeName"] ?? "");
            return;
        }
        var money = row.Pairs("ConsumeMoney").Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], price.Value));
        if (!IsReady(session, hero, Soldiers.LevelOf(now).Int("Level")) || !Costs.Pay(session, [.. row.Pairs("ConsumeItem"), .. money])) return;
        Soldiers.Teach(hero, row.Int("TargetSoldierLvType"), now);
        GrowthFeature.Answer(session, hero, Evolve, now, 0);
    }

    /// <summary>A hero's card may name more soldiers than those that he brings along.</summary>
    static void OnUnlock(Session session, Thing hero, Args args)
    {
        var wanted = args.Int();
        if (!Soldiers.OfCard(hero).Contains(wanted) || Soldiers.KnowsLine(hero, wanted)) return;
        var row = Soldiers.LevelOf(wanted);
        if (row["UnlockConsume"].Length > 0 && !Costs.Pay(session, (row["UnlockConsume"], row.Int("UnlockConsumeValue")))) return;
        Soldiers.Teach(hero, wanted);
        GrowthFeature.Answer(session, hero, Unlock, wanted);
    }

    static void OnLearn(Session session, Thing hero, Args args)
    {
        if (!Soldiers.HasRoom(hero) || Draw(session, hero, Soldiers.OfCard(hero).First()) is not { } learned) return;
        Soldiers.Teach(hero, learned);
        GrowthFeature.Answer(session, hero, Learn, learned, 0, 0);
    }

    void OnReplace(Session session, Thing hero, Args args)
    {
        var given = args.Int();
        if (!Soldiers.Knows(hero, given) || !Soldiers.IsGreat(hero) || Soldiers.LevelOf(given).Int("Color") <= WeakColor) return;
        // Whoever lost the connection before he heard of his offer hears of it again, and pays once.
        var missed = offers.GetValueOrDefault(hero.Uid) is { } last && last.GivenUp == given && last.To != session ? last.Offered : 0;
        if ((missed > 0 ? missed : Draw(session, hero, given)) is not { } offered) return;
        offers[hero.Uid] = new(given, offered, session);
        GrowthFeature.Answer(session, hero, Replace, given, offered);
    }

    void OnTake(Session session, Thing hero, Args args)
    {
        var wanted = args.Int();
        if (offers.GetValueOrDefault(hero.Uid) is not { } offer || offer.Offered != wanted || !Soldiers.Knows(hero, offer.GivenUp)) return;
        if (hero.Int("SoldierLvType") == offer.GivenUp && IsAway(session, hero)) return;
        offers.Remove(hero.Uid);
        Soldiers.Teach(hero, wanted, offer.GivenUp);
        GrowthFeature.Answer(session, hero, Take, wanted);
    }

    /// <summary>Pays for soldiers that the hero doesn't know yet, and draws them.</summary>
    static int? Draw(Session session, Thing hero, int like)
    {
        const string lesson = "RandomArmCard";
        const int copper = 1_000_000;
        var choice = Soldiers.ToLearn(session.Me, hero, like);
        if (choice.Count == 0) { session.Refuse("UI_LearnSoldier_None"); return null; }
        return Costs.Pay(session, (lesson, 1), ("Copper", copper)) ? choice[Random.Shared.Next(choice.Count)] : null;
    }

    /// <summary>Who marches keeps his soldiers.</summary>
    static bool IsAway(Session session, Thing hero)
    {
        if (Armies.Of(session.Me, hero.Text("ArmyUID")) is not { } army || Armies.IsHome(army)) return false;
        session.Refuse("aj_hero_busy2");
        return true;
    }

    static PlainRow? Evolution(int levelType) => GameTables.Get("SoldierEvolution").Find("SoldierLvType", levelType);

    /// <summary>Better soldiers follow only a hero of some level.</summary>
    static bool IsReady(Session session, Thing hero, int soldierLevel)
    {
        var needed = GameTables.Get("SoldierHeroLv").Find("SoldierLv", soldierLevel)?.Int("HeroLv") ?? 0;
        if (hero.Int("Level") >= needed) return true;
        session.Refuse("HeroSoldierReachLevel", needed);
        return false;
    }
}
