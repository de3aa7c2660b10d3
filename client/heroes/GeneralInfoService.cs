using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The heroes that the player has. When a hero changes, a new object replaces it, so callers must not keep a <see
/// cref="General"/>. <see cref="HeroManager"/> knows all heroes that exist.
/// </summary>
public sealed partial class GeneralInfoService : BaseService
{
    /// <summary>Not in use: the number that stands for a letter of the pub.</summary>
    public const int PUBRECRUIT_CARD_PACK = 1;

    /// <summary>The server's result when the player has made a card from its pieces.</summary>
    public const int SC_SUB_MSG_HERO_FRAGMENT_COMBIN_SUCCE = 0;

    /// <summary>The server's result when the player has evolved a hero.</summary>
    public const int SC_SUB_MSG_HERO_EVOLUTION_SUCCE = 0;

    readonly GeneralDataView mGeneralDataView = new();
    readonly HistoryHeroCardRecord mHistoryCardRecord = new();

    /// <summary>The heroes by their slot.</summary>
    public DictionaryEx<int, General> GeneralDictionary => mGeneralDataView.Data;

    IEnumerable<General> Owned => GeneralDictionary.Values;

    /// <summary>Returns all heroes of the player, unsorted.</summary>
    public List<General> GetGenerals() => [.. Owned];

    /// <summary>Returns all heroes of the player, the best first.</summary>
    public List<General> GetGeneralAll() => SortBestFirst(Owned);

    // ---------- one hero

    public General? GetGeneralByUID(string? heroUid) =>
        string.IsNullOrEmpty(heroUid) ? null : Owned.FirstOrDefault(hero => hero.strUID == heroUid);

    /// <summary>
    /// Returns whether this change has taken the hero from the player. A lost connection doesn't count, because the
    /// heroes return with it.
    /// </summary>
    public bool IsGone(ObjectEvent change, string? heroUid) =>
        !string.IsNullOrEmpty(heroUid)
        && change.data!.Get<ViewMode>() == ViewMode.REMOVEOBJ
        && GetGeneralByUID(heroUid) is null;

    /// <summary>Returns the player's hero with this card ID, or null. It is not the hero's UID.</summary>
    public General? GetGeneralByID(string? id) =>
        string.IsNullOrEmpty(id) ? null : Owned.FirstOrDefault(hero => hero.strID == id);

    /// <summary>Returns the hero in this slot, or null.</summary>
    public General? GetGeneralByPos(int objIndex) => GeneralDictionary.GetValueOrDefault(objIndex);

    /// <summary>Returns whether the player has the hero with this card ID now.</summary>
    public bool IsGeneralGainedByID(string? id) => GetGeneralByID(id) is not null;

    // ---------- heroes in armies

    public long CurrentSoldiers => HeroesInArmies.Sum(static hero => (long)hero.nCurSoldiers);
    public long CurrentMaxSoldiers => HeroesInArmies.Sum(static hero => (long)hero.nMaxSoldiers);
    IEnumerable<General> HeroesInArmies => Owned.Where(static hero => hero.strArmyID.Length > 0);

    public List<General> GetGeneralByArmyUID(string? armyUID) =>
        string.IsNullOrEmpty(armyUID) ? [] : [.. Owned.Where(hero => hero.strArmyID == armyUID)];

    /// <summary>Returns the soldier types of an army, each once.</summary>
    public List<int> GetSoldierTypeByArmyUID(string? armyUID) =>
        [.. GetGeneralByArmyUID(armyUID).Select(static hero => hero.nSoldier).Distinct()];

    // ---------- collection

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
        if (bincludeEvoHero && DSerMgr.Ins.GetEvoInfoByHeroID(strID) is { } evolved)
        {
            general = GetGeneralByID(evolved.NewHeroID)
                ?? GetGeneralByID(DSerMgr.Ins.GetEvoInfoByHeroID(evolved.NewHeroID)?.NewHeroID);
            if (general is not null)
                return true;
        }
        return bincludeUnevoHero
            && (general = GetGeneralByID(DSerMgr.Ins.GetEvoInfoByNewHeroID(strID)?.HeroID)) is not null;
    }

    public List<HistoryHeroCardID> HistoryIDList => mHistoryCardRecord.Data;

    /// <summary>
    /// Returns the card's entry in the player's history, or null if the player has never had the card.
    /// </summary>
    public HistoryHeroCardID? GetHisCardID(string? id) => HistoryIDList.Find(card => card.mCardID == id);

    /// <summary>Returns whether the player has ever had this card.</summary>
    public bool IsHadByID(string? id) => GetHisCardID(id) is not null;

    /// <summary>
    /// Returns whether the book shows this card uncovered. A soldier card is also uncovered once one of the player's
    /// heroes can lead these soldiers.
    /// </summary>
    public bool IsUncovered(General card) =>
        IsHadByID(card.strID)
        || card.nCardType == Card_Type.SoldierUp
            && API
                .DataService.Running<HeroSoldierDataService>()
                ?.GetGeneralListBySoldierRealType(SoldierRules.LineOf(card.nSoldierLvType))
                is { Count: > 0 };

    /// <summary>Not in use. The player's card history at the time of the last check.</summary>
    public List<HistoryHeroCardID>? OldHistoryIDList { get; set; }

    /// <summary>Returns the hero or card with this ID, at level 1 and for display only.</summary>
    public General? GetCard(string id)
    {
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(id) is not { } card)
            return null;
        return new(card, bHandBook: false, nLevel: 1, soldierLvType: 0);
    }

    // ---------- start and events

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mGeneralDataView, OnGeneralDataViewChange);
        Keep(mHistoryCardRecord);
        Receive<CombinedFragments>(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT, OnFragmentCombiHandler);
        Receive<EvolvedHero>(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_EVOLUTION, OnHeroEvoHandler);
        Receive<GainedCard>(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_INFO, OnMessageCallBack);
    }

    void OnGeneralDataViewChange(ViewMode mode, DataView<General> view, General? hero, int obj_index)
    {
        if (mode == ViewMode.ADDVIEWOBJ && hero is not null && knownHeroes.Add(hero.strUID))
            newHeroes.Add(hero.strID);
        API.Event.Send(EventDefine.GeneralInfoDataView_Change, VarStores.Of(mode, hero));
    }
}
