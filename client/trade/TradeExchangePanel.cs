/*
 * Lists the exchanges that the window's service passes to ShowExchangeList, together with the
 * number the player has left today. Refresh redraws the cells and the count without a new list,
 * for when only the player's own data has changed.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The exchanges of a trade house. Players can make a few of them each day.</summary>
[Layout("TradeExchangePanel")]
public sealed class TradeExchangePanel : FFBasePanel, IFollowsPurse
{
    [Child("Close")]
    CButton mClose = null!;

    [Child("FF/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("FF/Empty")]
    SceneObject mEmpty = null!;

    [Child("Count/Text")]
    CText mCount = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mScroll.SetCellClass<TradeExchangeScrollItem>();
        // Stays hidden until a list arrives, so that waiting for the server doesn't look like a
        // house without exchanges.
        mEmpty.SetActive(false);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        ShowCount();
    }

    public void ShowExchangeList(List<TradeExchangeItemData> list)
    {
        mEmpty.SetActive(list.Count == 0);
        mScroll.Renew(list);
        ShowCount();
    }

    public void Refresh()
    {
        mScroll.RefreshCells();
        ShowCount();
    }

    void ShowCount()
    {
        var remainingExchanges = API.Role.TradeHouseRemainingExchangeCount;
        var countText = API.Text.GetUIString("UI_Trade_Of", remainingExchanges, API.Role.TradeHouseMaxExchangeCount);
        // With 0 of 5 left, only this label gets the red format; the dialog content below takes
        // the plain countText.
        mCount.text = remainingExchanges < 1 ? API.Text.GetUIString("StaticsFontColorRed2", countText) : countText;
        InsertDialogContent(
            Wording.Labelled(API.Text.GetUIString("UI_ExchangeCountToday"), countText),
            cleanPrevContent: true
        );
    }
}
