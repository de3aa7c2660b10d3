/// <summary>Tests of rewards from shops and challenges, and of the windows that show them.</summary>
public sealed class RewardsJourney : ServerJourney
{
    [Fact]
    public void Exploits_buy_goods_and_steps_of_the_challenge_are_rewarded()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            var lord = Anna.Role;
            (lord.ExploitCur, lord.GernalChallengLevel) = (5000, 12);
            // Replace the shop's random goods, because a hero among them would show a card before anything else.
            foreach (var (place, offer) in lord.ExploitShopSlots.Zip(GameTables.Get("ShopExploit").Rows))
                place.Index = offer.Int("ID");
        });
        Server.Clock.Advance(1);
        Player.Until("GrowthButton");
        Picture("growth-hud");
        Player.Tap("GrowthButton");
        Player.Until("GrowthRewardPanel");
        Picture("growth");

        BuyInExploitShop();
        TakeRewardOfChallenge();
    }

    void BuyInExploitShop()
    {
        Player.Tap("GrowthRewardPanel/UI/Exploit/BtnGo");
        Player.Until("ExploitShopPanel");
        Picture("exploit-shop");
        Player.Tap("ExploitShopPanel/FF/OpenPart/LoopVerticalScrollRect/Content/GoodItemCell/BuyBtn");
        Picture("exploit-buy");
        // While the question is open, its button must be disabled or enabled as soon as the player's exploit changes.
        foreach (var exploits in new int[] { 0, 5000 })
        {
            Server.Loop.Ask(() => Anna.Role.ExploitCur = exploits);
            Player.Until(
                () => CanPress("ExploitShopPanel/FF/ConfirmPurchasePanel/Info/CButton") == exploits > 0,
                "The button did not change"
            );
        }
        Player.Tap("ExploitShopPanel/FF/ConfirmPurchasePanel/Info/CButton");
        Player.Until(
            () => API.DataService.Running<ShopDataService>()!.ExploitGoods.Exists(place => place.State),
            "Nothing was bought"
        );
        Picture("exploit-bought");
        Player.Tap("ExploitShopPanel/Close");
    }

    void TakeRewardOfChallenge()
    {
        Player.Tap("GrowthRewardPanel/UI/Challenge/BtnGo");
        Player.Until("HeroChallengeRewardPanel/RewardPart/LoopVerticalScrollRect/Content/GernalRewardItemCell");
        Picture("challenge-rewards");
        Player.Tap("GernalRewardItemCell/btnGetReward");
        Player.Until(() => Server.Loop.Ask(() => Anna.Role.TakenStageRewards.Count) == 1, "The reward did not arrive");
        Picture("challenge-rewarded");
    }

    [Fact]
    public void A_talent_book_from_a_shop_opens_and_lists_no_prizes()
    {
        const int book = 17;
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            var lord = Anna.Role;
            lord.ExploitCur = 5000;
            foreach (var place in lord.ExploitShopSlots)
                place.Index = book;
        });
        Player.Until("MainPanel");
        API.UIService.Open<ExploitShopPanelService>();
        Player.Tap("ExploitShopPanel/FF/OpenPart/LoopVerticalScrollRect/Content/GoodItemCell/BuyBtn");
        Player.Tap("ExploitShopPanel/FF/ConfirmPurchasePanel/Info/CButton");
        Player.Until("ObtainFreeTalentPanel");
        Picture("talent-book");
        Assert.Null(SceneView.Find("RewardPanel"));

        // Books that arrive while the window is open show in the same window, one after the other.
        string Name() => TextOf("ObtainFreeTalentPanel/UI/Name");
        string[] more = ["TalentBook301", "TalentBook504"];
        ChangeWorld(() =>
        {
            foreach (var id in more)
                Server.Events.Tell(Anna, GameEvent.BookGained, id);
        });
        foreach (var id in more)
        {
            Player.Tap("ObtainFreeTalentPanel/UI/sure");
            Assert.Equal(API.Text.GetUIString("UI_FreeTalent_13", API.Text.GetNameString(id)), Name());
        }
        Player.Tap("ObtainFreeTalentPanel/UI/sure");
        Player.Until(
            static () => SceneView.Find("ObtainFreeTalentPanel") == null,
            "The window did not close after the last book"
        );
    }

    /// <summary>
    /// Tables give the same hero to every player. A player who already has the hero gets a card for a star instead.
    /// </summary>
    [Fact]
    public void A_hero_that_the_player_already_has_becomes_a_star_card()
    {
        const string firstHero = "Hero3001";
        const string newHero = "Hero4006";
        const string shownHero = "Hero4001";
        BeginNewRole();
        Player.Until("MainPanel");
        // This hero has already been shown among other rewards, so the window for new heroes must not open again.
        GiveHero(shownHero);
        API.UIService.Open<FullRewardPanelService>(new FullRewardClass { items = [new(shownHero, 1)] });
        Player.Until("FullRewardPanel");
        API.UIService.Close<FullRewardPanelService>();
        foreach (var hero in new string[] { firstHero, shownHero })
        {
            API.CommonUI.ShowAwardPanel([new AwardItemCellData(hero, 1)]);
            Player.Until("RewardPanel/Content");
            Assert.Null(SceneView.Find("GetHeroCradPanel"));
            Player.UntilGone("RewardPanel");
        }

        GiveHero(newHero);
        API.CommonUI.ShowAwardPanel([new AwardItemCellData(newHero, 1)]);
        Player.Until("GetHeroCradPanel");

        void GiveHero(string id)
        {
            Server.Loop.Ask(() => Rewards.Give(Anna, [new(DropKind.Hero, id, 1)]));
            Player.Until(
                () => API.DataService.Running<GeneralInfoService>()!.IsGeneralGainedByID(id),
                "The hero did not arrive"
            );
        }
    }
}
