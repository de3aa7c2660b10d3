using System.Xml;
using System.Xml.Linq;

namespace Common;

/// <summary>The file that says what is sold for money. Client and server read the same.</summary>
public static class ShopList
{
    /// <summary>Where the content has it.</summary>
    public const string Packed = "Config/Xml/shop_item_full.xml";
    /// <summary>Its parts: what is sold for money; the mall's goods for the game's own; gifts by rank; the names of the mall's buttons.</summary>
    public const string Products = "Pay_rule", Mall = "Shop_Item", Gifts = "Shop_Item_Package", Buttons = "ShopBtnName";

    /// <summary>1 in the game's settings opens the shop, where there is something to sell.</summary>
    public const string Setting = "OpenPayPanel";

    /// <summary>The function that a server switches off to sell nothing.</summary>
    public const int Switch = 17;

    public static bool Sells(string setting, int products) => setting == "1" && products > 0;

    /// <summary>A list that says nothing of the general store leaves it as it is.</summary>
    public static string Completed(string list, string usual)
    {
        // Another file may stand before or behind it.
        if (list.IndexOf("<?xml", StringComparison.Ordinal) is >= 0 and var start) list = list.Remove(start, list.IndexOf("?>", StringComparison.Ordinal) + 2 - start);
        return list == usual || Read(list, Mall).Count > 0 ? list : list + usual;
    }

    /// <summary>The attributes of each row of a part, in their order. Throws an <see cref="XmlException"/> when the text is no such file.</summary>
    public static List<IReadOnlyDictionary<string, string>> Read(string text, string part = Products)
    {
        var start = text.IndexOf('<');
        if (start < 0) return [];
        // The file may have several roots beside each other.
        using var reader = XmlReader.Create(new StringReader(text[start..]),
            new() { ConformanceLevel = ConformanceLevel.Fragment, DtdProcessing = DtdProcessing.Prohibit });
        var found = new List<IReadOnlyDictionary<string, string>>();
        reader.MoveToContent();
        while (!reader.EOF)
            if (reader.NodeType != XmlNodeType.Element) reader.Read();
            else if (XNode.ReadFrom(reader) is XElement root)
                foreach (var row in root.Elements(part).Elements("Property"))
                    found.Add(row.Attributes().ToDictionary(static attribute => attribute.Name.LocalName, static attribute => attribute.Value));
        return found;
    }
}
