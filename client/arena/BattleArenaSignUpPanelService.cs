namespace Ordovan.GameLogic.Service;

/// <summary>The service for choosing armies and signing them up for the arena.</summary>
public sealed class BattleArenaSignUpPanelService : WindowService<BattleArenaSignUpPanel>
{
    readonly OnNextEnterFrameDelegate change;

    /// <summary>
    /// Whether the player has selected each army, by the army's ID. Armies that are missing for a moment after a
    /// reconnect keep their entry.
    /// </summary>
    readonly Dictionary<string, bool> choices = [];

    List<ArenaArmyItemCellData> mArmyInfo = [];

    public BattleArenaSignUpPanelService() => change = _ => OnChangeArmy();

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.ArenaBattleSignUpResultBack, _ => API.UIService.Close(this));
        Listen<ArenaRankData>(EventDefine.ArenaRankDataBack, ranking =>
        {
            if (ranking.Mode == AskArenaRanking.OwnGrade)
                Shown?.ShowStanding(ranking.ArenaGrade, ranking.Rank, ranking.ArenaScore);
        });
        // The player may refill an army in another window before signing it up.
        foreach (
            var what in new EventDefine[]
            {
                EventDefine.ArmyInfoDataView_Change,
                EventDefine.GeneralInfoDataView_Change,
            }
        )
            Listen(what, _ => API.NextFrame.Next(change));
        AtEnd(() => API.NextFrame?.Remove(change));
        AtEnd(mArmyInfo.Clear);
        Request(static () =>
            API
                .DataService.Running<BattleArenaDataService>()
                ?.RequestBattleArenaPanelData(AskArenaRanking.OwnGrade, 0, 0, restart: false)
        );
    }

    protected override void OnPanel(BattleArenaSignUpPanel panel) =>
        panel.On(BattleArenaSignUpPanel.CONFIRM_SIGN_UP, () => ConfirmSignUp(panel));

    protected override void OnShown(BattleArenaSignUpPanel panel)
    {
        // The standing is unknown if the player hasn't opened the arena yet. In that case show defaults until the
        // server answers.
        var own = API.DataService.Running<BattleArenaDataService>()?.GetArenaRankData();
        panel.ShowStanding(own?.ArenaGrade ?? API.Role.ArenaGrade, own?.Rank ?? 0, own?.ArenaScore ?? 0);
        OnChangeArmy();
    }

    /// <summary>Rebuilds the list of armies and keeps the player's selection.</summary>
    public void OnChangeArmy()
    {
        foreach (var army in mArmyInfo)
            choices[army.UID] = army.BChoosed;
        mArmyInfo = [.. ArmyPanelService.GetAllArmyGenerals().Select(static army => new ArenaArmyItemCellData(army))];
        // A single army is selected from the start, because there is nothing to choose.
        var only = choices.Count == 0 && mArmyInfo.Count == 1;
        foreach (var army in mArmyInfo)
            army.BChoosed = choices.GetValueOrDefault(army.UID, only);
        Shown?.RefreshArmyData(mArmyInfo);
    }

    void ConfirmSignUp(BattleArenaSignUpPanel panel)
    {
        var armies = mArmyInfo.Where(static army => army.BChoosed).Select(static army => army.UID).ToList();
        if (armies.Count == 0)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("BattleArenaPanel018"));
        else
            Spending.Send(
                panel.SureButton,
                static () => (API.Role.ArenaTodayState, API.Role.ArenaTomorrowState),
                () => BattleArenaDataService.SignUpArenaBattle(armies)
            );
    }
}
