using Common;
using Server.World;

namespace Server.Features;

/// <summary>The voyages of fleets between harbours, and the reasons why a fleet can't leave.</summary>
sealed class VoyageFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// Seconds after which the server sends a fleet out if the client hasn't done so, for example because the game was
    /// closed.
    /// </summary>
    const long ClientTimeoutSeconds = 10;

    public void Register(Router router) =>
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                for (var i = Trades.Of(player).Rows.Count - 1; i >= 0; i--)
                    GoOn(player, Trades.Of(player).Rows[i], now);
        });

    void GoOn(Player player, Row trade, long now)
    {
        if (Armies.Of(player, trade.Text("army uid")) is not { } army || Armies.IsHome(army))
            server.Rules.Feature<TradeFeature>().Close(player, trade);
        else if (trade.Int("state") == Trades.Sails && trade.Long("begin time") + ClientTimeoutSeconds <= now)
            SetSail(player, army);
    }

    // ---------- setting out

    /// <summary>Returns the reason why an army can't sail to a trade house, as a text key, or null if it can.</summary>
    public string? Refusal(Player player, Thing army, PlainRow house)
    {
        // When a city returns from the ruins, its armies are called home, and their goods would be lost.
        if (Away.IsAway(player) && army.Text("CityUID") == player.Thing.Text("MainCityUID"))
            return "Ruins_Inside";
        if (player.Thing.Int("TradeShipyardLevelUpCap") < SeaTrade.LeastLoad)
            return "tips_trade_house_error_4";
        if (!server.Rules.Feature<ShipyardFeature>().Known(player).Contains(house))
            return "Trade_NoChart";
        if (Trades.Of(player).Rows.Count >= player.Thing.Int("TradeHouseTaskMaxDispatchCount"))
            return "tips_trade_house_error_8";
        if (
            Trades.At(player, TradeHouses.IdOf(house)) is not null
            || player.Own(Schema.ArmyOwner).Any(other => other.Int("TradeHouseSrcID") == TradeHouses.IdOf(house))
        )
            return "tips_trade_house_error_7";
        var heroes = Armies.HeroesOf(player, army).ToList();
        return
            heroes.Count >= SeaTrade.HeroesAboard
            && heroes.Exists(static hero => SeaTrade.IsMerchant(hero.Int("AssistJob"), (float)hero["Policy"]))
            ? null
            : "tips_trade_house_error_100";
    }

    // ---------- at sea

    /// <summary>Marks an army as being at sea, where it has no position on the map.</summary>
    public static void PutToSea(Thing army, int purpose, (int X, int Y) goal)
    {
        army["CurPosX"] = 0;
        army["CurPosZ"] = 0;
        if (purpose == March.ToHouse && TradeHouses.At(goal.X, goal.Y) is { } house)
            army["TradeHouseSrcID"] = TradeHouses.IdOf(house);
    }

    /// <summary>Removes all marks of a trade voyage from an army.</summary>
    public static void Return(Thing army) =>
        (
            army["TradeHouseSrcID"],
            army["TradeHouseTalkSrcTradeID"],
            army["TradeHouseTalkDstTradeID"],
            army["TradeHouseTalkTaskID"],
            army["CurPosX"],
            army["CurPosZ"]
        ) = (0, 0, 0, 0, army["ReturnX"], army["ReturnZ"]);

    /// <summary>Returns the trade house where an army is, or null.</summary>
    public static PlainRow? HouseOf(Player player, Thing army) =>
        Garrisons.Of(player, army) is { } stay
        && Voyage.Of(stay.Int("purpose")) is not null
        && Garrisons.PlaceOf(stay) is var (x, y)
            ? TradeHouses.At(x, y)
            : null;

    /// <summary>Returns the reason why an army can't go home now, as a text key, or null if it can.</summary>
    public static string? Holds(Player player, Thing army)
    {
        if (player.Thing.Table("march_rec").RowBy("army uid", army.Uid) is { } march)
            return Voyage.Of(march.Int("purpose")) is { Purpose: not March.ToHouse } ? "Trade_AtSea" : null;
        return Trades.With(player, army) is { } trade
            ? SeaTrade.ReasonToStay(
                trade.Int("state") == Trades.NeedsMoney,
                trade.Int("state") >= Trades.Opens,
                Trades.FreeBoxes(trade)
            )
            : null;
    }

    /// <summary>Sends a fleet with an order to the house where it buys the goods.</summary>
    /// <returns>The reason why the fleet can't leave, as a text key, or null if it can.</returns>
    public string? SetSail(Player player, Thing army, (int X, int Y)? target = null)
    {
        if (Trades.With(player, army) is not { } trade || trade.Int("state") != Trades.Sails)
            return "UIArmyInBusy";
        var goal = TradeHouses.PlaceOf(TradeHouses.Of(trade.Int("target trade"))!);
        if (target is { } asked && asked != goal)
            return "ChooseArmyPanel_PathBlock";
        // The fleet may have left already.
        if (HouseOf(player, army) is not { } house)
            return null;
        server.Rules.Feature<MarchFeature>().Sail(player, army, March.ToBuy, TradeHouses.PlaceOf(house), goal);
        trade["end time"] = army.Long("PredictTime");
        return null;
    }

    public void SailBack(Player player, Thing army, int purpose, (int X, int Y) from, int house) =>
        server
            .Rules.Feature<MarchFeature>()
            .Sail(player, army, purpose, from, TradeHouses.PlaceOf(TradeHouses.Of(house)!), isBack: true);

    public void Land(Player player, Thing army, Voyage voyage, (int X, int Y) place)
    {
        Garrisons.Add(player, army, place, voyage.OnTile, voyage.Purpose);
        army["MoveStatus"] = voyage.Status;
        army["PredictTime"] = 0L;
        army["CurPosX"] = place.X;
        army["CurPosZ"] = place.Y;
        if (voyage.Purpose == March.ToBuy)
            server.Rules.Feature<TradeFeature>().Buy(player, army);
        else if (voyage.Purpose == March.WithGoods && Trades.With(player, army) is { } trade)
            trade["state"] = Trades.IsBack;
        else if (voyage.Purpose == March.WithWord)
            server.Rules.Feature<HouseErrandFeature>().Deliver(player, army, place);
    }
}
