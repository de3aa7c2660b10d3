namespace Ordovan.GameLogic.Scene.World;

/// <summary>An effect that other code can find by its id, such as a shield over a city.</summary>
/// <param name="timeline">The lifetime in seconds, or <see cref="Endless"/>.</param>
public abstract class DynamicEffect(string id, float timeline) : EffectBase(id)
{
    /// <summary>The lifetime of effects that last until other code removes them.</summary>
    public const float Endless = -1;

    public string effectId { get; } = id;

    /// <summary>The lifetime in seconds, or <see cref="Endless"/>.</summary>
    public float MaxTimeLine { get; private set; } = timeline;

    /// <summary>The time at which the effect began, in seconds since the start of the program.</summary>
    public float BornTime { get; private set; } = Time.RealNow;

    /// <summary>Lets the effect's lifetime begin again, with a new length in seconds.</summary>
    public void ResetTime(float maxTimeLine)
    {
        MaxTimeLine = maxTimeLine;
        BornTime = Time.RealNow;
    }

    public override void Update(float time)
    {
        if (MaxTimeLine != Endless && time - BornTime > MaxTimeLine)
        {
            Dead();
            return;
        }
        var visible = CheckVisible();
        if (visible == actived)
            return;
        actived = visible;
        if (visible)
            Actived();
        else
            Disabled();
    }

    // ---------- not in use

    public void ResetTime() => BornTime = Time.RealNow;
}
