namespace VexaEngine.UI.Extends;

/// <summary>
/// Empty slots in the free space of a grid. They are copies of the list's child "Place". Lists that scroll have none.
/// Neither have empty lists, which show a note instead.
/// </summary>
public sealed class EmptyPlaces : Component
{
    readonly List<CanvasRect> slots = [];
    LoopVerticalScrollRect? list;
    GridGroup? grid;
    SceneObject? slotTemplate;

    /// <summary>The number of entries when the slots were last positioned.</summary>
    int entryCount = -1;

    /// <summary>The size of the list when the slots were last positioned.</summary>
    Vector2 listSize;

    protected override void WhenStarted()
    {
        list = Owner.Get<LoopVerticalScrollRect>();
        grid = list?.Content?.Owner.Get<GridGroup>();
        slotTemplate = Transform.Find("Place")?.Owner;
    }

    protected override void WhenLate()
    {
        if (list is null || grid is null || slotTemplate is null)
            return;
        if (entryCount == list.totalCount && listSize == list.Box.Size)
            return;
        entryCount = list.totalCount;
        listSize = list.Box.Size;
        var step = grid.Cell + grid.Spacing;
        var columns = grid.CellsPerLine;
        var lines = (int)((listSize.Y - grid.Top + grid.Spacing.Y) / step.Y);
        var capacity = columns * lines;
        var slotCount = entryCount == 0 || entryCount > capacity ? 0 : capacity;
        while (slots.Count < slotCount)
            slots.Add((CanvasRect)Copy(slotTemplate, Transform).Transform);
        for (var i = 0; i < slots.Count; i++)
        {
            slots[i].Owner.SetActive(i >= entryCount && i < slotCount);
            slots[i].IndexInParent = 0;
            slots[i].AnchoredPosition = new(grid.Left + i % columns * step.X, -grid.Top - i / columns * step.Y);
        }
    }
}
