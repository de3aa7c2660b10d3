/*
 * Plays two games of one player in a row, on the same user folder and keyring. In the first,
 * HireGuest sets id, through which the later steps find the hero, so it must run before them. Give
 * then hands out materials that the following steps spend as they tap through the hero's windows.
 * At the end, DescribeHero puts the hero's state into one text, and the second game must arrive at
 * the same text.
 */
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Xml.Serializer;
using static Common.DropKind;

/// <summary>
/// One hero's life, from the first talk in the pub to the first errand for the city. The test gives the player whatever
/// would take days to earn.
/// </summary>
public sealed class HeroLifeJourney : LongJourney
{
    const string Page = "NewHeroCardInfoPanel/FF/";
    const string Info = Page + "RightHeroInfo/Info/";
    const string Growth = Page + "RightHeroInfo/NewHeroUpPanel/";
    const string HeroButtons = Page + "Controls1/Choice/SubBtns/";
    const string Officers = "AssistInteractPanel/UIFrame/";

    string id = "";

    /// <summary>
    /// Looks the hero up on each use, in the services of the game that runs now. So it still works
    /// after the restart, once the client has received the hero again.
    /// </summary>
    General Hero => API.DataService.Running<GeneralInfoService>()!.GetGeneralByID(id)!;

    [Fact]
    public void A_recruited_hero_levels_up_and_holds_a_post_after_a_restart()
    {
        string before;
        using (var first = Start())
        {
            var player = first.Player;
            Newcomer.Arrive(player);
            Newcomer.EnterCity(player);
            HireGuest(player);
            // The last entries depend on the hero, so this must come after HireGuest. They are
            // what the next soldier level consumes: if nSoldierLvType is 1, the hero gets the
            // items of level 2, in just the needed amounts.
            Give(
                player,
                [
                    new(Item, "Exp1003", 9),
                    new(Item, "Exp1002", 9),
                    new(Item, "Exp1001", 9),
                    new(Item, "GradeBreakthrough1", 2),
                    new(Item, Heroes.StarCard(id)!, 1),
                    new(Item, "EquipBlade1", 1),
                    new(Money, "Copper", 50_000),
                    .. Soldiers
                        .LevelOf(Hero.nSoldierLvType + 1)
                        .ConsumeItems.Select(static manual => new Drop(Item, manual.Name, (int)manual.Value)),
                ]
            );
            API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Hero));
            player.Until(Info + "MainInfo/Level/ExpBtn");
            RaiseLevelAndCap(player);
            AddStar(player);
            TrainSoldiers(player);
            LearnTalent(player);
            GiveWeapon(player);
            WorkForTheCity(player);
            Picture("life-evening");
            before = DescribeHero();
            // The text has a space before each value, so this finds a value of zero, as in "stars
            // 0", but not the zero in "level 20". Without it, two games in which nothing was
            // gained could agree.
            Assert.DoesNotContain(" 0", before);
        }
        using var next = Start();
        Newcomer.Arrive(next.Player);
        // The hero and the equipment come from two services, so both must have arrived before
        // DescribeHero reads them. The second part may use Hero, because it is only checked when
        // the first part holds.
        next.Player.Until(
            () =>
                API.DataService.Running<GeneralInfoService>()?.GetGeneralByID(id) is not null
                && API.DataService.Running<HeroEquipDataService>()?.GetEquipRecord(Hero.objIndex)?.Data.Count > 0,
            "The hero is missing after the restart"
        );
        Assert.Equal(before, DescribeHero());
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Hero));
        next.Player.Until(Info + "KBG/Equip");
        Picture("life-morning");
    }

    /// <summary>Returns what the client knows about the hero as one text, to compare it after a restart.</summary>
    string DescribeHero()
    {
        var talents = API.DataService.Running<HeroTalentDataService>()!;
        var wears = API.DataService.Running<HeroEquipDataService>()!;
        var bag = API.DataService.Running<MaterialInfoService>()!;
        // Single demands that the hero wears exactly one thing, so this needs GiveWeapon first.
        // The bag counts pieces, not cards: two cards with 9 and 2 pieces make 11.
        return $"level {Hero.nLevel} of {Hero.BreachLevel}, stars {Hero.nStage}, soldiers {Hero.nSoldierLvType}, attack {Hero.Attack}, "
            + $"talents {talents.GetTalentData(Hero.objIndex)!.Sum(static node => node.nodeLv)}, "
            + $"wears {wears.GetEquipRecord(Hero.objIndex)!.Data.Single().EquipID}, post {Hero.CurOfficer}, "
            + $"things in the bag {bag.GetMaterialCardsByFilterType(DItemFilterRelationSer.AllItems).Sum(static card => card.nAmount)}";
    }

    /// <summary>
    /// Puts the things straight into the world on the server's own loop, then gives the client a
    /// second to hear of them. Single throws unless the world has exactly one player.
    /// </summary>
    static void Give(Driver player, params List<Drop> things)
    {
        player.Server!.Loop.Ask(() => Rewards.Give(player.Server.World.Players.Single(), things));
        player.Wait(1);
    }

    /// <summary>Builds a pub, and hires the middle one of its first guests.</summary>
    void HireGuest(Driver player)
    {
        player.Server!.Loop.Ask(() =>
        {
            var lord = player.Server.World.Players.Single();
            player.Server.Build(lord, BuildType.BUILD_TYPE_PUB);
        });
        player.Wait(1);
        API.UIService.Open<PubRecruitPanelService>();
        player.Tap("PubRecruitPanel/CardPacks/Pack01/BtnRecuit");
        player.Until("PubRecruitPanel/CardsPool/Card2/Component/Bg");
        player.Wait(2.5);
        // The guest in position 2 must be the one on Card2, which is tapped next. If the two
        // differed, id would name a hero whom the player has not hired.
        id = player.Server.Loop.Ask(() =>
            player.Server.World.Players.Single().Role.PubGuests.Find(row => row.PoolPosition == 2)!.HeroConfigId
        );
        player.Tap("PubRecruitPanel/CardsPool/Card2/Component/Bg");
        player.Until("PubInterActPanel");
        Tap<InterActCell>("PubInterActPanel/Actions/Scroll", "BtnAction");
        player.CloseHeroCard();
        player.Wait(1);
        player.CloseAllWindows();
    }

    /// <summary>Raises the hero to the level cap, and then the cap itself.</summary>
    void RaiseLevelAndCap(Driver player)
    {
        player.Tap(Info + "MainInfo/Level/ExpBtn");
        player.Until(Growth + "LevelUp/BtnUp");
        var cap = Hero.BreachLevel;
        // The condition also does the work: each check taps the button if it can be pressed, and
        // taps nothing while it is grey or missing. The wait ends when the button that raises the
        // cap appears.
        player.Until(
            () =>
            {
                if (SceneView.Find(Growth + "LevelUp/BtnUp")?.Get<CButton>() is { Interactable: true })
                    player.Tap(Growth + "LevelUp/BtnUp");
                return SceneView.Find(Growth + "LevelBreach/BtnBreach") is not null;
            },
            "The hero did not reach the level cap"
        );
        player.Tap(Growth + "LevelBreach/BtnBreach");
        player.Until(() => Hero.BreachLevel > cap, "The level cap was not raised");
        player.Tap(Growth + "btnClose");
        player.Wait(0.5);
    }

    /// <summary>Gives the hero another star.</summary>
    void AddStar(Driver player)
    {
        player.Tap(HeroButtons + "Advanced");
        player.Tap("HeroCardAdvancePanel/UI/BtnSure");
        player.CloseHeroCard();
        player.Tap("HeroCardAdvancePanel/UI/BtnBack");
        player.Wait(0.5);
        Assert.Equal(1, Hero.nStage);
    }

    /// <summary>Raises the level of the soldiers whom the hero leads.</summary>
    void TrainSoldiers(Driver player)
    {
        var soldiers = Hero.nSoldierLvType;
        player.Tap(Info + "Soldier/Left/btnSoldierFun");
        player.Tap("HeroSoldierUpgradePanel/UI/btnUnLock");
        // Give handed out the items for one level, so exactly one more is expected.
        player.Until(() => Hero.nSoldierLvType == soldiers + 1, "The soldiers did not gain a level");
        player.Tap("HeroSoldierUpgradePanel/UI/BtnClose");
        player.Wait(0.5);
    }

    /// <summary>Spends a talent point.</summary>
    void LearnTalent(Driver player)
    {
        var points = Hero.TalentPoint;
        player.Tap(HeroButtons + "Talents");
        player.Tap("HeroTalentTreePanel/UI/Detail/btnUpgrade");
        player.Until(() => Hero.TalentPoint < points, "No talent was learned");
        API.UIService.Back();
        player.Wait(0.5);
    }

    /// <summary>Gives the hero a weapon.</summary>
    void GiveWeapon(Driver player)
    {
        // The slot shows one node while it is empty and another when it is filled. So this needs a
        // hero who wears nothing yet, and the second node shows that the weapon has arrived.
        player.Tap(Info + "KBG/EquipNone");
        player.Tap("HeroEquipPanel/UI/Detail/btnEquip");
        player.Until(Info + "KBG/Equip");
    }

    /// <summary>Lets the hero learn a profession, take a post, work, and bring the reward.</summary>
    void WorkForTheCity(Driver player)
    {
        player.Tap(HeroButtons + "Profession");
        player.Tap("AssistLearnPanel/Area/LearnBtn");
        player.Until("AssistInfoPanel");
        player.CloseAllWindows();
        API.UIService.Open<AssistInteractPanelService>();
        player.Until(Officers + "ProfessionScroll/Content");
        Tap<AssistChoiceInterCell>(Officers + "ProfessionScroll", "Bg");
        player.Tap("AssistChoicePanel/UIFrame/GPScroll/Content/AssistChoiceCell/btnHire");
        player.Tap(Officers + "InteractScroll/Content/AssistInterCell/BtnAction");
        // The errand must have begun before the time is skipped, or the two hours would pass
        // without it. The state is AJS_ACCEPT from here on, and AJS_NONE once the gift is taken.
        player.Until(() => Hero.AJState == AJStateEnum.AJS_ACCEPT, "The errand did not begin");
        player.SkipTime(TimeSpan.FromHours(2));
        player.Until(Officers + "ObtainItems/GetItemBtn");
        // If any node on the way to the icon is missing, the name is null, and the check fails as
        // well.
        Assert.Equal(
            "UI_InnerBuildFunc_Gift",
            SceneView
                .Find("BuildHeadItem_22/Ani_UI_1/T/HeadIconBg/Icon")
                ?.Get<VexaEngine.UI.Extends.CImage>()
                ?.CurSpriteName
        );
        player.Tap(Officers + "ObtainItems/GetItemBtn");
        player.Until(() => Hero.AJState == AJStateEnum.AJS_NONE, "The gift was not taken");
        player.Until("RewardPanel");
    }

    /// <summary>Taps a part of the first cell in a list.</summary>
    static void Tap<T>(string list, string part)
        where T : ScrollCellBase
    {
        // Goes by the cells' own index, not by the order in which they are found: of cells with
        // the indexes 2, 0 and 1, it taps the one with 0. The list must be filled already, because
        // MinBy returns null for an empty one.
        var cells = PartsOf<T>(list);
        Hand.Tap(cells.MinBy(static cell => cell.index)!.GetChild(part)!);
    }
}
