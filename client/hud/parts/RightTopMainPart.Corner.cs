namespace Ordovan.GameLogic.UI;

// The corner with the clock, the connection and the battery.
public sealed partial class RightTopMainPart
{
    /// <summary>The kind of the device's connection. GPRS stands for mobile networks, with their generation.</summary>
    public enum NetStateType
    {
        NONE,

        /// <summary>A network that isn't a mobile one.</summary>
        WIFI,

        /// <summary>A mobile network of any generation, because devices don't report which one it is.</summary>
        GPRS2,

        /// <summary>Not in use: a mobile network of the third generation.</summary>
        GPRS3,

        /// <summary>Not in use: a mobile network of the fourth generation.</summary>
        GPRS4,
    }

    const string MAINSHOWTIME = "MainviewBottomLeftTime";
    const string MAINSHOWNET = "MainviewBottomLeftNet";
    const string MAINSHOWPOWER = "MainviewBottomLeftPower";
    const string BubbleDelayTimer = "BubbleDelayTimer";
    const string BubbleShowTimer = "BubbleShowTimer";
    const int GoodQuality = 2;
    const float NetSeconds = 5;
    const float PowerSeconds = 11;
    const float LowPower = 0.2f;

    // The icons for the quality of the connection, worst first.
    static readonly string[] wifiIcons = ["WIFI1", "WIFI2", "WIFI3"];
    static readonly string[] mobileIcons = ["GPRS1", "GPRS2", "GPRS3"];

    static readonly Color normalColor = Colors.White;
    static readonly Color lowColor = new(1, 0, 0);

    [Child("RightTopCorner/imgWiFi")]
    CImage mImgNet = null!;

    [Child("RightTopCorner/NetTips")]
    SceneObject mNetTips = null!;

    [Child("RightTopCorner/Battery", Optional = true)]
    SceneObject? mBattery;

    [Child("RightTopCorner/Battery/Fill/Fill", Optional = true)]
    CImage? mPower;

    [Child("RightTopCorner/Battery/Fill/Charing", Optional = true)]
    CImage? mCharging;

    [Child("RightTopCorner/txtTime")]
    CText mTime = null!;

    NetStateType mCurrentNetType;

    /// <summary>The round trip time to the server in milliseconds.</summary>
    float mCurrentPing;

    int netLv1 = -1;
    int netLv2 = -1;
    int mBubbleDelayTime = -1;
    int mBubbleMaxPing = -1;
    int mBubbleShowTime = -1;

    void StartCorner() => mNetTips.SetActive(false);

    void StartShowTopRight()
    {
        ShowTime();
        Repeat(MAINSHOWNET, NetSeconds, ShowNetQuality);
        Repeat(MAINSHOWPOWER, PowerSeconds, ShowPower);

        static void Repeat(string name, float seconds, Action show)
        {
            show();
            Helper.Timer.DestroyTimer(name);
            Helper.Timer.CreateRepeatTimer(name, seconds, _ => show());
        }
    }

    static void EndCorner()
    {
        foreach (
            var name in new string[] { MAINSHOWTIME, MAINSHOWNET, MAINSHOWPOWER, BubbleDelayTimer, BubbleShowTimer }
        )
            Helper.Timer.DestroyTimer(name);
    }

    /// <summary>Shows the time or, while pictures are still being drawn, how many are missing.</summary>
    void ShowTime()
    {
        var now = GameTime.GetLocalDataTime;
        mTime.text = LateAssets.Missing is { Count: > 0 } missingPictures
            ? API.Text.GetUIString("LoginPanel_Drawing", missingPictures.Count)
            : now.ToString("HH:mm:ss", System.Globalization.CultureInfo.InvariantCulture);
        // Wait for the start of the next second. A fixed interval would drift, and skip a second now and then.
        Helper.Timer.DestroyTimer(MAINSHOWTIME);
        Helper.Timer.CreateNormalTimer(MAINSHOWTIME, 1 - now.Millisecond / 1000f, _ => ShowTime());
    }

    void ShowNetQuality()
    {
        if (LaunchInfo.bAndroid || LaunchInfo.bIPhone)
            mCurrentNetType = (NetStateType)Helper.Sdk.Aided.GetNetworkType();
        mCurrentPing = Helper.Net.EchoTime;
        FreshNetQuality();
    }

    void ShowPower()
    {
        if (mPower is null)
            return;
        var level = Helper.Sdk.Aided.GetBatteryLevel();
        var isCharging = Helper.Sdk.Aided.GetBatteryStatus() == BatteryState.Charging;
        mBattery?.SetActive(level >= 0);
        if (level < 0)
            return;
        mCharging?.Owner.SetActive(isCharging);
        mPower.Color = !isCharging && level < LowPower ? lowColor : normalColor;
        mPower.FillAmount = level;
    }

    void FreshNetQuality()
    {
        var quality = GoodQuality;
        if (mCurrentPing > GetSetting(ref netLv2, "NetQualityLv2"))
            quality = 0;
        else if (mCurrentPing > GetSetting(ref netLv1, "NetQualityLv1"))
            quality = 1;
        // Show the icon only if the connection is slow.
        mImgNet.Owner.SetActive(quality < GoodQuality);
        mImgNet.ChangeSprite((mCurrentNetType > NetStateType.WIFI ? mobileIcons : wifiIcons)[quality]);
        if (mCurrentPing < GetSetting(ref mBubbleMaxPing, "BubbleMaxPing"))
            Helper.Timer.DestroyTimer(BubbleDelayTimer);
        else
            Helper.Timer.CreateNormalTimer(BubbleDelayTimer, GetSetting(ref mBubbleDelayTime, "BubbleDelayTime"), _ =>
                ShowNetTips()
            );
    }

    /// <summary>Shows the hint about the slow connection for a while, unless it is already there.</summary>
    void ShowNetTips()
    {
        var seconds = GetSetting(ref mBubbleShowTime, "BubbleShowTime");
        if (Helper.Timer.CreateNormalTimer(BubbleShowTimer, seconds, _ => mNetTips.SetActive(false)))
            mNetTips.SetActive(true);
    }

    /// <summary>Returns a number of the game's configuration, which is only read once.</summary>
    static int GetSetting(ref int cached, string key)
    {
        if (cached < 0)
            cached = API.Text.GetGameConfigInt(key);
        return cached;
    }
}
