namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that upgrades a famous city or a wonder from its own stores. Its argument is the building.
/// </summary>
public sealed class FamousCityUpgradePanelService : AllianceWindowService<FamousCityUpgradePanel>
{
    WorldBuildInfo? buildInfo;

    protected override void OnStart(VarStore? varStore)
    {
        buildInfo = varStore?.Get<WorldBuildInfo>();
        Receive<StoredGoodsList>(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES, OnQueryRes);
        // Members can bring goods at any time.
        RequestOften(QueryResList);
        if (buildInfo is { } build)
            FollowBuilding(build.ServerX, build.ServerY, () =>
            {
                // The upgrade may be done, or the alliance may have lost the building.
                if (build.AllianceName != API.Role.GuildName)
                    API.UIService.Close(this);
                else
                    QueryResList();
            });
    }

    protected override void OnPanel(FamousCityUpgradePanel panel) =>
        panel.On(FamousCityUpgradePanel.CLICK_UPGRADE, () =>
        {
            if (buildInfo is not { } build)
                return;
            Helper.Net.Send(
                build.CityType == CityType.CONF_CITY_TYPE_S
                    ? AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP
                    : AllianceOrders.CS_GUILD_QUERY_GUILD_WONDER_LEVELUP,
                new MapPoint { X = (int)build.ServerX, Y = (int)build.ServerY }
            );
            API.UIService.Close(this);
        });

    void QueryResList()
    {
        if (buildInfo is { } build)
            Helper.Net.Send(
                CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES,
                new MapPoint { X = (int)build.ServerX, Y = (int)build.ServerY }
            );
    }

    void OnQueryRes(StoredGoodsList stores)
    {
        var amounts = new Dictionary<int, long>();
        foreach (var goods in stores.Goods)
            amounts.TryAdd(goods.Kind, goods.Amount);
        Shown?.ShowStores(amounts);
    }
}
