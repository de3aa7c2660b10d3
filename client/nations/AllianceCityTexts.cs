namespace Ordovan.GameLogic.UI;

/// <summary>Texts about the alliance's holdings and their bonuses.</summary>
public static class AllianceCityTexts
{
    public static (string Description, string Bonus) Of(AllianceCityInfo city) =>
        city.Type switch
        {
            _ when !city.isBuilding => ("", city.BuffDesc),
            (int)CityType.CONF_CITY_TYPE_S => (FamousCity(city.NaturalName), FamousCityBonus(city.ID, city.Level)),
            (int)CityType.CONF_CITY_TYPE_BRIDGE => (Text("BridgeDesc"), ""),
            (int)CityType.CONF_CITY_TYPE_PORT => (Text("PortDesc"), ""),
            (int)CityType.CONF_CITY_TYPE_ALLIANCEGOLD => (Building(city.Type), city.BuffDesc),
            >= (int)CityType.CONF_CITY_TYPE_MIN and <= (int)CityType.CONF_CITY_TYPE_ALLIANCE_MAX => (
                Building(city.Type),
                string.Join('\n', GetLevelTexts(city.Type, city.Level))
            ),
            >= (int)CityType.CONF_CITY_TYPE_WONDER_1 and <= (int)CityType.CONF_CITY_TYPE_WONDER_30 => (
                Find($"City-{city.Type}_DES") ?? API.Text.GetRegionString(city.NaturalName + "_DES"),
                WonderBonus(city.Level)
            ),
            _ => (Find(city.NaturalName + "_DES") ?? "", Find("Occupydesc" + city.NaturalName) ?? ""),
        };

    /// <summary>Returns the description of a famous city. Most of them share one text.</summary>
    public static string FamousCity(string name) =>
        (name.Contains('#') ? null : Find(name + "_DES")) ?? API.Text.GetUIString("FamousCity_Des");

    /// <summary>
    /// Returns the bonus of a famous city for all members: that of its place, and one for each level.
    /// </summary>
    public static string FamousCityBonus(int area, int level) => Bonus(FamousCityBuffs(area, level));

    public static string WonderBonus(int level) => Bonus(WonderBuffs(level));

    /// <summary>Returns the text of the bonus that one more level adds.</summary>
    public static string GainOf(string buff) => Bonus([buff]);

    /// <summary>Returns a line for each different bonus, with a count if it occurs several times.</summary>
    static string Bonus(IEnumerable<string> buffs) =>
        string.Join(
            '\n',
            buffs
                .Select(static buff => API.Buff.GetBufferInfo(buff))
                .OfType<BufferInfo>()
                .GroupBy(static buff => buff.BuffDes)
                .Select(static same =>
                    API.Text.GetBuffString(same.Key) + (same.Count() > 1 ? $" × {same.Count()}" : "")
                )
        );

    /// <summary>Returns the ids of the buffs that a holding gives the members.</summary>
    public static IEnumerable<string> BuffsOf(AllianceCityInfo place) =>
        place switch
        {
            { resBlockInfo: { } land } => [land.OccupyBuff],
            { Type: >= (int)CityType.CONF_CITY_TYPE_C_0 and < (int)CityType.CONF_CITY_TYPE_S } =>
            [
                GetAreaBuff(place.ID),
            ],
            { Type: (int)CityType.CONF_CITY_TYPE_S } => FamousCityBuffs(place.ID, place.Level),
            { Type: >= (int)CityType.CONF_CITY_TYPE_WONDER_1 and <= (int)CityType.CONF_CITY_TYPE_WONDER_30 } =>
                WonderBuffs(place.Level),
            _ =>
            [
                Tables
                    .Get<GuidBuildLevelConfSerializer>()
                    ?.GetGuidBuildLevelConfInfo(place.Type, place.Level)
                    ?.BuffID.ToString()
                    ?? "",
            ],
        };

    static IEnumerable<string> WonderBuffs(int level)
    {
        for (; DSerMgr.Ins.GetMiracleUpgradeInfo(level - 1) is { UpgradeLvl: > 0 } step; level--)
            yield return step.AddBuff;
    }

    public static IEnumerable<string> FamousCityBuffs(int area, int level)
    {
        if (GetAreaBuff(area) is { Length: > 0 } ofPlace)
            yield return ofPlace;
        for (; DSerMgr.Ins.GetFamousUpgradeInfo(level - 1) is { UpgradeLvl: > 0 } step; level--)
            yield return step.AddBuff;
    }

    static string GetAreaBuff(int area) =>
        Tables.Get<WorldAreaSerializer>()?.GetWorldAreaInfo(area)?.OccupyBuffID ?? "";

    static string Building(int type) => Text(Tables.Get<DAllianceBuildSer>()?.GetByType(type)?.Desc);

    static string Text(string? key) => string.IsNullOrEmpty(key) ? "" : API.Text.GetUIString(key);

    /// <summary>Returns the description of an alliance building and of its level.</summary>
    public static string FortLevel(int type, int level) =>
        string.Join('\n', GetLevelTexts(type, level).Prepend(Building(type)).Where(static line => line.Length > 0));

    /// <summary>Returns what is special about a level, if it has its own texts.</summary>
    static IEnumerable<string> GetLevelTexts(int type, int level)
    {
        var row = Tables.Get<DGuidBuildLevelConfSer>()?.GetByLevel(type, level);
        var gain = API.Buff.GetEffectTypeInfo(row?.BuffID ?? 0) is { } effect ? API.Text.GetBuffString(effect.Des) : "";
        return new[] { Text(row?.LevelText), Text(row?.LevelDesc), gain }
            .Where(line => line.Length > 0 && line != Building(type))
            .Distinct();
    }

    static string? Find(string key) => API.Text.FindRegionString(key);
}
