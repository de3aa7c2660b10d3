namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The values to which a master's training raises a hero, by era.</summary>
public sealed class DHeroSTrainSer : XmlSerializer<DHeroSTrainInfo>, ITableFile
{
    public static string FileName => "HeroTrain";

    Dictionary<int, DHeroSTrainInfo>? byEra;

    protected override DHeroSTrainInfo Read(XMLNode row) => new(row);

    public DHeroSTrainInfo? GetHeroTrain(int era) => mArrays.Find(ref byEra, era, static row => row.Era);
}

public sealed class DHeroSTrainInfo(XMLNode row) : DInfoBase
{
    public int Era { get; } = Int(row, "@Era");
    public int Level { get; } = Int(row, "@Level");
    public int ResProp { get; } = Int(row, "@ResProp");
    public int SoldierLevel { get; } = Int(row, "@SoldierLevel");
    public string ConsumeItem { get; } = Text(row, "@ConsumeItem");
    public int EvolveFlag { get; } = Int(row, "@EvolveFlag");
}
