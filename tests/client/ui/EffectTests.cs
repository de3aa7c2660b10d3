/*
 * Plays the small animations of windows on a single object and compares its scale, position and
 * visibility at chosen moments. RunFor turns seconds into frames, and the times of successive
 * calls add up, so a check depends on the ones before it. The tests also cover the ends of
 * animations: what is reported, and what state the object is left in for its next use.
 */
using System.Numerics;
using Common;
using Engine;
using Ordovan.GameLogic.UI;
using Ordovan.Launch.Event;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of small animations in windows.</summary>
public class EffectTests : UiTest
{
    readonly SceneObject effectObject;

    public EffectTests() => effectObject = new("Effect", NewCanvas().Transform);

    /// <summary>
    /// Rounds up to whole frames, so at least the given time passes.
    /// </summary>
    void RunFor(float seconds) => Steps((int)MathF.Ceiling(seconds / Frame));

    /// <summary>
    /// With a round of one second, a quarter ends at the largest scale, 3, and a half ends back at
    /// 1. The checks come after 0.4 and 0.7 seconds, when these parts are over.
    /// </summary>
    [Theory]
    [InlineData(AutoWave.ContinueTime.QUARTER, 0.3f, 3)]
    [InlineData(AutoWave.ContinueTime.HALF, 0.6f, 1)]
    public void A_pulse_animation_can_stop_by_itself(AutoWave.ContinueTime ends, float after, float scale)
    {
        AutoScaleMono.StartScaleAnimation(effectObject, ends, _roundT: 1, _maxScale: 3, _minScale: 2);
        RunFor(0.1f);
        Assert.InRange(effectObject.Transform.LocalScale.X, 2.6f, 2.9f);
        RunFor(after);
        Assert.Equal(scale, effectObject.Transform.LocalScale.X);
        // Such a short round must not start an animation, so the scale stays as it was instead of
        // becoming 9.
        AutoScaleMono.StartScaleAnimation(effectObject, _roundT: 0.0005f, _maxScale: 9, _minScale: 9);
        RunFor(0.1f);
        Assert.Equal(scale, effectObject.Transform.LocalScale.X);
    }

    [Fact]
    public void A_bobbing_arrow_waits_at_both_ends()
    {
        AutoMoveMono.StartMoveAnimation(
            effectObject,
            _start: default,
            _end: new(0, 10, 0),
            _moveT: 1,
            AutoMoveMono.ContinueTime.LOOP,
            _startWT: 0.5f,
            _endWT: 0.5f
        );
        // The checks fall at 0.45, 1, 1.6 and 2.05 seconds. The arrow waits until 0.5, is halfway
        // at 1, and stands at the top from 1.5 to 2. Then the loop begins again at the bottom.
        foreach (var (seconds, y) in new (float, float)[] { (0.45f, 0), (0.55f, 5), (0.6f, 10), (0.45f, 0) })
        {
            RunFor(seconds);
            Assert.Equal(y, effectObject.Transform.LocalPosition.Y, 0.3f);
        }
    }

    [Fact]
    public void A_number_floats_up_and_reports_its_end()
    {
        var number = new FlowNumText(new(), effectObject.Add<NumText>());
        var finishedFlights = 0;
        // An event that carries another object adds 100 instead of 1, which spoils the count
        // below.
        number.AddEventListener(FlowNumText.OnFlyFinish, e =>
            finishedFlights += ReferenceEquals(((BubbleEvent)e).data!.GetObject(0), number) ? 1 : 100
        );
        for (var flight = 1; flight <= 2; flight++) // a reused number reports each flight once
        {
            number.Play(new(0, 100, 0), Num: 7);
            RunFor(1.1f);
            Assert.Equal((flight, 7), (finishedFlights, number.mNumText!.Num));
            Assert.InRange(effectObject.Transform.LocalPosition.Y, 150, 160);
            Assert.Equal(0.5f, effectObject.Transform.LocalScale.X, 0.001f);
        }
    }

