namespace Ordovan.Launch.Utils.Character;

/// <summary>
/// The receiver of the events of a 3D figure's clips, which call these methods by name. The tables AnimationKeyTrigger
/// and AnimationSound define what happens then.
/// </summary>
public sealed class ActorAnimatorEventMono : Component
{
    /// <summary>
    /// Called with the key of an event in the animation. <see cref="OnSound"/> is called with the key of a sound.
    /// </summary>
    public Action<string>? OnKey { get; set; }

    public Action<string>? OnSound { get; set; }

    void Attack() => TriggerAniKey(nameof(Attack));

    void RemoteAttack() => TriggerAniKey(nameof(RemoteAttack));

    void MoveBack() => TriggerAniKey(nameof(MoveBack));

    void Move() => TriggerAniKey(nameof(Move));

    void Dead() => TriggerAniKey(nameof(Dead));

    void AttackSound() => TriggerSoundKey(nameof(Attack));

    void RemoteAttackSound() => TriggerSoundKey(nameof(RemoteAttack));

    void MoveBackSound() => TriggerSoundKey(nameof(MoveBack));

    void MoveSound() => TriggerSoundKey(nameof(Move));

    void DeadSound() => TriggerSoundKey(nameof(Dead));

    public void TriggerAniKey(string key)
    {
        if (key.Length > 0)
            OnKey?.Invoke(key);
    }

    public void TriggerSoundKey(string key)
    {
        if (key.Length > 0)
            OnSound?.Invoke(key);
    }
}
