using Common;
using Server.World;

namespace Server.Features;

/// <summary>Officers call all members to a province where the alliance has built.</summary>
sealed class RallyFeature(LocalServer server) : IFeature
{
    const int Call = 59;

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_GUILD, Call, (session, args) =>
    {
        var (province, now) = (args.Int(), session.Clock.Now);
        if (Alliances.Of(session.Me) is not { } alliance) session.Refuse("AllianceBuildPanel7");
        else if (Forts.Of(server.World, alliance)
            .FirstOrDefault(fort => server.Places.AreaAt(fort.Int("x"), fort.Int("y")).Province == province) is not { } fort)
            session.Refuse("Fort_Gone");
        else if (alliance.Long("next rally") is var next && next > now)
            session.Refuse("AllianceAssemblyCool", TimeSpan.FromSeconds(next - now).ToString("hh\\:mm\\:ss"));
        else
        {
            (alliance["rally"], alliance["rally ends"], alliance["next rally"]) = (province, now + Hours("RallyHours"), now + Hours("RallyPauseHours"));
            foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
                News.Tell(server, member, "UIAlliance_Rally", session.Me.Name, News.Text(PlaceNames.Province(province)), fort.Int("x"), fort.Int("y"));
        }
    });

    static long Hours(string setting) => GameTables.Setting(setting) * 3600L;

    /// <summary>For the card of a fort: the end of the rally to its province, and when the next one can be called; 0 for neither.</summary>
    public static (long Ends, long Next) Of(LocalServer server, Thing fort)
    {
        if (Forts.AllianceOf(server.World, fort) is not { } alliance) return default;
        var here = alliance.Int("rally") == server.Places.AreaAt(fort.Int("x"), fort.Int("y")).Province;
        return (here ? Running("rally ends") : 0, Running("next rally"));

        long Running(string end) => alliance.Long(end) > server.Clock.Now ? alliance.Long(end) : 0;
    }
}
