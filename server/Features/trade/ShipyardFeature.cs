using Common;
using Server.World;

namespace Server.Features;

/// <summary>What the shipyard gives its lord: room in his ships, quicker armies at sea, fleets, and charts of more and more harbours.</summary>
sealed class ShipyardFeature(LocalServer server) : IFeature
{
    const int Shipyard = 55, OpenSea = 2, LevelsOfFleet = 3, MoreCharts = 1, OnePercent = 100;

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, (player, _, _) => Recount(player));
        server.Events.Listen(GameEvent.Built, (player, kind, _) => { if (kind == $"{Shipyard}") Recount(player); });
        // Other harbours are the nearest there.
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => Recount(player));
        // A card may have ended.
        router.EveryDay(Recount);
    }

    static int LevelOf(Player player) => player.Own(Schema.CityOwner).SelectMany(static city => city.Table("BuildingIndexRec").Rows)
        .Where(static building => building.Int("building type") == Shipyard).Select(static building => building.Int("level")).DefaultIfEmpty().Max();

    /// <summary>What his ships' looks add to what a shipyard lets them carry.</summary>
    public void CountHolds(Player player) => player.Thing["TradeBoatCap"] = (int)server.Rules.BuffBonus(player, "", "TradeBoatCap");

    public void Recount(Player player)
    {
        CountHolds(player);
        var (level, role) = (LevelOf(player), player.Thing);
        var (sails, ships) = (level >= OpenSea, GameTables.Get("InnerSeaTrade").Find("Level", level));
        role["TradeShipyardLevelUpCap"] = ships?.Int("Des") ?? 0;
        role["SeaSpeedAdd"] = (ships?.Int("Faster") ?? 0) * OnePercent;
        role["TradeHouseTaskMaxDispatchCount"] = sails ? 1 + level / LevelsOfFleet : 0;
        role["TradeHouseTaskMaxCompleteCount"] = sails ? SeaTrade.TradesADay + Payments.CardsOf(player, server.Clock) : 0;
        foreach (var house in Known(player))
        {
            var (x, y) = TradeHouses.PlaceOf(house);
            Fog.Lift(player, server.Places.AreaAt(x, y).Province);
        }
        HouseExchangeFeature.Open(player, Known(player));
    }

    /// <summary>
    /// The nearest harbours, as many as the shipyard has charts of, and wherever a keeper still waits for him: he may have moved away meanwhile.
    /// </summary>
    public IReadOnlyList<PlainRow> Known(Player player)
    {
        var level = LevelOf(player);
        if (level < OpenSea || Cities.HomeOf(player) is not { } home) return [];
        return [.. TradeHouses.All.OrderBy(house => TradeHouses.Distance(TradeHouses.PlaceOf(house), home)).Take(level + MoreCharts)
            .Union(TradeHouses.All.Where(house => HouseErrandFeature.Waits(player, house)))];
    }
}
