/// <summary>A player changes the look of the city, and goes through the holdings.</summary>
public sealed class LooksJourney : ServerJourney
{
    const string Looks = "ChangeSkinPanel/";
    const string Holdings = "PlayerResInfoPanel/Window/";
    const int PalmPalace = 2;

    // Points in the strip of looks, on the neighbours of the chosen one.
    const string PreviousLook = "283,612";
    /// <summary>
    /// Both points have the same height, and the chosen look lies midway, near x = 420. A tap on
    /// one side and then on the other therefore returns to the look that was chosen first.
    /// </summary>
    const string NextLook = "557,612";

    void OpenFromLord(string button, string window)
    {
        Player.Tap("MainPanel/LeftTopPart/Role/Head/imgHeadBg/HeadIcon");
        Player.Tap("LordPanel/Body/Info/" + button);
        Player.Until(window);
    }

    /// <summary>
    /// Raises a look as later eras allow, and resets it while another one is in use. Most of the silver must come back.
    /// </summary>
    void RaiseAndReset()
    {
        Player.Tap(Looks + "MainPart/BtnUpgrade");
        Picture("looks-era");
        // Single holds only while the look from BuyLook is the one look on record. A second
        // purchase before this step would make it throw.
        ChangeWorld(() => Anna.Role.Looks.Single().Level = 2);
        Choose(PreviousLook);
        Player.Tap(Looks + "MainPart/BtnUse");
        Player.Until(() => API.Role.OuterCityStyle != PalmPalace, "The city's look did not change");
        Choose(NextLook);
        Picture("looks-raised");
        // The silver is read just before the reset, because the wait below wants exactly 144 more:
        // 1000 must become 1144. Any other income or expense in between would make it time out.
        var silver = API.DataService.Running<CapitalService>()!.Silver;
        Player.Tap(Looks + "MainPart/BtnReset");
        Player.AnswerMessage("Yes");
        Player.Until(
            () => API.DataService.Running<CapitalService>()!.Silver == silver + 144,
            "The silver did not come back"
        );
        Player.Tap(Looks + "MainPart/BtnUse");
        Player.Until(() => API.Role.OuterCityStyle == PalmPalace, "The reset look can't be used again");
    }

    const int SpecialLand = 20;
    /// <summary>
    /// Gives null while the window or the label is missing, which equals no expected count, so a
    /// wait simply goes on.
    /// </summary>
    static string? SpecialLandCount => SceneView.Find(Holdings + "LandPart/Kinds/2/Count")?.Get<Label>()?.Text;

    void ChangeLand(Action<Table> change) => Server.Loop.Ask(() => change(Anna.Role.Fields));

    void Choose(string look)
    {
        Player.Tap(look);
        // Taps go to fixed points of the screen, so the strip needs time to settle before the next
        // one.
        Player.Wait(0.6);
    }

