/*
 * Checks sorting, batching, precision, camera mathematics, line shapes, visibility calls and
 * allocations by reading what a NoGraphics object recorded. The constructor boots the engine with
 * it on a screen of 1000x500 and places an orthographic camera that looks at the origin. The tests
 * create renderers, step frames and inspect the recorded triangles, their sources or the number of
 * draw calls. Dispose closes the engine after each test.
 */
using System.Numerics;
using Engine;
using TestKit;
using Xunit;

/// <summary>Tests of what is drawn where and in which order, without a graphics card.</summary>
public class DrawingTests : ErrorWatch
{
    readonly NoGraphics picture = new();
    readonly Camera camera;
    /// <summary>
    /// Its 100 pixels make one unit, so it covers 50x50 pixels on the screen.
    /// </summary>
    readonly Sprite sprite = new() { Texture = new(100, 100), Area = new(0, 0, 100, 100) };

    public DrawingTests()
    {
        GameLoop.Boot(
            new EngineOptions
            {
                Graphics = picture,
                Width = 1000,
                Height = 500,
            }
        );
        camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Orthographic = true; // 10 units high: 50 pixels are one unit
        camera.Transform.Position = new(0, 0, -10);
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    SpriteRenderer Show(string name, float x = 0, float y = 0, float z = 0)
    {
        var renderer = new SceneObject(name).Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        renderer.Transform.Position = new(x, y, z);
        return renderer;
    }

    /// <summary>
    /// The names come in drawing order, with the lowest object first. The record holds the last
    /// frame only, and each source must be an EngineObject.
    /// </summary>
    string[] Order() => [.. picture.Drawn.Select(d => ((EngineObject)d.Source!).Name)];

    [Fact]
    public void Layer_then_order_then_distance_then_age_decide_what_lies_on_top()
    {
        Show("near", z: -1);
        Show("older twin");
        Show("younger twin");
        Show("far", z: 5);
        Show("highest").SortingLayer = "Highest";
        Show("terrain").SortingLayer = "Terrain";
        // At z = 9 this is the object furthest from the camera, yet it must cover the near one,
        // because order counts before distance.
        Show("order 1", z: 9).SortingOrder = 1;
        Show("order -1").SortingOrder = -1;
        GameLoop.Step(0.1f);
        Assert.Equal(
            ["terrain", "order -1", "far", "older twin", "younger twin", "near", "order 1", "highest"],
            Order()
        );
    }

    [Fact]
    public void Adjacent_objects_with_one_material_and_texture_share_a_draw_call()
    {
        for (var i = 0; i < 50; i++)
            Show("same", i * 0.1f);
        Show("other texture").Sprite = new Sprite { Texture = new(10, 10), Area = new(0, 0, 10, 10) };
        // The camera sees 20 units across, from -10 to 10, so this one is left out. With the one
        // on the masked layer also missing, 50 + 1 sprites remain, in one draw call for each
        // texture.
        Show("outside", x: 30);
        Show("other layer").Owner.Layer = Layers.Of("UI");
        camera.Mask = Layers.Mask("Default");
        GameLoop.Step(0.1f);
        Assert.Equal(51, picture.Drawn.Count);
        Assert.Equal(2, Draw.Calls);
    }

    /// <summary>
    /// The corners come out exact only if the large camera position is taken off before precision
    /// is lost. The tile then lies in the middle of the screen, at (500, 250), and turned by 45
    /// degrees it reaches half its diagonal, 25 * sqrt(2) = 35.4 pixels, to each side.
    /// </summary>
    [Fact]
    public void Corner_points_stay_exact_far_out_on_the_map()
    {
        const float coordinate = 2_400_000; // single precision has steps of a quarter this far out
        camera.Transform.Position = new(coordinate, coordinate, -10);
        var tile = Show("tile", coordinate, coordinate);
        tile.Transform.LocalAngles = new(0, 0, 45);
        GameLoop.Step(0.1f);
        var (min, max) = picture.Drawn.Single().Extent;
        var half = 25 * MathF.Sqrt(2);
        Assert.Equal(500 - half, min.X, 0.01);
        Assert.Equal(250 + half, max.Y, 0.01);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_camera_leads_from_the_world_to_the_screen_and_back(bool orthographic)
    {
        camera.Orthographic = orthographic;
        camera.Transform.Position = new(3, 4, -20);
        camera.Transform.LocalAngles = new(20, 30, 10);
        // The place is 2 to the right, 1 up and 15 ahead as seen from the camera, so its pixel
        // must lie right of and above the middle, with a Z of 15.
        var place = camera.Transform.PointToWorld(new(2, 1, 15));
        var pixel = camera.ToScreen(place);
        Assert.Equal(15, pixel.Z, 0.001);
        Assert.True(pixel.X > 500 && pixel.Y > 250, "right and above must be right and above on the screen");
        Assert.True(Vector3.Distance(place, camera.ToWorld(pixel)) < 0.001);
        var ray = camera.RayAt(new(pixel.X, pixel.Y));
        // The cross product is zero only if the place lies on the ray's line.
        Assert.True(Vector3.Cross(place - ray.From, ray.Along).Length() < 0.001);

        // An object must be drawn at the pixel that the camera has calculated for its position.
        Show("there", place.X, place.Y, place.Z);
        GameLoop.Step(0.1f);
        Assert.Contains(picture.At(new(pixel.X, pixel.Y)), d => d.Source is SpriteRenderer { Name: "there" });
    }

    [Fact]
    public void A_line_has_neither_overlaps_nor_gaps()
    {
        var line = new SceneObject("Line").Add<LineRenderer>();
        // The points include slopes, level and upright pieces, and a sharp turn of about 124
        // degrees at the origin, where pieces would overlap most easily.
        Vector3[] points = [new(-6, 0, 0), new(-3, 2, 0), new(0, 0, 0), new(0, 3, 0), new(4, 3, 0), new(6, -2, 0)];
        line.SetPoints(points);
        line.Width = 0.8f;
        line.CornerPoints = 6;
        GameLoop.Step(0.1f);
        var corners = picture.Drawn.SelectMany(d => d.Corners).ToArray();
        for (var i = 1; i < points.Length; i++)
        {
            Vector2 from = Pixel(points[i - 1]);
            Vector2 along = Pixel(points[i]) - from;
            Vector2 side = new Vector2(-along.Y, along.X) / along.Length();
            // The line is 0.8 * 50 = 40 pixels wide, so offsets up to 19 stay inside it. The
            // uneven steps make it unlikely that a sample falls on the edge between two triangles,
            // where Inside would count neither.
            for (var part = 0.013f; part < 1; part += 0.0371f)
            for (var offset = -18.7f; offset < 19; offset += 3.13f)
            {
                var place = from + along * part + side * offset;
                var covered = Enumerable
                    .Range(0, corners.Length / 3)
                    .Count(t => Inside(corners.AsSpan(t * 3, 3), place));
                // A count of 0 is a gap and a count of 2 an overlap, which would show as a darker
                // spot in a translucent line.
                Assert.True(covered == 1, $"{place} is covered {covered} times");
            }
        }

        static Vector2 Pixel(Vector3 p) => new(500 + p.X * 50, 250 + p.Y * 50);
        // The sign tells on which side of the line from a to b the point p lies; zero means on it.
        static float Side(Vector2 a, Vector2 b, Vector2 p) => (b.X - a.X) * (p.Y - a.Y) - (b.Y - a.Y) * (p.X - a.X);
        static bool Inside(Span<Vector2> t, Vector2 p)
        {
            float a = Side(t[0], t[1], p);
            float b = Side(t[1], t[2], p);
            float c = Side(t[2], t[0], p);
            // Accepting three equal signs of either kind makes the winding of the triangle
            // irrelevant.
            return a > 0 && b > 0 && c > 0 || a < 0 && b < 0 && c < 0;
        }
    }

    sealed class Watcher : Component
    {
        public string Calls = "";

        protected override void WhenSeen() => Calls += "+";

        protected override void WhenUnseen() => Calls += "-";
    }

    [Fact]
    public void Objects_are_notified_when_a_renderer_below_them_becomes_visible()
    {
        var walker = new SceneObject("Walker").Add<Watcher>();
        var body = Show("Body", x: 100);
        body.Transform.SetParent(walker.Transform);
        GameLoop.Step(0.1f);
        Assert.Equal("", walker.Calls);
        // The body hangs 100 to the right of the walker, so moving the walker to -100 brings the
        // body to the middle of the view. The second frame there must not report it again.
        walker.Transform.Position = new(-100, 0, 0);
        GameLoop.Step(0.1f);
        GameLoop.Step(0.1f);
        walker.Transform.Position = default;
        GameLoop.Step(0.1f);
        Assert.Equal("+-", walker.Calls);
    }

    [Fact]
    public void A_still_frame_allocates_nothing()
    {
        // The sprites end at x = 9.95, still in view, and their orders run from 0 down to -6 in
        // turns, so creation order alone cannot sort them.
        for (var i = 0; i < 200; i++)
            Show("sprite", i * 0.05f).SortingOrder = -i % 7;
        // These frames let buffers grow to their final size first. The counter covers only the
        // current thread, so allocations elsewhere would go unnoticed.
        for (var i = 0; i < 50; i++)
            GameLoop.Step(0.01f);
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++)
            GameLoop.Step(0.01f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - bytesAtStart);
    }

    [Fact]
    public void Something_that_cannot_be_drawn_is_left_out_and_the_rest_shows()
    {
        Show("good");
        DrawSources.Add(new SceneObject("Bad").Add<Broken>());
        // The error must be announced before the frame in which Broken throws. The good sprite
        // still has to appear, in that frame and in the next.
        Expect("Broken");
        GameLoop.Step(0.1f);
        GameLoop.Step(0.1f);
        Assert.Equal(["good"], Order());
    }

    sealed class Broken : Component, IDrawSource
    {
        public void Draw(Camera? camera, DrawStream stream) => throw new InvalidOperationException("no picture");
    }
}
