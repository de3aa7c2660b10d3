namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The damage that an alliance's catapult does to city walls, by its level.</summary>
public sealed class DCatapultSer : XmlSerializer<DCatapultInfo>, ITableFile
{
    public static string FileName => "Catapult";

    Dictionary<int, DCatapultInfo>? byID;

    protected override DCatapultInfo Read(XMLNode row) => new(row);

    public DCatapultInfo? GetInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>One level of a catapult.</summary>
public sealed class DCatapultInfo(XMLNode row) : DInfoBase
{
    /// <summary>The level of the catapult.</summary>
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The damage of a shot to the walls of a city, before the effects of stratagems.</summary>
    public int Harm { get; } = Int(row, "@Harm");
}
