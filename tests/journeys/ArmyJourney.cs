using Alliances = Server.Holdings.Alliances;
using Forts = Server.Holdings.Forts;
using ServerArmies = Server.Holdings.Armies;
using ServerHeroes = Server.Holdings.Heroes;

/// <summary>A player puts armies together in the army editor, for the main city, a branch city and a fort.</summary>
public sealed class ArmyJourney : ServerJourney
{
    const string Slots = "FormationPanel/UI/ShowPanel/FormationArmy/Layout/";
    const string LeaderSlot = "FormationPanel/UI/CreatPanel/General/dragImage/Item";
    const string CityChoice = "FormationPanel/UI/CreatPanel/CityDropdown";
    const string CreateArmy = "FormationPanel/UI/CreatPanel/GeneralInfo/CreatBtn";

    /// <summary>The path of the list of heroes without an army, at the bottom of the editor.</summary>
    const string Strip = "FormationPanel/UI/GeneralScrollView/ViewPort/Content/";

    static ArmyInfoService Armies => API.DataService.Running<ArmyInfoService>()!;
    static GeneralInfoService Heroes => API.DataService.Running<GeneralInfoService>()!;

    void Drag(string from, string to) => Player.Do($"drag {from} {to}");

    /// <summary>Returns a row of the list of armies on the left, counted from 1.</summary>
    static SceneObject ArmyRow(int number) =>
        SceneView.Find("FormationPanel/UI/ArmyList/Content")!.Transform[number - 1].Owner;

    /// <summary>Gives the player a branch city near the main city.</summary>
    void AddBranchCity(Server.World.Player player)
    {
        var home = player.Role.Cities[0];
        Cities.TurnIntoBranch(
            Server,
            player,
            player.Role.ExtraCities.Add(
                new()
                {
                    X = home.X + 30,
                    Y = home.Y,
                    CityUid = Server.World.NextUid('C'),
                    Name = "Northwatch",
                    Level = 1,
                }
            )
        );
    }

    /// <summary>Returns the heroes of an army, each with their position before the card's id.</summary>
    static string[] HeroesIn(string army) =>
        [
            .. Heroes
                .GetGeneralByArmyUID(army)
                .OrderBy(static hero => hero.nArmyIndex)
                .Select(static hero => $"{hero.nArmyIndex} {hero.strID}"),
        ];

