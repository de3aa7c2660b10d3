using Common;

namespace Server;

// The rows of tables in content/tables/npcs. Comments in the .xml files there explain the less obvious columns.

/// <summary>The game's guards of cities, by kind and level.</summary>
[Table("city_npc_random")]
public sealed class CityNpcRandomConfig : PlainRow
{
    public int Count => Int("Count");
    public int Level => Int("Level");
    public int Type => Int("Type");
}

/// <summary>The soldiers of heroes in the game's own armies, where they differ from those on the hero's card.</summary>
[Table("CustomPropHero")]
public sealed class CustomPropHeroConfig : PlainRow;

/// <summary>The skills of heroes in the game's own armies, where they differ from those on the hero's card.</summary>
[Table("CustomRecHero")]
public sealed class CustomRecHeroConfig : PlainRow
{
    /// <summary>The skill and its level, with a comma between them. "#" stands for the skill on the card.</summary>
    public string Skill_rec => this["Skill_rec"];
}

/// <summary>The guards of fields, by kind and level.</summary>
[Table("grid_npc_random")]
public sealed class GridNpcRandomConfig : PlainRow
{
    public int Level => Int("Level");
    public int Type => Int("Type");
}

/// <summary>The game's own armies.</summary>
[Table("npc_army_conf")]
public sealed class NpcArmyConf : PlainRow
{
    public int ID => Int("ID");
}
