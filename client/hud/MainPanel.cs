namespace Ordovan.GameLogic.UI;

/// <summary>
/// The main screen over the world map and the city. It has nine regions, each with its own part. Clicks reach <see
/// cref="MainPanelService"/> as one of the numbers below, and data from the service goes to the part of the region.
/// </summary>
[Layout("MainPanel")]
public sealed partial class MainPanel : IPanel
{
    public const int SELECT_MARCH_HANDLE = 285;
    public const int CLICK_MIP_MAP = 286;
    public const int GOTO_CITY_POS = 287;
    public const int OPEN_GM = 288;
    public const int RETREAT_MARCH = 289;
    public const int CLICK_MAIL = 290;
    public const int CLICK_BAG = 291;
    public const int CLICK_INNER_BAG = 292;
    public const int CLICK_TASK = 293;
    public const int CLICK_ALLIANCE = 294;
    public const int CLICK_CITY = 295;
    public const int CLICK_REPORT = 296;
    public const int CLICK_INNER_GM = 297;
    public const int CLICK_INNER_CITY = 298;
    public const int CLICK_CHAT = 299;
    public const int QUERY_FIGHT = 300;
    public const int CLICK_ARMY = 301;
    public const int CLICK_Trend = 302;
    public const int CLICK_RANK = 303;
    public const int CLICK_LandInfo = 304;
    public const int CLICK_ResInfo = 305;
    public const int CLICK_SHOP = 306;
    public const int CLICK_ACTIVITY = 307;
    public const int CLICK_LOGIN_ACTIVITY = 308;
    public const int CLICK_ARMY_CNT_ACTIVITY = 309;
    public const int CLICK_ARENA = 310;
    public const int CLICK_SENEVNLOGIN = 311;
    public const int CLICK_WELFARE = 312;
    public const int CLICK_ALLIANCEACTIVITY = 313;
    public const int CLICK_GROWTHBUTTON = 314;
    public const int CLICK_SEARCH = 315;
    public const int CLICK_RUINS_BATTLE = 316;
    public const int CLICK_FACEBOOK = 317;
    public const int CLICK_BINDPHONE = 318;
    public const int CLICK_OTHERTASK = 319;
    public const int CLICK_AMERICA_TREASURE = 320;
    public const int CLICK_OCEANIA_TREASURE = 321;
    public const int CLICK_Blue_Diamond = 322;
    public const int CLICK_QQ_Welfare = 323;
    public const int CLICK_INTRADUCTION = 324;

    public const int PARTSIZE = 9;

    /// <summary>The regions of the screen, column by column.</summary>
    public enum PartType
    {
        LeftTop,
        LeftMid,
        LeftBottom,
        MidTop,
        MidMid,
        MidBottom,
        RightTop,
        RightMid,
        RightBottom,
    }

    const string GuideTimer = "MainPanelGuideDataService";
    const float GuideCheckSeconds = 0.1f;
    const float WideAspectRatio = 2;

    /// <summary>
    /// How long the activity buttons stay hidden after a guide. The server only names the next guide after a moment,
    /// and the buttons would flash up between the two.
    /// </summary>
    const float NextGuideSeconds = 2;

    /// <summary>The guide that explains the activity buttons, so they must be visible.</summary>
    const int GuideOfActivities = 29;

    static readonly Vector2 phone = new(1408, 792);
    static readonly Vector2 widePhone = new(1280, 720);
    static readonly Vector2 desktop = new(1600, 900);

    readonly BaseMainPart?[] mMainPartArray =
    [
        new LeftTopMainPart(),
        new LeftMidMainPart(),
        new LeftBottomMainPart(),
        new MidTopMainPart(),
        new MidMidMainPart(),
        new MidBottomMainPart(),
        new RightTopMainPart(),
        new RightMidMainPart(),
        new RightBottomMainPart(),
    ];
    readonly List<SceneObject> mPartFatherList = new(PARTSIZE);
    float secondsWithoutGuide;

    public MainPanel()
        : base("MainPanel") => OnImmediatelyDestroy = false;

