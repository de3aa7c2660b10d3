using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The names of the identities that alliance members can have.</summary>
public sealed class IdentityConfSerializer : Serializer<IdentityConfInfo>, ITableFile
{
    public static string FileName => "IdentityConf";
}

/// <summary>Not in use: the name of one rank in an alliance.</summary>
[MemoryPackable]
public sealed partial class IdentityConfInfo
{
    public int ID { get; set; }

    /// <summary>Not in use: the number of the rank, from 0.</summary>
    public int IdentityID { get; set; }

    /// <summary>Not in use: the text key of the rank's name.</summary>
    public string Desc { get; set; } = "";
}
