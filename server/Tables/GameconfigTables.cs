using Common;

namespace Server;

// The rows of tables in content/tables/gameconfig. Comments in the .xml files there explain the less obvious columns.

/// <summary>The game's constants.</summary>
[Table("GameConfig")]
public sealed class GameConfig : PlainRow
{
    public string Value => this["Value"];
}
