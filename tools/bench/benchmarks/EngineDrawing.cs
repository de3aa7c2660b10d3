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
        GameLoop.Boot(new EngineOptions { Graphics = graphics });
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Orthographic, camera.Size, camera.Background) = (true, DrawnScene.Height / PixelsPerUnit / 2, new(0.1f, 0.1f, 0.2f));
        camera.Transform.Position = new(DrawnScene.Width / PixelsPerUnit / 2, DrawnScene.Height / PixelsPerUnit / 2, -1);

        var atlas = Atlas();
        sprites = [.. DrawnScene.Start.Select(p => Show(p, atlas).Transform)];
        var panel = Show(DrawnScene.Water, atlas);
        panel.SortingOrder = 1;
        panel.Shared = water = new Material(new Shader("Water", DrawnScene.WaterShader));
        new SceneObject("Text").Add<StillPieces>();
    }

    public void Frame()
    {
        frame++;
        for (var i = 0; i < sprites.Length; i++)
        {
            var (x, y) = DrawnScene.At(i, frame);
            sprites[i].LocalPosition = new(x / PixelsPerUnit, y / PixelsPerUnit, 0);
        }
        water.Set(seconds, frame / 60f);
        GameLoop.Step(1 / 60f);
    }

    static SpriteRenderer Show(in Piece p, Texture atlas)
    {
        var shown = new SceneObject("Sprite").Add<SpriteRenderer>();
        shown.Sprite = new() { Texture = atlas, Area = new(p.U, p.V, p.UWidth, p.VHeight), Pivot = Vector2.Zero, PixelsPerUnit = PixelsPerUnit * p.UWidth / p.Width };
        shown.Transform.LocalPosition = new(p.X / PixelsPerUnit, p.Y / PixelsPerUnit, 0);
        return shown;
    }

    static Texture Atlas()
    {
        var texture = new Texture(DrawnScene.AtlasSide, DrawnScene.AtlasSide);
        texture.SetAll(DrawnScene.Atlas());
        return texture;
    }

    /// <summary>Text that does not change, kept as a canvas keeps it.</summary>
    sealed class StillPieces : Component, IDrawSource
    {
        readonly DrawBatch batch = new();

        protected override void WhenEnabled()
        {
            DrawSources.Add(this);
            var corners = batch.AddQuads(Material.Sprites, Atlas(), DrawnScene.Glyphs);
            for (var i = 0; i < corners.Length; i++)
            {
                var p = DrawnScene.Text[i / 4];
                var (right, top) = (i % 4 > 1 ? 1 : 0, i % 4 is 1 or 2 ? 1 : 0);
                corners[i] = new()
                {
                    Position = new((p.X + p.Width * right) / PixelsPerUnit, (p.Y + p.Height * top) / PixelsPerUnit),
                    Uv = new Vector2(p.U + p.UWidth * right, p.V + p.VHeight * top) / DrawnScene.AtlasSide, Color = new(255, 255, 255),
                };
            }
        }

        public void Draw(Camera? camera, DrawStream stream) => stream.Add(batch, Matrix4x4.Identity, Layers.Sorting.Length - 1, 0, 0, this);
    }
}
