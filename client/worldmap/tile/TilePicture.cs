namespace Ordovan.GameLogic.UI;

/// <summary>A place of the map as windows paint it: its ground, and what the map shows there.</summary>
public static class TilePicture
{
    public static void Show(CRawImage ground, CImage thing, Tile? tile)
    {
        var building = tile is null ? null : WorldMapManager.Instance?.WorldBuild.GetBuildInfo(tile.dataX, tile.dataY);
        API.UITools.SetRawImage(ground, ResourceDefine.BackgroundPath,
            tile is null || building is not null ? "TileCity" : IsWater(tile) ? "TileSea" : "TileLand", "default");
        thing.OverrideSprite = building is null && tile?.Picture is { } picture
            ? MapSprites.Of(picture.PrefabPath).GetValueOrDefault(picture.SpriteName) : null;
        thing.Owner.SetActive(thing.OverrideSprite is not null);
    }

    static bool IsWater(Tile tile) => tile.GetTerrainType() is LayerSetting.TypeEnum.DepthSea or LayerSetting.TypeEnum.Lake or LayerSetting.TypeEnum.River;
}
