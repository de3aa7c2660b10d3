using static Common.ChallengeType;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for challenges, which are fights against NPC armies. An army marches out of the city, the server
/// calculates the fight, and the army returns. The player's records contain the tries and the progress. The fights
/// against the guards of a region in the city take the same way.
/// </summary>
public sealed partial class ChallengeDataService : BaseService
{
    /// <summary>The text key of the reason why no army can fight while another one is out for the challenge.</summary>
    public const string ArmyIsAway = "UI_HeroChallenge_Away";

    public ChallengeRecord challengeRecord { get; } = new();

    /// <summary>The state of today's formation challenge.</summary>
    public NewFormationChallengeRecord newFormationChallengeRecord { get; } = new();

    /// <summary>The player's progress in the current season of the ranked challenge.</summary>
    public RankChallengeRecord rankChallengeRecord { get; } = new();

    static MainCitySceneService? City => MainCitySceneService.Shown;
    static int mCityType => BuildingKinds.CityType(inBranch: City is { bMainCity: false });

    protected override void OnStart(VarStore? varStore)
    {
        requestedReplay = "";
        Receive<ChallengeMarch>(ChallengeAnswers.SC_CHALLENGE_MSG_MARCH, march =>
            OnChallengeMsg(march, static (scene, line, march) => scene.CreatChallengeArmy(line, march))
        );
        Receive<ChallengeMarch>(ChallengeAnswers.SC_CHALLENGE_MSG_RETURN, march =>
            OnChallengeMsg(march, static (scene, line, march) => scene.UpdateChallengeArmy(line, march))
        );
        Receive<ChallengeMarch>(ChallengeAnswers.SC_CHALLENGE_MSG_CHALLENGE_OVER, march =>
            OnChallengeMsg(march, static (scene, line, _) => scene.RemoveChallengeArmy(line))
        );
        Receive<FightToWatch>(S2C_DELAYPULLINFO.S2C_DELAY_BATTLE_PULL_FIGHT_INFO, OnInnerCityFightHanlder);
        Listen<BattleReportDetail>(EventDefine.ReportDetail_Received, OnBattleDetailChange);
        Keep(challengeRecord);
        Keep(newFormationChallengeRecord);
        Keep(rankChallengeRecord);

        // Nothing reads these three records.
        Keep(newFormationChallengeGuardRecord);
        Keep(challengeRewardRecord);
        Keep(rankChaRewardRecord);

        AtEnd(RemoveChallengeNpc);
    }

    // ---------- data

    public ChallengeData? GetChallengeData(ChallengeType challenge) => challengeRecord.GetChallengeData(challenge);

    public NewFormationChallengeData? GetNewFormationChallengeData(ChallengeType challenge) =>
        newFormationChallengeRecord.GetNewFormationChallengeData(challenge);

    public RankChallengeData? GetRankChallengeData(ChallengeType challenge) =>
        rankChallengeRecord.GetRankChallengeData(challenge);

    /// <summary>Returns whether the server has sent the player's progress in this challenge.</summary>
    public bool HasChallenge(ChallengeType challenge) =>
        challenge switch
        {
            CHALLENGE_FORMATION_NEW => newFormationChallengeRecord.HasChallenge(challenge),
            CHALLENGE_FORMATION_RANK => rankChallengeRecord.HasChallenge(challenge),
            _ => challengeRecord.HasChallenge(challenge),
        };

    /// <summary>Returns the text key of the reason why the player can't take part yet, or null.</summary>
    public string? GetMissingCondition(DChallengeConfInfo row) =>
        ChallengeRules.Missing(
            API.Role.MainCityLevel,
            row.OpenCastleLv,
            (int)(API.DataService.Running<WorldTrendDataService>()?.CurAgeId ?? 0),
            row.OpenEra
        ) switch
        {
            ChallengeRules.Lack.Era => row.EraNotice,
            ChallengeRules.Lack.Castle => row.CastleNotice,
            _ => HasChallenge(row.ChallengeType) ? null : row.OpenDateNotice,
        };

    /// <summary>
    /// Returns whether the player should try the challenge now. For the hero challenge this depends on the level of
    /// their heroes and of their castle. For all others the server decides.
    /// </summary>
    public bool ShouldTry(ChallengeType challenge)
    {
        if (challenge != CHALLENGE_GENERAL || API.DataService.Running<GeneralInfoService>() is not { } heroes)
            return (API.Role.ChallengeFlag & ChallengeRules.FlagOf(challenge)) != 0;
        var enemyLevel = GetEnemyLevel();
        return enemyLevel > 0
            && heroes.GetGenerals().Exists(hero => hero.nLevel >= enemyLevel)
            && CastleAllows(GetChallengeData(CHALLENGE_GENERAL)!.mCurIndex);
    }

    /// <summary>Returns whether the player's castle is high enough for a stage of the hero challenge.</summary>
    public static bool CastleAllows(int stage) => stage <= API.Role.GeneralFinalRound;

    public DChallengeConfInfo? GetChallengeConfInfo(ChallengeType challenge) =>
        Tables.Get<DChallengeConfSer>()?.GetChallengeConfInfo(challenge, mCityType);

    public GeneralChallengeInfo? GetGeneralChallengeInfo(int stage) =>
        Tables.Get<GeneralChallengeSerializer>()?.GetGeneralChallengeInfo(stage);

    public FormationChallengeInfo? GetFormationChallengeInfo(int stage) =>
        Tables.Get<FormationChallengeSerializer>()?.GetFormationChallengeInfo(stage);

    public EliteChallengeInfo? GetEliteChallengeInfo(int stage) =>
        Tables.Get<EliteChallengeSerializer>()?.GetEliteChallengeInfo(stage);

    /// <summary>
    /// Returns the stage that the player has reached in a challenge. After the last victory it is still the last stage.
    /// </summary>
    public ChallengeStage? GetStage(ChallengeData state)
    {
        var hasEnemies = GetRow(state.ChallengeType, state.mCurIndex) is not null;
        var stage = hasEnemies ? state.mCurIndex : state.mCurIndex - 1;
        return GetRow(state.ChallengeType, stage) is { } row && NpcArmies.Find(row.NpcID) is { } army
            ? new(stage, hasEnemies, row.ShowMessage, row.Reward, row.Terrian, army)
            : null;
    }

    IStageInfo? GetRow(ChallengeType challenge, int stage) =>
        challenge switch
        {
            CHALLENGE_FORMATION => GetFormationChallengeInfo(stage),
            CHALLENGE_GENERAL => GetGeneralChallengeInfo(stage),
            CHALLENGE_ELITE => GetEliteChallengeInfo(stage),
            _ => null,
        };

    /// <summary>Returns the ID of the reward for a stage, or an empty text if there is none.</summary>
    public string GetAwardID(ChallengeType challenge, int stage) => GetRow(challenge, stage)?.Reward ?? "";

    /// <summary>
    /// Returns the level of the enemy army at the player's stage of the hero challenge, or 0 when there is none.
    /// </summary>
    int GetEnemyLevel() =>
        GetChallengeData(CHALLENGE_GENERAL) is { } state && GetGeneralChallengeInfo(state.mCurIndex) is { } stage
            ? API.Serial.GetCombineSerializer<npc_army_confSerializer>(stage.NpcID)?.GetNpcArmy(stage.NpcID)?.Level ?? 0
            : 0;
}
