/*
 * Handles three map orders for a city: a query, a release and its cancellation, each carrying x
 * and then y. ChoiceFor works out which single step is open to the player for that city, and both
 * Tell and Change rely on it. Change carries out a step only if it is the open one, then answers
 * through Tell and passes the news on through Announce. The state lives in the city's "left" value
 * and the alliance's "orders", not in this class.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The release of a member's outpost or branch city by an officer, so that others in the alliance can take it over.
/// Officers can also revoke it.
/// </summary>
sealed class OutpostFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// These values have two uses: ChoiceFor returns them as the step now open, and Register passes
    /// them to Change as the step requested.
    /// </summary>
    const int MayKeep = (int)CityDeclareEnum.Cancel;
    const int Neither = (int)CityDeclareEnum.Unable;
    const int MayLeave = (int)CityDeclareEnum.OK;
    const int Price = 2;

    public void Register(Router router)
    {
        router.On(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_QUERY, (session, args) =>
            Tell(session, args.Int(), args.Int())
        );
        router.On(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, (session, args) =>
            Change(session, args.Int(), args.Int(), MayLeave)
        );
        router.On(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL, (session, args) =>
            Change(session, args.Int(), args.Int(), MayKeep)
        );
    }

    (int Choice, MapCity? City) ChoiceFor(Session session, int x, int y) =>
        Alliances.HasRight(session.Me, AllianceRight.Diplomacy)
        && Cities.At(server, x, y) is { Owner: { } owner } city
        && Cities.CanGiveUp(city)
        && Targets.AreAllies(owner, session.Me)
            ? (Cities.IsOfferedToMembers(city) ? MayKeep : MayLeave, city)
            : (Neither, null);

    /// <summary>
    /// Also works without a suitable city: the reply then carries Neither and a price of 0.
    /// </summary>
    void Tell(Session session, int x, int y)
    {
        var choice = ChoiceFor(session, x, y).Choice;
        session.Reply(
            MapAnswers.SC_SUB_MSG_FORCEFULLY_DECLARE_QUERY,
            new ReleaseChoice
            {
                X = x,
                Y = y,
                Choice = (CityDeclareEnum)choice,
                Price = choice == MayLeave ? Price : 0,
                Orders = Alliances.Of(session.Me)?.Int("orders") ?? 0,
            }
        );
    }

    void Change(Session session, int x, int y, int choice)
    {
        // The choice is worked out anew, so repeating a release is refused: the open step is by
        // then MayKeep, not MayLeave.
        if (
            ChoiceFor(session, x, y) is not (var now, { } city)
            || now != choice
            || Alliances.Of(session.Me) is not { } alliance
        )
            session.Refuse("UIWar_NotLeft");
        else if (choice == MayLeave && OldNations.IsCore(server, server.Places.AreaAt(x, y).Province))
            session.Refuse("system_cant_declare_ancient_core_city");
        else if (choice == MayLeave && alliance.Int("orders") < Price)
            session.Refuse("war_insufficient_amount");
        else
        {
            // Only a release costs orders, and cancelling returns none. With exactly 2 orders the
            // check above passes and 0 remain.
            if (choice == MayLeave)
                alliance["orders"] = alliance.Int("orders") - Price;
            city.State!["left"] = choice == MayLeave ? 1 : 0;
            // Must follow both writes, because the reply reads the orders and the open step again.
            Tell(session, x, y);
            Announce(session.Me, alliance, city, choice == MayLeave ? "UIWar_LeftToAllies" : "UIWar_KeptAfterAll");
        }
    }

    /// <summary>Informs the city's owner in any case, and the other members if they are online.</summary>
    void Announce(Player officer, Thing alliance, MapCity city, string text)
    {
        // The officer is skipped first, so an officer who owns the city gets no news of it.
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
            if (member == officer)
                continue;
            else if (member == city.Owner)
                News.Tell(server, member, text, officer.Name, city.X, city.Y);
            else
                News.TellIfOnline(server, member, text, officer.Name, city.X, city.Y);
    }
}
