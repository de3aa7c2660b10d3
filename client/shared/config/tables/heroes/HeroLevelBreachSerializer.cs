namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The level caps of heroes. Each breach costs an item and raises the cap.</summary>
public sealed class HeroLevelBreachSerializer : XmlSerializer<HeroLevelBreachInfo>, ITableFile
{
    public static string FileName => "HeroLevelBreach";

    protected override HeroLevelBreachInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the next level cap, or 0 if there is no further breach.</summary>
    public int GetNewBreakLevel(int val) => Next(val).Cap;

    public int GetBreakAmount(int val) => Next(val).Item?.ItemVaule ?? 0;

    public string GetBreakItemID(int val) => Next(val).Item?.ItemName ?? "";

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

public sealed class HeroLevelBreachInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public int EraIndex { get; } = Int(row, "@EraIndex");
    public int HeroLevelLimit { get; } = Int(row, "@HeroLevelLimit");
    public int HeroLevelLimitBreach1 { get; } = Int(row, "@HeroLevelLimitBreach1");
    public string BreachConsumeItem1 { get; } = Text(row, "@BreachConsumeItem1");
    public int HeroLevelLimitBreach2 { get; } = Int(row, "@HeroLevelLimitBreach2");
    public string BreachConsumeItem2 { get; } = Text(row, "@BreachConsumeItem2");

    public SI_ItemInfo? Item1 { get; } = GetItemInfo<SI_ItemInfo>(Text(row, "@BreachConsumeItem1"));
    public SI_ItemInfo? Item2 { get; } = GetItemInfo<SI_ItemInfo>(Text(row, "@BreachConsumeItem2"));
}
