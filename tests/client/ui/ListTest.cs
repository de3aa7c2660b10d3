/*
 * Builds a vertical list with a cell pool on a fresh canvas, which derived tests fill through Show
 * and read back through the Shown property. The constructor prepares everything except the layout
 * and the data, so a test calls Show before it refills the list.
 */
using Engine;
using VexaEngine.UI.Extends;

/// <summary>Base class of tests of lists that reuse their cells. The window is 300 high, and a cell 100.</summary>
public abstract class ListTest : UiTest
{
    protected const int Window = 300;
    protected const int CellSize = 100;

    public sealed class Cell : ScrollCellBase
    {
        /// <summary>
        /// Static, so it outlives a test; the constructor sets it back to zero.
        /// </summary>
        public static int Made;
        Label text = null!;

        public override void Init()
        {
            Made++;
            text = Owner.Get<Label>()!;
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            text.Text = value!.ToString()!;
        }

        public string Shown => text.Text;
    }

    protected readonly LoopVerticalScrollRect list;
    protected readonly CanvasRect content;

    protected ListTest()
    {
        Cell.Made = 0;
        var window = Box("List", NewCanvas().Transform, Window, Window);
        window.Owner.Add<CImage>();
        list = window.Owner.Add<LoopVerticalScrollRect>();
        list.Horizontal = false;
        list.Vertical = true;
        content = Box("Content", window, 0, 0);
        // The content hangs from the upper edge of the window. Its anchored Y is therefore 0 at
        // the top and grows as the list scrolls down.
        content.AnchorMin = new(0, 1);
        content.AnchorMax = new(1, 1);
        content.Pivot = new(0.5f, 1);
        content.Owner.Add<FitSize>().Height = true;
        list.Content = content;

        // The pool creates its first cells when it becomes active, so it needs its template before.
        var pools = Box("Pools", window, 1, 1);
        pools.Owner.SetActive(false);
        var template = Box("Template", pools, Window, CellSize);
        template.Owner.Add<Label>();
        template.Owner.SetActive(false);
        list.PrefabPool = pools.Owner.Add<ScrollRectPool>();
        list.PrefabPool.PoolName = "Cell";
        list.PrefabPool.poolObjectPrefab = template.Owner;
        pools.Owner.SetActive(true);
        list.SetCellClass<Cell>();
    }

    protected void Show(int rows, int columns = 1)
    {
        // Adds a layout component on each call, so a test calls this once.
        if (columns == 1)
            content.Owner.Add<LineGroup>().Column = true;
        else
        {
            var grid = content.Owner.Add<GridGroup>();
            grid.Limit = GridLimit.Columns;
            grid.Count = columns;
            grid.Cell = new(CellSize, CellSize);
        }
        list.SetObjectsToFill(Enumerable.Range(0, rows).Select(i => "row " + i).ToList());
    }

    /// <summary>
    /// Drops the "row " in front, so three cells read "0 1 2".
    /// </summary>
    protected string Shown => string.Join(" ", list.GetAllScrollBase<Cell>().Select(c => c.Shown["row ".Length..]));
}
