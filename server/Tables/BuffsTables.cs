using Common;

namespace Server;

// The rows of tables in content/tables/buffs. The .xml files there explain the columns.

[Table("Buffer")]
public sealed class BufferConfig : PlainRow
{
    public string BuffID => this["BuffID"];
    public string EffectID => this["EffectID"];
}

[Table("CityPropPack")]
public sealed class CityPropPackConfig : PlainRow
{
    public IEnumerable<(string Name, double Value)> PropList => Bonuses("PropList");
}

[Table("ClimateBuff")]
public sealed class ClimateBuffConfig : PlainRow
{
    public string BuffID => this["BuffID"];
    public Climate Climate => (Climate)Int("Climate");
}

[Table("EffectType")]
public sealed class EffectTypeConfig : PlainRow
{
    public string Packages => this["Packages"];
}

[Table("TerrainBuff")]
public sealed class TerrainBuffConfig : PlainRow
{
    public string BuffID => this["BuffID"];
    public Ground Terrain => (Ground)Int("Terrain");
}
