/// <summary>A player gets a reward, opens it, reads about its contents and chooses some of them.</summary>
public sealed class ItemsJourney : ServerJourney
{
    /// <summary>
    /// Asks the client, not the server, so the number only changes once the client has heard of it.
    /// </summary>
    static int Held(string item) => API.DataService.Running<MaterialInfoService>()!.GetMaterialCardCount(item);

    [Fact]
    public void A_chest_is_opened_and_a_letter_answered()
    {
        BeginNewRole();
        Player.Wait(2);
        Give(
            new(DropKind.Item, "Chest3", 6),
            new(DropKind.Item, "GiftHero1", 1),
            new(DropKind.Money, "Copper", 2500),
            new(DropKind.Resource, "ResWood", 800)
        );
        Player.Until("RewardPanel");
        Picture("reward-flying");
        Player.UntilGone("RewardPanel");
        Assert.Equal(6, Held("Chest3"));

        OpenTwoChests();
        InviteAHeroByLetter();

        // A reward that comes during a change of scene shows after it.
        Player.Wait(1);
        // Starts the change of scene and doesn't wait for it, so that the copper arrives on the
        // way. When the reward shows, the city must be open and the travelling over.
        API.CommonUI.GotoCityScene(API.Role.MainCityUID, MainCity: true, default);
        Give(new Drop(DropKind.Money, "Copper", 100));
        Player.Until("RewardPanel");
        Assert.True(In(SceneType.MainCityScene) && !API.CommonUI.CloudLoading!.Travelling);
    }

    void OpenTwoChests()
    {
        API.UIService.Open<ItemDetailPanelService>(
            new ItemDetailPanelService.Arguments(new AwardItemCellData("Chest3", 6), 6)
        );
        Player.Until("ItemDetailPanel");
        Picture("item-detail");
        Player.Tap("ItemDetailPanel/UI/BtnUse");
        Player.Tap("ItemUsePanel/UseMultie/Amount/BtnAdd");
        Picture("item-use");
        Player.Tap("ItemUsePanel/UseMultie/BtnLeft");
        Player.Until("FullRewardPanel");
        Picture("reward-full");
        // The amount starts at 1 and one tap on the plus makes it 2, so 6 minus 2 chests remain.
        Assert.Equal(4, Held("Chest3"));
        Player.Tap("FullRewardPanel/RewardArea/BtnSure");
        Player.Wait(0.6);
    }

    void InviteAHeroByLetter()
    {
        Player.Tap("MainPanel/RightBottomPart/LayoutGroup/BagButton");
        Player.Until("HeroCardsPanel");
        Picture("roster-heroes");
        Player.Tap("HeroCardsPanel/BtnToggles/Items");
        Picture("roster-items");
        var cards = PartsOf<HeroItem>("HeroCardsPanel/Item/Scroll");
        // The letter is found by its id among the cells, some of which may have no mGeneral.
        // Single throws if the letter is missing or is listed twice.
        Hand.Tap(cards.Single(card => card.mGeneral?.strID == "GiftHero1").Owner);
        Player.Until("ItemChoicePanel");
        Picture("item-choice");
        Player.Tap("ItemChoicePanel/Detail/Choice/BtnOK");
        Player.Until(() => Held("GiftHero1") == 0, "The letter was not answered");
        Picture("item-hero");
        Player.CloseHeroCard();
        // Both windows must be gone, because the next tap is meant for the page beneath them.
        Player.Until(
            () => SceneView.Find("GetHeroCradPanel") == null && SceneView.Find("RewardPanel") == null,
            "The hero's window did not close"
        );
        Player.Tap("HeroCardsPanel/BtnToggles/HeroBook");
        Picture("roster-book");
        Player.Tap("HeroCardsPanel/Top/Close");
        Player.Until("MainPanel");
        Assert.Contains(Anna.Own<Hero>(), hero => hero.Config == "Hero4001");
    }

