using System.Numerics;
namespace Engine;

/// <summary>A tween from one value of its object to another. <see cref="To"/> starts it from where the object is.</summary>
public abstract class ValueTween<T> : TweenBase where T : struct
{
    [Saved] public T Start { get; set; }
    [Saved] public T Goal { get; set; }

    /// <summary>What the object shows now.</summary>
    public abstract T Value { get; set; }

    protected abstract T Between(T start, T goal, float share);

    protected static TTween To<TTween>(SceneObject o, float duration, T goal, float delay) where TTween : ValueTween<T>, new()
    {
        var tween = Begin<TTween>(o, duration, delay);
        (tween.Start, tween.Goal) = (tween.Value, goal);
        tween.JumpIfShort();
        return tween;
    }

    public override void SetStartToCurrentValue() => Start = Value;
    public override void SetEndToCurrentValue() => Goal = Value;
    protected override void OnUpdate(float factor, bool isFinished) => Value = Between(Start, Goal, factor);
}

/// <summary>Local position.</summary>
public sealed class MoveTween : ValueTween<Vector3>
{
    public override Vector3 Value { get => Transform.LocalPosition; set => Transform.LocalPosition = value; }
    protected override Vector3 Between(Vector3 start, Vector3 goal, float share) => start + (goal - start) * share;
    public static MoveTween To(SceneObject o, float duration, Vector3 goal, float delay = 0) => To<MoveTween>(o, duration, goal, delay);
}

/// <summary>Local scale.</summary>
public sealed class ScaleTween : ValueTween<Vector3>
{
    public override Vector3 Value { get => Transform.LocalScale; set => Transform.LocalScale = value; }
    protected override Vector3 Between(Vector3 start, Vector3 goal, float share) => start + (goal - start) * share;
    public static ScaleTween To(SceneObject o, float duration, Vector3 goal, float delay = 0) => To<ScaleTween>(o, duration, goal, delay);
}

/// <summary>Local rotation, by the angles in degrees: it may turn round more than once.</summary>
public sealed class TurnTween : ValueTween<Vector3>
{
    public override Vector3 Value { get => Transform.LocalAngles; set => Transform.LocalAngles = value; }
    protected override Vector3 Between(Vector3 start, Vector3 goal, float share) => start + (goal - start) * share;
    public static TurnTween To(SceneObject o, float duration, Vector3 goal, float delay = 0) => To<TurnTween>(o, duration, goal, delay);
}

/// <summary>The colour of the canvas graphic or sprite on its object.</summary>
public sealed class TintTween : ValueTween<Color>
{
    public override Color Value
    {
        get => Owner.Get<Graphic>()?.Color ?? Owner.Get<SpriteRenderer>()?.Color ?? new(1, 1, 1);
        set
        {
            if (Owner.Get<Graphic>() is { } graphic) graphic.Color = value;
            if (Owner.Get<SpriteRenderer>() is { } sprite) sprite.Color = value;
        }
    }
    protected override Color Between(Color start, Color goal, float share) => new(
        float.Lerp(start.R, goal.R, share), float.Lerp(start.G, goal.G, share), float.Lerp(start.B, goal.B, share), float.Lerp(start.A, goal.A, share));
    public static TintTween To(SceneObject o, float duration, Color goal, float delay = 0) => To<TintTween>(o, duration, goal, delay);
}

/// <summary>How strongly its object shows: a canvas object with all below it, or one sprite.</summary>
public sealed class FadeTween : ValueTween<float>
{
    public override float Value
    {
        get => Owner.Get<SpriteRenderer>()?.Color.A ?? Owner.Get<CanvasGroup>()?.Alpha ?? 1;
        set
        {
            if (Owner.Get<SpriteRenderer>() is { } sprite) sprite.Color = sprite.Color with { A = value };
            else (Owner.Get<CanvasGroup>() ?? Owner.Add<CanvasGroup>()).Alpha = value;
        }
    }
    protected override float Between(float start, float goal, float share) => float.Lerp(start, goal, share);
    public static FadeTween To(SceneObject o, float duration, float goal, float delay = 0) => To<FadeTween>(o, duration, goal, delay);
}
