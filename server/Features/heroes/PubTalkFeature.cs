using Common;
using Server.World;
using static Common.INTERACT_OPTYPE;

namespace Server.Features;

/// <summary>
/// Talks with guests of the pub. Guests who trust the player enough join the player, and guests who have been talked to
/// often enough leave. Their trust is kept for the next visit. Some guests ask for an errand, and trust the player more
/// once it is done, even if they have left by then.
/// </summary>
sealed partial class PubTalkFeature(LocalServer server) : IFeature
{
    /// <summary>The average number of exchanges until a guest gives the player something.</summary>
    const int ExchangesPerGift = 4;

    // The item that guests sometimes give the player during a conversation, and its largest amount.
    const string Gift = "Exp1001"; // "Worn Journal"
    const int MaxGiftCount = 3;

    /// <summary>The chance of each outcome of a game, in percent, from worst to best.</summary>
    static readonly int[] chancesInGames = [50, 26, 20, 4];

    public void Register(Router router)
    {
        router.On<TalkToGuest>(PubOrders.C2S_SUB_MSG_INTERACT, OnTalk);
        // Two orders share this number. The one for other guests has fewer values than the answer to an errand.
        router.On(PubOrders.C2S_SUB_MSG_HANDLE_TASK, (session, args) =>
        {
            if (args.Left == ChangeGuests.ValueCount)
                PubFeature.OnChangeGuests(session, args.Read<ChangeGuests>().Price);
            else
                OnAnswerErrand(session, args.Read<AnswerErrand>());
        });
        router.On<PlayWithGuest>(PubOrders.C2S_SUB_MSG_HANDLE_RANDOM, OnPlay);
        router.On<string>(PubOrders.C2S_SUB_MSG_RECURITE_SP_HERO, OnInviteFriend);
        server.Events.Listen(GameEvent.ErrandDone, (player, errand, _) => CompleteErrand(player, errand));
    }

    // ---------- guests, topics and trust

    static InteractiveTypeConfig? FindTopic(int id) =>
        GameTables.Get<InteractiveTypeConfig>().Find("InteractiveType", id);

    static PubGuest? FindGuest(Player player, int seat) =>
        PubGuests.Seated(player).FirstOrDefault(guest => guest.PoolPosition == seat);

    /// <summary>
    /// Returns the row that says how much a guest trusts the player, and which errand the player has promised them.
    /// </summary>
    static HeroTrust TrustOf(Player player, string hero) =>
        FindTrust(player, hero) ?? player.Role.TrustOfHeroes.Add(new() { HeroConfigId = hero });

    /// <summary>Returns the row of a guest, or null if the player has never talked to them.</summary>
    static HeroTrust? FindTrust(Player player, string hero) =>
        player.Role.TrustOfHeroes.Find(trust => trust.HeroConfigId == hero);

    /// <summary>Returns the trust at which a guest joins the player.</summary>
    static int FullTrustOf(string hero) => GameTables.Get<HeroConfig>().Find(hero)!.MaxFavor;

    // ---------- talking

    void OnTalk(Session session, TalkToGuest order)
    {
        var player = session.Me;
        if (
            FindGuest(player, order.Seat) is not { } guest
            || !PubRules.ReadTopics(guest.Interaction).Contains(order.Topic)
            || FindTopic(order.Topic) is not { } topic
        )
            return;
        var trust = TrustOf(player, guest.HeroConfigId);
        var errand = 0;
        if (topic.InterActOpType == INTERACT_TASK_FOR_FAVOR)
        {
            if (DrawErrand(session, guest, trust) is not { } drawn)
                return;
            errand = drawn;
        }
        if (!Costs.Pay(session, Costs.MoneyIn(topic, "Consume")))
            return;

        var newTrust = TrustAfterTalk(topic, trust);
        trust.Favour = newTrust;
        var (outcome, giftCount) = Continue(guest, order.Topic, errand, trust, IsOffer(topic));
        var reaction = new GuestReaction
        {
            Seat = order.Seat,
            Trust = newTrust,
            Outcome = outcome,
            Card = outcome == CARD_MISS_TYPE.OBTAIN ? Join(player, trust).Id : "",
        };
        session.Reply(PubAnswers.S2C_SUB_MSG_INTERACT, reaction);
        // Free the seat last, because the window still has to show who is leaving.
        if (giftCount > 0)
            Bag.Add(player, Gift, giftCount);
        if (outcome != CARD_MISS_TYPE.NONE)
            FreeSeat(guest);
        if (topic.InterActOpType == INTERACT_FREE_FOR_CARD)
            RemoveTopic(player, order.Topic);
    }

