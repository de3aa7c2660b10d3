namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The item groups of which drops consist. The player gets all guaranteed items of a group, and one of the random ones.
/// </summary>
public sealed class DItemGroupSerializer : XmlSerializer<DItemGroupInfo>, IWorldFile
{
    public static string FileName => WorldIndex("ItemGroupConf");

    Dictionary<int, DItemGroupInfo>? byItemGroupID;

    protected override DItemGroupInfo Read(XMLNode row) => new(row);

    public DItemGroupInfo? GetByItemGroupID(int itemGroupID) =>
        mArrays.Find(ref byItemGroupID, itemGroupID, static row => row.ItemGroupID);
}

/// <summary>A group of items.</summary>
public sealed class DItemGroupInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The number by which drops refer to the group.</summary>
    public int ItemGroupID { get; } = Int(row, "@ItemGroupID");

    /// <summary>The items of the group that the player always gets.</summary>
    public List<SubItem> PrimaryItemsList { get; } = Parse(Text(row, "@PrimaryItems"));

    /// <summary>Additional items with a chance. The table has no such column.</summary>
    public List<SubItem> AffilateItemsList { get; } = Parse(Text(row, "@AffilateItems"));

    /// <summary>The items of the group of which the player gets one.</summary>
    public List<SubItem> RandomItemsList { get; } = Parse(Text(row, "@RandomItem"));

    /// <summary>An item, written as kind:id:amount or kind:id:amount:weight.</summary>
    public sealed class SubItem
    {
        /// <summary>The kind of the item, as a number of <see cref="DropKind"/>.</summary>
        public int itemType { get; init; }

        /// <summary>The id of the item, hero, reserves, resource or currency.</summary>
        public string itemSubTypeStr { get; init; } = "";

        /// <summary>The amount that the player gets.</summary>
        public int rewardAmount { get; init; }

        /// <summary>
        /// How likely the player gets the item, relative to the other possible ones; -1 if it is guaranteed.
        /// </summary>
        public float rewardAmountPercent { get; init; }
    }

    /// <summary>Reads items from a text such as kind:id:amount;kind:id:amount. Incomplete ones are skipped.</summary>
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

    // ---------- not in use: the texts of the lists above

    public string PrimaryItems { get; } = Text(row, "@PrimaryItems");
    public string AffilateItems { get; } = Text(row, "@AffilateItems");
    public string RandomItems { get; } = Text(row, "@RandomItem");
}
