using Ordovan.GameLogic.Net;

/// <summary>Heroes learn at the camps, and from masters.</summary>
public sealed class TrainingJourney : ServerJourney
{
    const int FreeLessonsPerDay = 8;

    [Fact]
    public void Heroes_train_and_later_a_master_teaches_them()
    {
        BeginNewRole();
        ChangeWorld(() =>
        {
            Server.Build(Anna, BuildType.BUILD_TYPE_REDIF_INFANTRY, 3);
            Anna.Role.MainCityLevel = 5;
            Rewards.Give(Anna, [new(DropKind.Item, "MasterLesson", 1)]);
        });
        OpenTrainingTwice();
        TrainHero();
        WaitForMaster();
    }

    void OpenTrainingTwice()
    {
        // The window must stay open when the hero's page opens it a second time, after a conversation has opened it
        // first.
        const int lessons = 10002;
        API.GoToTools.OpenCDialogPanel(lessons);
        Player.Until("TrainGeneralPanel");
        NewHeroCardInfoPanelSvr.OpenLevelUp(Bram());
        Player.Tap("BtnPromway");
        Player.Wait(1);
        Assert.NotNull(SceneView.Find("TrainGeneralPanel"));
        Player.Wait(1);
    }

    void TrainHero()
    {
        Hand.Drag(
            Hand.Middle(Card("TrainGeneralPanel", Bram())),
            Hand.Middle(SceneView.Find("TrainGeneralPanel/UI/General/dragImage/Item")!),
            frames: 12
        );
        Picture("train");
        Player.Tap("TrainGeneralPanel/UI/Cost/BtnSingle");
        Player.Until(() => Bram().nLevel == 2, "The hero did not gain a level");
        Picture("train-level");
        // Free lessons for a hero far below the others don't count towards the daily limit. Even so, one tap must not
        // give more lessons than that limit.
        Player.Tap("TrainGeneralPanel/UI/Cost/BtnContinue");
        Player.Until(() => API.Role.HeroLvTrainCount > 0, "The training did not continue");
        Player.Tap("TrainGeneralPanel/UI/Cost/BtnContinue");
        Player.Until(
            () => API.Role.HeroLvTrainCount == FreeLessonsPerDay,
            "The training did not reach the last free lesson"
        );
        Picture("train-silver");
        Player.Tap("TrainGeneralPanel/UI/Close");
    }

    void WaitForMaster()
    {
        // No master comes in the first eras.
        API.UIService.Open<STrainGeneralPanelService>();
        Player.Wait(0.5);
        Assert.Null(SceneView.Find("STrainGeneralPanel"));
        const EraIndex kingdoms = EraIndex.ERA_INDEX_KINGDOM;
        Server.Loop.Ask(() => Server.Sessions[Anna].Reply(SC_SUB_Info.SC_SUB_MSG_QUERY_DATA, kingdoms, 0L, 20, 50, 1));
        Player.Until(
            static () => API.DataService.Running<WorldTrendDataService>()!.CurAgeId == kingdoms,
            "The era did not change"
        );
        API.UIService.Open<STrainGeneralPanelService>();
        Player.Until("STrainGeneralPanel");
        Picture("train-master");
        Assert.True(CanPress("STrainGeneralPanel/UI/Cost/BtnSingle"));
    }

    static General Bram() =>
        API.DataService.Running<GeneralInfoService>()!.GetGeneralAll().Single(static hero => hero.strID == "Hero3001");

    static SceneObject Card(string window, General hero)
    {
        var cards = PartsOf<FormationLoopScrollItem>(window + "/UI/GeneralScrollView/ViewPort/Content");
        return cards.Single(card => (card.GetData() as General)?.strUID == hero.strUID).Owner;
    }
}
