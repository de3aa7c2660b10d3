using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Relations between alliances. Friendship needs the agreement of both, but an alliance can declare another its enemy
/// alone.
/// </summary>
sealed class DiplomacyFeature(LocalServer server) : IFeature
{
    const int No = 0;
    const int Yes = 1;
    const int Nothing = (int)eGuideRelation.GUILD_RELATION_NULL;
    const int Friend = (int)eGuideRelation.GUILD_RELATION_FRIEND;
    const int Enemy = (int)eGuideRelation.GUILD_RELATION_ENEMY;
    const int Vassal = (int)eGuideRelation.GUILD_RELATION_AFFILIATED;
    const int Liege = (int)eGuideRelation.GUILD_RELATION_GET_AFFILIATE;

    public void Register(Router router)
    {
        On(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, OnOffer);
        On(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, (session, args, own) =>
            AnswerOffer(
                session,
                args,
                own,
                AllianceAnswers.SC_GUILD_CANCEL_REQUEST_RELATION,
                fromOther: false,
                agreed: false
            )
        );
        On(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, (session, args, own) =>
            AnswerOffer(
                session,
                args,
                own,
                AllianceAnswers.SC_GUILD_MAKE_RELATION_RESULT,
                fromOther: true,
                agreed: true
            )
        );
        On(AllianceOrders.CS_GUILD_REFUSE_RELAITIONSHIP, (session, args, own) =>
            AnswerOffer(
                session,
                args,
                own,
                AllianceAnswers.SC_GUILD_REFUSE_RELATION_RESULT,
                fromOther: true,
                agreed: false
            )
        );
        On(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, (session, args, own) =>
            OnEnd(session, own, Alliances.Named(session.World, args.Text()))
        );
        On(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION_INFO, (session, _, own) => TellTies(session, own));
        On(AllianceOrders.CS_GUILD_REQUEST_RELATION_APPLY_INFO, (session, _, own) => TellOffers(session, own));
        router.On(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION, (session, args) =>
        {
            if (Alliances.Named(session.World, args.Text()) is { } other)
                TellOther(session, other);
            else
                session.Refuse("UIAlliance_Gone");
        });
        router.On(AllianceOrders.CS_GUILD_QUERY_INIT_RELATION_INFO, (session, _) => TellRelations(session));

        void On(Order sub, Action<Session, Args, Thing> act) => router.On(sub, (session, args) =>
            {
                if (Alliances.Of(session.Me) is { } own)
                    act(session, args, own);
                else
                    session.Refuse("AllianceBuildPanel7");
            });
    }

    void OnOffer(Session session, Args args, Thing own)
    {
        var other = Alliances.Named(session.World, args.Text());
        var kind = args.Int();
        var may =
            other is not null
            && other != own
            && CanChangeRelation(own, other)
            && kind is >= Friend and <= Liege
            && Alliances.Between(own, other) != kind
            && (kind == Enemy || !RefusesOffersFrom(own, other) && Alliances.Tie(own, other) is null);
        // If the other alliance has already offered the same relation, this offer accepts it.
        if (may)
            Set(
                own,
                other!,
                kind,
                offered: kind != Enemy
                    && !(
                        Alliances.IsOffered(other!, own)
                        && Alliances.Tie(other!, own)!.Int("kind") == ReverseRelation(kind)
                    )
            );
        if (may && Alliances.Between(own, other!) == kind)
            Announce(session, own, other!, TextOf(kind));
        Answer(session, AllianceAnswers.SC_GUILD_REQUEST_RELATION_RESULT, may, kind);
    }

    /// <summary>
    /// Returns whether an alliance takes no offers from another. It still takes the answer to an offer of its own.
    /// </summary>
    static bool RefusesOffersFrom(Thing? own, Thing other) =>
        other.Int("closed") == Yes && !(own is not null && Alliances.IsOffered(other, own));

