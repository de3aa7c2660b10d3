/*
 * Joins the table of offers with the player's purchase record and gives the result to the panel as
 * its list. The list is built when the panel is shown and again through the callback kept with the
 * record, while the followed properties only update counters and cells. A confirmed purchase goes
 * out as the offer's ID. The success message leads to the award window and doesn't touch the
 * counts, which come from the record.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window of the conquerors' shop. Most offers cost points for breaking walls.
/// </summary>
public sealed class ConquerShopPanelService : WindowService<ConquerShopPanel>
{
    readonly ConquerShopRecord mConquerShopRecord = new();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mConquerShopRecord, () => Shown?.FreshShopData(CreateGoods()));
        Receive<ConquerShopPurchase>(ServerMsgDefine.SERVER_CUSTOMMSG_CSSHOP_BUY_SUCCEED, ShopBuySuccess);
        Follow(RolePropertyManager.CurAtkCityValue, () => Shown?.OnCurAtkCityValueChange());
        Follow(RolePropertyManager.EXPLOITCUR, () => Shown?.Refresh());
        Follow(RolePropertyManager.CS_CURBUYCOUNT, () => Shown?.TimesChange());
        Request(static () => RedPointDataService.MarkSeen(RedNoteType.RNT_CONQUER_SHOP));
    }

    protected override void OnShown(ConquerShopPanel panel) => panel.FreshShopData(CreateGoods());

    /// <summary>
    /// The purchase count is read afresh from the record at each call. It is null until the record
    /// has a row for the offer, so a first purchase shows as a change too.
    /// </summary>
    protected override void OnPanel(ConquerShopPanel panel) =>
        panel.On<ConquerShopItem>(ConquerShopPanel.OnGetShopItemClickEvent, good =>
            SingleRequest.Send(
                panel.BuyButton,
                () => mConquerShopRecord.GetConquerShopRecordDataByID(good.ShopID)?.Times,
                () => Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CSSHOP_BUY, good.ShopID),
                UISoundCode.system_buy_sure
            )
        );

    /// <summary>
    /// Without the table this is an empty list, so callers need no null check.
    /// </summary>
    static List<ConquerShopInfo> Offers => Tables.Get<ConquerShopSerializer>()?.GetConquerShopInfo() ?? [];

    List<ConquerShopItem> CreateGoods()
    {
        var goods = new List<ConquerShopItem>();
        foreach (var row in Offers)
        {
            // No row means never bought: 0 purchases and time 0, which counts as a day before
            // today.
            var bought = mConquerShopRecord.GetConquerShopRecordDataByID(row.ID);
            var good = new ConquerShopItem
            {
                ShopID = row.ID,
                MaxBuyTimes = row.MaxCount,
                PriceType = (CSType)row.CSType,
                Price = row.NeedAmount,
                BuyTimes = bought?.Times ?? 0,
                Seconds = bought?.Seconds ?? 0,
            };
            good.TakeReward(row.RewardId);
            goods.Add(good);
        }
        return goods;
    }

    static void ShopBuySuccess(ConquerShopPurchase purchase)
    {
        if (Offers.Find(row => row.ID == purchase.Offer) is { } bought)
            API.CommonUI.ShowAwardPanel([bought.RewardId]);
    }
}
