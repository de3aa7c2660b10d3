namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The price of learning a talent from a book, by the book's quality.</summary>
public sealed class DFreeTalentBookSer : XmlSerializer<DFreeTalenBookInfo>, ITableFile
{
    public static string FileName => "TalentBook";

    protected override DFreeTalenBookInfo Read(XMLNode row) => new(row);

    public DFreeTalenBookInfo? GetByColor(int color) => mArrays.First(color, static (row, key) => row.Color == key);

    // ---------- not in use

    public DFreeTalenBookInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DFreeTalenBookInfo[]? GetData() => mArrays;
}

/// <summary>The price of learning from books of one quality.</summary>
public sealed class DFreeTalenBookInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The quality of the book.</summary>
    public int Color { get; } = Int(row, "@Color");

    /// <summary>The currency of CapitalCount: 1 copper, 2 silver.</summary>
    public int CapitalType { get; } = Int(row, "@CapitalType");

    /// <summary>The price of learning from the book.</summary>
    public int CapitalCount { get; } = Int(row, "@CapitalCount");

    // ---------- not in use

    /// <summary>The largest number of books of this quality. Nothing enforces it.</summary>
    public int MaxCount { get; } = Int(row, "@MaxCount");
}
