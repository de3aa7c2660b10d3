using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A sprite in the scene, in its own size or repeated over an area. Thousands of them move in each frame, so drawing
/// them must be fast.
/// </summary>
public sealed class SpriteRenderer : Renderer
{
    Sprite? sprite;
    Color color = Colors.White;
    Color32 tint = new(255, 255, 255);
    bool tiled;
    Vector2 tiledSize;

    // The whole rectangle, in the object's units.
    Vector2 lowerLeft;
    Vector2 size;

    Rect uv;

    /// <summary>The sprite. Set it again after changing its values.</summary>
    [Saved]
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            sprite = value;
            UpdateSize();
        }
    }

    [Saved]
    public Color Color
    {
        get => color;
        set => (color, tint) = (value, value.ToColor32());
    }

    /// <summary>Whether the sprite is repeated over <see cref="Size"/>. Tiles at the edge are cut.</summary>
    [Saved]
    public bool Tiled
    {
        get => tiled;
        set
        {
            tiled = value;
            UpdateSize();
        }
    }

    /// <summary>The size of a tiled sprite in units.</summary>
    [Saved]
    public Vector2 Size
    {
        get => tiledSize;
        set
        {
            tiledSize = value;
            UpdateSize();
        }
    }

    public override Bounds Bounds => Bounding.Box(new(lowerLeft, 0), new(lowerLeft + size, 0), Transform.ToWorld);

    // Compile this with full optimization from the start, because the first frame already draws thousands of sprites.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private protected override bool AddTriangles(DrawStream stream)
    {
        if (sprite is null)
            return false;
        ref readonly var toWorld = ref Transform.World;
        var right = toWorld.X.AsVector3();
        var up = toWorld.Y.AsVector3();
        var corner = toWorld.W.AsVector3() - stream.Eye + right * lowerLeft.X + up * lowerLeft.Y;
        right *= size.X;
        up *= size.Y;
        var center = corner + (right + up) * 0.5f;
        if (!stream.IsVisible(center, (Vector3.Abs(right) + Vector3.Abs(up)) * 0.5f))
            return false;
        var material = CurrentMaterial ?? stream.DefaultMaterial;
        var key = Key(material, stream.DistanceFromEye(center));
        if (tiled)
            DrawTiles(stream, material, key, corner, right, up);
        else
            AddPiece(
                stream.AddQuads(key, material, sprite.Texture, quads: 1, this),
                corner,
                right,
                up,
                uv.Width,
                uv.Height
            );
        return true;
    }

    void DrawTiles(DrawStream stream, Material material, SortKey key, Vector3 corner, Vector3 right, Vector3 up)
    {
        const float minTilePart = 0.001f; // part of a tile that is only a rounding error
        var tiles = size / SpriteSize;
        for (var y = 0f; y < tiles.Y - minTilePart; y++)
        for (var x = 0f; x < tiles.X - minTilePart; x++)
        {
            var tilePart = Vector2.Min(Vector2.One, tiles - new Vector2(x, y));
            var tileCorner = corner + right * (x / tiles.X) + up * (y / tiles.Y);
            AddPiece(
                stream.AddQuads(key, material, sprite!.Texture, quads: 1, this),
                tileCorner,
                right * (tilePart.X / tiles.X),
                up * (tilePart.Y / tiles.Y),
                uv.Width * tilePart.X,
                uv.Height * tilePart.Y
            );
        }
    }

    void AddPiece(Span<Vertex> corners, Vector3 corner, Vector3 right, Vector3 up, float width, float height)
    {
        // PERF: The highest index comes first, so that the length is checked only once.
        corners[3].Set(corner + right, uv.X + width, uv.Y, tint);
        corners[0].Set(corner, uv.X, uv.Y, tint);
        corners[1].Set(corner + up, uv.X, uv.Y + height, tint);
        corners[2].Set(corner + right + up, uv.X + width, uv.Y + height, tint);
    }

    Vector2 SpriteSize => new Vector2(sprite!.Area.Width, sprite.Area.Height) / sprite.PixelsPerUnit;

    void UpdateSize()
    {
        if (sprite is null)
            return;
        size = tiled ? tiledSize : SpriteSize;
        lowerLeft = -sprite.Pivot * size;
        uv = sprite.Uv;
    }
}
