using System.Numerics;
using Engine;
using Ordovan.GameLogic.Scene.World;

namespace Look;

/// <summary>Small pictures of single blocks of the map.</summary>
static class ReginScreenShot
{
    const int size = 64;

    /// <summary>Distance of the camera, which is more than the height of anything on the map.</summary>
    const float CameraDistance = 100;

    /// <summary>
    /// Draws a block of the map. The caller has to give the picture back when it is no longer needed.
    /// </summary>
    public static RenderTarget Bake(Regin region)
    {
        var map = region.map;
        var place = region.rectangle;
        var left = map.UIPosToWorldPos(new(place.X, place.Y, 0));
        var right = map.UIPosToWorldPos(new(place.X + place.Width, place.Y + place.Height, 0));
        var camera = new SceneObject("ReginScreenShotCamera").Add<Camera>();
        camera.Orthographic = true;
        camera.Size = Vector3.Distance(left, right) / 2;
        camera.Mask = map.mCamera.Mask;
        camera.Background = new(1, 1, 1);
        camera.Transform.Rotation = map.mCamera.Transform.Rotation;
        camera.Transform.Position =
            (left + right) / 2 - Vector3.Transform(Vector3.UnitZ, camera.Transform.Rotation) * CameraDistance;
        camera.Target = RenderTarget.Rent(size, size);
        camera.Render();
        EngineObject.DestroyNow(camera.Owner);
        return camera.Target;
    }
}
