/// <summary>
/// The last page before a march gives a forecast for the soldiers that the army has, not for a full army.
/// </summary>
public sealed class ForecastJourney : ServerJourney
{
    [Fact]
    public void A_nearly_empty_army_gets_a_warning()
    {
        BeginNewRole();
        Server.Arm("Anna", 3);
        var home = API.Role.MainCityPos;
        var field = FieldsAmong(TilesBesideCity((home.x, home.y))).First();
        Player.OpenTile(field.dataX, field.dataY);
        Player.TapCommand(TileCommand.Attack);
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("ChooseArmySurePanel");
        Picture("forecast");
        Assert.Contains(API.Text.GetUIString("UIChooseArmy32") + ": ", ContentOf("ChooseArmySurePanel"));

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
