using Common;

namespace Server;

// The rows of tables in content/tables/buffs. Comments in the .xml files there explain the less obvious columns.

/// <summary>The buffs of players, cities and heroes.</summary>
[Table("Buffer")]
public sealed class BufferConfig : PlainRow
{
    public string BuffID => this["BuffID"];

    /// <summary>The effects of the buff, by their ids in "EffectType".</summary>
    public string EffectID => this["EffectID"];
}

/// <summary>Sets of bonuses, for example from buffs, technologies, ranks and levels.</summary>
[Table("CityPropPack")]
public sealed class CityPropPackConfig : PlainRow
{
    public IEnumerable<(string Name, double Value)> PropList => Bonuses("PropList");
}

/// <summary>The buff of each climate, for example for cities there and for the speed of marches.</summary>
[Table("ClimateBuff")]
public sealed class ClimateBuffConfig : PlainRow
{
    public string BuffID => this["BuffID"];
    public Climate Climate => (Climate)Int("Climate");
}

/// <summary>The effects of buffs.</summary>
[Table("EffectType")]
public sealed class EffectTypeConfig : PlainRow
{
    /// <summary>The bonuses of the effect, by their id in "CityPropPack".</summary>
    public string Packages => this["Packages"];
}

/// <summary>The buff of each kind of ground, for example for cities there and for the speed of marches.</summary>
[Table("TerrainBuff")]
public sealed class TerrainBuffConfig : PlainRow
{
    public string BuffID => this["BuffID"];
    public Ground Terrain => (Ground)Int("Terrain");
}
