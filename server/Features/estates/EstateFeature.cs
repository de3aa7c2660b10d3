using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Estates, which are buildings on a player's land outside the city. The orders have no answers: clients see the result
/// in the player's table of estates.
/// </summary>
sealed class EstateFeature(LocalServer server) : IFeature
{
    const long SecondsToPullDown = 3600;

    /// <summary>The value of a time column while nothing is going to happen.</summary>
    const long Never = 0;

    public void Register(Router router)
    {
        router.On<BuildEstate>(EstateOrders.CS_PSBUILDING_BUILD, OnBuild);
        OnEstate(EstateOrders.CS_PSBUILDING_LEVEL_UP, OnUpgrade);
        OnEstate(EstateOrders.CS_PSBUILDING_CANCEL_LEVELUP, OnStopWork);
        OnEstate(EstateOrders.CS_PSBUILDING_DISTORY, (session, building) =>
        {
            if (building.AbandonTime == Never)
                SetAbandonTime(building, session.Clock.Now + SecondsToPullDown);
        });
        OnEstate(EstateOrders.CS_PSBUILDING_CANCEL_DESTORY, (_, building) =>
        {
            if (building.AbandonTime != Never)
                SetAbandonTime(building, Never);
        });
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                for (var i = Estates.Of(player).Count - 1; i >= 0; i--)
                    Advance(player, Estates.Of(player)[i], now);
        });

        // Handles an order about the player's estate at a place.
        void OnEstate(Order order, Action<Session, Estate> handler)
        {
            router.On<MapPoint>(order, (session, place) =>
            {
                if (Estates.At(session.Me, place.X, place.Y) is { } building && !Estates.IsConquered(building))
                    handler(session, building);
                else
                    session.Refuse("UIEstate_Gone");
            });
        }
    }

    void OnBuild(Session session, BuildEstate order)
    {
        var (x, y, name) = (order.X, order.Y, order.Name);
        if (Estates.KindOf(order.Kind) is not { Levels: [var firstLevel, ..] } kind || kind.DontShowInTheList)
            throw new BadMessage($"players can't build {order.Kind}");
        var hasOwnName = name != kind.Name;
        if (Eras.IsPeace(server.World))
            session.Refuse(MarchRefusals.EraOfPeace);
        else if (Sites.EstateRefusal(server, session.Me, x, y) is { } obstacle)
            session.Refuse(obstacle);
        else if (!EstateRules.IsSuitableLand(server.Places.ResourceAt(x, y), kind.BuildGridType, kind.BuildGridLevel))
            session.Refuse("UIEstate_WrongLand");
        else if (hasOwnName && !(kind.CanChangeName && PlayerNames.Fits(name, PlayerNames.LongestEstate)))
            session.Refuse(PlayerNames.NotAllowed);
        else if (CountOf(session.Me, kind) >= MaxCountOf(session.Me, kind))
            session.Refuse(EstateRules.HasAllOfGroup);
        else if (Pay(session, firstLevel))
        {
            Estates.Add(session.Me, x, y, order.Kind, name, session.Clock.Now + firstLevel.UpgradeTime);
            // If the player was about to give up this field, they keep it now.
            Fields.RowOf(session.Me, x, y)!.AbandonTime = Never;
            Show(x, y);
        }
    }

    void OnUpgrade(Session session, Estate building)
    {
        if (building.State != BuildingState.Normal || building.AbandonTime > Never)
            session.Refuse(EstateRules.Busy);
        else if (Estates.NextLevelOf(building) is not { } nextLevel)
            session.Refuse("UIBuildMaxLevel");
        else if (Pay(session, nextLevel))
        {
            building.State = BuildingState.Upgrading;
            Estates.SetWorkEnd(building, session.Clock.Now + nextLevel.UpgradeTime);
            Show(building);
        }
    }

    /// <summary>Stops the work on a building and refunds half of its price.</summary>
    void OnStopWork(Session session, Estate building)
    {
        if (building.State == BuildingState.Normal)
            return;
        foreach (var (id, count) in CostOf(Estates.NextLevelOf(building)!))
            if (count / 2 > 0)
                Costs.Return(session.Me, id, count / 2);
        var isNew = building.State == BuildingState.Building;
        EndWork(building);
        if (isNew)
            Remove(session.Me, building);
    }

    void EndWork(Estate building)
    {
        building.State = BuildingState.Normal;
        Estates.SetWorkEnd(building, Never);
        Show(building);
    }

    void Remove(Player player, Estate building)
    {
        var (x, y) = Estates.PlaceOf(building);
        Estates.RemoveBuilding(server, player, x, y);
    }

    void SetAbandonTime(Estate building, long time)
    {
        building.AbandonTime = time;
        Show(building);
    }

    /// <summary>Removes a building or finishes work on it when the time has come.</summary>
    void Advance(Player player, Estate building, long now)
    {
        if (HasPassed(building.AbandonTime) || HasPassed(building.OccupationEnd))
        {
            EndWork(building);
            Remove(player, building);
            return;
        }
        if (building.State != BuildingState.Normal && building.WorkEnd <= now)
            FinishWork(player, building);
        CountBuilders(building);

        bool HasPassed(long time) => time > Never && time <= now;
    }

    void FinishWork(Player player, Estate building)
    {
        building.Level = Estates.NextLevelOf(building)!.Level;
        EndWork(building);
        var (x, y) = Estates.PlaceOf(building);
        Estates.UpdateYield(server, player, x, y);
        // The name is a text key, unless the player has given the building a name of their own.
        var hasOwnName = building.Name != Estates.KindOf(building.Type)!.Name;
        object name = hasOwnName ? building.Name : News.Text(building.Name);
        News.Tell(server, player, "Fort_Done", name, x, y, building.Level);
    }

    /// <summary>
    /// Returns the reason why a player's armies can't help to build at a place, as a text key, or null if they can.
    /// </summary>
    public string? HelpRefusal(Player player, int x, int y)
    {
        // If nobody holds the land any more, its building is gone, too.
        if (Fields.HolderOf(server.World, x, y) is not { } lord)
            return FortRules.Gone;
        if (!Alliances.AreAllies(lord, player))
            return MarchRefusals.Foreign;
        return Estates.At(lord, x, y) is { } building && building.State != BuildingState.Normal
            ? null
            : MarchRefusals.NothingToBuild;
    }

    /// <summary>
    /// Shortens the remaining work because an army has arrived to help, unless enough armies are helping already.
    /// </summary>
    public void Help(int x, int y, Player player, Army army)
    {
        if (Fields.HolderOf(server.World, x, y) is not { } lord || Estates.At(lord, x, y) is not { } building)
            return;
        if (StandingArmies.BuildersAt(server.World, (x, y)).Count <= Estates.KindOf(building.Type)!.MaxBuildArmy)
        {
            var now = server.Clock.Now;
            var fullTime = Estates.NextLevelOf(building)!.UpgradeTime;
            var secondsLeft = Armies.HelpToBuild(player, army, building.WorkEnd - now, fullTime);
            Estates.SetWorkEnd(building, now + secondsLeft);
        }
        Show(building);
    }

    /// <summary>Updates the number of armies at work on a building, which the map shows.</summary>
    void CountBuilders(Estate building)
    {
        var maxBuilders = Estates.KindOf(building.Type)?.MaxBuildArmy ?? 0;
        var builders = 0;
        if (building.State != BuildingState.Normal)
            builders = Math.Min(maxBuilders, StandingArmies.BuildersAt(server.World, Estates.PlaceOf(building)).Count);
        if (building.Armies == builders)
            return;
        building.ArmyMaximum = maxBuilders;
        building.Armies = builders;
        Show(building);
    }

    /// <summary>Pays for a level. Returns false and tells the player if they can't.</summary>
    static bool Pay(Session session, EstateLevel level)
    {
        if (session.Role.MainCityLevel >= level.NeedCastleLevel)
            return Costs.Pay(session, CostOf(level));
        session.Refuse(EstateRules.NeedsCastle, level.NeedCastleLevel);
        return false;
    }

    static IEnumerable<(string Id, long Count)> CostOf(EstateLevel level) =>
        Costs.OfWork(level.UpgradeResourceConsume, level.UpgradeCapitalConsume, level.ItemConsume);

    /// <summary>Returns how many buildings the player has in the group of this kind.</summary>
    static int CountOf(Player player, PersonalBuildConfig kind) =>
        Estates.Of(player).Count(building => Estates.KindOf(building.Type)?.BuildingType == kind.BuildingType);

    static int MaxCountOf(Player player, PersonalBuildConfig kind)
    {
        if (GameTables.Get<BuildCountConfig>().Find("BuildingType", kind.BuildingType) is not { } limits)
            return int.MaxValue;
        var worldType = player.Role.WorldType.ToString();
        var bonusOfWorld = limits.NewWorldAdd.FirstOrDefault(world => world.Name == worldType).Value;
        return EstateRules.MaxBuildings(
            limits.BaseCount + (int)bonusOfWorld,
            limits.AdvLevel,
            limits.AdvNobility,
            player.Role.Level,
            player.Role.PlayerNobility
        );
    }

    /// <summary>
    /// Updates a building on the map, and the finish time that players see at the armies that help to build it.
    /// </summary>
    void Show(Estate building)
    {
        var (x, y) = Estates.PlaceOf(building);
        foreach (var (_, army) in StandingArmies.BuildersAt(server.World, (x, y)))
            army.BuildFinishTime = building.WorkEnd;
        Show(x, y);
    }

    void Show(int x, int y) => server.Rules.Feature<MapFeature>().MarkChanged(x, y);
}
