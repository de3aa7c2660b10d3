/*
 * Adds lookups by a single column to the table of alliance buildings, and more columns to its
 * rows. GetByID goes through a dictionary, while the other lookups hand First a key and a
 * comparison to run over mArrays. The row properties are initialized from the constructor's row
 * parameter, so they get their values when Read creates the object. Only CanBuild can change after
 * that.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DAllianceBuildSer
{
    /// <summary>
    /// Null until Find fills it through the reference that GetByID passes. It is separate from the
    /// ordered dictionary that GetDic keeps, though both use row.ID as the key.
    /// </summary>
    Dictionary<int, DAllianceBuildInfo>? byID;

    public DAllianceBuildInfo? GetByID(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    /// <summary>
    /// Compares with the text key in the column, not with the translated name, and upper and lower
    /// case must match. The key is passed beside the lambda because a static lambda can't capture
    /// name.
    /// </summary>
    public DAllianceBuildInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    /// <summary>
    /// Many rows can share a flag, but one call gives a single row: if buildings 1 and 2 both have
    /// the value 1, the key 1 finds only the first of them.
    /// </summary>
    public DAllianceBuildInfo? GetByCanLevelUp(int canlevelup) =>
        mArrays.First(canlevelup, static (row, key) => row.CanLevelUp == key);

    public DAllianceBuildInfo? GetByCanTans(int cantans) =>
        mArrays.First(cantans, static (row, key) => row.CanTans == key);

    /// <summary>
    /// As long as the table lacks this column, all rows hold the same MaxDur, so the lookup can't
    /// tell buildings apart. The same goes for the other columns that the row class lists as
    /// missing.
    /// </summary>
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

    /// <summary>
    /// Looks for exactly this number and doesn't treat it as a minimum: if the rows have 100 and
    /// 500, the key 300 finds nothing.
    /// </summary>
    public DAllianceBuildInfo? GetByArmySoliders(int armysoliders) =>
        mArrays.First(armysoliders, static (row, key) => row.ArmySoliders == key);

    public DAllianceBuildInfo? GetByGuildLevelLimit(int guildlevellimit) =>
        mArrays.First(guildlevellimit, static (row, key) => row.GuildLevelLimit == key);

    public DAllianceBuildInfo? GetByTextureName(string texturename) =>
        mArrays.First(texturename, static (row, key) => row.TextureName == key);

    public DAllianceBuildInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);

    public DAllianceBuildInfo? GetByCondition(string condition) =>
        mArrays.First(condition, static (row, key) => row.Condition == key);

    /// <summary>
    /// The key is a text, although the column is called an ID.
    /// </summary>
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

public sealed partial class DAllianceBuildInfo
{
    /// <summary>1 if the alliance can upgrade the building.</summary>
    public int CanLevelUp { get; } = Int(row, "@CanLevelUp");

    /// <summary>1 if goods or armies can be moved to the building.</summary>
    public int CanTans { get; } = Int(row, "@CanTans");

    /// <summary>Whether the building can stand on the selected tile.</summary>
    public bool CanBuild { get; set; } = true;

    // Columns that the table doesn't have.
    public int MaxDur { get; } = Int(row, "@MaxDur");
    public int MaxBuildArmy { get; } = Int(row, "@MaxBuildArmy");
    public int SingleProvinceCountsMax { get; } = Int(row, "@SingleProvinceCountsMax");
    public int SelfProvinceLimit { get; } = Int(row, "@SelfProvinceLimit");
    public int AreaCountsMax { get; } = Int(row, "@AreaCountsMax");
    public int BuffID { get; } = Int(row, "@BuffID");
    public int GuildLevelLimit { get; } = Int(row, "@GuildLevelLimit");
    /// <summary>
    /// Entries are separated by commas, as in LevelProp, but are parsed as IS_ItemInfo instead of
    /// II_ItemInfo.
    /// </summary>
    public List<IS_ItemInfo> WorldTrend { get; } = ParseListII<IS_ItemInfo>(Text(row, "@WorldTrend"), ',');
    public string ConsumeText { get; } = Text(row, "@ConsumeText");
    public int AreaBuffID { get; } = Int(row, "@AreaBuffID");
    public int NoCity { get; } = Int(row, "@NoCity");
    /// <summary>
    /// GetOffered doesn't look at this value; it leaves out buildings by DontShowInTheList.
    /// </summary>
    public int HideBuild { get; } = Int(row, "@HideBuild");
}
