namespace Ordovan.GameLogic.Service;

public abstract class HallGiftPanelService<TPanel>(HallGifts gifts) : WindowService<TPanel>
    where TPanel : HallGiftPanel, new()
{
    protected override void OnStart(VarStore? varStore)
    {
        gifts.Keep(Subscriptions, Refresh);
        foreach (var property in gifts.Properties)
            Follow(property, Refresh);
        // Follow the red points too: a new day brings new gifts, but changes none of the properties above.
        Listen(EventDefine.OnRedPointChange, _ => Refresh());
    }

    protected override void OnPanel(TPanel panel)
    {
        panel.On<HallGift>(HallGiftPanel.Take, static gift =>
            Helper.Net.SendCustom(gift.Message, gift.Level > 0 ? VarStores.Of(gift.Level) : VarStore.CreateVarStore())
        );
    }

    protected override void OnShown(TPanel panel) => panel.Open(gifts);

    void Refresh() => Shown?.Show();
}
