using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

/// <summary>The cards and items that the player holds in stacks.</summary>
public sealed class MaterialInfoService : BaseService
{
    const int AllFilters = 100;
    const string Resources = "Resources";
    const string ReserveForce = "ReserveForce";

    readonly MaterialDataView mMaterialDataView = new();

    IEnumerable<MaterialCard> Cards => mMaterialDataView.Data.Values;

    /// <summary>
    /// The cards with their current colour. A star card has that of its hero, who may have awakened since the player
    /// got the card.
    /// </summary>
    IEnumerable<MaterialCard> Listed =>
        Cards.Select(static card =>
        {
            if (card.nCardType == Card_Type.HeroUp)
                card.nColor = Instance.GetHeroUpColor(card.strID);
            return card;
        });

    // ---------- contents

    public MaterialCard? GetMaterialCard(string? UID) => Cards.FirstOrDefault(card => card.strID == UID);

    public int GetMaterialCardCount(string? materialId) => GetMaterialCard(materialId)?.nAmount ?? 0;

    /// <summary>Returns the cards in one tab of the bag; 100 stands for all tabs.</summary>
    public List<MaterialCard> GetMaterialCardsByFilterType(int filterType)
    {
        if (Tables.Get<DItemFilterRelationSer>() is not { } tabs)
            return [];
        return [.. Listed.Where(IsInTab)];

        bool IsInTab(MaterialCard card)
        {
            var tab = tabs.GetFilterId((int)card.nCardType);
            return filterType == AllFilters ? tab != 0 : tab == filterType;
        }
    }

    /// <summary>Returns the cards of these types, the best first.</summary>
    public List<MaterialCard> GetMaterialCardsByCardType(ICollection<Card_Type> typeList) =>
        [.. Listed.Where(card => typeList.Contains(card.nCardType)).OrderByDescending(static card => card.nColor)];

    // ---------- using items

    /// <summary>Uses items from the bag.</summary>
    /// <param name="targetID">What the player has chosen from an item that offers a choice. Otherwise empty.</param>
    public void SendUseItem(string matID, int amount, string targetID) =>
        Helper.Net.Send(
            CS_ITEM.CS_SUB_MSG_USE_ITEM,
            new UseItem
            {
                Item = matID,
                Amount = amount,
                Choice = targetID,
            }
        );

    public void SendDonateMat(string matID, int amount) =>
        Helper.Net.Send(CS_ITEM.CS_SUB_MSG_USE_DONATE_ITEM, matID, amount);

    protected override void OnStart(VarStore? varStore) => Keep(mMaterialDataView, OnMaterialDataViewChange);

    static void OnMaterialDataViewChange(ViewMode mode, DataView<MaterialCard> view, MaterialCard? item, int obj_index)
    {
        if (item is not null && DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(item.strID) is { } row)
        {
            item.mShowCardType = General.ShowCardsType.Metrial;
            item.SetConfigData(row);
        }
        API.Event.Send(EventDefine.MaterialInfoDataView_Change, VarStores.Of((int)mode, item));
    }

    // ---------- not in use

    /// <summary>Returns the player's cards of these types.</summary>
    /// <param name="resTypeList">Which resources to include among the resource cards. Null for all.</param>
    public List<MaterialCard> GetMaterialCardsByCardType(
        ICollection<Card_Type> cardTypeList,
        ICollection<ResType>? resTypeList
    )
    {
        return [.. Listed.Where(card => cardTypeList.Contains(card.nCardType) && MatchesResourceFilter(card))];

        bool MatchesResourceFilter(MaterialCard card) =>
            card.nCardType != Card_Type.Resource
            || resTypeList is null
            || resTypeList.Contains(GetItemType(card.strID));
    }

    public List<MaterialCard> GetMaterialCardsExceptCardType(ICollection<Card_Type> cardTypeList) =>
        [.. Listed.Where(card => !cardTypeList.Contains(card.nCardType))];

    /// <summary>Returns whether the player has all needed materials.</summary>
    /// <param name="equipedMatsDic">Materials that count in addition to those in the bag, by their ID.</param>
    /// <param name="lackMats">The missing materials, by their ID.</param>
    public bool ContainsMats(
        IReadOnlyDictionary<string, int>? needMatsDic,
        IReadOnlyDictionary<string, int>? equipedMatsDic,
        ref Dictionary<string, int>? lackMats
    )
    {
        if (needMatsDic is null || equipedMatsDic is null)
            return false;
        lackMats = needMatsDic
            .Where(static need => need.Key.Length > 0)
            .Select(need =>
                (
                    need.Key,
                    Left: need.Value - GetMaterialCardCount(need.Key) - equipedMatsDic.GetValueOrDefault(need.Key)
                )
            )
            .Where(static need => need.Left > 0)
            .ToDictionary(static need => need.Key, static need => need.Left);
        return lackMats.Count == 0;
    }

    /// <summary>
    /// Returns the resource that a card contains. The digit behind the name defines it: "Resources3" is iron,
    /// "ReserveForce2" cavalry.
    /// </summary>
    static ResType GetItemType(string id)
    {
        const int resourceTypes = 4;
        const int soldierTypes = 3;
        var resource = GetDigitAfter(Resources);
        if (resource is >= 1 and <= resourceTypes)
            return (ResType)resource;
        var soldiers = GetDigitAfter(ReserveForce);
        if (soldiers is >= 1 and <= soldierTypes)
            return ResType.CITY_RESOURCE_TYPE_REDIF_INFANTRY + soldiers - 1;
        return ResType.RESOURCE_TYPE_MAX;

        int GetDigitAfter(string name) => id.StartsWith(name) && id.Length > name.Length ? id[name.Length] - '0' : 0;
    }
}
