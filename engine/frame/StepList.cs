namespace Engine;

/// <summary>The running components that override one of the hooks, in order of creation.</summary>
/// <param name="listBit">The bit that marks the components of this list in <see cref="Component.Listed"/>.</param>
sealed class StepList(Hook hook, byte listBit)
{
    /// <summary>
    /// The maximum number of new components that are called in one frame. Without it, objects that keep creating others
    /// would block the frame for ever.
    /// </summary>
    const int MaxNewPerFrame = 10_000;

    readonly List<Component> parts = [];
    readonly List<Component> newParts = [];

    public void Add(Component part)
    {
        if ((part.Listed & listBit) != 0 || !IsDue(part))
            return;
        part.Listed |= listBit;
        newParts.Add(part);
    }

    public void Run()
    {
        InsertNewParts();
        var keptCount = 0;
        for (var i = 0; i < parts.Count; i++)
        {
            var part = parts[i];
            if (!IsDue(part))
            {
                part.Listed &= (byte)~listBit;
                continue;
            }
            parts[keptCount++] = part;
            Step(part);
        }
        parts.RemoveRange(keptCount, parts.Count - keptCount);
        // Also call the components that were added during these steps, otherwise they would be drawn once before their
        // first step.
        for (var i = 0; i < newParts.Count && i < MaxNewPerFrame; i++)
            if (IsDue(newParts[i]))
                Step(newParts[i]);
    }

    public void Clear()
    {
        parts.Clear();
        newParts.Clear();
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

    void InsertNewParts()
    {
        foreach (var part in newParts)
        {
            var index = parts.Count;
            while (index > 0 && parts[index - 1].Id > part.Id)
                index--;
            parts.Insert(index, part);
        }
        newParts.Clear();
    }
}
