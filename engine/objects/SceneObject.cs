namespace Engine;

/// <summary>A named thing in the scene: a place in the tree and the components on it.</summary>
public sealed class SceneObject : EngineObject
{
    readonly List<Component> parts = new(4);
    string tag = "";

    /// <summary>An object below a canvas rectangle has such a rectangle too.</summary>
    public SceneObject(string name, Transform? parent = null) : this(name, parent?.MakeForChild() ?? new Transform(), true)
    {
        parent ??= SceneTree.Nursery;
        if (parent is not null) Transform.SetParent(parent, false);
        Wake();
    }

    /// <summary>For copies: sleeps until <see cref="Wake"/>.</summary>
    internal SceneObject(string name, Transform transform, bool activeSelf)
    {
        Name = name;
        ActiveSelf = activeSelf;
        Transform = transform;
        parts.Add(transform);
        transform.Attach(this);
        SceneTree.Roots.Add(transform);
    }

    public Transform Transform { get; private set; }
    public string Tag
    {
        get => tag;
        set { SceneTree.Retag(this, tag, value); tag = value; }
    }
    public int Layer { get; set; }
    public bool ActiveSelf { get; private set; }
    /// <summary>Its own switch and those of all above it.</summary>
    public bool Active { get; private set; }

    /// <summary>How often it was switched on: routines of an earlier time are over.</summary>
    internal int Wakes { get; private set; }
    internal IReadOnlyList<Component> Parts => parts;

    public void SetActive(bool on)
    {
        if (!Alive || ActiveSelf == on) return;
        ActiveSelf = on;
        Wake();
        Transform.Parent?.Owner.Tell(Hook.ChildrenChanged);
    }

    /// <summary>On an active object the new component is set up before this returns.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());
    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type, nonPublic: true)!);

    Component Add(Component part)
    {
        if (!Alive) throw new InvalidOperationException($"\"{Name}\" was destroyed.");
        if (part is Transform other) ReplaceTransform(other);
        else
        {
            if (part is CanvasPart && Transform is not CanvasRect) ReplaceTransform(new CanvasRect());
            AddAsleep(part);
        }
        part.Adapt();
        return part;
    }

    internal void AddAsleep(Component part)
    {
        parts.Add(part);
        part.Attach(this);
    }

    void ReplaceTransform(Transform next)
    {
        var old = Transform;
        next.Attach(this);
        parts[0] = Transform = next;
        next.TakeOver(old);
        old.Sleep();
        old.Bury();
        next.Adapt();
    }

    public T? Get<T>() where T : class
    {
        foreach (var part in parts)
            if (part is T found) return found;
        return null;
    }

    /// <summary>On this object or the nearest below it, depth first.</summary>
    public T? GetBelow<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !Active) return null;
        if (Get<T>() is { } own) return own;
        for (var i = 0; i < Transform.Count; i++)
            if (Transform[i].Owner.GetBelow<T>(inactiveToo) is { } found) return found;
        return null;
    }

    /// <summary>On this object or the nearest above it, switched on or not.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
            if (at.Owner.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Fills the list anew with those on this object and below it, parents first.</summary>
    public void ListBelow<T>(List<T> into, bool inactiveToo = false) where T : class
    {
        into.Clear();
        Collect(into, inactiveToo);
    }

    void Collect<T>(List<T> into, bool inactiveToo) where T : class
    {
        if (!inactiveToo && !Active) return;
        foreach (var part in parts)
            if (part is T found) into.Add(found);
        for (var i = 0; i < Transform.Count; i++) Transform[i].Owner.Collect(into, inactiveToo);
    }

    /// <summary>The first active object of this name.</summary>
    public static SceneObject? Find(string name) => SceneTree.Find(name);
    public static SceneObject? FindTagged(string tag) => SceneTree.FindTagged(tag);
    /// <summary>Fills the list anew with the active objects that have this tag.</summary>
    public static void ListTagged(string tag, List<SceneObject> into) => SceneTree.ListTagged(tag, into);
    public static T? FindAny<T>() where T : Component => SceneTree.FindAny<T>();

    /// <summary>Calls a hook on all components of this object.</summary>
    internal void Tell(Hook hook)
    {
        for (var i = 0; i < parts.Count; i++)
            if (parts[i].Created) parts[i].Call(hook);
    }

    /// <summary>Switches this object and all below it on or off, parents first, after a switch or parent changed.</summary>
    internal void Wake()
    {
        var now = Alive && ActiveSelf && (Transform.Parent is null || Transform.Parent.Owner.Active);
        if (now == Active) return;
        Active = now;
        if (now) Wakes++;
        for (var i = 0; i < parts.Count && Active == now; i++) parts[i].Adapt();
        for (var (i, seen) = (0, Transform.Changes); i < Transform.Count && Active == now; Transform.WalkOn(ref i, ref seen))
            Transform[i].Owner.Wake();
    }

    internal void Forget(Component part) => parts.Remove(part);

    private protected override void Remove()
    {
        Sleep();
        Bury();
        Transform.Leave();
    }

    void Sleep()
    {
        Active = false;
        for (var i = 0; i < parts.Count; i++) parts[i].Sleep();
        for (var (i, seen) = (0, Transform.Changes); i < Transform.Count; Transform.WalkOn(ref i, ref seen)) Transform[i].Owner.Sleep();
    }

    void Bury()
    {
        if (!Alive) return;
        for (var i = 0; i < parts.Count; i++) parts[i].Bury();
        for (var (i, seen) = (0, Transform.Changes); i < Transform.Count; Transform.WalkOn(ref i, ref seen)) Transform[i].Owner.Bury();
        Active = false;
        Tag = "";
        MarkDead();
    }
}
