/*
 * Keeps the rules and callbacks that all battles share, and passes calls about one battle to the
 * Fight behind its handle. Rule texts come first, because a battle gets the Rules object that is
 * current when it is created. After that a caller creates the battle, gives it both armies, runs
 * the skill stages and updates it until it has ended, then reads the result and removes the
 * battle. While a watched battle runs, its Watcher turns the messages of the Fight into calls of
 * the registered callbacks.
 */
using System.Globalization;

namespace Outside.Battle;

/// <summary>
/// The game's own battle library. <see cref="Fight"/> computes a battle, and this class has the calls into it.
/// </summary>
public sealed partial class BattleSim : IBattleLibrary
{
    const string RulesVersion = "sim-4-";
    const int Log = 0;

    readonly Handles handles = new();
    /// <summary>
    /// Held by Load and RemoveText, which both read the current rules and store a replacement.
    /// Without it, two loads at once could start from the same rules, and the later store would
    /// lose the text of the other.
    /// </summary>
    readonly Lock rulesLock = new();
    /// <summary>
    /// Replaced as a whole and read without the lock when a battle is created or the version is
    /// asked for. Volatile lets those readers see the newest object.
    /// </summary>
    volatile Rules rules = new();
    /// <summary>
    /// Only decides whether messages are printed. The listeners get them either way.
    /// </summary>
    bool isLogging;
    BattlePrint? print;
    BattleMessage? onFigure;
    BattleMessage? onTeam;
    BattleMessageOfTwo? onTwo;

    // ---------- for all battles

    /// <summary>Does nothing: the log goes to the print callback, so it needs no folder.</summary>
    public void NativeSetBattleLogPath(string? logpath) { }

    public void NativeSetBattleLogEnable(bool enable) => isLogging = enable;

    public string NativeGetVersionInfo() => VersionOf(rules);

    /// <summary>
    /// The hash is written with at least eight hexadecimal digits, so a hash of 0x1a2b gives
    /// "sim-4-00001a2b". The version thus changes with the hash of the rules.
    /// </summary>
    static string VersionOf(Rules rules) => RulesVersion + rules.Hash.ToString("x8", CultureInfo.InvariantCulture);

    public void NativeRegisterPrintCallbackFunc(BattlePrint callback) => print = callback;

    public void NativeUnRegisterPrintCallbackFunc() => print = null;

    /// <summary>
    /// The result is the null check of the value just stored: a null callback clears the listener
    /// and returns false.
    /// </summary>
    public bool NativeRegisterNativeMessageActorFunc(BattleMessage callback) => (onFigure = callback) is not null;

    public bool NativeUnRegisterNativeMessageActorFunc() => (onFigure = null) is null;

    public bool NativeRegisterNativeMessageActorFunc2(BattleMessageOfTwo callback) => (onTwo = callback) is not null;

    public bool NativeUnRegisterNativeMessageActorFunc2() => (onTwo = null) is null;

    public bool NativeRegisterNativeMessageTeamFunc(BattleMessage callback) => (onTeam = callback) is not null;

    public bool NativeUnRegisterNativeMessageTeamFunc() => (onTeam = null) is null;

    // ---------- rules

    public bool NativeLoadFormationData(string? data, int size) => Load(RuleText.Formations, data);

    public bool NativeLoadSoldierTypeData(string? data, int size) => Load(RuleText.Soldiers, data);

    public bool NativeLoadTeamActorNumData(string? data, int size) => Load(RuleText.Figures, data);

    public bool NativeLoadSkillData(string? data, int size) => Load(RuleText.Skills, data);

    public bool NativeLoadSkillConditionData(string? data, int size) => Load(RuleText.SkillConditions, data);

    public bool NativeLoadSkillEffectData(string? data, int size) => Load(RuleText.Effects, data);

    public bool NativeLoadSkillEffectClassifyInfo(string? data, int size) => Load(RuleText.EffectClasses, data);

    public bool NativeLoadBattleConfigData(string? data, int size) => Load(RuleText.Battle, data);

    public bool NativeLoadSkillEffectConditionInfo(string? data, int size) => Load(RuleText.EffectConditions, data);

    public bool NativeLoadChangeModelData(string? data, int size) => Load(RuleText.ModelChanges, data);

    public void NativeFormationDataDestory() => RemoveText(RuleText.Formations);

    public void NativeSoldierTypeDataDestory() => RemoveText(RuleText.Soldiers);

    public void NativeTeamActorNumDataDestory() => RemoveText(RuleText.Figures);

    public void NativeSkillDataDestory() => RemoveText(RuleText.Skills);

    public void NativeSkillConditionDataDestory() => RemoveText(RuleText.SkillConditions);

    public void NativeSkillEffectDataDestory() => RemoveText(RuleText.Effects);

    public void NativeSkillEffectClassifyInfoDestory() => RemoveText(RuleText.EffectClasses);

    public void NativeBattleConfigDataDestory() => RemoveText(RuleText.Battle);

    public void NativeSkillEffectConditionInfoDestory() => RemoveText(RuleText.EffectConditions);

    public void NativeChangeModelDataDestory() => RemoveText(RuleText.ModelChanges);

    bool Load(RuleText text, string? data)
    {
        lock (rulesLock)
        {
            // With returns null for a text it can't use. The rules in force then stay as they
            // were, and the caller gets false.
            if (data is null || rules.With(text, data) is not { } next)
                return false;
            rules = next;
            return true;
        }
    }

