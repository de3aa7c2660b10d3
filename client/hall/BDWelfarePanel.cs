namespace Ordovan.GameLogic.UI;

[Layout("BlueDiamondWelfarePanel")]
public sealed class BDWelfarePanel : HallGiftPanel
{
    public const int Join = 15000;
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
