namespace Ordovan.GameLogic.Service;

/// <summary>The contests of an era.</summary>
public sealed class AllianceActivityData
{
    public string TimeName = "";
    public List<AllianceActivityMain> Data = [];
    /// <summary>Seconds until the era ends.</summary>
    public long MaxLeftTime;
}

/// <summary>A contest: what it is about, what the best receive, and how the player's alliance stands.</summary>
public sealed class AllianceActivityMain
{
    /// <summary>How its page looks.</summary>
    public int Type;
    public string MainID = "";
    public List<AllianceActivityTask> Data = [];
    /// <summary>The key of its goal.</summary>
    public string MainDesc = "";
    public string ContentDesc = "";
    /// <summary>0 where only the record knows.</summary>
    public long BeginTime, EndTime;
    public List<UIType> UITypes = [];

    public int ID => Tolerant.Int(MainID);
}

/// <summary>A prize of a contest, and what it takes.</summary>
public sealed class AllianceActivityTask
{
    public string TaskID = "", TaskDesc = "";
    public int MinWinScore, MaxWinScore, MinLoseScore, MaxLoseScore, MinExploit, MaxExplot;
    public List<AwardItemData> AwardContent = [];
    /// <summary>Who holds the place that this is about, and since how many seconds.</summary>
    public string occupyGuild = "";
    public int occupySecond;
}

/// <summary>Finds the contests of the current era: those that the server opened, and those that the era itself brings.</summary>
public static class AllianceActivityModel
{
    const int SwitchOfNone = 22;

    static WorldTrendDataService? Eras => API.DataService.Running<WorldTrendDataService>();

    public static AllianceActivityData? GetAllianceActivityData()
    {
        if (Eras is not { } eras) return null;
        var era = eras.GetSerializer?.GetWorldTrendInfo((int)eras.CurAgeId);
        var opened = API.DataService.Running<AllianceActivityDataService>()?.AllianceActivityData ?? [];
        var ids = opened.Select(static row => row.nID.ToString()).Concat(Parts(era?.AllianceActivity)).Distinct();
        return new()
        {
            TimeName = eras.GetTrendName(),
            MaxLeftTime = era is null ? 0 : Math.Max(0, eras.CurAgeBeginTime + eras.CurAgeDay - GameTime.GetServerTimestamp),
            Data = [.. ids.Where(static id => API.GameFunc.GetGameFuncSate((SWITCH_FUNCTION)(Tolerant.Int(id) + SwitchOfNone)))
                .Select(static id => API.Serial.GetXmlSerializer<DAllianceActivityMainSer>()?.GetByID(id)).OfType<DAllianceActivityMainInfo>().Select(Read)],
        };
    }

    /// <summary>Without those whose part of the game is closed.</summary>
    public static List<AllianceActivityMain> GetAllianceActivityMainList() => GetAllianceActivityData()?.Data.FindAll(static entry => entry.ID switch
    {
        13 or 14 => API.Role.NewWorldChat,
        17 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWLAND),
        15 or 16 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_EXPANSION),
        24 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_PROTECT),
        25 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT),
        28 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT) || IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ORDOVAN),
        _ => true,
    }) ?? [];

    static bool IsOpen(SWITCH_UPDATA_MODULE module) => API.GameFunc.GetUpdateModuleGameFuncSate(module);

    static AllianceActivityMain Read(DAllianceActivityMainInfo row) => new()
    {
        Type = row.Type, MainID = row.ID, MainDesc = row.TitleDesc,
        ContentDesc = string.Concat(Parts(row.ContentDesc).Select(static key => API.Text.GetUIString(key))),
        UITypes = [.. Parts(row.UIType).Select(static kind => new UIType { Type = Tolerant.Int(kind) })],
        Data = [.. Parts(row.Group).Select(static id => API.Serial.GetXmlSerializer<AllianceActivityTaskSerializer>()?.GetAllianceActivityTaskInfo(id))
            .OfType<AllianceActivityTaskInfo>().Select(Read)],
    };

    static AllianceActivityTask Read(AllianceActivityTaskInfo row)
    {
        var gifts = AwardItemCellDataModel.GetAwardItemCellData([row.RewardID], null, combineItemNum: false);
        return new()
        {
            TaskID = row.ID, TaskDesc = row.DescID, MinExploit = row.MinExploit, MaxExplot = row.MaxExploit,
            MinWinScore = row.MinWinScore, MaxWinScore = row.MaxWinScore, MinLoseScore = row.MinLoseScore, MaxLoseScore = row.MaxLoseScore,
            AwardContent = row.DropGroupID.Count == 0 ? gifts
                : [.. gifts, .. AwardItemCellDataModel.GetDropItemCellData(row.DropGroupID, null, combineItemNum: false)],
        };
    }

    static string[] Parts(string? list) => (list ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries);

    // ---------- words

    /// <summary>As the menu calls it.</summary>
    public static string NameOf(string id) => "AllianceActivityScrollItem" + id;

    /// <summary>What a task of this era asks for, with the levels that heroes can reach; null where nobody trains them.</summary>
    public static string? LineOf(AllianceActivityTask task)
    {
        const int soon = 20, early = 30, further = 5;
        if (task.TaskDesc is not ("AllianceActivityTask_1077" or "AllianceActivityTask_1078")) return API.Text.GetUIString(task.TaskDesc, " ");
        if (Eras is not { } eras || API.Serial.GetXmlSerializer<DHeroSTrainSer>()?.GetHeroTrain((int)eras.CurAgeId) is not { } drill) return null;
        return task.TaskDesc == "AllianceActivityTask_1077" ? API.Text.GetUIString(task.TaskDesc, eras.MaxPlayerLevelLimit - soon, drill.Level + further)
            : API.Text.GetUIString(task.TaskDesc, eras.MaxPlayerLevelLimit - early, drill.Level + further, drill.SoldierLevel, drill.ResProp);
    }
}
