namespace Ordovan.GameLogic.Manager;

// Members that nothing calls yet.
public sealed partial class CameraManager
{
    public Camera? UICamera => Helper.GUI?.uiCamera;

    /// <summary>Stops shaking the camera, which stays where it is.</summary>
    public void StopFightShakeCamera() => API.UpdateFrame.StopRoutine?.Invoke(coroutine);

    /// <summary>Changes how much the battle camera shows, waits, and changes it back.</summary>
    /// <param name="zoomDist">How much more the camera shows. If negative, it shows less.</param>
    public void FightZoomInAndZoomOutCamera(float zoomInTime, float zoomWaitTime, float zoomOutTime, float zoomDist)
    {
        if (FightCamera is not { } camera)
            return;
        orginalOrthographicSize = camera.Size;
        API.UpdateFrame.StartRoutine?.Invoke(
            ZoomInAndZoomOutCamera(camera, zoomInTime, zoomWaitTime, zoomOutTime, zoomDist)
        );
    }

    public IEnumerator<Wait?> ZoomInAndZoomOutCamera(
        Camera camera,
        float zoomInTime,
        float zoomWaitTime,
        float zoomOutTime,
        float zoomDist
    )
    {
        if (!camera.Alive)
            yield break;
        var startSize = camera.Size;
        var endSize = startSize + zoomDist;
        for (var t = 0f; t < zoomInTime; )
        {
            t += Time.Delta;
            camera.Size = float.Lerp(startSize, endSize, Math.Min(1, t / zoomInTime));
            yield return null;
            if (!camera.Alive)
                yield break;
        }
        for (var t = 0f; t < zoomWaitTime; t += Time.Delta)
            yield return null;
        for (var t = 0f; t < zoomOutTime && camera.Alive; )
        {
            t += Time.Delta;
            camera.Size = float.Lerp(endSize, orginalOrthographicSize, Math.Min(1, t / zoomOutTime));
            yield return null;
        }
    }

    float orginalOrthographicSize;
}
