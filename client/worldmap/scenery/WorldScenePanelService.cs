using static Ordovan.GameLogic.Scene.World.WorldSceneItemType;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The countdowns on the map, for example to the end of work on a building, or until a holder gives up a tile.
/// </summary>
public sealed partial class WorldScenePanelService : BaseService
{
    const string EffectPrefix = "Left";

    readonly HashSet<uint> coords = [];

    static WorldMapManager Map => WorldMapManager.Instance;

    /// <summary>Updates the countdowns of a place after something has changed there.</summary>
    public void ShowCountdowns(uint coord)
    {
        var work = GetWork(coord);
        if (work.Count == 0)
            Remove(coord);
        else if (Map.GetEffect<CountdownEffect>(EffectPrefix + coord) is { } oldEffect)
            oldEffect.Work = work;
        else
        {
            coords.Add(coord);
            var (x, y) = PackedTile.Unpack(coord);
            var newEffect = new CountdownEffect(EffectPrefix + coord) { Work = work, Place = new(x, y) };
            Map.AddEffect(newEffect);
            newEffect.SetLocalPosition(TileMap.list[0].GetUIPosByData(x, y));
        }
    }

    /// <summary>Updates all countdowns on the map.</summary>
    public void UpdateCountdowns()
    {
        foreach (var coord in coords.ToList())
            ShowCountdowns(coord);
    }

    /// <summary>Removes all countdowns from the map.</summary>
    public void ClearCountdowns()
    {
        foreach (var coord in coords.ToList())
            Remove(coord);
    }

    /// <summary>
    /// Returns all countdowns of a tile or building. The one that matters most to other players comes first.
    /// </summary>
    static List<WorkLeft> GetWork(uint coord)
    {
        var now = GameTime.GetServerTimestamp;
        List<WorkLeft> countdowns = [];
        if (Map.WorldBuild.GetBuildInfo(coord) is { } build)
        {
            // A building shows its work only at its middle tile.
            if (build.Coord == coord)
                countdowns =
                [
                    new(AbandonBuild, build.lAbandonTime),
                    new(DeclareTime, build.WarEnds),
                    new(UpgradeBuild, build.UpgradeTime),
                    new(StudySingularity, build.lStudyFinishTime, build.nCurStudyArmyCount),
                    new(ConstructBuild, build.lBuildFinishTime, build.nCurBuildArmyCount),
                    new(OccupyBuildTime, build.lOccupyEndTime),
                ];
        }
        else if (Map.WorldTile.GetTileInfo(coord) is { } tile)
            countdowns = [new(AbandonTile, tile.AbandonTime), new(OccupyResTime, tile.ProtectedUntil)];
        countdowns.RemoveAll(work => work.End <= now);
        return countdowns;
    }

    void Remove(uint coord)
    {
        if (coords.Remove(coord))
            Map.RemoveEffect<CountdownEffect>(EffectPrefix + coord);
    }
}
