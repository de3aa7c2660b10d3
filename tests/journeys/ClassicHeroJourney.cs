/*
 * Walks through the classic hero page in one long test with one role. The steps build on each
 * other: the role first gets the hero and copper, then the page is opened and stays open while its
 * buttons, soldiers, level and equipment are tried. Leafing through the heroes closes it, and the
 * last two steps open a preview and a single card on their own. Changes are made on the server,
 * and the assertions read what the client then shows.
 */
using Ordovan.GameLogic.Net;

/// <summary>
/// Tests of the classic page of a hero. They open it by its name, because no button of the game opens it.
/// </summary>
public sealed class ClassicHeroJourney : ServerJourney
{
    const string Page = "HeroCardInfoPanel/";

    /// <summary>
    /// Asks the client's data anew each time. The hero must have been given to the player before,
    /// or the callers fail on null.
    /// </summary>
    static General Best => API.DataService.Running<GeneralInfoService>()!.GetGeneralByID("Hero5001")!;

    static string Written(string path) => TextOf(Page + path);

    /// <summary>
    /// False both for a part that is inactive and for one that does not exist.
    /// </summary>
    static bool Shows(string path) => SceneView.Find(Page + path) is { Active: true };

    /// <summary>
    /// Changes the hero on the server, found by the unique id that the client knows. The values are
    /// recalculated after the change, so that those that depend on it, such as on a new level,
    /// match it.
    /// </summary>
    void Change(Action<Thing> change)
    {
        ChangeWorld(() =>
        {
            var hero = Heroes.Of(Anna, Best.strUID)!;
            change(hero);
            HeroValues.Recalculate(Anna, hero);
        });
    }

    [Fact]
    public void The_classic_hero_page_shows_and_improves_a_hero()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        // This must come before the page is opened, because its arguments already need the hero.
        ChangeWorld(() =>
            Rewards.Give(Anna, [new(DropKind.Hero, "Hero5001", 1), new(DropKind.Money, "Copper", 900_000)])
        );
        API.UIService.Open("HeroCardInfoPanel", VarStores.Of(new NewHeroCardInfoPanelSvr.Arguments(Best)));
        Player.Until(Page + "card/Front");

