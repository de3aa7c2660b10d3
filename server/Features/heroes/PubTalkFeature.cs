using Common;
using Server.World;
using static Common.PubRules;

namespace Server.Features;

/// <summary>
/// Talks with guests of the pub. Guests who like the player enough join, and those who have heard enough leave. How
/// much they like the player is kept for the next visit. Some ask for a favour, and like the player better once it is
/// done, even if they have left by then.
/// </summary>
sealed class PubTalkFeature(LocalServer server) : IFeature
{
    const int Success = 1;
    const int Stays = (int)CARD_MISS_TYPE.NONE;
    const int Leaves = (int)CARD_MISS_TYPE.ESCAPE;
    const int Joins = (int)CARD_MISS_TYPE.OBTAIN;
    public const int AtTable = (int)CARD_STATUS.CARD_STATUS_NORMAL;
    const int Gone = (int)CARD_STATUS.CARD_STATUS_DELETE;
    const int ForMoney = (int)INTERACT_OPTYPE.INTERACT_MONEY_FOR_CARD;
    const int ForNothing = (int)INTERACT_OPTYPE.INTERACT_FREE_FOR_CARD;
    const int ForFavour = (int)INTERACT_OPTYPE.INTERACT_TASK_FOR_FAVOR;
    const int Game = (int)INTERACT_OPTYPE.INTERACT_MONEY_FOR_MONEY;
    const int Offered = (int)INTERACT_STATE.PUB_INTERACT_STATUS_START;
    const int Taken = (int)INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT;
    const int Refused = (int)INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE;
    const int LikesYou = 1;
    const int ThanksYou = 2;

    const int GiftOdds = 4;
    const int MostGifts = 3;
    const int Fragments = 3;
    const string Gift = "Exp1001";
    const string Thanks = "HeroCardFragment01";

    /// <summary>The chance of each outcome of a game, in percent, from worst to best.</summary>
    static readonly int[] luck = [50, 26, 20, 4];

    public void Register(Router router)
    {
        router.On(PubOrders.C2S_SUB_MSG_INTERACT, (session, args) => OnInteract(session, args.Int(), args.Int()));
        router.On(PubOrders.C2S_SUB_MSG_HANDLE_TASK, (session, args) =>
        {
            // The same message with one number less asks for other guests.
            var place = args.Int();
            var kind = args.Int();
            if (args.Left == 0)
                server.Rules.Feature<PubFeature>().OnChange(session, kind);
            else
                OnAnswer(session, place, kind, args.Int());
        });
        router.On(PubOrders.C2S_SUB_MSG_HANDLE_RANDOM, (session, args) =>
            OnPlay(session, args.Int(), args.Int(), args.Int())
        );
        router.On(PubOrders.C2S_SUB_MSG_RECURITE_SP_HERO, (session, args) => OnInviteFriend(session, args.Text()));
        server.Events.Listen(GameEvent.ErrandDone, (player, task, _) => CompleteFavour(player, task));
    }

    /// <summary>
    /// Returns what the player can talk about with a guest. The first guests are looking for a lord, so the first one
    /// who is asked joins.
    /// </summary>
    public static IEnumerable<int> Topics(PlainRow guest, bool first)
    {
        var topics = (guest.Int("Color"), IsHero: guest.Int("ItemType") == 0) switch
        {
            (<= 3, _) => [Greet, Ale, Favour, Dice, Debt],
            (4, true) => [Greet, Ale, Feast, Favour, Debt],
            (4, false) => [Greet, Ale, Feast, Dice, Debt],
            (5, _) => [Greet, Feast, Favour, Dice, Blade],
            _ => (int[])[Greet, Feast, Favour, Blade],
        };
        // The first guests join for free, so the player shouldn't be able to pay silver for that.
        return first ? [Oath, .. topics.Where(static topic => topic is not (Favour or Debt))] : topics;
    }

    static PlainRow? Topic(int what) => GameTables.Get("InteractiveType").Find("InteractiveType", what);

    static int DrawLiking(PlainRow topic) =>
        topic["FriendlyGiven"].Split(':') is [var least, var most]
            ? Random.Shared.Next(int.Parse(least), int.Parse(most) + 1)
            : 0;

    static Row? GuestAt(Player player, int place) =>
        player.Thing.Table("PubRecruitRec").RowBy("pool position", place) is { } guest && guest.Int("state") == AtTable
            ? guest
            : null;

    static Row FavorOf(Player player, string id) =>
        player.Thing.Table("PubFavorRec") is var favors && favors.RowBy("hero config id", id) is { } known
            ? known
            : favors.Add(("hero config id", id));

    static int MostFavor(string id) => GameTables.Get("Hero").Find("ID", id)!.Int("MaxFavor");

    // ---------- dialogue

