/*
 * Checks the two sources of talents: books, which a hero learns into numbered slots, and trees,
 * whose points he spends and can get back. Orders go through the client, and the results are read
 * from the hero inside Ask, from the client's answers or from the army as it is written for a
 * battle. Level and points are set directly, followed by HeroValues.Recalculate, so that attack
 * and defence are up to date before they are compared.
 */
using System.Text.Json;
using Server.World;

/// <summary>Tests of talents, which heroes learn from books and in trees.</summary>
public sealed class HeroTalentTests : HeroTest
{
    // Books, in the order of their quality.
    const string PrimerOfBlades = "TalentBook301";
    const string TheWedge = "TalentBook401";
    const string LancesInLine = "TalentBook402";
    const string BookOfTheStorm = "TalentBook501";
    const string BookOfTheRock = "TalentBook502";
    const string BookOfTheCrown = "TalentBook503";

    [Fact]
    public void A_hero_learns_what_suits_him_from_books_and_one_talent_of_each_sort()
    {
        // Picks a hero who leads foot soldiers, since the books below suit him or not by the
        // soldiers he leads.
        Hero Hero() => Anna.Own<Hero>().First(static hero => hero.SoldierType == SoldierClass.Infantry);
        T Now<T>(Func<Hero, T> read) => Ask(() => read(Hero()));
        string? Forget(int slot) =>
            client.Refusal(
                TalentBookOrders.CS_TALENT_BOOK_FORGET,
                new ForgetTalentBook { Hero = Now(static hero => hero.Uid), Slot = slot }
            );
        string? Learn(int slot, string book) =>
            client.Refusal(
                TalentBookOrders.CS_TALENT_BOOK_LEARN,
                new LearnTalentBook
                {
                    Hero = Now(static hero => hero.Uid),
                    Slot = slot,
                    Book = book,
                }
            );
        int Known() => Now(static hero => hero.TalentBooks.Count);
        // Gives one copy of each book and enough money from the start, so a refusal below comes
        // from the rules for learning and not from a missing book.
        Ask(() =>
            Rewards.Give(
                Anna,
                [
                    Rewards.One("Copper", 500_000),
                    Rewards.One("Silver", 1000),
                    .. (
                        new string[]
                        {
                            PrimerOfBlades,
                            TheWedge,
                            LancesInLine,
                            BookOfTheStorm,
                            BookOfTheRock,
                            BookOfTheCrown,
                        }
                    ).Select(static book => Rewards.One(book, 1)),
                ]
            )
        );

        Learn(0, PrimerOfBlades); // The hero's level is too low.
        Assert.Equal(0, Known());
        Ask(() =>
        {
            // Recalculating here matters: defence is read next, and its later rise of 36 must come
            // from the book alone, not from the level.
            Hero().Level = 70;
            HeroValues.Recalculate(Anna, Hero());
        });
        var defence = Now(static hero => hero.Def);
        Assert.NotNull(Learn(0, LancesInLine)); // Only heroes who lead riders can learn this.
        Assert.Null(Learn(0, BookOfTheRock));
        Assert.Equal(defence + 36, Now(static hero => hero.Def));
        Assert.NotNull(Learn(1, BookOfTheCrown)); // A hero can learn from only one great book.
        // The same slot is still free after the refusal above, so a lesser book can go into it.
        Assert.Null(Learn(1, PrimerOfBlades));
        // The hero already has a talent of the same sort, and one from a great book.
        Assert.NotNull(Learn(2, BookOfTheStorm));
        client.Ask(TalentBookOrders.CS_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY);
        // The counts add up to 2, one for each of the two books learned so far.
        Assert.Equal(
            [0, 1, 0, 1, 0, 0],
            client.Answer<TalentBookCounts>(TalentBookAnswers.SC_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY).Counts
        );
        Assert.Null(Forget(0));
        // Forgetting the great book takes its 36 defence away again and leaves the lesser book in
        // the second slot.
        Assert.Equal((1, defence), (Known(), Now(static hero => hero.Def)));

        // Some books also teach the hero's soldiers.
        var dodge = Dodge();
        // The slot has to be emptied before another book can be learned in it. Dodge is read
        // before this, so the 50 is the difference between the two books.
        Assert.Null(Forget(1));
        Assert.Null(Learn(1, TheWedge));
        Assert.Equal(dodge + 50, Dodge());

        // Dodge is read from the JSON that describes the army for a battle, in its first team. It
        // is written anew on each call, so it reflects the books known at that moment.
        int Dodge() =>
            Ask(() =>
                JsonDocument
                    .Parse(Battles.WriteArmy(Anna, Armies.Of(Anna, Hero().ArmyUID)!))
                    .RootElement.GetProperty("teams")[0]
                    .GetProperty("dodge")
                    .GetInt32()
            );
    }

