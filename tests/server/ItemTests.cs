using Server.World;

/// <summary>
/// Tests of items that players use: boxes, letters for which they choose a hero, and pieces that they put together.
/// </summary>
public sealed class ItemTests : PlayerTest
{
    const string CartOfCrop = "ResourcesCrop1";
    const string GoldenChest = "Chest3";
    const string LetterOfService = "GiftHero1";
    const string TornLetter = "LetterScrap1";
    const string PortraitPiece = "HeroCardFragment01";
    const string FinePortraitPiece = "HeroCardFragment02";
    const string StarSplinter = "HeroUpgradeFragment1";
    const string GildedPages = "TalentPages2";

    void Give(string item, int amount) => Ask(() => Rewards.Give(Anna, [Rewards.One(item, amount)]));

    int Held(string item) => Ask(() => Bag.Count(Anna, item));

    static UseItem OrderOf(string item, int amount, string choice = "") =>
        new()
        {
            Item = item,
            Amount = amount,
            Choice = choice,
        };

    void Use(string item, int amount = 1) => client.Ask(CS_ITEM.CS_SUB_MSG_USE_ITEM, OrderOf(item, amount));

    /// <summary>Uses items that bring one kind of thing.</summary>
    void AssertBrings(string item, int amount, string gained, int count, string choice = "")
    {
        client.Ask(CS_ITEM.CS_SUB_MSG_USE_ITEM, OrderOf(item, amount, choice));
        var used = client.Answer<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM);
        Assert.Equal((true, item, gained, count), (used.Succeeded, used.Item, used.Gained, used.Count));
    }

    [Fact]
    public void Items_give_their_contents_and_are_used_up()
    {
        Ask(() => Purse.Stock(Anna, Purse.Crop).Maximum = 1_000_000L);
        Give(CartOfCrop, 3);
        AssertBrings(CartOfCrop, amount: 2, "ResCrop", count: 2_000);
        Assert.Equal(1, Held(CartOfCrop));

        Give(GoldenChest, 4);
        Use(GoldenChest, 4);
        Assert.Equal(GoldenChest, client.Answer<UsedItemForMany>(SC_ITEM.SC_SUB_MSG_USE_ITEM2).Item);
    }

    [Fact]
    public void Letters_bring_the_hero_whom_the_player_chooses()
    {
        Give(LetterOfService, 3);
        Give(TornLetter, 7);
        AssertBrings(LetterOfService, amount: 1, "Hero4001", count: 1, choice: "Hero4001");
        // The player has this hero now, so the window offers a card for a star instead.
        AssertBrings(LetterOfService, amount: 1, "HeroUp4001", count: 1, choice: "HeroUp4001");
        Assert.Single(Ask(() => Anna.Own<Hero>().Where(hero => hero.Config == "Hero4001").ToList()));
        AssertBrings(TornLetter, amount: 1, "Hero3004", count: 1, choice: "Hero3004");
        Assert.Equal(4, Held(TornLetter));

        // When the player has all of these heroes, with cards for all their stars, the letter brings a substitute.
        Ask(() =>
        {
            var choices = Rewards.Choices(GameTables.Get<HeroConfig>().Find(LetterOfService)!.DropGroupID);
            foreach (var hero in choices.Select(static choice => choice.Id))
            {
                if (!Heroes.HasHeroOf(Anna, hero))
                    Heroes.Recruit(Anna, hero);
                Bag.Add(Anna, Heroes.StarCard(hero)!, 4);
            }
        });
        AssertBrings(LetterOfService, amount: 1, Substitutes.ForHero, count: 1, choice: Substitutes.ForHero);
    }

    /// <summary>Five pages become one book, of one of the colours that these pages allow.</summary>
    [Fact]
    public void Talent_pages_become_books()
    {
        Give(GildedPages, 11);
        Assert.Null(client.Refusal(CS_ITEM.CS_SUB_MSG_USE_ITEM, OrderOf(GildedPages, 2)));
        Assert.Equal(1, Held(GildedPages));
        var books = GameTables
            .Get<HeroConfig>()
            .Rows.Where(static card => card.ID.StartsWith("TalentBook") && card.Color >= 4);
        Assert.Equal(2, books.Sum(book => Held(book.ID)));
    }

    [Fact]
    public void Orders_that_make_no_sense_use_up_nothing()
    {
        Give(CartOfCrop, 1);
        Give("Exp1001", 1);
        Give(LetterOfService, 2);
        Give(TornLetter, 4);
        UseItem[] refused =
        [
            OrderOf(CartOfCrop, 2), // The player has only one.
            OrderOf(CartOfCrop, 0),
            OrderOf("Exp1001", 1), // This item has no use of its own.
            OrderOf("no such thing", 1),
            OrderOf(LetterOfService, 1, "Hero6001"), // The letter doesn't offer this hero.
            OrderOf(LetterOfService, 1), // The player has chosen no hero.
            OrderOf(LetterOfService, 2, "Hero4002"), // Two letters can't bring the same hero.
            OrderOf(TornLetter, 2, "Hero3001"), // Two heroes need six scraps.
            OrderOf(LetterOfService, 1, Substitutes.ForHero), // There are still heroes to choose from.
        ];
        Assert.All(refused, order =>
        {
            client.Ask(CS_ITEM.CS_SUB_MSG_USE_ITEM, order);
            var failure = new UsedItem { Succeeded = false, Item = order.Item };
            Assert.Equal(failure, client.Answer<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM));
        });
        Assert.Equal((1, 2, 4), (Held(CartOfCrop), Held(LetterOfService), Held(TornLetter)));
    }

    /// <summary>
    /// The hero is chosen at random among those who are of use. Without enough pieces, nothing is used up.
    /// </summary>
    [Fact]
    public void Pieces_of_a_portrait_become_a_hero_and_splinters_a_star()
    {
        Give(FinePortraitPiece, 19);
        Give(StarSplinter, 5);
        Use(FinePortraitPiece);
        Assert.Equal("fill_not_world_type", client.Refusal(CS_ITEM.CS_SUB_MSG_USE_ITEM, OrderOf(StarSplinter, 1)));
        Assert.Equal((19, 5), (Held(FinePortraitPiece), Held(StarSplinter)));

        Give(FinePortraitPiece, 1);
        Use(FinePortraitPiece);
        var hero = client.Answer<CombinedFragments>(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT).Card;
        Assert.Equal(5, Ask(() => Heroes.FindHeroOf(Anna, hero)!.Color));
        // This hero is the first one for whom the splinters can bring a star.
        Use(StarSplinter);
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT);
        Assert.Equal((0, 1), (Held(StarSplinter), Held(Heroes.StarCard(hero)!)));
    }

    /// <summary>
    /// One answer lists everything that many pieces have brought. Pieces that could bring nobody new stay until the
    /// player asks for the substitute.
    /// </summary>
    [Fact]
    public void Many_pieces_can_be_put_together_in_one_order()
    {
        const int pieces = 2003;
        const int ofHero = 10;
        Give(PortraitPiece, pieces);
        Use(PortraitPiece, pieces / ofHero + 1);
        Assert.False(client.Answer<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM).Succeeded);
        Use(PortraitPiece, pieces / ofHero);
        var gained = client.Answer<UsedItemForMany>(SC_ITEM.SC_SUB_MSG_USE_ITEM2).Gained;
        Assert.DoesNotContain(gained, static thing => thing.Item == Substitutes.ForHero);
        var left = pieces - ofHero * gained.Sum(static thing => thing.Count);
        Assert.Equal(left, Held(PortraitPiece));
        AssertBrings(PortraitPiece, amount: left / ofHero, Substitutes.ForHero, count: left / ofHero);

        // There is no limit to the amount.
        Give(PortraitPiece, 100_000);
        AssertBrings(PortraitPiece, amount: 10_000, Substitutes.ForHero, count: 10_000);
        Give(GoldenChest, 10_000);
        Use(GoldenChest, 10_000);
        Assert.Equal(GoldenChest, client.Answer<UsedItemForMany>(SC_ITEM.SC_SUB_MSG_USE_ITEM2).Item);
    }

    [Fact]
    public void Splinters_that_could_bring_no_further_star_are_kept()
    {
        const int splinters = 3000;
        const int ofStar = 30;
        Give("Hero6001", 1);
        Give("SuperUpgradeFragment", splinters);
        Use("SuperUpgradeFragment", splinters / ofStar);
        var stars = client.Answer<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM).Count;
        Assert.InRange(stars, 1, 10);
        Assert.Equal(
            (stars, splinters - ofStar * stars),
            (Held(Heroes.StarCard("Hero6001")!), Held("SuperUpgradeFragment"))
        );
    }
}
