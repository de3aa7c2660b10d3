using Ordovan.GameLogic.RedPoint;
using static Ordovan.GameLogic.RedPoint.RedPointType;

/// <summary>Red points show what is waiting for the player, and disappear once it is done.</summary>
public sealed class RedPointJourney : ServerJourney
{
    const int Done = 2;
    const int Level = 8;
    const BuildType Camp = BuildType.BUILD_TYPE_REDIF_INFANTRY;

    // Numbers of plots in the city.
    const int CampPlot = 4;
    const int TaxOfficePlot = 5;
    const int PubPlot = 10;
    const int MarketPlot = 12;
    const int MillPlot = 19;

    static RedPointType[] ShownPoints => [.. Enum.GetValues<RedPointType>().Where(API.RedPoint.GetRedResult)];

    T AskServer<T>(Func<Server.World.Player, T> question) => Server.Loop.Ask(() => question(Server.Player("Anna")));

    void ChangeAnna(Action<Server.World.Player> change) => Server.Loop.Ask(() => change(Server.Player("Anna")));

    /// <summary>A kind of red point, what makes it appear and with which count, and what removes it.</summary>
    sealed record Case(RedPointType Kind, Action<Role, City> Begin, Action<Role, City> End, int Count = 0);

    static Case Property(RedPointType kind, string name, int on, int off, int count = 0) =>
        new(kind, (lord, _) => lord[name] = on, (lord, _) => lord[name] = off, count);

    static Case Row(RedPointType kind, string table, params (string, object)[] values) =>
        new(kind, (lord, _) => lord.Table(table).Add(values), (lord, _) => lord.Table(table).Clear());

    /// <summary>Returns a red point that the server switches by a message of its own.</summary>
    Case Notice(RedPointType kind, S2C_NOTIFY_TYPE notice, int count = 0)
    {
        void Send(int on) =>
            Server.Sessions.Values.Single().Reply(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_NOTIFY, (int)notice, on, count);
        return new(kind, (_, _) => Send(1), (_, _) => Send(0), count);
    }

    /// <summary>Sets the time at which the training of recruits ends.</summary>
    static void SetEndOfTraining(City city, long until)
    {
        var orders = city.Recruitments;
        (orders.Find(row => row.BuildingType == Camp) ?? orders.Add(new() { BuildingType = Camp, Count = 1 })).EndTime =
            until;
    }

    [Fact]
    public void Each_red_point_shows_and_disappears_with_its_cause()
    {
        BeginNewRole();
        GrowCity();
        var gifts = AskServer(player => Alliances.Found(player, "Lions", "LIO", Server.Clock.Now).RedPackets);
        Newcomer.EnterCity(Player);
        Player.Wait(2);
        var cases = CasesWith(gifts);
        foreach (var (kind, begin, end, count) in cases)
        {
            Change(end);
            Player.Until(() => !API.RedPoint.GetRedResult(kind), $"{kind} is on already");
            Change(begin);
            Player.Until(
                () => API.RedPoint.GetRedResult(kind) && (count == 0 || API.RedPoint.GetRedNum(kind) == count),
                $"{kind} does not show"
            );
            Change(end);
            Player.Until(() => !API.RedPoint.GetRedResult(kind), $"{kind} did not disappear");
        }

        foreach (var redPoint in cases)
            Change(redPoint.Begin);
        Player.Wait(1.5);
        var shownBefore = ShownPoints;
        Player.Cut();
        Player.Wait(1.5);
        Assert.Equal(shownBefore, ShownPoints);

        void Change(Action<Role, City> change) =>
            ChangeAnna(player => change(player.Role, player.Own<City>().Single()));
    }

    /// <summary>Fills the plots of the main region with buildings, and gives the player resources.</summary>
    void GrowCity()
    {
        ChangeAnna(player =>
        {
            var lord = player.Role;
            var city = player.Own<City>().Single();
            GrownCity.Build(city, Level, CityLand.Plots().Where(static plot => plot.AreaID == 1));
            foreach (var building in city.Buildings)
                Server.Rules.BuildingRaised(player, building);
            lord.MainCityLevel = Level;
            foreach (var stock in lord.Resources)
                stock.Amount = 1_000_000;
        });
    }

