namespace Ordovan.GameLogic.Service;

/// <summary>Not in use. The looks that the player owns for the inside of their cities.</summary>
public sealed class CitySkinDataService : RecordService<InnerSkinRecord, InnerSkinData>
{
    public List<InnerSkinData> InnerSkinData => Rows;

    public bool ContainsSkinId(int id) => InnerSkinData.Exists(skin => skin.nStyle == id);

    public void RegisterInnerSkinHandler(DelegateFunction<Record<InnerSkinData>, InnerSkinData> callback) =>
        Record.RegistCallback(callback);

    public void UnregisterInnerSkinHandler(DelegateFunction<Record<InnerSkinData>, InnerSkinData> callback) =>
        Record.UnRegistCallback(callback);
}
