using Common;

namespace Server;

// The rows of tables in content/tables/talents. Comments in the .xml files there explain the less obvious columns.

/// <summary>Numbers of talent points that a hero gets, for example for a new star.</summary>
[Table("HeroPoint")]
public sealed class HeroPointConfig : PlainRow
{
    public int NormalPoint => Int("NormalPoint");

    /// <summary>The points for heroes who are marked as <see cref="HeroConfig.SuperCard"/>.</summary>
    public int SuperPoint => Int("SuperPoint");
}

/// <summary>The levels of each talent, with the price of the next level.</summary>
[Table("PointProp")]
public sealed class PointPropConfig : PlainRow
{
    /// <summary>The price in money, a row of the table "HeroMoney".</summary>
    public int ConsumeCapital => Int("ConsumeCapital");

    /// <summary>The price in talent points.</summary>
    public int ConsumePoint => Int("ConsumePoint");

    public int CurLevel => Int("CurLevel");

    /// <summary>The bonuses for the hero, as an id of the table "HeroPropPack".</summary>
    public int Effect => Int("Effect");

    /// <summary>The level that the hero needs.</summary>
    public int HeroLvLimit => Int("HeroLvLimit");

    public int MaxLevel => Int("MaxLevel");

    /// <summary>The id of the talent.</summary>
    public int PointID => Int("PointID");

    /// <summary>The price of forgetting one level: the number of a currency, and the amount.</summary>
    public IEnumerable<(string Name, long Value)> ResetCapital => Pairs("ResetCapital");
}

/// <summary>Additional effects of changes to a hero, such as the talent points for a new star.</summary>
[Table("PropAffect")]
public sealed class PropAffectConfig : PlainRow
{
    /// <summary>For a new star, which star it is.</summary>
    public int AffectValue => Int("AffectValue");

    /// <summary>For a new star, the talent points that the hero gets: a row of the table "HeroPoint".</summary>
    public int Output => Int("Output");

    /// <summary>The kind of change, such as <see cref="HeroLevels.StarBonus"/>.</summary>
    public int Type => Int("Type");
}

/// <summary>The talent books that can result from binding pages.</summary>
[Table("RandTalentBook")]
public sealed class RandTalentBookConfig : PlainRow
{
    public IReadOnlyList<PlainRow> Books => Inner;
}

/// <summary>How many talents a hero can learn from books, by the hero's level.</summary>
[Table("TalentBookConfig")]
public sealed class TalentSlotsConfig : PlainRow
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

    /// <summary>The bonuses for the hero, as an id of the table "HeroPropPack".</summary>
    public int TalentEffect => Int("TalentEffect");

    public int TalentType => Int("TalentType");
    public int WorldType => Int("WorldType");
}

/// <summary>The price of learning from a book, by its quality.</summary>
[Table("TalentBook")]
public sealed class TalentBookPrice : PlainRow
{
    public long CapitalCount => Long("CapitalCount");
    public CapitalType CapitalType => (CapitalType)Int("CapitalType");
}

/// <summary>The talents of each tree, and how many points in other talents unlock them.</summary>
[Table("TalentTree")]
public sealed class TalentTreeConfig : PlainRow
{
    /// <summary>The talents that this one requires, and the level of each.</summary>
    public IEnumerable<(string Name, long Value)> ConditonPointID => Pairs("ConditonPointID");

    /// <summary>Whether one of the required talents is enough.</summary>
    public bool Either => Bool("Either");

    /// <summary>The id of the talent.</summary>
    public int PointID => Int("PointID");

    public int TreeID => Int("TreeID");
}
