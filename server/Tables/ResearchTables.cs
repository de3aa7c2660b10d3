using Common;

namespace Server;

// The rows of tables in content/tables/research. The .xml files there explain the columns.

/// <summary>The technologies of the academy, which are researched one after the other.</summary>
[Table("ScieTech")]
public sealed class ScieTechConfig : PlainRow
{
    public int BuildLevel => Int("BuildLevel");
    public int EraID => Int("EraID");
    public int Level => Int("Level");
    public string Modify => this["Modify"];
    public int Pos => Int("Pos");
    public int ScieTechID => Int("ScieTechID");
    public string ScieTechName => this["ScieTechName"];
    public int Type => Int("Type");
}
