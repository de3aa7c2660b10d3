namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The paths from a city to the fields, groves and mines around it. They are worked out once for each city. A block
/// draws the pieces that begin on it, together with the borders of the areas.
/// </summary>
public static class FieldPaths
{
    /// <summary>The greatest distance in tiles at which a field has a path.</summary>
    const int MaxDistance = 9;

    const int LastResource = (int)ResType.RESOURCE_TYPE_STONE;
    const float Width = 0.3f * TileMap.tileWidth;
    const float MaxBend = 0.16f;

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
    /// <param name="Opacity">The opacity from 0 to 1. Both ends of a path fade into the grass.</param>
    readonly record struct PathPoint(Vector2 At, Vector2 Side, float Opacity);

    /// <summary>A piece of a path between two of its points.</summary>
    readonly record struct PathPiece(PathPoint From, PathPoint To);

    static readonly Dictionary<int, PathPiece[]> pathsByArea = [];
    static readonly List<ushort> paintedAreas = [];

    static FieldPaths() => StaticState.OnReset(pathsByArea.Clear);

    public static void Paint(BlockPictures pictures, Regin block)
    {
        if (!MapSprites.GetSheet(MapSprites.Lines).TryGetValue("Path", out var path))
            return;
        paintedAreas.Clear();
        foreach (var tile in block.tiles)
        {
            if (tile.area is not { type: >= AreaType.C_0 and <= AreaType.S } area || paintedAreas.Contains(area.index))
                continue;
            paintedAreas.Add(area.index);
            if (!pathsByArea.TryGetValue(area.index, out var pieces))
            {
                pieces = FindPaths(block.map, area);
                pathsByArea[area.index] = pieces;
            }
            foreach (var piece in pieces)
                if (
                    piece.From.At - block.Origin is
                    { X: >= 0 and < TileMap.reginWidth, Y: >= 0 and < TileMap.reginHeight }
                )
                {
                    Draw(piece, offset: 0, width: 1, earthColor);
                    Draw(piece, -RutDistance, RutWidth, rutColor);
                    Draw(piece, RutDistance, RutWidth, rutColor);
                }
        }

        void Draw(PathPiece piece, float offset, float width, Color color)
        {
            var from = piece.From;
            var to = piece.To;
            pictures.AddStrip(
                path,
                from.At + from.Side * offset - block.Origin,
                to.At + to.Side * offset - block.Origin,
                from.Side * width,
                to.Side * width,
                color with
                {
                    A = color.A * from.Opacity,
                },
                color with
                {
                    A = color.A * to.Opacity,
                }
            );
        }
    }

    /// <summary>
    /// Returns the paths of an area. They connect each field that can be reached over land with the nearest place that
    /// already has a path, or with the city.
    /// </summary>
    static PathPiece[] FindPaths(TileMap map, Area area)
    {
        var city = area.center;
        var fields = new List<IntVector2>();
        for (var x = city.x - MaxDistance; x <= city.x + MaxDistance; x++)
        for (var y = city.y - MaxDistance; y <= city.y + MaxDistance; y++)
            // Check the area last, because only few tiles have a resource.
            if (
                SquaredDistance(new(x, y), city) <= MaxDistance * MaxDistance
                && RealmPage.KindIn(TileMapManager.GetTile(x, y, map.regionRow).Resource) is > 0 and <= LastResource
                && map.mapData.GetAreaAt(x, y, filterConnectEle: true) == area.index
            )
                fields.Add(new(x, y));
        fields.Sort((a, b) => SquaredDistance(a, city).CompareTo(SquaredDistance(b, city)));

        var connectedTiles = new List<IntVector2> { city };
        var pieces = new List<PathPiece>();
        foreach (var field in fields)
        {
            var nearest = connectedTiles.MinBy(tile => SquaredDistance(tile, field));
            if (!IsOnLand(map, area, nearest, field))
                continue;
            connectedTiles.Add(field);
            AddPath(pieces, GetPosition(map, nearest), GetPosition(map, field), GetBend(field));
        }
        return [.. pieces];
    }

    /// <summary>
    /// Returns how far the path to a field bends to one side: up to <see cref="MaxBend"/>, or to the other side up to
    /// minus this value. It is always the same for the same field.
    /// </summary>
    static float GetBend(IntVector2 field)
    {
        const float middle = 3.5f;
        var randomDigit = field.x * 31 + field.y * 17 & 7;
        return (randomDigit - middle) / middle * MaxBend;
    }

    /// <summary>Adds a path that bends to one side, so that it isn't straight.</summary>
    static void AddPath(List<PathPiece> pieces, Vector2 from, Vector2 to, float bend)
    {
        const float stepLength = 0.4f * TileMap.tileWidth;
        const float hiddenLength = 0.25f * TileMap.tileWidth;
        const float fadingLength = 0.5f * TileMap.tileWidth;
        var distance = to - from;
        var sideways = new Vector2(-distance.Y, distance.X);
        var steps = Math.Max(2, (int)(distance.Length() / stepLength));
        var lastPoint = GetPoint(0);
        for (var i = 1; i <= steps; i++)
        {
            var nextPoint = GetPoint((float)i / steps);
            pieces.Add(new(lastPoint, nextPoint));
            lastPoint = nextPoint;
        }

        PathPoint GetPoint(float share)
        {
            var (sin, cos) = MathF.SinCos(share * MathF.PI);
            var direction = Vector2.Normalize(distance + sideways * (bend * MathF.PI * cos));
            var distanceToEnd = MathF.Min(share, 1 - share) * distance.Length();
            // Vary the width along the path.
            var width = Width * (1 + 0.16f * MathF.Sin(share * distance.Length() / stepLength * 1.9f + distance.X));
            return new(
                from + distance * share + sideways * (bend * sin),
                new Vector2(-direction.Y, direction.X) * (width / 2),
                Math.Clamp((distanceToEnd - hiddenLength) / fadingLength, 0, 1)
            );
        }
    }

    static bool IsOnLand(TileMap map, Area area, IntVector2 from, IntVector2 to)
    {
        var steps = Math.Max(Math.Abs(to.x - from.x), Math.Abs(to.y - from.y));
        for (var i = 1; i <= steps; i++)
        {
            var x = from.x + (to.x - from.x) * i / steps;
            var y = from.y + (to.y - from.y) * i / steps;
            if (map.mapData.GetAreaAt(x, y, filterConnectEle: true) != area.index)
                return false;
            if (!BuildSite.IsFirm(RealmPage.TopOf(TileMapManager.GetTile(x, y, map.regionRow).Terrain)))
                return false;
        }
        return true;
    }

    static Vector2 GetPosition(TileMap map, IntVector2 tile)
    {
        var position = map.GetUIPosByData(tile.x, tile.y);
        return new(position.X, position.Y);
    }

    static int SquaredDistance(IntVector2 a, IntVector2 b) => (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);
}