    void OnEnd(Session session, Thing own, Thing? other)
    {
        var before = other is null ? Nothing : Alliances.Between(own, other);
        // Only enmity is kept while attacks are underway: an alliance that is attacked by its friends can end the
        // friendship.
        if (
            other is not null
            && (
                !CanChangeRelation(own, other) ? "UIAlliance_AtWar"
                : before == Enemy && (IsAttacking(own, other) || IsAttacking(other, own)) ? "UIAlliance_AttackUnderway"
                : null
            )
                is { } refusal
        )
        {
            session.Refuse(refusal);
            Reply(session, AllianceAnswers.SC_GUILD_CANCEL_RELATION_RESULT, No);
            return;
        }
        var may = before != Nothing;
        if (may)
        {
            Clear(own, other!);
            Announce(session, own, other!, before == Enemy ? "UIAlliance_NoEnemies" : "UIAlliance_NoFriends");
        }
        Answer(session, AllianceAnswers.SC_GUILD_CANCEL_RELATION_RESULT, may);
    }

    void TellTies(Session session, Thing own)
    {
        var ties = Others(own).Where(tie => Alliances.Between(own, tie) != Nothing).ToList();
        Reply(
            session,
            AllianceAnswers.SC_GUILD_REQUEST_GUILD_RELATION_INFO,
            [
                ties.Count,
                .. ties.SelectMany(other =>
                    (object[])[.. Summary(other), Alliances.Between(own, other), RegionsOf(other)]
                ),
                // These values come last, so that clients that don't know them can still read the others.
                .. ties.Select(other => (object)WarEndsAt(own, other)),
            ]
        );
    }

    void TellOffers(Session session, Thing own)
    {
        var offers = Others(own)
            .Select(other =>
                (Other: other, Mine: Alliances.IsOffered(own, other), Theirs: Alliances.IsOffered(other, own))
            )
            .Where(static offer => offer.Mine || offer.Theirs)
            .ToList();
        Reply(
            session,
            AllianceAnswers.SC_GUILD_REQUEST_RELATION_APPLY_INFO,
            [
                offers.Count,
                .. offers.SelectMany(offer =>
                    (object[])
                        [
                            .. Summary(offer.Other),
                            Offered(own, offer.Other, fromOther: !offer.Mine),
                            offer.Mine ? Yes : No,
                            RegionsOf(offer.Other),
                        ]
                ),
            ]
        );
    }

    void TellRelations(Session session)
    {
        var own = Alliances.Of(session.Me);
        var ties = own is null ? [] : Others(own).Where(other => Alliances.Between(own, other) != Nothing).ToList();
        session.Reply(
            RegionAnswers.SC_SUB_MSG_INIT_RELATION,
            [
                ties.Count,
                .. ties.SelectMany(other =>
                    new object[] { new WideText(other.Text("name")), Alliances.Between(own!, other) }
                ),
            ]
        );
    }

    static void Reply(Session session, Answer sub, params ReadOnlySpan<object> values) => session.Reply(sub, values);

    static void Answer(Session session, Answer sub, bool done, params ReadOnlySpan<object> more)
    {
        if (!done)
            session.Refuse("UIAlliance_NoTie");
        Reply(session, sub, [done ? Yes : No, .. more]);
    }

    /// <summary>
    /// Returns whether two alliances can change their relation. While they are at war they stay enemies.
    /// </summary>
    bool CanChangeRelation(Thing own, Thing other) => Wars.Between(server.World, own, other) is null;

    /// <summary>
    /// Returns whether members of one alliance are attacking a fort or famous city of the other. Ending the enmity
    /// would send these armies home, so defenders could stop every attack at the last moment.
    /// </summary>
    bool IsAttacking(Thing attacker, Thing holder) =>
        Alliances
            .MembersOf(server.World, attacker)
            .SelectMany(static member => AttackedPlaces(member.Player))
            .Any(place => Wars.HolderAt(server, place.X, place.Y) == holder);

    /// <summary>
    /// Returns the places that the player's armies are marching to attack, or where they wait for their next fight.
    /// </summary>
    static IEnumerable<(int X, int Y)> AttackedPlaces(Player player) =>
        player
            .Thing.Table("march_rec")
            .Rows.Where(IsAttack)
            .Select(MarchFeature.GoalOf)
            .Concat(player.Thing.Table("army_pos_rec").Rows.Where(IsAttack).Select(Garrisons.PlaceOf));

    static bool IsAttack(Row row) => March.IsAttack(row.Int("purpose"));

