namespace Ordovan.Launch.Event;

/// <summary>
/// Event numbers shared by all dispatchers. Panels define their own numbers for their buttons and controls.
/// </summary>
public static class DispatchEventDefine
{
    /// <summary>
    /// Sent when a service of the client changes its state. Values: its name and the state. Nothing listens to this
    /// event yet. <see cref="EventDefine.ServiceState_Change"/> reports the same for all services.
    /// </summary>
    public const int SERVER_STATE_CHANGE = 100001;

    /// <summary>Sent when a window should close, or when a part of a window closes.</summary>
    public const int UIEVENT_CLOSE = 99001;

    public const int ON_BEGIN_DRAG_EVENTID = 90001;
    public const int ON_END_DRAG_EVENTID = 90002;
    public const int ON_DRAG_EVENTID = 90003;
    public const int ON_SCROLL_EVENTID = 90004;

    public const int PANELEVENT_LOAD_COMPLETE = 98001;
    public const int PANELEVENT_LOAD_ERROR = 98002;

    /// <summary>Sent once for each panel, when it has been created and connected.</summary>
    public const int PANELEVENT_START = 98003;

    /// <summary>Sent each time that a panel is shown.</summary>
    public const int PANELEVENT_SHOW = 98004;

    // ---------- frames

    public const int ENTER_FRAME = 97001;
    public const int LATE_ENTER_FRAME = 97002;
    public const int FIXED_ENTER_FRAME = 97003;

    // ---------- loaders

    public const int PROGRESSEVENT_PROGRESS = 96001;
    public const int PROGRESSEVENT_COMPLETE = 96002;
    public const int PROGRESSEVENT_ERROR = 96003;

    // ---------- animations

    public const int SPRITE_ANIMATION_EVENT_FINISHED = 95001;
    public const int SPRITE_ANIMATION_EVENT_PAUSE = 95002;

    /// <summary>Sent when an animation reaches its key frame, for example the blow of an attack.</summary>
    public const int SPRITE_ANIMATION_EVENT_KEY = 95003;

    /// <summary>Sent when an animation reaches the frame at which its sound begins.</summary>
    public const int SPRITE_ANIMATION_EVENT_SOUND = 95004;

    // ---------- battles

    public const int BATTLE_OVER = 94001;

    /// <summary>Sent when a team enters the battle. Value: the team.</summary>
    public const int BATTLE_EVENT_CREATE_TEAM = 94002;

    public const int BATTLE_CREATE_COMPLETE = 94004;
    public const int BATTLE_CREATE_FAILED = 94005;

    /// <summary>Sent for a missed hit, a critical hit or revived soldiers. Values: message and figure.</summary>
    public const int BATTLE_EVENT_EFFECT = 94007;

    /// <summary>Sent once in a battle, when the armies begin to fight.</summary>
    public const int BATTLE_EVENT_ATTACK_STATE = 94010;

    /// <summary>
    /// Sent when a destroyed figure explodes in a battle. Values: the name of the effect and its position.
    /// </summary>
    public const int BATTLE_EVENT_DEAD_EFFECT = 94011;

    // ---------- jobs on other threads

    public const int THREAD_JOB_COMPLETE = 91001;

    // ---------- not in use

    public const int UIEVENT_SHOWTIP = 99002;

    /// <summary>The overview of an arena battle's report was closed.</summary>
    public const int ArenaBattleReportOverViewPanelCloseEvent = 90005;

    public const int BATTLE_EVENT_TEAM_DEAD = 94003;
    public const int BATTLE_EVENT_EFFECT_FINISHED = 94008;
    public const int BATTLE_EVENT_CREATE_ACTOR = 94009;
    public const int ANIMATION_EVENT_START = 93001;
    public const int ANIMATION_EVENT_FINISHED = 93002;
    public const int CREATE_POOL_COMPLETE = 92001;
    public const int WorldMarchPathsEvent_Update = 890001;
    public const int WorldMarchPathsEvent_Finished = 890002;
}