    /// <summary>Adds an exchange to the conversation with a guest.</summary>
    /// <param name="errand">The task that the guest asks for, or 0.</param>
    /// <returns>What the guest then does, and how many items they give the player.</returns>
    static (CARD_MISS_TYPE Outcome, int GiftCount) Continue(
        PubGuest guest,
        int topic,
        int errand,
        HeroTrust trust,
        bool isOffer
    )
    {
        var conversation = PubTalk.Read(guest.Dialogue);
        // If the player talks about something else, they refuse what the guest has offered.
        if (conversation is [.., { IsOpen: true } open])
            conversation[^1] = open with { Answer = INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE };
        var answer = isOffer ? INTERACT_STATE.PUB_INTERACT_STATUS_START : INTERACT_STATE.PUB_INTERACT_STATUS_NONE;
        conversation.Add(new(topic, Errand: errand, Answer: answer, Trust: trust.Favour));
        var outcome =
            trust.Favour >= FullTrustOf(guest.HeroConfigId) ? CARD_MISS_TYPE.OBTAIN : StaysOrLeaves(conversation);
        var giftCount = outcome == CARD_MISS_TYPE.NONE && !isOffer ? DrawGiftCount() : 0;
        if (giftCount > 0)
            conversation[^1] = conversation[^1] with { Gift = Gift, GiftCount = giftCount };
        guest.Dialogue = PubTalk.Write(conversation);
        return (outcome, giftCount);
    }

    /// <summary>Returns whether the guest offers something by a topic, which the player can accept or refuse.</summary>
    static bool IsOffer(InteractiveTypeConfig topic) =>
        topic.InterActOpType is INTERACT_MONEY_FOR_MONEY or INTERACT_TASK_FOR_FAVOR;

    static int TrustAfterTalk(InteractiveTypeConfig topic, HeroTrust trust)
    {
        var joinsAtOnce = topic.InterActOpType is INTERACT_MONEY_FOR_CARD or INTERACT_FREE_FOR_CARD;
        if (joinsAtOnce)
            return FullTrustOf(trust.HeroConfigId);
        return IsOffer(topic) ? trust.Favour : RaisedTrust(topic, trust);
    }

    /// <summary>
    /// Returns how much a guest trusts the player after a topic that wins trust: more by a random number between the
    /// limits in the topic's row.
    /// </summary>
    static int RaisedTrust(InteractiveTypeConfig topic, HeroTrust trust) =>
        Math.Min(
            FullTrustOf(trust.HeroConfigId),
            trust.Favour + Random.Shared.Next(topic.TrustGain.Min, topic.TrustGain.Max + 1)
        );

    /// <summary>Returns how many items a guest gives the player after an exchange. It is 0 most of the time.</summary>
    static int DrawGiftCount() => Random.Shared.Next(ExchangesPerGift) == 0 ? Random.Shared.Next(MaxGiftCount) + 1 : 0;

    static void FreeSeat(PubGuest guest) => guest.State = CARD_STATUS.CARD_STATUS_DELETE;

    /// <summary>
    /// Removes a topic from the talks with all guests. Only one of a player's first guests can join for free, so the
    /// topic is removed when one has done so.
    /// </summary>
    static void RemoveTopic(Player player, int topic)
    {
        foreach (var guest in player.Role.PubGuests)
            guest.Interaction = PubRules.WriteTopics(
                PubRules.ReadTopics(guest.Interaction).Where(other => other != topic)
            );
    }

    /// <summary>Lets a guest join the player. Their trust starts over from 0.</summary>
    /// <returns>What the player gets: the hero, a card for a star if they already have this hero, or the soldier card
    /// of the guest.</returns>
    static Drop Join(Player player, HeroTrust trust)
    {
        var hero = trust.HeroConfigId;
        trust.Favour = 0;
        var given = Rewards.Give(player, [Rewards.One(hero, 1)])[0];
        player.World.Events.Tell(player, GameEvent.WonInTavern, hero);
        return given;
    }

