namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class CitySkinDataService
{
    public bool ContainsSkinId(int id) => InnerSkinData.Exists(skin => skin.nStyle == id);

    public void RegisterInnerSkinHandler(DelegateFunction<Record<InnerSkinData>, InnerSkinData> callback) =>
        Record.RegistCallback(callback);

    public void UnregisterInnerSkinHandler(DelegateFunction<Record<InnerSkinData>, InnerSkinData> callback) =>
        Record.UnRegistCallback(callback);
}
