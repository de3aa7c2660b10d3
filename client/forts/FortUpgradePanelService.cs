using static Ordovan.GameLogic.Service.AllianceFortMainPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>The window that upgrades a fort from its own stores. Its arguments are only the fort's x and y.</summary>
public sealed class FortUpgradePanelService : AllianceWindowService<FortUpgradePanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    const int First = 3;

    int nDataX;
    int nDataY;

    /// <summary>The three answers of the server. The window stays empty until all have arrived.</summary>
    (long Time, int Level, int Type)? level;
    Dictionary<int, (long Held, long Most)>? ResDic;
    AllianceInfo? alliance;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 1)
        {
            nDataX = varStore.GetInt(0);
            nDataY = varStore.GetInt(1);
        }
        level = null;
        ResDic = null;
        alliance = null;
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, overview =>
        {
            alliance = AllianceInfo.From(overview);
            Refresh();
        });
        FollowOrders(static () => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO));
        Receive(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES, args =>
        {
            ResDic = ReadStock(args);
            Refresh();
        });
        Receive(FortAnswers.SC_SUB_MSG_FORT_LEVEL_INFO, args =>
        {
            level = (args.GetInt64(First), args.GetInt(First + 1), args.GetInt(First + 2));
            Refresh();
        });
        FollowBuilding(nDataX, nDataY, Query);
        // The player may be in a city, where changes on the map aren't announced.
        CloseOnMessage("Fort_Gone");
        // Members can bring goods and work can end at any time.
        RequestOften(Query);
    }

    void Query()
    {
        Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, nDataX, nDataY);
        Helper.Net.Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_INFO, nDataX, nDataY);
        Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);
    }

    void Refresh()
    {
        if (level is var (time, now, type) && ResDic is { } stock && alliance is { } means)
            Shown?.ShowLevelInfo(new(nDataX, nDataY), time, now, type, stock, means);
    }

    protected override void OnPanel(FortUpgradePanel panel)
    {
        panel.On(FortUpgradePanel.CLICK_UPGRADE, () => Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP));
        panel.On(FortUpgradePanel.CLICK_CANCELUPGRADE, () => Send(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP));

        void Send(FortOrders order) =>
            Spending.Send(panel.Button, () => level, () => Helper.Net.Send(order, nDataX, nDataY));
    }
}
