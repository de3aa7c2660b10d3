namespace Ordovan.GameLogic.UI;

/// <summary>Not in use: a message that stays on the screen while the game hall's purchase page is open.</summary>
[Layout("QQBuyPanel")]
public sealed class QQBuyPanel : IPanel
{
    [Child("UIFrame/btnClose")]
    CButton mClose = null!;

    [Child("Tips")]
    CText mTips = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mTips.text = API.Text.GetUIString("QQBuyPanel001"); // "Finish the purchase on the page that has opened."
    }
}
