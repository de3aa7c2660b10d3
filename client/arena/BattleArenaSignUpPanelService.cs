namespace Ordovan.GameLogic.Service;

/// <summary>The service for choosing armies and signing them up for the arena.</summary>
public sealed class BattleArenaSignUpPanelService : WindowService<BattleArenaSignUpPanel>
{
    /// <summary>
    /// Whether the player has selected each army, by the army's ID. Armies that are missing for a moment after a
    /// reconnect keep their entry.
    /// </summary>
    readonly Dictionary<string, bool> isSelectedByArmy = [];

    List<ArenaArmyItemCellData> mArmyInfo = [];

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.ArenaBattleSignUpResultBack, _ => API.UIService.Close(this));
        Listen<ArenaRanking>(EventDefine.ArenaRankDataBack, ranking =>
        {
            if (ranking.IsOwnGrade)
                Shown?.ShowStanding(ranking.Grade, ranking.Rank, ranking.Points);
        });
        // The player may refill an army in another window before signing it up.
        ListenToAll(
            OncePerFrame(OnChangeArmy),
            EventDefine.ArmyInfoDataView_Change,
            EventDefine.GeneralInfoDataView_Change
        );
        AtEnd(mArmyInfo.Clear);
        Request(static () => API.DataService.Running<BattleArenaDataService>()?.RequestStanding());
    }

    protected override void OnPanel(BattleArenaSignUpPanel panel) =>
        panel.On(BattleArenaSignUpPanel.CONFIRM_SIGN_UP, () => ConfirmSignUp(panel));

    protected override void OnShown(BattleArenaSignUpPanel panel)
    {
        // The standing is unknown if the player hasn't opened the arena yet. In that case show defaults until the
        // server answers.
        var ranking = API.DataService.Running<BattleArenaDataService>()?.OwnRanking;
        panel.ShowStanding(ranking?.Grade ?? API.Role.ArenaGrade, ranking?.Rank ?? 0, ranking?.Points ?? 0);
        OnChangeArmy();
    }

    /// <summary>Rebuilds the list of armies and keeps the player's selection.</summary>
    public void OnChangeArmy()
    {
        foreach (var army in mArmyInfo)
            isSelectedByArmy[army.UID] = army.BChoosed;
        mArmyInfo = [.. ArmyPanelService.GetAllArmyGenerals().Select(static army => new ArenaArmyItemCellData(army))];
        // A single army is selected from the start, because there is nothing to choose.
        var isOnlyArmy = isSelectedByArmy.Count == 0 && mArmyInfo.Count == 1;
        foreach (var army in mArmyInfo)
            army.BChoosed = isSelectedByArmy.GetValueOrDefault(army.UID, isOnlyArmy);
        Shown?.RefreshArmyData(mArmyInfo);
    }

    void ConfirmSignUp(BattleArenaSignUpPanel panel)
    {
        var armies = mArmyInfo.Where(static army => army.BChoosed).Select(static army => army.UID).ToList();
        if (armies.Count == 0)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("BattleArenaPanel018")); // "Choose an army first."
        else
            SingleRequest.Send(
                panel.SureButton,
                static () => (API.Role.ArenaTodayState, API.Role.ArenaTomorrowState),
                () => BattleArenaDataService.SignUp(armies)
            );
    }
}
