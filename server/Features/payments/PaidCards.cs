using Common;
using Server.World;

namespace Server.Features;

/// <summary>How long the players' cards are valid. <see cref="PayCards"/> lists the benefits of the cards.</summary>
static class PaidCards
{
    const int DaysOfYear = 365;

    // The numbers of the cards in the details of tasks.
    const int MonthCard = 1;
    const int QuarterCard = 2;

    /// <summary>
    /// Lets the player give standing orders to armies for a year, if this privilege can't be bought here. Each login
    /// renews it.
    /// </summary>
    public static void GrantStandingOrders(LocalServer server, Player player)
    {
        string[] cards = [PayCards.Month, PayCards.Quarter, PayCards.Orders];
        if (cards.Any(card => Payments.Find(server, card) is not null))
            return;
        var inAYear = server.Clock.Now + DaysOfYear * ServerDays.Seconds;
        player.Role.AutoDefendEndDate = Math.Max(player.Role.AutoDefendEndDate, inAYear);
    }

    /// <summary>
    /// Prolongs the card that a product contains, and the time in which armies can follow standing orders.
    /// </summary>
    public static void Prolong(Player player, string product, Clock clock)
    {
        var days = PayCards.DaysOf(product);
        if (days == 0)
            return;
        var role = player.Role;
        if (product == PayCards.Month)
            role.MonthCardEndDate = Math.Max(role.MonthCardEndDate, Today(clock)) + days;
        else if (product == PayCards.Quarter)
            role.QuarterCardEndDate = Math.Max(role.QuarterCardEndDate, Today(clock)) + days;
        role.AutoDefendEndDate = Math.Max(role.AutoDefendEndDate, clock.Now) + days * ServerDays.Seconds;
    }

    static double Today(Clock clock) => PayCards.DayNumberAt(clock.Now);

    /// <summary>Returns the days that a card is valid after today, or a negative number if it has expired.</summary>
    /// <param name="endDate">The last day of the card, as the player's property stores it.</param>
    static int DaysLeft(double endDate, Clock clock) => (int)(endDate - Today(clock));

    /// <summary>Returns whether the player has a valid card.</summary>
    /// <param name="card"><see cref="MonthCard"/> or <see cref="QuarterCard"/>.</param>
    public static bool Has(Player player, int card, Clock clock) =>
        card switch
        {
            MonthCard => DaysLeft(player.Role.MonthCardEndDate, clock) >= 0,
            QuarterCard => DaysLeft(player.Role.QuarterCardEndDate, clock) >= 0,
            _ => false,
        };

    /// <summary>Returns how many valid cards the player has.</summary>
    public static int CountValid(Player player, Clock clock) =>
        new int[] { MonthCard, QuarterCard }.Count(card => Has(player, card, clock));

    public static void SendTimes(Session session)
    {
        session.Reply(
            PayShopCallBack.SC_QUERY_CARD_LEFT_DAY,
            new CardTimes
            {
                Month = TimeOf(session.Role.MonthCardEndDate),
                Quarter = TimeOf(session.Role.QuarterCardEndDate),
            }
        );

        CardTime TimeOf(double endDate)
        {
            var daysLeft = DaysLeft(endDate, session.Clock);
            return new() { IsValid = daysLeft >= 0, DaysLeft = Math.Max(0, daysLeft) };
        }
    }
}
