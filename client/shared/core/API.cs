namespace Ordovan.GameLogic;

/// <summary>
/// Static access to the managers of the game: its windows, data, texts and events. The infrastructure below the game,
/// such as network, assets and timers, is in <see cref="Helper"/>. The scene object "API" updates the managers every
/// frame. The setters are public for tests.
/// </summary>
public sealed partial class API : Component
{
    static API() =>
        StaticState.OnReset(() =>
        {
            StaticMembers.Clear(typeof(API));
            Sound = new();
        });

    // ---------- windows and scenes

    /// <summary>Opens and closes the windows.</summary>
    public static UIServiceManager UIService { get; set; } = null!;

    /// <summary>Questions, tips, waiting screens and other things that can appear over any window.</summary>
    public static CommonUIHelper CommonUI { get; set; } = null!;

    public static SceneManager Scene { get; set; } = null!;
    public static SceneServiceManager SceneService { get; set; } = null!;
    public static CameraManager Camera { get; set; } = null!;

    /// <summary>Takes the player to a tile, a building or a window.</summary>
    public static GoToTools GoToTools { get; set; } = null!;

    public static RedPointManager RedPoint { get; set; } = null!;

    // ---------- data of the player and the world

    /// <summary>The services that hold the data of the features.</summary>
    public static DataServiceManager DataService { get; set; } = null!;

    /// <summary>The properties of the player, such as name and level.</summary>
    public static RolePropertyManager Role { get; set; } = null!;

    public static BuffSystem Buff { get; set; } = null!;
    public static RankManager Rank { get; set; } = null!;
    public static MapTools MapTools { get; set; } = null!;
    public static MapRelationTools MapRelationTools { get; set; } = null!;
    public static ChatLogic Chat { get; set; } = null!;
    public static ChatDataTool ChatDataTool { get; set; } = null!;
    public static SystemSettingManager Setting { get; set; } = null!;

    // ---------- connection

    /// <summary>Connects to the server and logs in. To send an order, use <see cref="Helper.Net"/>.</summary>
    public static ConnectManager Connect { get; set; } = null!;

    /// <summary>
    /// Passes the server's messages to their handlers. Services subscribe with <see
    /// cref="Subscriber.Receive{T}(Answer, Action{T})"/> instead.
    /// </summary>
    public static NetReciveManager Recived { get; set; } = null!;

    // ---------- texts and tables

    public static TextManager Text { get; set; } = null!;

    /// <summary>Loads the configuration tables. To read one, use <see cref="Tables"/>.</summary>
    public static SerializerManager Serial { get; set; } = null!;

    public static FilterManager mFilterManager { get; set; } = null!;
    public static StringHelper StringHelper { get; set; } = null!;

    /// <summary>Tells which features the server has switched on or off.</summary>
    public static GameFuncManager GameFunc { get; set; } = null!;

    public static UtilTools Tools { get; set; } = null!;
    public static UIUtilTools UITools { get; set; } = null!;

    // ---------- events, frames and time

    /// <summary>The events that any part of the game can send and listen to.</summary>
    public static ObjectListenerEvent Event { get; set; } = null!;

    public static EnterFrame UpdateFrame { get; set; } = null!;
    public static LateEnterFrame LateUpdateFrame { get; set; } = null!;
    public static FixedEnterFrame FixedUpdateFrame { get; set; } = null!;
    public static NextFrame NextFrame { get; set; } = null!;
    public static GameTime GameTime { get; set; } = null!;

    /// <summary>Rejects clicks that follow each other too quickly.</summary>
    public static ButtonCoolManager ButtonCool { get; set; } = null!;

    /// <summary>Runs long calculations on a worker thread.</summary>
    public static ThreadPools ThreadPools { get; set; } = null!;

    // ---------- pictures and sounds

    public static GlobalPoolManager GlobalPool { get; set; } = null!;
    public static CityPoolHelper CityPool { get; set; } = null!;
    public static EffectManager Effect { get; set; } = null!;

    /// <summary>The sounds and music. This object is created once per process and kept during a soft restart.</summary>
    public static SoundManager Sound { get; set; } = new();

    /// <summary>Creates the managers. The order matters, because managers use those created before them.</summary>
    public static void Create()
    {
        Text = new();
        Serial = new();
        Event = new();
        Scene = new();
        Connect = new();
        Recived = new();
        GameTime = new();
        Tools = new();
        UITools = new();
        UIService = new();
        SceneService = new();
        DataService = new();
        UpdateFrame = new();
        LateUpdateFrame = new();
        FixedUpdateFrame = new();
        NextFrame = new();
        Role = new();
        MapTools = new();
        MapRelationTools = new();
        mFilterManager = new();
        StringHelper = new();
        Buff = new();
        CommonUI = new();
        Chat = new();
        ChatDataTool = new();
        Camera = new();
        Rank = new();
        RedPoint = new();
        ButtonCool = new();
        GameFunc = new();
        Setting = new();
        GlobalPool = new();
        CityPool = new();
        Effect = new();
        GoToTools = new();
        ThreadPools = new SceneObject(nameof(API)).Add<API>().Owner.Add<ThreadPools>();
    }

    public static void Destroy()
    {
        Buff.Destroy();
        CommonUI.Close();
        Scene.Destory();
        Chat.Rest();
        RedPoint.Destroy();
        ButtonCool.Clear();
        Camera.Destroy();
        foreach (ServiceBaseManager services in new ServiceBaseManager[] { UIService, SceneService, DataService })
        {
            services.StopAllService();
            services.DestroyAllService();
        }
        MapTools.Destroy();
        GameFunc.Destroy();
        GlobalPool.Destroy();
        CityPool.Destroy();
        Text.ClearAllData();
        Serial.Destroy();
        Event.Destroy();
        Connect.Destroy();
        Recived.Destroy();
        GameTime.Reset();
        UpdateFrame.Destroy();
        LateUpdateFrame.Destroy();
        FixedUpdateFrame.Destroy();
        NextFrame.Destroy();
        Sound.Destroy();
        Destroy(ThreadPools);
        Destroy(SceneObject.Find(nameof(API)));
        StaticMembers.Clear(typeof(API), nameof(Sound), nameof(Effect), nameof(ThreadPools), nameof(ForceQuit));
    }

    protected override void WhenCreated()
    {
        UpdateFrame.StartRoutine = Run;
        UpdateFrame.StopRoutine = Stop;
        ButtonCool.Clear();
        Setting.Init();
        GameDontDestroys.Instance.DontDestroyOnLoad(Owner);
    }

    protected override void WhenFrame()
    {
        GameTime?.Update();
        UpdateFrame?.Update();
        NextFrame?.Update();
        Serial?.Update();
        ButtonCool?.Update();
        // The back key closes the first thing that can be closed. If there is none, the player can quit. On the
        // battlefield the key ends the fight instead. While that isn't possible, for example because the next fight is
        // still to come, it does nothing, because the question about quitting would cover that fight.
        if (
            Input.KeyDown("Escape")
            && CommonUI?.Back() == false
            && UIService?.Back() == false
            && CommonUI.Award?.Back() != true
            && Scene.CurSceneType != SceneType.FightScene
        )
            Exit();
    }

    protected override void WhenLate() => LateUpdateFrame?.Update();

    protected override void WhenFixed() => FixedUpdateFrame?.Update();
}
