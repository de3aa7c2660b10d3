/*
 * Checks what a canvas hands to the graphics layer, using the triangles that the picture object of
 * the base class collects in Drawn. Tests build boxes, step one frame or more, and then read back
 * corners, colours, sorting order and extent. ColorsAt works out from the triangles which colours
 * lie on a pixel, so stacking and clipping can be tested without rendering. Mesh rebuilds and
 * memory allocation are watched here too.
 */
using System.Numerics;
using Engine;
using Xunit;

public class CanvasDrawingTests : CanvasTest
{
    /// <summary>Returns the red values of what is drawn at a pixel, from bottom to top.</summary>
    List<byte> ColorsAt(Vector2 pixel)
    {
        // The red value serves as the identity of what was drawn. A rectangle is two triangles,
        // and a pixel on their common edge lies in both, so a repeat of the last value is skipped.
        // Things that overlap therefore need different red values to be told apart.
        var found = new List<byte>();
        foreach (var drawn in picture.Drawn)
        {
            var corners = drawn.Corners;
            var colors = drawn.Colors.ToArray();
            for (var i = 0; i < corners.Length; i += 3)
                if (
                    Inside(pixel, corners[i], corners[i + 1], corners[i + 2])
                    && (found.Count == 0 || found[^1] != colors[i].R)
                )
                    found.Add(colors[i].R);
        }
        return found;
    }

    /// <summary>
    /// The point is inside if it lies on the same side of all three edges. Either sign is accepted,
    /// so the winding of the triangle does not matter, and points on an edge count as inside.
    /// </summary>
    static bool Inside(Vector2 p, Vector2 a, Vector2 b, Vector2 c)
    {
        float d = Side(a, b);
        float e = Side(b, c);
        float f = Side(c, a);
        return d >= 0 && e >= 0 && f >= 0 || d <= 0 && e <= 0 && f <= 0;
        float Side(Vector2 from, Vector2 to) => (to.X - from.X) * (p.Y - from.Y) - (to.Y - from.Y) * (p.X - from.X);
    }

