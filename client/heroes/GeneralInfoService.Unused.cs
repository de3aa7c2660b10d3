using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class GeneralInfoService
{
    /// <summary>The id of a letter that invites guests to the pub.</summary>
    public const int PUBRECRUIT_CARD_PACK = 1;

    /// <summary>An earlier state of the player's card history, or null if none was recorded.</summary>
    public List<HistoryHeroCardID>? OldHistoryIDList { get; set; }

    public List<General> GetHeros() => [.. Owned.Order(Comparer<General>.Create(Instance.SortHeroColor))];

    public General? GetGeneralByCfg(string? id) => GetGeneralByID(id);

    public int GetGeneralGainedCountByID(string? id) =>
        string.IsNullOrEmpty(id) ? 0 : Owned.Count(hero => hero.strID == id);

    public long CurrentSoldiers => HeroesInArmies.Sum(static hero => (long)hero.nCurSoldiers);
    public long CurrentMaxSoldiers => HeroesInArmies.Sum(static hero => (long)hero.nMaxSoldiers);
    IEnumerable<General> HeroesInArmies => Owned.Where(static hero => hero.strArmyID.Length > 0);

    public List<General> GetHasArmyGenerals() => [.. HeroesInArmies.Where(static hero => hero.strUID.Length > 0)];

    public List<General> GetGeneralByArmy(bool bFalg) =>
        [.. GetGeneralAll().Where(hero => hero.strArmyID.Length > 0 == bFalg)];

    public int GetMaxHeroLv() => Owned.Select(static hero => hero.nLevel).Append(1).Max();

    public void RecordOldHistory() => OldHistoryIDList = [.. HistoryIDList];

    public bool IsHadByIDByOldHistory(string? id)
    {
        if (OldHistoryIDList is not { } oldHistory)
            return false;
        RecordOldHistory();
        return oldHistory.Exists(card => card.mCardID == id);
    }

    /// <summary>
    /// Returns copies of the army's heroes, with the weight that the army can carry and its damage in a siege.
    /// </summary>
    /// <param name="realArmy">Whether to count the current soldiers. Otherwise the army counts as full.</param>
    public List<General> GetGeneralByArmyUID(
        string armyUID,
        int attackPosX,
        int attackPosY,
        out long weight,
        out long attackCity,
        bool realArmy
    )
    {
        var heroes = GetGeneralByArmyUID(armyUID).ConvertAll(static hero => hero.Clone());
        if (!realArmy)
            foreach (var hero in heroes)
                hero.nCurSoldiers = hero.nMaxSoldiers;
        weight = ArmyStrength.GetCapacity(heroes);
        attackCity = ArmyStrength.GetWallDamage(heroes, new(attackPosX, attackPosY));
        return heroes;
    }

    /// <summary>
    /// Returns whether the player has a form of this hero. The arguments say which forms count: this one, later ones
    /// and earlier ones.
    /// </summary>
    /// <param name="bTurnCardTohero">Whether the ID can be that of a card that stands for a hero. Having the card for
    /// evolving to the hero then counts, too.</param>
    public bool HasGenOrOrEvoByID(
        string? strID,
        out General? general,
        bool bincludeThisHero,
        bool bincludeEvoHero,
        bool bincludeUnevoHero,
        bool bTurnCardTohero
    )
    {
        general = null;
        if (string.IsNullOrEmpty(strID) || API.DataService.Running<MaterialInfoService>() is not { } cards)
            return false;
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(strID) is not { } row)
            return false;
        if (bTurnCardTohero && (Card_Type)row.ItemType == Card_Type.HeroUp)
            strID = Instance.GetHeroInfoByHeroUpMatId(strID)?.ID ?? strID;
        if (bTurnCardTohero && (Card_Type)row.ItemType == Card_Type.EvolveCard)
        {
            if (cards.GetMaterialCard(strID) is not null)
                return true;
            strID = DSerMgr.Ins.GetEvoInfoByConsumeID(strID)?.NewHeroID ?? strID;
        }
        if (bincludeThisHero && (general = GetGeneralByID(strID)) is not null)
            return true;
        if (bincludeEvoHero && (general = FindEvolved(strID)) is not null)
            return true;
        return bincludeUnevoHero
            && (general = GetGeneralByID(DSerMgr.Ins.GetEvoInfoByNewHeroID(strID)?.HeroID)) is not null;
    }
}
