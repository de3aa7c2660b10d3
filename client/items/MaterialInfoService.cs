using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

/// <summary>The cards and items that the player holds in stacks.</summary>
public sealed partial class MaterialInfoService : BaseService
{
    readonly MaterialDataView mMaterialDataView = new();

    IEnumerable<MaterialCard> Cards => mMaterialDataView.Data.Values;

    /// <summary>
    /// Returns the cards after updating their quality. A star card has that of its hero, who may have evolved since the
    /// player got the card.
    /// </summary>
    IEnumerable<MaterialCard> GetUpdatedCards()
    {
        foreach (var card in Cards)
        {
            if (card.nCardType == Card_Type.HeroUp)
                card.nColor = Instance.GetHeroUpColor(card.strID);
            yield return card;
        }
    }

    // ---------- contents

    /// <summary>Returns how many of a card or item the player has in the bag.</summary>
    public static int Count(string? item) =>
        API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(item) ?? 0;

    /// <param name="UID">The id of the card or item in the table Hero.</param>
    public MaterialCard? GetMaterialCard(string? UID) => Cards.FirstOrDefault(card => card.strID == UID);

    public int GetMaterialCardCount(string? materialId) => GetMaterialCard(materialId)?.nAmount ?? 0;

    /// <param name="filterType">The number of a tab of the bag.</param>
    public List<MaterialCard> GetMaterialCardsByFilterType(int filterType)
    {
        if (Tables.Get<DItemFilterRelationSer>() is not { } tabs)
            return [];
        return [.. GetUpdatedCards().Where(IsInTab)];

        bool IsInTab(MaterialCard card)
        {
            var tab = tabs.GetFilterId((int)card.nCardType);
            return filterType == DItemFilterRelationSer.AllItems ? tab != 0 : tab == filterType;
        }
    }

    /// <summary>Returns the cards of these types, the best first.</summary>
    public List<MaterialCard> GetMaterialCardsByCardType(ICollection<Card_Type> typeList) =>
        [
            .. GetUpdatedCards()
                .Where(card => typeList.Contains(card.nCardType))
                .OrderByDescending(static card => card.nColor),
        ];

    // ---------- using items

    /// <summary>Uses items from the bag.</summary>
    /// <param name="targetID">The player's choice, if the item offers one. Otherwise empty.</param>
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

    protected override void OnStart(VarStore? varStore) => Keep(mMaterialDataView, OnMaterialDataViewChange);

    static void OnMaterialDataViewChange(ViewMode mode, DataView<MaterialCard> view, MaterialCard? item, int obj_index)
    {
        if (item is not null && DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(item.strID) is { } row)
        {
            item.mShowCardType = General.ShowCardsType.Metrial;
            item.SetConfigData(row);
        }
        API.Event.Send(EventDefine.MaterialInfoDataView_Change, VarStores.Of(mode, item));
    }
}
