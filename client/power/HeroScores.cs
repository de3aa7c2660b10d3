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
    /// <summary>The number of inborn talents with which a hero counts as one of the highest quality.</summary>
    const int TalentsOfBestHeroes = 2;

    const int DefaultHeroCount = 50;

    public HeroScoreSerializer Table => table;

    /// <summary>The highest hero level in this era.</summary>
    int LevelLimit => era.MaxPlayerLevelLimit;

    /// <summary>Returns the scores, or null while data that they need is missing.</summary>
    internal static HeroScores? Create(IReadOnlyList<int> freeTalents)
    {
        if (Tables.Get<HeroScoreSerializer>() is not { } table)
            return null;
        if (API.DataService.Running<WorldTrendDataService>() is not { } era)
            return null;
        if (API.DataService.Running<GeneralInfoService>()?.GetGenerals() is not { } heroes)
            return null;
        return new(table, era, heroes, freeTalents);
    }

    /// <summary>
    /// Returns the player's points for a part of the power. If it is about heroes, only the best ones count.
    /// </summary>
    public float GetTotalScore(ScoreEnum part) =>
        part switch
        {
            ScoreEnum.SpecialRes => GetScoreOfFields(part),
            ScoreEnum.FreeTalentPoints => freeTalents
                .Select((learned, i) => learned * GetScore(part, freeTalents.Count - i))
                .Sum(),
            _ => heroes.Select(hero => GetScore(part, hero)).OrderDescending().Take(CAL_HERO_COUNT).Sum(),
        };

    float GetScoreOfFields(ScoreEnum part)
    {
        var fields = API.DataService.Running<PlayerGridInfoService>()?.PlayerGridList ?? [];
        return fields.Where(static field => field.HasSpecialResource).Sum(field => GetScore(part, field.mLevel));
    }

    /// <summary>Returns the maximum score of a part of the player's power in this era.</summary>
    public float GetTotalScoreLimit(ScoreEnum part)
    {
        var byEra = table.GetInfo((int)part)?.Redun.Split(',') ?? [];
        var eraIndex = (int)era.CurAgeId;
        return eraIndex < byEra.Length ? Tolerant.Int(byEra[eraIndex]) : 0;
    }

    /// <summary>
    /// The number of heroes that count for the player's power in this era. For each part, those with the highest scores
    /// are used.
    /// </summary>
    public int CAL_HERO_COUNT
    {
        get
        {
            var byEra = API.StringHelper.SplitDict(API.Text.GetGameConfigString("HeroScoreEra"), ';', ':');
            if (byEra.TryGetValue((int)era.CurAgeId, out var count))
                return count;
            // The setting lists the eras from 0 on. Eras that it doesn't list use its last number.
            return byEra.GetValueOrDefault(byEra.Count - 1, DefaultHeroCount);
        }
    }

    /// <summary>
    /// Returns how much a part of the power counts for a colour or, depending on the part, for a level.
    /// </summary>
    float GetScore(ScoreEnum part, int grade) => table.GetScore((int)part, grade);

    float GetScore(ScoreEnum part, General hero)
    {
        var inbornTalents = DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(hero.strID)?.LegalPoint?.Count ?? 0;
        var weight = GetScore(part, inbornTalents >= TalentsOfBestHeroes ? HeroQuality.Best : hero.nColor);
        return part switch
        {
            ScoreEnum.Level => weight * hero.nLevel,
            // Quality counts for each level that the hero could have in this era, not only for those that they have.
            ScoreEnum.Color => weight * LevelLimit,
            ScoreEnum.SoldierLv => GetScoreOfSoldiers(part, hero.nSoldierLvType),
            ScoreEnum.TalentPoints => weight * (hero.AllTalentPoint - hero.TalentPoint),
            ScoreEnum.SkillLv => weight * hero.skillLevel,
            ScoreEnum.AdditionalProps => weight * GetAttributeGain(hero),
            _ => 0,
        };
    }

    float GetScoreOfSoldiers(ScoreEnum part, int soldierType) =>
        Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(soldierType) is { } soldier
            ? GetScore(part, soldier.Color) * soldier.Level
            : 0;

    /// <summary>Returns the sum of a hero's attributes, without what their card and levels give them.</summary>
    static float GetAttributeGain(General hero)
    {
        HeroManager.Instance.GetAddProp(hero, out var attack, out var defence, out var develop, out var policy);
        return attack + defence + develop + policy;
    }
}
