/*
 * Keeps the era window in step with the running WorldTrendDataService. OnStart subscribes to
 * changes and reward replies and then requests the trend data; a change event, a reward reply or
 * showing the window leads to ShowEras, which rebuilds the whole list from the service. Clicking a
 * reward only sends an order, and the list changes once an answer arrives.
 */
using static Ordovan.GameLogic.Utils.WorldTrendHelper;

namespace Ordovan.GameLogic.Service;

/// <summary>The window with the past eras of the world, the current one and the next.</summary>
public sealed class WorldTrendPanelService : WindowService<WorldTrendPanel>
{
    static WorldTrendDataService? Eras => API.DataService.Running<WorldTrendDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.OnWorldTrendChange, _ => ShowEras());
        // The reply carries the era number, which is looked up in the reward list. Without a match
        // no award panel opens, but the rows are still redrawn.
        Receive<int>(SC_SUB_Info.SC_SUB_MSG_RECEIVE_REWARD, era =>
        {
            if (FindReward(era) is { } reward)
                API.CommonUI.ShowAwardPanel([reward.mAwardID.ToString()]);
            ShowEras();
        });
        Request(static () => Eras?.QueryTrendInfo());
    }

    protected override void OnPanel(WorldTrendPanel panel) =>
        panel.On<int>(WorldTrendPanel.CLICK_SEND_AWARDBTN_GET, static era =>
            Helper.Net.Send(CS_Award.CS_SUB_MSG_RECEIVE_REWARD, era)
        );

    protected override void OnShown(WorldTrendPanel panel) => ShowEras();

    /// <summary>Lists the eras up to the next one. Later ones stay hidden.</summary>
    void ShowEras()
    {
        // Without a running service or its table, the panel keeps what it showed before.
        if (Eras is not { GetSerializer: { } table } eras)
            return;
        var currentEra = (int)eras.CurAgeId;
        // With currentEra 3, rows up to EraIndex 4 pass, so at most one future era is listed.
        var visibleRows = table.GetDic().Values.Where(row => row.EraIndex <= currentEra + 1);
        Shown?.Show(
            [.. visibleRows.Select(row => new TrendCellData(row, GetAgeState(row), GetRewardState(row)))],
            currentEra
        );

        AgeState GetAgeState(WorldTrendInfoExt row) =>
            row.EraIndex.CompareTo(currentEra) switch
            {
                < 0 => AgeState.History,
                0 => AgeState.Now,
                > 0 => AgeState.Future,
            };
    }

    /// <summary>
    /// An era without an entry in the reward list gives None; otherwise the stored number is cast
    /// without a range check.
    /// </summary>
    static TrendAwardState GetRewardState(WorldTrendInfoExt row) =>
        FindReward(row.EraIndex) is { } reward ? (TrendAwardState)reward.mAwardState : TrendAwardState.None;

    static WorldTrendRewardData? FindReward(int era) => Eras?.GetRewardList()?.Find(reward => reward.mAgeID == era);
}
