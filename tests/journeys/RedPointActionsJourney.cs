using Ordovan.GameLogic.RedPoint;
using static Ordovan.GameLogic.RedPoint.RedPointType;

/// <summary>Players do what red points ask for, until none of them is left.</summary>
public sealed class RedPointActionsJourney : ServerJourney
{
    const BuildType Camp = BuildType.BUILD_TYPE_REDIF_INFANTRY;

    // Numbers of plots in the city.
    const int CampPlot = 4;
    const int TaxOfficePlot = 5;
    const int PubPlot = 10;
    const int MarketPlot = 12;
    const int MillPlot = 19;

    static RedPointType[] ShownPoints => [.. Enum.GetValues<RedPointType>().Where(API.RedPoint.GetRedResult)];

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
        // The numbers of two regions of the city.
        const int mainRegion = 1;
        const int meadow = 2;
        Server.Loop.Ask(() =>
        {
            foreach (var stock in Anna.Role.Resources)
                stock.Amount = 0;
            var city = Anna.Own<City>().Single();
            city.Regions.Find(row => row.RegionId == meadow)!.RegionState = RegionState.UNLOCKED;
            foreach (
                var (plot, building) in new (int, BuildType)[]
                {
                    (CampPlot, Camp),
                    (MillPlot, BuildType.BUILD_TYPE_CROP_FAC),
                    (TaxOfficePlot, BuildType.BUILD_TYPE_TAXATION),
                    (MarketPlot, BuildType.BUILD_TYPE_TRADE),
                    (PubPlot, BuildType.BUILD_TYPE_PUB),
                }
            )
                Server.Rules.BuildingRaised(
                    Anna,
                    city.Buildings.Find(row => row.ChunkId == plot)
                        ?? city.Buildings.Add(
                            new()
                            {
                                ChunkId = plot,
                                AreaId = plot == MillPlot ? meadow : mainRegion,
                                BuildingType = building,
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

    // ---------- acting as the player

    /// <summary>Presses one of the buttons of this name in a window. Returns false if none can be pressed.</summary>
    bool Press(string window, string name)
    {
        var buttons = PartsOf<CButton>(window).Where(button => button.Name == name && button.Interactable);
        foreach (var button in buttons)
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
            Player.Tap(button);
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
        var parts = PartsOf<Component>("HeroCardsPanel");
        var card = parts.First(static part => part.Name == "redpoint").Transform.Parent!.Owner;
        Hand.Tap(card.Transform.Find("HeroItem")![0].Owner);
        Player.Wait(2);
        if (SceneView.Find("SubBtns/Legend/redpoint") is not null)
        {
            TapAll("SubBtns/Legend");
            Press("NewHeroCardInfoPanel", "ActiveBondBtn");
        }
    }

    /// <summary>Goes to the building on a plot, and taps the bubble above it.</summary>
    void OpenBuilding(int plot)
    {
        Ordovan.Logic.InnerCity.BuildingWindows.JumpToBuild(plot);
        Player.Wait(1.5);
        TapAll(Bubble(plot) + "/Icon");
    }
}
