/*
 * Keeps one shared table of ground materials: Get loads it on first use and has Init index its
 * array by layer, which GetItem then reads.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>The material for a kind of terrain.</summary>
public sealed record LayerMaterailSettingItem(
    LayerSetting.TypeEnum layer,
    Material? material,
    float heightmapBlend = 0
);

/// <summary>The material that each kind of terrain is drawn with.</summary>
public sealed class LayerMaterailSetting
{
    static LayerMaterailSetting? s_Ins;

    readonly Dictionary<LayerSetting.TypeEnum, LayerMaterailSettingItem> dic = [];

    static LayerMaterailSetting() => StaticState.OnReset(() => s_Ins = null);

    public LayerMaterailSettingItem[] data = [];

    public static LayerMaterailSetting? Get()
    {
        // A failed load leaves the field null, so the next call tries again.
        s_Ins ??= DelegateProxy.Instance.OnLoadAsset(TileMapResDefine.LayerMaterailSettingPath) as LayerMaterailSetting;
        s_Ins?.Init();
        return s_Ins;
    }

    public void Init()
    {
        // Once filled, the index ignores later changes to data. If a layer occurs twice, its last
        // item wins.
        if (dic.Count == 0)
            foreach (var item in data)
                dic[item.layer] = item;
    }

    /// <summary>
    /// Gives null for a layer without an item, such as ShallowSea, which MapAssets leaves out.
    /// </summary>
    public LayerMaterailSettingItem? GetItem(LayerSetting.TypeEnum layer) => dic.GetValueOrDefault(layer);
}
