using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Whoever looks at his alliance sees at once who comes, goes, gets another office or group, or leads next, what offices may do, what
/// the notice says, who may ask to join, and what the alliance holds.
/// </summary>
sealed class MemberListFeature(LocalServer server) : IFeature
{
    /// <summary>Of each alliance, what its members were told last.</summary>
    Dictionary<string, int> told = [];

    public void Register(Router router) => router.EverySecond(_ =>
    {
        var now = new Dictionary<string, int>();
        foreach (var alliance in server.World.All(Alliances.Kind))
        {
            var standing = now[alliance.Uid] = StandingOf(alliance);
            if (!told.TryGetValue(alliance.Uid, out var before) || before == standing) continue;
            foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
                server.Sessions.GetValueOrDefault(member)?.Reply(AllianceAnswers.SC_GUILD_LEAVE_GUILD);
        }
        told = now;
    });

    int StandingOf(Thing alliance)
    {
        var all = new HashCode();
        all.Add((alliance.Text("heir"), alliance.Text("notice")));
        // The leader's title, and what the next one asks for.
        all.Add((alliance.Int("state"), alliance.Int("level")));
        foreach (var (member, row) in Alliances.MembersOf(server.World, alliance)) all.Add((member.Name, row.Int("office"), row.Int("group")));
        // Two officers may change the settings, or the rights of the same office: what one has changed the other must not change back.
        all.Add((alliance.Int("apply level"), alliance.Int("closed")));
        foreach (var office in alliance.Table("offices").Rows) all.Add((office.Int("office"), office.Int("rights"), office.Text("name")));
        foreach (var place in FamousCities.PlacesOf(alliance).Concat(AllianceLand.Of(alliance))) all.Add((place.Int("x"), place.Int("y"), place.Int("level")));
        foreach (var fort in Forts.Of(server.World, alliance)) all.Add((fort.Int("x"), fort.Int("y"), fort.Int("kind"), fort.Int("level")));
        return all.ToHashCode();
    }
}
