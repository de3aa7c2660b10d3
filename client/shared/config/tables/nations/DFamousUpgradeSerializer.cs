namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The levels of a famous city in worlds of type 2 or higher, with the cost and the strength of the walls.
/// </summary>
public sealed class DFamousUpgradeSerializer : XmlSerializer<DFamousUpgradeInfo>, IWorldFile
{
    public static string FileName => NewWorldFile("FamousCityUpgrade");

    Dictionary<int, DFamousUpgradeInfo>? byCurrentLvl;

    protected override DFamousUpgradeInfo Read(XMLNode row) => new(row);

    public DFamousUpgradeInfo? GetInfo(int nCurLevel) =>
        mArrays.Find(ref byCurrentLvl, nCurLevel, static row => row.CurrentLvl);
}

/// <summary>One level of a famous city.</summary>
public sealed class DFamousUpgradeInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The level of the city before the upgrade.</summary>
    public int CurrentLvl { get; } = Int(row, "@CurrentLvl");

    /// <summary>The strength of the city's walls after the upgrade.</summary>
    public int CurrentDuration { get; } = Int(row, "@CurrentDuration");

    /// <summary>The level of the city after the upgrade.</summary>
    public int UpgradeLvl { get; } = Int(row, "@UpgradeLvl");

    /// <summary>The era from which the city can be upgraded to this level.</summary>
    public int Era { get; } = Int(row, "@Era");

    /// <summary>The buff that the new level adds for all members of the alliance that holds the city.</summary>
    public string AddBuff { get; } = Text(row, "@AddBuff");

    /// <summary>The resources that the upgrade takes from the city's stores.</summary>
    public List<II_ItemInfo> UpgradeCost { get; } = ParseListII<II_ItemInfo>(Text(row, "@UpgradeCost"), ',');

    /// <summary>
    /// Creates an upgrade step from the binary table for worlds of the types 0 and 1. Without a row, all values are 0.
    /// </summary>
    public DFamousUpgradeInfo(FamousCityUpgradeInfo? launchData)
        : this(new XMLNode())
    {
        if (launchData is not { } row)
            return;
        ID = row.ID;
        Era = row.Era;
        CurrentLvl = row.CurrentLvl;
        CurrentDuration = row.CurrentDuration;
        UpgradeLvl = row.UpgradeLvl;
        AddBuff = row.AddBuff;
        EnemyID = row.EnemyID;
        UpgradeCost = row.UpgradeCost;
    }

    // ---------- not in use: the table has no such columns

    public int EnemyID { get; } = Int(row, "@EnemyID");
}
