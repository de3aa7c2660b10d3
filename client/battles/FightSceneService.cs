using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.Service;

/// <summary>The scene that plays back a battle whose result is already known.</summary>
public sealed partial class FightSceneService : BaseService
{
    /// <summary>A battle to play back, and where the player returns to afterwards.</summary>
    public sealed record Playback(BattleReportDetail Detail, BattleReportUnit Report, ReportFrom From)
    {
        /// <summary>The lines that the heroes say during the battle, or null for none.</summary>
        public DGuideBattleDialogInfo? Dialog { get; init; }

        /// <summary>
        /// The id of the city that the player came from. Empty if it isn't known, or if they came from the map.
        /// </summary>
        public string CityUID { get; init; } = "";

        /// <summary>The point in the city that the camera showed before the battle.</summary>
        public Vector3 CameraTarget { get; init; }

        /// <summary>The reward or tip that is shown after a victory.</summary>
        public CrossSceneCustomData? AfterVictory { get; init; }

        /// <summary>Returns the values with which the scene manager starts this scene.</summary>
        public VarStore ToSceneValues() => VarStores.Of(SceneType.FightScene, this);

        /// <summary>Returns the battle from the values that <see cref="ToSceneValues"/> has created.</summary>
        public static Playback? FromSceneValues(VarStore? values) => values?.Get<Playback>(1);
    }

    Battle? mBattle;
    LoaderQueue? mLoaderQueue;

    /// <summary>The battle that is played. It is set when the scene starts.</summary>
    Playback playback = null!;

    /// <summary>The reward or tip that is still to be shown after a victory.</summary>
    CrossSceneCustomData? customData;

    bool isSceneLoaded;

    static FightTeamHeadPanel? mTeamHeadPanel => Helper.GUI.GetPanel<FightTeamHeadPanel>();

    /// <summary>The battle that is on the screen.</summary>
    public Battle? Shown => mBattle;

    public string ServerResultInfo => playback.Detail.result_info;

    /// <summary>
    /// Whether the player came from the arena, and not from an arena battle that somebody shared in a chat.
    /// </summary>
    public bool FromArena =>
        playback is { From: ReportFrom.ArenaBattle, Report.ArenaSource: not ArenaReportSource.Chat };

    /// <summary>
    /// Returns whether the battle can be played back. With other rules than today's it would end differently from its
    /// report.
    /// </summary>
    public static bool CanPlayBack(BattleReportDetail battle) =>
        NativeToolsEx.LoadBattleData()
        && battle.result_info.Contains($"\"version\":\"{NativeToolsEx.Version}\"", StringComparison.Ordinal);

