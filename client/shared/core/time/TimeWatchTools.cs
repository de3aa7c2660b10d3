namespace Ordovan.GameLogic.Tools;

/// <summary>Not in use. The place for a stopwatch round the handlers of messages; this build measures nothing.</summary>
public sealed class TimeWatchTools
{
    public static TimeWatchTools Instance { get; } = new();

    public void Begin() { }
    public void End(int key) { }
    public void End(string key) { }
    public void Clear() { }
    public void Show() { }
}
