namespace Ordovan.GameLogic.Service;

/// <summary>Writes over tiles that are given up how long they still belong to somebody.</summary>
public sealed class WorldScenePanelService : BaseService
{
    const string Leaving = "Leaving";

    readonly HashSet<uint> coords = [];

    static WorldMapManager Map => WorldMapManager.Instance;

    /// <summary>Something has changed there.</summary>
    public void InsertTileNameCoord(uint coord)
    {
        var end = EndOf(coord);
        if (end <= GameTime.GetServerTimestamp) Remove(coord);
        else if (Map.GetEffect<CountdownEffect>(Leaving + coord) is { } shown) shown.End = end;
        else
        {
            coords.Add(coord);
            var note = new CountdownEffect(Leaving + coord, "ui_landinfo_abandontime") { End = end };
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

    static long EndOf(uint coord) => Map.WorldBuild.GetBuildInfo(coord) is { } build ? build.Coord == coord ? build.lAbandonTime : 0
        : Map.WorldTile.GetTileInfo(coord)?.AbandonTime ?? 0;

    void Remove(uint coord)
    {
        if (coords.Remove(coord)) Map.RemoveEffect<CountdownEffect>(Leaving + coord);
    }
}
