using static Ordovan.GameLogic.Scene.World.Tile;

namespace Ordovan.GameLogic.Scene.World;

// Other names for members, which only tests and unused code call.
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

    uint _curSelectedTileCoord => selectedTile;
    uint mPrevSelectedTileCoord => previousTile;

    /// <summary>The packed coordinate of the selected tile, with all bits set for none.</summary>
    public uint mCurSelectedTileCoord
    {
        get => selectedTile;
        set => (previousTile, selectedTile) = (selectedTile, value);
    }

    /// <summary>Whether the mark of the selected tile covers three by three tiles, as most buildings do.</summary>
    public bool mCurSelectedTileIs9
    {
        get => isBuildingSelected;
        set => isBuildingSelected = value;
    }

    public void SetTileMapAdscrip(TileInfo? tileInfo) => ShowMark(tileInfo);

    public void SetTileMapAdscrip(int x, int y) => ShowMark(WorldTile.GetTileInfo(x, y));

    public void SetTileMapAdscrip(WorldBuildInfo? build)
    {
        if (build is not null)
            AssignTiles(build);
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
        if (PackedTile.Pack(ServerX, ServerY) == selectedTile)
            ShowSelection(tile);
        else
            SetTileMapAdscrip(tile, spriteName, enabled && API.Setting.RegionColor, colorType, grids9);
    }

    static void SetTileMapAdscrip(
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

    static Color GetColor(AdsSpriteColorType color) =>
        color switch
        {
            AdsSpriteColorType.green => new(0, 1, 0),
            AdsSpriteColorType.red => new(1, 0, 0),
            AdsSpriteColorType.blue => new(0, 213 / 255f, 1),
            AdsSpriteColorType.lightBlue => new(181 / 255f, 1, 1),
            AdsSpriteColorType.orange => new(1, 185 / 255f, 0),
            AdsSpriteColorType.yellow => yellow,
            AdsSpriteColorType.yellow3X3 => yellow with { A = 0.5f },
            AdsSpriteColorType.BIGYELLOW => new(250 / 255f, 1, 169 / 255f),
            AdsSpriteColorType.gray => new(0.5f, 0.5f, 0.5f),
            _ => Colors.White,
        };

    public void SetSelectedTileMapAdscrip() => ShowSelection();

    public void ResetSelectedTileMapAdscrip() => EndSelection();

    void ResetPrevSelectedTileMapAdscrip() => ShowHolderOfPreviousTile();
}
