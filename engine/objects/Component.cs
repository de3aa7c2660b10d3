namespace Engine;

/// <summary>
/// A part of a scene object. The engine calls the <c>When...</c> methods that a class overrides. An exception in one is
/// logged and ends only that call.
/// </summary>
public abstract class Component : EngineObject
{
    ComponentKind kind = null!;
    bool enabled = true;

    public SceneObject Owner { get; private set; } = null!;
    public Transform Transform => Owner.Transform;

    /// <summary>The name of the component's object.</summary>
    public override string Name
    {
        get => Owner is null ? "" : Owner.Name;
        set
        {
            if (Owner is not null)
                Owner.Name = value;
        }
    }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled != value)
            {
                enabled = value;
                UpdateRunning();
            }
        }
    }

    protected internal virtual void WhenCreated() { }

    protected internal virtual void WhenEnabled() { }

    /// <summary>Called once, right before the first <see cref="WhenFixed"/> or <see cref="WhenFrame"/>.</summary>
    protected internal virtual void WhenStarted() { }

    protected internal virtual void WhenFixed() { }

    protected internal virtual void WhenFrame() { }

    protected internal virtual void WhenLate() { }

    protected internal virtual void WhenDisabled() { }

    /// <summary>
    /// Called on destruction, but only after <see cref="WhenCreated"/>, because a component that was never active has
    /// nothing to clean up.
    /// </summary>
    protected internal virtual void WhenDestroyed() { }

    /// <summary>
    /// Called when a renderer on this object or below it becomes visible to a camera. Currently not in use.
    /// </summary>
    protected internal virtual void WhenSeen() { }

    /// <summary>
    /// Called when no camera sees a renderer on this object or below it any more. Currently not in use.
    /// </summary>
    protected internal virtual void WhenUnseen() { }

    protected internal virtual void WhenPaused(bool paused) { }

    /// <summary>Called before the program quits. Return false to keep it open.</summary>
    protected internal virtual bool WhenQuitting() => true;

    /// <summary>Applies an image effect to the picture of the camera on the same object.</summary>
    protected internal virtual void WhenImage(RenderTarget source, RenderTarget result) { }

    /// <summary>Called when this object, or one above it, gets another parent.</summary>
    protected internal virtual void WhenParentChanged() { }

    /// <summary>Called when direct children are added, removed, reordered, or switched on or off.</summary>
    protected internal virtual void WhenChildrenChanged() { }

    /// <summary>
    /// Starts a coroutine. Its first step runs immediately, and each further one after the wait that the step before
    /// has returned. It ends when this component is destroyed or its object is deactivated.
    /// </summary>
    public Routine Run(IEnumerator<Wait?> steps) => Routines.Start(this, steps);

    public void Stop(Routine? routine) => routine?.End();

    /// <summary>Whether the component is enabled on an active object, and so takes part in each frame.</summary>
    internal bool Running { get; private set; }

    internal bool Created { get; private set; }
    internal bool Started { get; set; }

    /// <summary>The step lists that hold this component, one bit each.</summary>
    internal byte Listed;

    /// <summary>The index in the list of everything that is drawn, if the component is in it.</summary>
    internal int DrawSlot;

    /// <summary>
    /// Called when <see cref="Running"/> changes, before <see cref="WhenEnabled"/> or <see cref="WhenDisabled"/>. Only
    /// for the engine's own components.
    /// </summary>
    private protected virtual void WhenSwitched() { }

    internal bool Has(Hook hook) => kind.Has(hook);

    internal void Attach(SceneObject owner)
    {
        Owner = owner;
        kind = ComponentKind.Of(GetType());
    }

    /// <summary>
    /// Updates <see cref="Running"/> after the component or its object was switched on or off, and calls the matching
    /// hooks.
    /// </summary>
    internal void UpdateRunning()
    {
        if (Owner is null)
            return;
        if (!Created && Alive && Owner.Active)
        {
            Created = true;
            Call(Hook.Created);
        }
        var shouldRun = Created && enabled && Alive && Owner.Active;
        if (shouldRun == Running)
            return;
        Running = shouldRun;
        WhenSwitched();
        if (shouldRun)
            FrameSteps.Add(this);
        Call(shouldRun ? Hook.Enabled : Hook.Disabled);
    }

    internal void Call(Hook hook)
    {
        if (!kind.Has(hook))
            return;
        try
        {
            switch (hook)
            {
                case Hook.Created:
                    WhenCreated();
                    break;
                case Hook.Enabled:
                    WhenEnabled();
                    break;
                case Hook.Started:
                    WhenStarted();
                    break;
                case Hook.Fixed:
                    WhenFixed();
                    break;
                case Hook.Frame:
                    WhenFrame();
                    break;
                case Hook.Late:
                    WhenLate();
                    break;
                case Hook.Disabled:
                    WhenDisabled();
                    break;
                case Hook.Destroyed:
                    WhenDestroyed();
                    break;
                case Hook.Seen:
                    WhenSeen();
                    break;
                case Hook.Unseen:
                    WhenUnseen();
                    break;
                case Hook.Paused:
                    WhenPaused(true);
                    break;
                case Hook.Resumed:
                    WhenPaused(false);
                    break;
                case Hook.ParentChanged:
                    WhenParentChanged();
                    break;
                case Hook.ChildrenChanged:
                    WhenChildrenChanged();
                    break;
                case Hook.Resized:
                    ((CanvasPart)this).WhenResized();
                    break;
                default:
                    throw new ArgumentOutOfRangeException(nameof(hook), hook, "has a result or arguments of its own");
            }
        }
        catch (Exception e)
        {
            Log.Error(e, $"{GetType().Name}.When{hook} of \"{Name}\"");
        }
    }

    /// <summary>Removes the component from its object, which stays.</summary>
    private protected override void Remove()
    {
        FinishDestroy();
        Owner?.RemovePart(this);
    }

    /// <summary>Ends all calls by the engine. This is the first step of destruction.</summary>
    internal void StopCalls()
    {
        if (!Running)
            return;
        Running = false;
        WhenSwitched();
        Call(Hook.Disabled);
    }

    /// <summary>
    /// Marks the component as destroyed and frees its resources. This is the second step of destruction.
    /// </summary>
    internal void FinishDestroy()
    {
        if (!Alive)
            return;
        StopCalls();
        if (Created)
            Call(Hook.Destroyed);
        MarkDestroyed();
        WhenFreed();
    }
}
