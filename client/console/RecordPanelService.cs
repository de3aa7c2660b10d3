/*
 * Connects the recording panel's two buttons to the screen recorder and counts the seconds while
 * it runs. A click only sends a request; the panel changes once the recorder's callback reports
 * success, and a failure just shows its message. The timer is created and destroyed by the same
 * key.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The service for recording the screen, on platforms that support it.</summary>
public sealed class RecordPanelService : WindowService<RecordPanel>
{
    const string RecordTime = "RecordTimeKey";

    static ReplayKitService Kit => Helper.Sdk.ReplayKit;

    protected override RecordPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigher<RecordPanel>(varStore);

    protected override void OnPanel(RecordPanel panel)
    {
        panel.On(RecordPanel.Start, () => Kit.StartRecording(OnStarted));
        panel.On(RecordPanel.End, () => Kit.StopRecording(OnStopped));
    }

    /// <param name="message">The reason if the recording couldn't be started.</param>
    void OnStarted(bool isDone, string message)
    {
        if (!isDone)
        {
            API.CommonUI.ShowMsgBox(message);
            return;
        }
        const float secondsBetweenUpdates = 1;
        var seconds = 0;
        Shown?.Show(isRecording: true, seconds);
        Helper.Timer.CreateRepeatTimer(RecordTime, secondsBetweenUpdates, _ =>
        {
            // Counts timer ticks, so after 75 of them the panel shows 00:01:15.
            seconds++;
            Shown?.Show(isRecording: true, seconds);
        });
    }

    /// <param name="message">The reason if the recording couldn't be stopped.</param>
    void OnStopped(bool isDone, string message)
    {
        // After a failed stop, the timer and the buttons stay as they are, so the player can try
        // again.
        if (!isDone)
        {
            API.CommonUI.ShowMsgBox(message);
            return;
        }
        ShowEnd();
        Kit.DisplayRecordingContent();
    }

    void ShowEnd()
    {
        Helper.Timer.DestroyTimer(RecordTime);
        Shown?.Show(isRecording: false, seconds: 0);
    }

    protected override void OnStart(VarStore? varStore) =>
        AtEnd(() =>
        {
            // Without a callback, OnStopped doesn't run here, so the recording isn't displayed and
            // ShowEnd has to be called separately.
            if (Kit.isRecording)
                Kit.StopRecording(null);
            ShowEnd();
        });
}
