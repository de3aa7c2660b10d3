/*
 * Maps the words of "kind=" to engine components and to the methods that set them up from a layout
 * node. The setters look up children by fixed names, such as "Fill" or "Viewport", so they must
 * run after the children have been created. SetToggle builds on SetButton, which builds on
 * SetPress, and the colour, alignment and text readers are shared by several kinds. Colours and
 * some words that can't be read are thrown as faults of the node, while a missing child mostly
 * leaves a null reference.
 */
using System.Numerics;

namespace Engine;

/// <summary>The engine's own widget for each word of "kind=", so that a layout can be shown without the game.</summary>
static class PlainKinds
{
    /// <summary>Kinds without a component: plain objects, and kinds that only the game implements.</summary>
    public static readonly HashSet<string> WithoutComponent =
    [
        "node",
        "panel",
        "cell",
        "item",
        "layout",
        "effect",
        "tabs",
        "toggles",
        "pool",
        "tween",
    ];

    /// <summary>
    /// The words are compared by exact case. Several words can share a component and a setter, and
    /// a kind without a setter gets its component with no values read here.
    /// </summary>
    public static readonly Dictionary<string, LayoutKinds.Kind> All = new(StringComparer.Ordinal)
    {
        ["canvas"] = LayoutKinds.Of<Canvas>(),
        ["screen"] = LayoutKinds.Of<PlainScreen>(
            static (screen, node) => screen.Units = node.Pair("units", screen.Units)
        ),
        ["cover"] = LayoutKinds.Of<Cover>(static (cover, node) => cover.Top = node.Number("top", cover.Top)),
        ["sway"] = LayoutKinds.Of<Sway>(
            static (sway, node) => (sway.By, sway.Seconds) = (node.Pair("by"), node.Number("seconds", sway.Seconds))
        ),
        ["halo"] = LayoutKinds.Of<Halo>(),
        ["text"] = LayoutKinds.Of<Label>(SetText),
        ["imagetext"] = LayoutKinds.Of<Label>(SetText),
        ["numtext"] = LayoutKinds.Of<Label>(SetText),
        ["image"] = LayoutKinds.Of<Picture>(SetPicture),
        ["photo"] = LayoutKinds.Of<Picture>(SetPicture),
        ["state"] = LayoutKinds.Of<Picture>(SetPicture),
        ["maskphoto"] = LayoutKinds.Of<Picture>(SetPicture),
        ["dragimage"] = LayoutKinds.Of<Picture>(SetPicture),
        ["raw"] = LayoutKinds.Of<RawPicture>(SetRaw),
        ["hole"] = LayoutKinds.Of<RawPicture>(SetRaw),
        ["mask"] = LayoutKinds.Of<ClipRect>(),
        ["particles"] = LayoutKinds.Of<CanvasParticles>(ParticleKind.Set),
        ["button"] = LayoutKinds.Of<PlainButton>(SetButton),
        ["pressbutton"] = LayoutKinds.Of<PlainButton>(SetButton),
        ["latebutton"] = LayoutKinds.Of<PlainButton>(SetButton),
        ["toggle"] = LayoutKinds.Of<PlainToggle>(SetToggle),
        ["slider"] = LayoutKinds.Of<Slider>(SetSlider),
        ["input"] = LayoutKinds.Of<InputField>(SetInput),
        ["dropdown"] = LayoutKinds.Of<Dropdown>(SetDropdown),
        ["vlist"] = LayoutKinds.Of<ScrollView>(SetList),
        ["hlist"] = LayoutKinds.Of<ScrollView>(SetList),
        ["scroll"] = LayoutKinds.Of<ScrollView>(SetList),
        ["cards"] = LayoutKinds.Of<ScrollView>(SetList),
    };

    // ---------- shared values

    public static Color ColorOf(LayoutNode node, Color fallback)
    {
        // The fallback is only for a missing word. A colour that is named but unknown is a fault.
        if (node["color"] is not { } name)
            return fallback;
        return Layouts.Theme.TryColor(name, out var color) ? color : throw node.Fault($"no colour '{name}'");
    }

