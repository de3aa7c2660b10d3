using Engine;
using TestKit;

/// <summary>A canvas of 1280x720 units on a screen of as many pixels, with shortcuts to put something on it.</summary>
public abstract class CanvasTest : ErrorWatch
{
    protected const float Frame = 1 / 60f;
    protected readonly NoGraphics picture = new();
    protected readonly Canvas canvas;

    protected CanvasTest()
    {
        GameLoop.Boot(new EngineOptions { Graphics = picture });
        canvas = new SceneObject("Canvas").Add<Canvas>();
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    protected static CanvasRect Box(
        string name,
        Transform parent,
        float width = 100,
        float height = 100,
        float x = 0,
        float y = 0
    )
    {
        var box = (CanvasRect)new SceneObject(name, parent).Transform;
        box.SizeDelta = new(width, height);
        box.AnchoredPosition = new(x, y);
        return box;
    }

    /// <summary>Fills a rectangle with one colour.</summary>
    protected static RawPicture Paint(CanvasRect box, Color color)
    {
        var paint = box.Owner.Add<RawPicture>();
        paint.Texture = Texture.White;
        paint.Color = color;
        return paint;
    }
}
