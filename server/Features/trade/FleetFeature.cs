using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>The fleets that sail between trade houses, and the reasons why one can't leave.</summary>
sealed class FleetFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// Seconds after which the server sends a fleet out itself. Clients normally do so as soon as the server has
    /// confirmed the offer, but the game may have been closed.
    /// </summary>
    const long ClientTimeoutSeconds = 10;

    public void Register(Router router) =>
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                for (var i = Trades.Of(player).Count - 1; i >= 0; i--)
                    Continue(player, Trades.Of(player)[i], now);
        });

    void Continue(Player player, Trade trade, long now)
    {
        if (Armies.Of(player, trade.ArmyUid) is not { } army || Armies.IsHome(army))
            server.Rules.Feature<TradeFeature>().Close(player, trade);
        else if (trade.State == TradeStage.SailingOut && trade.BeginTime + ClientTimeoutSeconds <= now)
            SetSail(player, army);
    }

    // ---------- setting out

    /// <summary>Returns the reason why an army can't sail to a trade house, as a text key, or null if it can.</summary>
    public string? Refusal(Player player, Army army, TradeHouseBaseDataConfig house)
    {
        // When a main city returns from a battle in the ruins or on the island, its armies are called home. The goods
        // of a fleet would be lost.
        if (Away.IsAway(player) && army.CityUID == player.Role.MainCityUID)
            return "Ruins_Inside";
        var obstacle = SeaTrade.ReasonNotToSail(
            player.Role.TradeShipyardLevelUpCap,
            isKnown: server.Rules.Feature<ShipyardFeature>().FindReachable(player).Contains(house),
            freeFleets: Trades.FreeFleets(player),
            isTaken: Trades.At(player, house.TradeID) is not null
                || player.Own<Army>().Any(other => other.TradeHouseSrcID == house.TradeID)
        );
        if (obstacle is not null)
            return obstacle;
        var heroes = Armies.HeroesOf(player, army).ToList();
        var hasMerchant = heroes.Exists(static hero => SeaTrade.IsMerchant(hero.AssistJob, hero.Policy));
        return heroes.Count >= SeaTrade.HeroesAboard && hasMerchant ? null : SeaTrade.NeedsMerchant;
    }

    // ---------- at sea

    /// <summary>Marks an army as being at sea, where it has no position on the map.</summary>
    public static void PutToSea(Army army, MarchType purpose, (int X, int Y) goal)
    {
        army.CurPosX = 0;
        army.CurPosZ = 0;
        if (purpose == PURPOSE_TYPE_TRADE_HOME_TO_SRC && TradeHouses.At(goal.X, goal.Y) is { } house)
            army.TradeHouseSrcID = house.TradeID;
    }

    /// <summary>Removes all marks of a voyage from an army, and sets its position to its home.</summary>
    public static void ClearVoyage(Army army)
    {
        army.TradeHouseSrcID = 0;
        army.TradeHouseTalkSrcTradeID = 0;
        army.TradeHouseTalkDstTradeID = 0;
        army.TradeHouseTalkTaskID = 0;
        army.CurPosX = army.ReturnX;
        army.CurPosZ = army.ReturnZ;
    }

    public static bool HasArmyAt(Player player, int house) =>
        player.Own<Army>().Any(army => HouseOf(player, army)?.TradeID == house);

    /// <summary>Returns the trade house where an army is, or null.</summary>
    public static TradeHouseBaseDataConfig? HouseOf(Player player, Army army) =>
        StandingArmies.Of(player, army) is { } stay
        && stay.Purpose.IsVoyage()
        && StandingArmies.PlaceOf(stay) is var (x, y)
            ? TradeHouses.At(x, y)
            : null;

    /// <summary>Returns the reason why an army can't go home now, as a text key, or null if it can.</summary>
    public static string? RefusalToReturn(Player player, Army army)
    {
        if (player.Role.Marches.Find(march => march.ArmyUid == army.Uid) is { } march)
        {
            var leg = VoyageLeg.Of(march.Purpose);
            return leg is null or { Purpose: PURPOSE_TYPE_TRADE_HOME_TO_SRC } ? null : "Trade_AtSea";
        }
        if (Trades.With(player, army) is not { } trade)
            return null;
        return SeaTrade.ReasonToStay(
            lacksCopper: trade.State == TradeStage.LacksCopper,
            sold: trade.State >= TradeStage.Sold,
            Trades.FreeBoxes(trade)
        );
    }

    /// <summary>Sends a fleet that has accepted an offer to the house where it buys the goods.</summary>
    /// <param name="target">The place where the client wants to send the fleet, or null if the server sends it.</param>
    /// <returns>The reason why the fleet can't leave, as a text key, or null if it can.</returns>
    public string? SetSail(Player player, Army army, (int X, int Y)? target = null)
    {
        if (Trades.With(player, army) is not { State: TradeStage.SailingOut } trade)
            return ArmyRules.Busy;
        var goal = TradeHouses.PlaceOf(TradeHouses.Of(trade.TargetTrade)!);
        if (target is not null && target != goal)
            return MarchRefusals.NoRoute;
        // If the fleet isn't at a house any more, it has already left.
        if (HouseOf(player, army) is not { } house)
            return null;
        server
            .Rules.Feature<MarchFeature>()
            .Sail(player, army, PURPOSE_TYPE_TRADE_SRC_TO_DST, TradeHouses.PlaceOf(house), goal);
        trade.EndTime = army.PredictTime;
        return null;
    }

    public void SailBack(Player player, Army army, MarchType purpose, (int X, int Y) from, int house) =>
        server
            .Rules.Feature<MarchFeature>()
            .Sail(player, army, purpose, from, TradeHouses.PlaceOf(TradeHouses.Of(house)!), isBack: true);

    /// <summary>Ends a part of a voyage at a trade house, and starts what the fleet has come for.</summary>
    public void Land(Player player, Army army, VoyageLeg leg, (int X, int Y) place)
    {
        StandingArmies.Add(player, army, place, leg.Purpose);
        army.MoveStatus = leg.Status;
        army.PredictTime = 0;
        army.CurPosX = place.X;
        army.CurPosZ = place.Y;
        if (leg.Purpose == PURPOSE_TYPE_TRADE_SRC_TO_DST)
            server.Rules.Feature<TradeFeature>().Buy(player, army);
        else if (leg.Purpose == PURPOSE_TYPE_TRADE_DST_TO_SRC && Trades.With(player, army) is { } trade)
            trade.State = TradeStage.Returned;
        else if (leg.Purpose == PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE)
            server.Rules.Feature<HouseErrandFeature>().Deliver(player, army, place);
    }
}
