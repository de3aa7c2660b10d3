namespace Ordovan.GameLogic.Service;

/// <summary>The message after an arena victory: which reward today's number of victories has brought.</summary>
public sealed class ArenaBattleCustomData() : CrossSceneCustomData(BattleType.BT_ARENA, RewardID: "", ContentTip: "")
{
    /// <summary>
    /// From this number of victories in a day on, each victory brings a message, even without a reward.
    /// </summary>
    const int MinWinsForMessage = 30;

    public override void UpdateData()
    {
        if (ArenaGrade.Of(API.Role.ArenaGrade) is not { } grade)
            return;
        var wins = API.Role.ArenaTodayVictoryCount;
        RewardID = grade.GetRewardIDByWinCount(wins);
        ContentTip = GetMessage(grade, wins);
    }

    string GetMessage(ArenaGrade grade, int wins)
    {
        if (wins >= MinWinsForMessage)
            return API.Text.GetUIString("UI_BattleArena_ReportTip2", wins); // "Victories today: {0}. Nobody could…"
        if (RewardID.Length > 0)
            return API.Text.GetUIString("UI_BattleArena_ReportTip1", wins); // "Victories today: {0}"

        // In the next grade, this number of victories would have brought a reward.
        var nextGrade = grade.AGrade + 1;
        if (wins > grade.MaxWinCount && ArenaGrade.Of(nextGrade)?.GetRewardIDByWinCount(wins).Length > 0)
            return API.Text.GetUIString(
                "UI_BattleArena_ReportTip3", // "Victories today: {0}. The next reward waits at the grade of {1}."
                wins,
                ArenaGrade.GetName(nextGrade)
            );
        return "";
    }

    public override void DoSth()
    {
        UpdateData();
        if (ContentTip.Length == 0)
            return;
        if (RewardID.Length == 0)
        {
            API.CommonUI.ShowSystemText(ContentTip);
            return;
        }
        var rewardItems = RewardItems.AddUp(RewardItems.Of(RewardID));
        var reward = new FullRewardClass
        {
            items =
            [
                .. rewardItems.Select(static item => new PropItemCellClass2.ItemData(item.ItemID, item.ItemCount)),
            ],
            strItemRewardContent = ContentTip,
        };
        // Wait until the victory itself has been announced.
        CelebrationService.Show(() => API.UIService.Open<FullRewardPanelService>(reward), isRequested: true);
    }
}
