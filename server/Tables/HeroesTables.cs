using Common;

namespace Server;

// The rows of tables in content/tables/heroes. Comments in the .xml files there explain the less obvious columns.

/// <summary>The cards that give heroes experience.</summary>
[Table("CardExp")]
public sealed class CardExpConfig : PlainRow
{
    /// <summary>How much crop each card costs when it is used.</summary>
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

    /// <summary>Whether the guest only comes to players who have owned the card before.</summary>
    public bool IllustrateLimit => Bool("IllustrateLimit");

    public float Weight => Float("Weight");
}

/// <summary>The sets of cards from which the guests for a letter are chosen.</summary>
[Table("CardPackReflect")]
public sealed class CardPackReflectConfig : PlainRow
{
    public int RealCardPackID => Int("RealCardPackID");
}

/// <summary>The levels of bonds between heroes. Heroes with a bond are stronger.</summary>
[Table("HeroBondLevel")]
public sealed class HeroBondLevelConfig : PlainRow
{
    public int BindID => Int("BindID");

    /// <summary>The cards of the heroes, and the stars that each needs.</summary>
    public IEnumerable<(string Name, long Value)> HeroInfo => Pairs("HeroInfo");

    public int Level => Int("Level");

    /// <summary>The bonuses for the hero, as an id of the table "HeroPropPack".</summary>
    public int PackID => Int("PackID");
}

/// <summary>The cards that players can get by combining fragments.</summary>
[Table("HeroCardFragment")]
public sealed class HeroCardFragmentConfig : PlainRow
{
    /// <summary>
    /// The possible results, in groups. Later groups are only used if the player has no use for anything in the earlier
    /// ones.
    /// </summary>
    public IReadOnlyList<FragmentResult> Results =>
        field ??= [
            .. Inner.Select(static result => new FragmentResult(result["GroupID"], result["ID"], result.Int("Weight"))),
        ];
}

/// <param name="Weight">How often this card is chosen, compared to the others of its group.</param>
public sealed record FragmentResult(string Group, string Card, int Weight);

/// <summary>Heroes, items, currencies and other things that have a name and a picture.</summary>
[Table("Hero")]
public sealed class HeroConfig : PlainRow
{
    public bool CanBeGive => Bool("CanBeGive");
    public bool CanSelect => Bool("CanSelect");
    public string[] ChangeType => List("ChangeType");
    public int CharacterSuitID => Int("CharacterSuitID");
    public int Color => Int("Color");
    public SoldierClass ColSoldierType => (SoldierClass)Int("ColSoldierType");

    /// <summary>How many of these fragments make one item; 0 if this isn't a fragment.</summary>
    public int ComNeedCount => Int("ComNeedCount");

    /// <summary>
    /// How many copies of the item are used up at each use. It is more than one for pieces that are combined into
    /// something.
    /// </summary>
    public int UsedEachTime => Math.Max(1, ComNeedCount);

    public float CostInit => Float("CostInit");

    /// <summary>The drop group with the contents of a usable item, or 0.</summary>
    public int DropGroupID => Int("DropGroupID");

    public string FormationID => this["FormationID"];
    public int GrowthAddID => Int("GrowthAddID");
    public string ID => this["ID"];
    public Card_Type ItemType => (Card_Type)Int("ItemType");

    /// <summary>The hero's inborn talents.</summary>
    public string[] LegalPoint => List("LegalPoint");

    /// <summary>The trust at which this guest of the pub joins the player, or gives them this soldier card.</summary>
    public int MaxFavor => Int("MaxFavor");

    /// <summary>Whether the player can use only one of these items at a time.</summary>
    public bool MaxGain => Bool("MaxGain");

    public string Skill => this["Skill"];
    public int SoldierLvType => Int("SoldierLvType");

    /// <summary>Whether the hero gets more talent points than others of the same quality.</summary>
    public bool SuperCard => Bool("SuperCard");

    /// <summary>How many percent of the soldiers that the hero loses are only wounded.</summary>
    public int WounderRateBase => Int("WounderRateBase");
}

/// <summary>The evolution of a hero into another form, and its price.</summary>
public abstract class EvolutionRow : PlainRow
{
    /// <summary>The card that the evolution needs.</summary>
    public string ConsumeCardID => this["ConsumeCardID"];

    public long MoneyNum => Long("MoneyNum");

    /// <summary>The currency of <see cref="MoneyNum"/>.</summary>
    public CapitalType MoneyType => (CapitalType)Int("MoneyType");

    public string NewHeroID => this["NewHeroID"];
}

/// <summary>The second evolution, for heroes who have already evolved once.</summary>
[Table("HeroEvolution2")]
public sealed class HeroEvolution2Config : EvolutionRow;

/// <summary>Heroes who can evolve into another form, once they have all stars and have mastered their skill.</summary>
[Table("HeroEvolution")]
public sealed class HeroEvolutionConfig : EvolutionRow;

/// <summary>The level caps of heroes. Each row has a cap and the two that follow it, with their prices.</summary>
[Table("HeroLevelBreach")]
public sealed class HeroLevelBreachConfig : PlainRow
{
    public IEnumerable<(string Name, long Value)> BreachConsumeItem1 => Pairs("BreachConsumeItem1");
    public IEnumerable<(string Name, long Value)> BreachConsumeItem2 => Pairs("BreachConsumeItem2");
    public int HeroLevelLimit => Int("HeroLevelLimit");
    public int HeroLevelLimitBreach1 => Int("HeroLevelLimitBreach1");
    public int HeroLevelLimitBreach2 => Int("HeroLevelLimitBreach2");
}

