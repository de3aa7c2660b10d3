/// <summary>After a reconnect, every open window must show the current state.</summary>
public sealed class CutJourney : ServerJourney
{
    /// <summary>
    /// The windows that are missing in <see cref="EveryWindow"/>, and which this test therefore doesn't open. The
    /// reason stands above each group.
    /// </summary>
    static readonly string[] leftOut =
    [
        // Windows of the login and of the account.
        "LoginPanel",
        "CreatPowerPanel",
        "OpeningFilmPanel",
        "BillboardPanel",
        "BindPhonePanel",
        "ChooseServerPanel",
        "DeactivateAccountPanel",
        "UserContractPanel",
        // Windows that belong to the scene of the city or of a battle.
        "BuildFunctionPanel",
        "HeadInfoPanel",
        "MainCityPanel",
        "FightMainPanel",
        "FightTeamStatePanel",
        "BattleResultPanel",
        // Windows about a battle that is over, so nothing in them can change.
        "BattleOverViewPanel",
        "ArenaBattleReportOverViewPanel",
        // Windows that only show what their caller passes to them.
        "CommonTpsPanel",
        "CommonRewardPanel",
        "PropRewardPanel",
        "SystemInputPanel",
        // Tested by TrainingJourney.
        "STrainGeneralPanel",
        // Tested by GuideJourney.
        "GuidePanel",
        "DialoguePanel",
        // Only players from the game hall can open these, see GameHallJourney and HallJourney.
        "BDWelfarePanel",
        "QQWelfarePanel",
        "QQExitPanel",
        "QQMessagePanel",
        // Only developers can open these, see ConsoleJourney.
        "GMPanel",
        "ShowHeroCardPanel",
        "LogPanel",
        "LogTipPanel",
        "RecordPanel",
        // EveryWindow has it under the name of its layout, "TrhowToneTipsPanel".
        "ThrowToneTipsPanel",
        // Has the layout of FormationPanel, and edits an army in a fort. Tested by ArmyJourney.
        "FortFormationPanel",
        // Only open while the world gets a new map.
        "WaitforClearMapPanel",
    ];

    [Fact]
    public void Every_window_is_on_the_list()
    {
        var opened = EveryWindow.OnTheMap.Concat(EveryWindow.InTheCity).Select(static window => window.Name).ToList();
        Assert.Empty(opened.Intersect(leftOut));
        var listed = opened.Concat(leftOut).ToHashSet();
        // A window's name can end in "Panel" while its service's doesn't, or the other way round.
        Assert.Empty(
            ServiceClasses
                .All.Where(IsWindow)
                .Select(NameOf)
                .Where(name =>
                    !listed.Contains(name)
                    && !listed.Contains(name + "Panel")
                    && !listed.Contains(name.Replace("Panel", ""))
                )
        );

        static string NameOf(Type service) => service.Name.Replace("Service", "").Replace("Svr", "");

        static bool IsWindow(Type? service) =>
            service is not null
            && (
                service.IsGenericType && service.GetGenericTypeDefinition() == typeof(WindowService<>)
                || IsWindow(service.BaseType)
            );
    }

    /// <summary>Changes much of what the windows show, such as money, levels and the alliance.</summary>
    void ChangeEverything() =>
        Server.Loop.Ask(() =>
        {
            ChangeLord(Anna.Role);
            ChangeTaxes(Anna.Role);
            ChangeCity(Anna.Own<City>().Single());
            ChangeOthers();
            Server.Rules.GiveBuff(Anna, Anna.Uid, $"{Anna.Role.Prestige % 8 + 1}", Hour);
            foreach (var hero in Anna.Own<Hero>())
                (hero.Level, hero.SoldierCount) = (hero.Level % 10 + 1, hero.SoldierCount % 90 + 1);
            foreach (var army in Armies.Led(Anna))
                Armies.UpdateTotals(Anna, army);
            Rewards.Give(Anna, [new(DropKind.Item, "Chest3", 1), new(DropKind.Item, "MedalOak", 1)]);
        });

    static void ChangeLord(Role lord)
    {
        lord.ExploitCur += 1;
        lord.Prestige += 1;
        lord.GernalChallengLevel += 1;
        lord.ExploitTotal += 1;
        lord.ArenaScore += 1;
        lord.ForceCollectCount = lord.ForceCollectCount % 2 + 1;
        lord.MainCityLevel += 1;
        lord.STAllSpeedAdd += 1;
        lord.TradeHouseTaskCompleteCount = (lord.TradeHouseTaskCompleteCount + 1) % 3;
        lord.TradeHouseExchangeCount = (lord.TradeHouseExchangeCount + 1) % 3;
        foreach (var money in lord.Currencies)
            money.Value += 100;
        foreach (var stock in lord.Resources)
            stock.Amount += 100;
        foreach (var land in lord.Fields)
            land.Level = land.Level % 5 + 1;
    }

