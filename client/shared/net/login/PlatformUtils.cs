namespace Ordovan.GameLogic.Net;

/// <summary>Not in use. The object to which a platform's kit would send its messages.</summary>
public sealed class PlatformUtils
{
    const string Name = "MessageName";

    SceneObject? obj;

    public static PlatformUtils Instance { get; } = new();

    public SceneObject messageObj => obj is { Alive: true } ? obj : obj = SceneObject.Find(Name) ?? new SceneObject(Name);
}