        TurnTheCard();
        OpenTheWindowOfEachButton();
        UnlockSoldiers();
        FollowChangesFromElsewhere();
        LeafThroughTheHeroes();
        PreviewAHeroFromTheBook();
        ShowASingleCard();
    }

    void TurnTheCard()
    {
        Player.Tap(Page + "card/Front/Photo");
        Player.Wait(1);
        // The back shows the hero's legend, whose text key is the hero's id followed by "_Desc".
        Assert.Equal(
            API.Text.GetUIString(Best.strID + "_Desc"),
            Written("card/Back/Scroll/Viewport/Content/Legend/Text")
        );
        Picture("classic-back");
        Player.Tap(Page + "card/Back");
        Player.Wait(1);
        // Both sides are checked, because a card that shows front and back at once has not turned
        // completely.
        Assert.True(Shows("card/Front") && !Shows("card/Back"));
    }

    void OpenTheWindowOfEachButton()
    {
        foreach (
            var (button, window) in (ReadOnlySpan<(string, string)>)
                [
                    ("ExpBtn", "HeroUpPanel"),
                    ("attackbg", "HeroPropDetail"),
                    ("KBG/skillbg/skillIcon", "HeroSkillUpPanel"),
                    ("KBG/talentbg/TalentBtn", "HeroTalentTreePanel"),
                    ("btnAdvanced", "HeroCardAdvancePanel"),
                    ("soilder/btnShow", "HeroSoldierInfoPanel"),
                    ("soilder/btnUpgrade", "HeroSoldierUpgradePanel"),
                    ("tips/Btn", "AcquiringWayPanel"),
                    ("formation/ScrollRect/Content/HeroCardInfoCell/Btn", "HeroFormationInfoPanel"),
                ]
        )
        {
            Player.Tap(Page + button);
            Player.Until(window);
            // Going back closes only the window that the button opened. The page stays below it
            // for the next button.
            API.UIService.Back();
            Player.Wait(0.6);
        }
    }

    /// <summary>Soldiers that can be unlocked are unlocked from this page, and glow afterwards.</summary>
    void UnlockSoldiers()
    {
        Player.Tap(Page + "soilderType/Soldier2/baseIcon");
        Player.Wait(0.3);
        Assert.True(Shows("soilderType/Soldier2/Lock") && Shows("soilder/infomation"));
        Player.Tap(Page + "soilder/btnUnLock");
        Player.Until("HeroSoldierUnLockPanel");
        // The window is left without unlocking anything. The soldier is taught directly on the
        // server instead.
        API.UIService.Back();
        Server.Loop.Ask(() =>
        {
            Soldiers.Teach(Anna, Heroes.Of(Anna, Best.strUID)!, Soldiers.OfCard(Heroes.Of(Anna, Best.strUID)!).Last());
        });
        // The client asks for the hero's soldier types, and the open page must then replace the
        // lock with the glow and offer the change of soldiers.
        Helper.Net.Send(HeroOrders.CS_SUB_MSG_REQUEST_SOLDIER_TYPE, Best.strUID);
        Player.Wait(0.5);
        Assert.True(
            Shows("soilderType/Soldier2/effect") && !Shows("soilderType/Soldier2/Lock") && Shows("soilder/btnChange")
        );
    }

    void FollowChangesFromElsewhere()
    {
        // Changes that are made elsewhere must show immediately.
        Player.Tap(Page + "btnLock");
        Player.Wait(0.5);
        // The button names what the next tap would do, so it reads "unlock" once the hero is
        // locked.
        Assert.Equal(API.Text.GetUIString("HeroCardInfoPanel_UnLock"), Written("btnLock/Text"));
        Change(static hero => hero["Level"] = 7);
        // There is no wait here: the level must be on the page as soon as the change returns.
        Assert.Equal(API.Text.GetUIString("HeroCardInfoPanel_Level", 7), Written("Level"));
        Assert.True(Shows("Effect_UI_HeroLvlUp") && Shows("btnReset"));
        Picture("classic-level");
        // The player must own the blade before the hero can be equipped with it.
        ChangeWorld(() => Rewards.Give(Anna, [new(DropKind.Item, "EquipBlade1", 1)]));
        var equipment = API.DataService.Running<HeroEquipDataService>()!;
        equipment.SendEquipAddMsg(Best.strUID, "EquipBlade1");
        Player.Wait(1);
        Assert.Equal(API.Text.GetNameString("EquipBlade1"), Written("KBG/Equip/Name"));
        equipment.SendEquipRemoveMsg(Best.strUID, "EquipBlade1");
        Player.Wait(1);
        // With the blade removed, the slot shows its general text instead of an item's name.
        Assert.Equal(API.Text.GetUIString("UI_Equip09"), Written("KBG/Equip/Name"));
    }

    void LeafThroughTheHeroes()
    {
        // The arrow leads to the next hero, and stays at the last one.
        var names = API
            .DataService.Running<GeneralInfoService>()!
            .GetGeneralAll()
            .ConvertAll(static hero => API.Text.GetNameString(hero.strID));
        // Builds the names expected after each tap: those behind the current hero, and then the
        // last one again. With heroes A, B, C and D and the page at B, the taps must show C, D and
        // D.
        foreach (
            var name in names
                .SkipWhile(static name => name != API.Text.GetNameString(Best.strID))
                .Skip(1)
                .Append(names[^1])
        )
        {
            Player.Tap(Page + "BtnRight");
            Player.Wait(1.1);
            Assert.Equal(name, Written("card/Front/nameBg/name"));
        }
        // Closes the page, so that the next step opens it afresh with other arguments.
        API.UIService.Back();
        Player.Wait(0.5);
    }

    void PreviewAHeroFromTheBook()
    {
        // Opened from the book of heroes, the page previews a hero and has no buttons to change them.
        API.UIService.Open(
            "HeroCardInfoPanel",
            VarStores.Of(
                new NewHeroCardInfoPanelSvr.Arguments(
                    new General(
                        Ordovan.GameLogic.Manager.HeroManager.Instance.GetHeroInfoByHeroId("Hero4003"),
                        bHandBook: true,
                        nLevel: 1,
                        soldierLvType: 0
                    ),
                    HeroCardPhoto.Type.ILLUSTRATED
                )
            )
        );
        // Without this wait the next check would prove nothing, since all the buttons are also
        // missing before the page is there.
        Player.Until(Page + "card/Front");
        Assert.False(Shows("ExpBtn") || Shows("btnLock") || Shows("btnAdvanced") || Shows("soilder/btnUpgrade"));
        Picture("classic-book");
        API.UIService.Back();
    }

    /// <summary>
    /// The card's id is given as a bare number here, without the "Hero" in front that the other ids
    /// have.
    /// </summary>
    void ShowASingleCard()
    {
        // The console can show a single card: a flash of light, and then the card. A tap closes it.
        API.UIService.Open<ShowHeroCardPanelService>(new ShowHeroCardPanelService.Arguments("5007", Level: 12));
        Player.Until("ShowHeroCardPanel/HeroCardPhoto/Photo");
        Picture("classic-card");
        Player.Tap("ShowHeroCardPanel/HeroCardPhoto/Photo");
        Player.UntilGone("ShowHeroCardPanel");
    }
}
