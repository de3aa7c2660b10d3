using static Ordovan.GameLogic.Utils.WorldTrendHelper;

namespace Ordovan.GameLogic.Service;

/// <summary>The window with the past, current and next eras of the realm.</summary>
public sealed class WorldTrendPanelService : WindowService<WorldTrendPanel>
{
    static WorldTrendDataService? Eras => API.DataService.Running<WorldTrendDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.OnWorldTrendChange, _ => Fill());
        Receive(SC_SUB_Info.SC_SUB_MSG_RECEIVE_REWARD, args =>
        {
            if (RewardOf(era: args.GetInt()) is { } reward)
                API.CommonUI.ShowAwardPanel([reward.mAwardID.ToString()]);
            Fill();
        });
        Request(static () => Eras?.QueryTrendInfo());
    }

    protected override void OnPanel(WorldTrendPanel panel) =>
        panel.On<int>(WorldTrendPanel.CLICK_SEND_AWARDBTN_GET, static era =>
            Helper.Net.Send(CS_Award.CS_SUB_MSG_RECEIVE_REWARD, era)
        );

    protected override void OnShown(WorldTrendPanel panel) => Fill();

    /// <summary>Lists the eras up to the next one. Later ones stay hidden.</summary>
    void Fill()
    {
        if (Eras is not { GetSerializer: { } table } eras)
            return;
        var currentEra = (int)eras.CurAgeId;
        var rows = table.GetDic().Values.Where(row => row.EraIndex <= currentEra + 1);
        Shown?.Show([.. rows.Select(row => new TrendCellData(row, StateOf(row), RewardStateOf(row)))], currentEra);

        AgeState StateOf(WorldTrendInfoExt row) =>
            row.EraIndex.CompareTo(currentEra) switch
            {
                < 0 => AgeState.History,
                0 => AgeState.Now,
                > 0 => AgeState.Future,
            };
    }

    static TrendAwardState RewardStateOf(WorldTrendInfoExt row) =>
        RewardOf(row.EraIndex) is { } reward ? (TrendAwardState)reward.mAwardState : TrendAwardState.None;

    static WorldTrendRewardData? RewardOf(int era) => Eras?.GetRewardList()?.Find(reward => reward.mAgeID == era);
}
