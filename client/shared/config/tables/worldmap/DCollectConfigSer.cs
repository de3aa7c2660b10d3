namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The work that armies can do on the map, such as gathering or training, with its duration.</summary>
public sealed partial class DCollectConfigSer : XmlSerializer<DCollectConfigInfo>, ITableFile
{
    public static string FileName => GetXMLName("CollectConfig");

    protected override DCollectConfigInfo Read(XMLNode row) => new(row);

    /// <summary>The kinds of work that armies can do on the map.</summary>
    public enum Type
    {
        /// <summary>The army gathers resources on a field of the player.</summary>
        Collect = 1,

        /// <summary>The army searches a place for a reward.</summary>
        Search = 2,

        /// <summary>The army trains, so that its heroes gain experience.</summary>
        Train = 3,

        /// <summary>The army salvages a reward from the water.</summary>
        Savalge = 4,
    }

    public DCollectConfigInfo? GetByType(int type) => mArrays.First(type, static (row, key) => row.Type == key);
}

/// <summary>A kind of work that armies can do on the map.</summary>
public sealed class DCollectConfigInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The kind of work, as in the enum Type.</summary>
    public int Type { get; } = Int(row, "@Type");

    /// <summary>How often a player can do the work per day. Training has no such limit.</summary>
    public int MaxCount { get; } = Int(row, "@MaxCount");

    /// <summary>The duration in seconds. For training, it is that of one round.</summary>
    public int TimeCost { get; } = Int(row, "@TimeCost");

    /// <summary>
    /// For each era, the experience that each hero gains in one round of training on the weakest land, without the
    /// bonus for the number of soldiers.
    /// </summary>
    public List<int> ExpBase { get; } = ParseInt32List(Text(row, "@ExpBase"), ',');

    /// <summary>The additional experience in one round of training for each further level of the land.</summary>
    public int ExpAdd { get; } = Int(row, "@ExpAdd");

    /// <summary>The number of soldiers in an army that doubles what it gains from the work.</summary>
    public int ResSoldierFactor { get; } = Int(row, "@ResSoldierFactor");

    /// <summary>The reward for the work: its id in the table Reward.</summary>
    public int RewardID { get; } = Int(row, "@RewardID");

    // ---------- not in use

    /// <summary>The least amount that an army gathers, as a multiple of the field's hourly yield.</summary>
    public float ResMul { get; } = Float(row, "@ResMul");

    // ---------- not in use: the table has no such columns

    public string MainID { get; } = Text(row, "@MainID");
}
