namespace Ordovan.GameLogic.UI;

/// <summary>
/// The message that people in the city are waiting with affairs for the player, and a button that leads there.
/// </summary>
[Layout("DailyTaskLinkInPanel")]
public sealed class DailyTaskLinkInPanel : IPanel
{
    /// <summary>Raised when the player clicks the button that leads to the city.</summary>
    public const int OnGoBtnClickEvent = 10002;

    [Child("Area/Close")]
    CButton mCloseBtn = null!;

    [Child("Area/BtnGo")]
    CButton mBtnGo = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mBtnGo.Clicked.Add(() => Raise(OnGoBtnClickEvent));
    }
}
