namespace Ordovan.GameLogic.Service;

/// <summary>
/// The hero challenge: a series of stages against famous heroes, with rewards on the way. The window also offers the
/// idle rewards, which add up all the time.
/// </summary>
public sealed partial class NewGeneralChallengePanelService : WindowService<NewGeneralChallengePanel>
{
    const string SendGuajiRewardPerMinHandler = "SendGuajiRewardPerMinHandler";

    readonly ChallengeRecord challenges = new();

    ChallengeData? State => challenges.GetChallengeData(ChallengeType.CHALLENGE_GENERAL);
    ChallengeStage? Stage =>
        State is { } state ? API.DataService.Running<ChallengeDataService>()?.GetStage(state) : null;

    protected override void OnStart(VarStore? varStore)
    {
        Receive<ItemsFound>(SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_CAL_ITEM, OnBattleFieldMsgHandler);
        Follow(RolePropertyManager.GENERALREWARDSTATUS, () => Shown?.RefreshUI());
        Follow(RolePropertyManager.GENERALFINALROUND, FreshPanel);
        Follow(RolePropertyManager.BATTLEFIELD_TOTALONLINETIME, () => Shown?.RefreshUI());
        Keep(challenges, FreshPanel);
        Request(GuaFightDataSvr.RequestItems);
        Helper.Timer.CreateRepeatTimer(SendGuajiRewardPerMinHandler, TimeSpan.SecondsPerMinute, static _ =>
            GuaFightDataSvr.RequestItems()
        );
        AtEnd(static () => Helper.Timer.DestroyTimer(SendGuajiRewardPerMinHandler));
        Watch<ChooseArmyPanelService>(state => OnOtherSvrStateChange(state));
        Watch<FullRewardPanelService>(state => OnOtherSvrStateChange(state));
        // The preview of the idle rewards closes as soon as the window with the rewards opens.
        Watch<GuaRewardPreviewPanelService>(state => OnOtherSvrStateChange(state, waitsForRewards: true));
        Watch<BattleReportPanelService>(state => OnOtherSvrStateChange(state, waitsForRewards: true));
        Watch<ArenaBattleReportPanelService>(state => OnOtherSvrStateChange(state, waitsForRewards: true));
    }

    protected override void OnPanel(NewGeneralChallengePanel panel)
    {
        panel.On(NewGeneralChallengePanel.Attack, TryChallenge);
        panel.On(NewGeneralChallengePanel.ClickReward, static () =>
            API.UIService.Open<HeroChallengeRewardPanelService>()
        );
        panel.On(NewGeneralChallengePanel.ClickRank, static () => API.UIService.Open<ChallengeRankPanelService>());
    }

    protected override void OnShown(NewGeneralChallengePanel panel)
    {
        FreshPanel();
        Shown?.RefreshUI();
    }

    void FreshPanel()
    {
        if (Stage is { } stage)
            Shown?.FreshPanel(
                stage,
                    // After the last victory, the challenge is finished even while the army is still on its way home.
                    !stage.HasEnemies ? "UI_HeroChallenge_Done"
                    : State!.ChallengeState != ChallengeState.CHALLENGE_NONE ? ChallengeDataService.ArmyIsAway
                    : null
            );
    }

    /// <summary>Lets the player choose an army, which is then sent to the challenge.</summary>
    void TryChallenge()
    {
        if (Stage is { } stage)
            ChallengeDataService.TryChooseArmy(ChallengeType.CHALLENGE_GENERAL, stage);
    }

    void OnBattleFieldMsgHandler(ItemsFound found) =>
        Shown?.FlyRewardItems(found.Items.ConvertAll(static row => new AwardItemCellData(row.Item, row.Amount)));

    /// <summary>Hides the controls of this window while a window that needs their place is open.</summary>
    /// <param name="waitsForRewards">Whether the controls stay hidden while the idle rewards are shown.</param>
    void OnOtherSvrStateChange(int state, bool waitsForRewards = false)
    {
        if (state == ServiceBaseManager.Running)
            Shown?.SetUIControlsShowState(false);
        else if (
            state == ServiceBaseManager.Destroied
            && !(waitsForRewards && API.UIService.StateRunning<FullRewardPanelService>())
        )
            Shown?.SetUIControlsShowState(true);
    }
}
