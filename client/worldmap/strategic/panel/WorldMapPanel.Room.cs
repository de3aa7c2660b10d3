namespace Ordovan.GameLogic.UI;

// Decides which names on the map have room, and where.
public sealed partial class WorldMapPanel
{
    /// <summary>A name on the map.</summary>
    /// <param name="Place">The position of the text when nothing is in the way.</param>
    /// <param name="Sign">The name of a city's own icon, without the part that stands for the holder. Empty for places
    /// with the usual icon.</param>
    readonly record struct Label(
        SceneObject Object,
        CText Text,
        int Size,
        IntVector2 Tile,
        float Angle,
        Vector2 Place,
        string Sign
    );

    [Child("Head")]
    CImage mHead = null!;

    [Child("Foot")]
    CImage mFoot = null!;

    readonly Dictionary<(bool City, int Id), Label> labels = [];

    /// <summary>
    /// Hides each name that would overlap another one or a button, until the player zooms in. Larger places have
    /// priority, and cities that somebody holds over free ones. A name below the flag or the player's castle is moved
    /// aside instead, because it is the one that the player is looking for.
    /// </summary>
    void HideOverlappingNames()
    {
        var regions = API.DataService.Running<WorldRegionService>();
        var takenAreas = GetButtonAreas();
        var marks = GetMarkAreas();
        var byRank = labels
            .OrderBy(static label => label.Key.City)
            .ThenByDescending(label => marks.Exists(mark => Overlap(GetTextArea(label.Value), mark)))
            .ThenByDescending(static label => label.Value.Size)
            .ThenByDescending(label => label.Key.City && regions?.HolderOf(label.Key.Id) is not null)
            .ThenBy(static label => label.Key.Id);
        foreach (var (key, label) in byRank)
            label.Object.SetActive(TryPlaceName(label, key.City, marks, takenAreas));
    }

    /// <summary>
    /// Places a name beside the marks, and adds its area to the taken ones. Returns false if there is no room for it.
    /// </summary>
    bool TryPlaceName(Label label, bool isCity, List<Rect> marks, List<Rect> takenAreas)
    {
        const float dotSize = 26;
        var text = GetTextArea(label);
        var dotPosition = ToWindow(GetPosition(label.Tile));
        var dot = new Rect(dotPosition.X - dotSize / 2, dotPosition.Y - dotSize / 2, dotSize, dotSize);
        var offsets = marks
            .Where(mark => Overlap(text, mark))
            .SelectMany(GetOffsetsBeside)
            .Prepend(0)
            .OrderBy(MathF.Abs);
        foreach (var offset in offsets)
        {
            var movedText = text with { Y = text.Y + offset };
            // A city's name needs room together with its dot.
            Rect[] areas = isCity ? [movedText, dot] : [movedText];
            if (
                marks.Exists(mark => Overlap(movedText, mark))
                || takenAreas.Exists(taken => Array.Exists(areas, area => Overlap(area, taken)))
            )
                continue;
            takenAreas.AddRange(areas);
            label.Text.Box.AnchoredPosition = label.Place + new Vector2(0, offset);
            return true;
        }
        return false;

        float[] GetOffsetsBeside(Rect mark) => [mark.Y - text.Height - text.Y, mark.Y + mark.Height - text.Y];
    }

    static bool Overlap(Rect a, Rect b) =>
        a.X < b.X + b.Width && b.X < a.X + a.Width && a.Y < b.Y + b.Height && b.Y < a.Y + a.Height;

    /// <summary>
    /// Converts a point of the dragged map, which is turned by 45 degrees, to the directions of the window. The result
    /// is relative to the map's origin.
    /// </summary>
    static Vector2 ToWindow(Vector2 point) => Vector2.Transform(point, turned);

    Rect GetTextArea(Label label)
    {
        const float lineOfText = 1.25f;
        var length = label.Text.preferredWidth;
        var line = label.Size * lineOfText;
        var (sin, cos) = MathF.SinCos(label.Angle);
        var width = length * MathF.Abs(cos) + line * MathF.Abs(sin);
        var height = length * MathF.Abs(sin) + line * MathF.Abs(cos);
        var middle = ToWindow(GetPosition(label.Tile)) + label.Place;
        return new(middle.X - width / 2, middle.Y - height / 2, width, height);
    }

    List<Rect> GetMarkAreas()
    {
        const float castleSize = 26;
        const float pinWidth = 26;
        const float pinHeight = 44;
        var home = ToWindow(mMainTag.AnchoredPosition);
        var flag = ToWindow(mPoint.AnchoredPosition);
        return
        [
            new(home.X - castleSize / 2, home.Y - castleSize / 2, castleSize, castleSize),
            new(flag.X - pinWidth / 2, flag.Y, pinWidth, pinHeight),
        ];
    }

    /// <summary>Returns the areas of the buttons and bars above the map.</summary>
    List<Rect> GetButtonAreas()
    {
        var map = (CanvasRect)mDragMap.Transform;
        var window = (CanvasRect)map.Parent!;
        return
        [
            .. (
                new CanvasRect[]
                {
                    mHead.Box,
                    mFoot.Box,
                    mSearch.Box,
                    mPlus.Box,
                    mMinus.Box,
                    mShowDescBtn.Box,
                    (CanvasRect)mDesc.Transform,
                    mFilter.Box,
                }
            )
                .Where(static box => box.Owner.Active)
                .Select(GetArea),
        ];

        Rect GetArea(CanvasRect box)
        {
            var corners = (stackalloc Vector3[4]);
            box.GetCorners(corners);
            // A mirrored layout swaps the window's corners but not the map, so sort them.
            Vector3 corner = window.PointToLocal(corners[0]);
            Vector3 oppositeCorner = window.PointToLocal(corners[2]);
            Vector3 low = Vector3.Min(corner, oppositeCorner);
            Vector3 high = Vector3.Max(corner, oppositeCorner);
            return new(low.X - map.AnchoredPosition.X, low.Y - map.AnchoredPosition.Y, high.X - low.X, high.Y - low.Y);
        }
    }
}
