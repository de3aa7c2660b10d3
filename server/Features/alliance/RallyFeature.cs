using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The call of all members to a province where the alliance has a fort. Officers start it and can end it early.
/// </summary>
sealed class RallyFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, (session, args) =>
        {
            var province = args.Int();
            var now = session.Clock.Now;
            if (Alliances.Of(session.Me) is not { } alliance)
                session.Refuse("AllianceBuildPanel7");
            else if (
                FortIn(alliance, province, args.Left > 1 ? Forts.At(server.World, args.Int(), args.Int()) : null)
                is not { } fort
            )
                session.Refuse("Fort_Gone");
            else if (alliance.Long("next rally") is var next && next > now)
                session.Refuse("AllianceAssemblyCool", ToldTime.Of(next - now));
            else
            {
                (alliance["rally"], alliance["rally ends"], alliance["next rally"]) = (
                    province,
                    now + Hours("RallyHours"),
                    now + Hours("RallyPauseHours")
                );
                Tell(session, alliance, "UIAlliance_Rally", province, fort);
            }
        });
        router.On(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, (session, args) =>
        {
            var province = args.Int();
            if (Alliances.Of(session.Me) is not { } alliance)
                session.Refuse("AllianceBuildPanel7");
            else if (alliance.Int("rally") != province || alliance.Long("rally ends") <= session.Clock.Now)
                session.Refuse("UIAlliance_NoRally");
            else
            {
                // The pause before the next rally stays, because members would ignore rallies that come too often.
                alliance["rally ends"] = 0L;
                Tell(session, alliance, "UIAlliance_RallyEnded", province, FortIn(alliance, province));
            }
        });
    }

    /// <summary>
    /// Returns the chosen fort, or the one in the province with room for most armies if none was chosen there.
    /// </summary>
    Thing? FortIn(Thing alliance, int province, Thing? chosen = null) =>
        Forts
            .Of(server.World, alliance)
            .Where(fort => server.Places.AreaAt(fort.Int("x"), fort.Int("y")).Province == province)
            .OrderByDescending(fort => fort == chosen)
            .ThenByDescending(Forts.Places)
            .FirstOrDefault();

    /// <summary>
    /// Tells members who are online at once, and sends all but the caller a letter with a link to the fort.
    /// </summary>
    void Tell(Session session, Thing alliance, string text, int province, Thing? fort)
    {
        object[] about =
        [
            session.Me.Name,
            News.Text(PlaceNames.Province(province)),
            fort?["x"] ?? 0,
            fort?["y"] ?? 0,
            News.Text(ToldTime.Of(Hours("RallyHours"))),
        ];
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
        {
            if (server.Sessions.ContainsKey(member))
                News.Tell(server, member, text, about);
            if (member != session.Me)
                Mails.Send(
                    member,
                    MailKind.Alliance,
                    "Letter_Realm",
                    "AllianceAssemblyTitle",
                    News.Write(text, about),
                    session.Clock.Now
                );
        }
    }

    static long Hours(string setting) => GameTables.Setting(setting) * 3600L;

    /// <summary>
    /// Returns when a rally to the fort's province ends and when the next one can be called, for the fort's card. 0
    /// stands for times in the past.
    /// </summary>
    public static (long Ends, long Next) Of(LocalServer server, Thing fort)
    {
        if (Forts.AllianceOf(server.World, fort) is not { } alliance)
            return default;
        var here = alliance.Int("rally") == server.Places.AreaAt(fort.Int("x"), fort.Int("y")).Province;
        return (here ? Running("rally ends") : 0, Running("next rally"));

        long Running(string end) => alliance.Long(end) > server.Clock.Now ? alliance.Long(end) : 0;
    }
}
