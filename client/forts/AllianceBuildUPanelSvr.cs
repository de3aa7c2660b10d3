using static Ordovan.GameLogic.Service.AllianceFortMainPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>What the alliance has for its buildings, and the state of the building that the window is about.</summary>
/// <param name="Level">The alliance's level.</param>
/// <param name="Orders">The orders that the alliance has in stock.</param>
/// <param name="Built">The number of buildings of this kind that the alliance has.</param>
/// <param name="End">When the current work on the building ends, in seconds since 1970. 0 if there is none.</param>
public sealed record AllianceMeans(int Level = 0, int Orders = 0, int Built = 0, int BuildLevel = 0, long End = 0)
{
    public IReadOnlyDictionary<int, (long Held, long Most)> Stock { get; init; } = new Dictionary<int, (long, long)>();
}

/// <summary>The window that builds or upgrades an alliance building.</summary>
public sealed class AllianceBuildUPanelSvr : AllianceWindowService<AllianceBuildUPanel>
{
    public enum UIType
    {
        NewBuild,
        UpgradeBuild,
    }

    /// <summary>The building that the window is about, and its tile.</summary>
    /// <param name="Kind">The building's type in the table of alliance buildings.</param>
    public sealed record Arguments(UIType Type, IntVector2 Place, int Kind);

    IntVector2 place;
    AllianceMeans means = new();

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
        place = arguments.Place;
        var (x, y) = place;
        isNew = arguments.Type == UIType.NewBuild;
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, alliance =>
            Update(means with { Level = alliance.Level, Orders = alliance.Orders })
        );
        Receive<AlliancePlaceList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO, list =>
            Update(means with { Built = list.Places.Count(place => place.Kind == arguments.Kind) })
        );
        Receive<StoredGoodsList>(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES, stores =>
        {
            if (!isNew)
                Update(means with { Stock = StockOf(stores) });
        });
        Receive<FortLevel>(FortAnswers.SC_SUB_MSG_FORT_LEVEL_INFO, fort =>
        {
            if (!isNew)
                Update(means with { End = fort.WorkEnd, BuildLevel = fort.Level });
        });
        Receive<NewFort>(FortAnswers.SC_SUB_MSG_BUILD_FORT, fort =>
        {
            if ((fort.X, fort.Y) == (x, y))
                CloseWindows();
        });
        if (!isNew)
        {
            FollowBuilding(x, y, AskFort);
            // Members can bring goods and work can end at any time.
            RequestOften(AskFort);
        }
        foreach (
            var change in new EventDefine[]
            {
                EventDefine.ResourceRecord_Change,
                EventDefine.CapitalRecord_Change,
                EventDefine.MaterialInfoDataView_Change,
                EventDefine.OnWorldTrendChange,
            }
        )
            Listen(change, _ => Refresh());
        FollowAllianceOrders(static () => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO));
        FollowMembers(AskAlliance);
        Request(AskAlliance);

        static void AskAlliance()
        {
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO);
            // Ask for the alliance's level last. The window shows the conditions as soon as this answer arrives, and
            // they also need the answer to the request above.
            Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);
        }

        void AskFort()
        {
            Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, x, y);
            Helper.Net.Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_INFO, x, y);
        }
    }

    void Update(AllianceMeans newMeans)
    {
        isLevelKnown |= newMeans.Level > 0;
        means = newMeans;
        Refresh();
    }

    void Refresh()
    {
        if (isLevelKnown)
            Shown?.Refresh(means);
    }

    protected override void OnPanel(AllianceBuildUPanel panel)
    {
        panel.On<BuildFort>(AllianceBuildUPanel.CLICK_BUILDING_ALLIANCE, fort =>
            Send(panel.BuildButton, () => Helper.Net.Send(FortOrders.CS_SUB_MSG_BUILD_FORT, fort))
        );
        panel.On<FortOrders>(AllianceBuildUPanel.CLICK_UPGRADE, order =>
            Send(panel.UpgradeButton, () => Helper.Net.Send(order, place.x, place.y))
        );
    }

    protected override void OnShown(AllianceBuildUPanel panel) => Refresh();

    /// <summary>Sends an order, and disables the button until work on the building has begun or ended.</summary>
    void Send(SceneObject button, Action order) => Spending.Send(button, () => means.End, order);

    void CloseWindows()
    {
        API.UIService.Close(this);
        API.UIService.Close<AllianceBuildPanelService>();
    }
}