    /// <summary>Reads an alignment: t or b for top or bottom, l or r for left or right, otherwise the middle.</summary>
    public static TextAnchor Anchor(LayoutNode node)
    {
        var align = node["align"] ?? "";
        // The nine anchors are in three rows, from the upper left to the lower right.
        const int columns = 3;
        // Row times three plus column: "tr" is 0 * 3 + 2 = 2, the upper right, and no alignment is
        // 1 * 3 + 1 = 4, the centre. The order of the letters doesn't matter.
        return (TextAnchor)(IndexOf('t', 'b') * columns + IndexOf('l', 'r'));

        int IndexOf(char first, char last)
        {
            const int middle = 1;
            if (align.Contains(first))
                return middle - 1;
            return align.Contains(last) ? middle + 1 : middle;
        }
    }

    /// <summary>
    /// The first source that isn't null wins: the text found for the key, then "says", then the
    /// sample, then the key itself. An empty string counts as a text, so a node with a "text" word
    /// shows nothing outside of sample mode rather than its key.
    /// </summary>
    public static string TextOf(LayoutNode node) =>
        (node["key"] is { } key ? Layouts.TextOf(key) : null)
        ?? node["says"]
        ?? SampleOf(node["text"])
        ?? node["key"]
        ?? "";

    /// <summary>
    /// Returns the sample text. In the game it is empty, because players would take it for real data until the server
    /// answers. With "One|Two", the sample cells show these texts in turn.
    /// </summary>
    static string? SampleOf(string? text)
    {
        // Empty and null differ for TextOf: empty ends its search, and null lets it go on to the
        // key.
        if (!Layouts.ShowSamples)
            return text is null ? null : "";
        // The remainder makes the texts repeat: with "One|Two", sample 3 gives 3 % 2 = 1, which is
        // "Two".
        return text?.Split('|') is { } several ? several[LayoutArt.Sample % several.Length] : null;
    }

    // ---------- kinds

    static void SetText(Label label, LayoutNode node)
    {
        var style = label.Style; // keep this object, because the game may have set a derived class
        style.Font = node["font"] is { } font ? Fonts.Find(font) : null;
        style.Size = node.Integer("size", 20);
        style.Face = node.Flag("bold") ? TextFace.Bold : TextFace.Normal;
        style.Anchor = Anchor(node);
        style.Wrap = node.Flag("wrap");
        style.Cut = false;
        style.Shadow = node.Flag("ink") ? default : new(0, 0, 0, 0.65f);
        style.Outline = node.Flag("outline");
        // The word "least" both turns on fitting and gives the smallest size. The normal size is
        // then the largest, so text only shrinks.
        style.BestFit = node["least"] is not null;
        style.MinSize = node.Integer("least");
        style.MaxSize = style.Size;
        // The style was changed in place, without assigning it to the label again, so this call
        // has to follow the last change.
        label.Restyle();
        label.Color = ColorOf(node, Colors.White);
        label.TouchTarget = !node.Flag("notouch");
        label.Text = TextOf(node);
    }

    static void SetPicture(Picture picture, LayoutNode node)
    {
        picture.Sprite = node["art"] is { } art ? LayoutArt.Find(art) : null;
        // A sprite with a border is drawn sliced. Without one, the kind of the picture stays as it
        // was.
        if (picture.Sprite is { } sprite && sprite.Border != Vector4.Zero)
            picture.Kind = PictureKind.Sliced;
        picture.Color = ColorOf(node, Colors.White);
        picture.TouchTarget = !node.Flag("notouch");
        picture.KeepAspect = node.Flag("whole");
    }

    /// <summary>
    /// Sets up a texture, or a plain colour if no picture is named. Next to an image it stays empty, for the game to
    /// use.
    /// </summary>
    static void SetRaw(RawPicture picture, LayoutNode node)
    {
        picture.TouchTarget = !node.Flag("notouch");
        picture.Color = ColorOf(node, Colors.White);
        picture.KeepAspect = node.Flag("whole");
        // Colour, touch and aspect are set before this exit, so they apply even when the texture
        // is left to the game.
        if (picture.Owner.Get<Picture>() is not null)
            return;
        // The texture is taken together with the sprite's own part of it. If art is named but not
        // found, the texture stays unchanged, and the white fill is used only when no art is named
        // at all.
        if (node["art"] is { } art && LayoutArt.Find(art) is { } sprite)
            (picture.Texture, picture.Uv) = (sprite.Texture, sprite.Uv);
        else if (node["art"] is null && node["color"] is not null)
            picture.Texture = Texture.White;
    }

