namespace Ordovan.GameLogic.Scene.World;

/// <summary>The way of a march as the map shows it: over a bridge it follows the arch.</summary>
sealed class MarchWay
{
    /// <summary>Of a bridge: half its length in tiles, how high its road lies there and how much higher in the middle, in units of the map.</summary>
    const float Half = 1.64f, Foot = 17, Arch = 75;

    /// <param name="Tile">It may lie between tiles.</param>
    /// <param name="Leg">Of the server's way, which knows only the middle of a bridge.</param>
    /// <param name="Part">How much of that leg lies before it.</param>
    /// <param name="High">Above the ground; 0 beside bridges.</param>
    readonly record struct Point(Vector2 Tile, int Leg, float Part, float High);

    readonly List<Point> points = [];
    readonly MarchInfo data;

    public MarchWay(MarchInfo data, TileMap map)
    {
        this.data = data;
        for (var leg = 0; leg < data.points.Length; leg++) Add(leg);
        Places = [.. points.Select(point => PlaceOf(point, map))];
    }

    public int Count => points.Count;
    /// <summary>On the map's plane.</summary>
    public Vector3[] Places { get; }

    /// <summary>By the server's clock.</summary>
    public double TimeOf(int point)
    {
        var (times, at) = (data.times, points[point]);
        return at.Leg + 1 < times.Count ? times[at.Leg] + (double)at.Part * (times[at.Leg + 1] - times[at.Leg]) : times[^1];
    }

    public Vector2 TileAt(int point, float part) => Vector2.Lerp(points[point].Tile, points[point + 1].Tile, part);

    /// <summary>Whether a bridge leads from this point to the next.</summary>
    public bool IsBridged(int point) => points[point].High > 0 && points[point + 1].High > 0;

    /// <summary>The point of the server's way where the leg begins, and what it shows until the next.</summary>
    void Add(int leg)
    {
        var from = data.points[leg];
        var bridge = BridgeAt(from);
        points.Add(new(from, leg, 0, bridge is null ? 0 : HighAt(0)));
        if (leg + 1 == data.points.Length) return;

        var to = data.points[leg + 1];
        var first = points.Count;
        if (bridge is not null) Over(bridge, to, 0.5f, 1);
        if (BridgeAt(to) is { } next) Over(next, from, 1, 0.5f);
        if (first == points.Count) return;
        // Each point comes when the march has walked so far.
        var (before, walked) = (from, 0f);
        for (var i = first; i < points.Count; i++)
        {
            walked += Vector2.Distance(before, points[i].Tile);
            before = points[i].Tile;
            points[i] = points[i] with { Part = walked };
        }
        walked += Vector2.Distance(before, to);
        for (var i = first; i < points.Count; i++) points[i] = points[i] with { Part = points[i].Part / walked };

        void Over(Bridge bridge, Vector2 beyond, params ReadOnlySpan<float> parts)
        {
            var middle = new Vector2(bridge.center.x, bridge.center.y);
            var way = Vector2.Dot(bridge.along, beyond - middle) < 0 ? -bridge.along : bridge.along;
            foreach (var part in parts) points.Add(new(middle + way * Half * part, leg, 0, HighAt(part)));
        }
    }

    static Bridge? BridgeAt(Vector2 tile) => ConnectElementData.Get()?.GetElement((int)tile.X + (int)tile.Y * AreaGrid.MapSize) as Bridge;

    /// <param name="part">0 in the middle of the bridge, 1 at either end.</param>
    static float HighAt(float part) => Foot + Arch * (1 - part * part);

    /// <summary>
    /// Where somebody stands who keeps a bridge, from the middle of its tile, and where he looks: along the road, towards the player. Null
    /// beside bridges.
    /// </summary>
    public static (Vector3 Place, Vector3 Front)? Road(int x, int y)
    {
        if (BridgeAt(new(x, y)) is not { } bridge) return null;
        var along = new Vector3(bridge.along.X, -bridge.along.Y, 0);
        return (Up(HighAt(0)), TileMap.tileWidth * (along.Y > along.X ? -along : along));
    }

    static Vector3 PlaceOf(Point point, TileMap map)
    {
        var (x, y) = ((int)point.Tile.X, (int)point.Tile.Y);
        var ground = map.GetUIPosByData(x, y) + new Vector3((point.Tile.X - x) * TileMap.tileWidth, (y - point.Tile.Y) * TileMap.tileHeight, 0);
        return ground + Up(point.High);
    }

    /// <summary>The map lies on its corner: up on the screen is up and to the left on its plane.</summary>
    static Vector3 Up(float high) => new Vector3(-1, 1, 0) * (high * MathF.Sqrt(0.5f) / TileMap.Squash);
}
