using Common;

namespace Server;

// The rows of tables in content/tables/looks. The .xml files there explain the columns.

/// <summary>The looks that players can choose.</summary>
[Table("StyleConf")]
public sealed class StyleConf : PlainRow
{
    public bool BeUpgrade => Bool("BeUpgrade");
    public string[] Buff => List("Buff");
    public int Epoch => Int("Epoch");
    public int ID => Int("ID");
    public string[] Img => List("Img");
    public int Level => Int("Level");
    public int ObtainMode => Int("ObtainMode");
    public string[] Price => List("Price");
    public int Type => Int("Type");
}
