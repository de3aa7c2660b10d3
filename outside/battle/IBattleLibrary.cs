namespace Outside.Battle;

/// <summary>A place or a velocity on the battlefield: x across it, z into its depth, y up.</summary>
public struct ActorPos
{
    public float x, y, z;
}

/// <summary>What a person who tests may switch off. Battles without these values behave like those with zeros.</summary>
public struct ClientDebugParam
{
    public int actorCount, isDisableHeroSkill, isDisableHeroAttr;
}

/// <summary>0 a line of the log, 1 a warning, 2 an error.</summary>
public delegate void BattlePrint(int level, string text);
/// <summary>What a team or a figure does. The parts of <paramref name="parameters"/> are divided by "|".</summary>
public delegate void BattleMessage(int id, long handle, string? parameters);
public delegate void BattleMessageOfTwo(int id, long source, long target, string? parameters);

/// <summary>
/// Computes battles. Battles, teams and figures are known by handles, 0 is none; a handle of something that is gone answers 0,
/// false or "". Wrong data does the same: no call throws. Different battles may be used from different threads.
/// </summary>
public interface IBattleLibrary
{
    // ---------- for all battles

    void NativeSetBattleLogPath(string? logpath);
    void NativeSetBattleLogEnable(bool enable);
    /// <summary>Two libraries with the same text compute the same battles.</summary>
    string NativeGetVersionInfo();

    void NativeRegisterPrintCallbackFunc(BattlePrint callback);
    void NativeUnRegisterPrintCallbackFunc();
    bool NativeRegisterNativeMessageActorFunc(BattleMessage callback);
    bool NativeUnRegisterNativeMessageActorFunc();
    bool NativeRegisterNativeMessageActorFunc2(BattleMessageOfTwo callback);
    bool NativeUnRegisterNativeMessageActorFunc2();
    bool NativeRegisterNativeMessageTeamFunc(BattleMessage callback);
    bool NativeUnRegisterNativeMessageTeamFunc();

    // ---------- the rules, as ten texts; battles that run keep theirs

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

    /// <summary>One to be watched: it sends messages.</summary>
    long NativeCrateBattle(byte[]? data, uint terrain, uint randomSeed, string? reportId);
    /// <summary>One whose result alone matters.</summary>
    long NativeCrateBackgroundBattle(byte[]? data, uint terrain, uint randomSeed, string? reportId);
    void NativeSetDebugParam(long battle, ClientDebugParam values);
    float NativeBattleWidth(long battle);
    float NativeBattleHeight(long battle);
    /// <summary>Puts up both armies. False when one of them can't be read or holds nobody.</summary>
    bool NativeBattleInitByJson(long battle, string? attackerJson, string? defendJson);
    void NativeBattlePassiveSkillStage(long battle);
    void NativeBattleCommandSkillStage(long battle);
    /// <summary>One step of so many milliseconds.</summary>
    void NativeUpdate(long battle, int dTime);
    bool NativeIsBattleEnd(long battle);
    string NativeGetBattleResult(long battle);
    /// <summary>0 undecided, 1 the attacker won, 2 the defender, 3 all fell.</summary>
    int NativeGetBattleResultInt(long battle);
    void NativeBattleDestory(long battle);

    // ---------- a figure, which stands for some of a team's soldiers

    int NativeGetActorID(long actor);
    int NativeGetActorTeamID(long actor);
    int NativeGetArmyTypeByActor(long actor);
    int NativeGetSoldierType(long actor);
    int NativeGetSubSoldierType(long actor);
    bool NativeGetActorPos(long actor, ref ActorPos position);
    bool NativeGetActorVelocity(long actor, ref ActorPos velocity);
    int NativeGetActorState(long actor);
    int NativeGetActorAttackType(long actor);
    long NativeGetActorTarget(long actor);
    int NativeGetActorAttackSpeedPercent(long actor);
    string NativeGetActorProp(long actor);
    float NativeGetActorRadius(long actor);
    float NativeGetActorCollisionRadius(long actor);

    // ---------- a team: a hero and his soldiers

    int NativeGetTeamID(long team);
    int NativeGetArmyTypeByTeam(long team);
    int NativeGetArmyPos(long team);
    int NativeGetTeamState(long team);
    bool NativeGetTeamPos(long team, ref ActorPos position);
    int NativeGetTeamSoldierCount(long team);
    string NativeGetTeamProp(long team);
}
