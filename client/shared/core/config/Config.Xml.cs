namespace Ordovan.Launch.Utils;

// Helpers for XML documents. The updater uses Parse for its lists of files, too.
public static partial class Config
{
    static readonly XMLParser parser = new();

    /// <summary>
    /// Parses a document from the web. Anything before its first "&lt;", such as a byte-order mark, is skipped.
    /// </summary>
    internal static XMLNode Parse(string text)
    {
        var start = text.IndexOf('<');
        if (start < 0)
            throw new FormatException("no XML document");
        return parser.Parse(text[start..].Trim());
    }

    static IEnumerable<XMLNode> Nodes(XMLNode? parent, string path)
    {
        if (parent?.GetNodeList(path) is not { } list)
            yield break;
        foreach (XMLNode? node in list)
            if (node is not null)
                yield return node;
    }

    static string Attribute(XMLNode node, string name) => node.GetValue("@" + name) ?? "";
}
