namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The values to which a master's training raises a hero, by era.</summary>
public sealed class DHeroSTrainSer : XmlSerializer<DHeroSTrainInfo>, ITableFile
{
    public static string FileName => "HeroTrain";

    Dictionary<int, DHeroSTrainInfo>? byEra;

    protected override DHeroSTrainInfo Read(XMLNode row) => new(row);

    public DHeroSTrainInfo? GetHeroTrain(int era) => mArrays.Find(ref byEra, era, static row => row.Era);
}

/// <summary>The values to which a master's training raises a hero in an era.</summary>
public sealed class DHeroSTrainInfo(XMLNode row) : DInfoBase
{
    public int Era { get; } = Int(row, "@Era");

    /// <summary>The level to which the training raises heroes.</summary>
    public int Level { get; } = Int(row, "@Level");

    /// <summary>
    /// The learned attack, defence and building to which the training raises heroes. Higher values stay.
    /// </summary>
    public int ResProp { get; } = Int(row, "@ResProp");

    /// <summary>The level to which the training raises the hero's soldiers.</summary>
    public int SoldierLevel { get; } = Int(row, "@SoldierLevel");

    /// <summary>The item that a training costs.</summary>
    public string ConsumeItem { get; } = Text(row, "@ConsumeItem");

    /// <summary>1 if the training also promotes the hero's soldiers.</summary>
    public int EvolveFlag { get; } = Int(row, "@EvolveFlag");
}
