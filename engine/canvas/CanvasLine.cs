using System.Numerics;

namespace Engine;

/// <summary>A line through points, measured from the pivot.</summary>
public class CanvasLine : Graphic
{
    /// <summary>
    /// The maximum number of sprites per segment. On a very long segment each sprite is stretched instead.
    /// </summary>
    const int MaxSprites = 500;

    [Saved]
    Vector2[] points = [];

    [Saved]
    Sprite? sprite;

    [Saved]
    float width = 2;

    [Saved]
    bool improveResolution,
        useNativeSize;

    /// <summary>The points of the line. Assign the array again after changing a point in it.</summary>
    public Vector2[] Points
    {
        get => points;
        set
        {
            points = value;
            MarkMesh();
        }
    }

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (!ReferenceEquals(sprite, value))
            {
                sprite = value;
                MarkMesh();
            }
        }
    }
    public float Width
    {
        get => width;
        set
        {
            if (width != value)
            {
                width = value;
                MarkMesh();
            }
        }
    }

    /// <summary>Whether the sprite is repeated along each segment instead of being stretched over it.</summary>
    public bool ImproveResolution
    {
        get => improveResolution;
        set
        {
            if (improveResolution != value)
            {
                improveResolution = value;
                MarkMesh();
            }
        }
    }

    /// <summary>Whether the line is as wide as the sprite is high.</summary>
    public bool UseNativeSize
    {
        get => useNativeSize;
        set
        {
            if (useNativeSize != value)
            {
                useNativeSize = value;
                MarkMesh();
            }
        }
    }

    public override Texture? MainTexture => sprite?.Texture ?? Texture.White;

    protected internal override bool Mirrored => true;

    protected override void Fill(MeshBuilder mesh)
    {
        var color = Color.ToColor32();
        var uv = sprite?.Uv ?? new(0, 0, 1, 1);
        var unitsPerPixel =
            sprite == null ? 1 : (Canvas?.PixelsPerUnit ?? Canvas.DefaultPixelsPerUnit) / sprite.PixelsPerUnit;
        var halfWidth = (useNativeSize && sprite != null ? sprite.Area.Height * unitsPerPixel : width) / 2;
        for (var i = 1; i < points.Length; i++)
        {
            var from = points[i - 1];
            var to = points[i];
            var length = Vector2.Distance(from, to);
            if (length == 0)
                continue;
            var pieces = 1;
            if (improveResolution && sprite != null)
                pieces = Math.Clamp((int)MathF.Round(length / (sprite.Area.Width * unitsPerPixel)), 1, MaxSprites);
            var side = new Vector2(from.Y - to.Y, to.X - from.X) / length * halfWidth;
            for (var piece = 0; piece < pieces; piece++)
            {
                var a = Vector2.Lerp(from, to, (float)piece / pieces);
                var b = Vector2.Lerp(from, to, (piece + 1f) / pieces);
                mesh.AddQuad(
                    Corner(a - side, uv.X, uv.Y),
                    Corner(a + side, uv.X, uv.Y + uv.Height),
                    Corner(b + side, uv.X + uv.Width, uv.Y + uv.Height),
                    Corner(b - side, uv.X + uv.Width, uv.Y)
                );
            }
        }

        MeshPoint Corner(Vector2 position, float u, float v) =>
            new()
            {
                Position = new(position, 0),
                Uv = new(u, v),
                Color = color,
            };
    }
}
