namespace Ordovan.GameLogic.Net;

/// <summary>The amount and capacity of one resource, and its growth per hour.</summary>
public class ResourceInfo : IRecordRow
{
    /// <summary>The kind of resource.</summary>
    public ResType sType { get; set; }

    /// <summary>The amount of the resource in stock.</summary>
    public long lNum { get; set; }

    /// <summary>The capacity for the resource. Some gains can exceed it.</summary>
    public long lMaxNum { get; set; }

    /// <summary>The whole production in an hour. Consumption is not subtracted.</summary>
    public int nIncrement { get; set; }

    /// <summary>The part of the hourly production that comes from the player's land.</summary>
    public int mLandIncrement { get; set; }

    /// <summary>The part of the hourly production that comes from the player's cities.</summary>
    public int mCityIncrement { get; set; }

    /// <summary>The part of the hourly production that comes from the player's alliance.</summary>
    public int mBaseIncrement { get; set; }

    /// <summary>The amount that the player's soldiers consume in an hour.</summary>
    public int mHourConsume { get; set; }

    /// <summary>
    /// The bonus to the production in ten-thousandths. Always 0, because the production already includes it.
    /// </summary>
    public int nProductionPercentage { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        sType = (ResType)vStore.GetShort();
        lNum = vStore.GetInt64();
        lMaxNum = vStore.GetInt64();
        nIncrement = vStore.GetInt();
        mLandIncrement = vStore.GetInt();
        mCityIncrement = vStore.GetInt();
        mBaseIncrement = vStore.GetInt();
        mHourConsume = vStore.GetInt();
        vStore.Position += 2;
        nProductionPercentage = vStore.GetInt();
    }

    static bool IsBasic(ResType type) => type is >= ResType.RESOURCE_TYPE_CROP and <= ResType.RESOURCE_TYPE_STONE;

    /// <summary>
    /// Returns the name of food, wood, metal or stone, or "No resource" for RESOURCE_TYPE_LEVEL1. Otherwise empty.
    /// </summary>
    public static string GetResNameByType(ResType type)
    {
        if (type == ResType.RESOURCE_TYPE_LEVEL1)
            return API.Text.GetUIString("Res_0"); // "No resource"
        return IsBasic(type) ? API.Text.GetUIString($"UIResType{(int)type}") : "";
    }

    /// <summary>Returns the short name of food, wood, metal or stone. Empty for other kinds.</summary>
    public static string GetShortResNameByType(ResType type) =>
        IsBasic(type) ? API.Text.GetUIString($"CarryResType_{(int)type}") : "";

    /// <summary>Returns the name of the icon for food, wood, metal or stone. Empty for other kinds.</summary>
    public static string GetResSpriteName(ResType type) =>
        type switch
        {
            ResType.RESOURCE_TYPE_CROP => "UI_MainUI_liang",
            ResType.RESOURCE_TYPE_WOOD => "UI_MainUI_mu",
            ResType.RESOURCE_TYPE_METAL => "UI_MainUI_tie",
            ResType.RESOURCE_TYPE_STONE => "UI_MainUI_shi",
            _ => "",
        };
}

/// <summary>The player's resources.</summary>
public sealed partial class ResourceRecord() : Record<ResourceInfo>(RecordNameDefine.RECORDNAME_RESOURCE)
{
    /// <summary>
    /// The last known amounts by type. They are kept when the rows are removed, for example during a reconnect.
    /// </summary>
    readonly Dictionary<ResType, (long Num, long Max)> last = [];

    public long Crop => GetResource(ResType.RESOURCE_TYPE_CROP).Num;
    public long Wood => GetResource(ResType.RESOURCE_TYPE_WOOD).Num;
    public long Metal => GetResource(ResType.RESOURCE_TYPE_METAL).Num;
    public long Stone => GetResource(ResType.RESOURCE_TYPE_STONE).Num;

    /// <summary>Returns the last known amount and capacity of a resource.</summary>
    (long Num, long Max) GetResource(ResType type) => last.GetValueOrDefault(type);

    protected override void ReadItemData(int row, ResourceInfo item, VarStore vStore)
    {
        base.ReadItemData(row, item, vStore);
        last[item.sType] = (item.lNum, item.lMaxNum);
    }
}

/// <summary>The reserves of a city: the soldiers who wait there until an army needs them.</summary>
public sealed partial class CityResourceRecord()
    : VirtualObjectRecord<ResourceInfo>(RecordNameDefine.RECORDNAME_CITY_RESOURCE_REC)
{
    /// <summary>Reads only four columns, because the rows for reserves have no more.</summary>
    protected override void ReadItemData(int row, ResourceInfo item, VarStore vStore)
    {
        item.sType = (ResType)vStore.GetInt();
        item.lNum = vStore.GetInt64();
        item.lMaxNum = vStore.GetInt64();
        item.nIncrement = vStore.GetInt();
    }

    ResourceInfo? GetResource(ResType type) => m_data.FindLast(resource => resource.sType == type);

    /// <summary>
    /// Returns how many soldiers of a class there are without an army, and for how many the city's camps have room,
    /// before buffs.
    /// </summary>
    public (long Count, long Max) GetReserves(SoldierClass soldierClass) =>
        GetResource((ResType)Recruits.ReserveOf(soldierClass)) is { } reserves
            ? (reserves.lNum, reserves.lMaxNum)
            : default;
}
