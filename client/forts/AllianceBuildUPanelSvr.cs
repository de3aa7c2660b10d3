using static Ordovan.GameLogic.Service.AllianceFortMainPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>The window that builds or upgrades an alliance building.</summary>
public sealed class AllianceBuildUPanelSvr : AllianceWindowService<AllianceBuildUPanel>
{
    /// <summary>Whether the window starts a new building or upgrades one.</summary>
    public enum UIType
    {
        NewBuild,
        UpgradeBuild,
    }

    /// <summary>The building that the window is about, and its tile.</summary>
    /// <param name="Kind">The building's type in the table of alliance buildings.</param>
    public sealed record Arguments(UIType Type, IntVector2 Place, int Kind);

    IntVector2 buildingTile;
    AllianceBuildState state = new();

    /// <summary>Whether the server has sent the alliance's level. The window shows no conditions before that.</summary>
    bool isLevelKnown;

    /// <summary>Whether the window is about a new building, not an upgrade.</summary>
    bool isNew;

    protected override EAllianceRight? Right =>
        isNew ? EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD : EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is not { } arguments)
            return;
        buildingTile = arguments.Place;
        var (x, y) = buildingTile;
        isNew = arguments.Type == UIType.NewBuild;
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, alliance =>
            Update(state with { Level = alliance.Level, Orders = alliance.Orders })
        );
        Receive<AlliancePlaceList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO, list =>
            Update(state with { BuiltCount = list.Places.Count(place => place.Kind == arguments.Kind) })
        );
        Receive<StoredGoodsList>(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES, stores =>
        {
            if (!isNew)
                Update(state with { Stock = GetStock(stores) });
        });
        Receive<FortLevel>(FortAnswers.SC_SUB_MSG_FORT_LEVEL_INFO, fort =>
        {
            if (!isNew)
                Update(state with { WorkEnd = fort.WorkEnd, BuildLevel = fort.Level });
        });
        Receive<NewFort>(FortAnswers.SC_SUB_MSG_BUILD_FORT, fort =>
        {
            if ((fort.X, fort.Y) == (x, y))
                CloseWindows();
        });
        if (!isNew)
        {
            FollowBuilding(x, y, RequestFort);
            // Members can bring goods and work can end at any time.
            RequestOften(RequestFort);
        }
        foreach (
            var dataChange in new EventDefine[]
            {
                EventDefine.ResourceRecord_Change,
                EventDefine.CapitalRecord_Change,
                EventDefine.MaterialInfoDataView_Change,
                EventDefine.OnWorldTrendChange,
            }
        )
            Listen(dataChange, _ => Refresh());
        FollowAllianceOrders(static () => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO));
        FollowAlliance(RequestAlliance);
        Request(RequestAlliance);

        static void RequestAlliance()
        {
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO);
            // Ask for the alliance's level last. The window shows the conditions as soon as this answer arrives, and
            // they also need the answer to the request above.
            Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);
        }

        void RequestFort()
        {
            Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, new MapPoint { X = x, Y = y });
            Helper.Net.Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_INFO, new MapPoint { X = x, Y = y });
        }
    }

    void Update(AllianceBuildState newState)
    {
        isLevelKnown |= newState.Level > 0;
        state = newState;
        Refresh();
    }

    void Refresh()
    {
        if (isLevelKnown)
            Shown?.Refresh(state);
    }

    protected override void OnPanel(AllianceBuildUPanel panel)
    {
        panel.On<BuildFort>(AllianceBuildUPanel.CLICK_BUILDING_ALLIANCE, fort =>
            Send(panel.BuildButton, () => Helper.Net.Send(FortOrders.CS_SUB_MSG_BUILD_FORT, fort))
        );
        panel.On<FortOrders>(AllianceBuildUPanel.CLICK_UPGRADE, order =>
            Send(panel.UpgradeButton, () =>
                Helper.Net.Send(order, new MapPoint { X = buildingTile.x, Y = buildingTile.y })
            )
        );
    }

    protected override void OnShown(AllianceBuildUPanel panel) => Refresh();

    /// <summary>Sends an order, and disables the button until work on the building has begun or ended.</summary>
    void Send(SceneObject button, Action order) => Spending.Send(button, () => state.WorkEnd, order);

    void CloseWindows()
    {
        API.UIService.Close(this);
        API.UIService.Close<AllianceBuildPanelService>();
    }
}
