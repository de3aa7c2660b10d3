using System.Globalization;

namespace Ordovan.Core.Helpers;

// Members that nothing calls yet. Most of them ask the SDK to upload log files. Requests whose answers have the same
// fields share a handler, which is that of the latest one.
public sealed partial class TrackInService
{
    public delegate void OnTrackTrimMemoryHandler(int level);
    public delegate void OnTrackCommonTwoParamsHandler(bool isSuccess, string result);
    public delegate void OnTrackCommonThreeParamsHandler(bool isSuccess, string result, int type);

    OnTrackTrimMemoryHandler? mOnTrackTrimMemoryHandler;
    OnTrackCommonTwoParamsHandler? mOnTrackCommonTwoParamsHandler;
    OnTrackCommonThreeParamsHandler? mOnTrackCommonThreeParamsHandler;

    /// <summary>Sets the handler for requests of the system to free memory. They only occur on Android.</summary>
    public void MobileTrackTrimMemory(OnTrackTrimMemoryHandler? handler)
    {
        mOnTrackTrimMemoryHandler = handler;
        if (LaunchInfo.bAndroid)
            CallUtility(SdkMethod.VEXA_TRIM_MEMORY);
    }

    /// <summary>Sends a file about the update of the game.</summary>
    /// <param name="uploadUrl">Ignored.</param>
    public void MobileTrackCrashUpdateInfo(string uploadUrl, string filePath, OnTrackCommonTwoParamsHandler? handler)
    {
        mOnTrackCommonTwoParamsHandler = handler;
        CallSdk(SdkMethod.SEND_UPDATE_INFO, TrackServeriOS.iOSTrackCrashUpdateInfo, filePath);
    }

    /// <summary>Sends a report about lag, which is "kartun" in Chinese.</summary>
    public void MobileTrackCrashKartunToServer(
        string uploadUrl,
        string filePath,
        OnTrackCommonTwoParamsHandler? handler
    )
    {
        mOnTrackCommonTwoParamsHandler = handler;
        CallSdk(SdkMethod.SEND_KARTUN_TO_SERVER, TrackServeriOS.iOSTrackCrashKartunToServer, uploadUrl, filePath);
    }

    public void MobileTrackCrashUploadLogFile(
        string uploadUrl,
        string filename,
        string fileid,
        int type,
        OnTrackCommonThreeParamsHandler? handler
    )
    {
        mOnTrackCommonThreeParamsHandler = handler;
        CallSdk(
            SdkMethod.UP_LOAD_LOG_FILE,
            TrackServeriOS.iOSTrackCrashUploadLogFile,
            uploadUrl,
            filename,
            fileid,
            type
        );
    }

    public void MobileTrackCrashUploadLogFileByZip(
        string uploadUrl,
        string filename,
        string fileid,
        int zipsize,
        int type,
        OnTrackCommonThreeParamsHandler? handler
    )
    {
        mOnTrackCommonThreeParamsHandler = handler;
        CallSdk(
            SdkMethod.UP_LOAD_LOG_FILE_BY_ZIP,
            TrackServeriOS.iOSTrackCrashUploadLogFileByZip,
            uploadUrl,
            filename,
            fileid,
            zipsize,
            type
        );
    }

    public void MobileTrackCrashSyncUploadLogFileByZip(
        string uploadUrl,
        string filename,
        string fileid,
        int zipsize,
        int type,
        OnTrackCommonThreeParamsHandler? handler
    )
    {
        mOnTrackCommonThreeParamsHandler = handler;
        if (LaunchInfo.bAndroid)
            CallUtility(SdkMethod.SYNC_UPLOAD_LOGFILE_ZIP, uploadUrl, filename, fileid, zipsize, type);
    }

    void AnswerTwo(string data)
    {
        if (mOnTrackCommonTwoParamsHandler is null)
            return;
        var fields = GetAndroidStr(data);
        mOnTrackCommonTwoParamsHandler(bool.Parse(fields[0]), fields[1]);
    }

    void AnswerThree(string data)
    {
        if (mOnTrackCommonThreeParamsHandler is null)
            return;
        var fields = GetAndroidStr(data);
        mOnTrackCommonThreeParamsHandler(bool.Parse(fields[0]), fields[1], Number(fields[2]));
    }

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    public void MobileTrackDeviceFrame(int frame) =>
        CallSdk(SdkMethod.ACTION_SEND_DEVICE_FRAME, TrackServeriOS.iOSTrackDeviceFrame, frame);

    /// <summary>Has no effect. It was only for iOS, where tracking is switched off.</summary>
    public void MobileTrackActionEvent(int eventid, string content) =>
        CallSdk("", TrackServeriOS.iOSTrackActionEvent, eventid, content);

    public void MobileTrackCrashTestNative() =>
        CallSdk(SdkMethod.CRASH_TEST_NATIVE, TrackServeriOS.iOSTrackCrashTestNative);

    public void MobileTrackCrashTestPlatform() =>
        CallSdk(SdkMethod.CRASH_TEST_JAVA, TrackServeriOS.iOSTrackCrashTestIOS);
}
