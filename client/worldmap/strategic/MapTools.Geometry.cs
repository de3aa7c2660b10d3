namespace Ordovan.GameLogic.Tools;

// The positions of pieces and places. The windows show the map turned by 45 degrees, with its upper left corner at the
// top.
public sealed partial class MapTools
{
    /// <summary>The sine of 45 degrees.</summary>
    public const float Sin45 = 0.7071f;

    /// <summary>The side of a small piece of the map, in tiles.</summary>
    public const int SmallPieceSide = 256;

    /// <summary>The side of a large piece of the map, in tiles.</summary>
    public const int LargePieceSide = 1024;

    /// <summary>The square root of 2.</summary>
    internal const float Diagonal = 1.4142f;

    /// <summary>The size of the window for which pieces are kept. It is a little larger than the screen.</summary>
    public IntVector2 Window { get; } = new(1480, 1020);

    /// <summary>The size of the window that must stay filled while the player drags the map.</summary>
    public IntVector2 FilledWindow { get; } = new(1280, 630);

    /// <summary>The size of the small map's window.</summary>
    public IntVector2 SmallMapWindow { get; } = new(290, 134);

    /// <summary>The size of the window in which players choose a province.</summary>
    public IntVector2 ProvinceChoiceWindow { get; } = new(1280, 720);

    /// <summary>The size of the turned map from corner to corner. The player can drag every corner into view.</summary>
    public IntVector2 TurnedSize { get; } = new((int)(AreaGrid.MapSize * Diagonal), (int)(AreaGrid.MapSize * Diagonal));

    /// <summary>Returns a window of the usual proportions, enlarged for a wider or taller screen.</summary>
    public static IntVector2 EnlargeForScreen(IntVector2 window)
    {
        var width = (int)Math.Ceiling(GuiSystem.ORIGIN_UI_HEIGHT * (float)Screen.Width / Math.Max(1, Screen.Height));
        var height = (int)Math.Ceiling(GuiSystem.ORIGIN_UI_WIDTH * (float)Screen.Height / Math.Max(1, Screen.Width));
        return new(
            window.x + Math.Max(0, width - (int)GuiSystem.ORIGIN_UI_WIDTH),
            window.y + Math.Max(0, height - (int)GuiSystem.ORIGIN_UI_HEIGHT)
        );
    }

    /// <summary>Returns the numbers of the small pieces that the window shows.</summary>
    public List<int> GetSmallPieces(IntVector2 center) =>
        GetPieces(center, EnlargeForScreen(Window), Scale, SmallPieceSide);

    /// <summary>Returns the numbers of the large pieces that the window shows.</summary>
    public List<int> GetLargePieces(IntVector2 center, float scale) =>
        GetPieces(center, EnlargeForScreen(Window), scale, LargePieceSide);

    /// <summary>Returns the numbers of all large pieces of the world.</summary>
    public static List<int> GetAllLargePieces() =>
        [.. Enumerable.Range(1, AreaGrid.MapSize / LargePieceSide * (AreaGrid.MapSize / LargePieceSide))];

    /// <summary>Returns the numbers of the pieces that the small map on the main screen shows.</summary>
    public List<int> GetSmallMapPieces(IntVector2 center) =>
        GetPieces(center, SmallMapWindow, scale: 1, SmallPieceSide);

    /// <summary>
    /// Returns the numbers of the pieces that the window shows. The map is turned by 45 degrees in it.
    /// </summary>
    public List<int> GetPieces(IntVector2 center, IntVector2 window, float scale, int side)
    {
        var columns = AreaGrid.MapSize / side;
        var numbers = new List<int>();
        // The size of the window in tiles along its own edges, and how far it reaches along the axes of the map.
        float width = window.x / (Diagonal * scale);
        float height = window.y / (Diagonal * scale);
        float radius = (width + height) / 2;
        for (var row = First(center.y); row <= Last(center.y); row++)
        for (var column = First(center.x); column <= Last(center.x); column++)
        {
            int x = column * side - center.x;
            int y = row * side - center.y;
            if (Math.Abs(x - y) < width + side && Math.Abs(x + y + side) < height + side)
                numbers.Add(row * columns + column + 1);
        }
        return numbers;

        int First(int middle) => Math.Max(0, (int)((middle - radius) / side));
        int Last(int middle) => Math.Min(columns - 1, (int)((middle + radius) / side));
    }

