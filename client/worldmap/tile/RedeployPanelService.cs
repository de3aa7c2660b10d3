using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the card that shows what a tile of the map is, and what the player can do there. A click on another
/// tile only moves the card. <c>Orders</c> carries out what the player orders.
/// </summary>
public sealed partial class RedeployPanelService : WindowService<RedeployPanel>
{
    /// <param name="Tile">The clicked tile.</param>
    /// <param name="Info">The server's data about the tile, or null before they have arrived.</param>
    public sealed record Arguments(Tile Tile, TileInfo? Info);

    protected override RedeployPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelLowest<RedeployPanel>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        Listen(WorldMapManager.Instance.DetailsReceived, UpdateTileDetail);
        // Update the commands when the player's land, estates or cities change.
        Keep(new PlayerGridRecord(), ShowLand);
        Keep(new PersonalBuildRecord(), ShowLand);
        Listen(EventDefine.CityRecord_Change, _ => ShowLand());
        Listen(EventDefine.ExtraCityRecord_Change, _ => ShowLand());
        // Request the details again, because from a certain moment on everybody on the island can fight.
        Receive(ServerMsgDefine.ISLAND_MSG.SERVER_CUSTOMMSG_ISLAND_SERVIVE, () => Shown?.RefreshDetails());
        // Request the details again when the ruins open or close while the player looks at a town.
        var isOpen = Ruins.CanJoin;
        Listen(EventDefine.RuinsBattleOpenEvent, _ =>
        {
            if (Ruins.CanJoin == isOpen)
                return;
            isOpen = !isOpen;
            Shown?.RefreshDetails();
        });
        // Update the commands when a fleet has left or reached the trade house.
        Listen(EventDefine.ArmiesOnTile_Change, _ =>
        {
            if (Shown?.IsTradeHouse == true)
                ShowLand();
        });
        // Request the place's details again after a reconnect, because the answers to the first request have been lost.
        Listen(API.Role.Back, () => Shown?.RequestPlaceInfo());
        Receive<RenameAnswer>(SC_CHANGENAME.SC_NAME_CAN_CHANGE, OnChangeNameHandler);
        Receive<CatapultState>(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT, state => Shown?.OnCatapult(state));
        // The catapult has thrown a stone and must be loaded again.
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT_RESULT, () => Shown?.RequestCityOptions());
        Receive<ReleaseChoice>(MapAnswers.SC_SUB_MSG_FORCEFULLY_DECLARE_QUERY, choice =>
            Shown?.OnReleaseChoice(choice)
        );
        Receive<HuntsAndOrders>(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE, counts =>
            Shown?.OnOrders(counts.Orders)
        );
        Receive(MapAnswers.SC_SUB_MSG_INIT_AVOID_WAR, () => OnTruce(hasBegun: true));
        Receive(MapAnswers.SC_SUB_MSG_CANCEL_INIT_AVOID_WAR, () => OnTruce(hasBegun: false));
        Receive<WarFortNearby>(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT_INFO, fort => Shown?.OnHasWarFort(fort));
        // Update the lines when the effects on a war fort or a beacon have arrived.
        foreach (
            var answer in new int[]
            {
                ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT,
                ServerMsgDefine.SERVER_CUSTOMMSG_WAR_WARN,
            }
        )
            Receive(answer, () => Shown?.ShowTips());
        Listen(API.DataService.Running<StratagemDataService>()?.Changed, () => Shown?.OnStratagems());
    }

    public void ShowLand() => Shown?.ShowLand();

    protected override void OnShown(RedeployPanel panel) => ShowLand();

    /// <summary>Moves the open card to another tile.</summary>
    public void Update(Arguments clicked)
    {
        Shown?.Update(clicked);
        ShowLand();
    }

    /// <summary>Whether the view has moved so far away that the map uses the tile's object for another place.</summary>
    public bool IsLeftBehind => Shown?.IsLeftBehind == true;

    public void UpdateTileDetail(TileDetailInfo detail) => Shown?.UpdateTileDetail(detail);

    protected override void OnStop() => API.Event.Send(EventDefine.TilePanel_Closed);
}
