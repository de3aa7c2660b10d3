namespace VexaEngine.UI.Extends;

/// <summary>
/// Empty slots in the free space of a grid. They are copies of the list's child "Place". Lists that scroll have none.
/// Neither have empty lists, which show a note instead.
/// </summary>
public sealed class EmptyPlaces : Component
{
    readonly List<CanvasRect> places = [];
    LoopVerticalScrollRect? list;
    GridGroup? grid;
    SceneObject? place;
    (int Things, Vector2 Room) shown = (-1, default);

    protected override void WhenStarted()
    {
        list = Owner.Get<LoopVerticalScrollRect>();
        grid = list?.Content?.Owner.Get<GridGroup>();
        place = Transform.Find("Place")?.Owner;
    }

    protected override void WhenLate()
    {
        if (list is null || grid is null || place is null || shown == (list.totalCount, list.Box.Size))
            return;
        shown = (list.totalCount, list.Box.Size);
        var step = grid.Cell + grid.Spacing;
        var columns = grid.Across;
        var lines = (int)((shown.Room.Y - grid.Top + grid.Spacing.Y) / step.Y);
        var room = shown.Things == 0 || shown.Things > columns * lines ? 0 : columns * lines;
        while (places.Count < room)
            places.Add((CanvasRect)Copy(place, Transform).Transform);
        for (var i = 0; i < places.Count; i++)
        {
            places[i].Owner.SetActive(i >= shown.Things && i < room);
            places[i].IndexInParent = 0;
            places[i].AnchoredPosition = new(grid.Left + i % columns * step.X, -grid.Top - i / columns * step.Y);
        }
    }
}
