namespace Ordovan.GameLogic.UI;

// Hints and warnings before the player sends the army.
public sealed partial class ChooseArmySurePanel
{
    /// <summary>Returns the reason why the march doesn't allow this army, or an empty string.</summary>
    static string GetForbiddenReason(ArmyItem row, List<General> heroes)
    {
        if (row.ArmyForbidden is not { } forbidden)
            return "";
        if (forbidden.Forbids(row.army.nFormationID))
            return API.Text.GetSysString(ChallengeRules.WrongFormation);
        return heroes.Exists(forbidden.Forbids) ? API.Text.GetSysString(ChallengeRules.WrongSoldiers) : "";
    }

    void ShowTexts(ArmyItem row, List<General> heroes, string forbiddenReason)
    {
        var isFight = row.MarchT is MarchType.PURPOSE_TYPE_FIGHT or MarchType.PURPOSE_TYPE_SWEEP;
        // In a fight the forecast comes first, because the player might lose.
        mWarn.text = isFight ? GetForecastText(row, heroes) : GetWarning(row, heroes);
        if (forbiddenReason.Length > 0)
            mTip.text = API.Text.GetUIString("StaticsFontColorRed2", forbiddenReason);
        else
            mTip.text = isFight ? GetFightTip(row, heroes) : GetTip(row, heroes);
    }

    /// <summary>Returns the most important hint for a fight.</summary>
    string GetFightTip(ArmyItem row, List<General> heroes)
    {
        var plan = row.Plan;
        if (warning.Length > 0)
            return warning;
        if (GetIdleHeroesWarning(heroes) is { Length: > 0 } idleHeroes)
            return idleHeroes;
        if (plan is ChallengeAttempt challenge)
            return $"{challenge.OnlySoldiers}   {challenge.TriesText}".Trim();
        if (GetTerrainLosses(row) is { } losses)
            return API.Text.GetBuffString(losses.PreLoseDes);
        if (
            !plan.IsHeld
            && plan.CountTroopsAfter(row.Way.Seconds) > 0
            && GetExperienceHint(plan.Level, heroes) is { Length: > 0 } experienceHint
        )
            return experienceHint;
        return GetTip(row, heroes);
    }

    /// <summary>
    /// Returns the losses that the terrain causes before a fight, for example through thirst or frost; null if there
    /// are none.
    /// </summary>
    static PreLoseInfo? GetTerrainLosses(ArmyItem row) =>
        !row.bInnerCity && WorldMapManager.Instance?.GetArea(row.TargetPos.x, row.TargetPos.y) is { } area
            ? Tables.Get<PreLoseSerializer>()?.GetPreLoseInfoById((int)area.layer)
            : null;

    /// <summary>
    /// Returns a warning that names the heroes without soldiers, because they are useless in a fight. Returns an empty
    /// string if all have some.
    /// </summary>
    static string GetIdleHeroesWarning(List<General> heroes)
    {
        var names = heroes
            .Where(static hero => hero.nCurSoldiers == 0)
            .Select(static hero => API.Text.GetNameString(hero.strID))
            .ToList();
        return names.Count > 0 ? API.Text.GetUIString("March_WithoutSoldiers", Wording.List(names)) : "";
    }

    static string GetTip(ArmyItem row, List<General> heroes)
    {
        if (row.bInnerCity)
            return "";
        var kind = row.Plan.Kind;
        var work = row.Plan.Work;
        if (work != CollectType.CT_INVALID)
        {
            var seconds = Tables.Get<DCollectConfigSer>()?.GetByType((int)work)?.TimeCost ?? 0;
            return work == CollectType.CT_TRAIN
                ? API.Text.GetUIString(kind.Tip, Wording.PreciseDuration(seconds * GetRounds(heroes)))
                : API.Text.GetUIString(
                    kind.Tip,
                    API.DataService.Running<CollectDataService>()?.GetLeftCount(work) ?? 0,
                    Wording.PreciseDuration(seconds)
                );
        }
        if (row.MarchT.IsExplorerMarch())
            return API.Text.GetUIString(kind.Tip, ExplorerMarch.GetRange(row));
        return API.Text.GetUIString(GetAdviceForCity(row, heroes) ?? kind.Tip);
    }

