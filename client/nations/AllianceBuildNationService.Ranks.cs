namespace Ordovan.GameLogic.Service;

// The conditions and rewards of the alliance's next rank.
public sealed partial class AllianceBuildNationService
{
    // The text AllianceNation205 is for beaten alliances, 206 for duchies, and so on.
    const int BeatenTextOffset = 204;

    /// <summary>Shows the conditions for founding a nation. Those without a text are left out.</summary>
    void OnEstablishConditionRlt(NationConditionList list)
    {
        if (Shown is not { } panel || GetRankRow(NationRanks.Duchy) is not { } duchy)
            return;
        var conditions = new List<AlliaNationCondition>();
        foreach (var condition in list.Conditions)
            if (GetFoundingText(condition.Need, duchy) is { Length: > 0 } text)
                conditions.Add(new(text, condition.IsMet));
        panel.DisplayCondtions(conditions);
        panel.DisplayRewards(GetRewards(duchy));
        panel.EnableBuildBtn(conditions.TrueForAll(static condition => condition.achived));
    }

    static string GetFoundingText(NationNeed need, GuildStateConfInfo duchy) =>
        need switch
        {
            NationNeed.FamousCities => API.Text.GetUIString(
                "AllianceNation301", // "Famous cities: {1}"
                AllianceTexts.OwnTitle,
                duchy.UpgradeFamousCityCount
            ),
            // "Alliance level: {1}"
            NationNeed.Level => API.Text.GetUIString("AllianceNation304", AllianceTexts.OwnTitle, duchy.GuildLevel),
            // "Era: {0}"
            NationNeed.Era => API.Text.GetUIString("AllianceNation300", Eras?.GetTrendName(duchy.OpenEra)),
            NationNeed.GreatCities when duchy.FamousLevelLimit is { ItemName: > 0, ItemVaule: > 0 } limit =>
                API.Text.GetUIString("AllianceNation305", limit.ItemName, limit.ItemVaule), // "Level {1} famous…"
            _ => "",
        };

    /// <summary>Returns the conditions for a nation's next rank, by the same rules as on the server.</summary>
    static IEnumerable<NationRise.Condition> GetConditions(GuildStateConfInfo next, NationProgress progress)
    {
        var requiredGreatCities = 0;
        var requiredCityLevel = 0;
        if (next.FamousLevelLimit is { ItemName: > 0 } limit)
        {
            requiredGreatCities = limit.ItemName;
            requiredCityLevel = limit.ItemVaule;
        }
        var beatenAlliances = next.UpgradeAttckGuild?.List.Select(static enemy => (enemy.GuildLevel, enemy.EliCount))
            ?? [];
        var rules = new NationRise(
            next.UpgradeFamousCityCount,
            next.GuildLevel,
            next.OpenEra,
            requiredGreatCities,
            requiredCityLevel,
            next.RankLimit == TableFlag.Yes,
            [.. beatenAlliances]
        );
        return rules.ConditionsFor(
            new(
                progress.FamousCities,
                Alliance?.Level ?? 0,
                progress.HasEra,
                progress.GreatCities,
                progress.IsFirst,
                rank => progress.CountBeaten((GuildLevel)rank)
            )
        );
    }

    /// <summary>Shows the conditions and rewards of the nation's next rank.</summary>
    /// <param name="level">The current rank.</param>
    public void UpdatePromoNationUI(int level)
    {
        if (
            Shown is not { } panel
            || level < NationRanks.Duchy
            || nationProgress is not { } progress
            || Eras is not { } eras
            || GetRankRow(level + 1) is not { } next
        )
            return;
        var conditions = GetConditions(next, progress)
            .Select(condition => new AlliaNationCondition(GetPromotionText(condition, next, eras), condition.IsMet))
            .ToList();
        panel.DisplayCondtions(conditions);
        // There is no rank above the highest one, so show the rewards that this one has brought.
        panel.DisplayRewards(GetRewards(GetRankRow(Math.Min(level + 1, NationRanks.Overlord)) ?? next));
        panel.EnableBuildBtn(
            level < NationRanks.Overlord && conditions.TrueForAll(static condition => condition.achived)
        );
    }

    static string GetPromotionText(
        NationRise.Condition condition,
        GuildStateConfInfo next,
        WorldTrendDataService eras
    ) =>
        condition.Need switch
        {
            NationNeed.Beaten => API.Text.GetUIString(
                $"AllianceNation{BeatenTextOffset + condition.OfRankOrLevel}",
                condition.Count
            ),
            NationNeed.FamousCities => API.Text.GetUIString(
                next.UpgradeNextToLimit != 0
                    ? "AllianceNation306" // "{0} famous cities next to each other"
                    : "AllianceNation201", // "Famous cities: {0}"
                condition.Count
            ),
            NationNeed.First => API.Text.GetUIString("AllianceNation202"), // "Most famous cities in its region"
            // "Alliance level: {1}"
            NationNeed.Level => API.Text.GetUIString("AllianceNation304", AllianceTexts.OwnTitle, condition.Count),
            // "Era: {0}"
            NationNeed.Era => API.Text.GetUIString("AllianceNation300", eras.GetTrendName(condition.Count)),
            // "Level {1} famous…"
            _ => API.Text.GetUIString("AllianceNation305", condition.Count, condition.OfRankOrLevel),
        };

    /// <summary>
    /// Returns the rewards of a nation's rank: first the features that it unlocks, then its effects, then the room for
    /// more members.
    /// </summary>
    static List<RewardsData> GetRewards(GuildStateConfInfo row)
    {
        if (API.Buff.GetEffectTypeInfo(Tolerant.Int(row.PlayerEffect)) is not { } effect)
            return [];
        var before = effect.EffectDes1.Split(',');
        var after = effect.EffectDes2.Split(',');
        var no = API.Text.GetUIString("UINo");
        var yes = API.Text.GetUIString("UIYes");
        return
        [
            .. GetUnlockedFeatures(row.GuildState)
                .Select(textKey => new RewardsData(API.Text.GetUIString(textKey), no, yes)),
            .. effect
                .EffectTitle.Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(
                    (title, i) =>
                        new RewardsData(API.Text.GetBuffString(title), GetBuffText(before, i), GetBuffText(after, i))
                ),
            new(
                API.Text.GetUIString("UIAlliance_Members"),
                $"+{GetRankRow(row.GuildState - 1)?.GuildMemberAdd ?? 0}",
                $"+{row.GuildMemberAdd}"
            ),
        ];

        static string GetBuffText(string[] keys, int index) =>
            index < keys.Length ? API.Text.GetBuffString(keys[index]) : "";

        static string[] GetUnlockedFeatures(int state) =>
            state switch
            {
                NationRanks.Duchy
                    when API.GameFunc.GetUpdateModuleGameFuncSate(
                        SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_GUILD_SHOP
                    ) => ["CountryShop_Title"],
                NationRanks.Kingdom => ["RedeployButton35"], // "Declare war"
                _ => [],
            };
    }
}
