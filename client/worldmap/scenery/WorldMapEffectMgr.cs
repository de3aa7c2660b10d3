namespace Ordovan.GameLogic.Scene.World;

/// <summary>Stones that catapults throw across the map.</summary>
public sealed class WorldMapEffectMgr(TileMap map) : EventDispatcher
{
    /// <summary>The start of a stone's flight, relative to its goal: at the lower left.</summary>
    static readonly Vector3 StartOffset = new(-8, -8, 0);

    readonly List<SceneObject> shootObjects = [];
    readonly SceneObject effectRoot = map.GetCustomLayer("WorldMapEffectRoot", depth: 0);
    SceneObject? stoneprefab;
    SceneObject? explosionStonePrefab;

    /// <summary>Shows a stone that flies to its goal.</summary>
    /// <param name="localAttackP">The goal on the plane of the map.</param>
    /// <param name="queryRan">The data coordinate around which tiles are requested again when the stone has
    /// hit.</param>
    public bool ShowToneEffect(Vector3 localAttackP, IntVector2 queryRan)
    {
        var goal = effectRoot.Transform.PointToWorld(localAttackP) with { Z = 0 };
        return ShowToneEffect(goal + StartOffset, goal, queryRan);
    }

    /// <summary>
    /// Shows a stone that flies between two positions in the world. Returns false if its pictures are missing.
    /// </summary>
    public bool ShowToneEffect(Vector3 initPos, Vector3 attackP, IntVector2 queryRan)
    {
        stoneprefab ??= Helper.Asset.LoadAsset<SceneObject>(
            ResourceDefine.EffectSkillPathNew + "Effect_Skill_Catapult01"
        );
        explosionStonePrefab ??= Helper.Asset.LoadAsset<SceneObject>(
            ResourceDefine.EffectSkillPathNew + "Effect_Skill_Catapult02"
        );
        if (
            stoneprefab is null
            || explosionStonePrefab is null
            || Helper.Asset.Instantiate(stoneprefab) is not SceneObject stone
        )
            return false;
        stone.Transform.Position = initPos;
        stone.Transform.SetParent(effectRoot.Transform);
        var flight = stone.Get<ShootMapGravity>() ?? stone.Add<ShootMapGravity>();
        flight.Init(initPos, attackP, queryRan, explosionStonePrefab, shootObjects);
        stone.SetActive(true);
        shootObjects.Add(stone);
        return true;
    }

    public override void Destroy()
    {
        foreach (var stone in shootObjects)
            EngineObject.Destroy(stone);
        shootObjects.Clear();
        base.Destroy();
    }
}
