namespace Ordovan.GameLogic.UI;

/// <summary>The button that opens and closes the log.</summary>
[Layout("LogTipPanel")]
public sealed class LogTipPanel : IPanel
{
    /// <summary>Raised when the player clicks the button.</summary>
    public const int Press = 1;

    [Child("LogButton")]
    CButton mLogBtn = null!;

    public override void OnStart()
    {
        base.OnStart();
        mLogBtn.Clicked.Add(() => Raise(Press));
    }
}
