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
    const int No = 0;
    const int Yes = 1;
    const int Most = 50;
    const long KeptSeconds = 7 * ServerDays.Seconds;
    const string Gifts = "gifts";
    const string Taken = "gifts taken";

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT_LIST, static (session, _) =>
        {
            var alliance = Alliances.Of(session.Me);
            var gifts = alliance is null ? [] : alliance.Table(Gifts).Rows.Reverse().Take(Most).ToList();
            session.Reply(
                AllianceAnswers.SC_GUILD_LIST_LUCK_GIFT,
                [
                    gifts.Count,
                    .. gifts.SelectMany(gift =>
                        new object[]
                        {
                            gift.Long("time"),
                            gift.Text("gift"),
                            new WideText(gift.Text("sender")),
                            0,
                            CountOf(alliance!, gift),
                            gift["portions"],
                            HasTaken(alliance!, gift, session.Me) ? Yes : No,
                        }
                    ),
                ]
            );
        });
        router.On(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT, static (session, args) =>
        {
            var uid = args.Text();
            var (alliance, gift) = Alliances.Of(session.Me) is { } own
                ? (own, own.Table(Gifts).RowBy("gift", uid))
                : default;
            var may =
                gift is not null
                && !HasTaken(alliance!, gift, session.Me)
                && CountOf(alliance!, gift) < gift.Int("portions");
            if (may)
            {
                alliance!.Table(Taken).Add(("gift", uid), ("player", session.Me.Uid));
                Bag.Add(session.Me, ItemIds.TavernToken, 1);
            }
            session.Reply(
                AllianceAnswers.SC_GUILD_REQUEST_LUCK_GIFT,
                may ? Yes : No,
                uid,
                gift is null ? 0 : CountOf(alliance!, gift),
                gift?.Int("portions") ?? 0,
                gift is not null && HasTaken(alliance!, gift, session.Me) ? Yes : No
            );
        });
        router.EverySecond(now =>
        {
            foreach (var alliance in server.World.All(Alliances.Kind))
            foreach (
                var old in alliance.Table(Gifts).Rows.Where(gift => gift.Long("time") + KeptSeconds <= now).ToList()
            )
            {
                foreach (
                    var row in alliance.Table(Taken).Rows.Where(row => row.Text("gift") == old.Text("gift")).ToList()
                )
                    row.Table.Remove(row);
                old.Table.Remove(old);
            }
        });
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
    public static int WaitingFor(Player player) =>
        Alliances.Of(player) is not { } alliance
            ? 0
            : alliance
                .Table(Gifts)
                .Rows.Count(gift =>
                    !HasTaken(alliance, gift, player) && CountOf(alliance, gift) < gift.Int("portions")
                );

    static int CountOf(Thing alliance, Row gift) =>
        alliance.Table(Taken).Rows.Count(row => row.Text("gift") == gift.Text("gift"));

    static bool HasTaken(Thing alliance, Row gift, Player player) =>
        alliance
            .Table(Taken)
            .Rows.Any(row => row.Text("gift") == gift.Text("gift") && row.Text("player") == player.Uid);
}