    /// <summary>
    /// The steps build on each other. BuyLook leaves its window open with the new look in use,
    /// RaiseAndReset works on that look, and SeeLookOnMap closes the window. GiveLand supplies the
    /// fields for the rest, and the holdings window that SeeLandComeAndGo opens stays open until
    /// GoToLandInList leaves it.
    /// </summary>
    [Fact]
    public void A_city_gets_another_look_and_land_is_given_up()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role/Head");
        OpenFromLord("Lord/Skin", "ChangeSkinPanel");
        BuyLook();
        RaiseAndReset();
        SeeLookOnMap();
        var home = API.Role.MainCityPos;
        GiveLand(home);
        SeeLandComeAndGo(home);
        GiveLandUpAndKeepIt();
        GoToLandInList(home);
    }

    void BuyLook()
    {
        Picture("looks-inside");
        // The city tab comes last, so that the look chosen there is the one that the purchase
        // below applies to.
        foreach (var (tab, name) in new (int, string)[] { (3, "flag"), (4, "ship"), (5, "march"), (2, "city") })
        {
            Player.Tap(Looks + "Tabs/" + tab);
            Player.Wait(0.8);
            Choose(NextLook);
            Picture("looks-" + name);
        }
        Player.Tap(Looks + "MainPart/BtnBuy");
        Player.AnswerMessage("Yes");
        Player.Tap(Looks + "MainPart/BtnUse");
        Player.Until(() => API.Role.OuterCityStyle == PalmPalace, "The city's look did not change");
    }

    void SeeLookOnMap()
    {
        Player.Tap(Looks + "Close");
        // Asks the map's own data, not the role's. As long as the map knows no building at that
        // place, the style is null and the wait continues.
        Player.Until(
            () =>
                WorldMapManager.Instance.WorldBuild.GetBuildInfo(API.Role.MainCityPos.x, API.Role.MainCityPos.y)?.Style
                == PalmPalace,
            "The map still shows the old look"
        );
        Picture("looks-map");
    }

    void GiveLand(IntVector2 home)
    {
        Server.Loop.Ask(() =>
        {
            // Lays five fields in a row beside the city, one of each kind from 0 to 4. Kind 3, for
            // example, lies at home.x + 5, home.y + 2, with level 4 and a base yield of 300.
            for (var kind = 0; kind <= 4; kind++)
                Anna.Role.Fields.Add(
                    new()
                    {
                        X = home.x + 2 + kind,
                        Y = home.y + 2,
                        ResourceType = kind,
                        Level = kind + 1,
                        BaseYield = 100 * kind,
                    }
                );
            Server.Rules.UpdateYieldsAndLimits(Anna);
        });
        // The exact count relies on a new role that holds no other land.
        Player.Until(
            () => API.DataService.Running<PlayerGridInfoService>()?.GridAmount == 5,
            "The land did not arrive"
        );
    }

    void SeeLandComeAndGo(IntVector2 home)
    {
        OpenFromLord("Ways/Domain", "PlayerResInfoPanel");
        ChangeLand(land => land.Add(("x", home.x), ("y", home.y + 4), ("resource type", SpecialLand), ("level", 1)));
        Player.Until(() => SpecialLandCount == "1", "The new land is not in the list");
        // The fields from GiveLand have the types 0 to 4, so exactly one row matches type 20.
        ChangeLand(land => land.Remove(land.Rows.Single(row => row.GetInt("resource type") == SpecialLand)));
        Player.Until(() => SpecialLandCount == "0", "The lost land is still in the list");
    }

    void GiveLandUpAndKeepIt()
    {
        Player.Tap(Holdings + "LandPart/Sort/2");
        Player.Tap(Holdings + "LandPart/Scroll/Content/PlayerResInfoCell/Abandon");
        Player.Until(
            () =>
                API
                    .DataService.Running<PlayerGridInfoService>()!
                    .PlayerGridList.Exists(static tile => tile.mAbandonTime > 0),
            "The land was not given up"
        );
        Picture("holdings");
        Player.Tap(Holdings + "LandPart/Scroll/Content/PlayerResInfoCell/Goback");
        Player.Until(
            () =>
                !API
                    .DataService.Running<PlayerGridInfoService>()!
                    .PlayerGridList.Exists(static tile => tile.mAbandonTime > 0),
            "The land is still being given up"
        );
    }

    void GoToLandInList(IntVector2 home)
    {
        Player.Tap(Holdings + "LandPart/Kinds/3");
        Picture("holdings-filtered");
        Player.Tap(Holdings + "Tabs/Harvest");
        Picture("harvest");
        Player.Tap(Holdings + "Tabs/Land");
        Player.Tap(Holdings + "LandPart/Scroll/Content/PlayerResInfoCell/Coord");
        // Any place other than home passes, so this shows that the map moved and the window
        // closed, but not which field was reached.
        Player.Until(
            () =>
                !API.UIService.StateRunning<PlayerResInfoPanelService>()
                && WorldMapManager.Instance.CurDataCoord != home,
            "The map did not go to the land"
        );
    }
}