    [Fact]
    public void An_army_can_be_created_in_either_of_two_cities()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        Server.Loop.Ask(() =>
        {
            AddBranchCity(Anna);
            Anna.Role.CreateArmyMaxCounts = 3;
            return ServerHeroes.Recruit(Anna, "Hero4001");
        });
        Player.Wait(2);
        var branch = API.DataService.Running<CityInfoService>()!.CityList.First(static city => !city.nMainCity).strUID;
        ChooseTheOtherCity(branch);
        DismissTheChosenHero();
        FindNoLockBeforeTheLastArmy();
        FollowTheArmyToAnotherCity(branch);
        NoticeThatHeroesHaveLeft(branch);
    }

    /// <summary>
    /// Chooses the main city in the editor of the branch city. The hero who was chosen to lead the army must stay.
    /// </summary>
    void ChooseTheOtherCity(string branch)
    {
        API.UIService.Open<FormationService>(
            new ArmyToEdit(branch, Armies.ArmyList.Values.First(army => army.strCityUID == branch).strUID)
        );
        Player.Until(CityChoice);
        Drag(Strip + "0", LeaderSlot);
        Player.Tap(CityChoice);
        Picture("army-cities");
        var cities = PartsOf<CityArmyInfoCell>(CityChoice + "/CityList/LoopVerticalScrollRect/Content");
        Hand.Tap(
            cities
                .Single(static city => city.GetData() is CityArmyInfo { IsMainCity: true })
                .GetChild("Item Background")!
        );
        Player.Wait(1);
        Assert.Equal(API.Text.GetUIString("UIRedeploy4"), TextOf(CityChoice + "/Label"));
        // The hero who was chosen before is still chosen to lead the army.
        Player.Until(CreateArmy);
        Drag(LeaderSlot, "FormationPanel/UI/GeneralScrollView/ViewPort");
    }

    void DismissTheChosenHero()
    {
        // A chosen hero who is dismissed before the army exists must disappear.
        Player.Wait(0.5);
        Drag(Strip + "0", LeaderSlot);
        Player.Until(CreateArmy);
        Server.Loop.Ask(() =>
        {
            ServerHeroes.Dismiss(Anna, Anna.Own<Hero>().Single(static hero => hero.Config == "Hero4001"));
        });
        Player.Until(static () => SceneView.Find(CreateArmy) == null, "The dismissed hero is still chosen");
    }

    void FindNoLockBeforeTheLastArmy()
    {
        // The army in the third slot must not be locked, although the second slot is empty and the player can only lead
        // two armies.
        API.UIService.Back();
        Server.Loop.Ask(() =>
        {
            Anna.Role.CreateArmyMaxCounts = 2;
            var behind = ServerArmies
                .Of(Anna, Anna.City(Anna.Role.MainCityUID)!)
                .OrderBy(static army => army.ContainerPos)
                .ElementAt(2);
            ServerArmies.Join(Anna, behind, ServerHeroes.Recruit(Anna, "Hero5001")!, ArmyRules.Leader);
        });
        Player.Wait(2);
        API.UIService.Open<FormationService>(new ArmyToEdit(API.Role.MainCityUID, ""));
        Player.Until("FormationPanel");
        Picture("army-gap");
        Assert.Equal(
            [true, false],
            [.. new[] { 2, 3 }.Select(static number => ArmyRow(number).Transform.Find("lock")!.Owner.Active)]
        );
    }

    void FollowTheArmyToAnotherCity(string branch)
    {
        // The editor must follow an army that moves to another city.
        static string Title() => SceneView.Find("FormationPanel/UI/txtTitle")?.Get<CText>()!.text ?? "";
        Server.Loop.Ask(() => ServerArmies.Move(Anna, ServerArmies.Led(Anna).First(), Anna.City(branch)!));
        Player.Until(static () => Title().Contains("Northwatch"), "The editor still shows the army's old home");
        Picture("army-moved");
    }

    void NoticeThatHeroesHaveLeft(string branch)
    {
        // The server doesn't report changes that were made while the connection was broken. After the reconnect, the
        // editor must notice by itself that a hero has left.
        const int lastPlace = 5;
        static bool HasLeft() =>
            SceneView.Find($"{Slots}{lastPlace}/heroParent") is not { } place
            || !SceneView.Tree(place).Contains("Level");
        Assert.False(HasLeft());
        Player.Cut(() =>
            Server.Loop.Ask(() =>
                ServerArmies
                    .Leave(Anna, ServerArmies.Of(Anna, Anna.City(branch)!).Single(ServerArmies.IsLed), lastPlace)
                    .Count
            )
        );
        Player.Until(HasLeft, "The hero who left the army still shows");
        // The editor must also notice that the army was disbanded, although the player gave no order for that.
        Server.Loop.Ask(() =>
            ServerArmies
                .Leave(Anna, ServerArmies.Of(Anna, Anna.City(branch)!).Single(ServerArmies.IsLed), ArmyRules.Leader)
                .Count
        );
        Player.Until("FormationPanel/UI/CreatPanel/btnReadFormation");
    }

    [Fact]
    public void Armies_are_put_together_by_dragging_heroes()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            Anna.Role.Level = 6;
            Server.Rules.UpdateYieldsAndLimits(Anna);
            return ServerHeroes.Recruit(Anna, "Hero5001");
        });
        Player.Until("PlayerLvlUpPanel");
        Player.CloseAllWindows();
        Player.Wait(1);
        RearrangeTheFirstArmy();
        RaiseASecondArmy();
        ChangeTheFormation();
        TrainSoldiers();
        FillTheArmy();
        SaveAndRestoreTheArmy();
    }

    void RearrangeTheFirstArmy()
    {
        var army = Armies.GetArmies()[0].strUID;
        Player.Tap("MainPanel/RightBottomPart/LayoutGroup/ArmyButton");
        Player.Until("ArmyPanel");
        Picture("army-list");
        Player.Tap("ArmyRowCell/Open");
        Player.Until("FormationPanel");
        Picture("army-stands");
        Player.Tap("FormationPanel/UI/ShowPanel/btnGoto");
        Picture("army-choose");
        // A click on a hero in the strip opens the hero's page.
        Hand.Tap(SceneView.Find(Strip + "0/FormationLoopScrollItem/HeroItem")!.Transform[0].Owner);
        Player.Until("NewHeroCardInfoPanel");
        API.UIService.Close<NewHeroCardInfoPanelSvr>();
        Player.Wait(1);
        Drag(Strip + "0", Slots + "4/BG");
        Player.Until(() => HeroesIn(army).Contains("4 Hero5001"), "The hero did not join");
        // The strip opens by itself when the player drags a hero of the army.
        Player.Tap("FormationPanel/UI/GeneralScrollView/btnHide");
        Drag(Slots + "5/heroParent", Slots + "2/BG");
        Player.Until(
            () => HeroesIn(army) is ["1 Hero3001", "2 Hero3002", "3 Hero4003", "4 Hero5001"],
            "The hero did not change his place"
        );
        Drag(Slots + "4/heroParent", "FormationPanel/UI/GeneralScrollView/ViewPort");
        Player.Until(() => HeroesIn(army).Length == 3, "The hero did not go home");
        Picture("army-changed");
    }

    void RaiseASecondArmy()
    {
        Hand.Tap(ArmyRow(2));
        Picture("army-new");
        Drag(Strip + "0", LeaderSlot);
        Picture("army-leader");
        Player.Tap(CreateArmy);
        Player.Until(() => Armies.ArmyCount == 2, "The army was not created");
        Picture("army-raised");
    }

    void ChangeTheFormation()
    {
        // The army's leader knows a second formation.
        static string Formation() => TextOf("FormationPanel/UI/ShowPanel/FormationInfo/FormationInfo/title");
        var oldFormation = Formation();
        var known = Server.Loop.Ask(() => ServerArmies.Led(Anna).Last().Formation);
        Player.Tap("FormationPanel/UI/ShowPanel/FormationInfo/Next");
        Player.Until(() => Formation() != oldFormation, "The formation did not change");
        Picture("army-formation");
        // The formation can also be changed on the leader's own page, which this does on the server.
        Server.Loop.Ask(() =>
        {
            ServerArmies.Lead(Anna, ServerArmies.Led(Anna).Last(), known);
        });
        Player.Until(() => Formation() == oldFormation, "The editor still shows the old formation");
    }

    void TrainSoldiers()
    {
        const BuildType camp = BuildType.BUILD_TYPE_REDIF_INFANTRY;
        const int campPlot = 4;
        // No soldiers can be recruited before a camp has trained them.
        Server.Loop.Ask(() => Server.Build(Anna, camp));
        API.UIService.Open<RecruitRedifPanelService>(
            new RecruitRedifPanelService.Arguments(new((int)camp, campPlot), API.Role.MainCityUID)
        );
        Player.Until("RecruitRedifPanel");
        Picture("army-train");
        // A player who can't pay is told why.
        var crop = Server.Loop.Ask(() => Purse.TakeAway(Anna, Purse.Crop, Purse.Resource(Anna, Purse.Crop)));
        Player.Tap("RecruitRedifPanel/FF/SureButton");
        Player.Until(
            static () => Shows("SystemTipsPanel/Lines", "Not enough crop"),
            "No message says that crop is missing"
        );
        Server.Loop.Ask(() => Purse.GiveBeyondLimit(Anna, Purse.Crop, crop));
        Player.Tap("RecruitRedifPanel/FF/SureButton");
        Picture("army-training");
        Player.Tap("RecruitRedifPanel/FF/Close");
        API.UIService.Open<SoliderSourcePanelService>();
        Player.Until("SoliderSourceCellItem");
        Picture("army-sources");
        Player.Tap("SoliderSourcePanel/UIFrame/CloseBtn");
        Player.SkipTime(TimeSpan.FromMinutes(10));
    }

    void FillTheArmy()
    {
        Player.Tap("FormationPanel/UI/ShowPanel/Conscription");
        Player.Until("RecruitPanel/UI/Items/Item1");
        Picture("army-fill");
        Player.Tap("RecruitPanel/UI/btnSureRecruit");
        Player.UntilGone("RecruitPanel");
        Picture("army-ready");
    }

    void SaveAndRestoreTheArmy()
    {
        // The army's composition can be saved for later.
        Player.Tap("FormationPanel/UI/ShowPanel/FormationInfo/btnFormationChange");
        Player.Wait(0.5);
        Player.Type("For the north");
        Picture("army-save");
        Player.Tap("FormationPanel/UI/SaveFormation/Box/BtnSure");
        Player.Until(
            static () => Shows("SystemTipsPanel/Lines", "Formation saved: For the north"),
            "The player was not told that the formation was saved"
        );
        Player.Tap("FormationPanel/UI/ShowPanel/BtnDissolve");
        Player.Until("UISelPanel");
        Player.Wait(3);
        Picture("army-dissolve");
        var thisArmy = Hand.Middle(SceneView.Find("UISelPanel/Scroll/Content")!.Transform[1].Owner);
        Hand.Tap(thisArmy);
        Player.Until(() => Armies.ArmyCount == 1, "The army was not disbanded");
        Player.Tap("FormationPanel/UI/CreatPanel/btnReadFormation");
        Player.Until("SaveArmyPanel/UI/LoopVerticalScrollRect/Content/ArmyItemCell");
        Picture("army-saved");
        Player.Tap("SaveArmyPanel/UI/LoopVerticalScrollRect/Content/ArmyItemCell/Open");
        Player.Until(() => Armies.ArmyCount == 2, "The saved formation was not restored");
        Player.Until("FormationPanel/UI/ShowPanel/BtnDissolve");
    }

    [Fact]
    public void Armies_in_a_fort_can_be_disbanded_but_get_no_more_heroes()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        Server.Loop.Ask(() =>
        {
            var now = Server.Clock.Now;
            var owls = Alliances.Found(Anna, "Owls", "OWL", now);
            var army = ServerArmies.Led(Anna).Single();
            var fort = Server.AddFort(owls, army.ReturnX + 6, army.ReturnZ, name: "Northwatch");
            AddBranchCity(Anna);
            // Create more armies than a city has places for.
            string[] leaders = ["Hero3005", "Hero3006", "Hero3011", "Hero4001", "Hero5001"];
            foreach (
                var (place, leader) in Anna.Own<Army>()
                    .Where(static army => !ServerArmies.IsLed(army))
                    .ToList()
                    .Zip(leaders)
            )
                ServerArmies.Join(Anna, place, ServerHeroes.Recruit(Anna, leader)!, ArmyRules.Leader);
            foreach (var each in ServerArmies.Led(Anna).ToList())
                Forts.MoveIn(Anna, each, fort);
        });
        Player.Tap("MainPanel/RightBottomPart/LayoutGroup/ArmyButton");
        Player.Until("ArmyRowCell/Open");
        Hand.Tap(SceneView.Find("ArmyPanel/LoopVerticalScrollRect/Content")!.Transform[0].Find("Open")!.Owner);
        Player.Until("FormationPanel/UI/ShowPanel/BtnDissolve");
        Assert.Null(SceneView.Find("FormationPanel/UI/ShowPanel/btnGoto"));
        Hand.Tap(ArmyRow(6));
        Picture("army-fort");
        // After an army is disbanded, the editor shows the one next to it in the list.
        for (var left = 5; left >= 0; left--)
        {
            Assert.Equal(API.Text.GetUIString("Army_Number", left + 1), TextOf("FormationPanel/UI/txtArmyName"));
            Player.Tap("FormationPanel/UI/ShowPanel/BtnDissolve");
            Player.AnswerMessage("Yes");
            Player.Until(() => Armies.ArmyCount == left, "The army was not disbanded");
        }
        Assert.Null(SceneView.Find("FormationPanel"));
        Picture("army-none");
    }
}
