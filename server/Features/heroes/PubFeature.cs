using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Guests come to the tavern when the player sends a letter. He talks with them: who likes him enough joins, and who has heard
/// enough leaves. What somebody thinks of him stays for the next visit.
/// </summary>
sealed class PubFeature(LocalServer server) : IFeature
{
    const int Interact = 0, Draw = 1, FreeDraws = 2, Play = 4, InviteFriend = 6, Played = 7;
    const int Good = 1, Stays = 0, Leaves = 1, Joins = 2;
    const int AtTable = 1, Gone = 2;
    const int FirstGuests = 0, City = 1, World = 3;
    const int Usual = 0, Withdrawn = 1, Free = 2;
    const int ForMoney = 1, ForNothing = 2, Game = 4;
    const int Offered = 1, Taken = 2, Refused = 3;

    /// <summary>What one can say or give, by the table of it.</summary>
    const int Oath = 1, Greet = 2, Ale = 3, Feast = 4, Blade = 5, Debt = 6, Dice = 7;

    const int Tavern = 6, Castle = 1, Seats = 5, Tries = 3;
    const int MainRoad = 1, OneIn = 4, MostGifts = 3;
    const string Gift = "Exp1001", FreshMap = "WorldRefreshCard";

    /// <summary>How often each end of a game comes, out of a hundred: the worst first.</summary>
    static readonly int[] luck = [50, 26, 20, 4];

