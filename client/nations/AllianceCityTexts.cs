namespace Ordovan.GameLogic.UI;

/// <summary>What a holding is, and what it brings.</summary>
public static class AllianceCityTexts
{
    const int AllianceGold = -2;

    public static (string Description, string Bonus) Of(AllianceCityInfo city) => city.Type switch
    {
        (int)CityType.CONF_CITY_TYPE_S => (FamousCity(city.NaturalName), FamousCityBonus(city.ID, city.Level)),
        AllianceGold => (Building(city.Type), city.BuffDesc),
        >= 101 and <= 147 => (Building(city.Type), Text(API.Serial.GetSerializer<GuidBuildLevelConfSerializer>()?.GetGuidBuildLevelConfInfo(city.Type, city.Level)?.LevelText)),
        >= 19 and <= 48 => (Known($"City-{city.Type}_DES") ?? API.Text.GetRegionString(city.NaturalName + "_DES"), Known("Occupydesc" + city.NaturalName) ?? ""),
        _ when city.BuffDesc.Length > 0 => (city.NaturalName, city.BuffDesc),
        _ => (Known(city.NaturalName + "_DES") ?? "", Known("Occupydesc" + city.NaturalName) ?? ""),
    };

    /// <summary>The famous cities share a text, but for those that have one of their own.</summary>
    public static string FamousCity(string name) => (name.Contains('#') ? null : Known(name + "_DES")) ?? API.Text.GetUIString("FamousCity_Des");

    /// <summary>What its place brings the members of its alliance, and what each level adds.</summary>
    public static string FamousCityBonus(int area, int level) =>
        string.Join('\n', FamousCityBuffs(area, level).Select(static buff => API.Buff.GetBufferInfo(buff)).OfType<BufferInfo>().Select(static buff => API.Text.GetBuffString(buff.BuffDes)));

    public static IEnumerable<string> FamousCityBuffs(int area, int level)
    {
        if (API.Serial.GetSerializer<WorldAreaSerializer>()?.GetWorldAreaInfo(area)?.OccupyBuffID is { Length: > 0 } ofPlace) yield return ofPlace;
        for (; DSerMgr.Ins.GetFamousUpgradeInfo(level - 1) is { UpgradeLvl: > 0 } step; level--) yield return step.AddBuff;
    }

    static string Building(int type) => Text(API.Serial.GetXmlSerializer<DAllianceBuildSer>()?.GetByType(type)?.Desc);
    static string Text(string? key) => string.IsNullOrEmpty(key) ? "" : API.Text.GetUIString(key);
    static string? Known(string key) => API.Text.FindRegionString(key);
}
