namespace Ordovan.GameLogic.Scene.World;

/// <summary>The event that an effect has ended.</summary>
public sealed class EffectEvent(EffectBase effect) : BubbleEventBase(WORLDMAP_EFFECT_DEAD)
{
    /// <summary>Raised when an effect on the map has ended.</summary>
    public const int WORLDMAP_EFFECT_DEAD = 1001;

    /// <summary>The effect that has ended.</summary>
    public EffectBase coluds { get; } = effect;
}
