using Common;
using Server.World;

namespace Server.Features;

/// <summary>The registration of orders that only members of an alliance can give.</summary>
static class MemberOrders
{
    /// <summary>Registers for an order without values.</summary>
    /// <param name="otherwise">Answers players without an alliance. By default, they are told to join one.</param>
    public static void OnForMembers(
        this Router router,
        Order order,
        Action<Session, Alliance> handler,
        Action<Session>? otherwise = null
    ) => router.On(order, (session, _) => Handle(session, alliance => handler(session, alliance), otherwise));

    /// <summary>
    /// Registers for an order with values. T is the record that describes them, or the type of the only value.
    /// </summary>
    /// <inheritdoc cref="OnForMembers(Router, Order, Action{Session, Alliance}, Action{Session}?)"/>
    public static void OnForMembers<T>(
        this Router router,
        Order order,
        Action<Session, Alliance, T> handler,
        Action<Session>? otherwise = null
    ) =>
        router.On<T>(order, (session, values) =>
            Handle(session, alliance => handler(session, alliance, values), otherwise)
        );

    static void Handle(Session session, Action<Alliance> handler, Action<Session>? otherwise)
    {
        if (Alliances.Of(session.Me) is { } alliance)
            handler(alliance);
        else
            (otherwise ?? AskToJoin)(session);
    }

    static void AskToJoin(Session session) => session.Refuse("AllianceBuildPanel7"); // "Join an alliance first."
}
