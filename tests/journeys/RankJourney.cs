/// <summary>The hall of names.</summary>
public sealed class RankJourney : ServerJourney
{
    const string Treasures = "7";

    [Fact]
    public void While_treasures_are_contested_points_stand_in_the_place_of_land()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Server.Loop.Ask(() =>
        {
            Server.World.PlayerNamed("Bert")!.Thing["Tre_UnitScore"] = 4711;
            Server.Sessions[Server.World.PlayerNamed("Anna")!].Reply(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY, Treasures);
            return 0;
        });
        Player.Wait(1);
        API.UIService.Open<RankPanelService>();
        Player.Until("PersonalLoopScrollItem");
        Player.Tap("RankPanel/UI/Personal/btnSort/BtnGridAmount");
        Player.Until("PersonalScrollUniteScore/Content/PersonalLoopScrollItem");
        Player.Wait(1);
        Picture("ranks-points");
        Assert.Contains("4711", SceneView.Tree(SceneView.Find("PersonalScrollUniteScore")!));
        Player.Tap("PersonalScrollUniteScore/Content/PersonalLoopScrollItem/bg");
        Player.Until("RoleInfoPanel");
        API.UIService.Back();
        Player.Tap("RankPanel/UI/BtnAlliancelList");
        Player.Wait(1);
        Picture("ranks-alliances");
        Assert.True(SceneView.Find("RankPanel/UI/Alliance/btnSort/BtnUniteScore")!.Active);
    }
}
