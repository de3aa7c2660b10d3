using System.Diagnostics.CodeAnalysis;
using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The heroes that the player has. When a hero changes, a new object replaces it, so callers must not keep a <see
/// cref="General"/>. <see cref="HeroManager"/> knows all heroes that exist.
/// </summary>
public sealed partial class GeneralInfoService : BaseService
{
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

    /// <summary>Returns all heroes of the player except this one.</summary>
    public List<General> GetOtherGenerals(General? mine) =>
        mine is null ? [] : [.. Owned.Where(hero => hero.strUID != mine.strUID)];

    // ---------- one hero

    public General? GetGeneralByUID(string? heroUid) =>
        string.IsNullOrEmpty(heroUid) ? null : Owned.FirstOrDefault(hero => hero.strUID == heroUid);

    /// <summary>Returns the player's hero with this UID in their current state, or null.</summary>
    public static General? FindByUID(string? heroUid) =>
        API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(heroUid);

    /// <summary>
    /// Returns the hero in their current state: each change on the server creates a new object. If the player doesn't
    /// have the hero, returns the same object.
    /// </summary>
    [return: NotNullIfNotNull(nameof(hero))]
    public static General? GetLatest(General? hero) => FindByUID(hero?.strUID) ?? hero;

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

    // ---------- forms of a hero, who gets a new card with each evolution

    /// <summary>
    /// Returns the player's hero with this card ID, or in the later form if they have evolved since. Null if the player
    /// doesn't have the hero.
    /// </summary>
    public General? FindOwned(string? id) => GetGeneralByID(id) ?? FindEvolved(id);

    /// <summary>Returns the player's hero who has evolved from this form, or null.</summary>
    public General? FindEvolved(string? id)
    {
        if (DSerMgr.Ins.GetEvoInfoByHeroID(id) is not { NewHeroID: var nextForm })
            return null;
        return GetGeneralByID(nextForm) ?? GetGeneralByID(DSerMgr.Ins.GetEvoInfoByHeroID(nextForm)?.NewHeroID);
    }

    // ---------- heroes in armies

    public List<General> GetGeneralByArmyUID(string? armyUID) =>
        string.IsNullOrEmpty(armyUID) ? [] : [.. Owned.Where(hero => hero.strArmyID == armyUID)];

    /// <summary>Returns the soldier types of an army, each once.</summary>
    public List<int> GetSoldierTypeByArmyUID(string? armyUID) =>
        [.. GetGeneralByArmyUID(armyUID).Select(static hero => hero.nSoldier).Distinct()];

    // ---------- collection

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
