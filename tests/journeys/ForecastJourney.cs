/// <summary>
/// The last page before a march gives a forecast for the soldiers that the army has, not for a full army.
/// </summary>
public sealed class ForecastJourney : ServerJourney
{
    [Fact]
    public void A_nearly_empty_army_gets_a_warning()
    {
        BeginNewRole();
        var map = WorldMapManager.Instance;
        Server.Arm("Anna", 3);
        var home = API.Role.MainCityPos;
        var field = (
            from x in Enumerable.Range(-9, 19)
            from y in Enumerable.Range(-9, 19)
            let tile = map.GetTileByDataCoord(home.x + x, home.y + y)
            where tile?.resId is > 0 and <= Purse.Kinds && x * x + y * y > 9
            orderby x * x + y * y
            select tile
        ).First();
        Player.OpenTile(field.dataX, field.dataY);
        Player.TapCommand(TileCommand.Attack);
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("ChooseArmySurePanel");
        Picture("forecast");
        Assert.Contains(
            API.Text.GetUIString("UIChooseArmy32") + ": ",
            SceneView.Tree(SceneView.Find("ChooseArmySurePanel")!)
        );

        // When the player's only army is disbanded, there is none left to send.
        Server.Loop.Ask(() =>
        {
            return Armies.Leave(Anna, Armies.Led(Anna).Single(), ArmyRules.Leader).Count;
        });
        Player.Until(
            static () => SceneView.Find("ChooseArmySurePanel") == null,
            "The page did not close when the army was disbanded"
        );

        // If another player takes the field meanwhile, the page closes, so that nobody is attacked by mistake.
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Server.Loop.Ask(() => Fields.Take(Server, Server.Player("Bert"), field.dataX, field.dataY));
        Player.Until(
            static () => SceneView.Find("ChooseArmyPanel") == null,
            "The page did not close when another player took the field"
        );
        Picture("forecast-late");
    }
}