    /// <summary>
    /// Returns whether the battle can't be played back. If so, tells the player that it was fought by older rules.
    /// </summary>
    public static bool RefuseIfTooOld(BattleReportDetail battle)
    {
        if (CanPlayBack(battle))
            return false;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("BattleReport_TooOld"));
        return true;
    }

    /// <summary>
    /// Plays a battle, also directly after another one. Afterwards the player returns to where they were before the
    /// first battle.
    /// </summary>
    /// <param name="afterVictory">The reward or tip that is shown after the result when the player has won.</param>
    public static void Show(
        BattleReportDetail detail,
        BattleReportUnit report,
        ReportFrom from,
        CrossSceneCustomData? afterVictory = null
    )
    {
        var battle = new Playback(detail, report, from) { AfterVictory = afterVictory };
        if (
            API.Scene.CurSceneType == SceneType.FightScene
            && API.SceneService.Running<FightSceneService>() is { playback: var previous }
        )
        {
            battle = battle with { CityUID = previous.CityUID, CameraTarget = previous.CameraTarget };
            API.Event.Send(EventDefine.Fight_Replay, VarStores.Of(battle));
            return;
        }
        battle = battle with
        {
            CityUID = MainCitySceneService.Shown?.CityUID ?? "",
            CameraTarget = API.Camera.MainCityCamera?.Owner.Get<RtsCamera>()?.LookAt ?? default,
        };
        Unsaved.Leave(() => API.CommonUI.GotoBattleScene(battle.ToSceneValues()));
    }

    protected override void OnCreate()
    {
        mBattle = new();
        ListenTo(mBattle, DispatchEventDefine.BATTLE_CREATE_COMPLETE, _ => OnBattleReady());
        ListenTo(mBattle, DispatchEventDefine.BATTLE_CREATE_FAILED, _ => ShowResult());
        ListenTo(mBattle, DispatchEventDefine.BATTLE_OVER, _ => StopFight());
        mBattle.On<Team>(DispatchEventDefine.BATTLE_EVENT_CREATE_TEAM, OnTeam);
        mBattle.On<string, Actor?>(DispatchEventDefine.BATTLE_EVENT_EFFECT, OnEffect);
        mBattle.On<string, Vector3>(DispatchEventDefine.BATTLE_EVENT_DEAD_EFFECT, static (effect, position) =>
            mTeamHeadPanel?.PlayEffect(effect, position)
        );
        ListenTo(mBattle, DispatchEventDefine.BATTLE_EVENT_ATTACK_STATE, _ =>
        {
            API.Sound.SetBGSoundParamter(BATTLE_SOUND_KEY, MusicOfFight);
            mTeamHeadPanel?.OnClash();
        });
        Listen(EventDefine.ScreenSize_Change, _ => CameraAdaptation());
    }

    public override bool Start(VarStore? varStore)
    {
        var hasStarted = base.Start(varStore) && Playback.FromSceneValues(varStore) is { } battle && Prepare(battle);
        API.Event.Send(EventDefine.Scene_Switch_Result, VarStores.Of(SceneType.FightScene, hasStarted));
        if (!hasStarted)
        {
            LogHelper.LogWarning("FightSceneService Start varstore is null");
            API.NextFrame.Next(static _ => API.CommonUI.GotoWorldScene(API.Role.MainCityPos.x, API.Role.MainCityPos.y));
            return false;
        }
        ListenToPlayer();
        Load();
        return true;
    }

    protected override void OnStop()
    {
        Helper.Timer.DestroyTimer(BATTLE_HEART_TIME_COUNT);
        API.UIService.Close<FightMainPanelService>();
        API.Setting.BattlePause = false;
        API.Sound.StopBGAndAmbSound();
    }

    protected override void OnDestroy()
    {
        mLoaderQueue?.Destroy();
        Helper.GUI.DestroyPanel<FightTeamHeadPanel>();
        mBattle?.Destroy();
        DestroyGround();
        mBattle = null;
    }

    /// <summary>Does nothing after a reconnect, because a battle that is played back doesn't need the server.</summary>
    public override bool Reset() => true;

    bool Prepare(Playback battle)
    {
        playback = battle;
        customData = battle.AfterVictory;
        if (mBattle is null)
            return false;
        isJustFought = GameTime.GetServerTimestamp - battle.Report.mBrrColDate < MaxFreshSeconds;
        mBattle.Report = battle.Report;
        mBattle.mArmyDataPlus = new(
            battle.Detail.mStrActionInfo,
            new(battle.Detail.attack_json),
            new(battle.Detail.defend_json)
        );
        ChooseGround(battle.Report);
        return true;
    }

    /// <summary>
    /// Loads the pictures and the scene. If another battle is requested meanwhile, that one is shown when this load
    /// ends.
    /// </summary>
    void Load()
    {
        if (mLoaderQueue is not null)
            return;
        mLoaderQueue = new();
        mLoaderQueue.Add(new ResLoader(mBackgroundPath));
        if (mUpgroundPath.Length > 0)
            mLoaderQueue.Add(new ResLoader(mUpgroundPath));
        mLoaderQueue.Add(new ResLoader(ResourceDefine.SoldierModel.TrimEnd('/')));
        mLoaderQueue.Add(new ResLoader(HeroHead.Sheet));
        if (!isSceneLoaded)
        {
            var scene = new SceneLoader();
            scene.Load(FightScene.Name);
            mLoaderQueue.Add(scene);
        }
        mLoaderQueue.AddEventListener(DispatchEventDefine.PROGRESSEVENT_COMPLETE, OnLoaded);
        mLoaderQueue.Start();
    }

    void OnLoaded(BubbleEventBase e)
    {
        mLoaderQueue?.Destroy();
        mLoaderQueue = null;
        isSceneLoaded = true;
        ShowGround();
        CameraAdaptation();
        if (!API.UIService.StateRunning<FightMainPanelService>())
            API.UIService.OpenGround<FightMainPanelService>(new FightMainPanelService.Arguments(playback.Report));
        if (mTeamHeadPanel?.IsShow() == true)
            BuildBattle();
        else
            Helper
                .GUI.ShowPanelLow<FightTeamHeadPanel>()
                ?.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ => BuildBattle());
        API.Sound.PlayBGAndAmbSound();
        API.Event.Send(EventDefine.MainCitySceneServiceLoadCompleteEvent, VarStores.Of(API.Scene.CurSceneType));
    }

    void BuildBattle()
    {
        if (mBattle?.Load(playback.Detail.attack_json, playback.Detail.defend_json) != true)
            LogHelper.LogError("FightSceneService::Start BattleLogic Load Failed!");
        API.CommonUI.StopLoading();
        API.CommonUI.PlayReverse();
    }

    void OnTeam(Team team)
    {
        var teamBefore = mBattle?.mArmyDataPlus?.GetTeam(team.TeamId);
        var head = mTeamHeadPanel?.CreateTeam(team, teamBefore);
        if (playback.Dialog?.GetDialogByHero(teamBefore?.heroId ?? "") is { Length: > 0 } line)
            head?.PlayDialog(API.Text.GetUIString(line), playback.Dialog.ShowSeconds);
    }

    static void OnEffect(string effect, Actor? actor)
    {
        // The value of marks that show no number.
        const string noNumber = "0";
        if (actor?.GetRandomSoldier() is not { } soldier)
            return;
        if (BattleUtils.ResolveBattleParam(effect) is [var kind, var value, ..])
            mTeamHeadPanel?.PlayEffect(
                (FightMark)Tolerant.Int(kind),
                soldier.ShowPosition,
                value == noNumber ? "" : value,
                soldier.Side
            );
    }
}