    [Fact]
    public void A_reward_grows_and_then_flies_to_its_goal()
    {
        // The goal scale is a factor of the object's own scale: 2 * 0.5 gives the 1 that is
        // checked below. Before it shrinks, the object grows beyond 2.
        effectObject.Transform.LocalScale = new(2);
        var fly = new FlyEffect();
        var hasArrived = false;
        fly.AddEventListener(FlyEffect.OnFlyFinish, _ => hasArrived = true);
        fly.CopyItem(effectObject, new(50, 0, 0), toScale: 0.5f);
        RunFor(0.23f);
        Assert.InRange(effectObject.Transform.LocalScale.X, 2.3f, 2.4f);
        RunFor(0.32f);
        Assert.Equal(1, effectObject.Transform.LocalScale.X, 0.01f);
        RunFor(0.8f);
        Assert.Equal((true, 50f), (hasArrived, effectObject.Transform.LocalPosition.X));
    }

    [Fact]
    public void A_new_fly_effect_starts_at_its_own_place_while_an_earlier_one_runs()
    {
        var earlier = new FlyEffect();
        earlier.AddEventListener(FlyEffect.OnFlyFinish, _ => effectObject.SetActive(false));
        earlier.CopyItem(effectObject, new(50, 0, 0), toScale: 0.5f);
        // The first effect is still under way here and would end within the next 0.2 seconds. Its
        // listener would then hide the object that the second effect has taken over.
        RunFor(1.15f);
        effectObject.Transform.LocalPosition = new(0, 80, 0);
        new FlyEffect().CopyItem(effectObject, new(50, 0, 0), toScale: 0.5f);
        RunFor(0.2f);
        Assert.Equal((true, new Vector3(0, 80, 0)), (effectObject.Active, effectObject.Transform.LocalPosition));
    }

    [Fact]
    public void Gained_experience_is_shown_for_a_moment()
    {
        new SceneObject("NumText", effectObject.Transform).Add<NumText>();
        new SceneObject("Title", effectObject.Transform).Add<CText>();
        effectObject.SetActive(false);
        var effect = new ExpEffect(effectObject, effectObject.GetAbove<Canvas>());
        effect.OnStart();
        effect.OnExpMessage(Gain(source: 7, first: 30, amount: 0)); // an unknown source
        Assert.Equal((true, 30), (effectObject.Active, effectObject.GetBelow<NumText>()!.Num));
        RunFor(1);
        Assert.Equal(1.5f, effectObject.Transform.LocalScale.X, 0.1f);
        RunFor(1.5f);
        // The scale must be back at one, or the next message would start from the enlarged size.
        Assert.Equal((false, Vector3.One), (effectObject.Active, effectObject.Transform.LocalScale));
        // A known source with an amount of 0 shows nothing, while the unknown one above showed its
        // first number.
        effect.OnExpMessage(Gain(source: 1, first: 5, amount: 0));
        Assert.False(effectObject.Active);

        static PrestigeGain Gain(int source, int first, int amount) =>
            new()
            {
                Source = (ExpSouce)source,
                XOrBuilding = first,
                YOrPlace = 6,
                Amount = amount,
                City = "",
            };
    }

    [Fact]
    public void A_card_turns_over_and_back()
    {
        var front = new SceneObject("Front", effectObject.Transform);
        var back = new SceneObject("Back", effectObject.Transform);
        var card = effectObject.Add<RotateHelper>();
        card.mRectFront = front.Transform;
        card.mRectBack = back.Transform;
        card.InitRectAngle(rotated: false);
        // The card already shows its front, so there is nothing to turn back.
        card.PlayReverse();
        Assert.False(card.Rotating);
        card.PlayForward();
        // The sides swap halfway through a turn of one second, so the front is still there at 0.45
        // and the back at 0.55.
        RunFor(0.45f);
        Assert.Equal((true, false), (front.Active, back.Active));
        RunFor(0.1f);
        Assert.Equal((false, true), (front.Active, back.Active));
        RunFor(0.5f);
        Assert.Equal((false, true), (card.Rotating, card.Rotated));
    }
}
