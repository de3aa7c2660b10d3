using Ordovan.GameLogic.Scene.Fight.Phase;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The playback of a battle. The battle library computes the battle again, and the soldiers on the screen show each
/// step.
/// </summary>
public sealed partial class Battle : EventDispatcher
{
    const string FIGHT_END_TIME_KEY = "Fight_End_Time_Key";
    const string Ground = "all_tiles_navmesh";
    const string CheerSound = "battle_army_cheer";
    const float MillisecondsPerSecond = 1000;

    readonly List<Team> teams = [];
    readonly Dictionary<long, Actor> actors = [];
    readonly Crowd crowd = new();
    readonly AttackManager ShootManager = new();
    readonly FightSounds sounds = new();
    FightWarFogMgr? fog;
    BattleCamera? camera;
    SceneObject? root;
    long handle;
    int mFightDeltaTime;
    float mFightTimeLine;
    float mSimTimeLine;
    float mLastTime;
    bool haveArmiesMet;

    public Battle()
    {
        NativeToolsEx.InitNative();
        ListenToLibrary();
    }

    /// <summary>The battle's report: its terrain, its outcome, and the side of the player who watches.</summary>
    public BattleReportUnit? Report { get; set; }

    public long Handle => handle;
    public List<Team> Teams => teams;

    /// <summary>The playback speed at the beginning of a battle.</summary>
    public static float DefaultSpeed => API.Text.GetGameConfigFloat("Battle_Default_Speed", fallback: 1);

    public float Speed { get; private set; } = DefaultSpeed;
    public bool isStop { get; private set; } = true;

    /// <summary>Seconds of battle time since the start.</summary>
    public int Seconds => (int)mFightTimeLine;

    public bool IsBattleEnd => NativeToolsEx.IsBattleEnd(handle);

    /// <summary>The number of soldiers left on the left side of the screen, whoever attacked.</summary>
    public int AttackTeamSoldier => GetDireSoldier(ScreenSide.Left_Blue);

    /// <summary>The number of soldiers left on the right side of the screen, whoever attacked.</summary>
    public int DefendTeamSoldier => GetDireSoldier(ScreenSide.Right_Red);

    /// <summary>Returns how many soldiers are left on a side of the screen.</summary>
    int GetDireSoldier(ScreenSide side)
    {
        var sum = 0;
        foreach (var team in teams)
            if (team.showDirection == side)
                sum += team.TeamSoldierCount;
        return sum;
    }

    /// <summary>Returns the figure on the screen for a handle of the battle library, or null.</summary>
    public Actor? GetActor(long actor) => actors.GetValueOrDefault(actor);

    /// <summary>Creates both armies, and sends an event that says whether this worked.</summary>
    public bool Load(string attacker, string defender)
    {
        var isCreated = Create(attacker, defender);
        if (!isCreated)
            LogHelper.LogError("Battle::Create failed !");
        Raise(isCreated ? DispatchEventDefine.BATTLE_CREATE_COMPLETE : DispatchEventDefine.BATTLE_CREATE_FAILED);
        return isCreated;
    }

    /// <summary>
    /// Creates the battlefield and both armies. Returns false if something that they need can't be loaded.
    /// </summary>
    bool Create(string attacker, string defender)
    {
        if (
            Report is null
            || !NativeToolsEx.LoadBattleData()
            || Helper.Asset.LoadAsset<TextAsset>(ResourceDefine.FightNavMesh + Ground) is not { } ground
        )
            return false;
        root = new SceneObject("BattleRoot");
        handle = NativeToolsEx.CrateBattleWar(
            ground.Bytes,
            (uint)Report.mRandomSeed,
            (uint)Report.mTerrainType,
            Report.mBattleId
        );
        if (handle == 0)
            return false;
        FitToScreen();
        BattleUtils.BattleBounds = NativeToolsEx.GetBattleBounds(handle);
        if (!NativeToolsEx.BattleWarInit(handle, attacker, defender))
            return false;
        var dust = new Dust(
            root.Transform,
            Tables.Get<DBattleTerrainTypeSer>()?.FieldOf(Report.mShowSceneType)?.EffectRunEffect ?? ""
        );
        foreach (var team in teams)
            team.CreateSoldiers(crowd, dust);
        camera = new();
        if (API.Setting.EnableBattleCamera)
            camera.Follow(teams, share: 1);
        if (API.Setting.FightSceneLighting && API.Camera.FightCamera is { } fightCamera)
        {
            fog = new(root.Transform, fightCamera);
            fog.Update(teams, isImmediate: true);
        }
        return true;
    }

    /// <summary>Adapts the battlefield to the shape of the screen, which can change during the battle.</summary>
    public void FitToScreen()
    {
        BattleUtils.Spread = BattleCamera.Spread;
        fog?.FitToScreen();
    }

    /// <summary>Starts the battle: first the heroes use their skills, then the armies fight.</summary>
    /// <param name="deltaTime">The length of one step of the battle, in milliseconds.</param>
    public void Start(int deltaTime)
    {
        mFightDeltaTime = deltaTime;
        mFightTimeLine = 0;
        mSimTimeLine = 0;
        nextShakeTime = 0;
        haveArmiesMet = false;
        isStop = false;
        Array.Clear(nextMarkTimes);
        var preparation = new PreparationPhase(this);
        SkillPhase = preparation;
        NativeToolsEx.BattlePassiveSkillStage(handle);
        NativeToolsEx.BattleCommandSkillStage(handle);
        preparation.AddEventListener(PreparationPhase.COMPLETE, OnPreparationComplete);
        API.LateUpdateFrame.Add(this, OnLateUpdate);
        preparation.Play();
    }

