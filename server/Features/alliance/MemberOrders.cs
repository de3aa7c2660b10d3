using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The registration of orders that only members of an alliance can give. Other players are told that they need an
/// alliance.
/// </summary>
static class MemberOrders
{
    public static void OnForMembers(
        this Router router,
        AllianceOrders order,
        Action<Session, Alliance, Args> handler
    ) => router.On(order, (session, args) =>
        {
            if (Alliances.Of(session.Me) is { } alliance)
                handler(session, alliance, args);
            else
                session.Refuse("AllianceBuildPanel7"); // "Join an alliance first."
        });

    public static void OnForMembers(this Router router, AllianceOrders order, Action<Session, Alliance> handler) =>
        router.OnForMembers(order, (session, alliance, _) => handler(session, alliance));

    /// <summary>Registers the handler of an order whose values are described by the record T.</summary>
    public static void OnForMembers<T>(this Router router, AllianceOrders order, Action<Session, Alliance, T> handler)
        where T : IMessageValues =>
        router.OnForMembers(order, (session, alliance, args) =>
            handler(session, alliance, MessageFormat.Read<T>(args))
        );
}
