using Ordovan.Lanuch.Serializer;
using Ordovan.Logic.InnerCity;
using static Ordovan.Launch.Language;

/// <summary>Tests of the tutorial, with a new player who only does what it shows.</summary>
public sealed class GuideJourney : ServerJourney
{
    // The ids of main tasks with which the tutorial helps.
    const int Castle = 1003;
    const int Camp = 1004;
    const int Soldiers = 1005;
    const int FreeRound = 1007;
    const int HeroLevel = 1008;
    const int FullArmy = 1011;
    const int FirstField = 1021;

    const int PubPlot = 10;

    /// <summary>
    /// The largest number of touches for one task. No task needs as many, even with a disturbance at each of its steps.
    /// </summary>
    const int MostTouches = 50;

    static GuideDataService Guide => API.DataService.Running<GuideDataService>()!;
    static TaskDataService Tasks => API.DataService.Running<TaskDataService>()!;
    static int MainTask => Tasks.GetTasks(TaskKind.Main).FirstOrDefault()?.TaskID ?? 0;

    static (int Guide, int Step) CurrentStep => (Guide.mGuideID, Guide.mGuideStep);

    /// <summary>Does what the tutorial shows, and nothing else, until the condition is met.</summary>
    /// <param name="before">Called before each touch. Returns true if it changed what the tutorial shows.</param>
    void FollowTutorial(Func<bool> done, Func<bool> before)
    {
        for (var touches = 0; touches < MostTouches; touches++)
        {
            Player.Until(
                () => done() || Tutor.Talks || Tutor.Fights || Tutor.Pointer is not null,
                $"The tutorial shows nothing after {CurrentStep}"
            );
            if (done())
                return;
            Player.Wait(0.5);
            if (before())
                continue;
            var at = CurrentStep;
            var talks = Tutor.Talks || Tutor.Fights;
            Tutor.Touch(Player);
            if (!talks)
                Player.Until(() => CurrentStep != at, $"What the tutorial shows can't be touched, at {at}");
        }
        Assert.Fail($"The tutorial goes in circles, at {CurrentStep}");
    }

    void CloseWindows()
    {
        for (var most = 10; most > 0 && API.UIService.Back(); most--)
            Player.Wait(0.2);
    }

    /// <summary>Gives the player this main task, and what they need for it from earlier tasks.</summary>
    void BeginTask(int task)
    {
        if (task == FreeRound)
        {
            BuildingWindows.Send(BuildOperteType.Build, (int)BuildType.BUILD_TYPE_PUB, PubPlot, API.Role.MainCityUID);
            Player.Wait(0.5);
            Player.SkipTime(TimeSpan.FromSeconds(10));
        }
        Server.Loop.Ask(() =>
        {
            if (task == HeroLevel)
                Rewards.Give(Anna, [new(DropKind.Item, "Exp1001", 10)]);
            var tasks = Anna.Role.Tasks;
            foreach (var row in tasks.Where(static row => row.Type == TaskKind.Main).ToList())
                tasks.Remove(row);
            tasks.Add(
                new()
                {
                    TaskId = task,
                    Type = TaskKind.Main,
                    State = TaskStatusTypes.TASK_STATUS_DOING,
                    CurrentValues = "0",
                    TotalValues = GameTables.Get<TaskMainConfig>().Find(task)!["TotalCount"],
                }
            );
        });
    }

    public enum Trouble
    {
        None,
        Cut,
        Closing,
        Restart,
    }

