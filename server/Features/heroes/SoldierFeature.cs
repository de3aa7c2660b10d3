using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The soldiers of heroes, who can train and promote them, replace them by others, and learn to lead new ones.
/// </summary>
sealed class SoldierFeature(LocalServer server) : IFeature
{
    const string GivenUp = "SoldiersGivenUp";
    const string Offered = "SoldiersOffered";

    public void Register(Router router)
    {
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, OnUnlock);
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_REQUEST_SOLDIER_TYPE, OnKnown);
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_SOLDIER_STUDY, OnLearn);
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, OnReplace);
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE_OK, OnTake);
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER, OnChange);
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP, OnUpgrade);
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_SOLDIER_EVOLUTION, OnEvolve);
        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            foreach (var hero in player.Own(Schema.HeroOwner))
            {
                Soldiers.Begin(player, hero);
                if (hero.Int(Offered) != 0)
                    server
                        .Sessions.GetValueOrDefault(player)
                        ?.Reply(
                            HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE,
                            SoldiersToReplace(hero),
                            hero.Int(Offered),
                            hero.Uid
                        );
            }
        });
    }

    /// <summary>
    /// Sends all soldiers that a hero leads or could lead: their type, whether it is unlocked, and its level.
    /// </summary>
    static void OnKnown(Session session, Thing hero, Args args)
    {
        const int locked = 0;
        const int unlocked = 2;
        var types = Soldiers
            .LedBy(hero)
            .Select(static type => (type, unlocked))
            .Concat(
                Soldiers
                    .OfCard(hero)
                    .Where(type => !Soldiers.KnowsLine(hero, type))
                    .Select(static type => (type, locked))
            )
            .ToList();
        session.Reply(
            HeroAnswers.SC_SUB_MSG_RESPONSE_SOLDIER_TYPE,
            [
                types.Count,
                .. types.SelectMany(static soldiers =>
                    (object[])[soldiers.Item1, soldiers.Item2, Soldiers.LevelOf(soldiers.Item1).Int("Level")]
                ),
            ]
        );
    }

    static void OnChange(Session session, Thing hero, Args args)
    {
        var to = args.Int();
        if (!Soldiers.Knows(hero, to) || Heroes.RefuseIfAway(session, hero))
            return;
        Soldiers.Lead(session.Me, hero, to);
        GrowthFeature.Answer(session, hero, HeroAnswers.SC_SUB_SOLDIER_CHANGE, to);
    }

    static void OnUpgrade(Session session, Thing hero, Args args)
    {
        var now = args.Int();
        if (!Soldiers.Knows(hero, now) || Soldiers.Find(now + 1) is not { } next)
            return;
        var level = next.Int("Level");
        if (!SoldierRules.Reach(next.Int("Color"), level))
            session.Refuse("UI_SoldierEvoTips_10");
        else if (SoldierRules.AsksForPromotion(level) && Evolution(now) is not null)
            session.Refuse("UI_SoldierEvoTips_05");
        else
        {
            // The player can give up another hero who knows these soldiers instead of using manuals. A request with
            // manuals has more arguments.
            const int named = 1;
            var taught = args.Left == named;
            var teacher = taught ? Heroes.Of(session.Me, args.Text()) : null;
            if (taught && (teacher is null || !CanTeach(session.Me, teacher, hero, now)))
                return;
            var cards = teacher is null ? next.Pairs("ConsumeItems") : [];
            if (
                !CheckHeroLevel(session, hero, level)
                || !Costs.Pay(session, [.. cards, HeroValues.Price(next.Int("ConsumeMoney"), hero.Int("Color"))])
            )
                return;
            if (teacher is not null)
                Heroes.Dismiss(session.Me, teacher);
            Soldiers.Teach(session.Me, hero, now + 1, now);
            session.World.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Text("Config"));
            GrowthFeature.Answer(session, hero, HeroAnswers.SC_SUB_MSG_SOLDIER_TYPE_LEVEL_UP);
        }
    }

    static bool CanTeach(Player player, Thing teacher, Thing hero, int soldiers) =>
        teacher != hero
        && teacher.Int("Color") == hero.Int("Color")
        && teacher.Int("ProtectState") == 0
        && Heroes.WhyNotFree(player, teacher) is null
        && Soldiers.OfCard(teacher).Any(type => Soldiers.IsSameLine(type, soldiers));

    static void OnEvolve(Session session, Thing hero, Args args)
    {
        var now = args.Int();
        if (!Soldiers.Knows(hero, now) || Evolution(now) is not { } row)
            return;
        if (session.Role.Int("WorldType") < WorldTypes.PromotesSoldiers)
        {
            session.Refuse(
                "UI_SoldierEvoBtn2",
                Eras.Row(WorldTypes.EraOf(WorldTypes.PromotesSoldiers))?["AgeName"] ?? ""
            );
            return;
        }
        var money = row.Pairs("ConsumeMoney")
            .Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], price.Value));
        if (
            !CheckHeroLevel(session, hero, Soldiers.LevelOf(now).Int("Level"))
            || !Costs.Pay(session, [.. row.Pairs("ConsumeItem"), .. money])
        )
            return;
        Soldiers.Teach(session.Me, hero, row.Int("TargetSoldierLvType"), now);
        session.World.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Text("Config"));
        GrowthFeature.Answer(session, hero, HeroAnswers.SC_SUB_MSG_SOLDIER_EVOLUTION, now, 0);
    }

    /// <summary>
    /// Unlocks soldiers for a hero. A card may list more of them than those that the hero starts with.
    /// </summary>
    static void OnUnlock(Session session, Thing hero, Args args)
    {
        var wanted = args.Int();
        if (!Soldiers.OfCard(hero).Contains(wanted) || Soldiers.KnowsLine(hero, wanted))
            return;
        var row = Soldiers.LevelOf(wanted);
        if (
            row["UnlockConsume"].Length > 0
            && !Costs.Pay(session, (row["UnlockConsume"], row.Int("UnlockConsumeValue")))
        )
            return;
        Soldiers.Teach(session.Me, hero, wanted);
        GrowthFeature.Answer(session, hero, HeroAnswers.SC_SUB_MSG_SOLDIER_UNLOCK, wanted);
    }

    static void OnLearn(Session session, Thing hero, Args args)
    {
        if (!Soldiers.HasRoom(hero) || Draw(session, hero, Soldiers.OfCard(hero).First()) is not { } learned)
            return;
        Soldiers.Teach(session.Me, hero, learned);
        GrowthFeature.Answer(session, hero, HeroAnswers.SC_SUB_MSG_SOLDIER_STUDY, learned, 0, 0);
    }

    /// <summary>
    /// Offers a hero other soldiers in exchange. The offer stays until the player answers it, and is paid only once,
    /// even if the player asks again with other soldiers to give up.
    /// </summary>
    static void OnReplace(Session session, Thing hero, Args args)
    {
        var given = args.Int();
        if (
            !Soldiers.Knows(hero, given)
            || !Soldiers.IsGreat(hero)
            || SoldierRules.AreWeak(Soldiers.LevelOf(given).Int("Color"))
        )
            return;
        if (hero.Int(Offered) == 0 || Soldiers.KnowsLine(hero, hero.Int(Offered)))
        {
            if (Draw(session, hero, given) is not { } offered)
                return;
            (hero[GivenUp], hero[Offered]) = (given, offered);
        }
        GrowthFeature.Answer(
            session,
            hero,
            HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE,
            SoldiersToReplace(hero),
            hero.Int(Offered),
            hero.Uid
        );
    }

    /// <summary>
    /// Returns the soldiers that would be replaced by those on offer. Their type may have changed since, because they
    /// have been trained.
    /// </summary>
    static int SoldiersToReplace(Thing hero) =>
        Soldiers.LedBy(hero).FirstOrDefault(type => Soldiers.HaveOneOrigin(type, hero.Int(GivenUp)));

    /// <summary>Answers the offer. If the request names the soldiers that the hero already has, they stay.</summary>
    static void OnTake(Session session, Thing hero, Args args)
    {
        var wanted = args.Int();
        var given = SoldiersToReplace(hero);
        if (hero.Int(Offered) == 0 || wanted != given && wanted != hero.Int(Offered) || !Soldiers.Knows(hero, given))
            return;
        if (wanted != given && hero.Int("SoldierLvType") == given && Heroes.RefuseIfAway(session, hero))
            return;
        (hero[GivenUp], hero[Offered]) = (0, 0);
        if (wanted == given)
            return;
        // The hero may have unlocked the offered soldiers in the meantime.
        if (Soldiers.KnowsLine(hero, wanted))
        {
            session.Refuse("UI_LearnSoldier_Known");
            return;
        }
        Soldiers.Teach(session.Me, hero, wanted, given);
        GrowthFeature.Answer(session, hero, HeroAnswers.SoldiersTaken, wanted);
    }

    /// <summary>
    /// Takes the price for new soldiers and draws a type. Soldiers that are already on offer are left out.
    /// </summary>
    static int? Draw(Session session, Thing hero, int like)
    {
        var choice = Soldiers
            .ToLearn(session.Me, hero, like)
            .FindAll(type => !Soldiers.HaveOneOrigin(type, hero.Int(Offered)));
        if (choice.Count == 0)
        {
            session.Refuse("UI_LearnSoldier_None");
            return null;
        }
        return Costs.Pay(session, (SoldierRules.Lesson, 1), ("Copper", SoldierRules.LessonCopper))
            ? choice[Random.Shared.Next(choice.Count)]
            : null;
    }

    static PlainRow? Evolution(int levelType) => GameTables.Get("SoldierEvolution").Find("SoldierLvType", levelType);

    /// <summary>Returns whether a hero's level is high enough for soldiers of a certain level.</summary>
    static bool CheckHeroLevel(Session session, Thing hero, int soldierLevel)
    {
        var needed = GameTables.Get("SoldierHeroLv").Find("SoldierLv", soldierLevel)?.Int("HeroLv") ?? 0;
        if (hero.Int("Level") >= needed)
            return true;
        session.Refuse("HeroSoldierReachLevel", needed);
        return false;
    }
}
