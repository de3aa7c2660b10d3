namespace Ordovan.GameLogic.Service;

/// <summary>What the player sees of a fight in the city as soon as it is over: the fight itself, or only how it ended.</summary>
public sealed partial class ChallengeDataService
{
    const int INNER_FIGHT_INSIGHT = 1;
    const int Plays = 1, SkipsIt = 2;
    const int FirstSkipLevel = 31;
    /// <summary>So long nothing else celebrates the end of a fight that the player has yet to see.</summary>
    const float PatientSeconds = 3;

    string awaited = "";
    float asked;

    /// <summary>The player is about to watch a fight.</summary>
    public bool FightComes => awaited.Length > 0 && Time.RealNow - asked < PatientSeconds;

    /// <summary>
    /// He can be shown a fight: he is at home and would lose nothing that he writes or arranges, or he waits on the battlefield for his
    /// next one, and no other comes first.
    /// </summary>
    bool Free => !FightComes && (FightSceneService.AwaitsNextStage
        || API.Scene.CurSceneType == SceneType.MainCityScene && API.CommonUI.CloudLoading?.Travelling != true && !API.UIService.HasUnsaved);

    /// <summary>From this stage on the player may leave out what he has seen often.</summary>
    public static int SkipLevel => Tolerant.Int(API.Text.GetGameConfigString("GeneralChallengeSkipLevel"), FirstSkipLevel);

    public static bool SkipsFights
    {
        get => Prefs.Get(SkipKey, 0) != 0;
        set => Prefs.Set(SkipKey, value ? 1 : 0);
    }

    static string SkipKey => $"SkipChallengeMovie{API.Role.Account}{API.Role.ServerID}";

    /// <summary>The stage that he faces lies behind the last one that he has won.</summary>
    public static bool NotSkipGeneralChallengeReview() => API.Role.GernalChallengLevel + 1 < SkipLevel || !SkipsFights;

    /// <summary>Whether a fight can be watched, and what winning it brought.</summary>
    /// <param name="info">The guard; of a challenge its kind and stage, too.</param>
    public bool CanPlay(BattleType battleType, string info, out string award, out int kind)
    {
        (award, kind) = ("", -1);
        var parts = info.Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (battleType == BattleType.BT_UNLOCK) return parts.Length > 0;
        if (battleType != BattleType.BT_YANWU) return false;
        if (parts.Length != 3)
        {
            LogHelper.LogError("additional_info is error  ", info);
            return true;
        }
        kind = Tolerant.Int(parts[1]);
        award = GetAwardID(kind, Tolerant.Int(parts[2]));
        return !API.Text.GetGameConfigString("UnplayChallengeType").Split(',').Contains(parts[1]);
    }

    void OnInnerCityFightHanlder(VarStore args)
    {
        var (uid, type, watches) = (args.GetString(3), (BattleType)args.GetInt(4), args.GetInt(5) != INNER_FIGHT_INSIGHT || NotSkipGeneralChallengeReview());
        var plays = CanPlay(type, args.GetWideStr(6), out var award, out var kind);
        if (type == BattleType.BT_YANWU && kind is CHALLENGE_FORMATION or CHALLENGE_GENERAL or CHALLENGE_ELITE)
            Helper.Net.Send(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_INFORM_PLAY_VIDEO, uid, plays ? Plays : SkipsIt);
        else if (type != BattleType.BT_UNLOCK || !plays) return;
        var free = Free;
        if (free && (watches || FightSceneService.AwaitsNextStage))
        {
            (awaited, asked) = (uid, Time.RealNow);
            API.DataService.Running<BattleReportDataService>()?.SendRequstReportDetail(uid);
            return;
        }
        if (type == BattleType.BT_UNLOCK) TellSeen(uid);
        ShowHowItEnded(uid, award, free);
    }

    /// <summary>Some rewards wait until the player has seen how he won them, or doesn't want to.</summary>
    public static bool TellSeen(string fight) =>
        Helper.Net.Send(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_REWARD_GET_REWARD, fight);

    /// <summary>
    /// The report came before the news of the fight. Who is elsewhere, or does something else, reads there how it ended; what it brought shows
    /// once he has closed his windows. The server itself tells what regions bring.
    /// </summary>
    static void ShowHowItEnded(string uid, string award, bool free)
    {
        if (API.DataService.Running<BattleReportDataService>()?.reportPersonallyRecord.Data.Find(row =>
            row.uID == uid)?.ReportUnitData is not { } report) return;
        var won = report.mBrrColResult == FightResultType.Win;
        if (!free)
        {
            if (won && award.Length > 0) CelebrationService.Show(() => API.CommonUI.ShowAwardPanel([award]));
            return;
        }
        if (won)
        {
            // Where he goes on, below what he has won.
            if (report.challengeType == ChallengeType.CHALLENGE_GENERAL) API.UIService.Open<NewGeneralChallengePanelService>(VarStores.Of(CHALLENGE_GENERAL));
            if (award.Length > 0) API.CommonUI.ShowAwardPanel([award]);
            return;
        }
        API.DataService.Running<BattleReportDataService>()?.SendRequstReportDetail(uid);
        API.UIService.Open<BattleOverViewPanelService>(VarStores.Of(new FightTurnSceneData(FightTurnSceneData.OpenType.OverView,
            FightTurnSceneData.ReportFrom.InnerCity), report));
    }

    /// <summary>Whoever reads reports has asked for another reason.</summary>
    void OnBattleDetailChange(ObjectEvent e)
    {
        if (e.data?.GetObject(0) is not BattleReportDetail { BattleUnitdata: { } report } detail || detail.mstrBrrColUid != awaited) return;
        awaited = "";
        CanPlay(report.mBattleType, report.mAdditional_info, out var award, out _);
        // He may have set out, or opened his reports, since it was asked for.
        if (!Free || API.UIService.StateRunning<BattleOverViewPanelService>() || API.UIService.StateRunning<BattleReportPanelService>())
        {
            if (report.mBattleType == BattleType.BT_UNLOCK) TellSeen(report.mstrBrrColUid);
            ShowHowItEnded(report.mstrBrrColUid, award, free: false);
            return;
        }
        FightSceneService.Show(detail, report, FightTurnSceneData.ReportFrom.GeneralChallenge,
            report.mBattleType == BattleType.BT_YANWU && report.mBrrColResult == FightResultType.Win ? new YanWuCustomData(award, "") : null);
    }

    static string CityOf(string army) => API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(army)?.strCityUID ?? "";

    /// <summary>Whoever has just won a stage of the hero challenge may go on at once, as far as his castle opens the ladder.</summary>
    public bool MayGoOn(BattleReportUnit report) =>
        report is { challengeType: ChallengeType.CHALLENGE_GENERAL, mBrrColResult: FightResultType.Win, ArmyID.Length: > 0 }
        && GetChallengeData(CHALLENGE_GENERAL) is { } state && state.mCurIndex == report.challengeLevel + 1 && state.mCurIndex <= API.Role.GeneralFinalRound
            && GetGeneralChallengeInfo(state.mCurIndex) is not null
        && API.DataService.Running<GuideDataService>()?.HasGuide() != true;

    /// <summary>With the army that won. False when there is none to fight with.</summary>
    public bool GoOn(BattleReportUnit report) => TryChallenge(report.ArmyID, CHALLENGE_GENERAL, CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO, CityOf(report.ArmyID));
}
