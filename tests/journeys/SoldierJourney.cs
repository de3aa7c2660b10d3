/*
 * Plays through a hero's pages for soldiers and formations, and checks the outcome in the data
 * that the client holds. Goods, levels and eras are set on the server first, then the windows are
 * used as a player would. The steps of the longest test share one hero and one set of open
 * windows: each starts from the soldiers and the window that the step before it left behind, so
 * they can't be reordered. The other two tests stand alone and start with a new role.
 */
using System.Numerics;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Xml.Serializer;

/// <summary>A hero and the soldiers that the hero leads.</summary>
public sealed class SoldierJourney : HeroPageJourney
{
    const string SoldierPart = Page + "Info/Soldier/";

    // Types of soldiers, each with its level as the last digit.
    const int Spearmen = 1101;
    const int Spearmen2 = 1102;
    const int Spearmen3 = 1103;
    const int Spearmen7 = 1107;
    /// <summary>
    /// A promotion adds 100 and keeps the level: 1107 becomes 1207.
    /// </summary>
    const int PromotedSpearmen = 1207;
    const int Riders = 2101;

    /// <summary>
    /// Looks the hero up anew on each call, so a condition that is asked repeatedly sees the latest
    /// data.
    /// </summary>
    static General Ilka() => OwnHero("Hero5007");

    /// <summary>
    /// Single throws if the hero has not reached the client yet. After a recruitment on the server,
    /// the client needs a moment before this is called.
    /// </summary>
    static General OwnHero(string id) =>
        API.DataService.Running<GeneralInfoService>()!.GetGeneralAll().Single(hero => hero.strID == id);

    /// <summary>Returns the types of soldiers that Ilka can lead.</summary>
    static List<int> KnownSoldiers() =>
        API.DataService.Running<HeroSoldierDataService>()!.GetSoldierTypeByHeropos(Ilka().objIndex);

