namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The soldier types that soldiers at level 7 can be promoted to.</summary>
public sealed class DSoldierEvoSer : XmlSerializer<DSoldierEvoInfo>, ITableFile
{
    public static string FileName => GetXMLName("SoldierEvolution");

    Dictionary<int, DSoldierEvoInfo>? bySoldierLvType;
    Dictionary<int, DSoldierEvoInfo>? byTargetSoldierLvType;

    protected override DSoldierEvoInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the promotion that starts from exactly this soldier type and level, or null.</summary>
    public DSoldierEvoInfo? GetBySoldierLvType(int soldierLvType) =>
        mArrays.Find(ref bySoldierLvType, soldierLvType, static row => row.SoldierLvType);

    /// <summary>Returns the promotion that leads to exactly this soldier type and level, or null.</summary>
    public DSoldierEvoInfo? GetByTargetSoldierLvType(int targetSoldierLvType) =>
        mArrays.Find(ref byTargetSoldierLvType, targetSoldierLvType, static row => row.TargetSoldierLvType);

    /// <summary>
    /// Returns the promotion for soldiers of this type. It is the same for all levels of these soldiers.
    /// </summary>
    public DSoldierEvoInfo? GetUpgradeBySoldierLvType(int soldierLvType) =>
        mArrays.First(soldierLvType, static (row, type) => AreOneLine(row.SoldierLvType, type));

    /// <summary>Returns the promotion that leads to these soldiers, whatever their level, or null.</summary>
    public DSoldierEvoInfo? GetUpgradeByTargetSoldierLvType(int targetSoldierLvType) =>
        mArrays.First(targetSoldierLvType, static (row, type) => AreOneLine(row.TargetSoldierLvType, type));

    /// <inheritdoc cref="SoldierRules.OriginOf"/>
    public static int OriginOf(int levelType) =>
        SoldierRules.OriginOf(
            levelType,
            (Tables.Get<DSoldierEvoSer>()?.mArrays ?? []).Select(static row =>
                (row.SoldierLvType, row.TargetSoldierLvType)
            )
        );

    /// <summary>Returns the promotion whose first of two items is this one, or null.</summary>
    public DSoldierEvoInfo? GetByUpConsumeItem1(string consumteItem1) =>
        mArrays.First(consumteItem1, static (row, id) =>
            row.ConsumeItem.Count >= 2 && row.ConsumeItem[0].ItemName == id
        );

    static bool AreOneLine(int levelType, int other) => SoldierRules.LineOf(levelType) == SoldierRules.LineOf(other);

    // ---------- not in use

    public DSoldierEvoInfo? GetByUpConsumeItem2(string consumteItem2) =>
        mArrays.First(consumteItem2, static (row, id) =>
            row.ConsumeItem.Count >= 2 && row.ConsumeItem[1].ItemName == id
        );
}

/// <summary>The promotion of soldiers to another type.</summary>
public sealed class DSoldierEvoInfo(XMLNode row) : DInfoBase
{
    /// <summary>The soldier type before the promotion, with its level.</summary>
    public int SoldierLvType { get; } = Int(row, "@SoldierLvType");

    /// <summary>The soldier type after the promotion, with its level.</summary>
    public int TargetSoldierLvType { get; } = Int(row, "@TargetSoldierLvType");

    /// <summary>The price of the promotion in money.</summary>
    public II_ItemInfo? ConsumeMoney { get; } = GetItemInfo<II_ItemInfo>(Text(row, "@ConsumeMoney"));

    /// <summary>The items that the promotion costs.</summary>
    public List<SI_ItemInfo> ConsumeItem { get; } = ParseListII<SI_ItemInfo>(Text(row, "@ConsumeItem"), ';');
}
