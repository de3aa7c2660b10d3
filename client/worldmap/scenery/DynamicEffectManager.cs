/*
 * Keeps the map's effects in one list and updates them in each frame between Start and Stop.
 * AddEffect hangs an effect below the shared root and listens for its end, but creates no picture;
 * an Update does that once the effect is in view. An effect that calls Dead, as at the end of its
 * lifetime, comes back through OnEffectDeadHandler to RemoveEffect, which takes it off the list
 * and destroys it.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>All effects of the map that have an id.</summary>
public sealed class DynamicEffectManager(TileMap map) : EventDispatcher
{
    readonly List<DynamicEffect> curMapEffects = [];
    readonly SceneObject effectRoot = map.GetCustomLayer("DynamicEffects", depth: 0);

    public void Start()
    {
        // Draw the texts above the routes of armies, so that they can be read.
        effectRoot.GetAbove<UIPanel>()!.SortingLayer = LayerSetting.GetEffectRenderLayerName();
        API.UpdateFrame.Add(this, OnUpdate);
        foreach (var effect in curMapEffects)
            effect.Start();
    }

    /// <summary>
    /// Releases the pictures but keeps the effects in the list, so that a later Start can show them
    /// again.
    /// </summary>
    public void Stop()
    {
        API.UpdateFrame.Remove(this);
        foreach (var effect in curMapEffects)
            effect.Stop();
    }

    public void Reset()
    {
        foreach (var effect in curMapEffects)
            effect.Destroy();
        curMapEffects.Clear();
    }

    public override void Destroy()
    {
        API.UpdateFrame.Remove(this);
        Reset();
        base.Destroy();
    }

    public void AddEffect(DynamicEffect effect)
    {
        if (curMapEffects.Contains(effect))
            return;
        effect.SetParent(effectRoot);
        effect.AddEventListener(EffectEvent.WORLDMAP_EFFECT_DEAD, OnEffectDeadHandler);
        curMapEffects.Add(effect);
    }

    public void RemoveEffect(DynamicEffect effect)
    {
        if (curMapEffects.Remove(effect))
            effect.Destroy();
    }

    /// <summary>
    /// Returns the match that was added first, or null. Several can exist, because AddEffect
    /// refuses the same object but not another effect with the same id.
    /// </summary>
    public T? GetEffect<T>(string effectId)
        where T : DynamicEffect => curMapEffects.Find(effect => effect is T && effect.effectId == effectId) as T;

    public void RemoveEffect<T>(string effectId)
        where T : DynamicEffect
    {
        if (GetEffect<T>(effectId) is { } effect)
            RemoveEffect(effect);
    }

    void OnUpdate(BubbleEventBase e)
    {
        // Go backwards, because an effect that ends is removed from the list.
        for (var i = curMapEffects.Count - 1; i >= 0; i--)
            curMapEffects[i].Update(Time.RealNow);
    }

    void OnEffectDeadHandler(BubbleEventBase e)
    {
        if (e is EffectEvent { coluds: DynamicEffect effect })
            RemoveEffect(effect);
    }

    // ---------- not in use

    public List<T> GetEffects<T>()
        where T : DynamicEffect => [.. curMapEffects.OfType<T>()];
}
