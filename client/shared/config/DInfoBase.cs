namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Base class of the rows of XML tables, with methods that read columns. A missing column reads like an empty one.
/// </summary>
public abstract partial class DInfoBase
{
    protected static string Text(XMLNode row, string column) => row.GetValue(column) ?? "";

    protected static int Int(XMLNode row, string column, int fallback = 0) =>
        Tolerant.Int(row.GetValue(column), fallback);

    protected static long Long(XMLNode row, string column) => Tolerant.Long(row.GetValue(column));

    protected static float Float(XMLNode row, string column, float fallback = 0) =>
        Tolerant.Float(row.GetValue(column), fallback);

    protected static bool Bool(XMLNode row, string column) => Tolerant.Bool(row.GetValue(column));

    protected static Vector2 Vec2(XMLNode row, string column) => Tolerant.Vector2(row.GetValue(column));

    protected static Vector3 Vec3(XMLNode row, string column) => Tolerant.Vector3(row.GetValue(column));

    protected static Color Tint(XMLNode row, string column) => Tolerant.Color(row.GetValue(column));

    /// <summary>Parses numbers between separators. Empty pieces are skipped.</summary>
    protected static List<int> ParseInt32List(string? strl, char split)
    {
        var list = new List<int>();
        foreach (var piece in Pieces(strl, split))
            if (piece.Length > 0)
                list.Add(Tolerant.Int(piece));
        return list;
    }

    /// <summary>Splits a text. Empty pieces stay, so an empty text gives a list with one empty text.</summary>
    protected static List<string> ParseStringList(string? strl, char split) => ParseAll(strl, split, piece => piece);

    /// <summary>Parses value cells between separators. Empty pieces are skipped.</summary>
    protected static List<T> ParseListII<T>(string? strl, char split)
        where T : CustomItemInfo, new()
    {
        var list = new List<T>();
        foreach (var piece in Pieces(strl, split))
            if (GetItemInfo<T>(piece) is { } cell)
                list.Add(cell);
        return list;
    }

    /// <summary>Parses one value cell. Returns null for an empty text.</summary>
    protected static T? GetItemInfo<T>(string? strl)
        where T : CustomItemInfo, new()
    {
        if (string.IsNullOrEmpty(strl))
            return null;
        var cell = new T();
        cell.SetValue(strl);
        return cell;
    }

    /// <summary>
    /// Parses numbers between separators. An empty piece counts as 0, so an empty text gives a list with one 0.
    /// </summary>
    protected static List<int> AllInts(string? strl, char split) => ParseAll(strl, split, piece => Tolerant.Int(piece));

    /// <summary>Reads all child elements with this name.</summary>
    protected static T[] Children<T>(XMLNode row, string name, Func<XMLNode, T> read) =>
        [.. (row.GetNodeList(name) ?? []).Select(read)];

    static List<T> ParseAll<T>(string? text, char split, Func<string, T> read) => [.. Pieces(text, split).Select(read)];

    protected static string[] Pieces(string? text, char split) => text?.Split(split) ?? [];
}
