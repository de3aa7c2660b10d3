using Common;

namespace Server;

// The rows of tables in content/tables/alliance. Comments in the .xml files there explain the less obvious columns.

/// <summary>The abilities of an alliance at each level.</summary>
[Table("LevelConfig")]
public sealed class LevelConfig : PlainRow
{
    /// <summary>The offices that every alliance of this level has, rows of the table "PositionConf".</summary>
    public string[] AvailablePos => List("AvailablePos");

    /// <summary>How many offices of its own the alliance can create.</summary>
    public int CustomPosMax => Int("CustomPosMax");

    /// <summary>The experience that the alliance needs for the level.</summary>
    public long Exp => Long("Exp");

    /// <summary>
    /// How many members the alliance can have. Its rank, such as duchy, can allow additional ones.
    /// </summary>
    public int MemberNum => Int("MemberNum");
}

/// <summary>An office that alliances can have, with its rank and its fixed rights.</summary>
[Table("PositionConf")]
public sealed class PositionConf : PlainRow
{
    /// <summary>The rank of the office. Lower numbers are higher ranks.</summary>
    public int ColorLv => Int("ColorLv");

    /// <summary>The text key of the office's name.</summary>
    public string Desc => this["Desc"];

    /// <summary>The rights that the office always has, whatever the alliance decides.</summary>
    public int AlwaysHas => OfficeRights.Bits(List("d").Select(int.Parse));

    /// <summary>The rights that the office can't have.</summary>
    public int NeverHas => OfficeRights.Bits(List("e").Select(int.Parse));
}