    /// <summary>Collects taxes and buys a decree, or takes both back if that was already done.</summary>
    static void ChangeTaxes(Role lord)
    {
        if (lord.TaxCollections.Count > 0)
            lord.TaxCollections.Clear();
        else
            lord.TaxCollections.Add(new() { TaxationNumber = 300 });
        if (lord.TaxDecrees.Count > 0)
            lord.TaxDecrees.Clear();
        else
            lord.TaxDecrees.Add(new() { Index = 1, Money = 300 });
    }

    static void ChangeCity(City city)
    {
        foreach (var building in city.Buildings)
            building.Level = building.Level == 8 ? 9 : 8;
        foreach (var goods in city.MarketSlots)
            goods.State = !goods.State;
    }

    /// <summary>Changes the neighbour, the alliances and the singularities.</summary>
    void ChangeOthers()
    {
        var neighbour = Server.Player(EveryWindow.NeighbourName).Role;
        neighbour.Level += 1;
        neighbour.PlayerNotice = $"Now I have level {neighbour.Level}";
        foreach (var alliance in Server.World.All<Alliance>())
        {
            alliance.Orders += 1;
            alliance.Notice = $"Now we have {alliance.Orders} orders";
            foreach (var member in alliance.Members)
                member.WeekExploit += 1;
        }
        foreach (var place in Server.World.Only<FrontierPiece>().Singularities)
            place.Value += 1;
    }

    [Fact]
    public void Windows_are_up_to_date_after_a_reconnect()
    {
        BeginNewRole();
        EveryWindow.PrepareWorld(Server);
        StopChangesByThemselves();

        // Reports count as new until the player has left their list once.
        API.DataService.Running<BattleReportDataService>()!.SendReportRead();
        var wrong = new List<string>();
        // The level-up window is left out, because it closes when its hero rises, and this test raises all heroes.
        var changed = EveryWindow
            .OnTheMap.Where(static window => window.Name != nameof(HeroLevelUpPanel))
            .Where(StaysTrue)
            .ToList();
        Newcomer.EnterCity(Player);
        changed.AddRange(EveryWindow.InTheCity.Where(StaysTrue));
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
        // If fewer windows had changed, this test would have compared hardly anything.
        const int minChanged = 20;
        Assert.True(
            changed.Count > minChanged,
            "Too few windows changed: " + string.Join(' ', changed.Select(static window => window.Name))
        );

        // Collects all failures instead of stopping at the first one, because it takes a while to get to each window.
        bool StaysTrue(EveryWindow.Window window)
        {
            try
            {
                return this.StaysTrue(window.Name, window.Open, ChangeEverything);
            }
            catch (Exception e) when (e is Xunit.Sdk.XunitException or DriveException)
            {
                wrong.Add(e.Message);
                Player.CloseAllWindows();
                return false;
            }
        }
    }

    void StopChangesByThemselves()
    {
        // Make sure that nothing changes by itself while windows are compared: full stores don't grow, the time on the
        // battlefield and the price for speeding up work are at their maximum, and no report is new.
        Server.Loop.Ask(() =>
        {
            foreach (var building in Anna.Own<City>().Single().Buildings)
                if (building.EndTime > 0)
                    building.EndTime += 100 * Day;
            Anna.Role.BattleFieldTotalOnlineTime = Day;
            BattleReports.ReadAll(Anna);
            foreach (var stock in Anna.Role.Resources)
                stock.Amount = 2 * stock.Maximum;
        });
        Player.Wait(2);
    }

    /// <summary>
    /// The connection breaks in each frame while the clouds open over the city, and in the first ones after that. As
    /// soon as the player sees the city, the button to the map must work.
    /// </summary>
    [Fact]
    public void The_button_to_the_map_works_when_the_connection_breaks_on_entering_the_city()
    {
        const string button = "MainPanel/RightBottomPart/CityButton";
        const int lastFrame = 20;
        BeginNewRole();
        var clouds = API.CommonUI.CloudLoading!;
        for (var frame = 0; frame <= lastFrame; frame++)
        {
            Player.Tap(button);
            Player.Until(() => clouds.CloudState && !GpuUploads.Covered, "The clouds did not open");
            for (var i = 0; i < frame; i++)
                GameLoop.Step(1 / 60f);
            Helper.Net.Disconnect();
            Player.Until(CanPlayerClick, "The connection was not mended");
            Hand.Tap(SceneView.Find(button)!);
            Player.Until(() => In(SceneType.MainScene), $"A click had no effect after a cut in frame {frame}");
            Player.UntilMapShows();
        }

        bool CanPlayerClick()
        {
            // On a slow connection, the city's data arrives when the player can already click again. The button must
            // therefore be there in each frame.
            Assert.True(clouds.Travelling || SceneView.Find(button) is not null, "The main screen disappeared");
            return !clouds.Travelling && !API.Connect.Block.IsReconnecting;
        }
    }
}
