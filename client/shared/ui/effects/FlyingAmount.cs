namespace Ordovan.GameLogic.UI;

/// <summary>
/// The animation of an amount that the player has gained: it flies from the window to the matching amount on the main
/// screen.
/// </summary>
public sealed class FlyingAmount(EffectWatcher effect, NumText number)
{
    /// <summary>The number of the counter for copper. Those for resources have the resources' numbers.</summary>
    public const int Copper = 8;

    const float EndScale = 0.5f;

    /// <summary>Plays the animation.</summary>
    /// <param name="startPosition">The position where the amount starts, or null to start where it is.</param>
    /// <param name="counter">The number of the counter on the main screen. The game settings have its position under
    /// this number.</param>
    public void Play(int amount, Vector3? startPosition, int counter, string sound)
    {
        var go = effect.Owner;
        number.Num = amount;
        if (startPosition is { } position)
            go.Transform.Position = position;
        go.Transform.LocalScale = Vector3.One;
        go.SetActive(true);
        effect.ResetEffect();
        var flight = new FlyEffect();
        flight.On(FlyEffect.OnFlyFinish, () => go.SetActive(false));
        flight.ToCounter(go, counter, EndScale);
        API.Sound.PlayUIAudio(sound);
    }
}