/// <summary>The levels of heroes.</summary>
[Table("HeroLevel")]
public sealed class HeroLevelConfig : PlainRow
{
    /// <summary>The experience that completes this level.</summary>
    public long Exp => Long("Exp");

    public int ID => Int("ID");

    /// <summary>How many soldiers a hero of this level can lead.</summary>
    public int SoliderCountMax => Int("SoliderCountMax");
}

/// <summary>Prices for improving heroes.</summary>
[Table("HeroMoney")]
public sealed class HeroMoneyConfig : PlainRow
{
    /// <summary>
    /// Returns the price for a hero of a <see cref="HeroQuality"/>: the number of a currency, and the amount.
    /// </summary>
    public (int Kind, long Amount) PriceFor(int color) =>
        Amounts(
            color switch
            {
                HeroQuality.Fair => "ThreeColorMoney",
                HeroQuality.Good => "FourColorMoney",
                HeroQuality.Great => "FiveColorMoney",
                _ => "SixColorMoney",
            }
        )[0];
}

/// <summary>Sets of bonuses for heroes, for example from equipment, talents and bonds.</summary>
[Table("HeroPropPack")]
public sealed class HeroPropPackConfig : PlainRow
{
    public IEnumerable<(string Name, double Value)> PropList => Bonuses("PropList");
}

/// <summary>The price of raising a hero's skill from each level to the next one.</summary>
[Table("HeroSkillUpgrade")]
public sealed class HeroSkillUpgradeConfig : PlainRow
{
    public int ConsumeMoneyID => Int("ConsumeMoneyID");
    public int ConsumeNum => Int("ConsumeNum");
}

/// <summary>The stars that each hero can get.</summary>
[Table("HeroStage")]
public sealed class HeroStageConfig : PlainRow
{
    /// <summary>The bonuses of this star, as an id of the table "HeroPropPack".</summary>
    public int AddPropsID => Int("AddPropsID");

    /// <summary>The hero's id in the table "Hero".</summary>
    public string ConfigID => this["ConfigID"];

    /// <summary>The price, as a "MoneyID" of the table "HeroMoney".</summary>
    public int ConsumeMoney => Int("ConsumeMoney");

    /// <summary>The number of this star: 1 for the hero's first.</summary>
    public int TargetStage => Int("TargetStage");
}

/// <summary>The values to which a master's training raises a hero.</summary>
[Table("HeroTrain")]
public sealed class MasterTrainingConfig : PlainRow
{
    public string ConsumeItem => this["ConsumeItem"];

    /// <summary>Whether the training also promotes the hero's soldiers.</summary>
    public bool EvolveFlag => Bool("EvolveFlag");

    public int Level => Int("Level");

    /// <summary>The value for attack, defence and building.</summary>
    public int ResProp => Int("ResProp");

    public int SoldierLevel => Int("SoldierLevel");
}

/// <summary>The price of further trainings in silver, after the free ones of the day.</summary>
[Table("HeroTrainingConfig")]
public sealed class TrainingPriceConfig : PlainRow
{
    public long CostSilver => Long("CostSilver");
}

/// <summary>The cost of a hero's training, by the level of the camp of the hero's soldiers.</summary>
[Table("HeroTraining")]
public sealed class CampTrainingConfig : PlainRow
{
    /// <summary>The cost: the numbers of resources, and the amount of each.</summary>
    public IEnumerable<(string Name, long Value)> CostRes => Pairs("CostRes");

    /// <summary>The experience that the hero gains.</summary>
    public int GetExpNew => Int("GetExpNew");
}

/// <summary>The player's options in a conversation with a guest.</summary>
[Table("InteractiveType")]
public sealed class InteractiveTypeConfig : PlainRow
{
    /// <summary>The least and the most trust that the player gains. Both are 0 for options that bring none.</summary>
    public (int Min, int Max) TrustGain =>
        Pairs("FriendlyGiven").Select(static range => (int.Parse(range.Name), (int)range.Value)).FirstOrDefault();

    /// <summary>The effect of choosing this option.</summary>
    public INTERACT_OPTYPE InterActOpType => (INTERACT_OPTYPE)Int("InterActOpType");

    /// <summary>The prize: the number of a currency, and the amount.</summary>
    public IEnumerable<(string Name, long Value)> RewardMoney => Pairs("RewardMoney");

    /// <summary>The ids of further options: the stakes of a game, or the possible prizes of a stake.</summary>
    public string[] SubInteractList => List("SubInteractList");
}

/// <summary>How much of an attribute a hero can learn from masters on the map in total, by era.</summary>
[Table("PropTopLimit")]
public sealed class PropTopLimitConfig : PlainRow
{
    public int Era => Int("Era");
    public int PropLimit => Int("PropLimit");
}

/// <summary>The letters that invite guests to the pub.</summary>
[Table("PubCardPackConf")]
public sealed class PubCardPackConf : PlainRow
{
    /// <summary>Whether the player can pay for further letters.</summary>
    public bool CanMoneyRefresh => Bool("CanMoneyRefresh");

    public int DailyFreeCount => Int("DailyFreeCount");
    public int DailyMaxCount => Int("DailyMaxCount");

    /// <summary>The seconds between two free letters. For some letters the pub defines this time instead.</summary>
    public int FreeCountCoolTime => Int("FreeCountCoolTime");
}

/// <summary>The price in silver of inviting a hero who knows the player, by the hero's quality.</summary>
[Table("PubStarLevel")]
public sealed class PubStarLevelConfig : PlainRow
{
    public long BuyCost => Long("BuyCost");
}

/// <summary>Heroes who don't appear in all worlds, and the first type of world in which they do.</summary>
[Table("ShowHeroConfig")]
public sealed class ShowHeroConfig : PlainRow
{
    public int ShowWorldType => Int("ShowWorldType");
}
