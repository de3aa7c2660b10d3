using System.Numerics;

namespace Engine;

/// <summary>
/// The place where a canvas is drawn: on top of the screen, in front of a camera, or as an object of the world.
/// </summary>
public enum CanvasMode
{
    /// <summary>The canvas is drawn above everything else, without a camera.</summary>
    Overlay,

    /// <summary>The canvas covers the view of its camera.</summary>
    Camera,

    /// <summary>The canvas stands in the scene like any other object.</summary>
    World,
}

/// <summary>
/// A canvas that shows the graphics below it. Except in world mode, a root canvas covers the screen or the view of its
/// camera, and sets its own position, size and scale. A nested canvas is drawn as part of its root, unless it has its
/// own sorting.
/// </summary>
public class Canvas : CanvasPart, IDrawSource
{
    public const float DefaultPixelsPerUnit = 100;

    [Saved]
    CanvasMode mode;

    [Saved]
    Camera? camera;

    [Saved]
    float distance = 10,
        scale = 1,
        pixelsPerUnit = DefaultPixelsPerUnit;

    [Saved]
    string sortingLayer = "Default";

    [Saved]
    int sortingOrder;

    [Saved]
    bool ownSorting,
        pixelPerfect;

    public CanvasMode Mode
    {
        get => mode;
        set
        {
            if (mode != value)
            {
                mode = value;
                UpdateState();
            }
        }
    }

    /// <summary>
    /// The camera through which touches reach the canvas. In camera mode only this camera draws it, and without one it
    /// is an overlay.
    /// </summary>
    public Camera? Camera
    {
        get => IsRoot ? camera : Root.camera;
        set
        {
            if (!ReferenceEquals(camera, value))
            {
                camera = value;
                UpdateState();
            }
        }
    }

    /// <summary>The distance from the camera, in camera mode.</summary>
    public float Distance
    {
        get => distance;
        set
        {
            if (distance != value)
            {
                distance = value;
                UpdateState();
            }
        }
    }

    /// <summary>
    /// The number of screen pixels per unit. <see cref="ScaleFor"/> computes it for a wanted size of the screen in
    /// units.
    /// </summary>
    public float Scale
    {
        get => scale;
        set
        {
            if (scale != value && value > 0)
            {
                scale = value;
                UpdateState();
                InvalidateMeshes();
            }
        }
    }

    /// <summary>
    /// The number of pixels per unit that a sprite must have so that each of its pixels is one unit wide on this
    /// canvas.
    /// </summary>
    public float PixelsPerUnit
    {
        get => pixelsPerUnit;
        set
        {
            if (pixelsPerUnit != value)
            {
                pixelsPerUnit = value;
                InvalidateMeshes();
            }
        }
    }

    public bool PixelPerfect
    {
        get => pixelPerfect;
        set
        {
            if (pixelPerfect != value)
            {
                pixelPerfect = value;
                InvalidateMeshes();
            }
        }
    }

    public string SortingLayer
    {
        get => sortingLayer;
        set
        {
            sortingLayer = value;
            sortingLayerIndex = -1;
            OwnSorting = true;
        }
    }
    public int SortingOrder
    {
        get => sortingOrder;
        set
        {
            sortingOrder = value;
            OwnSorting = true;
        }
    }

    /// <summary>Whether a nested canvas is sorted like a root. Setting its layer or order turns this on.</summary>
    public bool OwnSorting
    {
        get => ownSorting;
        set
        {
            if (ownSorting != value)
            {
                ownSorting = value;
                UpdateState();
            }
        }
    }

    public bool IsRoot => Outer == null;

    /// <summary>Returns the largest scale at which this many units fit on the screen in both directions.</summary>
    public static float ScaleFor(Vector2 units) => Math.Min(Screen.Width / units.X, Screen.Height / units.Y);

    // ---------- drawing and hit test

    internal readonly DrawBatch Batch = new();

    /// <summary>The graphics as they were last drawn, bottom to top.</summary>
    internal readonly ReusableList<CanvasPiece> Pieces = new();

    internal bool Changed = true;
    int sortingLayerIndex = -1;

    internal Canvas Root
    {
        get
        {
            var canvas = this;
            while (canvas.Outer is { } outer)
                canvas = outer;
            return canvas;
        }
    }

    /// <summary>
    /// Whether the canvas is mirrored for right-to-left languages. Canvases in the world or with
    /// <see cref="KeepsSides"/> aren't.
    /// </summary>
    internal bool IsRightToLeft =>
        Canvases.IsRightToLeft && mode != CanvasMode.World && Owner.Get<KeepsSides>() is null;

