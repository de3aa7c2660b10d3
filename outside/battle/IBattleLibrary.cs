namespace Outside.Battle;

/// <summary>A position or a velocity on the battlefield: x across it, z into its depth, y up.</summary>
public struct ActorPos
{
    public float x;
    public float y;
    public float z;
}

/// <summary>Settings of a battle for testers. Zeros change nothing.</summary>
public struct ClientDebugParam
{
    public int actorCount;
    public int isDisableHeroSkill;
    public int isDisableHeroAttr;
}

/// <summary>Receives a line of the log. The level is 0 for information, 1 for a warning and 2 for an error.</summary>
public delegate void BattlePrint(int level, string text);

/// <summary>
/// Receives what a team or a figure does. The parts of <paramref name="parameters"/> are separated by "|".
/// </summary>
/// <param name="id">The number of the <see cref="TeamMessage"/> or <see cref="FigureMessage"/>.</param>
public delegate void BattleMessage(int id, long handle, string? parameters);
public delegate void BattleMessageOfTwo(int id, long source, long target, string? parameters);

/// <summary>
/// A library that computes battles. Battles, teams and figures are identified by handles, where 0 means none. Calls
/// with an old handle or with wrong data never throw. They return a value that means nothing, such as 0, -1, false or
/// "". Different battles can be used from different threads.
/// </summary>
public interface IBattleLibrary
{
    // ---------- for all battles

    void NativeSetBattleLogPath(string? logpath);
    void NativeSetBattleLogEnable(bool enable);

    /// <summary>
    /// Returns the version of the library and its rules. Libraries with the same version compute the same battles.
    /// </summary>
    string NativeGetVersionInfo();

    void NativeRegisterPrintCallbackFunc(BattlePrint callback);
    void NativeUnRegisterPrintCallbackFunc();
    bool NativeRegisterNativeMessageActorFunc(BattleMessage callback);
    bool NativeUnRegisterNativeMessageActorFunc();
    bool NativeRegisterNativeMessageActorFunc2(BattleMessageOfTwo callback);
    bool NativeUnRegisterNativeMessageActorFunc2();
    bool NativeRegisterNativeMessageTeamFunc(BattleMessage callback);
    bool NativeUnRegisterNativeMessageTeamFunc();

    // ---------- rules, as ten texts; running battles keep the ones they began with

    bool NativeLoadFormationData(string? data, int size);
    bool NativeLoadSoldierTypeData(string? data, int size);
    bool NativeLoadTeamActorNumData(string? data, int size);
    bool NativeLoadSkillData(string? data, int size);
    bool NativeLoadSkillConditionData(string? data, int size);
    bool NativeLoadSkillEffectData(string? data, int size);
    bool NativeLoadSkillEffectClassifyInfo(string? data, int size);
    bool NativeLoadBattleConfigData(string? data, int size);
    bool NativeLoadSkillEffectConditionInfo(string? data, int size);
    bool NativeLoadChangeModelData(string? data, int size);

    void NativeFormationDataDestory();
    void NativeSoldierTypeDataDestory();
    void NativeTeamActorNumDataDestory();
    void NativeSkillDataDestory();
    void NativeSkillConditionDataDestory();
    void NativeSkillEffectDataDestory();
    void NativeSkillEffectClassifyInfoDestory();
    void NativeBattleConfigDataDestory();
    void NativeSkillEffectConditionInfoDestory();
    void NativeChangeModelDataDestory();

    // ---------- one battle

    /// <summary>Creates a battle for the player to watch, which sends messages.</summary>
    long NativeCrateBattle(byte[]? data, uint terrain, uint randomSeed, string? reportId);

    /// <summary>Creates a battle of which only the result is needed.</summary>
    long NativeCrateBackgroundBattle(byte[]? data, uint terrain, uint randomSeed, string? reportId);
    void NativeSetDebugParam(long battle, ClientDebugParam values);
    float NativeBattleWidth(long battle);
    float NativeBattleHeight(long battle);

    /// <summary>
    /// Places both armies. Returns false if that fails, for example because one of them has no soldiers.
    /// </summary>
    bool NativeBattleInitByJson(long battle, string? attackerJson, string? defendJson);

    /// <summary>
    /// Uses the passive skills of all heroes. Call it once, after the armies were placed and before the first step.
    /// </summary>
    void NativeBattlePassiveSkillStage(long battle);

    /// <summary>Uses the heroes' commands. Call it once, after the passive skills and before the first step.</summary>
    void NativeBattleCommandSkillStage(long battle);

    /// <summary>Continues the battle by this number of milliseconds, but at most by a second.</summary>
    void NativeUpdate(long battle, int dTime);
    bool NativeIsBattleEnd(long battle);
    string NativeGetBattleResult(long battle);

    /// <summary>Returns 0 if undecided, 1 if the attacker won, 2 if the defender won, 3 if all fell.</summary>
    int NativeGetBattleResultInt(long battle);
    void NativeBattleDestory(long battle);

    // ---------- a figure, which stands for some of a team's soldiers

    int NativeGetActorID(long actor);
    int NativeGetActorTeamID(long actor);

    /// <summary>Returns the figure's side: 0 for the attacker, 1 for the defender.</summary>
    int NativeGetArmyTypeByActor(long actor);
    int NativeGetSoldierType(long actor);
    int NativeGetSubSoldierType(long actor);
    bool NativeGetActorPos(long actor, ref ActorPos position);
    bool NativeGetActorVelocity(long actor, ref ActorPos velocity);

    /// <summary>Returns the number of the figure's <see cref="FigureState"/>.</summary>
    int NativeGetActorState(long actor);

    /// <summary>Returns the number of the figure's <see cref="AttackKind"/>.</summary>
    int NativeGetActorAttackType(long actor);
    long NativeGetActorTarget(long actor);
    int NativeGetActorAttackSpeedPercent(long actor);
    string NativeGetActorProp(long actor);
    float NativeGetActorRadius(long actor);
    float NativeGetActorCollisionRadius(long actor);

    // ---------- a team: a hero with their soldiers

    /// <summary>
    /// Returns the team's id: <see cref="FirstTeamId"/> plus its place, which is 0 to 4 for the attacker and 5 to 9 for
    /// the defender.
    /// </summary>
    int NativeGetTeamID(long team);

    /// <summary>The id of the attacker's first team.</summary>
    const int FirstTeamId = 10_000;

    int NativeGetArmyTypeByTeam(long team);
    int NativeGetArmyPos(long team);

    /// <summary>Returns the number of the team's <see cref="TeamState"/>.</summary>
    int NativeGetTeamState(long team);
    bool NativeGetTeamPos(long team, ref ActorPos position);
    int NativeGetTeamSoldierCount(long team);
    string NativeGetTeamProp(long team);
}
