namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The price of giving a medal to another player.</summary>
public sealed partial class DMedalGiftCostSer : XmlSerializer<DMedalGiftCostInfo>, ITableFile
{
    public static string FileName => GetXMLName("MedalGiftCost");

    protected override DMedalGiftCostInfo Read(XMLNode row) => new(row);

    public DMedalGiftCostInfo? GetByColor(int color) => mArrays.First(color, static (row, key) => row.Color == key);
}

/// <summary>The price of giving away a medal of one quality.</summary>
public sealed class DMedalGiftCostInfo(XMLNode row) : DInfoBase
{
    /// <summary>The quality of the medal.</summary>
    public int Color { get; } = Int(row, "@Color");

    /// <summary>The currency of GiftCost: 1 silver, other values copper.</summary>
    public int GiftCostTYPE { get; } = Int(row, "@GiftCostTYPE");

    /// <summary>The price of giving one medal away.</summary>
    public long GiftCost { get; } = Long(row, "@GiftCost");

    // ---------- not in use: the table has no such columns

    public string Desc { get; } = Text(row, "@Desc");
}
