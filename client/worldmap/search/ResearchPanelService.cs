namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the window that searches the map for land of a kind and level, and takes the player there.
/// </summary>
public sealed class ResearchPanelService : WindowService<ResearchPanel>
{
    /// <summary>The land with which the window opens. Without arguments it shows the last search.</summary>
    /// <param name="Group">The group of land to search for, numbered as in the table "ResourceSearch".</param>
    /// <param name="SoldierLvType">The soldiers that the player wants to unlock with a card from the land, or
    /// 0.</param>
    public sealed record Arguments(int Group, int SoldierLvType = 0);

    /// <summary>The group of land that yields the cards with which soldiers are unlocked.</summary>
    public const int SoldierCardGroup = 4;

    /// <summary>How many tiles the search looks for before it offers land in the fog.</summary>
    const int TilesBeforeFog = 200;

    /// <summary>
    /// The land with which the window opens: its group, numbered as in the table "ResourceSearch", and its kind. A kind
    /// of 0 stands for that of the last search.
    /// </summary>
    (int Group, int Kind) initialLand;

    static ResearchDataSvr? Data => API.DataService.Running<ResearchDataSvr>();

    protected override void OnStart(VarStore? varStore)
    {
        var arguments = varStore?.Get<Arguments>() ?? new(Group: 0);
        initialLand = (arguments.Group, Kind: 0);
        if (arguments is { Group: SoldierCardGroup, SoldierLvType: not 0 })
            initialLand.Kind = GetUnlockingLand(arguments.SoldierLvType);
        if (Data is { } data)
            data.IsAwaitingFreeLand = false;
        Receive<TileHolderList>(MapAnswers.SC_SUB_MSG_GRID_LIST, OnGridListBack);
        // The holders of land in the fog are hidden, so update the list when the fog changes.
        Listen(EventDefine.FogWarStateChange, _ => Shown?.FreshScrollData());
        Request(() =>
        {
            if (Data is not { } data)
                return;
            Shown?.Resume(data);
            data.RequestHolders();
        });
    }

    protected override void OnPanel(ResearchPanel panel)
    {
        panel.On(ResearchPanel.NextFree, () =>
        {
            if (Data is not { } data)
                return;
            data.IsAwaitingFreeLand = true;
            SeekFreeLand(data);
        });
        panel.On<ResItem>(ResearchPanel.Go, GoTo);
    }

    protected override void OnShown(ResearchPanel panel)
    {
        if (Data is { } data)
            panel.Begin(data, initialLand.Group, initialLand.Kind);
    }

    /// <summary>Returns the kind of land whose card is needed for soldiers of that type and level.</summary>
    static int GetUnlockingLand(int soldierType) =>
        Tables
            .Get<ResourcesBlockSerializer>()
            ?.GetRscByCard(Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(soldierType)?.ConsumeItem)
            ?.ResType
        ?? 0;

    /// <summary>
    /// Takes the player to the next free land. Searches farther each time the server has sent who holds the land found
    /// so far.
    /// </summary>
    void SeekFreeLand(ResearchDataSvr data)
    {
        if (!data.IsAwaitingFreeLand)
            return;
        if (data.FindNextFree(inFog: false) is { } freeLand)
            GoTo(freeLand);
        else if (data.Found.TrueForAll(static tile => tile.IsKnown))
        {
            // Search in every direction for land that the player can take. Offer land in the fog only if there is none
            // within a long distance.
            var inFog = data.FindNextFree(inFog: true);
            if ((inFog is null || data.Found.Count < TilesBeforeFog) && data.SearchMore())
                return;
            if (inFog is not null)
                GoTo(inFog);
            else
            {
                data.IsAwaitingFreeLand = false;
                API.CommonUI.ShowSystemText(API.Text.GetUIString("ResearchPanel001")); // "Nothing was found."
            }
        }
    }

    void GoTo(ResItem tile)
    {
        Data?.MarkVisited(tile);
        API.UIService.Close(this);
        API.GoToTools.GoToTile(tile.x, tile.y, touch: true);
    }

    /// <summary>Shows who holds the land that was found.</summary>
    void OnGridListBack(TileHolderList list)
    {
        if (Data is not { } data)
            return;
        var foundTiles = data.Found.ToDictionary(static tile => (tile.x, tile.y));
        foreach (var holder in list.Tiles)
            if (foundTiles.TryGetValue((holder.X, holder.Y), out var tile))
            {
                tile.IsKnown = true;
                tile.playerName = holder.Player;
                tile.allianceName = holder.Alliance;
            }
        Shown?.FreshScrollData();
        SeekFreeLand(data);
    }
}
