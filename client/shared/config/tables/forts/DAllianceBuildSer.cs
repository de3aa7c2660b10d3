namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The buildings that an alliance can build on the map, with the land that each needs.</summary>
public sealed class DAllianceBuildSer : XmlSerializer<DAllianceBuildInfo>, ITableFile
{
    public static string FileName => GetXMLName("AllianceBuild");

    DictionaryEx<int, DAllianceBuildInfo>? mAlliancebuildInfoDic;

    protected override DAllianceBuildInfo Read(XMLNode row) => new(row);

    public DictionaryEx<int, DAllianceBuildInfo> GetDic() =>
        mArrays.Ordered(ref mAlliancebuildInfoDic, static row => row.ID);

    public DAllianceBuildInfo? GetByType(int type) => mArrays.First(type, static (row, key) => row.Type == key);

    // ---------- not in use

    Dictionary<int, DAllianceBuildInfo>? byID;

    public DAllianceBuildInfo? GetByID(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    public DAllianceBuildInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    public DAllianceBuildInfo? GetByCanLevelUp(int canlevelup) =>
        mArrays.First(canlevelup, static (row, key) => row.CanLevelUp == key);

    public DAllianceBuildInfo? GetByCanTans(int cantans) =>
        mArrays.First(cantans, static (row, key) => row.CanTans == key);

    public DAllianceBuildInfo? GetByMaxDur(int maxdur) => mArrays.First(maxdur, static (row, key) => row.MaxDur == key);

    public DAllianceBuildInfo? GetByMaxBuildArmy(int maxbuildarmy) =>
        mArrays.First(maxbuildarmy, static (row, key) => row.MaxBuildArmy == key);

    public DAllianceBuildInfo? GetBySingleProvinceCountsMax(int singleprovincecountsmax) =>
        mArrays.First(singleprovincecountsmax, static (row, key) => row.SingleProvinceCountsMax == key);

    public DAllianceBuildInfo? GetBySelfProvinceLimit(int selfprovincelimit) =>
        mArrays.First(selfprovincelimit, static (row, key) => row.SelfProvinceLimit == key);

    public DAllianceBuildInfo? GetByAreaCountsMax(int areacountsmax) =>
        mArrays.First(areacountsmax, static (row, key) => row.AreaCountsMax == key);

    public DAllianceBuildInfo? GetByBuffID(int buffid) => mArrays.First(buffid, static (row, key) => row.BuffID == key);

    public DAllianceBuildInfo? GetByArmySoliders(int armysoliders) =>
        mArrays.First(armysoliders, static (row, key) => row.ArmySoliders == key);

    public DAllianceBuildInfo? GetByGuildLevelLimit(int guildlevellimit) =>
        mArrays.First(guildlevellimit, static (row, key) => row.GuildLevelLimit == key);

    public DAllianceBuildInfo? GetByTextureName(string texturename) =>
        mArrays.First(texturename, static (row, key) => row.TextureName == key);

    public DAllianceBuildInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);

    public DAllianceBuildInfo? GetByCondition(string condition) =>
        mArrays.First(condition, static (row, key) => row.Condition == key);

    public DAllianceBuildInfo? GetByEffectID(string effectid) =>
        mArrays.First(effectid, static (row, key) => row.EffectID == key);

    public DAllianceBuildInfo? GetByNeedRes(string needres) =>
        mArrays.First(needres, static (row, key) => row.NeedRes == key);

    public DAllianceBuildInfo? GetByConsumeText(string consumetext) =>
        mArrays.First(consumetext, static (row, key) => row.ConsumeText == key);

    public DAllianceBuildInfo? GetByAreaBuffID(int areabuffid) =>
        mArrays.First(areabuffid, static (row, key) => row.AreaBuffID == key);

    public DAllianceBuildInfo? GetByNoCity(int nocity) => mArrays.First(nocity, static (row, key) => row.NoCity == key);

    public DAllianceBuildInfo? GetByHideBuild(int hidebuild) =>
        mArrays.First(hidebuild, static (row, key) => row.HideBuild == key);
}

public sealed class DAllianceBuildInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int Type { get; } = Int(row, "@Type");
    public string Name { get; } = Text(row, "@Name");
    public List<II_ItemInfo> LevelProp { get; } = ParseListII<II_ItemInfo>(Text(row, "@LevelProp"), ',');
    public int CanLevelUp { get; } = Int(row, "@CanLevelUp");
    public int CanTans { get; } = Int(row, "@CanTans");
    public int MaxDur { get; } = Int(row, "@MaxDur");
    public int MaxBuildArmy { get; } = Int(row, "@MaxBuildArmy");
    public int SingleProvinceCountsMax { get; } = Int(row, "@SingleProvinceCountsMax");
    public int SelfProvinceLimit { get; } = Int(row, "@SelfProvinceLimit");
    public int AreaCountsMax { get; } = Int(row, "@AreaCountsMax");
    public int BuffID { get; } = Int(row, "@BuffID");
    public int ArmySoliders { get; } = Int(row, "@ArmySoliders");
    public int GuildLevelLimit { get; } = Int(row, "@GuildLevelLimit");
    public List<IS_ItemInfo> WorldTrend { get; } = ParseListII<IS_ItemInfo>(Text(row, "@WorldTrend"), ',');
    public string TextureName { get; } = Text(row, "@TextureName");
    public string Desc { get; } = Text(row, "@Desc");
    public string Condition { get; } = Text(row, "@Condition");
    public string EffectID { get; } = Text(row, "@EffectID");
    public string NeedRes { get; } = Text(row, "@NeedRes");
    public string ConsumeText { get; } = Text(row, "@ConsumeText");
    public int AreaBuffID { get; } = Int(row, "@AreaBuffID");
    public int NoCity { get; } = Int(row, "@NoCity");
    public int DontShowInTheList { get; } = Int(row, "@DontShowInTheList");
    public int HideBuild { get; } = Int(row, "@HideBuild");
    public int TransSoldier { get; } = Int(row, "@TransSoldier");
    public int BuildInSea { get; } = Int(row, "@BuildInSea");

    /// <summary>Whether the building can stand on the selected tile. Set by the build panel.</summary>
    public bool CanBuild { get; set; } = true;
}
