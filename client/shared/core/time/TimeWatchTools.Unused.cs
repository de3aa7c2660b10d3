namespace Ordovan.GameLogic.Tools;

/// <summary>Not in use. A placeholder for measuring how long message handlers take.</summary>
public sealed class TimeWatchTools
{
    public static TimeWatchTools Instance { get; } = new();

    public void Begin() { }

    public void End(int key) { }

    public void End(string key) { }

    public void Clear() { }

    public void Show() { }
}
