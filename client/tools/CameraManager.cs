namespace Ordovan.GameLogic.Manager;

public sealed class CameraManager
{
    /// <summary>Of the inner city, while its scene is open.</summary>
    public Camera? MainCityCamera => SceneObject.FindTagged("MainCityCamera")?.Get<Camera>();

    public void Destroy() { }
}
