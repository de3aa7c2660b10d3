namespace Ordovan.GameLogic.Service;

/// <summary>What land the player searches for and what was found, for as long as he plays: he goes from one place to the next.</summary>
public sealed class ResearchDataSvr : BaseService
{
    const int Page = 20;

    MapQuery? query;
    readonly HashSet<(int X, int Y)> visited = [];
    /// <summary>Where the search for this kind and level has led him: round another middle, too, it leads on.</summary>
    readonly HashSet<(int X, int Y)> passed = [];

    public int mResType { get; private set; }
    public int mLevel { get; private set; }
    /// <summary>Round the middle of the map's view, not round the main city.</summary>
    public bool IsAroundView { get; private set; }
    public IntVector2 Centre { get; private set; }
    /// <summary>The nearest first.</summary>
    public List<ResItem> Found { get; } = [];
    /// <summary>Where in the list the player went last; -1 before.</summary>
    public int CurrentIndex { get; private set; } = -1;
    /// <summary>The player waits for the next land that nobody holds.</summary>
    public bool Seeks { get; set; }

    /// <summary>Begins anew, unless the same was searched already.</summary>
    public void Search(int type, int level, bool aroundView)
    {
        // At home both are the same place.
        IsAroundView = aroundView;
        var centre = aroundView ? WorldMapManager.Instance.CurDataCoord : WorldSceneService.Home();
        if (query is not null && (type, level, centre) == (mResType, mLevel, Centre)) return;
        if ((type, level) != (mResType, mLevel)) passed.Clear();
        (mResType, mLevel, Centre) = (type, level, centre);
        (query, CurrentIndex, Seeks) = (new(centre, type, level), -1, false);
        Found.Clear();
        More();
    }

    /// <returns>Whether there was any.</returns>
    public bool More()
    {
        var page = query?.Next(Page) ?? [];
        Found.AddRange(page);
        AskHolders(page);
        return page.Count > 0;
    }

    /// <summary>Somebody may have taken land since the last time.</summary>
    public void AskHolders() => AskHolders(Found);

    static void AskHolders(List<ResItem> land)
    {
        if (land.Count > 0) Helper.Net.Send(MapOrders.CS_SUB_MSG_GRIDS_LIST,
            [.. land.SelectMany(static tile => new object[] { (int)tile.x, (int)tile.y })]);
    }

    /// <summary>The next land of which the server says that nobody holds it.</summary>
    /// <param name="inFog">Where an army can't take it yet.</param>
    public ResItem? NextFree(bool inFog) => Found.Skip(CurrentIndex + 1).FirstOrDefault(tile => tile is { IsKnown: true, IsFree: true }
        && !passed.Contains((tile.x, tile.y)) && WorldMapManager.Instance.bFogWarTile(tile.x, tile.y) != inFog);

    public void RegisterRearchedTileRes(ResItem tile)
    {
        CurrentIndex = Found.IndexOf(tile);
        visited.Add((tile.x, tile.y));
        passed.Add((tile.x, tile.y));
    }

    public bool ContainRearchedTileRes(int x, int y) => visited.Contains((x, y));
}
