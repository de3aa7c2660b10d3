namespace Ordovan.GameLogic.Manager;

/// <summary>The cameras of the scenes, which are found by their tags. The battle camera is also moved here.</summary>
public sealed partial class CameraManager
{
    const float MaxShakeSeconds = 2;

    Camera? mMainCamera;
    Camera? mMainCityCamemra;
    Camera? mFightCamera;
    Routine? coroutine;
    Vector3 orginalPos;

    /// <summary>The camera of the world map, or null while the world map is closed.</summary>
    public Camera? MainCamera => Find(ref mMainCamera, "MainCamera");

    /// <summary>The camera of the city, or null while the city is closed.</summary>
    public Camera? MainCityCamera => Find(ref mMainCityCamemra, "MainCityCamera");

    /// <summary>The camera of the battle, or null outside of battles.</summary>
    public Camera? FightCamera => Find(ref mFightCamera, "FightCamera");

    /// <summary>The camera of the scene that is open, or null if it has none.</summary>
    public Camera? CurSceneCamera =>
        API.Scene.CurSceneType switch
        {
            SceneType.MainScene => MainCamera,
            SceneType.FightScene => FightCamera,
            SceneType.MainCityScene => MainCityCamera,
            _ => null,
        };

    /// <summary>Shakes the battle camera in circles that get smaller.</summary>
    /// <param name="rate">The total angle of the circles, in radians.</param>
    public void StartFightShakeCamera(float shakeStrength, float rate, float shakeTime)
    {
        if (FightCamera is not { } camera)
            return;
        orginalPos = camera.Transform.Position;
        coroutine = API.UpdateFrame.StartRoutine?.Invoke(ShakeCamera(camera, shakeStrength, rate, shakeTime));
    }

    /// <summary>Shakes a camera in circles that get smaller.</summary>
    /// <param name="rate">The total angle of the circles, in radians.</param>
    public IEnumerator<Wait?> ShakeCamera(Camera camera, float shakeStrength, float rate, float shakeTime)
    {
        shakeTime = Math.Min(shakeTime, MaxShakeSeconds);
        var end = Time.Now + shakeTime;
        var progress = 0f;
        while (Time.Now < end && camera.Alive)
        {
            progress += Time.Delta / shakeTime;
            var direction = new Vector3(MathF.Sin(rate * progress), MathF.Cos(rate * progress), 0);
            camera.Transform.Position = orginalPos + direction * shakeStrength * (1 - Math.Clamp(progress, 0, 1));
            yield return null;
        }
    }

    /// <summary>Forgets the cameras of the world map and the city. They are searched again when needed.</summary>
    public void Destroy() => mMainCamera = mMainCityCamemra = null;

    /// <summary>Returns a camera, and searches for it again after a scene change, which destroys it.</summary>
    static Camera? Find(ref Camera? camera, string tag)
    {
        if (camera is not { Alive: true })
            camera = SceneObject.FindTagged(tag)?.Get<Camera>();
        return camera;
    }
}
