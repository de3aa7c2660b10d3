/*
 * Builds a long scrolling list on a canvas and advances the game loop by one frame per call, so
 * that a frame without changes can be compared with one in which the list moves. The constructor
 * boots the loop with the window's graphics and creates all rows, which both frame methods rely
 * on. Each step passes the same frame time, whatever the real time is.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>A window with a list of 1,000 rows in it, each with a frame, a picture and two texts.</summary>
sealed class CanvasScene
{
    const int Rows = 1000;
    const int RowHeight = 50;
    const float Frame = 1 / 60f;
    static readonly Color white = new(1, 1, 1);
    readonly Texture frames = new(64, 64);
    readonly Texture icons = new(64, 64);
    readonly ScrollView view;
    float scrolled;

    public CanvasScene(GameWindow window)
    {
        GameLoop.Boot(new EngineOptions { Graphics = window.Graphics });
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Scale = Canvas.ScaleFor(new(1280, 720));
        var box = Box("List", canvas.Transform, 1200, 700, x: 0);
        view = box.Owner.Add<ScrollView>();
        box.Owner.Add<ClipRect>();
        // The content is 50,000 units high in a box of 700. Its anchors and pivot are at the top
        // centre, so offset 0 shows the first row.
        var content = view.Content = Box("Content", box, 1200, Rows * RowHeight, x: 0);
        content.AnchorMin = new(0.5f, 1);
        content.AnchorMax = new(0.5f, 1);
        content.Pivot = new(0.5f, 1);
        view.Horizontal = false;
        for (var i = 0; i < Rows; i++)
            MakeRow(content, i);
        // The first frame of the new scene runs here, so that it isn't part of the first
        // StandStill or Scroll.
        GameLoop.Step(Frame);
    }

    public void StandStill() => GameLoop.Step(Frame);

    public void Scroll()
    {
        // Wraps at 49,300, where the end of the list reaches the bottom of the box. For example,
        // 49,294 + 7 = 49,301 becomes 1.
        scrolled = (scrolled + 7) % (Rows * RowHeight - 700);
        view.SetContentAnchoredPosition(new(0, scrolled));
        GameLoop.Step(Frame);
    }

    void MakeRow(CanvasRect content, int number)
    {
        var row = Box($"Row {number}", content, 1200, RowHeight - 4, x: 0);
        row.AnchorMin = new(0.5f, 1);
        row.AnchorMax = new(0.5f, 1);
        row.Pivot = new(0.5f, 1);
        // Rows go downwards from the top of the content: row 3 lies at -150, and its height of 46
        // leaves a gap of 4.
        row.AnchoredPosition = new(0, -number * RowHeight);
        Show(row, frames);
        Show(Box("Icon", row, 40, 40, x: -560), icons);
        Write(Box("Name", row, 300, 30, x: -300), $"Row number {number}");
        // 37 and 1000 share no factor, so all 1,000 rows get different values; row 28 shows 36.
        Write(Box("Value", row, 200, 30, x: 400), $"{number * 37 % 1000}");
    }

    static void Show(CanvasRect box, Texture texture)
    {
        var picture = box.Owner.Add<Picture>();
        picture.Sprite = new()
        {
            Texture = texture,
            Area = new(0, 0, 64, 64),
            Border = new(16),
        };
        picture.Kind = PictureKind.Sliced;
    }

    static void Write(CanvasRect box, string text)
    {
        var label = box.Owner.Add<Label>();
        label.Style = new() { Size = 20, Anchor = TextAnchor.MiddleLeft };
        label.Color = white;
        label.Text = text;
        label.TouchTarget = false;
    }

    static CanvasRect Box(string name, Transform parent, float width, float height, float x)
    {
        // The cast throws if the new object's transform isn't a CanvasRect. Anchors and pivot keep
        // their defaults unless the caller changes them.
        var box = (CanvasRect)new SceneObject(name, parent).Transform;
        box.SizeDelta = new(width, height);
        box.AnchoredPosition = new Vector2(x, 0);
        return box;
    }
}
