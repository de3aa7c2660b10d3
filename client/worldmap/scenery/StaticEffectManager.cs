namespace Ordovan.GameLogic.Scene.World;

/// <summary>Clouds and birds around the place that the player looks at.</summary>
public sealed class StaticEffectManager : EventDispatcher
{
    const int RefreshColudCount = 70;
    const int RefreshBirdCount = 300;
    const int Near = -2000;
    const int Far = 1000;
    const int Widest = 3000;

    readonly TileMap tileMap;
    readonly SceneObject effectRoot;
    readonly List<StaticEffectBase> curMapEffects = [];
    readonly CloudPools? coludSinglePools = PoolOf(GlobalPoolManager.CloudSingle) as CloudPools;
    readonly CloudPools? coludMulitPools = PoolOf(GlobalPoolManager.CloudMutli) as CloudPools;
    readonly BirdsPools? whiteBirdPools = PoolOf(GlobalPoolManager.WhiteBird) as BirdsPools;
    readonly BirdsPools? blackBirdPools = PoolOf(GlobalPoolManager.BlackBird) as BirdsPools;
    int UpdateCount;
    int createdEffects;

    public StaticEffectManager(TileMap map)
    {
        tileMap = map;
        effectRoot = map.GetCustomLayer("StaticEffects", 0);
        Start();
    }

    static object? PoolOf(string name) => API.GlobalPool.PopPool(name);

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
        Stop();
        Reset();
        base.Destroy();
    }

    void OnUpdate(BubbleEventBase e)
    {
        for (var i = curMapEffects.Count - 1; i >= 0; i--)
            curMapEffects[i].Update(Time.RealNow);
        if (UpdateCount % RefreshColudCount == 0)
            RandomColud();
        if (UpdateCount++ % RefreshBirdCount == 0)
            RandomBirds();
    }

    void RandomColud()
    {
        var wide = SkyPart.RandomBetween(0, 100) >= 80;
        var place = ChoosePlace(wide ? -Widest : Near, wide ? Widest : Far);
        if (!IsFree<BaseCloud>(place))
            return;
        if (SkyPart.RandomBetween(0, 2) > 1)
            Add(
                coludMulitPools is { } many
                    ? new MultiCloud($"MultiCloud{createdEffects++}", many) { EffectSortLayer = "Lower" }
                    : null,
                place
            );
        else
            Add(
                coludSinglePools is { } one
                    ? new SingleCloud($"SingleCloud{createdEffects++}", one) { EffectSortLayer = "Lower" }
                    : null,
                place
            );
    }

    void RandomBirds()
    {
        var place = ChoosePlace(Near, Far);
        switch ((int)SkyPart.RandomBetween(0, 2.99f))
        {
            case 1 when whiteBirdPools is { } white && IsFree<WhiteBirds>(place):
                Add(new WhiteBirds($"WhiteBird{createdEffects++}", white) { EffectSortLayer = "Low" }, place);
                break;
            case 2 when blackBirdPools is { } black && IsFree<BlackBirds>(place):
                Add(new BlackBirds($"BlackBirds{createdEffects++}", black) { EffectSortLayer = "Low" }, place);
                break;
        }
    }

    Vector3 ChoosePlace(float least, float most) =>
        tileMap.camCenterUIPos + new Vector3(SkyPart.RandomBetween(least, most), SkyPart.RandomBetween(least, most), 0);

    bool IsFree<T>(Vector3 place)
        where T : StaticEffectBase
    {
        foreach (var effect in curMapEffects)
            if (effect is T && effect.CheckMutex(place))
                return false;
        return true;
    }

    void Add(StaticEffectBase? effect, Vector3 place)
    {
        if (effect is null)
            return;
        const float unitOfWorld = 360;
        effect.SetParent(effectRoot);
        TileMap.SetUpright(effect.gameObject.Transform, unitOfWorld);
        effect.SetLocalPosition(place);
        effect.AddEventListener(EffectEvent.WORLDMAP_EFFECT_DEAD, OnColudDeadHandler);
        curMapEffects.Add(effect);
    }

    void OnColudDeadHandler(BubbleEventBase e)
    {
        if (e is EffectEvent { coluds: StaticEffectBase effect } && curMapEffects.Remove(effect))
            effect.Destroy();
    }
}
