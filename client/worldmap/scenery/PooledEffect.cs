/*
 * Borrows its picture from a pool and gives it back when disabled. The constructor calls Actived
 * at once, or through the pool's event if the template is still loading.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>An effect whose picture comes from a pool, as soon as the pool has loaded its template.</summary>
public abstract class PooledEffect : DynamicEffect
{
    readonly AutoPrefabPools? pool;
    readonly Vector3 scale;
    SceneObject? mEffect;

    protected PooledEffect(string id, float seconds, AutoPrefabPools? pool, Vector3 scale)
        : base(id, seconds)
    {
        this.pool = pool;
        this.scale = scale;
        // Without a pool this goes to Actived, which then does nothing. Actived can run here
        // before a derived constructor's body.
        if (pool?.Loaded == false)
            pool.AddEventListener(AutoPrefabEvent.POOL_CREATE_COMPLETE, OnPoolCreateComplete);
        else
            Actived();
    }

    public override void Actived()
    {
        // A picture already held is kept, so repeated calls don't take a second one.
        if (mEffect is not null || pool is not { Loaded: true } || pool.PopItem() is not { } effect)
            return;
        mEffect = effect;
        effect.Transform.SetParent(gameObject.Transform, keepWorld: false);
        effect.Transform.LocalScale = scale;
    }

    public override void Disabled()
    {
        if (mEffect is { Alive: true })
            pool?.PushItem(mEffect);
        mEffect = null;
    }

    public override void Destroy()
    {
        // Otherwise a pool that finishes loading later would still activate this destroyed effect.
        pool?.RemoveEventListener(AutoPrefabEvent.POOL_CREATE_COMPLETE, OnPoolCreateComplete);
        base.Destroy();
    }

    void OnPoolCreateComplete(BubbleEventBase e)
    {
        pool!.RemoveEventListener(AutoPrefabEvent.POOL_CREATE_COMPLETE, OnPoolCreateComplete);
        Actived();
    }
}
