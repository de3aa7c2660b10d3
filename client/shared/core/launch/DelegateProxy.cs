namespace Ordovan.Launch.Utils;

/// <summary>
/// Access to game services for code that doesn't know the game managers, such as the launcher, widgets and map tiles.
/// While a service isn't set, its call uses the engine directly or does nothing.
/// </summary>
public sealed partial class DelegateProxy : Singleton<DelegateProxy>
{
    Func<string, string>? mOnGetUIStringProxy;
    Func<int, string>? mOnGetResourceProxy;
    Func<string, Shader?>? mOnLoadShaderProxy;
    Func<string, VarStore?, object?>? mOnLoadAssetProxy;
    Action<string, AssetCallback?, VarStore?>? mOnAsyncLoadAssetProxy;
    Func<SceneObject?, Vector3, Quaternion, SceneObject?>? mOnInstantiateProxy;
    Func<string, VarStore?, Sprite[]>? mOnGetSpritesProxy;
    Action<string>? m_playSoundDelegate;
    Action<int>? setBillingLanguage;
    Func<bool>? mGetViewDistanceProxy;

    public void SetGetUIStringProxy(Func<string, string>? proxy) => mOnGetUIStringProxy = proxy;

    /// <summary>Sets the function that returns the path for a kind of picture.</summary>
    public void SetResourceHeadPath(Func<int, string>? proxy) => mOnGetResourceProxy = proxy;

    public void SetLoadShaderProxy(Func<string, Shader?>? proxy) => mOnLoadShaderProxy = proxy;

    public void SetLoadAssetProxy(Func<string, VarStore?, object?>? proxy) => mOnLoadAssetProxy = proxy;

    public void SetAsyncLoadAsset(Action<string, AssetCallback?, VarStore?>? proxy) => mOnAsyncLoadAssetProxy = proxy;

    public void SetInstanceProxy(Func<SceneObject?, Vector3, Quaternion, SceneObject?>? proxy) =>
        mOnInstantiateProxy = proxy;

    public void SetGetSpritesProxy(Func<string, VarStore?, Sprite[]>? proxy) => mOnGetSpritesProxy = proxy;

    /// <summary>Sets the function that plays a sound of the user interface.</summary>
    public void SetPlayUISound(Action<string>? proxy) => m_playSoundDelegate = proxy;

    public void SetBillingLanguageProxy(Action<int>? proxy) => setBillingLanguage = proxy;

    public void SetGetViewDistanceProxy(Func<bool>? proxy) => mGetViewDistanceProxy = proxy;

    /// <summary>Returns the text for a key, or an empty text while the service isn't set.</summary>
    public string OnGetUIString(string key) => mOnGetUIStringProxy?.Invoke(key) ?? "";

    public Shader? LoadShader(string assetPath) =>
        mOnLoadShaderProxy is null ? Assets.Shader(assetPath) : mOnLoadShaderProxy(assetPath);

    public object? OnLoadAsset(string assetPath, VarStore? args = null) =>
        mOnLoadAssetProxy is null ? Assets.Load(assetPath) : mOnLoadAssetProxy(assetPath, args);

    public void OnAsyncLoadAsset(string fileName, AssetCallback? callback, VarStore? args = null)
    {
        if (mOnAsyncLoadAssetProxy is null)
            callback?.Invoke(Assets.Load(fileName), fileName, args);
        else
            mOnAsyncLoadAssetProxy(fileName, callback, args);
    }

    public Sprite[] OnGetSpritesAsset(string filePath, VarStore? args = null) =>
        mOnGetSpritesProxy?.Invoke(filePath, args) ?? Assets.Sprites(filePath);

    public void PlayUISound(string soundId) => m_playSoundDelegate?.Invoke(soundId);

    public void SetBillingLanguage(int language) => setBillingLanguage?.Invoke(language);

    /// <summary>Returns whether the player has chosen to see more of the map at once.</summary>
    public bool GetViewDistance() => mGetViewDistanceProxy?.Invoke() ?? false;
}
