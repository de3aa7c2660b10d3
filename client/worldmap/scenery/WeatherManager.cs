/*
 * Loads the sunny effect on the first Start and hangs it on the main camera, so that it moves with
 * the view. Stop only hides the object, and a later Start shows it again without loading.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>The weather in front of the map's camera.</summary>
public sealed class WeatherManager
{
    /// <summary>The kinds of weather. Only the sunny one is in use.</summary>
    public enum WeatherType
    {
        Rain,
        Snow,
        Sunny,
    }

    public static string SunnyPath => ResourceDefine.WorldMap_Effect_Path + nameof(WeatherType.Sunny);

    readonly SceneObject? camera = Camera.Main?.Owner;
    SceneObject? gameObject;

    public void Start()
    {
        if (gameObject is { Alive: true })
            gameObject.SetActive(true);
        else
            Helper.Asset.LoadAssetAsync<SceneObject>(SunnyPath, OnLoadComplete);
    }

    public void Stop() => gameObject?.SetActive(false);

    public void Destroy()
    {
        EngineObject.Destroy(gameObject);
        gameObject = null;
    }

    void OnLoadComplete(object? oAsset, string strFileName, VarStore? varStore)
    {
        // Loading ends later, and the camera may be gone by then.
        if (oAsset is not SceneObject template || camera is not { Alive: true })
            return;
        gameObject = (SceneObject?)Helper.Asset.Instantiate(template);
        // Without keepWorld, the template's own offset counts relative to the camera.
        gameObject?.Transform.SetParent(camera.Transform, keepWorld: false);
    }
}
