namespace Ordovan.GameLogic.Service;

/// <summary>
/// The land that the player searches for, and what was found. Both last as long as the session, so that the player can
/// go from one place to the next.
/// </summary>
public sealed partial class ResearchDataSvr : BaseService
{
    const int PageSize = 20;

    MapQuery? query;
    readonly HashSet<(int X, int Y)> visitedTiles = [];

    /// <summary>
    /// The tiles of the current kind and level to which the player has already been taken. The search for the next free
    /// land skips them, even from another centre.
    /// </summary>
    readonly HashSet<(int X, int Y)> passedTiles = [];

    public int mResType { get; private set; }
    public int mLevel { get; private set; }

    /// <summary>Whether the search starts from the middle of the map's view instead of the main city.</summary>
    public bool IsAroundView { get; private set; }

    /// <summary>The tile from which the search starts.</summary>
    public IntVector2 Centre { get; private set; }

    /// <summary>The tiles found so far, the nearest first.</summary>
    public List<ResItem> Found { get; } = [];

    /// <summary>The index of the tile that the player went to last; -1 before the first.</summary>
    public int CurrentIndex { get; private set; } = -1;

    /// <summary>Whether the player is waiting for the next free land.</summary>
    public bool IsAwaitingFreeLand { get; set; }

    /// <summary>Starts a new search, unless it is the same as the last one.</summary>
    public void Search(int type, int level, bool aroundView)
    {
        // Save this even if the search stays the same: at the main city, both choices have the same centre.
        IsAroundView = aroundView;
        var centre = aroundView ? WorldMapManager.Instance.CurDataCoord : WorldSceneService.GetHomeTile();
        var isSameLand = type == mResType && level == mLevel;
        if (query is not null && isSameLand && centre == Centre)
            return;
        if (!isSameLand)
            passedTiles.Clear();
        mResType = type;
        mLevel = level;
        Centre = centre;
        query = new(centre, type, level);
        CurrentIndex = -1;
        IsAwaitingFreeLand = false;
        Found.Clear();
        SearchMore();
    }

    /// <summary>Searches farther from the centre, and adds the land to the results.</summary>
    /// <returns>Whether more land was found.</returns>
    public bool SearchMore()
    {
        var page = query?.Next(PageSize) ?? [];
        Found.AddRange(page);
        RequestHolders(page);
        return page.Count > 0;
    }

    /// <summary>
    /// Asks the server again who holds the land, because somebody may have taken some since the last time.
    /// </summary>
    public void RequestHolders() => RequestHolders(Found);

    static void RequestHolders(List<ResItem> land)
    {
        if (land.Count > 0)
            Helper.Net.Send(
                MapOrders.CS_SUB_MSG_GRIDS_LIST,
                new PlacesToLookUp { Places = land.ConvertAll(static tile => new MapPoint { X = tile.x, Y = tile.y }) }
            );
    }

    /// <summary>Returns the next land that nobody holds, as far as the server has answered.</summary>
    /// <param name="inFog">Whether to return land in the fog, which an army can't take yet, instead of land outside of
    /// it.</param>
    public ResItem? FindNextFree(bool inFog) =>
        Found
            .Skip(CurrentIndex + 1)
            .FirstOrDefault(tile =>
                tile is { IsKnown: true, IsFree: true }
                && !passedTiles.Contains((tile.x, tile.y))
                && IsExplored(tile) != inFog
            );

    /// <summary>Returns whether the player has explored a tile. Otherwise the fog hides who holds it.</summary>
    public static bool IsExplored(ResItem tile) => WorldMapManager.Instance.IsExplored(tile.x, tile.y);

    /// <summary>Remembers that the player has been taken to this tile.</summary>
    public void MarkVisited(ResItem tile)
    {
        CurrentIndex = Found.IndexOf(tile);
        visitedTiles.Add((tile.x, tile.y));
        passedTiles.Add((tile.x, tile.y));
    }

    /// <summary>Returns whether the player has already been taken to this tile.</summary>
    public bool IsVisited(int x, int y) => visitedTiles.Contains((x, y));
}
