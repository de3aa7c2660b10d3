using Common;
using Server.World;

namespace Server.Features;

/// <summary>Changes to armies at home: heroes join, change places and leave, and whole armies are dismissed.</summary>
sealed class ArmyFeature(LocalServer server) : IFeature
{
    // Numbers that the message about an invalid request shows, so that a player can report which one failed.
    const int Join = 1;
    const int Formation = 8;

    const long CooldownSeconds = ServerDays.Seconds;

    public void Register(Router router)
    {
        On(ArmyOrders.CS_SUB_MSG_ARMY_ADD, OnJoin);
        On(ArmyOrders.CS_SUB_MSG_ARMY_REMOVE, OnLeave);
        On(ArmyOrders.CS_SUB_MSG_ARMY_ARMY_HEROS, static (session, args) =>
        {
            if (Armies.Of(session.Me, args.Text()) is { } army)
                TellHeroes(session, army);
        });
        On(ArmyOrders.CS_SUB_MSG_ARMY_CHOOSE_FORMATION, OnFormation);
        On(ArmyOrders.CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT, static (session, _) => TellCounts(session));
        On(ArmyOrders.CS_SUB_MSG_FIRE_ARMY_FORCED, OnDismiss);
        On(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED, (session, _) => OnDismissAll(session));
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            foreach (var city in player.Own(Schema.CityOwner))
                Armies.FillPlaces(player, city);
        });

        void On(Order what, Handler handler) => router.On(what, handler);
    }

    static void OnJoin(Session session, Args args)
    {
        var city = args.Text();
        var army = Armies.Of(session.Me, args.Text());
        var position = args.Int();
        var hero = Holdings.Heroes.Of(session.Me, args.Text());
        var formation = args.Left > 0 ? args.Int() : 0;
        if (
            army is null
            || hero is null
            || army.Text("CityUID") != city
            || position is < Armies.Chief or > Armies.LastPosition
        )
            session.Refuse("logic_error", Join);
        else if (!Armies.IsIdle(army))
            session.Refuse("UIArmyInBusy");
        else if (Forts.LivesInFort(army))
            session.Refuse("army_msg_error_13");
        else if (hero.Text("ArmyUID") != army.Uid && Holdings.Heroes.WhyNotFree(session.Me, hero) is not null)
            session.Refuse(Holdings.Heroes.Busy);
        else if (!Armies.IsLed(army) && Armies.Led(session.Me).Count() >= session.Role.Int("CreateArmyMaxCounts"))
            session.Refuse("CreateArmyMaxCount");
        else
        {
            var raised = !Armies.IsLed(army);
            Armies.Join(session.Me, army, hero, raised ? Armies.Chief : position, formation);
            TellHeroes(session, army);
            session.Server.Events.Tell(
                session.Me,
                raised ? GameEvent.ArmyRaised : GameEvent.ArmyJoined,
                hero.Text("Config")
            );
        }
    }

    /// <summary>
    /// Sends a hero home. Empty slots are ignored, because clients name them too when they dismiss all armies of a
    /// city.
    /// </summary>
    static void OnLeave(Session session, Args args)
    {
        _ = args.Text();
        var army = Armies.Of(session.Me, args.Text());
        var position = args.Int();
        if (army is null || !Armies.IsLed(army))
            return;
        if (Armies.IsIdle(army))
            SendHome(session, army, position);
        else
            session.Refuse("UIArmyInBusy");
    }

    static void SendHome(Session session, Thing army, int position)
    {
        var left = Armies.Leave(session.Me, army, position);
        session.Reply(ArmyAnswers.SC_SUB_MSG_ARMY_REMOVE, [left.Count, .. left.Select(static hero => hero.Uid)]);
    }

    static void OnFormation(Session session, Args args)
    {
        _ = args.Text();
        var army = Armies.Of(session.Me, args.Text());
        var formation = args.Int();
        if (
            army is null
            || !Armies.FormationsOf(Armies.HeroesOf(session.Me, army).FirstOrDefault()).Contains(formation)
        )
            session.Refuse("logic_error", Formation);
        else if (!Armies.IsIdle(army))
            session.Refuse("UIArmyInBusy");
        else
        {
            army["Formation"] = formation;
            session.Reply(ArmyAnswers.SC_SUB_MSG_ARMY_CHANGE_FORMATION, formation);
            TellHeroes(session, army);
        }
    }

    /// <summary>Dismisses an army. If it is away, it returns at once but loses some soldiers.</summary>
    void OnDismiss(Session session, Args args)
    {
        if (Armies.Of(session.Me, args.Text()) is not { } army || !Armies.IsLed(army))
            return;
        if (Armies.IsIdle(army) || server.Rules.Feature<MarchFeature>().BringHome(session, army))
            SendHome(session, army, Armies.Chief);
    }

    /// <summary>
    /// Dismisses all of the player's armies, as a last resort that is available once a day. Even marching armies return
    /// at once, except those that are fighting or trading.
    /// </summary>
    void OnDismissAll(Session session)
    {
        const string next = "FireAllArmyTime";
        if (session.Role.Long(next) > session.Clock.Now)
        {
            session.Refuse("Army_DismissedLately");
            return;
        }
        if (!Armies.Led(session.Me).Any())
        {
            session.Refuse("Army_NobodyToCall");
            return;
        }
        var dismissed = false;
        foreach (var army in Armies.Led(session.Me).ToList())
        {
            if (!Armies.IsIdle(army) && !Recall(session.Me, army))
                continue;
            SendHome(session, army, Armies.Chief);
            dismissed = true;
        }
        if (dismissed)
            session.Role[next] = session.Clock.Now + CooldownSeconds;
        else
            session.Refuse("UIArmyInBusy");
    }

    bool Recall(Player player, Thing army)
    {
        if (MarchFeature.Holds(player, army) is not null || !server.Rules.Feature<MarchFeature>().Recall(player, army))
            return false;
        Armies.LosePercent(player, army, GameTables.Setting("MarchArmyRetreat"));
        return true;
    }

    public static void TellHeroes(Session session, Thing army) =>
        session.Reply(
            ArmyAnswers.SC_SUB_MSG_ARMY_ARMY_HEROS,
            [
                army.Int("Formation"),
                army.Int("ArmyPos"),
                Armies.HeroesOf(session.Me, army).Count(),
                .. Armies
                    .HeroesOf(session.Me, army)
                    .SelectMany(static hero =>
                        (object[])
                            [
                                hero.Uid,
                                hero.Long("RecruitEndTime"),
                                hero.Int("SoldierCount"),
                                hero.Int("ArmyPos"),
                                (float)hero["Stamina"],
                            ]
                    ),
            ]
        );

    /// <summary>
    /// Sends the number of armies in each city and the most that it could have. That depends on the city's slots and on
    /// how many more armies the player may lead. Armies that live in a fort keep their slot in the city.
    /// </summary>
    static void TellCounts(Session session)
    {
        var more = Math.Max(0, session.Role.Int("CreateArmyMaxCounts") - Armies.Led(session.Me).Count());
        session.Reply(
            ArmyAnswers.SC_SUB_MSG_QUERY_CREATE_ARMIES_COUNT,
            [
                .. session
                    .Me.Own(Schema.CityOwner)
                    .SelectMany(city =>
                    {
                        var places = Armies.Of(session.Me, city).ToList();
                        var count = places.Count(Armies.IsLed);
                        return (object[])[city.Uid, count, Math.Min(places.Count, count + more)];
                    }),
            ]
        );
    }
}
