using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The descriptions of items, and how they can be used.</summary>
public sealed class DItemPropInfoSer : XmlSerializer<DItemPropInfo>, ITableFile
{
    public static string FileName => "ItemPropConfig";

    Dictionary<string, DItemPropInfo>? byID;

    protected override DItemPropInfo Read(XMLNode row) => new(row);

    public DItemPropInfo? GetItemConfigInfo(string? strConfigID) =>
        mArrays.Find(ref byID, strConfigID, static row => row.ID);

    public DItemPropInfo[]? GetItemList() => mArrays;

    // ---------- not in use

    public bool GetItemConfigInfo(string? strConfigID, [NotNullWhen(true)] out DItemPropInfo? itemConfig) =>
        (itemConfig = GetItemConfigInfo(strConfigID)) != null;
}

/// <summary>The description of an item, and how it can be used.</summary>
public sealed class DItemPropInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public string Desc { get; } = Text(row, "@Desc");

    /// <summary>0 if the item can't be used, 1 if one at a time, 2 if many at once.</summary>
    public int UsingType { get; } = Int(row, "@UsingType");

    /// <summary>
    /// 1 if the market offers, after a purchase, to take the player to the place where the item is used.
    /// </summary>
    public int ObtainType { get; } = Int(row, "@ObtainType");

    // ---------- not in use

    /// <summary>The same as UsingType.</summary>
    public int UseOne => UsingType;
}
