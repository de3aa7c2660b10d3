using Ordovan.Core.Pools;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>The pool of shields over cities with a truce.</summary>
public sealed class BuildAvoidWarPool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.EffectsUIPath + "Effect_Build_AvoidWar");
}

/// <summary>The pool of fires on damaged buildings.</summary>
public sealed class BuildOnFirePool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.EffectsUIPath + "Effect_Build_OnFire");
}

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
        if (pool?.Loaded == false)
            pool.AddEventListener(AutoPrefabEvent.POOL_CREATE_COMPLETE, OnPoolCreateComplete);
        else
            Actived();
    }

    public override void Actived()
    {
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
        pool?.RemoveEventListener(AutoPrefabEvent.POOL_CREATE_COMPLETE, OnPoolCreateComplete);
        base.Destroy();
    }

    void OnPoolCreateComplete(BubbleEventBase e)
    {
        pool!.RemoveEventListener(AutoPrefabEvent.POOL_CREATE_COMPLETE, OnPoolCreateComplete);
        Actived();
    }
}

/// <summary>The shield over a building that can't be attacked.</summary>
public sealed class BuildAvoidWarEffect(string id, int time)
    : PooledEffect(id, time, Helper.Pool.Create<BuildAvoidWarPool>(nameof(BuildAvoidWarPool)), Vector3.One);

/// <summary>Fire on a building that is nearly destroyed.</summary>
public sealed class BuildOnFireEffect(string id, Vector3 scale)
    : PooledEffect(id, Endless, Helper.Pool.Create<BuildOnFirePool>(nameof(BuildOnFirePool)), scale);

/// <summary>A building site with up to eight armies at work.</summary>
public abstract class BuildingSite(string id, int count) : DynamicEffect(id, Endless)
{
    const int MostArmies = 8;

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
            Take(pool?.PopItem());
    }

    public override void Disabled()
    {
        if (mEffect is { Alive: true })
            pool?.PushItem(mEffect);
        mEffect = null;
    }

    public void ResetEffect(int count)
    {
        nArmyCount = count;
        for (var i = 1; i <= MostArmies; i++)
            mEffect?.Transform.Find($"T{i}")?.Owner.SetActive(i <= count);
    }

    void Take(SceneObject? effect)
    {
        if (effect is null)
            return;
        mEffect = effect;
        var place = effect.Transform;
        place.SetParent(gameObject.Transform, keepWorld: false);
        place.LocalPosition = default;
        TileMap.SetUpright(place);
        var pictures = new List<SpriteRenderer>();
        effect.ListBelow(pictures, inactiveToo: true);
        foreach (var picture in pictures)
            picture.SortingLayer = LayerSetting.GetEffectRenderLayerName();
        ResetEffect(nArmyCount);
    }
}

/// <summary>The building site of an alliance.</summary>
public sealed class BuildEffect : BuildingSite
{
    public BuildEffect(string id, int type, int count)
        : base(id, count) => ChangeResult(type);

    public int nType { get; private set; }

    public void ChangeResult(int type)
    {
        if (type == nType || Tables.Get<DAllianceBuildSer>()?.GetByType(type) is not { } row)
            return;
        nType = type;
        Show(row.EffectID);
    }
}

/// <summary>The building site of a player.</summary>
public sealed class PersonalBuildEffect : BuildingSite
{
    public PersonalBuildEffect(string id, int buildType, int buildLevel, int count)
        : base(id, count) => ChangeResult(buildType, buildLevel);

    public int nBuildType { get; private set; }
    public int nBuildLv { get; private set; }

    public void ChangeResult(int buildType, int buildLevel)
    {
        if ((buildType, buildLevel) == (nBuildType, nBuildLv))
            return;
        // Fall back to the lowest level in the table: a building's first level depends on its land, and needn't be 1.
        var kind = Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig(buildType);
        if ((kind?.GetLvInfo(buildLevel) ?? kind?.GetMinLvInfo()) is not { } row)
            return;
        nBuildType = buildType;
        nBuildLv = buildLevel;
        Show(row.BuildingEffectPrefab);
    }
}
