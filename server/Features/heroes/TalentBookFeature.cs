using Common;
using Server.World;

namespace Server.Features;

/// <summary>The talents that heroes learn from books, and can forget again.</summary>
sealed class TalentBookFeature(LocalServer server) : IFeature
{
    const string Slot = "node id";
    const string Book = "talent book id";
    const string Known = "skill_learn_rec";

    public void Register(Router router)
    {
        On(router, TalentBookOrders.CS_TALENT_BOOK_LEARN, OnLearn);
        On(router, TalentBookOrders.CS_TALENT_BOOK_QUERY, static (session, hero, _) =>
            session.Reply(
                TalentBookAnswers.SC_TALENT_BOOK_QUERY,
                [.. Listed(Books(hero).Select(static book => (object[])[book.Int(Slot), book.Text(Book)]))]
            )
        );
        On(router, TalentBookOrders.CS_TALENT_BOOK_FORGET, OnForget);
        On(router, TalentBookOrders.CS_TALENT_BOOK_HERO_CAN_LEARN_QUERY, static (session, hero, _) =>
            session.Reply(
                TalentBookAnswers.SC_TALENT_BOOK_HERO_CAN_LEARN_QUERY,
                hero.Uid,
                MayLearnMore(session.Me, hero) ? 1 : 0
            )
        );
        router.On(TalentBookOrders.CS_TALENT_BOOK_LEARNT_QUERY, static (session, _) =>
            session.Reply(
                TalentBookAnswers.SC_TALENT_BOOK_LEARNT_QUERY,
                [
                    .. Listed(
                        AllBooks(session.Me)
                            .GroupBy(static book => book)
                            .Select(static same => (object[])[same.Key, same.Count()])
                    ),
                ]
            )
        );
        router.On(TalentBookOrders.CS_TALENT_BOOK_HERO_QUERY, static (session, args) =>
        {
            var wanted = args.Text();
            session.Reply(
                TalentBookAnswers.SC_TALENT_BOOK_HERO_QUERY,
                [
                    .. Listed(
                        session
                            .Me.Own(Schema.HeroOwner)
                            .Where(hero => Books(hero).Any(book => book.Text(Book) == wanted))
                            .Select(static hero => (object[])[hero.Text("Config")])
                    ),
                ]
            );
        });
        router.On(TalentBookOrders.CS_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY, static (session, _) =>
        {
            const int best = 6;
            var colors = AllBooks(session.Me).Select(ColorOf).ToList();
            session.Reply(
                TalentBookAnswers.SC_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY,
                [.. Enumerable.Range(0, best).Select(worse => (object)colors.Count(color => color == best - worse))]
            );
        });
        server.Events.Listen(GameEvent.BookGained, (player, book, _) =>
            server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GET_TALENTBOOK, book)
        );
    }

    static void On(Router router, Order what, Action<Session, Thing, Args> answer) => router.On(what, (session, args) =>
        {
            if (Heroes.Of(session.Me, args.Text()) is { } hero)
                answer(session, hero, args);
        });

    /// <summary>Returns the number of rows, followed by the values of each.</summary>
    static IEnumerable<object> Listed(IEnumerable<object[]> rows)
    {
        var all = rows.ToList();
        return [all.Count, .. all.SelectMany(static row => row)];
    }

    static IReadOnlyList<Row> Books(Thing hero) => hero.Table("TalentBookRec").Rows;

    static IEnumerable<string> AllBooks(Player player) =>
        player.Own(Schema.HeroOwner).SelectMany(Books).Select(static book => book.Text(Book));

    static void OnLearn(Session session, Thing hero, Args args)
    {
        var slot = args.Int();
        var id = args.Text();
        if (
            GameTables.Get("TalentBookEffect").Find("ID", id) is not { } talent
            || slot < 0
            || slot >= SlotsAt(hero.Int("Level"))
            || Books(hero).Any(book => book.Int(Slot) == slot)
        )
            return;
        if (!IsSuitable(session.Me, hero, talent))
        {
            session.Refuse("UI_FreeTalent_Unfit");
            return;
        }
        if (GameTables.Get("TalentBook").Find("Color", ColorOf(id)) is not { } price)
            return;
        var money = (Purse.MoneyIds[price.Int("CapitalType") - 1], price.Long("CapitalCount"));
        if (!Costs.Pay(session, (id, 1), money))
            return;
        BuildingEffects.RefundTalent(session.Me, money);
        hero.Table("TalentBookRec").Add((Slot, slot), (Book, id));
        session
            .Role.Table(Known)
            .Add(("skill id", id), ("hero config id", hero.Text("Config")), ("hero uid", hero.Uid));
        HeroValues.Recalculate(session.Me, hero);
        session.Server.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Text("Config"));
        session.Reply(TalentBookAnswers.SC_TALENT_BOOK_LEARN, slot, id);
    }

    /// <summary>Makes a hero forget a talent. The player doesn't get the book back.</summary>
    static void OnForget(Session session, Thing hero, Args args)
    {
        var slot = args.Int();
        if (Books(hero).FirstOrDefault(book => book.Int(Slot) == slot) is not { } known)
            return;
        hero.Table("TalentBookRec").Remove(known);
        var all = session.Role.Table(Known);
        if (
            all.Rows.FirstOrDefault(row =>
                row.Text("hero uid") == hero.Uid && row.Text("skill id") == known.Text(Book)
            ) is
            { } row
        )
            all.Remove(row);
        HeroValues.Recalculate(session.Me, hero);
        session.Reply(TalentBookAnswers.SC_TALENT_BOOK_FORGET, hero.Uid, slot);
    }

    static int SlotsAt(int level) =>
        TalentRules.Slots(
            level,
            GameTables
                .Get("TalentBookConfig")
                .Rows.Select(static row => (row.Int("HeroLevel"), row.Int("MaxTalentCount")))
        );

    /// <summary>Returns the stars of the best talent that a hero has from a book, or 0 without one.</summary>
    public static int BestOf(Thing hero) =>
        Books(hero).Select(static book => ColorOf(book.Text(Book))).DefaultIfEmpty().Max();

    static int ColorOf(string book) => GameTables.Get("Hero").Find("ID", book)?.Int("Color") ?? 0;

    static bool IsSuitable(Player player, Thing hero, PlainRow talent)
    {
        var held = Books(hero)
            .Select(static book => book.Text(Book))
            .Select(static id =>
                (GameTables.Get("TalentBookEffect").Find("ID", id)?.Int("TalentType") ?? 0, ColorOf(id))
            );
        return player.Thing.Int("WorldType") >= talent.Int("WorldType")
            && hero.Int("Level") >= talent.Int("LearnLevel")
            && Soldiers.IsAmong(hero.Int("SoldierLvType"), talent.List("SpecSoldierType").Select(int.Parse))
            && TalentRules.GoesWith(talent.Int("TalentType"), ColorOf(talent["ID"]), held);
    }

    /// <summary>Returns whether the hero has room for another talent, and the player has a suitable book.</summary>
    static bool MayLearnMore(Player player, Thing hero) =>
        Books(hero).Count < SlotsAt(hero.Int("Level"))
        && GameTables
            .Get("TalentBookEffect")
            .Rows.Any(talent => Bag.Count(player, talent["ID"]) > 0 && IsSuitable(player, hero, talent));
}