    /// <summary>Best places first: the middle, then to both sides.</summary>
    static readonly int[] places = [2, 1, 3, 0, 4];

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Draw, (session, args) => OnDraw(session, args.Int(), args.Int()));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Interact, (session, args) => OnInteract(session, args.Int(), args.Int()));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, Play, (session, args) => OnPlay(session, args.Int(), args.Int(), args.Int()));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB, InviteFriend, (session, args) => OnInviteFriend(session, args.Text()));
        router.EverySecond(now => { foreach (var player in server.World.Players) EndPauses(player, now); });
        router.EveryDay(player =>
        {
            foreach (var pack in Packs(player)) (pack["refresh count"], pack["daily free uses"]) = (0, 0);
            Renew(player);
        });
        server.Events.Listen(GameEvent.Entered, (player, _, _) => Renew(player));
        server.Events.Listen(GameEvent.Built, (player, _, _) => Renew(player));
    }

    static IReadOnlyList<Row> Packs(Player player) => player.Thing.Table("pub_cardpack_refresh_rec").Rows;
    static PlainRow Terms(Row pack) => GameTables.Get("PubCardPackConf").Find("CardPackID", pack.Int("pack id"))!;

    static int LevelOf(Player player, int building) =>
        player.City(player.Thing.Text("MainCityUID"))?.Table("BuildingIndexRec").RowBy("building type", building)?.Int("level") ?? 0;

    // ---------- letters

    /// <summary>Brings the letters that the player may write by now, and what is free.</summary>
    void Renew(Player player)
    {
        if (LevelOf(player, Tavern) == 0) return;
        Offer(FirstGuests);
        Offer(City);
        if (LevelOf(player, Castle) >= GameTables.Setting("RecruitCastelLevel")) Offer(World);
        ShowFree(player);

        void Offer(int source)
        {
            if (Packs(player).FirstOrDefault(pack => pack.Int("source slot") == source) is { } known)
            {
                known["cool-down interval"] = PauseOf(source);
                return;
            }
            var id = source + 1;
            player.Thing.Table("pub_cardpack_refresh_rec").Add(("pack id", id), ("source slot", source),
                ("cool-down interval", PauseOf(source)));
        }

        // A better tavern brings letters to the city sooner.
        long PauseOf(int source) => source == City ? BuildingEffects.LetterPause(player) : 0;
    }

    static bool IsFree(Row pack) => pack.Int("state") != Withdrawn && pack.Long("cool-down start") == 0
        && Terms(pack).Int("DailyFreeCount") > pack.Int("daily free uses");

    void ShowFree(Player player)
    {
        foreach (var pack in Packs(player))
            if (pack.Int("state") != Withdrawn) pack["state"] = IsFree(pack) ? Free : Usual;
        server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_PUB, FreeDraws, Packs(player).Count(IsFree));
    }

    void EndPauses(Player player, long now)
    {
        var over = Packs(player).Where(pack => pack.Long("cool-down start") is > 0 and var start && now >= start + pack.Long("cool-down interval")).ToList();
        foreach (var pack in over) pack["cool-down start"] = 0L;
        if (over.Count > 0) ShowFree(player);
    }

    void OnDraw(Session session, int source, int id)
    {
        var player = session.Me;
        if (Packs(player).FirstOrDefault(row => row.Int("source slot") == source && row.Int("pack id") == id) is not { } pack || pack.Int("state") == Withdrawn) return;
        var terms = Terms(pack);
        if (terms.Int("DailyMaxCount") is > 0 and var most && pack.Int("refresh count") >= most)
        {
            session.Refuse("UIRecruit031");
            return;
        }
        // The first guests are new faces: the one who joins is a hero, not a card. In the middle sits one whose soldiers the player has.
        var guests = source == FirstGuests ? Invite(player, id, 1, static (player, hero) => Heroes.Serves(player, hero) || !LeadsFoot(hero)) : [];
        guests.AddRange(Invite(player, id, Seats - guests.Count, (player, hero) => guests.Exists(guest => guest["ID"] == hero) || (source == FirstGuests ? Heroes.Serves(player, hero) : !IsOfUse(player, hero))));
        if (guests.Count == 0)
        {
            session.Refuse("UIRecruit046");
            return;
        }
        if (source == World && Bag.Count(player, FreshMap) > 0) Bag.Take(player, FreshMap, 1);
        else if (IsFree(pack))
        {
            pack["daily free uses"] = pack.Int("daily free uses") + 1;
            if (pack.Long("cool-down interval") > 0) pack["cool-down start"] = session.Clock.Now;
        }
        else if (!Costs.Pay(session, terms.Pairs("MoneyConsume").Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], (long)price.Value)))) return;

        Seat(player, guests, first: source == FirstGuests);
        pack["refresh count"] = pack.Int("refresh count") + 1;
        player.Thing["PubRefreshCnt"] = player.Thing.Int("PubRefreshCnt") + 1;
        if (source == FirstGuests) pack["state"] = Withdrawn;
        session.World.Events.Tell(player, GameEvent.GuestsInvited, id);
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_PUB, Draw, Good, id, pack.Int("refresh count"), pack.Int("daily free uses"),
            pack.Long("cool-down start"), source, pack.Int("state"), pack.Long("cool-down interval"), "");
        ShowFree(player);
    }

    // ---------- guests

    static bool LeadsFoot(string hero) => GameTables.Get("Hero").Find("ID", hero)!.Int("ColSoldierType") == 0;

    /// <summary>By the weights of the letter, and nobody twice; the best comes first. Who is promised as a gift waits until it is given.</summary>
    static List<PlainRow> Invite(Player player, int pack, int seats, Func<Player, string, bool> without)
    {
        var promised = Promised(player);
        var possible = GameTables.Get("CardPack").Rows.Where(row => row.Int("CardPackID") == pack && !promised.Contains(row["ConfigID"]) && !without(player, row["ConfigID"])).ToList();
        var guests = new List<PlainRow>();
        while (guests.Count < seats && possible.Count > 0)
        {
            var at = Random.Shared.NextSingle() * possible.Sum(static row => row.Float("Weight"));
            var next = possible.FirstOrDefault(row => (at -= row.Float("Weight")) < 0) ?? possible[^1];
            possible.Remove(next);
            guests.Add(GameTables.Get("Hero").Find("ID", next["ConfigID"])!);
        }
        return [.. guests.OrderByDescending(static guest => guest.Int("Color"))];
    }

    /// <summary>The heroes that the first days and the main road will bring.</summary>
    static HashSet<string> Promised(Player player)
    {
        var rewarded = player.Thing.Table("TaskRewardRecord");
        var tasks = GameTables.Get("TaskMain").Rows.Where(task => task.Int("Type") == MainRoad && rewarded.RowBy("task id", task.Int("ID")) is null).Select(static task => task.Int("AwardID"));
        return [.. LoginFeature.WeekRewardsToCome(player).Concat(tasks).SelectMany(Rewards.Of).Where(static drop => drop.Kind == DropKind.Hero).Select(static drop => drop.Id)];
    }

    /// <summary>A hero with all his stars, or with the cards for them, has no reason to come again.</summary>
    static bool IsOfUse(Player player, string id) =>
        Heroes.Serving(player, id) is not { } held
        || held.Int("Stage") + (Heroes.StarCard(id) is { } star ? Bag.Count(player, star) : 0) < held.Int("Color");

    static void Seat(Player player, List<PlainRow> guests, bool first)
    {
        var table = player.Thing.Table("PubRecruitRec");
        table.Clear();
        foreach (var (place, guest) in places.Zip(guests).OrderBy(static seat => seat.First))
            table.Add(("pool position", place), ("hero config id", guest["ID"]), ("interaction", string.Join(';', Topics(guest.Int("Color"), first))), ("state", AtTable));
    }

    /// <summary>What one can say to a guest. The first ones are looking for a lord, and one of them joins who asks.</summary>
    static IEnumerable<int> Topics(int color, bool first) => first ? [Oath, .. OfColor(color)] : OfColor(color);

    static int[] OfColor(int color) => color switch
    {
        <= 3 => [Greet, Ale, Dice, Debt],
        4 => [Greet, Ale, Feast, Dice, Debt],
        5 => [Greet, Ale, Feast, Dice, Blade],
        _ => [Greet, Feast, Blade],
    };

    // ---------- talk

    static void OnInteract(Session session, int place, int what)
    {
        var player = session.Me;
        var table = player.Thing.Table("PubRecruitRec");
        if (table.RowBy("pool position", place) is not { } guest || guest.Int("state") != AtTable) return;
        if (!guest.Text("interaction").Split(';').Contains(what.ToString()) || Topic(what) is not { } topic) return;
        if (!Costs.Pay(session, topic.Pairs("Consume").Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], (long)price.Value)))) return;

        var id = guest.Text("hero config id");
        var most = GameTables.Get("Hero").Find("ID", id)!.Int("MaxFavor");
        var favors = player.Thing.Table("PubFavorRec");
        var favor = favors.RowBy("hero config id", id) ?? favors.Add(("hero config id", id));
        var won = topic.Int("InterActOpType") is ForMoney or ForNothing;
        var now = won ? most : Math.Min(most, favor.Int("favour") + Liking(topic));
        var said = Said(guest);
        // Who is offered a game waits for the stake; whoever speaks of something else has refused it.
        var game = topic.Int("InterActOpType") == Game;
        if (said.Count > 0 && said[^1].State == Offered) said[^1] = said[^1] with { State = Refused };
        var outcome = now >= most ? Joins : !game && said.Count(static talk => talk.State != Refused) + 1 >= Tries ? Leaves : Stays;
        var gifts = outcome == Stays && !game && Random.Shared.Next(OneIn) == 0 ? Random.Shared.Next(MostGifts) + 1 : 0;

        // Who has joined begins anew with the player, as an old friend.
        favor["favour"] = outcome == Joins ? 0 : now;
        Tell(guest, [.. said, new(what, State: game ? Offered : 0, Favor: now, Gift: gifts > 0 ? Gift : "", Gifts: gifts)]);
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_PUB, Interact, Good, place, now, outcome);
        // The place empties last: before that the window still has to show who leaves it.
        if (gifts > 0) Bag.Add(player, Gift, gifts);
        if (outcome == Joins)
        {
            Rewards.Give(player, [Rewards.One(id, 1)]);
            session.World.Events.Tell(player, GameEvent.WonInTavern, id);
        }
        if (outcome != Stays) guest["state"] = Gone;
        if (topic.Int("InterActOpType") == ForNothing)
            foreach (var other in table.Rows)
                other["interaction"] = string.Join(';', other.Text("interaction").Split(';').Where(known => known != what.ToString()));
    }

    /// <summary>One thing that was said, as clients read it. For a game also the stake, and what the player got back.</summary>
    sealed record Talk(int What, int Stake = 0, int State = 0, int Favor = 0, string Gift = "", int Gifts = 0, int Money = 0, long Won = 0)
    {
        public override string ToString() => $"{What}:{Stake}:0:{State}:{Favor}:{Gift}:{Gifts}:{Money}:{Won}";

        public static Talk Of(string text) => text.Split(':') is var part ? new(int.Parse(part[0]), int.Parse(part[1]), int.Parse(part[3]), int.Parse(part[4]), part[5], int.Parse(part[6]), int.Parse(part[7]), long.Parse(part[8])) : null!;
    }

    static List<Talk> Said(Row guest) => [.. guest.Text("dialogue").Split(';', StringSplitOptions.RemoveEmptyEntries).Select(Talk.Of)];
    static void Tell(Row guest, IEnumerable<Talk> said) => guest["dialogue"] = string.Join(';', said);

    /// <summary>The player lays his stake on the table, and the dice fall.</summary>
    static void OnPlay(Session session, int place, int what, int stake)
    {
        if (session.Me.Thing.Table("PubRecruitRec").RowBy("pool position", place) is not { } guest || guest.Int("state") != AtTable) return;
        var said = Said(guest);
        if (said.Count == 0 || said[^1] is not { State: Offered } game || game.What != what || Topic(what) is not { } topic || !topic.List("SubInteractList").Contains(stake.ToString())) return;
        var terms = Topic(stake)!;
        if (!Costs.Pay(session, terms.Pairs("Consume").Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], price.Value)))) return;

        var at = Random.Shared.Next(luck.Sum());
        var end = terms.List("SubInteractList").Zip(luck).First(possible => (at -= possible.Second) < 0).First;
        var (money, won) = Topic(int.Parse(end))!.Pairs("RewardMoney").Select(static prize => (int.Parse(prize.Name), prize.Value)).FirstOrDefault();
        if (won > 0) Purse.GiveMoney(session.Me, money, won);
        said[^1] = game with { Stake = stake, State = Taken, Money = money, Won = won };
        Tell(guest, said);
        var outcome = said.Count(static talk => talk.State != Refused) >= Tries ? Leaves : Stays;
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_PUB, Played, Good, place, game.Favor, outcome);
        if (outcome == Leaves) guest["state"] = Gone;
    }

    static PlainRow? Topic(int what) => GameTables.Get("InteractiveType").Find("InteractiveType", what);

    /// <summary>A great hero comes without a letter, if he likes the player and nobody was asked so lately.</summary>
    static void OnInviteFriend(Session session, string id)
    {
        const int rare = 5, silver = 200, revealed = 13008;
        const long pause = 15 * 86400;
        var player = session.Me;
        if (GameTables.Get("Hero").Find("ID", id) is not { } hero || hero.Int("ItemType") != 0 || hero.Int("Color") < rare || !IsOfUse(player, id)) return;
        if (player.Thing.Table("PubFavorRec").RowBy("hero config id", id) is not { } favor || favor.Int("favour") < 1) return;
        if (session.Clock.Now - player.Thing.Long("LastSpecialRecruitTime") <= pause) return;
        if (!Costs.Pay(session, Bag.Count(player, FreshMap) > 0 ? (FreshMap, 1) : ("Silver", silver))) return;
        player.Thing["LastSpecialRecruitTime"] = session.Clock.Now;
        favor["favour"] = 0;
        var given = Rewards.Give(player, [Rewards.One(id, 1)]);
        session.World.Events.Tell(player, GameEvent.WonInTavern, id);
        if (given[0].Kind == DropKind.Hero) session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_INFO, revealed, id);
        else Rewards.Show(session, given);
    }

    static int Liking(PlainRow topic) =>
        topic["FriendlyGiven"].Split(':') is [var least, var most] ? Random.Shared.Next(int.Parse(least), int.Parse(most) + 1) : 0;
}
