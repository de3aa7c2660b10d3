namespace Ordovan.Core.InvertToLaunchDelegate;

/// <summary>The connection between <see cref="DelegateProxy"/> and the services of the game.</summary>
public sealed class InvertToLaunchDelegate : Singleton<InvertToLaunchDelegate>
{
    /// <summary>Makes the launcher use the services of the game.</summary>
    public void SetDelegate()
    {
        var proxy = DelegateProxy.Instance;
        proxy.SetGetUIStringProxy(API.Text.GetUIString);
        proxy.SetResourceHeadPath(GetAtlasResourceHead);
        proxy.SetLoadAssetProxy(Helper.Asset.LoadAsset);
        proxy.SetLoadShaderProxy(Helper.Asset.LoadShader);
        proxy.SetAsyncLoadAsset(Helper.Asset.LoadAssetAsync);
        proxy.SetInstanceProxy(Helper.Asset.Instantiate);
        proxy.SetGetSpritesProxy(Helper.Asset.LoadAllSpriteAsset);
        proxy.SetPlayUISound(API.Sound.PlayUIAudio);
        proxy.SetBillingLanguageProxy(Helper.Sdk.Abroad.SetBillingLanguage);
        proxy.SetGetViewDistanceProxy(API.Setting.GetViewDistance);
    }

    /// <summary>
    /// Returns the path for a kind of picture: 1 for the atlases of the user interface, 2 for those of fonts, 3 for the
    /// portraits of heroes. Empty for other kinds.
    /// </summary>
    public string GetAtlasResourceHead(int headType) =>
        headType switch
        {
            1 => ResourceDefine.UI_ATLAS_PATH,
            2 => ResourceDefine.FONT_ATLAS_PATH,
            3 => ResourceDefine.HeroPhotoPath,
            _ => "",
        };
}
