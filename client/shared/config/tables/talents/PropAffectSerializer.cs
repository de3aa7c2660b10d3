using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Additional effects of upgrades, such as talent points for a new star.</summary>
public sealed class PropAffectSerializer : Serializer<PropAffectInfo>, ITableFile
{
    public static string FileName => "PropAffect";

    Dictionary<(int Type, int AffectValue), PropAffectInfo>? byTypeAffectValue;

    public PropAffectInfo? GetPropAffectTypeType(int type, int affectValue) =>
        mArrays.Find(ref byTypeAffectValue, (type, affectValue), static row => (row.Type, row.AffectValue));
}

[MemoryPackable]
public sealed partial class PropAffectInfo
{
    public int ID { get; set; }
    public int Type { get; set; }
    public string Script { get; set; } = "";
    public string PropAffect { get; set; } = "";
    public int AffectValue { get; set; }
    public int OutputAffectType { get; set; }
    public int Output { get; set; }
}
