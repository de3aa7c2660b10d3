namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The old nations to which provinces belong. A province can have several rows in the file, which are combined here.
/// </summary>
public sealed partial class AncientCountrySerializer : XmlSerializer, ITableFile
{
    public static string FileName => "AncientCountry";

    Dictionary<int, AncientCountryInfo>? mDic;

    public override void OnLogicExportXml(int iMaxRows, int iRow, XMLNode table)
    {
        var row = new DAncientCInfo(table);
        mDic ??= [];
        if (!mDic.TryGetValue(row.RegionID, out var province))
            mDic[row.RegionID] = province = new(row.RegionID);
        province.Add(row);
    }

    public override void Destroy() => mDic = null;

    public override bool DataIsEmpty() => mDic == null;

    internal override void OnEmptyFile() => mDic = [];

    /// <param name="region">The id of the province.</param>
    public AncientCountryInfo? GetInfoByRegion(int region) => mDic?.GetValueOrDefault(region);

    /// <summary>
    /// Returns the types of a province's land, such as neutral or new land. They depend on the player and on the
    /// features that the server has switched on.
    /// </summary>
    /// <param name="supRegionId">The id of the province.</param>
    /// <returns>The nations of the province, or null if the table doesn't contain it.</returns>
    public AncientCountryInfo? GetLandType(int supRegionId, out List<LandType> landType)
    {
        var nations = GetInfoByRegion(supRegionId);
        landType = nations is null
            ? []
            : LandTypes.Of(
                nations.AncientID,
                nations.NewLand.Contains(TableFlag.Yes),
                API.Role.NoviceRegion,
                API.GameFunc.GetUpdateModuleGameFuncSate
            );
        return nations;
    }
}

/// <summary>The values of all rows of one province, without duplicates.</summary>
public sealed class AncientCountryInfo(int regionID)
{
    /// <summary>
    /// The numbers of the old nations to which the province belongs. Contains 5 if it belongs to none.
    /// </summary>
    public List<int> AncientID { get; } = [];

    /// <summary>Contains 1 if the province was discovered late.</summary>
    public List<int> NewLand { get; } = [];

    public void Add(DAncientCInfo row)
    {
        if (!AncientID.Contains(row.AncientID))
            AncientID.Add(row.AncientID);
        if (!Type.Contains(row.Type))
            Type.Add(row.Type);
        if (!NewLand.Contains(row.NewLand))
            NewLand.Add(row.NewLand);
    }

    // ---------- not in use

    /// <summary>The id of the province.</summary>
    public int RegionID { get; } = regionID;

    // ---------- not in use: the table has no such columns

    public List<int> Type { get; } = [];
}