    /// <summary>
    /// Returns the time when the war between two alliances ends, and their enmity with it, or 0 without a war.
    /// </summary>
    long WarEndsAt(Thing own, Thing other) => Wars.Between(server.World, own, other)?.Long("ends") ?? 0;

    public void BeginWar(Thing own, Thing other) => Set(own, other, Enemy, offered: false);

    public void MakePeace(Thing own, Thing other) => Clear(own, other);

    /// <summary>
    /// Ends all relations and offers of an alliance that is being dissolved, and informs the other alliances'
    /// diplomats.
    /// </summary>
    public void EndAll(Thing own)
    {
        foreach (
            var other in Others(own)
                .Where(other => Alliances.Tie(own, other) is not null || Alliances.Tie(other, own) is not null)
                .ToList()
        )
        {
            Clear(own, other);
            foreach (
                var (member, _) in Alliances
                    .MembersOf(server.World, other)
                    .Where(static member => Alliances.HasRight(member.Player, AllianceRight.Diplomacy))
            )
                News.Tell(server, member, "UIAlliance_OtherDissolved", own.Text("name"));
        }
    }

    IEnumerable<Thing> Others(Thing own) => server.World.All(Alliances.Kind).Where(other => other != own);

    // ---------- stored relations

    /// <summary>Stores a relation with both alliances, or an offer with the alliance that makes it.</summary>
    void Set(Thing own, Thing other, int kind, bool offered)
    {
        Remove(own, other);
        Remove(other, own);
        own.Table(Alliances.Ties).Add(("alliance", other.Uid), ("kind", kind), ("offered", offered ? Yes : No));
        if (offered)
            return;
        other.Table(Alliances.Ties).Add(("alliance", own.Uid), ("kind", ReverseRelation(kind)));
        Tell(own, other, kind);
    }

    /// <summary>Returns the relation as the other alliance sees it.</summary>
    static int ReverseRelation(int kind) =>
        kind switch
        {
            Vassal => Liege,
            Liege => Vassal,
            _ => kind,
        };

    /// <summary>
    /// Returns the relation on offer between two alliances as the own one sees it, or <see cref="Nothing"/>.
    /// </summary>
    static int Offered(Thing own, Thing other, bool fromOther) =>
        fromOther
            ? Alliances.IsOffered(other, own)
                ? ReverseRelation(Alliances.Tie(other, own)!.Int("kind"))
                : Nothing
            : Alliances.IsOffered(own, other)
                ? Alliances.Tie(own, other)!.Int("kind")
                : Nothing;

    void Clear(Thing own, Thing other)
    {
        var before = Alliances.Between(own, other);
        Remove(own, other);
        Remove(other, own);
        Tell(own, other, before, ended: true);
    }

    static void Remove(Thing own, Thing other)
    {
        if (Alliances.Tie(own, other) is { } tie)
            own.Table(Alliances.Ties).Remove(tie);
    }

    void AnswerOffer(Session session, Args args, Thing own, Answer answer, bool fromOther, bool agreed)
    {
        var other = Alliances.Named(session.World, args.Text());
        var offered = other is null ? Nothing : Offered(own, other, fromOther);
        // Refuse an answer to an outdated offer: the other alliance may have replaced the one that the player read.
        var may = offered != Nothing && CanChangeRelation(own, other!) && (args.Left == 0 || args.Int() == offered);
        if (may && agreed)
        {
            var kind = Alliances.Tie(other!, own)!.Int("kind");
            Set(other!, own, kind, offered: false);
            Announce(session, other!, own, TextOf(kind));
        }
        else if (may)
        {
            Remove(fromOther ? other! : own, fromOther ? own : other!);
            if (fromOther)
                Decline(other!, own);
        }
        Answer(session, answer, may);
    }

    /// <summary>Tells the diplomats of an alliance that its offer was declined.</summary>
    void Decline(Thing asker, Thing own)
    {
        foreach (
            var (member, _) in Alliances
                .MembersOf(server.World, asker)
                .Where(static member => Alliances.HasRight(member.Player, AllianceRight.Diplomacy))
        )
        {
            News.Tell(server, member, "UIAlliance_OfferDeclined", own.Text("name"));
            Show(member, asker, own);
        }
    }

