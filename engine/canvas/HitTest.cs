using System.Numerics;

namespace Engine;

/// <summary>A search for the object under a screen point, in the canvases as they were last drawn.</summary>
static class HitTest
{
    /// <summary>A canvas, with everything that decides whether it is on top of others.</summary>
    readonly record struct SortedCanvas(Canvas Canvas, bool Overlay, float Camera, int Layer, int Order, float Distance)
    {
        /// <summary>
        /// The values that canvases are sorted by, most important first. The canvas with the highest rank is on top.
        /// </summary>
        public (bool, float, int, int, float, int) Rank => (Overlay, Camera, Layer, Order, -Distance, Canvas.Id);
    }

    static readonly List<SortedCanvas> sortedCanvases = [];
    static readonly List<Canvas> visibleCanvases = [];
    static readonly Comparison<SortedCanvas> topFirst = (a, b) => b.Rank.CompareTo(a.Rank);

    /// <summary>
    /// Returns the topmost object that takes touches at a point of the screen, or null if there is none.
    /// </summary>
    /// <param name="camera">The camera of the canvas that was hit.</param>
    /// <param name="except">A canvas to ignore.</param>
    public static SceneObject? At(Vector2 screen, out Camera? camera, Canvas? except = null)
    {
        foreach (var sorted in ListTopFirst())
        {
            if (except is not null && ReferenceEquals(sorted.Canvas.Root, except.Root))
                continue;
            camera = CameraOf(sorted.Canvas);
            if (At(sorted.Canvas, screen, camera) is { } hit)
                return hit;
        }
        camera = null;
        return null;
    }

    /// <summary>
    /// Returns the visible canvases that are sorted by themselves, topmost first. The next call reuses the list.
    /// </summary>
    public static List<Canvas> ListCanvases()
    {
        visibleCanvases.Clear();
        foreach (var sorted in ListTopFirst())
            visibleCanvases.Add(sorted.Canvas);
        return visibleCanvases;
    }

    internal static void Forget()
    {
        sortedCanvases.Clear();
        visibleCanvases.Clear();
    }

    /// <summary>Returns the screen point in the middle of a canvas object.</summary>
    public static Vector2 MiddleOf(SceneObject sceneObject)
    {
        if (sceneObject.Transform is not CanvasRect box)
            throw new ArgumentException($"\"{sceneObject.Name}\" is not on a canvas.");
        var rect = box.Rect;
        return CanvasRect.ToScreen(
            box.PointToWorld(new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2, 0)),
            box.NearestCanvas is { } canvas ? CameraOf(canvas) : null
        );
    }

    static List<SortedCanvas> ListTopFirst()
    {
        sortedCanvases.Clear();
        foreach (var canvas in Canvases.All)
        {
            if (!canvas.HasOwnSorting)
                continue;
            var camera = CameraOf(canvas);
            var overlay = canvas.IsOverlay;
            if (!overlay && (camera is null || !canvas.IsDrawnBy(camera)))
                continue;
            sortedCanvases.Add(
                new(
                    canvas,
                    overlay,
                    camera?.Depth ?? 0,
                    canvas.SortingLayerIndex,
                    canvas.SortingOrder,
                    camera is null ? 0 : Vector3.Dot(canvas.Box.Position - camera.Transform.Position, camera.Forward)
                )
            );
        }
        sortedCanvases.Sort(topFirst);
        return sortedCanvases;
    }

    static Camera? CameraOf(Canvas canvas) => canvas.IsOverlay ? null : canvas.Camera ?? Camera.Main;

    static SceneObject? At(Canvas canvas, Vector2 screen, Camera? camera)
    {
        var root = canvas.Root;
        // A canvas that hasn't been drawn yet has no pieces, but a test may already look for an object on it.
        if (canvas.Pieces.Count == 0 && root.Changed)
            CanvasWriter.Write(root);
        if (canvas.Pieces.Count == 0)
            return null;
        var ray = camera is null ? new Ray(new(screen, -1), Vector3.UnitZ) : camera.RayAt(screen);
        var toCanvas = root.Box.ToLocal;
        ray = new(Vector3.Transform(ray.From, toCanvas), Vector3.TransformNormal(ray.Along, toCanvas));

        for (var i = canvas.Pieces.Count - 1; i >= 0; i--)
        {
            var piece = canvas.Pieces[i];
            if (!piece.TakesTouches || !piece.Graphic.Running || !piece.Graphic.TouchTarget)
                continue;
            if (!TryIntersect(ray, piece.ToCanvas, out var hit))
                continue;
            var rect = piece.Graphic.Box.Rect;
            if (hit.X < rect.X || hit.Y < rect.Y || hit.X > rect.X + rect.Width || hit.Y > rect.Y + rect.Height)
                continue;
            var onCanvas = Vector3.Transform(new(hit, 0), piece.ToCanvas);
            if (piece.Clip.Contains(new Vector2(onCanvas.X, onCanvas.Y)) && TakesTouch(piece.Graphic, hit))
                return piece.Graphic.Owner;
        }
        return null;
    }

    /// <summary>
    /// Finds the point where a ray in canvas space meets the plane of a rectangle, in the rectangle's local units.
    /// </summary>
    static bool TryIntersect(in Ray ray, in Matrix4x4 toCanvas, out Vector2 hit)
    {
        hit = default;
        if (toCanvas.M12 == 0 && toCanvas.M13 == 0 && toCanvas.M21 == 0 && toCanvas.M23 == 0)
        {
            // PERF: A fast path for rectangles that are not rotated, which nearly all are. The search runs in every
            // frame, and goes through all rectangles of a canvas.
            if (ray.Along.Z == 0 || toCanvas.M11 == 0 || toCanvas.M22 == 0)
                return false;
            var planePoint = ray.From + ray.Along * ((toCanvas.M43 - ray.From.Z) / ray.Along.Z);
            hit = new((planePoint.X - toCanvas.M41) / toCanvas.M11, (planePoint.Y - toCanvas.M42) / toCanvas.M22);
            return true;
        }
        if (!Matrix4x4.Invert(toCanvas, out var inverse))
            return false;
        var from = Vector3.Transform(ray.From, inverse);
        var along = Vector3.TransformNormal(ray.Along, inverse);
        if (along.Z == 0)
            return false;
        var point = from - along * (from.Z / along.Z);
        hit = new(point.X, point.Y);
        return true;
    }

    static bool TakesTouch(Graphic graphic, Vector2 local)
    {
        try
        {
            return graphic.TakesTouchAt(local);
        }
        catch (Exception e)
        {
            Log.Error(e, $"{graphic.GetType().Name}.TakesTouchAt");
            return false;
        }
    }
}
