using static Common.ChallengeType;

namespace Ordovan.GameLogic.Service;

// The way to a fight: opens the window of a challenge, lets the player choose an army, and sends it.
public sealed partial class ChallengeDataService
{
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
                terms.GetTriesLeft(state.ChallengeCount),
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
                OpenStagedChallenge(challenge);
                break;
        }
    }

    /// <summary>
    /// Opens the window of a challenge that consists of stages, or tells the player that they have no tries left today.
    /// </summary>
    void OpenStagedChallenge(ChallengeType challenge)
    {
        if (GetChallengeData(challenge) is not { } state)
            LogHelper.LogError("GetChallengeRecord  Faild !   ChallengeType: ", challenge);
        else if (GetChallengeConfInfo(challenge) is null)
            LogHelper.LogError(" Get ChallengeConf Faild !");
        else if (!HasTries(challenge))
            API.CommonUI.ShowSystemText(API.Text.GetSysString(ChallengeRules.NoTriesLeft));
        else if (challenge != CHALLENGE_GENERAL)
            API.UIService.Open<ChallengePanelService>(VarStores.Of(challenge));
        else
        {
            // The window opens even if the castle is too low for the next stage, because it also has the rewards.
            if (!CastleAllows(state.mCurIndex))
                API.CommonUI.ShowSystemText(API.Text.GetSysString(ChallengeRules.NeedsCastle));
            API.UIService.Open<NewGeneralChallengePanelService>();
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

    /// <summary>Returns the army of the next undefeated camp in the formation challenge, or null for none.</summary>
    public static NpcArmy? CreateNextArmy(NewFormationChallengeData today, NewFormationChallengeGuardRecord guards) =>
        guards.NextGuard is { } next ? CreateArmy(next.NPCArmyID, today.Difficult) : null;

    /// <inheritdoc cref="GetObstacle(bool, int, ChallengeState)"/>
    public static string? GetObstacle(ArmyChallengeData state) =>
        GetObstacle(state.ArmyCount > 0, state.TriesLeft, state.ChallengeState);

    /// <summary>Returns the text key of the reason why no army can fight now, or null.</summary>
    /// <param name="hasEnemies">Whether there is still an enemy to defeat.</param>
    public static string? GetObstacle(bool hasEnemies, int tries, ChallengeState state) =>
        state != ChallengeState.CHALLENGE_NONE ? ArmyIsAway
        : !hasEnemies ? "UI_HeroChallenge_Done"
        : tries < 1 ? ChallengeRules.NoTriesLeft
        : null;

    /// <summary>
    /// Lets the player choose an army for the formation or ranked challenge, or tells them why none can fight now.
    /// </summary>
    /// <returns>Whether an army can fight now.</returns>
    public static bool TryChooseArmy(ArmyChallengeData state, NpcArmy? enemy, DRankChallengeInfo? rules = null)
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
            API.CommonUI.ShowSystemText(API.Text.GetSysString(ChallengeRules.NeedsCastle));
            return false;
        }
        ChooseArmy(challenge, stage.Army);
        return true;
    }

    /// <summary>Lets the player choose the army that takes part in the challenge.</summary>
    static void ChooseArmy(ChallengeType challenge, NpcArmy? enemy, DRankChallengeInfo? rules = null)
    {
        // The city is null when the main city has no place on the map.
        var city = API.DataService.Running<CityInfoService>()?.GetCityByUID(City?.CityUID ?? API.Role.MainCityUID);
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
    /// Requests a fight. The order must contain a city, although the server only needs the army.
    /// </summary>
    /// <param name="order">CS_CHALLENGE_MSG_CHALLENGE sends an army from its city. CS_CHALLENGE_MSG_CHALLENGE_TWO does
    /// too, but lets an army that has just fought go on to the next fight without walking there again.</param>
    /// <param name="cityUID">If it is empty, the order contains the city that the player is looking at, or otherwise
    /// the army's home.</param>
    public bool TryChallenge(string armyUID, ChallengeType challenge, CS_CHALLENGE_MSG order, string cityUID)
    {
        if (armyUID.Length == 0)
        {
            LogHelper.LogError("ArmyUID is Null");
            return false;
        }
        if (cityUID.Length == 0)
            cityUID = City?.CityUID ?? GetCityOfArmy(armyUID) ?? "";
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

    /// <summary>Returns the id of the city or fort where the army lives, or null if the army doesn't exist.</summary>
    static string? GetCityOfArmy(string army) =>
        API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(army)?.strCityUID;

    // ---------- next stage of the hero challenge

    /// <summary>
    /// Returns whether the player can go on to the next stage right after a victory in the hero challenge. The castle
    /// limits the stages.
    /// </summary>
    public bool CanStartNextStage(BattleReportUnit report) =>
        report is { challengeType: CHALLENGE_GENERAL, mBrrColResult: FightResultType.Win, ArmyID.Length: > 0 }
        && GetChallengeData(CHALLENGE_GENERAL) is { } state
        && state.mCurIndex == report.challengeLevel + 1
        && CastleAllows(state.mCurIndex)
        && GetGeneralChallengeInfo(state.mCurIndex) is not null
        && API.DataService.Running<GuideDataService>()?.HasGuide() != true;

    /// <summary>Starts the next stage with the army that has won. Returns false when there is no such army.</summary>
    public bool StartNextStage(BattleReportUnit report) =>
        TryChallenge(
            report.ArmyID,
            CHALLENGE_GENERAL,
            CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO,
            GetCityOfArmy(report.ArmyID) ?? ""
        );
}
