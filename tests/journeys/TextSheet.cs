/// <summary>Text as players see it. Check the pictures after a change of fonts, shaping or glyphs.</summary>
public class TextSheet : ErrorWatch
{
    /// <summary>
    /// The line mixes Latin, Cyrillic, Thai, Devanagari, Chinese and Arabic, with digits at both
    /// ends. ShowSizes cuts it from the end, so the later scripts appear only in the smaller sizes.
    /// </summary>
    const string Everybody = "March 1,250 · Съешь ещё · สวัสดี नमस्ते · 我们占领了这座城市 · مرحبا بالعالم 123";

    [Theory]
    [InlineData(1f)]
    [InlineData(1.5f)]
    [InlineData(2f)]
    public void All_scripts_at_all_sizes(float scale)
    {
        // The window and the canvas grow by the same factor, so the page stays 1000 by 640 units
        // and the coordinates below hold at each scale. At 1.5 the window has 1500 by 960 pixels.
        using var window = new GameWindow("Text", (int)(1000 * scale), (int)(640 * scale), offScreen: true);
        GameLoop.Boot(new EngineOptions { Graphics = window.Graphics, DataFolder = GameData.Folder });
        try
        {
            var canvas = new SceneObject("Canvas").Add<Canvas>();
            canvas.Scale = scale;
            var page = canvas.Transform;
            // Area takes a centre, so (500, 320) with 1000 by 640 covers the page from corner to
            // corner.
            Area(page, 500, 320, 1000, 640, new Color(0.11f, 0.12f, 0.16f));
            ShowSizes(page);
            ShowStyles(page);
            ShowWrappedLines(page);
            ShowAnchors(page);

            Input(page, 10, 470, "Select some words here").Focus();
            // The caret goes to the start and passes one word, then shift extends the selection
            // twice, so the picture shows a selection that begins inside the text.
            Press("home", "ctrl+right", "shift+ctrl+right", "shift+ctrl+right");
            // This picture has to be taken before the next field gets the focus. A scale of 1.5
            // gives the name "text-150-selection".
            Save($"text-{scale * 100:0}-selection");

            Input(page, 10, 520, "The end of a long text that does not fit into its field").Focus();
            Press("end");
            // Text that is still being composed bypasses Press, so the loop needs a step of its
            // own before the picture.
            TextInput.Compose("zhong", 5);
            GameLoop.Step(0.01f);
            Save($"text-{scale * 100:0}");
        }
        finally
        {
            // Each scale boots the game again, so it has to be closed even when a step or a
            // picture fails.
            GameLoop.Close();
        }
    }

    static void Save(string name) => Shot.Save(Path.Combine(GameData.Folder, "../journeys", name + ".png"));

    /// <summary>Shows the same text in growing sizes, each time as much of it as fits in a line.</summary>
    static void ShowSizes(Transform page)
    {
        const int width = 670;
        var y = 8f;
        foreach (var size in new[] { 12, 14, 16, 18, 20, 24, 30, 40 })
        {
            // A letter is about half as wide as it is high.
            var letters = Math.Min(Everybody.Length, 2 * width / size);
            // At size 40 this is 2 * 670 / 40 = 33 letters; at size 12 it would be 111, so
            // Math.Min keeps the range within the text. Wrapping is off, because a second line
            // would run into the next size.
            Text(page, 10, y, width, Everybody[..letters], new() { Size = size, Wrap = false });
            // The sizes add up to 174, so the last line ends near 8 + 174 * 1.3 = 234, just above
            // the styles at 250.
            y += size * 1.3f;
        }
    }

    static void ShowStyles(Transform page)
    {
        Text(
            page,
            10,
            250,
            480,
            "Armies of Ordovan 军队",
            new()
            {
                Size = 30,
                Font = Fonts.Find("title"),
                Shadow = new(0, 0, 0, 0.7f),
            }
        );
        // The last colour is malformed on purpose: the picture shows what a label makes of markup
        // that it can't read.
        Text(
            page,
            10,
            294,
            700,
            "<b>Bold жирный 粗体 عريض</b> <i>slanted</i> <color=#FFC103FF>gold</color> <size=28>large</size> "
                + "[<quad name=x size=24 width=1 />] <color=#12>broken</color>",
            new() { Size = 18 }
        );
    }

