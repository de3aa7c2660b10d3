namespace Engine;

/// <summary>All running routines, in order of their start.</summary>
static class Routines
{
    static readonly List<Routine> running = [];

    public static Routine Start(Component owner, IEnumerator<Wait?> steps)
    {
        var routine = new Routine(owner, steps);
        if (routine.Done)
        {
            Log.Warning($"\"{owner.Name}\" is switched off, so its routine does not start.");
            return routine;
        }
        routine.Step();
        if (!routine.Done)
            running.Add(routine);
        return routine;
    }

    /// <summary>Runs the next step of all routines that are due.</summary>
    /// <param name="frameEnd">Whether to run those that wait for the end of the frame, or all others.</param>
    public static void Step(bool frameEnd)
    {
        // Leave out the routines that are started by these steps. Their first step has already run.
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = running[i];
            if (routine.Done || routine.WaitsForFrameEnd != frameEnd || !frameEnd && routine.Frame == Time.Frame)
                continue;
            if (frameEnd || routine.IsDue)
                routine.Step();
        }
        var keptCount = 0;
        for (var i = 0; i < running.Count; i++)
        {
            if (running[i].Done)
                running[i].End();
            else
                running[keptCount++] = running[i];
        }
        running.RemoveRange(keptCount, running.Count - keptCount);
    }

    public static void Clear()
    {
        foreach (var routine in running.ToArray())
            routine.End();
        running.Clear();
    }
}
