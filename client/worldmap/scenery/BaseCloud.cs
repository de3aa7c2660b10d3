namespace Ordovan.GameLogic.Scene.World;

/// <summary>A cloud or a group of clouds that drifts over the map or the city. Its picture comes from a pool.</summary>
public class BaseCloud(string name, CloudPools pool, float life, float range, float minScale, float maxScale)
    : StaticEffectBase(name, life, range)
{
    SceneObject? mEffect;

    protected override Vector2 Speed => new(0.002f, 0);
    protected override bool IsAllowed => API.Setting.MainSceneFog;
    protected virtual float Scale => SkyTools.RandomBetween(minScale, maxScale);

    public override void Actived()
    {
        if (mEffect is not null || pool.PopItem(IsNew, EffectSortLayer) is not { } effect)
            return;
        mEffect = effect;
        effect.Transform.SetParent(gameObject.Transform, keepWorld: false);
        effect.Transform.LocalPosition = default;
        effect.Transform.LocalScale = new(Scale);
        effect.Layer = gameObject.Layer;
    }

    public override void Disabled()
    {
        if (mEffect is { Alive: true })
            pool.PushItem(mEffect);
        mEffect = null;
    }
}
