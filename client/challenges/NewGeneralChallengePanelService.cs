namespace Ordovan.GameLogic.Service;

/// <summary>
/// The hero challenge: a series of stages against famous heroes, with rewards on the way. The window also offers the idle
/// rewards, which add up all the time.
/// </summary>
public sealed class NewGeneralChallengePanelService : WindowService<NewGeneralChallengePanel>
{
    const float SecondsPerMinute = 60;
    const string SendGuajiRewardPerMinHandler = "SendGuajiRewardPerMinHandler";

    readonly ChallengeRecord challenges = new();

    static ChallengeDataService? challengeDataService => API.DataService.Running<ChallengeDataService>();
    ChallengeData? State => challenges.GetChallengeData(ChallengeType.CHALLENGE_GENERAL);

    protected override void OnStart(VarStore? varStore)
    {
        Receive<ItemsFound>(SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_CAL_ITEM, OnBattleFieldMsgHandler);
        Follow(RolePropertyManager.GENERALREWARDSTATUS, () => Shown?.RefreshUI());
        Follow(RolePropertyManager.GENERALFINALROUND, FreshPanel);
        Follow(RolePropertyManager.BATTLEFIELD_TOTALONLINETIME, () => Shown?.RefreshUI());
        Keep(challenges, FreshPanel);
        Request(SendGuajiReward);
        Helper.Timer.CreateRepeatTimer(SendGuajiRewardPerMinHandler, SecondsPerMinute, static _ => SendGuajiReward());
        AtEnd(static () => Helper.Timer.DestroyTimer(SendGuajiRewardPerMinHandler));
        Listen<string, int>(EventDefine.ServiceState_Change, OnOtherSvrStateChange);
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

    /// <summary>Asks which idle rewards have been added.</summary>
    static void SendGuajiReward() => Helper.Net.Send(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_CAL_ITEM);

    /// <summary>Returns the current stage. After the last victory it is still the last stage.</summary>
    GeneralChallengeStage? GetStage()
    {
        if (State is not { } state || challengeDataService is not { } tables)
            return null;
        var stage = tables.GetGeneralChallengeInfo(state.mCurIndex) is null ? state.mCurIndex - 1 : state.mCurIndex;
        return tables.GetGeneralChallengeInfo(stage) is { } row && NpcArmies.Find(row.NpcID) is { } army
            ? new(stage, row, army)
            : null;
    }

    void FreshPanel()
    {
        if (GetStage() is not { } stage)
            return;
        var hasEnemies = State!.mCurIndex == stage.Stage;
        Shown?.FreshPanel(stage, ChallengeDataService.GetObstacle(hasEnemies, tries: 1, State.ChallengeState));
    }

    void TryChallenge()
    {
        if (GetStage() is not { } stage)
            return;
        if (!ChallengeDataService.CastleAllows(stage.Stage))
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UIChallenge001")); // "Upgrade your castle to open…"
        else
            ChallengeDataService.ChooseArmy(ChallengeType.CHALLENGE_GENERAL, stage.Army);
    }

    void OnBattleFieldMsgHandler(ItemsFound found) =>
        Shown?.FlyRewardItems(found.Items.ConvertAll(static row => new AwardItemCellData(row.Item, row.Amount)));

    /// <summary>Hides the bars of this window while a window that needs their place is open.</summary>
    void OnOtherSvrStateChange(string name, int state)
    {
        const string choice = nameof(ChooseArmyPanel);
        const string reward = nameof(FullRewardPanel);
        const string preview = nameof(GuaRewardPreviewPanel);
        const string report = "ReportPanel";
        if (state == ServiceBaseManager.Stoped)
            return;
        var isClosed = state == ServiceBaseManager.Destroied;
        if (name.Contains(choice, StringComparison.Ordinal) || name.Contains(reward, StringComparison.Ordinal))
            Shown?.SetUIControlsShowState(isClosed);
        else if (
            (name.Contains(preview, StringComparison.Ordinal) || name.Contains(report, StringComparison.Ordinal))
            && !(isClosed && API.UIService.StateRunning<FullRewardPanelService>())
        )
            Shown?.SetUIControlsShowState(isClosed);
    }
}
