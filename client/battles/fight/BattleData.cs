namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>What the battle library has reported about one figure while the player was watching.</summary>
public sealed class BattleActorData
{
    /// <summary>The marks that were shown over the figure.</summary>
    public List<string> Effect { get; } = [];

    /// <summary>
    /// IDs of the skill effects that last. Those that worked immediately are in <see cref="ExeBuff"/>.
    /// </summary>
    public List<string> AddBuff { get; } = [];

    public List<string> ExeBuff { get; } = [];
    public Dictionary<string, string> initActorProp { get; } = [];

    /// <summary>
    /// The current properties as text lines: new ones first, then those that have changed since the beginning, then the
    /// rest.
    /// </summary>
    public List<string> actorPropContentList { get; } = [];
}

/// <summary>What the battle library has reported about a team while the player was watching.</summary>
public sealed class BattleTeamData
{
    public List<string> initTeamProp { get; } = [];
    public List<string> currentTeamProp { get; } = [];

    /// <summary>The ID of the skill that the team's hero used last.</summary>
    public int castingSkillId { get; set; }
}

/// <summary>
/// The record of what happens to each figure in the battle on the screen. The window about a team shows it.
/// </summary>
public sealed class BattleData : EventDispatcher
{
    const string Name = "<color=#85C4F2>{0}</color>";
    const string Changed = "StaticsFontColorYellow";
    const string Fresh = "StaticsFontColorRed";

    // Names are padded with blanks, so that the values line up.
    const int ValueColumn = 20;
    const int Narrow = 2;

    readonly Dictionary<Actor, BattleActorData> actorDataDic = [];
    readonly Dictionary<int, BattleTeamData> teamDataDic = [];

    static BattleData() => StaticState.OnReset(static () => Ins.Clear());

    public static BattleData Ins { get; } = new();

    public void SetActorEffect(Actor actor, string effect) => AddOnce(Of(actor).Effect, effect);

    public void SetActorAddBuff(Actor actor, string addBuff) => AddOnce(Of(actor).AddBuff, addBuff);

    public void SetActorExeBuff(Actor actor, string exeBuff) => AddOnce(Of(actor).ExeBuff, exeBuff);

    public void RemoveActorBuff(Actor actor, string removeBuff)
    {
        if (!actorDataDic.TryGetValue(actor, out var data))
            return;
        data.AddBuff.Remove(removeBuff);
        data.ExeBuff.Remove(removeBuff);
    }

    public void SetInitActorProp(Actor actor, string state)
    {
        var data = Of(actor);
        data.initActorProp.Clear();
        foreach (var (name, value, _) in Properties(state))
            data.initActorProp[name] = value;
    }

    public void SetInitTeamProp(Team team, string state)
    {
        var data = Of(team.TeamId);
        data.initTeamProp.Clear();
        data.initTeamProp.AddRange(Entries(state));
    }

    public void SetCastingSkillId(int teamID, int id) => Of(teamID).castingSkillId = id;

    /// <summary>
    /// Returns the record of a figure, with its current properties. Returns null for an unknown figure.
    /// </summary>
    public BattleActorData? GetData(int actorID)
    {
        foreach (var (actor, data) in actorDataDic)
        {
            if (actor.Id != actorID)
                continue;
            SetcurrentActorProp(data, actor.GetActorProp());
            return data;
        }
        return null;
    }

    public BattleTeamData? GetTeamData(int teamID) => teamDataDic.GetValueOrDefault(teamID);

    public static void SetcurrentActorProp(BattleActorData data, string state)
    {
        if (state.Length == 0)
            return;
        List<string> fresh = [];
        List<string> changed = [];
        List<string> same = [];
        foreach (var (name, value, entry) in Properties(state))
        {
            var label = string.Format(
                Name,
                name + ": " + new string(' ', Math.Max(0, (ValueColumn - name.Length + Narrow - 1) / Narrow) * 4)
            );
            if (!data.initActorProp.TryGetValue(name, out var before))
                fresh.Add(API.Text.GetUIString(Fresh, entry));
            else if (before == value)
                same.Add(label + value);
            else
                changed.Add($"{label}{before}\t\t»\t\t{API.Text.GetUIString(Changed, value)}");
        }
        data.actorPropContentList.Clear();
        data.actorPropContentList.AddRange([.. fresh, .. changed, .. same]);
    }

    public static void SetcurrentTeamProp(BattleTeamData? data, string state)
    {
        if (data is null || state.Length == 0)
            return;
        var known = Entries(state).ToLookup(data.initTeamProp.Contains);
        data.currentTeamProp.Clear();
        data.currentTeamProp.AddRange([
            .. known[false].Select(static entry => API.Text.GetUIString(Fresh, entry)),
            .. known[true],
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

    BattleActorData Of(Actor actor) =>
        actorDataDic.TryGetValue(actor, out var data) ? data : actorDataDic[actor] = new();

    BattleTeamData Of(int team) => teamDataDic.TryGetValue(team, out var data) ? data : teamDataDic[team] = new();

    static string[] Entries(string state) => state.Split(';', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Returns the properties. Entries that are not of the form "name:value" are left out.</summary>
    static IEnumerable<(string Name, string Value, string Entry)> Properties(string state)
    {
        foreach (var entry in Entries(state))
            if (entry.Split(':') is [var name, var value])
                yield return (name, value, entry);
    }
}
