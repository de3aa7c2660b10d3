using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The usual offices in alliances, with the rights that each always or never has.</summary>
public sealed class PositionConfSerializer : Serializer<PositionConfInfo>, ITableFile
{
    public static string FileName => "PositionConf";

    Dictionary<int, PositionConfInfo>? byPositionID;

    public PositionConfInfo? GetPositionConfInfoByID(int positionID) =>
        mArrays.FindLast(ref byPositionID, positionID, static row => row.PositionID);
}

/// <summary>An office in an alliance, such as leader.</summary>
[MemoryPackable]
public sealed partial class PositionConfInfo
{
    public int ID { get; set; }

    /// <summary>The id of the office; 0 for members without one.</summary>
    public int PositionID { get; set; }

    /// <summary>The rank of the office. Lower numbers are higher ranks.</summary>
    public int ColorLv { get; set; }

    /// <summary>The rights that the office always has.</summary>
    public List<int> d { get; set; } = [];

    /// <summary>The rights that the office never has.</summary>
    public List<int> e { get; set; } = [];

    /// <summary>
    /// Returns the rights that the alliance can't change, because the office always or never has them.
    /// </summary>
    public int GetFixedRights() => OfficeRights.Bits(d.Concat(e));

    /// <summary>Not in use: the table has no such column.</summary>
    public int IdentityDemand { get; set; }

    /// <summary>The text key of the office's name.</summary>
    public string Desc { get; set; } = "";

    /// <summary>Whether the holder of the office can appear among the portraits in the alliance's window.</summary>
    public bool Show { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string Pic { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public Vector2 PicPos { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public Vector2 NamePos { get; set; }
}
