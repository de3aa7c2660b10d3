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
    public ChallengeRewardRecord challengeRewardRecord { get; } = new();

    /// <summary>The state of today's formation challenge.</summary>
    public NewFormationChallengeRecord newFormationChallengeRecord { get; } = new();

    public NewFormationChallengeGuardRecord newFormationChallengeGuardRecord { get; } = new();

    /// <summary>The player's progress in the current season of the ranked challenge.</summary>
    public RankChallengeRecord rankChallengeRecord { get; } = new();

    public RankChalRewardRecord rankChaRewardRecord { get; } = new();

    static MainCitySceneService? City => MainCitySceneService.Shown;
    static int mCityType => City is { bMainCity: false } ? 1 : 0;

    protected override void OnStart(VarStore? varStore)
    {
        requestedReplay = "";
        Receive<ChallengeMarch>(ChallengeAnswers.SC_CHALLENGE_MSG_MARCH, march =>
            UpdateArmyInCity(march, static (scene, line, march) => scene.CreatChallengeArmy(line, march))
        );
        Receive<ChallengeMarch>(ChallengeAnswers.SC_CHALLENGE_MSG_RETURN, march =>
            UpdateArmyInCity(march, static (scene, line, march) => scene.UpdateChallengeArmy(line, march))
        );
        Receive<ChallengeMarch>(ChallengeAnswers.SC_CHALLENGE_MSG_CHALLENGE_OVER, march =>
            UpdateArmyInCity(march, static (scene, line, _) => scene.RemoveChallengeArmy(line))
        );
        Receive<FightToWatch>(S2C_DELAYPULLINFO.S2C_DELAY_BATTLE_PULL_FIGHT_INFO, OnInnerCityFightHanlder);
        Listen<BattleReportDetail>(EventDefine.ReportDetail_Received, OnBattleDetailChange);
        Keep(challengeRewardRecord);
        Keep(challengeRecord);
        Keep(newFormationChallengeRecord);
        Keep(rankChallengeRecord);
        Keep(rankChaRewardRecord);
        Keep(newFormationChallengeGuardRecord);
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
    public bool HasChallengeFlag(ChallengeType challenge)
    {
        if (challenge != CHALLENGE_GENERAL || API.DataService.Running<GeneralInfoService>() is not { } heroes)
            return (API.Role.ChallengeFlag & ChallengeRules.FlagOf(challenge)) != 0;
        var enemyLevel = GetCurGeneralChallengeHeroLv();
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
        return GetRow(state.ChallengeType, stage) is { } row && NpcArmies.Find(row.Npc) is { } army
            ? new(stage, hasEnemies, row.Message, row.Reward, row.Ground, army)
            : null;
    }

    (int Npc, string Message, string Reward, int Ground)? GetRow(ChallengeType challenge, int stage) =>
        challenge switch
        {
            CHALLENGE_FORMATION when GetFormationChallengeInfo(stage) is { } row => (
                row.NpcID,
                row.ShowMessage,
                row.Reward,
                row.Terrian
            ),
            CHALLENGE_GENERAL when GetGeneralChallengeInfo(stage) is { } row => (
                row.NpcID,
                row.ShowMessage,
                row.Reward,
                row.Terrian
            ),
            CHALLENGE_ELITE when GetEliteChallengeInfo(stage) is { } row => (
                row.NpcID,
                row.ShowMessage,
                row.Reward,
                row.Terrian
            ),
            _ => null,
        };

    /// <summary>Returns the ID of the reward for a stage, or an empty text if there is none.</summary>
    public string GetAwardID(ChallengeType challenge, int stage) => GetRow(challenge, stage)?.Reward ?? "";

    /// <summary>
    /// Returns the level of the enemy army at the player's stage of the hero challenge, or 0 when there is none.
    /// </summary>
    public int GetCurGeneralChallengeHeroLv() =>
        GetChallengeData(CHALLENGE_GENERAL) is { } state && GetGeneralChallengeInfo(state.mCurIndex) is { } stage
            ? API.Serial.GetCombineSerializer<npc_army_confSerializer>(stage.NpcID)?.GetNpcArmy(stage.NpcID)?.Level ?? 0
            : 0;

    // ---------- actions

    /// <summary>Opens the window of a challenge, or tells the player why they can't take part yet.</summary>
    public void TryOpenChallenge(DChallengeConfInfo? row)
    {
        if (row is null)
            return;
        if (GetMissingCondition(row) is { } missingCondition)
            API.CommonUI.ShowSystemText(API.Text.GetUIString(missingCondition));
        else
            OpenChallenge(row.ChallengeType);
    }

    /// <summary>
    /// Returns whether the player can still open the challenge today. Only the older formation challenge and the elite
    /// challenge close without tries.
    /// </summary>
    public bool HasTries(ChallengeType challenge) =>
        challenge is not (CHALLENGE_FORMATION or CHALLENGE_ELITE) || GetTries(challenge) is { Remaining: > 0 };

    /// <summary>
    /// Returns the number of tries left today and the daily maximum, or null if no limit is known.
    /// </summary>
    public (int Remaining, int Max)? GetTries(ChallengeType challenge) =>
        challenge switch
        {
            CHALLENGE_FORMATION_NEW when GetNewFormationChallengeData(challenge) is { } today => (
                today.TriesLeft,
                today.TotalChallengeCount
            ),
            CHALLENGE_FORMATION_RANK when GetRankChallengeData(challenge) is { } season => (
                season.TriesLeft,
                season.TotalChallengeCount
            ),
            CHALLENGE_FORMATION
            or CHALLENGE_ELITE
                when GetChallengeData(challenge) is { } state && GetChallengeConfInfo(challenge) is { } terms => (
                Math.Max(0, terms.DailyCount - state.ChallengeCount),
                terms.DailyCount
            ),
            _ => null,
        };

    /// <summary>Opens the window of a challenge, or tells the player that they have no tries left today.</summary>
    public void OpenChallenge(ChallengeType challenge)
    {
        switch (challenge)
        {
            case CHALLENGE_FORMATION_NEW when HasChallenge(challenge):
                API.UIService.Open<NewFormationChallengePanelService>();
                break;
            case CHALLENGE_FORMATION_RANK when HasChallenge(challenge):
                API.UIService.Open<RankChallengePanelService>();
                break;
            case CHALLENGE_FORMATION or CHALLENGE_GENERAL or CHALLENGE_ELITE:
                if (GetChallengeData(challenge) is null)
                    LogHelper.LogError("GetChallengeRecord  Faild !   ChallengeType: ", challenge);
                else if (GetChallengeConfInfo(challenge) is null)
                    LogHelper.LogError(" Get ChallengeConf Faild !");
                else if (!HasTries(challenge))
                    API.CommonUI.ShowSystemText(API.Text.GetSysString("UIChallenge002")); // "You have no tries left…"
                else if (challenge == CHALLENGE_GENERAL)
                {
                    if (!CastleAllows(GetChallengeData(challenge)!.mCurIndex))
                        API.CommonUI.ShowSystemText(API.Text.GetSysString("UIChallenge001")); // "Upgrade your castle…"
                    API.UIService.Open<NewGeneralChallengePanelService>();
                }
                else
                    API.UIService.Open<ChallengePanelService>(VarStores.Of(challenge));
                break;
        }
    }

    /// <summary>Returns an army from the configuration. It has more soldiers at higher difficulties.</summary>
    public static NpcArmy? CreateArmy(int npcArmy, int difficulty)
    {
        if (NpcArmies.Find(npcArmy) is not { } army)
            return null;
        if (Tables.Get<DFormationChallengeConfSer>() is not { } levels)
            return army;
        foreach (var hero in army.Heroes)
        {
            hero.nMaxSoldiers = levels.Enlarged(hero.nMaxSoldiers, difficulty);
            hero.nCurSoldiers = hero.nMaxSoldiers;
        }
        return army with { Soldiers = army.Heroes.Sum(static hero => hero.nMaxSoldiers) };
    }

    /// <summary>The army of the next undefeated camp in the formation challenge, or null for none.</summary>
    NpcArmy? NextArmy =>
        GetNewFormationChallengeData(CHALLENGE_FORMATION_NEW) is { } today
        && newFormationChallengeGuardRecord.Data.Find(static guard => guard.NPCIsDefeated == 0) is { } next
            ? CreateArmy(next.NPCArmyID, today.Difficult)
            : null;

    /// <inheritdoc cref="GetObstacle(bool, int, ChallengeState)"/>
    public static string? GetObstacle(ArmyChallengeData state) =>
        GetObstacle(state.ArmyCount > 0, state.TriesLeft, state.ChallengeState);

    /// <summary>Returns the text key of the reason why no army can fight now, or null.</summary>
    /// <param name="hasEnemies">Whether there is still an enemy to defeat.</param>
    public static string? GetObstacle(bool hasEnemies, int tries, ChallengeState state) =>
        state != ChallengeState.CHALLENGE_NONE ? ArmyIsAway
        : !hasEnemies ? "UI_HeroChallenge_Done"
        : tries < 1 ? "UIChallenge002" // "You have no tries left today."
        : null;

    /// <summary>
    /// Lets the player choose an army for the formation or ranked challenge, or tells them why none can fight now.
    /// </summary>
    /// <returns>Whether an army can fight now.</returns>
    public static bool TryChooseArmy(ArmyChallengeData state, NpcArmy? enemy = null, DRankChallengeInfo? rules = null)
    {
        if (GetObstacle(state) is { } reason)
        {
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(reason));
            return false;
        }
        ChooseArmy(state.ChallengeType, enemy, rules);
        return true;
    }

    /// <summary>
    /// Lets the player choose an army for a stage. In the hero challenge, the castle may be too low for it. The player
    /// is then told so, and the result is false.
    /// </summary>
    public static bool TryChooseArmy(ChallengeType challenge, ChallengeStage stage)
    {
        if (challenge == CHALLENGE_GENERAL && !CastleAllows(stage.Stage))
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UIChallenge001")); // "Upgrade your castle to open…"
            return false;
        }
        ChooseArmy(challenge, stage.Army);
        return true;
    }

    /// <summary>Lets the player choose the army that takes part in the challenge.</summary>
    public static void ChooseArmy(ChallengeType challenge, NpcArmy? enemy = null, DRankChallengeInfo? rules = null)
    {
        // The city is null when the main city has no place on the map.
        var city = API.DataService.Running<CityInfoService>()?.GetCityByUID(City?.CityUID ?? API.Role.MainCityUID);
        if (challenge == CHALLENGE_FORMATION_NEW)
            enemy ??= API.DataService.Running<ChallengeDataService>()?.NextArmy;
        var plan = new ChallengeAttempt(city?.nPosX ?? 0, city?.nPosY ?? 0)
        {
            ChallengeType = challenge,
            Troops = enemy?.Soldiers ?? 0,
            Level = enemy?.Level ?? 0,
            Guards = enemy?.Heroes ?? [],
            ArmyForbidden = new(rules?.SoldierNo, rules?.FormationNo),
        };
        API.UIService.Open<ChooseArmyPanelService>(new ChooseArmyPanelService.Arguments(plan));
    }

    /// <summary>
    /// Requests a fight. If no city is given, it is the city that the player is looking at, or otherwise the army's own
    /// city.
    /// </summary>
    /// <param name="order">CS_CHALLENGE_MSG_CHALLENGE sends an army from its city. CS_CHALLENGE_MSG_CHALLENGE_TWO does
    /// too, but lets an army that has just fought go on to the next fight without walking there again.</param>
    public bool TryChallenge(string armyUID, ChallengeType challenge, CS_CHALLENGE_MSG order, string cityUID)
    {
        if (armyUID.Length == 0)
        {
            LogHelper.LogError("ArmyUID is Null");
            return false;
        }
        if (cityUID.Length == 0)
            cityUID = City?.CityUID ?? GetCityOfArmy(armyUID);
        if (cityUID.Length > 0)
            return Helper.Net.Send(
                order,
                new SendToChallenge
                {
                    Challenge = challenge,
                    Army = armyUID,
                    City = cityUID,
                }
            );
        LogHelper.LogError("Get City UID is Null");
        return false;
    }

    /// <summary>Asks the server to skip the next fight and to give the reward of the last stage that was won.</summary>
    public bool TrySkipChallenge(ChallengeType challenge) =>
        Helper.Net.Send(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, challenge);

    // ---------- armies on their way through the city

    /// <summary>
    /// Shows the armies that are on their way to or from a challenge, after the player has entered the city.
    /// </summary>
    public bool QueryChallenge()
    {
        foreach (var row in Tables.Get<DChallengeConfSer>()?.GetList ?? [])
        {
            if (row.CityType != mCityType || GetChallengeMarchData(row.ChallengeType) is not { } march)
                continue;
            var isOnTheWay =
                march is { ChallengeStartTime: > 0, PlayerArmyUID.Length: > 0 }
                && march.ChallengeState is ChallengeState.CHALLENGE_MARCH or ChallengeState.CHALLENGE_RETURN;
            var home = API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(march.PlayerArmyUID)?.strCityUID;
            if (isOnTheWay && home is not null && City is { } city && home == city.CityUID)
                city.SceneHelper.UpdateChallengeArmy(row.LineID, march);
        }
        return true;
    }

    /// <summary>
    /// Returns which army the player has sent to a challenge and what it is doing, or null if the challenge has no
    /// data.
    /// </summary>
    public ChallengeMarchData? GetChallengeMarchData(ChallengeType challenge)
    {
        ArmyChallengeData? army = challenge switch
        {
            CHALLENGE_FORMATION_RANK => GetRankChallengeData(challenge),
            CHALLENGE_FORMATION_NEW => GetNewFormationChallengeData(challenge),
            _ => null,
        };
        if (army is not null)
            return new(challenge, army.ChallengeState, army.ChallengeStartTime, army.PlayerArmyUID);
        return GetChallengeData(challenge) is { } state
            ? new(challenge, state.ChallengeState, state.ChallengeStartTime, state.PlayerArmyUID)
            : null;
    }

    /// <summary>Updates the army on its way to a challenge, if the player is in its city.</summary>
    /// <param name="update">Called with the number of the army's path through the city.</param>
    void UpdateArmyInCity(ChallengeMarch march, Action<ScenePathingHelper, int, ChallengeMarchData?> update)
    {
        var kind = march.Challenge;
        if (City is { } city && city.CityUID == march.City && GetChallengeConfInfo(kind) is { } row)
            update(city.SceneHelper, row.LineID, GetChallengeMarchData(kind));
    }

    void RemoveChallengeNpc()
    {
        foreach (var row in City is null ? [] : Tables.Get<DChallengeConfSer>()?.GetList ?? [])
            if (row.CityType == mCityType)
                City!.SceneHelper.RemoveChallengeArmy(row.LineID);
    }

    // ---------- not in use

    public DChallengeConfInfo? GetChallengeConfInfoByID(int NpcID) =>
        Tables.Get<DChallengeConfSer>()?.GetByNpcID(NpcID);
}
