namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The damage that an alliance's catapult does to city walls, by its level.</summary>
public sealed class DCatapultSer : XmlSerializer<DCatapultInfo>, ITableFile
{
    public static string FileName => "Catapult";

    Dictionary<int, DCatapultInfo>? byID;

    protected override DCatapultInfo Read(XMLNode row) => new(row);

    public DCatapultInfo? GetInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

public sealed class DCatapultInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int Harm { get; } = Int(row, "@Harm");
}
