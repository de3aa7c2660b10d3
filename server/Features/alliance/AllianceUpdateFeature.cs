using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The updates of the alliance windows. When something changes that they show, such as members, offices and their
/// rights, the notice, or what the alliance holds, the members' clients are told to ask for it again. Only the number
/// of alliance orders is sent itself.
/// </summary>
sealed class AllianceUpdateFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// For each alliance, a hash of what its windows show, from the last check. Alliances are given by id.
    /// </summary>
    Dictionary<string, int> lastHashes = [];

    /// <summary>For each alliance, the number of alliance orders that was last sent to its members.</summary>
    readonly Dictionary<Alliance, int> sentOrders = [];

    public void Register(Router router)
    {
        // Compare what the windows show every second, so that code that changes it doesn't have to inform the members.
        router.EverySecond(_ =>
        {
            NotifyOfChanges();
            SendChangedOrders();
        });
        // Other members may have spent alliance orders while the player's connection was lost.
        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            if (Alliances.Of(player) is { } alliance && server.Sessions.GetValueOrDefault(player) is { } session)
                SendOrders(alliance, session);
        });
    }

    void NotifyOfChanges()
    {
        var hashes = new Dictionary<string, int>();
        foreach (var alliance in server.World.All<Alliance>())
        {
            var hash = HashOf(alliance);
            hashes[alliance.Uid] = hash;
            var isNew = !lastHashes.TryGetValue(alliance.Uid, out var lastHash);
            if (isNew || hash == lastHash)
                continue;
            // Despite its name, this answer reports all changes, not only that somebody has left.
            foreach (var member in Alliances.OnlineMembersOf(server, alliance))
                member.Reply(AllianceAnswers.SC_GUILD_LEAVE_GUILD);
        }
        lastHashes = hashes;
    }

    int HashOf(Alliance alliance)
    {
        var hash = new HashCode();
        hash.Add((alliance.Heir, alliance.Notice));
        // The leader's title depends on the nation's rank, and the offices depend on the alliance's level.
        hash.Add((alliance.State, alliance.Level, alliance.Experience));
        foreach (var (player, member) in Alliances.MembersOf(server.World, alliance))
            hash.Add((player.Name, member.Office, member.Group));
        // Two officers may edit the settings or the same office's rights at the same time. Without this update one
        // would undo the other's change.
        hash.Add((alliance.ApplyLevel, alliance.Closed));
        foreach (var office in alliance.Offices)
            hash.Add((office.Office, office.Rights, office.Name));
        foreach (var place in FamousCities.PlacesOf(alliance).Concat<IMapPlace>(AllianceLand.Of(alliance)))
            hash.Add((place.X, place.Y, place.Level));
        foreach (var fort in Forts.Of(server.World, alliance))
            hash.Add((fort.X, fort.Y, (int)fort.Kind, fort.Level));
        return hash.ToHashCode();
    }

    // ---------- alliance orders

    void SendChangedOrders()
    {
        var alliances = server.World.All<Alliance>();
        foreach (var alliance in alliances)
            if (sentOrders.GetValueOrDefault(alliance, -1) != alliance.Orders)
                SendOrders(alliance);
        foreach (var dissolved in sentOrders.Keys.Except(alliances).ToList())
            sentOrders.Remove(dissolved);
    }

    /// <summary>
    /// Sends the number of alliance orders to all members who are online. The message also has the treasure hunts that
    /// the alliance has paid for with them.
    /// </summary>
    public void SendOrders(Alliance alliance)
    {
        sentOrders[alliance] = alliance.Orders;
        foreach (var session in Alliances.OnlineMembersOf(server, alliance))
            SendOrders(alliance, session);
    }

    void SendOrders(Alliance alliance, Session session)
    {
        var (today, week) = AllianceHuntFeature.CountsOf(alliance, server.World);
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE,
            new HuntsAndOrders
            {
                Today = today,
                Week = week,
                Orders = alliance.Orders,
            }
        );
    }
}