    public BaseMainPart? GetPartInfo(PartType type) => mMainPartArray[(int)type];

    // ---------- start and end

    public override void OnStart()
    {
        mPartFatherList.Clear();
        foreach (var type in Enum.GetValues<PartType>())
            if (GetChild(type + "Part") is { } node)
                mPartFatherList.Add(node);
        if (mPartFatherList.Count == PARTSIZE)
        {
            for (var i = 0; i < PARTSIZE; i++)
                Start(mMainPartArray[i]!, mPartFatherList[i]);
            ForwardFromParts();
        }
        if (API.DataService.Get<GuideDataService>() is { } guide)
            Helper.Timer.CreateRepeatTimer(GuideTimer, GuideCheckSeconds, _ => CheckGuide(guide));
    }

    void Start(BaseMainPart part, SceneObject node)
    {
        try
        {
            part.OnStart(node.Transform, Canvas);
        }
        catch (Exception e)
        {
            LogHelper.LogError("MainPanel::OnStart ", e.StackTrace);
        }
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        UpdateScreenResolution();
        var isWorldScene = varStore is not { } arguments || arguments.GetCount() == 0 || !arguments.GetBool(0);
        foreach (var part in mMainPartArray)
            part?.OnShow(isWorldScene);
        OnGuildAttacted(API.Role.GuildAttacted);
        API.Event.Send(EventDefine.MainPanelIsShow);
    }

    public override void OnHide()
    {
        foreach (var part in mMainPartArray)
            part?.OnHide();
        base.OnHide();
    }

    public override void OnDestroy()
    {
        foreach (var part in mMainPartArray)
        {
            part?.OnDestroy();
            part?.RemoveEventListeners();
        }
        Array.Clear(mMainPartArray);
        mPartFatherList.Clear();
        Helper.Timer.DestroyTimer(GuideTimer);
        base.OnDestroy();
    }

    /// <summary>Hides the activity buttons during the tutorial, so that they don't distract the player.</summary>
    void CheckGuide(GuideDataService guide)
    {
        var explainsActivities = API.Role.GuideID == GuideOfActivities;
        if (guide.HasGuide() && !explainsActivities)
        {
            // Also hide them behind an opening scene, otherwise they would be visible for a moment when it ends.
            secondsWithoutGuide = 0;
            ShowRightMidPart(false);
            return;
        }
        // Don't show the buttons while the player is choosing an army, because the other parts of the main screen are
        // hidden then.
        if (!IsShow() || GetPartNode(PartType.RightTop) is not { ActiveSelf: true })
            return;
        if (!explainsActivities)
        {
            secondsWithoutGuide += GuideCheckSeconds;
            if (secondsWithoutGuide < NextGuideSeconds)
                return;
        }
        Helper.Timer.DestroyTimer(GuideTimer);
        ShowRightMidPart(true);
    }

    // ---------- size and visibility

    public void UpdateScreenResolution()
    {
        if (Scaler is null)
            return;
        var onDesktop = LaunchInfo.bWin && !API.Setting.ForceMainPanelToPhoneMode;
        var wide = (float)Screen.Width / Screen.Height >= WideAspectRatio;
        Scaler.ReferenceResolution =
            onDesktop ? desktop
            : wide ? widePhone
            : phone;
        Scaler.ForceScale();
    }

    public void SetShowState(bool bShow) => UIPrefab?.SetActive(bShow);

    public void ShowRightMidPart(bool show) => GetPartNode(PartType.RightMid)?.SetActive(show);

    /// <summary>Shows only one region, for example while the player chooses armies.</summary>
    public void ShowMainPartByPartType(PartType partType)
    {
        for (var i = 0; i < mPartFatherList.Count; i++)
            mPartFatherList[i].SetActive(i == (int)partType);
    }

    public void ShowMainPart()
    {
        foreach (var node in mPartFatherList)
            node.SetActive(true);
    }

    SceneObject? GetPartNode(PartType type) => (int)type < mPartFatherList.Count ? mPartFatherList[(int)type] : null;
}
