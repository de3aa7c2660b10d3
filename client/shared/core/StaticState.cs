namespace Ordovan.Core;

/// <summary>
/// Classes with static state say here how they forget it, so that each test starts clean.
/// The game itself never calls <see cref="Reset"/>: a soft restart keeps what belongs to the process.
/// </summary>
public static class StaticState
{
    static readonly List<Action> forget = [];

    public static void OnReset(Action action)
    {
        lock (forget) forget.Add(action);
    }

    public static void Reset()
    {
        Action[] all;
        lock (forget) all = [.. forget];
        foreach (var action in all) action();
    }
}
