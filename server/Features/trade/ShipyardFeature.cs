using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// What the shipyard gives a player: more room in ships, faster ships, more fleets, and charts of further harbours.
/// </summary>
sealed class ShipyardFeature(LocalServer server) : IFeature
{
    const int OpenSea = 2;
    const int LevelsOfFleet = 3;
    const int MoreCharts = 1;
    const int OnePercent = 100;

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, (player, _, _) => Recount(player));
        server.Events.Listen(GameEvent.Built, (player, kind, _) =>
        {
            if (kind == $"{BuildType.BUILD_TYPE_SHIPYARD:D}")
                Recount(player);
        });
        // After a move, other harbours are the nearest.
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => Recount(player));
        // A card that allows more trades a day may have expired.
        router.EveryDay(Recount);
    }

    static int LevelOf(Player player) => BuildingEffects.LevelOf(player, BuildType.BUILD_TYPE_SHIPYARD);

    /// <summary>Updates the additional room in ships that comes with their looks.</summary>
    public void CountHolds(Player player) =>
        player.Thing["TradeBoatCap"] = (int)server.Rules.BuffBonus(player, "", "TradeBoatCap");

    public void Recount(Player player)
    {
        CountHolds(player);
        var level = LevelOf(player);
        var role = player.Thing;
        var fleets = SeaTrade.FleetsOf(level);
        var ships = GameTables.Get("InnerSeaTrade").Find("Level", level);
        role["TradeShipyardLevelUpCap"] = ships?.Int("Des") ?? 0;
        role["SeaSpeedAdd"] = (ships?.Int("Faster") ?? 0) * OnePercent;
        role["TradeHouseTaskMaxDispatchCount"] = fleets;
        role["TradeHouseTaskMaxCompleteCount"] =
            fleets > 0 ? SeaTrade.TradesADay + Payments.CardsOf(player, server.Clock) : 0;
        foreach (var house in Known(player))
        {
            var (x, y) = TradeHouses.PlaceOf(house);
            Fog.RevealProvince(player, server.Places.AreaAt(x, y).Province);
        }
        HouseExchangeFeature.Open(player, Known(player));
    }

    /// <summary>
    /// Returns the harbours that the player can sail to. They are the nearest ones, depending on the shipyard's level,
    /// and any where a favour is unfinished, because the player may have moved away since.
    /// </summary>
    public IReadOnlyList<PlainRow> Known(Player player)
    {
        var charts = SeaTrade.HarboursOf(LevelOf(player));
        if (charts == 0 || Cities.HomeOf(player) is not { } home)
            return [];
        return
        [
            .. TradeHouses
                .All.OrderBy(house => TradeHouses.Distance(TradeHouses.PlaceOf(house), home))
                .Take(charts)
                .Union(TradeHouses.All.Where(house => HouseErrandFeature.HasErrand(player, house))),
        ];
    }
}
