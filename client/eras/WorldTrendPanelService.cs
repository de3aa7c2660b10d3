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
            if (Eras?.GetRewardList()?.Find(gift => gift.mAgeID == args.GetInt(3)) is { } taken)
                API.CommonUI.ShowAwardPanel([taken.mAwardID.ToString()]);
            Fill();
        });
        Request(static () => Eras?.QueryTrendInfo());
    }

    protected override void OnPanel(WorldTrendPanel panel)
    {
        panel.On(WorldTrendPanel.CLICK_SEND_AWARDBTN_GET, static data =>
            Helper.Net.Send(CS_Award.CS_SUB_MSG_RECEIVE_REWARD, data.GetInt(0))
        );
    }

    protected override void OnShown(WorldTrendPanel panel) => Fill();

    /// <summary>Lists the eras up to the next one. Later ones stay hidden.</summary>
    void Fill()
    {
        if (Eras is not { GetSerializer: { } table } eras)
            return;
        var now = (int)eras.CurAgeId;
        Shown?.Show(
            [
                .. table
                    .GetDic()
                    .Values.Where(row => row.EraIndex <= now + 1)
                    .Select(row => new TrendCellData(
                        row,
                        row.EraIndex < now ? AgeState.History
                            : row.EraIndex == now ? AgeState.Now
                            : AgeState.Future,
                        (TrendAwardState)(
                            eras.GetRewardList()?.Find(gift => gift.mAgeID == row.EraIndex)?.mAwardState
                            ?? (int)TrendAwardState.None
                        )
                    )),
            ],
            now
        );
    }
}
