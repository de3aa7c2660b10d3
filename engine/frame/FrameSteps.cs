namespace Engine;

/// <summary>The calls of the components that take part in each frame.</summary>
static class FrameSteps
{
    const int MaxFixedSteps = 5;

    static readonly StepList fixedStep = new(Hook.Fixed, 1);
    static readonly StepList frame = new(Hook.Frame, 2);
    static readonly StepList late = new(Hook.Late, 4);
    static double unspent;

    public static void Add(Component part)
    {
        if (!part.Has(Hook.Started))
            part.Started = true;
        fixedStep.Add(part);
        frame.Add(part);
        late.Add(part);
    }

    public static void RunFixed()
    {
        unspent = Math.Min(unspent + Time.Delta, MaxFixedSteps * Time.FixedDelta);
        Time.IsInFixedStep = true;
        while (Time.FixedDelta > 0 && unspent >= Time.FixedDelta)
        {
            unspent -= Time.FixedDelta;
            fixedStep.Run();
        }
        Time.IsInFixedStep = false;
    }

    public static void RunFrame() => frame.Run();

    public static void RunLate() => late.Run();

    public static void Clear()
    {
        fixedStep.Clear();
        frame.Clear();
        late.Clear();
        unspent = 0;
    }
}

/// <summary>The running components that override one of the hooks, in order of creation.</summary>
sealed class StepList(Hook hook, byte bit)
{
    /// <summary>
    /// The maximum number of new components that are called in one frame. Without it, objects that keep creating others
    /// would block the frame for ever.
    /// </summary>
    const int MaxNewPerFrame = 10_000;

    readonly List<Component> parts = [];
    readonly List<Component> joined = [];

    public void Add(Component part)
    {
        if ((part.Listed & bit) != 0 || !IsDue(part))
            return;
        part.Listed |= bit;
        joined.Add(part);
    }

    public void Run()
    {
        InsertJoined();
        var kept = 0;
        for (var i = 0; i < parts.Count; i++)
        {
            var part = parts[i];
            if (!IsDue(part))
            {
                part.Listed &= (byte)~bit;
                continue;
            }
            parts[kept++] = part;
            Step(part);
        }
        parts.RemoveRange(kept, parts.Count - kept);
        // Also call the components that were added during these steps, otherwise they would be drawn once before their
        // first step.
        for (var i = 0; i < joined.Count && i < MaxNewPerFrame; i++)
            if (IsDue(joined[i]))
                Step(joined[i]);
    }

    public void Clear()
    {
        parts.Clear();
        joined.Clear();
    }

    /// <summary>
    /// Returns whether to call a component in this step. Those without a frame hook are called once too, for their
    /// start.
    /// </summary>
    bool IsDue(Component part) => part.Running && (part.Has(hook) || hook == Hook.Frame && !part.Started);

    void Step(Component part)
    {
        if (!part.Started)
        {
            if (hook == Hook.Late)
                return;
            part.Started = true;
            part.Call(Hook.Started);
            if (!part.Running)
                return;
        }
        part.Call(hook);
    }

    void InsertJoined()
    {
        foreach (var part in joined)
        {
            var at = parts.Count;
            while (at > 0 && parts[at - 1].Id > part.Id)
                at--;
            parts.Insert(at, part);
        }
        joined.Clear();
    }
}