    /// <summary>
    /// One entry of a dialogue, in the format that clients read. A game also has a stake and winnings, and a favour its
    /// task.
    /// </summary>
    sealed record Talk(
        int What,
        int Stake = 0,
        int Task = 0,
        int State = 0,
        int Favor = 0,
        string Gift = "",
        int Gifts = 0,
        int Money = 0,
        long Won = 0
    )
    {
        public override string ToString() => $"{What}:{Stake}:{Task}:{State}:{Favor}:{Gift}:{Gifts}:{Money}:{Won}";

        public static Talk Of(string text) =>
            text.Split(':') is var part
                ? new(
                    int.Parse(part[0]),
                    int.Parse(part[1]),
                    int.Parse(part[2]),
                    int.Parse(part[3]),
                    int.Parse(part[4]),
                    part[5],
                    int.Parse(part[6]),
                    int.Parse(part[7]),
                    long.Parse(part[8])
                )
                : null!;
    }

    static List<Talk> Said(Row guest) =>
        [.. guest.Text("dialogue").Split(';', StringSplitOptions.RemoveEmptyEntries).Select(Talk.Of)];

    static void Tell(Row guest, IEnumerable<Talk> said) => guest["dialogue"] = string.Join(';', said);

    static int Exchanges(IEnumerable<Talk> said) => said.Count(static talk => talk.State is not (Refused or Offered));

    // ---------- talking

