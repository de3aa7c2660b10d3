using Common;

namespace Server;

// The rows of tables in content/tables/formations. The .xml files there explain the columns.

/// <summary>Experienced heroes can change a formation into another one of the same kind, for copper.</summary>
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
