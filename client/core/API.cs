/*
 * Gives the game's services and panels one shared, static way to reach the managers, as when
 * MapCurtainService reads Role for the curtain's end and asks UIService to open the window. Every
 * member except Sound starts as null, and null! only silences the compiler, so each must be
 * assigned before code that reads it runs. Assigning a member affects all later reads, but a
 * caller that has kept the old reference goes on using it.
 */
namespace Ordovan.GameLogic;

/// <summary>The static hub of the game managers. Setters are open so that a test can put its own member in place.</summary>
public sealed class API : Component
{
    public static TextManager Text { get; set; } = null!;
    public static SerializerManager Serial { get; set; } = null!;
    public static ObjectListenerEvent Event { get; set; } = null!;
    public static SceneManager Scene { get; set; } = null!;
    public static ConnectManager Connect { get; set; } = null!;
    public static NetReciveManager Recived { get; set; } = null!;
    public static GameTime GameTime { get; set; } = null!;
    public static UtilTools Tools { get; set; } = null!;
    public static UIUtilTools UITools { get; set; } = null!;
    public static UIServiceManager UIService { get; set; } = null!;
    public static SceneServiceManager SceneService { get; set; } = null!;
    /// <summary>
    /// Running can return null for a service, so callers check the result, as
    /// AllianceActivityPanelService does for the name of the next trend.
    /// </summary>
    public static DataServiceManager DataService { get; set; } = null!;
    public static EnterFrame UpdateFrame { get; set; } = null!;
    public static LateEnterFrame LateUpdateFrame { get; set; } = null!;
    public static FixedEnterFrame FixedUpdateFrame { get; set; } = null!;
    /// <summary>
    /// Puts work off by a frame, for example so that another service can read the same server
    /// message before a window redraws.
    /// </summary>
    public static NextFrame NextFrame { get; set; } = null!;
    /// <summary>
    /// Holds the player's properties; services follow their changes by the constants of
    /// RolePropertyManager, such as BLACKTYPE.
    /// </summary>
    public static RolePropertyManager Role { get; set; } = null!;
    public static MapTools MapTools { get; set; } = null!;
    public static MapRelationTools MapRelationTools { get; set; } = null!;
    public static FilterManager mFilterManager { get; set; } = null!;
    public static StringHelper StringHelper { get; set; } = null!;
    public static BuffSystem Buff { get; set; } = null!;
    public static CommonUIHelper CommonUI { get; set; } = null!;
    public static ChatLogic Chat { get; set; } = null!;
    public static ChatDataTool ChatDataTool { get; set; } = null!;
    public static CameraManager Camera { get; set; } = null!;
    public static RankManager Rank { get; set; } = null!;
    public static RedPointManager RedPoint { get; set; } = null!;
    public static ButtonCoolManager ButtonCool { get; set; } = null!;
    public static GameFuncManager GameFunc { get; set; } = null!;
    public static SystemSettingManager Setting { get; set; } = null!;
    public static GlobalPoolManager GlobalPool { get; set; } = null!;
    public static CityPoolHelper CityPool { get; set; } = null!;
    public static EffectManager Effect { get; set; } = null!;
    public static GoToTools GoToTools { get; set; } = null!;
    public static ThreadPools ThreadPools { get; set; } = null!;

    /// <summary>Made once per process; outlives a soft restart.</summary>
    public static SoundManager Sound { get; set; } = new();
}
