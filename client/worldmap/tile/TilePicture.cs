namespace Ordovan.GameLogic.UI;

/// <summary>The picture of a place of the map for windows: its ground, and what the map shows there.</summary>
public static class TilePicture
{
    /// <summary>Shows the picture of a tile.</summary>
    /// <param name="ground">Gets the picture of the ground.</param>
    /// <param name="thing">Gets the picture of what stands on the tile. It is hidden if there is nothing.</param>
    /// <param name="view">The kind of pictures for the ground: "Tile", or "March" for wide ones.</param>
    public static void Show(CRawImage ground, CImage thing, Tile? tile, string view = "Tile")
    {
        var building = tile is null ? null : WorldMapManager.Instance?.WorldBuild.GetBuildInfo(tile.dataX, tile.dataY);
        thing.OverrideSprite = tile is null ? null : FindSprite(tile, building);
        string groundName;
        if (tile is null || building is not null && thing.OverrideSprite is null)
            groundName = "City";
        else
            groundName = IsWater(tile) ? "Sea" : "Land";
        API.UITools.SetRawImage(ground, ResourceDefine.BackgroundPath, view + groundName);
        thing.Owner.SetActive(thing.OverrideSprite is not null);
    }

    /// <summary>Returns the picture that the map shows on a tile, or null if it shows none.</summary>
    static Sprite? FindSprite(Tile tile, WorldBuildInfo? building)
    {
        if (ConnectElementData.Get()?.GetElementAt(tile.dataX, tile.dataY) is { } crossing)
            return MapSprites.GetSheet(MapSprites.Resources).GetValueOrDefault(crossing.Picture);
        var picture = building is null ? tile.Picture : MapCity.Get(building.ServerX, building.ServerY)?.mResPair;
        return picture is null
            ? null
            : MapSprites.GetSheet(picture.PrefabPath).GetValueOrDefault(Scenery.GetSpriteName(tile, picture));
    }

    /// <summary>Shows a kind of building on land, for a place that the map hasn't loaded.</summary>
    public static void Show(CRawImage ground, CImage thing, CityType building, string view)
    {
        thing.OverrideSprite = MapSprites.GetBuilding(building);
        API.UITools.SetRawImage(ground, ResourceDefine.BackgroundPath, view + "Land");
        thing.Owner.SetActive(thing.OverrideSprite is not null);
    }

    public static bool IsWater(Tile tile) => BuildSite.IsWater((Ground)tile.GetTerrainType());
}
