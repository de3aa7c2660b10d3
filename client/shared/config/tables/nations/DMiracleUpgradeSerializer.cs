namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The levels of a wonder in worlds of type 2 or higher, with the cost and the strength of the walls.
/// </summary>
public sealed class DMiracleUpgradeSerializer : XmlSerializer<DMiracleUpgradeInfo>, IWorldFile
{
    public static string FileName => NewWorldFile("MiracleUpgrade");

    Dictionary<int, DMiracleUpgradeInfo>? byCurrentLvl;

    protected override DMiracleUpgradeInfo Read(XMLNode row) => new(row);

    public DMiracleUpgradeInfo? GetInfo(int nCurLevel) =>
        mArrays.Find(ref byCurrentLvl, nCurLevel, static row => row.CurrentLvl);
}

/// <summary>One level of a wonder.</summary>
public sealed class DMiracleUpgradeInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The era from which the wonder can be upgraded to this level.</summary>
    public int Era { get; } = Int(row, "@Era");

    /// <summary>The level of the wonder before the upgrade.</summary>
    public int CurrentLvl { get; } = Int(row, "@CurrentLvl");

    /// <summary>The level of the wonder after the upgrade.</summary>
    public int UpgradeLvl { get; } = Int(row, "@UpgradeLvl");

    /// <summary>The strength of the wonder's walls after the upgrade.</summary>
    public int CurrentDuration { get; } = Int(row, "@CurrentDuration");

    /// <summary>The duration of the wonder's upgrade in seconds.</summary>
    public int UpgradeTime { get; } = Int(row, "@UpgradeTime");

    /// <summary>The buff that the new level adds for all members of the alliance that holds the wonder.</summary>
    public string AddBuff { get; } = Text(row, "@AddBuff");

    /// <summary>The resources that the upgrade takes from the wonder's stores.</summary>
    public List<II_ItemInfo> UpgradeCost { get; } = ParseListII<II_ItemInfo>(Text(row, "@UpgradeCost"), ',');

    /// <summary>
    /// Creates an upgrade step from the binary table for worlds of the types 0 and 1. Without a row, all values are 0.
    /// </summary>
    public DMiracleUpgradeInfo(MiracleUpgradeInfo? launchData)
        : this(new XMLNode())
    {
        if (launchData is not { } row)
            return;
        ID = row.ID;
        TypeLvl = row.TypeLvl;
        Index = row.Index;
        Era = row.Era;
        CurrentLvl = row.CurrentLvl;
        UpgradeLvl = row.UpgradeLvl;
        CurrentDuration = row.CurrentDuration;
        UpgradeTime = row.UpgradeTime;
        AddBuff = row.AddBuff;
        EnemyID = row.EnemyID;
        UpgradeCost = row.UpgradeCost;
    }

    // ---------- not in use: the table has no such columns

    public int TypeLvl { get; } = Int(row, "@TypeLvl");
    public int Index { get; } = Int(row, "@Index");
    public int EnemyID { get; } = Int(row, "@EnemyID");
}
