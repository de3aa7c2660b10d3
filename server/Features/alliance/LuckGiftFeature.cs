/*
 * A gift is a row of the alliance's Gifts, and each portion taken is a row of GiftsTaken that
 * pairs the gift's id with a player's uid. How many portions are gone, and whether a player has
 * had theirs, is worked out from those rows each time, so there is no counter to keep in step.
 * Give adds a gift, OnTake adds a portion row and hands out the reward, and a check each second
 * removes expired gifts together with their portions.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Gifts for the members of an alliance, who can take one portion each while there are any. Expensive purchases in the
/// store bring them.
/// </summary>
sealed class LuckGiftFeature(LocalServer server) : IFeature
{
    const int MaxListed = 50;

    /// <summary>The time after which a gift is removed.</summary>
    const long LifetimeSeconds = 7 * ServerDays.Seconds;

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT_LIST, static (session, _) => SendList(session));
        router.On<string>(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT, OnTake);
        router.EverySecond(RemoveOldGifts);
    }

    /// <summary>Sends the latest gifts. For a player without an alliance, the list is empty.</summary>
    static void SendList(Session session)
    {
        // The gifts are read from the end of the table before the cut to MaxListed, so with 60
        // gifts the first 10 are left out. Those can still be taken by id, and CountFor still
        // counts them.
        var gifts = new List<AllianceGift>();
        if (Alliances.Of(session.Me) is { } alliance)
            gifts.AddRange(
                alliance
                    .Gifts.Reverse()
                    .Take(MaxListed)
                    .Select(gift => new AllianceGift
                    {
                        Time = gift.Time,
                        Id = gift.Gift,
                        Sender = gift.Sender,
                        PortionsTaken = CountTaken(alliance, gift),
                        Portions = gift.Portions,
                        HasTaken = HasTaken(alliance, gift, session.Me),
                    })
            );
        session.Reply(AllianceAnswers.SC_GUILD_LIST_LUCK_GIFT, new AllianceGiftList { Gifts = gifts });
    }

    static void OnTake(Session session, string id)
    {
        // The gift may have expired since the player received the list. There is nothing to count
        // then, so the answer carries zeros.
        if (
            Alliances.Of(session.Me) is not { } alliance
            || alliance.Gifts.Find(gift => gift.Gift == id) is not { } gift
        )
        {
            Answer(isDone: false, portionsTaken: 0, portions: 0, hasTaken: false);
            return;
        }
        // This is decided before the portion is added, because CanTake is false for the player
        // afterwards.
        var canTake = CanTake(alliance, gift, session.Me);
        if (canTake)
        {
            // This row is what makes a second attempt by the same player fail.
            alliance.GiftsTaken.Add(new() { Gift = id, Player = session.Me.Uid });
            Bag.Add(session.Me, ItemIds.TavernToken, 1);
        }
        // The portions are counted again here, so the answer includes the one just taken: with 2
        // of 5 gone before, it says 3. A refused player gets the current numbers too.
        Answer(canTake, CountTaken(alliance, gift), gift.Portions, HasTaken(alliance, gift, session.Me));

        void Answer(bool isDone, int portionsTaken, int portions, bool hasTaken) =>
            session.Reply(
                AllianceAnswers.SC_GUILD_REQUEST_LUCK_GIFT,
                new AllianceGiftTaken
                {
                    IsDone = isDone,
                    Id = id,
                    PortionsTaken = portionsTaken,
                    Portions = portions,
                    HasTaken = hasTaken,
                }
            );
    }

    void RemoveOldGifts(long now)
    {
        foreach (var alliance in server.World.All<Alliance>())
        {
            // The list is a copy, because the loop removes rows from the table that the query
            // reads.
            var oldGifts = alliance.Gifts.Where(gift => gift.Time + LifetimeSeconds <= now).ToList();
            foreach (var gift in oldGifts)
            {
                // Portions refer to their gift by id alone, so they would be left behind if just
                // the gift were removed.
                foreach (var portion in PortionsTakenOf(alliance, gift).ToList())
                    portion.Table.Remove(portion);
                gift.Table.Remove(gift);
            }
        }
    }

    /// <summary>Adds a gift to the sender's alliance. Without an alliance the gift is lost.</summary>
    public void Give(Player sender, int portions)
    {
        if (portions > 0 && Alliances.Of(sender) is { } alliance)
            alliance.Gifts.Add(
                new()
                {
                    Gift = Guid.NewGuid().ToString("N")[..16],
                    Sender = sender.Name,
                    Time = server.Clock.Now,
                    Portions = portions,
                }
            );
    }

    /// <summary>Returns the number of gifts that the player can still take a portion of.</summary>
    public static int CountFor(Player player) =>
        Alliances.Of(player) is { } alliance ? alliance.Gifts.Count(gift => CanTake(alliance, gift, player)) : 0;

    /// <summary>
    /// With 3 portions, a player can take one while 0, 1 or 2 are gone.
    /// </summary>
    static bool CanTake(Alliance alliance, SharedGift gift, Player player) =>
        !HasTaken(alliance, gift, player) && CountTaken(alliance, gift) < gift.Portions;

    /// <summary>
    /// The query runs anew whenever it is read, so it sees portions added since.
    /// </summary>
    static IEnumerable<GiftPortion> PortionsTakenOf(Alliance alliance, SharedGift gift) =>
        alliance.GiftsTaken.Where(portion => portion.Gift == gift.Gift);

    static int CountTaken(Alliance alliance, SharedGift gift) => PortionsTakenOf(alliance, gift).Count();

    static bool HasTaken(Alliance alliance, SharedGift gift, Player player) =>
        PortionsTakenOf(alliance, gift).Any(portion => portion.Player == player.Uid);
}
