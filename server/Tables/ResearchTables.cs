using Common;

namespace Server;

// The rows of tables in content/tables/research. Comments in the .xml files there explain the less obvious columns.

/// <summary>The technologies of the academy, which are researched one after the other.</summary>
[Table("ScieTech")]
public sealed class ScieTechConfig : PlainRow
{
    /// <summary>The level of the academy that the research needs.</summary>
    public int BuildLevel => Int("BuildLevel");

    /// <summary>The first era in which the technology can be researched.</summary>
    public int EraID => Int("EraID");

    public int Level => Int("Level");

    /// <summary>The bonuses that the technology brings, a row of "CityPropPack".</summary>
    public string Modify => this["Modify"];

    /// <summary>The position among the technologies of the same level, which are researched in this order.</summary>
    public int Pos => Int("Pos");

    public int ScieTechID => Int("ScieTechID");
    public string ScieTechName => this["ScieTechName"];

    /// <summary>The branch, from 1.</summary>
    public int Type => Int("Type");
}