    /// <param name="gifts">The gifts for the player's alliance.</param>
    Case[] CasesWith(Table<StoredRedPacket> gifts) =>
        [
            Row(RED_TYPE_FRIEND, "friend_apply_rec", ("player uid", "x"), ("player name", "Bert")),
            Row(RED_TYPE_WELFARE_ACTIVITY, "herow_type_count_rec", ("task id", 1), ("state", Done)),
            Property(RED_TYPE_BATTLEREPORT, "BattleReportUnreadNums", 3, 0, 3),
            Property(RED_TYPE_CHALLENGEREDPOINT, "GeneralRewardStatus", 1, 0),
            Property(RED_TYPE_CGFOMATION, "ChallengeFlag", ChallengeRules.FlagOf(ChallengeType.CHALLENGE_FORMATION), 0),
            Property(
                RED_TYPE_RANK_FOMATION,
                "ChallengeFlag",
                ChallengeRules.FlagOf(ChallengeType.CHALLENGE_FORMATION_RANK),
                0
            ),
            Property(RED_TYPE_CGGENERAL, "GeneralFinalRound", 10, 0),
            Property(RED_TYPE_TRAINGENERAL, "HeroTrainCount", 7, 8),
            // Explorers are needed for strange places, which appear from the next era on. The current era is about to
            // end.
            new(
                RED_TYPE_WORLD_SIN_SEED,
                (lord, _) =>
                {
                    const int before = Common.Explorers.FirstEra - 1;
                    lord.SingularityCount = 0;
                    Eras.Begin(Server.World, before, Server.Clock.Now - Eras.Row(before)!.MaxTime);
                },
                static (lord, _) => lord.SingularityCount = Common.Explorers.SearchesPerDay
            ),
            new(
                RED_TYPE_HBGIFT,
                (_, _) =>
                    gifts.Add(
                        new()
                        {
                            Gift = "x",
                            Time = Server.Clock.Now,
                            Portions = 4,
                        }
                    ),
                (_, _) => gifts.Clear(),
                1
            ),
            Notice(RED_TYPE_NEW_ERA, S2C_NOTIFY_TYPE.NEW_NOTIFY_NEW_ERA),
            Notice(RED_TYPE_TROOPSREDPOINT, S2C_NOTIFY_TYPE.NEW_NOTIFY_CAPACITY_REWARD_NOT_GET),
            Row(
                RED_TYPE_WELFARE_INVEST,
                "order_rec",
                ("order", "x"),
                ("product", PayOffers.SmallPlan),
                ("delivered", 1),
                ("day", Server.World.Day)
            ),
            new(
                RED_TYPE_INFREDIF,
                static (_, city) => SetEndOfTraining(city, 0),
                static (_, city) => SetEndOfTraining(city, long.MaxValue / 2)
            ),
        ];

    /// <summary>
    /// The red point for events disappears when the player has looked at all of them, and comes back when new ones
    /// begin.
    /// </summary>
    [Fact]
    public void Events_show_a_red_point_until_the_player_has_looked_at_them()
    {
        BeginNewRole();
        // New players don't see the red point until their castle has grown a little.
        Player.Until(
            static () =>
                SceneView.Find("LoadingPanel") is null && API.RedPoint.GetRedResult(RED_TYPE_OPERATIONREDPOINT),
            "No event is waiting"
        );
        Assert.Null(SceneView.Find("ActivityButton/RedPoint"));
        ChangeAnna(static player => player.Role.MainCityLevel = 3);
        Player.Until(
            static () =>
                SceneView.Find("ActivityButton/RedPoint") is not null && SceneView.Find("LoadingPanel") is null,
            "The button has no red point"
        );
        LookAtAllEvents();
        CompleteOtherEvents();
        LoginActivityPart.RequestGifts();
        Player.Until(
            static () => !API.RedPoint.GetRedResult(RED_TYPE_OPERATIONREDPOINT),
            "The red point stays although everything was looked at"
        );
        ChangeAnna(static player =>
        {
            foreach (var round in player.Role.Activities)
                round.Seen = false;
            player.Role.MonthlyLoginCount += 1;
        });
        Player.Until(
            static () => API.RedPoint.GetRedResult(RED_TYPE_OPERATIONREDPOINT),
            "The red point did not come back on the new day"
        );
    }

