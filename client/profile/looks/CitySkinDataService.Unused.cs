namespace Ordovan.GameLogic.Service;

/// <summary>The looks that the player owns for the inside of their cities. Nothing reads this list yet.</summary>
public sealed class CitySkinDataService : RecordService<InnerSkinRecord, InnerSkinData>
{
    public List<InnerSkinData> InnerSkinData => Rows;

    public bool ContainsSkinId(int id) => InnerSkinData.Exists(skin => skin.nStyle == id);

    public void RegisterInnerSkinHandler(DelegateFunction<Record<InnerSkinData>, InnerSkinData> callback) =>
        Record.RegistCallback(callback);

    public void UnregisterInnerSkinHandler(DelegateFunction<Record<InnerSkinData>, InnerSkinData> callback) =>
        Record.UnRegistCallback(callback);
}
