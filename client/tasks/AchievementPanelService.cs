namespace Ordovan.GameLogic.Service;

/// <summary>An achievement with its current stage and the player's progress.</summary>
/// <param name="Index">The position in the list that the settings give the achievement. Achievements with a reward to
/// collect come before all others.</param>
public sealed record AchievementItemData(AchievementInfo Item, AchievementData Data, int Index)
{
    /// <summary>
    /// The stage whose reward has just been collected, until its star has been animated. Otherwise 0.
    /// </summary>
    public int CollectedStage { get; set; }
}

/// <summary>The window with the player's achievements and their rewards.</summary>
public sealed class AchievementPanelService : WindowService<AchievementPanel>
{
    /// <summary>The requested rewards by achievement id, until the server has given them.</summary>
    readonly Dictionary<int, AchievementInfo> requestedRewards = [];

    static AchievementSerializer? Table => Tables.Get<AchievementSerializer>();

    protected override void OnStart(VarStore? varStore)
    {
        requestedRewards.Clear();
        Listen(EventDefine.OnAchievementUpdate, e => OnAchievementUpdateHanlder(e.data?.Get<AchievementData>()));
    }

    protected override void OnPanel(AchievementPanel panel) =>
        panel.On<int>(AchievementPanel.CLICK_ACHIEVEMENT, OnClickAchievement);

    protected override void OnShown(AchievementPanel panel) => OnShowAchievementList();

    /// <summary>Shows the list, with collectable rewards first.</summary>
    /// <param name="collected">The achievement and stage whose reward has just been collected, or zeros.</param>
    void OnShowAchievementList((int Id, int Stage) collected = default)
    {
        if (Shown is not { } panel || API.DataService.Running<AchievementRecordService>() is not { } record)
            return;
        var order = API.Text.GetGameConfigString("Achievement").Split(',');
        var list = new List<AchievementItemData>();
        foreach (var row in record.AchievementDatas)
        {
            if (Table?.GetAchievementInfoByID(row.nID, row.nStage) is not { } info)
            {
                LogHelper.LogError(
                    "AchievementInfo is NULL at AchievementPanelService.OnPanelShow() by id = ",
                    row.nID
                );
                continue;
            }
            var index = Math.Max(0, Array.IndexOf(order, row.nID.ToString()));
            var collectedStage = collected.Id == row.nID ? collected.Stage : 0;
            list.Add(new(info, row, index) { CollectedStage = collectedStage });
        }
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
            requestedRewards[id] = info;
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_RECEIVE_AWARD, id);
    }

    /// <summary>Updates the list. If the row of a requested reward has changed, the server has given it.</summary>
    void OnAchievementUpdateHanlder(AchievementData? row)
    {
        (int, int) collected = default;
        if (
            row is not null
            && requestedRewards.TryGetValue(row.nID, out var info)
            && (row.nStage != info.Stage || row.eState == AchievementState.ACHIEVEMENT_STATE_AWD_RECIEVE)
        )
        {
            requestedRewards.Remove(row.nID);
            collected = (row.nID, info.Stage);
            API.CommonUI.ShowAwardPanel([info.AwardID.ToString()]);
            API.Sound.PlayUIAudio("UI_Achive_Complete");
        }
        OnShowAchievementList(collected);
    }
}
