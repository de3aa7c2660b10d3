namespace Ordovan.GameLogic.Scene.World;

/// <summary>The route of a march as the map shows it. On a bridge it follows the arch.</summary>
sealed class MarchWay
{
    /// <summary>Half the length of a bridge, in tiles.</summary>
    const float BridgeHalfLength = 1.64f;

    /// <summary>The height of the road at both ends of a bridge, in units of the map.</summary>
    const float BridgeEndHeight = 17;

    /// <summary>How much higher the road is in the middle of a bridge.</summary>
    const float BridgeArchHeight = 75;

    /// <summary>A point of the route.</summary>
    /// <param name="Tile">The position in tiles. It can lie between two tiles.</param>
    /// <param name="Leg">The index of the leg in the server's route, which contains only the middle of a
    /// bridge.</param>
    /// <param name="Part">The share of that leg that lies before the point.</param>
    /// <param name="High">The height above the ground; 0 where there is no bridge.</param>
    readonly record struct Point(Vector2 Tile, int Leg, float Part, float High);

    readonly List<Point> points = [];
    readonly MarchInfo data;

    public MarchWay(MarchInfo data, TileMap map)
    {
        this.data = data;
        for (var leg = 0; leg < data.points.Length; leg++)
            Add(leg);
        Places = [.. points.Select(point => PlaceOf(point, map))];
    }

    public int Count => points.Count;

    /// <summary>The points as positions on the map's plane.</summary>
    public Vector3[] Places { get; }

    /// <summary>Returns the server time when the march reaches a point.</summary>
    public double TimeOf(int point)
    {
        var times = data.times;
        var at = points[point];
        return at.Leg + 1 < times.Count
            ? times[at.Leg] + (double)at.Part * (times[at.Leg + 1] - times[at.Leg])
            : times[^1];
    }

    public Vector2 TileAt(int point, float part) => Vector2.Lerp(points[point].Tile, points[point + 1].Tile, part);

    /// <summary>Returns whether a bridge leads from this point to the next.</summary>
    public bool IsBridged(int point) => points[point].High > 0 && points[point + 1].High > 0;

    /// <summary>Adds the first point of a leg, and the points where the leg enters or leaves a bridge.</summary>
    void Add(int leg)
    {
        var from = data.points[leg];
        var bridge = BridgeAt(from);
        points.Add(new(from, leg, 0, bridge is null ? 0 : HighAt(0)));
        if (leg + 1 == data.points.Length)
            return;

        var to = data.points[leg + 1];
        var first = points.Count;
        if (bridge is not null)
            AddBridge(bridge, to, 0.5f, 1);
        if (BridgeAt(to) is { } next)
            AddBridge(next, from, 1, 0.5f);
        if (first == points.Count)
            return;
        // Calculate for each added point how much of the leg the march has covered there.
        var before = from;
        var walked = 0f;
        for (var i = first; i < points.Count; i++)
        {
            walked += Vector2.Distance(before, points[i].Tile);
            before = points[i].Tile;
            points[i] = points[i] with { Part = walked };
        }
        walked += Vector2.Distance(before, to);
        for (var i = first; i < points.Count; i++)
            points[i] = points[i] with { Part = points[i].Part / walked };

        void AddBridge(Bridge bridge, Vector2 beyond, params ReadOnlySpan<float> parts)
        {
            var middle = new Vector2(bridge.center.x, bridge.center.y);
            var way = Vector2.Dot(bridge.along, beyond - middle) < 0 ? -bridge.along : bridge.along;
            foreach (var part in parts)
                points.Add(new(middle + way * BridgeHalfLength * part, leg, 0, HighAt(part)));
        }
    }

    static Bridge? BridgeAt(Vector2 tile) =>
        ConnectElementData.Get()?.GetElement((int)tile.X + (int)tile.Y * AreaGrid.MapSize) as Bridge;

    /// <summary>Returns the height of the road on a bridge.</summary>
    /// <param name="part">0 in the middle of the bridge, 1 at either end.</param>
    static float HighAt(float part) => BridgeEndHeight + BridgeArchHeight * (1 - part * part);

    /// <summary>
    /// Returns where an army stands that holds the bridge on this tile, relative to the tile's centre, and the
    /// direction that it faces: along the road, towards the viewer. Null when there is no bridge.
    /// </summary>
    public static (Vector3 Place, Vector3 Front)? Road(int x, int y)
    {
        if (BridgeAt(new(x, y)) is not { } bridge)
            return null;
        var along = new Vector3(bridge.along.X, -bridge.along.Y, 0);
        return (Up(HighAt(0)), TileMap.tileWidth * (along.Y > along.X ? -along : along));
    }

    static Vector3 PlaceOf(Point point, TileMap map)
    {
        var x = (int)point.Tile.X;
        var y = (int)point.Tile.Y;
        var ground =
            map.GetUIPosByData(x, y)
            + new Vector3((point.Tile.X - x) * TileMap.tileWidth, (y - point.Tile.Y) * TileMap.tileHeight, 0);
        return ground + Up(point.High);
    }

    /// <summary>
    /// Returns the offset on the map's plane for a height. The plane is rotated, so up on the screen is up and left on
    /// the plane.
    /// </summary>
    static Vector3 Up(float high) => new Vector3(-1, 1, 0) * (high * MathF.Sqrt(0.5f) / TileMap.HeightScale);
}
