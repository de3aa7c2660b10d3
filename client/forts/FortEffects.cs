namespace Ordovan.GameLogic.UI;

/// <summary>
/// The effects of a building of the alliance, as the windows for its construction and upgrade list them.
/// </summary>
public static class FortEffects
{
    /// <summary>Returns the effects of the next level.</summary>
    public static List<BuildLevelUpEffect> List(DGuidBuildLevelConfInfo? current, DGuidBuildLevelConfInfo next)
    {
        List<BuildLevelUpEffect> effects =
        [
            Effect("UIFortPanel003", current?.MaxDur, next.MaxDur), // "Durability"
            new()
            {
                PropName = API.Text.GetUIString("UIBuild_Takes"),
                Next = Wording.PreciseDuration(next.LevelUpTime),
            },
        ];
        if (next.ArmyCapa > 0)
            effects.Add(Effect("UIFortPanel002", current?.ArmyCapa, next.ArmyCapa)); // "Armies"
        if (next.ArmyCapa > 0 && next.Level == FortRules.LevelToMarch(againstOthers: true))
            effects.Add(new() { IsBuffDes = true, PropName = API.Text.GetUIString("Fort_AgainstOthers") });
        if (API.Buff.GetEffectTypeInfo(next.BuffID) is { } effect)
            effects.Add(new() { IsBuffDes = true, PropName = API.Text.GetBuffString(effect.Des) });
        var kind = (CityType)next.CityType;
        if (GetWarEffect(kind, next.Level) is var (textKey, nextStrength))
            effects.Add(
                new()
                {
                    PropName = API.Text.GetUIString(textKey),
                    Current = GetWarEffect(kind, current?.Level ?? 0)?.Strength ?? "",
                    Next = nextStrength,
                }
            );
        // Show the reach for new buildings only. It is the same at all levels, but helps to choose the place.
        if (current is null && GetRange(kind) is { } range)
            effects.Add(new() { IsBuffDes = true, PropName = API.Text.GetUIString("UI_SearchAddressTip", range) });
        effects.Add(Capacity("Fort_Room", ofReserves: false));
        if (next.ArmyCapa > 0)
            effects.Add(Capacity("Detail_MaxReserve", ofReserves: true));
        return effects;

        BuildLevelUpEffect Capacity(string name, bool ofReserves) =>
            Effect(
                name,
                FortRules.Capacity(current?.Level ?? 0, ofReserves),
                FortRules.Capacity(next.Level, ofReserves)
            );

        static BuildLevelUpEffect Effect(string name, int? currentValue, int nextValue) =>
            new()
            {
                PropName = API.Text.GetUIString(name),
                Current = Wording.FullAmount(currentValue ?? 0),
                Next = Wording.FullAmount(nextValue),
            };
    }

    /// <summary>
    /// Returns how far a fort's armies march, a catapult shoots or a beacon works, in tiles. Null for buildings without
    /// a range.
    /// </summary>
    static int? GetRange(CityType kind) =>
        kind switch
        {
            CityType.CONF_CITY_TYPE_CATAPULT => Catapults.Range,
            CityType.CONF_CITY_TYPE_PRODUCT => null,
            _ => API.Text.GetGameConfigInt(FortRules.RangeSetting(kind)),
        };

    /// <summary>
    /// Returns the text key and the strength of the effect that this building can have in a war, or null if it has
    /// none.
    /// </summary>
    static (string TextKey, string Strength)? GetWarEffect(CityType kind, int level)
    {
        if (kind == CityType.CONF_CITY_TYPE_CATAPULT)
            return Tables.Get<DCatapultSer>()?.GetInfo(level) is { } catapult
                ? ("Fort_Harm", Wording.FullAmount(catapult.Harm))
                : null;
        var textKey = kind == CityType.CONF_CITY_TYPE_WAR_FORT ? "UIWar_Inspire" : "UIWar_Warn";
        var effects = WarEffect.Of(kind).Where(effect => effect.LimitLevel <= level);
        return effects.MaxBy(static effect => effect.Params) is { } strongest
            ? (textKey, Wording.Percent(strongest.Params))
            : null;
    }
}
