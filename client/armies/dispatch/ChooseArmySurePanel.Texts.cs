namespace Ordovan.GameLogic.UI;

// Hints and warnings before the player sends the army.
public sealed partial class ChooseArmySurePanel
{
    /// <summary>Returns the reason why the march doesn't allow this army, or an empty string.</summary>
    static string GetForbiddenReason(ArmyItem row, List<General> heroes) =>
        row.ArmyForbidden is not { } forbidden ? ""
        : forbidden.Forbids(row.army.nFormationID) ? API.Text.GetSysString("Challenge_Formation")
        : heroes.Exists(forbidden.Forbids) ? API.Text.GetSysString("Challenge_ForbiddenSoldiers")
        : "";

    void ShowTexts(ArmyItem row, ChooseArmyLogicBase order, List<General> heroes, string unfit)
    {
        var isFight = order.MarchT is MarchType.PURPOSE_TYPE_FIGHT or MarchType.PURPOSE_TYPE_SWEEP;
        // In a fight the forecast comes first, because the player might lose the army.
        mWarn.text = isFight ? ForecastOf(row, order, heroes) : WarningOf(row, order, heroes);
        mTip.text =
            unfit.Length > 0 ? API.Text.GetUIString("StaticsFontColorRed2", unfit)
            : !isFight ? TipOf(row, order, heroes)
            : warning.Length > 0 ? warning
            : GetIdleHeroesWarning(heroes) is { Length: > 0 } idle ? idle
            : order is ChooseArmyLogicChallenge challenge ? $"{challenge.OnlySoldiers}   {challenge.Tries}".Trim()
            : GetTerrainLosses(row) is { } hard ? API.Text.GetBuffString(hard.PreLoseDes)
            : !order.IsHeld
            && order.CountTroopsAfter(row.Timer) > 0
            && GetExperienceHint(order.Level, heroes) is { Length: > 0 } lesson
                ? lesson
            : TipOf(row, order, heroes);
    }

    /// <summary>
    /// Returns the losses that the terrain causes before a fight, for example through thirst or frost; null when there
    /// are none.
    /// </summary>
    static PreLoseInfo? GetTerrainLosses(ArmyItem row) =>
        !row.bInnerCity && WorldMapManager.Instance?.GetArea(row.TargetPos.x, row.TargetPos.y) is { } area
            ? Tables.Get<PreLoseSerializer>()?.GetPreLoseInfoById((int)area.layer)
            : null;

    /// <summary>
    /// Returns a warning about heroes without soldiers, who are useless in a fight. Heroes who have just joined have
    /// none.
    /// </summary>
    static string GetIdleHeroesWarning(List<General> heroes)
    {
        var names = heroes
            .Where(static hero => hero.nCurSoldiers == 0)
            .Select(static hero => API.Text.GetNameString(hero.strID))
            .ToList();
        return names.Count > 0 ? API.Text.GetUIString("March_WithoutSoldiers", Wording.List(names)) : "";
    }

    static string TipOf(ArmyItem row, ChooseArmyLogicBase order, List<General> heroes)
    {
        if (row.bInnerCity)
            return "";
        var kind = order.Kind;
        if (kind.Work is not CollectType.CT_INVALID)
        {
            var round = Tables.Get<DCollectConfigSer>()?.GetByType((int)kind.Work)?.TimeCost ?? 0;
            return kind.Work == CollectType.CT_TRAIN
                ? API.Text.GetUIString(kind.Tip, Wording.Work(round * RoundsOf(heroes)))
                : API.Text.GetUIString(
                    kind.Tip,
                    API.DataService.Running<CollectDataService>()?.GetLeftCount(kind.Work) ?? 0,
                    Wording.Work(round)
                );
        }
        if (ExplorerMarch.IsExplorerMarch(order.MarchT))
            return API.Text.GetUIString(kind.Tip, ExplorerMarch.RangeOf(row));
        var city =
            order.MarchT == MarchType.PURPOSE_TYPE_FIGHT
                ? WorldMapManager.Instance?.WorldBuild.GetBuildInfo(row.TargetPos.x, row.TargetPos.y)?.CityType
                : null;
        return API.Text.GetUIString(
            city switch
            {
                // The target's guards are beaten, or it has none.
                _ when order.CountTroopsAfter(row.Timer) <= 0 => kind.Tip,
                >= CityType.CONF_CITY_TYPE_C_0
                and <= CityType.CONF_CITY_TYPE_B
                or CityType.CONF_CITY_TYPE_ISLAND
                or CityType.CONF_CITY_TYPE_BRIDGE
                or CityType.CONF_CITY_TYPE_PORT => "UI_AttackCityTip",
                CityType.CONF_CITY_TYPE_S
                or CityType.CONF_CITY_TYPE_WONDER
                or >= CityType.CONF_CITY_TYPE_WONDER_1
                and <= CityType.CONF_CITY_TYPE_WONDER_30 => ForecastFight(row, order, heroes)?.Odds
                    is Forecast.Odds.Good
                        or Forecast.Odds.Easy
                    ? "UI_AttackCityTip"
                    : "UI_RecommendAllianceTogether",
                _ => kind.Tip,
            }
        );
    }

