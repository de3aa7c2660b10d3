using System.Numerics;
using Engine;
using TestKit;
using Xunit;

public class TweenTests : ErrorWatch
{
    const float Step = 1 / 64f;                                 // adds up without rounding
    readonly SceneObject o;
    int ends;

    public TweenTests()
    {
        GameLoop.Boot(new());
        o = new("Mover");
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    float After(float seconds)
    {
        for (var i = 0; i < seconds / Step; i++) GameLoop.Step(Step);
        return o.Transform.LocalPosition.X;
    }

    [Fact]
    public void A_tween_waits_moves_ends_once_and_can_go_back()
    {
        var tween = MoveTween.To(o, 1, new(10, 0, 0), delay: 0.5f);
        tween.Finished.Add(() => ends++);
        Assert.Equal(0, After(0.5f));
        Assert.Equal(5, After(0.5f), 0.01f);
        Assert.Equal(10, After(1));
        Assert.Equal((1, false), (ends, tween.Enabled));

        tween.Play(false);
        Assert.Equal(5, After(1), 0.01f);
        tween.Play(true);
        Assert.Equal(10, After(2));
        Assert.Equal(2, ends);
        tween.Play(true);                                       // there already: nothing moves, and it ends at once
        Assert.Equal(3, ends);
    }

    [Fact]
    public void One_without_length_jumps_and_tells_nobody()
    {
        var tween = MoveTween.To(o, 0, new(10, 0, 0));
        tween.Finished.Add(() => ends++);
        Assert.Equal(10, o.Transform.LocalPosition.X);
        After(0.1f);
        Assert.Equal((0, false), (ends, tween.Enabled));
    }

    [Theory]
    [InlineData(TweenStyle.Loop, 2.5f)]
    [InlineData(TweenStyle.PingPong, 7.5f)]
    public void It_may_go_on_for_ever(TweenStyle style, float place)
    {
        MoveTween.To(o, 1, new(10, 0, 0)).Style = style;
        Assert.Equal(place, After(1.25f), 0.01f);
    }

    [Fact]
    public void A_curve_bends_the_way()
    {
        Assert.Equal((0f, 0.5f, 1f), (Curve.Soft.At(-1), Curve.Soft.At(0.5f), Curve.Soft.At(2)));
        Assert.Equal(0.25f, Curve.SlowStart.At(0.5f), 0.001f);
        Assert.Equal(0.3f, Curve.Read("0:0:1:1,1:1:1:1")!.At(0.3f), 0.001f);
        Assert.Null(Curve.Read("0:0,fast"));
    }
}
