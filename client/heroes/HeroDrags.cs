namespace Ordovan.GameLogic.UI;

/// <summary>A hero who is pulled out of the strip of heroes. The place that he is dropped on decides what becomes of him.</summary>
public sealed class ScrollDragCardLogic : ScrollDragBaseLogic
{
    protected override bool IsBeginDrag(SceneObject dragObj) => data is General;

    protected override void DragBeginInit(SceneObject cloneObj) => FormationLoopScrollItem.Show(cloneObj, data as General);

    public override void OnDrop(DropHandler dropHandler)
    {
        if (dropHandler.Logic is not GeneralCardDragLogic place || pulled is not General dragged) return;
        // He may have changed since the strip was filled.
        if (API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(dragged.strUID) is { } hero) place.Take(dropHandler, hero);
    }

    public override void OnEndDrag(DropHandler? dropHandler)
    {
        base.OnEndDrag(dropHandler);
        Return(scrollRectPool, cloneObj);
        cloneObj = null;
    }

    internal static void Return(ScrollRectPool? pool, SceneObject? copy) => pool?.ReturnObjectToPool(copy?.Get<PoolObject>());
}

/// <summary>A place for a hero: he can be dropped on it, and pulled away again to another place or back to the strip.</summary>
public sealed class GeneralCardDragLogic : ScrollDragBaseLogic
{
    public const int DROP_GENERAL = 1101, DROP_SCROLLL = 1102;

    public GeneralCardDragLogic(ScrollRectPool? pool, CHorizontalCardLayoutGroup group) => (scrollRectPool, this.group) = (pool, group);

    /// <summary>Who stands here.</summary>
    public General? general { get; set; }
    public bool bCanDrag { get; set; } = true;

    /// <summary>Somebody else was dropped here. Whether he may stay is not for this place to say.</summary>
    public void Take(DropHandler target, General hero)
    {
        if (bCanDrag) DispatchEvent(new BubbleEvent(DROP_GENERAL, VarStores.Of(target, hero)));
    }

    protected override bool IsBeginDrag(SceneObject dragObj) => general is not null && bCanDrag;

    protected override void DragBeginInit(SceneObject cloneObj)
    {
        // Somebody else may stand here by the time he is dropped.
        pulled = general;
        FormationLoopScrollItem.Show(cloneObj, general);
    }

    public override void OnDrop(DropHandler dropHandler)
    {
        if (pulled is not General hero) return;
        if (dropHandler is ScrollBackDrop) DispatchEvent(new BubbleEvent(DROP_SCROLLL, VarStores.Of(hero.nArmyIndex, hero)));
        else Take(dropHandler, hero);
    }

    public override void OnEndDrag(DropHandler? dropHandler)
    {
        base.OnEndDrag(dropHandler);
        ScrollDragCardLogic.Return(scrollRectPool, cloneObj);
        cloneObj = null;
    }
}
