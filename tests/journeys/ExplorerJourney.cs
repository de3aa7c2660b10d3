/*
 * Plays one search and study of a singularity from start to end, through the game's windows and
 * against the test's own server. The steps build on each other: the place is prepared on the
 * server, land near it is chosen, explorers march there, and the coordinates of the found place go
 * to the steps that show and study it. Code that reads or changes the server's world runs inside
 * Server.Loop.Ask, while windows, taps and pictures go through the client. Waiting is mostly done
 * by skipping game time in bounded loops, and the last check counts the letters that the study
 * sends.
 */
using Server.Features;

/// <summary>Explorers search the land for singularities, which armies can then study.</summary>
public sealed class ExplorerJourney : ServerJourney
{
    [Fact]
    public void Explorers_find_a_strange_place_and_study_it()
    {
        BeginInEra(EraIndex.ERA_INDEX_EMPEROR);
        var home = API.Role.MainCityPos;
        TeachExplorers();
        HidePlaceOfKnownKind();
        SeePageAboutSearch();
        var land = FindLandToSearch(home);
        SendExplorersTo(land);
        var found = WaitUntilFound();
        SeePlaceOnMap(found);
        SendArmyToStudy(found);
        WaitForEndOfStudy(found);
        // Exactly one letter must arrive, so both a missing and a repeated letter fail the test.
        Assert.Equal(
            1,
            Server.Loop.Ask(() => Mails.Box(Anna).Count(static mail => mail.Title == "Singularity_Letter"))
        );
    }

    /// <summary>
    /// Gives the explorer's abilities to all of Anna's heroes, so it doesn't matter which army is
    /// chosen for the march later.
    /// </summary>
    void TeachExplorers()
    {
        Server.Loop.Ask(() =>
        {
            foreach (var hero in Anna.Own<Hero>())
                hero.MakeExplorer(level: 5, 106, 109);
        });
    }

    void HidePlaceOfKnownKind()
    {
        // The list of places can still be empty at first, and First() below would throw then.
        Player.Until(
            () =>
                Server.Loop.Ask(() =>
                    Server.World.Only<FrontierPiece>().Singularities.Any(static place => place.X > 0)
                ),
            "No strange place is hidden near the city"
        );
        // This changes the first row, the same one that FindLandToSearch searches around, and it
        // must happen before the explorers find it.
        Server.Loop.Ask(() =>
        {
            const int knownKind = 61001; // a Type in the table "base_config"
            var hidden = Server.World.Only<FrontierPiece>().Singularities.First();
            (hidden.Kind, hidden.Level) = (knownKind, 1);
        });
    }

    void SeePageAboutSearch()
    {
        API.UIService.Open<OperationActivityService>(
            new OperationActivityService.Arguments(ActivityKind.Singularities)
        );
        Player.Until("OperationActivityPanel/WorldSingularityPart/Tips2");
        Picture("singularity-page");
        API.UIService.Back();
    }

    (int X, int Y) FindLandToSearch(IntVector2 home)
    {
        // Takes the first tile within 6 of the hidden place that passes all the checks, and throws
        // if there is none. A route with fewer than two entries doesn't count as a way there.
        return Server.Loop.Ask(() =>
        {
            var place = Server.World.Only<FrontierPiece>().Singularities.First();
            return TilesAround((place.X, place.Y), radius: 6)
                .First(tile =>
                    Targets.Refusal(Server, Anna, MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING, tile.X, tile.Y) is null
                    && Server.Places.IsOpen(tile.X, tile.Y)
                    && Server.Roads.FindRoute(Anna, (home.x, home.y), tile).Count > 1
                    // Leave out tiles near a building, because the tap could hit the building.
                    && TilesAround(tile, radius: 2).All(near => !Sites.IsTaken(Server, near.X, near.Y))
                );
        });
    }

    void SendExplorersTo((int X, int Y) land)
    {
        Player.ShowTile(land.X, land.Y);
        Player.TapTile(land.X, land.Y);
        Player.Until(Driver.CommandButton(TileCommand.Survey));
        Picture("singularity-land");
        Player.TapCommand(TileCommand.Survey);
        Player.Until("ChooseArmyLoopScrollItem/Click");
        Picture("singularity-armies");
        Player.ChooseArmy();
        Picture("singularity-survey");
        Player.Tap(Driver.SendButton);
        Player.Until(() => SceneView.Find("ChooseArmySurePanel") == null, "The army did not set out");
    }

