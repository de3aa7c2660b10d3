using System.Numerics;
using Engine;
using Xunit;

public class CanvasRectTests : CanvasTest
{
    /// <summary>
    /// Places a box in a parent of 200x100. The numbers are the box's anchors and pivot, then its position and size as
    /// written, then the resulting lower left corner and size.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 10, 5, 40, 20, 90, 45, 40, 20)] // middle
    [InlineData(0, 1, 0, 1, 0, 1, 24, -16, 40, 20, 24, 64, 40, 20)] // upper left corner
    [InlineData(0, 0, 1, 1, 0.5f, 0.5f, 0, 0, -20, -10, 10, 5, 180, 90)] // covers it, inset by 10 and 5
    [InlineData(0, 1, 1, 1, 0.5f, 1, 0, -8, 0, 30, 0, 62, 200, 30)] // along the upper edge
    public void Anchors_pivot_and_size_give_the_rectangle(
        float minX,
        float minY,
        float maxX,
        float maxY,
        float pivotX,
        float pivotY,
        float x,
        float y,
        float width,
        float height,
        float left,
        float bottom,
        float realWidth,
        float realHeight
    )
    {
        var parent = Box("parent", canvas.Transform, 200, 100);
        parent.Pivot = new(0, 0);
        parent.Owner.SetActive(false); // the rectangle must be right at once, even in inactive objects
        var box = Box("box", parent, width, height);
        box.AnchorMin = new(minX, minY);
        box.AnchorMax = new(maxX, maxY);
        box.Pivot = new(pivotX, pivotY);
        box.AnchoredPosition = new(x, y);
        box.SizeDelta = new(width, height);

        var corner = new Vector2(box.LocalPosition.X + box.Rect.X, box.LocalPosition.Y + box.Rect.Y);
        Assert.Equal((left, bottom, realWidth, realHeight), (corner.X, corner.Y, box.Size.X, box.Size.Y));
        Assert.Equal(parent.PointToWorld(new(corner, 0)), Corner(box));

        // Moving the box by its LocalPosition must change its AnchoredPosition by the same distance.
        box.LocalPosition += new Vector3(3, 4, 0);
        Assert.Equal(new Vector2(x + 3, y + 4), box.AnchoredPosition);
        box.Size = new(50, 60);
        Assert.Equal(new Vector2(50, 60), box.Size);
        box.OffsetMin = new(1, 2);
        box.OffsetMax = new(3, 4);
        Assert.Equal((new Vector2(1, 2), new Vector2(3, 4)), (box.OffsetMin, box.OffsetMax));
    }

    static Vector3 Corner(CanvasRect box)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.GetCorners(corners);
        return corners[0];
    }

    [Fact]
    public void A_root_canvas_sets_its_own_position_and_fills_the_view_of_its_camera()
    {
        canvas.Scale = 0.5f;
        Assert.Equal(new Vector2(2560, 1440), canvas.Box.Size);
        canvas.Box.LocalScale = Vector3.One; // windows do this when they open, but the canvas undoes it
        canvas.Box.LocalPosition = default;
        Assert.Equal(new Vector2(640, 360), CanvasRect.ToScreen(canvas.Box.Position, camera: null));

        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Transform.Position = new(1000, 50, -3);
        eye.Orthographic = true;
        eye.Size = 5;
        canvas.Mode = CanvasMode.Camera;
        canvas.Camera = eye;
        canvas.Transform.SetParent(eye.Transform, keepWorld: false);
        var corner = Box("corner", canvas.Transform, 0, 0, x: 1280, y: 720);
        Assert.Equal(new Vector2(1280, 720), Round(CanvasRect.ToScreen(corner.Position, eye)));
        Assert.True(corner.ScreenToLocal(new(1270, 700), eye, out var local));
        Assert.Equal(new Vector2(-20, -40), Round(local));

        Screen.Resize(1000, 500, full: false);
        GameLoop.Step(Frame);
        Assert.Equal(new Vector2(2000, 1000), canvas.Box.Size);
    }

    static Vector2 Round(Vector2 v) => new(MathF.Round(v.X, 2), MathF.Round(v.Y, 2));

    [Fact]
    public void A_copy_keeps_its_place_under_another_parent()
    {
        var wide = Box("wide", canvas.Transform, 400, 400);
        var original = Box("original", wide, 10, 10, x: -5, y: 7);
        original.AnchorMin = new(1, 0);
        original.AnchorMax = new(1, 0);
        var narrow = Box("narrow", canvas.Transform, 100, 100);
        var copy = EngineObject.Copy(original, narrow);
        Assert.Equal(
            (new Vector2(-5, 7), new Vector3(45, -43, 0), "original(Clone)"),
            (copy.AnchoredPosition, copy.LocalPosition, copy.Name)
        );
    }
}
