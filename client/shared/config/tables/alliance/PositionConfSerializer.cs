using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The offices in an alliance, with the rights that each always or never has.</summary>
public sealed class PositionConfSerializer : Serializer<PositionConfInfo>, ITableFile
{
    public static string FileName => "PositionConf";

    Dictionary<int, PositionConfInfo>? byPositionID;

    public PositionConfInfo? GetPositionConfInfoByID(int positionID) =>
        mArrays.FindLast(ref byPositionID, positionID, static row => row.PositionID);
}

[MemoryPackable]
public sealed partial class PositionConfInfo
{
    public int ID { get; set; }
    public int PositionID { get; set; }
    public int ColorLv { get; set; }

    /// <summary>The rights that the office always has.</summary>
    public List<int> d { get; set; } = [];

    /// <summary>The rights that the office never has.</summary>
    public List<int> e { get; set; } = [];

    public int IdentityDemand { get; set; }
    public string Desc { get; set; } = "";
    public bool Show { get; set; }
    public string Pic { get; set; } = "";
    public Vector2 PicPos { get; set; }
    public Vector2 NamePos { get; set; }
}
