using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The ranks of nobility, and the honours: titles for players who have achieved enough for a rank, but don't have the
/// cities or the alliance for it.
/// </summary>
sealed class NobilityFeature : IFeature
{
    public void Register(Router router)
    {
        router.On<int>(NobilityOrders.CS_NOBILITY_MSG_PROMOTE, OnPromote);
        router.On<int>(NobilityOrders.CS_NOBILITY_MSG_HONOUR_PROMOTE, OnPromoteHonour);
    }

    /// <summary>Returns the player's title, as a <see cref="TitleNumber"/>.</summary>
    public static int TitleOf(Player player) => TitleNumber.Of(player.Role.PlayerNobility, player.Role.HonourNobility);

    static void OnPromote(Session session, int rank)
    {
        const NobilityAnswers answer = NobilityAnswers.SC_NOBILITY_MSG_PROMOTE;
        var role = session.Role;
        var row = GameTables.Get<NobilityConf>().Find("NobilityID", rank);
        if (
            row is null
            || rank <= role.PlayerNobility
            || rank < GameTables.Setting(NobilityNeeds.FirstRankSetting)
            || !CheckNeeds(role, row).AllowRank
        )
        {
            Refuse(session, answer, role.PlayerNobility);
            return;
        }
        role.PlayerNobility = rank;
        Confirm(session, answer, rank);
    }

    /// <summary>
    /// Gives the player an honour, which depends only on what they have achieved. It must be the next one above both
    /// the rank and the honour that they have. Honours bring gifts, but no higher limits.
    /// </summary>
    static void OnPromoteHonour(Session session, int honour)
    {
        const NobilityAnswers answer = NobilityAnswers.SC_NOBILITY_MSG_HONOUR_PROMOTE;
        var role = session.Role;
        var row = GameTables.Get<NobilityConf>().Find("NobilityID", honour);
        if (
            row is null
            || honour != NobilityNeeds.NextHonour(role.PlayerNobility, role.HonourNobility)
            || !CheckNeeds(role, row).AllowHonour
        )
        {
            Refuse(session, answer, role.HonourNobility);
            return;
        }
        foreach (var (name, value) in StandingFeature.BonusesOf(row.HonourNobilityBuff))
            if (name.StartsWith(BonusNames.Resource, StringComparison.Ordinal))
                Purse.GiveBeyondLimit(session.Me, int.Parse(name[BonusNames.Resource.Length..]), (long)value);
        role.HonourNobility = honour;
        Confirm(session, answer, honour);
    }

    /// <param name="currentRank">The rank or honour that the player keeps.</param>
    static void Refuse(Session session, NobilityAnswers answer, int currentRank)
    {
        session.Refuse("UIPeeragePanel_NotYet");
        session.Reply(answer, new NobilityAnswer { IsRaised = false, Rank = currentRank });
    }

    /// <param name="rank">The new rank or honour.</param>
    static void Confirm(Session session, NobilityAnswers answer, int rank)
    {
        session.Server.Rules.UpdateYieldsAndLimits(session.Me);
        session.Server.Events.Tell(session.Me, GameEvent.Promoted, amount: rank);
        session.Reply(answer, new NobilityAnswer { IsRaised = true, Rank = rank });
    }

    /// <inheritdoc cref="NobilityNeeds.Check"/>
    static MetNobilityNeeds CheckNeeds(Role role, NobilityConf rank) =>
        rank.Needs.Check(
            role.TotalAtkCityValue,
            role.ExploitTotal,
            rank.Needs.CountCities(role.Cities.Concat(role.ExtraCities).Select(static city => city.Level)),
            role.GuildState
        );
}
