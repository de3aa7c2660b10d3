/*
 * Tests effects that play over time: particles, animation clips and films. Each test boots the
 * engine with a NoGraphics, whose Drawn list shows what a step has drawn. Effects advance by the
 * seconds given to GameLoop.Step, so the expected values follow from the sum of the steps. Films
 * also load in the background, and their results reach the player only in a later step. The engine
 * is static, so Dispose must close it before the next test boots it.
 */
using System.Numerics;
using Engine;
using TestKit;
using Xunit;

public class EffectTests : ErrorWatch
{
    readonly NoGraphics picture = new();

    public EffectTests()
    {
        GameLoop.Boot(new EngineOptions { Graphics = picture, RandomSeed = 1 });
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = true;
        // The camera looks along +Z, so from here it sees the objects at z = 0.
        camera.Transform.Position = new(0, 0, -10);
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    [Fact]
    public void Particles_are_created_change_and_are_removed()
    {
        var sparks = new SceneObject("Sparks").Add<Particles>();
        sparks.Style = new()
        {
            Burst = 5,
            Rate = 10,
            Duration = 0.5f,
            Life = new(1),
            Speed = new(2),
            Direction = 0,
            Spread = 0,
            Size = new(1),
            EndSize = 0,
            Colors = [(0, new(1, 1, 1)), (1, new(1, 1, 1, 0))],
        };
        // This step creates the burst of 5 and, at 10 a second for 0.1 s, one more.
        GameLoop.Step(0.1f);
        Assert.Equal(6, sparks.Living);
        for (var i = 0; i < 5; i++)
            GameLoop.Step(0.1f);
        // After 0.6 s the emitter has passed its Duration of 0.5 s. It made 5 + 10 × 0.5 = 10
        // particles, and none has yet lived its full second.
        Assert.False(sparks.Playing);
        Assert.Equal(10, sparks.Living);
        // A particle does not age in the step that creates it, so after six steps the first one is
        // 0.5 s old. That is half its life: size and alpha have fallen from 1 to 0.5, and at speed
        // 2 it has moved 1 along X.
        var first = sparks.All[0];
        Assert.Equal(
            (0.5, 0.5, 1.0),
            (Math.Round(first.Size, 3), Math.Round(first.Color.A, 3), Math.Round(first.Position.X, 3))
        );
        // Each particle takes 6 corners, two triangles, and all 10 go into a single draw.
        Assert.Equal(60, picture.Drawn.Single().Corners.Length);
        for (var i = 0; i < 11; i++)
            GameLoop.Step(0.1f);
        Assert.Equal(0, sparks.Living);

        // Max cuts the 5 + 1 particles of a first step down to 3. The clock must go back to 0, as
        // it has run past Duration.
        sparks.Max = 3;
        sparks.Clock = 0;
        sparks.Play();
        GameLoop.Step(0.1f);
        Assert.Equal(3, sparks.Living);
        sparks.Clear();
        sparks.Driven = true;
        GameLoop.Step(0.1f);
        Assert.Empty(picture.Drawn);
    }

    sealed class Listener : Component
    {
        public string Heard = "";

        /// <summary>
        /// The clip below calls these two methods by their names as text, so a rename here must be
        /// repeated there.
        /// </summary>
        void AtStart() => Heard += "start ";

        void AtEnd() => Heard += "end ";
    }

    [Fact]
    public void A_clip_moves_its_objects_and_reports_its_end_once()
    {
        var root = new SceneObject("Movie");
        var flag = new SceneObject("Flag", root.Transform);
        var listener = root.Add<Listener>();
        var player = root.Add<ClipPlayer>();
        player.Clips =
        [
            new("Open", Length: 1)
            {
                Tracks = [new("Flag", ClipValue.Position, [(0, default), (1, new(10, 0, 0))])],
                Calls = [new(0, "AtStart"), new(1, "AtEnd")],
            },
            new("Back", Length: 1) { Tracks = [new("Flag", ClipValue.Position, [(0, default)])] },
        ];
        // Two steps of 0.25 s reach the middle of the clip, where X is halfway from 0 to 10.
        player.Play("Open");
        for (var i = 0; i < 2; i++)
            GameLoop.Step(0.25f);
        Assert.Equal(5, flag.Transform.LocalPosition.X, 0.01);
        // These steps run far past the clip's length of 1 s. The flag stays at its last key, and
        // AtEnd must not be called again.
        for (var i = 0; i < 8; i++)
            GameLoop.Step(0.25f);
        Assert.Equal(10, flag.Transform.LocalPosition.X, 0.01);
        Assert.Equal("start end ", listener.Heard);
        // The fade mixes both clips by weight: after 0.25 of 0.5 s, half of 10 and half of 0 give
        // 5.
        player.Fade("Back", seconds: 0.5f);
        GameLoop.Step(0.25f);
        Assert.Equal(5, flag.Transform.LocalPosition.X, 0.01);
        GameLoop.Step(0.25f);
        Assert.Equal(0, flag.Transform.LocalPosition.X, 0.01);
    }

    [Fact]
    public void A_film_shows_its_pictures_in_time_and_ends()
    {
        static byte[] Picture(float red)
        {
            var picture = new Texture(16, 8);
            // Counts through the pixels row by row: 17 is x = 1, y = 1.
            for (var at = 0; at < 16 * 8; at++)
                picture.Set(at % 16, at / 16, new(red, 0, 0));
            return picture.ToJpeg(quality: 95);
        }
        var file = new MemoryStream();
        // At rate 10 each picture lasts 0.1 s, so the film ends after 0.3 s.
        Film.Write(file, rate: 10, [Picture(0), Picture(0.5f), Picture(1)], (SoundBank.Rate / 3, [1]));
        var folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllBytes(Path.Combine(folder, "opening.film"), file.ToArray());
        Assets.AddSource(new FolderSource(folder));
        var player = new SceneObject("Film").Add<FilmPlayer>();
        var screen = new SceneObject("Screen").Add<RawPicture>();
        player.Clip = "opening";
        var ready = false;
        // Prepare only starts the work. Prepared is raised later, during a step, so the handler
        // must be added first.
        player.Prepared += () => ready = true;
        Assert.True(player.Prepare());
        Steps(0.01f);
        Assert.True(ready && player is { Frame: 0, Count: 3 });
        player.ShowOn(screen);
        Assert.True(screen.Texture is { Width: 16, Height: 8 } first && first.Get(3, 3).R < 0.1f);
        player.Play();
        Assert.NotNull(GameLoop.Sound.Create(Film.EventPath));
        // The film's clock goes to 0.15 s here, in the middle of the second picture, then to 0.25
        // s in the third and 0.35 s past the end. JPEG changes colours slightly, so the checks
        // allow a range.
        Steps(0.1f);
        Steps(0.05f);
        Assert.InRange(screen.Texture.Get(3, 3).R, 0.4f, 0.6f);
        Steps(0.1f);
        Assert.True(screen.Texture.Get(3, 3).R > 0.9f);
        Steps(0.1f);
        Assert.Equal(player.Count, player.Frame);

        player.Clip = "nothing";
        Assert.False(player.Prepare());
        Directory.Delete(folder, recursive: true);

        static void Steps(float seconds)
        {
            // The first step advances time and can start background work. Once that is done, a
            // step of zero seconds takes in its result without moving the film on.
            GameLoop.Step(seconds);
            SpinWait.SpinUntil(static () => !BackgroundWork.IsAnyRunning);
            GameLoop.Step(0);
        }
    }

    [Fact]
    public void A_painted_film_pans_and_crossfades_the_games_pictures()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        WritePaintedFilm(folder);
        Assets.AddSource(new FolderSource(folder));
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var player = canvas.Owner.Add<FilmPlayer>();
        var screen = new SceneObject("Screen", canvas.Transform).Add<RawPicture>();
        screen.Box.Size = new(200, 100);
        player.Clip = "opening";
        // Playing starts inside a step of zero seconds, so the times below count from the film's
        // beginning.
        player.Prepared += player.Play;
        Assert.True(player.Prepare());
        player.ShowOn(screen);
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    GameLoop.Step(0);
                    return player.Playing;
                },
                10_000
            )
        );

        // The first painting fades in from black and comes nearer.
        GameLoop.Step(0.5f);
        Assert.Equal(["day 128 255"], VisiblePaintings());
        // At 2.5 s the view is halfway through its 5 s, 4 of its own and 1 of fading out. The zoom
        // from 1 to 2 stands at 1.5, so 1 / 1.5 of the width is visible.
        GameLoop.Step(2f);
        Assert.Equal(1 / 1.5f, Uvs("day").Max(static uv => uv.X) - Uvs("day").Min(static uv => uv.X), 0.01f);
        // The next painting lies at the bottom with its figure in front of it, while the first one fades out over both.
        GameLoop.Step(2f);
        Assert.Equal(["night 255 255", "king 128 255", "day 255 128"], VisiblePaintings());
        GameLoop.Step(1f);
        Assert.Equal(["night 255 255", "king 128 255"], VisiblePaintings());
        // The clock stands at 8.5 s, past the two shots of 4 s. The pictures are still drawn,
        // opaque but black.
        GameLoop.Step(3f);
        Assert.Equal(player.Count, player.Frame);
        Assert.Equal(["night 0 255", "king 0 255"], VisiblePaintings());
        Directory.Delete(folder, recursive: true);

        // Lists paintings in drawing order, back to front, with the red and alpha of their first
        // corner. Red shows the fade from or to black, alpha the crossfade.
        string[] VisiblePaintings() =>
            [
                .. Shown()
                    .Select(static drawn => $"{drawn.Texture!.Name} {drawn.Colors.First().R} {drawn.Colors.First().A}"),
            ];
        IEnumerable<Vector2> Uvs(string picture) => Shown().Single(drawn => drawn.Texture!.Name == picture).Uvs;
        // Skips what is drawn without a named texture, as only the paintings matter here.
        IEnumerable<Drawn> Shown() => picture.Drawn.Where(static drawn => drawn.Texture is { Name.Length: > 0 });
    }

    /// <summary>Writes a film with two paintings and a figure in front of the second one.</summary>
    static void WritePaintedFilm(string folder)
    {
        foreach (var (name, width) in new (string, int)[] { ("day", 200), ("night", 200), ("king", 50) })
            File.WriteAllBytes(Path.Combine(folder, name + ".png"), new Texture(width, 100).ToPng());
        // The film's text finds the pictures by file name without extension. A shot line gives
        // seconds, picture, and the first and last view as x, y and zoom; a line with "+" puts a
        // figure into the shot above it.
        using (var file = File.Create(Path.Combine(folder, "opening.film")))
            Film.Write(
                file,
                "film opening fade=1\n4 day .5,.5,1 .5,.5,2\n4 night .5,.5,1 .5,.5,1\n+ king .5,0,.5 #808080"
            );
    }

    [Theory]
    [InlineData("4 day .5,.5,1 .5,.5,1", 1)]
    [InlineData("film a fade=1\n4 day .5,.5,.5 .5,.5,1", 2)]
    [InlineData("film a fade=1\nNaN day .5,.5,1 .5,.5,1", 2)]
    [InlineData("film a fade=1\n\n+ king .5,0,.5 #808080", 3)]
    public void A_wrong_line_of_a_film_is_named(string film, int line) =>
        Assert.Equal(line, Assert.Throws<FilmShotsException>(() => FilmShots.Read(film)).Line);
}
