using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Donations to an alliance. Its members give medals, and alliance orders, which officers spend on buildings, for
/// example. For each donation the alliance gains experience, and the member gains contribution.
/// </summary>
sealed class DonationFeature : IFeature
{
    public void Register(Router router) => router.On<DonateMedals>(CS_ITEM.CS_SUB_MSG_USE_DONATE_ITEM, OnDonateMedals);

    /// <summary>Donates alliance orders. They are items of the player, who donates them by using them.</summary>
    public static void DonateOrders(Session session, int amount)
    {
        if (Alliances.Of(session.Me) is not { } alliance)
            session.Refuse(AllianceRefusals.NoAlliance);
        else if (amount < 1 || !Bag.Take(session.Me, ItemIds.AllianceOrder, amount))
            session.Refuse(MarchRefusals.NoOrders);
        else
        {
            // AllianceUpdateFeature notices each change of this number, and sends it to the members who are online.
            alliance.Orders += amount;
            AddContribution(session, alliance, ItemIds.AllianceOrder, amount);
        }
    }

    /// <summary>Donates copies of a medal, and rewards the player. One copy always stays with the player.</summary>
    static void OnDonateMedals(Session session, DonateMedals order)
    {
        var (medal, amount) = (order.Medal, order.Amount);
        var drops = GameTables.Get<DonateAwardConfig>().Find("ConfigID", medal)?.DropID ?? 0;
        if (Alliances.Of(session.Me) is not { } alliance)
            session.Refuse(AllianceRefusals.NoAlliance);
        else if (
            drops == 0
            || amount < 1
            || amount > MedalRules.MostToDonate(Bag.Count(session.Me, medal))
            || !Bag.Take(session.Me, medal, amount)
        )
            session.Refuse(MedalRules.OneStays);
        else
        {
            AddContribution(session, alliance, medal, amount);
            Rewards.Show(
                session,
                Rewards.Give(
                    session.Me,
                    Rewards.Together(Enumerable.Range(0, amount).SelectMany(_ => Rewards.Draw(drops)))
                )
            );
        }
    }

    static void AddContribution(Session session, Alliance alliance, string item, int amount)
    {
        if (GameTables.Get<DonateAwardConfig>().Find("ConfigID", item) is not { } award)
            return;
        var contribution = award.Contribution * amount;
        session.Role.ContributionTotal += contribution;
        session.Role.Contribution += contribution;
        Alliances.MemberRow(alliance, session.Me)!.WeekContribution += contribution;
        AddExperience(alliance, award.GuildExp * amount, session.Clock.Now);
    }

    static void AddExperience(Alliance alliance, long experience, long now)
    {
        alliance.Experience += experience;
        while (Alliances.Level(alliance.Level + 1) is { } next && alliance.Experience >= next.Exp)
        {
            alliance.Experience -= next.Exp;
            alliance.Level++;
            Alliances.AddToLog(alliance, now, AllianceLogEvent.LevelUp, $"{alliance.Level}");
        }
    }
}
