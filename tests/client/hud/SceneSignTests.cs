using Engine;
using Ordovan.GameLogic.UI;
using Xunit;

/// <summary>Tests that signs for places in the scene are moved away from the bars of the main screen.</summary>
public class SceneSignTests : UiTest
{
    /// <summary>
    /// The window is 1280x720, with a bar 60 high along the top and a button of 80x80 in the lower right corner. The
    /// values are the lower left corner of the sign before and after it moves, and its height. A sign that moves keeps a
    /// gap of 4 to the bars and the edges of the screen.
    /// </summary>
    [Theory]
    [InlineData(600, 300, 600, 300)]
    [InlineData(600, 640, 600, 556)] // half under the top bar
    [InlineData(600, 900, 600, 556)] // above the screen
    [InlineData(1190, 10, 1176, 84)] // behind the button
    [InlineData(-50, 300, 4, 300)]
    [InlineData(1190, 100, 1096, 56, 600)] // too high for the room over the button
    public void A_sign_moves_the_shortest_way_into_the_free_area(
        float x,
        float y,
        float freeX,
        float freeY,
        float height = 100
    )
    {
        var canvas = NewCanvas().Transform;
        Box("Top", canvas, 1280, 60, x: 0, y: 330).Owner.Add<Bar>();
        Box("Button", canvas, 80, 80, x: 600, y: -320).Owner.Add<Bar>();
        Steps(1);
        var step = SceneSign.OffsetToFreeSpace(new(x, y, 100, height));
        Assert.Equal((freeX, freeY), (x + step.X, y + step.Y));
    }

    [Fact]
    public void A_sign_between_two_bars_moves_to_the_nearest_free_place()
    {
        var canvas = NewCanvas().Transform;
        Box("Right", canvas, 280, 420, x: 500, y: 150).Owner.Add<Bar>();
        Box("Below", canvas, 580, 90, x: 350, y: -315).Owner.Add<Bar>();
        Steps(1);
        Rect sign = new(820, 89, 370, 400);
        Assert.Equal(new(626 - 820, 94 - 89), SceneSign.OffsetToFreeSpace(sign));
    }

    [Fact]
    public void Commands_need_not_avoid_a_bar_that_moves_out_of_the_way()
    {
        Box("List", NewCanvas().Transform, 200, 200, x: 0, y: 0).Owner.Add<Bar>().givesWay = true;
        Steps(1);
        Rect sign = new(600, 320, 100, 100);
        Assert.NotEqual(default, SceneSign.OffsetToFreeSpace(sign));
        Assert.Equal(default, SceneSign.OffsetToFreeSpace(sign, skipHiding: true));
    }
}
