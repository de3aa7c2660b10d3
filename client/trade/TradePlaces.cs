using static Common.ARMY_DYNAMIC_STATUS;

namespace Ordovan.GameLogic.UI;

/// <summary>The trade houses on the map, with their names and the player's fleets there.</summary>
static class TradePlaces
{
    public static DTradeHouseBaseDataInfo? Find(int id) => Tables.Get<DTradeHouseBaseDataSer>()?.GetByTradeID(id);

    /// <summary>Returns the trade house whose centre is on a tile, or null.</summary>
    public static DTradeHouseBaseDataInfo? FindAt(IntVector2 tile) =>
        Array.Find(Tables.Get<DTradeHouseBaseDataSer>()?.GetData() ?? [], house =>
            house.PosX == tile.x && house.PosZ == tile.y
        );

    /// <summary>
    /// Returns the name of the place where a trade house is. If the place has no name on the map, it comes from the
    /// table of trade houses.
    /// </summary>
    public static string PlaceName(DTradeHouseBaseDataInfo house) =>
        API.ChatDataTool.ProcessBuildName(PlaceNameKey(house));

    static string PlaceNameKey(DTradeHouseBaseDataInfo house)
    {
        var regionKey = WorldMapManager.ProvinceKeyAt(house.PosX, house.PosZ);
        return API.Text.GetRegionString(regionKey).Length > 0 ? regionKey : PlayerNames.Key(house.TradeName);
    }

    public static string HouseName(DTradeHouseBaseDataInfo house) =>
        API.Text.GetUIString("UI_Trade11", PlaceName(house)); // "{0} trade house"

    /// <summary>Returns the house's name as text keys, so that other players can read it in their language.</summary>
    public static string HouseNameKeys(DTradeHouseBaseDataInfo house) =>
        $"{PlaceNameKey(house)}{PlaceNames.Separator}UI_Trade25";

    public static string GoodsName(DTradeHouseBaseDataInfo house) =>
        API.Text.GetUIString("UI_Specialty", PlaceName(house));

    /// <summary>Returns the player's trade fleet at a trade house, or null.</summary>
    public static ArmyInfo? FindFleetAt(int x, int y) =>
        API
            .DataService.Running<ArmyInfoService>()
            ?.GetArmyBySeaborneTradePos(x, y)
            ?.Find(static army =>
                army.GetMoveStatus()
                    is ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC
                        or ARMY_DYNAMIC_STATUS_TRADE_DST_TO_SRC
                        or ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_SRC_TO_DST
                        or ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC
            );

    /// <summary>
    /// Returns whether a fleet of the player has set out for a house and isn't home again yet. Meanwhile it may be at
    /// another house, to buy goods or on an errand.
    /// </summary>
    public static bool HasFleetFor(DTradeHouseBaseDataInfo house) =>
        API.DataService.Running<ArmyInfoService>()?.ArmyList.Values.Any(army => army.TradeHouseSrcID == house.TradeID)
        == true;

    public static void GoTo(DTradeHouseBaseDataInfo house) => API.GoToTools.GoToTile(house.PosX, house.PosZ);
}