    void LookAtAllEvents()
    {
        Player.Tap("ActivityButton");
        Player.Until("OperationActivityPanel");
        foreach (
            var kind in new ActivityKind[]
            {
                ActivityKind.SilverSpent,
                ActivityKind.FightsWon,
                ActivityKind.MinutesOnline,
                ActivityKind.Vitality,
                ActivityKind.MuchVitality,
                ActivityKind.Rename,
            }
        )
        {
            API.UIService.Running<OperationActivityService>()!.Select(kind);
            Player.Wait(0.5);
        }
        Player.CloseAllWindows();
    }

    /// <summary>Completes everything else in the window of events that could cause a red point.</summary>
    void CompleteOtherEvents()
    {
        ChangeAnna(static player =>
        {
            player.Role.PlayerResCount = 2;
            player.Role.DoubleSilverCount = 2;
            player.Role.ArenaTodayStatus = BattleState.SignedUp;
            player.Role.ArenaTomorrowStatus = BattleState.SignedUp;
            player.Role.ArenaTodayChallengeCount = 1;
            foreach (var gift in GameTables.Get("LoginReward").Rows.Where(static row => row["Type"] == "Month"))
                player.Role.TakenDailyGifts.Add(new() { Id = gift.Int("ID") });
        });
    }

    // ---------- acting as the player

    /// <summary>Presses one of the buttons of this name in a window. Returns false if none can be pressed.</summary>
    bool Press(string window, string name)
    {
        var parts = new List<Component>();
        SceneView.Find(window)?.ListBelow(parts, inactiveToo: false);
        foreach (var button in parts.OfType<CButton>().Where(button => button.Name == name && button.Interactable))
            try
            {
                Hand.Tap(button.Owner);
                Player.Wait(2.5);
                return true;
            }
            catch (InvalidOperationException)
            {
                // The button is scrolled out of view, so try the next one.
            }
        return false;
    }

    /// <summary>Taps these buttons one after the other.</summary>
    void TapAll(params ReadOnlySpan<string> buttons)
    {
        foreach (var button in buttons)
        {
            Player.Tap(button);
        }
        Player.Wait(1.5);
    }

    /// <summary>Taps the parent of a red point, or a button inside that parent.</summary>
    void TapMarked(string mark, string button = "")
    {
        var marked = SceneView.Find(mark)!.Transform.Parent!;
        Hand.Tap((marked.Find(button) ?? marked).Owner);
        Player.Wait(1.5);
    }

    void TakeAll(string window, string button)
    {
        const int maxPresses = 20;
        for (var i = 0; Press(window, button); i++)
            Assert.True(i < maxPresses, $"{button} of {window} can be pressed without end");
    }

    /// <summary>Opens a hero who has a red point, and activates a bond if the red point asks for that.</summary>
    void ImproveHero()
    {
        var parts = new List<Component>();
        SceneView.Find("HeroCardsPanel")!.ListBelow(parts, inactiveToo: false);
        var card = parts.First(static part => part.Name == "redpoint").Transform.Parent!.Owner;
        Hand.Tap(card.Transform.Find("HeroItem")![0].Owner);
        Player.Wait(2);
        if (SceneView.Find("SubBtns/Legend/redpoint") is not null)
        {
            TapAll("SubBtns/Legend");
            Press("NewHeroCardInfoPanel", "ActiveBondBtn");
        }
    }

    [Fact]
    public void Each_red_point_disappears_when_the_player_acts_on_it()
    {
        BeginNewRole();
        Player.Wait(3);
        var actions = ActionsOnMap();
        RemoveAll(actions);
        Picture("redpoints-none");

        BuildAndEmptyStores();
        Newcomer.EnterCity(Player);
        Player.Wait(3);
        Picture("redpoints-city");
        AddActionsInCity(actions);
        RemoveAll(actions);
        Picture("redpoints-city-none");
    }

