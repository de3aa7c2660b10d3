using Common;
using Server.World;
using static Common.PubRules;

namespace Server.Features;

/// <summary>
/// The player talks with the guests of the tavern: who likes him enough joins, and who has heard enough leaves. What somebody thinks of
/// him stays for the next visit. Some ask for a favour first, and like him better once it is done, wherever they are by then.
/// </summary>
sealed class PubTalkFeature(LocalServer server) : IFeature
{
    const int Good = 1, Stays = 0, Leaves = 1, Joins = 2;
    public const int AtTable = 1;
    const int Gone = 2;
    const int ForMoney = 1, ForNothing = 2, ForFavour = 3, Game = 4;
    const int Offered = 1, Taken = 2, Refused = 3;
    const int LikesYou = 1, ThanksYou = 2;

    const int OneIn = 4, MostGifts = 3, Fragments = 3;
    const string Gift = "Exp1001", Thanks = "HeroCardFragment01";

    /// <summary>How often each end of a game comes, out of a hundred: the worst first.</summary>
    static readonly int[] luck = [50, 26, 20, 4];

    public void Register(Router router)
    {
        router.On(PubOrders.C2S_SUB_MSG_INTERACT, (session, args) => OnInteract(session, args.Int(), args.Int()));
        router.On(PubOrders.C2S_SUB_MSG_HANDLE_TASK, (session, args) =>
        {
            // With one number less it asks for other guests.
            var (place, kind) = (args.Int(), args.Int());
            if (args.Left == 0) server.Rules.Feature<PubFeature>().OnChange(session, kind);
            else OnAnswer(session, place, kind, args.Int());
        });
        router.On(PubOrders.C2S_SUB_MSG_HANDLE_RANDOM, (session, args) => OnPlay(session, args.Int(), args.Int(), args.Int()));
        router.On(PubOrders.C2S_SUB_MSG_RECURITE_SP_HERO, (session, args) => OnInviteFriend(session, args.Text()));
        server.Events.Listen(GameEvent.ErrandDone, (player, task, _) => Thank(player, task));
    }

