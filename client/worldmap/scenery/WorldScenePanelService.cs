namespace Ordovan.GameLogic.Service;

/// <summary>Writes over places of the map how long they still belong to somebody, and how long buildings there still take.</summary>
public sealed class WorldScenePanelService : BaseService
{
    const string Left = "Left", leaving = "ui_landinfo_abandontime", working = "UI_BuildTime";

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

    /// <summary>What ends there, as a text key: what matters most to somebody who looks on.</summary>
    static (long End, string Key) WorkAt(uint coord)
    {
        var now = GameTime.GetServerTimestamp;
        if (Map.WorldBuild.GetBuildInfo(coord) is { } build)
            return build.Coord == coord ? First((build.lAbandonTime, leaving), (build.lDeclareRestTime, "UI_DeclareTime"), (build.UpgradeTime, working), (build.lBuildFinishTime, working), (build.lStudyFinishTime, "UI_ResearchTime")) : default;
        return Map.WorldTile.GetTileInfo(coord) is { } tile ? First((tile.AbandonTime, leaving), (tile.OccupiedRestTime, "UI_UnlockTime")) : default;

        (long, string) First(params ReadOnlySpan<(long End, string Key)> all)
        {
            foreach (var one in all)
                if (one.End > now) return one;
            return default;
        }
    }

    void Remove(uint coord)
    {
        if (coords.Remove(coord)) Map.RemoveEffect<CountdownEffect>(Left + coord);
    }
}
