namespace Ordovan.GameLogic.Service;

// The player's input during a battle, and the end of the battle.
public sealed partial class FightSceneService
{
    const string BATTLE_HEART_TIME_COUNT = "Battle_Heart_Time_Count";
    const string BATTLE_SOUND_KEY = "rtpc_music_switch";

    // The values for BATTLE_SOUND_KEY: the music until the armies meet, and the music of the fight.
    const float MusicOfMarch = 0;
    const float MusicOfFight = 1;

    const string AfterFightMusic = "AfterFight";
    const float HeartbeatSeconds = 0.5f;
    const float SpeedStep = 0.1f;
    const float MinSpeed = 0.1f;

    /// <summary>Whether the result has been shown. From then on the player has no controls, only windows.</summary>
    bool isOver;

    void ListenToPlayer()
    {
        ListenToDialogues();
        ListenToAll(OncePerFrame(LeaveWithoutWindows), EventDefine.ServiceState_Change);
        Listen(EventDefine.Fight_Stop, _ => StopFight());
        Listen(EventDefine.Fight_Replay, e => Replay(e.data?.Get<Playback>()));
        Listen(EventDefine.Fight_Change_ShowName, _ => mTeamHeadPanel?.SetHeadNameActive());
        Listen(EventDefine.Fight_Add_Speed, _ => SetSpeed(SpeedStep));
        Listen(EventDefine.Fight_Slow_Speed, _ => SetSpeed(-SpeedStep));
        Listen(EventDefine.Fight_Result_Close, _ => mBattle?.StopActor());
        Listen(EventDefine.Fight_Pause, _ =>
        {
            mBattle?.Pause();
            HeartBeat();
        });
    }

    void OnBattleReady()
    {
        API.Setting.BattlePause = false;
        PlayDialogue(StageDialogues?.BeginDialogID ?? 0, () =>
        {
            if (API.UIService.Running<FightMainPanelService>()?.BeginFight(playback.Report, Begin) != true)
                Begin();
        });
    }

    /// <summary>
    /// Whether the fight must not go on, because the opponent is speaking before or after it, or the result is on the
    /// screen.
    /// </summary>
    bool IsInterrupted => afterDialogue is not null || API.UIService.StateRunning<BattleResultPanelService>();

    void Begin()
    {
        // The player may have ended the battle before it has started.
        if (IsInterrupted)
            return;
        mBattle!.Start(playback.Report.mBattleDeltaTime);
        HeartBeat();
        Helper.Timer.CreateRepeatTimer(BATTLE_HEART_TIME_COUNT, HeartbeatSeconds, _ => HeartBeat());
    }

    void HeartBeat()
    {
        if (mBattle is null)
            return;
        var hud = API.UIService.Running<FightMainPanelService>();
        hud?.ChangeTeamCount(mBattle.AttackTeamSoldier, mBattle.DefendTeamSoldier);
        hud?.SetTimeCount(mBattle.Seconds);
        mTeamHeadPanel?.RefreshInfo();
    }

    /// <summary>Makes the battle faster or slower.</summary>
    /// <param name="change">The difference to the current speed, where 1 is the normal speed.</param>
    void SetSpeed(float change)
    {
        if (mBattle is null)
            return;
        // Round the speed, because many small steps would add up to 1.0000001.
        mBattle.SetSpeed(Math.Max(MinSpeed, MathF.Round(mBattle.Speed + change, 1)));
        API.UIService.Running<FightMainPanelService>()?.SetSpeed(mBattle.Speed);
    }

    /// <summary>
    /// Ends the fight and shows its result, either at its real end or when the player skips the rest.
    /// </summary>
    void StopFight()
    {
        if (IsInterrupted)
            return;
        HeartBeat();
        Helper.Timer.DestroyTimer(BATTLE_HEART_TIME_COUNT);
        mBattle?.Stop();
        mTeamHeadPanel?.Clear();
        // This panel describes a team that is no longer fighting.
        API.UIService.Close<FightTeamStatePanelSvr>();
        API.Sound.StopBGAndAmbSound();
        API.Sound.PlayBGSound(AfterFightMusic);
        PlayDialogue(ClosingDialogueId, () =>
        {
            QueryReward();
            ShowResult();
            API.Event.Send(EventDefine.Fight_End);
        });
    }

    void ShowResult()
    {
        LogHelper.Log("Fight OnShowBattleResultPanel 1");
        isOver = true;
        API.UIService.Open<BattleResultPanelService>(playback);
        API.UIService.Running<FightMainPanelService>()?.ShowResult();
        if (playback.Report.mBrrColResult == FightResultType.Win)
            customData?.DoSth();
        customData = null;
    }

    /// <summary>Plays another battle, or the same one again if <paramref name="battle"/> is null.</summary>
    void Replay(Playback? battle)
    {
        if (mBattle is null)
            return;
        Helper.Timer.DestroyTimer(BATTLE_HEART_TIME_COUNT);
        Helper.Timer.DestroyTimer(NextStageKey);
        bQueryReward = false;
        isOver = false;
        API.Setting.BattlePause = false;
        mTeamHeadPanel?.Clear();
        mBattle.Clear();
        if (battle is not null)
            Prepare(battle);
        API.UIService.Running<FightMainPanelService>()?.Replay(playback.Report);
        API.Sound.PlayBGAndAmbSound();
        API.Sound.SetBGSoundParamter(BATTLE_SOUND_KEY, MusicOfMarch);
        Load();
    }
}
