namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The effects that an alliance can start at a war beacon for all defenders of the surrounding land.</summary>
public sealed class WarWarnEffectSer : XmlSerializer<WarWarnEffect>, ITableFile
{
    public static string FileName => "WarWarnEffect";

    Dictionary<int, WarWarnEffect>? byEffectID;

    protected override WarWarnEffect Read(XMLNode row) => new(row);

    public WarWarnEffect? GetEffect(int effectID) => mArrays.Find(ref byEffectID, effectID, static row => row.EffectID);

    public WarWarnEffect[]? GetData() => mArrays;
}

/// <summary>An effect that an alliance can start at a war beacon.</summary>
public sealed class WarWarnEffect(XMLNode row) : DInfoBase
{
    public int EffectID { get; } = Int(row, "@EffectID");
    public string Name { get; } = Text(row, "@Name");
    public string Desc { get; } = Text(row, "@Desc");

    /// <summary>The level that the beacon needs for the effect.</summary>
    public int LimitLevel { get; } = Int(row, "@LimitLevel");

    /// <summary>The duration of the effect in seconds.</summary>
    public string EffectTime { get; } = Text(row, "@EffectTime");

    /// <summary>The seconds until the beacon can start another effect.</summary>
    public string CDTime { get; } = Text(row, "@CDTime");

    /// <summary>The price of the effect in alliance orders.</summary>
    public int Consume { get; } = Int(row, "@Consume");

    /// <summary>The defence bonus of the effect in percent.</summary>
    public int Params { get; } = Int(row, "@Params");
}
