using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>The native functions that record the screen on iOS.</summary>
public static class ReplayKitDllimport
{
    public static bool VxdIsSupportReplay() => PhoneKit.GetAnswer(otherwise: false);

    public static void VxdStartRecording() => PhoneKit.Call();

    public static void VxdStopRecording() => PhoneKit.Call();

    public static void VxdDiscardRecording() => PhoneKit.Call();

    public static void VxdDisplayRecordingContent() => PhoneKit.Call();
}

/// <summary>Records the screen on iOS.</summary>
public static class ReplayKit
{
    public static bool IsSupportReplay() => PhoneKit.Ask(ReplayKitDllimport.VxdIsSupportReplay, fallback: false);

    public static void StartRecording() => PhoneKit.Run(ReplayKitDllimport.VxdStartRecording);

    public static void StopRecording() => PhoneKit.Run(ReplayKitDllimport.VxdStopRecording);

    public static void DiscardRecording() => PhoneKit.Run(ReplayKitDllimport.VxdDiscardRecording);

    public static void DisplayRecordingContent() => PhoneKit.Run(ReplayKitDllimport.VxdDisplayRecordingContent);
}

/// <summary>The callbacks of the screen recording on iOS.</summary>
public static class ReplayKitCallbackDefine
{
    public const string ON_START_RECORDING = "OnStartRecordingCallback";
    public const string ON_STOP_RECORDING = "OnStopRecordingCallback";
}

/// <summary>
/// Records the screen on devices that support it. The service only learns from the SDK's answers whether a recording is
/// running.
/// </summary>
public sealed class ReplayKitService : IPlatformService
{
    public delegate void ReplayKitCallBack(bool result, string msg);

    ReplayKitCallBack? replayKitStartCallBack;
    ReplayKitCallBack? replayKitStopCallBack;

    public bool isRecording { get; set; }

    public override void CreateService()
    {
        if (LaunchInfo.bIPhone)
        {
            RegisterHandler(ReplayKitCallbackDefine.ON_START_RECORDING, OnStartRecordHandler);
            RegisterHandler(ReplayKitCallbackDefine.ON_STOP_RECORDING, OnStopRecordHandler);
        }
        base.CreateService();
    }

    public bool IsSupportReplayKit() => ReplayKit.IsSupportReplay();

    /// <summary>Starts to record the screen. The callback gets whether it worked, and the error message.</summary>
    public void StartRecording(ReplayKitCallBack? callBack)
    {
        replayKitStartCallBack = callBack;
        ReplayKit.StartRecording();
    }

    /// <summary>Ends the recording. The callback gets whether it worked, and the error message.</summary>
    public void StopRecording(ReplayKitCallBack? callBack)
    {
        replayKitStopCallBack = callBack;
        ReplayKit.StopRecording();
    }

    public void DisplayRecordingContent() => ReplayKit.DisplayRecordingContent();

    public void OnStartRecordHandler(string data) =>
        ReportResult(nameof(OnStartRecordHandler), data, recording: true, replayKitStartCallBack);

    public void OnStopRecordHandler(string data) =>
        ReportResult(nameof(OnStopRecordHandler), data, recording: false, replayKitStopCallBack);

    void ReportResult(string name, string data, bool recording, ReplayKitCallBack? callBack)
    {
        try
        {
            var answer = JsonNode.Parse(data);
            var isSuccessful = Tolerant.Bool(Json.RequireText(answer, "result"));
            var message = Json.RequireText(answer, "errormsg");
            if (isSuccessful)
                isRecording = recording;
            callBack?.Invoke(isSuccessful, message);
        }
        catch (Exception fault)
        {
            LogHelper.LogError($"ReplayKitService::{name} = ", fault.Message);
        }
    }

    // ---------- not in use

    public void DiscardRecording() => ReplayKit.DiscardRecording();
}
