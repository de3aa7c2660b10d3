namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Not in use. The size and position of pictures on the map.</summary>
public sealed class DMapperValueSer : XmlSerializer<DResIdMapperValueInfo>, ITableFile
{
    public static string FileName => "ResIDMapperValue";

    Dictionary<int, DResIdMapperValueInfo>? byID;

    protected override DResIdMapperValueInfo Read(XMLNode row) => new(row);

    public DResIdMapperValueInfo? Get(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>Not in use: the place and size of one picture on the map.</summary>
public sealed class DResIdMapperValueInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public Vector2 OffsetPos { get; } = Vec2(row, "@OffsetPos");
    public Vector2 Size { get; } = Vec2(row, "@Size");

    /// <summary>Not in use: the path of the model to show.</summary>
    public string PrefabPath { get; } = Text(row, "@PrefabPath");
}
