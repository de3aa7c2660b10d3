using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Nations. The leader of an alliance founds one, chooses its colour, and raises it from rank to rank.
/// </summary>
sealed class NationFeature(LocalServer server) : IFeature
{
    const int No = 0;
    const int Yes = 1;

    /// <summary>
    /// Seconds for which a chosen colour is reserved. If the nation hasn't been founded by then, others can have it.
    /// </summary>
    const long ColourReservedSeconds = 60;

    /// <summary>The conditions for a new nation, with the numbers that clients use for them.</summary>
    static readonly (RiseNeed Need, int Number)[] needs =
    [
        (RiseNeed.Cities, 1),
        (RiseNeed.Level, 2),
        (RiseNeed.Era, 4),
        (RiseNeed.GreatCities, 5),
    ];

    /// <summary>The colours that clients have been told of, by the names of the nations.</summary>
    readonly Dictionary<string, int> colours = [];

    public void Register(Router router)
    {
        On(AllianceOrders.CS_GUILD_ESTABLISH_STATE_COND, TellConditions);
        On(AllianceOrders.CS_GUILD_ESTABLISH_STATE, (session, alliance) =>
        {
            if (May(session, alliance, Nations.Duchy) && Nations.ColourOf(alliance) >= 0)
                Nations.Become(server, alliance, Nations.Duchy);
            else
                session.Refuse("AllianceNation251");
        });
        On(AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE_COND, TellStanding);
        router.On(AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE, OnRise);
        router.On(AllianceOrders.CS_GUILD_STATE_COLOUR, OnChoose);
        router.On(AllianceOrders.CS_GUILD_STATE_CHOOSED_COLOUR, (session, _) =>
            Reply(
                session,
                AllianceAnswers.SC_GUILD_STATE_USED_COLOUR,
                [
                    colours.Count,
                    .. colours.SelectMany(static nation => new object[] { new WideText(nation.Key), nation.Value }),
                ]
            )
        );
        router.On(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR, (session, _) => TellLand(session));
        router.EverySecond(UpdateColours);

        void On(Order sub, Action<Session, Thing> act) => router.On(sub, (session, _) =>
            {
                if (Alliances.Of(session.Me) is { } alliance)
                    act(session, alliance);
            });
    }

    void TellConditions(Session session, Thing alliance)
    {
        if (Nations.Row(Nations.Duchy) is not { } next)
            return;
        var lacks = Nations
            .ConditionsOf(server, alliance, next)
            .Where(static condition => !condition.IsMet)
            .Select(static condition => condition.Need)
            .ToList();
        Reply(
            session,
            AllianceAnswers.SC_GUILD_ESTABLISH_CONDITION,
            [.. needs.SelectMany(need => new object[] { need.Number, Bit(!lacks.Contains(need.Need)) })]
        );
    }

    void TellStanding(Session session, Thing alliance)
    {
        if (Nations.Row(Math.Min(Nations.Highest, alliance.Int("state") + 1)) is not { } next)
            return;
        var standing = Nations.StandingOf(server, alliance, next);
        Reply(
            session,
            AllianceAnswers.SC_GUILD_STATE_UPGRADE_CONDITION,
            [
                standing.Cities,
                alliance.Table("beaten").Rows.Sum(static row => row.Int("count")),
                .. Enumerable
                    .Range(Nations.Alliance, Nations.Highest)
                    .Select(state => (object)$"{Nations.CountBeaten(alliance, state)}"),
                Bit(standing.IsFirst),
                Bit(standing.HasEra),
                standing.GreatCities,
            ]
        );
    }

    void OnRise(Session session, Args args)
    {
        var state = args.Int();
        if (Alliances.Of(session.Me) is not { } alliance)
            return;
        var may = state > Nations.Duchy && May(session, alliance, state);
        if (may)
            Nations.Become(server, alliance, state);
        Reply(session, AllianceAnswers.SC_GUILD_ESTABLISH_STATE_UPGRADE, Bit(may));
    }

    /// <summary>
    /// Sends the colours of the provinces on the world map. Each has that of the nation that holds its famous city.
    /// </summary>
    void TellLand(Session session)
    {
        var land = (
            from alliance in server.World.All(Alliances.Kind)
            where Nations.IsNation(alliance)
            from city in FamousCities.Of(alliance)
            select (
                server.Places.AreaAt(city.Int("x"), city.Int("y")).Province,
                Colour: Nations.ColourOf(alliance),
                Name: alliance.Text("name")
            )
        ).ToList();
        Reply(
            session,
            AllianceAnswers.SC_GUILD_STATE_REGION_COLOUR,
            [
                land.Count,
                .. land.SelectMany(static city => new object[] { city.Province, city.Colour, new WideText(city.Name) }),
            ]
        );
    }

    /// <summary>
    /// Tells clients when a colour has changed or become free. Nations can end in several ways, so this compares them
    /// every second.
    /// </summary>
    void UpdateColours(long now)
    {
        foreach (var alliance in server.World.All(Alliances.Kind))
            if (
                !Nations.IsNation(alliance)
                && Nations.ColourOf(alliance) >= 0
                && alliance.Long("colour chosen") + ColourReservedSeconds <= now
            )
                alliance["colour"] = 0;
        foreach (var alliance in server.World.All(Alliances.Kind))
            if (
                Nations.ColourOf(alliance) is >= 0 and var colour
                && colours.GetValueOrDefault(alliance.Text("name"), -1) != colour
            )
                Tell(alliance.Text("name"), colour);
        foreach (
            var (name, _) in colours
                .Where(known =>
                    Alliances.Named(server.World, known.Key) is not { } alliance || Nations.ColourOf(alliance) < 0
                )
                .ToList()
        )
        {
            colours.Remove(name);
            foreach (var session in server.Sessions.Values)
                Reply(session, AllianceAnswers.SC_GUILD_MSG_STATE_DOWNGRAD_GUILD, new WideText(name), 0);
        }
    }

    static void Reply(Session session, Answer sub, params ReadOnlySpan<object> values) => session.Reply(sub, values);

    static int Bit(bool met) => met ? Yes : No;

    bool May(Session session, Thing alliance, int state) =>
        Alliances.OfficeOf(alliance, session.Me) == Alliances.Leader && Nations.CanBecome(server, alliance, state);

    /// <summary>Reserves a colour for a new nation, which the client founds with its next request.</summary>
    void OnChoose(Session session, Args args)
    {
        var colour = args.Int();
        if (Alliances.Of(session.Me) is not { } alliance)
            return;
        var isFree =
            GameTables.Get("NationColor").Rows.Any(row => row.Int("ID") == colour)
            && server.World.All(Alliances.Kind).All(other => other == alliance || Nations.ColourOf(other) != colour);
        if (Alliances.OfficeOf(alliance, session.Me) != Alliances.Leader)
            session.Refuse("UIAlliance_NoRight");
        else if (!isFree)
            session.Refuse("AllianceNation_Colour");
        else if (Nations.IsNation(alliance) || !May(session, alliance, Nations.Duchy))
            session.Refuse("AllianceNation251");
        else
        {
            (alliance["colour"], alliance["colour chosen"]) = (colour + 1, session.Clock.Now);
            Tell(alliance.Text("name"), colour);
            return;
        }
        Reply(session, AllianceAnswers.SC_GUILD_STATE_COLOUR, No, new WideText(alliance.Text("name")), colour);
    }

    void Tell(string nation, int colour)
    {
        colours[nation] = colour;
        foreach (var session in server.Sessions.Values)
            Reply(session, AllianceAnswers.SC_GUILD_STATE_COLOUR, Yes, new WideText(nation), colour);
    }
}
