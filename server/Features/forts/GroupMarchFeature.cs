using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>
/// Actions of officers for all armies in a fort. They can let the armies march out together, or fill them up with
/// soldiers. Each action costs the alliance <see cref="FortRules.OrdersPerAction"/>.
/// </summary>
sealed class GroupMarchFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD,
            MapOrders.CS_SUB_MSG_GROUP_MARCH,
            ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT
        );
        router.On<MapPoint>(C2SWarFortSubMsg.C2SWF_QUERY_ALL_WAR_FORT_INFO, SendForts);
        router.On<MapPoint>(C2SWarFortSubMsg.C2SWF_QUERY_GROUP_RECRUIT_INFO, (session, place) =>
            WithFort(session, place, SendMissingSoldiers)
        );
        router.On<MapPoint>(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, (session, place) =>
            WithFort(session, place, FillUp)
        );
        router.On<SendFortArmies>(MapOrders.CS_SUB_MSG_GROUP_MARCH, (session, order) =>
        {
            var target = MarchFeature.ReadTarget(order.Route);
            WithFort(session, order.Fort, (_, alliance, fort) =>
                SendOut(session, alliance, fort, order.Purpose, target)
            );
        });
    }

    /// <summary>Handles an order about a finished building of the player's alliance.</summary>
    void WithFort(Session session, MapPoint place, Action<Session, Alliance, Fort> handler)
    {
        if (
            Alliances.Of(session.Me) is { } alliance
            && Forts.At(server.World, place.X, place.Y) is { } fort
            && fort.Alliance == alliance.Uid
            && Forts.IsBuilt(fort)
        )
            handler(session, alliance, fort);
        else
            session.Refuse(FortRules.Gone);
    }

    // ---------- available armies

    IEnumerable<(Player Owner, Army Army)> IdleArmies(Fort fort) =>
        Forts.ArmiesOf(server.World, fort).Where(static army => Armies.IsIdle(army.Army));

    /// <summary>Returns the armies in a fort that can march now.</summary>
    List<(Player Owner, Army Army)> ReadyArmies(Fort fort) =>
        [
            .. IdleArmies(fort)
                .Where(army =>
                    Armies.IsFree(army.Army)
                    && !Armies.IsWounded(army.Army, server.Clock.Now)
                    && !IsTired(army.Owner, army.Army)
                ),
        ];

    /// <summary>
    /// Leaves out the armies that stay in the fort when a player sends all of them to attack somebody. Only protected
    /// players themselves may decide to end their protection.
    /// </summary>
    List<(Player Owner, Army Army)> WithoutProtected(List<(Player Owner, Army Army)> armies, Player sender) =>
        armies.FindAll(army => army.Owner == sender || !Cities.IsProtected(army.Owner, server.Clock.Now));

    static bool IsTired(Player player, Army army) =>
        Armies.StaminaOf(player, army) < MarchPrice.MinStamina(GameTables.Setting);

    /// <summary>Returns the speed of the slowest army, or 0 if there is none.</summary>
    static float SpeedOf(List<(Player Owner, Army Army)> armies) =>
        armies.Select(static army => army.Army.Speed).DefaultIfEmpty().Min();

    /// <summary>Sends the forts from which armies can march to a target.</summary>
    void SendForts(Session session, MapPoint target)
    {
        var alliance = Alliances.Of(session.Me);
        // The client doesn't tell the purpose of the march, but armies go to places of others only to attack them.
        var endsProtection = IsHeldByOthers(alliance, (target.X, target.Y));
        List<Fort> forts = alliance is null
            ? []
            : [.. Forts.Of(server.World, alliance).Where(static fort => Forts.ArmyCapacity(fort) > 0)];
        session.Reply(
            S2CWarFortSubMsg.S2CWF_QUERY_ALL_WAR_FORT_INFO,
            new MarchingFortList
            {
                Forts = forts.ConvertAll(fort =>
                    Describe(fort, endsProtection ? WithoutProtected(ReadyArmies(fort), session.Me) : ReadyArmies(fort))
                ),
            }
        );
    }

    /// <param name="ready">The armies in the fort that can march to the target now.</param>
    MarchingFort Describe(Fort fort, List<(Player Owner, Army Army)> ready)
    {
        var armies = Forts.ArmiesOf(server.World, fort).ToList();
        return new()
        {
            Name = fort.Name,
            X = fort.X,
            Y = fort.Y,
            Id = fort.Uid,
            ReadyArmies = ready.Count,
            LowestStamina = (int)
                ready.Select(static army => Armies.StaminaOf(army.Owner, army.Army)).DefaultIfEmpty().Min(),
            Armies = armies.Count,
            Places = Forts.ArmyCapacity(fort),
            Speed = SpeedOf(ready),
            Level = fort.Level,
            Kind = fort.Kind == CityType.CONF_CITY_TYPE_WAR_FORT ? MarchingFort.WarFort : (int)fort.Kind,
            WoundedArmies = armies.Count(army => Armies.IsWounded(army.Army, server.Clock.Now)),
            AwayArmies = armies.Count(static army => !Armies.IsHome(army.Army)),
            ArmiesLackingHeroes = armies.Count(static army =>
                Armies.HeroesOf(army.Owner, army.Army).Count() < ArmyRules.MaxHeroes
            ),
            // New soldiers can only join armies that are in the fort.
            ArmiesLackingSoldiers = armies.Count(static army => Armies.IsIdle(army.Army) && !Troops.IsFull(army.Army)),
            TiredArmies = armies.Count(static army => IsTired(army.Owner, army.Army)),
        };
    }

    // ---------- filling up

    void SendMissingSoldiers(Session session, Alliance alliance, Fort fort) =>
        session.Reply(
            S2CWarFortSubMsg.S2CWF_QUERY_RECRUIT_INFO,
            new FortRecruits
            {
                MissingSoldiers = IdleArmies(fort).Sum(static army => army.Army.SoldierCountMax - army.Army.TotalCount),
                Orders = alliance.Orders,
            }
        );

    void FillUp(Session session, Alliance alliance, Fort fort)
    {
        if (!Alliances.CheckOrders(session, alliance, FortRules.OrdersPerAction))
            return;
        // If there are too few reserves, the last armies get none.
        var newSoldiers = IdleArmies(fort)
            .ToList()
            .Sum(static army => Troops.Fill(army.Owner, army.Army, isFree: true));
        if (newSoldiers > 0)
        {
            alliance.Orders -= FortRules.OrdersPerAction;
            News.TellIfOnline(server, session.Me, "Fort_Filled", newSoldiers);
        }
        else
            session.Refuse(Recruits.FortHasNoReserves);
    }

    // ---------- marching

    /// <summary>
    /// Sends out all armies that are ready. They march at the speed of the slowest, so that they arrive together.
    /// </summary>
    void SendOut(Session session, Alliance alliance, Fort fort, MarchType purpose, (int X, int Y) target)
    {
        if (!Alliances.CheckOrders(session, alliance, FortRules.OrdersPerAction))
            return;
        if (PlaceRefusal(alliance, fort, purpose, target) is { } placeRefusal)
        {
            session.Refuse(placeRefusal);
            return;
        }
        var ready = ReadyArmies(fort);
        var endsProtection = Targets.IsAttackOnHolder(server, purpose, target);
        var marching = endsProtection ? WithoutProtected(ready, session.Me) : ready;
        var task = new MarchTask(purpose, target, Speed: SpeedOf(marching));
        var hasMarched = false;
        string? ownRefusal = null;
        foreach (var (player, army) in marching)
        {
            var refusal = server.Rules.Feature<MarchFeature>().SendOut(player, army, task);
            hasMarched |= refusal is null;
            if (player == session.Me)
                ownRefusal ??= refusal;
            else if (refusal is null)
                News.TellIfOnline(server, player, "Fort_SendsYours", session.Me.Name, target.X, target.Y);
        }
        if (hasMarched)
            alliance.Orders -= FortRules.OrdersPerAction;
        else if (ownRefusal is not null)
            session.Refuse(ownRefusal);
        else if (ready is [var (hindered, _), ..])
            session.Refuse("Fort_Hindered", new WideText(hindered.Name));
        else
            session.Refuse(FortRules.NobodyReady);
    }

    /// <summary>Returns the reason why no army can march from a fort to a place, as a text key, or null.</summary>
    string? PlaceRefusal(Alliance alliance, Fort fort, MarchType purpose, (int X, int Y) target)
    {
        if (purpose is not (PURPOSE_TYPE_FIGHT or PURPOSE_TYPE_Defend))
            return "March_Unknown";
        if (!Forts.IsInRange(fort, target.X, target.Y))
            return MarchRefusals.NeedsFort;
        return fort.Level < FortRules.LevelToMarch(IsHeldByOthers(alliance, target)) ? "Fort_TooLow" : null;
    }

    /// <summary>Returns whether a place is held, but neither by the alliance nor by one of its members.</summary>
    bool IsHeldByOthers(Alliance? alliance, (int X, int Y) place) =>
        Targets.IsHeld(server, place) && Wars.AllianceAt(server, place.X, place.Y) != alliance;
}
