using System.Numerics;

namespace Engine;

/// <summary>Place, turn and size of a scene object, relative to its parent. The canvas rectangle derives from it.</summary>
public class Transform : Component
{
    /// <summary>Shared by all without children, which are most, and never written to.</summary>
    static readonly List<Transform> nobody = [];
    List<Transform> children = nobody;
    [Saved] Vector3 localPosition;
    [Saved] Quaternion localRotation = Quaternion.Identity;
    [Saved] Vector3 localScale = Vector3.One;
    Matrix4x4 toWorld;
    // When set, it is also set for all below: reading a place first cleans everything above it.
    bool stale = true;

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value) return;
            localPosition = value;
            if (stale || Parent is not null)
            {
                MarkMoved();
                return;
            }
            toWorld.Translation = value;                        // all else still holds
            TellMoved();
        }
    }
    public virtual Quaternion LocalRotation
    {
        get => localRotation;
        set { if (localRotation != value) { localRotation = value; MarkMoved(); } }
    }
    public virtual Vector3 LocalScale
    {
        get => localScale;
        set { if (localScale != value) { localScale = value; MarkMoved(); } }
    }
    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Parent.PointToLocal(value);
    }
    public Quaternion Rotation
    {
        get => Parent is null ? LocalRotation : Parent.Rotation * LocalRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Conjugate(Parent.Rotation) * value);
    }
    /// <summary>Degrees, from 0 up to 360 when read.</summary>
    public Vector3 LocalAngles
    {
        get => Space.ToAngles(LocalRotation);
        set => LocalRotation = Space.FromAngles(value);
    }
    public Matrix4x4 ToWorld => World;
    /// <summary>The same without a copy, for what is read thousands of times a frame.</summary>
    internal ref readonly Matrix4x4 World
    {
        get
        {
            if (stale) Refresh();
            return ref toWorld;
        }
    }
    /// <summary>All zero when a scale of 0 leaves nothing to turn back.</summary>
    public Matrix4x4 ToLocal => Matrix4x4.Invert(ToWorld, out var back) ? back : default;
    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, ToWorld);
    public Vector3 PointToLocal(Vector3 world) => Vector3.Transform(world, ToLocal);

    public Transform? Parent { get; private set; }
    public int Count => children.Count;
    public Transform this[int child] => children[child];
    /// <summary>Its number among its siblings; writing moves it there, or to the nearest end.</summary>
    public int Place
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            var from = siblings.IndexOf(this);
            var to = Math.Clamp(value, 0, siblings.Count - 1);
            if (from == to) return;
            siblings.RemoveAt(from);
            siblings.Insert(to, this);
            Parent?.TellChildrenChanged();
        }
    }

    /// <summary>Grows with each change of the list of children.</summary>
    internal int Changes { get; private set; }
    List<Transform> Siblings => Parent is null ? SceneTree.Roots : Parent.ListOfChildren;
    List<Transform> ListOfChildren => ReferenceEquals(children, nobody) ? children = [] : children;

    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (ReferenceEquals(parent, Parent) || !Alive) return;
        if (parent is { Alive: false }) throw new InvalidOperationException($"\"{Name}\" cannot go below a destroyed object.");
        for (var above = parent; above is not null; above = above.Parent)
            if (ReferenceEquals(above, this)) throw new InvalidOperationException($"\"{Name}\" cannot go below itself.");

        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        var before = Parent;
        var siblings = Siblings;
        siblings.RemoveAt(siblings.LastIndexOf(this));
        Parent = parent;
        Siblings.Add(this);
        if (keepWorld)
        {
            Rotation = rotation;
            LocalScale = parent is null ? scale : Divide(scale, parent.WorldScale);
            Position = position;
        }
        MarkMoved();
        before?.TellChildrenChanged();
        parent?.TellChildrenChanged();
        TellParentChanged();
        Owner.Wake();
    }

    /// <summary>The object is gone: its place is given up.</summary>
    internal void Leave()
    {
        var siblings = Siblings;
        siblings.RemoveAt(siblings.LastIndexOf(this));
        Parent?.TellChildrenChanged();
    }

    /// <summary>Next step of a walk over the children. It starts again when they changed, for a hook may have moved some.</summary>
    internal void WalkOn(ref int child, ref int seen)
    {
        child = seen == Changes ? child + 1 : 0;
        seen = Changes;
    }

    /// <summary>By names from here down, as in "Progress/Slide/left"; inactive objects too.</summary>
    public Transform? Find(string path)
    {
        var at = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan()[part];
            Transform? next = null;
            foreach (var child in at.children)
                if (name.SequenceEqual(child.Owner.Name)) { next = child; break; }
            if (next is null) return null;
            at = next;
        }
        return at;
    }

    public void LookAt(Vector3 worldPoint) => Rotation = Space.Looking(worldPoint - Position);
    public void Move(Vector3 step, bool ownAxes = true) => Position += ownAxes ? Vector3.Transform(step, Rotation) : step;

    /// <summary>The world place of this and all below must be computed anew.</summary>
    protected internal void MarkMoved()
    {
        if (stale) return;
        stale = true;
        TellMoved();
    }

    void TellMoved()
    {
        WhenMoved();
        if (children.Count == 0) return;
        foreach (var child in children) child.MarkMoved();
    }

    /// <summary>Its world place is out of date. Comes once until somebody reads that place again.</summary>
    protected virtual void WhenMoved() => Displaced?.Invoke();
    /// <summary>The same for whoever keeps something that depends on the place.</summary>
    internal event Action? Displaced;

    void Refresh()
    {
        var (turn, scale) = (LocalRotation, LocalScale);
        if (turn.IsIdentity) toWorld = Matrix4x4.CreateScale(scale);
        else
        {
            toWorld = Matrix4x4.CreateFromQuaternion(turn);
            (toWorld.X, toWorld.Y, toWorld.Z) = (toWorld.X * scale.X, toWorld.Y * scale.Y, toWorld.Z * scale.Z);
        }
        toWorld.Translation = LocalPosition;
        if (Parent is not null) toWorld *= Parent.World;
        stale = false;
    }

    /// <summary>The transform of a new object below this one.</summary>
    internal virtual Transform MakeForChild() => new();

    /// <summary>Takes the place of another one on the same object.</summary>
    internal void TakeOver(Transform old)
    {
        var siblings = old.Siblings;
        siblings[siblings.IndexOf(old)] = this;
        Parent = old.Parent;
        ListOfChildren.AddRange(old.children);
        foreach (var child in children) child.Parent = this;
        old.children = nobody;
        LocalPosition = old.LocalPosition;
        LocalRotation = old.LocalRotation;
        LocalScale = old.LocalScale;
        foreach (var child in children) child.MarkMoved();
    }

    /// <summary>Exact while no turned object above is scaled unevenly.</summary>
    Vector3 WorldScale => Parent is null ? LocalScale : Parent.WorldScale * LocalScale;

    static Vector3 Divide(Vector3 a, Vector3 b) => new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);

    void TellChildrenChanged()
    {
        Changes++;
        Owner.Tell(Hook.ChildrenChanged);
    }

    void TellParentChanged()
    {
        Owner.Tell(Hook.ParentChanged);
        for (var i = 0; i < children.Count; i++) children[i].TellParentChanged();
    }
}
