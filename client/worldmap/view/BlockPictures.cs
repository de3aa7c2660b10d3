namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// All pictures of one kind in a block of the map, as a single widget. Thousands of pictures then need no objects of
/// their own, and those of the same kind in all blocks need only one draw call. Positions are relative to the block's
/// corner.
/// </summary>
public sealed class BlockPictures : Widget
{
    static readonly Color32 white = new(255, 255, 255);

    readonly List<MeshPoint> points = [];
    Material? material;
    Texture? texture;

    public bool IsEmpty => points.Count == 0;

    /// <summary>
    /// Converts a point of the plane to the view, in which the map stands on its corner and has half its height.
    /// </summary>
    public static Vector2 PlaneToView(float x, float y) =>
        new((x + y) * TileMap.Sin45, (y - x) * TileMap.Sin45 * TileMap.HeightScale);

    public void Begin(Material? material, Texture? texture)
    {
        points.Clear();
        this.material = material;
        this.texture = texture;
    }

    /// <summary>
    /// Ends the changes. Blocks are built before they come into the picture, so their texture can be uploaded in the
    /// background until then.
    /// </summary>
    public void End()
    {
        if (points.Count > 0 && (texture ?? material?.Main) is { } usedTexture)
            GpuUploads.Preload(usedTexture);
        MarkChanged();
    }

    /// <summary>
    /// Adds the ground of a tile. The shader receives the tile's place on the map in the first texture coordinates, the
    /// place within the tile in the second, and the covered corners in the colour.
    /// </summary>
    /// <param name="sea">The corners that lie in the sea, for shaders that need them.</param>
    public void AddGround(int column, int row, int tileX, int tileY, int corners, int sea = 0)
    {
        // Make the tile slightly too large, so that there is no gap between two blocks.
        const float side = 1.0015f;
        const float overlap = (side - 1) / 2;
        float left = (column - 0.5f - overlap) * TileMap.tileWidth;
        float bottom = (row - 0.5f - overlap) * TileMap.tileHeight;
        var color = new Color32((byte)corners, (byte)sea, 0);
        // The corners of the tile, clockwise from the lower left.
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(0, 0), (0, 1), (1, 1), (1, 0)])
        {
            var position = PlaneToView(left + x * side * TileMap.tileWidth, bottom + y * side * TileMap.tileHeight);
            points.Add(
                new()
                {
                    Position = new(position, 0),
                    Uv = new(tileX + x, tileY + y),
                    Uv2 = new(x, y),
                    Color = color,
                }
            );
        }
    }

    /// <summary>Adds a picture that lies on the ground, with its middle at the given point.</summary>
    public void AddFlat(Atlas atlas, AtlasItem item, float x, float y, float width, float height, Color32 color)
    {
        var uv = GetUv(atlas, item);
        AddCorner(-1, -1, uv.X, uv.Y);
        AddCorner(-1, 1, uv.X, uv.Y + uv.Height);
        AddCorner(1, 1, uv.X + uv.Width, uv.Y + uv.Height);
        AddCorner(1, -1, uv.X + uv.Width, uv.Y);

        void AddCorner(int directionX, int directionY, float u, float v) =>
            AddPoint(PlaneToView(x + directionX * width / 2, y + directionY * height / 2), u, v, color);
    }

    /// <summary>
    /// Adds a soft band on the ground from one point to another. It stretches the column in the middle of a picture.
    /// </summary>
    /// <param name="fromSide">The offset from the middle of the band to its edge, at its first point.</param>
    public void AddStrip(
        Sprite sprite,
        Vector2 from,
        Vector2 to,
        Vector2 fromSide,
        Vector2 toSide,
        Color fromColor,
        Color toColor
    )
    {
        var u = sprite.Uv.X + sprite.Uv.Width / 2;
        var lowV = sprite.Uv.Y;
        var highV = sprite.Uv.Y + sprite.Uv.Height;
        AddCorner(from - fromSide, lowV, fromColor);
        AddCorner(from + fromSide, highV, fromColor);
        AddCorner(to + toSide, highV, toColor);
        AddCorner(to - toSide, lowV, toColor);

        void AddCorner(Vector2 position, float v, Color color) =>
            AddPoint(PlaneToView(position.X, position.Y), u, v, color.ToColor32());
    }

    /// <summary>Adds a picture with its middle at a point of the view.</summary>
    public void AddSpot(Sprite sprite, Vector2 center, Vector2 size, Color32 color)
    {
        var uv = sprite.Uv;
        AddCorner(-0.5f, -0.5f, uv.X, uv.Y);
        AddCorner(-0.5f, 0.5f, uv.X, uv.Y + uv.Height);
        AddCorner(0.5f, 0.5f, uv.X + uv.Width, uv.Y + uv.Height);
        AddCorner(0.5f, -0.5f, uv.X + uv.Width, uv.Y);

        void AddCorner(float offsetX, float offsetY, float u, float v) =>
            AddPoint(center + new Vector2(offsetX, offsetY) * size, u, v, color);
    }

    /// <summary>Adds an upright picture with its pivot at a point of the view.</summary>
    /// <param name="scale">The size of a pixel in units.</param>
    public void AddUpright(Sprite sprite, Vector2 position, float scale, bool mirrored = false)
    {
        var size = new Vector2(sprite.Area.Width, sprite.Area.Height) * scale;
        var lowerLeft = position - sprite.Pivot * size;
        var uv = sprite.Uv;
        if (mirrored)
        {
            lowerLeft.X = position.X - (1 - sprite.Pivot.X) * size.X;
            uv = new(uv.X + uv.Width, uv.Y, -uv.Width, uv.Height);
        }
        var upperRight = lowerLeft + size;
        AddPoint(lowerLeft, uv.X, uv.Y, white);
        AddPoint(new(lowerLeft.X, upperRight.Y), uv.X, uv.Y + uv.Height, white);
        AddPoint(upperRight, uv.X + uv.Width, uv.Y + uv.Height, white);
        AddPoint(new(upperRight.X, lowerLeft.Y), uv.X + uv.Width, uv.Y, white);
    }

    void AddPoint(Vector2 position, float u, float v, Color32 color) =>
        points.Add(
            new()
            {
                Position = new(position, 0),
                Uv = new(u, v),
                Color = color,
            }
        );

    static Rect GetUv(Atlas atlas, AtlasItem item)
    {
        var width = atlas.Texture.Width;
        var height = atlas.Texture.Height;
        return new(
            item.Area.X / width,
            1 - (item.Area.Y + item.Area.Height) / height,
            item.Area.Width / width,
            item.Area.Height / height
        );
    }

    protected override int TextureId => texture?.Id ?? 0;

    protected override bool Fill(MeshBuilder mesh, out Material material, out Texture? texture)
    {
        material = this.material ?? Material.Sprites;
        texture = this.texture;
        for (var i = 0; i + 3 < points.Count; i += 4)
            mesh.AddQuad(points[i], points[i + 1], points[i + 2], points[i + 3]);
        return points.Count > 0;
    }
}