    [Fact]
    public void Items_that_cannot_be_used_in_the_bag_lead_to_the_right_window()
    {
        BeginNewRole();
        (string Item, string Window)[] places =
        [
            ("WorldRefreshCard", "PubRecruitPanel"),
            ("AppearanceFragment", "ChangeSkinPanel"),
            ("Exp1001", "HeroCardsPanel"),
            ("EquipBlade3", "HeroCardsPanel"),
        ];
        Give([.. places.Select(static place => new Drop(DropKind.Item, place.Item, 1))]);
        foreach (var (item, window) in places)
        {
            // All items are given at once, but each must have reached the client before its card
            // can be looked up for the window.
            Player.Until(() => Held(item) > 0, "The item did not arrive");
            API.UIService.Open<ItemUsePanelService>(
                new ItemUsePanelService.Arguments(
                    API.DataService.Running<MaterialInfoService>()!.GetMaterialCard(item)!
                )
            );
            Player.Until("ItemUsePanel");
            // The best blade can't be forged into anything else, so it only leads to the heroes' equipment.
            Player.Tap($"ItemUsePanel/{(item == "EquipBlade3" ? "ShowEquip" : "Elsewhere")}/BtnLeft");
            Player.Until(window);
            // Two items in a row lead to HeroCardsPanel. If it stayed open after the first, the
            // wait for the second would succeed without a new window.
            API.UIService.CloseAllNormalUI();
        }
    }

    [Fact]
    public void Hundreds_of_hero_pieces_can_be_combined_at_once()
    {
        const string piece = "HeroCardFragment01";
        BeginNewRole();
        Give(new Drop(DropKind.Item, piece, 453));
        Player.Until(static () => Held(piece) > 0 && SceneView.Find("RewardPanel") == null, "The items did not arrive");
        // Taken before the pieces are combined, so that the heroes whom the player had from the
        // start can be left out later.
        var ownedHeroes = GetOwnedHeroes();
        var possibleCards = ItemContents.Find(piece, out _, includesSecondGroup: true).ConvertAll(card => card.strID);
        API.UIService.Open<ItemUsePanelService>(
            new ItemUsePanelService.Arguments(API.DataService.Running<MaterialInfoService>()!.GetMaterialCard(piece)!)
        );
        Player.Tap("ItemUsePanel/UseMultie/Amount/InputField");
        Player.Do("key backspace");
        Player.Wait(0.2);
        // An empty input field shows the whole amount. What the player types next replaces it.
        Player.Do("type 7");
        Player.Wait(0.2);
        Assert.Equal("7", InputOf("ItemUsePanel/UseMultie/Amount/InputField"));
        // Empties the field again, so that the whole amount is used and not the 7 typed above.
        Player.Do("key backspace");
        Picture("item-pieces");
        Player.Tap("ItemUsePanel/UseMultie/BtnLeft");
        Player.Until("FullRewardPanel");
        Picture("item-pieces-together");
        // Of 453 pieces, 450 are used up. The remaining 3 stay in the bag, although the whole
        // amount was chosen.
        Assert.Equal(3, Held(piece));
        // The client must have listed each hero that the server has drawn.
        var newHeroes = GetOwnedHeroes().Except(ownedHeroes).ToList();
        // Except compares ids and drops repeats, so a hero drawn twice counts once, and one whom
        // the player already had doesn't count. The list must not be empty, or the next check
        // would pass without testing anything.
        Assert.NotEmpty(newHeroes);
        Assert.Empty(newHeroes.Except(possibleCards));
        Player.Tap("FullRewardPanel/RewardArea/BtnSure");
        Player.Wait(0.6);
        // The right side is only looked up if the first window is missing, so the result is null
        // only when neither window is there.
        Assert.Null(SceneView.Find("FullRewardPanel") ?? SceneView.Find("GetHeroCradPanel"));
    }

    /// <summary>Returns the ids of the heroes that the server has given to the player.</summary>
    List<string> GetOwnedHeroes() =>
        Server.Loop.Ask(() => Anna.Own<Hero>().Select(static hero => hero.Config).ToList());

    /// <summary>
    /// Gives the things in the world and then shows them to Anna's session, which opens the reward
    /// window. Both happen in one visit to the server's loop. It doesn't wait for the client, so
    /// callers must do that before they read the bag.
    /// </summary>
    void Give(params List<Drop> drops) =>
        Server.Loop.Ask(() =>
        {
            Rewards.Show(Server.Sessions[Anna], Rewards.Give(Anna, drops));
        });
}
