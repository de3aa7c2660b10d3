namespace Ordovan.GameLogic.Scene.World;

/// <summary>Moves the main camera over the map.</summary>
public sealed class RtsCamera : Component
{
    public void Follow(SceneObject followTarget, bool snap) => Shell.Note("The map's camera");
}
