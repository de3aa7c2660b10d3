namespace Ordovan.GameLogic.Service;

/// <summary>The service for recording the screen, on platforms that support it.</summary>
public sealed class RecordPanelService : WindowService<RecordPanel>
{
    const string RecordTime = "RecordTimeKey";

    static ReplayKitService Kit => Helper.Sdk.ReplayKit;

    protected override RecordPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigher<RecordPanel>(varStore);

    protected override void OnPanel(RecordPanel panel)
    {
        panel.On(RecordPanel.Start, () => Kit.StartRecording(
                (isDone, message) =>
                {
                    if (!isDone)
                        API.CommonUI.ShowMsgBox(message);
                    else
                    {
                        var seconds = 0;
                        panel.Show(isRecording: true, seconds: 0);
                        Helper.Timer.CreateRepeatTimer(RecordTime, 1, _ => Shown?.Show(isRecording: true, ++seconds));
                    }
                }
            ));
        panel.On(RecordPanel.End, () => Kit.StopRecording(
                (isDone, message) =>
                {
                    if (!isDone)
                        API.CommonUI.ShowMsgBox(message);
                    else
                    {
                        ShowEnd();
                        Kit.DisplayRecordingContent();
                    }
                }
            ));
    }

    void ShowEnd()
    {
        Helper.Timer.DestroyTimer(RecordTime);
        Shown?.Show(isRecording: false, seconds: 0);
    }

    protected override void OnStart(VarStore? varStore) =>
        AtEnd(() =>
        {
            if (Kit.isRecording)
                Kit.StopRecording(null);
            ShowEnd();
        });
}
