using Common;
using Server.World;

namespace Server.Features;

/// <summary>Heroes train their soldiers, promote them and change them for others.</summary>
sealed class SoldierFeature(LocalServer server) : IFeature
{
    const int Change = 4, Upgrade = 5, Evolve = 11;                                          // requests, and their answers
    const int WeakColor = 3, WeakTop = 3, PromotedLevel = 8;

    public void Register(Router router)
    {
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
        if (Armies.Of(session.Me, hero.Text("ArmyUID")) is { } army && !Armies.IsHome(army)) { session.Refuse("aj_hero_busy2"); return; }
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
        else if (IsReady(session, hero, level) && Costs.Pay(session, [.. next.Pairs("ConsumeItems"), HeroValues.Price(next.Int("ConsumeMoney"), hero.Int("Color"))]))
        {
            Soldiers.Teach(hero, now + 1, now);
            GrowthFeature.Answer(session, hero, Upgrade);
        }
    }

    static void OnEvolve(Session session, Thing hero, Args args)
    {
        const int evolvingWorld = 3;
        var now = args.Int();
        if (!Soldiers.Knows(hero, now) || Evolution(now) is not { } row) return;
        if (session.Role.Int("WorldType") < evolvingWorld) { session.Refuse("UI_SoldierEvoBtn2"); return; }
        var money = row.Pairs("ConsumeMoney").Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], price.Value));
        if (!IsReady(session, hero, Soldiers.LevelOf(now).Int("Level")) || !Costs.Pay(session, [.. row.Pairs("ConsumeItem"), .. money])) return;
        Soldiers.Teach(hero, row.Int("TargetSoldierLvType"), now);
        GrowthFeature.Answer(session, hero, Evolve, now, 0);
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
