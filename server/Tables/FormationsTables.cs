using Common;

namespace Server;

// The rows of tables in content/tables/formations. Comments in the .xml files there explain the less obvious columns.

/// <summary>
/// The formations into which experienced heroes can change another one of the same kind, and the price in items and
/// copper.
/// </summary>
[Table("FormationUp")]
public sealed class FormationUpConfig : PlainRow
{
    public int BaseFormation => Int("BaseFormation");
    public IEnumerable<(string Name, long Value)> ConsumeItem => Pairs("ConsumeItem");
    public long ConsumeSilver => Long("ConsumeSilver");
    public int HeroLevel => Int("HeroLevel");
    public long ResetSilver => Long("ResetSilver");
    public int UpFormation => Int("UpFormation");
}
