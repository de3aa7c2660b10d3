namespace Ordovan.Core.Helpers;

/// <summary>
/// Static access to the infrastructure below the game: network, assets, panels and timers. The managers of the game
/// itself are in <see cref="API"/>. The scene object "Helper" updates the helpers every frame. The setters are public
/// for tests.
/// </summary>
public sealed class Helper : Component
{
    static IUpdate[]? mUpdates;
    static ILateUpdate[] mLateUpdates = [];

    static Helper() =>
        StaticState.OnReset(() =>
        {
            StaticMembers.Clear(typeof(Helper));
            mUpdates = null;
            mLateUpdates = [];
        });

    public static TimeHelper Timer { get; set; } = null!;
    public static AssetHelper Asset { get; set; } = null!;

    /// <summary>Shows and hides panels. To open a window, use <see cref="API.UIService"/>.</summary>
    public static GuiHelper GUI { get; set; } = null!;

    /// <summary>Sends orders to the server.</summary>
    public static NetHelper Net { get; set; } = null!;

    public static PoolHelper Pool { get; set; } = null!;

    /// <summary>The services of the platform, such as login, payment and tracking.</summary>
    public static SdkHelper Sdk { get; set; } = null!;

    // ---------- helpers of a single feature

    /// <summary>The products that the shop sells for real money.</summary>
    public static ShopHelper shopHelper { get; set; } = null!;

    /// <summary>
    /// The texts of broadcasts that the server repeats very often, to skip them for a while after they were shown.
    /// </summary>
    public static RepeatStatement repeatStatement { get; set; } = null!;

    /// <summary>The details of the map's tiles.</summary>
    public static WorldTileCache worldTileCache { get; set; } = null!;

    /// <summary>The connection to a partner's game hall. Null in all other editions.</summary>
    public static QQMsgHelper mQQMsgHelper { get; set; } = null!;

    /// <summary>The helpers in the order in which they are updated each frame, for tests.</summary>
    public static IReadOnlyList<IUpdate> Ticked => mUpdates ?? [];

    /// <summary>All helpers, in the order in which they are loaded, unloaded and destroyed.</summary>
    static IEnumerable<BaseHelper> AllHelpers
    {
        get
        {
            BaseHelper[] all =
            [
                Timer,
                Asset,
                GUI,
                Net,
                Pool,
                GlobalCache,
                shopHelper,
                Sdk,
                repeatStatement,
                worldTileCache,
            ];
            return LaunchInfo.bQQ ? all.Append(mQQMsgHelper) : all;
        }
    }

    public static void Create()
    {
        new SceneObject(nameof(Helper)).Add<Helper>();
        Timer = new();
        Asset = new();
        GUI = new();
        Net = new();
        Pool = new();
        GlobalCache = new();
        Sdk = new();
        shopHelper = new();
        repeatStatement = new();
        worldTileCache = new();
        if (LaunchInfo.bQQ)
            mQQMsgHelper = new();

        // With equal priority the last helper in the list is updated first. So the connection delivers received
        // messages before the timers run.
        var ordered = AllHelpers.Reverse().OrderByDescending(helper => helper.Prior).ToList();
        mUpdates = [.. ordered.OfType<IUpdate>()];
        mLateUpdates = [.. ordered.Where(helper => helper is not IUpdate).OfType<ILateUpdate>()];
    }

    public static void Load()
    {
        foreach (var helper in AllHelpers)
            helper.OnSystemLoad();
    }

    public static void UnLoad()
    {
        foreach (var helper in AllHelpers)
            helper.OnSystemUnload();
    }

    public static void Destroy()
    {
        foreach (var helper in AllHelpers)
            helper.OnSystemDestroy();
        mUpdates = null;
        Destroy(SceneObject.Find(nameof(Helper)));
    }

    protected override void WhenCreated() => GameDontDestroys.Instance.DontDestroyOnLoad(Owner);

    protected override void WhenFrame()
    {
        if (mUpdates is null)
            return;
        foreach (var helper in mUpdates)
            helper.Update();
    }

    protected override void WhenLate()
    {
        foreach (var helper in mLateUpdates)
            helper.LateUpdate();
    }

    // ---------- not in use

    /// <summary>Objects that the whole game shares.</summary>
    public static GlobalCacheHelper GlobalCache { get; set; } = null!;

    /// <summary>
    /// Blocks the game with a wait panel, for platforms that open a text box of their own.
    /// </summary>
    public static void ShowChatText(string text) =>
        API.CommonUI.OpenWaitPanel(SystemWaitPanel.NoTimeout, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_BLOCK);
}
