namespace Ordovan.Core;

/// <summary>
/// The actions that clear static state, so that each test starts clean. The game itself never calls <see
/// cref="Reset"/>, because a soft restart keeps the state of the process.
/// </summary>
public static class StaticState
{
    static readonly List<Action> resetActions = [];

    /// <summary>Registers an action that <see cref="Reset"/> runs.</summary>
    public static void OnReset(Action action)
    {
        lock (resetActions)
            resetActions.Add(action);
    }

    public static void Reset()
    {
        Action[] all;
        lock (resetActions)
            all = [.. resetActions];
        foreach (var action in all)
            action();
    }
}
