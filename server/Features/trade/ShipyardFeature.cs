using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The advantages of a shipyard: more room in ships, faster ships, more fleets, and charts of further trade houses.
/// </summary>
sealed class ShipyardFeature(LocalServer server) : IFeature
{
    /// <summary>One percent in the unit of the ships' speed, which is ten-thousandths.</summary>
    const int OnePercent = 100;

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, (player, _, _) => Update(player));
        server.Events.Listen(GameEvent.Built, (player, kind, _) =>
        {
            if (kind == $"{BuildType.BUILD_TYPE_SHIPYARD:D}")
                Update(player);
        });
        // After the main city has moved, other trade houses are the nearest ones.
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => Update(player));
        // Each valid paid card allows one more trade a day.
        server.Events.Listen(GameEvent.Purchased, (player, _, _) => Update(player));
        router.EveryDay(Update);
    }

    static int LevelOf(Player player) => BuildingEffects.LevelOf(player, BuildType.BUILD_TYPE_SHIPYARD);

    /// <summary>Updates the additional room in ships that the player gets from buffs.</summary>
    public void UpdateExtraCapacity(Player player) =>
        player.Role.TradeBoatCap = (int)server.Rules.BuffBonus(player, city: "", "TradeBoatCap");

    public void Update(Player player)
    {
        UpdateExtraCapacity(player);
        var level = LevelOf(player);
        var role = player.Role;
        var fleets = SeaTrade.FleetsOf(level);
        var ships = GameTables.Get<InnerSeaTradeConfig>().Find("Level", level);
        role.TradeShipyardLevelUpCap = ships?.Des ?? 0;
        role.SeaSpeedAdd = (ships?.Faster ?? 0) * OnePercent;
        role.TradeHouseTaskMaxDispatchCount = fleets;
        role.TradeHouseTaskMaxCompleteCount =
            fleets == 0 ? 0 : SeaTrade.TradesADay + PaidCards.CountValid(player, server.Clock);
        var houses = FindReachable(player);
        foreach (var house in houses)
        {
            var (x, y) = TradeHouses.PlaceOf(house);
            Fog.ExploreProvince(player, server.Places.AreaAt(x, y).Province);
        }
        HouseExchangeFeature.UpdateHouses(player, houses);
    }

    /// <summary>
    /// Returns the trade houses that the player can sail to. These are the nearest ones, and a higher level of the
    /// shipyard brings more of them. Houses with an unfinished errand are included even if the player has moved away.
    /// </summary>
    public IReadOnlyList<TradeHouseBaseDataConfig> FindReachable(Player player)
    {
        var count = SeaTrade.HousesOf(LevelOf(player));
        if (count == 0 || Cities.HomeOf(player) is not { } home)
            return [];
        return
        [
            .. TradeHouses
                .All.OrderBy(house => TradeHouses.Distance(TradeHouses.PlaceOf(house), home))
                .Take(count)
                .Union(TradeHouses.All.Where(house => HouseErrandFeature.HasErrand(player, house))),
        ];
    }
}
