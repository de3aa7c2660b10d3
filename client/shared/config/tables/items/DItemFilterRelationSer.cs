namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The tabs of the bag and the item types that each tab shows.</summary>
public sealed class DItemFilterRelationSer : XmlSerializer<DItemFilterRelationInfo>, ITableFile
{
    public static string FileName => GetXMLName("ItemFilterRelation");

    /// <summary>The number of the tab with all items.</summary>
    public const int AllItems = 100;

    const int OtherItems = 101;
    List<int>? FilterTypeList;

    protected override DItemFilterRelationInfo Read(XMLNode row) => new(row);

    /// <summary>
    /// Returns the numbers of all tabs. The first one is for all items, the last one for those without a tab of their
    /// own.
    /// </summary>
    public List<int>? GetFilterTypeArr() =>
        mArrays == null
            ? null
            : FilterTypeList ??= [
                AllItems,
                .. mArrays.Select(row => row.FilterID).Where(id => id != 0).Distinct(),
                OtherItems,
            ];

    /// <summary>Returns the number of the tab for items of this type.</summary>
    public int GetFilterId(int itemType) =>
        mArrays.First(itemType, static (row, type) => row.ItemTypeRelation.Contains(type))?.FilterID ?? OtherItems;

    public string GetFilterName(int filterID) => GetByFilterID(filterID)?.Name ?? "FilterType" + filterID;

    public DItemFilterRelationInfo? GetByFilterID(int filterid) =>
        mArrays.First(filterid, static (row, key) => row.FilterID == key);

    // ---------- not in use

    public DItemFilterRelationInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);
}

/// <summary>A tab of the bag.</summary>
public sealed class DItemFilterRelationInfo(XMLNode row) : DInfoBase
{
    /// <summary>The number of the tab.</summary>
    public int FilterID { get; } = Int(row, "@FilterID");
    public string Name { get; } = Text(row, "@Name");

    /// <summary>The item types that the tab shows, as in Card_Type.</summary>
    public List<int> ItemTypeRelation { get; } = ParseInt32List(Text(row, "@ItemTypeRelation"), ',');
}
