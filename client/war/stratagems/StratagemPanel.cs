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

    /// <summary>Lists the stratagems for an attack or for a defence.</summary>
    /// <param name="running">The stratagem that the alliance already uses in this war, or null. No other one can be
    /// chosen until it ends.</param>
    public void Show(bool isAttack, StratagemStateData? running)
    {
        mRandomBtn.LooksDisabled = running is not null;
        var stratagems = Tables.Get<DStratagemWarSer>()?.GetDStratagemWarInfo(isAttack) ?? [];
        mRect.Fill(stratagems.ConvertAll(stratagem => new StratagemChoice(stratagem, running)));
    }
}
