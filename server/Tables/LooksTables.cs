using Common;

namespace Server;

// The rows of tables in content/tables/looks. Comments in the .xml files there explain the less obvious columns.

/// <summary>The looks that players can choose.</summary>
[Table("StyleConf")]
public sealed class StyleConf : PlainRow
{
    public bool BeUpgrade => Bool("BeUpgrade");
    public string[] Buff => List("Buff");

    /// <summary>
    /// The era from which players can pay with fragments, or -1 if they can use them only for upgrades.
    /// </summary>
    public int Epoch => Int("Epoch");
    public int ID => Int("ID");

    /// <summary>The level that the look begins with.</summary>
    public int Level => Int("Level");

    /// <summary>The highest level of the look, which is the number of its pictures.</summary>
    public int MaxLevel => List("Img").Length;

    public LookSource ObtainMode => (LookSource)Int("ObtainMode");

    /// <summary>For each level, the price of this and all lower levels together.</summary>
    public int[] Price => [.. List("Price").Select(int.Parse)];

    /// <summary>The kind of thing that has this look, such as a city or a ship.</summary>
    public STYLE_TYPE Type => (STYLE_TYPE)Int("Type");
}
