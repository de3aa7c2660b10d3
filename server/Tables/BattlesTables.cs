using Common;

namespace Server;

// The rows of tables in content/tables/battles. The .xml files there explain the columns.

/// <summary>The look of a battlefield, by terrain.</summary>
[Table("BattleTerrainType")]
public sealed class BattleTerrainTypeConfig : PlainRow;
