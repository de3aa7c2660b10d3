namespace Ordovan.GameLogic.UI;

/// <summary>The confirmation of purchases in the market, the exploit shop and the arena shop.</summary>
public sealed class ConfirmPurchasePanel(SceneObject root) : ConfirmPurchase<CShopItemInfo>(root)
{
    [Child("Info/Cost/CostIcon")]
    CRawImage mCostIcon = null!;

    protected override void ShowCurrency(string picture) => API.UITools.ShowPicture(mCostIcon, picture);

    protected override Offer Read(CShopItemInfo goods)
    {
        // Players who already have the hero get the card for another star instead.
        var offeredId = goods.GetRes?.ConfigID;
        var receivedId = HeroManager.Instance.GetHeroCardOrUpCard(offeredId)?.ID ?? offeredId;
        return new(
            receivedId,
            goods.GetRes?.Count ?? 0,
            goods.CostRes?.ItemPath ?? "",
            goods.CostRes?.Count ?? 0,
            ShopGoods.Owned(goods.CostRes?.ConfigID),
            receivedId == offeredId
                ? NoticeOf(goods)
                : API.Text.GetUIString("Hero_ServesAlready", API.Text.GetNameString(offeredId))
        );
    }

    /// <summary>Returns the text of the offer or, if it has none, the description of the item.</summary>
    static string NoticeOf(CShopItemInfo goods) =>
        goods.PurchaseDes is { Length: > 0 } textKey
            ? API.Text.GetUIString(textKey)
            : HeroManager.Instance.GetDesc(goods.GetRes?.ConfigID);
}
