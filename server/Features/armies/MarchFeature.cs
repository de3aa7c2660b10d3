using Common;
using Server.Wire;
using Server.World;
using static Common.ARMY_DYNAMIC_STATUS;
using static Common.MarchType;

namespace Server.Features;

/// <summary>The purpose and target of a march, and what the army takes with it.</summary>
/// <param name="Rounds">The number of training rounds.</param>
/// <param name="Load">The goods that the army carries, in the format of <see cref="Freight"/>.</param>
/// <param name="Speed">The common speed of armies that march together, or 0 for the army's own speed.</param>
/// <param name="HasWon">Whether the army returns from a victory.</param>
readonly record struct MarchTask(
    MarchType Purpose,
    (int X, int Y) Target,
    int Rounds = 0,
    string Load = "",
    float Speed = 0,
    bool HasWon = false
);

/// <summary>
/// Marches over the map: out to a place, where the army fights or stays, and home again. Each march is a row in its
/// player's table, with the path and the time at each point, so that it can be called home and survives a restart of
/// the server.
/// </summary>
sealed partial class MarchFeature(LocalServer server) : IFeature
{
    /// <summary>The refusal if a city has no room for another army.</summary>
    const string NoFreeSlot = "UIChooseArmy24"; // "This building has no room for another army."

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
        router.On<AskRoute>(MarchOrders.AskRoute, SendRoute);
        // Clients ask before a fight whether the player or the alliance can hold another field.
        router.On(MapOrders.CS_SUB_MSG_RESGRID_REACH_LIMIT, static (session, _) =>
            session.Reply(MapAnswers.SC_SUB_MSG_RESGRID_REACH_LIMIT, (int)Fields.LimitOf(session.Me))
        );
        router.On(AllianceOrders.CS_GUILD_QUERY_GUILD_LITMI_INFO, static (session, _) =>
            session.Reply(
                AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_LIMIT_INFO,
                Alliances.Of(session.Me) is { } alliance && AllianceLand.IsAtGoldLimit(alliance) ? 1 : 0
            )
        );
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

    /// <summary>Returns whether an order calls an army home. Orders that send armies out have the same number.</summary>
    static bool CallsHome(Args args)
    {
        const int valuesBeforePurpose = 1;
        return (MarchType?)args.PeekInt(valuesBeforePurpose) == PURPOSE_TYPE_RETURN;
    }

    void OnSend(Session session, SendArmy order)
    {
        var target = TargetOf(order.Route);
        var purpose = order.Purpose;
        if (Armies.Of(session.Me, order.Army) is not { } army)
        {
            session.Refuse("UIChooseArmy1"); // "Choose an army first."
            return;
        }
        if (order.Refill && !Refill(session.Me, army) && MustBeFull(purpose))
        {
            session.Reply(ArmyAnswers.SC_SUB_MSG_ARMY_RECRUIT_MARCH, 0);
            return;
        }
        string? refusal;
        if (purpose == PURPOSE_TYPE_TRADE_SRC_TO_DST)
            refusal = server.Rules.Feature<FleetFeature>().SetSail(session.Me, army, target);
        else if (StandingOrderKind.Of(purpose) is { } standingOrder)
            refusal = server.Rules.Feature<StandingOrderFeature>().Begin(session.Me, army, standingOrder, target);
        else
            refusal = SendOut(session.Me, army, new(purpose, target, order.Rounds));
        if (refusal is not null)
            session.Refuse(refusal);
        else if (order.Refill)
            session.Reply(ArmyAnswers.SC_SUB_MSG_ARMY_RECRUIT_MARCH, 1);
    }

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
    /// Returns the target of a march. Clients send a whole route, but the server finds its own and uses only the last
    /// point.
    /// </summary>
    public static (int X, int Y) TargetOf(List<MapPoint> route)
    {
        if (route.Count is 0 or > RouteFinder.MaxPoints)
            throw new BadMessage("a route has at least one point, and at most as many as the client can find");
        return (route[^1].X, route[^1].Y);
    }

    static March? MarchOf(Player player, Army army)
    {
        var uid = army.Uid;
        return player.Role.Marches.Find(march => march.ArmyUid == uid);
    }

