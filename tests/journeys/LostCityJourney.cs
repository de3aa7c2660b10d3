/// <summary>A player whose main city has fallen is told who took it, and settles again.</summary>
public sealed class LostCityJourney : ServerJourney
{
    const string Notice = "CreatPowerPanel/LoseCity";

    static void WaitForNewPlace(Driver player) =>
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
        LoseMainCity();
        Player.Until(Notice);
        Picture("city-lost");
        Assert.Contains("Bert broke through your walls", ContentOf(Notice));
        // The player isn't asked for a province, because the city gets a place by itself.
        Assert.Null(SceneView.Find("CreatPowerPanel/MapNode/Top"));

        Newcomer.Enter(Player);
        Player.Until(Notice);
        Player.Tap(Notice + "/Sure");
        WaitForNewPlace(Player);
        Player.Wait(2);
        Picture("city-found");
        Newcomer.EnterCity(Player);

        // A player who starts over chooses a province, even if they were just leaving the city. After a waiting time,
        // they can also let the server choose a place.
        const int waitingSeconds = 3700;
        Player.Tap("MainPanel/RightBottomPart/CityButton");
        Server.Loop.Ask(() =>
        {
            Anna.Role.WanderCD = Server.Clock.Now + waitingSeconds;
            LostCities.RemoveCity(Server, Anna, LostCityReasonType.LOST_REASON_SELECT_BORN);
        });
        Newcomer.ChooseProvince(Player);
        Picture("city-anew");
        Assert.False(MayWander());
        Player.SkipTime(TimeSpan.FromSeconds(waitingSeconds));
        Assert.True(MayWander());
        Player.Tap(Newcomer.FoundButton);
        WaitForNewPlace(Player);

        // This window opens the main screen again when it ends. It must not do so when it ends together with the map.
        API.UIService.Open<AllianceFortEntrancePanelService>(API.Role.MainCityPos);
        Player.Until("AllianceFortEntrancePanel");
        API.CommonUI.ShowBigMsgBox("An explanation of the window");
        Player.Until("BigMessagePanel");
        LoseMainCity();
        Player.Until(Notice);
        Assert.Null(SceneView.Find("MainPanel"));
        Assert.Null(SceneView.Find("BigMessagePanel"));

        static bool MayWander() => CanPress("CreatPowerPanel/MapNode/Vargant");
    }

    [Fact]
    public void A_player_who_lost_the_main_city_can_settle_in_an_outpost()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        var home = API.Role.MainCityPos;
        var (x, y) = TakeOutpost();
        ChangeWorld(() =>
        {
            Reserves.Add(Anna.City(Anna.Role.MainCityUID)!, SoldierClass.Infantry, 40);
            return global::Server.Holdings.Heroes.Recruit(Anna, "Hero5001");
        });
        // The open question no longer makes sense after the city has fallen, so it must close.
        API.DataService.Running<CityConvertService>()!.MakeMainCity("");
        Player.Until("CommonTpsPanel");
        LoseMainCity();
        Player.Until("CityPanle");
        Assert.Null(SceneView.Find("CommonTpsPanel"));
        Picture("city-lost-list");
        Assert.Contains("Bert", ContentOf("CityPanle"));
        // After the next login, the city still has no place.
        Newcomer.Enter(Player);
        Player.Until("CityPanle");
        Assert.Equal(default, API.Role.MainCityPos);
        Player.Do("key escape");
        Player.Wait(0.5);

        RaiseArmyWithoutCity();
        SettleInOutpost(new(x, y));
        Player.ShowTile(home.x, home.y);
        Picture("city-lost-old-place");
    }

    void RaiseArmyWithoutCity()
    {
        // The player's reserves and armies wait for the next place.
        Server.Loop.Ask(() => Anna.Role.CreateArmyMaxCounts = 2);
        API.UIService.Open<ArmyPanelService>();
        Player.Until("ArmyPanel");
        Picture("city-lost-armies");
        Assert.Equal(40, ArmyTotals.Calculate().Reserves[0]);
        Player.Tap("ArmyPanel/CreatArmy");
        Player.Until("FormationPanel");
        Player.Do(
            "drag FormationPanel/UI/GeneralScrollView/ViewPort/Content/0 "
                + "FormationPanel/UI/CreatPanel/General/dragImage/Item"
        );
        Player.Tap("FormationPanel/UI/CreatPanel/GeneralInfo/CreatBtn");
        Player.Until(
            static () => API.DataService.Running<ArmyInfoService>()!.ArmyCount == 2,
            "The army was not created"
        );
        Picture("city-lost-army");
        Player.Do("key escape");
        Player.Tap("ArmyPanel/TopInfo/BtnCheckArmy");
        Player.Until("SoliderSourceCellItem");
        Picture("city-lost-reserves");
        Player.Do("key escape");
        Player.Wait(0.5);
    }

    void SettleInOutpost(IntVector2 outpost)
    {
        // A task about the land around the city leads back to the choice of a place, and so does the button of the
        // city.
        const int landAround = 1016;
        API.GoToTools.GoTo(landAround);
        Player.Until("CityPanle");
        Player.Do("key escape");
        Player.Wait(0.5);
        API.GoToTools.GoToBuilding();
        Player.Until("CityPanle");
        Player.Tap("CityItemCell/SetMainCity");
        Player.Until("CommonTpsPanel");
        Picture("city-lost-question");
        Player.Tap("CommonTpsPanel/Root/Sure");
        Player.Until(
            () => API.Role.IsMainCityExist && API.Role.MainCityPos == outpost,
            "The city did not settle at the outpost"
        );
        Picture("city-lost-settled");
    }
}
