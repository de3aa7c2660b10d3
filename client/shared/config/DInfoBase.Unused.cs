namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public abstract partial class DInfoBase
{
    // The parsers below keep empty pieces (except for vectors), so an empty text gives a list with one default value.
    protected static List<long> ParseInt64List(string? strl, char split) =>
        ParseAll(strl, split, piece => Tolerant.Long(piece));

    protected static List<float> ParseFloatList(string? strl, char split) =>
        ParseAll(strl, split, piece => Tolerant.Float(piece));

    protected static List<double> ParseDoubleList(string? strl, char split) =>
        ParseAll(strl, split, piece => Tolerant.Double(piece));

    protected static List<bool> ParseBoolList(string? strl, char split) =>
        ParseAll(strl, split, piece => Tolerant.Bool(piece));

    protected static List<byte> ParseByteList(string? strl, char split) =>
        ParseAll(strl, split, piece => Tolerant.Byte(piece));

    protected static List<Vector2> ParseVector2List(string? strl, char split) =>
        ParseFilled(strl, split, piece => Tolerant.Vector2(piece));

    protected static List<Vector3> ParseVector3List(string? strl, char split) =>
        ParseFilled(strl, split, piece => Tolerant.Vector3(piece));

    static List<T> ParseFilled<T>(string? text, char split, Func<string, T> read) =>
        [.. Pieces(text, split).Where(piece => piece.Length > 0).Select(read)];
}