    /// <summary>
    /// The goods given at the start pay for the steps up to the lessons. PromoteSoldiers and
    /// LearnBehindAnotherPage hand out more for themselves.
    /// </summary>
    [Fact]
    public void A_hero_trains_his_soldiers_and_changes_them()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            Heroes.Recruit(Anna, "Hero5007")!.Level = 30;
            Rewards.Give(
                Anna,
                [
                    new(DropKind.Item, "SoldierUpgrade11", 7),
                    new(DropKind.Item, "RandomArmCard", 1),
                    new(DropKind.Money, "Copper", 1_050_000),
                ]
            );
        });
        // Gives the new hero time to reach the client, because Ilka() throws without it.
        Player.Wait(1);
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Ilka()));
        Player.Until("NewHeroCardInfoPanel");

        UnlockSoldiers();
        TrainAndLeadSoldiers();
        TakeOfferedSoldiers();
        PromoteSoldiers();
        LearnBehindAnotherPage();
    }

    void UnlockSoldiers()
    {
        var kinds = PartsOf<SoldierTypeCell>(SoldierPart + "RightSoldierTypeScroll/Content");
        // Picks the kind by its data and not by its place in the list. Exactly one kind may be
        // locked at this point, or Single throws.
        Hand.Tap(
            kinds.Single(static kind => kind.GetData() is SoldierTypeCellData { IsLocked: true }).GetChild("Soldier")!
        );
        Picture("soldiers-known");
        Player.Tap(SoldierPart + "Left/btnUnLock");
        Player.Until("HeroSoldierUnLockPanel");
        Picture("soldiers-unlock");
        Player.Tap("HeroSoldierUnLockPanel/UI/btnUnLock");
        Player.Until(
            () => KnownSoldiers().Contains(Spearmen) && SceneView.Find("HeroSoldierUnLockPanel") == null,
            "The soldiers were not unlocked"
        );
    }

    void TrainAndLeadSoldiers()
    {
        // The hero can train these soldiers before leading them.
        Player.Tap(SoldierPart + "Left/btnSoldierFun");
        Player.Until("HeroSoldierUpgradePanel");
        Picture("soldiers-train");
        Player.Tap("HeroSoldierUpgradePanel/UI/btnUnLock");
        // The soldiers are now known at level 2, and the window must already have moved on to
        // level 3.
        Player.Until(() => KnownSoldiers().Contains(Spearmen2), "The soldiers were not trained");
        Assert.Equal(API.Text.GetUIString("Global_Level", 3), TextOf("HeroSoldierUpgradePanel/UI/Info1/Level"));
        Player.Tap("HeroSoldierUpgradePanel/UI/BtnClose");
        Player.Wait(0.5);
        // Training alone must not change whom the hero leads. He still has his riders and gets the
        // spearmen only through the window for the change.
        Assert.Equal(Riders, Ilka().nSoldierLvType);
        Player.Tap(SoldierPart + "Left/btnChange");
        Player.Until("HeroSoldierChangePanel");
        Picture("soldiers-change");
        Player.Tap("HeroSoldierChangePanel/UI/btnUnLock");
        Player.Until(
            () => Ilka().nSoldierLvType == Spearmen2 && SceneView.Find("HeroSoldierChangePanel") == null,
            "The hero did not change soldiers"
        );

        Player.Tap(SoldierPart + "Left/btnSoldierFun");
        Player.Tap("HeroSoldierUpgradePanel/UI/btnUnLock");
        // This time the hero leads the soldiers being trained, so his own type has to rise with
        // them, from 1102 to 1103.
        Player.Until(() => Ilka().nSoldierLvType == Spearmen3, "The soldiers were not trained again");
        Player.Tap("HeroSoldierUpgradePanel/UI/BtnClose");
        Player.Tap(SoldierPart + "Left/btnDetailArea");
        Player.Until("HeroSoldierInfoPanel");
        Picture("soldiers-told");
    }

    /// <summary>
    /// Starts in HeroSoldierInfoPanel, which TrainAndLeadSoldiers leaves open.
    /// </summary>
    void TakeOfferedSoldiers()
    {
        // A lesson offers other soldiers in place of these. The player has to agree.
        Player.Tap("HeroSoldierInfoPanel/UI/btnSwitch");
        Player.Until("SoldierLearnPanel");
        Picture("soldiers-lesson");
        Player.Tap("SoldierLearnPanel/UI/sure");
        Player.Until("ConfirmChangeSoldierPanel");
        Picture("soldiers-offered");
        Player.Tap("ConfirmChangeSoldierPanel/UI/sure");
        // Either type is a valid outcome, so the steps after this one must not count on a certain
        // one.
        Player.Until(() => Ilka().nSoldierLvType is 1301 or 1501, "The hero did not get the other soldiers");
        // The offered soldiers take the place of the old ones and are not added to them.
        Assert.DoesNotContain(Spearmen3, KnownSoldiers());
    }

    void PromoteSoldiers()
    {
        // In later eras, soldiers with all lessons can be promoted.
        Server.Loop.Ask(() =>
        {
            var hero = Heroes.Of(Anna, Ilka().strUID)!;
            hero.Level = 70;
            // Passes the type that the hero leads now, because the lesson may have left him with
            // 1301 or 1501. After this he must lead 1107, whichever it was.
            Soldiers.Teach(Anna, hero, Spearmen7, hero.SoldierLvType);
            Rewards.Give(
                Anna,
                [
                    new(DropKind.Item, "SoldierUpgrade11", 20),
                    new(DropKind.Item, "ArmEvolutionCard1", 1),
                    new(DropKind.Money, "Copper", 500_000),
                ]
            );
        });
        Player.Until(() => Ilka().nSoldierLvType == Spearmen7, "The soldiers did not reach the last lesson");
        Player.Tap(SoldierPart + "Left/btnSoldierFun");
        Player.Until("HeroSoldierEvoPanel");
        Player.Until(
            () => SceneView.Find("HeroSoldierEvoPanel/UI/Info1/Photo")!.Transform.Count > 0,
            "The figures that show the soldiers' way of fighting are missing"
        );
        // The hero has the level, the lessons and the goods by now, so only the era can still lock
        // the button.
        Assert.False(CanPress("HeroSoldierEvoPanel/UI/btnUnLock"));
        Server.Loop.Ask(() =>
        {
            const int era = (int)EraIndex.ERA_INDEX_EMPEROR;
            // Dates the start back by the full length of the era, so its time is up at this very
            // moment.
            Eras.Begin(Server.World, era, Server.Clock.Now - Eras.Row(era)!.MaxTime);
        });
        Player.Until(
            () => CanPress("HeroSoldierEvoPanel/UI/btnUnLock"),
            "The soldiers can't be promoted in the next era"
        );
        // The table of card packs can differ between worlds. It must still have rows in the new era.
        Assert.NotEmpty(Tables.Get<DCardPackInfoSer>()!.mArrays!);
        Picture("soldiers-promote");
        Player.Tap("HeroSoldierEvoPanel/UI/btnUnLock");
        Player.Until("HeroSoldierUpgradePanel");
        // The type must be right as soon as the window for training opens, since nothing waits for
        // it here.
        Assert.Equal(PromotedSpearmen, Ilka().nSoldierLvType);
        Picture("soldiers-promoted");
    }

    /// <summary>The message after a lesson must name the pupil, even if the player is looking at another hero.</summary>
    void LearnBehindAnotherPage()
    {
        const string pupil = "Hero5101";
        // OwnHero follows without a wait and throws if the hero is missing, so the pupil must have
        // reached the client when ChangeWorld returns.
        ChangeWorld(() =>
        {
            Heroes.Recruit(Anna, pupil);
            Rewards.Give(Anna, [new(DropKind.Item, "RandomArmCard", 1), new(DropKind.Money, "Copper", 1_050_000)]);
        });
        // Ilka's page stays open behind the lesson. A message built from the hero on that page
        // would carry the wrong name.
        SoldierLearnPanelService.OpenFor(OwnHero(pupil));
        Player.Tap("SoldierLearnPanel/UI/sure");
        Player.Until("MessagePanel/hideNode/Bg");
        Assert.Contains(API.Text.GetNameString(pupil), TextOf("MessagePanel/hideNode/Bg/content"));
    }

    /// <summary>
    /// With several kinds of soldiers, the last one has to be scrolled into view before it can be
    /// tapped. Choosing it must not make the list jump back.
    /// </summary>
    [Fact]
    public void The_last_of_many_known_soldiers_can_be_chosen()
    {
        BeginNewRole();
        // Only the last three types are taught below. The final one, 1301, is the one that Last
        // looks for.
        int[] known = [1101, 2101, 3101, 1301];
        Server.Loop.Ask(() =>
        {
            var hero = Heroes.Recruit(Anna, "Hero6101")!;
            foreach (var soldiers in known[1..])
                Soldiers.Teach(Anna, hero, soldiers);
        });
        // Find returns null while the hero is missing, where Single would throw, so the test can
        // wait for the arrival.
        static General? Chief() =>
            API
                .DataService.Running<GeneralInfoService>()!
                .GetGeneralAll()
                .Find(static hero => hero.strID == "Hero6101");
        Player.Until(() => Chief() is not null, "The hero did not arrive");
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Chief()!));
        Player.Until("NewHeroCardInfoPanel");
        var list = SceneView.Find(Page + "Info/Soldier/RightSoldierTypeScroll")!;
        var middle = Hand.Middle(list);
        Hand.Drag(middle, middle + new Vector2(0, 150), frames: 12);
        // Lets the list come to rest, or the tap could land on a cell that is still moving.
        Player.Wait(1);
        Hand.Tap(Last().GetChild("Soldier")!);
        Player.Wait(0.5);
        Assert.True(Last().GetData() is SoldierTypeCellData { IsChosen: true });
        // The list must not have moved, so a second tap hits the same soldiers.
        Hand.Tap(Last().GetChild("Soldier")!);

        // Searches the cells again on each call and goes by the type in their data, so it finds
        // the right cell even if the list has rebuilt or reused its cells.
        SoldierTypeCell Last()
        {
            var cells = PartsOf<SoldierTypeCell>(Page + "Info/Soldier/RightSoldierTypeScroll/Content");
            return cells.Single(cell =>
                cell.GetData() is SoldierTypeCellData { LevelType: var type } && type == known[^1]
            );
        }
    }

    /// <summary>
    /// Goes from formation 3 to 31 and back. The way there uses the button to upgrade, the way back
    /// the one to reset.
    /// </summary>
    [Fact]
    public void An_old_hero_changes_his_formation()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            Heroes.Recruit(Anna, "Hero5007")!.Level = 70;
            Rewards.Give(Anna, [new(DropKind.Item, "Skill1002", 8), new(DropKind.Money, "Copper", 200_000)]);
        });
        Player.Wait(1);
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Ilka()));
        Player.Tap("NewHeroCardInfoPanel/FF/Controls1/Choice/SubBtns/Formation");
        const string window = "NewHeroFormationInfoPanel/UI/";
        Player.Until("NewHeroFormationInfoPanel");
        Picture("formation");
        Player.Tap(window + "Info/UpgradeBtn");
        Player.Wait(0.3);
        Choose(31);
        Picture("formation-change");
        Player.Tap(window + "FormationList/UpgradeBtn");
        // Only the first entry of the array counts here, and the others may hold anything.
        Player.Until(() => Ilka().nFormationIDArr is [31, ..], "The hero did not learn the other formation");
        Picture("formation-changed");
        Player.Tap(window + "Info/UpgradeBtn");
        Player.Wait(0.3);
        Choose(3);
        Player.Tap(window + "FormationList/ResetBtn");
        Player.Until(() => Ilka().nFormationIDArr is [3, ..], "The hero did not return to the old formation");

        // Needs the list of formations to be open, so each call comes after a tap on the button in
        // Info. The cell is found by its ID, whatever the order of the list.
        void Choose(int formation)
        {
            var cells = PartsOf<FormationCellClass>(window + "FormationList/FormationScroll/Content");
            Hand.Tap(
                cells
                    .Single(cell => cell.GetData() is DFormationInfo { ID: var id } && id == formation)
                    .GetChild("BtnAction")!
            );
            Player.Wait(0.3);
        }
    }
}
