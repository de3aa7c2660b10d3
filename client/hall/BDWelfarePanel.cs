namespace Ordovan.GameLogic.UI;

/// <summary>The gifts for paying members of the game hall.</summary>
[Layout("BlueDiamondWelfarePanel")]
public sealed class BDWelfarePanel : HallGiftPanel
{
    /// <summary>Raised when the player wants to become a member.</summary>
    public const int Join = 15000;

    /// <summary>Raised when the player wants to read about the membership.</summary>
    public const int Page = 10003;

    [Child("FF/Join")]
    CButton mJoin = null!;

    [Child("FF/Page")]
    CButton mPage = null!;

    public override void OnStart()
    {
        base.OnStart();
        mJoin.Clicked.Add(() => Raise(Join));
        mPage.Clicked.Add(() => Raise(Page));
    }
}
