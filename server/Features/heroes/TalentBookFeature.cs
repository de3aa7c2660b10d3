using Common;
using Server.World;

namespace Server.Features;

/// <summary>The talents that heroes learn from books, and can forget again.</summary>
sealed partial class TalentBookFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.OnHero<LearnTalentBook>(TalentBookOrders.CS_TALENT_BOOK_LEARN, OnLearn);
        router.OnHero<ForgetTalentBook>(TalentBookOrders.CS_TALENT_BOOK_FORGET, OnForget);
        RegisterUnused(router);
        router.On(TalentBookOrders.CS_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY, static (session, _) => SendCounts(session));
        server.Events.Listen(GameEvent.BookGained, (player, book, _) =>
            server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GET_TALENTBOOK, book)
        );
    }

    /// <summary>Returns the books of all heroes of a player. A book appears once for each hero who knows it.</summary>
    static IEnumerable<string> BooksOfAllHeroes(Player player) =>
        player.Own<Hero>().SelectMany(static hero => hero.TalentBooks).Select(static book => book.TalentBookId);

    /// <summary>Sends how many talents from books the player's heroes have, by quality.</summary>
    static void SendCounts(Session session)
    {
        var qualities = BooksOfAllHeroes(session.Me).Select(ColorOf).ToList();
        var counts = new List<int>();
        for (var quality = TalentBookCounts.Qualities; quality > 0; quality--)
            counts.Add(qualities.Count(color => color == quality));
        session.Reply(
            TalentBookAnswers.SC_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY,
            new TalentBookCounts { Counts = counts }
        );
    }

    // ---------- learning and forgetting

    static void OnLearn(Session session, Hero hero, LearnTalentBook order)
    {
        if (
            GameTables.Get<TalentBookEffectConfig>().Find(order.Book) is not { } talent
            || order.Slot < 0
            || order.Slot >= SlotsAt(hero.Level)
            || hero.TalentBooks.Exists(book => book.NodeId == order.Slot)
        )
            return;
        if (!IsSuitable(session.Me, hero, talent))
        {
            session.Refuse("UI_FreeTalent_Unfit");
            return;
        }
        if (GameTables.Get<TalentBookPrice>().Find("Color", ColorOf(order.Book)) is not { } price)
            return;
        var money = (Currencies.IdOf(price.CapitalType), price.CapitalCount);
        if (!Costs.Pay(session, (order.Book, 1), money))
            return;
        BuildingEffects.RefundTalent(session.Me, money);
        hero.TalentBooks.Add(new() { NodeId = order.Slot, TalentBookId = order.Book });
        session.Role.LearnedTalents.Add(
            new()
            {
                SkillId = order.Book,
                HeroConfigId = hero.Config,
                HeroUid = hero.Uid,
            }
        );
        session.Server.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Config);
        session.RecalculateAndReply(
            hero,
            TalentBookAnswers.SC_TALENT_BOOK_LEARN,
            new HeroTalentBook { Slot = order.Slot, Book = order.Book }
        );
    }

    /// <summary>Makes a hero forget a talent. The player doesn't get the book back.</summary>
    static void OnForget(Session session, Hero hero, ForgetTalentBook order)
    {
        if (hero.TalentBooks.Find(book => book.NodeId == order.Slot) is not { } forgotten)
            return;
        Heroes.Forget(session.Me, hero, forgotten);
        session.RecalculateAndReply(
            hero,
            TalentBookAnswers.SC_TALENT_BOOK_FORGET,
            new ForgottenTalentBook { Hero = hero.Uid, Slot = order.Slot }
        );
    }

    /// <summary>Returns how many talents a hero of this level can learn from books.</summary>
    static int SlotsAt(int level) =>
        TalentRules.Slots(
            level,
            GameTables.Get<TalentSlotsConfig>().Rows.Select(static limit => (limit.HeroLevel, limit.MaxTalentCount))
        );

    /// <summary>Returns the quality of the best talent that a hero has from a book, or 0 without one.</summary>
    public static int BestOf(Hero hero) =>
        hero.TalentBooks.Select(static book => ColorOf(book.TalentBookId)).DefaultIfEmpty().Max();

    static int ColorOf(string book) => GameTables.Get<HeroConfig>().Find(book)?.Color ?? 0;

    /// <summary>Returns whether a hero can learn a talent in addition to those that they already have.</summary>
    static bool IsSuitable(Player player, Hero hero, TalentBookEffectConfig talent)
    {
        var learned = hero
            .TalentBooks.Select(static book => book.TalentBookId)
            .Select(static id => (GameTables.Get<TalentBookEffectConfig>().Find(id)?.TalentType ?? 0, ColorOf(id)));
        return player.Role.WorldType >= talent.WorldType
            && hero.Level >= talent.LearnLevel
            && Soldiers.IsAmong(hero.SoldierLvType, talent.SpecSoldierType.Select(int.Parse))
            && TalentRules.CanLearnBeside(talent.TalentType, ColorOf(talent.ID), learned);
    }
}
