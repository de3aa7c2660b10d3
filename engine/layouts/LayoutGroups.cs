using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// The components for "flow", "fit", "clip" and a place in a flow, which any kind of object can have.
/// </summary>
static class LayoutGroups
{
    const float DefaultGap = 8;

    static readonly LayoutKinds.Kind line = LayoutKinds.Of<LineGroup>(SetLine);
    static readonly LayoutKinds.Kind grid = LayoutKinds.Of<GridGroup>(SetGrid);
    static readonly LayoutKinds.Kind clip = LayoutKinds.Of<ClipRect>();
    static readonly LayoutKinds.Kind size = LayoutKinds.Of<LayoutSize>(SetSize);
    static readonly LayoutKinds.Kind fit = LayoutKinds.Of<FitSize>(
        static (fit, node) => (fit.Width, fit.Height) = (node["fit"]!.Contains('x'), node["fit"]!.Contains('y'))
    );

    public static IEnumerable<LayoutKinds.Kind> PartsOf(LayoutNode node)
    {
        if (node.Flag("clip"))
            yield return clip;
        if (node["flow"] is { } flow)
            yield return flow switch
            {
                "row" or "col" => line,
                "grid" => grid,
                _ => throw node.Fault($"flow={flow}: row, col or grid expected"),
            };
        if (node["fit"] != null)
            yield return fit;
        if (node["inflow"] != null || node["root"] is "cell" or "item")
            yield return size;
    }

    /// <summary>Completes the values of a layout that follow from those of other objects in it.</summary>
    public static void Prepare(LayoutNode node)
    {
        foreach (var child in node.Children)
            Prepare(child);
        if (node["flow"] != null)
            MarkChildrenOfFlow(node);
        var isList = node["cell"] is not null || node.Kinds.Any(static kind => kind is "vlist" or "hlist");
        if (isList && node.Find("Content") is { } content)
            PassSettingsOn(node, content);
    }

    /// <summary>Sets "inflow" of each child: "1" if the flow places it, "0" if it has a position of its own.</summary>
    static void MarkChildrenOfFlow(LayoutNode node)
    {
        foreach (var child in node.Children)
            child["inflow"] = child.HasOwnPlace ? "0" : "1";
        // If every child has a position of its own, the object would get the size 0, and a scroll view around it could
        // never scroll.
        if (
            node["fit"] is { } fit
            && node.Children.Count > 0
            && node.Children.TrueForAll(static child => child.HasOwnPlace)
        )
            throw node.Fault($"fit={fit} finds nothing to fit: every child has a place of its own");
    }

    /// <summary>Passes the settings of a list on to its content, which is the object that arranges the cells.</summary>
    static void PassSettingsOn(LayoutNode list, LayoutNode content)
    {
        content["gap"] ??= list["gap"];
        content["pad"] ??= list["pad"];
        content["align"] ??= list["align"];
        var lineCount = list["cols"] ?? list["rows"];
        if (lineCount is null or "1" || list["cell"] is not { } cell)
            return;
        content["flow"] = "grid";
        content[list["cols"] != null ? "cols" : "rows"] = lineCount;
        var cellLayout = Layouts.Read(cell);
        content["cellsize"] ??= $"{cellLayout.Width ?? 100}x{cellLayout.Height ?? 100}";
    }

    static void SetLine(LineGroup group, LayoutNode node)
    {
        group.Column = node["flow"] == "col";
        group.Spacing = node.Number("gap", DefaultGap);
        (group.SizeWidth, group.SizeHeight) = (true, true);
        SetPadding(group, node);
        group.ChildAnchor = (node["align"], group.Column) switch
        {
            (null, true) => TextAnchor.UpperCenter,
            ("l", true) => TextAnchor.UpperLeft,
            ("r", true) => TextAnchor.UpperRight,
            (null, false) => TextAnchor.MiddleLeft,
            _ => PlainKinds.Anchor(node),
        };
    }

    static void SetGrid(GridGroup group, LayoutNode node)
    {
        var gap = node.Pair("gap", new(DefaultGap));
        group.Spacing = gap;
        SetPadding(group, node);
        group.ChildAnchor = node["align"] == null ? TextAnchor.UpperLeft : PlainKinds.Anchor(node);
        group.CanAddColumns = node["cols"]?.EndsWith('+') == true;
        if (node["cols"] != null)
            (group.Limit, group.Count) = (GridLimit.Columns, ParseColumns(node));
        else if (node["rows"] != null)
            (group.Limit, group.Count) = (GridLimit.Rows, node.Integer("rows"));
        else
            (group.Limit, group.Count) = (GridLimit.Flexible, 1);
        var firstChild = node.Children.Find(c => !c.HasOwnPlace);
        var width = firstChild?.Width
            ?? (
                node["cols"] != null && node.Width is { } listWidth
                    ? (listWidth - group.Left - group.Right - gap.X * (group.Count - 1)) / group.Count
                    : 100
            );
        group.Cell = node.Pair("cellsize", new Vector2(width, firstChild?.Height ?? width));
    }

    /// <summary>Returns the number of columns. "6+" means at least six.</summary>
    static int ParseColumns(LayoutNode node) =>
        int.TryParse(node["cols"]!.TrimEnd('+'), CultureInfo.InvariantCulture, out var columns)
            ? columns
            : throw node.Fault($"cols={node["cols"]} is no number");

    static void SetPadding(LayoutGroup group, LayoutNode node)
    {
        var pad = node.Pair("pad");
        group.Left = (int)pad.X;
        group.Right = (int)pad.X;
        group.Top = (int)pad.Y;
        group.Bottom = (int)pad.Y;
    }

    /// <summary>
    /// Sets the size that an object asks for. Without a size it shares the remaining space. A cell fills the width of
    /// its list. An object with "fit" asks for the size of its children.
    /// </summary>
    static void SetSize(LayoutSize size, LayoutNode node)
    {
        size.Ignore = node["inflow"] == "0";
        var isCell = node["root"] == "cell";
        var fit = node["fit"] ?? "";
        size.Preferred = new(
            (fit.Contains('x') ? null : node.Width) ?? LayoutNeed.NoPreference,
            (fit.Contains('y') ? null : node.Height) ?? LayoutNeed.NoPreference
        );
        size.Min = size.Preferred;
        size.Flexible = new(node.Width == null || isCell ? 1 : 0, node.Height == null ? 1 : 0);
    }
}
