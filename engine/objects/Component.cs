namespace Engine;

/// <summary>
/// A part of a scene object. The engine calls the <c>When...</c> operations that a class overrides; an exception in one is
/// logged and ends only that call.
/// </summary>
public abstract class Component : EngineObject
{
    ComponentKind kind = null!;
    bool enabled = true;

    public SceneObject Owner { get; private set; } = null!;
    public Transform Transform => Owner.Transform;
    /// <summary>A component has the name of its object.</summary>
    public override string Name
    {
        get => Owner is null ? "" : Owner.Name;
        set { if (Owner is not null) Owner.Name = value; }
    }
    public bool Enabled
    {
        get => enabled;
        set { if (enabled != value) { enabled = value; Adapt(); } }
    }

    protected internal virtual void WhenCreated() { }
    protected internal virtual void WhenEnabled() { }
    /// <summary>Once, right before the first <see cref="WhenFixed"/> or <see cref="WhenFrame"/>.</summary>
    protected internal virtual void WhenStarted() { }
    protected internal virtual void WhenFixed() { }
    protected internal virtual void WhenFrame() { }
    protected internal virtual void WhenLate() { }
    protected internal virtual void WhenDisabled() { }
    /// <summary>Only after <see cref="WhenCreated"/>: what never woke has nothing to clear away.</summary>
    protected internal virtual void WhenDestroyed() { }
    /// <summary>A renderer on this object or below it came into the view of a camera.</summary>
    protected internal virtual void WhenSeen() { }
    protected internal virtual void WhenUnseen() { }
    protected internal virtual void WhenPaused(bool paused) { }
    /// <summary>False keeps the application open.</summary>
    protected internal virtual bool WhenQuitting() => true;
    /// <summary>Image effect of a camera.</summary>
    protected internal virtual void WhenImage(RenderTarget source, RenderTarget result) { }
    /// <summary>This object or one above it has another parent.</summary>
    protected internal virtual void WhenParentChanged() { }
    /// <summary>Objects right below came, went, or have another order.</summary>
    protected internal virtual void WhenChildrenChanged() { }

    /// <summary>Runs the first step at once and one in each later frame. Ends with this component, or when its object is switched off.</summary>
    public Routine Run(IEnumerator<Wait?> steps) => Routines.Start(this, steps);
    public void Stop(Routine? routine) => routine?.End();

    /// <summary>Enabled on an active object: gets the calls of each frame.</summary>
    internal bool Running { get; private set; }
    internal bool Created { get; private set; }
    internal bool Started { get; set; }
    /// <summary>The step lists that hold this component, one bit each.</summary>
    internal byte Listed;
    /// <summary>Its place in the list of all that is drawn, if it is there.</summary>
    internal int DrawSlot;

    /// <summary>For the engine's own parts: <see cref="Running"/> changed. Comes before the hook that others may override.</summary>
    private protected virtual void WhenSwitched() { }

    internal bool Has(Hook hook) => kind.Has(hook);

    internal void Attach(SceneObject owner)
    {
        Owner = owner;
        kind = ComponentKind.Of(GetType());
    }

    /// <summary>Brings the component in line with its own switch and that of its object.</summary>
    internal void Adapt()
    {
        if (Owner is null) return;
        if (!Created && Alive && Owner.Active)
        {
            Created = true;
            Call(Hook.Created);
        }
        var wanted = Created && enabled && Alive && Owner.Active;
        if (wanted == Running) return;
        Running = wanted;
        WhenSwitched();
        if (wanted) FrameSteps.Join(this);
        Call(wanted ? Hook.Enabled : Hook.Disabled);
    }

    internal void Call(Hook hook)
    {
        if (!kind.Has(hook)) return;
        try
        {
            switch (hook)
            {
                case Hook.Created: WhenCreated(); break;
                case Hook.Enabled: WhenEnabled(); break;
                case Hook.Started: WhenStarted(); break;
                case Hook.Fixed: WhenFixed(); break;
                case Hook.Frame: WhenFrame(); break;
                case Hook.Late: WhenLate(); break;
                case Hook.Disabled: WhenDisabled(); break;
                case Hook.Destroyed: WhenDestroyed(); break;
                case Hook.Seen: WhenSeen(); break;
                case Hook.Unseen: WhenUnseen(); break;
                case Hook.Paused: WhenPaused(true); break;
                case Hook.Resumed: WhenPaused(false); break;
                case Hook.ParentChanged: WhenParentChanged(); break;
                case Hook.ChildrenChanged: WhenChildrenChanged(); break;
                case Hook.Resized: ((CanvasPart)this).WhenResized(); break;
                default: throw new ArgumentOutOfRangeException(nameof(hook), hook, "has a result or arguments of its own");
            }
        }
        catch (Exception e) { Log.Error(e, $"{GetType().Name}.When{hook} of \"{Name}\""); }
    }

    /// <summary>Takes the component off its object, which lives on.</summary>
    private protected override void Remove()
    {
        Bury();
        Owner?.Forget(this);
    }

    /// <summary>First half of the end: no more calls.</summary>
    internal void Sleep()
    {
        if (!Running) return;
        Running = false;
        WhenSwitched();
        Call(Hook.Disabled);
    }

    /// <summary>Second half of the end.</summary>
    internal void Bury()
    {
        if (!Alive) return;
        Sleep();
        if (Created) Call(Hook.Destroyed);
        MarkDead();
        WhenFreed();
    }
}
