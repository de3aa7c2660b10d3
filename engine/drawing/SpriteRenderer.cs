using System.Numerics;
namespace Engine;

/// <summary>A sprite, as large as its pixels say, or repeated over an area.</summary>
public sealed class SpriteRenderer : Renderer
{
    [Saved] public Sprite? Sprite { get; set; }
    [Saved] public Color Color { get; set; } = new(1, 1, 1);
    /// <summary>Repeats the picture over <see cref="Size"/>; pieces at the edge are cut.</summary>
    [Saved] public bool Tiled { get; set; }
    /// <summary>In units, for a tiled picture.</summary>
    [Saved] public Vector2 Size { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var (min, max) = Extent();
            return Bounding.Box(new(min, 0), new(max, 0), Transform.ToWorld);
        }
    }

    protected override void Emit(DrawStream stream, Material material, SortKey key)
    {
        if (Sprite is not { } sprite || sprite.Texture == null) return;
        var (min, max) = Extent();
        var piece = Tiled ? PieceSize(sprite) : max - min;
        if (piece.X <= 0 || piece.Y <= 0) return;
        var toWorld = Transform.ToWorld;
        toWorld.Translation -= stream.Eye;
        var color = Color.ToColor32();
        var uv = sprite.Uv;
        for (var y = min.Y; y < max.Y - 0.0001f; y += piece.Y)
            for (var x = min.X; x < max.X - 0.0001f; x += piece.X)
            {
                var part = Vector2.Min(Vector2.One, (max - new Vector2(x, y)) / piece);
                var corners = stream.AddQuads(key, material, sprite.Texture, 1, this);
                for (var i = 0; i < 4; i++)
                {
                    var corner = new Vector2(i is 2 or 3 ? part.X : 0, i is 1 or 2 ? part.Y : 0);
                    var place = Vector3.Transform(new Vector3(x + corner.X * piece.X, y + corner.Y * piece.Y, 0), toWorld);
                    corners[i] = new() { Position = new(place.X, place.Y), Depth = place.Z, Uv = new(uv.X + corner.X * uv.Width, uv.Y + corner.Y * uv.Height), Color = color };
                }
            }
    }

    static Vector2 PieceSize(Sprite sprite) => new Vector2(sprite.Area.Width, sprite.Area.Height) / sprite.PixelsPerUnit;

    (Vector2 Min, Vector2 Max) Extent()
    {
        if (Sprite == null) return default;
        var size = Tiled ? Size : PieceSize(Sprite);
        return (-Sprite.Pivot * size, (Vector2.One - Sprite.Pivot) * size);
    }
}
