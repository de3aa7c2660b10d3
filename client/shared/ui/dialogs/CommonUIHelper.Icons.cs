namespace Ordovan.GameLogic.UI;

public delegate void OnLoadPropItemCallBack(PropItemBase item);

// Functions that show hero cards and item icons from the shared pools.
public sealed partial class CommonUIHelper
{
    PrefabPools? mHeroItemPrefabPools;
    PrefabPools? mPropItemPrefabPools;

    /// <summary>
    /// The pool of hero cards. It is null until the pools are filled, when the player first enters the world map or a
    /// city.
    /// </summary>
    PrefabPools? HeroItemPool => mHeroItemPrefabPools ??= API.GlobalPool.PopPool("HeroItem");

    PrefabPools? PropItemPool => mPropItemPrefabPools ??= API.GlobalPool.PopPool("PropItem");

    /// <summary>
    /// Takes a hero card from the pool and puts it into the parent. Returns null if there is no pool yet.
    /// </summary>
    public HeroItem? PopHeroItem(Transform? transParent)
    {
        if (HeroItemPool?.PopItem() is not { } card)
            return null;
        var item = card.Get<HeroItem>() ?? card.Add<HeroItem>();
        if (transParent is not null)
        {
            PutInto(transParent, card);
            card.Transform.IndexInParent = 0;
        }
        item.Init();
        return item;
    }

    /// <summary>
    /// Releases the card's pictures and timers. Its object is not returned to the pool, but destroyed with its parent.
    /// </summary>
    public bool PushHeroItem(HeroItem? heroItem)
    {
        heroItem?.Destroy();
        return heroItem is not null;
    }

    /// <summary>
    /// Shows an icon from the pool immediately. If the parent already has an icon, that one gets the new content.
    /// </summary>
    /// <param name="objData">The content of the icon, as <see cref="PropItemBase"/> accepts it.</param>
    /// <returns>False without a parent, or if the pools aren't filled yet.</returns>
    public bool DynamicLoadPropItem(
        SceneObject? parent,
        object? objData,
        Action? click,
        OnLoadPropItemCallBack? onLoadedAction = null,
        int amount = 0,
        bool bShowFrame = true,
        bool bShowHeroLv = false
    )
    {
        if (parent is null || PropItemPool is not { } pool)
            return false;
        var item = parent.GetBelow<PropItemBase>(inactiveToo: true);
        if (item is null && pool.PopItem() is { } icon)
            item = icon.Get<PropItemBase>() ?? icon.Add<PropItemBase>();
        if (item is null)
            return true;
        PutInto(parent.Transform, item.Owner);
        // Activate the icon first: its start-up code would otherwise overwrite the data.
        item.Owner.SetActive(true);
        item.Init(click);
        item.SetData(objData, amount, bShowFrame, bShowHeroLv);
        onLoadedAction?.Invoke(item);
        return true;
    }

    static void PutInto(Transform parent, SceneObject child)
    {
        child.Transform.SetParent(parent, keepWorld: false);
        if (child.Transform is CanvasRect box)
            box.AnchoredPosition3 = Vector3.Zero;
        else
            child.Transform.LocalPosition = Vector3.Zero;
        child.Transform.LocalScale = Vector3.One;
    }
}