    static string WarningOf(ArmyItem row, ChooseArmyLogicBase order, List<General> heroes) =>
        order.MarchT switch
        {
            MarchType.PURPOSE_TYPE_TRAIN when heroes.Count > 0 && !heroes.Exists(HeroItemData.CanLearn) =>
                API.Text.GetUIString("StaticsFontColorRed2", TrainGeneralPanel.GetLimitReason(heroes[0])),
            MarchType.PURPOSE_TYPE_TRAIN => API.Text.GetUIString(
                order.Kind.Warn,
                ExperienceOf(row, heroes),
                RoundsOf(heroes)
            ),
            MarchType.PURPOSE_TYPE_BUILD_FORT
                when heroes.Sum(static hero => hero.nCurSoldiers) < GetRequiredBuilders(order) => API.Text.GetUIString(
                "StaticsFontColorRed2",
                API.Text.GetUIString("UIChooseArmy22", GetRequiredBuilders(order))
            ),
            MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST
                when TradePlaces.At(row.TargetPos) is { } market && HarbourOf(row.army) is { } home =>
                API.Text.GetUIString("UI_SrcToDstDesc", TradePlaces.Place(market), TradePlaces.Place(home)),
            _ => order.Kind.Purpose,
        };

    /// <summary>Returns how many soldiers a construction site of the alliance needs; 0 for other marches.</summary>
    static int GetRequiredBuilders(ChooseArmyLogicBase order) =>
        order.MarchT != MarchType.PURPOSE_TYPE_BUILD_FORT
            ? 0
            : Tables.Get<DAllianceBuildSer>()?.GetByType(order.BuildType)?.ArmySoliders ?? 0;

    /// <summary>Returns the odds and the strength of both sides, or null when the defenders are unknown.</summary>
    static (Forecast.Odds Odds, double Own, double Theirs)? ForecastFight(
        ArmyItem row,
        ChooseArmyLogicBase order,
        List<General> heroes
    )
    {
        var guards = order.Guards.Sum(static hero => hero.nCurSoldiers);
        var troops = order.CountTroopsAfter(row.Timer);
        if (troops <= 0 || guards == 0)
            return null;
        var own = HeroManager.StrengthOf(heroes, lost: GetTerrainLosses(row)?.Percent ?? 0);
        var theirs = HeroManager.StrengthOf(order.Guards, Math.Max(1, troops / guards));
        return (Forecast.Of(own, theirs), own, theirs);
    }

    /// <summary>Returns a text that compares the army with the known defenders.</summary>
    static string ForecastOf(ArmyItem row, ChooseArmyLogicBase order, List<General> heroes)
    {
        if (ForecastFight(row, order, heroes) is not var (odds, own, theirs))
            return API.Text.GetUIString(
                order.IsHeld || order.CountTroopsAfter(row.Timer) > 0 ? "UIChooseArmy36" : "UIChooseArmy37"
            );
        var text = API.Text.GetUIString(
            order.IsHeld ? "Forecast_Held" : "Forecast",
            API.Text.GetUIString(
                odds switch
                {
                    Forecast.Odds.TooStrong => "UIChooseArmy32",
                    Forecast.Odds.Even => "UIChooseArmy33",
                    Forecast.Odds.Good => "UIChooseArmy34",
                    _ => "UIChooseArmy35",
                }
            ),
            Wording.Amount((long)Math.Round(own)),
            Wording.Amount((long)Math.Round(theirs))
        );
        return odds == Forecast.Odds.TooStrong ? API.Text.GetUIString("StaticsFontColorRed2", text) : text;
    }

