namespace Ordovan.GameLogic.Service;

/// <summary>A reward for so many victories of a day; 0 for the prize that everybody of the grade gets.</summary>
public sealed record ArenaWinReward(int WinCount, string RewardID);

/// <summary>A grade of the arena, with what it asks for and brings.</summary>
public sealed record ArenaGrade(int AGrade, int BaseScore, int DailyScore, int HeroTroops, int Level, List<ArenaWinReward> Rewards)
{
    const string NoReward = "-1";

    /// <summary>Of all grades, the first is 0.</summary>
    public int Index { get; init; }
    /// <summary>The last score of this grade; 0 for the highest.</summary>
    public int NextGradeScore { get; init; }

    /// <summary>Of its emblem, and the key of its name.</summary>
    public static string Sign(int grade) => "UI_BattleArena_Rank_" + (Math.Clamp(grade, 1, Highest) - 1);
    public const int Highest = 6;

    static arena_grade_confInfo[] Rows => API.Serial.GetSerializer<arena_grade_confSerializer>()?.GetArenaGradeConfInfos() ?? [];

    public static List<ArenaGrade> All =>
        [.. Rows.Select((row, at) => new ArenaGrade(row.GradeID, row.BaseScore, row.DailyScore, row.HeroTroops, row.PlayLevel, ReadRewards(row.Reward))
    {
        Index = at, NextGradeScore = at + 1 < Rows.Length ? Rows[at + 1].BaseScore - 1 : 0,
    })];

    public static ArenaGrade? Of(int grade) => All.Find(row => row.AGrade == grade);

    static List<ArenaWinReward> ReadRewards(string text) =>
        [.. text.Split([';', ','], StringSplitOptions.RemoveEmptyEntries).Select(static piece => piece.Split(':')).Where(static parts => parts.Length == 2)
            .Select(static parts => new ArenaWinReward(Tolerant.Int(parts[0]), parts[1]))];

    // ---------- eras open the grades, one after the other

    static DBattleArenaStageSer? Eras => API.Serial.GetXmlSerializer<DBattleArenaStageSer>();
    static int Era => (int)(API.DataService.Running<WorldTrendDataService>()?.CurAgeId ?? 0);

    public static int GetMaxGradeStage() => Eras?.GetByEraID(Era)?.MaxRank ?? Highest;
    /// <summary>The name of the era that a grade waits for; null when it is open.</summary>
    public static string? WaitsFor(int grade) =>
        Eras?.GetByMaxRank(grade)?.EraID is { } era && era > Era ? API.DataService.Running<WorldTrendDataService>()?.GetTrendName(era) : null;

    // ---------- rewards

    public int MaxWinCount => Rewards.LastOrDefault(static reward => reward.RewardID != NoReward)?.WinCount ?? 0;
    /// <summary>The prize of the day.</summary>
    public string MaxRewardID() => Rewards.FirstOrDefault()?.RewardID ?? "";
    /// <summary>For victories.</summary>
    public List<string> AllRewardID() =>
        [.. Rewards.Where(static reward => reward.WinCount > 0 && reward.RewardID != NoReward).Select(static reward => reward.RewardID)];

    /// <summary>What exactly so many victories bring; empty for nothing.</summary>
    public string GetRewardIDByWinCount(int wins) => Rewards.Find(reward => reward.WinCount == wins && reward.RewardID != NoReward)?.RewardID ?? "";

    /// <summary>The next one that the player can win today, here or in the next grade.</summary>
    public ArenaWinReward? GetNextReward(int wins, out int grade)
    {
        grade = AGrade;
        if (Next(this, wins) is { } here) return here;
        grade = AGrade + 1;
        return Of(grade) is { } higher ? Next(higher, Math.Max(wins, MaxWinCount)) : null;

        static ArenaWinReward? Next(ArenaGrade grade, int wins) => grade.Rewards.Find(reward => reward.WinCount > wins && reward.RewardID != NoReward);
    }
}

/// <summary>After a victory in the arena: what the victories of the day have brought by now.</summary>
public sealed class ArenaBattleCustomData() : CrossSceneCustomData(BattleType.BT_ARENA, "", "")
{
    /// <summary>Nobody can ask for more.</summary>
    const int Plenty = 30;

    public override void UpdateData()
    {
        if (ArenaGrade.Of(API.Role.ArenaGrade) is not { } grade) return;
        var wins = API.Role.ArenaTodayVictoryCount;
        RewardID = grade.GetRewardIDByWinCount(wins);
        ContentTip = wins >= Plenty ? API.Text.GetUIString("UI_BattleArena_ReportTip2", wins)
            : RewardID.Length > 0 ? API.Text.GetUIString("UI_BattleArena_ReportTip1", wins)
            : wins > grade.MaxWinCount && ArenaGrade.Of(grade.AGrade + 1)?.GetRewardIDByWinCount(wins).Length > 0
                ? API.Text.GetUIString("UI_BattleArena_ReportTip3", wins, API.Text.GetUIString(ArenaGrade.Sign(grade.AGrade + 1)))
            : "";
    }

    public override void DoSth()
    {
        UpdateData();
        if (ContentTip.Length == 0) return;
        if (RewardID.Length == 0)
        {
            API.CommonUI.ShowSystemText(ContentTip);
            return;
        }
        var won = AwardItemCellDataModel.GetAwardItemCellData([RewardID], null, combineItemNum: true);
        var reward = new FullRewardClass([.. won.Select(static item => new PropItemCellClass2.ItemData(item.ItemID, item.ItemCount))], null,
            null) { strItemRewardContent = ContentTip };
        // The victory itself comes first.
        CelebrationService.Show(() => API.UIService.Open<FullRewardPanelService>(VarStores.Of(reward)), asked: true);
    }
}
