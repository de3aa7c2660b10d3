using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Additional effects of upgrades, such as talent points for a new star.</summary>
public sealed class PropAffectSerializer : Serializer<PropAffectInfo>, ITableFile
{
    public static string FileName => "PropAffect";

    Dictionary<(int Type, int AffectValue), PropAffectInfo>? byTypeAffectValue;

    /// <summary>Returns the additional effect of an upgrade, or null.</summary>
    /// <param name="affectValue">The number of stars that the hero has reached.</param>
    public PropAffectInfo? GetPropAffectTypeType(int type, int affectValue) =>
        mArrays.Find(ref byTypeAffectValue, (type, affectValue), static row => (row.Type, row.AffectValue));
}

/// <summary>An additional effect of an upgrade.</summary>
[MemoryPackable]
public sealed partial class PropAffectInfo
{
    public int ID { get; set; }

    /// <summary>The kind of upgrade. There is only type 2, a new star of a hero.</summary>
    public int Type { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string Script { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string PropAffect { get; set; } = "";

    /// <summary>The number of stars that the hero has reached.</summary>
    public int AffectValue { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int OutputAffectType { get; set; }

    /// <summary>The talent points that the hero gets: a row of the table HeroPoint.</summary>
    public int Output { get; set; }
}