    /// <summary>Tells a client that a dissolved alliance has no relation to any other.</summary>
    public static void Show(Session session, Thing gone) =>
        session.Reply(RegionAnswers.SC_SUB_MSG_UPDATE_RELATION, 1, new WideText(gone.Text("name")), Nothing);

    void Show(Player member, Thing own, Thing other) =>
        server
            .Sessions.GetValueOrDefault(member)
            ?.Reply(
                RegionAnswers.SC_SUB_MSG_UPDATE_RELATION,
                1,
                new WideText(other.Text("name")),
                Alliances.Between(own, other)
            );

    /// <summary>Shows a changed relation to all members of both alliances, and adds it to both logs.</summary>
    void Tell(Thing own, Thing other, int kind, bool ended = false)
    {
        const int made = 0;
        const int over = 3;
        foreach (var (here, there) in ((Thing, Thing)[])[(own, other), (other, own)])
        {
            // If there was only an offer, no relation has ended, and the logs stay as they are.
            if (kind != Nothing)
                Alliances.Tell(
                    here,
                    server.Clock.Now,
                    AllianceNews.Relation,
                    NewsKind.Diplomacy,
                    own.Text("name"),
                    other.Text("name"),
                    $"{(ended ? over : made)}",
                    $"{kind}"
                );
            foreach (var (member, _) in Alliances.MembersOf(server.World, here))
                Show(member, here, there);
        }
    }

    static string TextOf(int kind) =>
        kind switch
        {
            Enemy => "UIAlliance_NowEnemies",
            Vassal => "UIAlliance_NowLiege",
            Liege => "UIAlliance_NowVassal",
            _ => "UIAlliance_NowFriends",
        };

    /// <summary>
    /// Informs members who are online, and sends letters to diplomats who aren't. All others can read the log.
    /// </summary>
    void Announce(Session session, Thing own, Thing other, string text)
    {
        foreach (
            var (member, _) in Alliances.MembersOf(server.World, own).Concat(Alliances.MembersOf(server.World, other))
        )
            if (
                member != session.Me
                && (server.Sessions.ContainsKey(member) || Alliances.HasRight(member, AllianceRight.Diplomacy))
            )
                News.Tell(server, member, text, own.Text("name"), other.Text("name"));
    }

    // ---------- details of other alliances

    string RegionsOf(Thing alliance) =>
        server.World.PlayerBy(alliance.Text("leader"))?.Thing.Int("BornSuperRegion") is > 0 and var region
            ? $"{region}"
            : "";

    long Power(Thing alliance) =>
        Alliances.MembersOf(server.World, alliance).Sum(static member => (long)member.Player.Thing.Int("Prestige"));

    object[] Summary(Thing other) =>
        [
            new WideText(other.Text("name")),
            other.Int("level"),
            new WideText(""),
            (int)Math.Min(int.MaxValue, Power(other)),
            other.Table("members").Rows.Count,
        ];

    void TellOther(Session session, Thing other)
    {
        var own = Alliances.Of(session.Me);
        var leader = session.World.PlayerBy(other.Text("leader"));
        Reply(
            session,
            AllianceAnswers.SC_GUILD_REQUEST_OTHER_GUILD_INFO,
            [
                .. Summary(other),
                own is null || own == other ? Nothing : Alliances.Between(own, other),
                (
                    own is null
                        ? other.Table("requests").RowBy("player", session.Me.Uid) is not null
                        : Alliances.IsOffered(own, other)
                )
                    ? Yes
                    : No,
                new WideText(leader?.Name ?? ""),
                new WideText(other.Text("notice")),
                new WideText(other.Text("short name")),
                other.Int("state"),
                FamousCities.Of(other).Count,
                Nations.ColourOf(other),
                Alliances.Room(other),
                RegionsOf(other),
                other.Int("apply level"),
                RefusesOffersFrom(own, other) ? Yes : No,
                OldNations.OfLeader(leader),
                own is null ? 0L : WarEndsAt(own, other),
                // The other alliance's offer as the player's own alliance sees it.
                own is null
                    ? Nothing
                    : Offered(own, other, fromOther: true),
            ]
        );
    }
}
