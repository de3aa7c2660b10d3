using Common;

namespace Server;

// The rows of tables in content/tables/talents. The .xml files there explain the columns.

/// <summary>Talent points that a hero gets at once.</summary>
[Table("HeroPoint")]
public sealed class HeroPointConfig : PlainRow;

[Table("PointProp")]
public sealed class PointPropConfig : PlainRow
{
    public int ConsumeCapital => Int("ConsumeCapital");
    public int ConsumePoint => Int("ConsumePoint");
    public int CurLevel => Int("CurLevel");
    public int HeroLvLimit => Int("HeroLvLimit");
    public int MaxLevel => Int("MaxLevel");
    public int PointID => Int("PointID");
    public IEnumerable<(string Name, long Value)> ResetCapital => Pairs("ResetCapital");
}

/// <summary>Additional effects of changes.</summary>
[Table("PropAffect")]
public sealed class PropAffectConfig : PlainRow
{
    public int AffectValue => Int("AffectValue");
    public int Output => Int("Output");
    public int Type => Int("Type");
}

[Table("RandTalentBook")]
public sealed class RandTalentBookConfig : PlainRow;

/// <summary>How many talents a hero can learn from books, by the hero's level.</summary>
[Table("TalentBookConfig")]
public sealed class TalentBookConfig : PlainRow
{
    public int HeroLevel => Int("HeroLevel");
    public int MaxTalentCount => Int("MaxTalentCount");
}

/// <summary>The talents in books.</summary>
[Table("TalentBookEffect")]
public sealed class TalentBookEffectConfig : PlainRow
{
    public string ID => this["ID"];
    public int LearnLevel => Int("LearnLevel");
    public string[] SpecSoldierType => List("SpecSoldierType");
    public int TalentEffect => Int("TalentEffect");
    public int TalentType => Int("TalentType");
    public int WorldType => Int("WorldType");
}

/// <summary>The price of learning from a book, by its quality.</summary>
[Table("TalentBook")]
public sealed class TalentBookRow : PlainRow
{
    public long CapitalCount => Long("CapitalCount");
    public int CapitalType => Int("CapitalType");
}

/// <summary>The talents of each tree, and how many points in other talents unlock them.</summary>
[Table("TalentTree")]
public sealed class TalentTreeConfig : PlainRow
{
    public IEnumerable<(string Name, long Value)> ConditonPointID => Pairs("ConditonPointID");
    public bool Either => Bool("Either");
    public int PointID => Int("PointID");
    public int TreeID => Int("TreeID");
}
