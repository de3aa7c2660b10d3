namespace Ordovan.GameLogic.Service;

/// <summary>The window that confirms a group march and starts it.</summary>
public sealed class ChooseFortSurePanelService : AllianceWindowService<ChooseFortSurePanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    /// <summary>The fort whose armies march, and the name of their target.</summary>
    public sealed record Arguments(FortItemCellData Fort, string TargetName);

    FortItemCellData? mFortItemCellData;
    string targetName = "";

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    int orders = ChooseFortSurePanel.UnknownOrders;

    /// <summary>
    /// The value of <see cref="orders"/> when the player sent the armies out, or null. The server only answers if it
    /// refuses, so the window takes a smaller number as the sign that the march has begun.
    /// </summary>
    int? ordersBeforeMarch;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is not { } arguments)
            return;
        (mFortItemCellData, targetName) = arguments;
        FollowTarget(mFortItemCellData.DesPos.x, mFortItemCellData.DesPos.y);
        Receive<MarchingFortList>(S2CWarFortSubMsg.S2CWF_QUERY_ALL_WAR_FORT_INFO, forts =>
        {
            if (mFortItemCellData is not { } current)
                return;
            mFortItemCellData = FortItemCellData
                .CreateList(forts, current.DesPos, current.marchType)
                .Find(fort => fort.FortPos == current.FortPos);
            // Close the window if the fort has been pulled down in the meantime.
            if (mFortItemCellData is null)
                API.UIService.Close(this);
            else
                Refresh();
        });
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, alliance =>
        {
            orders = alliance.Orders;
            var hasMarched = orders < ordersBeforeMarch;
            ordersBeforeMarch = null;
            if (hasMarched)
                OnMarched();
            else
                Refresh();
        });
        FollowAllianceOrders(AllianceService.AskForOverview);
        Request(() =>
        {
            AllianceService.AskForOverview();
            if (mFortItemCellData is { } fort)
                FortItemCellData.RequestForts(fort.DesPos);
        });
    }

    protected override void OnPanel(ChooseFortSurePanel panel)
    {
        panel.On(ChooseFortSurePanel.OnClickFunHandler, () => SendArmies(panel));
        panel.On(ChooseFortSurePanel.OnClickReinforce, () =>
        {
            if (mFortItemCellData is { } fort)
                API.UIService.Open<ConfirmConscriptPanelService>(fort.FortPos);
        });
    }

    protected override void OnShown(ChooseFortSurePanel panel) => Refresh();

    void Refresh()
    {
        if (mFortItemCellData is { } fort)
            Shown?.UpdateUI(fort, targetName, orders);
    }

    void SendArmies(ChooseFortSurePanel panel)
    {
        if (mFortItemCellData is not { } fort)
            return;
        if (fort.FindWay() is not { IsOpen: true, Route: { } route })
        {
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(MarchRefusals.NoRoute));
            return;
        }
        ordersBeforeMarch = orders;
        SingleRequest.Send(
            panel.SendButton,
            () => ordersBeforeMarch,
            () =>
                Helper.Net.Send(
                    MapOrders.CS_SUB_MSG_GROUP_MARCH,
                    new SendFortArmies
                    {
                        Purpose = fort.marchType,
                        Fort = fort.FortPos.ToMapPoint(),
                        Route = FighterHelper.ToMapPoints(route),
                    }
                )
        );
        AllianceService.AskForOverview();
    }

    void OnMarched()
    {
        API.UIService.Close(this);
        if (API.Setting.NotCloseChoArmyPanel)
            return;
        // Close the windows behind this one too, so that the player sees the march.
        foreach (var window in (ReadOnlySpan<Type>)[typeof(ChooseFortPanelService), typeof(RedeployPanelService)])
            if (API.UIService.StateRunning(window))
                API.UIService.Close(window);
    }
}
