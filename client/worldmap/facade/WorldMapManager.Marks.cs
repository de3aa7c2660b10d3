using static Ordovan.GameLogic.Scene.World.Tile;

namespace Ordovan.GameLogic.Scene.World;

// The marks on tiles, which show their owners and the selected tile.
public sealed partial class WorldMapManager
{
    // The names of the marks' sprites.
    public const string GREEN = "green";
    public const string RED = "red";
    public const string BLUE = "lightblue";
    public const string ORANGE = "orange";
    public const string BIGYELLOW = "bigyellow";
    public const string BIGWHITE = "bigwhite";
    public const string WHITE = "white";
    public const string YELLOW = "yellow";
    public const string DEPTH_ORANGE = "blue";
    public const string GRAY = "gray";

    const uint NoTile = uint.MaxValue;
    const int BuildingSide = 3;

    uint _curSelectedTileCoord = NoTile;
    uint mPrevSelectedTileCoord = NoTile;

    /// <summary>The packed coordinate of the selected tile, with all bits set for none.</summary>
    public uint mCurSelectedTileCoord
    {
        get => _curSelectedTileCoord;
        set
        {
            mPrevSelectedTileCoord = _curSelectedTileCoord;
            _curSelectedTileCoord = value;
        }
    }

    /// <summary>Whether the mark of the selected tile covers three by three tiles, as most buildings do.</summary>
    public bool mCurSelectedTileIs9 { get; set; }

    /// <summary>
    /// Updates the mark of a tile. Unless the tile is selected, the mark shows the relation between its holder and the
    /// player.
    /// </summary>
    public void SetTileMapAdscrip(TileInfo? tileInfo)
    {
        if (tileInfo is null)
            return;
        var (sprite, color) = GetMark(tileInfo);
        SetTileMapAdscrip(tileInfo.ServerX, tileInfo.ServerY, sprite, enabled: true, grids9: false, color);
    }

    /// <summary>
    /// Updates the mark of a tile. Unless the tile is selected, the mark shows the relation between its holder and the
    /// player.
    /// </summary>
    public void SetTileMapAdscrip(int x, int y) => SetTileMapAdscrip(WorldTile.GetTileInfo(x, y));

    static (string Sprite, AdsSpriteColorType Color) GetMark(TileInfo tile)
    {
        if (tile.BuildId != 0)
            return ("", AdsSpriteColorType.white);
        var isHeldByOthers = tile.Adscription is not (TileAds.GRID_BELONG_NULL or TileAds.GRID_BELONG_SELF);
        if (isHeldByOthers && Island.IsHidden(tile.ServerX, tile.ServerY))
            return (RED, AdsSpriteColorType.white);
        if (
            API.Setting.ShowHighlightAdsTile
            && tile.Adscription is >= TileAds.GRID_BELONG_SELF and <= TileAds.GRID_BELONG_NOT_IN_ALLIANCE
        )
            return (
                BIGWHITE,
                tile.Adscription switch
                {
                    TileAds.GRID_BELONG_SELF => AdsSpriteColorType.green,
                    TileAds.GRID_BELONG_ALLIANCE => AdsSpriteColorType.blue,
                    TileAds.GRID_BELONG_FRIEND_ALLIANCE => AdsSpriteColorType.lightBlue,
                    TileAds.GRID_BELONG_EMENY_ALLIANCE => AdsSpriteColorType.red,
                    TileAds.GRID_BELONG_OTHER => AdsSpriteColorType.orange,
                    _ => AdsSpriteColorType.yellow,
                }
            );
        return (
            tile.Adscription switch
            {
                TileAds.GRID_BELONG_SELF => GREEN,
                TileAds.GRID_BELONG_ALLIANCE => BLUE,
                TileAds.GRID_BELONG_FRIEND_ALLIANCE => DEPTH_ORANGE,
                TileAds.GRID_BELONG_EMENY_ALLIANCE => RED,
                TileAds.GRID_BELONG_OTHER => ORANGE,
                TileAds.GRID_BELONG_NOT_IN_ALLIANCE or TileAds.GRID_BELONG_NEUTRAL_ALLIANCE => YELLOW,
                _ => "",
            },
            AdsSpriteColorType.white
        );
    }

