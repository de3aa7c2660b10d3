/*
 * Throws stones in an arc and refreshes the map where they land. WorldMapEffectMgr clones a stone,
 * hands its ShootMapGravity the start, the goal and its own list of stones in flight, and then
 * adds the stone to that list. From there the component moves the stone frame by frame, and on
 * landing takes it off the list, shows the burst and destroys it. Destroy removes the stones still
 * in the air.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>Stones that catapults throw across the map.</summary>
public sealed class WorldMapEffectMgr(TileMap map) : EventDispatcher
{
    /// <summary>They come from the lower left.</summary>
    static readonly Vector3 From = new(-8, -8, 0);

    readonly List<SceneObject> shootObjects = [];
    readonly SceneObject effectRoot = map.GetCustomLayer("WorldMapEffectRoot", 0);
    SceneObject? stoneprefab, explosionStonePrefab;

    /// <param name="localAttackP">On the plane of the map.</param>
    /// <param name="queryRan">The data coordinate whose surroundings the stone changes.</param>
    public bool ShowToneEffect(Vector3 localAttackP, IntVector2 queryRan)
    {
        // The goal is flattened to Z = 0 in world space, and the stone starts 8 units left of and
        // below it.
        var goal = effectRoot.Transform.PointToWorld(localAttackP) with { Z = 0 };
        return ShowToneEffect(goal + From, goal, queryRan);
    }

    public bool ShowToneEffect(Vector3 initPos, Vector3 attackP, IntVector2 queryRan)
    {
        // Both templates are kept after the first load; one that failed to load is tried again at
        // the next shot.
        stoneprefab ??= Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.EffectSkillPathNew + "Effect_Skill_Catapult01");
        explosionStonePrefab ??= Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.EffectSkillPathNew + "Effect_Skill_Catapult02");
        if (stoneprefab is null || explosionStonePrefab is null || Helper.Asset.Instantiate(stoneprefab) is not SceneObject stone) return false;
        stone.Transform.Position = initPos;
        stone.Transform.SetParent(effectRoot.Transform);
        var flight = stone.Get<ShootMapGravity>() ?? stone.Add<ShootMapGravity>();
        // Init only stores the values. WhenStarted computes the flight from them, so they must be
        // set before the component starts.
        flight.Init(initPos, attackP, queryRan, explosionStonePrefab, shootObjects);
        stone.SetActive(true);
        shootObjects.Add(stone);
        return true;
    }

    public override void Destroy()
    {
        foreach (var stone in shootObjects) EngineObject.Destroy(stone);
        shootObjects.Clear();
        base.Destroy();
    }
}

/// <summary>Flies in an arc to its goal, and bursts there.</summary>
public sealed class ShootMapGravity : Component
{
    const float speed = 6, g = -10, Landed = 0.02f;
    /// <summary>It may hit any part of a building.</summary>
    const int Struck = 3;

    Vector3 initPos, targetPos, SpeedVec;
    IntVector2 mQueryRan;
    SceneObject? explosionObj;
    List<SceneObject>? pools;
    float time, dTime;

    public void Init(Vector3 initPos, Vector3 targetPos, IntVector2 queryRan, SceneObject? explosion, List<SceneObject> pools)
    {
        this.initPos = initPos;
        this.targetPos = targetPos;
        mQueryRan = queryRan;
        explosionObj = explosion;
        this.pools = pools;
    }

    protected override void WhenStarted()
    {
        Transform.Position = initPos;
        var way = (targetPos - initPos) with { Z = 0 };
        time = way.Length() / speed;
        // The extra upward speed cancels the fall over the whole flight. For a way of (8, 8), time
        // is 11.31 / 6 = 1.89 s and the speed is (4.24, 4.24 + 9.43). With no distance the speed
        // stays zero, and the stone lands in its first frame.
        if (time > 0) SpeedVec = new(way.X / time, way.Y / time - time * g / 2, 0);
    }

    protected override void WhenFrame()
    {
        dTime += Time.Delta;
        var step = (SpeedVec + new Vector3(0, g * dTime, 0)) * Time.Delta;
        Transform.Position += step;
        Transform.Rotation = Space.FromAngles(new(0, 0, float.RadiansToDegrees(MathF.Atan2(step.Y, step.X))));
        time -= Time.Delta;
        // From here on, time is what remains of the flight.
        if (time > Landed) return;
        WorldMapManager.Instance.RefreshGridsInfo(mQueryRan.x, mQueryRan.y, Struck, Struck, false);
        // Off the shared list, so that the manager's Destroy handles only stones still flying.
        pools?.Remove(Owner);
        if (explosionObj is not null && Helper.Asset.Instantiate(explosionObj) is SceneObject burst)
        {
            burst.Transform.Position = Transform.Position;
            burst.SetActive(true);
        }
        Destroy(Owner);
    }
}