    /// <summary>Returns the tile in the middle of the window after the player has dragged the map.</summary>
    /// <param name="mapCenter">The tile at the origin of the dragged map.</param>
    /// <param name="position">The position of the dragged map in the window.</param>
    public IntVector2 GetMiddleTile(IntVector2 mapCenter, Vector2 position) =>
        new(
            (int)(mapCenter.x - (position.X - position.Y) * Sin45 / Scale),
            (int)(mapCenter.y + (position.X + position.Y) * Sin45 / Scale)
        );

    /// <summary>
    /// Limits the offset of a dragged map and sets the bounds for dragging, so that the map still fills the window. A
    /// map that is too small for this stays in the middle.
    /// </summary>
    /// <param name="turned">The offset in the coordinates of the turned window.</param>
    /// <param name="limit">The size of the window that the map must fill.</param>
    /// <param name="mapCenter">The tile at the origin of the dragged map.</param>
    /// <param name="drag">Receives the bounds. Null for a map that can't be dragged.</param>
    public void LimitOffset(
        ref Vector2 offset,
        out Vector2 turned,
        IntVector2 limit,
        IntVector2 mapCenter,
        float scale,
        DragableMap? drag
    )
    {
        float x = mapCenter.x * Sin45;
        float y = mapCenter.y * Sin45;
        float half = TurnedSize.x * 0.5f;
        turned = new((offset.X + offset.Y) * Sin45, (offset.Y - offset.X) * Sin45);
        float maxX = (x + half - y) * scale - limit.x * 0.5f;
        float minX = limit.x * 0.5f - (y + half - x) * scale;
        var minY = limit.y * 0.5f - (y + x) * scale;
        var maxY = minY + TurnedSize.y * scale - limit.y;
        // A map smaller than its window stays in the middle.
        if (maxX < minX)
        {
            maxX = (maxX + minX) / 2;
            minX = maxX;
        }
        if (maxY < minY)
        {
            maxY = (maxY + minY) / 2;
            minY = maxY;
        }
        if (drag is not null)
        {
            drag.maxX = maxX;
            drag.minX = minX;
            drag.maxY = maxY;
            drag.minY = minY;
        }
        turned = new(Math.Max(Math.Min(turned.X, maxX), minX), Math.Max(Math.Min(turned.Y, maxY), minY));
        offset = new((turned.X - turned.Y) / Diagonal, (turned.X + turned.Y) / Diagonal);
    }

    /// <summary>
    /// Limits the offset of the small map when it is dragged, and sets the bounds for dragging. The upper and lower
    /// corners of the small map can move to the middle of its window.
    /// </summary>
    public void LimitSmallMapOffset(
        ref Vector2 offset,
        out Vector2 turned,
        IntVector2 limit,
        IntVector2 mapCenter,
        float scale,
        DragableMap? drag
    ) => LimitOffset(ref offset, out turned, limit with { y = 0 }, mapCenter, scale, drag);

    // ---------- pieces of the last view

    /// <summary>The numbers of the pieces that are shown.</summary>
    public List<int> ShownPieces { get; set; } = [];

    /// <summary>Returns those of the pieces that aren't shown yet.</summary>
    public List<int> GetNewPieces(List<int> numbers) => OnlyInFirst(numbers, ShownPieces);

    /// <summary>Returns the shown pieces that aren't among the given ones, and so can be removed.</summary>
    public List<int> GetPiecesOutOfView(List<int> numbers) => OnlyInFirst(ShownPieces, numbers);

    /// <summary>Returns the numbers that are only in the first list, or none if a list is missing.</summary>
    public static List<int> OnlyInFirst(List<int>? first, List<int>? second) =>
        first is null || second is null ? [] : first.FindAll(number => !second.Contains(number));
}
