/*
 * Answers a client's questions about alliances by building messages from the current state of the
 * world, without changing an alliance. SendList and OnSearch share GetStrongest, which picks and
 * orders the alliances, and Describe, which turns each into an entry for the asking player. The
 * other senders describe a single alliance: its overview, members, applicants, log and fields.
 * Leaders, applicants and main cities are looked up on the spot and may not be found, in which
 * case the messages carry empty names and zeros or leave the entry out.
 */
using Common;
using Server.World;

namespace Server.Features;

// The lists of alliances for players who look for one, and the details of the player's own alliance.
sealed partial class AllianceFeature
{
    /// <summary>The largest number of alliances in a list.</summary>
    const int MaxListed = 50;

    /// <summary>The number of members in one message. Longer lists are sent in several.</summary>
    internal const int MembersOnPage = 20;

    // ---------- lists of alliances

    void SendList(Session session)
    {
        // Clients that keep the list as a table, see their TableSystem, must clear the old one first.
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_CLEAR, RecordNameDefine.RECORDNAME_VIR_GUILD);
        // The filter accepts all alliances, so these are the strongest overall, up to MaxListed.
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_ADD,
            new AllianceList
            {
                Alliances = [.. GetStrongest(static _ => true).Select(alliance => Describe(session, alliance))],
            }
        );
    }

    void OnSearch(Session session, string text)
    {
        // The name is tested before the list is cut to MaxListed, so a weak alliance can be found
        // even if it is far too low to appear in SendList.
        var matches = GetStrongest(alliance => TypedText.Contains(alliance.Name, text))
            .Select(alliance => Describe(session, alliance));
        session.Reply(AllianceAnswers.SC_GUILD_SEARCH_RESULT, AllianceSearchResult.Of(matches));
    }

    /// <summary>
    /// The order of the steps matters: filter, sort by power, then cut. Cutting earlier would drop
    /// matches or keep arbitrary alliances. The result is lazy, so the world is read when a caller
    /// builds its message.
    /// </summary>
    IEnumerable<Alliance> GetStrongest(Func<Alliance, bool> filter) =>
        server
            .World.All<Alliance>()
            .Where(filter)
            .OrderByDescending(alliance => PowerOf(server.World, alliance))
            .Take(MaxListed);

    /// <summary>Returns the sum of all members' prestige.</summary>
    internal static int PowerOf(GameWorld world, Alliance alliance) =>
        (int)
            Math.Min(
                int.MaxValue,
                Alliances.MembersOf(world, alliance).Sum(static member => (long)member.Player.Role.Prestige)
            );

    /// <summary>
    /// The entry depends on who asks, because IsRequested tells whether this very player has
    /// already applied to the alliance.
    /// </summary>
    ListedAlliance Describe(Session session, Alliance alliance)
    {
        // If the leader can't be found, the alliance is still listed, with an empty name and level
        // 0 for the leader.
        var leader = server.World.PlayerBy(alliance.Leader);
        return new()
        {
            Name = alliance.Name,
            Leader = leader?.Name ?? "",
            Members = alliance.Members.Count,
            Level = alliance.Level,
            Power = PowerOf(server.World, alliance),
            OldNation = OldNations.OfLeader(leader),
            IsRequested = RequestOf(alliance, session.Me) is not null,
            MostMembers = Alliances.MaxMembers(alliance),
            LevelToJoin = alliance.ApplyLevel,
            IsClosed = alliance.Closed,
            LeaderLevel = leader?.Role.Level ?? 0,
        };
    }

    // ---------- details of the player's alliance

    void SendOverview(Session session, Alliance alliance)
    {
        var leader = server.World.PlayerBy(alliance.Leader);
        // If there is no row for the level after the current one, NextExperience is 0. The
        // alliance counts as being handed over for as long as Heir isn't empty.
        session.Reply(
            AllianceAnswers.SC_GUILD_GUILD_INFO,
            new AllianceOverview
            {
                Name = alliance.Name,
                Leader = leader?.Name ?? "",
                Level = alliance.Level,
                Members = alliance.Members.Count,
                MostMembers = Alliances.MaxMembers(alliance),
                Experience = alliance.Experience,
                NextExperience = (int)(Alliances.Level(alliance.Level + 1)?.Exp ?? 0),
                Notice = alliance.Notice,
                JoinRequests = alliance.Requests.Count,
                IsHandingOver = alliance.Heir.Length > 0,
                State = alliance.State,
                RelationOffers = Alliances.OffersTo(server.World, alliance),
                Colour = Nations.ColourOf(alliance),
                ShortName = alliance.ShortName,
                FamousCities = FamousCities.Of(alliance).Count,
                Region = leader?.Role.BornSuperRegion ?? 0,
                LevelToJoin = alliance.ApplyLevel,
                IsClosed = alliance.Closed,
                Orders = alliance.Orders,
                OldNation = OldNations.OfLeader(leader),
            }
        );
    }

    void SendMembers(Session session, Alliance alliance)
    {
        // The pages are collected first because each message states how many there are. With 45
        // members there are 3 pages, of 20, 20 and 5 members.
        var pages = Alliances.MembersOf(server.World, alliance).Chunk(MembersOnPage).ToList();
        // Index counts from 0, so the pages of that example are numbered 0 to 2. Without members
        // there are no pages, and no message is sent.
        foreach (var (page, members) in pages.Index())
            session.Reply(
                AllianceAnswers.SC_GUILD_MEMBER_LIST,
                new MemberPage
                {
                    Pages = pages.Count,
                    Page = page,
                    Members = [.. members.Select(member => Describe(alliance, member.Player, member.Row))],
                }
            );
    }

    /// <summary>
    /// Combines two sources: the player's role, which holds the level, nobility and total attack
    /// points, and the membership row, which holds the office, group and weekly points.
    /// </summary>
    static ListedMember Describe(Alliance alliance, Player player, AllianceMember member) =>
        new()
        {
            Scores = ScoresOf(player, member),
            Office = Alliances.WriteOffice(alliance, member.Office),
            Group = Alliances.WriteOffice(alliance, Alliances.GroupOf(alliance, member)),
            Nobility = player.Role.PlayerNobility,
            Level = player.Role.Level,
            WeekAttackPoints = member.WeekAttack,
            AttackPoints = player.Role.TotalAtkCityValue,
        };

    /// <summary>
    /// The totals come from the player's role, but the weekly values and the rank come from the
    /// membership row, so both arguments must belong to the same player.
    /// </summary>
    internal static MemberScores ScoresOf(Player player, AllianceMember member)
    {
        var role = player.Role;
        var city = Cities.MainOf(player);
        // A player without a main city is shown at 0, 0. ExploitTotal is limited before the cast,
        // because a larger value would otherwise wrap around to a wrong and possibly negative
        // number.
        return new()
        {
            Name = player.Name,
            Contribution = role.ContributionTotal,
            WeekContribution = member.WeekContribution,
            Exploit = (int)Math.Min(int.MaxValue, role.ExploitTotal),
            WeekExploit = member.WeekExploit,
            Prestige = role.Prestige,
            Region = role.BornSuperRegion,
            X = city?.X ?? 0,
            Y = city?.Y ?? 0,
            Identity = Alliances.RankOf(member),
        };
    }

    /// <summary>
    /// Unlike SendMembers, this puts all members into one message, with just a name, an id and a
    /// portrait for each.
    /// </summary>
    void SendMemberNames(Session session, Alliance alliance) =>
        session.Reply(
            AllianceAnswers.SC_GUILD_MEMBER_NAME,
            new MemberNameList
            {
                Members =
                [
                    .. Alliances
                        .MembersOf(server.World, alliance)
                        .Select(static member => new MemberName
                        {
                            Name = member.Player.Name,
                            Id = member.Player.Uid,
                            Portrait = member.Player.Role.PhotoID,
                        }),
                ],
            }
        );

    /// <summary>
    /// Sends the players who want to join. Members without the right to accept them get an empty list.
    /// </summary>
    void SendApplicants(Session session, Alliance alliance)
    {
        // The right is checked for the asking player. Without it the answer is still sent, so the
        // client gets a reply in either case.
        IReadOnlyList<JoinRequest> requests = Alliances.HasRight(session.Me, EAllianceRight.GUILD_AUZ_ADD_MEMBER)
            ? alliance.Requests
            : [];
        // PlayerBy can return null for a request, and OfType drops those entries. The list can
        // therefore be shorter than the JoinRequests number in the overview, which counts all
        // requests.
        session.Reply(
            AllianceAnswers.SC_GUILD_APPLY_LIST,
            new ApplicantList
            {
                Applicants =
                [
                    .. requests
                        .Select(request => server.World.PlayerBy(request.Player))
                        .OfType<Player>()
                        .Select(DescribeApplicant),
                ],
            }
        );
    }

    /// <summary>
    /// As in ScoresOf, an applicant without a main city is shown at 0, 0.
    /// </summary>
    static Applicant DescribeApplicant(Player player)
    {
        var city = Cities.MainOf(player);
        return new()
        {
            Name = player.Name,
            Level = player.Role.Level,
            Region = player.Role.BornSuperRegion,
            X = city?.X ?? 0,
            Y = city?.Y ?? 0,
        };
    }

    /// <summary>
    /// The entries go out in the order in which the alliance's log holds them, without sorting or a
    /// limit on their number.
    /// </summary>
    static void SendLog(Session session, Alliance alliance) =>
        session.Reply(
            AllianceAnswers.SC_GUILD_RESPONSE_GUILD_LOG,
            new AllianceLogList
            {
                Entries =
                [
                    .. alliance.Log.Select(static line => new AllianceLogEntry
                    {
                        Time = line.Time,
                        Type = line.Type,
                        Content = line.Content,
                        Tab = line.Category,
                    }),
                ],
            }
        );

    /// <summary>
    /// Sends the fields that the alliance holds. For a player without an alliance, the list is empty.
    /// </summary>
    static void SendFields(Session session)
    {
        // The alliance is looked up here and not passed in, unlike in the other senders of
        // details, because this request is also answered for players who have none.
        var fields = Alliances.Of(session.Me) is { } alliance ? AllianceLand.Of(alliance) : [];
        session.Reply(
            AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_INFO,
            new AllianceFieldList
            {
                Fields =
                [
                    .. fields.Select(static field => new AllianceField
                    {
                        Kind = field.Kind,
                        Level = field.Level,
                        X = field.X,
                        Y = field.Y,
                    }),
                ],
            }
        );
    }
}
