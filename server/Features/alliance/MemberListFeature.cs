using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The updates of the alliance windows. Members are told when something changes that these show: members, offices and
/// their rights, groups, the next leader, the notice, the conditions for joining, or what the alliance holds.
/// </summary>
sealed class MemberListFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// For each alliance, a hash of what its windows show, from the last check. Alliances are given by id.
    /// </summary>
    Dictionary<string, int> lastHashes = [];

    public void Register(Router router) => router.EverySecond(_ => NotifyOfChanges());

    void NotifyOfChanges()
    {
        var hashes = new Dictionary<string, int>();
        foreach (var alliance in server.World.All(Alliances.Kind))
        {
            var hash = HashOf(alliance);
            hashes[alliance.Uid] = hash;
            var isNew = !lastHashes.TryGetValue(alliance.Uid, out var lastHash);
            if (isNew || hash == lastHash)
                continue;
            foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
                server.Sessions.GetValueOrDefault(member)?.Reply(AllianceAnswers.SC_GUILD_LEAVE_GUILD);
        }
        lastHashes = hashes;
    }

    int HashOf(Thing alliance)
    {
        var all = new HashCode();
        all.Add((alliance.Text("heir"), alliance.Text("notice")));
        // The leader's title depends on the nation's rank, and the offices depend on the alliance's level.
        all.Add((alliance.Int("state"), alliance.Int("level")));
        foreach (var (member, row) in Alliances.MembersOf(server.World, alliance))
            all.Add((member.Name, row.Int("office"), row.Int("group")));
        // Two officers may edit the settings or the same office's rights at the same time. Without this update one
        // would undo the other's change.
        all.Add((alliance.Int("apply level"), alliance.Int("closed")));
        foreach (var office in alliance.Table("offices").Rows)
            all.Add((office.Int("office"), office.Int("rights"), office.Text("name")));
        foreach (var place in FamousCities.PlacesOf(alliance).Concat(AllianceLand.Of(alliance)))
            all.Add((place.Int("x"), place.Int("y"), place.Int("level")));
        foreach (var fort in Forts.Of(server.World, alliance))
            all.Add((fort.Int("x"), fort.Int("y"), fort.Int("kind"), fort.Int("level")));
        return all.ToHashCode();
    }
}
