namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The cards that fragments can turn into.</summary>
public sealed class DHeroCardFragmentSer : XmlSerializer<DHeroCardFragmentInfo>, ITableFile
{
    public static string FileName => GetXMLName("HeroCardFragment");

    protected override DHeroCardFragmentInfo Read(XMLNode row) => new(row);

    public DHeroCardFragmentInfo? GetByFragmentID(string fragmentid) =>
        mArrays.First(fragmentid, static (row, key) => row.FragmentID == key);

    // ---------- not in use

    public DHeroCardFragmentInfo? GetBySkillCardID(string skillcardid) =>
        mArrays.First(skillcardid, static (row, key) => row.SkillCardID == key);

    public DHeroCardFragmentInfo? GetByCount(int count) => mArrays.First(count, static (row, key) => row.Count == key);
}

/// <summary>The cards that one kind of fragments can turn into.</summary>
public sealed class DHeroCardFragmentInfo(XMLNode row) : DInfoBase
{
    /// <summary>The id of the fragments.</summary>
    public string FragmentID { get; } = Text(row, "@FragmentID");

    /// <summary>The groups of cards. A later group counts if the player has no use for the earlier ones.</summary>
    public GroupInfo[] Arrays { get; } = Children(row, "Group", group => new GroupInfo(group));

    public List<ItemInfo>? GetAllItemInfosByGroupID(string groupID) =>
        Arrays.FirstOrDefault(group => group.GroupID == groupID) is { } group ? [.. group.Arrays] : null;

    public sealed class GroupInfo(XMLNode row) : DInfoBase
    {
        /// <summary>The number of the group, from 1.</summary>
        public string GroupID { get; } = Text(row, "@GroupID");

        /// <summary>The cards of the group. The fragments turn into one of them.</summary>
        public ItemInfo[] Arrays { get; } = Children(row, "Item", item => new ItemInfo(item));

        // ---------- not in use: the table has no such columns

        public string desc { get; } = Text(row, "@desc");
    }

    public sealed class ItemInfo(XMLNode row) : DInfoBase
    {
        /// <summary>The card's id.</summary>
        public string ID { get; } = Text(row, "@ID");

        /// <summary>How likely the card is, relative to others of the group.</summary>
        public int Weight { get; } = Int(row, "@Weight");
    }

    // ---------- not in use

    public List<ItemInfo> GetAllItemInfos() => [.. Arrays.SelectMany(group => group.Arrays)];

    // ---------- not in use: the table has no such columns

    public int Count { get; } = Int(row, "@Count");
    public string SkillCardID { get; } = Text(row, "@SkillCardID");
}
