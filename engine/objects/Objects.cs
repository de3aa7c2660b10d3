/*
 * Declares the object model that game code works against: named scene objects form a tree through
 * their transforms and carry components, whose hooks the engine calls. Switching an object or
 * giving it another parent recomputes activity from parent to child, and routines depend on that
 * activity. They spread a component's work over frames, pausing on waits such as a pending
 * request.
 */
using System.Numerics;
namespace Engine;

public abstract class EngineObject
{
    public int Id { get; }
    public string Name { get; set; } = ""; public bool Alive { get; }
    /// <summary>
    /// Only code typed as an engine object gets this operator; "is null", "?." and "??" test the
    /// bare reference and still see a destroyed object.
    /// </summary>
    public static bool operator ==(EngineObject? a, EngineObject? b) => throw null!;      // destroyed equals null
    public static bool operator !=(EngineObject? a, EngineObject? b) => throw null!;
    public override bool Equals(object? other) => throw null!; public override int GetHashCode() => throw null!;
    public static T Copy<T>(T original, Transform? parent = null) where T : EngineObject => throw null!;  // copies [Saved] fields, re-points links inside the tree
    public static void Destroy(EngineObject? o, float delay = 0) => throw null!;          // end of frame
    public static void DestroyNow(EngineObject? o) => throw null!;
}
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)] public sealed class SavedAttribute : Attribute;  // authored value

public sealed class SceneObject : EngineObject
{
    public SceneObject(string name, Transform? parent = null) => throw null!;
    public Transform Transform { get; }
    public string Tag { get; set; } = ""; public int Layer { get; set; }
    public bool ActiveSelf { get; }
    /// <summary>
    /// Below a parent that is off, a child can have ActiveSelf true and Active false; it comes back
    /// by itself when the parent does.
    /// </summary>
    public bool Active { get; }             // own flag; own flag and all parents'
    public void SetActive(bool on) => throw null!;
    /// <summary>
    /// Adding a canvas part can replace a plain transform by a canvas rectangle, so read Transform
    /// again afterwards. Throws on a destroyed object.
    /// </summary>
    public T Add<T>() where T : Component, new() => throw null!; public Component Add(Type type) => throw null!;
    public T? Get<T>() where T : class => throw null!; public T? GetBelow<T>(bool inactiveToo = false) where T : class => throw null!; public T? GetAbove<T>() where T : class => throw null!;
    public void ListBelow<T>(List<T> into, bool inactiveToo = false) where T : class => throw null!;
    public static SceneObject? Find(string name) => throw null!; public static SceneObject? FindTagged(string tag) => throw null!;      // active objects only
    public static void ListTagged(string tag, List<SceneObject> into) => throw null!; public static T? FindAny<T>() where T : Component => throw null!;
}

public abstract class Component : EngineObject
{
    public SceneObject Owner { get; } = null!; public Transform Transform { get; } = null!; public bool Enabled { get; set; }
    protected internal virtual void WhenCreated() { }
    protected internal virtual void WhenEnabled() { }
    protected internal virtual void WhenStarted() { }
    protected internal virtual void WhenFixed() { }
    protected internal virtual void WhenFrame() { }
    protected internal virtual void WhenLate() { }
    protected internal virtual void WhenDisabled() { }
    protected internal virtual void WhenDestroyed() { }
    protected internal virtual void WhenSeen() { }
    protected internal virtual void WhenUnseen() { }      // reported to the renderer's object and its parents
    protected internal virtual void WhenPaused(bool paused) { }
    protected internal virtual bool WhenQuitting() => true;                // false keeps the application open
    protected internal virtual void WhenImage(RenderTarget source, RenderTarget result) { }              // image effect of a camera
    /// <summary>
    /// The first step runs before this returns. If the owner's object is inactive, nothing runs and
    /// the routine returned is already done.
    /// </summary>
    public Routine Run(IEnumerator<Wait?> steps) => throw null!; public void Stop(Routine? routine) => throw null!;
}

public class Transform : Component                                          // the canvas rectangle derives from it
{
    public Vector3 LocalPosition { get; set; }
    public Quaternion LocalRotation { get; set; }
    public Vector3 LocalScale { get; set; }
    public Vector3 Position { get; set; }
    public Quaternion Rotation { get; set; }
    public Vector3 LocalAngles { get; set; }
    public Matrix4x4 ToWorld { get; }
    public Matrix4x4 ToLocal { get; }
    public Vector3 PointToWorld(Vector3 local) => throw null!; public Vector3 PointToLocal(Vector3 world) => throw null!; public Vector3 DirectionToLocal(Vector3 world) => throw null!;
    public Transform? Parent { get; }
    /// <summary>
    /// With keepWorld, local values are recomputed: world scale 2 below a parent of scale 4 becomes
    /// 0.5. An axis where the parent's scale is 0 gets 0. Throws if the parent is destroyed or lies
    /// below this transform.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorld = true) => throw null!;
    public int Count { get; }
    public Transform this[int child] { get => throw null!; }
    public int Place { get; set; }
    public Transform? Find(string path) => throw null!;                                    // "Progress/Slide/left", inactive ones too
    public void LookAt(Vector3 worldPoint) => throw null!; public void Move(Vector3 step, bool ownAxes = true) => throw null!;
}

/// <summary>
/// Done also holds once the owner's object is deactivated, and reactivating does not resume the
/// steps. Disabling only the component does not end them.
/// </summary>
public sealed class Routine { public bool Done { get; } }
public abstract class Wait
{
    /// <summary>
    /// Elapsed time is tested once per frame, so 0.05 s at 0.02 s per frame ends on the third
    /// frame, at 0.06.
    /// </summary>
    public static Wait Seconds(float scaled) => throw null!; public static Wait RealSeconds(float s) => throw null!; public static Wait FrameEnd { get; } = null!;
    /// <summary>
    /// A test that throws is logged and counts as met, so the routine goes on.
    /// </summary>
    public static Wait For(Request request) => throw null!; public static Wait Until(Func<bool> test) => throw null!;
}
/// <summary>
/// A failed request is done too, with Progress 1, so check Error before using Result.
/// </summary>
public class Request { public bool Done { get; } public float Progress { get; } public object? Result { get; } public string Error { get; } = ""; }
