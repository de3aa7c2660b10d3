/*
 * Returns item icons to the shared pool, or builds new ones from their layout without taking any
 * from the pool. The two loading methods differ only in the data they set; both go through
 * LoadPropItem, which finishes in a callback when the layout has arrived.
 */
namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class CommonUIHelper
{
    public bool PushPropItem(PropItemBase? propItem)
    {
        if (propItem is null || PropItemPool is not { } pool)
            return false;
        pool.PushItem(propItem.Owner);
        return true;
    }

    public bool PushPropItem(SceneObject? propItemGo)
    {
        // The component may sit on the object itself or below it, even on an inactive child.
        if (
            propItemGo is null
            || (propItemGo.Get<PropItemBase>() ?? propItemGo.GetBelow<PropItemBase>(inactiveToo: true)) is not { } item
        )
            return false;
        item.Destroy();
        return PushPropItem(item);
    }

    /// <summary>Creates a new icon as soon as its layout is loaded.</summary>
    public bool DynamicLoadPropItem(
        SceneObject? parent,
        string strID,
        int num,
        Action? click,
        OnWidgetLoadedAll? loaded
    ) => LoadPropItem(parent, click, loaded, item => item.SetData(strID, num));

    public bool DynamicLoadPropItem(SceneObject? parent, General gen, Action? click, OnWidgetLoadedAll? loaded) =>
        LoadPropItem(parent, click, loaded, item => item.SetData(gen, bshowLv: true));

    static bool LoadPropItem(SceneObject? parent, Action? click, OnWidgetLoadedAll? loaded, Action<PropItemBase> fill)
    {
        if (parent is null)
            return false;
        Helper.Asset.LoadAssetAsync(ResourceDefine.PropItemPath, (asset, _, _) =>
        {
            // The parent may be gone when the layout arrives. Then no icon is made and the loaded
            // callback never runs, although the caller got true.
            if (asset is not SceneObject template || !parent.Alive)
                return;
            var icon = EngineObject.Copy(template);
            PutInto(parent.Transform, icon);
            // Activate before filling, because the icon's start-up code would otherwise overwrite
            // the data.
            icon.SetActive(true);
            var item = icon.Get<PropItemBase>() ?? icon.Add<PropItemBase>();
            item.Init(click);
            fill(item);
            loaded?.Invoke(icon);
        });
        return true;
    }
}
