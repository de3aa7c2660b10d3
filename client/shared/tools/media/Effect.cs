namespace Ordovan.GameLogic.Manager;

/// <summary>Sent when the sound of an effect starts, because the effect then counts as finished.</summary>
public sealed class EffectEvent(int eventtype, Effect effect) : BubbleEventBase(eventtype)
{
    public const int Effect_Play_Finished = 10001;

    public Effect effect { get; } = effect;
}

/// <summary>
/// A playback of an effect. It counts as finished when its sound starts, so an effect without a sound never finishes.
/// The image is removed by its own components.
/// </summary>
public sealed class Effect : EventDispatcher
{
    /// <summary>
    /// A unique timer name, because several effects of the same kind can wait for their sounds at the same time.
    /// </summary>
    readonly string Time_Guid_Key = Guid.NewGuid().ToString();

    EffectInfo? effectInfo;
    Transform? parent;

    public Effect(EffectInfo effectInfo, Transform parent)
    {
        this.effectInfo = effectInfo;
        this.parent = parent;
        Helper.Asset.LoadAssetAsync<SceneObject>(effectInfo.LoadPath, OnEffectLoadCallBack);
    }

    public override void Destroy()
    {
        base.Destroy();
        effectInfo = null;
        parent = null;
    }

    void OnEffectLoadCallBack(object? asset, string path, VarStore? store)
    {
        if (effectInfo is null || parent is not { Alive: true } || asset is not SceneObject template)
            return;
        if (Helper.Asset.Instantiate(template, parent) is not { } copy)
            return;
        copy.Transform.LocalPosition = effectInfo.Position;
        copy.Transform.LocalAngles = effectInfo.Rotation;
        copy.Transform.LocalScale = effectInfo.Scale;
        if (effectInfo.SoundId.Length == 0)
            return;
        if (effectInfo.SoundTime > 0)
            Helper.Timer.CreateNormalTimer(Time_Guid_Key, effectInfo.SoundTime, _ => PlaySound());
        else
            PlaySound();
    }

    void PlaySound()
    {
        if (effectInfo is null)
            return;
        API.Sound.PlayUIAudio(effectInfo.SoundId);
        DispatchEvent(new EffectEvent(EffectEvent.Effect_Play_Finished, this));
    }
}
