using System.Numerics;
using Engine;
using TestKit;
using Xunit;

/// <summary>Tests of drawing with OpenGL, without a display.</summary>
public sealed class OpenGlTests : ErrorWatch
{
    readonly GameWindow window = new("Test", 64, 32, offScreen: true);
    readonly Camera camera;

    public OpenGlTests()
    {
        GameLoop.Boot(new EngineOptions { Graphics = window.Graphics });
        camera = MakeCamera("Camera");
    }

    static Camera MakeCamera(string name)
    {
        var camera = new SceneObject(name).Add<Camera>();
        camera.Orthographic = true;
        camera.Size = 0.16f; // one pixel of a picture is one pixel of the window
        camera.Transform.Position = new(0, 0, -1);
        return camera;
    }

    public override void Dispose()
    {
        GameLoop.Close();
        window.Dispose();
        base.Dispose();
    }

    static Texture Plain(Color color, int side = 16)
    {
        var texture = new Texture(side, side);
        texture.SetAll(
            Enumerable
                .Repeat(
                    new Color32(
                        (byte)(color.R * 255),
                        (byte)(color.G * 255),
                        (byte)(color.B * 255),
                        (byte)(color.A * 255)
                    ),
                    side * side
                )
                .ToArray()
        );
        return texture;
    }

    static SpriteRenderer Show(Texture texture, float x = 0, string shader = "Sprites/Default")
    {
        var renderer = new SceneObject("Sprite").Add<SpriteRenderer>();
        renderer.Sprite = new() { Texture = texture, Area = new(0, 0, texture.Width, texture.Height) };
        renderer.Transform.Position = new(x, 0, 0);
        renderer.SharedMaterial = new Material(Shader.Named(shader)!);
        return renderer;
    }

    static void AssertColor(Color expected, Color found) =>
        Assert.True(
            Vector3.Distance(new(expected.R, expected.G, expected.B), new(found.R, found.G, found.B)) < 0.02f,
            $"expected {expected}, found {found}"
        );

    [Fact]
    public void Pictures_are_placed_and_blended_correctly()
    {
        camera.Background = new(0, 0, 1);
        var quarter = Plain(new(1, 0, 0));
        for (var y = 8; y < 16; y++)
        for (var x = 0; x < 16; x++)
            quarter.Set(x, y, new(1, 0, 0, 0.5f));
        quarter.Apply();
        Show(quarter);
        GameLoop.Step(0.1f);
        var screen = Draw.Screenshot();
        Assert.Equal((64, 32), (screen.Width, screen.Height));
        AssertColor(new(0, 0, 1), screen.Get(1, 1));
        AssertColor(new(1, 0, 0), screen.Get(32, 12)); // the lower half
        AssertColor(new(0.5f, 0, 0.5f), screen.Get(32, 20));
    }

    [Theory]
    [InlineData("Sprites/Default")]
    [InlineData("Quorl/UI/Default")]
    public void A_sheet_too_high_for_the_graphics_card_is_split_into_pieces(string shader)
    {
        const int side = 16;
        const int gap = 2;
        const int height = 4224; // two pieces
        var highTexture = new Texture(side, height);
        highTexture.SetAll([
            .. Enumerable
                .Range(0, side * height)
                .Select(static i => i < side * height / 2 ? new Color32(255, 0, 0) : new Color32(0, 255, 0)),
        ]);
        var sheet = Texture.FromFile(highTexture.ToPng());
        Show(sheet, -0.16f, shader).Sprite = new()
        {
            Texture = sheet,
            Area = new(0, height / 2 - gap - side, side, side),
        };
        Show(sheet, 0.16f, shader).Sprite = new() { Texture = sheet, Area = new(0, height / 2 + gap, side, side) };
        GameLoop.Step(0.1f);
        var screen = Draw.Screenshot();
        foreach (
            var (x, color) in new (int, Color)[]
            {
                (10, new(1, 0, 0)),
                (22, new(1, 0, 0)),
                (42, new(0, 1, 0)),
                (54, new(0, 1, 0)),
            }
        )
            AssertColor(color, screen.Get(x, 16));
        // Large textures are stored in several pieces, but their pixels are read as if they were one picture.
        AssertColor(new(1, 0, 0), sheet.Get(3, height / 2 - 1));
        AssertColor(new(0, 1, 0), sheet.Get(3, height / 2));
    }

