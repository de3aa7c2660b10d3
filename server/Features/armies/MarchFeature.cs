using Common;
using Server.Wire;
using Server.World;
using static Common.ARMY_DYNAMIC_STATUS;
using static Common.MarchType;

namespace Server.Features;

/// <summary>
/// Marches over the map: out to a place, where the army fights or stays, and home again. Each march is a row in its
/// player's table, with the path and the time at each point, so that it can be called home and survives a restart of
/// the server.
/// </summary>
sealed partial class MarchFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On(MapOrders.CS_SUB_MSG_MARCH, (session, args) =>
        {
            if (CallsHome(args))
                OnCallHome(session, args.Read<CallArmyHome>());
            else
                OnSend(session, args.Read<SendArmy>());
        });
        router.On<string>(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, OnWithdraw);
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            {
                foreach (var march in GetDueMarches(player, now))
                    Arrive(player, march);
                foreach (var stay in StandingArmies.FinishedStays(player, now))
                    FinishStay(player, stay);
                UpdateCanWithdraw(player);
            }
        });
    }

    static List<March> GetDueMarches(Player player, long now)
    {
        // Create no list if nothing is due, because this runs every second for every player.
        List<March>? due = null;
        foreach (var march in player.Role.Marches)
            if (march.Arrival <= now)
                (due ??= []).Add(march);
        return due ?? [];
    }

    // ---------- orders

    /// <summary>
    /// Returns whether an order calls an army home. Orders that send armies out have the same number.
    /// </summary>
    static bool CallsHome(Args args)
    {
        const int valuesBeforePurpose = 1;
        return (MarchType?)args.PeekInt(valuesBeforePurpose) == PURPOSE_TYPE_RETURN;
    }

    void OnSend(Session session, SendArmy order)
    {
        var target = ReadTarget(order.Route);
        var purpose = order.Purpose;
        if (Armies.Of(session.Me, order.Army) is not { } army)
        {
            session.Refuse(Armies.NotChosen);
            return;
        }
        if (order.Refill && !Refill(session.Me, army) && MustBeFull(purpose))
        {
            // Without any soldiers the army can't march as it is either.
            if (army.TotalCount == 0)
                session.Refuse(Troops.WhyNobodyJoined(session.Me, army, Armies.HeroesOf(session.Me, army)));
            else
                ReplyToRefill(session, isAccepted: false);
            return;
        }
        if (CarryOut(session.Me, army, new(purpose, target, order.Rounds)) is { } refusal)
            session.Refuse(refusal);
        else if (order.Refill)
            ReplyToRefill(session, isAccepted: true);
    }

    /// <summary>
    /// Carries out a player's order: sends the army out, lets the fleet sail on, or gives the army a standing order.
    /// </summary>
    /// <returns>The reason why the army can't follow the order, as a text key, or null if it can.</returns>
    string? CarryOut(Player player, Army army, MarchTask task)
    {
        if (task.Purpose == PURPOSE_TYPE_TRADE_SRC_TO_DST)
            return server.Rules.Feature<FleetFeature>().SetSail(player, army, task.Target);
        if (StandingOrderKind.Of(task.Purpose) is { } standingOrder)
            return server
                .Rules.Feature<StandingOrderFeature>()
                .Begin(player, army, standingOrder, MiddleOf(task.Target));
        return SendOut(player, army, task);
    }

    static void ReplyToRefill(Session session, bool isAccepted) =>
        session.Reply(ArmyAnswers.SC_SUB_MSG_ARMY_RECRUIT_MARCH, isAccepted ? 1 : 0);

    /// <summary>
    /// Returns whether an army that was to be refilled stays at home if there aren't enough soldiers. Explorers,
    /// merchants and armies with standing orders march all the same.
    /// </summary>
    static bool MustBeFull(MarchType purpose) =>
        !purpose.IsExplorerMarch() && !purpose.IsVoyage() && StandingOrderKind.Of(purpose) is null;

    /// <returns>False if the army is at home and couldn't be filled up.</returns>
    static bool Refill(Player player, Army army)
    {
        if (Armies.IsIdle(army))
            Troops.Fill(player, army);
        return Troops.IsFull(army) || !Armies.IsIdle(army);
    }

    /// <summary>
    /// Returns the target in an order to march. Clients send a whole route, but the server finds its own and uses only
    /// the last point.
    /// </summary>
    public static (int X, int Y) ReadTarget(List<MapPoint> route)
    {
        if (route.Count is 0 or > RouteFinder.MaxPoints)
            throw new BadMessage("a route has at least one point, and at most as many as the client can find");
        return (route[^1].X, route[^1].Y);
    }

    // ---------- setting out

    /// <summary>Sends an army from its home to a place, if nothing speaks against it.</summary>
    /// <returns>The reason why the army can't march, as a text key, or null if it has set out.</returns>
    public string? SendOut(Player player, Army army, MarchTask task)
    {
        task = task with { Target = MiddleOf(task.Target) };
        var (purpose, target) = (task.Purpose, task.Target);
        var price = PriceOf(player, task);
        if ((GetArmyRefusal(player, army, price) ?? GetRefusal(player, army, task)) is { } refusal)
            return refusal;
        var home = HomeTileOf(army);
        var route =
            purpose == PURPOSE_TYPE_STORM
                ? [home, target]
                : server.Roads.FindRoute(
                    player,
                    home,
                    target,
                    isTrade: purpose.IsVoyage(),
                    isAttack: purpose == PURPOSE_TYPE_FIGHT
                );
        if (route.Count is < 2 or > RouteFinder.MaxPoints || route[^1] != target)
            return MarchRefusals.NoRoute;
        if (purpose == PURPOSE_TYPE_SEA_DEFEND && !Bag.Take(player, ItemIds.AllianceOrder, MarchPrice.OrdersOfSeaWatch))
            return MarchRefusals.NoOrders;
        if (Targets.IsAttackOnHolder(server, purpose, target))
            Cities.EndProtection(player);
        StaminaFeature.UseStamina(player, army, price, server.Clock.Now);
        BeginMarch(player, army, task, route);
        return null;
    }

    int PriceOf(Player player, MarchTask task) =>
        MarchPrice.Of(
            task.Purpose,
            GameTables.Setting,
            task.Rounds,
            Away.AreInSameBattle(player, Cities.At(server, task.Target.X, task.Target.Y))
        );

    /// <summary>Returns the middle of the city or fort on a tile, where marches end, or else the tile itself.</summary>
    public (int X, int Y) MiddleOf((int X, int Y) tile) =>
        Forts.At(server.World, tile.X, tile.Y) is { } fort
            ? Forts.PlaceOf(fort)
            : Cities.At(server, tile.X, tile.Y)?.Place ?? tile;

    /// <summary>
    /// Sends a fleet from one harbour to another. It arrives even if its route has been closed in the meantime.
    /// </summary>
    /// <param name="isBack">Whether the fleet returns. It then takes the route on which it came, because the player was
    /// told how long the whole voyage takes, and a new search could find a longer one.</param>
    public void Sail(
        Player player,
        Army army,
        MarchType purpose,
        (int X, int Y) from,
        (int X, int Y) to,
        bool isBack = false
    )
    {
        StandingArmies.Remove(player, army);
        var route = isBack
            ? server.Roads.FindRoute(player, to, from, isTrade: true)
            : server.Roads.FindRoute(player, from, to, isTrade: true);
        if (isBack)
            route.Reverse();
        BeginMarch(
            player,
            army,
            new(purpose, to),
            route.Count is > 1 and <= RouteFinder.MaxPoints && route[^1] == to ? route : [from, to]
        );
    }

    /// <summary>Lets an army march along a route, whatever the purpose.</summary>
    void BeginMarch(Player player, Army army, MarchTask task, List<(int X, int Y)> points)
    {
        var purpose = task.Purpose;
        var speed = task.Speed > 0 ? task.Speed : army.Speed;
        var times = server.Roads.Times(player, points, speed, server.Clock.Now);
        // Each time must be later than the one before, because clients move the army from point to point by them.
        for (var i = 1; i < times.Count; i++)
            times[i] = Math.Max(times[i], times[i - 1] + 1);
        var isReturning = purpose == PURPOSE_TYPE_RETURN;
        army.MoveStatus = VoyageLeg.Of(purpose)?.Status
            ?? (isReturning ? ARMY_DYNAMIC_STATUS_RETURN : ARMY_DYNAMIC_STATUS_MARCH);
        army.PredictTime = times[^1];
        if (purpose.IsVoyage())
            FleetFeature.PutToSea(army, purpose, points[^1]);
        else if (isReturning)
            FleetFeature.ClearVoyage(army);
        var march = new March
        {
            ArmyUid = army.Uid,
            StartTileText = $"{points[0].X},{points[0].Y}",
            TargetTileText = $"{points[^1].X},{points[^1].Y}",
            Purpose = purpose,
            OwnerUid = player.Uid,
            MainHeroConfigId = army.Config,
            CityUid = army.CityUID,
            Soldiers = army.TotalCount,
            SoldierTypesText = Armies.TypesOf(player, army),
            FightResult = GetFightResult(army, task),
            SubState = isReturning ? SubMarchState.PURPOSE_SUB_TYPE_RETURN : SubMarchState.PURPOSE_SUB_TYPE_MARCH,
            Speed = speed,
            Way = MarchRoute.Write(points, times),
            Arrival = times[^1],
            Rounds = task.Rounds,
            Load = task.Load,
            Sought = purpose.IsAttack() ? Targets.WorthOf(server, points[^1]) : TargetWorth.PlainLand,
        };
        Looks.Show(player, march);
        player.Role.Marches.Add(march);
        MarchSightFeature.UpdateThreat(server, march, points[^1]);
    }

    /// <summary>
    /// Returns how the army's last fight ended, which clients show on its way home. Without a fight, the result is the
    /// same as after a draw. An army with soldiers left has not lost, even if heroes are wounded.
    /// </summary>
    FightResultType GetFightResult(Army army, MarchTask task)
    {
        if (task.HasWon)
            return FightResultType.Win;
        var isBeaten = army.TotalCount == 0 && Armies.IsWounded(army, server.Clock.Now);
        return task.Purpose == PURPOSE_TYPE_RETURN && isBeaten ? FightResultType.Failure : FightResultType.Draw;
    }
}
