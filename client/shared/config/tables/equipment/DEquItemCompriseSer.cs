namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The recipes of the forge.</summary>
public sealed partial class DEquItemCompriseSer : XmlSerializer<DEquItemCompriseInfo>, ITableFile
{
    public static string FileName => "EquItemComprise";

    Dictionary<string, List<DEquItemCompriseInfo>>? mCompDic;

    protected override DEquItemCompriseInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the recipes that use an item, or null if there are none.</summary>
    public List<DEquItemCompriseInfo>? GetComWay(string srcItemID)
    {
        mCompDic ??= (mArrays ?? [])
            .SelectMany(row => row.MatDic.Select(mat => mat.Item).Distinct(), (row, item) => (row, item))
            .GroupBy(use => use.item, use => use.row)
            .ToDictionary(item => item.Key, item => item.ToList());
        return mCompDic.GetValueOrDefault(srcItemID);
    }
}

/// <summary>A recipe of the forge.</summary>
public sealed class DEquItemCompriseInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The piece of equipment that the recipe makes.</summary>
    public string GetItem { get; } = Text(row, "@GetItem");

    /// <summary>An item that the recipe uses up; empty for none.</summary>
    public string Item1 { get; } = Text(row, "@Item1");

    /// <summary>How many pieces of Item1 the recipe uses up.</summary>
    public int Num1 { get; } = Int(row, "@Num1");

    /// <summary>An item that the recipe uses up; empty for none.</summary>
    public string Item2 { get; } = Text(row, "@Item2");

    /// <summary>How many pieces of Item2 the recipe uses up.</summary>
    public int Num2 { get; } = Int(row, "@Num2");

    /// <summary>An item that the recipe uses up; empty for none.</summary>
    public string Item3 { get; } = Text(row, "@Item3");

    /// <summary>How many pieces of Item3 the recipe uses up. Always 0, because the table has no such column.</summary>
    public int Num3 { get; } = Int(row, "@Num3");

    /// <summary>An item that the recipe uses up; empty for none.</summary>
    public string Item4 { get; } = Text(row, "@Item4");

    /// <summary>How many pieces of Item4 the recipe uses up. Always 0, because the table has no such column.</summary>
    public int Num4 { get; } = Int(row, "@Num4");

    /// <summary>An item that the recipe uses up; empty for none.</summary>
    public string Item5 { get; } = Text(row, "@Item5");

    /// <summary>How many pieces of Item5 the recipe uses up. Always 0, because the table has no such column.</summary>
    public int Num5 { get; } = Int(row, "@Num5");

    /// <summary>The price of making the equipment, in copper.</summary>
    public int Copper { get; } = Int(row, "@Copper");

    /// <summary>The price of making the equipment, in silver.</summary>
    public int Silver { get; } = Int(row, "@Silver");

    /// <summary>The first era in which the recipe can be used.</summary>
    public int Era { get; } = Int(row, "@Era");

    /// <summary>The five ingredients of the recipe, including empty ones.</summary>
    public (string Item, int Num)[] MatDic =>
        [(Item1, Num1), (Item2, Num2), (Item3, Num3), (Item4, Num4), (Item5, Num5)];

    // ---------- not in use: the table has no such columns

    public int World { get; } = Int(row, "@World");
}
