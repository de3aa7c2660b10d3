using System.Numerics;
using Ordovan.Logic.InnerCity;

/// <summary>A branch city has its own plots and buildings, and keeps them when it becomes the main city.</summary>
public sealed class BranchJourney : ServerJourney
{
    const int Castle = 1;
    const int Storehouse = 3;
    const int Tavern = 10;
    const int Yard = 55;

    static BuildingHelper City => MainCitySceneService.Shown!.buildingHelper;

    static Vector3 Place(int plot) => City.FindClickable(plot)?.Transform.Position ?? default;

    [Fact]
    public void A_branch_city_has_its_own_layout_and_can_swap_with_the_main_city()
    {
        BeginNewRole();
        TakeOutpost();
        var branch = Server.Loop.Ask(() => Cities.TurnIntoBranch(Server, Anna, Anna.Role.ExtraCities.Single()).CityUid);
        Newcomer.EnterCity(Player);
        var atHome = new[] { Castle, Storehouse, Tavern }.ToDictionary(static plot => plot, Place);
        Assert.NotNull(City.FindClickable(Yard));

        Enter(branch, main: false);
        Picture("branch");
        Assert.All(atHome, static plot => Assert.NotEqual(plot.Value, Place(plot.Key)));
        Assert.Null(City.FindClickable(Yard));
        // A tap on a free plot builds what the plot offers.
        Player.Tap($"Chunk_{Tavern}");
        Player.Tap("UpgradeBuildPanel/FF/CanLevel/CButton");
        Player.Until(static () => City.GetBuildUnit(Tavern) is not null, "The tavern was not built");

        SpeedUpFromHome(branch);
        Player.SkipTime(TimeSpan.FromMinutes(1));
        MakeTheBranchTheMainCity(branch);

        Enter(branch, main: true);
        Picture("branch-main");
        Assert.All(atHome, static plot => Assert.Equal(plot.Value, Place(plot.Key)));
        Assert.NotNull(City.GetBuildUnit(Tavern));
    }

    void MakeTheBranchTheMainCity(string branch)
    {
        Server.Loop.Ask(() => Anna.Role.MainCityLevel = 3);
        API.UIService.Open<CityPanleService>();
        Player.Tap("CityItemCell/SetMainCity");
        Player.Until("CommonTpsPanel");
        Picture("branch-question");
        Assert.Contains(
            API.Text.GetUIString("CityToMain_LowerCastle"),
            SceneView.Tree(SceneView.Find("CommonTpsPanel")!)
        );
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
                && City.FindClickable(Castle) is not null,
            "The city did not open"
        );
    }
}
