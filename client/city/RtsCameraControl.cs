namespace Ordovan.Logic.InnerCity;

/// <summary>Moves the camera over the city.</summary>
public sealed class RtsCameraControl : Component
{
    /// <param name="snap">At once, else bit by bit.</param>
    public void JumpTo(Vector3 position, bool snap) => Shell.Note("The city's camera");
}
