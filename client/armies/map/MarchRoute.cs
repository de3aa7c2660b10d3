namespace Ordovan.GameLogic.Scene.World;

/// <summary>The route of a march as the map shows it. On a bridge it follows the arch.</summary>
sealed class MarchRoute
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
    /// <param name="Share">The share of that leg that lies before the point.</param>
    /// <param name="Height">The height above the ground; 0 where there is no bridge.</param>
    readonly record struct Point(Vector2 Tile, int Leg, float Share, float Height);

    readonly List<Point> points = [];
    readonly MarchInfo data;

    public MarchRoute(MarchInfo data, TileMap map)
    {
        this.data = data;
        for (var leg = 0; leg < data.points.Length; leg++)
            AddLeg(leg);
        Positions = [.. points.Select(point => GetPosition(point, map))];
    }

    public int Count => points.Count;

    /// <summary>The points as positions on the map's plane.</summary>
    public Vector3[] Positions { get; }

    /// <summary>Returns the server time when the march reaches a point.</summary>
    public double GetTime(int point)
    {
        var times = data.times;
        var routePoint = points[point];
        return routePoint.Leg + 1 < times.Count
            ? times[routePoint.Leg] + (double)routePoint.Share * (times[routePoint.Leg + 1] - times[routePoint.Leg])
            : times[^1];
    }

    public Vector2 GetTile(int point, float share) => Vector2.Lerp(points[point].Tile, points[point + 1].Tile, share);

    /// <summary>Returns whether a bridge leads from this point to the next.</summary>
    public bool IsBridged(int point) => points[point].Height > 0 && points[point + 1].Height > 0;

    /// <summary>Adds the first point of a leg, and the points where the leg enters or leaves a bridge.</summary>
    void AddLeg(int leg)
    {
        var from = data.points[leg];
        var bridge = FindBridge(from);
        points.Add(new(from, leg, Share: 0, bridge is null ? 0 : GetBridgeHeight(distanceFromMiddle: 0)));
        if (leg + 1 == data.points.Length)
            return;

        var to = data.points[leg + 1];
        var firstAdded = points.Count;
        if (bridge is not null)
            AddBridge(bridge, to, distancesFromMiddle: [0.5f, 1]);
        if (FindBridge(to) is { } nextBridge)
            AddBridge(nextBridge, from, distancesFromMiddle: [1, 0.5f]);
        if (firstAdded == points.Count)
            return;
        // Calculate for each added point how much of the leg the march has covered there.
        var previous = from;
        var distance = 0f;
        for (var i = firstAdded; i < points.Count; i++)
        {
            distance += Vector2.Distance(previous, points[i].Tile);
            previous = points[i].Tile;
            points[i] = points[i] with { Share = distance };
        }
        distance += Vector2.Distance(previous, to);
        for (var i = firstAdded; i < points.Count; i++)
            points[i] = points[i] with { Share = points[i].Share / distance };

        void AddBridge(Bridge bridge, Vector2 destination, ReadOnlySpan<float> distancesFromMiddle)
        {
            var center = new Vector2(bridge.center.x, bridge.center.y);
            var direction = Vector2.Dot(bridge.along, destination - center) < 0 ? -bridge.along : bridge.along;
            foreach (var distance in distancesFromMiddle)
                points.Add(
                    new(center + direction * BridgeHalfLength * distance, leg, Share: 0, GetBridgeHeight(distance))
                );
        }
    }

    static Bridge? FindBridge(Vector2 tile) =>
        ConnectElementData.Get()?.GetElement((int)tile.X + (int)tile.Y * AreaGrid.MapSize) as Bridge;

    /// <summary>Returns the height of the road on a bridge.</summary>
    /// <param name="distanceFromMiddle">0 in the middle of the bridge, 1 at either end.</param>
    static float GetBridgeHeight(float distanceFromMiddle) =>
        BridgeEndHeight + BridgeArchHeight * (1 - distanceFromMiddle * distanceFromMiddle);

    /// <summary>
    /// Returns where an army stands that holds the bridge on this tile, relative to the tile's centre, and the
    /// direction that it faces: along the road, towards the viewer. Null when there is no bridge.
    /// </summary>
    public static (Vector3 Place, Vector3 Front)? GetBridgeRoad(int x, int y)
    {
        if (FindBridge(new(x, y)) is not { } bridge)
            return null;
        var along = new Vector3(bridge.along.X, -bridge.along.Y, 0);
        return (
            GetHeightOffset(GetBridgeHeight(distanceFromMiddle: 0)),
            TileMap.tileWidth * (along.Y > along.X ? -along : along)
        );
    }

    static Vector3 GetPosition(Point point, TileMap map)
    {
        var x = (int)point.Tile.X;
        var y = (int)point.Tile.Y;
        var ground =
            map.GetUIPosByData(x, y)
            + new Vector3((point.Tile.X - x) * TileMap.tileWidth, (y - point.Tile.Y) * TileMap.tileHeight, 0);
        return ground + GetHeightOffset(point.Height);
    }

    /// <summary>
    /// Returns the offset on the map's plane for a height. The plane is rotated, so up on the screen is up and left on
    /// the plane.
    /// </summary>
    static Vector3 GetHeightOffset(float height) =>
        new Vector3(-1, 1, 0) * (height * MathF.Sqrt(0.5f) / TileMap.HeightScale);
}