    [Fact]
    public void Joining_draw_calls_never_changes_what_lies_on_top()
    {
        // A fixed seed makes a failure repeatable.
        var random = new Random(7);
        Texture[] textures = [Texture.White, new(4, 4), new(4, 4)];
        for (var round = 0; round < 20; round++)
        {
            var holder = Box("holder", canvas.Transform);
            var boxes = new List<(CanvasRect Box, byte Color)>();
            for (byte i = 0; i < 60; i++)
            {
                var box = Box(
                    $"{i}",
                    holder,
                    random.Next(20, 300),
                    random.Next(20, 300),
                    random.Next(-600, 600),
                    random.Next(-300, 300)
                );
                // Red is i + 1, so the 60 boxes have the values 1 to 60 and can be told apart.
                // Textures vary at random, which limits what can be joined into one draw call.
                Paint(box, new((i + 1) / 255f, 0, 0)).Texture = textures[random.Next(textures.Length)];
                boxes.Add((box, (byte)(i + 1)));
            }
            GameLoop.Step(Frame);
            Assert.True(picture.Drawn.Count < 45, $"{picture.Drawn.Count} draw calls");
            for (var i = 0; i < 50; i++)
            {
                // Box edges lie on whole or half pixels because positions and sizes are whole
                // numbers. The offset of 0.3 keeps the point off them, so both calculations agree
                // on what is covered.
                var pixel = new Vector2(random.Next(1280) + 0.3f, random.Next(720) + 0.3f);
                // The boxes are listed in the order they were created, which is also the order
                // from bottom to top that ColorsAt returns.
                var covering = boxes.Where(b => Holds(b.Box, pixel)).Select(b => b.Color).ToList();
                Assert.Equal(covering, ColorsAt(pixel));
            }
            // Clears this round's boxes at once, or they would lie beneath those of the next
            // round.
            EngineObject.DestroyNow(holder.Owner);
        }

        // Finds out independently of the drawn triangles whether a box covers a point. It measures
        // from the middle, so the pivot must be there.
        static bool Holds(CanvasRect box, Vector2 screen)
        {
            box.ScreenToLocal(screen, camera: null, out var p);
            return Math.Abs(p.X) <= box.Size.X / 2 && Math.Abs(p.Y) <= box.Size.Y / 2;
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void A_clip_cuts_what_is_below_it_and_its_touches(float angle)
    {
        var window = Box("window", canvas.Transform, 200, 100);
        window.LocalAngles = new(0, 0, angle);
        window.Owner.Add<ClipRect>();
        var content = Box("content", window, 500, 500);
        Paint(content, new(1, 0, 0));
        GameLoop.Step(Frame);
        // The points are in the window's own coordinates, so the same table serves both angles.
        // The window reaches 100 and 50 units from its middle and the content 250, so the points
        // outside, such as (240, 0), would be hit if the clip did not work.
        foreach (
            var (x, y, inside) in new (float, float, bool)[]
            {
                (0, 0, true),
                (95, 45, true),
                (105, 0, false),
                (0, 55, false),
                (240, 0, false),
            }
        )
        {
            var screen = CanvasRect.ToScreen(window.PointToWorld(new(x, y, 0)), camera: null);
            Assert.Equal(inside, ColorsAt(screen).Count > 0);
            Assert.Equal(inside, Pointers.At(screen) != null);
        }
    }

    [Fact]
    public void A_fade_rebuilds_no_mesh_and_applies_to_all_children()
    {
        var group = canvas.Owner.Add<CanvasGroup>();
        var counted = Box("box", Box("holder", canvas.Transform)).Owner.Add<Counted>();
        GameLoop.Step(Frame);
        group.Alpha = 0.5f;
        counted.Tint = new(1, 0.5f, 0);
        GameLoop.Step(Frame);
        // The one fill is that of the first frame. Tint and alpha must reach the drawn colour
        // without a second one: 0.5 * 255 = 127.5 becomes 128, for green as well as for alpha.
        Assert.Equal((1, new Color32(255, 128, 0, 128)), (counted.Fills, picture.Drawn[0].Colors.First()));
        counted.TintTo(new(0, 0, 0), seconds: 0.1f);
        // Eight frames are about 0.13 seconds, enough for the change of 0.1 seconds to reach its
        // final colour.
        for (var i = 0; i < 8; i++)
            GameLoop.Step(Frame);
        Assert.Equal((1, new Color(0, 0, 0)), (counted.Fills, counted.Tint));
    }

    sealed class Counted : Graphic
    {
        public int Fills;

        protected override void Fill(MeshBuilder mesh)
        {
            Fills++;
            // White corners let the tint appear unchanged in the drawn colours.
            mesh.AddQuad(Box.Rect, new(0, 0, 1, 1), new(255, 255, 255));
        }
    }

    /// <summary>
    /// A sprite of 30x30 pixels with borders of 10. The expected values are the number of quads, and the place and size
    /// of the first one.
    /// </summary>
    [Theory]
    [InlineData(PictureKind.Simple, 1, "-50,-20 100x40")]
    [InlineData(PictureKind.Sliced, 9, "-50,-20 10x10")]
    [InlineData(PictureKind.Tiled, 40, "-50,-20 10x10")]
    [InlineData(PictureKind.Filled, 1, "-50,-20 25x40")]
    public void Pictures_cover_their_rectangle_in_four_ways(PictureKind kind, int quads, string first)
    {
        var image = Box("image", canvas.Transform, 100, 40).Owner.Add<Picture>();
        image.Sprite = new()
        {
            Texture = new(30, 30),
            Area = new(0, 0, 30, 30),
            Border = new(10),
        };
        image.Kind = kind;
        // Matters only for the filled kind, which shows a quarter of the width: 25 of 100.
        image.FillAmount = 0.25f;
        GameLoop.Step(Frame);
        var corners = picture.Drawn[0].Corners;
        var corner = corners[0] - new Vector2(640, 360);
        var size = corners[2] - corners[0];
        // Six corners make a quad, and corners 0 and 2 are opposite each other. The tiled case has
        // 4 corner pieces, 8 tiles along each long edge, 2 along each short edge and 8 x 2 in the
        // middle: 4 + 16 + 4 + 16 = 40.
        Assert.Equal((quads, first), (corners.Length / 6, $"{corner.X:0.#},{corner.Y:0.#} {size.X:0.#}x{size.Y:0.#}"));
    }

    [Fact]
    public void Inner_canvases_with_an_order_of_their_own_keep_clip_and_alpha()
    {
        var window = Box("window", canvas.Transform, 100, 100);
        window.Owner.Add<ClipRect>();
        window.Owner.Add<CanvasGroup>().Alpha = 0.5f;
        var inner = Box("inner", window, 300, 300);
        inner.Owner.Add<Canvas>().SortingOrder = -1;
        Paint(inner, new(1, 0, 0));
        Paint(Box("below it", canvas.Transform, 50, 50), new(0, 1, 0));
        GameLoop.Step(Frame);
        // The inner canvas is drawn first because of its order of -1, although the other box
        // belongs to the canvas around it.
        Assert.Equal([-1, 0], picture.Drawn.Select(d => d.SortingOrder));
        // The inner box is 300 wide, but the clip of the window leaves 100 around the middle of
        // the screen at (640, 360).
        var (low, high) = picture.Drawn[0].Extent;
        Assert.True(Vector2.Distance(low, new(590, 310)) < 0.01f && Vector2.Distance(high, new(690, 410)) < 0.01f);
        Assert.Equal(128, picture.Drawn[0].Colors.First().A);
    }

    [Fact]
    public void A_still_frame_and_a_scrolling_list_allocate_nothing()
    {
        var view = Box("view", canvas.Transform, 400, 300).Owner.Add<ScrollView>();
        view.Owner.Add<ClipRect>();
        view.Content = Box("content", view.Transform, 400, 0);
        var group = view.Content.Owner.Add<LineGroup>();
        group.Column = true;
        group.SizeHeight = true;
        group.SizeWidth = true;
        view.Content.Owner.Add<FitSize>().Height = true;
        view.Horizontal = false;
        view.Content.Pivot = new(0.5f, 1);
        for (var i = 0; i < 200; i++)
        {
            var row = Box($"row {i}", view.Content);
            row.Owner.Add<LayoutSize>().Preferred = new(400, 40);
            Paint(row, new(1, 1, 1));
            var label = Box("label", row).Owner.Add<Label>();
            label.Style = new() { Font = Font.Plain };
            label.Text = $"Row {i}";
        }
        // Lets layout and buffers settle first. Only the frames after that have to do without
        // allocation.
        Run(20);
        Assert.Equal(0, Run(100));

        view.Velocity = new(0, 4000);
        Run(20);
        var start = view.Content.AnchoredPosition.Y;
        Assert.Equal(0, Run(60));
        // Proves that the list really moved during the measured second, as a list at rest would
        // pass the check above trivially.
        Assert.True(view.Content.AnchoredPosition.Y > start + 500);

        static long Run(int frames)
        {
            // Counts what this thread has allocated so far, so the difference is what the frames
            // needed, whether or not it was collected meanwhile.
            var bytes = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < frames; i++)
                GameLoop.Step(Frame);
            return GC.GetAllocatedBytesForCurrentThread() - bytes;
        }
    }
}
