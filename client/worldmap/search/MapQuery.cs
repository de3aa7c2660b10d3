namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A search for land of one kind and level, the nearest first. It goes through the world in growing squares, only as
/// far as results are requested.
/// </summary>
public sealed class MapQuery
{
    const int Step = 16;
    const int MaxDistance = 1024;

    readonly PriorityQueue<ResItem, int> foundLand = new();

    /// <summary>The distance up to which all tiles have been searched, in every direction.</summary>
    int searchedDistance = -1;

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
            CheckTile(x - centre.x, y - centre.y);
        searchedDistance = MaxDistance;
    }

    /// <summary>
    /// Returns the next results, the nearest first. There are fewer than requested when there is no more land within
    /// reach of the search.
    /// </summary>
    public List<ResItem> Next(int maxCount)
    {
        var page = new List<ResItem>();
        while (page.Count < maxCount)
        {
            // Hold back land beyond the searched square, because there may be nearer land that hasn't been found yet.
            if (
                foundLand.TryPeek(out var next, out var distance)
                && (distance <= searchedDistance * searchedDistance || searchedDistance >= MaxDistance)
            )
            {
                page.Add(next);
                foundLand.Dequeue();
            }
            else if (searchedDistance < MaxDistance)
                SearchFarther();
            else
                break;
        }
        return page;
    }

    void SearchFarther()
    {
        var oldDistance = searchedDistance;
        searchedDistance += Step;
        for (var offsetY = -searchedDistance; offsetY <= searchedDistance; offsetY++)
        for (var offsetX = -searchedDistance; offsetX <= searchedDistance; offsetX++)
        {
            // Jump over the square that has already been searched.
            if (Math.Abs(offsetY) <= oldDistance && offsetX == -oldDistance)
                offsetX = oldDistance + 1;
            CheckTile(offsetX, offsetY);
        }
    }

    void CheckTile(int offsetX, int offsetY)
    {
        var x = centre.x + offsetX;
        var y = centre.y + offsetY;
        if (!AreaGrid.IsOnMap(x, y) || RealmPage.KindIn(RealmPage.ResourceAt(RealmSource.Realm, x, y, level)) != type)
            return;
        foundLand.Enqueue(new(x, y, type, level), offsetX * offsetX + offsetY * offsetY);
    }
}