    /// <summary>
    /// Returns the text key of an advice for an attack on a guarded city, port, bridge, island or wonder, or null for
    /// other marches. The greatest of these places usually take a whole alliance.
    /// </summary>
    static string? GetAdviceForCity(ArmyItem row, List<General> heroes)
    {
        if (row.MarchT != MarchType.PURPOSE_TYPE_FIGHT || row.Plan.CountTroopsAfter(row.Way.Seconds) <= 0)
            return null;
        if (
            WorldMapManager.Instance?.WorldBuild.GetBuildInfo(row.TargetPos.x, row.TargetPos.y)
            is not { CityType: var type }
        )
            return null;
        var isGreat = type is CityType.CONF_CITY_TYPE_S or CityType.CONF_CITY_TYPE_WONDER || type.IsWonder();
        if (isGreat)
            return ForecastFight(row, heroes)?.Odds is Forecast.Odds.Good or Forecast.Odds.Easy
                ? "UI_AttackCityTip"
                : "UI_RecommendAllianceTogether";
        var isSmaller =
            type
            is >= CityType.CONF_CITY_TYPE_C_0
                and <= CityType.CONF_CITY_TYPE_B
                or CityType.CONF_CITY_TYPE_ISLAND
                or CityType.CONF_CITY_TYPE_BRIDGE
                or CityType.CONF_CITY_TYPE_PORT;
        return isSmaller ? "UI_AttackCityTip" : null;
    }

    static string GetWarning(ArmyItem row, List<General> heroes)
    {
        var plan = row.Plan;
        switch (plan.MarchT)
        {
            case MarchType.PURPOSE_TYPE_TRAIN when heroes.Count > 0 && !heroes.Exists(HeroLevelCap.CanGainExperience):
                return API.Text.GetUIString("StaticsFontColorRed2", HeroLevelCap.ExplainElsewhere(heroes[0]));
            case MarchType.PURPOSE_TYPE_TRAIN:
                return API.Text.GetUIString(plan.Kind.Warn, GetExperience(row, heroes), GetRounds(heroes));
            case MarchType.PURPOSE_TYPE_BUILD_FORT
                when heroes.Sum(static hero => hero.nCurSoldiers) < GetRequiredBuilders(plan):
                return API.Text.GetUIString(
                    "StaticsFontColorRed2",
                    API.Text.GetUIString("UIChooseArmy22", GetRequiredBuilders(plan)) // "Building here takes an army…"
                );
            case MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST
                when TradePlaces.FindAt(row.TargetPos) is { } market && GetHarbour(row.army) is { } home:
                return API.Text.GetUIString(
                    "UI_SrcToDstDesc",
                    TradePlaces.PlaceName(market),
                    TradePlaces.PlaceName(home)
                );
            default:
                return plan.Explanation;
        }
    }

    /// <summary>
    /// Returns how many soldiers an army needs to help build for the alliance. Marches for other purposes need none.
    /// </summary>
    static int GetRequiredBuilders(MarchPlan plan) =>
        plan.MarchT != MarchType.PURPOSE_TYPE_BUILD_FORT
            ? 0
            : Tables.Get<DAllianceBuildSer>()?.GetByType((int)plan.BuildType)?.ArmySoliders ?? 0;

    /// <summary>Returns the odds and the strength of both sides, or null if no defenders are known.</summary>
    static (Forecast.Odds Odds, double Own, double Theirs)? ForecastFight(ArmyItem row, List<General> heroes)
    {
        var guards = row.Plan.Guards;
        var soldiersOfOneArmy = guards.Sum(static hero => hero.nCurSoldiers);
        var soldiersOfAll = row.Plan.CountTroopsAfter(row.Way.Seconds);
        if (soldiersOfAll <= 0 || soldiersOfOneArmy == 0)
            return null;
        var ownStrength = ArmyStrength.Of(heroes, lostPercent: GetTerrainLosses(row)?.Percent ?? 0);
        var enemyStrength = ArmyStrength.Of(guards, Math.Max(1, soldiersOfAll / soldiersOfOneArmy));
        return (Forecast.Of(ownStrength, enemyStrength), ownStrength, enemyStrength);
    }

    /// <summary>Returns a text that compares the army with the known defenders.</summary>
    static string GetForecastText(ArmyItem row, List<General> heroes)
    {
        var plan = row.Plan;
        if (ForecastFight(row, heroes) is not { } forecast)
        {
            var hasDefenders = plan.IsHeld || plan.CountTroopsAfter(row.Way.Seconds) > 0;
            // "Unknown defenders" / "No defenders"
            return API.Text.GetUIString(hasDefenders ? "UIChooseArmy36" : "UIChooseArmy37");
        }
        var odds = forecast.Odds switch
        {
            Forecast.Odds.TooStrong => "UIChooseArmy32", // "Too strong for this army"
            Forecast.Odds.Even => "UIChooseArmy33", // "An even fight"
            Forecast.Odds.Good => "UIChooseArmy34", // "You should win"
            _ => "UIChooseArmy35", // "An easy win"
        };
        var text = API.Text.GetUIString(
            plan.IsHeld ? "Forecast_Held" : "Forecast",
            API.Text.GetUIString(odds),
            Wording.Amount((long)Math.Round(forecast.Own)),
            Wording.Amount((long)Math.Round(forecast.Theirs))
        );
        return forecast.Odds == Forecast.Odds.TooStrong ? API.Text.GetUIString("StaticsFontColorRed2", text) : text;
    }

