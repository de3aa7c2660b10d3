using Common;

namespace Server;

// The rows of tables in content/tables/heroes. The .xml files there explain the columns.

[Table("CardExp")]
public sealed class CardExpConfig : PlainRow
{
    public int CapitalNum => Int("CapitalNum");
    public int Exp => Int("Exp");
    public string ExpCard => this["ExpCard"];
}

/// <summary>The guests that a letter can bring, and their weights.</summary>
[Table("CardPack")]
public sealed class CardPackConfig : PlainRow
{
    public int CardPackID => Int("CardPackID");
    public string ConfigID => this["ConfigID"];
    public bool IllustrateLimit => Bool("IllustrateLimit");
    public float Weight => Float("Weight");
}

/// <summary>The sets of cards from which a letter draws.</summary>
[Table("CardPackReflect")]
public sealed class CardPackReflectConfig : PlainRow
{
    public int RealCardPackID => Int("RealCardPackID");
}

/// <summary>Heroes who are stronger together.</summary>
[Table("HeroBondLevel")]
public sealed class HeroBondLevelConfig : PlainRow
{
    public int BindID => Int("BindID");
    public IEnumerable<(string Name, long Value)> HeroInfo => Pairs("HeroInfo");
    public int Level => Int("Level");
}

[Table("HeroCardFragment")]
public sealed class HeroCardFragmentConfig : PlainRow;

/// <summary>Everything that players can own.</summary>
[Table("Hero")]
public sealed class HeroConfig : PlainRow
{
    public bool CanBeGive => Bool("CanBeGive");
    public bool CanSelect => Bool("CanSelect");
    public string[] ChangeType => List("ChangeType");
    public int CharacterSuitID => Int("CharacterSuitID");
    public int Color => Int("Color");
    public int ColSoldierType => Int("ColSoldierType");
    public int ComNeedCount => Int("ComNeedCount");
    public float CostInit => Float("CostInit");
    public int DropGroupID => Int("DropGroupID");
    public string FormationID => this["FormationID"];
    public string GrowthAddID => this["GrowthAddID"];
    public string ID => this["ID"];
    public Card_Type ItemType => (Card_Type)Int("ItemType");
    public string[] LegalPoint => List("LegalPoint");
    public int MaxFavor => Int("MaxFavor");
    public bool MaxGain => Bool("MaxGain");
    public string Skill => this["Skill"];
    public int SoldierLvType => Int("SoldierLvType");
    public bool SuperCard => Bool("SuperCard");
    public int WounderRateBase => Int("WounderRateBase");
}

/// <summary>The same for heroes who have already evolved.</summary>
[Table("HeroEvolution2")]
public sealed class HeroEvolution2Config : PlainRow;

/// <summary>Heroes who can evolve into another form, once they have all stars and have mastered their skill.</summary>
[Table("HeroEvolution")]
public sealed class HeroEvolutionConfig : PlainRow;

/// <summary>Chains of level caps.</summary>
[Table("HeroLevelBreach")]
public sealed class HeroLevelBreachConfig : PlainRow
{
    public IEnumerable<(string Name, long Value)> BreachConsumeItem1 => Pairs("BreachConsumeItem1");
    public IEnumerable<(string Name, long Value)> BreachConsumeItem2 => Pairs("BreachConsumeItem2");
    public int HeroLevelLimit => Int("HeroLevelLimit");
    public int HeroLevelLimitBreach1 => Int("HeroLevelLimitBreach1");
    public int HeroLevelLimitBreach2 => Int("HeroLevelLimitBreach2");
}

[Table("HeroLevel")]
public sealed class HeroLevelConfig : PlainRow
{
    public long Exp => Long("Exp");
    public int ID => Int("ID");
    public int SoliderCountMax => Int("SoliderCountMax");
}

/// <summary>The price of a step by the hero's quality.</summary>
[Table("HeroMoney")]
public sealed class HeroMoneyConfig : PlainRow;

[Table("HeroPropPack")]
public sealed class HeroPropPackConfig : PlainRow
{
    public IEnumerable<(string Name, double Value)> PropList => Bonuses("PropList");
}

[Table("HeroSkillUpgrade")]
public sealed class HeroSkillUpgradeConfig : PlainRow
{
    public int ConsumeMoneyID => Int("ConsumeMoneyID");
    public int ConsumeNum => Int("ConsumeNum");
}

/// <summary>A master's training raises a hero to these values.</summary>
[Table("HeroTrain")]
public sealed class HeroTrainConfig : PlainRow
{
    public string ConsumeItem => this["ConsumeItem"];
    public bool EvolveFlag => Bool("EvolveFlag");
    public int Level => Int("Level");
    public int ResProp => Int("ResProp");
    public int SoldierLevel => Int("SoldierLevel");
}

/// <summary>The price of further trainings in silver, after the free ones of the day.</summary>
[Table("HeroTrainingConfig")]
public sealed class HeroTrainingConfig : PlainRow
{
    public long CostSilver => Long("CostSilver");
}

/// <summary>The cost of a hero's training, by the level of the camp of the hero's soldiers.</summary>
[Table("HeroTraining")]
public sealed class HeroTrainingRow : PlainRow
{
    public IEnumerable<(string Name, long Value)> CostRes => Pairs("CostRes");
    public int GetExpNew => Int("GetExpNew");
}

/// <summary>The player's options in a conversation with a guest.</summary>
[Table("InteractiveType")]
public sealed class InteractiveTypeConfig : PlainRow
{
    public string FriendlyGiven => this["FriendlyGiven"];
    public INTERACT_OPTYPE InterActOpType => (INTERACT_OPTYPE)Int("InterActOpType");
    public IEnumerable<(string Name, long Value)> RewardMoney => Pairs("RewardMoney");
    public string[] SubInteractList => List("SubInteractList");
}

[Table("PropTopLimit")]
public sealed class PropTopLimitConfig : PlainRow
{
    public int Era => Int("Era");
    public int PropLimit => Int("PropLimit");
}

[Table("PubCardPackConf")]
public sealed class PubCardPackConf : PlainRow
{
    public bool CanMoneyRefresh => Bool("CanMoneyRefresh");
    public int DailyFreeCount => Int("DailyFreeCount");
    public int DailyMaxCount => Int("DailyMaxCount");
    public int FreeCountCoolTime => Int("FreeCountCoolTime");
}

/// <summary>The price in silver of inviting a great hero who knows the player, by the hero's stars.</summary>
[Table("PubStarLevel")]
public sealed class PubStarLevelConfig : PlainRow
{
    public long BuyCost => Long("BuyCost");
}

/// <summary>Heroes who only appear in worlds of this type and newer ones.</summary>
[Table("ShowHeroConfig")]
public sealed class ShowHeroConfig : PlainRow
{
    public int ShowWorldType => Int("ShowWorldType");
}
