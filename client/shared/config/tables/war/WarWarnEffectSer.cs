namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The effects that an alliance can start at a beacon for all defenders of the surrounding land.</summary>
public sealed class WarWarnEffectSer : XmlSerializer<WarWarnEffect>, ITableFile
{
    public static string FileName => "WarWarnEffect";

    protected override WarWarnEffect Read(XMLNode row) => new(row);

    public WarWarnEffect[]? GetData() => mArrays;

    // ---------- not in use

    Dictionary<int, WarWarnEffect>? byEffectID;

    public WarWarnEffect? GetEffect(int effectID) => mArrays.Find(ref byEffectID, effectID, static row => row.EffectID);
}

/// <summary>An effect of a beacon, which helps all defenders of the surrounding land.</summary>
public sealed class WarWarnEffect(XMLNode row) : WarEffect(row);
