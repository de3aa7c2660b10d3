namespace Engine;

/// <summary>
/// The condition that a routine waits for. Null means the next frame. An instance can be used several times.
/// </summary>
public abstract class Wait
{
    private protected Wait() { }

    /// <summary>Returns a condition for waiting a number of seconds of game time.</summary>
    public static Wait Seconds(float seconds) => new Span(seconds, real: false);

    public static Wait RealSeconds(float seconds) => new Span(seconds, real: true);

    /// <summary>The condition for waiting until the current frame has been drawn.</summary>
    public static Wait FrameEnd { get; } = new End();

    public static Wait For(Request request) => new Test(() => request.Done);

    public static Wait Until(Func<bool> test) => new Test(test);

    internal abstract bool IsOver(double gameStart, double realStart);

    /// <summary>Waits for a number of seconds, in game time or real time.</summary>
    sealed class Span(float seconds, bool real) : Wait
    {
        internal override bool IsOver(double gameStart, double realStart) =>
            real ? Time.Real - realStart >= seconds : Time.Game - gameStart >= seconds;
    }

    /// <summary>Waits until a function returns true.</summary>
    sealed class Test(Func<bool> test) : Wait
    {
        internal override bool IsOver(double gameStart, double realStart)
        {
            try
            {
                return test();
            }
            catch (Exception e)
            {
                Log.Error(e, "Wait.Until");
                return true;
            }
        }
    }

    /// <summary>Waits until the current frame has been drawn.</summary>
    sealed class End : Wait
    {
        internal override bool IsOver(double gameStart, double realStart) => false;
    }
}
