using System.Numerics;
using Ordovan.Logic.InnerCity;

/// <summary>A branch city has its own plots and buildings, and keeps them when it becomes the main city.</summary>
public sealed class BranchJourney : ServerJourney
{
    // The numbers of plots in the city.
    const int CastlePlot = 1;
    const int StorehousePlot = 3;
    const int PubPlot = 10;
    const int YardPlot = 55;

    static BuildingHelper City => MainCitySceneService.Shown!.buildingHelper;

    static Vector3 PositionOf(int plot) => City.FindClickable(plot)?.Transform.Position ?? default;

    [Fact]
    public void A_branch_city_has_its_own_layout_and_can_swap_with_the_main_city()
    {
        BeginNewRole();
        TakeOutpost();
        var branch = Server.Loop.Ask(() => Cities.TurnIntoBranch(Server, Anna, Anna.Role.ExtraCities.Single()).CityUid);
        Newcomer.EnterCity(Player);
        var atHome = new[] { CastlePlot, StorehousePlot, PubPlot }.ToDictionary(static plot => plot, PositionOf);
        Assert.NotNull(City.FindClickable(YardPlot));

        Enter(branch, main: false);
        Picture("branch");
        Assert.All(atHome, static plot => Assert.NotEqual(plot.Value, PositionOf(plot.Key)));
        Assert.Null(City.FindClickable(YardPlot));
        // A tap on a free plot builds what the plot offers.
        Player.Tap($"Chunk_{PubPlot}");
        Player.Tap("UpgradeBuildPanel/FF/CanLevel/CButton");
        Player.Until(static () => City.GetBuildUnit(PubPlot) is not null, "The pub was not built");

        SpeedUpFromHome(branch);
        Player.SkipTime(TimeSpan.FromMinutes(1));
        MakeTheBranchTheMainCity(branch);

        Enter(branch, main: true);
        Picture("branch-main");
        Assert.All(atHome, static plot => Assert.Equal(plot.Value, PositionOf(plot.Key)));
        Assert.NotNull(City.GetBuildUnit(PubPlot));
        FailToSwitch(branch);
    }

    /// <summary>
    /// Tries to open a city while the server doesn't answer. The player must then still be in the previous city, and
    /// the list of cities must show that one.
    /// </summary>
    void FailToSwitch(string shownCity)
    {
        var cities = SceneView.Find("ChangeCity/imgCityName/CityDropdown")!.Get<Dropdown>()!;
        var shownIndex = cities.Value;
        API.Recived.ClearVirtualObject(shownCity); // otherwise the client could open the other city without the server
        Server.Game.Faults.Silence = true;
        Player.Tap("ChangeCity/imgCityName/btnGoRightCity");
        Assert.NotEqual(shownIndex, cities.Value);
        Player.Until(() => cities.Value == shownIndex, "The list shows a city that the player isn't in");
        Assert.Equal(shownCity, MainCitySceneService.Shown?.CityUID);
    }

    void MakeTheBranchTheMainCity(string branch)
    {
        Server.Loop.Ask(() => Anna.Role.MainCityLevel = 3);
        API.UIService.Open<CityPanleService>();
        Player.Tap("CityItemCell/SetMainCity");
        Player.Until("CommonTpsPanel");
        Picture("branch-question");
        Assert.Contains(API.Text.GetUIString("CityToMain_LowerCastle"), ContentOf("CommonTpsPanel"));
        Player.Tap("CommonTpsPanel/Root/Sure");
        Player.Until(
            () => API.DataService.Running<CityInfoService>()!.MainCityId == branch,
            "The branch city did not become the main city"
        );
    }

    /// <summary>
    /// Uses a card that shortens work while the player is in the main city. The card must lead to the city where the
    /// work is going on.
    /// </summary>
    void SpeedUpFromHome(string branch)
    {
        const string card = "SpeedUp1h";
        Enter(API.Role.MainCityUID, main: true);
        Server.Loop.Ask(() => Bag.Add(Anna, card, 1));
        Player.Until(
            static () => API.DataService.Running<MaterialInfoService>()!.GetMaterialCard(card) is not null,
            "The card did not arrive"
        );
        API.UIService.Open<ItemUsePanelService>(
            new ItemUsePanelService.Arguments(API.DataService.Running<MaterialInfoService>()!.GetMaterialCard(card)!)
        );
        Player.Tap("ItemUsePanel/Elsewhere/BtnLeft");
        Player.Until("BuildSpeedUpPanel");
        Assert.Equal(branch, MainCitySceneService.Shown?.CityUID);
        API.UIService.Close<BuildSpeedUpPanelService>();
    }

    void Enter(string city, bool main)
    {
        API.CommonUI.GotoCityScene(city, main, Vector3.Zero);
        Player.Until(
            () =>
                MainCitySceneService.Shown?.CityUID == city
                && API.CommonUI.CloudLoading?.Travelling == false
                && City.FindClickable(CastlePlot) is not null,
            "The city did not open"
        );
    }
}
