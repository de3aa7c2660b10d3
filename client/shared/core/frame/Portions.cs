namespace Ordovan.GameLogic.Utils;

/// <summary>
/// Long work that runs behind a loading screen or clouds in small portions, so that animations don't stutter.
/// </summary>
public static class Portions
{
    const double MaxMillisecondsPerFrame = 6;

    /// <summary>Runs the steps, spread over several frames, and then the callback.</summary>
    /// <param name="steps">The steps of the work. Keep them short, because a step can't be interrupted. A step that
    /// yields false has nothing more to do in this frame.</param>
    /// <param name="then">Called in the frame after the last step.</param>
    public static Routine? Run(IEnumerable<bool> steps, Action then) =>
        API.UpdateFrame.StartRoutine?.Invoke(SpreadOverFrames(steps, then));

    static IEnumerator<Wait?> SpreadOverFrames(IEnumerable<bool> steps, Action then)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        foreach (var hasWorked in steps)
        {
            if (hasWorked && watch.Elapsed.TotalMilliseconds < MaxMillisecondsPerFrame)
                continue;
            yield return null;
            watch.Restart();
        }
        yield return null;
        then();
    }
}
