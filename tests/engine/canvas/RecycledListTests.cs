/*
 * Checks a scroll view that shows 10,000 rows by moving a few cells from one end of the content to
 * the other. UpdateItems compares the edges of view and content, and calls Add or Remove, which
 * exchange cells with a pool and shift the content whenever its start changes. The test drags the
 * list a long way and checks after every frame that the rows followed the finger exactly.
 */
using System.Numerics;
using Engine;
using Xunit;

/// <summary>
/// Tests of a scroll view that shows a list of any length with only a few cells, as games build it.
/// </summary>
public class RecycledListTests : CanvasTest
{
    const float CellHeight = 50;
    /// <summary>
    /// This must exceed CellHeight by more than the 1 unit of tolerance in UpdateItems. At an
    /// overhang of 61 a cell goes and 11 remain, which is too much to add it again; with less room,
    /// a cell could be added and removed in turns.
    /// </summary>
    const float MaxOverhang = 60;

    sealed class Recycled : ScrollView
    {
        readonly Queue<CanvasRect> pool = [];
        public int Total;
        /// <summary>
        /// First is the row of the top cell and Last is one past the row of the bottom cell, so
        /// both are equal when no cell is shown.
        /// </summary>
        public int First;
        public int Last;
        public int CreatedCells;

        protected override int LiveCells => Last - First;

        protected override bool UpdateItems(Bounds view, Bounds content)
        {
            var viewBottom = view.Center.Y - view.Half.Y;
            var viewTop = view.Center.Y + view.Half.Y;
            var contentBottom = content.Center.Y - content.Half.Y;
            var contentTop = content.Center.Y + content.Half.Y;
            var changed = false;
            // One call adds or removes at most one cell at each end. Both ends are judged by the
            // bounds passed in, but by the current First and Last, so the second branch cannot
            // remove a cell that the first has just taken.
            if (viewBottom < contentBottom + 1 && Last < Total)
                changed = Add(Last++, atStart: false);
            else if (viewBottom > contentBottom + MaxOverhang && Last > First)
                changed = Remove(Content!.Count - 1, ref Last, step: -1);
            if (viewTop > contentTop - 1 && First > 0)
                changed = Add(--First, atStart: true);
            else if (viewTop < contentTop - MaxOverhang && First < Last)
                changed = Remove(child: 0, ref First, step: 1);
            return changed;
        }

        bool Add(int number, bool atStart)
        {
            if (!pool.TryDequeue(out var cell))
            {
                cell = Box("cell", Content!, 400, CellHeight);
                cell.Owner.Add<LayoutSize>().Preferred = new(400, CellHeight);
                Paint(cell, new(1, 1, 1));
                CreatedCells++;
            }
            cell.Owner.SetActive(true);
            cell.SetParent(Content, keepWorld: false);
            cell.IndexInParent = atStart ? 0 : Content!.Count;
            cell.Owner.Tag = Tags[number];
            // The content hangs from its top edge, so a cell put in front pushes the others down
            // by its height. Moving the content up by as much keeps them in place.
            if (atStart)
                Shift(new(0, CellHeight));
            return true;
        }

        /// <summary>
        /// The caller passes the counter of the end that shrinks. A positive step means the start
        /// of the list, where the content must move down to make up for the lost cell.
        /// </summary>
        bool Remove(int child, ref int end, int step)
        {
            var cell = (CanvasRect)Content![child];
            cell.Owner.SetActive(false);
            cell.SetParent(Transform.Find("Pools"), keepWorld: false);
            pool.Enqueue(cell);
            end += step;
            if (step > 0)
                Shift(new(0, -CellHeight));
            return true;
        }
    }

    static readonly string[] Tags = [.. Enumerable.Range(0, 10_000).Select(i => $"{i}")];

    [Fact]
    public void Ten_thousand_rows_need_a_dozen_cells_and_never_jump()
    {
        var window = Box("window", canvas.Transform, 400, 300);
        Paint(window, new(0, 0, 0));
        window.Owner.Add<ClipRect>();
        // Remove looks this object up by name below the window, so it must exist before the first
        // cell is taken away.
        Box("Pools", window).Owner.SetActive(false);
        var list = window.Owner.Add<Recycled>();
        list.Content = Box("Content", window, 400, 0);
        list.Total = 10_000;
        list.Horizontal = false;
        list.Content.AnchorMin = new(0.5f, 1);
        list.Content.AnchorMax = new(0.5f, 1);
        list.Content.Pivot = new(0.5f, 1);
        var group = list.Content.Owner.Add<LineGroup>();
        group.Column = true;
        group.SizeHeight = true;
        list.Content.Owner.Add<FitSize>().Height = true;
        for (var i = 0; i < 20; i++)
            GameLoop.Step(Frame);

        // The place where row 0 would be must move exactly with the finger, no matter which cells are reused.
        float RowZero() => list.Content.AnchoredPosition.Y + list.First * CellHeight;
        // Without inertia and edge resistance, the finger alone moves the content, so its position
        // can be predicted exactly.
        list.Inertia = false;
        list.Movement = ScrollView.MovementType.Unrestricted;
        var from = Hand.Middle(window.Owner);
        var start = RowZero();
        Input.Feed(new Touch(Finger: 0, from, Delta: default, TouchPhase.Began));
        GameLoop.Step(Frame);
        for (var distance = 10f; distance <= 3000; distance += 23)
        {
            Input.Feed(new Touch(Finger: 0, from + new Vector2(0, distance), Delta: default, TouchPhase.Moved));
            GameLoop.Step(Frame);
            // The first move, of 10, only starts the drag. At a distance of 33 the content has
            // moved 23. When a cell leaves the start, First * 50 grows by 50 and the position
            // drops by 50, so the sum stays the same.
            Assert.Equal(start + distance - 10, RowZero(), 0.01f);
        }
        // The last distance is 3000, so the content has moved 2990, or 59.8 rows. The window shows
        // 6 rows at a time, hence the few cells.
        Assert.InRange(list.First, 50, 62);
        Assert.InRange(list.CreatedCells, 7, 12);
        Assert.Equal(Tags[list.First], list.Content[0].Owner.Tag);
    }
}
