/*
 * Prepares a hero on the server, by gifts or by writing its fields, then improves it through the
 * client's windows and waits until the client's copy, Best, shows the result. The helper methods
 * share the windows that are open: many begin on the page where the one before them ended, so
 * their order matters. Values that a window promises are read before the button is pressed and
 * compared with the hero afterwards. Pictures are taken on the way.
 */
using Ordovan.GameLogic.Net;

/// <summary>A player gives a hero levels, stars, better skills and bonds with other heroes.</summary>
public sealed class HeroJourney : HeroPageJourney
{
    [Fact]
    public void A_hero_gains_levels_a_star_and_a_better_skill()
    {
        BeginNewRole();
        Player.Wait(2);
        ChangeWorld(() =>
        {
            // Supplies for the steps below: experience items for the level, GradeBreakthrough1 for
            // the level cap, a star card for the star, and material that fits the hero's colour
            // for the skill.
            Rewards.Give(
                Anna,
                [
                    new(DropKind.Item, "Exp1001", 3),
                    new(DropKind.Item, "Exp1003", 9),
                    new(DropKind.Item, "GradeBreakthrough1", 1),
                    new(DropKind.Item, Heroes.StarCard(Best.strID)!, 1),
                    new(DropKind.Item, HeroManager.Instance.GetSkillUpMatByColor(Best.nColor)!.ID, 5),
                    new(DropKind.Money, "Copper", 50_000),
                ]
            );
        });
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Best));
        Player.Until("NewHeroCardInfoPanel");
        Picture("hero-page");

        // The order matters. The first step leaves the growth window open at the item for the
        // level cap, the second checks that page and closes the window, and the last two need the
        // hero's page uncovered.
        RaiseTheLevel();
        RaiseTheLevelCap();
        GainAStar();
        ImproveTheSkill();

        // The roster marks heroes who can be improved.
        API.UIService.Open<HeroCardsPanelService>();
        Player.Until("HeroCardsPanel");
        Picture("hero-marked");
    }

    void RaiseTheLevel()
    {
        Player.Tap(Page + "Info/MainInfo/Level/ExpBtn");
        Player.Until(Growth + "LevelUp/BtnUp");
        Choose("Exp1003");
        for (var i = 0; i < 3; i++)
            Player.Tap(Growth + "LevelUp/AmountUp/BtnAdd");
        Picture("hero-cards");
        // The promised level is read before the tap. The expected text is then built from the
        // level that the hero really reached, so no level is fixed in the test.
        var shown = TextOf(Growth + "LevelUp/NewLevel");
        Player.Tap(Growth + "LevelUp/BtnUp");
        Player.Until(() => Best.nLevel > 1, "The hero did not gain a level");
        Assert.Equal(API.Text.GetUIString("UIHeroLevelUp008", Best.nLevel), shown);
        // The page about the level cap must stay open, even when the player's stocks change.
        Choose("GradeBreakthrough1");
    }

    void RaiseTheLevelCap()
    {
        // One copper is enough to change the player's stocks. The page about the level cap, chosen
        // at the end of RaiseTheLevel, must survive that.
        ChangeWorld(() => Rewards.Give(Anna, [new(DropKind.Money, "Copper", 1)]));
        Assert.NotNull(SceneView.Find(Growth + "LevelBreach"));
        // An experience item is chosen again, and nothing after it selects the page about the
        // level cap. The wait for that page's button therefore shows that the window turns to it
        // when the experience arrives.
        Choose("Exp1003");

        Server.Loop.Ask(() =>
        {
            // The experience goes straight to the hero on the server, so the player's items are
            // not used for it.
            Heroes.GainExperience(Anna, Heroes.Of(Anna, Best.strUID)!, 1_000_000);
        });
        Player.Until(Growth + "LevelBreach/BtnBreach");
        Picture("hero-seal");
        var cap = Best.BreachLevel;
        Player.Tap(Growth + "LevelBreach/BtnBreach");
        Player.Until(() => Best.BreachLevel > cap, "The level cap was not raised");
        // The growth window must close, because the next step taps a button on the hero's page.
        Player.Tap(Growth + "btnClose");
        Player.Wait(0.5);
    }

    void GainAStar()
    {
        Player.Tap("NewHeroCardInfoPanel/FF/Controls1/Choice/SubBtns/Advanced");
        Player.Until("HeroCardAdvancePanel");
        Picture("hero-star");
        Player.Tap("HeroCardAdvancePanel/UI/BtnSure");
        Player.Until(() => Best.nStage == 1, "The hero did not gain a star");
        // The celebration opens as well as the window about stars, so it is closed first and that
        // window's own back button is tapped after it.
        Player.Until("GetHeroCradPanel");
        Picture("hero-thanks");
        Player.CloseHeroCard();
        Player.Tap("HeroCardAdvancePanel/UI/BtnBack");
        Picture("hero-risen");
    }

    void ImproveTheSkill()
    {
        Player.Tap(Page + "Info/KBG/skillbg/skillIcon");
        Player.Until("HeroSkillUpPanel");
        Picture("hero-skill");
        Player.Tap("HeroSkillUpPanel/UI/Consume/BtnEvo");
        Player.Until(() => Best.skillLevel == 2, "The skill did not rise");
        Picture("hero-skilled");
        Player.Tap("HeroSkillUpPanel/UI/btnClose");
    }

    /// <summary>Chooses an item in the strip of things that make heroes grow.</summary>
    static void Choose(string item)
    {
        // The item is found by its id, not by its place in the strip. Cells without item data are
        // passed over, and Single fails the test if the item is missing or listed twice.
        var items = PartsOf<NewHeroItemScrollItem>(Growth + "HeroItemScrollRect/Content");
        Hand.Tap(
            items.Single(cell => (cell.GetData() as HeroItemData)?.ItemID == item).GetChild("PropItem/item/imgBg")!
        );
    }

    [Fact]
    public void The_last_star_is_celebrated_like_the_others()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
            Rewards.Give(
                Anna,
                [new(DropKind.Item, Heroes.StarCard(Best.strID)!, 1), new(DropKind.Money, "Copper", 50_000)]
            )
        );
        // The hero's colour is also its largest number of stars: a hero of colour 4 is set to 3
        // stars here, and the tap on the button brings the fourth.
        OpenBeforeTheLast();
        Player.Tap("HeroCardAdvancePanel/UI/BtnSure");
        Player.Until("GetHeroCradPanel");
        Assert.Equal(Best.nColor, Best.nStage);
        Player.Until(
            static () => SceneView.Find("HeroCardAdvancePanel") is null,
            "The window did not close after the last star"
        );

        // The window must also close when the answer was lost with the connection.
        Player.CloseAllWindows();
        OpenBeforeTheLast();
        // The last star is set on the server while the client is cut off, so the client can learn
        // of it only from what it loads after the reconnect.
        Player.Cut(() => Have(Best.nColor));
        Player.Until(
            static () => SceneView.Find("HeroCardAdvancePanel") is null,
            "The window did not close after the reconnect"
        );

        // Sets the stars back to one below the last, which lets the second half of the test use
        // the same hero again. The pause gives the client time to hear of it before the window
        // opens.
        void OpenBeforeTheLast()
        {
            Have(Best.nColor - 1);
            Player.Wait(1);
            API.UIService.Open<HeroCardAdvancePanelService>(VarStores.Of(Best));
            Player.Until("HeroCardAdvancePanel");
        }

        // Writes the stars straight into the server's hero, so no card or copper is spent.
        void Have(int stars) => Server.Loop.Ask(() => Heroes.Of(Anna, Best.strUID)!.Stage = stars);
    }

    [Fact]
    public void The_parts_of_a_heros_attributes_are_listed_line_by_line()
    {
        BeginNewRole();
        ChangeWorld(() =>
        {
            // The hero gets values from several sources, such as level, stars, additions, a talent
            // and equipment, so that the detail windows have different lines to add up.
            var hero = Heroes.Of(Anna, Best.strUID)!;
            (hero.Level, hero.Stage, hero.AtkResAdd, hero.DefResAdd, hero.AtkMul) = (14, 2, 12f, 7f, 500f);
            hero.Talents.Add(
                new()
                {
                    TreeId = 1,
                    NodeId = 101,
                    NodeLevel = 3,
                }
            );
            hero.Equipment.Add(new() { EquipmentId = "EquipBlade1" });
            // The fields above were written directly, so the values that depend on them must be
            // worked out again.
            HeroValues.Recalculate(Anna, hero);
        });
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Best));
        Player.Until("NewHeroCardInfoPanel");

        // Two of the hero's companions are there from the first day, so the bond with them can begin.
        var attack = Best.Attack;
        Unite("hero-bonds");
        // The attack from before the bond is the measure, and the gain must be more than 3, so a
        // tiny change does not pass.
        Player.Until(() => Best.Attack > attack + 3, "The bond did not raise the attack");
        Picture("hero-bound");
        Player.Tap("NewHeroCardInfoPanel/FF/LegendInfo/btnClose");
        Player.Wait(0.3);

        // The page of bonds was closed above, because the values are tapped on the hero's main
        // page.
        AddUpTheLinesOfEachValue();
    }

    /// <summary>The lines of each window about a value must add up to the value.</summary>
    void AddUpTheLinesOfEachValue()
    {
        foreach (
            var (value, shown) in new[]
            {
                ("Attack", Best.Attack),
                ("Defend", Best.Defense),
                ("Develop", Best.Develop),
                ("Policy", Best.Policy),
            }
        )
        {
            Player.Tap(Page + "Info/PropInfo/" + value);
            Player.Until("HeroPropDetail");
            Picture("hero-value-" + value);
            // The second argument of Range is a count, so this reads the seven rows T2 to T8. Each
            // must hold a number, as an empty text would make Parse throw.
            var lines = Enumerable
                .Range(2, 7)
                .Select(static row => float.Parse(TextOf($"HeroPropDetail/UIFrame/Frame/Detail/T{row}/V")))
                .ToList();
            // The lines add up to the value without its fraction: for an attack of 87.6 they must
            // give 87.
            Assert.Equal(MathF.Floor(shown), lines.Sum());
            Player.Tap("HeroPropDetail/UIFrame/Frame/btnClose");
            Player.UntilGone("HeroPropDetail");
        }
    }

    /// <summary>Begins the only bond that can begin.</summary>
    void Unite(string picture)
    {
        Player.Tap("NewHeroCardInfoPanel/FF/Controls1/Choice/SubBtns/Legend");
        Picture(picture);
        // Needs the hero's page to be open. Single is a check too: the test fails if no bond can
        // begin, or more than one.
        var bonds = PartsOf<IllustraCell>("NewHeroCardInfoPanel/FF/LegendInfo/HandBook/Content");
        Hand.Tap(
            bonds
                .Single(static bond => bond.GetChild<CButton>("ActiveBondBtn")!.Interactable)
                .GetChild("ActiveBondBtn")!
        );
    }

    [Fact]
    public void A_hero_with_all_stars_becomes_another_one()
    {
        BeginNewRole();
        ChangeWorld(() =>
        {
            // The hero has its four stars, but the item for the evolution is held back until
            // LookAtTheNewForm. The talent points, 3 of 20, are compared after the evolution.
            var hero = Heroes.Of(Anna, Best.strUID)!;
            (hero.Level, hero.Stage, hero.Skill) = (20, 4, "107:10");
            (hero.TalentPoint, hero.AllTalentPoint) = (3, 20);
            // Talents from books, and buffs for all of Anna's heroes, must outlast the evolution.
            Server.Rules.GiveBuff(Anna, Anna.Uid, "17", Hour);
            hero.TalentBooks.Add(new() { TalentBookId = "TalentBook501" });
            HeroValues.Recalculate(Anna, hero);
            Rewards.Give(Anna, [new(DropKind.Money, "Copper", 50_000)]);
        });
        // Evolution changes the hero's strID but must keep its strUID, by which Best is compared
        // below.
        var uid = Best.strUID;
        var attack = Best.Attack;
        // This leaves the evolution window open without the needed item, and LookAtTheNewForm
        // continues in that same window.
        FindOutWhatIsMissing();
        var points = LookAtTheNewForm();

        Player.Wait(0.5);
        // The window may write the new attack as a sum. A text of "120+15" is split and added up
        // to 135, which the evolved hero must then have.
        var promised = TextOf("HeroEvoPanel/UI/PropChange/Attack/textAfterValue").Split('+').Sum(int.Parse);
        Player.Tap("HeroEvoPanel/UI/BtnEvo");
        Player.Until("GetHeroCradPanel");
        Picture("hero-evolves");
        Player.Wait(2);
        Picture("hero-evolved");
        Player.CloseHeroCard();
        Picture("hero-new-shape");
        // The hero has a new id but is the same hero, keeps level 20, starts again without stars
        // and has the promised attack, compared without its fraction.
        Assert.Equal(
            ("Hero5103", uid, 20, 0, promised),
            (Best.strID, Best.strUID, Best.nLevel, Best.nStage, (int)Best.Attack)
        );
        Assert.True(Best.Attack > attack);

        // The companions of the hero's old form must still form a bond with the new one.
        attack = Best.Attack;
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Best));
        Player.Until("NewHeroCardInfoPanel");
        Unite("hero-new-shape-bonds");
        Player.Until(() => Best.Attack > attack + 3, "The bond did not raise the new form's attack");
        // The text that the talent window showed before the evolution must match the points that
        // the hero has after it.
        Assert.Equal(points, API.Text.GetUIString("HeroTalentTree011", Best.TalentPoint, Best.AllTalentPoint));
        CheckWhichCardsAreStillUseful();
        LookAtTheGreatestHeroes();
    }

    void FindOutWhatIsMissing()
    {
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Best));
        Player.Tap("NewHeroCardInfoPanel/FF/Controls1/Choice/SubBtns/Evo");
        Player.Tap("HeroEvoPanel/UI/BtnGetWay");
        Player.Until("AcquiringWayPanel");
        Picture("hero-way");
        Player.Tap("AcquiringWayPanel/Area/Close");
    }

    /// <summary>Opens the pages about the hero's new form.</summary>
    /// <returns>The text about its talent points.</returns>
    string LookAtTheNewForm()
    {
        Server.Loop.Ask(() => Rewards.Give(Anna, [new(DropKind.Item, "EvoHero5103", 1)]));
        // The item arrives while the window is open, so the button must become usable without
        // opening the window again.
        Player.Until(() => CanPress("HeroEvoPanel/UI/BtnEvo"), "The hero can't evolve");
        Picture("hero-evolution");
        // The hero's new form has a page of its own with more details.
        Player.Tap("HeroEvoPanel/UI/After/Open");
        Picture("hero-evolution-page");
        Assert.Equal(API.Text.GetNameString("Hero5103"), TextOf("NewHeroCardInfoPanel/FF/NameArea/Name"));
        // Closing the new form's page brings back the evolution window, where the talents are
        // opened next.
        Player.Tap("NewHeroCardInfoPanel/FF/btnClose");
        Player.Tap("HeroEvoPanel/UI/After/Talents");
        Player.Until("HeroTalentTreePanel");
        Picture("hero-evolution-talents");
        var points = TextOf("HeroTalentTreePanel/UI/PointValue");
        Player.Tap("HeroTalentTreePanel/UI/BtnClose");
        return points;
    }

    void CheckWhichCardsAreStillUseful()
    {
        // Cards of the old form can still be won, because they bring stars. The form after this one can't be won.
        Assert.True(HeroManager.Instance.CanObtainCard("Hero4003"));
        Assert.False(HeroManager.Instance.CanObtainCard("Hero6103"));
        // More cards of the new form are useful until there is one for each star. The old form can't come again.
        Assert.True(HeroManager.Instance.HeroCanbeGot("Hero5103"));
        Assert.False(HeroManager.Instance.HeroCanbeGot("Hero4003"));
        // The new form has no stars yet, so five cards are one for each star. After that, another
        // card would be of no use.
        Server.Loop.Ask(() => Rewards.Give(Anna, [new(DropKind.Item, Heroes.StarCard("Hero5103")!, 5)]));
        Player.Until(
            () => !HeroManager.Instance.HeroCanbeGot("Hero5103"),
            "The hero can still be won with a card for each star"
        );
    }

    void LookAtTheGreatestHeroes()
    {
        // The greatest heroes have visual effects of their own.
        foreach (var great in new[] { "Hero6002", "Hero6004", "Hero6112" })
        {
            // The page is closed before each hero, so that it opens afresh with the new one.
            API.UIService.Close<NewHeroCardInfoPanelSvr>();
            Player.Wait(0.3);
            // Anna need not own these heroes: each General is built from the hero's table entry,
            // at level 1, and shown as in the handbook.
            API.UIService.Open<NewHeroCardInfoPanelSvr>(
                new NewHeroCardInfoPanelSvr.Arguments(
                    new General(
                        HeroManager.Instance.GetHeroInfoByHeroId(great),
                        bHandBook: true,
                        nLevel: 1,
                        soldierLvType: 0
                    ),
                    HeroCardPhoto.Type.ILLUSTRATED
                )
            );
            Player.Until("NewHeroCardInfoPanel");
            // The effects get four seconds to appear before the picture is taken. Nothing is
            // asserted about them, so the picture is what shows a change.
            Player.Wait(4);
            Picture("hero-air-" + great);
        }
    }
}
