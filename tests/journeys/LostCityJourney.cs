using System.Numerics;
using Server.Features;

/// <summary>A player whose main city has fallen is told who took it, and settles again.</summary>
public sealed class LostCityJourney : ServerJourney
{
    const string Notice = "CreatPowerPanel/LoseCity";

    Server.World.Player Anna => Server.World.PlayerNamed("Anna")!;

    /// <summary>Takes Anna's main city away, as after a fight at its walls.</summary>
    void Fall() =>
        Server.Loop.Ask(() =>
        {
            (Anna.Thing["OccupyMainCity"], Anna.Thing["LostResInfo"]) = ("Bert", "1200,0,0,35");
            LostCities.RemoveCity(Server, Anna, LostCityReasonType.LOST_REASON_BE_OCCUPY);
        });

    static Vector2 Middle(string widget) => Hand.Middle(SceneView.Find(widget)!);

    static void Settled(Driver player) =>
        player.Until(
            static () =>
                In(SceneType.MainScene)
                && API.Role.IsMainCityExist
                && SceneView.Find("MainPanel") != null
                && SceneView.Find("LoadingPanel") == null,
            "The city did not get a new place"
        );

    [Fact]
    public void A_player_who_lost_the_only_city_gets_a_new_place_even_after_a_login()
    {
        BeginNewRole();
        Newcomer.EnterCity(Player);
        Fall();
        Player.Until(Notice);
        Player.Wait(1);
        Picture("city-lost");
        Assert.Contains("Bert broke through your walls", SceneView.Tree(SceneView.Find(Notice)!));
        // The player isn't asked for a province, because the city gets a place by itself.
        Assert.Null(SceneView.Find("CreatPowerPanel/MapNode/Top"));

        Newcomer.Enter(Player);
        Player.Until(Notice);
        Player.Wait(1);
        Player.Tap(Notice + "/Sure");
        Settled(Player);
        Player.Wait(2);
        Picture("city-found");
        Newcomer.EnterCity(Player);

        // A player who starts over chooses a province. After a waiting time, they can also let the city move to a
        // random place.
        const int rest = 3700;
        Server.Loop.Ask(() =>
        {
            Anna.Thing["WanderCD"] = Server.Clock.Now + rest;
            LostCities.RemoveCity(Server, Anna, LostCityReasonType.LOST_REASON_SELECT_BORN);
        });
        Newcomer.ChooseProvince(Player);
        Picture("city-anew");
        Assert.False(MayWander());
        Player.SkipTime(rest);
        Assert.True(MayWander());
        Player.Tap(Newcomer.FoundButton);
        Settled(Player);

        static bool MayWander() => SceneView.Find("CreatPowerPanel/MapNode/Vargant")!.Get<CButton>()!.Interactable;
    }

    [Fact]
    public void A_player_who_lost_the_main_city_can_settle_in_an_outpost()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        Player.Wait(1);
        var home = API.Role.MainCityPos;
        var (x, y) = TakeOutpost();
        Server.Loop.Ask(() =>
        {
            Reserves.Add(Anna.City(Anna.Thing.Text("MainCityUID"))!, 0, 40);
            return global::Server.Holdings.Heroes.Recruit(Anna, "Hero5001");
        });
        Player.Wait(1);
        // The open question no longer makes sense after the city has fallen, so it must close.
        API.DataService.Get<CityConvertService>()!.SubCityToMainCity("");
        Player.Until("CommonTpsPanel");
        Fall();
        Player.Until("CityPanle");
        Player.Wait(1);
        Assert.Null(SceneView.Find("CommonTpsPanel"));
        Picture("city-lost-list");
        Assert.Contains("Bert", SceneView.Tree(SceneView.Find("CityPanle")!));
        // After the next login, the city still has no place.
        Newcomer.Enter(Player);
        Player.Until("CityPanle");
        Player.Wait(1);
        Assert.Equal(default, API.Role.MainCityPos);
        Player.Do("key escape");
        Player.Wait(0.5);

        // The player's reserves and armies wait for the next place.
        Server.Loop.Ask(() => Anna.Thing["CreateArmyMaxCounts"] = 2);
        API.UIService.Open<ArmyPanelService>();
        Player.Until("ArmyPanel");
        Player.Wait(1);
        Picture("city-lost-armies");
        Assert.Equal(40, ArmyTotals.Calculate().Reserves[0]);
        Player.Tap("ArmyPanel/CreatArmy");
        Player.Until("FormationPanel");
        Player.Wait(1);
        Hand.Drag(
            Middle("FormationPanel/UI/GeneralScrollView/ViewPort/Content/0"),
            Middle("FormationPanel/UI/CreatPanel/General/dragImage/Item"),
            12
        );
        Player.Wait(1);
        Player.Tap("FormationPanel/UI/CreatPanel/GeneralInfo/CreatBtn");
        Player.Until(
            static () => API.DataService.Get<ArmyInfoService>()!.GetHasGeneralCount() == 2,
            "The army was not raised"
        );
        Player.Wait(1);
        Picture("city-lost-army");
        Player.Do("key escape");
        Player.Wait(0.5);
        Player.Tap("ArmyPanel/TopInfo/BtnCheckArmy");
        Player.Until("SoliderSourceCellItem");
        Player.Wait(1);
        Picture("city-lost-reserves");
        Player.Do("key escape");
        Player.Wait(0.5);

        // A task about the land around the city leads back to the choice of a place, and so does the city's button.
        const int landAround = 1016;
        API.GoToTools.GoTo(landAround);
        Player.Until("CityPanle");
        Player.Wait(0.5);
        Player.Do("key escape");
        Player.Wait(0.5);
        API.GoToTools.GoToBuilding();
        Player.Until("CityPanle");
        Player.Wait(0.5);
        Player.Tap("CityItemCell/SetMainCity");
        Player.Until("CommonTpsPanel");
        Player.Wait(0.5);
        Picture("city-lost-question");
        Player.Tap("CommonTpsPanel/Root/Sure");
        Player.Until(
            () => API.Role.IsMainCityExist && API.Role.MainCityPos == new IntVector2(x, y),
            "The city did not settle at the outpost"
        );
        Player.Wait(2);
        Picture("city-lost-settled");
        WorldMapManager.Instance.OnWorldMapGotoPos(home.x, home.y, showRedeployPanel: false);
        Player.Wait(2);
        Picture("city-lost-old-place");
    }
}
