namespace Ordovan.GameLogic.UI;

[Layout("RecordPanel")]
public sealed class RecordPanel : IPanel
{
    public const int Start = 1;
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
        Show(false, 0);
    }

    public void Show(bool running, int seconds)
    {
        (mRecStartButton.Interactable, mRecStopButton.Interactable) = (!running, running);
        mRecTime.text = TimeSpan.FromSeconds(seconds).ToString("c", System.Globalization.CultureInfo.InvariantCulture);
    }
}
