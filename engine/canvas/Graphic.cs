using System.Numerics;

namespace Engine;

/// <summary>
/// Base class of everything that a canvas shows. The mesh is rebuilt only when marked, or on a pixel-perfect canvas.
/// Moving, tinting and fading don't need that.
/// </summary>
public abstract class Graphic : CanvasPart
{
    readonly MeshBuilder mesh = new();

    [Saved]
    Color color = Colors.White;

    [Saved]
    Material? material;

    [Saved]
    bool touchTarget = true;
    Color tint = Colors.White;
    Color tintFrom;
    Color tintGoal;
    float tintSeconds;
    float tintElapsed;
    Material? drawnMaterial;
    bool meshStale = true;
    bool materialStale = true;

    public Color Color
    {
        get => color;
        set
        {
            if (color != value)
            {
                color = value;
                MarkMesh();
            }
        }
    }

    /// <summary>A colour that is multiplied with <see cref="Color"/> without changing it.</summary>
    public Color Tint
    {
        get => tint;
        set
        {
            tintSeconds = 0;
            SetTint(value);
        }
    }

    /// <summary>Animates the tint in real time, so that controls also respond while the game is paused.</summary>
    public void TintTo(Color goal, float seconds)
    {
        if (seconds <= 0 || !Running)
        {
            Tint = goal;
            return;
        }
        if (tint == goal && tintSeconds == 0)
            return;
        tintFrom = tint;
        tintGoal = goal;
        tintElapsed = 0;
        if (tintSeconds == 0)
            Canvases.Fading.Add(this);
        tintSeconds = seconds;
    }

    /// <summary>The material, or the default one if none is set.</summary>
    public virtual Material? Material
    {
        get => material ?? DefaultMaterial;
        set
        {
            if (!ReferenceEquals(material, value))
            {
                material = value;
                MarkMaterial();
            }
        }
    }

    /// <summary>The material to use if none is set. Call <see cref="MarkMaterial"/> when it has changed.</summary>
    protected virtual Material DefaultMaterial => Material.Sprites;

    /// <summary>Returns the material to draw with, derived from the one in use.</summary>
    protected virtual Material DrawnMaterial(Material basis) => basis;

    public virtual Texture? MainTexture => Texture.White;

    /// <summary>The rectangle, moved to whole pixels on a pixel-perfect canvas.</summary>
    public Rect PixelRect
    {
        get
        {
            var rect = Box.Rect;
            if (Canvas is not { PixelPerfect: true } canvas)
                return rect;
            var toCanvas = Box.ToWorld * canvas.Root.Box.ToLocal;
            var x = new Vector2(toCanvas.M11, toCanvas.M12);
            var y = new Vector2(toCanvas.M21, toCanvas.M22);
            if (x.Y != 0 || y.X != 0 || x.X == 0 || y.Y == 0)
                return rect;
            var pixel = new Vector2(x.X, y.Y) * canvas.Root.Scale;
            var origin = new Vector2(toCanvas.M41, toCanvas.M42) * canvas.Root.Scale + canvas.Root.PixelSize / 2;
            if (IsRightToLeft)
            {
                // The mesh is mirrored about the middle of the rectangle.
                var middle = (rect.X + rect.Width / 2) * pixel.X + origin.X;
                pixel.X = -pixel.X;
                origin.X = 2 * middle - origin.X;
            }
            var min = RoundToPixel(new Vector2(rect.X, rect.Y));
            var max = RoundToPixel(new Vector2(rect.X + rect.Width, rect.Y + rect.Height));
            return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

            Vector2 RoundToPixel(Vector2 corner)
            {
                var position = corner * pixel + origin;
                return (new Vector2(MathF.Round(position.X), MathF.Round(position.Y)) - origin) / pixel;
            }
        }
    }

    public bool TouchTarget
    {
        get => touchTarget;
        set
        {
            if (touchTarget != value)
            {
                touchTarget = value;
                MarkCanvas();
            }
        }
    }

    /// <summary>
    /// Returns whether the graphic takes a touch at this point. Called only for points inside the rectangle.
    /// </summary>
    protected internal virtual bool TakesTouchAt(Vector2 local) => true;

    /// <summary>
    /// Whether the graphic is on a mirrored canvas, but not mirrored itself, see <see cref="Canvases.IsRightToLeft"/>.
    /// Its mesh is mirrored back about the middle of the rectangle, so <see cref="Fill"/> must align content to the
    /// opposite side.
    /// </summary>
    public bool IsRightToLeft
    {
        get;
        internal set
        {
            if (field == value)
                return;
            field = value;
            meshStale = true;
        }
    }

    /// <summary>
    /// Whether the mesh is mirrored with the canvas, as needed for arrows and lines that refer to the places around
    /// them.
    /// </summary>
    protected internal virtual bool Mirrored => false;

    /// <summary>
    /// Converts a point of <see cref="CanvasPart.Box"/> to the coordinates that <see cref="Fill"/> uses, or back.
    /// </summary>
    public Vector2 ToMeshPoint(Vector2 point)
    {
        var rect = Box.Rect;
        return IsRightToLeft ? point with { X = 2 * rect.X + rect.Width - point.X } : point;
    }

    /// <summary>Draws into an empty mesh, in units of <see cref="CanvasPart.Box"/>.</summary>
    protected virtual void Fill(MeshBuilder mesh) { }

    public void MarkMesh()
    {
        meshStale = true;
        MarkCanvas();
    }

    public void MarkMaterial()
    {
        materialStale = true;
        MarkCanvas();
    }

    public void MarkAll()
    {
        materialStale = true;
        MarkMesh();
    }

    /// <summary>
    /// Whether the graphic is moved to whole pixels, which keeps text sharp. Has no effect on a rotated graphic or in
    /// the world.
    /// </summary>
    internal virtual bool SnapsToPixels => false;

    internal MeshBuilder Mesh => mesh;
    internal BoundingBox MeshBox { get; private set; }
    internal Material CurrentMaterial => drawnMaterial!;

    /// <summary>Marks the mesh to be rebuilt after a change of size or scale.</summary>
    internal void InvalidateMesh() => meshStale = true;

    internal void Refresh(bool force)
    {
        if (materialStale || drawnMaterial is not { Alive: true })
        {
            materialStale = false;
            drawnMaterial = DrawnMaterial(Material ?? DefaultMaterial);
        }
        if (!meshStale && !force)
            return;
        meshStale = false;
        mesh.Clear();
        try
        {
            Fill(mesh);
        }
        catch (Exception e)
        {
            mesh.Clear();
            Log.Error(e, $"{GetType().Name}.Fill of \"{Name}\"");
        }
        MeshBox = mesh.MeasureBox();
    }

    /// <summary>Advances the tint animation. Returns false once it has ended.</summary>
    internal bool Fade(float seconds)
    {
        if (tintSeconds == 0 || !Alive)
            return false;
        tintElapsed += seconds;
        var share = Running ? Math.Min(1, tintElapsed / tintSeconds) : 1;
        SetTint(
            new(
                Lerp(tintFrom.R, tintGoal.R),
                Lerp(tintFrom.G, tintGoal.G),
                Lerp(tintFrom.B, tintGoal.B),
                Lerp(tintFrom.A, tintGoal.A)
            )
        );
        if (share == 1)
            tintSeconds = 0;
        return share < 1;

        float Lerp(float a, float b) => share == 1 ? b : a + (b - a) * share;
    }

    void SetTint(Color value)
    {
        if (tint == value)
            return;
        tint = value;
        MarkCanvas();
    }

    void MarkCanvas()
    {
        if (Owner is not null)
            Box.MarkChanged();
    }
}
