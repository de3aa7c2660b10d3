namespace Ordovan.GameLogic.UI;

/// <summary>
/// The logic for dragging a hero out of the strip. The place where the player drops the hero decides what happens.
/// </summary>
public sealed class ScrollDragCardLogic : ScrollDragBaseLogic
{
    protected override bool IsBeginDrag(SceneObject dragObj) => data is General;

    protected override void DragBeginInit(SceneObject cloneObj) =>
        FormationLoopScrollItem.Show(cloneObj, data as General);

    public override void OnDrop(DropHandler dropHandler)
    {
        if (dropHandler.Logic is not GeneralCardDragLogic slot || draggedData is not General dragged)
            return;
        // Use the current data, because the hero may have changed since the strip was filled.
        if (GeneralInfoService.FindByUID(dragged.strUID) is { } hero)
            slot.Take(dropHandler, hero);
    }

    public override void OnEndDrag(DropHandler? dropHandler)
    {
        base.OnEndDrag(dropHandler);
        Return(scrollRectPool, cloneObj);
        cloneObj = null;
    }

    internal static void Return(ScrollRectPool? pool, SceneObject? copy) =>
        pool?.ReturnObjectToPool(copy?.Get<PoolObject>());
}

/// <summary>
/// A slot for a hero. Heroes can be dropped there, and dragged from there to another slot or back to the strip.
/// </summary>
public sealed class GeneralCardDragLogic : ScrollDragBaseLogic
{
    /// <summary>
    /// Raised when a hero is dropped on a slot. Values: the slot's <see cref="DropHandler"/> and the hero.
    /// </summary>
    public const int DROP_GENERAL = 1101;

    /// <summary>
    /// Raised when a hero is dragged from the slot back to the strip. Values: the hero's army index and the hero.
    /// </summary>
    public const int DROP_SCROLLL = 1102;

    /// <summary>
    /// Raised when the player begins to drag the hero although <see cref="bCanDrag"/> is false. The drag continues if a
    /// handler sets it to true.
    /// </summary>
    public const int LOCKED_DRAG = 1103;

    public GeneralCardDragLogic(ScrollRectPool? pool, CHorizontalCardLayoutGroup group)
    {
        scrollRectPool = pool;
        this.group = group;
    }

    /// <summary>The hero in this slot; null when it is empty.</summary>
    public General? general { get; set; }

    public bool bCanDrag { get; set; } = true;

    /// <summary>
    /// Reports that a hero was dropped on this slot. The owner of the slot decides whether the hero can stay.
    /// </summary>
    public void Take(DropHandler target, General hero)
    {
        if (bCanDrag)
            Raise(DROP_GENERAL, target, hero);
    }

    protected override bool IsBeginDrag(SceneObject dragObj)
    {
        if (general is not null && !bCanDrag)
            Raise(LOCKED_DRAG);
        return general is not null && bCanDrag;
    }

    protected override void DragBeginInit(SceneObject cloneObj)
    {
        // Remember the hero, because another one may be in this slot by the time of the drop.
        draggedData = general;
        FormationLoopScrollItem.Show(cloneObj, general);
    }

    public override void OnDrop(DropHandler dropHandler)
    {
        if (draggedData is not General hero)
            return;
        if (dropHandler is ScrollBackDrop)
            Raise(DROP_SCROLLL, hero.nArmyIndex, hero);
        else
            Take(dropHandler, hero);
    }

    public override void OnEndDrag(DropHandler? dropHandler)
    {
        base.OnEndDrag(dropHandler);
        ScrollDragCardLogic.Return(scrollRectPool, cloneObj);
        cloneObj = null;
    }
}
