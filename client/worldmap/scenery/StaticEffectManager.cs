/*
 * Creates clouds and birds at random places around the camera's centre and moves them every frame.
 * The constructor registers OnUpdate, which first updates the effects in curMapEffects and then,
 * at fixed frame counts, tries to add a new one. A new effect is dropped if one of its kind is too
 * near. An effect leaves the list through its dead event or through Reset.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>Clouds and birds around the place that the player looks at.</summary>
public sealed class StaticEffectManager : EventDispatcher
{
    const int RefreshColudCount = 70;
    const int RefreshBirdCount = 300;
    const int MinOffset = -2000;
    const int MaxOffset = 1000;
    const int MaxWideOffset = 3000;

    readonly TileMap tileMap;
    readonly SceneObject effectRoot;
    readonly List<StaticEffectBase> curMapEffects = [];
    /// <summary>
    /// A pool that is missing or has another type becomes null here, and its kind is then skipped.
    /// </summary>
    readonly CloudPools? coludSinglePools = GetPool(GlobalPoolManager.CloudSingle) as CloudPools;
    readonly CloudPools? coludMulitPools = GetPool(GlobalPoolManager.CloudMutli) as CloudPools;
    readonly BirdsPools? whiteBirdPools = GetPool(GlobalPoolManager.WhiteBird) as BirdsPools;
    readonly BirdsPools? blackBirdPools = GetPool(GlobalPoolManager.BlackBird) as BirdsPools;
    int UpdateCount;
    int createdEffects;

    public StaticEffectManager(TileMap map)
    {
        tileMap = map;
        effectRoot = map.GetCustomLayer("StaticEffects", depth: 0);
        Start();
    }

    static object? GetPool(string name) => API.GlobalPool.PopPool(name);

    public void Start() => API.UpdateFrame.Add(this, OnUpdate);

    public void Stop() => API.UpdateFrame.Remove(this);

    public void Reset()
    {
        foreach (var effect in curMapEffects)
            effect.Destroy();
        curMapEffects.Clear();
    }

    public override void Destroy()
    {
        // Stop comes first, so that no later frame adds effects to the emptied list.
        Stop();
        Reset();
        base.Destroy();
    }

    void OnUpdate(BubbleEventBase e)
    {
        // Go backwards, because an effect whose life ends can be taken out of the list by
        // OnColudDeadHandler during its own Update.
        for (var i = curMapEffects.Count - 1; i >= 0; i--)
            curMapEffects[i].Update(Time.RealNow);
        if (UpdateCount % RefreshColudCount == 0)
            RandomColud();
        // The counter rises only after both checks, so the first frame tries clouds and birds.
        // Clouds follow at 70, 140 and so on, birds at 300, 600 and so on.
        if (UpdateCount++ % RefreshBirdCount == 0)
            RandomBirds();
    }

    void RandomColud()
    {
        // One try in five uses offsets from -3000 to 3000 on both axes, the others -2000 to 1000.
        var isWide = Random.Shared.Next(5) == 0;
        var place = ChoosePlace(isWide ? -MaxWideOffset : MinOffset, isWide ? MaxWideOffset : MaxOffset);
        // BaseCloud covers both kinds of clouds, so a single cloud also keeps groups away, and the
        // other way round.
        if (!IsFree<BaseCloud>(place))
            return;
        if (Random.Shared.Next(2) == 0)
        {
            if (coludMulitPools is { } groups)
                Add(new MultiCloud($"MultiCloud{createdEffects++}", groups) { EffectSortLayer = "Lower" }, place);
        }
        else if (coludSinglePools is { } singleClouds)
            Add(new SingleCloud($"SingleCloud{createdEffects++}", singleClouds) { EffectSortLayer = "Lower" }, place);
    }

    void RandomBirds()
    {
        var place = ChoosePlace(MinOffset, MaxOffset);
        // If the number is 0, no birds come.
        switch (Random.Shared.Next(3))
        {
            // Birds are checked only against their own colour, so white ones can appear next to
            // black ones.
            case 1 when whiteBirdPools is { } white && IsFree<WhiteBirds>(place):
                Add(new WhiteBirds($"WhiteBird{createdEffects++}", white) { EffectSortLayer = "Low" }, place);
                break;
            case 2 when blackBirdPools is { } black && IsFree<BlackBirds>(place):
                Add(new BlackBirds($"BlackBirds{createdEffects++}", black) { EffectSortLayer = "Low" }, place);
                break;
        }
    }

    Vector3 ChoosePlace(float min, float max) =>
        tileMap.camCenterUIPos + new Vector3(SkyTools.RandomBetween(min, max), SkyTools.RandomBetween(min, max), 0);

    bool IsFree<T>(Vector3 place)
        where T : StaticEffectBase
    {
        foreach (var effect in curMapEffects)
            if (effect is T && effect.CheckMutex(place))
                return false;
        return true;
    }

    void Add(StaticEffectBase effect, Vector3 place)
    {
        effect.SetParent(effectRoot);
        TileMap.SetUpright(effect.gameObject.Transform, WorldMapScene.PlaneUnits);
        effect.SetLocalPosition(place);
        effect.AddEventListener(EffectEvent.WORLDMAP_EFFECT_DEAD, OnColudDeadHandler);
        curMapEffects.Add(effect);
    }

    void OnColudDeadHandler(BubbleEventBase e)
    {
        // Remove returns false for an effect that has already left the list, so a repeated event
        // doesn't destroy it again.
        if (e is EffectEvent { coluds: StaticEffectBase effect } && curMapEffects.Remove(effect))
            effect.Destroy();
    }
}