    public static void SetPress(Pressable control, LayoutNode node)
    {
        // A control is a tab stop unless "tab=0" is written.
        control.TabStop = node["tab"] != "0";
        // If "face" names a child that doesn't exist, the target becomes null. Without the word,
        // the target is left alone.
        if (node["face"] is { } face)
            control.Target = control.Box.Find(face)?.Owner.Get<Graphic>();
    }

    static void SetButton(PlainButton button, LayoutNode node)
    {
        SetPress(button, node);
        // With none of the three pictures, the button keeps its current style and looks.
        if (node["over"] is null && node["down"] is null && node["off"] is null)
            return;
        button.Style = PressStyle.Swap;
        // The position in the array decides the state, so the order must stay. The first entry is
        // null because no word is read for it, and pictures that are missing are null too.
        button.Looks = [null, Look("over"), Look("down"), Look("off")];

        Sprite? Look(string key) => node[key] is { } art ? LayoutArt.Find(art) : null;
    }

    static void SetToggle(PlainToggle toggle, LayoutNode node)
    {
        SetButton(toggle, node);
        toggle.On = node.Flag("on");
        // The checkmark has to match the starting state, so it is shown or hidden here. A toggle
        // without one is allowed.
        toggle.Box.Find("Checkmark")?.Owner.SetActive(toggle.On);
    }

    /// <summary>Sets up a slider. Without a value, the bar keeps the length that it has in the layout.</summary>
    static void SetSlider(Slider slider, LayoutNode node)
    {
        slider.Min = node.Number("min");
        slider.Max = node.Number("max", 1);
        slider.WholeNumbers = node.Flag("whole");
        var fill = slider.Box.Find("Fill") as CanvasRect;
        // The share is the length of the bar divided by the width inside equal margins. A node 200
        // wide with a bar 96 long at x = 4 gives 96 / (200 - 8) = 0.5. The lower limit of 1 avoids
        // dividing by zero or by a negative width.
        var drawnShare =
            fill is null || node.Width is not { } width
                ? 0
                : fill.Size.X / Math.Max(1, width - 2 * fill.AnchoredPosition.X);
        // Turns the share into a value within the range: 0.5 between 0 and 10 is 5. A written
        // "value" takes precedence.
        slider.Value = node.Number("value", slider.Min + (slider.Max - slider.Min) * drawnShare);
        (slider.Bar, slider.Handle) = (fill, slider.Box.Find("Handle") as CanvasRect);
    }

    static void SetInput(InputField field, LayoutNode node)
    {
        var label = field.Box.Find("Text")?.Owner.Get<Label>();
        // The field starts with what its child label shows at this moment, or empty if there is no
        // such label.
        field.Text = label?.Text ?? "";
        field.Label = label;
        field.Hint = field.Box.Find("Placeholder")?.Owner.Get<Graphic>();
        field.Ring = field.Box.Find("Ring")?.Owner.Get<Graphic>();
        (field.Limit, field.ManyLines) = (node.Integer("limit"), node.Flag("lines"));
        // A missing word allows any text, but an unknown word is a fault, so that a misspelling
        // doesn't silently lift the restriction.
        field.Kind = node["typed"] switch
        {
            null => TypedKind.Any,
            "whole" => TypedKind.Whole,
            "decimal" => TypedKind.Decimal,
            "secret" => TypedKind.Secret,
            var other => throw node.Fault($"typed={other}: whole, decimal or secret expected"),
        };
    }

    static void SetDropdown(Dropdown dropdown, LayoutNode node)
    {
        dropdown.Template = dropdown.Box.Find("Template") as CanvasRect;
        // Empty entries are dropped, so "A||B" gives two options, and a missing word gives none.
        dropdown.Options = [.. (node["options"] ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries)];
        dropdown.Caption = dropdown.Box.Find("Label")?.Owner.Get<Label>();
    }

    static void SetList(ScrollView view, LayoutNode node)
    {
        // Content inside the viewport is preferred to content directly below the view. Either is
        // null if it isn't there.
        view.Content = (view.Box.Find("Viewport/Content") ?? view.Box.Find("Content")) as CanvasRect;
        view.Viewport = view.Box.Find("Viewport") as CanvasRect;
        // Only "dir=h" makes the view horizontal here. The word of the kind isn't looked at, and
        // exactly one direction is on.
        var isHorizontal = node["dir"] == "h";
        view.Horizontal = isHorizontal;
        view.Vertical = !isHorizontal;
    }
}
