/*
 * Builds the shared benchmark scene out of engine objects and redraws it on request. The
 * constructor boots the engine on the given graphics, then creates the camera, the sprites, the
 * water panel and the text. After that, DrawFrame only moves the sprites, advances the water and
 * steps the game loop. Layout coordinates are pixels, which are divided by PixelsPerUnit wherever
 * they become positions.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>The scene as the game would build it: an object for each sprite, moved by its transform.</summary>
sealed class EngineDrawing
{
    const float PixelsPerUnit = 100;
    readonly Transform[] sprites;
    readonly Material water;
    readonly int seconds = Shader.IdOf("_Seconds");
    int frame;

    public EngineDrawing(IGraphics graphics)
    {
        GameLoop.Boot(new EngineOptions { Graphics = graphics, DataFolder = PackedContent.Folder });
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = true;
        // Half the visible height: 720 / 100 / 2 = 3.6 units. With the camera at (6.4, 3.6), the
        // layout's origin falls on the lower left corner of the picture.
        camera.Size = DrawnScene.Height / PixelsPerUnit / 2;
        camera.Background = new(0.1f, 0.1f, 0.2f);
        camera.Transform.Position = new(
            DrawnScene.Width / PixelsPerUnit / 2,
            DrawnScene.Height / PixelsPerUnit / 2,
            -1
        );

        var atlas = Atlas();
        // Use a loop instead of LINQ, as in all code before the first frame: a query would have to be compiled at run
        // time.
        const int row = DrawnScene.AtlasSide / DrawnScene.Tile;
        var sheet = new Sprite?[row * row];
        sprites = new Transform[DrawnScene.Sprites];
        for (var i = 0; i < sprites.Length; i++)
        {
            ref readonly var p = ref DrawnScene.StartPieces[i];
            // Turns the pixel corner of a tile into its index in a sheet of 32 x 32. For U = 48
            // and V = 32 this is (32 * 32 + 48) / 16 = 67, which is row 2, column 3. Sprites with
            // the same tile share one Sprite object, made on first use.
            ref var sprite = ref sheet[(int)(p.V * row + p.U) / DrawnScene.Tile];
            sprites[i] = Show(p, sprite ??= Part(p, atlas)).Transform;
        }
        var panel = Show(DrawnScene.Water, Part(DrawnScene.Water, atlas));
        panel.SortingOrder = 1;
        panel.SharedMaterial = water = new Material(new Shader("Water", DrawnScene.WaterShader));
        WriteText();
    }

    public void DrawFrame()
    {
        // Counts up before drawing, so the first picture shows frame 1 and the sprites have
        // already left their start positions.
        frame++;
        for (var i = 0; i < sprites.Length; i++)
        {
            var (x, y) = DrawnScene.PositionOf(i, frame);
            sprites[i].LocalPosition = new(x / PixelsPerUnit, y / PixelsPerUnit, 0);
        }
        water.Set(seconds, frame / 60f);
        GameLoop.Step(1 / 60f);
    }

    /// <summary>
    /// Chooses the scale so that the part appears p.Width pixels wide. The water is 512 texels wide
    /// and must cover 400 pixels: 100 * 512 / 400 = 128 texels per unit, hence 4 units.
    /// </summary>
    static Sprite Part(in Piece p, Texture atlas) =>
        new()
        {
            Texture = atlas,
            Area = new(p.U, p.V, p.UWidth, p.VHeight),
            Pivot = Vector2.Zero,
            PixelsPerUnit = PixelsPerUnit * p.UWidth / p.Width,
        };

    static SpriteRenderer Show(in Piece p, Sprite sprite)
    {
        var renderer = new SceneObject("Sprite").Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        renderer.Transform.LocalPosition = new(p.X / PixelsPerUnit, p.Y / PixelsPerUnit, 0);
        return renderer;
    }

    static Texture Atlas()
    {
        var texture = new Texture(DrawnScene.AtlasSide, DrawnScene.AtlasSide);
        texture.SetAll(DrawnScene.Atlas());
        return texture;
    }

    /// <summary>Adds the text on a canvas over the sprites. One unit of this canvas is a pixel.</summary>
    static void WriteText()
    {
        var canvas = new SceneObject("Text").Add<Canvas>();
        canvas.Mode = CanvasMode.World;
        canvas.SortingLayer = "Highest";
        canvas.Transform.LocalScale = new(1 / PixelsPerUnit);
        canvas.Transform.LocalPosition = default;
        for (var i = 0; i < DrawnScene.Lines.Length; i++)
        {
            var line = new SceneObject("Line", canvas.Transform).Add<Label>();
            line.Style = new()
            {
                Size = DrawnScene.TextSize,
                Wrap = false,
                Rich = false,
            };
            line.Text = DrawnScene.Lines[i].Text;
            // With the pivot at the upper left corner, the position set below is the upper edge
            // that TopOf returns.
            line.Box.Pivot = new(0, 1);
            line.Box.Size = new(850, DrawnScene.TextSize * 1.5f);
            line.Transform.LocalPosition = new(10, DrawnScene.TopOf(i), 0);
        }
    }
}