    void OnInteract(Session session, int place, int what)
    {
        var player = session.Me;
        if (
            GuestAt(player, place) is not { } guest
            || !guest.Text("interaction").Split(';').Contains(what.ToString())
            || Topic(what) is not { } topic
        )
            return;
        var id = guest.Text("hero config id");
        var kind = topic.Int("InterActOpType");
        var favor = FavorOf(player, id);
        var most = MostFavor(id);
        var said = Said(guest);
        var task = 0;
        if (kind == ForFavour)
        {
            if (favor.Text("task").Length > 0)
            {
                session.Refuse("PubErrand_Promised");
                return;
            }
            if (TaskFeature.AnyErrand(player, OfferedTasks(player, guest)) is not { } errand)
            {
                session.Refuse("PubErrand_None");
                return;
            }
            task = errand.Int("ID");
        }
        if (
            !Costs.Pay(
                session,
                topic
                    .Pairs("Consume")
                    .Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], (long)price.Value))
            )
        )
            return;

        // An offer waits for an answer. Talking about something else refuses it.
        var isOffer = kind is Game or ForFavour;
        if (said.Count > 0 && said[^1].State == Offered)
            said[^1] = said[^1] with { State = Refused };
        var now =
            kind is ForMoney or ForNothing ? most
            : isOffer ? favor.Int("favour")
            : Math.Min(most, favor.Int("favour") + DrawLiking(topic));
        var outcome =
            now >= most ? Joins
            : !isOffer && Exchanges(said) + 1 >= Tries ? Leaves
            : Stays;
        var gifts =
            outcome == Stays && !isOffer && Random.Shared.Next(GiftOdds) == 0 ? Random.Shared.Next(MostGifts) + 1 : 0;

        favor["favour"] = now;
        Tell(
            guest,
            [
                .. said,
                new(
                    what,
                    Task: task,
                    State: isOffer ? Offered : 0,
                    Favor: now,
                    Gift: gifts > 0 ? Gift : "",
                    Gifts: gifts
                ),
            ]
        );
        var won = outcome == Joins ? Join(player, favor) : null;
        session.Reply(PubAnswers.S2C_SUB_MSG_INTERACT, Success, place, now, outcome, won?.Id ?? "");
        // Free the seat last, because the window still has to show who is leaving.
        if (gifts > 0)
            Bag.Add(player, Gift, gifts);
        if (outcome != Stays)
            guest["state"] = Gone;
        if (kind == ForNothing)
            foreach (var other in player.Thing.Table("PubRecruitRec").Rows)
                other["interaction"] = string.Join(
                    ';',
                    other.Text("interaction").Split(';').Where(known => known != what.ToString())
                );
    }

    /// <summary>Lets a guest join the player, and resets how much they like them.</summary>
    /// <returns>The hero, or a card if the player already has this hero.</returns>
    static Drop Join(Player player, Row favor)
    {
        var id = favor.Text("hero config id");
        favor["favour"] = 0;
        var given = Rewards.Give(player, [Rewards.One(id, 1)])[0];
        player.World.Events.Tell(player, GameEvent.WonInTavern, id);
        return given;
    }

    /// <summary>Plays a game for the stake that the player has chosen.</summary>
    static void OnPlay(Session session, int place, int what, int stake)
    {
        if (GuestAt(session.Me, place) is not { } guest)
            return;
        var said = Said(guest);
        if (
            said.Count == 0
            || said[^1] is not { State: Offered } game
            || game.What != what
            || Topic(what) is not { } topic
            || !topic.List("SubInteractList").Contains(stake.ToString())
        )
            return;
        var terms = Topic(stake)!;
        if (
            !Costs.Pay(
                session,
                terms.Pairs("Consume").Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], price.Value))
            )
        )
            return;

        var end = Chance.Draw(terms.List("SubInteractList").Zip(luck), static possible => possible.Second).First;
        var (money, won) = Topic(int.Parse(end))!
            .Pairs("RewardMoney")
            .Select(static prize => (int.Parse(prize.Name), prize.Value))
            .FirstOrDefault();
        if (won > 0)
            Purse.GiveMoney(session.Me, money, won);
        Settle(guest, said, game with { Stake = stake, State = Taken, Money = money, Won = won }, outcome =>
            session.Reply(PubAnswers.S2C_SUB_MSG_HANDLE_RANDOM, Success, place, game.Favor, outcome)
        );
    }

    /// <summary>Records the answer to an offer. Guests who have heard enough leave after it.</summary>
    static void Settle(Row guest, List<Talk> said, Talk answered, Action<int> tell)
    {
        said[^1] = answered;
        Tell(guest, said);
        var outcome = Exchanges(said) >= Tries ? Leaves : Stays;
        tell(outcome);
        if (outcome == Leaves)
            guest["state"] = Gone;
    }

    // ---------- favours

    /// <summary>
    /// Returns the tasks that other guests are offering now, because the same task can't be accepted twice.
    /// </summary>
    static HashSet<int> OfferedTasks(Player player, Row guest) =>
        [
            .. player
                .Thing.Table("PubRecruitRec")
                .Rows.Where(other => other != guest && other.Int("state") == AtTable)
                .SelectMany(Said)
                .Where(static talk => talk.State == Offered)
                .Select(static talk => talk.Task),
        ];

    /// <summary>
    /// Accepts or refuses a favour that a guest has asked for. An accepted one appears on the notice board.
    /// </summary>
    void OnAnswer(Session session, int place, int what, int answer)
    {
        if (answer is not (Taken or Refused) || GuestAt(session.Me, place) is not { } guest)
            return;
        var said = Said(guest);
        if (said.Count == 0 || said[^1] is not { State: Offered, Task: > 0 } favour || favour.What != what)
            return;
        if (answer == Taken)
        {
            if (!server.Rules.Feature<TaskFeature>().Promise(session.Me, favour.Task))
                answer = Refused;
            else
                FavorOf(session.Me, guest.Text("hero config id"))["task"] = favour.Task.ToString();
        }
        Settle(guest, said, favour with { State = answer }, outcome =>
            session.Reply(PubAnswers.S2C_SUB_MSG_HANDLE_TASK, Success, place, outcome)
        );
    }

    /// <summary>Lets a guest thank the player for a favour that has been done.</summary>
    void CompleteFavour(Player player, string task)
    {
        if (player.Thing.Table("PubFavorRec").RowBy("task", task) is not { } favor || Topic(Favour) is not { } topic)
            return;
        var id = favor.Text("hero config id");
        favor["task"] = "";
        var now = Math.Min(MostFavor(id), favor.Int("favour") + DrawLiking(topic));
        favor["favour"] = now;
        var session = server.Sessions.GetValueOrDefault(player);
        if (now >= MostFavor(id))
        {
            LeaveTable(player, id);
            Reveal(session, Join(player, favor));
            return;
        }
        Bag.Add(player, Thanks, Fragments);
        session?.Reply(PubAnswers.S2C_SUB_MSG_INTERACT_TIPS, ThanksYou, id, Thanks, Fragments);
        session?.Reply(PubAnswers.S2C_SUB_MSG_INTERACT_TIPS, LikesYou, id, now);
    }

    // ---------- old friends

    /// <summary>
    /// Invites a great hero who likes the player, without a letter. The player can do this only once in a while.
    /// </summary>
    static void OnInviteFriend(Session session, string id)
    {
        var player = session.Me;
        if (
            GameTables.Get("Hero").Find("ID", id) is not { } hero
            || hero.Int("ItemType") != 0
            || hero.Int("Color") < Great
            || !Heroes.IsCardUseful(player, id)
        )
            return;
        if (player.Thing.Table("PubFavorRec").RowBy("hero config id", id) is not { } favor)
            return;
        if (favor.Int("favour") < 1)
        {
            session.Refuse("PubFriend_Stranger");
            return;
        }
        if (session.Clock.Now - player.Thing.Long("LastSpecialRecruitTime") <= Pause)
            return;
        if (
            !Costs.Pay(
                session,
                Bag.Count(player, FreshMap) > 0
                    ? (FreshMap, 1)
                    : ("Silver", GameTables.Get("PubStarLevel").Find("Star", hero.Int("Color"))!.Long("BuyCost"))
            )
        )
            return;
        player.Thing["LastSpecialRecruitTime"] = session.Clock.Now;
        LeaveTable(player, id);
        Reveal(session, Join(player, favor));
    }

    /// <summary>
    /// Removes a hero who has joined from the table, where they would still be waiting for an answer.
    /// </summary>
    static void LeaveTable(Player player, string id)
    {
        foreach (var guest in player.Thing.Table("PubRecruitRec").Rows)
            if (guest.Text("hero config id") == id)
                guest["state"] = Gone;
    }

    static void Reveal(Session? session, Drop won)
    {
        const int fromTavern = 13004;
        if (won.Kind == DropKind.Hero)
            session?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_INFO, fromTavern, won.Id);
        else if (session is not null)
            Rewards.Show(session, [won]);
    }
}
