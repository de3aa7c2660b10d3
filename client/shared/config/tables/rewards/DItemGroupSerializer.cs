namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The contents of a drop: guaranteed items, additional items and one random item.</summary>
public sealed class DItemGroupSerializer : XmlSerializer<DItemGroupInfo>, IWorldFile
{
    public static string FileName => WorldIndex("ItemGroupConf");

    Dictionary<int, DItemGroupInfo>? byItemGroupID;

    protected override DItemGroupInfo Read(XMLNode row) => new(row);

    public DItemGroupInfo? GetByItemGroupID(int itemGroupID) =>
        mArrays.Find(ref byItemGroupID, itemGroupID, static row => row.ItemGroupID);
}

public sealed class DItemGroupInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int ItemGroupID { get; } = Int(row, "@ItemGroupID");
    public string PrimaryItems { get; } = Text(row, "@PrimaryItems");
    public string AffilateItems { get; } = Text(row, "@AffilateItems");
    public string RandomItems { get; } = Text(row, "@RandomItem");

    public List<SubItem> PrimaryItemsList { get; } = Parse(Text(row, "@PrimaryItems"));
    public List<SubItem> AffilateItemsList { get; } = Parse(Text(row, "@AffilateItems"));
    public List<SubItem> RandomItemsList { get; } = Parse(Text(row, "@RandomItem"));

    /// <summary>An item, written as kind:id:amount or kind:id:amount:weight.</summary>
    public sealed class SubItem
    {
        /// <summary>
        /// The type of the item: -1 for none, 0 resource, 1 currency, 2 hero card, 3 reserves, 5 stamina, 6 hero
        /// experience, 7 material.
        /// </summary>
        public int itemType { get; init; }

        public string itemSubTypeStr { get; init; } = "";
        public int rewardAmount { get; init; }

        /// <summary>The weight in a random draw, or -1 if the item is guaranteed.</summary>
        public float rewardAmountPercent { get; init; }
    }

    static List<SubItem> Parse(string text)
    {
        var items = new List<SubItem>();
        foreach (var piece in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (piece.Split(':') is { Length: >= 3 } parts)
                items.Add(
                    new()
                    {
                        itemType = Tolerant.Int(parts[0]),
                        itemSubTypeStr = parts[1],
                        rewardAmount = Tolerant.Int(parts[2]),
                        rewardAmountPercent = parts.Length > 3 ? Tolerant.Float(parts[3]) : -1,
                    }
                );
        return items;
    }
}
