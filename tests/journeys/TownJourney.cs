/// <summary>A player takes a town, makes it a city, and moves the main city to another town.</summary>
public sealed class TownJourney : TileCardJourney
{
    /// <summary>
    /// The steps build on each other. The near town must be an outpost before it can become a city,
    /// and the main city moves to the other town, so the near one remains a second city to enter at
    /// the end.
    /// </summary>
    [Fact]
    public void A_town_becomes_an_outpost_a_city_and_the_main_city()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        // Sorts the towns by the sum of both distances, nearest first: 30 tiles across and 20 down
        // count as 50. The list must hold at least seven, as the test uses the seventh as its far
        // town.
        var towns = Server.Loop.Ask(() =>
            Server
                .Places.LandmarksIn(home.x - 300, home.y - 300, home.x + 300, home.y + 300)
                .Where(place => place.Kind <= (int)CityType.CONF_CITY_TYPE_C_1 && place.X != home.x)
                .OrderBy(place => Math.Abs(place.X - home.x) + Math.Abs(place.Y - home.y))
                .ToList()
        );
        var nearTown = towns[0];
        var otherTown = towns[1];
        SeeWhyFarTownIsClosed(towns[6]);
        MakeOutpostOfTown(nearTown);
        MakeCityOfOutpost();
        MoveMainCityTo(otherTown);
        EnterCityOf(nearTown);
    }

    void SeeWhyFarTownIsClosed(Landmark farTown)
    {
        GoToTown(farTown);
        Player.Until(
            () => Shows("RedeployPanel", "land beside it"),
            "The card does not tell why the town can't be taken"
        );
        Picture("town-far");
    }

    void MakeOutpostOfTown(Landmark town)
    {
        GoToTown(town);
        Picture("town-free");
        // The town and the higher city limits are given in the same request, so the limits are in
        // place before the player asks for a city.
        Server.Loop.Ask(() =>
        {
            Cities.Take(Server, Anna, Cities.At(Server, town.X, town.Y)!);
            (Anna.Role.PartCityMaxCounts, Anna.Role.ExtraCityMaxCounts) = (2, 2);
        });
        // The offered command is the sign that the client has heard of the new owner.
        Player.Until(() => Offers(TileCommand.MakeBranchCity), "The outpost is not the player's");
        Picture("town-outpost");
    }

    void MakeCityOfOutpost()
    {
        Player.TapCommand(TileCommand.MakeBranchCity);
        AgreeToExplainedQuestion();
        Player.Until(() => Offers(TileCommand.EnterCity), "The outpost did not become a city");
        Player.TapCommand(TileCommand.Rename);
        Player.Until("RenameCityPanel");
        SceneView.Find("RenameCityPanel/ChangeName/name")!.Get<CInputField>()!.Text = "Riverside";
        Player.Tap("RenameCityPanel/ChangeName/Sure");
        Player.Until(() => CardText("Title/level").Contains("Riverside"), "The city's name does not show");
        Picture("town-city");
    }

    void MoveMainCityTo(Landmark town)
    {
        GoToTown(town);
        Player.TapCommand(TileCommand.MoveCityHere);
        AgreeToExplainedQuestion();
        // The role's position and the card on the map are awaited separately, so a failure tells
        // which of them did not follow the move.
        Player.Until(() => API.Role.MainCityPos == new IntVector2(town.X, town.Y), "The city did not move");
        Player.Until(
            () => CardText("Title/level").Contains("Anna"),
            "The map does not show the main city at its new place"
        );
        Picture("town-moved");
    }

    void EnterCityOf(Landmark town)
    {
        GoToTown(town);
        Player.TapCommand(TileCommand.EnterCity);
        Player.Until("MainCityPanel");
        Player.Wait(3);
        Picture("town-inside");
    }

    /// <summary>Moves the map to a town, and opens its card.</summary>
    void GoToTown(Landmark town)
    {
        Player.OpenTile(town.X, town.Y);
        // The card of another town may still be open, so the title has to match both coordinates.
        // The null check comes first, as there is no title to read without a panel.
        Player.Until(
            () => SceneView.Find("RedeployPanel") != null && CardText("Title/pos") == Wording.Place(town.X, town.Y),
            "The card did not open"
        );
    }

    /// <summary>
    /// Founding a city and moving the main city both ask for consent in this same window, and
    /// nothing happens until it is given.
    /// </summary>
    void AgreeToExplainedQuestion()
    {
        Player.Tap("CommonTpsPanel/Root/Sure");
    }
}
