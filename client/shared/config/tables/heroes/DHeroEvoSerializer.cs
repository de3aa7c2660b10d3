namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The first evolution of heroes.</summary>
public sealed class DHeroEvoSerializer() : EvolutionTable(DHeroEvoInfo.EvoTypeEnum.Evo1), ITableFile
{
    public static string FileName => "HeroEvolution";
}

/// <summary>The second evolution, for heroes who have already evolved once.</summary>
public sealed class DHeroEvoSerializer2() : EvolutionTable(DHeroEvoInfo.EvoTypeEnum.Evo2), ITableFile
{
    public static string FileName => "HeroEvolution2";
}

/// <summary>A table of evolutions: the card that each hero turns into, and the cost.</summary>
public abstract class EvolutionTable(DHeroEvoInfo.EvoTypeEnum type) : XmlSerializer<DHeroEvoInfo>
{
    Dictionary<string, DHeroEvoInfo>? byHeroID;
    Dictionary<string, DHeroEvoInfo>? byNewHeroID;
    Dictionary<string, DHeroEvoInfo>? byConsumeCardID;

    protected override DHeroEvoInfo Read(XMLNode row) => new(row, type);

    /// <summary>Returns the evolution that turns this hero into another card, or null.</summary>
    public DHeroEvoInfo? GetEvoInfoByHeroID(string? heroID) =>
        mArrays.Find(ref byHeroID, heroID, static row => row.HeroID);

    /// <summary>Returns the evolution that leads to this hero, or null.</summary>
    public DHeroEvoInfo? GetEvoInfoByNewHeroID(string? newheroID) =>
        mArrays.Find(ref byNewHeroID, newheroID, static row => row.NewHeroID);

    /// <summary>Returns the evolution that uses up this card, or null.</summary>
    public DHeroEvoInfo? GetEvoInfoByConsumeID(string? consumeCardID) =>
        mArrays.Find(ref byConsumeCardID, consumeCardID, static row => row.ConsumeCardID);
}

/// <summary>The evolution of a hero card into a new one.</summary>
public sealed class DHeroEvoInfo(XMLNode row, DHeroEvoInfo.EvoTypeEnum type) : DInfoBase
{
    /// <summary>The evolutions that a hero can go through, one after the other.</summary>
    public enum EvoTypeEnum
    {
        /// <summary>The first evolution of a hero.</summary>
        Evo1,

        /// <summary>The second evolution of a hero.</summary>
        Evo2,

        /// <summary>Not in use: the third evolution of a hero.</summary>
        Evo3,
    }

    /// <summary>The hero before the evolution.</summary>
    public string HeroID { get; } = Text(row, "@HeroID");

    /// <summary>The hero after the evolution.</summary>
    public string NewHeroID { get; } = Text(row, "@NewHeroID");

    /// <summary>The card that the evolution uses up.</summary>
    public string ConsumeCardID { get; } = Text(row, "@ConsumeCardID");

    /// <summary>The currency of the evolution's price: 1 for copper, 2 for silver.</summary>
    public int MoneyType { get; } = Int(row, "@MoneyType");

    /// <summary>The price of the evolution, in the currency of MoneyType.</summary>
    public int MoneyNum { get; } = Int(row, "@MoneyNum");

    /// <summary>Whether this is the hero's first or second evolution.</summary>
    public EvoTypeEnum EvoType { get; } = type;
}
