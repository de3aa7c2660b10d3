namespace Ordovan.GameLogic.UI;

/// <summary>The buttons that start and end a recording, with its duration.</summary>
[Layout("RecordPanel")]
public sealed class RecordPanel : IPanel
{
    /// <summary>Raised when the player clicks the button that starts the recording.</summary>
    public const int Start = 1;

    /// <summary>Raised when the player clicks the button that stops the recording.</summary>
    public const int End = 2;

    [Child("RecStartButton")]
    CButton mRecStartButton = null!;

    [Child("RecStopButton")]
    CButton mRecStopButton = null!;

    [Child("RecTime")]
    CText mRecTime = null!;

    public override void OnStart()
    {
        base.OnStart();
        mRecStartButton.Clicked.Add(() => Raise(Start));
        mRecStopButton.Clicked.Add(() => Raise(End));
        Show(isRecording: false, seconds: 0);
    }

    public void Show(bool isRecording, int seconds)
    {
        mRecStartButton.Interactable = !isRecording;
        mRecStopButton.Interactable = isRecording;
        mRecTime.text = TimeSpan.FromSeconds(seconds).ToString("c", System.Globalization.CultureInfo.InvariantCulture);
    }
}
