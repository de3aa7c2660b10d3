using Common;
using Server.World;

namespace Server.Features;

// Errands that guests ask the player for. They trust the player more once it is done, even if they have left by then.
sealed partial class PubTalkFeature
{
    /// <summary>The item that guests give a player who has done their errand.</summary>
    const string ThanksItem = "HeroCardFragment01"; // "Portrait Piece"

    const int ThanksCount = 3;

    /// <summary>
    /// Returns the id of a task that the guest can ask for. If there is none, tells the player why, and returns null.
    /// </summary>
    static int? DrawErrand(Session session, PubGuest guest, HeroTrust trust)
    {
        if (trust.Task.Length > 0)
        {
            session.Refuse("PubErrand_Promised");
            return null;
        }
        // Leave out what other guests are asking for at the moment, because the same task can't be accepted twice.
        var openErrands = PubGuests
            .Seated(session.Me)
            .Where(other => other != guest)
            .SelectMany(static other => PubTalk.Read(other.Dialogue))
            .Where(static talk => talk.IsOpen)
            .Select(static talk => talk.Errand)
            .ToHashSet();
        // If the player refused the guest's last errand, the guest asks for the same one again. Otherwise players could
        // refuse until an easy one comes.
        var lastRequest = PubTalk.Read(guest.Dialogue).LastOrDefault(static talk => talk.Errand > 0);
        var refusedErrand = lastRequest is { Answer: not INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT }
            ? lastRequest.Errand
            : 0;
        if (TaskFeature.PickErrand(session.Me, openErrands, refusedErrand) is { } errand)
            return errand.ID;
        session.Refuse("PubErrand_None");
        return null;
    }

    /// <summary>
    /// Accepts or refuses an errand that a guest has asked for. An accepted one appears among the player's tasks.
    /// </summary>
    void OnAnswerErrand(Session session, AnswerErrand order)
    {
        if (
            order.Answer is not (INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT or INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE)
            || FindGuest(session.Me, order.Seat) is not { } guest
        )
            return;
        var conversation = PubTalk.Read(guest.Dialogue);
        if (conversation is not [.., { IsOpen: true, Errand: > 0 } request] || request.Topic != order.Topic)
            return;
        var answer = order.Answer;
        if (answer == INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT)
        {
            if (server.Rules.Feature<TaskFeature>().AcceptErrand(session.Me, request.Errand))
                TrustOf(session.Me, guest.HeroConfigId).Task = request.Errand.ToString();
            else
                answer = INTERACT_STATE.PUB_INTERACT_STATUS_REFUSE;
        }
        conversation[^1] = request with { Answer = answer };
        guest.Dialogue = PubTalk.Write(conversation);
        var outcome = StaysOrLeaves(conversation);
        session.Reply(PubAnswers.S2C_SUB_MSG_HANDLE_TASK, new AnsweredErrand { Seat = order.Seat, Outcome = outcome });
        if (outcome == CARD_MISS_TYPE.ESCAPE)
            FreeSeat(guest);
    }

    /// <summary>
    /// Completes the errand of a guest. The guest trusts the player more, and joins them or gives them some items.
    /// </summary>
    void CompleteErrand(Player player, string errand)
    {
        if (
            player.Role.TrustOfHeroes.Find(trust => trust.Task == errand) is not { } trust
            || FindTopic(PubRules.Errand) is not { } topic
        )
            return;
        var hero = trust.HeroConfigId;
        var newTrust = RaisedTrust(topic, trust);
        trust.Task = "";
        trust.Favour = newTrust;
        var session = server.Sessions.GetValueOrDefault(player);
        if (newTrust >= FullTrustOf(hero))
        {
            LeaveTable(player, hero);
            Reveal(session, Join(player, trust));
            return;
        }
        Bag.Add(player, ThanksItem, ThanksCount);
        session?.Reply(
            PubAnswers.S2C_SUB_MSG_INTERACT_TIPS,
            new GuestThanks
            {
                Guest = hero,
                Gift = ThanksItem,
                GiftCount = ThanksCount,
            }
        );
        session?.Reply(PubAnswers.S2C_SUB_MSG_INTERACT_TIPS, new GuestTrusts { Guest = hero, Trust = newTrust });
    }
}
