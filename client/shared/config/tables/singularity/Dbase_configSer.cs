namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The singularities on the world map by kind and level.</summary>
public sealed partial class Dbase_configSer : XmlSerializer<Dbase_configInfo>, ITableFile
{
    public static string FileName => GetXMLName("base_config");

    Dictionary<(int Type, int Level), Dbase_configInfo>? byTypeLevel;

    protected override Dbase_configInfo Read(XMLNode row) => new(row);

    /// <summary>The kinds of singularities in the table, each once.</summary>
    public IEnumerable<int> Kinds => (mArrays ?? []).Select(static row => row.Type).Distinct();

    public Dbase_configInfo? GetByType(int type, int level) =>
        mArrays.Find(ref byTypeLevel, (type, level), static row => (row.Type, row.Level));
}

/// <summary>One kind of singularity at one level.</summary>
public sealed class Dbase_configInfo(XMLNode row) : DInfoBase
{
    public int Id { get; } = Int(row, "@Id");

    /// <summary>The kind of singularity.</summary>
    public int Type { get; } = Int(row, "@Type");
    public int Level { get; } = Int(row, "@Level");

    /// <summary>The politics that an explorer needs.</summary>
    public int Policy { get; } = Int(row, "@Policy");

    /// <summary>The ids of the skills that an explorer needs.</summary>
    public List<int> Skills { get; } = ParseInt32List(Text(row, "@Skills"), ',');

    /// <summary>The level that the explorer needs in these skills.</summary>
    public int SkillLevel { get; } = Int(row, "@SkillLevel");

    /// <summary>The drop group with the yield of the singularity. Everybody who took part gets a share.</summary>
    public int Drop { get; } = Int(row, "@Drop");

    /// <summary>The points after which the singularity is fully explored.</summary>
    public int TotalValue { get; } = Int(row, "@TotalValue");

    /// <summary>The text key of the singularity's name.</summary>
    public string NickNameID { get; } = Text(row, "@NickNameID");

    // ---------- not in use

    /// <summary>How many armies can explore the singularity at the same time.</summary>
    public int TotalPeople { get; } = Int(row, "@TotalPeople");

    // ---------- not in use: the table has no such columns

    public int Stamina { get; } = Int(row, "@Stamina");
    public int BindingId { get; } = Int(row, "@BindingId");
    public int SpecialDrop { get; } = Int(row, "@SpecialDrop");
    public string BigNickNameID { get; } = Text(row, "@BigNickNameID");
}
