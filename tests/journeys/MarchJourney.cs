using Ordovan.GameLogic.Net;

/// <summary>A player sends the first army to a field beside the city.</summary>
public sealed class MarchJourney : ServerJourney
{
    static List<MarchObject> Marches => API.SceneService.Get<WorldSceneService>()!.GetMovingMarchObjects()!;

    /// <summary>The nearest that isn't under the city.</summary>
    static Tile Field(int beyond)
    {
        var (map, home) = (WorldMapManager.Instance, API.Role.MainCityPos);
        return (from x in Enumerable.Range(-9, 19)
            from y in Enumerable.Range(-9, 19)
            let tile = map.GetTileByDataCoord(home.x + x, home.y + y)
            where tile?.resId > 0 && x * x + y * y > beyond * beyond
            orderby x * x + y * y
            select tile).First();
    }

    [Fact]
    public void An_army_marches_to_a_field_and_comes_home()
    {
        BeginNewRole();
        var map = WorldMapManager.Instance;
        Player.Until(() => map.InitedView && SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null, "The map did not open");
        Player.Wait(1);
        var field = Field(beyond: 3);
        map.OnWorldMapGotoPos(field.dataX, field.dataY, showRedeployPanel: false);
        Player.Wait(3);
        API.UIService.Open<ChooseArmyPanelService>(VarStores.Of(new ChooseArmyLogicWorldMap(VarStores.Of((int)MarchType.PURPOSE_TYPE_FIGHT, false, true, field.dataX, field.dataY, 0, 1))));
        Player.Until("ChooseArmyLoopScrollItem/Click");
        Player.Wait(1);
        Picture("march-army");
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until(() => Marches.Count == 1, "No army marches");
        Player.Wait(2);
        Picture("march-out");
        var before = Marches[0].Distance;
        Player.Wait(2);
        Assert.True(Marches[0].Distance < before);

        Player.Later(Marches[0].data.endTime - GameTime.GetServerTimestamp);
        Player.Until(() => Marches is [{ Fights: true }], "The army does not fight");
        Player.Wait(1);
        Picture("march-fight");
        Player.Until(() => Marches is [{ data.eventType: MarchType.PURPOSE_TYPE_RETURN }], "The army did not turn home");
        Player.Wait(1);
        Picture("march-home");
        Assert.Equal(API.Role.UniqueId, map.WorldTile.GetTileInfo(field.dataX, field.dataY)?.PlayerUID);
        Player.Later(600);
        Player.Until(() => Marches.Count == 0, "The army did not come home");
    }
}
