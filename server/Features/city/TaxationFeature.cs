using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Taxes. Players collect them a few times a day. Between two collections they have to wait, or pay silver. Decrees
/// bring further copper for silver.
/// </summary>
sealed class TaxationFeature : IFeature
{
    public void Register(Router router)
    {
        router.On<TAXATION_TYPE>(TaxationOrders.C2S_SUB_MSG_TAXATION, OnCollect);
        router.On<int>(TaxationOrders.C2S_SUB_MSG_DECREE, OnDecree);
        router.On(TaxationOrders.C2S_SUB_MSG_GET_TAXTION, (session, _) =>
            session.Reply(SCBuildConstuct.SC_BUILD_TAXION_COUNT, AverageOf(session))
        );
        router.EveryDay(player =>
        {
            player.Role.TaxCollections.Clear();
            player.Role.TaxDecrees.Clear();
        });
    }

    static void OnCollect(Session session, TAXATION_TYPE type)
    {
        var isFree = type == TAXATION_TYPE.TAXATION_TYPE_FREE;
        var collections = session.Role.TaxCollections;
        var state = TaxRules.StateOf(
            collections.Count,
            GameTables.Setting(TaxRules.CollectionsSetting),
            session.Role.NextTaxationTime,
            session.Clock.Now
        );
        if (TermsOf(session.Me) is not { } terms)
            session.Refuse(BuildingRules.NeedsBuilding);
        else if (state == TaxRules.Process.End)
            session.Refuse(TaxRules.NoCollectionsLeft);
        else if (isFree && state == TaxRules.Process.CoolCD)
            session.Refuse("UITaxation004"); // "Not yet"
        else if (isFree || Costs.Pay(session, (Currencies.Silver, GameTables.Setting(TaxRules.PriceSetting))))
        {
            // The amount varies at random between two factors.
            var (minFactor, maxFactor) = terms.Factors;
            var factor = minFactor + (maxFactor - minFactor) * Random.Shared.NextDouble();
            var copper = (int)(AverageOf(session) * factor);
            Purse.GiveMoney(session.Me, Purse.Copper, copper);
            session.Role.NextTaxationTime = session.Clock.Now + GameTables.Setting("FreeCostTime");
            collections.Add(new() { TaxationNumber = copper });
            session.Server.Events.Tell(session.Me, GameEvent.Taxed, Currencies.Copper, copper);
        }
    }

    static void OnDecree(Session session, int index)
    {
        var boughtDecrees = session.Role.TaxDecrees;
        if (TermsOf(session.Me) is null || GameTables.Get<CostTaxationConfig>().Find("Index", index) is not { } decree)
            return;
        if (boughtDecrees.Exists(bought => bought.Index == index))
            session.Refuse(TaxRules.HasDecree);
        else if (Costs.Pay(session, (Currencies.Silver, decree.Cost)))
        {
            var copper = TaxRules.CopperOfDecree(AverageOf(session), decree.CPolicyRatio);
            Purse.GiveMoney(session.Me, Purse.Copper, copper);
            boughtDecrees.Add(new() { Index = index, Money = copper });
            session.Server.Events.Tell(session.Me, GameEvent.Taxed, Currencies.Copper, copper);
        }
    }

    /// <summary>
    /// Returns how much copper a collection brings before it varies at random, including the bonuses from technologies
    /// and from what the player's alliance holds.
    /// </summary>
    static int AverageOf(Session session)
    {
        if (TermsOf(session.Me) is not { } terms)
            return 0;
        return (int)(
            terms.TaxationCount * CastleFactor(session.Me)
            + FamousCities.TaxesOf(session.Server, session.Me)
            + Buffs.TechnologyBonus(session.Me, BonusNames.Taxes)
        );
    }

    /// <summary>Returns the values of the player's best tax office, or null if there is none.</summary>
    static TaxationConfig? TermsOf(Player player) =>
        GameTables
            .Get<TaxationConfig>()
            .Find("BuildLevel", BuildingEffects.LevelOf(player, BuildType.BUILD_TYPE_TAXATION));

    /// <summary>Returns the factor for the bonus of the castle. Only the city with the highest bonus counts.</summary>
    static double CastleFactor(Player player)
    {
        var highestPercent = player
            .Own<City>()
            .Select(city => CastleBonus(city, BuildingEffects.IsBranch(player, city)))
            .DefaultIfEmpty()
            .Max();
        return 1 + highestPercent / 100.0;
    }

    /// <summary>Returns the bonus of a city's castle in percent.</summary>
    static int CastleBonus(City city, bool isBranch)
    {
        var level = BuildingEffects.LevelOf(city, BuildType.BUILD_TYPE_CASTLE);
        return GameTables
            .Get<TaxationCastleConfig>()
            .Rows.FirstOrDefault(bonus => bonus.IsForBranch == isBranch && bonus.BuildLevel == level)
            ?.TaxationAdd
            ?? 0;
    }
}
