using Common;

namespace Server;

// The rows of tables in content/tables/battles. Comments in the .xml files there explain the less obvious columns.

/// <summary>The look of a battlefield, by terrain.</summary>
[Table("BattleTerrainType")]
public sealed class BattleTerrainTypeConfig : PlainRow;
