namespace Ordovan.GameLogic.UI;

/// <summary>The question whether to quit.</summary>
[Layout("QQMessagePanel")]
public sealed class QQMessagePanel : FFBasePanel
{
    /// <summary>Raised when the player wants to quit.</summary>
    public const int Leave = 1;

    [Child("Close")]
    CButton mCloseBtn = null!;

    [Child("FF/Yes")]
    CButton mYesBtn = null!;

    [Child("FF/No")]
    CButton mNoBtn = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mNoBtn.Clicked.Add(Close);
        mYesBtn.Clicked.Add(() => Raise(Leave));
    }
}
