/*
 * Redraws the gift window when the record of collected gifts or a followed property changes, and
 * sends the message of the gift that the player collects.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The base of the windows with the gifts of the game hall.</summary>
public abstract class HallGiftPanelService<TPanel>(HallGifts gifts) : WindowService<TPanel>
    where TPanel : HallGiftPanel, new()
{
    protected override void OnStart(VarStore? varStore)
    {
        gifts.Keep(Subscriptions, Refresh);
        FollowAll(Refresh, gifts.Properties);
    }

    protected override void OnPanel(TPanel panel)
    {
        panel.On<HallGift>(HallGiftPanel.Take, static gift =>
        {
            if (gift.Level > 0)
                Helper.Net.Send(gift.Message, gift.Level);
            else
                Helper.Net.Send(gift.Message);
        });
    }

    protected override void OnShown(TPanel panel) => panel.Open(gifts);

    /// <summary>
    /// Calls Show rather than Open, so an update keeps the page that the player has chosen.
    /// </summary>
    void Refresh() => Shown?.Show();
}
