namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The heroes that portrait pieces can turn into.</summary>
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

public sealed class DHeroCardFragmentInfo(XMLNode row) : DInfoBase
{
    public string FragmentID { get; } = Text(row, "@FragmentID");
    public int Count { get; } = Int(row, "@Count");
    public string SkillCardID { get; } = Text(row, "@SkillCardID");
    public GroupInfo[] Arrays { get; } = Children(row, "Group", group => new GroupInfo(group));

    public List<ItemInfo>? GetAllItemInfosByGroupID(string groupID) =>
        Arrays.FirstOrDefault(group => group.GroupID == groupID) is { } group ? [.. group.Arrays] : null;

    public sealed class GroupInfo(XMLNode row) : DInfoBase
    {
        public string GroupID { get; } = Text(row, "@GroupID");
        public string desc { get; } = Text(row, "@desc");
        public ItemInfo[] Arrays { get; } = Children(row, "Item", item => new ItemInfo(item));
    }

    public sealed class ItemInfo(XMLNode row) : DInfoBase
    {
        public string ID { get; } = Text(row, "@ID");
        public int Weight { get; } = Int(row, "@Weight");
    }

    // ---------- not in use

    public List<ItemInfo> GetAllItemInfos() => [.. Arrays.SelectMany(group => group.Arrays)];
}