    internal bool HasOwnSorting => ownSorting || IsRoot;
    internal bool IsOverlay => Root is { mode: CanvasMode.Overlay } or { mode: CanvasMode.Camera, camera: null };
    internal int SortingLayerIndex =>
        sortingLayerIndex >= 0 ? sortingLayerIndex : sortingLayerIndex = Layers.SortingIndexOf(sortingLayer);
    internal Vector2 PixelSize =>
        camera is { Alive: true }
            ? new(camera.PixelWidth, camera.PixelHeight)
            : new(Math.Max(1, Screen.Width), Math.Max(1, Screen.Height));

    /// <summary>Returns whether this camera draws the canvas.</summary>
    internal bool IsDrawnBy(Camera? camera)
    {
        if (camera is null)
            return true;
        return camera.Shows(Owner.Layer) && (Root.mode == CanvasMode.World || ReferenceEquals(Camera, camera));
    }

    void IDrawSource.Draw(Camera? camera, DrawStream stream)
    {
        if (IsDrawnBy(camera))
            stream.Add(
                Batch,
                Root.Box.ToWorld,
                SortingLayerIndex,
                sortingOrder,
                camera is null ? 0 : stream.DistanceTo(Box.Position),
                this
            );
    }

    /// <summary>Fits a root canvas to the screen or to its camera.</summary>
    internal void FitRoot()
    {
        if (!Running || !IsRoot || mode == CanvasMode.World)
        {
            Box.StopDriving();
            return;
        }
        var pixels = PixelSize;
        var mirrorScale = IsRightToLeft ? new Vector3(-1, 1, 1) : Vector3.One;
        if (IsOverlay)
            SetPlacement(new(pixels / 2, 0), Quaternion.Identity, scale);
        else
        {
            var camera = this.camera!;
            var unitsPerPixel = 2 * camera.HalfViewSize(distance).Y / pixels.Y;
            // For a direct child of the camera, as panels are, set the local position, which avoids rounding errors.
            if (ReferenceEquals(Box.Parent, camera.Transform) && camera.Transform.LocalScale == Vector3.One)
                Box.Drive(
                    new(0, 0, distance),
                    Quaternion.Identity,
                    mirrorScale * unitsPerPixel * scale,
                    pixels / scale
                );
            else
                SetPlacement(
                    camera.Transform.Position + camera.Forward * distance,
                    camera.Transform.Rotation,
                    unitsPerPixel * scale
                );
        }

        void SetPlacement(Vector3 position, Quaternion rotation, float size)
        {
            var worldScale = new Vector3(size);
            if (Box.Parent is { } parent)
            {
                var m = parent.ToWorld;
                position = parent.PointToLocal(position);
                rotation = Quaternion.Normalize(Quaternion.Conjugate(parent.Rotation) * rotation);
                worldScale /= new Vector3(
                    new Vector3(m.M11, m.M12, m.M13).Length(),
                    new Vector3(m.M21, m.M22, m.M23).Length(),
                    new Vector3(m.M31, m.M32, m.M33).Length()
                );
            }
            Box.Drive(position, rotation, worldScale * mirrorScale, pixels / scale);
        }
    }

    private protected override void WhenSwitched()
    {
        Box.OwnCanvas = this;
        if (Running)
            Canvases.All.Add(this);
        else
            Canvases.All.Remove(this);
        UpdateState();
        base.WhenSwitched();
    }

    /// <summary>
    /// Updates the canvas after a change that can turn it into a root, an overlay, or a canvas that is drawn by itself.
    /// </summary>
    internal void UpdateState()
    {
        if (Owner is null)
            return;
        FitRoot();
        DrawSources.Remove(this);
        if (Running && HasOwnSorting)
            DrawSources.Add(this, IsOverlay);
        Changed = true;
        Box.MarkChanged();
    }

    Canvas? Outer => (Box.Parent as CanvasRect)?.NearestCanvas;

    /// <summary>
    /// Marks all meshes to be rebuilt, because text is sharp at one scale only and borders are measured in pixels.
    /// </summary>
    void InvalidateMeshes()
    {
        if (Owner is null)
            return;
        InvalidateMeshes(Box);
        Box.MarkChanged();
    }

    static void InvalidateMeshes(Transform transform)
    {
        foreach (var part in transform.Owner.Parts)
            if (part is Graphic graphic)
                graphic.InvalidateMesh();
        for (var i = 0; i < transform.Count; i++)
            InvalidateMeshes(transform[i]);
    }
}