    (int X, int Y) WaitUntilFound()
    {
        // The march can be long, so the time passes until the army has found the place and is home again.
        for (
            var i = 0;
            i < 40 && Server.Loop.Ask(() => FoundPlace() is null || !Armies.Led(Anna).All(Armies.IsHome));
            i++
        )
        {
            // Up to 40 rounds of 200 seconds let 8,000 seconds of game time pass. The armies must
            // be home as well, because one of them marches again for the study.
            Player.SkipTime(TimeSpan.FromSeconds(200));
            Player.Wait(0.5);
        }
        // Gives (0, 0) if nothing was found in that time.
        return Server.Loop.Ask(() => FoundPlace() is { } row ? (X: row.X, Y: row.Y) : default);
    }

    void SeePlaceOnMap((int X, int Y) place)
    {
        // Once the place is found, the page must not ask for a search any more.
        API.UIService.Open<OperationActivityService>(
            new OperationActivityService.Arguments(ActivityKind.Singularities)
        );
        Player.Until(
            () =>
                SceneView.Find("OperationActivityPanel/WorldSingularityPart/Desc")?.Get<CText>()?.text
                == API.Text.GetUIString("Singularity_Study"),
            "The page still sends explorers out to search"
        );
        Picture("singularity-known");
        API.UIService.Back();
        // The card stays closed here, so that the tap in SendArmyToStudy is what opens the window.
        WorldMapManager.Instance.MoveTo(place.X, place.Y, openCard: false);
        Player.Until(
            () => WorldMapManager.Instance.WorldBuild.GetBuildInfo(place.X, place.Y) != null,
            "The map does not show the place"
        );
        Player.Wait(3);
        Picture("singularity-map");
    }

    void SendArmyToStudy((int X, int Y) place)
    {
        Player.TapTile(place.X, place.Y);
        Player.Until("SingularityPanel/Area/Attack");
        // The map must still request the details of this tile, although the tile card has closed.
        Assert.Equal(new(place.X, place.Y), WorldMapManager.Instance.CurClickCoord);
        Picture("singularity-place");
        Player.Tap("SingularityPanel/Area/Attack");
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("SingularityArmySurePanel/UI/SurePanel/BtnSureStudy");
        Picture("singularity-sure");
        Player.Tap("SingularityArmySurePanel/UI/SurePanel/BtnSureStudy");
        Player.Until(
            () => SceneView.Find("SingularityArmySurePanel") == null,
            "The army did not set out to study the place"
        );
        // Four steps of 5 minutes give the army 20 minutes to reach the place.
        for (var i = 0; i < 4; i++)
        {
            Player.SkipTime(TimeSpan.FromMinutes(5));
            Player.Wait(0.5);
        }
    }

    void WaitForEndOfStudy((int X, int Y) place)
    {
        Player.ShowTile(place.X, place.Y);
        Picture("singularity-study");
        Player.TapTile(place.X, place.Y);
        Player.Until("SingularityPanel/Area/Attack");
        Picture("singularity-progress");
        // Other players fill the place while its window is open.
        var shownPlace = API.DataService.Running<SingularityDataService>()!.GetSingularityInfo(place.X, place.Y)!;
        // Only the client's data changes, not the server's world. The event then hands the full
        // place to the open window, which must disable its attack button.
        shownPlace.curPeople = shownPlace.maxPeople;
        API.Event.Send(EventDefine.Singularity_Received, VarStores.Of(shownPlace));
        Assert.False(CanPress("SingularityPanel/Area/Attack"));
        // Some studies take longer than others, so let the time pass until the window closes.
        for (var i = 0; i < 10 && SceneView.Find("SingularityPanel") != null; i++)
        {
            // Ten rounds allow at most 200,000 seconds, about 55 hours, and the loop stops as soon
            // as the window is gone.
            Player.SkipTime(TimeSpan.FromSeconds(20_000));
            Player.Wait(0.5);
        }
        Player.UntilGone("SingularityPanel");
    }

    /// <summary>
    /// Reads the server's world, so call it inside Server.Loop.Ask, as WaitUntilFound does. It is
    /// null until a place is marked as found.
    /// </summary>
    Singularity? FoundPlace() =>
        Server.World.Only<FrontierPiece>().Singularities.FirstOrDefault(static row => row.Found);
}
