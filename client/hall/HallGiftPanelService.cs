namespace Ordovan.GameLogic.Service;

public abstract class HallGiftPanelService<TPanel>(HallGifts gifts) : WindowService<TPanel> where TPanel : HallGiftPanel, new()
{
    protected override void OnStart(VarStore? varStore)
    {
        gifts.Keep(Subscriptions, Refresh);
        foreach (var property in gifts.Properties) Follow(property, Refresh);
    }

    protected override void OnPanel(TPanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ => panel.Open(gifts));
        panel.On<HallGift>(HallGiftPanel.Take, static gift =>
            Helper.Net.SendCustom(gift.Message, gift.Level > 0 ? VarStores.Of(gift.Level) : VarStore.CreateVarStore()));
    }

    void Refresh() => Shown?.Show();
}

/// <summary>Gifts for everybody who plays in the game hall.</summary>
public sealed class QQWelfarePanelService() : HallGiftPanelService<QQWelfarePanel>(new QQGifts());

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
