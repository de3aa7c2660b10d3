namespace Ordovan.GameLogic.Service;

/// <summary>An achievement with its current stage and the player's progress.</summary>
public sealed record AchievementItemData(AchievementInfo Item, AchievementData Data, int Index)
{
    /// <summary>
    /// The stage whose reward has just been collected, until its star has been animated. Otherwise 0.
    /// </summary>
    public int Won { get; set; }
}

/// <summary>The window with the player's achievements and their rewards.</summary>
public sealed class AchievementPanelService : WindowService<AchievementPanel>
{
    /// <summary>The requested rewards by achievement id, until the server has given them.</summary>
    readonly Dictionary<int, AchievementInfo> requested = [];

    static AchievementSerializer? Table => Tables.Get<AchievementSerializer>();

    protected override void OnStart(VarStore? varStore)
    {
        requested.Clear();
        Listen(EventDefine.OnAchievementUpdate, e => OnAchievementUpdateHanlder(e.data?.Get<AchievementData>()));
    }

    protected override void OnPanel(AchievementPanel panel) =>
        panel.On<int>(AchievementPanel.CLICK_ACHIEVEMENT, OnClickAchievement);

    protected override void OnShown(AchievementPanel panel) => OnShowAchievementList();

    /// <summary>Shows the list, with collectable rewards first.</summary>
    void OnShowAchievementList((int Achievement, int Stage) won = default)
    {
        if (Shown is not { } panel || API.DataService.Running<AchievementRecordService>() is not { } record)
            return;
        var order = API.Text.GetGameConfigString("Achievement").Split(',');
        var list = new List<AchievementItemData>();
        foreach (var row in record.AchievementDatas)
            if (Table?.GetAchievementInfoByID(row.nID, row.nStage) is { } info)
                list.Add(
                    new(info, row, Math.Max(0, Array.IndexOf(order, row.nID.ToString())))
                    {
                        Won = won.Achievement == row.nID ? won.Stage : 0,
                    }
                );
            else
                LogHelper.LogError(
                    "AchievementInfo is NULL at AchievementPanelService.OnPanelShow() by id = ",
                    row.nID
                );
        panel.ShowAchievementList([
            .. list.OrderBy(static item => item.Data.eState != AchievementState.ACHIEVEMENT_STATE_DONE)
                .ThenBy(static item => item.Index),
        ]);
    }

    void OnClickAchievement(int id)
    {
        if (
            API.DataService.Running<AchievementRecordService>()?.AchievementDatas.FirstOrDefault(row => row.nID == id)
            is not { } row
        )
            return;
        if (Table?.GetAchievementInfoByID(id, row.nStage) is { } info)
            requested[id] = info;
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_RECEIVE_AWARD, id);
    }

    /// <summary>Updates the list. If the row of a requested reward has changed, the server has given it.</summary>
    void OnAchievementUpdateHanlder(AchievementData? row)
    {
        (int, int) won = default;
        if (
            row is not null
            && requested.TryGetValue(row.nID, out var info)
            && (row.nStage != info.Stage || row.eState == AchievementState.ACHIEVEMENT_STATE_AWD_RECIEVE)
        )
        {
            requested.Remove(row.nID);
            won = (row.nID, info.Stage);
            API.CommonUI.ShowAwardPanel([info.AwardID.ToString()]);
            API.Sound.PlayUIAudio("UI_Achive_Complete");
        }
        OnShowAchievementList(won);
    }
}