    /// <returns>The reason why the army can't march, as a text key, or null if it has set out.</returns>
    public string? SendOut(Player player, Army army, MarchTask task)
    {
        task = task with { Target = MiddleOf(task.Target) };
        var (purpose, target) = (task.Purpose, task.Target);
        var price = PriceOf(player, task);
        if ((ArmyRefusal(player, army, price) ?? Refusal(player, army, task)) is { } refusal)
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
            return "ChooseArmyPanel_PathBlock";
        if (purpose == PURPOSE_TYPE_SEA_DEFEND && !Bag.Take(player, ItemIds.AllianceOrder, 1))
            return "UIAlliance_NoOrders";
        if (purpose.IsAttack() && Targets.IsHeld(server, target))
            Cities.EndProtection(player);
        StaminaFeature.UseStamina(player, army, price, server.Clock.Now);
        BeginMarch(player, army, task, route);
        return null;
    }

    /// <summary>Returns the middle of the city or fort on a tile, where marches end, or else the tile itself.</summary>
    (int X, int Y) MiddleOf((int X, int Y) tile) =>
        Forts.At(server.World, tile.X, tile.Y) is { } fort
            ? Forts.PlaceOf(fort)
            : Cities.At(server, tile.X, tile.Y)?.Place ?? tile;

    /// <summary>Returns the reason why an army can't march anywhere now, as a text key, or null if it can.</summary>
    /// <param name="price">The stamina that the march costs each hero.</param>
    string? ArmyRefusal(Player player, Army army, int price)
    {
        if (LostCities.Has(player) && army.CityUID == player.Role.MainCityUID)
            return "March_NoHome";
        if (Armies.Obstacle(army) is { } obstacle)
            return obstacle;
        if (Armies.IsWounded(army, server.Clock.Now))
            return "March_Wounded";
        return Armies.StaminaOf(player, army) < price ? "March_Tired" : null;
    }

    int PriceOf(Player player, MarchTask task) =>
        MarchPrice.Of(
            task.Purpose,
            GameTables.Setting,
            task.Rounds,
            Away.AreInSameBattle(player, Cities.At(server, task.Target.X, task.Target.Y))
        );

    /// <summary>
    /// Returns the reason why an army can't march for this purpose, as a text key, or null if it can.
    /// <see cref="Targets"/> checks the place, partly through the features whose things are there, such as
    /// <see cref="SingularityFeature"/>. After that, the feature that the march is for checks the army and its heroes,
    /// such as <see cref="ExplorerFeature"/>.
    /// </summary>
    string? Refusal(Player player, Army army, MarchTask task)
    {
        if (Targets.Refusal(server, player, task.Purpose, task.Target.X, task.Target.Y) is { } ofPlace)
            return ofPlace;
        if (task.Purpose == PURPOSE_TYPE_TRADE_HOME_TO_SRC)
            return server
                .Rules.Feature<FleetFeature>()
                .Refusal(player, army, TradeHouses.At(task.Target.X, task.Target.Y)!);
        if (ArmyWork.Of(task.Purpose) is { } work)
            return ArmyWorkFeature.Refusal(player, army, work, task.Rounds);
        if (task.Purpose.IsExplorerMarch())
            return server.Rules.Feature<ExplorerFeature>().Refusal(player, army, task.Purpose, task.Target);
        if (task.Purpose == PURPOSE_TYPE_BUILD_FORT)
            return GetBuilderRefusal(army, task.Target);
        if (task.Purpose == PURPOSE_TYPE_TRANSFER)
            return GetMoveRefusal(player, army, task.Target);
        return task.Purpose.IsAttack() ? GetAttackRefusal(player, army, task.Target) : null;
    }

    string? GetBuilderRefusal(Army army, (int X, int Y) target) =>
        Forts.At(server.World, target.X, target.Y) is { } site
        && army.TotalCount < Forts.KindOf(site.Kind)?.ArmySoliders
            ? "March_FewBuilders"
            : null;

    /// <summary>
    /// Returns the reason why an army can't move to a city or fort that <see cref="Targets.Refusal"/> allows, as a text
    /// key, or null if it can.
    /// </summary>
    string? GetMoveRefusal(Player player, Army army, (int X, int Y) target)
    {
        if (HomeTileOf(army) == target)
            return "March_AtHome";
        if (Cities.At(server, target.X, target.Y)?.State is not { } city)
            return null;
        return player.City(city.CityUid) is { } home && Armies.HasRoom(player, army, home) ? null : NoFreeSlot;
    }

    string? GetAttackRefusal(Player player, Army army, (int X, int Y) target)
    {
        if (IsGuestInFort(player, army))
            return "UI_CantAttack_Fort";
        return Targets.IsHeld(server, target) ? GetOwnTruceRefusal(player, army) : null;
    }

