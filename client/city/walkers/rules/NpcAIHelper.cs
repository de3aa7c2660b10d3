namespace Ordovan.Logic.InnerCity.AI;

/// <summary>
/// Small actions of the people in the city. A row of the table lists the conditions, and what the person with that ID
/// does then.
/// </summary>
public sealed class NpcAIHelper
{
    readonly Dictionary<int, ObejctAI> mSceneObject = [];
    readonly Dictionary<ActionType, ActionBase> mActions = [];

    public void Init(IEnumerable<PathingObject> walkers)
    {
        foreach (var action in new ActionBase[] { new AnimationAction(), new AudioAction() })
            mActions[action.GetActionType()] = action;
        foreach (var walker in walkers)
            if (!mSceneObject.ContainsKey(walker.GetNpcID()))
                CreatePathingObject(walker, walker.GetNpcID());
    }

    public void Destroy()
    {
        foreach (var rules in mSceneObject.Values)
            rules.Destroy();
        mSceneObject.Clear();
        mActions.Clear();
    }

    /// <summary>Creates the rules for a person's small actions. Returns null if the table has none for them.</summary>
    public PathingObjectAI? CreatePathingObject(PathingObject walker, int id)
    {
        if (GetNpcAIConfInfo(id) is not { } row)
            return null;
        if (mSceneObject.Remove(id, out var oldRules))
            oldRules.Destroy();
        var rules = new PathingObjectAI(row, walker);
        mSceneObject[id] = rules;
        rules.Init(this);
        return rules;
    }

    public static ConditionBase? CreateCondition(ConditionType type) =>
        type switch
        {
            ConditionType.TimeSpace => new TimeSpaceCondition(),
            ConditionType.SpecialPosition => new PositionCondition(),
            ConditionType.BeClick => new OnClickCondition(),
            _ => null,
        };

    public ActionBase? CreateAction(ActionType type) => mActions.GetValueOrDefault(type);

    public static NpcAIConfInfo? GetNpcAIConfInfo(int id) => Tables.Get<NpcAIConfSerializer>()?.GetNpcAIConfInfo(id);

    public static NpcConditionInfo? GetNpcConditionInfo(int id) =>
        Tables.Get<NpcConditionSerializer>()?.GetNpcCondition(id);

    public static NpcActionInfo? GetNpcActionInfo(int id) => Tables.Get<NpcActionSerializer>()?.GetNpcAction(id);
}

/// <summary>The rules of an object in the city: the conditions, and what the object does when they are met.</summary>
public abstract class ObejctAI(NpcAIConfInfo row)
{
    public NpcAIConfInfo npcAIConfInfo { get; } = row;

    public virtual void Init(NpcAIHelper helper)
    {
        npcAIHelper = helper;
        SetCondition();
    }

    /// <summary>Creates the conditions that the table lists, and waits for them.</summary>
    public abstract void SetCondition();

    public virtual void Destroy() => npcAIHelper = null;

    // ---------- not in use

    public int GetAIConfID() => npcAIHelper is null ? 0 : npcAIConfInfo.ID;

    public NpcAIHelper? npcAIHelper { get; private set; }
}

/// <summary>
/// The rules of one person. When a condition triggers while all others are true, all actions are performed.
/// </summary>
public sealed class PathingObjectAI(NpcAIConfInfo row, PathingObject walker) : ObejctAI(row)
{
    readonly Dictionary<int, ConditionBase> conditions = [];
    readonly List<(ActionBase Action, NpcActionInfo Row)> actions = [];

    public PathingObject pathingObject { get; } = walker;

    public override void Init(NpcAIHelper helper)
    {
        foreach (var id in npcAIConfInfo.Actions)
            if (NpcAIHelper.GetNpcActionInfo(id) is { } row && helper.CreateAction((ActionType)row.Type) is { } action)
                actions.Add((action, row));
        base.Init(helper);
    }

    public override void SetCondition()
    {
        foreach (var id in npcAIConfInfo.Conditions)
        {
            if (conditions.ContainsKey(id) || NpcAIHelper.GetNpcConditionInfo(id) is not { } row)
                continue;
            if (NpcAIHelper.CreateCondition((ConditionType)row.Type) is not { } condition)
                continue;
            conditions.Add(id, condition);
            condition.On<int>(ConditionBase.TriggerCondition, OnTrigger);
            condition.Init(row, pathingObject);
        }
    }

    void OnTrigger(int triggeredId)
    {
        if (!pathingObject.Alive)
            return;
        foreach (var (id, condition) in conditions)
            if (id != triggeredId && !condition.Condition())
                return;
        foreach (var (action, row) in actions)
            action.DoAction(row, pathingObject);
    }

    public override void Destroy()
    {
        foreach (var condition in conditions.Values)
            condition.Destroy();
        conditions.Clear();
        actions.Clear();
        base.Destroy();
    }
}
