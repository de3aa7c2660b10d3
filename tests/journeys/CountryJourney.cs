/// <summary>On a server with old nations, a new player joins one of them and gets a place there.</summary>
public sealed class CountryJourney()
    : ServerJourney(
        new LocalServer(
            new()
            {
                Places = Game.RunningGame.CreatePlaces(),
                FixedTime = Noon,
                ExtraParts = [SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_MODULE],
                HiddenFunctions =
                [
                    SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_TAXATION,
                    SWITCH_FUNCTION.SWITCH_FUNCTION_TASK,
                ],
            }
        )
    )
{
    [Fact]
    public void A_new_player_joins_a_nation()
    {
        // A point in the picture of the nation on the right.
        const string rightNation = "960,300";
        Newcomer.Login(Player);
        Newcomer.EnterName(Player, "Anna");
        Player.Until("CreatPowerPanel/JoinCountry/Dialog/Join");
        Picture("country-choice");
        Player.Tap(rightNation);
        Picture("country-chosen");
        Player.Tap("CreatPowerPanel/JoinCountry/Dialog/Join");
        Player.Until(() => In(SceneType.MainScene) && API.Role.IsMainCityExist, "The player did not reach the world");
        Assert.Equal(2, API.Role.AncientID);
        Assert.Contains(GameTables.Get<AncientCountryConfig>().Rows, static province =>
            province.AncientID == 2 && province.RegionID == API.Role.BornRegion
        );
        // Features that the server switches off must stay off after a reconnect.
        API.DataService.Running<GuideDataService>()!.EndAllTutorials();
        Player.Until("MainPanel/LeftTopPart/Role");
        Player.Cut();
        Player.Wait(1);
        Assert.NotNull(SceneView.Find("MainPanel/LeftTopPart/Role"));
        Assert.Null(SceneView.Find("MainPanel/RightBottomPart/LayoutGroup/TaskButton"));
        // The city must not point to features that are switched off, such as its taxes.
        Server.Loop.Ask(() => Server.Build(Server.World.Players.Single(), BuildType.BUILD_TYPE_TAXATION));
        Newcomer.EnterCity(Player);
        const int taxOfficePlot = 5;
        Player.Until($"BuildHeadItem_{taxOfficePlot}");
        Picture("country-city");
        Assert.Null(SceneView.Find(Bubble(taxOfficePlot)));
    }
}
