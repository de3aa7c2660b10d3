namespace Ordovan.GameLogic.Service;

/// <summary>
/// A window for work on a building of the alliance. Players can open <see cref="AllianceBuildUPanelSvr"/> from the map,
/// and <see cref="FortUpgradePanelService"/> from the list of the alliance's places.
/// </summary>
public abstract class FortWorkService<TPanel> : AllianceWindowService<TPanel>
    where TPanel : IPanel, new()
{
    /// <summary>The place of the building, or null for a new one.</summary>
    MapPoint? place;

    // What the server has sent. The window stays empty until all of it has arrived.
    FortLevel? fort;
    Dictionary<int, (long Amount, long Capacity)>? stock;
    AllianceOverview? alliance;
    int? builtCount;

    protected abstract void Show(TPanel panel, FortWork work);

    /// <summary>Follows a building that the alliance has.</summary>
    protected void FollowFort(IntVector2 fortPlace)
    {
        place = fortPlace.ToMapPoint();
        fort = null;
        stock = null;
        // Only a new building needs this number.
        builtCount = 0;
        Receive<StoredGoodsList>(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES, stores =>
        {
            stock = AllianceFortMainPanelService.GetStock(stores);
            Refresh();
        });
        Receive<FortLevel>(FortAnswers.SC_SUB_MSG_FORT_LEVEL_INFO, level =>
        {
            fort = level;
            Refresh();
        });
        FollowBuilding(fortPlace.x, fortPlace.y, RequestFort);
        // The player may be in a city, where changes on the map aren't announced.
        CloseOnMessage(FortRules.Gone);
        // Members can bring goods and work can end at any time.
        RequestOften(RequestFort);
        FollowLevelAndOrders();

        void RequestFort()
        {
            Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, place);
            Helper.Net.Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_INFO, place);
        }
    }

    /// <summary>Follows what the alliance needs for a new building.</summary>
    protected void FollowNewFort(CityType kind)
    {
        fort = new()
        {
            Kind = kind,
            Level = 0,
            WorkEnd = 0,
        };
        place = null;
        // A new building has no stores.
        stock = [];
        builtCount = null;
        Receive<AlliancePlaceList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO, list =>
        {
            builtCount = list.Places.Count(built => built.Kind == kind);
            Refresh();
        });
        FollowAlliance(RequestPlaces);
        Request(RequestPlaces);
        FollowLevelAndOrders();

        static void RequestPlaces() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO);
    }

    /// <summary>Follows the alliance's level and its orders, and the era.</summary>
    void FollowLevelAndOrders()
    {
        alliance = null;
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, overview =>
        {
            alliance = overview;
            Refresh();
        });
        Listen(EventDefine.OnWorldTrendChange, _ => Refresh());
        FollowAllianceOrders(AllianceService.AskForOverview);
        FollowAlliance(AllianceService.AskForOverview);
        Request(AllianceService.AskForOverview);
    }

    protected override void OnShown(TPanel panel) => Refresh();

    void Refresh()
    {
        if (
            Shown is { } panel
            && fort is not null
            && stock is not null
            && alliance is not null
            && builtCount is { } count
        )
            Show(panel, new(fort, alliance, stock, count));
    }

    /// <summary>
    /// Starts or stops the work on an existing building. The button stays disabled until the work has begun or ended.
    /// </summary>
    protected void SendOrder(SceneObject button, FortOrders order) =>
        SingleRequest.Send(button, () => fort?.WorkEnd, () => Helper.Net.Send(order, place!));
}
