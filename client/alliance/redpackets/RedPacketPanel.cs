namespace Ordovan.GameLogic.UI;

/// <summary>The window with the alliance's red packets, which are gifts that members' purchases have brought.</summary>
[Layout("RedPacketPanel")]
public sealed class RedPacketPanel : IPanel
{
    [Child("shade")]
    CButton mShade = null!;

    [Child("UI/Frame/btnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("UI/None")]
    SceneObject mNone = null!;

    [Child("BtnSend")]
    CButton mBtnSend = null!;

    public override void OnStart()
    {
        base.OnStart();
        mShade.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnSend.Clicked.Add(OnClickSend);
        mBtnSend.LooksDisabled = !Helper.shopHelper.HasStore;
        mScroll.SetCellClass<RedPacketItem>();
        Forward(mScroll, RedPacketItem.ONGETGIFT);
        mNone.SetActive(false);
    }

    public void FreshPanel(List<RedPacketItemData> packets)
    {
        mScroll.Renew(packets);
        mNone.SetActive(packets.Count == 0);
    }

    /// <summary>Explains that red packets come with packs from the shop, or that this server sells none.</summary>
    static void OnClickSend()
    {
        if (!Helper.shopHelper.HasStore)
            API.CommonUI.ShowSystemText(API.Text.GetUIString(PayOrders.NothingSold));
        else
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("UI_RedPacket_12"), // "Packs from the shop contain gifts for the alliance."
                MessageBoxType.OK,
                static _ => OnGoTo(),
                confrContent: API.Text.GetUIString("UI_RedPacket_13") // "To the shop"
            );
    }

    static void OnGoTo()
    {
        if (!API.UIService.StateRunning<ShopPanelService>())
            API.UIService.Open<ShopPanelService>();
    }
}