    /// <summary>What one can say to a guest. The first ones are looking for a lord, and one of them joins who asks.</summary>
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
        // Nobody pays silver for what a word brings.
        return first ? [Oath, .. topics.Where(static topic => topic is not (Favour or Debt))] : topics;
    }

    static PlainRow? Topic(int what) => GameTables.Get("InteractiveType").Find("InteractiveType", what);

    static int Liking(PlainRow topic) =>
        topic["FriendlyGiven"].Split(':') is [var least, var most] ? Random.Shared.Next(int.Parse(least), int.Parse(most) + 1) : 0;

    static Row? GuestAt(Player player, int place) =>
        player.Thing.Table("PubRecruitRec").RowBy("pool position", place) is { } guest && guest.Int("state") == AtTable ? guest : null;

    static Row FavorOf(Player player, string id) =>
        player.Thing.Table("PubFavorRec") is var favors && favors.RowBy("hero config id", id) is { } known ? known : favors.Add(("hero config id", id));

    static int MostFavor(string id) => GameTables.Get("Hero").Find("ID", id)!.Int("MaxFavor");

    // ---------- what was said

    /// <summary>
    /// One thing that was said, as clients read it. For a game also the stake, and what the player got back; for a favour the task that it is.
    /// </summary>
    sealed record Talk(int What, int Stake = 0, int Task = 0, int State = 0, int Favor = 0, string Gift = "", int Gifts = 0, int Money = 0, long Won = 0)
    {
        public override string ToString() => $"{What}:{Stake}:{Task}:{State}:{Favor}:{Gift}:{Gifts}:{Money}:{Won}";

        public static Talk Of(string text) => text.Split(':') is var part
            ? new(int.Parse(part[0]), int.Parse(part[1]), int.Parse(part[2]), int.Parse(part[3]), int.Parse(part[4]), part[5], int.Parse(part[6]),
                int.Parse(part[7]), long.Parse(part[8])) : null!;
    }

    static List<Talk> Said(Row guest) => [.. guest.Text("dialogue").Split(';', StringSplitOptions.RemoveEmptyEntries).Select(Talk.Of)];
    static void Tell(Row guest, IEnumerable<Talk> said) => guest["dialogue"] = string.Join(';', said);
    static int Exchanges(IEnumerable<Talk> said) => said.Count(static talk => talk.State is not (Refused or Offered));

    // ---------- a talk

    void OnInteract(Session session, int place, int what)
    {
        var player = session.Me;
        if (GuestAt(player, place) is not { } guest || !guest.Text("interaction").Split(';').Contains(what.ToString()) || Topic(what) is not { } topic) return;
        var (id, kind) = (guest.Text("hero config id"), topic.Int("InterActOpType"));
        var (favor, most, said) = (FavorOf(player, id), MostFavor(id), Said(guest));
        var task = 0;
        if (kind == ForFavour)
        {
            if (favor.Text("task").Length > 0) { session.Refuse("PubErrand_Promised"); return; }
            if (TaskFeature.AnyErrand(player, Asked(player, guest)) is not { } errand) { session.Refuse("PubErrand_None"); return; }
            task = errand.Int("ID");
        }
        if (!Costs.Pay(session, topic.Pairs("Consume").Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], (long)price.Value)))) return;

        // Who is offered something waits for an answer; whoever speaks of something else has refused it.
        var offers = kind is Game or ForFavour;
        if (said.Count > 0 && said[^1].State == Offered) said[^1] = said[^1] with { State = Refused };
        var now = kind is ForMoney or ForNothing ? most : offers ? favor.Int("favour") : Math.Min(most, favor.Int("favour") + Liking(topic));
        var outcome = now >= most ? Joins : !offers && Exchanges(said) + 1 >= Tries ? Leaves : Stays;
        var gifts = outcome == Stays && !offers && Random.Shared.Next(OneIn) == 0 ? Random.Shared.Next(MostGifts) + 1 : 0;

        favor["favour"] = now;
        Tell(guest, [.. said, new(what, Task: task, State: offers ? Offered : 0, Favor: now, Gift: gifts > 0 ? Gift : "", Gifts: gifts)]);
        var won = outcome == Joins ? Join(player, favor) : null;
        session.Reply(PubAnswers.S2C_SUB_MSG_INTERACT, Good, place, now, outcome, won?.Id ?? "");
        // The place empties last: before that the window still has to show who leaves it.
        if (gifts > 0) Bag.Add(player, Gift, gifts);
        if (outcome != Stays) guest["state"] = Gone;
        if (kind == ForNothing)
            foreach (var other in player.Thing.Table("PubRecruitRec").Rows)
                other["interaction"] = string.Join(';', other.Text("interaction").Split(';').Where(known => known != what.ToString()));
    }

    /// <summary>Who has joined begins anew with the player, as an old friend.</summary>
    /// <returns>What became of him: a hero, or a card for one who serves already.</returns>
    static Drop Join(Player player, Row favor)
    {
        var id = favor.Text("hero config id");
        favor["favour"] = 0;
        var given = Rewards.Give(player, [Rewards.One(id, 1)])[0];
        player.World.Events.Tell(player, GameEvent.WonInTavern, id);
        return given;
    }

    /// <summary>The player lays his stake on the table, and the dice fall.</summary>
    static void OnPlay(Session session, int place, int what, int stake)
    {
        if (GuestAt(session.Me, place) is not { } guest) return;
        var said = Said(guest);
        if (said.Count == 0 || said[^1] is not { State: Offered } game || game.What != what || Topic(what) is not { } topic
            || !topic.List("SubInteractList").Contains(stake.ToString())) return;
        var terms = Topic(stake)!;
        if (!Costs.Pay(session, terms.Pairs("Consume").Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], price.Value)))) return;

        var end = Chance.Draw(terms.List("SubInteractList").Zip(luck), static possible => possible.Second).First;
        var (money, won) = Topic(int.Parse(end))!.Pairs("RewardMoney").Select(static prize => (int.Parse(prize.Name), prize.Value)).FirstOrDefault();
        if (won > 0) Purse.GiveMoney(session.Me, money, won);
        Settle(guest, said, game with { Stake = stake, State = Taken, Money = money, Won = won }, outcome =>
            session.Reply(PubAnswers.S2C_SUB_MSG_HANDLE_RANDOM, Good, place, game.Favor, outcome));
    }

    /// <summary>An offer is answered. A guest who has heard enough leaves.</summary>
    static void Settle(Row guest, List<Talk> said, Talk answered, Action<int> tell)
    {
        said[^1] = answered;
        Tell(guest, said);
        var outcome = Exchanges(said) >= Tries ? Leaves : Stays;
        tell(outcome);
        if (outcome == Leaves) guest["state"] = Gone;
    }

    // ---------- favours

    /// <summary>What the others at the table wait for a word about: nobody can promise the same thing twice.</summary>
    static HashSet<int> Asked(Player player, Row guest) => [.. player.Thing.Table("PubRecruitRec").Rows
        .Where(other => other != guest && other.Int("state") == AtTable).SelectMany(Said)
        .Where(static talk => talk.State == Offered).Select(static talk => talk.Task)];

    /// <summary>Yes or no to the favour that a guest has asked for. A promise stands on the notice board.</summary>
    void OnAnswer(Session session, int place, int what, int answer)
    {
        if (answer is not (Taken or Refused) || GuestAt(session.Me, place) is not { } guest) return;
        var said = Said(guest);
        if (said.Count == 0 || said[^1] is not { State: Offered, Task: > 0 } favour || favour.What != what) return;
        if (answer == Taken)
        {
            if (!server.Rules.Feature<TaskFeature>().Promise(session.Me, favour.Task)) answer = Refused;
            else FavorOf(session.Me, guest.Text("hero config id"))["task"] = favour.Task.ToString();
        }
        Settle(guest, said, favour with { State = answer },
            outcome => session.Reply(PubAnswers.S2C_SUB_MSG_HANDLE_TASK, Good, place, outcome));
    }

    /// <summary>Whoever asked for it hears that it is done.</summary>
    void Thank(Player player, string task)
    {
        if (player.Thing.Table("PubFavorRec").RowBy("task", task) is not { } favor || Topic(Favour) is not { } topic) return;
        var id = favor.Text("hero config id");
        favor["task"] = "";
        var now = Math.Min(MostFavor(id), favor.Int("favour") + Liking(topic));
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

    /// <summary>A great hero comes without a letter, if he likes the player well and nobody was asked so lately.</summary>
    static void OnInviteFriend(Session session, string id)
    {
        var player = session.Me;
        if (GameTables.Get("Hero").Find("ID", id) is not { } hero || hero.Int("ItemType") != 0 || hero.Int("Color") < Great
            || !Heroes.IsOfUse(player, id)) return;
        if (player.Thing.Table("PubFavorRec").RowBy("hero config id", id) is not { } favor) return;
        if (favor.Int("favour") < 1) { session.Refuse("PubFriend_Stranger"); return; }
        if (session.Clock.Now - player.Thing.Long("LastSpecialRecruitTime") <= Pause) return;
        if (!Costs.Pay(session, Bag.Count(player, FreshMap) > 0
            ? (FreshMap, 1) : ("Silver", GameTables.Get("PubStarLevel").Find("Star", hero.Int("Color"))!.Long("BuyCost")))) return;
        player.Thing["LastSpecialRecruitTime"] = session.Clock.Now;
        LeaveTable(player, id);
        Reveal(session, Join(player, favor));
    }

    /// <summary>Nobody serves the player and waits for his word at the same time.</summary>
    static void LeaveTable(Player player, string id)
    {
        foreach (var guest in player.Thing.Table("PubRecruitRec").Rows)
            if (guest.Text("hero config id") == id) guest["state"] = Gone;
    }

    static void Reveal(Session? session, Drop won)
    {
        const int fromTavern = 13004;
        if (won.Kind == DropKind.Hero) session?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_INFO, fromTavern, won.Id);
        else if (session is not null) Rewards.Show(session, [won]);
    }
}
