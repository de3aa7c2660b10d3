namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The levels of alliance buildings, with their cost and upgrade time.</summary>
public sealed partial class DGuidBuildLevelConfSer : XmlSerializer<DGuidBuildLevelConfInfo>, ITableFile
{
    public static string FileName => GetXMLName("GuidBuildLevelConf");

    Dictionary<int, int>? MaxLevel;
    Dictionary<(int CityType, int Level), DGuidBuildLevelConfInfo>? byCityTypeLevel;

    protected override DGuidBuildLevelConfInfo Read(XMLNode row) => new(row);

    public DGuidBuildLevelConfInfo? GetByLevel(int cityType, int level) =>
        mArrays.Find(ref byCityTypeLevel, (cityType, level), static row => (row.CityType, row.Level));

    public int GetMaxLevel(int cityType)
    {
        MaxLevel ??= (mArrays ?? [])
            .GroupBy(row => row.CityType)
            .ToDictionary(type => type.Key, type => type.Max(row => row.Level));
        return MaxLevel.GetValueOrDefault(cityType);
    }
}

/// <summary>One level of an alliance building.</summary>
public sealed class DGuidBuildLevelConfInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The kind of building, a number of the enum CityType.</summary>
    public int CityType { get; } = Int(row, "@CityType");
    public int Level { get; } = Int(row, "@Level");

    /// <summary>The alliance level that this level of the building needs.</summary>
    public int GuildLevelLimit { get; } = Int(row, "@GuildLevelLimit");

    /// <summary>The resources that the upgrade takes from the building's own stock.</summary>
    public List<II_ItemInfo> ConsTab { get; } = ParseListII<II_ItemInfo>(Text(row, "@ConsTab"), ',');

    /// <summary>How many seconds the construction or upgrade takes. Armies that help shorten it.</summary>
    public int LevelUpTime { get; } = Int(row, "@LevelUpTime");

    /// <summary>The bonus for all members, as an id in the table EffectType; 0 for none.</summary>
    public int BuffID { get; } = Int(row, "@BuffID");

    /// <summary>How many armies the building can house.</summary>
    public int ArmyCapa { get; } = Int(row, "@ArmyCapa");

    /// <summary>The strength of the building's walls.</summary>
    public int MaxDur { get; } = Int(row, "@MaxDur");

    /// <summary>The era that this level of the building needs. Only the first number counts.</summary>
    public List<IS_ItemInfo> EraLimit { get; } = ParseListII<IS_ItemInfo>(Text(row, "@EraLimit"), ',');

    /// <summary>The price of the construction in alliance orders.</summary>
    public int BuildConsOrder { get; } = Int(row, "@BuildConsOrder");

    /// <summary>The price of the upgrade in alliance orders.</summary>
    public int LevelUpConsOrder { get; } = Int(row, "@LevelUpConsOrder");

    /// <summary>The price of this level in alliance orders.</summary>
    public int Orders => Level == 1 ? BuildConsOrder : LevelUpConsOrder;

    /// <summary>The resources that the player who starts the work pays.</summary>
    public List<II_ItemInfo> UpgradeResourceConsume { get; } =
        ParseListII<II_ItemInfo>(Text(row, "@UpgradeResourceConsume"), ';');

    /// <summary>The money that the player who starts the work pays: 1 copper, 2 silver, each with its amount.</summary>
    public List<II_ItemInfo> UpgradeCapitalConsume { get; } =
        ParseListII<II_ItemInfo>(Text(row, "@UpgradeCapitalConsume"), ';');

    /// <summary>The items that the player who starts the work pays, each with its number.</summary>
    public List<SI_ItemInfo> ItemConsume { get; } = ParseListII<SI_ItemInfo>(Text(row, "@ItemConsume"), ';');

    /// <summary>The text key of what the building does at this level.</summary>
    public string LevelText { get; } = Text(row, "@LevelText");

    /// <summary>
    /// The text key of another line about this level. Always empty, because the table has no such column.
    /// </summary>
    public string LevelDesc { get; } = Text(row, "@LevelDesc");

    // ---------- not in use: the table has no such columns

    public int BattleBuff { get; } = Int(row, "@BattleBuff");
    public int BattleBuffRange { get; } = Int(row, "@BattleBuffRange");
    public int BattleBuffTerrain { get; } = Int(row, "@BattleBuffTerrain");
    public int AreaBuffID { get; } = Int(row, "@AreaBuffID");
}
