using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Gifts for the members of an alliance, who can take one portion each while there are any. Large packs in the shop
/// include them.
/// </summary>
sealed class LuckGiftFeature(LocalServer server) : IFeature
{
    const int MostListed = 50;
    const long KeptSeconds = 7 * ServerDays.Seconds;
    const string Gifts = "gifts";
    const string Taken = "gifts taken";

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT_LIST, static (session, _) => SendList(session));
        router.On(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT, OnTake);
        router.EverySecond(RemoveOldGifts);
    }

    /// <summary>Sends the latest gifts. For a player without an alliance, the list is empty.</summary>
    static void SendList(Session session)
    {
        var gifts = new List<AllianceGift>();
        if (Alliances.Of(session.Me) is { } alliance)
            gifts.AddRange(
                alliance
                    .Table(Gifts)
                    .Rows.Reverse()
                    .Take(MostListed)
                    .Select(gift => new AllianceGift
                    {
                        Time = gift.Long("time"),
                        Id = gift.Text("gift"),
                        Sender = gift.Text("sender"),
                        PortionsTaken = CountTaken(alliance, gift),
                        Portions = gift.Int("portions"),
                        HasTaken = HasTaken(alliance, gift, session.Me),
                    })
            );
        session.Reply(AllianceAnswers.SC_GUILD_LIST_LUCK_GIFT, new AllianceGiftList { Gifts = gifts });
    }

    static void OnTake(Session session, Args args)
    {
        var id = args.Text();
        if (Alliances.Of(session.Me) is not { } alliance || alliance.Table(Gifts).RowBy("gift", id) is not { } gift)
        {
            Answer(isDone: false, portionsTaken: 0, portions: 0, hasTaken: false);
            return;
        }
        var canTake = CanTake(alliance, gift, session.Me);
        if (canTake)
        {
            alliance.Table(Taken).Add(("gift", id), ("player", session.Me.Uid));
            Bag.Add(session.Me, ItemIds.TavernToken, 1);
        }
        Answer(canTake, CountTaken(alliance, gift), gift.Int("portions"), HasTaken(alliance, gift, session.Me));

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
        foreach (var alliance in server.World.All(Alliances.Kind))
        {
            var oldGifts = alliance.Table(Gifts).Rows.Where(gift => gift.Long("time") + KeptSeconds <= now).ToList();
            foreach (var gift in oldGifts)
            {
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
            alliance
                .Table(Gifts)
                .Add(
                    ("gift", Guid.NewGuid().ToString("N")[..16]),
                    ("sender", sender.Name),
                    ("time", server.Clock.Now),
                    ("portions", portions)
                );
    }

    /// <summary>Returns the number of gifts that the player can still take a portion of.</summary>
    public static int CountFor(Player player) =>
        Alliances.Of(player) is { } alliance
            ? alliance.Table(Gifts).Rows.Count(gift => CanTake(alliance, gift, player))
            : 0;

    static bool CanTake(Thing alliance, Row gift, Player player) =>
        !HasTaken(alliance, gift, player) && CountTaken(alliance, gift) < gift.Int("portions");

    static IEnumerable<Row> PortionsTakenOf(Thing alliance, Row gift) =>
        alliance.Table(Taken).Rows.Where(portion => portion.Text("gift") == gift.Text("gift"));

    static int CountTaken(Thing alliance, Row gift) => PortionsTakenOf(alliance, gift).Count();

    static bool HasTaken(Thing alliance, Row gift, Player player) =>
        PortionsTakenOf(alliance, gift).Any(portion => portion.Text("player") == player.Uid);
}
