namespace Ordovan.GameLogic.Service;

/// <summary>Records the screen on platforms that support it.</summary>
public sealed class RecordPanelService : WindowService<RecordPanel>
{
    const string RecordTime = "RecordTimeKey";

    static ReplayKitService Kit => Helper.Sdk.ReplayKit;

    protected override RecordPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigher<RecordPanel>(varStore);

    protected override void OnPanel(RecordPanel panel)
    {
        panel.On(RecordPanel.Start, () => Kit.StartRecording(
                (done, message) =>
                {
                    if (!done)
                        API.CommonUI.ShowMsgBox(message);
                    else
                    {
                        var seconds = 0;
                        panel.Show(true, 0);
                        Helper.Timer.CreateRepeatTimer(RecordTime, 1, _ => Shown?.Show(true, ++seconds));
                    }
                }
            ));
        panel.On(RecordPanel.End, () => Kit.StopRecording(
                (done, message) =>
                {
                    if (!done)
                        API.CommonUI.ShowMsgBox(message);
                    else
                    {
                        End();
                        Kit.DisplayRecordingContent();
                    }
                }
            ));
    }

    void End()
    {
        Helper.Timer.DestroyTimer(RecordTime);
        Shown?.Show(false, 0);
    }

    public override bool Stop()
    {
        if (Kit.isRecording)
            Kit.StopRecording(null);
        End();
        return base.Stop();
    }
}
