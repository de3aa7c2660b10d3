/// <summary>A player looks at their own profile and at those of others.</summary>
public sealed class LordJourney : ServerJourney
{
    /// <summary>Taps a button that opens a window.</summary>
    void Open(string button, string window, string? picture = null)
    {
        Player.Tap(button);
        Player.Until(window);
        if (picture is not null)
            Picture(picture);
    }

    /// <summary>
    /// The order matters. The lord's window opens here and stays open until SeeHoldingsAndNewBuff
    /// closes it. SeeBuffsAndSoldiers gives the exploit that BecomeKnight needs. The logout must
    /// come last, because it ends at the login window.
    /// </summary>
    [Fact]
    public void A_player_publishes_a_notice_gains_a_rank_and_renames_the_city()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role/Head");
        Open("MainPanel/LeftTopPart/Role/Head/imgHeadBg/HeadIcon", "LordPanel");
        PublishNotice();
        SeeBuffsAndSoldiers();
        BecomeKnight();
        SeeHoldingsAndNewBuff();
        ReportPlayer();
        RenameCity();
        GainLevels();
        LeaveUnsavedNoticeForMap();
        LeaveUnsavedNoticeByLogout();
    }

    void PublishNotice()
    {
        Player.Tap("LordPanel/Body/Info/Notice/Input");
        Player.Type("Peace to all who keep the peace.");
        Player.Tap("LordPanel/Body/Info/Notice/Publish");
        Player.Until(() => API.Role.Notice.StartsWith("Peace"), "The notice was not published");
    }

    void SeeBuffsAndSoldiers()
    {
        Server.Loop.Ask(() =>
        {
            // With 60 soldiers left here and 200 in the other units, the window must show 260 of
            // 300. A count that still included the fallen would be higher.
            Armies.HeroesOf(Anna, Armies.Led(Anna).First()).First().SoldierCount = 60;
            // These three buffs and the one given after scrolling make the total of 4 that is
            // awaited below.
            foreach (var buff in new string[] { "1", "7", "8" })
                Server.Rules.GiveBuff(Anna, Anna.Uid, buff, Hour);
            Anna.Role.ExploitTotal = 500L;
        });
        Player.Until(() => Shows("LordPanel/Body/Info/Buffs/List", "Courage"), "The new buffs are not listed");
        Player.Until(() => Shows("LordPanel/Body/Info/Holdings/Soldier", "260/300"), "The fallen soldiers still count");
        Picture("lord");
        var buffs = SceneView.Find("LordPanel/Body/Info/Buffs/List")!.Get<LoopVerticalScrollRect>()!;
        // The list must be away from its top before the next buff arrives, or the check of its
        // position would prove nothing.
        Hand.TurnWheel(buffs.Owner, new(0, -600));
        Player.Wait(0.5);
        Server.Loop.Ask(() => Server.Rules.GiveBuff(Anna, Anna.Uid, "2", Hour));
        Player.Until(() => buffs.totalCount == 4, "The new buff is not listed");
        // Position 0 is the top of this list, so a refresh that resets the scrolling would give 0
        // here.
        Assert.True(buffs.verticalNormalizedPosition > 0, "The list jumped to its top");
    }

    void BecomeKnight()
    {
        Open("LordPanel/Body/Info/Ways/Nobility", "NobilityPanel");
        // Unload all tables, as the game does with those that were not used for two minutes.
        API.Serial.Destroy();
        Player.Tap("NobilityPanel/Upgrade/BtnUp");
        // Success is read from the client's role, so the server's answer must have arrived, not
        // just the tap.
        Player.Until(() => API.Role.Nobility == (int)EnumNobility.NOBLITY_KNIGHT, "The player did not become a knight");
        // The player has enough exploit for an honour, even though the city is too small for the next rank.
        Player.Until("NobilityPanel/Current/Layout/Honor/BtnUp");
        Picture("lord-rank");
        Player.Tap("NobilityPanel/UIFrame/btnClose");
    }

    void SeeHoldingsAndNewBuff()
    {
        Open("LordPanel/Body/Info/Holdings/Army", "UIKingPanel", "lord-holdings");
        Player.Tap("UIKingPanel/Close");
        Open("LordPanel/Body/Info/Buffs/More", "PlayerBuffPanel", "lord-buffs");
        Server.Loop.Ask(() => Server.Rules.GiveBuff(Anna, Anna.Uid, "3", Hour));
        // The name comes from the game's own tables and texts, so the check follows any change of
        // wording.
        var newBuff = API.Text.GetBuffString(API.Buff.GetBufferInfo("3")!.Name);
        Player.Until(() => Shows("PlayerBuffPanel", newBuff), "The window of buffs does not show the new one");
        Player.Tap("PlayerBuffPanel/Bg/CloseBtn");
        Player.Tap("LordPanel/Body/Info/Close");
    }

    void ReportPlayer()
    {
        Server.Loop.Ask(() => Newcomer.EnsurePlayer(Server, "bert", "Bert"));
        // Four paragraphs with blank lines between them make seven lines, which the picture of the
        // profile shows later.
        Server.Loop.Ask(() =>
            Server.Player("Bert").Role.PlayerNotice = "Hello!\n\nWe want peace.\n\nWe trade.\n\nWrite to Anna."
        );
        // Another player's card leads to that player's profile, and to a report about what they wrote.
        API.UIService.Open<RoleInfoPanelService>(
            new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromApply, "Bert")
            {
                Written = "Let me in",
            }
        );
        // The card was opened with little more than a name, so this text appears only once the
        // player's details have arrived.
        Player.Until(() => Shows("RoleInfoPanel/Window/Area", "Dunmarrow"), "The player's card is empty");
        Picture("player-card");
        Open("RoleInfoPanel/Window/Buttons/Inform", "InformPlayerPanel", "player-report");
        Player.Tap("InformPlayerPanel/SureInform");
        Player.AnswerMessage("Yes");
        // The closing of the window is taken as the sign that the report went out.
        Player.Until(() => !API.UIService.StateRunning<InformPlayerPanelService>(), "The report was not sent");
        Open("RoleInfoPanel/Window/Head", "OtherLordPanel", "player-profile");
        Player.Tap("OtherLordPanel/UIFrame/btnClose");
        Player.Tap("RoleInfoPanel/Window/Close");
    }

    void RenameCity()
    {
        API.UIService.Open<RenameCityPanelService>(new RenameCityPanelService.Arguments(API.Role.MainCityUID));
        Player.Until("RenameCityPanel");
        // No field is tapped first, so this also relies on the window opening with its input
        // focused. Of the 16 characters typed, the city keeps the first 10, spaces included:
        // "Seaview an".
        Player.Type("Seaview and more");
        Picture("city-name");
        Player.Do("key enter");
        Player.Until(
            () => API.DataService.Running<CityInfoService>()?.MainCity?.strName == "Seaview an",
            "The city's name did not change"
        );
    }

    void GainLevels()
    {
        // Raising a building brings prestige, and with that the lord reaches a new level. Several more follow at once,
        // before the window about the first opens.
        var land = API.Role.GridMaxAmount;
        // Both raises happen before any window is looked at, so that the second gain has to wait
        // behind the first window.
        foreach (var prestige in new int[] { 95, 595 })
            ChangeWorld(() =>
            {
                Anna.Role.Prestige = prestige;
                Server.Rules.BuildingRaised(Anna, Anna.Own<City>().Single().Buildings[0]);
            });
        const int increase = 5;
        // The allowance was read before the raises. If it was 40, the first window must say 40 and
        // +5, and the second 45 and +5.
        foreach (var before in new int[] { land, land + increase })
        {
            // Both values are compared together, so a window that is only half filled, or still
            // shows the previous gain, doesn't pass.
            Player.Until(
                () => (Land("textBeforeValue"), Land("textAfterValue")) == ($"{before}", $"+{increase}"),
                $"The level-up window does not say that {before} fields were allowed before, and {increase} more now"
            );
            Picture($"level-up-{before}");
            const string besideWindow = "100,100";
            Player.Tap(besideWindow);
        }
        // Two taps must be enough. A third window would keep the service running and make this
        // wait fail.
        Player.Until(() => !API.UIService.StateRunning<PlayerLvlUpPanelService>(), "The level-up window did not close");

        static string? Land(string text) =>
            SceneView.Find("PlayerLvlUpPanel/UI/PropChange/Prop1/" + text)?.Get<CText>()?.text;
    }

    void LeaveUnsavedNoticeForMap()
    {
        // Going to a place closes the windows that led there, both on the map and in the city.
        API.UIService.Open<LordPanelService>();
        Player.Tap("LordPanel/Body/Info/Notice/Input");
        Player.Type(" Or else");
        API.UIService.Open<PlayerResInfoPanelService>(
            new PlayerResInfoPanelService.Arguments(PlayerResInfoPanel.InitShowType.ShowLandInfo)
        );
        Player.Until("PlayerResInfoPanel");
        // The place lies 30 tiles from the city, so the map can't already be there when its
        // position is checked.
        var place = new IntVector2(API.Role.MainCityPos.x + 30, API.Role.MainCityPos.y);
        API.GoToTools.GoToTile(place);
        // The player is asked first, because the unpublished notice would be lost.
        Player.Until("MessagePanel");
        // The question alone must not close anything: the lord's window has to survive until the
        // player says yes.
        Assert.True(API.UIService.StateRunning<LordPanelService>());
        Player.AnswerMessage("Yes");
        Player.Until(() => WorldMapManager.Instance.CurDataCoord == place, "The map did not go to the place");
        Assert.False(
            API.UIService.StateRunning<LordPanelService>() || API.UIService.StateRunning<PlayerResInfoPanelService>()
        );
        // This leaves the player in the city, which is where the logout step begins.
        API.GoToTools.GoToBuilding();
        Player.Until(() => MainCitySceneService.Shown is not null, "The city did not open");
    }

    void LeaveUnsavedNoticeByLogout()
    {
        // The player can also log out in the settings, which open above the unpublished notice.
        Player.Until(() => API.CommonUI.CloudLoading is { Travelling: false }, "The loading clouds did not open");
        // The earlier " Or else" was never published, so typing it again makes the notice differ
        // from the published one, and the logout has to ask.
        API.UIService.Open<LordPanelService>();
        Player.Tap("LordPanel/Body/Info/Notice/Input");
        Player.Type(" Or else");
        API.UIService.Open<SystemSettingPanelService>();
        Player.Tap("SystemSettingPanel/btnLogOut");
        Player.AnswerMessage("Yes");
        Player.Until("LoginPanel");
    }
}
