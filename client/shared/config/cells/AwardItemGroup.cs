using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>One part of a reward, such as an item or a currency, with its amount.</summary>
[MemoryPackable]
public sealed partial class ItemInfo
{
    /// <summary>The id of what the player gets, such as an item or a buff.</summary>
    public string? ItemID { get; set; }

    /// <summary>The amount. For buffs, it is the duration in hours.</summary>
    public int Count { get; set; }

    [MemoryPackConstructor]
    public ItemInfo() { }

    public ItemInfo(string? text)
    {
        var parts = text?.Split(':') ?? [];
        if (parts.Length >= 2)
        {
            ItemID = parts[0];
            Count = Tolerant.Int(parts[1]);
        }
        else if (!string.IsNullOrEmpty(text))
            Tolerant.Unreadable?.Invoke(text);
    }
}

/// <summary>The rewards of one kind, such as items or currencies, written as id:count,id:count.</summary>
[MemoryPackable]
public sealed partial class AwardItemGroup
{
    /// <summary>The kind of these rewards, such as Item or Capital.</summary>
    public string GroupName { get; set; } = "";
    public List<ItemInfo> List { get; set; } = [];

    [MemoryPackConstructor]
    public AwardItemGroup() { }

    public AwardItemGroup(string strGroupName, string? strItemList)
    {
        GroupName = strGroupName;
        SetItem(strItemList);
    }

    /// <summary>Replaces the list with the rewards in a text such as id:count,id:count.</summary>
    public void SetItem(string? table)
    {
        List.Clear();
        foreach (var piece in table?.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? [])
            List.Add(new(piece));
    }

    // ---------- not in use

    public bool HasItem() => List.Count > 0;
}
