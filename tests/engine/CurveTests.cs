/*
 * Checks that a curve read from comma-separated keys interpolates between them and holds its end
 * values outside them, and that unreadable text gives null.
 */
using Engine;
using Xunit;

public class CurveTests
{
    [Theory]
    [InlineData("0:0:1:1,1:1:1:1", 0.3f, 0.3f)]
    [InlineData("0:0,1:1", 0.5f, 0.5f)]
    [InlineData("0:0,1:1:2:2", 0.5f, 0.25f)]
    [InlineData("1:5,2:7", 0, 5)]
    [InlineData("1:5,2:7", 9, 7)]
    public void A_curve_runs_smoothly_through_its_keys(string keys, float time, float value) =>
        Assert.Equal(value, Curve.Read(keys)!.At(time), 0.001f);

    [Fact]
    public void An_invalid_curve_is_refused() => Assert.Null(Curve.Read("0:0,fast"));
}
