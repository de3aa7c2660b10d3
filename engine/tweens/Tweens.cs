using System.Numerics;

namespace Engine;

/// <summary>A tween between two values of one kind.</summary>
public abstract class TweenBetween<T> : TweenBase
    where T : struct
{
    [Saved]
    public T From { get; set; }

    [Saved]
    public T To { get; set; }
    public abstract T Value { get; set; }

    public override void SetStartToCurrentValue() => From = Value;

    public override void SetEndToCurrentValue() => To = Value;

    /// <summary>
    /// Starts a tween from the current value. With a duration of 0 or less, the end value is set immediately, and no
    /// listener is called.
    /// </summary>
    protected static Tween Start<Tween>(SceneObject sceneObject, float duration, T to)
        where Tween : TweenBetween<T>, new()
    {
        var tween = Begin<Tween>(sceneObject, duration);
        tween.From = tween.Value;
        tween.To = to;
        if (duration > 0)
            return tween;
        tween.Sample(1, finished: true);
        tween.Enabled = false;
        return tween;
    }
}

/// <summary>An animation of the object's position relative to its parent.</summary>
public sealed class TweenPosition : TweenBetween<Vector3>
{
    public override Vector3 Value
    {
        get => Transform.LocalPosition;
        set => Transform.LocalPosition = value;
    }

    public static TweenPosition Begin(SceneObject sceneObject, float duration, Vector3 to) =>
        Start<TweenPosition>(sceneObject, duration, to);

    protected override void OnUpdate(float factor, bool isFinished) => Value = Vector3.Lerp(From, To, factor);
}

/// <summary>A tween between two scales of its object.</summary>
public sealed class TweenScale : TweenBetween<Vector3>
{
    public override Vector3 Value
    {
        get => Transform.LocalScale;
        set => Transform.LocalScale = value;
    }

    public static TweenScale Begin(SceneObject sceneObject, float duration, Vector3 to) =>
        Start<TweenScale>(sceneObject, duration, to);

    protected override void OnUpdate(float factor, bool isFinished) => Value = Vector3.Lerp(From, To, factor);
}

/// <summary>An animation of the object's rotation, given as angles in degrees.</summary>
public sealed class TweenRotation : TweenBetween<Vector3>
{
    public override Vector3 Value
    {
        get => Transform.LocalAngles;
        set => Transform.LocalAngles = value;
    }

    protected override void OnUpdate(float factor, bool isFinished) => Value = Vector3.Lerp(From, To, factor);
}

/// <summary>An animation of the colour of the sprite, widget or canvas graphic on its object.</summary>
public sealed class TweenColor : TweenBetween<Color>
{
    public override Color Value
    {
        get => Tint.Of(Owner);
        set => Tint.Set(Owner, value);
    }

    protected override void OnUpdate(float factor, bool isFinished) => Value = Colors.Blend(From, To, factor);
}

/// <summary>
/// An animation of the opacity of the canvas group on its object, or else of the sprite, widget or graphic.
/// </summary>
public sealed class TweenAlpha : TweenBetween<float>
{
    public override float Value
    {
        get => Tint.AlphaOf(Owner);
        set => Tint.SetAlpha(Owner, value);
    }

    public static TweenAlpha Begin(SceneObject sceneObject, float duration, float to) =>
        Start<TweenAlpha>(sceneObject, duration, to);

    protected override void OnUpdate(float factor, bool isFinished) => Value = From + (To - From) * factor;
}
