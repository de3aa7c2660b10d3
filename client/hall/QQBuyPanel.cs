namespace Ordovan.GameLogic.UI;

/// <summary>Stands while the hall's page for a purchase is open.</summary>
[Layout("QQBuyPanel")]
public sealed class QQBuyPanel() : IPanel("QQBuyPanel")
{
    [Child("UIFrame/btnClose")] CButton mClose = null!;
    [Child("Tips")] CText mTips = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mTips.text = API.Text.GetUIString("QQBuyPanel001");
    }
}