    /// <summary>
    /// The left column needs line breaks inside Chinese text, which has no blanks. The right one
    /// puts a Latin name, numbers and a time into right-to-left text.
    /// </summary>
    static void ShowWrappedLines(Transform page)
    {
        Text(
            page,
            10,
            340,
            300,
            "Lines end at blanks, after hyphens in well-known words, and 我们的军队已经占领了这座城市，请尽快增援。",
            new() { Size = 16 }
        );
        Text(
            page,
            330,
            340,
            300,
            "وصلت Ordovan (3 جيوش) في 12:45 اليوم، والباقي 1,250 من القوات",
            new() { Size = 18, Anchor = TextAnchor.UpperRight }
        );
    }

    /// <summary>Shows nine boxes in three rows, each with its text at another place.</summary>
    static void ShowAnchors(Transform page)
    {
        const int boxSize = 74;
        const int distance = 78;
        Area(page, 860, 130, 260, 240, new Color(0.87f, 0.81f, 0.69f));
        // The anchor's number gives the column by its remainder and the row by its quotient.
        // Number 5 lands in column 2 of row 1, at x = 745 + 156 = 901 and y = 18 + 78 = 96.
        foreach (var anchor in Enum.GetValues<TextAnchor>())
            Text(
                page,
                745 + (int)anchor % 3 * distance,
                18 + (int)anchor / 3 * distance,
                boxSize,
                $"Ag{(int)anchor}",
                new() { Size = 17, Anchor = anchor },
                new Color(0.2f, 0.14f, 0.08f),
                boxSize,
                new Color(0.8f, 0.72f, 0.58f)
            );
    }

    static void Press(params string[] keys)
    {
        // The keys are fed in order before a single step, so one call makes one frame of input.
        foreach (var key in keys)
            Engine.Input.FeedKey(key);
        GameLoop.Step(0.01f);
    }

    static InputField Input(Transform parent, float x, float y, string text)
    {
        // Here x and y mean the upper left corner, while Area wants the centre, hence half of 300
        // and half of 36.
        var box = Area(parent, x + 150, y + 18, 300, 36, new Color(0.06f, 0.07f, 0.1f));
        var field = box.Owner.Add<InputField>();
        field.Label = Text(
            box.Transform,
            10,
            0,
            280,
            "",
            new() { Size = 18, Anchor = TextAnchor.MiddleLeft },
            height: 36
        );
        field.Text = text;
        return field;
    }

    static RawPicture Area(Transform parent, float x, float y, float width, float height, Color color)
    {
        var picture = new SceneObject("Area", parent).Add<RawPicture>();
        (picture.Texture, picture.Color) = (Texture.White, color);
        // Turns the centre into the upper left corner that Place expects.
        Place(picture.Box, x - width / 2, y - height / 2, width, height);
        return picture;
    }

    static Label Text(
        Transform parent,
        float x,
        float y,
        float width,
        string text,
        TextStyle style,
        Color? color = null,
        float height = 100,
        Color? background = null
    )
    {
        if (background is { } backgroundColor)
            Area(parent, x + width / 2, y + height / 2, width, height, backgroundColor);
        var label = new SceneObject("Text", parent).Add<Label>();
        Place(label.Box, x, y, width, height);
        (label.Style, label.Text, label.Color) = (style, text, color ?? new Color(0.93f, 0.9f, 0.82f));
        return label;
    }

    /// <summary>
    /// Puts a box at a distance from the upper left corner of its parent. Callers count y
    /// downwards, but the canvas counts it upwards, so the sign changes here.
    /// </summary>
    static void Place(CanvasRect box, float x, float y, float width, float height)
    {
        (box.AnchorMin, box.AnchorMax, box.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
        (box.AnchoredPosition, box.Size) = (new(x, -y), new(width, height));
    }
}
