namespace Ordovan.GameLogic.UI;

/// <summary>
/// The main screen over the world map and the city. It has nine parts, each in its own class, which follow the player's
/// data themselves. Most clicks reach <see cref="MainPanelService"/> as one of the numbers below. Through this panel,
/// the service also tells the parts what other features want to show there.
/// </summary>
[Layout("MainPanel")]
public sealed partial class MainPanel : IPanel
{
    /// <summary>
    /// Raised when the player chooses an army in the list on the left. Value: its <see cref="MainLeftArmyCellData"/>.
    /// </summary>
    public const int SELECT_MARCH_HANDLE = 285;

    /// <summary>Raised when the player opens the map of the whole world.</summary>
    public const int CLICK_MIP_MAP = 286;

    /// <summary>Raised when the player chooses a city in the list below the map. Values: its x and y.</summary>
    public const int GOTO_CITY_POS = 287;

    /// <summary>Raised when the player opens the developers' console.</summary>
    public const int OPEN_GM = 288;

    /// <summary>
    /// Raised when the player clicks the button of an army in the list on the right. The values are those of
    /// <see cref="RetreatInfoScrollCell.RetreatInfoCell_Selected"/>.
    /// </summary>
    public const int RETREAT_MARCH = 289;

    /// <summary>Raised when the player opens the mails.</summary>
    public const int CLICK_MAIL = 290;

    /// <summary>Raised when the player opens their heroes and cards.</summary>
    public const int CLICK_BAG = 291;

    /// <summary>Raised when the player opens the tasks. Value: the id of the task to show first, 0 for any.</summary>
    public const int CLICK_TASK = 293;

    /// <summary>Raised when the player opens the alliance.</summary>
    public const int CLICK_ALLIANCE = 294;

    /// <summary>Raised when the player enters their main city.</summary>
    public const int CLICK_CITY = 295;

    /// <summary>Raised when the player opens the battle reports.</summary>
    public const int CLICK_REPORT = 296;

    /// <summary>Raised when the player leaves a city for the world map.</summary>
    public const int CLICK_INNER_CITY = 298;

    /// <summary>Raised when the player opens the chat.</summary>
    public const int CLICK_CHAT = 299;

    /// <summary>
    /// Raised after <see cref="SELECT_MARCH_HANDLE"/> if the chosen army waits for its next fight. Value: its <see
    /// cref="ArmyPosCellData"/>.
    /// </summary>
    public const int QUERY_FIGHT = 300;

    /// <summary>Raised when the player opens the armies.</summary>
    public const int CLICK_ARMY = 301;

    /// <summary>Raised when the player opens the eras of the world.</summary>
    public const int CLICK_Trend = 302;

    /// <summary>Raised when the player opens the rankings.</summary>
    public const int CLICK_RANK = 303;

    /// <summary>Raised when the player clicks the number of their tiles, which opens their holdings.</summary>
    public const int CLICK_LandInfo = 304;

    /// <summary>Raised when the player clicks their resources, which opens their holdings.</summary>
    public const int CLICK_ResInfo = 305;

    /// <summary>Raised when the player opens the shop for real money.</summary>
    public const int CLICK_SHOP = 306;

    /// <summary>Raised when the player opens the activities.</summary>
    public const int CLICK_ACTIVITY = 307;

    /// <summary>Raised when the player opens the rewards for the number of their soldiers.</summary>
    public const int CLICK_ARMY_CNT_ACTIVITY = 309;

    /// <summary>Raised when the player opens the arena.</summary>
    public const int CLICK_ARENA = 310;

    /// <summary>Raised when the player opens the tasks of the first seven days.</summary>
    public const int CLICK_SENEVNLOGIN = 311;

    /// <summary>Raised when the player opens the welfare window.</summary>
    public const int CLICK_WELFARE = 312;

    /// <summary>Raised when the player opens the contests.</summary>
    public const int CLICK_ALLIANCEACTIVITY = 313;

    /// <summary>Raised when the player opens the list of long-term activities in which they can earn heroes.</summary>
    public const int CLICK_GROWTHBUTTON = 314;

    /// <summary>Raised when the player opens the search for land.</summary>
    public const int CLICK_SEARCH = 315;

    /// <summary>Raised when the player has clicked the notice about the world's current special event.</summary>
    public const int CLICK_RUINS_BATTLE = 316;

    /// <summary>Raised when the player opens the invitation to the page where the game's players meet.</summary>
    public const int CLICK_FACEBOOK = 317;

    /// <summary>Raised when the player opens the window for their phone number.</summary>
    public const int CLICK_BINDPHONE = 318;

    /// <summary>Raised when the player opens the growth and conquest tasks.</summary>
    public const int CLICK_OTHERTASK = 319;

    /// <summary>Raised when the player opens the gifts for members of the game hall.</summary>
    public const int CLICK_Blue_Diamond = 322;

    /// <summary>Raised when the player opens the gifts for everybody who plays through the game hall.</summary>
    public const int CLICK_QQ_Welfare = 323;

    /// <summary>
    /// Not in use, because its button is always hidden: raised when the player opens the web page that introduces the
    /// game.
    /// </summary>
    public const int CLICK_INTRADUCTION = 324;

    public const int PARTSIZE = 9;

    /// <summary>The parts of the screen, column by column.</summary>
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
    /// How long the activity buttons stay hidden after a tutorial. The server only names the next tutorial after a
    /// moment, and the buttons would flash up between the two.
    /// </summary>
    const float NextGuideSeconds = 2;

    /// <summary>
    /// The ID for a tutorial that explains the activity buttons, so they must be visible. The table has none yet.
    /// </summary>
    const int GuideOfActivities = 29;

    static readonly Vector2 phoneResolution = new(1408, 792);
    static readonly Vector2 widePhoneResolution = new(1280, 720);
    static readonly Vector2 desktopResolution = new(1600, 900);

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

    public MainPanel() => OnImmediatelyDestroy = false;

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
        if (API.DataService.Running<GuideDataService>() is { } guide)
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
        var isWorldScene = API.Scene.CurSceneType == SceneType.MainScene;
        foreach (var part in mMainPartArray)
            part?.OnShow(isWorldScene);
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

    /// <summary>
    /// Hides the activity buttons during the tutorial, so that they don't distract the player, and shows them again
    /// afterwards.
    /// </summary>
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
        var isOnDesktop = LaunchInfo.bWin && !API.Setting.ForceMainPanelToPhoneMode;
        var isWide = (float)Screen.Width / Screen.Height >= WideAspectRatio;
        if (isOnDesktop)
            Scaler.ReferenceResolution = desktopResolution;
        else
            Scaler.ReferenceResolution = isWide ? widePhoneResolution : phoneResolution;
        Scaler.ForceScale();
    }

    public void SetShowState(bool bShow) => UIPrefab?.SetActive(bShow);

    public void ShowRightMidPart(bool show) => GetPartNode(PartType.RightMid)?.SetActive(show);

    /// <summary>Shows only one part, for example while the player chooses armies.</summary>
    public void ShowMainPartByPartType(PartType partType)
    {
        for (var i = 0; i < mPartFatherList.Count; i++)
            mPartFatherList[i].SetActive(i == (int)partType);
    }

    /// <summary>Shows all parts again after <see cref="ShowMainPartByPartType"/>.</summary>
    public void ShowMainPart()
    {
        foreach (var node in mPartFatherList)
            node.SetActive(true);
    }

    SceneObject? GetPartNode(PartType type) => (int)type < mPartFatherList.Count ? mPartFatherList[(int)type] : null;
}
