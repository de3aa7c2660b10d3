/*
 * Changes the world on the server while the client has a hero's window open, and then reads the
 * window's texts and buttons. Changes go through ChangeWorld, which runs them on the server's loop
 * and waits a second, so the window can be read right after them. The steps act on Best, the first
 * hero in the client's list. The steps of the first test build on each other: they share the goods
 * given at its start, and the last one reads the window that the one before leaves open.
 */
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Net;
using Ordovan.Lanuch.Serializer;

/// <summary>
/// Changes on the server while a window of a hero is open. The window must show them, and keep what the player has
/// chosen.
/// </summary>
public sealed class HeroWindowsJourney : HeroPageJourney
{
    const string LevelUp = Growth + "LevelUp/";

    void Give(params List<Drop> things)
    {
        ChangeWorld(() => Rewards.Give(Anna, things));
    }

    /// <summary>
    /// Finds the server's record of the hero whom the client shows as Best, by the unique id that
    /// both know. The recalculation must follow the change, so that the hero's other values fit the
    /// new ones.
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

    static T Part<T>(string path)
        where T : class => SceneView.Find(path)!.Get<T>()!;

    /// <summary>
    /// Leaves out the spaces, so that the checks don't depend on how a text is spaced: "0 / 500"
    /// reads as "0/500".
    /// </summary>
    static string Written(string path) => Part<CText>(path).text.Replace(" ", "");

    [Fact]
    public void Prices_update_with_the_players_money_and_selections_stay()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        // Pays exactly what Anna owns, so no copper is left: 3000 minus 3000 is 0. The gifts below
        // contain no money, so copper is what the windows must find missing.
        Server.Loop.Ask(() => Purse.PayMoney(Anna, Purse.Copper, Purse.Money(Anna, Purse.Copper).Value));
        Give(
            new(DropKind.Item, HeroManager.Instance.GetSkillUpMatByColor(Best.nColor)!.ID, 5),
            new(DropKind.Item, Heroes.StarCard(Best.strID)!, 1),
            new(DropKind.Item, "Exp1001", 20)
        );

