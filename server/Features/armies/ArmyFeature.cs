using Common;
using Server.World;

namespace Server.Features;

/// <summary>Changes to armies at home: heroes join, change places and leave, and whole armies are dismissed.</summary>
sealed class ArmyFeature(LocalServer server) : IFeature
{
    /// <summary>The time until the player can dismiss all armies again.</summary>
    const long CooldownSeconds = ServerDays.Seconds;

    public void Register(Router router)
    {
        router.On<AddHero>(ArmyOrders.CS_SUB_MSG_ARMY_ADD, OnAddHero);
        router.On<RemoveHero>(ArmyOrders.CS_SUB_MSG_ARMY_REMOVE, OnRemoveHero);
        router.On<string>(ArmyOrders.CS_SUB_MSG_ARMY_ARMY_HEROS, static (session, uid) =>
        {
            if (Armies.Of(session.Me, uid) is { } army)
                TellHeroes(session, army);
        });
        router.On<ChangeFormation>(ArmyOrders.CS_SUB_MSG_ARMY_CHOOSE_FORMATION, OnChangeFormation);
        router.On(ArmyOrders.CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT, static (session, _) => TellCounts(session));
        router.On<string>(ArmyOrders.CS_SUB_MSG_FIRE_ARMY_FORCED, OnDismiss);
        router.On(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED, (session, _) => OnDismissAll(session));
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            foreach (var city in player.Own<City>())
                Armies.UpdatePlaces(player, city);
        });
    }

    /// <summary>
    /// Refuses an order that no window sends. The message shows its number, so that a player can report which one
    /// failed.
    /// </summary>
    static void RefuseInvalid(Session session, ArmyOrders order) => session.Refuse("logic_error", (int)order);

    static void OnAddHero(Session session, AddHero order)
    {
        var army = Armies.Of(session.Me, order.Army);
        var hero = Holdings.Heroes.Of(session.Me, order.Hero);
        if (
            army is null
            || hero is null
            || army.CityUID != order.City
            || order.Position is < Armies.Chief or > Armies.LastPosition
        )
            RefuseInvalid(session, ArmyOrders.CS_SUB_MSG_ARMY_ADD);
        else if (!Armies.IsIdle(army))
            session.Refuse("UIArmyInBusy");
        else if (Forts.LivesInFort(army))
            session.Refuse("army_msg_error_13"); // "Heroes can only join an army that is at home in a city."
        else if (hero.ArmyUID != army.Uid && Holdings.Heroes.WhyNotFree(session.Me, hero) is not null)
            session.Refuse(Holdings.Heroes.Busy);
        else if (!Armies.IsLed(army) && Armies.Led(session.Me).Count() >= session.Role.CreateArmyMaxCounts)
            session.Refuse("CreateArmyMaxCount");
        else
        {
            var isNew = !Armies.IsLed(army);
            Armies.Join(session.Me, army, hero, isNew ? Armies.Chief : order.Position, order.Formation ?? 0);
            TellHeroes(session, army);
            session.Server.Events.Tell(session.Me, isNew ? GameEvent.ArmyRaised : GameEvent.ArmyJoined, hero.Config);
        }
    }

    /// <summary>
    /// Takes a hero out of an army. If it is the leader, the whole army is dismissed. Orders for armies that are
    /// already dismissed are ignored.
    /// </summary>
    static void OnRemoveHero(Session session, RemoveHero order)
    {
        if (Armies.Of(session.Me, order.Army) is not { } army || !Armies.IsLed(army))
            return;
        if (Armies.IsIdle(army))
            RemoveHero(session, army, order.Position);
        else
            session.Refuse("UIArmyInBusy");
    }

    static void RemoveHero(Session session, Army army, int position)
    {
        var removed = Armies.Leave(session.Me, army, position);
        session.Reply(
            ArmyAnswers.SC_SUB_MSG_ARMY_REMOVE,
            new RemovedHeroes { Heroes = [.. removed.Select(static hero => hero.Uid)] }
        );
    }

    static void Dismiss(Session session, Army army) => RemoveHero(session, army, Armies.Chief);

    static void OnChangeFormation(Session session, ChangeFormation order)
    {
        var army = Armies.Of(session.Me, order.Army);
        if (
            army is null
            || !Armies.FormationsOf(Armies.HeroesOf(session.Me, army).FirstOrDefault()).Contains(order.Formation)
        )
            RefuseInvalid(session, ArmyOrders.CS_SUB_MSG_ARMY_CHOOSE_FORMATION);
        else if (!Armies.IsIdle(army))
            session.Refuse("UIArmyInBusy");
        else
        {
            army.Formation = order.Formation;
            session.Reply(ArmyAnswers.SC_SUB_MSG_ARMY_CHANGE_FORMATION, order.Formation);
            TellHeroes(session, army);
        }
    }

    /// <summary>
    /// Dismisses an army. If it is stationed somewhere or on its way home, it first returns immediately, but loses some
    /// soldiers. On any other march it can't be dismissed.
    /// </summary>
    void OnDismiss(Session session, string uid)
    {
        if (Armies.Of(session.Me, uid) is not { } army || !Armies.IsLed(army))
            return;
        if (Armies.IsIdle(army) || server.Rules.Feature<MarchFeature>().BringHome(session, army))
            Dismiss(session, army);
    }

    /// <summary>
    /// Dismisses all of the player's armies, as a last resort that is available once a day. Even marching armies return
    /// immediately, except those that can't be called home now, for example during a fight.
    /// </summary>
    void OnDismissAll(Session session)
    {
        if (session.Role.FireAllArmyTime > session.Clock.Now)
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
            Dismiss(session, army);
            dismissed = true;
        }
        if (dismissed)
            session.Role.FireAllArmyTime = session.Clock.Now + CooldownSeconds;
        else
            session.Refuse("UIArmyInBusy");
    }

    bool Recall(Player player, Army army)
    {
        if (
            MarchFeature.GetCallBackObstacle(player, army) is not null
            || !server.Rules.Feature<MarchFeature>().Recall(player, army)
        )
            return false;
        Armies.LosePercent(player, army, GameTables.Setting("MarchArmyRetreat"));
        return true;
    }

    public static void TellHeroes(Session session, Army army) =>
        session.Reply(
            ArmyAnswers.SC_SUB_MSG_ARMY_ARMY_HEROS,
            new ArmyHeroes
            {
                Formation = army.Formation,
                Home = army.ArmyPos,
                Heroes =
                [
                    .. Armies
                        .HeroesOf(session.Me, army)
                        .Select(static hero => new HeroInArmy
                        {
                            Hero = hero.Uid,
                            RecruitsArrive = hero.RecruitEndTime,
                            Soldiers = hero.SoldierCount,
                            Position = hero.ArmyPos,
                            Stamina = hero.Stamina,
                        }),
                ],
            }
        );

    /// <summary>
    /// Sends how many armies each city has and can have. That depends on the city's places for armies and on how many
    /// more armies the player can lead. Armies that live in a fort keep their place in the city.
    /// </summary>
    static void TellCounts(Session session)
    {
        var newArmies = Math.Max(0, session.Role.CreateArmyMaxCounts - Armies.Led(session.Me).Count());
        session.Reply(
            ArmyAnswers.SC_SUB_MSG_QUERY_CREATE_ARMIES_COUNT,
            new ArmyCounts { Cities = [.. session.Me.Own<City>().Select(CountArmies)] }
        );

        ArmiesOfCity CountArmies(City city)
        {
            var slots = Armies.Of(session.Me, city).ToList();
            var armies = slots.Count(Armies.IsLed);
            return new()
            {
                City = city.Uid,
                Armies = armies,
                MaxArmies = Math.Min(slots.Count, armies + newArmies),
            };
        }
    }
}
