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
        // Show a building with the same picture as on the map.
        var picture = building is null ? tile?.Picture : MapCity.Get(building.ServerX, building.ServerY)?.mResPair;
        // The pictures of bridges and piers are among those of the scenery.
        var crossing = tile is null
            ? null
            : ConnectElementData.Get()?.GetElement(tile.dataX + tile.dataY * AreaGrid.MapSize);
        if (crossing is not null)
            thing.OverrideSprite = MapSprites.GetSheet(MapSprites.Resources).GetValueOrDefault(crossing.Picture);
        else if (picture is null)
            thing.OverrideSprite = null;
        else
            thing.OverrideSprite = MapSprites
                .GetSheet(picture.PrefabPath)
                .GetValueOrDefault(tile is null ? picture.SpriteName : Scenery.GetSpriteName(tile, picture));
        string groundName;
        if (tile is null || building is not null && thing.OverrideSprite is null)
            groundName = "City";
        else
            groundName = IsWater(tile) ? "Sea" : "Land";
        API.UITools.SetRawImage(ground, ResourceDefine.BackgroundPath, view + groundName, "default");
        thing.Owner.SetActive(thing.OverrideSprite is not null);
    }

    /// <summary>Shows a kind of building on land, for a place that the map hasn't loaded.</summary>
    public static void Show(CRawImage ground, CImage thing, CityType building, string view)
    {
        thing.OverrideSprite = MapSprites.GetBuilding(building);
        API.UITools.SetRawImage(ground, ResourceDefine.BackgroundPath, view + "Land", "default");
        thing.Owner.SetActive(thing.OverrideSprite is not null);
    }

    public static bool IsWater(Tile tile) => BuildSite.IsWater((Ground)tile.GetTerrainType());
}