    /// <summary>
    /// Returns whether the army lives in a fort on land whose town is held by another alliance or one of its members.
    /// Such armies can't attack from there, except in the provinces for newcomers.
    /// </summary>
    bool IsGuestInFort(Player player, Army army)
    {
        if (!Forts.LivesInFort(army) || server.Places.Realm is not { } realm)
            return false;
        var (area, province) = server.Places.AreaAt(army.ReturnX, army.ReturnZ);
        var (x, y) = realm.CentreOf(area);
        return Cities.At(server, x, y) is { } town
            && Cities.HolderOf(server.World, town) is { } host
            && host != player
            && Alliances.Of(host) is { } others
            && others != Alliances.Of(player)
            && !OldNations.AreForNewcomers(server, province);
    }

    /// <summary>
    /// Returns the reason why an army can't attack other players because its city has asked for a truce, as a text key,
    /// or null if there is no such truce.
    /// </summary>
    string? GetOwnTruceRefusal(Player player, Army army)
    {
        // An army that lives in a fort still belongs to its home city.
        var uid = Forts.LivesInFort(army) ? army.HomeCity : army.CityUID;
        var home = Cities.Of(player, uid);
        return home is not null && Cities.HasTruce(home, AvoidWarState.AVOID_WAR_MANUAL, server.Clock.Now)
            ? "March_OwnTruce"
            : null;
    }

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

    void BeginMarch(Player player, Army army, MarchTask task, List<(int X, int Y)> points)
    {
        var purpose = task.Purpose;
        var speed = task.Speed > 0 ? task.Speed : army.Speed;
        var times = server.Roads.Times(player, points, speed, server.Clock.Now);
        // Each time must be later than the one before, because clients move the army from point to point by them.
        for (var i = 1; i < times.Count; i++)
            times[i] = Math.Max(times[i], times[i - 1] + 1);
        var isReturning = purpose == PURPOSE_TYPE_RETURN;
        // Clients show how the army's last fight ended. Without a fight, the value is the same as after a draw.
        var fightResult = FightResultType.Draw;
        if (task.HasWon)
            fightResult = FightResultType.Win;
        else if (isReturning && IsBeaten(army))
            fightResult = FightResultType.Failure;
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
            FightResult = fightResult,
            SubState = isReturning ? SubMarchState.PURPOSE_SUB_TYPE_RETURN : SubMarchState.PURPOSE_SUB_TYPE_MARCH,
            Speed = speed,
            Way = MarchRoute.Write(points, times),
            Arrival = times[^1],
            Rounds = task.Rounds,
            Load = task.Load,
            Sought = purpose.IsAttack() ? Targets.WorthOf(server, points[^1]) : TargetWorth.PlainLand,
            Against = GetThreatenedPlayer(server, purpose, points[^1]),
        };
        Looks.Show(player, march);
        player.Role.Marches.Add(march);
    }

    /// <summary>
    /// Returns whether the army has lost its fight. An army with soldiers left has not, even if heroes are wounded.
    /// </summary>
    bool IsBeaten(Army army) => army.TotalCount == 0 && Armies.IsWounded(army, server.Clock.Now);

    /// <summary>
    /// Returns the uid of the player whose land a march threatens, or an empty text. For a city or field of an
    /// alliance, it is the alliance's leader.
    /// </summary>
    public static string GetThreatenedPlayer(LocalServer server, MarchType purpose, (int X, int Y) target) =>
        purpose.IsAttack() ? Cities.HolderOf(server, target)?.Uid ?? "" : "";

    public static (int X, int Y) TargetOf(March march)
    {
        var target = MarchRoute.Of(march).Stops[^1];
        return (target.X, target.Y);
    }

    /// <summary>Sends the route of a march, if it is the player's own or visible to them.</summary>
    void SendRoute(Session session, AskRoute question)
    {
        var (army, owner) = (question.Army, question.Player);
        var isVisible = owner == session.Me.Uid || session.Role.OtherMarches.Exists(march => march.ArmyUid == army);
        var marches = server.World.PlayerBy(owner)?.Role.Marches;
        if (!isVisible || marches?.Find(march => march.ArmyUid == army) is not { } march)
            return;
        var stops = MarchRoute.Of(march).Stops;
        session.Reply(
            MarchAnswers.Route,
            new ArmyRoute
            {
                Army = army,
                Stops =
                [
                    .. stops.Select(static stop => new RouteStop
                    {
                        X = stop.X,
                        Y = stop.Y,
                        Arrival = stop.Time,
                    }),
                ],
            }
        );
    }
}
