using Common;

namespace Server;

// The rows of tables in content/tables/soldiers. Comments in the .xml files there explain the less obvious columns.

/// <summary>The promotions of soldiers at level 7 of their branch to another branch.</summary>
[Table("SoldierEvolution")]
public sealed class SoldierEvolutionConfig : PlainRow
{
    public IEnumerable<(string Name, long Value)> ConsumeItem => Pairs("ConsumeItem");
    public int SoldierLvType => Int("SoldierLvType");
    public int TargetSoldierLvType => Int("TargetSoldierLvType");
}

/// <summary>The level that a hero needs to train their soldiers to each level.</summary>
[Table("SoldierHeroLv")]
public sealed class SoldierHeroLvConfig : PlainRow
{
    public int HeroLv => Int("HeroLv");
}

/// <summary>The branches of soldiers, such as mounted archers.</summary>
[Table("SoldierSubType")]
public sealed class SoldierSubTypeConfig : PlainRow
{
    public int SoldierSubClass => Int("SoldierSubClass");
    public SoldierClass SoldierType => (SoldierClass)Int("SoldierType");
}

/// <summary>
/// The levels of each branch of soldiers. The last two digits of a soldier type are the level, the digits before them
/// the branch.
/// </summary>
[Table("SoldierSubTypeLv")]
public sealed class SoldierSubTypeLvConfig : PlainRow
{
    public float CarryRes => Float("CarryRes");
    public int Color => Int("Color");
    public IEnumerable<(string Name, long Value)> ConsumeItems => Pairs("ConsumeItems");
    public int ConsumeMoney => Int("ConsumeMoney");
    public int Level => Int("Level");
    public float SiegeRatio => Float("SiegeRatio");
    public IEnumerable<(string Name, long Value)> SoldierConsume => Pairs("SoldierConsume");
    public int SoldierLvType => Int("SoldierLvType");
    public int SubAmmoAmount => Int("SubAmmoAmount");
    public float SubAttack => Float("SubAttack");
    public float SubCost => Float("SubCost");
    public float SubCritDefInit => Float("SubCritDefInit");
    public float SubCritInit => Float("SubCritInit");
    public float SubDef => Float("SubDef");
    public float SubDodgeInit => Float("SubDodgeInit");
    public float SubHitInit => Float("SubHitInit");
    public int SubMeleeAtk => Int("SubMeleeAtk");
    public float SubMeleeAtkDis => Float("SubMeleeAtkDis");
    public int SubMeleeAtkSpeed => Int("SubMeleeAtkSpeed");
    public int SubRemoteAtk => Int("SubRemoteAtk");
    public float SubRemoteAtkDis => Float("SubRemoteAtkDis");
    public int SubRemoteAtkSpeed => Int("SubRemoteAtkSpeed");
    public float SubSpeed => Float("SubSpeed");
    public int SubType => Int("SubType");
    public string UnlockConsume => this["UnlockConsume"];
    public int UnlockConsumeValue => Int("UnlockConsumeValue");
}
