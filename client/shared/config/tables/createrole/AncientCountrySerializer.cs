namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The ancient nations by province. A province can have several rows in the file.</summary>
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

    public AncientCountryInfo? GetInfoByRegion(int region) => mDic?.GetValueOrDefault(region);

    /// <summary>Returns the row of a province, or null if it has none.</summary>
    /// <param name="landType">The kinds of land in the province, such as neutral or new land. They depend on the player
    /// and on the features that the server has switched on.</param>
    public AncientCountryInfo? GetLandType(int supRegionId, out List<LandType> landType)
    {
        var province = GetInfoByRegion(supRegionId);
        landType = province is null
            ? []
            : LandTypes.Of(
                province.AncientID,
                province.NewLand.Contains(TableFlag.Yes),
                API.Role.NoviceRegion,
                API.GameFunc.GetUpdateModuleGameFuncSate
            );
        return province;
    }
}

/// <summary>The values of all rows of one province, without duplicates.</summary>
public sealed class AncientCountryInfo(int regionID)
{
    /// <summary>
    /// The numbers of the ancient nations to which the province belongs. Contains 5 if it belongs to none.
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
