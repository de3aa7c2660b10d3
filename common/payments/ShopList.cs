using System.Xml;
using System.Xml.Linq;

namespace Common;

/// <summary>
/// The file content/shop/shop_item_full.xml. It lists what is sold for real money, and what the mall sells for the
/// game's own currencies. Servers can have another list, which they send to the clients. Beside what its row says, a
/// product can have an effect because of its id (<see cref="PayCards"/>, <see cref="PayOffers"/>) or its shown price
/// (<see cref="RedPackets"/>).
/// </summary>
public static class ShopList
{
    /// <summary>The path of the file in the packed content, without its extension.</summary>
    public const string PackedPath = "Config/Xml/shop_item_full";

    // Sections of the file: products for money, the mall's goods for the game's own currencies, and the names of the
    // mall's tabs.
    public const string Products = "Pay_rule";
    public const string Mall = "Shop_Item";
    public const string MallTabs = "ShopBtnName";

    /// <summary>Not in use: the section with gifts for VIP levels.</summary>
    public const string Gifts = "Shop_Item_Package";

    /// <summary>The game setting that opens the shop if it is 1 and there is something to sell.</summary>
    public const string Setting = "OpenPayPanel";

    /// <summary>Returns whether the setting opens the shop and there is something to sell.</summary>
    public static bool IsOpen(string setting, int products) => setting == "1" && products > 0;

    /// <summary>Returns a store's list, and adds the mall's usual goods if it has none of its own.</summary>
    public static string WithUsualGoods(string list, string usualList)
    {
        // Remove the XML declaration, because it is only valid at the very beginning, and the two lists are joined.
        var start = list.IndexOf("<?xml", StringComparison.Ordinal);
        if (start >= 0)
            list = list.Remove(start, list.IndexOf("?>", StringComparison.Ordinal) + 2 - start);
        return list == usualList || Read(list, Mall).Count > 0 ? list : list + usualList;
    }

    /// <summary>
    /// Returns the attributes of each row of a section, in the file's order. Throws an <see cref="XmlException"/> if
    /// the text is no such file.
    /// </summary>
    public static List<IReadOnlyDictionary<string, string>> Read(string text, string part = Products)
    {
        var start = text.IndexOf('<');
        if (start < 0)
            return [];
        // The file can have several root elements.
        using var reader = XmlReader.Create(
            new StringReader(text[start..]),
            new() { ConformanceLevel = ConformanceLevel.Fragment, DtdProcessing = DtdProcessing.Prohibit }
        );
        var found = new List<IReadOnlyDictionary<string, string>>();
        reader.MoveToContent();
        while (!reader.EOF)
            if (reader.NodeType != XmlNodeType.Element)
                reader.Read();
            else if (XNode.ReadFrom(reader) is XElement root)
                found.AddRange(root.Elements(part).Elements("Property").Select(AttributesOf));
        return found;
    }

    static Dictionary<string, string> AttributesOf(XElement row) =>
        row.Attributes()
            .ToDictionary(static attribute => attribute.Name.LocalName, static attribute => attribute.Value);
}
