/*
 * Runs the start in two steps. WhenCreated either takes over the values passed on, opens the start
 * scene and removes its owner, or creates the managers. WhenStarted loads them, fills LaunchInfo
 * and Config from the SDK, sets the delegate and begins the updater. An exception after the
 * loading is logged and shown to the player as a failed start.
 */
using Ordovan.Core.InvertToLaunchDelegate;

namespace Ordovan.GameLogic.Guide;

/// <summary>
/// The second stage of the start. Creates the managers, asks the platform SDK for the sales channel, and starts the
/// updater.
/// </summary>
public sealed class ProgramEntry : Component
{
    const string UnikitSymbol = "UNIKIT";

    protected override void WhenCreated()
    {
        // In the game library all static fields are still empty, so continue with the values that the installed program
        // has passed on.
        if (HandOver.Take())
        {
            StartScene.Open();
            Destroy(Owner);
            return;
        }
        LogHelper.LogWarning("programEntry  create");
        Helper.Create();
        API.Create();
        LogHelper.LogWarning("programEntry  created");
    }

    protected override void WhenStarted()
    {
        LogHelper.LogWarning("programEntry  start");
        Helper.Load();
        try
        {
            LogHelper.LogWarning("programEntry  InitSystem");
            InitSdk();
            InvertToLaunchDelegate.Instance.SetDelegate();
            RunGame();
        }
        catch (Exception fault)
        {
            LogHelper.LogError("EntryGuide ", fault);
            GuideUI.Instance.ShowStartFailed();
        }
    }

    /// <summary>
    /// Leaves LaunchInfo and Config as they are on platforms other than the four tested here.
    /// </summary>
    static void InitSdk()
    {
        LogHelper.LogWarning("InitSdk");
        var sdk = Helper.Sdk.InitSdk;
        if (LaunchInfo.bAndroid || LaunchInfo.bIPhone)
        {
            var symbol = sdk.GetUnikitSymbol();
            LaunchInfo.bUNIKIT = symbol == UnikitSymbol;
            LogHelper.LogWarning("UnikitSymbol = ", symbol, " bUNIKIT = ", LaunchInfo.bUNIKIT);
            LaunchInfo.SetAdressID(sdk.GetPlatformAddressID());
            SetChannelName();
            Config.BundleIdentifier = sdk.GetPackageName();
            Config.mediaId = Helper.Sdk.Track.AdsTrackGetMediaID();
        }
        else if (LaunchInfo.bUWP || LaunchInfo.bWin)
        {
            // Here the flag is set without asking the SDK for its symbol. On Windows it keeps its
            // value.
            if (LaunchInfo.bUWP)
                LaunchInfo.bUNIKIT = true;
            SetChannelName();
        }
    }

    /// <summary>
    /// A missing name doesn't stop the start: the error is logged and Config keeps its earlier
    /// value.
    /// </summary>
    static void SetChannelName()
    {
        var name = Helper.Sdk.InitSdk.GetChannelName();
        if (string.IsNullOrEmpty(name))
            LogHelper.LogError("strChannelUniqueName is null.");
        else
            Config.strChannelUniqueName = name;
    }

    void RunGame()
    {
        LogHelper.LogWarning("programEntry  RunGame");
        // Begin the updater first: if this throws, the owner still exists when WhenStarted reports
        // the failure.
        NextStage.Begin<Updater>();
        Destroy(Owner);
    }
}
