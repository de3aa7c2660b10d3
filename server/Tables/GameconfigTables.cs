using Common;

namespace Server;

// The rows of tables in content/tables/gameconfig. The .xml files there explain the columns.

/// <summary>The game's constants.</summary>
[Table("GameConfig")]
public sealed class GameConfig : PlainRow
{
    public string Value => this["Value"];
}
