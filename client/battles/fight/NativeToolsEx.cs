using Outside.Battle;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The client's access to the battle library. A battle, a team and a figure are handles of the library, and 0 means
/// none.
/// </summary>
public static partial class NativeToolsEx
{
    static readonly HashSet<string> loadedTexts = [];

    static ClientDebugParam clientDebugParam;

    static NativeToolsEx() =>
        StaticState.OnReset(static () =>
        {
            Library = new BattleSim();
            clientDebugParam = default;
            loadedTexts.Clear();
        });

    public static IBattleLibrary Library { get; set; } = new BattleSim();

    /// <summary>The version of the rules. Libraries with the same version compute the same battles.</summary>
    public static string Version => Library.NativeGetVersionInfo();

    /// <summary>Loads the texts with the rules, each only once. If one fails, the next battle tries it again.</summary>
    public static bool LoadBattleData()
    {
        var isComplete = true;
        foreach (var name in BattleTexts.Names)
        {
            if (loadedTexts.Contains(name))
                continue;
            if (
                Helper.Asset.LoadAsset<TextAsset>(ResourceDefine.FightConfigPath + name) is { } text
                && BattleTexts.Load(Library, name, text.Text)
            )
                loadedTexts.Add(name);
            else
            {
                LogHelper.LogError("LocalServer::Load ", name, " data is failed !");
                isComplete = false;
            }
        }
        return isComplete;
    }

    /// <summary>
    /// Sets the options for testers, such as battles without heroes' skills. They apply to battles on the screen that
    /// are created afterwards.
    /// </summary>
    public static void SetDebugParam(int actorCount, bool isDisableHeroSkill, bool isDisableHeroAttr) =>
        clientDebugParam = new()
        {
            actorCount = actorCount,
            isDisableHeroSkill = isDisableHeroSkill ? 1 : 0,
            isDisableHeroAttr = isDisableHeroAttr ? 1 : 0,
        };

    /// <summary>Creates a battle that is shown on the screen. Returns 0 on failure.</summary>
    /// <param name="data">The shape of the battlefield.</param>
    public static long CrateBattleWar(byte[] data, uint randomSeed, uint terrain, string reportId)
    {
        var battle = Library.NativeCrateBattle(data, terrain, randomSeed, reportId);
        if (battle != 0)
            Library.NativeSetDebugParam(battle, clientDebugParam);
        return battle;
    }

    /// <summary>Creates a battle of which only the result is needed. Returns 0 on failure.</summary>
    /// <param name="data">The shape of the battlefield.</param>
    public static long CreateBattleBackgroundWar(byte[] data, uint randomSeed, uint terrain, string reportId) =>
        Library.NativeCrateBackgroundBattle(data, terrain, randomSeed, reportId);

    /// <summary>Places both armies. Returns false if one of them is invalid or has no soldiers.</summary>
    public static bool BattleWarInit(long battle, string attackerJson, string defendJson) =>
        Library.NativeBattleInitByJson(battle, attackerJson, defendJson);

    /// <summary>Uses the passive skills of all heroes. Call it once, after the armies were placed.</summary>
    public static void BattlePassiveSkillStage(long battle) => Library.NativeBattlePassiveSkillStage(battle);

    /// <summary>Uses the heroes' commands. Call it once, after the passive skills.</summary>
    public static void BattleCommandSkillStage(long battle) => Library.NativeBattleCommandSkillStage(battle);

    /// <summary>Continues the battle by a number of milliseconds.</summary>
    public static void Update(long battle, int deltaTime) => Library.NativeUpdate(battle, deltaTime);

    public static bool IsBattleEnd(long battle) => Library.NativeIsBattleEnd(battle);

    /// <summary>Returns the result as JSON, as battle reports store it.</summary>
    public static string GetBattleResult(long battle) => Library.NativeGetBattleResult(battle);

    /// <summary>Returns the width and the depth of the battlefield.</summary>
    public static Vector2 GetBattleBounds(long battle) =>
        new(Library.NativeBattleWidth(battle), Library.NativeBattleHeight(battle));

    public static void BattleDestroy(long battle) => Library.NativeBattleDestory(battle);

    public static int GetTeamID(long team) => Library.NativeGetTeamID(team);

    /// <summary>Returns the team's side: 0 for the attacker, 1 for the defender.</summary>
    public static int GetTeamCamp(long team) => Library.NativeGetArmyTypeByTeam(team);

    /// <summary>Returns what the team is doing, as a number of the enum Team.State.</summary>
    public static int GetTeamState(long team) => Library.NativeGetTeamState(team);

    public static int GetTeamSoldierCount(long team) => Library.NativeGetTeamSoldierCount(team);

    public static int GetActorID(long actor) => Library.NativeGetActorID(actor);

    /// <summary>
    /// Returns the kind of soldiers in the figure's team: 0 for infantry, 1 for cavalry, 2 for archers.
    /// </summary>
    public static int GetSoldierType(long actor) => Library.NativeGetSoldierType(actor);

    /// <summary>
    /// Returns the exact type of the figure's soldiers, as a number from the column SoldierSubType of the table with
    /// this name.
    /// </summary>
    public static int GetSubSoldierType(long actor) => Library.NativeGetSubSoldierType(actor);

    /// <summary>Returns what the figure is doing, as a number of the enum ActorBaseState.</summary>
    public static int GetActorState(long actor) => Library.NativeGetActorState(actor);

    public static int GetActorTeamID(long actor) => Library.NativeGetActorTeamID(actor);

    /// <summary>Returns the figure that this one attacks, or 0.</summary>
    public static long GetActorTarget(long actor) => Library.NativeGetActorTarget(actor);

    /// <summary>Returns how the figure attacked last: 0 from a distance, 1 hand to hand, -1 not yet.</summary>
    public static int GetActorAttackType(long actor) => Library.NativeGetActorAttackType(actor);

    /// <summary>Returns by how many percent a figure attacks faster or slower than usual.</summary>
    public static int GetActorAttackSpeedPercent(long actor) => Library.NativeGetActorAttackSpeedPercent(actor);

    /// <summary>Returns the properties as "name:value;name:value", for testers.</summary>
    public static string GetActorProp(long actor) => Library.NativeGetActorProp(actor);

    /// <summary>Returns the team's properties as "name:value;name:value", for testers.</summary>
    public static string GetTeamProp(long team) => Library.NativeGetTeamProp(team);

    // Positions on the battlefield: across it, and into its depth. If the battle library has none, the last known
    // position is returned.

    public static Vector2 GetActorPos(long actor, Vector2 lastPosition)
    {
        var position = default(ActorPos);
        return Library.NativeGetActorPos(actor, ref position) ? new(position.x, position.z) : lastPosition;
    }

    /// <summary>Returns the team's position on the battlefield.</summary>
    /// <param name="lastPosition">Returned if the battle library doesn't know the team any more.</param>
    public static Vector2 GetTeamPos(long team, Vector2 lastPosition)
    {
        var position = default(ActorPos);
        return Library.NativeGetTeamPos(team, ref position) ? new(position.x, position.z) : lastPosition;
    }
}
