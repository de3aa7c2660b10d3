namespace Ordovan.GameLogic.Manager;

// The conditions and the price for evolving a hero.
public sealed partial class HeroManager
{
    /// <summary>Returns whether the hero has another form to evolve to.</summary>
    public bool HeroCanEvo(string? strID) => DSerMgr.Ins.GetEvoInfoByHeroID(strID) is not null;

    /// <summary>Returns whether the hero meets all conditions for evolving now.</summary>
    public bool HeroCanEvo(General? general) =>
        CalculateHeroEvoCost(general, DSerMgr.Ins.GetEvoInfoByHeroID(general?.strID));

    /// <summary>
    /// Returns whether the hero has enough stars and skill for evolving, and the player has the card and the money.
    /// </summary>
    public bool CalculateHeroEvoCost(General? general, DHeroEvoInfo? heroEvoInfo) =>
        general is not null
        && heroEvoInfo is not null
        && HeroLevels.HasAllStars(general.nStage, general.nColor)
        && general.skillLevel >= EvolutionRules.SkillLevel
        && API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(heroEvoInfo.ConsumeCardID) > 0
        && GetEvolutionPrice(general, heroEvoInfo).All(static price => HeroCosts.GetOwned(price.Key) >= price.Value);

    /// <summary>Returns the price for evolving, by kind of money.</summary>
    public static Dictionary<int, long> GetEvolutionPrice(General general, DHeroEvoInfo row)
    {
        var price = CalculateHeroEvo_SoldierConsumeDiff(general);
        price[row.MoneyType] = price.GetValueOrDefault(row.MoneyType) + row.MoneyNum;
        return price;
    }

    /// <summary>Returns what the hero's soldiers add to the price of an evolution, by the kind of money.</summary>
    static Dictionary<int, long> CalculateHeroEvo_SoldierConsumeDiff(General general) =>
        EvolutionRules.TrainingCost<int>(
            API.DataService.Running<HeroSoldierDataService>()?.GetSoldierTypeByHeropos(general.objIndex) ?? [],
            general.nColor,
            static type => Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(type)?.ConsumeMoney,
            static (kind, color) =>
                HeroCosts.GetPrice(kind, color) is { } price ? (price.ItemName, price.ItemVaule) : null
        );

    /// <summary>Raises a hero to a level, for display only.</summary>
    public void SetEvoHeroLv(General general, int toLv)
    {
        if (GetPack(general.nGrowthAddID) is not { } valuesPerLevel)
            return;
        var levels = toLv - general.nLevel;
        general.Attack += valuesPerLevel.AtkAdd * levels;
        general.Defense += valuesPerLevel.DefAdd * levels;
        general.Policy += valuesPerLevel.PolicyAdd * levels;
        general.Develop += valuesPerLevel.DevelopAdd * levels;
        general.nLevel = toLv;
    }
}