    [Fact]
    public void Unused_pictures_leave_a_full_graphics_card_and_are_reloaded_from_file()
    {
        var folder = Directory.CreateTempSubdirectory("ordovan-test-").FullName;
        try
        {
            File.WriteAllBytes(Path.Combine(folder, "Red.png"), Plain(new(1, 0, 0)).ToPng());
            GameLoop.Boot(new EngineOptions { Graphics = window.Graphics, MaxPictureBytes = 0 });
            MakeCamera("Camera");
            Assets.AddSource(new FolderSource(folder));
            var shown = Show(Assets.Load<Texture>("Red")!);
            GameLoop.Step(0.1f);
            var bytesWithPicture = Draw.PictureBytes;
            shown.Owner.SetActive(false);
            for (var i = 0; i < 700; i++)
                GameLoop.Step(0.1f);
            Assert.True(Draw.PictureBytes < bytesWithPicture);
            shown.Owner.SetActive(true);
            GameLoop.Step(0.1f);
            AssertColor(new(1, 0, 0), Draw.Screenshot().Get(32, 16));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void Every_shader_compiles()
    {
        Assert.Contains("Quorl/UI/DefaultHole", Shader.Names);
        foreach (var name in Shader.Names)
        foreach (var keyword in new[] { "", "_GRAY", "_SPLITALPHA", "_HORIZONTAL", "_VERTICAL", "UI_CIRCLEORRECT" })
            Show(Plain(new(1, 1, 1)), shader: name).OwnMaterial[keyword] = true;
        GameLoop.Step(0.1f);
    }

    [Fact]
    public void A_broken_shader_names_its_line_and_shows_a_placeholder()
    {
        Expect("Shader \"Broken\": 0:2(");
        Show(Plain(new(0, 1, 0))).SharedMaterial = new Material(
            new Shader("Broken", "void main() {\n result = nothing; }")
        );
        GameLoop.Step(0.1f);
        AssertColor(new(1, 0, 1), Draw.Screenshot().Get(32, 16));
    }

    [Fact]
    public void Shaders_read_the_values_of_their_material_or_else_the_global_ones()
    {
        var shader = new Shader(
            "Values",
            """
            uniform vec4 _Test = vec4(0.25);
            uniform float _TestWide;
            uniform sampler2D _TestTable;
            uniform bool TEST_ON;
            void main() { result = vec4(_Test.r, _TestWide, TEST_ON ? texelFetch(_TestTable, ivec2(1, 0), 0).b : 0.0, 1); }
            """
        );
        var renderer = Show(Plain(new(1, 1, 1)));
        renderer.SharedMaterial = new(shader);
        GameLoop.Step(0.1f);
        AssertColor(new(0.25f, 0, 0), Draw.Screenshot().Get(32, 16));
        // A texture that holds a table keeps its numbers even where alpha is 0.
        var table = new Texture(2, 1, Filter.Point) { Exact = true };
        table.Set(1, 0, new(0, 0, 0.75f, 0));
        Draw.SetGlobal(Shader.IdOf("_TestWide"), 1);
        Draw.SetGlobal(Shader.IdOf("_TestTable"), table);
        renderer.OwnMaterial.Set(Shader.IdOf("_Test"), Vector4.One);
        renderer.OwnMaterial["TEST_ON"] = true;
        GameLoop.Step(0.1f);
        AssertColor(new(1, 1, 0.75f), Draw.Screenshot().Get(32, 16));
    }

    sealed class MaskedPicture : Component, IDrawSource
    {
        readonly DrawBatch batch = new();

        public void Show(Texture picture, Material material)
        {
            var corners = batch.AddQuads(material, picture, quads: 1);
            for (var i = 0; i < 4; i++)
            {
                var x = i is 2 or 3 ? 1 : 0;
                var y = i is 1 or 2 ? 1 : 0;
                corners[i] = new()
                {
                    Position = new Vector2(x - 0.5f, y - 0.5f) * 0.3f,
                    Uv = new(x, y),
                    Uv2 = new(0.5f + x * 0.5f, y),
                    Color = new(255, 255, 255),
                };
            }
            DrawSources.Add(this);
        }

        public void Draw(Camera? camera, DrawStream stream) =>
            stream.Add(batch, Matrix4x4.Identity, layer: 0, order: 0, distance: 0, this);
    }

    [Fact]
    public void A_mask_has_its_own_texture_coordinates()
    {
        // Only the right half of the mask is used. The left part of that half shows the picture, the right part hides
        // it.
        var mask = new Texture(4, 1, Filter.Point);
        mask.SetAll([new(255, 255, 255, 0), new(255, 255, 255, 0), new(255, 255, 255), new(255, 255, 255, 0)]);
        new SceneObject("Picture")
            .Add<MaskedPicture>()
            .Show(Plain(new(1, 0, 0)), new(Shader.Named("Quorl/UI/Default_Mask")!));
        Draw.SetGlobal(Shader.IdOf("_MaskTex"), mask);
        GameLoop.Step(0.1f);
        AssertColor(new(1, 0, 0), Draw.Screenshot().Get(25, 16));
        AssertColor(new(0, 0, 0), Draw.Screenshot().Get(39, 16));
    }

    [Fact]
    public void A_camera_draws_into_a_target_that_another_one_shows()
    {
        var target = RenderTarget.Rent(16, 16);
        camera.Target = target;
        camera.Background = new(0, 0, 0, 0);
        Show(Plain(new(0, 1, 0), side: 4), x: 0);
        camera.Render();
        var read = new Texture(16, 16);
        target.ReadInto(read);
        Assert.Equal((0f, 1f), (read.Get(0, 0).A, read.Get(8, 8).A));
        var copy = RenderTarget.Rent(8, 8);
        Draw.Copy(target, copy, new Material(Shader.Named("Sprites/Default")!) { Color = new(1, 0.5f, 1) });
        var small = new Texture(8, 8);
        copy.ReadInto(small);
        AssertColor(new(0, 0.5f, 0), small.Get(4, 4));
    }

    sealed class Inverted : Component
    {
        readonly Material material = new(
            new Shader(
                "Inverted",
                """
                uniform sampler2D _MainTex;
                void main() { result = vec4(1.0 - texture(_MainTex, uv).rgb, 1); }
                """
            )
        );

        protected override void WhenImage(RenderTarget source, RenderTarget result) =>
            Draw.Copy(source, result, material);
    }

    [Fact]
    public void An_image_effect_changes_what_its_own_camera_shows()
    {
        camera.Background = new(1, 0, 0);
        camera.Owner.Add<Inverted>();
        Show(Plain(new(0, 1, 0), side: 4), x: -0.1f);
        var second = MakeCamera("Second");
        second.Depth = 1;
        second.Mask = Layers.Mask("UI");
        Show(Plain(new(0, 0, 1), side: 4), x: 0.1f).Owner.Layer = Layers.Of("UI");
        camera.Mask = Layers.Mask("Default");
        GameLoop.Step(0.1f);
        var screen = Draw.Screenshot();
        AssertColor(new(0, 1, 1), screen.Get(1, 1));
        AssertColor(new(1, 0, 1), screen.Get(22, 16));
        AssertColor(new(0, 0, 1), screen.Get(42, 16));
    }

    [Fact]
    public void A_picture_file_survives_writing_and_reading_and_a_broken_one_shows()
    {
        var picture = Plain(new(1, 0, 0));
        picture.Set(3, 5, new(0, 1, 0, 0.5f));
        var read = Texture.FromFile(picture.ToPng());
        Assert.Equal(picture.Get(3, 5), read.Get(3, 5));
        Show(read);
        GameLoop.Step(0.1f);
        AssertColor(picture.Get(3, 5), read.Get(3, 5)); // this time read back from the graphics card
        Expect("picture cannot be read");
        Assert.True(Texture.FromFile("no picture"u8.ToArray()).Width > 1);
        // A few bytes that claim to be 16384 by 16384 pixels must not take a gigabyte.
        byte[] huge = [.. "qoif"u8, 0, 0, 64, 0, 0, 0, 64, 0, 4, 0, .. new byte[31]];
        Expect("16384 by 16384 pixels cannot be shown");
        Assert.InRange(Texture.FromFile(huge).Width, 2, 100);
    }

    [Fact]
    public void Behind_a_cover_pictures_load_in_the_background_until_none_is_missing()
    {
        Show(Texture.FromFile(Plain(new(1, 0, 0)).ToPng()));
        GpuUploads.Covered = true;
        GameLoop.Step(0.1f);
        AssertColor(new(0, 0, 0), Draw.Screenshot().Get(32, 16));
        var end = GpuUploads.Uncover(() => { });
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    GameLoop.Step(0.1f);
                    return !end.MoveNext();
                },
                TimeSpan.FromSeconds(60)
            )
        );
        Assert.False(GpuUploads.Covered);
        AssertColor(new(1, 0, 0), Draw.Screenshot().Get(32, 16));

        end = GpuUploads.Uncover(() => { });
        for (var i = 0; i < 10; i++)
        {
            GameLoop.Step(0.1f);
            GpuUploads.KeepLoadingScreen(); // the scene is still being built
            Assert.True(end.MoveNext());
        }
    }

    [Fact]
    public void A_window_opens_before_its_background_has_loaded()
    {
        var background = Texture.FromFile(Plain(new(1, 0, 0)).ToPng());
        background.CanAppearLater = true;
        Show(background);
        GameLoop.StepLive(0.1);
        AssertColor(new(0, 0, 0), Draw.Screenshot().Get(32, 16));
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    GameLoop.StepLive(0.1);
                    return Draw.Screenshot().Get(32, 16).R > 0;
                },
                TimeSpan.FromSeconds(60)
            )
        );
    }
}