    /// <summary>
    /// The tutorial leads from the first dialog to the march to the first field. With a disturbance at each step, a few
    /// tasks are enough to show that the tutorial continues.
    /// </summary>
    [
        Theory,
        InlineData(Trouble.None),
        InlineData(Trouble.Cut),
        InlineData(Trouble.Closing),
        InlineData(Trouble.Restart)
    ]
    public void The_tutorial_leads_a_new_player_to_the_first_march(Trouble trouble)
    {
        var troubled = new HashSet<(int, int)>();
        Newcomer.Arrive(Player, guided: true);
        FollowTutorial(static () => MainTask is not 0 and not Castle, Disturb);
        foreach (
            var task in trouble == Trouble.None
                ? new int[] { Camp, Soldiers, FreeRound, HeroLevel, FullArmy, FirstField }
                : [FreeRound, FullArmy, FirstField]
        )
        {
            BeginTask(task);
            Player.Until(() => Guide.HasGuide(), $"The tutorial does not help with task {task}");
            FollowTutorial(() => !Guide.HasGuide(), Disturb);
            CloseWindows();
            Player.Until(
                () => API.Role.GuideID != 0 || SceneView.Find("GuidePanel") is null,
                "The tutorial's overlay did not close"
            );
        }
        Player.Until(
            () => Server.Loop.Ask(() => Anna.Own<Army>().Any(static army => !Armies.IsIdle(army))),
            "No army set out"
        );
        Picture("guide-end");
        // The tutorial must put heroes where the army's formation wants their soldiers: foot in front, archers behind.
        Assert.Equal(
            "1 Infantry, 2 Infantry, 3 Cavalry, 5 Archers",
            Server.Loop.Ask(() =>
                string.Join(
                    ", ",
                    Anna.Own<Hero>()
                        .OrderBy(static hero => hero.ArmyPos)
                        .Select(static hero => $"{hero.ArmyPos} {hero.SoldierType}")
                )
            )
        );
        Assert.Equal("Anna", SceneView.Find("Lord")?.Get<AtlasText>()?.Text);

        bool Disturb()
        {
            if (trouble == Trouble.None)
                Picture($"guide-{CurrentStep.Guide:00}-{CurrentStep.Step}");
            if (trouble == Trouble.None || !troubled.Add(CurrentStep))
                return false;
            if (trouble == Trouble.Cut)
                Player.Cut();
            else if (trouble == Trouble.Closing)
                CloseWindows();
            else
                Newcomer.Arrive(Player, guided: true);
            Player.Wait(1);
            return true;
        }
    }

    /// <summary>In right-to-left languages, the speaker is on the other side of the window.</summary>
    [Theory, InlineData(LanguageType.English), InlineData(LanguageType.Persian)]
    public void The_speaker_of_the_opening_scene_does_not_cover_the_armies(LanguageType language)
    {
        Newcomer.Login(Player);
        LanguageVersion = language;
        Newcomer.FoundCity(Player, guided: true);
        Player.Until(
            static () => Tutor.Talks && !WorldMapManager.Instance.TileMap!.IsMoving(),
            "The opening scene did not begin"
        );
        Picture($"guide-opening-{language}");
        var speaker = SceneView.Find("DialoguePanel/FF/Main/PersonArea/RawImage")!.Get<CRawImage>()!;
        var coveredArea = SceneSign.AreaOf(speaker.Box, speaker.Canvas!.Camera);
        foreach (var army in new[] { "GuideArmy_1-0/follow", "GuideArmy_2-0/follow" })
        {
            var place = API.Camera.CurSceneCamera!.ToScreen(SceneView.Find(army)!.Transform.Position);
            Assert.InRange(place.X, 0, Screen.Width);
            Assert.False(place.X > coveredArea.X && place.X < coveredArea.X + coveredArea.Width, $"{army} is covered");
        }
    }

    /// <summary>
    /// The notice about a new letter flies to a button that the opening story hides, so it must not show.
    /// </summary>
    [Fact]
    public void No_letter_animation_is_shown_during_the_opening_story()
    {
        BeginNewRole();
        Player.Wait(2);
        API.CommonUI.ShowGotMail(1);
        Player.Until("GotMailPanel");
        Guide.ShowGuide(1, bInitGuide: true);
        Player.Until(static () => Tutor.Talks, "The story did not begin");
        Assert.Null(SceneView.Find("GotMailPanel"));
    }

    /// <summary>The fight against raiders comes only once, so a reconnect must not start it again.</summary>
    [Fact]
    public void The_tutorial_continues_after_a_reconnect_during_the_first_fight()
    {
        Newcomer.Arrive(Player, guided: true);
        FollowTutorial(static () => Tutor.Fights, static () => Tutor.Fights);
        Player.Cut();
        Player.Wait(1);
        while (Tutor.Fights)
            Tutor.Touch(Player);
        Player.Until(
            static () => In(SceneType.MainScene) && (Tutor.Talks || Tutor.Pointer is not null),
            "The tutorial did not continue"
        );
        Assert.True(CurrentStep.Guide > 1, $"The story began again, at {CurrentStep}");
    }

