namespace Engine;

/// <summary>A coroutine: work that is spread over several frames.</summary>
public sealed class Routine
{
    readonly Component owner;
    readonly IEnumerator<Wait?> steps;
    readonly int wakes;
    Wait? wait;
    double gameStart;
    double realStart;
    bool ended;
    bool stepping;

    internal Routine(Component owner, IEnumerator<Wait?> steps)
    {
        this.owner = owner;
        this.steps = steps;
        wakes = owner.Owner.Activations;
    }

    public bool Done => ended || !owner.Alive || !owner.Owner.Active || wakes != owner.Owner.Activations;

    /// <summary>
    /// The frame of the latest step. There is one step per frame, and a second one only at the end of the frame, for a
    /// routine that waits for that.
    /// </summary>
    internal int Frame { get; private set; }

    internal bool WaitsForFrameEnd => ReferenceEquals(wait, Wait.FrameEnd);
    internal bool IsDue => wait is null || wait.IsOver(gameStart, realStart);

    internal void Step()
    {
        Frame = Time.Frame;
        stepping = true;
        try
        {
            if (!steps.MoveNext())
                ended = true;
            else
                (wait, gameStart, realStart) = (steps.Current, Time.Game, Time.Real);
        }
        catch (Exception e)
        {
            ended = true;
            Log.Error(e, $"Routine of {owner.GetType().Name} \"{owner.Name}\"");
        }
        stepping = false;
        if (ended)
            Dispose();
    }

    internal void End()
    {
        if (ended)
            return;
        ended = true;
        // A routine that ends itself is disposed after its step has returned.
        if (!stepping)
            Dispose();
    }

    void Dispose()
    {
        try
        {
            steps.Dispose();
        }
        catch (Exception e)
        {
            Log.Error(e, $"Routine of {owner.GetType().Name} \"{owner.Name}\"");
        }
    }
}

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
        var kept = 0;
        for (var i = 0; i < running.Count; i++)
        {
            if (running[i].Done)
                running[i].End();
            else
                running[kept++] = running[i];
        }
        running.RemoveRange(kept, running.Count - kept);
    }

    public static void Clear()
    {
        foreach (var routine in running.ToArray())
            routine.End();
        running.Clear();
    }
}