    /// <summary>Returns what the player does about red points on the main screen.</summary>
    Dictionary<RedPointType, Action> ActionsOnMap() =>
        new()
        {
            [RED_TYPE_MAIL] = () =>
            {
                TapAll("MailButton");
                TakeAll("MailPanel", "BtnReceive");
            },
            [RED_TYPE_ERA] = () =>
            {
                TapAll("BtnWorldTrend");
                TakeAll("WorldTrendPanel", "getbtn");
            },
            [RED_TYPE_SENVENLOGIN] = () =>
            {
                TapAll("SenvenLoginButton");
                TakeAll("SevenDayTaskPanel", "Get");
            },
            [RED_TYPE_LOGIN_ACTIVITY] = () =>
            {
                API.UIService.Open<OperationActivityService>(
                    new OperationActivityService.Arguments(ActivityKind.DailyGifts)
                );
                Player.Wait(1.5);
                TakeAll("LoginActivityPart", "Get");
            },
            [RED_TYPE_VITALITYTASK] = () =>
            {
                TapAll("ActivityButton");
                TakeAll("Vitality", "Get");
            },
            [RED_TYPE_TROOPSREDPOINT] = () =>
            {
                API.UIService.Open<ArmyCntActivityService>();
                Player.Wait(1.5);
                TakeAll("ArmyCntActivityPanel", "Get");
            },
            [RED_TYPE_ACHIEVEMENT] = () =>
            {
                TapAll("Role/Head/imgHeadBg/HeadIcon", "Ways/Achievement");
                TakeAll("AchievementPanel", "Get");
            },
            [RED_TYPE_TASK] = () =>
            {
                TapAll("TaskButton");
                TakeAll("TaskPanel", "FinishNormalTaskButton");
            },
            [RED_TYPE_HERO] = () =>
            {
                TapAll("BagButton");
                ImproveHero();
            },
        };

    void BuildAndEmptyStores()
    {
        ChangeAnna(player =>
        {
            foreach (var stock in player.Role.Resources)
                stock.Amount = 0;
            var city = player.Own<City>().Single();
            city.Regions.Find(row => row.RegionId == 2)!.RegionState = RegionState.UNLOCKED;
            foreach (
                var (plot, building) in new (int, int)[]
                {
                    (CampPlot, (int)Camp),
                    (MillPlot, (int)BuildType.BUILD_TYPE_CROP_FAC),
                    (TaxOfficePlot, (int)BuildType.BUILD_TYPE_TAXATION),
                    (MarketPlot, (int)BuildType.BUILD_TYPE_TRADE),
                    (PubPlot, (int)BuildType.BUILD_TYPE_PUB),
                }
            )
                Server.Rules.BuildingRaised(
                    player,
                    city.Buildings.Find(row => row.ChunkId == plot)
                        ?? city.Buildings.Add(
                            new()
                            {
                                ChunkId = plot,
                                AreaId = plot == MillPlot ? 2 : 1,
                                BuildingType = (BuildType)building,
                                Level = 1,
                            }
                        )
                );
        });
    }

    void AddActionsInCity(Dictionary<RedPointType, Action> actions)
    {
        actions[RED_TYPE_INFREDIF] = () =>
        {
            OpenBuilding(CampPlot);
            Press("RecruitRedifPanel", "SureButton");
        };
        actions[RED_TYPE_FORCERES] = () =>
        {
            OpenBuilding(MillPlot);
            Press("ImpressResPanel", "SureButton");
        };
        actions[RED_TYPE_TAXTION] = () =>
        {
            OpenBuilding(TaxOfficePlot);
            Press("FreeTaxationPanel", "FreeButton");
        };
        actions[RED_TYPE_TRADE] = () => OpenBuilding(MarketPlot);
        actions[RED_TYPE_PUB] = () =>
        {
            OpenBuilding(PubPlot);
            TapMarked("RedPoint", "BtnRecuit");
            Press("MessagePanel", "Yes");
        };
    }

    /// <summary>Goes to the building on a plot, and taps the bubble above it.</summary>
    void OpenBuilding(int plot)
    {
        Ordovan.Logic.InnerCity.BuildingWindows.JumpToBuild(plot);
        Player.Wait(1.5);
        TapAll($"BuildHeadItem_{plot}/Ani_UI_1/T/HeadIconBg/Icon");
    }

    /// <summary>Does what the red points ask for, until none of them shows any more.</summary>
    void RemoveAll(Dictionary<RedPointType, Action> actions)
    {
        // Red points without an action here are left out, such as those for gifts and events.
        for (var i = 0; ShownPoints.Where(actions.ContainsKey).ToArray() is [var next, ..] remaining; i++)
        {
            Assert.True(i < 25, "These red points stay: " + string.Join(' ', remaining));
            actions[next]();
            Picture($"redpoints-{i:00}");
            Player.CloseAllWindows();
            Player.Wait(1.5);
        }
    }
}
