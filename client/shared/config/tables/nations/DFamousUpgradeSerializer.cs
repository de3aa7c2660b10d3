namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The levels of a famous city in newer worlds, with the cost and the strength of the walls.</summary>
public sealed class DFamousUpgradeSerializer : XmlSerializer<DFamousUpgradeInfo>, IWorldFile
{
    public static string FileName => NewWorldFile("FamousCityUpgrade");

    Dictionary<int, DFamousUpgradeInfo>? byCurrentLvl;

    protected override DFamousUpgradeInfo Read(XMLNode row) => new(row);

    public DFamousUpgradeInfo? GetInfo(int nCurLevel) =>
        mArrays.Find(ref byCurrentLvl, nCurLevel, static row => row.CurrentLvl);
}

public sealed class DFamousUpgradeInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int CurrentLvl { get; } = Int(row, "@CurrentLvl");
    public int CurrentDuration { get; } = Int(row, "@CurrentDuration");
    public int UpgradeLvl { get; } = Int(row, "@UpgradeLvl");
    public int Era { get; } = Int(row, "@Era");
    public string AddBuff { get; } = Text(row, "@AddBuff");
    public int EnemyID { get; } = Int(row, "@EnemyID");
    public List<II_ItemInfo> UpgradeCost { get; } = ParseListII<II_ItemInfo>(Text(row, "@UpgradeCost"), ',');

    /// <summary>
    /// Creates an upgrade step from the binary table of the old worlds. Without a row all values are 0.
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
}
