/*
 * Answers clients that ask for their alliance's relations, its open offers, the relations shown on
 * the map, or the details of one alliance. Each answer is put together from the world's current
 * state at the time of the request, and nothing here changes a relation. Register binds these
 * methods to their orders. The two lists get the player's own alliance passed in, while the map
 * and the details look it up and must cope with a player who has none.
 */
using Common;
using Server.World;

namespace Server.Features;

// The lists of relations and offers, and the details of other alliances.
sealed partial class DiplomacyFeature
{
    AllianceSummary Summarize(Alliance alliance) =>
        new()
        {
            Name = alliance.Name,
            Level = alliance.Level,
            Power = AllianceFeature.PowerOf(server.World, alliance),
            Members = alliance.Members.Count,
        };

    /// <summary>
    /// Gives the leader's region number as text, such as "3" for 3. A leader who isn't found counts
    /// as region 0, and 0 gives an empty text.
    /// </summary>
    string RegionsOf(Alliance alliance)
    {
        var region = server.World.PlayerBy(alliance.Leader)?.Role.BornSuperRegion ?? 0;
        return region > 0 ? $"{region}" : "";
    }

    /// <summary>Returns the alliances to which an alliance has a relation. Mere offers don't count.</summary>
    List<Alliance> AlliancesRelatedTo(Alliance own) =>
        [.. Others(own).Where(other => Alliances.RelationBetween(own, other) != eGuideRelation.GUILD_RELATION_NULL)];

    void SendRelations(Session session, Alliance own)
    {
        var related = AlliancesRelatedTo(own);
        // WarEnds has no names of its own: its entries match Relations by position, so both must
        // come from the same list in the same order. With one enemy at war and then one friend, it
        // holds the war's end and 0.
        session.Reply(
            AllianceAnswers.SC_GUILD_REQUEST_GUILD_RELATION_INFO,
            new RelationList
            {
                Relations =
                [
                    .. related.Select(other => new ListedRelation
                    {
                        Other = Summarize(other),
                        Kind = Alliances.RelationBetween(own, other),
                        Regions = RegionsOf(other),
                    }),
                ],
                WarEnds = [.. related.Select(other => WarEndsAt(own, other))],
            }
        );
    }

    void SendOffers(Session session, Alliance own)
    {
        var offers = new List<RelationOffer>();
        // An offer is stored only with the alliance that makes it, so incoming offers are found
        // only by going through the others.
        foreach (var other in Others(own))
        {
            // Decides from which side Kind is read. If the other alliance offers
            // GUILD_RELATION_AFFILIATED, OfferFrom reverses it and the list shows
            // GUILD_RELATION_GET_AFFILIATE.
            var isOwn = Alliances.HasOffered(own, other);
            if (isOwn || Alliances.HasOffered(other, own))
                offers.Add(
                    new()
                    {
                        Other = Summarize(other),
                        Kind = isOwn ? OfferTo(own, other) : OfferFrom(own, other),
                        IsOwn = isOwn,
                        Regions = RegionsOf(other),
                    }
                );
        }
        session.Reply(AllianceAnswers.SC_GUILD_REQUEST_RELATION_APPLY_INFO, new RelationOfferList { Offers = offers });
    }

    /// <summary>
    /// Sends the relations of the player's alliance, which colour the map. For a player without one, the list is empty.
    /// </summary>
    void SendRelationsForMap(Session session)
    {
        var own = Alliances.Of(session.Me);
        // Without an alliance the list is empty, so the conversion below never runs and never uses
        // the null.
        var related = own is null ? [] : AlliancesRelatedTo(own);
        session.Reply(
            RegionAnswers.SC_SUB_MSG_INIT_RELATION,
            new RelationChanges
            {
                Relations = related.ConvertAll(other => RelationTo(other, Alliances.RelationBetween(own!, other))),
            }
        );
    }

    /// <summary>
    /// Sends what everybody can know about an alliance, and its relation to the player's own. The same window serves
    /// players who want to join it.
    /// </summary>
    void SendDetails(Session session, string name)
    {
        if (Alliances.Named(server.World, name) is not { } other)
        {
            session.Refuse(AllianceRefusals.Gone);
            return;
        }
        var own = Alliances.Of(session.Me);
        var leader = server.World.PlayerBy(other.Leader);
        var relation =
            own is null || own == other ? eGuideRelation.GUILD_RELATION_NULL : Alliances.RelationBetween(own, other);
        // The flag has two meanings: a player without an alliance has asked to join this one, or
        // the player's alliance has made it an offer.
        var isRequested = own is null
            ? AllianceFeature.RequestOf(other, session.Me) is not null
            : Alliances.HasOffered(own, other);
        // IsClosed depends on who asks: a closed alliance that has itself made the player's
        // alliance an offer is shown as open. CanOffer uses the same test.
        session.Reply(
            AllianceAnswers.SC_GUILD_REQUEST_OTHER_GUILD_INFO,
            new AllianceDetails
            {
                Summary = Summarize(other),
                Relation = relation,
                IsRequested = isRequested,
                Leader = leader?.Name ?? "",
                Notice = other.Notice,
                ShortName = other.ShortName,
                State = other.State,
                FamousCities = FamousCities.Of(other).Count,
                Colour = Nations.ColourOf(other),
                MostMembers = Alliances.MaxMembers(other),
                Regions = RegionsOf(other),
                LevelToJoin = other.ApplyLevel,
                IsClosed = RefusesOffersFrom(other, own),
                OldNation = OldNations.OfLeader(leader),
                WarEndsAt = own is null ? 0 : WarEndsAt(own, other),
                Offered = own is null ? eGuideRelation.GUILD_RELATION_NULL : OfferFrom(own, other),
            }
        );
    }
}
