using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Rallies. An officer calls all members of the alliance to a province where it has a building, and can end the call
/// early.
/// </summary>
sealed class RallyFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD,
            AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY,
            AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY
        );
        router.OnForMembers<AllianceRally>(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, OnStart);
        router.OnForMembers<AllianceRally>(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, OnCancel);
    }

    void OnStart(Session session, Alliance alliance, AllianceRally order)
    {
        var now = session.Clock.Now;
        var secondsToWait = alliance.NextRally - now;
        var chosenFort = order is { X: { } x, Y: { } y } ? Forts.At(server.World, x, y) : null;
        if (FindFort(alliance, order.Province, chosenFort) is not { } fort)
            session.Refuse(FortRules.Gone);
        else if (secondsToWait > 0)
            session.Refuse(Rallies.TooEarly, TimeArgument.Of(secondsToWait));
        else
        {
            alliance.Rally = order.Province;
            alliance.RallyEnds = now + Rallies.Duration(GameTables.Setting);
            alliance.NextRally = now + Rallies.SecondsToNext(GameTables.Setting);
            Announce(alliance, session.Me, "UIAlliance_Rally", fort);
        }
    }

    void OnCancel(Session session, Alliance alliance, AllianceRally order)
    {
        var province = order.Province;
        if (alliance.Rally != province || alliance.RallyEnds <= session.Clock.Now)
        {
            session.Refuse("UIAlliance_NoRally");
            return;
        }
        CallOff(alliance, session.Me, "UIAlliance_RallyEnded");
    }

    void CallOff(Alliance alliance, Player? officer, string text)
    {
        // The pause before the next rally stays, because members would ignore rallies that come too often.
        alliance.RallyEnds = 0;
        Announce(alliance, officer, text, fort: null);
    }

    /// <summary>
    /// Calls off the alliance's rally after one of its buildings is gone, if there is none left in the province where
    /// members could meet.
    /// </summary>
    public void OnFortGone(Alliance alliance)
    {
        if (alliance.RallyEnds > server.Clock.Now && FindFort(alliance, alliance.Rally, chosen: null) is null)
            CallOff(alliance, officer: null, "UIAlliance_RallyLost");
    }

    /// <summary>
    /// Returns the chosen building if it is in the province. Otherwise returns the alliance's building there with room
    /// for the most armies, or null if there is none.
    /// </summary>
    Fort? FindFort(Alliance alliance, int province, Fort? chosen) =>
        Forts
            .Of(server.World, alliance)
            .Where(fort => server.Places.AreaAt(fort.X, fort.Y).Province == province)
            .OrderByDescending(fort => fort == chosen)
            .ThenByDescending(Forts.ArmyCapacity)
            .FirstOrDefault();

    /// <summary>
    /// Tells members who are online immediately, and sends a letter to all but the officer who decided it.
    /// </summary>
    /// <param name="officer">Null if the rally ends because there is no building left.</param>
    /// <param name="fort">The building to meet at, or null if the text doesn't mention one.</param>
    void Announce(Alliance alliance, Player? officer, string text, Fort? fort)
    {
        object[] values =
        [
            officer?.Name ?? "",
            News.Text(PlaceNames.Province(alliance.Rally)),
            fort?.X ?? 0,
            fort?.Y ?? 0,
            News.Text(TimeArgument.Of(Rallies.Duration(GameTables.Setting))),
        ];
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
        {
            News.TellIfOnline(server, member, text, values);
            if (member != officer)
                Mails.SendToMember(member, "AllianceAssemblyTitle", News.Write(text, values), server.Clock.Now);
        }
    }

    /// <summary>
    /// Returns when the rally of the player's alliance to the province of its building ends, or 0 if there is none, and
    /// when it can start the next one, or 0 if that is possible now. For buildings of other alliances, both are 0.
    /// </summary>
    public static (long Ends, long Next) TimesFor(LocalServer server, Player player, Fort fort)
    {
        if (!Forts.IsOurs(player, fort) || Forts.AllianceOf(server.World, fort) is not { } alliance)
            return default;
        var isInProvince = alliance.Rally == server.Places.AreaAt(fort.X, fort.Y).Province;
        return (isInProvince ? GetIfFuture(alliance.RallyEnds) : 0, GetIfFuture(alliance.NextRally));

        long GetIfFuture(long time) => time > server.Clock.Now ? time : 0;
    }
}
