namespace Ordovan.GameLogic.Manager;

/// <summary>Plays the effects of the effect table, each with its sound.</summary>
public sealed class EffectManager
{
    readonly List<Effect> effects = [];
    EffectSerializer? effectSerializer;

    /// <summary>Loads the effect table.</summary>
    public void Init() =>
        API.Serial.GetSerializerAsync<EffectSerializer>(
            (name, table, _) =>
            {
                if (table is EffectSerializer found)
                    effectSerializer = found;
                else
                    LogHelper.LogWarning("EffectManager::OnSerializerLoaded failed. strSerializerName = ", name);
            }
        );

    /// <summary>Plays an effect. Does nothing if the table doesn't contain this id.</summary>
    public void Play(int effectId, Transform parent)
    {
        if (effectSerializer?.GetEffectInfo(effectId) is not { } info)
            return;
        var effect = new Effect(info, parent);
        effects.Add(effect);
        effect.AddEventListener(EffectEvent.Effect_Play_Finished, OnEffectFinishedHandler);
    }

    void OnEffectFinishedHandler(BubbleEventBase e)
    {
        if ((e as EffectEvent)?.effect is not { } effect)
            return;
        effect.RemoveEventListener(EffectEvent.Effect_Play_Finished, OnEffectFinishedHandler);
        if (effects.Remove(effect))
            effect.Destroy();
    }

    // ---------- not in use

    /// <summary>Forgets the running effects, but doesn't remove their images.</summary>
    public void Clear() => effects.Clear();
}
