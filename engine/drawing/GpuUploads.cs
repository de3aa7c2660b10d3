using System.Diagnostics;

namespace Engine;

/// <summary>
/// The upload of pictures and shaders to the graphics card. Usually this happens when they are first drawn. While a
/// loading screen covers the view, they are skipped instead and uploaded little by little, so that no frame takes long.
/// </summary>
public static class GpuUploads
{
    // The time per frame for uploading unpacked pictures. It is shorter while the game is visible, to keep the
    // animation smooth.
    const double CoveredBudgetMilliseconds = 6;
    const double VisibleBudgetMilliseconds = 1.5;

    /// <summary>
    /// How many pictures are unpacked at the same time. They are large, so this limits the memory that they take.
    /// </summary>
    const int MaxUnpacking = 3;

    /// <summary>
    /// How many complete frames must pass before the loading screen goes, because a new object can add others in the
    /// next frame.
    /// </summary>
    const int CompleteFramesNeeded = 3;

    static readonly List<Texture> pictures = [];
    static int shaderFrame = -1;
    static int incompleteFrame = -1; // the last frame in which something below the loading screen was being built
    static bool isShaderWaiting;

    /// <summary>Whether a loading screen covers the view. Set it only once that screen is itself visible.</summary>
    public static bool Covered { get; set; }

    /// <summary>Whether the frame must be complete, however long that takes, as for a screenshot.</summary>
    internal static bool MustCompleteFrame { get; set; }

    internal static bool CanDefer => Covered && !MustCompleteFrame;

    /// <summary>Waits, as a coroutine, until nothing is missing below the loading screen.</summary>
    /// <param name="onUncovered">Called after the wait, to remove the loading screen.</param>
    public static IEnumerator<Wait?> Uncover(Action onUncovered)
    {
        var completeFrames = 0;
        while (completeFrames < CompleteFramesNeeded)
        {
            yield return null;
            var isIncomplete = isShaderWaiting || incompleteFrame == Time.Frame || pictures.Count > 0;
            completeFrames = isIncomplete ? 0 : completeFrames + 1;
        }
        Covered = false;
        onUncovered();
    }

    /// <summary>Keeps the loading screen for this frame, because something below it is still being built.</summary>
    public static void KeepLoadingScreen() => incompleteFrame = Time.Frame;

    /// <summary>
    /// Schedules the upload of a picture that will be drawn soon, such as clouds that come up later. Further calls keep
    /// the picture on the graphics card.
    /// </summary>
    public static void Preload(Texture picture)
    {
        if (!Painter.IsPresenting)
            return;
        if (picture.IsReady)
            picture.MarkUsed();
        else if (!pictures.Contains(picture))
            pictures.Add(picture);
    }

    /// <summary>Returns whether a picture can be drawn now. If not, it is scheduled for upload.</summary>
    internal static bool CanDrawOrQueue(Texture picture)
    {
        if (picture.IsReady || MustCompleteFrame || !(Covered || GameLoop.IsLive && picture.CanAppearLater))
            return true;
        if (!pictures.Contains(picture))
            pictures.Add(picture);
        return false;
    }

    /// <summary>
    /// Returns whether a new shader can be compiled in this frame. Below a loading screen there is one per frame,
    /// because compiling takes long.
    /// </summary>
    internal static bool TakeShaderSlot()
    {
        if (!CanDefer || shaderFrame != Painter.Frame)
        {
            shaderFrame = Painter.Frame;
            return true;
        }
        isShaderWaiting = true;
        return false;
    }

    internal static void Step()
    {
        isShaderWaiting = false;
        var start = Stopwatch.GetTimestamp();
        var budget = Covered ? CoveredBudgetMilliseconds : VisibleBudgetMilliseconds;
        var index = 0;
        while (index < Math.Min(MaxUnpacking, pictures.Count))
        {
            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds >= budget)
                return;
            var picture = pictures[index];
            if (!picture.Alive || !picture.UploadPart())
                pictures.RemoveAt(index);
            else if (picture.Unpacking)
                index++;
        }
    }

    internal static void Forget()
    {
        pictures.Clear();
        Covered = false;
        isShaderWaiting = false;
        shaderFrame = -1;
        incompleteFrame = -1;
    }
}
