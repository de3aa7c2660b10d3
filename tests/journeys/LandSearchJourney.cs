/// <summary>A player searches for land of a certain kind.</summary>
public sealed class LandSearchJourney : TileCardJourney
{
    [Fact]
    public void Land_is_found_by_kind_and_level()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        const int kindOfField = (int)ResType.RESOURCE_TYPE_WOOD;
        const int levelOfField = 3;
        var fields = TilesAround((home.x, home.y), radius: 60)
            .Where(tile => Server.Places.ResourceAt(tile.X, tile.Y) == (kindOfField, levelOfField))
            .Take(23)
            .ToList();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Server.Loop.Ask(() =>
        {
            Fields.Take(Server, Anna, fields[0].X, fields[0].Y);
            // Give Bert more fields than the list shows at first.
            foreach (var (x, y) in fields[1..^1])
                Fields.Take(Server, Server.Player("Bert"), x, y);
        });

        FindNearestLand(fields);
        FindNextLand(fields[^1]);
        CloseCardByKeys();
        FindWorkNearHome(home);
        FindLandThatTeachesSoldiers();
    }

    void FindNearestLand(List<(int X, int Y)> fields)
    {
        API.UIService.Open<ResearchPanelService>();
        Player.Until("ResearchPanel");
        Hand.Tap(SceneView.Find("ResearchPanel/Selecte/Scroll/Content")!.Transform[1][0].Owner);
        Player.Tap("ResearchPanel/Selecte/Levels/3");
        Player.Until(() => Shows("ResearchPanel/List", "Anna"), "The list does not show who holds the field");
        Picture("search");
        Assert.Equal(
            fields.Take(4).Order(),
            API.DataService.Running<ResearchDataSvr>()!.Found.Take(4).Select(tile => (tile.x, tile.y)).Order()
        );
        Player.Tap("ResearchPanel/Selecte/OnceButton");
        Player.Until("RedeployPanel");
        Assert.Equal(Wording.Place(fields[^1].X, fields[^1].Y), CardText("Title/pos"));
        Picture("search-found");
        Assert.Null(SceneView.Find("ResearchPanel"));
        API.UIService.Open<ResearchPanelService>();
        Player.Until("ResearchPanel");
        Picture("search-again");
    }

    void FindNextLand((int X, int Y) firstFound)
    {
        // The map already shows the first place that was found, so the search must lead to the next one.
        Player.Tap("ResearchPanel/Selecte/Filter/View");
        Player.Tap("ResearchPanel/Selecte/OnceButton");
        Player.Until(
            static () => SceneView.Find("ResearchPanel") is null && SceneView.Find("RedeployPanel") is not null,
            "No other free land was found"
        );
        Assert.NotEqual(Wording.Place(firstFound.X, firstFound.Y), CardText("Title/pos"));
    }

    void CloseCardByKeys()
    {
        // The keys move the map far away. The card must close, because its tile object is reused for another place.
        Hand.Hold("d", 8);
        Assert.Null(SceneView.Find("RedeployPanel"));
    }

    void FindWorkNearHome(IntVector2 home)
    {
        // No matter where the map is, the search leads to land near home that an army can reach.
        const int away = 300;
        Player.ShowTile(home.x + away, home.y);
        WildWork.GoToPlaceFor(MarchType.PURPOSE_TYPE_SEARCH);
        Player.Until(Driver.CommandButton(TileCommand.Search));

        // The nearest sea lies in fog, where no army can be sent.
        WildWork.GoToPlaceFor(MarchType.PURPOSE_TYPE_SALVAGE);
        Player.Until(static () => Shows("SystemTipsPanel", "no sea yet"), "The player was led into the fog");
    }

    void FindLandThatTeachesSoldiers()
    {
        // A search for the land that teaches javelin throwers must select it, and scroll to it, because it is the last
        // of a long row.
        const int unlocksSoldiers = 4;
        const int javelins = 3507;
        API.UIService.Open<ResearchPanelService>(new ResearchPanelService.Arguments(unlocksSoldiers, javelins));
        Player.Until("ResearchPanel");
        Picture("search-soldiers");
        Assert.NotNull(
            SceneView.Find("ResearchPanel/Selecte/Scroll")!.Get<LoopHorizontalScrollRect>()!.SelectedTransform
        );
    }
}
