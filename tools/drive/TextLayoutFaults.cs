using System.Numerics;
using System.Text.RegularExpressions;
using Engine;

namespace Drive;

/// <summary>
/// The texts in a window that a player can hardly read: tiny ones, those that are larger than their box or overlap
/// another, and large amounts without a separator between the thousands.
/// </summary>
public static partial class TextLayoutFaults
{
    /// <summary>Lines that are lower than this are tiny, in pixels of the picture.</summary>
    const float MinLineHeight = 10;

    /// <summary>How far a text can overlap another one, or leave its box to the side.</summary>
    const float MaxOverlap = 5;

    /// <summary>How far the tail of a letter can leave its box.</summary>
    const float MaxOverhang = 8;

    const float MinAlpha = 0.1f;

    readonly record struct VisibleText(string Text, Vector2 Min, Vector2 Max);

    public static IEnumerable<string> In(string window)
    {
        var labels = new List<Label>();
        SceneView.Find(window)?.ListBelow(labels);
        var visibleTexts = new List<VisibleText>();
        foreach (var label in labels)
        {
            // Spaces at the end of a line can be outside the box.
            var written = label.Text;
            var boxes = label
                .Boxes.ToArray()
                .Where(
                    (box, index) =>
                        box.Max.X > box.Min.X && (index >= written.Length || !char.IsWhiteSpace(written[index]))
                )
                .ToList();
            if (boxes.Count == 0 || !label.Enabled || label.Color.A < MinAlpha)
                continue;

            var min = boxes.Select(static box => box.Min).Aggregate(Vector2.Min);
            var max = boxes.Select(static box => box.Max).Aggregate(Vector2.Max);
            // Windows are mirrored for languages that are written from right to left, so the corners can be swapped.
            var corner = OnScreen(label, min);
            var oppositeCorner = OnScreen(label, max);
            var text = new VisibleText(
                label.Text.ReplaceLineEndings(" "),
                Vector2.Min(corner, oppositeCorner),
                Vector2.Max(corner, oppositeCorner)
            );
            var box = label.Box.Rect;
            var scale = (text.Max.X - text.Min.X) / (max.X - min.X);

            if ((boxes[0].Max.Y - boxes[0].Min.Y) * scale < MinLineHeight)
                yield return $"{window}: tiny: {text.Text}";
            if (UnseparatedNumber().IsMatch(label.Text) && label.Owner.GetAbove<InputField>() is null)
                yield return $"{window}: no mark between the thousands: {text.Text}";
            if (
                box.X - min.X > MaxOverlap
                || max.X - box.X - box.Width > MaxOverlap
                || max.Y - min.Y - box.Height > MaxOverhang
            )
                yield return $"{window}: leaves its place: {text.Text}";
            text = VisiblePart(label, text);
            foreach (var other in visibleTexts.Where(other => Overlap(text, other)))
                yield return $"{window}: lies on \"{other.Text}\": {text.Text}";
            visibleTexts.Add(text);
        }
    }

    static Vector2 OnScreen(Label label, Vector2 point) =>
        CanvasRect.ToScreen(label.Box.PointToWorld(new(label.ToMeshPoint(point), 0)), label.Canvas?.Camera);

    /// <summary>Returns the visible part of a text, without what is scrolled out of the lists around it.</summary>
    static VisibleText VisiblePart(Label label, VisibleText text)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        for (Transform? above = label.Box; above is not null; above = above.Parent)
        {
            if (above is not CanvasRect box || above.Owner.Get<ClipRect>() is null)
                continue;
            box.GetCorners(corners);
            var corner = CanvasRect.ToScreen(corners[0], label.Canvas?.Camera);
            var oppositeCorner = CanvasRect.ToScreen(corners[2], label.Canvas?.Camera);
            text = text with
            {
                Min = Vector2.Max(text.Min, Vector2.Min(corner, oppositeCorner)),
                Max = Vector2.Min(text.Max, Vector2.Max(corner, oppositeCorner)),
            };
        }
        return text;
    }

    static bool Overlap(in VisibleText one, in VisibleText other)
    {
        var shared = Vector2.Min(one.Max, other.Max) - Vector2.Max(one.Min, other.Min);
        return shared.X > 2 && shared.Y > MaxOverlap;
    }

    /// <summary>Matches a number of five or more digits without a separator, except in colours and names.</summary>
    [GeneratedRegex("(?<![#.,0-9A-Za-z])[0-9]{5}")]
    private static partial Regex UnseparatedNumber();
}