    [Fact]
    public void Talents_unlock_others_and_return_their_points_when_reset()
    {
        const int sword = 1;
        Hero Hero() => Anna.Own<Hero>().First();
        T Now<T>(Func<Hero, T> read) => Ask(() => read(Hero()));
        string? Raise(int talent) =>
            client.Refusal(
                TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT,
                new RaiseTalent
                {
                    Hero = Now(hero => hero.Uid),
                    Tree = sword,
                    Talent = talent,
                }
            );
        // Sets the free points and the total alike, as if none had been spent yet.
        void Grow(int level, int points) =>
            Ask(() =>
            {
                Hero().Level = level;
                Hero().TalentPoint = points;
                Hero().AllTalentPoint = points;
                HeroValues.Recalculate(Anna, Hero());
            });
        Give("Copper", 100_000);

        Assert.Equal("HeroTalent_NoPoints", Raise(101));
        Grow(level: 41, points: 7);
        // Read after growing, so that the level's own effect on attack isn't mistaken for that of
        // the talents.
        var attack = Now(hero => hero.Atk);
        // Points are there now, but talent 102 stays closed until 101 has been raised, as the loop
        // below does.
        Assert.Equal("HeroTalent_Closed", Raise(102));
        foreach (var point in new[] { 101, 101, 102, 102, 102 })
            Assert.Null(Raise(point));
        Assert.Null(Raise(104)); // one point before it is enough
        // Two levels of 101, three of 102 and one of 104 make six points, so one of seven is left.
        // Together they add 9 + 18 + 8 = 35 to attack.
        Assert.Equal((attack + 9 + 18 + 8, 1), Now(hero => (hero.Atk, hero.TalentPoint)));

        // Forgetting the talents costs silver: 2 for each of two levels, 3 for each of three levels, and 5 for the last
        // one.
        Give("Silver", 18);
        var silver = Held("Silver");
        Assert.Null(client.Refusal(TalentOrders.CS_SUB_MSG_CLEAR_ALL_TREE, Now(hero => hero.Uid)));
        // The reset gives back all seven points, the unspent one included, and attack returns to
        // its value before the first talent.
        Assert.Equal((attack, 7, silver - 18), (Now(hero => hero.Atk), Now(hero => hero.TalentPoint), Held("Silver")));
    }

    [Fact]
    public void A_tree_of_talents_tells_what_was_learned_in_it()
    {
        const int tree = 1;
        const int other = 3;
        var uid = Ask(() =>
        {
            var hero = Anna.Own<Hero>().First();
            // The talent is put into the hero directly, so neither points nor the rules of the
            // tree play a part in what the answer shows.
            hero.Talents.Add(
                new()
                {
                    TreeId = tree,
                    NodeId = 12,
                    NodeLevel = 4,
                }
            );
            return hero.Uid;
        });
        // Sends the question and then takes the answer of the matching type. Each call asks anew,
        // so the two trees are answered separately.
        List<HeroTalentLevel> Asked(int which)
        {
            client.Ask(TalentOrders.CS_SUB_MSG_QUERY_TREE_INFO, new AskTalents { Hero = uid, Tree = which });
            return client.Answer<HeroTalents>(TalentAnswers.SC_SUB_MSG_QUERY_TREE_INFO).Talents;
        }
        var talent = Assert.Single(Asked(tree));
        Assert.Equal((tree, 12, 4), (talent.Tree, talent.Talent, talent.Level));
        // The hero has a talent, but not in this tree, so the answer must be filtered by the tree
        // that was asked for.
        Assert.Empty(Asked(other));
    }
}