        ReadPricesWhileMoneyComesIn();
        KeepTheChosenAmount();
        ReadTheExperienceBar();
    }

    void ReadPricesWhileMoneyComesIn()
    {
        // This window stays open beneath the next one. So a single gift of copper must update
        // both, the one in front and the covered one.
        API.UIService.Open<HeroSkillUpPanelService>(new HeroSkillUpPanelService.Arguments(Best));
        Player.Until("HeroSkillUpPanel/UI/Consume/BtnEvo");
        API.UIService.Open<HeroCardAdvancePanelService>(VarStores.Of(Best));
        Player.Until("HeroCardAdvancePanel/UI/CostName");
        var poor = Written("HeroCardAdvancePanel/UI/CostName");
        Give(new Drop(DropKind.Money, "Copper", 50_000));
        Assert.NotEqual(poor, Written("HeroCardAdvancePanel/UI/CostName"));
        Assert.True(Part<CButton>("HeroSkillUpPanel/UI/Consume/BtnEvo").Interactable);
        API.UIService.Back();
        Picture("hero-skill");
        Player.CloseAllWindows();
    }

    void KeepTheChosenAmount()
    {
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Best));
        Player.Tap(Page + "Info/MainInfo/Level/ExpBtn");
        Player.Until(LevelUp + "AmountUp/BtnAdd");
        for (var i = 0; i < 4; i++)
            Player.Tap(LevelUp + "AmountUp/BtnAdd");
        // The player's stocks grow each minute. This must not change the amount that the player has chosen.
        Player.SkipTime(TimeSpan.FromSeconds(61));
        Player.Wait(1);
        // The amount starts at 1, and four taps make it 5. A window that started afresh when the
        // stocks grew would show another number.
        Assert.Equal("5", Part<CInputField>(LevelUp + "AmountUp/InputField").Text);
    }

    /// <summary>
    /// Reads the level page that KeepTheChosenAmount has left open, so it must run after it and
    /// before anything closes the windows.
    /// </summary>
    void ReadTheExperienceBar()
    {
        // A hero who was lifted to a level by a master has no experience in it yet.
        Change(static hero => (hero["Level"], hero["BreachLevel"], hero["Exp"]) = (12, 15, 0L));
        Assert.Contains(Wording.FullAmount(Best.lMaxExp), Written(LevelUp + "LevelSlider/SliderText"));
        // At the level cap, the hero can still gain experience until the bar is full.
        Change(static hero => (hero["Level"], hero["BreachLevel"], hero["Exp"]) = (20, 20, 0L));
        Assert.True(Part<CButton>(LevelUp + "BtnUp").Interactable);
        Change(static hero => hero["Exp"] = hero.GetLong("MaxExp"));
        Picture("hero-at-height");
    }

    [Fact]
    public void A_hero_can_be_locked_and_reset()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        // A new hero has no army or post that would prevent a reset.
        Server.Loop.Ask(() => Heroes.Recruit(Anna, "Hero5007"));
        // Best is whoever comes first in the list. The steps below would act on another hero if
        // they began before the new one has taken that place.
        Player.Until(static () => Best.strID == "Hero5007", "The new hero did not arrive");
        // Gives the hero levels and experience to lose. The reset must bring level 8 back to 1,
        // and afterwards Exp1002 must be in the bag.
        Change(static hero => (hero["Level"], hero["Exp"]) = (8, 40L));
        LockAndResetTheHero();

        API.UIService.Open<NewHeroFormationInfoPanelService>(VarStores.Of(Best));
        Player.Until("NewHeroFormationInfoPanel");
        Picture("hero-formation");
        API.UIService.Back();
        LookAtOtherThingsInTheHeroWindow();
    }

    void LockAndResetTheHero()
    {
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Best));
        Player.Tap("NewHeroCardInfoPanel/FF/NameArea/Lock");
        Player.Until(static () => Best.ProtectState != 0, "The hero was not locked");
        // The hero is still locked at this point, so the test also shows that a lock doesn't
        // prevent a reset.
        Player.Tap("NewHeroCardInfoPanel/FF/NameArea/Reset");
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Picture("hero-reset-ask");
        Player.AnswerMessage("Yes");
        Player.Until(static () => Best.nLevel == 1, "The hero's level was not reset");
        Picture("hero-reset");
        Assert.True(API.DataService.Running<MaterialInfoService>()!.GetMaterialCardCount("Exp1002") > 0);
        Player.CloseAllWindows();
    }

    void LookAtOtherThingsInTheHeroWindow()
    {
        // The window for new heroes also shows other things, each with its own picture.
        foreach (
            var (source, thing) in new (HeroCardSouce, string)[]
            {
                (HeroCardSouce.EquipCompound, "EquipBlade2"),
                (HeroCardSouce.RewardGet, "ArmEvolutionCard1"),
            }
        )
        {
            // The thing is looked up by its id in the table of heroes and wrapped in a General,
            // because the window only takes one. Nothing is given to the player, so the server is
            // not involved.
            API.UIService.Open<GetHeroCradPanelService>(
                new GetHeroCradPanelService.Arguments(
                    source,
                    new General(
                        Tables.Get<HeroSerializer>()!.GetHeroInfoByHeroId(thing),
                        bHandBook: true,
                        nLevel: 1,
                        soldierLvType: 0
                    )
                )
            );
            Player.Until("GetHeroCradPanel");
            Picture("hero-" + thing);
            // Compares the texture objects themselves, not their names. This works because the
            // pool hands out the same object for the same path.
            Assert.Same(
                API.GlobalPool.GetImg(ResourceDefine.ItemIcon + API.UITools.GetItemPath(thing)),
                SceneView.Find("GetHeroCradPanel/FF/New/HeroRawImg")!.Get<CRawImage>()!.Texture
            );
            // The next round waits for a window of the same name, and would find this one if it
            // were still open.
            Player.CloseHeroCard();
        }
    }
}
