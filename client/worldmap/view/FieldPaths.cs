namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The paths from a city to the fields, groves and mines around it. They are worked out once for each city. A block
/// draws the pieces that begin on it, together with the borders of the areas.
/// </summary>
public static class FieldPaths
{
    /// <summary>The greatest distance in tiles at which a field has a path.</summary>
    const int Reach = 9;

    const int LastResource = 4;
    const float Width = 0.3f * TileMap.tileWidth;
    const float Bend = 0.16f;

    /// <summary>
    /// The distance of the carts' ruts from the middle of the path, relative to that of the path's edge.
    /// </summary>
    const float RutDistance = 0.34f;

    /// <summary>The width of a rut, relative to the distance from the middle of the path to its edge.</summary>
    const float RutWidth = 0.22f;

    static readonly Color earthColor = new(0.9f, 0.83f, 0.78f, 0.8f);
    static readonly Color rutColor = new(0.52f, 0.45f, 0.4f, 0.55f);

    /// <summary>A point in the middle of a path.</summary>
    /// <param name="At">The position on the map's plane.</param>
    /// <param name="Side">The offset from the middle of the path to its edge.</param>
    /// <param name="Seen">The opacity from 0 to 1. Both ends of a path fade into the grass.</param>
    readonly record struct Place(Vector2 At, Vector2 Side, float Seen);

    /// <summary>A piece of a path between two of its points.</summary>
    readonly record struct Piece(Place From, Place To);

    static readonly Dictionary<int, Piece[]> pathsByArea = [];
    static readonly List<ushort> paintedAreas = [];

    static FieldPaths() => StaticState.OnReset(pathsByArea.Clear);

    public static void Paint(BlockPictures into, Regin block)
    {
        if (!MapSprites.Of(MapSprites.Lines).TryGetValue("Path", out var path))
            return;
        paintedAreas.Clear();
        foreach (var tile in block.tiles)
        {
            if (tile.area is not { type: >= AreaType.C_0 and <= AreaType.S } area || paintedAreas.Contains(area.index))
                continue;
            paintedAreas.Add(area.index);
            if (!pathsByArea.TryGetValue(area.index, out var pieces))
                pathsByArea[area.index] = pieces = FindPaths(block.map, area);
            foreach (var piece in pieces)
                if (
                    piece.From.At - block.Origin is
                    { X: >= 0 and < TileMap.reginWidth, Y: >= 0 and < TileMap.reginHeight }
                )
                {
                    Draw(piece, 0, 1, earthColor);
                    Draw(piece, -RutDistance, RutWidth, rutColor);
                    Draw(piece, RutDistance, RutWidth, rutColor);
                }
        }

        void Draw(Piece piece, float aside, float width, Color color)
        {
            var from = piece.From;
            var to = piece.To;
            into.AddStrip(
                path,
                from.At + from.Side * aside - block.Origin,
                to.At + to.Side * aside - block.Origin,
                from.Side * width,
                to.Side * width,
                color with
                {
                    A = color.A * from.Seen,
                },
                color with
                {
                    A = color.A * to.Seen,
                }
            );
        }
    }

    /// <summary>
    /// Returns the paths of an area. Each field is connected to the nearest place that already has a path, or to the
    /// city.
    /// </summary>
    static Piece[] FindPaths(TileMap map, Area area)
    {
        var city = area.center;
        var fields = new List<IntVector2>();
        for (var x = city.x - Reach; x <= city.x + Reach; x++)
        for (var y = city.y - Reach; y <= city.y + Reach; y++)
            // Check the resource first, because only few tiles have one.
            if (
                SquaredDistance(new(x, y), city) <= Reach * Reach
                && TileMapManager.GetTile(x, y, map.regionRow).Resource >> 8 is > 0 and <= LastResource
                && map.mapData.GetAreaAt(x, y, filterConnectEle: true) == area.index
            )
                fields.Add(new(x, y));
        fields.Sort((a, b) => SquaredDistance(a, city).CompareTo(SquaredDistance(b, city)));

        var reached = new List<IntVector2> { city };
        var pieces = new List<Piece>();
        foreach (var field in fields)
        {
            var from = reached.MinBy(place => SquaredDistance(place, field));
            if (!IsDry(map, area, from, field))
                continue;
            reached.Add(field);
            AddPath(
                pieces,
                PositionOf(map, from),
                PositionOf(map, field),
                ((field.x * 31 + field.y * 17 & 7) - 3.5f) / 3.5f * Bend
            );
        }
        return [.. pieces];
    }

    /// <summary>Adds a path with one bend to either side, so that it isn't straight.</summary>
    static void AddPath(List<Piece> pieces, Vector2 from, Vector2 to, float bend)
    {
        const float step = 0.4f * TileMap.tileWidth;
        const float bare = 0.25f * TileMap.tileWidth;
        const float grown = 0.5f * TileMap.tileWidth;
        var way = to - from;
        var across = new Vector2(-way.Y, way.X);
        var steps = Math.Max(2, (int)(way.Length() / step));
        var last = At(0);
        for (var i = 1; i <= steps; i++)
        {
            var next = At((float)i / steps);
            pieces.Add(new(last, next));
            last = next;
        }

        Place At(float part)
        {
            var (sin, cos) = MathF.SinCos(part * MathF.PI);
            var ahead = Vector2.Normalize(way + across * (bend * MathF.PI * cos));
            var end = MathF.Min(part, 1 - part) * way.Length();
            // Vary the width along the path.
            var width = Width * (1 + 0.16f * MathF.Sin(part * way.Length() / step * 1.9f + way.X));
            return new(
                from + way * part + across * (bend * sin),
                new Vector2(-ahead.Y, ahead.X) * (width / 2),
                Math.Clamp((end - bare) / grown, 0, 1)
            );
        }
    }

    static bool IsDry(TileMap map, Area area, IntVector2 from, IntVector2 to)
    {
        var steps = Math.Max(Math.Abs(to.x - from.x), Math.Abs(to.y - from.y));
        for (var i = 1; i <= steps; i++)
        {
            var x = from.x + (to.x - from.x) * i / steps;
            var y = from.y + (to.y - from.y) * i / steps;
            if (map.mapData.GetAreaAt(x, y, filterConnectEle: true) != area.index)
                return false;
            if (
                RealmPage.TopOf(TileMapManager.GetTile(x, y, map.regionRow).Terrain)
                is Ground.DeepSea
                    or Ground.Lake
                    or Ground.River
                    or Ground.Mountain
                    or Ground.SnowMountain
            )
                return false;
        }
        return true;
    }

    static Vector2 PositionOf(TileMap map, IntVector2 tile) =>
        map.GetUIPosByData(tile.x, tile.y) is var at ? new(at.X, at.Y) : default;

    static int SquaredDistance(IntVector2 a, IntVector2 b) => (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);
}