    /// <summary>
    /// Returns a hint for heroes far above the level of their enemies, who gain less experience. It lists the affected
    /// ranges of levels.
    /// </summary>
    static string GetExperienceHint(int level, List<General> heroes)
    {
        var rules = Lessons.Read(API.Text.GetGameConfigString(Lessons.Setting));
        var ranges = heroes
            .Select(hero => Lessons.Of(rules, hero.nLevel, level))
            .OfType<Lesson>()
            .Where(static rule => rule.Reduce > 0)
            .Distinct()
            .OrderBy(static rule => rule.Min)
            .ToList();
        return ranges.Count == 0
            ? ""
            : API.Text.GetUIString(
                ranges.Count == 1
                    ? ranges[0].IsEnd
                        ? "UIHeroExpNotice003"
                        : "UIHeroExpNotice002"
                    : "UIHeroExpNotice001",
                Wording.List(ranges.Select(static rule => rule.IsEnd ? $"{rule.Min}+" : $"{rule.Min}-{rule.Max}")),
                Wording.List(ranges.Select(static rule => Wording.Percent(rule.Reduce)))
            );
    }

    // ---------- training

    public static int RoundsOf(List<General> heroes) =>
        heroes.Count == 0 ? 0 : Training.Rounds(heroes.Min(static hero => hero.nStamina));

    static int ExperienceOf(ArmyItem row, List<General> heroes)
    {
        if (
            Tables.Get<DCollectConfigSer>()?.GetByType((int)CollectType.CT_TRAIN) is not { } rules
            || API.DataService.Running<WorldTrendDataService>() is not { } era
        )
            return 0;
        var level = WorldMapManager.Instance?.GetTileByDataCoord(row.TargetPos.x, row.TargetPos.y)?.resLevel ?? 0;
        return Training.Experience(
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

    /// <param name="id">0 or 2 when the player can't hold more land, 3 when the alliance can't.</param>
    /// <param name="isNoBetter">Whether the field is no better than those of its kind that the player already
    /// holds.</param>
    public void OnShowWarn(int id, bool isNoBetter)
    {
        var key = id switch
        {
            0 when isNoBetter => "UIChooseArmy30",
            2 => "UIChooseArmy31",
            3 => "UIChooseArmy40",
            _ => "",
        };
        if (key.Length == 0)
            return;
        mTip.text = warning = API.Text.GetUIString(key);
        WarningToConfirm = id == 3 ? "" : warning;
    }

    /// <summary>
    /// Shows what the goods of a trade order cost. Without enough copper the fleet would have to wait at the other
    /// house, so the player has to confirm that.
    /// </summary>
    public void ShowPriceOfGoods(long copper, long price)
    {
        mTip.text = API.Text.GetUIString("UI_Trade_Budget", Wording.Cost(copper, price));
        WarningToConfirm = copper < price ? API.Text.GetUIString("UI_Trade_Broke") : "";
    }
}

/// <summary>A slot of the army: a hero, or an empty frame.</summary>
public sealed class ChooseArmySureItem
{
    [Child("imgFrame")]
    SceneObject imImgFrame = null!;

    [Child("BaseHero")]
    SceneObject mBaseHero = null!;

    [Child("SliderTroops")]
    Slider mSliderTroops = null!;

    [Child("SliderTroops/SliderText")]
    CText mSoldierNumTxt = null!;

    [Child("SliderPhyPower")]
    Slider mSliderStamina = null!;

    [Child("SliderPhyPower/SliderText")]
    CText mStaminaTxt = null!;

    HeroItem? card;

    public ChooseArmySureItem(SceneObject root) => Layouts.Bind(this, root);

    /// <param name="unfit">Whether to grey out the hero for a reason that is shown elsewhere.</param>
    public void Show(General? hero, string state, bool unfit = false)
    {
        imImgFrame.SetActive(hero is null);
        foreach (var part in (SceneObject[])[mBaseHero, mSliderTroops.Owner, mSliderStamina.Owner])
            part.SetActive(hero is not null);
        if (hero is null)
            return;
        card ??= API.CommonUI.PopHeroItem(mBaseHero.Transform);
        card?.SetData(hero, false);
        card?.SetTextGeneralState(state);
        card?.SetGray(unfit || state.Length > 0);
        var now = GameTime.GetServerTimestamp;
        card?.SetTime(
            Math.Max(0, new[] { hero.lHurtTime, hero.lTiredToTime }.FirstOrDefault(until => until > now) - now),
            over: () => Show(hero, state, unfit)
        );
        PhyPowerItem.Fill(mSliderTroops, mSoldierNumTxt, hero.nCurSoldiers, hero.nMaxSoldiers);
        PhyPowerItem.Fill(mSliderStamina, mStaminaTxt, (int)hero.nStamina, hero.nMaxStamina);
    }

    public void Destroy()
    {
        API.CommonUI.PushHeroItem(card);
        card = null;
    }
}
