using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The registration of orders about one of the player's heroes, and the answers to them. An order is ignored if the
/// player doesn't have this hero, who may just have left.
/// </summary>
static class HeroRouting
{
    /// <summary>Registers the handler of an order whose only value is the hero's id.</summary>
    public static void OnHero(this Router router, Order order, Action<Session, Hero> handler) =>
        router.On<string>(order, (session, uid) =>
        {
            if (Heroes.Of(session.Me, uid) is { } hero)
                handler(session, hero);
        });

    /// <summary>Registers the handler of an order about a hero whose values are described by the record T.</summary>
    public static void OnHero<T>(this Router router, Order order, Action<Session, Hero, T> handler)
        where T : IHeroOrder => router.On<T>(order, (session, values) =>
        {
            if (Heroes.Of(session.Me, values.Hero) is { } hero)
                handler(session, hero, values);
        });

    /// <summary>
    /// Registers the handler of an order about a hero. The record T describes the order's values, but the handler only
    /// needs the hero.
    /// </summary>
    public static void OnHero<T>(this Router router, Order order, Action<Session, Hero> handler)
        where T : IHeroOrder => router.OnHero<T>(order, (session, hero, _) => handler(session, hero));

    /// <summary>Registers the handler of an order whose only value is the hero's slot.</summary>
    public static void OnHeroSlot(this Router router, int message, Action<Session, Hero> handler) =>
        router.On<int>(message, (session, slot) =>
        {
            if (FindHero(session.Me, slot) is { } hero)
                handler(session, hero);
        });

    /// <summary>
    /// Registers the handler of an order that begins with the hero's slot, and whose values are described by the record
    /// T.
    /// </summary>
    public static void OnHeroSlot<T>(this Router router, int message, Action<Session, Hero, T> handler)
        where T : IHeroSlotOrder => router.On<T>(message, (session, values) =>
        {
            if (FindHero(session.Me, values.HeroSlot) is { } hero)
                handler(session, hero, values);
        });

    static Hero? FindHero(Player player, int slot) => player.Own<Hero>().FirstOrDefault(hero => hero.Slot == slot);

    /// <summary>
    /// Computes the values of a hero again after an order has changed the hero, and answers the order.
    /// </summary>
    public static void RecalculateAndReply(
        this Session session,
        Hero hero,
        Answer answer,
        params ReadOnlySpan<object> values
    )
    {
        HeroValues.Recalculate(session.Me, hero);
        session.Reply(answer, values);
    }

    /// <inheritdoc cref="RecalculateAndReply(Session, Hero, Answer, ReadOnlySpan{object})"/>
    public static void RecalculateAndReply(this Session session, Hero hero, Answer answer, IMessageValues values)
    {
        HeroValues.Recalculate(session.Me, hero);
        session.Reply(answer, values);
    }
}