    /// <summary>Assigns the tiles under a building to it, so that they have no marks of their own.</summary>
    public void SetTileMapAdscrip(WorldBuildInfo? build)
    {
        if (build is null)
            return;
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
            SetTileMapAdscrip(x, y, "", enabled: true, grids9: false, AdsSpriteColorType.white);
        }
        if (build.Coord == mCurSelectedTileCoord)
            SetSelectedTileMapAdscrip();
    }

    /// <summary>Sets the mark of a tile, which shows its owner.</summary>
    /// <param name="grids9">Whether the mark is as large as a building.</param>
    public void SetTileMapAdscrip(
        int ServerX,
        int ServerY,
        string spriteName,
        bool enabled,
        bool grids9,
        AdsSpriteColorType colorType
    )
    {
        if (Atlas is null || GetTileByDataCoord(ServerX, ServerY) is not { } tile)
            return;
        // The selected tile keeps its mark even when the player has turned the owners' colours off.
        var isSelected = PackedTile.Pack(ServerX, ServerY) == _curSelectedTileCoord;
        if (isSelected)
            SetTileMapAdscrip(tile, WHITE, enabledShowTileAds: true, SelectedColor, mCurSelectedTileIs9);
        else
            SetTileMapAdscrip(tile, spriteName, enabled && API.Setting.RegionColor, colorType, grids9);
    }

    void SetTileMapAdscrip(
        Tile tile,
        string spriteName,
        bool enabledShowTileAds,
        AdsSpriteColorType colorType,
        bool grids9
    )
    {
        if (enabledShowTileAds && colorType != AdsSpriteColorType.None)
            tile.SetMark(spriteName, GetColor(colorType), grids9 ? BuildingSide : 1);
        else
            tile.ResetResBg();
    }

    AdsSpriteColorType SelectedColor => mCurSelectedTileIs9 ? AdsSpriteColorType.yellow3X3 : AdsSpriteColorType.yellow;

    static Color GetColor(AdsSpriteColorType color) =>
        color switch
        {
            AdsSpriteColorType.green => new(0, 1, 0),
            AdsSpriteColorType.red => new(1, 0, 0),
            AdsSpriteColorType.blue => new(0, 213 / 255f, 1),
            AdsSpriteColorType.lightBlue => new(181 / 255f, 1, 1),
            AdsSpriteColorType.orange => new(1, 185 / 255f, 0),
            AdsSpriteColorType.yellow => new(179 / 255f, 1, 6 / 255f),
            // Half transparent, so that the ground stays visible under a whole building.
            AdsSpriteColorType.yellow3X3 => new(179 / 255f, 1, 6 / 255f, 0.5f),
            AdsSpriteColorType.BIGYELLOW => new(250 / 255f, 1, 169 / 255f),
            AdsSpriteColorType.gray => new(0.5f, 0.5f, 0.5f),
            _ => new(1, 1, 1),
        };

    // ---------- selected tile

    void Select(uint coord, bool isBuilding)
    {
        if (coord != mCurSelectedTileCoord)
            mCurSelectedTileCoord = coord;
        mCurSelectedTileIs9 = isBuilding;
        SetSelectedTileMapAdscrip();
    }

    /// <summary>Marks the selected tile, and gives the previous one its owner's mark again.</summary>
    public void SetSelectedTileMapAdscrip()
    {
        ResetPrevSelectedTileMapAdscrip();
        if (_curSelectedTileCoord == NoTile)
            return;
        var (x, y) = PackedTile.Unpack(_curSelectedTileCoord);
        SetTileMapAdscrip(x, y, WHITE, enabled: true, mCurSelectedTileIs9, SelectedColor);
    }

    /// <summary>Ends the selection of a tile, and gives it its owner's mark again.</summary>
    public void ResetSelectedTileMapAdscrip()
    {
        ResetPrevSelectedTileMapAdscrip();
        if (_curSelectedTileCoord == NoTile)
            return;
        mCurSelectedTileCoord = NoTile;
        ResetPrevSelectedTileMapAdscrip();
    }

    void ResetPrevSelectedTileMapAdscrip()
    {
        if (mPrevSelectedTileCoord == NoTile)
            return;
        var (x, y) = PackedTile.Unpack(mPrevSelectedTileCoord);
        // Draw at the selected tile, not at the record's own place, because one record can be stored under several
        // tiles.
        if (WorldTile.GetTileInfo(x, y) is not { } tile)
        {
            GetTileByDataCoord(x, y)?.ResetResBg();
            return;
        }
        var (sprite, color) = GetMark(tile);
        SetTileMapAdscrip(x, y, sprite, enabled: true, grids9: false, color);
    }

    /// <summary>Redraws the marks of all tiles in view.</summary>
    public void ShowMarksAgain()
    {
        foreach (var tile in TileMap?.VisibleTiles ?? [])
            SetTileMapAdscrip(tile.dataX, tile.dataY);
    }

    /// <summary>Removes the marks from all tiles in view.</summary>
    public void ResetAllTileBg() => TileMap?.ResetAllTileBg();
}
