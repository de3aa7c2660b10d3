namespace Ordovan.GameLogic.UI;

/// <summary>The window with the eras of the world, up to the next one.</summary>
[Layout("WorldTrendPanel")]
public sealed class WorldTrendPanel : IPanel
{
    /// <summary>Raised by a row when the player collects its reward, with the <see cref="TrendCellData"/>.</summary>
    public const int CLICK_ITEM_AWARDBTN_GET = 1;

    /// <summary>Raised when the player collects the reward of an era, with the era's number.</summary>
    public const int CLICK_SEND_AWARDBTN_GET = 2;

    [Child("UIBack/btnClose")]
    CButton mbtnClose = null!;

    [Child("DataScroll")]
    LoopVerticalScrollRect mRect = null!;

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        mRect.SetCellClass<WorldTrendCell>();
        mRect.On<TrendCellData>(CLICK_ITEM_AWARDBTN_GET, era =>
            Raise(CLICK_SEND_AWARDBTN_GET, era.mConfigInfo.EraIndex)
        );
    }

    /// <summary>
    /// Fills the list. If the number of eras in it has changed, it scrolls to the current era. Otherwise it keeps its
    /// scroll position.
    /// </summary>
    public void Show(List<TrendCellData> eras, int currentEra)
    {
        var wasFilled = mRect.totalCount == eras.Count;
        mRect.SetObjectsToFill(eras);
        if (wasFilled)
            mRect.RefreshCells();
        else
            mRect.GoTo(currentEra - 1);
    }
}
