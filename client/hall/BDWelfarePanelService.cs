namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the gifts for paying members of the game hall. Players can also become members there.
/// </summary>
public sealed class BDWelfarePanelService() : HallGiftPanelService<BDWelfarePanel>(new BlueDiamondGifts())
{
    protected override void OnPanel(BDWelfarePanel panel)
    {
        base.OnPanel(panel);
        panel.On(BDWelfarePanel.Page, static () => Helper.mQQMsgHelper?.OpenVip());
        panel.On(BDWelfarePanel.Join, static () => Helper.mQQMsgHelper?.BuyVip());
    }
}
