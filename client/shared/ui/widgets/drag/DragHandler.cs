namespace VexaEngine.UI.Extends;

/// <summary>A component that makes its object draggable, with the behaviour that its logic defines.</summary>
public class DragHandler : CanvasPart, IDragBegin, IDrag, IDragEnd
{
    protected DragBaseLogic? baseLogic;

    /// <summary>Not in use: whether the player is dragging the object.</summary>
    protected bool isDragging;

    public DragBaseLogic? Logic
    {
        get => baseLogic;
        set => baseLogic = value;
    }

    public virtual void OnBeginDrag(PointerData e)
    {
        if (!IsLeftTouch(e) || Canvas is not { } canvas)
            return;
        if (Logic is null)
        {
            LogHelper.LogWarning("DragHandler::OnBeginDrag DragLogic is null.");
            return;
        }
        isDragging = true;
        Logic.OnBeginDrag(canvas.Transform, Owner);
    }

    public virtual void OnDrag(PointerData e)
    {
        if (!IsLeftTouch(e) || Logic is null)
            return;
        isDragging = true;
        Logic.OnDraging(Box, e);
    }

    public virtual void OnEndDrag(PointerData e)
    {
        if (!IsLeftTouch(e))
            return;
        if (Logic is null)
        {
            LogHelper.LogWarning("DragHandler::OnEndDrag DragLogic is null.");
            return;
        }
        Logic.End(e.Under?.Get<DropHandler>());
        isDragging = false;
    }

    /// <summary>
    /// Returns whether the event comes from the first finger or the primary button, because others can't drag.
    /// </summary>
    internal static bool IsLeftTouch(PointerData e) => e is { Button: PointerButton.Primary, Id: 0 };
}
