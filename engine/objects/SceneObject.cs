namespace Engine;

/// <summary>A named object in the scene, with a position in the tree and components.</summary>
public sealed class SceneObject : EngineObject
{
    readonly List<Component> parts = new(4);
    string tag = "";

    /// <summary>
    /// Creates an object. Below a <see cref="CanvasRect"/> it has one too, instead of a plain transform.
    /// </summary>
    public SceneObject(string name, Transform? parent = null)
        : this(name, parent?.CreateForChild() ?? new Transform(), activeSelf: true)
    {
        parent ??= SceneTree.DefaultParent;
        if (parent is not null)
            Transform.SetParent(parent, keepWorld: false);
        UpdateActive();
    }

    /// <summary>Creates an object for copies and layouts. It stays inactive until <see cref="UpdateActive"/>.</summary>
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
        set
        {
            SceneTree.ChangeTag(this, tag, value);
            tag = value;
        }
    }
    public int Layer { get; set; }
    public bool ActiveSelf { get; private set; }

    /// <summary>Whether this object and all above it are switched on.</summary>
    public bool Active { get; private set; }

    /// <summary>How often the object was activated. A routine ends if this has changed since its start.</summary>
    internal int Activations { get; private set; }

    internal IReadOnlyList<Component> Parts => parts;

    public void SetActive(bool isActive)
    {
        if (!Alive || ActiveSelf == isActive)
            return;
        ActiveSelf = isActive;
        UpdateActive();
        Transform.Parent?.Owner.CallHook(Hook.ChildrenChanged);
    }

    /// <summary>
    /// Adds a component. On an active object, its hooks for creation and enabling run before this returns.
    /// </summary>
    public T Add<T>()
        where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type, nonPublic: true)!);

    Component Add(Component part)
    {
        if (!Alive)
            throw new InvalidOperationException($"\"{Name}\" was destroyed.");
        if (part is Transform other)
            ReplaceTransform(other);
        else
        {
            if (part is CanvasPart && Transform is not CanvasRect)
                ReplaceTransform(new CanvasRect());
            AddInactive(part);
        }
        part.UpdateRunning();
        return part;
    }

    internal void AddInactive(Component part)
    {
        parts.Add(part);
        part.Attach(this);
    }

    void ReplaceTransform(Transform newTransform)
    {
        var old = Transform;
        newTransform.Attach(this);
        parts[0] = Transform = newTransform;
        newTransform.Replace(old);
        old.StopCalls();
        old.FinishDestroy();
        newTransform.UpdateRunning();
    }

    public T? Get<T>()
        where T : class
    {
        foreach (var part in parts)
            if (part is T found)
                return found;
        return null;
    }

    /// <summary>Returns the first component of a type on this object or below it, depth first.</summary>
    public T? GetBelow<T>(bool inactiveToo = false)
        where T : class
    {
        if (!inactiveToo && !Active)
            return null;
        if (Get<T>() is { } ownPart)
            return ownPart;
        for (var i = 0; i < Transform.Count; i++)
            if (Transform[i].Owner.GetBelow<T>(inactiveToo) is { } found)
                return found;
        return null;
    }

    /// <summary>Returns the nearest component of a type on this object or above it, whether enabled or not.</summary>
    public T? GetAbove<T>()
        where T : class
    {
        for (var ancestor = Transform; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor.Owner.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// Replaces the content of the list by the components of a type on this object and below it, parents first.
    /// </summary>
    public void ListBelow<T>(List<T> result, bool inactiveToo = false)
        where T : class
    {
        result.Clear();
        Collect(result, inactiveToo);
    }

    void Collect<T>(List<T> result, bool inactiveToo)
        where T : class
    {
        if (!inactiveToo && !Active)
            return;
        foreach (var part in parts)
            if (part is T found)
                result.Add(found);
        for (var i = 0; i < Transform.Count; i++)
            Transform[i].Owner.Collect(result, inactiveToo);
    }

    /// <summary>Returns the first active object with this name.</summary>
    public static SceneObject? Find(string name) => SceneTree.Find(name);

    public static SceneObject? FindTagged(string tag) => SceneTree.FindTagged(tag);

    /// <summary>Replaces the content of the list by the active objects that have this tag.</summary>
    public static void ListTagged(string tag, List<SceneObject> result) => SceneTree.ListTagged(tag, result);

    public static T? FindAny<T>()
        where T : Component => SceneTree.FindAny<T>();

    /// <summary>Calls a hook on all components of this object.</summary>
    internal void CallHook(Hook hook)
    {
        for (var i = 0; i < parts.Count; i++)
            if (parts[i].Created)
                parts[i].Call(hook);
    }

    /// <summary>
    /// Activates or deactivates this object and all below it, parents first, after it was switched or got another
    /// parent.
    /// </summary>
    internal void UpdateActive()
    {
        var isActive = Alive && ActiveSelf && (Transform.Parent is null || Transform.Parent.Owner.Active);
        if (isActive == Active)
            return;
        Active = isActive;
        if (isActive)
            Activations++;
        for (var i = 0; i < parts.Count && Active == isActive; i++)
            parts[i].UpdateRunning();
        ForEachChild(static child => child.UpdateActive());
    }

    /// <summary>
    /// Calls a function for each child. If a hook changes the list of children meanwhile, this starts again, because it
    /// may have moved some.
    /// </summary>
    void ForEachChild(Action<SceneObject> call)
    {
        for (var i = 0; i < Transform.Count; i++)
        {
            var changes = Transform.Changes;
            call(Transform[i].Owner);
            if (Transform.Changes != changes)
                i = -1;
        }
    }

    internal void RemovePart(Component part) => parts.Remove(part);

    private protected override void Remove()
    {
        StopCalls();
        FinishDestroy();
        Transform.LeaveSiblings();
    }

    void StopCalls()
    {
        Active = false;
        for (var i = 0; i < parts.Count; i++)
            parts[i].StopCalls();
        ForEachChild(static child => child.StopCalls());
    }

    void FinishDestroy()
    {
        if (!Alive)
            return;
        for (var i = 0; i < parts.Count; i++)
            parts[i].FinishDestroy();
        ForEachChild(static child => child.FinishDestroy());
        Active = false;
        Tag = "";
        MarkDestroyed();
    }
}
