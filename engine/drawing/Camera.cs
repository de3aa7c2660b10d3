using System.Numerics;

namespace Engine;

/// <summary>
/// A view of the scene from the position of its object in forward direction. It shows the layers in its <see
/// cref="Mask"/>.
/// </summary>
public sealed class Camera : Component
{
    const float Near = 0.05f;
    const float Far = 20000;
    static readonly List<Camera> all = [];
    static readonly Comparison<Camera> byDepth = (a, b) =>
        a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Id.CompareTo(b.Id);
    readonly DrawStream stream = new();

    [Saved]
    public bool Orthographic { get; set; }

    /// <summary>Half the height of the picture in units, when <see cref="Orthographic"/>.</summary>
    [Saved]
    public float Size { get; set; } = 5;

    /// <summary>The vertical angle of view in degrees, when not <see cref="Orthographic"/>.</summary>
    [Saved]
    public float FieldOfView { get; set; } = 60;

    /// <summary>The drawing order. A camera with a higher depth draws on top of lower ones.</summary>
    [Saved]
    public float Depth { get; set; }

    /// <summary>The layers that the camera shows, one bit for each, see <see cref="Layers"/>.</summary>
    [Saved]
    public int Mask { get; set; } = -1;

    /// <summary>
    /// The colour that the window or target is filled with first. Only the first camera that draws there in a frame
    /// uses it.
    /// </summary>
    [Saved]
    public Color Background { get; set; } = new(0, 0, 0);

    [Saved]
    public RenderTarget? Target { get; set; }

    /// <summary>Returns whether the camera shows the objects on a layer.</summary>
    public bool Shows(int layer) => (Mask & 1 << layer) != 0;

    public float Aspect => (float)PixelWidth / PixelHeight;

    /// <summary>The enabled camera whose object has the tag "MainCamera", or null if there is none.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in all)
                if (camera.Owner.Tag == "MainCamera")
                    return camera;
            return null;
        }
    }

    /// <summary>
    /// Converts a point in the world to pixels from the lower left corner. Z is the distance along the line of sight.
    /// </summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var view = ToView(world);
        return new(view.X * PixelWidth, view.Y * PixelHeight, view.Z);
    }

    /// <summary>
    /// Converts a point in the world to a share of the picture, from (0, 0) at the lower left to (1, 1). Z is the
    /// distance along the line of sight.
    /// </summary>
    public Vector3 ToView(Vector3 world)
    {
        var fromCamera = Vector3.Transform(world - Transform.Position, Quaternion.Conjugate(Transform.Rotation));
        var half = HalfViewSize(fromCamera.Z);
        return new((fromCamera.X / half.X + 1) / 2, (fromCamera.Y / half.Y + 1) / 2, fromCamera.Z);
    }

    /// <summary>Converts a pixel to a point in the world. Z is the distance along the line of sight.</summary>
    public Vector3 ToWorld(Vector3 screen)
    {
        var half = HalfViewSize(screen.Z);
        var fromCamera = new Vector3(
            (screen.X / PixelWidth * 2 - 1) * half.X,
            (screen.Y / PixelHeight * 2 - 1) * half.Y,
            screen.Z
        );
        return Transform.Position + Vector3.Transform(fromCamera, Transform.Rotation);
    }

    public Ray RayAt(Vector2 screen)
    {
        const float distance = 1;
        var pointAhead = ToWorld(new(screen, distance));
        return Orthographic
            ? new(pointAhead - Forward * distance, Forward)
            : new(Transform.Position, Vector3.Normalize(pointAhead - Transform.Position));
    }

    /// <summary>
    /// Draws immediately and replaces the content of the target. Enabled cameras draw in each frame anyway.
    /// </summary>
    public void Render() => Render(Background);

    /// <summary>Draws as part of a frame, in which several cameras can share a target.</summary>
    internal void RenderInFrame() => Render(Painter.ClearOnce(Target?.Handle ?? DrawView.Window, Background));

    void Render(Color? clear)
    {
        var target = Target?.Handle ?? DrawView.Window;
        var effects = new ImageEffects(this);
        if (effects.Any)
        {
            var picture = RenderTarget.Rent(PixelWidth, PixelHeight);
            DrawTo(picture.Handle, clear ?? default(Color));
            effects.Apply(picture, target, isBlended: clear is null);
        }
        else
            DrawTo(target, clear);
    }

    protected internal override void WhenEnabled() => all.Add(this);

    protected internal override void WhenDisabled() => all.Remove(this);

    internal Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Transform.Rotation);

    internal static List<Camera> ByDepth()
    {
        all.Sort(byDepth);
        return all;
    }

    void DrawTo(int target, Color? clear)
    {
        stream.Begin(new(this, MakeProjection(), Transform.Position, target, PixelWidth, PixelHeight, clear));
        stream.DrawAll(DrawSources.CameraSources.Ordered());
        stream.Submit();
    }

    internal int PixelWidth => Target?.Width ?? Math.Max(1, Screen.Width);
    internal int PixelHeight => Target?.Height ?? Math.Max(1, Screen.Height);

    /// <summary>Returns half the width and height of the visible area at a distance, in units.</summary>
    internal Vector2 HalfViewSize(float distance)
    {
        var height = Orthographic ? Size : distance * MathF.Tan(FieldOfView * MathF.PI / 360);
        return new(height * Aspect, height);
    }

    /// <summary>
    /// Returns the matrix from positions relative to the camera to the clip space of OpenGL. In both, z points into the
    /// screen.
    /// </summary>
    Matrix4x4 MakeProjection()
    {
        var half = HalfViewSize(1);
        var project = new Matrix4x4 { M11 = 1 / half.X, M22 = 1 / half.Y };
        if (Orthographic)
            (project.M33, project.M43, project.M44) = (2 / (Far - Near), -(Far + Near) / (Far - Near), 1);
        else
            (project.M33, project.M43, project.M34) = ((Far + Near) / (Far - Near), -2 * Far * Near / (Far - Near), 1);
        return Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation)) * project;
    }
}
