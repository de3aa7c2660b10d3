namespace Ordovan.GameLogic.Scene.World;

/// <summary>A building site with up to eight armies at work.</summary>
public abstract class BuildingSite(string id, int count) : DynamicEffect(id, Endless)
{
    internal const int MaxArmies = 8;

    SceneObject? mEffect;
    PrefabPools? pool;

    public int nArmyCount { get; private set; } = count;

    protected void Show(string key)
    {
        Disabled();
        // Take the picture from a pool, because many sites look alike but each needs its own copy.
        pool = Helper.Pool.OfAsset(ResourceDefine.EffectsUIPath, key);
        Actived();
    }

    public override void Actived()
    {
        if (mEffect is null)
            SetEffect(pool?.PopItem());
    }

    public override void Disabled()
    {
        if (mEffect is { Alive: true })
            pool?.PushItem(mEffect);
        mEffect = null;
    }

    /// <summary>Changes the number of armies that are shown at work.</summary>
    public void ResetEffect(int count)
    {
        nArmyCount = count;
        for (var i = 1; i <= MaxArmies; i++)
            mEffect?.Transform.Find($"T{i}")?.Owner.SetActive(i <= count);
    }

    void SetEffect(SceneObject? effect)
    {
        if (effect is null)
            return;
        mEffect = effect;
        var transform = effect.Transform;
        transform.SetParent(gameObject.Transform, keepWorld: false);
        transform.LocalPosition = default;
        TileMap.SetUpright(transform);
        var pictures = new List<SpriteRenderer>();
        effect.ListBelow(pictures, inactiveToo: true);
        foreach (var picture in pictures)
            picture.SortingLayer = LayerSetting.GetEffectRenderLayerName();
        ResetEffect(nArmyCount);
    }
}