    /// <summary>Lets the armies fight after all opening skills have been shown.</summary>
    void OnPreparationComplete(BubbleEventBase e)
    {
        SkillPhase?.Destroy();
        SkillPhase = new BattlePhase(this);
        mLastTime = Time.Now;
        API.UpdateFrame.Add(this, OnUpdate);
    }

    /// <summary>
    /// Sets the playback speed. The outcome stays the same, because the battle library always computes the same steps.
    /// </summary>
    public void SetSpeed(float speed)
    {
        Speed = speed;
        Pause();
    }

    /// <summary>Pauses or resumes all teams, depending on the player's pause setting.</summary>
    public void Pause()
    {
        foreach (var team in teams)
            team.SetSpeed(API.Setting.BattlePause ? 0 : Speed);
    }

    /// <summary>
    /// Computes at most one step per frame at normal speed. On a slow machine the battle gets slower, but its outcome
    /// stays the same.
    /// </summary>
    void OnUpdate(BubbleEventBase e)
    {
        var passedSeconds = Time.Now - mLastTime;
        mLastTime = Time.Now;
        // Wait for the clouds of the loading screen to open, so that the player sees the start.
        if (IsBattleEnd || API.Setting.BattlePause || API.CommonUI.CloudLoading?.Travelling == true)
            return;
        mFightTimeLine += passedSeconds * Speed;
        ShootManager.Update(passedSeconds * Speed);
        var step = mFightDeltaTime / MillisecondsPerSecond;
        if (mFightTimeLine < mSimTimeLine + step)
            return;
        for (
            var remainingSteps = MathF.Ceiling(Speed);
            remainingSteps > 0 && mFightTimeLine >= mSimTimeLine + step && !IsBattleEnd;
            remainingSteps--
        )
        {
            mSimTimeLine += step;
            NativeToolsEx.Update(handle, mFightDeltaTime);
        }
        foreach (var team in teams)
            team.FollowLibrary();
        if (haveArmiesMet || !IsAnyTeamFighting())
            return;
        haveArmiesMet = true;
        Raise(DispatchEventDefine.BATTLE_EVENT_ATTACK_STATE);
    }

    bool IsAnyTeamFighting()
    {
        foreach (var team in teams)
            if (team.IsAttackState)
                return true;
        return false;
    }

    void OnLateUpdate(BubbleEventBase e)
    {
        if (API.Setting.EnableBattleCamera)
            camera?.Follow(teams);
        if (API.Setting.BattlePause || API.CommonUI.CloudLoading?.Travelling == true)
            return;
        Move(Time.Delta * Speed);
        if (isStop || !IsBattleEnd)
            return;
        Stop();
        var secondsUntilResult = API.Text.GetGameConfigFloat("Battle_End_Time");
        if (!API.Setting.SuperBattleDebugMode)
            Helper.Timer.CreateNormalTimer(FIGHT_END_TIME_KEY, secondsUntilResult, _ =>
                Raise(DispatchEventDefine.BATTLE_OVER)
            );
    }

    void Move(float seconds)
    {
        crowd.Update(seconds);
        foreach (var team in teams)
        {
            team.Update(seconds);
            foreach (var actor in team.Actors)
                if (actor.TakeExplosion() is { } explosion)
                    Raise(DispatchEventDefine.BATTLE_EVENT_DEAD_EFFECT, explosion.Effect, explosion.Place);
        }
        fog?.Update(teams);
    }

    /// <summary>
    /// Ends the fight. The teams show the outcome from the report, even if the last computed step differs.
    /// </summary>
    public void Stop()
    {
        Helper.Timer.DestroyTimer(FIGHT_END_TIME_KEY);
        if (isStop)
            return;
        isStop = true;
        EndPhase();
        API.UpdateFrame.Remove(this);
        API.Setting.BattlePause = false;
        Pause();
        ShootManager.RemoveArrows();
        var result = Report?.mBrrColResult;
        foreach (var team in teams)
            if (
                result == FightResultType.Win && team.showDirection == ScreenSide.Left_Blue
                || result == FightResultType.Failure && team.showDirection == ScreenSide.Right_Red
            )
                team.Win();
            else if (result == FightResultType.Draw && team.TeamSoldierCount > 0)
                team.Rest();
            else
                team.Fail();
        if (result == FightResultType.Win)
            API.Sound.PlayUIAudio(CheerSound);
    }

    /// <summary>Freezes all soldiers. Called when the window with the result has closed.</summary>
    public void StopActor()
    {
        API.LateUpdateFrame.Remove(this);
        foreach (var team in teams)
            team.SetSpeed(0);
    }

    /// <summary>Clears the battlefield, for another battle or for the end.</summary>
    public void Clear()
    {
        Helper.Timer.DestroyTimer(FIGHT_END_TIME_KEY);
        isStop = true;
        EndPhase();
        API.UpdateFrame.Remove(this);
        API.LateUpdateFrame.Remove(this);
        foreach (var team in teams)
            team.Destroy();
        teams.Clear();
        actors.Clear();
        crowd.Clear();
        ShootManager.Clear();
        BattleData.Ins.Clear();
        if (handle != 0)
            NativeToolsEx.BattleDestroy(handle);
        handle = 0;
        EngineObject.Destroy(root);
        root = null;
        fog = null;
        Speed = DefaultSpeed;
    }

    public override void Destroy()
    {
        Clear();
        NativeToolsEx.UnInitNative();
        base.Destroy();
    }
}