    /// <summary>Without a camp, no soldiers can be recruited. After a few tries, the tutorial must give up.</summary>
    [Fact]
    public void The_tutorial_gives_up_a_step_that_cannot_be_done()
    {
        const string Events = "MainPanel/RightMidPart";
        Newcomer.Arrive(Player, guided: true);
        Player.Tap("DialoguePanel/FF/btn");
        Player.Until(
            static () => CurrentStep.Guide > 1 && Tutor.Talks,
            "The tutorial stops after the player has skipped the raiders"
        );
        Assert.Null(SceneView.Find(Events));
        BeginTask(Soldiers);
        // A dialog comes before the lesson.
        Player.Until(
            () =>
            {
                if (Tutor.Talks)
                    Tutor.Touch(Player);
                return Tutor.Pointer is not null;
            },
            "The lesson did not begin"
        );
        API.CommonUI.ShowMsgBox("The server closes.", MessageBoxType.OK);
        Player.AnswerMessage("Close");
        Player.Until(
            static () => SceneView.Find("MessagePanel") == null && Tutor.Pointer is not null,
            "The lesson did not continue"
        );
        for (var tries = 0; tries < MostTouches && Guide.HasGuide(); tries++)
        {
            Tutor.Touch(Player);
            Player.Wait(1);
            CloseWindows();
            Player.Wait(1);
        }
        Assert.False(Guide.HasGuide());
        Assert.Null(SceneView.Find("GuidePanel"));
        Player.Until(Events);
        Player.Tap("MainPanel/RightBottomPart/LayoutGroup/MailButton");
        Player.Until("MailPanel");
    }

    [Fact]
    public void The_tutorial_skips_a_menu_that_is_already_open()
    {
        const int recruitingLesson = 15;
        const int stepAfterMenu = 3;
        const int campPlot = 4;
        BeginNewRole();
        Server.Loop.Ask(() => Server.Build(Anna, BuildType.BUILD_TYPE_REDIF_INFANTRY));
        Newcomer.EnterCity(Player);
        BuildingWindows.JumpToBuild(campPlot);
        RtsCameraControl.Tap(MainCitySceneService.Shown?.buildingHelper.FindClickable(campPlot));
        Player.Until("BuildFunctionPanel");
        Guide.ShowGuide(recruitingLesson, bInitGuide: false);
        Assert.Equal((recruitingLesson, stepAfterMenu), CurrentStep);
    }

    /// <summary>The tutorial points to the button, but many players send a message with Enter.</summary>
    [Fact]
    public void The_tutorial_continues_when_the_first_message_is_sent_with_enter()
    {
        const int chatLesson = 19;
        BeginNewRole();
        Guide.ShowGuide(chatLesson, bInitGuide: false);
        FollowTutorial(static () => SceneView.Find("ChatPanel/Right/Input/SendBtn") is not null, static () => false);
        Player.Until(static () => Tutor.Pointer is not null, "The tutorial does not point to the button");
        Player.Type("Good day");
        Player.Do("key enter");
        Player.Until(static () => Guide.mGuideID == 0, "The tutorial ignored the message");
    }

    /// <summary>The tutorial can also point to people and to places on the map, though no lesson does so yet.</summary>
    [Fact]
    public void The_tutorial_can_point_to_people_and_to_places_on_the_map()
    {
        const int anyLesson = 19; // an id of the tutorial's table, whose row this test replaces
        const int sergeant = 30023; // the id of a person in the city
        BeginNewRole();
        Show(new GuidestepInfo { GuideType = (int)GuideDataService.GuideType.WorldMap, Pos = new(60, -20) });
        Player.Until("RedeployPanel");
        CloseWindows();
        Newcomer.EnterCity(Player);
        Show(
            new GuidestepInfo
            {
                GuideType = (int)GuideDataService.GuideType.NPC,
                GuideValue = sergeant + ",0",
                Size = new(90, 130),
            }
        );

        void Show(GuidestepInfo step)
        {
            step.Index = 1;
            step.Mask = true;
            step.GuideDirection = 4;
            step.Desc = "Guide_Chat";
            var table = (GuideSerializer)
                typeof(GuideDataService)
                    .GetField(
                        "mGuideSer",
                        System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic
                    )!
                    .GetValue(Guide)!;
            table.GetGuideInfoById(anyLesson)!.Arrays = [step];
            Guide.ShowGuide(anyLesson, bInitGuide: false);
            Player.Until(() => Tutor.Pointer is not null, "The tutorial does not point to anything");
            Picture($"guide-spot-{step.GuideType}");
            Tutor.Touch(Player);
            Player.Until(() => Guide.mGuideID == 0, "The tutorial ignored the touch");
        }
    }
}
