namespace Ordovan.GameLogic.UI;

/// <summary>The stratagems that the player can choose from, with a button for a random one.</summary>
[Layout("StratagemPanel")]
public sealed class StratagemPanel : IPanel
{
    /// <summary>Raised with the id of the stratagem that the player has chosen.</summary>
    public const int CLICK_ITEM_OK = 1001;

    /// <summary>Raised when the player leaves the choice of the stratagem to chance.</summary>
    public const int CLICK_ITEM_RANDOM = 1002;

    [Child("CondScroll")]
    LoopVerticalScrollRect mRect = null!;

    [Child("UIFrame/btnClose")]
    CButton mCloseBtn = null!;

    [Child("UIFrame/BtnRandom")]
    CButton mRandomBtn = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mRandomBtn.Clicked.Add(() => Raise(CLICK_ITEM_RANDOM));
        mRect.SetCellClass<StratagemCell>();
        Forward(mRect, CLICK_ITEM_OK);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var isAttack = varStore?.Get<StratagemPanelService.Arguments>() is null;
        mRect.Fill(Tables.Get<DStratagemWarSer>()?.GetDStratagemWarInfo(isAttack) ?? []);
        ShowRunning();
    }

    public void ShowRunning()
    {
        mRandomBtn.LooksDisabled = StratagemCell.RunningStratagem is not null;
        mRect.RefreshCells();
    }
}
