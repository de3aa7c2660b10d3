using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Changes to the heroes of armies: they join, change positions and leave. Without a leader, an army is disbanded.
/// Players also choose here whether armies defend the city in which they live.
/// </summary>
sealed class ArmyFeature(LocalServer server) : IFeature
{
    /// <summary>The time until the player can disband all armies again.</summary>
    const long CooldownSeconds = ServerDays.Seconds;

    public void Register(Router router)
    {
        router.On<AddHero>(ArmyOrders.CS_SUB_MSG_ARMY_ADD, OnAddHero);
        router.On<RemoveHero>(ArmyOrders.CS_SUB_MSG_ARMY_REMOVE, OnRemoveHero);
        router.On<string>(ArmyOrders.CS_SUB_MSG_ARMY_ARMY_HEROS, static (session, uid) =>
        {
            if (Armies.Of(session.Me, uid) is { } army)
                SendHeroes(session, army);
        });
        router.On<ChangeFormation>(ArmyOrders.CS_SUB_MSG_ARMY_CHOOSE_FORMATION, OnChangeFormation);
        router.On(ArmyOrders.CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT, static (session, _) => SendCounts(session));
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_QUERY_ARMY_COUNT, (session, place) =>
            session.Reply(MapAnswers.SC_SUB_MSG_QUERY_ARMY_COUNT, CountFreeSlots(session.Me, place.X, place.Y))
        );
        router.On<string>(ArmyOrders.CS_SUB_MSG_FIRE_ARMY_FORCED, OnDisband);
        router.On(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED, (session, _) => OnDisbandAll(session));
        router.On<bool>(BattleQueueOrders.CS_SUB_MSG_AUTO_DEFEND_SETTING, static (session, isOff) =>
            session.Role.DisableAutoDefend = isOff
        );
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            foreach (var city in player.Own<City>())
                Armies.UpdateSlots(player, city);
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
        var hero = Heroes.Of(session.Me, order.Hero);
        if (
            army is null
            || hero is null
            || army.CityUID != order.City
            || order.Position is < ArmyRules.Leader or > ArmyRules.MaxHeroes
        )
            RefuseInvalid(session, ArmyOrders.CS_SUB_MSG_ARMY_ADD);
        else if (hero.ArmyUID != army.Uid && Heroes.WhyNotFree(session.Me, hero) is not null)
            session.Refuse(HeroDuties.Busy);
        else if (WhyNobodyCanJoin(session, army) is { } reason)
            session.Refuse(reason);
        else
        {
            Join(session, army, hero, order.Position, order.Formation ?? 0);
            SendHeroes(session, army);
        }
    }

    /// <summary>
    /// Returns why no hero can join an army now, as a text key, or null if heroes can. The first hero in an empty slot
    /// creates an army, so the player must be allowed another one.
    /// </summary>
    public static string? WhyNobodyCanJoin(Session session, Army army) =>
        !Armies.IsIdle(army) ? ArmyRules.Busy
        : Forts.LivesInFort(army) ? ArmyRules.LivesInFort
        : !Armies.IsLed(army) && Armies.CountRemaining(session.Me) == 0 ? ArmyRules.TooManyArmies
        : null;

    /// <summary>Puts a hero at a position in an army. The first hero in an empty slot leads the new army.</summary>
    public static void Join(Session session, Army army, Hero hero, int position, int formation)
    {
        var isNew = !Armies.IsLed(army);
        Armies.Join(session.Me, army, hero, isNew ? ArmyRules.Leader : position, formation);
        session.Server.Events.Tell(session.Me, isNew ? GameEvent.ArmyRaised : GameEvent.ArmyJoined, hero.Config);
    }

    /// <summary>
    /// Takes a hero out of an army. If it is the leader, the whole army is disbanded. Orders for armies that are
    /// already disbanded are ignored.
    /// </summary>
    static void OnRemoveHero(Session session, RemoveHero order)
    {
        if (Armies.Of(session.Me, order.Army) is not { } army || !Armies.IsLed(army))
            return;
        if (Armies.IsIdle(army))
            RemoveHero(session, army, order.Position);
        else
            session.Refuse(ArmyRules.Busy);
    }

    static void RemoveHero(Session session, Army army, int position)
    {
        var removed = Armies.Leave(session.Me, army, position);
        session.Reply(
            ArmyAnswers.SC_SUB_MSG_ARMY_REMOVE,
            new RemovedHeroes { Heroes = [.. removed.Select(static hero => hero.Uid)] }
        );
    }

    static void Disband(Session session, Army army) => RemoveHero(session, army, ArmyRules.Leader);

    static void OnChangeFormation(Session session, ChangeFormation order)
    {
        var army = Armies.Of(session.Me, order.Army);
        if (
            army is null
            || !Armies.FormationsOf(Armies.HeroesOf(session.Me, army).FirstOrDefault()).Contains(order.Formation)
        )
            RefuseInvalid(session, ArmyOrders.CS_SUB_MSG_ARMY_CHOOSE_FORMATION);
        else if (!Armies.IsIdle(army))
            session.Refuse(ArmyRules.Busy);
        else
        {
            army.Formation = order.Formation;
            session.Reply(ArmyAnswers.SC_SUB_MSG_ARMY_CHANGE_FORMATION, order.Formation);
            SendHeroes(session, army);
        }
    }

    /// <summary>
    /// Disbands an army. If it is stationed somewhere or on its way home, it is withdrawn first, which costs soldiers.
    /// On any other march it can't be disbanded.
    /// </summary>
    void OnDisband(Session session, string uid)
    {
        if (Armies.Of(session.Me, uid) is not { } army || !Armies.IsLed(army))
            return;
        if (Armies.IsIdle(army) || server.Rules.Feature<MarchFeature>().Withdraw(session, army))
            Disband(session, army);
    }

    /// <summary>
    /// Disbands all of the player's armies, as a last resort that is available once a day. Even marching armies are
    /// withdrawn, except those that can't be called home now, for example during a fight.
    /// </summary>
    void OnDisbandAll(Session session)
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
        var hasDisbanded = false;
        foreach (var army in Armies.Led(session.Me).ToList())
        {
            if (!Armies.IsIdle(army) && !server.Rules.Feature<MarchFeature>().BringHomeWithLosses(session.Me, army))
                continue;
            Disband(session, army);
            hasDisbanded = true;
        }
        if (hasDisbanded)
            session.Role.FireAllArmyTime = session.Clock.Now + CooldownSeconds;
        else
            session.Refuse(ArmyRules.Busy);
    }

    public static void SendHeroes(Session session, Army army) =>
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
    /// Sends how many armies each city has and can have. That depends on the city's slots and on how many more armies
    /// the player can have. Armies that live in a fort keep their slot in the city.
    /// </summary>
    static void SendCounts(Session session)
    {
        var newArmies = Armies.CountRemaining(session.Me);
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

    /// <summary>
    /// Returns how many armies can still move to a place. If an army lives in a fort, the slot that it keeps in its
    /// city counts as free, because the army can return to it.
    /// </summary>
    int CountFreeSlots(Player player, int x, int y)
    {
        if (Forts.At(server.World, x, y) is { } fort)
            return Forts.IsOurs(player, fort)
                ? Math.Max(0, Forts.ArmyCapacity(fort) - Forts.ArmiesOf(server.World, fort).Count())
                : 0;
        return
            Cities.At(server, x, y) is { HasBuildings: true, State: { } state } city
            && city.Owner == player
            && player.City(state.CityUid) is { } home
            ? Armies.WithSlotIn(player, home).Count(static army => !Armies.IsLed(army) || Forts.LivesInFort(army))
            : 0;
    }
}
