namespace Ordovan.GameLogic.Service;

/// <summary>
/// The reward for a number of victories in one day. A count of 0 stands for the daily prize of everybody in the grade
/// who has fought.
/// </summary>
public sealed record ArenaWinReward(int WinCount, string RewardID);

/// <summary>A grade of the arena with its requirements and rewards.</summary>
public sealed record ArenaGrade(
    int AGrade,
    int BaseScore,
    int DailyScore,
    int HeroTroops,
    int Level,
    List<ArenaWinReward> Rewards
)
{
    const string NoReward = "-1";

    /// <summary>The grade's position among all grades, starting with 0.</summary>
    public int Index { get; init; }

    /// <summary>The highest score that still belongs to this grade; 0 for the highest grade.</summary>
    public int NextGradeScore { get; init; }

    /// <summary>Returns the sprite name of a grade's emblem.</summary>
    public static string GetEmblem(int grade) => "UI_BattleArena_Rank_" + (Math.Clamp(grade, 1, MaxGrade) - 1);

    /// <summary>Returns the name of a grade. Its text key is the same as the sprite name of the emblem.</summary>
    public static string GetName(int grade) => API.Text.GetUIString(GetEmblem(grade));

    /// <summary>The highest grade that has an emblem and a name.</summary>
    public const int MaxGrade = 6;

    static arena_grade_confInfo[] Rows => Tables.Get<arena_grade_confSerializer>()?.GetArenaGradeConfInfos() ?? [];

    public static List<ArenaGrade> All => [.. Rows.Select(Create)];

    public static ArenaGrade? Of(int grade)
    {
        var index = Array.FindIndex(Rows, row => row.GradeID == grade);
        return index < 0 ? null : Create(Rows[index], index);
    }

    static ArenaGrade Create(arena_grade_confInfo row, int index) =>
        new(row.GradeID, row.BaseScore, row.DailyScore, row.HeroTroops, row.PlayLevel, ReadRewards(row.Reward))
        {
            Index = index,
            NextGradeScore = index + 1 < Rows.Length ? Rows[index + 1].BaseScore - 1 : 0,
        };

    static List<ArenaWinReward> ReadRewards(string text) =>
        [
            .. text.Split([';', ','], StringSplitOptions.RemoveEmptyEntries)
                .Select(static piece => piece.Split(':'))
                .Where(static parts => parts.Length == 2)
                .Select(static parts => new ArenaWinReward(Tolerant.Int(parts[0]), parts[1])),
        ];

    // ---------- unlocking by era

    static DBattleArenaStageSer? Eras => Tables.Get<DBattleArenaStageSer>();
    static int Era => (int)(API.DataService.Running<WorldTrendDataService>()?.CurAgeId ?? 0);

    /// <summary>Returns the highest grade that the current era has opened.</summary>
    public static int GetMaxGradeStage() => Eras?.GetByEraID(Era)?.MaxRank ?? MaxGrade;

    /// <summary>Returns the name of the era that unlocks the grade, or null when the grade is already open.</summary>
    public static string? GetUnlockEra(int grade) =>
        grade > GetMaxGradeStage() && Eras?.GetByMaxRank(grade) is { } opening
            ? API.DataService.Running<WorldTrendDataService>()?.GetTrendName(opening.EraID)
            : null;

    // ---------- rewards

    /// <summary>The highest number of victories in a day that brings a reward.</summary>
    public int MaxWinCount => Rewards.LastOrDefault(static reward => reward.RewardID != NoReward)?.WinCount ?? 0;

    /// <summary>The prize for a day with at least one fight.</summary>
    public string DailyPrize => GetRewardIDByWinCount(0);

    /// <summary>The rewards for certain numbers of victories in a day.</summary>
    public List<string> VictoryRewards =>
        [
            .. Rewards
                .Where(static reward => reward.WinCount > 0 && reward.RewardID != NoReward)
                .Select(static reward => reward.RewardID),
        ];

    /// <summary>
    /// Returns the reward for exactly this number of victories, or an empty string when there is none.
    /// </summary>
    public string GetRewardIDByWinCount(int wins) =>
        Rewards.Find(reward => reward.WinCount == wins && reward.RewardID != NoReward)?.RewardID ?? "";

    /// <summary>
    /// Returns the next reward for victories: in this grade if one is left today, otherwise in the next grade. Null if
    /// there is none.
    /// </summary>
    /// <param name="grade">Set to the grade to which the reward belongs.</param>
    public ArenaWinReward? GetNextReward(int wins, out int grade)
    {
        grade = AGrade;
        if (FindReward(this, wins) is { } reward)
            return reward;
        grade = AGrade + 1;
        return Of(grade) is { } nextGrade ? FindReward(nextGrade, Math.Max(wins, MaxWinCount)) : null;

        static ArenaWinReward? FindReward(ArenaGrade grade, int wins) =>
            grade.Rewards.Find(reward => reward.WinCount > wins && reward.RewardID != NoReward);
    }

    // ---------- not in use

    public string MaxRewardID() => Rewards.FirstOrDefault()?.RewardID ?? "";

    public List<string> AllRewardID() => VictoryRewards;
}
