namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The effects that an alliance can start in a war fort for the armies stationed there.</summary>
public sealed class WarFortEffectSer : XmlSerializer<WarFortEffectInfo>, ITableFile
{
    public static string FileName => "WarFortEffect";

    Dictionary<int, WarFortEffectInfo>? byEffectID;

    protected override WarFortEffectInfo Read(XMLNode row) => new(row);

    public WarFortEffectInfo? GetEffect(int effectID) =>
        mArrays.Find(ref byEffectID, effectID, static row => row.EffectID);

    public WarFortEffectInfo[]? GetData() => mArrays;
}

/// <summary>An effect that an alliance can start in a war fort.</summary>
public sealed class WarFortEffectInfo(XMLNode row) : DInfoBase
{
    public int EffectID { get; } = Int(row, "@EffectID");
    public string Name { get; } = Text(row, "@Name");
    public string Desc { get; } = Text(row, "@Desc");

    /// <summary>The level that the fort needs for the effect.</summary>
    public int LimitLevel { get; } = Int(row, "@LimitLevel");

    /// <summary>The duration of the effect in seconds.</summary>
    public string EffectTime { get; } = Text(row, "@EffectTime");

    /// <summary>The seconds until the fort can start another effect.</summary>
    public string CDTime { get; } = Text(row, "@CDTime");

    /// <summary>The price of the effect in alliance orders.</summary>
    public int Consume { get; } = Int(row, "@Consume");

    /// <summary>The attack bonus of the effect in percent.</summary>
    public int Params { get; } = Int(row, "@Params");
}
