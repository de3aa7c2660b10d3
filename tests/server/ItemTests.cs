using Server.Features;
using Server.World;

/// <summary>Tests of boxes that players open, and of letters for which they choose a hero.</summary>
public sealed class ItemTests
{
    [Fact]
    public async Task Items_give_their_contents_and_are_used_up()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var anna = server.Loop.Ask(() => server.Player("Anna"));
        static UseItem UseOf(string item, int amount, string choice = "") =>
            new()
            {
                Item = item,
                Amount = amount,
                Choice = choice,
            };

        // Uses an item that brings one kind of thing.
        void AssertBrings(string item, int amount, string gained, int count, string choice = "")
        {
            client.Ask(CS_ITEM.CS_SUB_MSG_USE_ITEM, UseOf(item, amount, choice));
            var used = client.Answer<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM);
            Assert.Equal((true, item, gained, count), (used.Succeeded, used.Item, used.Gained, used.Count));
        }

        server.Loop.Ask(() =>
        {
            foreach (
                var (item, amount) in new[]
                {
                    ("ResourcesCrop1", 3),
                    ("ReserveCamp1", 2),
                    ("Chest3", 4),
                    ("GiftHero1", 4),
                    ("LetterScrap1", 7),
                    ("TalentPages2", 11),
                    ("Exp1001", 1),
                }
            )
                Bag.Add(anna, item, amount);
            Purse.Stock(anna, 1).Maximum = 1_000_000L;
        });

        AssertBrings("ResourcesCrop1", 2, "ResCrop", 2_000);
        Assert.Equal(1, server.Loop.Ask(() => Bag.Count(anna, "ResourcesCrop1")));
        client.Ask(CS_ITEM.CS_SUB_MSG_USE_ITEM, UseOf("Chest3", 4));
        Assert.Equal("Chest3", client.Answer<UsedItemForMany>(SC_ITEM.SC_SUB_MSG_USE_ITEM2).Item);

        // For a hero whom the player already has, the letter brings a card for a star instead. The window offers this
        // card.
        AssertBrings("GiftHero1", 1, "Hero4001", 1, choice: "Hero4001");
        AssertBrings("GiftHero1", 1, "HeroUp4001", 1, choice: "HeroUp4001");
        AssertBrings("LetterScrap1", 1, "Hero3004", 1, choice: "Hero3004");
        Assert.Equal(4, server.Loop.Ask(() => Bag.Count(anna, "LetterScrap1")));
        Assert.Single(server.Loop.Ask(() => anna.Own<Hero>().Where(hero => hero.Config == "Hero4001").ToList()));

        // Pages become books of one of the colours that they allow.
        Assert.Null(client.Refusal(CS_ITEM.CS_SUB_MSG_USE_ITEM, UseOf("TalentPages2", 2)));
        Assert.Equal(
            (1, 2),
            server.Loop.Ask(() =>
                (
                    Bag.Count(anna, "TalentPages2"),
                    GameTables
                        .Get<HeroConfig>()
                        .Rows.Where(static card => card.ID.StartsWith("TalentBook") && card.Color >= 4)
                        .Sum(book => Bag.Count(anna, book.ID))
                )
            )
        );

        UseItem[] refused =
        [
            UseOf("ResourcesCrop1", 2), // more than there are
            UseOf("ResourcesCrop1", 0),
            UseOf("Exp1001", 1), // has no use of its own
            UseOf("no such thing", 1),
            UseOf("GiftHero1", 1, "Hero6001"), // not among the choices
            UseOf("GiftHero1", 1),
            UseOf("GiftHero1", 2, "Hero4002"),
            UseOf("LetterScrap1", 2, "Hero3001"),
            UseOf("GiftHero1", 1, Substitutes.ForHero),
        ];
        Assert.All(refused, order =>
        {
            client.Ask(CS_ITEM.CS_SUB_MSG_USE_ITEM, order);
            var failure = new UsedItem { Succeeded = false, Item = order.Item };
            Assert.Equal(failure, client.Answer<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM));
        });
        Assert.Equal(
            (1, 2, 4),
            server.Loop.Ask(() =>
                (Bag.Count(anna, "ResourcesCrop1"), Bag.Count(anna, "GiftHero1"), Bag.Count(anna, "LetterScrap1"))
            )
        );

        // When the player has all of these heroes, with cards for all their stars, the letter brings a substitute.
        server.Loop.Ask(() =>
        {
            foreach (
                var hero in Rewards
                    .Choices(GameTables.Get<HeroConfig>().Find("GiftHero1")!.DropGroupID)
                    .Select(static choice => choice.Id)
            )
            {
                if (!Heroes.HasHeroOf(anna, hero))
                    Heroes.Recruit(anna, hero);
                Bag.Add(anna, Heroes.StarCard(hero)!, 4);
            }
        });
        AssertBrings("GiftHero1", 1, Substitutes.ForHero, 1, choice: Substitutes.ForHero);
    }

    /// <summary>The hero is drawn among those who are of use. Without enough pieces, nothing is used up.</summary>
    [Fact]
    public async Task Pieces_of_a_portrait_become_a_hero_and_splinters_a_star()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        T Ask<T>(Func<Player, T> question) => server.Loop.Ask(() => question(server.Player("Anna")));
        void Use(string id, int times = 1) =>
            client.Ask(
                CS_ITEM.CS_SUB_MSG_USE_ITEM,
                new UseItem
                {
                    Item = id,
                    Amount = times,
                    Choice = "",
                }
            );
        Ask(static player =>
            Rewards.Give(player, [Rewards.One("HeroCardFragment02", 19), Rewards.One("HeroUpgradeFragment1", 5)])
        );
        Use("HeroCardFragment02");
        var star = new UseItem
        {
            Item = "HeroUpgradeFragment1",
            Amount = 1,
            Choice = "",
        };
        Assert.Equal("fill_not_world_type", client.Refusal(CS_ITEM.CS_SUB_MSG_USE_ITEM, star));
        Assert.Equal(
            (19, 5),
            Ask(static player => (Bag.Count(player, "HeroCardFragment02"), Bag.Count(player, "HeroUpgradeFragment1")))
        );

        Ask(static player => Rewards.Give(player, [Rewards.One("HeroCardFragment02", 1)]));
        Use("HeroCardFragment02");
        var hero = client.Answer<CombinedFragments>(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT).Card;
        Assert.Equal(5, Ask(player => Heroes.FindHeroOf(player, hero)!.Color));
        Use("HeroUpgradeFragment1");
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT);
        Assert.Equal(
            (0, 1),
            Ask(player => (Bag.Count(player, "HeroUpgradeFragment1"), Bag.Count(player, Heroes.StarCard(hero)!)))
        );

        // One answer lists everything that many pieces have brought. Pieces that could bring nobody new stay until the
        // player asks for the substitute.
        Ask(static player => Rewards.Give(player, [Rewards.One("HeroCardFragment01", 2003)]));
        Use("HeroCardFragment01", 201);
        Assert.False(client.Answer<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM).Succeeded);
        Use("HeroCardFragment01", 200);
        var gained = client.Answer<UsedItemForMany>(SC_ITEM.SC_SUB_MSG_USE_ITEM2).Gained;
        Assert.DoesNotContain(gained, static thing => thing.Item == Substitutes.ForHero);
        var left = 2003 - 10 * gained.Sum(static thing => thing.Count);
        Assert.Equal(left, Ask(static player => Bag.Count(player, "HeroCardFragment01")));
        Use("HeroCardFragment01", left / 10);
        AssertSubstitutes(left / 10);

        // Any number of pieces is handled in a single order.
        Ask(static player =>
            Rewards.Give(player, [Rewards.One("HeroCardFragment01", 100_000), Rewards.One("Chest3", 10_000)])
        );
        Use("HeroCardFragment01", 10_000);
        AssertSubstitutes(10_000);
        Use("Chest3", 10_000);
        Assert.Equal("Chest3", client.Answer<UsedItemForMany>(SC_ITEM.SC_SUB_MSG_USE_ITEM2).Item);

        // Splinters that could bring no further star are kept.
        Ask(static player =>
            Rewards.Give(player, [Rewards.One("SuperUpgradeFragment", 3000), Rewards.One("Hero6001", 1)])
        );
        Use("SuperUpgradeFragment", 100);
        var stars = client.Answer<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM).Count;
        Assert.Equal(
            (stars, 3000 - 30 * stars),
            Ask(static player =>
                (Bag.Count(player, Heroes.StarCard("Hero6001")!), Bag.Count(player, "SuperUpgradeFragment"))
            )
        );

        void AssertSubstitutes(int count)
        {
            var used = client.Answer<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM);
            Assert.Equal((true, Substitutes.ForHero, count), (used.Succeeded, used.Gained, used.Count));
        }
    }
}
