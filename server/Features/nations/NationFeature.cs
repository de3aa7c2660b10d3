using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>The leader of an alliance founds a nation, whose colour everybody sees, and raises it from state to state.</summary>
sealed class NationFeature(LocalServer server) : IFeature
{
    const int No = 0, Yes = 1;
    /// <summary>Whoever has not founded his nation by then leaves its colour to others.</summary>
    const long HoldsColour = 60;

    /// <summary>The numbers of clients for what a new nation needs.</summary>
    static readonly (RiseNeed Need, int Number)[] needs = [(RiseNeed.Cities, 1), (RiseNeed.Level, 2), (RiseNeed.Era, 4), (RiseNeed.GreatCities, 5)];

    /// <summary>The colours that clients know, by the names of their nations.</summary>
    readonly Dictionary<string, int> colours = [];

    public void Register(Router router)
    {
        On(AllianceOrders.CS_GUILD_ESTABLISH_STATE_COND, TellConditions);
        On(AllianceOrders.CS_GUILD_ESTABLISH_STATE, (session, alliance) =>
        {
            if (May(session, alliance, Nations.Duchy) && Nations.ColourOf(alliance) >= 0) Nations.Become(server, alliance, Nations.Duchy);
            else session.Refuse("AllianceNation251");
        });
        On(AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE_COND, TellStanding);
        router.On(AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE, OnRise);
        router.On(AllianceOrders.CS_GUILD_STATE_COLOUR, OnChoose);
        router.On(AllianceOrders.CS_GUILD_STATE_CHOOSED_COLOUR, (session, _) =>
            Reply(session, AllianceAnswers.SC_GUILD_STATE_USED_COLOUR, [colours.Count, .. colours.SelectMany(static nation => new object[] { new WideText(nation.Key), nation.Value })]));
        router.On(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR, (session, _) => TellLand(session));
        router.EverySecond(KeepColours);

        void On(Order sub, Action<Session, Thing> act) => router.On(sub, (session, _) =>
        {
            if (Alliances.Of(session.Me) is { } alliance) act(session, alliance);
        });
    }

    void TellConditions(Session session, Thing alliance)
    {
        if (Nations.Row(Nations.Duchy) is not { } next) return;
        var lacks = Nations.ConditionsOf(server, alliance, next).Where(static condition => !condition.IsMet)
            .Select(static condition => condition.Need).ToList();
        Reply(session, AllianceAnswers.SC_GUILD_ESTABLISH_CONDITION, [.. needs.SelectMany(need => new object[] { need.Number, Bit(!lacks.Contains(need.Need)) })]);
    }

    void TellStanding(Session session, Thing alliance)
    {
        if (Nations.Row(Math.Min(Nations.Highest, alliance.Int("state") + 1)) is not { } next) return;
        var standing = Nations.StandingOf(server, alliance, next);
        Reply(session, AllianceAnswers.SC_GUILD_STATE_UPGRADE_CONDITION, [standing.Cities, alliance.Table("beaten").Rows.Sum(static row => row.Int("count")),
            .. Enumerable.Range(Nations.Alliance, Nations.Highest).Select(state => (object)$"{Nations.Beaten(alliance, state)}"),
            Bit(standing.IsFirst), Bit(standing.HasEra), standing.GreatCities]);
    }

    void OnRise(Session session, Args args)
    {
        var state = args.Int();
        if (Alliances.Of(session.Me) is not { } alliance) return;
        var may = state > Nations.Duchy && May(session, alliance, state);
        if (may) Nations.Become(server, alliance, state);
        Reply(session, AllianceAnswers.SC_GUILD_ESTABLISH_STATE_UPGRADE, Bit(may));
    }

    /// <summary>On the map of the world each province has the colour of whoever holds its famous city.</summary>
    void TellLand(Session session)
    {
        var land = (from alliance in server.World.All(Alliances.Kind) where Nations.IsOne(alliance) from city in FamousCities.Of(alliance)
            select (server.Places.AreaAt(city.Int("x"), city.Int("y")).Province, Colour: Nations.ColourOf(alliance), Name: alliance.Text("name"))).ToList();
        Reply(session, AllianceAnswers.SC_GUILD_STATE_REGION_COLOUR, [land.Count, .. land.SelectMany(static city => new object[] { city.Province, city.Colour, new WideText(city.Name) })]);
    }

    /// <summary>Nations fall and alliances end in more than one way.</summary>
    void KeepColours(long now)
    {
        foreach (var alliance in server.World.All(Alliances.Kind))
            if (!Nations.IsOne(alliance) && Nations.ColourOf(alliance) >= 0 && alliance.Long("colour chosen") + HoldsColour <= now) alliance["colour"] = 0;
        foreach (var alliance in server.World.All(Alliances.Kind))
            if (Nations.ColourOf(alliance) is >= 0 and var colour && colours.GetValueOrDefault(alliance.Text("name"), -1) != colour)
                Tell(alliance.Text("name"), colour);
        foreach (var (name, _) in colours.Where(known => Alliances.Named(server.World, known.Key) is not { } alliance
            || Nations.ColourOf(alliance) < 0).ToList())
        {
            colours.Remove(name);
            foreach (var session in server.Sessions.Values) Reply(session, AllianceAnswers.SC_GUILD_MSG_STATE_DOWNGRAD_GUILD, new WideText(name), 0);
        }
    }

    static void Reply(Session session, Answer sub, params ReadOnlySpan<object> values) => session.Reply(sub, values);

    static int Bit(bool met) => met ? Yes : No;

    bool May(Session session, Thing alliance, int state) =>
        Alliances.OfficeOf(alliance, session.Me) == Alliances.Leader && Nations.MayBecome(server, alliance, state);

    /// <summary>The nation is founded with the client's next request.</summary>
    void OnChoose(Session session, Args args)
    {
        var colour = args.Int();
        if (Alliances.Of(session.Me) is not { } alliance) return;
        var isFree = GameTables.Get("NationColor").Rows.Any(row => row.Int("ID") == colour)
            && server.World.All(Alliances.Kind).All(other => other == alliance || Nations.ColourOf(other) != colour);
        if (Alliances.OfficeOf(alliance, session.Me) != Alliances.Leader) session.Refuse("UIAlliance_NoRight");
        else if (!isFree) session.Refuse("AllianceNation_Colour");
        else if (Nations.IsOne(alliance) || !May(session, alliance, Nations.Duchy)) session.Refuse("AllianceNation251");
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
        foreach (var session in server.Sessions.Values) Reply(session, AllianceAnswers.SC_GUILD_STATE_COLOUR, Yes, new WideText(nation), colour);
    }
}