    /// <summary>
    /// Returns a hint for heroes far above the level of their enemies, who gain less experience. It lists the affected
    /// ranges of levels.
    /// </summary>
    static string GetExperienceHint(int enemyLevel, List<General> heroes)
    {
        var reductions = ExperienceReductions.Read(API.Text.GetGameConfigString(ExperienceReductions.Setting));
        var ranges = heroes
            .Select(hero => ExperienceReductions.Of(reductions, hero.nLevel, enemyLevel))
            .OfType<ExperienceReduction>()
            .Where(static rule => rule.Reduce > 0)
            .Distinct()
            .OrderBy(static rule => rule.Min)
            .ToList();
        if (ranges.Count == 0)
            return "";
        var key = "UIHeroExpNotice001"; // "Heroes {0} levels above the enemy learn {1} less."
        if (ranges.Count == 1)
            // Both say "Heroes {0} levels above the enemy learn {1} less."
            key = ranges[0].IsEnd ? "UIHeroExpNotice003" : "UIHeroExpNotice002";
        return API.Text.GetUIString(
            key,
            Wording.List(ranges.Select(static rule => rule.IsEnd ? $"{rule.Min}+" : $"{rule.Min}-{rule.Max}")),
            Wording.List(ranges.Select(static rule => Wording.Percent(rule.Reduce)))
        );
    }

    // ---------- training

    /// <summary>Returns how many rounds an army can train, which depends on its most tired hero.</summary>
    public static int GetRounds(List<General> heroes) =>
        heroes.Count == 0 ? 0 : FieldTraining.Rounds(heroes.Min(static hero => hero.nStamina));

    /// <summary>Returns the experience that each hero gains in one round.</summary>
    static int GetExperience(ArmyItem row, List<General> heroes)
    {
        if (
            Tables.Get<DCollectConfigSer>()?.GetByType((int)CollectType.CT_TRAIN) is not { } rules
            || API.DataService.Running<WorldTrendDataService>() is not { } era
        )
            return 0;
        var level = WorldMapManager.Instance?.GetTileByDataCoord(row.TargetPos.x, row.TargetPos.y)?.resLevel ?? 0;
        return FieldTraining.Experience(
            rules.ExpBase,
            rules.ExpAdd,
            rules.ResSoldierFactor,
            (int)era.CurAgeId,
            level,
            heroes.Sum(static hero => hero.nCurSoldiers)
        );
    }

    // ---------- warnings from the server

    /// <summary>A warning that the player has to confirm before the army marches; empty for none.</summary>
    public string WarningToConfirm { get; private set; } = "";

    /// <summary>Warns the player if they can't hold the field that they attack, or if it isn't worth it.</summary>
    /// <param name="isNoBetter">Whether the field is no better than those of its kind that the player already
    /// holds.</param>
    public void OnShowWarn(LandLimit limit, bool isNoBetter)
    {
        var key = limit switch
        {
            LandLimit.NeedsBetterLand when isNoBetter => "UIChooseArmy30", // "You can't hold any more land, and…"
            LandLimit.HasEnoughLand => "UIChooseArmy31", // "You can't hold any more land."
            LandLimit.AllianceHasEnoughLand => "UIChooseArmy40", // "Your alliance can't hold any more land."
            _ => "",
        };
        if (key.Length == 0)
            return;
        mTip.text = warning = API.Text.GetUIString(key);
        WarningToConfirm = limit == LandLimit.AllianceHasEnoughLand ? "" : warning;
    }

    /// <summary>
    /// Shows what the goods of a trade order cost. If the player has too little copper, the fleet would have to wait at
    /// the other trade house, so the player must confirm the march.
    /// </summary>
    public void ShowPriceOfGoods(long copper, long price)
    {
        mTip.text = API.Text.GetUIString("UI_Trade_Budget", Wording.Cost(copper, price));
        WarningToConfirm = copper < price ? API.Text.GetUIString("UI_Trade_Broke") : "";
    }
}
