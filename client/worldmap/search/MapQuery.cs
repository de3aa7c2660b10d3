namespace Ordovan.GameLogic.Scene.World;

/// <summary>A tile that a search has found.</summary>
public sealed class ResItem(int x, int y, int type = 0, int level = 0, int climate = 0)
{
    public int x { get; } = x;
    public int y { get; } = y;
    public int type { get; } = type;
    public int level { get; } = level;
    public int climate { get; } = climate;

    /// <summary>Whether the server has sent who holds the tile.</summary>
    public bool IsKnown { get; set; }

    public string playerName { get; set; } = "";
    public string allianceName { get; set; } = "";

    public bool IsFree => playerName.Length == 0 && allianceName.Length == 0;
}

/// <summary>
/// A search for land of one kind and level, the nearest first. It goes through the world in growing squares, only as
/// far as results are requested.
/// </summary>
public sealed class MapQuery
{
    const int Step = 16;
    const int Farthest = 1024;

    readonly PriorityQueue<ResItem, int> found = new();

    /// <summary>The distance up to which all tiles have been searched, in every direction.</summary>
    int reach = -1;

    readonly IntVector2 centre;
    readonly int type;
    readonly int level;

    public MapQuery(IntVector2 centre, int type, int level)
    {
        this.centre = centre;
        this.type = type;
        this.level = level;
        if (!GreatPlaces.IsRareLand(type))
            return;
        // No search is needed for rare land, because the world has a list of it.
        foreach (var (x, y) in RealmSource.Realm.Great.Land(type))
            Look(x - centre.x, y - centre.y);
        reach = Farthest;
    }

    public List<ResItem> Next(int most)
    {
        var page = new List<ResItem>();
        while (page.Count < most)
        {
            // Hold back land beyond the searched square, because there may be nearer land that hasn't been found yet.
            if (found.TryPeek(out var next, out var distance) && (distance <= reach * reach || reach >= Farthest))
            {
                page.Add(next);
                found.Dequeue();
            }
            else if (reach < Farthest)
                Widen();
            else
                break;
        }
        return page;
    }

    void Widen()
    {
        var known = reach;
        reach += Step;
        for (var down = -reach; down <= reach; down++)
        for (var right = -reach; right <= reach; right++)
        {
            if (Math.Abs(down) <= known && right == -known)
                right = known + 1;
            Look(right, down);
        }
    }

    void Look(int right, int down)
    {
        var x = centre.x + right;
        var y = centre.y + down;
        if (
            (uint)x >= AreaGrid.MapSize
            || (uint)y >= AreaGrid.MapSize
            || RealmPage.ResourceAt(RealmSource.Realm, x, y, level) >> 8 != type
        )
            return;
        found.Enqueue(new(x, y, type, level), right * right + down * down);
    }
}
