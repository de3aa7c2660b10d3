namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The level caps of heroes. Each breach costs an item and raises the cap.</summary>
public sealed class HeroLevelBreachSerializer : XmlSerializer<HeroLevelBreachInfo>, ITableFile
{
    public static string FileName => "HeroLevelBreach";

    protected override HeroLevelBreachInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the level cap that follows this one, or 0 if it can't be raised.</summary>
    public int GetNewBreakLevel(int val) => Next(val).Cap;

    /// <summary>Returns how many items it costs to raise this level cap, or 0 if it can't be raised.</summary>
    public int GetBreakAmount(int val) => Next(val).Item?.ItemVaule ?? 0;

    /// <summary>
    /// Returns the item that it costs to raise this level cap, or an empty text if it can't be raised.
    /// </summary>
    public string GetBreakItemID(int val) => Next(val).Item?.ItemName ?? "";

    /// <summary>Returns the level cap that follows this one, and the item that it costs.</summary>
    (int Cap, SI_ItemInfo? Item) Next(int cap)
    {
        (int, SI_ItemInfo?) next = default;
        foreach (var row in mArrays ?? [])
            if (cap == row.HeroLevelLimit)
                next = (row.HeroLevelLimitBreach1, row.Item1);
            else if (cap == row.HeroLevelLimitBreach1)
                next = (row.HeroLevelLimitBreach2, row.Item2);
        return next;
    }
}

/// <summary>Two steps that raise the level cap of a hero.</summary>
public sealed class HeroLevelBreachInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The level cap before the first step.</summary>
    public int HeroLevelLimit { get; } = Int(row, "@HeroLevelLimit");

    /// <summary>The level cap after the first step.</summary>
    public int HeroLevelLimitBreach1 { get; } = Int(row, "@HeroLevelLimitBreach1");

    /// <summary>The level cap after the second step.</summary>
    public int HeroLevelLimitBreach2 { get; } = Int(row, "@HeroLevelLimitBreach2");

    /// <summary>The item that the first step costs, with its number.</summary>
    public SI_ItemInfo? Item1 { get; } = GetItemInfo<SI_ItemInfo>(Text(row, "@BreachConsumeItem1"));

    /// <summary>The item that the second step costs, with its number.</summary>
    public SI_ItemInfo? Item2 { get; } = GetItemInfo<SI_ItemInfo>(Text(row, "@BreachConsumeItem2"));

    // ---------- not in use

    /// <summary>The era of these steps.</summary>
    public int EraIndex { get; } = Int(row, "@EraIndex");

    /// <summary>The item that the first step costs, with its number.</summary>
    public string BreachConsumeItem1 { get; } = Text(row, "@BreachConsumeItem1");

    /// <summary>The item that the second step costs, with its number.</summary>
    public string BreachConsumeItem2 { get; } = Text(row, "@BreachConsumeItem2");
}
