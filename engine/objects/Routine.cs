namespace Engine;

/// <summary>A coroutine: work that is spread over several frames.</summary>
public sealed class Routine
{
    readonly Component owner;
    readonly IEnumerator<Wait?> steps;
    readonly int activationsAtStart;
    Wait? wait;
    double gameStart;
    double realStart;
    bool hasEnded;
    bool isStepping;

    internal Routine(Component owner, IEnumerator<Wait?> steps)
    {
        this.owner = owner;
        this.steps = steps;
        activationsAtStart = owner.Owner.Activations;
    }

    public bool Done =>
        hasEnded || !owner.Alive || !owner.Owner.Active || activationsAtStart != owner.Owner.Activations;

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
        isStepping = true;
        try
        {
            if (!steps.MoveNext())
                hasEnded = true;
            else
            {
                wait = steps.Current;
                gameStart = Time.Game;
                realStart = Time.Real;
            }
        }
        catch (Exception e)
        {
            hasEnded = true;
            Log.Error(e, $"Routine of {owner.GetType().Name} \"{owner.Name}\"");
        }
        isStepping = false;
        if (hasEnded)
            Dispose();
    }

    internal void End()
    {
        if (hasEnded)
            return;
        hasEnded = true;
        // A routine that ends itself is disposed after its step has returned.
        if (!isStepping)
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
