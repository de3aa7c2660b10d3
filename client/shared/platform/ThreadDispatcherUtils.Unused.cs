namespace Ordovan.Core.Helpers;

/// <summary>
/// Not in use: passes the actions of other threads to the main thread, which runs them in the next frame.
/// </summary>
public sealed class ThreadDispatcherUtils : Component
{
    public static ThreadDispatcherUtils Instance =>
        SceneObject.FindAny<ThreadDispatcherUtils>()
        ?? throw new InvalidOperationException("There is no dispatcher in the scene.");

    /// <summary>Runs an action on the main thread in the next frame.</summary>
    public void Enqueue(Action action) => GameLoop.Post(action);
}
