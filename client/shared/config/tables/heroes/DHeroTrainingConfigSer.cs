namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The price in silver of each further hero training after the free ones of the day.</summary>
public sealed class DHeroTrainingConfigSer : XmlSerializer<DHeroTrainingConfigInfo>, ITableFile
{
    public static string FileName => GetXMLName("HeroTrainingConfig");

    protected override DHeroTrainingConfigInfo Read(XMLNode row) => new(row);

    public DHeroTrainingConfigInfo? GetByTimes(int times) =>
        mArrays.First(times, static (row, key) => row.Times == key);

    // ---------- not in use

    public DHeroTrainingConfigInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DHeroTrainingConfigInfo? GetByCostSilver(int costsilver) =>
        mArrays.First(costsilver, static (row, key) => row.CostSilver == key);
}

/// <summary>The price of one further hero training on the same day.</summary>
public sealed class DHeroTrainingConfigInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>
    /// The number of the training within a day, such as 9 for the ninth. Trainings of heroes far below the highest
    /// level of the era aren't counted.
    /// </summary>
    public int Times { get; } = Int(row, "@Times");

    /// <summary>
    /// The price of this training in silver. Heroes far below the highest level of the era don't pay it.
    /// </summary>
    public int CostSilver { get; } = Int(row, "@CostSilver");
}
