namespace Ordovan.GameLogic.Utils;

/// <summary>Long work behind a loading view or clouds, in portions so small that what the player sees does not stand still.</summary>
public static class Portions
{
    const double FrameShareMilliseconds = 6;

    /// <param name="steps">Each as short as can be: none is cut. False: there is nothing to do before the next frame.</param>
    /// <param name="then">In the frame after the last step.</param>
    public static Routine? Run(IEnumerable<bool> steps, Action then) => API.UpdateFrame.StartRoutine?.Invoke(Frames(steps, then));

    static IEnumerator<Wait?> Frames(IEnumerable<bool> steps, Action then)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        foreach (var worked in steps)
        {
            if (worked && watch.Elapsed.TotalMilliseconds < FrameShareMilliseconds) continue;
            yield return null;
            watch.Restart();
        }
        yield return null;
        then();
    }
}
