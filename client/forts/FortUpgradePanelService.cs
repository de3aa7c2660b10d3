using static Ordovan.GameLogic.Service.AllianceFortMainPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that upgrades a building of the alliance from its own stores, opened from the list of the alliance's
/// places. The building's own page has <see cref="AllianceBuildUPanel"/> for it. Its argument is the building's
/// position.
/// </summary>
public sealed class FortUpgradePanelService : AllianceWindowService<FortUpgradePanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    int nDataX;
    int nDataY;

    // The three answers of the server. The window stays empty until all have arrived.
    FortLevel? level;
    Dictionary<int, (long Amount, long Capacity)>? ResDic;
    AllianceInfo? alliance;

    protected override void OnStart(VarStore? varStore)
    {
        (nDataX, nDataY) = varStore?.Get<IntVector2>() ?? default;
        level = null;
        ResDic = null;
        alliance = null;
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, overview =>
        {
            alliance = AllianceInfo.From(overview);
            Refresh();
        });
        FollowAllianceOrders(static () => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO));
        Receive<StoredGoodsList>(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES, stores =>
        {
            ResDic = GetStock(stores);
            Refresh();
        });
        Receive<FortLevel>(FortAnswers.SC_SUB_MSG_FORT_LEVEL_INFO, fort =>
        {
            level = fort;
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
        Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, new MapPoint { X = nDataX, Y = nDataY });
        Helper.Net.Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_INFO, new MapPoint { X = nDataX, Y = nDataY });
        Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);
    }

    void Refresh()
    {
        if (level is not null && ResDic is not null && alliance is not null)
            Shown?.ShowLevelInfo(new(nDataX, nDataY), level.WorkEnd, level.Level, (int)level.Kind, ResDic, alliance);
    }

    protected override void OnPanel(FortUpgradePanel panel)
    {
        panel.On(FortUpgradePanel.CLICK_UPGRADE, () => Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP));
        panel.On(FortUpgradePanel.CLICK_CANCELUPGRADE, () => Send(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP));

        void Send(FortOrders order) =>
            Spending.Send(
                panel.Button,
                () => level,
                () => Helper.Net.Send(order, new MapPoint { X = nDataX, Y = nDataY })
            );
    }
}
