using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Utils;

/// <summary>Functions that run in a later frame. If one fails, the error is logged and the others still run.</summary>
public class NextFrame
{
    /// <summary>A function that waits for its frame.</summary>
    struct Frame
    {
        public int targetFrameCount;
        public OnNextEnterFrameDelegate? function;
        public VarStore? varStore;
    }

    readonly List<Frame> frames = [];

    public int Count => frames.Count;

    /// <summary>
    /// Runs a function in the next frame. If it is already registered for that frame, its first arguments are kept.
    /// </summary>
    public void Next(OnNextEnterFrameDelegate nextFunction, VarStore? varStore = null) =>
        Add(nextFrame: 1, nextFunction, varStore);

    /// <summary>
    /// Runs a function after a number of frames. If it is already registered for that frame, its first arguments are
    /// kept.
    /// </summary>
    public void Add(int nextFrame, OnNextEnterFrameDelegate nextFunction, VarStore? varStore = null)
    {
        var dueFrame = Engine.Time.Frame + nextFrame;
        foreach (var frame in frames)
            if (frame.targetFrameCount == dueFrame && frame.function == nextFunction)
                return;
        frames.Add(
            new()
            {
                targetFrameCount = dueFrame,
                function = nextFunction,
                varStore = varStore,
            }
        );
    }

    /// <summary>Cancels all waiting calls of this function.</summary>
    public void Remove(OnNextEnterFrameDelegate nextFunction)
    {
        // Only clear the function and keep the entry, because Update may be iterating over the list.
        for (var i = 0; i < frames.Count; i++)
            if (frames[i].function == nextFunction)
                frames[i] = frames[i] with { function = null };
    }

    [SuppressMessage("Design", "CA1031", Justification = "One broken call must not take the others with it.")]
    public void Update()
    {
        var frameCount = Engine.Time.Frame;
        for (var i = 0; i < frames.Count; i++)
        {
            var frame = frames[i];
            if (frame.targetFrameCount > frameCount)
                continue;
            try
            {
                frame.function?.Invoke(frame.varStore);
            }
            catch (Exception fault)
            {
                LogHelper.LogError(
                    "NextFrame::Execute failed!  StackTrace:",
                    fault.StackTrace + "  Message:" + fault.Message
                );
            }
            // Remove the entry only after the call. Otherwise a function that registers itself again for this frame
            // would run endlessly.
            if (i < frames.Count)
                frames.RemoveAt(i--);
        }
    }

    public virtual void Destroy() => frames.Clear();
}
