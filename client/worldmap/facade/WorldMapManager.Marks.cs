namespace Ordovan.GameLogic.Scene.World;

// The marks on tiles, which show their holders and the selected tile.
public sealed partial class WorldMapManager
{
    /// <summary>The mark of a tile.</summary>
    /// <param name="Sprite">The name of the sprite; empty for no mark.</param>
    readonly record struct TileMark(string Sprite, Color Color);

    const uint NoTile = uint.MaxValue;

    /// <summary>The width of the mark for a building, in tiles.</summary>
    const int BuildingSide = 3;

    static readonly Color yellow = new(179 / 255f, 1, 6 / 255f);
    static readonly TileMark noMark = new("", Colors.White);

    /// <summary>The packed coordinate of the selected tile, or <see cref="NoTile"/>.</summary>
    uint selectedTile = NoTile;

    /// <summary>The packed coordinate of the tile that was selected before, or <see cref="NoTile"/>.</summary>
    uint previousTile = NoTile;

    /// <summary>Whether the mark of the selected tile is as large as a building.</summary>
    bool isBuildingSelected;

    // ---------- holders

    /// <summary>Redraws the marks of all tiles in view.</summary>
    public void ShowMarksAgain()
    {
        foreach (var tile in TileMap?.VisibleTiles ?? [])
            ShowMark(WorldTile.GetTileInfo(tile.dataX, tile.dataY));
    }

    /// <summary>Removes the marks from all tiles in view.</summary>
    public void ResetAllTileBg() => TileMap?.ResetAllTileBg();

    /// <summary>
    /// Updates the mark of a tile. Unless the tile is selected, the mark shows the relation between its holder and the
    /// player.
    /// </summary>
    public void ShowMark(TileInfo? tile)
    {
        if (tile is not null)
            ShowMark(tile.ServerX, tile.ServerY, GetMark(tile));
    }

    void ShowMark(int x, int y, TileMark mark)
    {
        if (Atlas is null || GetTileByDataCoord(x, y) is not { } tile)
            return;
        // The selected tile keeps its mark even when the player has turned those of the holders off.
        if (PackedTile.Pack(x, y) == selectedTile)
            ShowSelection(tile);
        else if (API.Setting.RegionColor)
            tile.SetMark(mark.Sprite, mark.Color);
        else
            tile.ResetResBg();
    }

    static TileMark GetMark(TileInfo tile)
    {
        if (tile.BuildId != 0)
            return noMark;
        var isHeldByOthers = tile.HeldBy is not (TileAds.GRID_BELONG_NULL or TileAds.GRID_BELONG_SELF);
        if (isHeldByOthers && Island.IsHidden(tile.ServerX, tile.ServerY))
            return new("red", Colors.White);
        if (API.Setting.ShowHighlightAdsTile && GetStrongColor(tile.HeldBy) is { } color)
            return new("bigwhite", color);
        return tile.HeldBy switch
        {
            TileAds.GRID_BELONG_SELF => new("green", Colors.White),
            TileAds.GRID_BELONG_ALLIANCE => new("lightblue", Colors.White),
            TileAds.GRID_BELONG_FRIEND_ALLIANCE => new("blue", Colors.White),
            TileAds.GRID_BELONG_EMENY_ALLIANCE => new("red", Colors.White),
            TileAds.GRID_BELONG_OTHER => new("orange", Colors.White),
            TileAds.GRID_BELONG_NOT_IN_ALLIANCE or TileAds.GRID_BELONG_NEUTRAL_ALLIANCE => new("yellow", Colors.White),
            _ => noMark,
        };
    }

    /// <summary>
    /// Returns the colour of a holder's tiles while the player has them highlighted, or null if the usual mark is
    /// enough.
    /// </summary>
    static Color? GetStrongColor(TileAds holder) =>
        holder switch
        {
            TileAds.GRID_BELONG_SELF => new(0, 1, 0),
            TileAds.GRID_BELONG_ALLIANCE => new(0, 213 / 255f, 1),
            TileAds.GRID_BELONG_FRIEND_ALLIANCE => new(181 / 255f, 1, 1),
            TileAds.GRID_BELONG_EMENY_ALLIANCE => new(1, 0, 0),
            TileAds.GRID_BELONG_OTHER => new(1, 185 / 255f, 0),
            TileAds.GRID_BELONG_NOT_IN_ALLIANCE => yellow,
            _ => null,
        };

    /// <summary>Assigns the tiles under a building to it, so that they have no marks of their own.</summary>
    public void AssignTiles(WorldBuildInfo build)
    {
        var radius = WorldBuildInfo.CoversOneTile(build.CityType) ? 0 : 1;
        for (var x = build.ServerX - radius; x <= build.ServerX + radius; x++)
        for (var y = build.ServerY - radius; y <= build.ServerY + radius; y++)
        {
            if (radius > 0)
                GetTileByDataCoord(x, y)?.SetResVisible(false);
            if (WorldTile.GetTileInfo(x, y) is not { } tile)
                continue;
            tile.CityType = build.CityType;
            tile.BuildId = build.Coord;
            ShowMark(x, y, noMark);
        }
        if (build.Coord == selectedTile)
            ShowSelection();
    }

    // ---------- the selected tile

    /// <summary>Marks a tile as selected, and gives the previous one its holder's mark again.</summary>
    void Select(uint coord, bool isBuilding)
    {
        if (coord != selectedTile)
            (previousTile, selectedTile) = (selectedTile, coord);
        isBuildingSelected = isBuilding;
        ShowSelection();
    }

    /// <summary>Ends the selection of a tile, and gives it its holder's mark again.</summary>
    void EndSelection()
    {
        ShowHolderOfPreviousTile();
        if (selectedTile == NoTile)
            return;
        (previousTile, selectedTile) = (selectedTile, NoTile);
        ShowHolderOfPreviousTile();
    }

    void ShowSelection()
    {
        ShowHolderOfPreviousTile();
        if (selectedTile == NoTile)
            return;
        var (x, y) = PackedTile.Unpack(selectedTile);
        if (GetTileByDataCoord(x, y) is { } tile)
            ShowSelection(tile);
    }

    void ShowSelection(Tile tile)
    {
        // Half transparent, so that the ground stays visible under a whole building.
        if (isBuildingSelected)
            tile.SetMark("white", yellow with { A = 0.5f }, BuildingSide);
        else
            tile.SetMark("white", yellow);
    }

    void ShowHolderOfPreviousTile()
    {
        if (previousTile == NoTile)
            return;
        var (x, y) = PackedTile.Unpack(previousTile);
        // Draw at the selected tile, not at the record's own place, because one record can be stored under several
        // tiles.
        if (WorldTile.GetTileInfo(x, y) is { } tile)
            ShowMark(x, y, GetMark(tile));
        else
            GetTileByDataCoord(x, y)?.ResetResBg();
    }
}
