/// <summary>
/// An alliance's call for its armies to gather at a fort, and the passage that it buys through another alliance's land.
/// </summary>
public sealed class PassageJourney : ServerJourney
{
    [Fact]
    public void An_officer_calls_a_rally_at_a_fort_and_buys_passage_through_the_land_of_others()
    {
        BeginNewRole();
        Player.UntilMapShows();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var (fort, area) = Server.Loop.Ask(PrepareAlliances);
        CallRally(fort);
        BuyPassage(area);
    }

    void CallRally((int X, int Y) fort)
    {
        Player.SkipTime(TimeSpan.FromSeconds(2));
        // The test added the fort without any order, so the server sent no message about it. Ask for it.
        WorldMapManager.Instance.RequestAround(fort.X, fort.Y, true);
        Player.Until(
            () => WorldMapManager.Instance.WorldBuild.GetBuildInfo(fort.X, fort.Y) is not null,
            "The fort does not show"
        );
        Player.OpenTile(fort.X, fort.Y);
        Player.Until(Driver.CommandButton(TileCommand.Rally));
        Picture("rally-button");
        Player.TapCommand(TileCommand.Rally);
        Player.Until("CommonTpsPanel");
        Picture("rally");
        Player.Tap("CommonTpsPanel/Root/Sure");
        Picture("rally-called");
        Player.Until(
            () => Server.Loop.Ask(() => Alliances.Named(Server.World, "Owls")!.NextRally) > 0,
            "The rally was not called"
        );
        Player.CloseAllWindows();
    }

    void BuyPassage(int area)
    {
        API.UIService.Open<BuyPassRightPanelService>(new BuyPassRightPanelService.Arguments(area));
        const string window = "BuyPassRightPanel/hideNode/Bg/";
        Player.Until(
            () => SceneView.Find(window + "Yes") != null && TextOf(window + "content").Contains("Foxes"),
            "Nobody offers the passage"
        );
        Picture("passage-offer");
        Player.Tap(window + "Yes");
        Player.Until(
            () =>
                SceneView.Find(window + "Yes") == null
                && TextOf(window + "content").Contains(API.Text.GetUIString("TimeDaysClock", 2, "23:")),
            "The passage was not bought"
        );
        Picture("passage-bought");
        Player.Until(
            () =>
                API.DataService.Running<WorldRegionService>() is { } land
                && !land.NeedsPassage(area)
                && land.HasBoughtPassage(area),
            "The map does not know about the passage"
        );
    }

    /// <summary>
    /// Founds an alliance with a fort for Anna, and one for Bert that holds the next province. Returns the position of
    /// the fort and the area of that province's famous city.
    /// </summary>
    ((int X, int Y) Fort, int Area) PrepareAlliances()
    {
        var now = Server.Clock.Now;
        var owls = Alliances.Found(Anna, "Owls", "OWL", now);
        var foxes = Alliances.Found(Server.Player("Bert"), "Foxes", "FOX", now);
        Purse.GiveMoney(Anna, Purse.Copper, 100_000);
        var home = Cities.HomeOf(Anna)!.Value;
        Server.AddFort(owls, home.X + 6, home.Y + 3);
        // The next province belongs to another alliance, and the era is late enough that passing through it needs
        // permission.
        Eras.Begin(Server.World, (int)EraIndex.ERA_INDEX_HEGEMONY2, now);
        var realm = Server.Places.Realm!;
        var famousCity = realm.FamousCities[
            realm.FamousCities.Keys.First(province => province != Server.Places.AreaAt(home.X, home.Y).Province)
        ];
        var (x, y) = realm.CentreOf(famousCity);
        foxes.Cities.Add(
            new()
            {
                X = x,
                Y = y,
                Kind = (int)AreaKind.FamousCity,
                Level = 6,
                Name = "Foxhole",
            }
        );
        return ((X: home.X + 6, Y: home.Y + 3), famousCity);
    }
}
