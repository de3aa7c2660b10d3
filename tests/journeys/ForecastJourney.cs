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
        var field = ChooseTheArmyForAField();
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

    /// <summary>The window has a button for a march without more soldiers, so it must stay open.</summary>
    [Fact]
    public void An_army_that_cannot_be_filled_can_march_as_it_is()
    {
        BeginNewRole();
        Server.Arm("Anna", 0);
        ChooseTheArmyForAField();
        Player.Tap("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng2");
        Player.Until(
            static () => Shows("SystemTipsPanel/Lines", "No soldiers could join"),
            "The player was not told that there are no reserves"
        );
        Server.Loop.Ask(() => Reserves.Add(Anna.City(Anna.Role.MainCityUID)!, SoldierClass.Infantry, 60));
        Player.Tap("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng2");
        Player.Until(
            static () => Shows("SystemTipsPanel/Lines", "March anyway"),
            "The player was not told that the army is not full"
        );
        Picture("forecast-not-full");
        Player.Tap(Driver.SendButton);
        Player.Until(() => Server.Loop.Ask(() => Anna.Role.Marches.Count) == 1, "The army did not set out");
    }

    /// <summary>Opens the last page before an attack on a field beside the city, and returns the field.</summary>
    Tile ChooseTheArmyForAField()
    {
        var home = API.Role.MainCityPos;
        var field = FieldsAmong(TilesBesideCity((home.x, home.y))).First();
        Player.OpenTile(field.dataX, field.dataY);
        Player.TapCommand(TileCommand.Attack);
        Player.ChooseArmy();
        return field;
    }
}