    /// <summary>Plays a game for the stake that the player has chosen.</summary>
    static void OnPlay(Session session, PlayWithGuest order)
    {
        if (FindGuest(session.Me, order.Seat) is not { } guest)
            return;
        var conversation = PubTalk.Read(guest.Dialogue);
        if (
            conversation is not [.., { IsOpen: true } game]
            || game.Topic != order.Game
            || FindTopic(order.Game)?.SubInteractList.Contains(order.Stake.ToString()) != true
            || FindTopic(order.Stake) is not { } stake
            || !Costs.Pay(session, Costs.MoneyIn(stake, "Consume"))
        )
            return;

        var (money, won) = DrawPrize(stake);
        if (won > 0)
            Purse.GiveMoney(session.Me, (CapitalType)money, won);
        conversation[^1] = game with
        {
            Stake = order.Stake,
            Answer = INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT,
            Money = money,
            Won = won,
        };
        guest.Dialogue = PubTalk.Write(conversation);
        var outcome = StaysOrLeaves(conversation);
        session.Reply(
            PubAnswers.S2C_SUB_MSG_HANDLE_RANDOM,
            new FinishedGame
            {
                Seat = order.Seat,
                Trust = game.Trust,
                Outcome = outcome,
            }
        );
        if (outcome == CARD_MISS_TYPE.ESCAPE)
            FreeSeat(guest);
    }

    /// <summary>
    /// Returns what the player wins in a game with this stake: the kind of money and the amount, which are 0 if they
    /// lose.
    /// </summary>
    static (int Money, long Won) DrawPrize(InteractiveTypeConfig stake)
    {
        var results = stake.SubInteractList.Zip(chancesInGames);
        var result = Chance.Draw(results, static possible => possible.Second).First;
        return FindTopic(int.Parse(result))!
            .RewardMoney.Select(static prize => (int.Parse(prize.Name), prize.Value))
            .FirstOrDefault();
    }

    /// <summary>Returns whether a guest who hasn't joined stays or leaves after an exchange.</summary>
    static CARD_MISS_TYPE StaysOrLeaves(List<PubTalk> conversation) =>
        PubTalk.CountExchanges(conversation) >= PubRules.ExchangesUntilLeaving
            ? CARD_MISS_TYPE.ESCAPE
            : CARD_MISS_TYPE.NONE;

    // ---------- old friends

    /// <summary>
    /// Lets a hero of great quality or better, who already trusts the player a little, join immediately, for silver or
    /// a map. The player can do this only once in a while.
    /// </summary>
    static void OnInviteFriend(Session session, string id)
    {
        var player = session.Me;
        if (
            GameTables.Get<HeroConfig>().Find(id) is not { } hero
            || !PubRules.CanBeInvited(hero.ItemType, hero.Color, HasEvolved())
            || !Heroes.IsCardUseful(player, id)
            || FindTrust(player, id) is not { } trust
        )
            return;
        if (!PubRules.IsFriend(trust.Favour))
        {
            session.Refuse("PubFriend_Stranger");
            return;
        }
        if (session.Clock.Now < PubRules.NextInvitation(player.Role.LastSpecialRecruitTime))
            return;
        var silver = GameTables.Get<PubStarLevelConfig>().Find("Star", hero.Color)!.BuyCost;
        var hasMap = Bag.Count(player, PubRules.FreshMap) > 0;
        if (!Costs.Pay(session, hasMap ? (PubRules.FreshMap, 1) : (Currencies.Silver, silver)))
            return;
        player.Role.LastSpecialRecruitTime = session.Clock.Now;
        LeaveTable(player, id);
        Reveal(session, Join(player, trust));

        bool HasEvolved() => Heroes.FindHeroOf(player, id) is { } held && held.Config != id;
    }

    /// <summary>
    /// Removes a guest who joins from the table, where they would still be waiting for the player's answer.
    /// </summary>
    static void LeaveTable(Player player, string hero)
    {
        foreach (var guest in player.Role.PubGuests)
            if (guest.HeroConfigId == hero)
                FreeSeat(guest);
    }

    /// <summary>
    /// Shows the player what they got for a guest who has joined after an errand or an invitation: a new hero, or a
    /// card. After a talk, <see cref="GuestReaction.Card"/> tells the client instead.
    /// </summary>
    static void Reveal(Session? session, Drop gained)
    {
        if (gained.Kind == DropKind.Hero)
            session?.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_INFO,
                new GainedCard { Reason = LOG_ITEM_TYPE.LOG_ITEM_OUTPUT_PUB, Card = gained.Id }
            );
        else if (session is not null)
            Rewards.Show(session, [gained]);
    }
}
