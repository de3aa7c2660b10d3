namespace Ordovan.Core.Helpers;

/// <summary>
/// Static access to the core helpers, which its scene object "Helper" updates every frame. The setters are public for
/// tests.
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
    public static GuiHelper GUI { get; set; } = null!;
    public static NetHelper Net { get; set; } = null!;
    public static PoolHelper Pool { get; set; } = null!;
    public static GlobalCacheHelper GlobalCache { get; set; } = null!;
    public static SdkHelper Sdk { get; set; } = null!;
    public static ShopHelper shopHelper { get; set; } = null!;
    public static RepeatStatement repeatStatement { get; set; } = null!;
    public static WorldTileCache worldTileCache { get; set; } = null!;
    public static QQMsgHelper mQQMsgHelper { get; set; } = null!;

    /// <summary>The helpers in the order in which they are updated each frame.</summary>
    public static IReadOnlyList<IUpdate> Ticked => mUpdates ?? [];

    /// <summary>All helpers to load, unload and destroy, in this order.</summary>
    static IEnumerable<BaseHelper> AllHelpers
    {
        get
        {
            BaseHelper[] all = [Timer, Asset, GUI, Net, Pool, GlobalCache, shopHelper, Sdk, worldTileCache];
            return LaunchInfo.bQQ ? all.Append(mQQMsgHelper) : all;
        }
    }

    public static void Create()
    {
        new SceneObject(nameof(Helper)).Add<Helper>();
        var all = new List<BaseHelper>
        {
            (Timer = new()),
            (Asset = new()),
            (GUI = new()),
            (Net = new()),
            (Pool = new()),
            (GlobalCache = new()),
            (Sdk = new()),
            (shopHelper = new()),
            (repeatStatement = new()),
            (worldTileCache = new()),
        };
        if (LaunchInfo.bQQ)
            all.Add(mQQMsgHelper = new());

        // With equal priority the helper created last is updated first. So the connection delivers received messages
        // before the timers run.
        var ordered = all.AsEnumerable().Reverse().OrderByDescending(h => h.Prior).ToList();
        mUpdates = [.. ordered.OfType<IUpdate>()];
        mLateUpdates = [.. ordered.Where(h => h is not IUpdate).OfType<ILateUpdate>()];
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

    /// <summary>Not in use. Blocks the game with a wait panel while the system's own text box is open.</summary>
    public static void ShowChatText(string text) =>
        API.CommonUI.OpenWaitPanel(99999999, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_BLOCK);
}
