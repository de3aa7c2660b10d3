using static Ordovan.GameLogic.Net.ARMY_DYNAMIC_STATUS;

namespace Ordovan.GameLogic.UI;

/// <summary>Harbours as the windows name them, and the way there.</summary>
static class TradePlaces
{
    public static DTradeHouseBaseDataInfo? Of(int id) => API.Serial.GetXmlSerializer<DTradeHouseBaseDataSer>()?.GetByTradeID(id);
    public static DTradeHouseBaseDataInfo? At(IntVector2 place) =>
        Array.Find(API.Serial.GetXmlSerializer<DTradeHouseBaseDataSer>()?.GetData() ?? [], house => (house.PosX, house.PosZ) == (place.x, place.y));

    /// <summary>Without a name on the map they have one of their own.</summary>
    public static string Place(DTradeHouseBaseDataInfo house) => API.ChatDataTool.ProcessBuildName(KeyOfPlace(house));
    static string KeyOfPlace(DTradeHouseBaseDataInfo house) => WorldMapManager.GetRegionCityName2(house.PosX, house.PosZ) is var region
        && API.Text.GetRegionString(region).Length > 0 ? region : PlayerNames.Key(house.TradeName);

    public static string House(DTradeHouseBaseDataInfo house) => API.Text.GetUIString("UI_Trade11", Place(house));
    /// <summary>What it is called, for others who read it in their languages.</summary>
    public static string Key(DTradeHouseBaseDataInfo house) => $"{KeyOfPlace(house)}{PlaceNames.Between}UI_Trade25";
    public static string Goods(DTradeHouseBaseDataInfo house) => API.Text.GetUIString("UI_Specialty", Place(house));

    /// <summary>The player's army that lies in this harbour, whatever brought it there.</summary>
    public static ArmyInfo? FleetAt(int x, int y) =>
        API.DataService.Get<ArmyInfoService>()?.GetArmyBySeaborneTradePos(x, y)?.Find(static army => army.GetMoveStatus()
            is ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC or ARMY_DYNAMIC_STATUS_TRADE_DST_TO_SRC
            or ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_SRC_TO_DST or ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC);

    public static void GoTo(DTradeHouseBaseDataInfo house) => API.GoToTools.GoToTile(house.PosX, house.PosZ);
}
