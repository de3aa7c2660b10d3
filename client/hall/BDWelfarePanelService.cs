namespace Ordovan.GameLogic.Service;

/// <summary>Gifts for its members, and the way to become one.</summary>
public sealed class BDWelfarePanelService() : HallGiftPanelService<BDWelfarePanel>(new BlueDiamondGifts())
{
    protected override void OnPanel(BDWelfarePanel panel)
    {
        base.OnPanel(panel);
        panel.AddEventListener(BDWelfarePanel.Page, static _ => Helper.mQQMsgHelper?.OpenVip());
        panel.AddEventListener(BDWelfarePanel.Join, static _ => Helper.mQQMsgHelper?.BuyVip());
    }
}
