using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The names of the identities that alliance members can have.</summary>
public sealed class IdentityConfSerializer : Serializer<IdentityConfInfo>, ITableFile
{
    public static string FileName => "IdentityConf";
}

[MemoryPackable]
public sealed partial class IdentityConfInfo
{
    public int ID { get; set; }
    public int IdentityID { get; set; }
    public string Desc { get; set; } = "";
}
