namespace Ordovan.Core.Helpers;

/// <summary>The start and the end of the platform SDK, and information about this build.</summary>
public sealed class InitEssentialService : IPlatformService
{
    const int PhoneSdkType = 0;

    /// <summary>
    /// Starts the SDK. The scene object receives the SDK's messages. The values from appid to channelID are only needed
    /// on iOS.
    /// </summary>
    public void InitPlatformSDKEnvironment(
        string gameObject,
        string appid,
        string appkey,
        string gameId,
        string pid,
        string channelID,
        bool debugMode
    )
    {
        if (LaunchInfo.bAndroid)
        {
            CallMain(SdkMethod.INIT_GAME_OBJECT, gameObject);
            CallMain(SdkMethod.SET_DEBUG_MODE, debugMode);
            CallUtility(SdkMethod.INIT_MOBILE, gameObject, debugMode);
        }
        else if (LaunchInfo.bIPhone)
        {
            LaunchiOS.InitiOSQuorlUnikit(gameObject, appid, appkey, gameId, pid, channelID, debugMode);
            LaunchiOS.InitiOSMobileSDK(gameObject, PhoneSdkType, debugMode);
        }
    }

    /// <summary>Returns "UNIKIT" if the platform handles login, logout and exit itself.</summary>
    public string GetUnikitSymbol()
    {
        LogHelper.Log("GetUnikitSymbol  0 ");
        if (LaunchInfo.bAndroid)
        {
            LogHelper.Log("GetUnikitSymbol  1");
            return AskMain<string>(SdkMethod.GET_CHANNEL_UNIKIT) ?? "";
        }
        if (LaunchInfo.bIPhone)
            return LaunchiOS.iOSGetChannelUnikit();
        LogHelper.Log("GetUnikitSymbol  2");
        return "";
    }

    /// <summary>Returns the id that selects the game's server addresses, or an empty text for the default.</summary>
    public string GetPlatformAddressID()
    {
        if (LaunchInfo.bAndroid)
            return AskMain<string>(SdkMethod.GET_CHANNEL_ADRESSID) ?? "";
        return LaunchInfo.bIPhone ? LaunchiOS.iOSGetAssetsMacro() : "";
    }

    /// <summary>Returns the name of the store or partner that distributes this build.</summary>
    public string GetChannelName()
    {
        if (LaunchInfo.bAndroid)
            return AskMain<string>(SdkMethod.GET_CHANNEL_NAME) ?? "";
        if (LaunchInfo.bIPhone)
            return LaunchiOS.iOSGetChannelName();
        return LaunchInfo.bWin || LaunchInfo.bUWP ? SalesChannels.Desktop : "";
    }

    public string GetPackageName()
    {
        if (LaunchInfo.bAndroid)
            return AskUtility<string>(SdkMethod.GET_APP_PACKAGE) ?? "";
        return LaunchInfo.bIPhone ? LaunchiOS.iOSGetPackageName() : "";
    }

    /// <summary>Sets the language of the platform's own windows, on iOS only.</summary>
    public void SetPlatformLanguage(int lanValue)
    {
        if (LaunchInfo.bIPhone)
            LaunchiOS.iOSSetSDKLanguage(lanValue);
    }

    /// <summary>Tells the platform's SDK which account and role have logged in, on iOS only.</summary>
    public void SetUserInfoAfterLogged(string aid, string roleid)
    {
        if (LaunchInfo.bIPhone)
            LaunchiOS.iOSSetUserInfoAfterLogged(aid, roleid);
    }

    /// <summary>
    /// Lets the platform's SDK handle the player's request to quit. Does nothing if <see cref="LaunchInfo.bAndroid"/>
    /// is false.
    /// </summary>
    public void ChannelExitGame()
    {
        if (LaunchInfo.bAndroid)
            CallMain(SdkMethod.CHANNEL_EXIT_GAME);
    }
}
