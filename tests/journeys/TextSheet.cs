/// <summary>Text as players see it. Check the pictures after a change of fonts, shaping or glyphs.</summary>
public class TextSheet : ErrorWatch
{
    const string Everybody = "March 1,250 · Съешь ещё · สวัสดี नमस्ते · 我们占领了这座城市 · مرحبا بالعالم 123";

    [Theory]
    [InlineData(1f)]
    [InlineData(1.5f)]
    [InlineData(2f)]
    public void All_scripts_at_all_sizes(float scale)
    {
        using var window = new GameWindow("Text", (int)(1000 * scale), (int)(640 * scale), offScreen: true);
        GameLoop.Boot(new EngineOptions { Graphics = window.Graphics, DataFolder = GameData.Folder });
        try
        {
            var canvas = new SceneObject("Canvas").Add<Canvas>();
            canvas.Scale = scale;
            Area(canvas.Transform, 500, 320, 1000, 640, new Color(0.11f, 0.12f, 0.16f));
            Area(canvas.Transform, 860, 130, 260, 240, new Color(0.87f, 0.81f, 0.69f));

            var y = 8f;
            foreach (var size in new[] { 12, 14, 16, 18, 20, 24, 30, 40 })
            {
                Text(
                    canvas.Transform,
                    10,
                    y,
                    700,
                    size < 24 ? Everybody : Everybody[..(size < 40 ? 28 : 22)],
                    new() { Size = size, Wrap = false }
                );
                y += size * 1.3f;
            }
            Text(
                canvas.Transform,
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
            Text(
                canvas.Transform,
                10,
                294,
                700,
                "<b>Bold жирный 粗体 عريض</b> <i>slanted</i> <color=#FFC103FF>gold</color> <size=28>large</size> "
                    + "[<quad name=x size=24 width=1 />] <color=#12>broken</color>",
                new() { Size = 18 }
            );
            Text(
                canvas.Transform,
                10,
                340,
                300,
                "Lines end at blanks, after hyphens in well-known words, and 我们的军队已经占领了这座城市，请尽快增援。",
                new() { Size = 16 }
            );
            Text(
                canvas.Transform,
                330,
                340,
                300,
                "وصلت Ordovan (3 جيوش) في 12:45 اليوم، والباقي 1,250 من القوات",
                new() { Size = 18, Anchor = TextAnchor.UpperRight }
            );
            for (var anchor = 0; anchor < 9; anchor++)
                Text(
                    canvas.Transform,
                    745 + anchor % 3 * 78,
                    18 + anchor / 3 * 78,
                    74,
                    "Ag" + anchor,
                    new() { Size = 17, Anchor = (TextAnchor)anchor },
                    new Color(0.2f, 0.14f, 0.08f),
                    74,
                    new Color(0.8f, 0.72f, 0.58f)
                );

            var selecting = Input(canvas.Transform, 10, 470, "Select some words here");
            selecting.Focus();
            Press("home", "ctrl+right", "shift+ctrl+right", "shift+ctrl+right");
            Shot.Save(Path.Combine(GameData.Folder, "../journeys", $"text-{scale * 100:0}-selection.png"));

            Input(canvas.Transform, 10, 520, "The end of a long text that does not fit into its field").Focus();
            Press("end");
            TextInput.Compose("zhong", 5);
            GameLoop.Step(0.01f);
            Shot.Save(Path.Combine(GameData.Folder, "../journeys", $"text-{scale * 100:0}.png"));
        }
        finally
        {
            GameLoop.Close();
        }
    }

    static void Press(params string[] keys)
    {
        foreach (var key in keys)
            Engine.Input.FeedKey(key);
        GameLoop.Step(0.01f);
    }

    static InputField Input(Transform parent, float x, float y, string text)
    {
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
        Color? ground = null
    )
    {
        if (ground is { } behind)
            Area(parent, x + width / 2, y + height / 2, width, height, behind);
        var label = new SceneObject("Text", parent).Add<Label>();
        Place(label.Box, x, y, width, height);
        (label.Style, label.Text, label.Color) = (style, text, color ?? new Color(0.93f, 0.9f, 0.82f));
        return label;
    }

    static void Place(CanvasRect box, float x, float y, float width, float height)
    {
        (box.AnchorMin, box.AnchorMax, box.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
        (box.AnchoredPosition, box.Size) = (new(x, -y), new(width, height));
    }
}
