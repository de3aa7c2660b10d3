using System.Numerics;

namespace Engine;

/// <summary>
/// The position, rotation and scale of a scene object, relative to its parent. <see cref="CanvasRect"/> derives from
/// it.
/// </summary>
public class Transform : Component
{
    /// <summary>
    /// The empty list that all transforms without children share, which are most of them. Never add to it.
    /// </summary>
    static readonly List<Transform> noChildren = [];

    List<Transform> children = noChildren;

    [Saved]
    Vector3 localPosition;

    [Saved]
    Quaternion localRotation = Quaternion.Identity;

    [Saved]
    Vector3 localScale = Vector3.One;
    Matrix4x4 toWorld;

    // If this is set, it is also set for everything below, because reading a position first updates all transforms
    // above.
    bool isStale = true;

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            if (isStale || Parent is not null)
            {
                MarkMoved();
                return;
            }
            toWorld.Translation = value; // the rest of the matrix is still valid
            NotifyMoved();
        }
    }
    public virtual Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation != value)
            {
                localRotation = value;
                MarkMoved();
            }
        }
    }
    public virtual Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale != value)
            {
                localScale = value;
                MarkMoved();
            }
        }
    }
    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Parent.PointToLocal(value);
    }
    public Quaternion Rotation
    {
        get => Parent is null ? LocalRotation : Parent.Rotation * LocalRotation;
        set =>
            LocalRotation = Parent is null
                ? value
                : Quaternion.Normalize(Quaternion.Conjugate(Parent.Rotation) * value);
    }

    /// <summary>The rotation in degrees, from 0 up to 360 when read.</summary>
    public Vector3 LocalAngles
    {
        get => Space.ToAngles(LocalRotation);
        set => LocalRotation = Space.FromAngles(value);
    }

    public Matrix4x4 ToWorld => World;

    /// <summary>
    /// The matrix <see cref="ToWorld"/>, returned without a copy for code that reads it thousands of times per frame.
    /// </summary>
    internal ref readonly Matrix4x4 World
    {
        get
        {
            if (isStale)
                Refresh();
            return ref toWorld;
        }
    }

    /// <summary>
    /// The inverse of <see cref="ToWorld"/>. All values are 0 if there is none, because of a scale of 0.
    /// </summary>
    public Matrix4x4 ToLocal => Matrix4x4.Invert(ToWorld, out var inverse) ? inverse : default;

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, ToWorld);

    public Vector3 PointToLocal(Vector3 world) => Vector3.Transform(world, ToLocal);

    public Transform? Parent { get; private set; }
    public int Count => children.Count;
    public Transform this[int child] => children[child];

    /// <summary>
    /// The index among the siblings. When it is set to a value out of range, the nearest valid index is used.
    /// </summary>
    public int IndexInParent
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            var oldIndex = siblings.IndexOf(this);
            var newIndex = Math.Clamp(value, 0, siblings.Count - 1);
            if (oldIndex == newIndex)
                return;
            siblings.RemoveAt(oldIndex);
            siblings.Insert(newIndex, this);
            Parent?.NotifyChildrenChanged();
        }
    }

    /// <summary>A number that grows with each change of the list of children.</summary>
    internal int Changes { get; private set; }

    List<Transform> Siblings => Parent is null ? SceneTree.Roots : Parent.OwnChildren;
    List<Transform> OwnChildren => ReferenceEquals(children, noChildren) ? children = [] : children;

    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (ReferenceEquals(parent, Parent) || !Alive)
            return;
        if (parent is { Alive: false })
            throw new InvalidOperationException($"\"{Name}\" cannot go below a destroyed object.");
        for (var ancestor = parent; ancestor is not null; ancestor = ancestor.Parent)
            if (ReferenceEquals(ancestor, this))
                throw new InvalidOperationException($"\"{Name}\" cannot go below itself.");

        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        var oldParent = Parent;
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
        oldParent?.NotifyChildrenChanged();
        parent?.NotifyChildrenChanged();
        NotifyParentChanged();
        Owner.UpdateActive();
    }

    /// <summary>Removes the transform of a destroyed object from its siblings.</summary>
    internal void LeaveSiblings()
    {
        var siblings = Siblings;
        siblings.RemoveAt(siblings.LastIndexOf(this));
        Parent?.NotifyChildrenChanged();
    }

    /// <summary>
    /// Finds an object below this one by its path, such as "Progress/Slide/left". Inactive objects are found too.
    /// </summary>
    public Transform? Find(string path)
    {
        var current = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan()[part];
            Transform? next = null;
            foreach (var child in current.children)
                if (name.SequenceEqual(child.Owner.Name))
                {
                    next = child;
                    break;
                }
            if (next is null)
                return null;
            current = next;
        }
        return current;
    }

    public void Move(Vector3 step, bool ownAxes = true) =>
        Position += ownAxes ? Vector3.Transform(step, Rotation) : step;

    /// <summary>Marks the position in the world, of this object and all below it, to be computed again.</summary>
    protected internal void MarkMoved()
    {
        if (isStale)
            return;
        isStale = true;
        NotifyMoved();
    }

    void NotifyMoved()
    {
        WhenMoved();
        if (children.Count == 0)
            return;
        foreach (var child in children)
            child.MarkMoved();
    }

    /// <summary>
    /// Called when the position in the world has changed. Several changes can lead to one call, if nobody reads the
    /// position in between.
    /// </summary>
    protected virtual void WhenMoved() => MovedInWorld?.Invoke();

    /// <summary>Raised when the position in the world has changed, for other objects that depend on it.</summary>
    internal event Action? MovedInWorld;

    void Refresh()
    {
        var rotation = LocalRotation;
        var scale = LocalScale;
        if (rotation.IsIdentity)
            toWorld = Matrix4x4.CreateScale(scale);
        else
        {
            toWorld = Matrix4x4.CreateFromQuaternion(rotation);
            (toWorld.X, toWorld.Y, toWorld.Z) = (toWorld.X * scale.X, toWorld.Y * scale.Y, toWorld.Z * scale.Z);
        }
        toWorld.Translation = LocalPosition;
        if (Parent is not null)
            toWorld *= Parent.World;
        isStale = false;
    }

    /// <summary>Returns the transform for a new object below this one.</summary>
    internal virtual Transform CreateForChild() => new();

    /// <summary>Replaces another transform on the same object.</summary>
    internal void Replace(Transform old)
    {
        var siblings = old.Siblings;
        siblings[siblings.IndexOf(old)] = this;
        Parent = old.Parent;
        OwnChildren.AddRange(old.children);
        foreach (var child in children)
            child.Parent = this;
        old.children = noChildren;
        LocalPosition = old.LocalPosition;
        LocalRotation = old.LocalRotation;
        LocalScale = old.LocalScale;
        foreach (var child in children)
            child.MarkMoved();
    }

    /// <summary>
    /// The scale in the world. It is exact unless a rotated object lies below an unevenly scaled one.
    /// </summary>
    Vector3 WorldScale => Parent is null ? LocalScale : Parent.WorldScale * LocalScale;

    static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);

    void NotifyChildrenChanged()
    {
        Changes++;
        Owner.CallHook(Hook.ChildrenChanged);
    }

    void NotifyParentChanged()
    {
        Owner.CallHook(Hook.ParentChanged);
        for (var i = 0; i < children.Count; i++)
            children[i].NotifyParentChanged();
    }

    // ---------- not in use

    public void LookAt(Vector3 worldPoint) => Rotation = Space.Looking(worldPoint - Position);
}
