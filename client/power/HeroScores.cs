using static Ordovan.GameLogic.Service.ForceIncreaseDataService;

namespace Ordovan.GameLogic.Service;

/// <summary>The parts of the player's power, calculated from the current heroes, land and talents.</summary>
public sealed class HeroScores(
    HeroScoreSerializer table,
    WorldTrendDataService era,
    List<General> heroes,
    IReadOnlyList<int> freeTalents
)
{
    const int BestGrade = 6;
    const int LegendaryPoints = 2;
    const int HeroesWithoutSetting = 50;
    const int LastCommonKind = 8;
    const float MultiplierBase = 10_000;

    public HeroScoreSerializer Table => table;

    /// <summary>The highest hero level in this era.</summary>
    int LevelLimit => era.MaxPlayerLevelLimit;

    internal static HeroScores? Now(ForceIncreaseDataService power)
    {
        if (Tables.Get<HeroScoreSerializer>() is not { } table)
            return null;
        if (API.DataService.Get<WorldTrendDataService>() is not { } era)
            return null;
        if (API.DataService.Get<GeneralInfoService>()?.GetGenerals() is not { } heroes)
            return null;
        return new(table, era, heroes, power.FreeTalents);
    }

    public float GetTotalScore(ScoreEnum part) =>
        part switch
        {
            ScoreEnum.SpecialRes => API.DataService.StateRunning<PlayerGridInfoService>()
                ? API
                    .DataService.Get<PlayerGridInfoService>()!
                    .PlayerGridList.Where(IsSpecial)
                    .Sum(tile => GetScore(part, tile.mLevel))
                : 0,
            ScoreEnum.FreeTalentPoints => freeTalents
                .Select((learned, i) => learned * GetScore(part, BestGrade - i))
                .Sum(),
            _ => heroes.Select(hero => GetScore(part, hero)).OrderDescending().Take(CAL_HERO_COUNT).Sum(),
        };

    /// <summary>Returns the maximum of a part in this era.</summary>
    public float GetTotalScoreLimit(ScoreEnum part)
    {
        var byEra = table.GetInfo((int)part)?.Redun.Split(',') ?? [];
        var now = (int)era.CurAgeId;
        return now < byEra.Length ? Tolerant.Int(byEra[now]) : 0;
    }

    /// <summary>The number of heroes that count in this era. The best ones are used.</summary>
    public int CAL_HERO_COUNT
    {
        get
        {
            var byEra = API.StringHelper.SplitDict(API.Text.GetGameConfigString("HeroScoreEra"), ';', ':');
            if (byEra.TryGetValue((int)era.CurAgeId, out var count))
                return count;
            // Eras without a number in the setting use that of the last listed era.
            return byEra.GetValueOrDefault(byEra.Count - 1, HeroesWithoutSetting);
        }
    }

    float GetScore(ScoreEnum part, int grade) => table.GetScore((int)part, grade);

    float GetScore(ScoreEnum part, General hero)
    {
        var legendary = DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(hero.strID)?.LegalPoint?.Count >= LegendaryPoints;
        var weight = GetScore(part, legendary ? BestGrade : hero.nColor);
        return part switch
        {
            ScoreEnum.Level => weight * hero.nLevel,
            ScoreEnum.Color => weight * LevelLimit,
            ScoreEnum.SoldierLv => Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(hero.nSoldierLvType)
                is { } soldier
                ? GetScore(part, soldier.Color) * soldier.Level
                : 0,
            ScoreEnum.TalentPoints => weight * (hero.AllTalentPoint - hero.TalentPoint),
            ScoreEnum.SkillLv => weight * hero.skillLevel,
            ScoreEnum.AdditionalProps => weight * GetAttributeGain(hero),
            _ => 0,
        };
    }

    /// <summary>Returns how far a hero's attributes are above the growth from levels alone.</summary>
    static float GetAttributeGain(General hero)
    {
        if (Tables.Get<HeroPropPackSerializer>()?.GetProppackInfoById(hero.nGrowthAddID) is not { } growth)
            return 0;
        var levels = Math.Max(hero.nLevel - 1, 0);
        return Over(hero.AtkAdd + hero.AtkInit * hero.AtkMul / MultiplierBase, growth.AtkAdd)
            + Over(hero.DefAdd + hero.DefInit * hero.DefMul / MultiplierBase, growth.DefAdd)
            + Over(hero.DevelopAdd, growth.DevelopAdd)
            + Over(hero.PolicyAdd, growth.PolicyAdd);

        float Over(float value, float aLevel) => MathF.Ceiling(MathF.Floor(value) - aLevel * levels);
    }

    /// <summary>Returns whether the tile yields special resources, not one of the common ones.</summary>
    static bool IsSpecial(PlayerGridInfo tile) =>
        tile.mResType > LastCommonKind && tile.mResType != (int)ResType.RESOURCE_TYPE_FISH;
}
