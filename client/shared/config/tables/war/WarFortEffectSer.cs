namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The effects that an alliance can start in a war fort for the armies stationed there.</summary>
public sealed class WarFortEffectSer : XmlSerializer<WarFortEffectInfo>, ITableFile
{
    public static string FileName => "WarFortEffect";

    protected override WarFortEffectInfo Read(XMLNode row) => new(row);

    public WarFortEffectInfo[]? GetData() => mArrays;

    // ---------- not in use

    Dictionary<int, WarFortEffectInfo>? byEffectID;

    public WarFortEffectInfo? GetEffect(int effectID) =>
        mArrays.Find(ref byEffectID, effectID, static row => row.EffectID);
}

/// <summary>An effect of a war fort, which helps the attacks of the armies stationed there.</summary>
public sealed class WarFortEffectInfo(XMLNode row) : WarEffect(row);
