namespace Ordovan.GameLogic.Net;

/// <summary>Not in use. The scene object that would receive the messages of a platform SDK.</summary>
public sealed class PlatformUtils
{
    const string Name = "MessageName";

    SceneObject? obj;

    public static PlatformUtils Instance { get; } = new();

    public SceneObject messageObj =>
        obj is { Alive: true } ? obj : obj = SceneObject.Find(Name) ?? new SceneObject(Name);
}
