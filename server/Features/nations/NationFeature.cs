using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Nations. The leader of an alliance founds one, chooses its colour, and raises it from rank to rank.
/// </summary>
sealed class NationFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// Seconds for which a chosen colour is reserved. If the nation hasn't been founded by then, others can have it.
    /// </summary>
    const long ColourReservedSeconds = 60;

    /// <summary>The conditions for founding a nation, in the sequence in which they are sent.</summary>
    static readonly NationNeed[] foundingNeeds =
    [
        NationNeed.FamousCities,
        NationNeed.Level,
        NationNeed.Era,
        NationNeed.GreatCities,
    ];

    /// <summary>
    /// The colours that were last sent to the clients, by the names of the nations. They include reserved colours of
    /// alliances that are about to become nations.
    /// </summary>
    readonly Dictionary<string, int> sentColours = [];

    public void Register(Router router)
    {
        router.OnForMembers(AllianceOrders.CS_GUILD_ESTABLISH_STATE_COND, SendConditions, Ignore);
        router.OnForMembers(AllianceOrders.CS_GUILD_ESTABLISH_STATE, OnFound, Ignore);
        router.OnForMembers(AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE_COND, SendProgress, Ignore);
        router.OnForMembers<int>(AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE, OnRise, Ignore);
        router.OnForMembers<int>(AllianceOrders.CS_GUILD_STATE_COLOUR, OnChooseColour, Ignore);
        router.On(AllianceOrders.CS_GUILD_STATE_CHOOSED_COLOUR, (session, _) => SendColours(session));
        router.On(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR, (session, _) => SendProvinces(session));
        router.EverySecond(UpdateColours);

        // The window that sends these orders closes without an alliance, so they need no refusal.
        static void Ignore(Session session) { }
    }

    // ---------- founding and rising

    /// <summary>Returns whether the player can raise the alliance to a rank.</summary>
    bool CanRaise(Session session, Alliance alliance, int rank) =>
        Alliances.IsLeader(alliance, session.Me) && Nations.CanBecome(server, alliance, rank);

    void SendConditions(Session session, Alliance alliance)
    {
        if (Nations.Row(NationRanks.Duchy) is not { } duchy)
            return;
        var missing = Nations
            .ConditionsOf(server, alliance, duchy)
            .Where(static condition => !condition.IsMet)
            .Select(static condition => condition.Need)
            .ToList();
        session.Reply(
            AllianceAnswers.SC_GUILD_ESTABLISH_CONDITION,
            new NationConditionList
            {
                Conditions =
                [
                    .. foundingNeeds.Select(need => new NationCondition
                    {
                        Need = need,
                        IsMet = !missing.Contains(need),
                    }),
                ],
            }
        );
    }

    void OnFound(Session session, Alliance alliance)
    {
        if (CanRaise(session, alliance, NationRanks.Duchy) && Nations.ColourOf(alliance) >= 0)
            Nations.SetRank(server, alliance, NationRanks.Duchy);
        else
            session.Refuse(NationRise.NotYet);
    }

    void SendProgress(Session session, Alliance alliance)
    {
        if (Nations.Row(Math.Min(NationRanks.Overlord, alliance.State + 1)) is not { } next)
            return;
        var standing = Nations.StandingOf(server, alliance, next);
        session.Reply(
            AllianceAnswers.SC_GUILD_STATE_UPGRADE_CONDITION,
            new NationProgress
            {
                FamousCities = standing.Cities,
                Beaten = alliance.BeatenNations.Sum(static row => row.Count),
                BeatenOfRank =
                [
                    .. Enumerable
                        .Range((int)GuildLevel.Alliance, NationRanks.Overlord)
                        .Select(rank => $"{Nations.CountBeaten(alliance, rank)}"),
                ],
                IsFirst = standing.IsFirst,
                HasEra = standing.HasEra,
                GreatCities = standing.GreatCities,
            }
        );
    }

    void OnRise(Session session, Alliance alliance, int rank)
    {
        var isPossible = rank > NationRanks.Duchy && CanRaise(session, alliance, rank);
        if (isPossible)
            Nations.SetRank(server, alliance, rank);
        session.Reply(AllianceAnswers.SC_GUILD_ESTABLISH_STATE_UPGRADE, isPossible);
    }

    // ---------- colours

    void SendColours(Session session) =>
        session.Reply(
            AllianceAnswers.SC_GUILD_STATE_USED_COLOUR,
            new NationColourList
            {
                Colours =
                [
                    .. sentColours.Select(static nation => new NationColour
                    {
                        Nation = nation.Key,
                        Colour = nation.Value,
                    }),
                ],
            }
        );

    /// <summary>
    /// Sends the colours of the provinces on the world map. A province has the colour of the nation that holds its
    /// famous city.
    /// </summary>
    void SendProvinces(Session session)
    {
        var provinces = new List<NationProvince>();
        foreach (var nation in server.World.All<Alliance>().Where(Nations.IsNation))
        foreach (var city in FamousCities.Of(nation))
            provinces.Add(
                new()
                {
                    Province = server.Places.AreaAt(city.X, city.Y).Province,
                    Colour = Nations.ColourOf(nation),
                    Nation = nation.Name,
                }
            );
        session.Reply(AllianceAnswers.SC_GUILD_STATE_REGION_COLOUR, new NationProvinceList { Provinces = provinces });
    }

    /// <summary>
    /// Tells clients which colours have changed or become free. Nations can end in several ways, so this compares all
    /// colours every second.
    /// </summary>
    void UpdateColours(long now)
    {
        EndReservations(now);
        foreach (var alliance in server.World.All<Alliance>())
        {
            var colour = Nations.ColourOf(alliance);
            if (colour >= 0 && sentColours.GetValueOrDefault(alliance.Name, -1) != colour)
                AnnounceColour(alliance.Name, colour);
        }
        foreach (var name in sentColours.Keys.Where(name => !HasColour(name)).ToList())
        {
            sentColours.Remove(name);
            foreach (var session in server.Sessions.Values)
                session.Reply(AllianceAnswers.SC_GUILD_MSG_STATE_DOWNGRAD_GUILD, new EndedNation { Alliance = name });
        }

        bool HasColour(string name) =>
            Alliances.Named(server.World, name) is { } alliance && Nations.ColourOf(alliance) >= 0;
    }

    /// <summary>Frees the colours that alliances have reserved without becoming a nation in time.</summary>
    void EndReservations(long now)
    {
        foreach (var alliance in server.World.All<Alliance>())
        {
            var hasReserved = !Nations.IsNation(alliance) && Nations.ColourOf(alliance) >= 0;
            if (hasReserved && alliance.ColourChosen + ColourReservedSeconds <= now)
                alliance.Colour = 0;
        }
    }

    /// <summary>Reserves a colour for a new nation, which the client founds with its next request.</summary>
    void OnChooseColour(Session session, Alliance alliance, int colour)
    {
        var name = alliance.Name;
        var isFree =
            GameTables.Get<NationColorConfig>().Rows.Any(row => row.ID == colour)
            && server.World.All<Alliance>().All(other => other == alliance || Nations.ColourOf(other) != colour);
        if (!Alliances.IsLeader(alliance, session.Me))
            Refuse(AllianceRefusals.NoRight);
        else if (!isFree)
            Refuse("AllianceNation_Colour");
        else if (Nations.IsNation(alliance) || !CanRaise(session, alliance, NationRanks.Duchy))
            Refuse(NationRise.NotYet);
        else
        {
            // 0 stands for no colour, so the stored number is higher by 1.
            alliance.Colour = colour + 1;
            alliance.ColourChosen = session.Clock.Now;
            AnnounceColour(name, colour);
        }

        void Refuse(string reason)
        {
            session.Refuse(reason);
            session.Reply(AllianceAnswers.SC_GUILD_STATE_COLOUR, DescribeChoice(name, colour, isAccepted: false));
        }
    }

    static NationColourChosen DescribeChoice(string nation, int colour, bool isAccepted) =>
        new()
        {
            IsAccepted = isAccepted,
            Colour = new() { Nation = nation, Colour = colour },
        };

    void AnnounceColour(string nation, int colour)
    {
        sentColours[nation] = colour;
        foreach (var session in server.Sessions.Values)
            session.Reply(AllianceAnswers.SC_GUILD_STATE_COLOUR, DescribeChoice(nation, colour, isAccepted: true));
    }
}
