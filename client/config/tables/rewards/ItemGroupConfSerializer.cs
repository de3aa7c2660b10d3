/*
 * Holds the rows of the ItemGroupConf table and finds one by its group.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

public sealed class ItemGroupConfSerializer : Serializer<ItemGroupConfInfo>, ITableFile
{
    public static string FileName => "ItemGroupConf";

    Dictionary<int, ItemGroupConfInfo>? byItemGroupID;

    /// <summary>
    /// The field goes in by reference so that the index can be kept there; its key is ItemGroupID,
    /// not ID.
    /// </summary>
    public ItemGroupConfInfo? GetByItemGroupID(int itemGroupID) => mArrays.Find(ref byItemGroupID, itemGroupID, static row => row.ItemGroupID);
}

[MemoryPackable]
public sealed partial class ItemGroupConfInfo
{
    public int ID { get; set; }
    public int ItemGroupID { get; set; }
    public string PrimaryItems { get; set; } = "";
    public string AffilateItems { get; set; } = "";
}
