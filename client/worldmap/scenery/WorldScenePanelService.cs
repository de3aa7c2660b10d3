using static Ordovan.GameLogic.Scene.World.WorldSceneItemType;

namespace Ordovan.GameLogic.Service;

/// <summary>Writes over places of the map how long they still belong to somebody, and how long buildings there still take.</summary>
public sealed class WorldScenePanelService : BaseService
{
    const string Left = "Left";

    readonly HashSet<uint> coords = [];

    static WorldMapManager Map => WorldMapManager.Instance;

    /// <summary>Something has changed there.</summary>
    public void InsertTileNameCoord(uint coord)
    {
        var work = WorkAt(coord);
        if (work.Count == 0) Remove(coord);
        else if (Map.GetEffect<CountdownEffect>(Left + coord) is { } shown) shown.Work = work;
        else
        {
            coords.Add(coord);
            var place = new IntVector2((int)(coord >> 16), (ushort)coord);
            var note = new CountdownEffect(Left + coord) { Work = work, Place = place };
            Map.AddEffect(note);
            note.SetLocalPosition(TileMap.list[0].GetUIPosByData(place.x, place.y));
        }
    }

    public void UpdateUI()
    {
        foreach (var coord in coords.ToList()) InsertTileNameCoord(coord);
    }

    public void ClearTileName()
    {
        foreach (var coord in coords.ToList()) Remove(coord);
    }

    /// <summary>All that goes on there. What matters most to somebody who looks on comes first.</summary>
    static List<WorkLeft> WorkAt(uint coord)
    {
        var now = GameTime.GetServerTimestamp;
        List<WorkLeft> all = Map.WorldBuild.GetBuildInfo(coord) is { } build ? build.Coord != coord ? [] :
            [
                new(AbandonBuild, build.lAbandonTime), new(DeclareTime, build.lDeclareRestTime), new(UpgradeBuild, build.UpgradeTime),
                new(StudySingularity, build.lStudyFinishTime, build.nCurStudyArmyCount),
                new(ConstructBuild, build.lBuildFinishTime, build.nCurBuildArmyCount), new(OccupyBuildTime, build.lOccupyEndTime),
            ]
            : Map.WorldTile.GetTileInfo(coord) is { } tile ? [new(AbandonTile, tile.AbandonTime), new(OccupyResTime, tile.OccupiedRestTime)] : [];
        all.RemoveAll(work => work.End <= now);
        return all;
    }

    void Remove(uint coord)
    {
        if (coords.Remove(coord)) Map.RemoveEffect<CountdownEffect>(Left + coord);
    }
}
