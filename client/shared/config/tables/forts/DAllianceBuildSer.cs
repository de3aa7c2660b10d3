namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The buildings that an alliance can build on the map, with the land that each needs.</summary>
public sealed partial class DAllianceBuildSer : XmlSerializer<DAllianceBuildInfo>, ITableFile
{
    public static string FileName => GetXMLName("AllianceBuild");

    DictionaryEx<int, DAllianceBuildInfo>? mAlliancebuildInfoDic;

    protected override DAllianceBuildInfo Read(XMLNode row) => new(row);

    public DictionaryEx<int, DAllianceBuildInfo> GetDic() =>
        mArrays.Ordered(ref mAlliancebuildInfoDic, static row => row.ID);

    /// <summary>Returns the buildings that players can build on land or at sea, depending on the tile.</summary>
    public List<DAllianceBuildInfo> GetOffered(Tile tile)
    {
        var isAtSea = TilePicture.IsWater(tile);
        return
        [
            .. GetDic()
                .Values.Where(kind =>
                    kind.DontShowInTheList != TableFlag.Yes && kind.BuildInSea == TableFlag.Yes == isAtSea
                ),
        ];
    }

    public DAllianceBuildInfo? GetByType(int type) => mArrays.First(type, static (row, key) => row.Type == key);
}

/// <summary>A kind of building that an alliance can build on the map.</summary>
public sealed partial class DAllianceBuildInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The kind of building, a number of the enum CityType.</summary>
    public int Type { get; } = Int(row, "@Type");

    /// <summary>The text key of the building's name.</summary>
    public string Name { get; } = Text(row, "@Name");

    /// <summary>The land that the building needs, as resource and level; 0:0 for open ground.</summary>
    public List<II_ItemInfo> LevelProp { get; } = ParseListII<II_ItemInfo>(Text(row, "@LevelProp"), ',');

    /// <summary>The lowest number of soldiers in an army that works on the building.</summary>
    public int ArmySoliders { get; } = Int(row, "@ArmySoliders");

    /// <summary>The name of the building's picture.</summary>
    public string TextureName { get; } = Text(row, "@TextureName");

    /// <summary>The text key of the building's description.</summary>
    public string Desc { get; } = Text(row, "@Desc");

    /// <summary>The text key of how many of these buildings the alliance can have.</summary>
    public string Condition { get; } = Text(row, "@Condition");

    /// <summary>The visual effect on the map while armies work on the building.</summary>
    public string EffectID { get; } = Text(row, "@EffectID");

    /// <summary>The text key of the message that the building needs other land.</summary>
    public string NeedRes { get; } = Text(row, "@NeedRes");

    /// <summary>1 if players can't build it. The list of buildings doesn't show it, either.</summary>
    public int DontShowInTheList { get; } = Int(row, "@DontShowInTheList");

    /// <summary>1 if armies can be stationed in the building. It then also stores crop and reserves.</summary>
    public int TransSoldier { get; } = Int(row, "@TransSoldier");

    /// <summary>1 if the building stands in the sea.</summary>
    public int BuildInSea { get; } = Int(row, "@BuildInSea");

    /// <summary>Returns whether a tile has the kind and level of land that the building needs.</summary>
    public bool IsSuitableLand(Tile? tile) =>
        tile is not null
        && LevelProp is [var neededLand, ..]
        && (tile.resId, tile.resLevel) == (neededLand.ItemName, neededLand.ItemVaule);
}
