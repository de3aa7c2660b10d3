using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The continents on the map for new players, with the place that the map shows first.</summary>
public sealed partial class CreateRole_ContinentSerializer : Serializer<CreateRole_ContinentInfo>, ITableFile
{
    public static string FileName => "CreateRole_Continent";

    DictionaryEx<int, CreateRole_ContinentInfo>? dictionary;

    public DictionaryEx<int, CreateRole_ContinentInfo> GetDic() =>
        mArrays.Ordered(ref dictionary, static row => row.ContinentID);

    /// <summary>Returns the row of a continent.</summary>
    /// <param name="provinceID">The id of the continent, not of a province.</param>
    public CreateRole_ContinentInfo? GetContinentInfo(int provinceID) => GetDic().GetValueOrDefault(provinceID);
}

/// <summary>A continent on the map for new players.</summary>
[MemoryPackable]
public sealed partial class CreateRole_ContinentInfo
{
    public int ContinentID { get; set; }

    /// <summary>The x coordinate of the place that the map for new players shows first.</summary>
    public int CenterPosX { get; set; }

    /// <summary>The y coordinate of the place that the map for new players shows first.</summary>
    public int CenterPosY { get; set; }

    // ---------- not in use

    /// <summary>The red part of the continent's colour on the map picture, from 0 to 255.</summary>
    public int R { get; set; }

    /// <summary>The green part of the continent's colour on the map picture, from 0 to 255.</summary>
    public int G { get; set; }

    /// <summary>The blue part of the continent's colour on the map picture, from 0 to 255.</summary>
    public int B { get; set; }
}
