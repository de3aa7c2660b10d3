/*
 * Answers queries about talent books without changing any state: the books of one hero, whether a
 * hero can learn another, how many heroes know each book, and which heroes know a given one.
 * Register in the other part of the class calls RegisterUnused, and the answers are built from the
 * TalentBooks lists of the player's heroes.
 */
using Common;
using Server.World;

namespace Server.Features;

// Answers to requests that only come from client windows which are not in use.
sealed partial class TalentBookFeature
{
    static void RegisterUnused(Router router)
    {
        router.OnHero(TalentBookOrders.CS_TALENT_BOOK_QUERY, SendBooksOf);
        // The answer is a plain yes or no. It needs both a free slot and a suitable book in the
        // bag, so a hero with free slots still gets a no if the player owns no fitting book.
        router.OnHero(TalentBookOrders.CS_TALENT_BOOK_HERO_CAN_LEARN_QUERY, static (session, hero) =>
            session.Reply(
                TalentBookAnswers.SC_TALENT_BOOK_HERO_CAN_LEARN_QUERY,
                new TalentBookRoom { Hero = hero.Uid, CanLearn = CanLearnMore(session.Me, hero) }
            )
        );
        router.On(TalentBookOrders.CS_TALENT_BOOK_LEARNT_QUERY, static (session, _) => SendLearnedBooks(session));
        router.On<string>(TalentBookOrders.CS_TALENT_BOOK_HERO_QUERY, SendHeroesWith);
    }

    /// <summary>
    /// Sends each book with the slot it occupies. A hero without books gets an empty list, not
    /// silence.
    /// </summary>
    static void SendBooksOf(Session session, Hero hero) =>
        session.Reply(
            TalentBookAnswers.SC_TALENT_BOOK_QUERY,
            new HeroTalentBooks
            {
                Books =
                [
                    .. hero.TalentBooks.Select(static book => new HeroTalentBook
                    {
                        Slot = book.NodeId,
                        Book = book.TalentBookId,
                    }),
                ],
            }
        );

    /// <summary>
    /// Counts by grouping equal books, as BooksOfAllHeroes repeats a book for each hero who knows
    /// it. If two heroes know book A and one knows B, the answer is A with 2 and B with 1. Books
    /// that nobody knows are left out.
    /// </summary>
    static void SendLearnedBooks(Session session) =>
        session.Reply(
            TalentBookAnswers.SC_TALENT_BOOK_LEARNT_QUERY,
            new LearnedTalentBooks
            {
                Books =
                [
                    .. BooksOfAllHeroes(session.Me)
                        .GroupBy(static book => book)
                        .Select(static same => new LearnedTalentBook { Book = same.Key, HeroCount = same.Count() }),
                ],
            }
        );

    /// <summary>
    /// Heroes are named by their Config, not by their Uid as in the answer about free room. An
    /// unknown book leads to an empty list.
    /// </summary>
    static void SendHeroesWith(Session session, string book) =>
        session.Reply(
            TalentBookAnswers.SC_TALENT_BOOK_HERO_QUERY,
            new HeroesWithTalentBook
            {
                Heroes =
                [
                    .. session
                        .Me.Own<Hero>()
                        .Where(hero => hero.TalentBooks.Exists(learned => learned.TalentBookId == book))
                        .Select(static hero => hero.Config),
                ],
            }
        );

    /// <summary>Returns whether the hero has room for another talent, and the player has a suitable book.</summary>
    static bool CanLearnMore(Player player, Hero hero) =>
        hero.TalentBooks.Count < SlotsAt(hero.Level)
        && GameTables
            .Get<TalentBookEffectConfig>()
            .Rows.Any(talent => Bag.Count(player, talent.ID) > 0 && IsSuitable(player, hero, talent));
}
