namespace Ordovan.GameLogic.UI;

/// <summary>For the market, the exploit shop and the arena shop.</summary>
public sealed class ConfirmPurchasePanel(SceneObject root) : ConfirmPurchase<CShopItemInfo>(root)
{
    [Child("Info/Cost/CostIcon")] CRawImage mCostIcon = null!;

    protected override void ShowCurrency(string picture) => API.UITools.SetRawImage(mCostIcon, picture, callback: null, request: null, nativeSize: false);

    protected override Offer Read(CShopItemInfo goods) => new(goods.GetRes?.ConfigID, goods.GetRes?.Count ?? 0, goods.CostRes?.ItemPath ?? "",
        goods.CostRes?.Count ?? 0, ShopGoods.Owned(goods.CostRes?.ConfigID), NoticeOf(goods));

    /// <summary>An offer without words of its own says what the thing is for.</summary>
    static string NoticeOf(CShopItemInfo goods) =>
        goods.PurchaseDes is { Length: > 0 } words ? API.Text.GetUIString(words) : HeroManager.Instance.GetDesc(goods.GetRes?.ConfigID);
}
