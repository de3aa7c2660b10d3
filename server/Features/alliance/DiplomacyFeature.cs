using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Relations between alliances. Both alliances must agree to a relation. Enmity is the exception: one of them can
/// declare it alone.
/// </summary>
sealed partial class DiplomacyFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP,
            AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
            AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP,
            AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP,
            AllianceOrders.CS_GUILD_REFUSE_RELAITIONSHIP,
            AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP
        );
        router.OnForMembers<RelationOrder>(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, OnOffer);
        router.OnForMembers<RelationOrder>(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, OnWithdrawOffer);
        router.OnForMembers<RelationOrder>(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, OnAcceptOffer);
        router.OnForMembers<RelationOrder>(AllianceOrders.CS_GUILD_REFUSE_RELAITIONSHIP, OnDeclineOffer);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, OnEndRelation);
        router.OnForMembers(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION_INFO, SendRelations);
        router.OnForMembers(AllianceOrders.CS_GUILD_REQUEST_RELATION_APPLY_INFO, SendOffers);
        router.On<string>(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION, SendDetails);
        router.On(AllianceOrders.CS_GUILD_QUERY_INIT_RELATION_INFO, (session, _) => SendRelationsForMap(session));
    }

    // ---------- offering a relation, and answering an offer

    void OnOffer(Session session, Alliance own, RelationOrder order)
    {
        var kind = order.Kind ?? eGuideRelation.GUILD_RELATION_NULL;
        var isDone = false;
        if (Alliances.Named(server.World, order.Alliance) is { } other && CanOffer(own, other, kind))
        {
            Offer(session, own, other, kind);
            isDone = true;
        }
        else
            session.Refuse(AllianceRefusals.NotPossible);
        session.Reply(
            AllianceAnswers.SC_GUILD_REQUEST_RELATION_RESULT,
            new RelationOfferAnswer { IsDone = isDone, Kind = kind }
        );
    }

    /// <summary>
    /// Makes an offer, or declares enmity. The diplomats of the other alliance learn of an offer by a red point, which
    /// <see cref="RedPointFeature"/> sends.
    /// </summary>
    void Offer(Session session, Alliance own, Alliance other, eGuideRelation kind)
    {
        // Both alliances can make the same offer at the same time. The later one then accepts the earlier one.
        var hasOtherOfferedTheSame = OfferFrom(own, other) == kind;
        var needsAnswer = kind != eGuideRelation.GUILD_RELATION_ENEMY && !hasOtherOfferedTheSame;
        SetRelation(own, other, kind, isOffer: needsAnswer);
        if (!needsAnswer)
            Announce(session, own, other, TextOf(kind));
    }

    bool CanOffer(Alliance own, Alliance other, eGuideRelation kind)
    {
        if (
            other == own
            || kind is < eGuideRelation.GUILD_RELATION_FRIEND or > eGuideRelation.GUILD_RELATION_GET_AFFILIATE
            || Alliances.RelationBetween(own, other) == kind
            || !CanChangeRelation(own, other)
        )
            return false;
        // Enmity needs no agreement, so it can replace any other relation, and even a closed alliance can't prevent it.
        return kind == eGuideRelation.GUILD_RELATION_ENEMY
            || !RefusesOffersFrom(other, own) && Alliances.RelationRow(own, other) is null;
    }

    /// <summary>
    /// Returns whether an alliance accepts no offers from another. If it has made an offer itself, it accepts one in
    /// return.
    /// </summary>
    /// <param name="other">The other alliance, or null for players without one.</param>
    static bool RefusesOffersFrom(Alliance alliance, Alliance? other) =>
        alliance.Closed && !(other is not null && Alliances.HasOffered(alliance, other));

    void OnWithdrawOffer(Session session, Alliance own, RelationOrder order)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_CANCEL_REQUEST_RELATION;
        if (FindOffer(own, order, OfferTo) is not { } other)
        {
            session.RefuseAndAnswer(answer, AllianceRefusals.NotPossible);
            return;
        }
        RemoveRelation(own, other);
        session.Reply(answer, true);
    }

    void OnAcceptOffer(Session session, Alliance own, RelationOrder order)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_MAKE_RELATION_RESULT;
        if (FindOffer(own, order, OfferFrom) is not { } other)
        {
            session.RefuseAndAnswer(answer, AllianceRefusals.NotPossible);
            return;
        }
        var kind = OfferTo(other, own);
        SetRelation(other, own, kind, isOffer: false);
        Announce(session, other, own, TextOf(kind));
        session.Reply(answer, true);
    }

    void OnDeclineOffer(Session session, Alliance own, RelationOrder order)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_REFUSE_RELATION_RESULT;
        if (FindOffer(own, order, OfferFrom) is not { } other)
        {
            session.RefuseAndAnswer(answer, AllianceRefusals.NotPossible);
            return;
        }
        RemoveRelation(other, own);
        foreach (var diplomat in DiplomatsOf(other))
        {
            News.Tell(server, diplomat, "UIAlliance_OfferDeclined", own.Name);
            SendRelation(diplomat, other, own);
        }
        session.Reply(answer, true);
    }

    /// <summary>
    /// Returns the other alliance of an offer that the player answers or withdraws. Null if there is no such offer, if
    /// it has changed since the player read it, or while the two are at war.
    /// </summary>
    /// <param name="offer">Returns the offer between two alliances: <see cref="OfferTo"/> or
    /// <see cref="OfferFrom"/>.</param>
    Alliance? FindOffer(Alliance own, RelationOrder order, Func<Alliance, Alliance, eGuideRelation> offer)
    {
        if (Alliances.Named(server.World, order.Alliance) is not { } other)
            return null;
        var kind = offer(own, other);
        var hasChanged = order.Kind is { } seen && seen != kind;
        return kind != eGuideRelation.GUILD_RELATION_NULL && !hasChanged && CanChangeRelation(own, other)
            ? other
            : null;
    }

    /// <summary>
    /// Returns the relation that an alliance offers to another, or <see cref="eGuideRelation.GUILD_RELATION_NULL"/>.
    /// </summary>
    static eGuideRelation OfferTo(Alliance own, Alliance other) =>
        Alliances.RelationRow(own, other) is { Offered: true } offer ? offer.Kind : eGuideRelation.GUILD_RELATION_NULL;

    /// <summary>Returns the relation that the other alliance offers, as the first one would see it.</summary>
    static eGuideRelation OfferFrom(Alliance own, Alliance other) => ReverseRelation(OfferTo(other, own));

    // ---------- ending a relation

    void OnEndRelation(Session session, Alliance own, string name)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_CANCEL_RELATION_RESULT;
        var other = Alliances.Named(server.World, name);
        var kind = other is null ? eGuideRelation.GUILD_RELATION_NULL : Alliances.RelationBetween(own, other);
        if (kind == eGuideRelation.GUILD_RELATION_NULL)
            session.RefuseAndAnswer(answer, AllianceRefusals.NotPossible);
        else if (GetObstacleToEnd(own, other!) is { } reason)
            session.RefuseAndAnswer(answer, reason);
        else
        {
            EndRelation(own, other!);
            Announce(
                session,
                own,
                other!,
                kind == eGuideRelation.GUILD_RELATION_ENEMY ? "UIAlliance_NoEnemies" : "UIAlliance_NoFriends"
            );
            session.Reply(answer, true);
        }
    }

    /// <summary>Returns the text key of the reason why two alliances can't end their relation now, or null.</summary>
    string? GetObstacleToEnd(Alliance own, Alliance other)
    {
        if (!CanChangeRelation(own, other))
            return AllianceRefusals.AtWar;
        // Attacks underway only keep enemies from making peace. An alliance that is attacked by its friends can end the
        // friendship.
        var areEnemies = Alliances.RelationBetween(own, other) == eGuideRelation.GUILD_RELATION_ENEMY;
        return areEnemies && (IsAttacking(own, other) || IsAttacking(other, own)) ? "UIAlliance_AttackUnderway" : null;
    }

    /// <summary>
    /// Returns whether two alliances can change their relation. While they are at war they stay enemies.
    /// </summary>
    bool CanChangeRelation(Alliance own, Alliance other) => Wars.Between(server.World, own, other) is null;

    /// <summary>
    /// Returns whether members of one alliance are attacking a place that belongs to the other alliance or its members.
    /// Ending the enmity would send these armies home, so defenders could stop every attack at the last moment.
    /// </summary>
    bool IsAttacking(Alliance attacker, Alliance holder) =>
        Alliances
            .MembersOf(server.World, attacker)
            .SelectMany(static member => AttackedPlaces(member.Player))
            .Any(place => Wars.AllianceAt(server, place.X, place.Y) == holder);

    /// <summary>
    /// Returns the places that the player's armies are marching to attack, or where they wait for their next fight.
    /// </summary>
    static IEnumerable<(int X, int Y)> AttackedPlaces(Player player) =>
        player
            .Role.Marches.Where(static march => march.Purpose.IsAttack())
            .Select(static march => MarchRoute.Of(march).Target)
            .Concat(
                player.Role.StandingArmies.Where(static stay => stay.Purpose.IsAttack()).Select(StandingArmies.PlaceOf)
            );

    /// <summary>
    /// Returns the time when the war between two alliances ends, and their enmity with it, or 0 without a war.
    /// </summary>
    long WarEndsAt(Alliance own, Alliance other) => Wars.Between(server.World, own, other)?.Ends ?? 0;

    public void BeginWar(Alliance own, Alliance other) =>
        SetRelation(own, other, eGuideRelation.GUILD_RELATION_ENEMY, isOffer: false);

    public void MakePeace(Alliance own, Alliance other) => EndRelation(own, other);

    /// <summary>
    /// Ends all relations and offers of an alliance that is being dissolved, and informs the other alliances'
    /// diplomats.
    /// </summary>
    public void EndAll(Alliance own)
    {
        var others = Others(own)
            .Where(other =>
                Alliances.RelationRow(own, other) is not null || Alliances.RelationRow(other, own) is not null
            )
            .ToList();
        foreach (var other in others)
        {
            EndRelation(own, other);
            foreach (var diplomat in DiplomatsOf(other))
                News.Tell(server, diplomat, "UIAlliance_OtherDissolved", own.Name);
        }
    }

    IEnumerable<Alliance> Others(Alliance own) => server.World.All<Alliance>().Where(other => other != own);

    /// <summary>Returns the members who may change the alliance's relations.</summary>
    IEnumerable<Player> DiplomatsOf(Alliance alliance) =>
        Alliances
            .MembersOf(server.World, alliance)
            .Select(static member => member.Player)
            .Where(static member => Alliances.HasRight(member, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP));

    // ---------- stored relations

    /// <summary>
    /// Stores a relation in the tables of both alliances, or an offer in the table of the alliance that makes it. This
    /// replaces earlier relations and offers between the two.
    /// </summary>
    void SetRelation(Alliance own, Alliance other, eGuideRelation kind, bool isOffer)
    {
        RemoveRelation(own, other);
        RemoveRelation(other, own);
        own.Relations.Add(
            new()
            {
                Alliance = other.Uid,
                Kind = kind,
                Offered = isOffer,
            }
        );
        if (isOffer)
            return;
        other.Relations.Add(new() { Alliance = own.Uid, Kind = ReverseRelation(kind) });
        AddToLogs(own, other, kind, RelationChange.Made);
        SendRelationToMembers(own, other);
    }

    /// <summary>Returns the relation as the other alliance sees it.</summary>
    static eGuideRelation ReverseRelation(eGuideRelation kind) =>
        kind switch
        {
            eGuideRelation.GUILD_RELATION_AFFILIATED => eGuideRelation.GUILD_RELATION_GET_AFFILIATE,
            eGuideRelation.GUILD_RELATION_GET_AFFILIATE => eGuideRelation.GUILD_RELATION_AFFILIATED,
            _ => kind,
        };

    /// <summary>Ends the relation between two alliances, or an offer of one.</summary>
    void EndRelation(Alliance own, Alliance other)
    {
        var kind = Alliances.RelationBetween(own, other);
        RemoveRelation(own, other);
        RemoveRelation(other, own);
        // If there was only an offer, no relation has ended, and the logs stay as they are.
        if (kind != eGuideRelation.GUILD_RELATION_NULL)
            AddToLogs(own, other, kind, RelationChange.Ended);
        SendRelationToMembers(own, other);
    }

    /// <summary>Removes a relation or an offer from the first alliance's table.</summary>
    static void RemoveRelation(Alliance own, Alliance other)
    {
        if (Alliances.RelationRow(own, other) is { } relation)
            own.Relations.Remove(relation);
    }

    // ---------- news

    void AddToLogs(Alliance own, Alliance other, eGuideRelation kind, RelationChange change)
    {
        foreach (var alliance in new Alliance[] { own, other })
            Alliances.AddToLog(
                alliance,
                server.Clock.Now,
                AllianceLogEvent.Relation,
                own.Name,
                other.Name,
                $"{(int)change}",
                $"{(int)kind}"
            );
    }

    /// <summary>Tells a client that a dissolved alliance has no relation to any other.</summary>
    public static void SendEndOf(Session session, Alliance dissolved) =>
        session.Reply(
            RegionAnswers.SC_SUB_MSG_UPDATE_RELATION,
            new RelationChanges { Relations = [RelationTo(dissolved, eGuideRelation.GUILD_RELATION_NULL)] }
        );

    void SendRelation(Player member, Alliance own, Alliance other) =>
        server
            .Sessions.GetValueOrDefault(member)
            ?.Reply(
                RegionAnswers.SC_SUB_MSG_UPDATE_RELATION,
                new RelationChanges { Relations = [RelationTo(other, Alliances.RelationBetween(own, other))] }
            );

    static AllianceRelation RelationTo(Alliance other, eGuideRelation relation) =>
        new() { Alliance = other.Name, Relation = relation };

    /// <summary>Sends a changed relation to all members of both alliances, whose maps show it.</summary>
    void SendRelationToMembers(Alliance own, Alliance other)
    {
        foreach (var (member, _) in Alliances.MembersOf(server.World, own))
            SendRelation(member, own, other);
        foreach (var (member, _) in Alliances.MembersOf(server.World, other))
            SendRelation(member, other, own);
    }

    static string TextOf(eGuideRelation kind) =>
        kind switch
        {
            eGuideRelation.GUILD_RELATION_ENEMY => "UIAlliance_NowEnemies",
            eGuideRelation.GUILD_RELATION_AFFILIATED => "UIAlliance_NowLiege",
            eGuideRelation.GUILD_RELATION_GET_AFFILIATE => "UIAlliance_NowVassal",
            _ => "UIAlliance_NowFriends",
        };

    /// <summary>
    /// Tells the members of both alliances who are online about a changed relation, and sends letters to their
    /// diplomats who are offline. All others can read it in the log.
    /// </summary>
    void Announce(Session session, Alliance own, Alliance other, string text)
    {
        var members = Alliances.MembersOf(server.World, own).Concat(Alliances.MembersOf(server.World, other));
        foreach (var (member, _) in members)
        {
            var isInformed =
                server.Sessions.ContainsKey(member)
                || Alliances.HasRight(member, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP);
            if (isInformed && member != session.Me)
                News.Tell(server, member, text, own.Name, other.Name);
        }
    }
}
