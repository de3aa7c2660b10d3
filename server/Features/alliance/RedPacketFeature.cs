/*
 * Stores red packets per alliance and records each portion taken as its own row that carries the
 * packet's Gift id and the player's Uid. No counter is kept: the portions taken, and whether a
 * player has had one, are worked out from those rows each time. Give adds a packet, players list
 * packets and take portions through the two orders, and a check every second deletes expired
 * packets with their rows. CanTake decides both whether an order succeeds and what CountFor
 * counts, so the two agree.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Red packets: gifts for an alliance, which expensive purchases of its members bring. Each member can take one portion
/// while there are any.
/// </summary>
sealed class RedPacketFeature(LocalServer server) : IFeature
{
    /// <summary>The time after which a red packet is removed.</summary>
    const long LifetimeSeconds = 7 * ServerDays.Seconds;

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT_LIST, static (session, _) => SendList(session));
        router.On<string>(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT, OnTake);
        router.EverySecond(RemoveOld);
    }

    /// <summary>Sends the latest red packets. For a player without an alliance, the list is empty.</summary>
    static void SendList(Session session)
    {
        var packets = new List<RedPacket>();
        // Reverse has to come before Take, so that the limit drops the packets stored first and
        // not the newest ones.
        if (Alliances.Of(session.Me) is { } alliance)
            packets.AddRange(
                alliance
                    .RedPackets.Reverse()
                    .Take(RedPackets.MaxListed)
                    .Select(packet => new RedPacket
                    {
                        Time = packet.Time,
                        Id = packet.Gift,
                        Sender = packet.Sender,
                        PortionsTaken = CountTaken(alliance, packet),
                        Portions = packet.Portions,
                        HasTaken = HasTaken(alliance, packet, session.Me),
                    })
            );
        session.Reply(AllianceAnswers.SC_GUILD_LIST_LUCK_GIFT, new RedPacketList { Packets = packets });
    }

    static void OnTake(Session session, string id)
    {
        // The search covers only the player's current alliance, so an id from another alliance or
        // of a removed packet gets the same negative answer with zero counts.
        if (
            Alliances.Of(session.Me) is not { } alliance
            || alliance.RedPackets.Find(packet => packet.Gift == id) is not { } packet
        )
        {
            Answer(isDone: false, portionsTaken: 0, portions: 0, hasTaken: false);
            return;
        }
        // Decided before the portion is stored, because afterwards HasTaken is true for this
        // player and the answer would report a failure.
        var canTake = CanTake(alliance, packet, session.Me);
        if (canTake)
        {
            alliance.RedPacketPortions.Add(new() { Gift = id, Player = session.Me.Uid });
            Bag.Add(session.Me, ItemIds.TavernToken, 1);
        }
        // Counts again after the portion is stored. If 3 of 10 were taken before, a successful
        // order answers 4 of 10 with HasTaken set, while a refused one leaves the numbers
        // unchanged.
        Answer(canTake, CountTaken(alliance, packet), packet.Portions, HasTaken(alliance, packet, session.Me));

        void Answer(bool isDone, int portionsTaken, int portions, bool hasTaken) =>
            session.Reply(
                AllianceAnswers.SC_GUILD_REQUEST_LUCK_GIFT,
                new RedPacketTaken
                {
                    IsDone = isDone,
                    Id = id,
                    PortionsTaken = portionsTaken,
                    Portions = portions,
                    HasTaken = hasTaken,
                }
            );
    }

    void RemoveOld(long now)
    {
        foreach (var alliance in server.World.All<Alliance>())
        {
            // A packet goes as soon as its age reaches the lifetime exactly. The list is built
            // first because the loop below removes rows from the collection that the query reads.
            var oldPackets = alliance.RedPackets.Where(packet => packet.Time + LifetimeSeconds <= now).ToList();
            foreach (var packet in oldPackets)
            {
                // The portions go with their packet, since they are found only through its Gift
                // id. ToList is needed because PortionsTakenOf is evaluated lazily over the rows
                // being removed.
                foreach (var portion in PortionsTakenOf(alliance, packet).ToList())
                    portion.Table.Remove(portion);
                packet.Table.Remove(packet);
            }
        }
    }

    /// <summary>
    /// Gives a red packet to the alliance of the player whose purchase has brought it. Without an alliance it is lost.
    /// </summary>
    public void Give(Player sender, int portions)
    {
        if (portions > 0 && Alliances.Of(sender) is { } alliance)
            alliance.RedPackets.Add(
                new()
                {
                    Gift = Guid.NewGuid().ToString("N")[..16],
                    Sender = sender.Name,
                    Time = server.Clock.Now,
                    Portions = portions,
                }
            );
    }

    /// <summary>Returns the number of red packets from which the player can still take a portion.</summary>
    public static int CountFor(Player player) =>
        Alliances.Of(player) is { } alliance
            ? alliance.RedPackets.Count(packet => CanTake(alliance, packet, player))
            : 0;

    /// <summary>
    /// Passes only in the state NoGet, which RedPackets derives from the portions taken, the total
    /// and whether this player already has one.
    /// </summary>
    static bool CanTake(Alliance alliance, StoredRedPacket packet, Player player) =>
        RedPackets.StateOf(CountTaken(alliance, packet), packet.Portions, HasTaken(alliance, packet, player))
        == RedPacketState.NoGet;

    static IEnumerable<RedPacketPortion> PortionsTakenOf(Alliance alliance, StoredRedPacket packet) =>
        alliance.RedPacketPortions.Where(portion => portion.Gift == packet.Gift);

    static int CountTaken(Alliance alliance, StoredRedPacket packet) => PortionsTakenOf(alliance, packet).Count();

    static bool HasTaken(Alliance alliance, StoredRedPacket packet, Player player) =>
        PortionsTakenOf(alliance, packet).Any(portion => portion.Player == player.Uid);
}