    /// <summary>Removes one of the texts with the rules, and builds the rules again from the others.</summary>
    void RemoveText(RuleText text)
    {
        lock (rulesLock)
        {
            // Starts from empty rules and adds the kept source texts one after the other, in the
            // order of the enum's values. Those values are also the indexes into Sources. With
            // must accept each text even when the removed one is absent, since its result is used
            // without a check.
            var remainingRules = new Rules();
            foreach (var other in Enum.GetValues<RuleText>())
                if (other != text && rules.Sources[(int)other] is { } source)
                    remainingRules = remainingRules.With(other, source)!;
            // Stored only once complete, so that a battle created meanwhile on another thread gets
            // either the old rules or the new ones, but not a half-built set.
            rules = remainingRules;
        }
    }

    // ---------- battles

    public long NativeCrateBattle(byte[]? data, uint terrain, uint randomSeed, string? reportId) =>
        Create(data, terrain, randomSeed, isWatched: true);

    public long NativeCrateBackgroundBattle(byte[]? data, uint terrain, uint randomSeed, string? reportId) =>
        Create(data, terrain, randomSeed, isWatched: false);

    long Create(byte[]? data, uint terrain, uint seed, bool isWatched)
    {
        // Without a readable ground there is no battle, and the handle 0 tells the caller so.
        if (BattleGround.Read(data) is not { } ground)
            return 0;
        // A battle in the background gets no watcher, because its messages would come from another thread.
        var watcher = isWatched ? new Watcher(this) : null;
        var battle = handles.Add(new Fight(ground, terrain, seed, rules, watcher) { Version = VersionOf(rules) });
        // The Fight needs its watcher in the constructor, but the handle exists only after Add.
        // The watcher therefore learns it here, before the caller can start the battle. For a
        // background battle this does nothing.
        watcher?.Battle = battle;
        return battle;
    }

    /// <summary>
    /// This can change the outcome: while isDisableHeroAttr isn't 0, Fight.Damage counts the attack
    /// and defence of the teams as 0.
    /// </summary>
    public void NativeSetDebugParam(long battle, ClientDebugParam values) => handles.Fight(battle)?.Debug = values;

    public float NativeBattleWidth(long battle) => Fixed.ToFloat(handles.Fight(battle)?.Ground.Width ?? 0);

    public float NativeBattleHeight(long battle) => Fixed.ToFloat(handles.Fight(battle)?.Ground.Height ?? 0);

    /// <summary>
    /// An unknown handle gives false, and then the armies aren't even read.
    /// </summary>
    public bool NativeBattleInitByJson(long battle, string? attackerJson, string? defendJson) =>
        handles.Fight(battle)?.Begin(ArmyData.Read(attackerJson), ArmyData.Read(defendJson)) == true;

    public void NativeBattlePassiveSkillStage(long battle) => handles.Fight(battle)?.RunStage(SkillStage.Passive);

    public void NativeBattleCommandSkillStage(long battle) => handles.Fight(battle)?.RunStage(SkillStage.Command);

    public void NativeUpdate(long battle, int dTime) => handles.Fight(battle)?.Update(dTime);

    /// <summary>
    /// An unknown handle also gives false, so a loop that waits for the end needs a handle that is
    /// still valid.
    /// </summary>
    public bool NativeIsBattleEnd(long battle) => handles.Fight(battle)?.Ended == true;

    public string NativeGetBattleResult(long battle) => handles.Fight(battle)?.ResultText() ?? "";

    public int NativeGetBattleResultInt(long battle) => (int)(handles.Fight(battle)?.Result ?? 0);

    public void NativeBattleDestory(long battle) => handles.Remove(battle);

    /// <summary>
    /// Looks up the callbacks in the library at each message, so registering or removing one during
    /// a battle takes effect with the next message. Listeners run on the thread that runs the
    /// Fight, and it waits for them.
    /// </summary>
    sealed class Watcher(BattleSim library) : IMessages
    {
        public long Battle { get; set; }

        public void ReportTeam(TeamMessage id, Team team, string? parameters) =>
            Report(library.onTeam, "team", (int)id, Handles.OfTeam(Battle, team.Place), parameters);

        /// <summary>
        /// The figure is an index from 0, for which Fight passes Id - 1.
        /// </summary>
        public void ReportFigure(FigureMessage id, int figure, string? parameters) =>
            Report(library.onFigure, "figure", (int)id, Handles.OfFigure(Battle, figure), parameters);

        /// <summary>
        /// Pair messages go straight to their listener and not through Report, so they aren't
        /// printed even when logging is on.
        /// </summary>
        public void ReportPair(FigureMessage id, int source, int target, string? parameters) =>
            library.onTwo?.Invoke(
                (int)id,
                Handles.OfFigure(Battle, source),
                Handles.OfFigure(Battle, target),
                parameters
            );

        void Report(BattleMessage? listener, string whose, int id, long handle, string? parameters)
        {
            // Printed before the listener is called, and also when there is no listener. The text
            // is only put together if a print callback is registered.
            if (library.isLogging)
                library.print?.Invoke(Log, $"{whose} {handle:x}: {id} {parameters}");
            listener?.Invoke(id, handle, parameters);
        }
    }
}
