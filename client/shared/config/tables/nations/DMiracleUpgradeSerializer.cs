namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The levels of a wonder in newer worlds, with the cost and the strength of the walls.</summary>
public sealed class DMiracleUpgradeSerializer : XmlSerializer<DMiracleUpgradeInfo>, IWorldFile
{
    public static string FileName => NewWorldFile("MiracleUpgrade");

    Dictionary<int, DMiracleUpgradeInfo>? byCurrentLvl;

    protected override DMiracleUpgradeInfo Read(XMLNode row) => new(row);

    public DMiracleUpgradeInfo? GetInfo(int nCurLevel) =>
        mArrays.Find(ref byCurrentLvl, nCurLevel, static row => row.CurrentLvl);
}

public sealed class DMiracleUpgradeInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int TypeLvl { get; } = Int(row, "@TypeLvl");
    public int Index { get; } = Int(row, "@Index");
    public int Era { get; } = Int(row, "@Era");
    public int CurrentLvl { get; } = Int(row, "@CurrentLvl");
    public int UpgradeLvl { get; } = Int(row, "@UpgradeLvl");
    public int CurrentDuration { get; } = Int(row, "@CurrentDuration");
    public int UpgradeTime { get; } = Int(row, "@UpgradeTime");
    public string AddBuff { get; } = Text(row, "@AddBuff");
    public int EnemyID { get; } = Int(row, "@EnemyID");
    public List<II_ItemInfo> UpgradeCost { get; } = ParseListII<II_ItemInfo>(Text(row, "@UpgradeCost"), ',');

    /// <summary>
    /// Creates an upgrade step from the binary table of the old worlds. Without a row all values are 0.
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
}
