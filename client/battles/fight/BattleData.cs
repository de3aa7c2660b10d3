namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The record of what happens to each figure in the battle on the screen. The window about a team shows it.
/// </summary>
public sealed class BattleData : EventDispatcher
{
    const string Name = "<color=#85C4F2>{0}</color>";
    const string ChangedColor = "StaticsFontColorYellow";
    const string NewColor = "StaticsFontColorRed";

    // Names are padded with blanks, so that the values line up.
    const int ValueColumn = 20;
    const int CharactersPerTab = 2;

    readonly Dictionary<Actor, BattleActorData> actorDataDic = [];
    readonly Dictionary<int, BattleTeamData> teamDataDic = [];

    static BattleData() => StaticState.OnReset(static () => Ins.Clear());

    public static BattleData Ins { get; } = new();

    /// <summary>Records an effect on a figure. Each effect is listed once.</summary>
    public void SetActorEffect(Actor actor, string effect) => AddOnce(GetOrAdd(actor).Effect, effect);

    /// <summary>Records a buff that a figure has received.</summary>
    public void SetActorAddBuff(Actor actor, string addBuff) => AddOnce(GetOrAdd(actor).AddBuff, addBuff);

    /// <summary>Records that a buff of a figure has taken effect.</summary>
    public void SetActorExeBuff(Actor actor, string exeBuff) => AddOnce(GetOrAdd(actor).ExeBuff, exeBuff);

    public void RemoveActorBuff(Actor actor, string removeBuff)
    {
        if (!actorDataDic.TryGetValue(actor, out var record))
            return;
        record.AddBuff.Remove(removeBuff);
        record.ExeBuff.Remove(removeBuff);
    }

    /// <summary>Records the first properties of a figure, with which later ones are compared.</summary>
    /// <param name="state">The properties as "name:value;name:value".</param>
    public void SetInitActorProp(Actor actor, string state)
    {
        var record = GetOrAdd(actor);
        record.initActorProp.Clear();
        foreach (var (name, value, _) in ReadProperties(state))
            record.initActorProp[name] = value;
    }

    /// <summary>Records the first properties of a team, with which later ones are compared.</summary>
    public void SetInitTeamProp(Team team, string state)
    {
        var record = GetOrAdd(team.TeamId);
        record.initTeamProp.Clear();
        record.initTeamProp.AddRange(SplitEntries(state));
    }

    public void SetCastingSkillId(int teamID, int id) => GetOrAdd(teamID).castingSkillId = id;

    /// <summary>
    /// Returns the record of a figure, with its current properties. Returns null for an unknown figure.
    /// </summary>
    public BattleActorData? GetData(int actorID)
    {
        foreach (var (actor, record) in actorDataDic)
        {
            if (actor.Id != actorID)
                continue;
            SetcurrentActorProp(record, actor.GetActorProp());
            return record;
        }
        return null;
    }

    public BattleTeamData? GetTeamData(int teamID) => teamDataDic.GetValueOrDefault(teamID);

    /// <summary>
    /// Updates the displayed properties of a figure: new ones first, then changed ones, then all others.
    /// </summary>
    public static void SetcurrentActorProp(BattleActorData record, string state)
    {
        if (state.Length == 0)
            return;
        List<string> newLines = [];
        List<string> changedLines = [];
        List<string> unchangedLines = [];
        foreach (var (name, value, entry) in ReadProperties(state))
        {
            var label = string.Format(
                Name,
                name
                    + ": "
                    + new string(
                        ' ',
                        Math.Max(0, (ValueColumn - name.Length + CharactersPerTab - 1) / CharactersPerTab) * 4
                    )
            );
            if (!record.initActorProp.TryGetValue(name, out var initialValue))
                newLines.Add(API.Text.GetUIString(NewColor, entry));
            else if (initialValue == value)
                unchangedLines.Add(label + value);
            else
                changedLines.Add($"{label}{initialValue}\t\t»\t\t{API.Text.GetUIString(ChangedColor, value)}");
        }
        record.actorPropContentList.Clear();
        record.actorPropContentList.AddRange([.. newLines, .. changedLines, .. unchangedLines]);
    }

    /// <summary>Updates the displayed properties of a team. New and changed ones come first.</summary>
    public static void SetcurrentTeamProp(BattleTeamData? record, string state)
    {
        if (record is null || state.Length == 0)
            return;
        var entries = SplitEntries(state).ToLookup(record.initTeamProp.Contains);
        var newEntries = entries[false];
        var initialEntries = entries[true];
        record.currentTeamProp.Clear();
        record.currentTeamProp.AddRange([
            .. newEntries.Select(static entry => API.Text.GetUIString(NewColor, entry)),
            .. initialEntries,
        ]);
    }

    public void Clear()
    {
        actorDataDic.Clear();
        teamDataDic.Clear();
    }

    public override void Destroy()
    {
        Clear();
        base.Destroy();
    }

    static void AddOnce(List<string> entries, string entry)
    {
        if (!entries.Contains(entry))
            entries.Add(entry);
    }

    BattleActorData GetOrAdd(Actor actor)
    {
        if (!actorDataDic.TryGetValue(actor, out var record))
        {
            record = new();
            actorDataDic[actor] = record;
        }
        return record;
    }

    BattleTeamData GetOrAdd(int team)
    {
        if (!teamDataDic.TryGetValue(team, out var record))
        {
            record = new();
            teamDataDic[team] = record;
        }
        return record;
    }

    static string[] SplitEntries(string state) => state.Split(';', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Returns the properties. Entries that are not of the form "name:value" are left out.</summary>
    static IEnumerable<(string Name, string Value, string Entry)> ReadProperties(string state)
    {
        foreach (var entry in SplitEntries(state))
            if (entry.Split(':') is [var name, var value])
                yield return (name, value, entry);
    }
}
