namespace VexaEngine.UI.Extends;

/// <summary>Not in use: an image that reports the pointer's position while it is dragged.</summary>
public sealed class DragImage : CImage, IDrag, IDragEnd
{
    public delegate void OnDragOverHandler(Vector2 pos);

    /// <summary>Called with the position in screen pixels.</summary>
    public OnDragOverHandler? SetOnDragOverHandler { get; set; }

    public void OnDrag(PointerData e) => SetOnDragOverHandler?.Invoke(e.Position);

    public void OnEndDrag(PointerData e) { }
}
