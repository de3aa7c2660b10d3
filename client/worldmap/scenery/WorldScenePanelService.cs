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
        var (end, key) = WorkAt(coord);
        if (end <= GameTime.GetServerTimestamp) Remove(coord);
        else if (Map.GetEffect<CountdownEffect>(Left + coord) is { } shown) (shown.End, shown.Key) = (end, key);
        else
        {
            coords.Add(coord);
            var note = new CountdownEffect(Left + coord) { End = end, Key = key, BelowName = Map.WorldBuild.GetBuildInfo(coord) is not null };
            Map.AddEffect(note);
            note.SetLocalPosition(TileMap.list[0].GetUIPosByData((int)(coord >> 16), (ushort)coord));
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

    /// <summary>What ends there next, as a text key.</summary>
    static (long End, string Key) WorkAt(uint coord)
    {
        const string leaving = "ui_landinfo_abandontime", working = "UI_BuildTime", studying = "UI_ResearchTime";
        if (Map.WorldBuild.GetBuildInfo(coord) is not { } build) return (Map.WorldTile.GetTileInfo(coord)?.AbandonTime ?? 0, leaving);
        if (build.Coord != coord) return default;
        if (build.CityType == CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY) return (build.lStudyFinishTime, studying);
        return build.lAbandonTime > 0 ? (build.lAbandonTime, leaving) : (Math.Max(build.UpgradeTime, build.lBuildFinishTime), working);
    }

    void Remove(uint coord)
    {
        if (coords.Remove(coord)) Map.RemoveEffect<CountdownEffect>(Left + coord);
    }
}
