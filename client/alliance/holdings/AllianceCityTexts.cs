namespace Ordovan.GameLogic.UI;

/// <summary>Texts about places that alliances can hold, and about their bonuses.</summary>
public static class AllianceCityTexts
{
    public static (string Description, string Bonus) GetTexts(AllianceCityInfo city) =>
        city.Kind switch
        {
            _ when !city.isBuilding => ("", city.BuffDesc),
            CityType.CONF_CITY_TYPE_S => (
                GetFamousCityDescription(city.NaturalName),
                GetFamousCityBonus(city.ID, city.Level)
            ),
            CityType.CONF_CITY_TYPE_BRIDGE => (GetText("BridgeDesc"), ""),
            CityType.CONF_CITY_TYPE_PORT => (GetText("PortDesc"), ""),
            CityType.CONF_CITY_TYPE_ALLIANCEGOLD => (GetBuildingDescription(city.Type), city.BuffDesc),
            _ when city.IsFort => (
                GetBuildingDescription(city.Type),
                string.Join('\n', GetLevelTexts(city.Type, city.Level))
            ),
            _ when city.Kind.IsWonder() => (
                FindRegionText($"City-{city.Type}_DES") ?? API.Text.GetRegionString(city.NaturalName + "_DES"),
                GetWonderBonus(city.Level)
            ),
            _ => (
                FindRegionText(city.NaturalName + "_DES") ?? "",
                FindRegionText("Occupydesc" + city.NaturalName) ?? ""
            ),
        };

    /// <summary>Returns the description of a famous city. Cities without one of their own share a text.</summary>
    public static string GetFamousCityDescription(string name) =>
        (name.Contains('#') ? null : FindRegionText(name + "_DES")) ?? API.Text.GetUIString("FamousCity_Des");

    /// <summary>
    /// Returns the bonus of a famous city for all members: that of its place, and one for each upgrade.
    /// </summary>
    public static string GetFamousCityBonus(int area, int level) => JoinBonuses(GetFamousCityBuffs(area, level));

    public static string GetWonderBonus(int level) => JoinBonuses(GetWonderBuffs(level));

    /// <summary>Returns the text of the bonus that one more level adds.</summary>
    public static string GetGain(string buff) => JoinBonuses([buff]);

    /// <summary>Returns a line for each different bonus, with a count if it occurs several times.</summary>
    static string JoinBonuses(IEnumerable<string> buffs) =>
        string.Join(
            '\n',
            buffs
                .Select(static buff => API.Buff.GetBufferInfo(buff))
                .OfType<BufferInfo>()
                .GroupBy(static buff => buff.BuffDes)
                .Select(static group =>
                    API.Text.GetBuffString(group.Key) + (group.Count() > 1 ? $" × {group.Count()}" : "")
                )
        );

    /// <summary>Returns the ids of the buffs that a holding gives the members.</summary>
    public static IEnumerable<string> GetBuffs(AllianceCityInfo holding) =>
        holding switch
        {
            { resBlockInfo: { } land } => [land.OccupyBuff],
            { Kind: >= CityType.CONF_CITY_TYPE_C_0 and < CityType.CONF_CITY_TYPE_S } => [GetAreaBuff(holding.ID)],
            { Kind: CityType.CONF_CITY_TYPE_S } => GetFamousCityBuffs(holding.ID, holding.Level),
            _ when holding.Kind.IsWonder() => GetWonderBuffs(holding.Level),
            // The forts' BuffID is an id of the table EffectType. It only works as the id of a buff because each of
            // these effects has the same id as its buff.
            _ =>
            [
                Tables.Get<DGuidBuildLevelConfSer>()?.GetByLevel(holding.Type, holding.Level)?.BuffID.ToString() ?? "",
            ],
        };

    static IEnumerable<string> GetWonderBuffs(int level)
    {
        while (DSerMgr.Ins.GetMiracleUpgradeInfo(level - 1) is { UpgradeLvl: > 0 } upgrade)
        {
            yield return upgrade.AddBuff;
            level--;
        }
    }

    public static IEnumerable<string> GetFamousCityBuffs(int area, int level) =>
        GetFamousCityUpgrades(level)
            .Select(static upgrade => upgrade.AddBuff)
            .Prepend(GetAreaBuff(area))
            .Where(static buff => buff.Length > 0);

    /// <summary>Returns the upgrades that a famous city of this level has had, the last one first.</summary>
    public static IEnumerable<DFamousUpgradeInfo> GetFamousCityUpgrades(int level)
    {
        while (DSerMgr.Ins.GetFamousUpgradeInfo(level - 1) is { UpgradeLvl: > 0 } upgrade)
        {
            yield return upgrade;
            level--;
        }
    }

    static string GetAreaBuff(int area) =>
        Tables.Get<WorldAreaSerializer>()?.GetWorldAreaInfo(area)?.OccupyBuffID ?? "";

    static string GetBuildingDescription(int type) => GetText(Tables.Get<DAllianceBuildSer>()?.GetByType(type)?.Desc);

    static string GetText(string? key) => string.IsNullOrEmpty(key) ? "" : API.Text.GetUIString(key);

    /// <summary>Returns the description of an alliance building and of its level.</summary>
    public static string GetFortDescription(int type, int level) =>
        string.Join(
            '\n',
            GetLevelTexts(type, level).Prepend(GetBuildingDescription(type)).Where(static line => line.Length > 0)
        );

    /// <summary>Returns what is special about a level, if it has its own texts.</summary>
    static IEnumerable<string> GetLevelTexts(int type, int level)
    {
        var row = Tables.Get<DGuidBuildLevelConfSer>()?.GetByLevel(type, level);
        var effectText = API.Buff.GetEffectTypeInfo(row?.BuffID ?? 0) is { } effect
            ? API.Text.GetBuffString(effect.Des)
            : "";
        return new[] { GetText(row?.LevelText), GetText(row?.LevelDesc), effectText }
            .Where(line => line.Length > 0 && line != GetBuildingDescription(type))
            .Distinct();
    }

    static string? FindRegionText(string key) => API.Text.FindRegionString(key);
}
