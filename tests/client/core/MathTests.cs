/*
 * Checks the arithmetic for directions, packed numbers, rotated rectangles, random picks and
 * tiles. The exact values matter most for angles, which have to match those of the servers,
 * including the way they are cut to thousandths.
 */
using System.Numerics;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic.Tools;
using Xunit;

namespace ClientTests.Core;

public class MathTests : ClientTest
{
    /// <summary>
    /// Angles start at north and grow towards east. They are cut to thousandths before a full turn
    /// is added: west is -1.570 + 6.2831855 = 4.7131855, not exactly three quarters of a turn.
    /// </summary>
    public static TheoryData<string, float, float> Angles =>
        new()
        {
            { "thousandths", MathHelper.NormalizeOrient(1.23456f), 1.234f },
            { "a full turn stays one", MathHelper.NormalizeOrient(MathHelper.PI2), MathHelper.PI2 },
            { "backwards", MathHelper.NormalizeOrient(-0.5f), 5.7831855f },
            { "east", MathHelper.DotAngle(0, 0, 1, 0), 1.57f },
            { "north", MathHelper.DotAngle(0, 0, 0, 1), 0 },
            { "west", MathHelper.DotAngle(0, 0, -1, 0), 4.7131855f },
            { "the smaller turn", MathHelper.GetOrientDiff(0.1f, 6.2f), 0.1831855f },
            { "from facing east to north", MathHelper.DotOrient(0, 0, 0, 1, MathHelper.PI / 2), 4.7131855f },
            { "without a side", MathHelper.DotAbsOrient(0, 0, -1, 0, 0), MathHelper.PI / 2 },
        };

    [Theory, MemberData(nameof(Angles))]
    public void Angles_agree_with_those_of_the_servers(string name, float found, float expected) =>
        Assert.True(Math.Abs(found - expected) < 1e-5f, $"{name}: {found}");

    [Fact]
    public void Small_numbers_are_packed_into_one_and_unpacked()
    {
        // The first number takes the highest byte, and -1 becomes FF. Splitting has to bring back
        // the sign.
        var packed = MathHelper.SpellInt(-1, 0, 0, 1);
        MathHelper.SplitByte(packed, out var a, out var b, out var c, out var d);
        Assert.Equal((0xFF000001u, -1, 0, 0, 1), (packed, a, b, c, d));
        MathHelper.SplitShort(MathHelper.SpellInt(-2, 3), out short high, out short low);
        Assert.Equal((-2, 3), (high, low));
        Assert.Equal(
            ("07", "7", "100"),
            (MathHelper.GetIntTime(7, "0"), MathHelper.GetIntString(7, "00"), MathHelper.GetIntTime(100, "00"))
        );
    }

    [Fact]
    public void Rotated_rectangles_can_overlap_with_their_corners()
    {
        // Turned by 45 degrees, the square reaches 1.41 along the axes, so it touches a rectangle
        // that starts at 1.2. Its sides pull back from the old corners, so it misses the one at
        // (0.9, 0.9), which would overlap without the turn.
        var diamond = new Rect(-1, -1, 2, 2);
        Assert.True(FMathf.RectIntersectrect(diamond, new(1.2f, -0.1f, 1, 0.2f), rect1Angle: 45, rect2Angle: 0));
        Assert.False(FMathf.RectIntersectrect(diamond, new(0.9f, 0.9f, 1, 1), rect1Angle: 45, rect2Angle: 0));
        var turned = FMathf.RotateAround(Vector3.UnitX, Vector3.Zero, Vector3.UnitZ, angle: 90);
        Assert.True(MathHelper.Vector3Equals(turned, Vector3.UnitY, 1e-6f));
    }

    [Fact]
    public void Random_picks_are_different_and_reach_the_whole_range()
    {
        List<int>? picks = null;
        var seen = new HashSet<int>();
        // One call picks three of five numbers, so 100 calls practically surely show them all. The
        // upper limit 10 is never picked.
        for (var i = 0; i < 100; i++)
        {
            Assert.True(MathHelper.RandomIndex(min: 5, max: 10, count: 3, ref picks));
            Assert.Equal(3, picks!.Distinct().Count());
            seen.UnionWith(picks!);
        }
        Assert.Equal([5, 6, 7, 8, 9], seen.Order());
        // Three different numbers can't come from a range of two, so the call reports failure.
        Assert.False(MathHelper.RandomIndex(min: 0, max: 2, count: 3, ref picks));
    }

    /// <summary>
    /// Cutting goes towards zero: -3.9 becomes -3, not -4.
    /// </summary>
    [Fact]
    public void Tile_coordinates_are_cut_to_whole_numbers() =>
        Assert.Equal((new IntVector2(3, -3), 5), (new(3.9f, -3.9f), IntVector2.Distance(new(0, 0), new(3, 4))));
}
