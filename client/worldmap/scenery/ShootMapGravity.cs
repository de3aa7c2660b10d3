namespace Ordovan.GameLogic.Scene.World;

/// <summary>A stone that flies in an arc to its goal and bursts there.</summary>
public sealed class ShootMapGravity : ShootWorldMapGravity
{
    /// <summary>
    /// The side length in tiles of the square that is updated, because a stone can hit any part of a building.
    /// </summary>
    const int StruckSide = 3;

    IntVector2 mQueryRan;
    SceneObject? explosionObj;
    List<SceneObject>? pools;

    /// <summary>Prepares the flight of a stone.</summary>
    /// <param name="queryRan">The tile around which the map is requested again when the stone has hit.</param>
    public void Init(
        Vector3 initPos,
        Vector3 targetPos,
        IntVector2 queryRan,
        SceneObject? explosion,
        List<SceneObject> pools
    )
    {
        Init(initPos, targetPos);
        Speed = 12;
        mQueryRan = queryRan;
        explosionObj = explosion;
        this.pools = pools;
    }

    protected override void Land()
    {
        WorldMapManager.Instance.RequestChange(mQueryRan.x, mQueryRan.y, StruckSide, StruckSide, always: false);
        pools?.Remove(Owner);
        if (explosionObj is not null && Helper.Asset.Instantiate(explosionObj) is SceneObject burst)
        {
            burst.Transform.Position = Transform.Position;
            burst.SetActive(true);
        }
    }
}
