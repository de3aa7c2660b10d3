/*
 * Keeps a changing set of clouds and birds over the city. A repeating timer tries to add one cloud
 * and one group of birds at random positions, and a frame callback moves the existing effects on.
 * An effect stays in curMapEffects until it reports its own end by an event or the whole helper is
 * destroyed. MainCitySceneService calls Start as the last step of building the city and Destroy
 * when unloading it, and reuses the same helper for the next build.
 */
using EffectEvent = Ordovan.GameLogic.Scene.World.EffectEvent;

namespace Ordovan.Logic.InnerCity;

/// <summary>Clouds and birds that pass over the city.</summary>
public sealed class InnerCitySceneEffectHelper : EventDispatcher
{
    const string INNERCITY_TIME_KEY = "InnerCity_Effect_Time_Key";
    const float EFFECT_CREATE_TIME = 5;

    /// <summary>The distance from the middle of the city in which no birds appear.</summary>
    const float MinBirdDistance = 5;

    /// <summary>
    /// Positions range over 40.96 by 20.48 units around the origin, which leaves a margin of 2.56
    /// units to each edge of MainCityScene.GroundSize.
    /// </summary>
    static readonly Vector2 halfCitySize = new(20.48f, 10.24f);

    readonly List<StaticEffectBase> curMapEffects = [];
    SceneObject? mEffectRoot;
    /// <summary>
    /// Shared by clouds and birds and never reset, so that each effect's name gets a new number.
    /// </summary>
    int createdCount;

    public void Start()
    {
        mEffectRoot ??= new SceneObject("Effect") { Layer = Layers.Of(MainCityScene.Layer) };
        API.UpdateFrame.Add(this, OnUpdate);
        Helper.Timer.CreateRepeatTimer(INNERCITY_TIME_KEY, EFFECT_CREATE_TIME, OnWorldMapEffectHandler);
        // Create some clouds and birds immediately. Otherwise the sky would be empty when the player enters.
        const int initialCount = 5;
        // Each call can fail to find a free position, so this gives at most five clouds and five
        // groups of birds.
        for (var i = 0; i < initialCount; i++)
            OnWorldMapEffectHandler(null);
    }

    /// <summary>
    /// Halts movement and creation but keeps the effects and their root, which a later Start
    /// continues to use.
    /// </summary>
    public void Stop()
    {
        API.UpdateFrame.Remove(this);
        Helper.Timer.DestroyTimer(INNERCITY_TIME_KEY);
    }

    public override void Destroy()
    {
        // The callbacks must end first, or they could still reach effects that are already
        // destroyed.
        Stop();
        foreach (var effect in curMapEffects)
            effect.Destroy();
        curMapEffects.Clear();
        EngineObject.Destroy(mEffectRoot);
        mEffectRoot = null;
        base.Destroy();
    }

    void OnUpdate(BubbleEventBase e)
    {
        // Runs backwards so that an effect which is removed during its own update doesn't make the
        // loop skip another one.
        for (var i = curMapEffects.Count - 1; i >= 0; i--)
            curMapEffects[i].Update(Time.RealNow);
    }

    void OnWorldMapEffectHandler(VarStore? varStore)
    {
        RandomColud();
        RandomBirds();
    }

    static Vector3 GetRandomPosition() =>
        new(
            SkyTools.RandomBetween(-halfCitySize.X, halfCitySize.X),
            SkyTools.RandomBetween(-halfCitySize.Y, halfCitySize.Y),
            0
        );

    void RandomColud()
    {
        var position = GetRandomPosition();
        // Checked before a pool is asked, so a rejected position takes nothing from it. The
        // attempt is not repeated until the next tick.
        if (!IsFree<SingleCloudInner>(position))
            return;
        var isSingle = GameLoop.Random.Next(2) == 0;
        var (name, pool) = isSingle
            ? ("SingleCloud", GlobalPoolManager.CloudSingle)
            : ("MultiCloud", GlobalPoolManager.CloudMutli);
        if (API.GlobalPool.PopPool(pool) is CloudPools clouds)
            Add(new SingleCloudInner(name + createdCount++, clouds) { EffectSortLayer = "Highest" }, position);
    }

    void RandomBirds()
    {
        var position = GetRandomPosition();
        if (position.Length() <= MinBirdDistance)
            return;
        if (!IsFree<InnerBirds>(position))
            return;
        // A third of the attempts bring a flock of two to five white birds, and another third a single black one.
        switch (GameLoop.Random.Next(3))
        {
            case 1 when API.GlobalPool.PopPool(GlobalPoolManager.WhiteBird) is BirdsPools white:
                Add(
                    new InnerBirds("WhiteBird" + createdCount++, white, count: 2 + GameLoop.Random.Next(4), scale: 0.9f)
                    {
                        EffectSortLayer = "Highest",
                    },
                    position
                );
                break;
            case 2 when API.GlobalPool.PopPool(GlobalPoolManager.BlackBird) is BirdsPools black:
                Add(
                    new InnerBirds("BlackBirds" + createdCount++, black, count: 1, scale: 1.2f)
                    {
                        EffectSortLayer = "Highest",
                    },
                    position
                );
                break;
        }
    }

    /// <summary>
    /// Compares only effects of the same type, so birds may appear right beside a cloud.
    /// </summary>
    bool IsFree<T>(Vector3 position)
        where T : StaticEffectBase
    {
        foreach (var effect in curMapEffects)
            if (effect is T && effect.CheckMutex(position))
                return false;
        return true;
    }

    void Add(StaticEffectBase effect, Vector3 position)
    {
        // The city's camera draws only this layer.
        effect.gameObject.Layer = Layers.Of(MainCityScene.Layer);
        effect.SetParent(mEffectRoot);
        effect.SetLocalPosition(position);
        effect.AddEventListener(EffectEvent.WORLDMAP_EFFECT_DEAD, OnColudDeadHandler);
        curMapEffects.Add(effect);
    }

    void OnColudDeadHandler(BubbleEventBase e)
    {
        // Remove returns false for an effect that is no longer listed, so a repeated event doesn't
        // destroy it twice.
        if (e is EffectEvent { coluds: StaticEffectBase effect } && curMapEffects.Remove(effect))
            effect.Destroy();
    }
}
