using System.Numerics;

/// <summary>A player searches the map of the world for a city, and goes there.</summary>
public sealed class PlaceSearchJourney : ServerJourney
{
    static Vector2 Middle => new(Screen.Width / 2, Screen.Height / 2);

    [Fact]
    public void A_city_is_found_by_its_name_and_by_its_coordinates()
    {
        BeginNewRole();
        Player.Until(
            () => SceneView.Find("MainPanel/RightTopPart/worldnode/MinMap/Buttons/btnOpenWorldMap") is not null,
            "The main screen did not open"
        );
        Player.Tap("MainPanel/RightTopPart/worldnode/MinMap/Buttons/btnOpenWorldMap");
        Player.Wait(2);
        FilterMap();
        var place = SearchPlace();
        Player.Tap("WorldMapPanel/Button");
        var map = WorldMapManager.Instance;
        Player.Until(
            () => map.CurDataCoord == place && map.WorldBuild.GetBuildInfo(place.x, place.y)?.lUpdateTimeStamp > 0,
            "The map did not go to the place"
        );

        TapPlaceBehindFog(place);
    }

    void FilterMap()
    {
        // The filter that shows the nations also shows the routes over water.
        Assert.Null(SceneView.Find("WorldMapPanel/Image/DragMap/ConnectTags"));
        Player.Tap("WorldMapPanel/MapFilter/Strategic");
        Assert.NotNull(SceneView.Find("WorldMapPanel/Image/DragMap/ConnectTags")?.GetBelow<CImage>());
        // The chosen filter stays when the player zooms in.
        const string middle = "640,360";
        Player.Do($"wheel {middle} 60");
        Player.Wait(1);
        Assert.True(IsOn("WorldMapPanel/MapFilter/Strategic"));
    }

    IntVector2 SearchPlace()
    {
        // Enter shows the first place that was found, and the map stays open.
        Player.Tap("WorldMapPanel/Left/Search/InputSearch");
        Player.Type("ash");
        Player.Do("key enter");
        Assert.Equal(
            Wording.Place(MapTools.SearchInMap("ash")[0].nPos.x, MapTools.SearchInMap("ash")[0].nPos.y),
            ShownPosition()
        );
        Player.Tap("WorldMapPanel/Left/Search/InputSearch");
        Player.Do("key ctrl+a");
        Player.Type("foxford");
        Player.Wait(1);
        Hand.Tap(SceneView.Find("WorldMapPanel/Left/Search/Result/Scroll/Content")!.GetBelow<CButton>()!.Owner);
        Player.Wait(2);
        Picture("world");
        var place = MapTools.SearchInMap("foxford")[0].nPos;
        Assert.Equal(Wording.Place(place.x, place.y), ShownPosition());
        // The list of found places stays open while the player moves the map.
        Hand.Drag(Middle, Middle + new Vector2(120, 0), frames: 6);
        Assert.NotNull(SceneView.Find("WorldMapPanel/Left/Search/Result"));
        return place;
    }

    void TapPlaceBehindFog(IntVector2 place)
    {
        var map = WorldMapManager.Instance;
        // The city is hidden by fog until its province has been explored.
        Player.Wait(2);
        Hand.Tap(Middle);
        Assert.Equal(default, map.CurClickCoord);
        LiftFog(WorldMapManager.ProvinceAt(place.x, place.y));
        Player.Wait(2);
        Hand.Tap(Middle);
        Picture("city-found");
        Assert.Equal((place, (uint)(place.x << 16 | place.y)), (map.CurClickCoord, map.mCurSelectedTileCoord));
        Helper.worldTileCache.RequestTileDedailInfo(place.x, place.y);
        Player.Until(
            () => Helper.worldTileCache.ContainsTileDetailInfo(place.x, place.y),
            "The server did not send the tile's details"
        );
    }

    /// <summary>Returns the coordinates that the map of the world shows.</summary>
    static string ShownPosition() => TextOf("WorldMapPanel/Position");
}
