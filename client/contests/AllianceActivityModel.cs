namespace Ordovan.GameLogic.Service;

/// <summary>
/// The contests of the current era: those that the server has opened and those that belong to the era.
/// </summary>
public static class AllianceActivityModel
{
    static WorldTrendDataService? Eras => API.DataService.Running<WorldTrendDataService>();

    /// <summary>
    /// Returns the contests that are open now or belong to the current era, or null if the era isn't known.
    /// </summary>
    public static AllianceActivityData? GetAllianceActivityData()
    {
        if (Eras is not { } eras)
            return null;
        var era = eras.GetSerializer?.GetWorldTrendInfo((int)eras.CurAgeId);
        // The server's list contains the era's own contests, too, but may arrive a little later than the new era.
        var opened = API.DataService.Running<AllianceActivityDataService>()?.AllianceActivityData ?? [];
        var ids = opened.Select(static row => row.nID.ToString()).Concat(SplitList(era?.AllianceActivity)).Distinct();
        return new()
        {
            TimeName = eras.GetTrendName(),
            MaxLeftTime = era is null ? 0 : Math.Max(0, eras.CurAgeEnd - GameTime.GetServerTimestamp),
            Data =
            [
                .. ids.Where(static id => IsSwitchedOn(Tolerant.Int(id)) && IsAvailable(Tolerant.Int(id)))
                    .Select(static id => Tables.Get<DAllianceActivityMainSer>()?.GetByID(id))
                    .OfType<DAllianceActivityMainInfo>()
                    .Select(ReadRow),
            ],
        };
    }

    /// <summary>
    /// Returns whether the server hasn't hidden a contest. Only the first twelve have a switch of their own. A later
    /// one is hidden together with the function that has its number, such as contest 18 with renaming.
    /// </summary>
    public static bool IsSwitchedOn(int contest) =>
        API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_ALLIANCEACTIVITY1 + contest - 1);

    public static List<AllianceActivityMain> GetAllianceActivityMainList() => GetAllianceActivityData()?.Data ?? [];

    /// <summary>
    /// Returns whether the feature that a contest belongs to is switched on. The stories with numbers instead of names
    /// are about features of other worlds, so this world's table doesn't contain them.
    /// </summary>
    static bool IsAvailable(int contest)
    {
        return contest switch
        {
            // The contest for the hegemony also opens the chat between worlds, so both have the same flag.
            ContestIds.LastCrown or ContestIds.MastersAdvice => API.Role.NewWorldChat,
            15 or 16 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_EXPANSION),
            17 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWLAND),
            24 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_PROTECT),
            25 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT),
            28 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT)
                || IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ORDOVAN),
            _ => true,
        };

        static bool IsOpen(SWITCH_UPDATA_MODULE module) => API.GameFunc.GetUpdateModuleGameFuncSate(module);
    }

    static AllianceActivityMain ReadRow(DAllianceActivityMainInfo row)
    {
        var opened = API.DataService.Running<AllianceActivityDataService>()?.GetAllianceActivity(Tolerant.Int(row.ID));
        return new()
        {
            EndTime = opened?.EndTime ?? 0,
            IsNew = opened?.IsNew == true,
            Type = row.Type,
            MainID = row.ID,
            MainDesc = row.TitleDesc,
            ContentDesc = string.Concat(SplitList(row.ContentDesc).Select(static key => API.Text.GetUIString(key))),
            UITypes = [.. SplitList(row.UIType).Select(static kind => new UIType { Type = Tolerant.Int(kind) })],
            Data =
            [
                .. SplitList(row.Group)
                    .Select(static id => Tables.Get<AllianceActivityTaskSerializer>()?.GetAllianceActivityTaskInfo(id))
                    .OfType<AllianceActivityTaskInfo>()
                    .Select(ReadRow),
            ],
        };
    }

    static AllianceActivityTask ReadRow(AllianceActivityTaskInfo row) =>
        new()
        {
            TaskID = row.ID,
            TaskDesc = row.DescID,
            War = row.War,
            AwardContent = [.. RewardItems.Of(row.RewardID), .. RewardItems.OfDrops(row.DropGroupID)],
        };

    static string[] SplitList(string? list) => (list ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries);

    // ---------- texts

    /// <summary>
    /// Returns the text of a prize or of a piece of advice. Advice about heroes contains levels for the current era. In
    /// eras in which heroes can't be trained, there is no such advice, and this returns null.
    /// </summary>
    public static string? GetTaskText(AllianceActivityTask prize)
    {
        const string adviceForLeaders = "AllianceActivityTask_1077"; // "Your heroes should be at level {0}, and…"
        const string adviceForFollowers = "AllianceActivityTask_1078"; // "Level {0} heroes are enough to follow…"

        // How far the levels of leaders and followers may be below the era's highest level.
        const int leadersBelowMax = 20;
        const int followersBelowMax = 30;

        const int aboveTrainingLevel = 5;
        if (prize.TaskDesc is not (adviceForLeaders or adviceForFollowers))
            return API.Text.GetUIString(prize.TaskDesc, " ");
        if (Eras is not { } eras || Tables.Get<DHeroSTrainSer>()?.GetHeroTrain((int)eras.CurAgeId) is not { } training)
            return null;
        var recommendedLevel = training.Level + aboveTrainingLevel;
        return prize.TaskDesc == adviceForLeaders
            ? API.Text.GetUIString(prize.TaskDesc, eras.MaxPlayerLevelLimit - leadersBelowMax, recommendedLevel)
            : API.Text.GetUIString(
                prize.TaskDesc,
                eras.MaxPlayerLevelLimit - followersBelowMax,
                recommendedLevel,
                training.SoldierLevel,
                training.ResProp
            );
    }
}
