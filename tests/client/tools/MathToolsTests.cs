/*
 * Checks the geometry helpers in MathTools: choosing a direction from two points, packing tile
 * coordinates, dividing lines, testing rectangles for overlap and normalising angles. The cases
 * sit close to the borders where results change.
 */
using System.Numerics;
using Ordovan.Launch.Tools;
using Xunit;
using static Ordovan.Launch.Define.GameDefine;

namespace ClientTests.Tools;

public sealed class MathToolsTests : ClientTest
{
    /// <summary>
    /// Angles run from Right towards Up, and each sector is centred on its direction. 23 degrees is
    /// past the border at 22.5 for eight directions but before the one at 45 for four, hence
    /// Up_Right and Right.
    /// </summary>
    [Theory]
    [InlineData(0, Direction.Right, Direction.Right, Direction.Right)]
    [InlineData(23, Direction.Right_UP_Right, Direction.Up_Right, Direction.Right)]
    [InlineData(46, Direction.Up_Right, Direction.Up_Right, Direction.Up)]
    [InlineData(113, Direction.Up_Up_Left, Direction.Up_Left, Direction.Up)]
    [InlineData(180, Direction.Left, Direction.Left, Direction.Left)]
    [InlineData(-179, Direction.Left, Direction.Left, Direction.Left)]
    [InlineData(-100, Direction.Down, Direction.Down, Direction.Down)]
    [InlineData(-30, Direction.Right_Down_Right, Direction.Down_Right, Direction.Right)]
    public void Figures_face_where_they_go(float degrees, Direction ofSixteen, Direction ofEight, Direction ofFour)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        Vector3 here = new(7, 7, 7);
        Vector3 there = here + new Vector3(cos, sin, 0) * 5;
        Vector2 from = new(here.X, here.Y);
        Vector2 to = new(there.X, there.Y);
        Assert.Equal(
            (ofSixteen, ofEight, ofEight, ofFour),
            (
                MathTools.GetAnimationRunByPos(from, to),
                MathTools.GetAnimationNormalByPos(from, to),
                MathTools.Get8Direction(here, there),
                MathTools.Get4Direction(here, there)
            )
        );
    }

    [Fact]
    public void Tiles_are_packed_and_lines_cut()
    {
        // 3 * 65536 + 5 = 196613: the first number fills the high half.
        Assert.Equal(196613u, MathTools.SpellInt((ushort)3, (ushort)5));
        // The halves are 1 and 65535. Adding 2 gives 3, and adding 1 wraps to 0 without a carry
        // into the high half.
        MathTools.SplitShort(0x1FFFF, offsetX: 2, offsetY: 1, out var high, out ushort low);
        Assert.Equal((3, 0), (high, low));
        // The start is left out and the end is included, even if the last step is shorter.
        Assert.Equal(
            [new(4, 0, 0), new(8, 0, 0), new(10, 0, 0)],
            MathTools.GetBetweenPoints(Vector2.Zero, new(10, 0), step: 4)
        );
        // Rectangles that share just a corner count as crossing.
        Assert.True(
            MathTools.RectCross(new(0, 0), new(2, 2), new(2, 2), new(4, 4))
                && !MathTools.RectCross(new(0, 0), new(2, 2), new(3, 0), new(4, 1))
        );
        // -360 gives 360, not 0.
        Assert.Equal((360, 270, 5), (MathTools.Deg(-360), MathTools.Deg(-90), MathTools.Deg(725)));
    }
}
