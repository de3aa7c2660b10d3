using Ordovan.Core.Pools;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>The pool of clouds above the world map.</summary>
public class CloudPools : PrefabPools
{
    /// <summary>Returns a cloud from the pool.</summary>
    /// <param name="fadeIn">Whether the cloud fades in. Only a new one does, not one that comes back into view.</param>
    public SceneObject? PopItem(bool fadeIn, string sortLayer) => SkyPart.Prepare(PopItem(), fadeIn, sortLayer, 0.3f);
}

/// <summary>The pool of birds above the world map.</summary>
public class BirdsPools : PrefabPools
{
    public SceneObject? PopItem(bool fadeIn, string sortLayer) => SkyPart.Prepare(PopItem(), fadeIn, sortLayer, 1);
}

/// <summary>A cloud or a flock of birds. It drifts for some minutes, even while it is out of view.</summary>
public abstract class StaticEffectBase(string name, float life, float range) : EffectBase(name)
{
    readonly float born = Time.RealNow;

    /// <summary>Whether the cloud or flock hasn't been in view yet. It then fades in.</summary>
    protected bool IsNew { get; private set; } = true;

    protected abstract Vector2 Speed { get; }

    /// <summary>Whether the player's settings allow effects of this kind.</summary>
    protected virtual bool IsAllowed => true;

    /// <summary>Returns whether a place is too near to this effect for a new one of the same kind.</summary>
    public bool CheckMutex(Vector3 cameraPos) => Vector3.Distance(localPosition, cameraPos) < range;

    public override void Update(float time)
    {
        if (time - born > life)
        {
            Dead();
            return;
        }
        // Move by the elapsed time, so that the speed doesn't depend on the frame rate.
        const float frames = 60;
        gameObject.Transform.Move(new(Speed * (Time.Delta * frames), 0));
        var visible = IsAllowed && CheckVisible();
        if (visible == actived)
            return;
        if (visible)
            Actived();
        else
            Disabled();
        actived = visible;
        IsNew = false;
    }
}

/// <summary>A cloud that drifts over the map. Its picture comes from a pool.</summary>
public class BaseCloud(string name, CloudPools pool, float life, float range, float least, float most)
    : StaticEffectBase(name, life, range)
{
    SceneObject? mEffect;

    protected override Vector2 Speed => new(0.002f, 0);
    protected override bool IsAllowed => API.Setting.MainSceneFog;
    protected virtual float Scale => SkyPart.RandomBetween(least, most);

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

public sealed class SingleCloud(string name, CloudPools pool) : BaseCloud(name, pool, 300, 2200, 1.5f, 4)
{
    /// <summary>The size of the cloud. One in five is huge.</summary>
    protected override float Scale => SkyPart.RandomBetween(0, 100) > 80 ? SkyPart.RandomBetween(4, 6) : base.Scale;
}

public sealed class MultiCloud(string name, CloudPools pool) : BaseCloud(name, pool, 300, 1800, 1.5f, 3);

/// <summary>A cloud over the city, where distances have other units.</summary>
public sealed class SingleCloudInner(string name, CloudPools pool) : BaseCloud(name, pool, 300, 11, 5, 9);

/// <summary>A small flock of birds that crosses the map. Their pictures come from a pool.</summary>
public class BaseBirds(string name, BirdsPools pool, float life, float range, int count, float scale)
    : StaticEffectBase(name, life, range)
{
    static readonly Vector3[] places =
    [
        new(0, 0, 0),
        new(0.32f, 0, 0),
        new(-0.37f, 0.25f, 0),
        new(-0.16f, -0.223f, 0),
        new(-0.3f, -0.54f, 0),
    ];

    readonly List<SceneObject> birds = [];

    protected override Vector2 Speed => new(0.004f, 0.002f);

    public override void Actived()
    {
        if (birds.Count > 0)
            return;
        var free = places.ToList();
        for (var i = 0; i < count; i++)
        {
            if (pool.PopItem(IsNew, EffectSortLayer) is not { } bird)
                return;
            var place = (int)SkyPart.RandomBetween(0, free.Count - 0.01f);
            bird.Transform.SetParent(gameObject.Transform, keepWorld: false);
            bird.Transform.LocalPosition = free[place];
            bird.Transform.LocalScale = new(scale);
            bird.Layer = gameObject.Layer;
            free.RemoveAt(place);
            birds.Add(bird);
        }
    }

    public override void Disabled()
    {
        foreach (var bird in birds)
            if (bird.Alive)
                pool.PushItem(bird);
        birds.Clear();
    }
}

public sealed class WhiteBirds(string name, BirdsPools pool)
    : BaseBirds(name, pool, 250, 2000, 1 + (int)SkyPart.RandomBetween(0, 3.99f), SkyPart.RandomBetween(0.3f, 0.6f));

public sealed class BlackBirds(string name, BirdsPools pool)
    : BaseBirds(name, pool, 200, 4500, 1, SkyPart.RandomBetween(0.5f, 0.8f));

/// <summary>Birds that cross the city within a minute.</summary>
public sealed class InnerBirds(string name, BirdsPools pool, int count, float scale)
    : BaseBirds(name, pool, 60, 16, count, scale)
{
    protected override Vector2 Speed => new(0.012f, 0.005f);
}

/// <summary>Functions that clouds and birds share.</summary>
static class SkyPart
{
    const float FadeSeconds = 2;

    public static float RandomBetween(float least, float most) => least + Random.Shared.NextSingle() * (most - least);

    public static SceneObject? Prepare(SceneObject? part, bool fadeIn, string sortLayer, float alpha)
    {
        if (part?.Get<SpriteRenderer>() is not { } picture)
            return null;
        picture.SortingLayer = sortLayer;
        picture.Color = picture.Color with { A = fadeIn ? 0 : alpha };
        if (fadeIn)
            TweenAlpha.Begin(part, FadeSeconds, alpha);
        return part;
    }
}
