namespace Ordovan.GameLogic.Service;

/// <summary>The window in which officers pay for treasure hunts of the alliance.</summary>
public sealed class TreasurePanelService : AllianceWindowService<TreasurePanel>
{
    /// <summary>
    /// Returns whether the world has reached the first era with treasure hunts. If not, a message says so.
    /// </summary>
    public static bool CheckAccess()
    {
        if (API.DataService.Running<WorldTrendDataService>() is not { } eras)
            return false;
        var firstEra = TreasureHunts.FirstEra(API.Role.WorldType);
        if ((int)eras.CurAgeId >= firstEra)
            return true;
        API.CommonUI.ShowSystemText(API.Text.GetUIString(TreasureHunts.NeedsEra, eras.GetTrendName(firstEra)));
        return false;
    }

    protected override void OnStart(VarStore? varStore)
    {
        Receive<TreasureHuntState>(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DATA, state =>
            Shown?.OnTreasureData(state)
        );
        Receive<HuntsAndOrders>(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE, counts =>
            Shown?.OnCountChange(counts)
        );
        // The alliance can win or lose cities at any time, and a new day or week resets the numbers.
        RequestOften(static () => Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_UPDATE_GUILDTRE_DATA));
    }

    protected override void OnPanel(TreasurePanel panel) =>
        panel.On<TreasurePanelScrollCellData>(TreasurePanel.Hunt, hunt =>
            SingleRequest.Send(
                panel.List,
                () => panel.Done,
                () => Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE, hunt.ID)
            )
        );
}
