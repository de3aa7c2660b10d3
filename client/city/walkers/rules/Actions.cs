namespace Ordovan.Logic.InnerCity.AI;

/// <summary>
/// The kinds of actions that people in the city can perform. The last three aren't implemented and do nothing.
/// </summary>
public enum ActionType
{
    PlayAnimation = 0,
    PlayAudio = 1,

    /// <summary>Not in use: the person shows an effect.</summary>
    PlayEffect = 2,

    /// <summary>Not in use: the person talks with somebody.</summary>
    Talk = 3,

    /// <summary>Not in use: the person says something.</summary>
    Speek = 4,
}

/// <summary>An action that people in the city perform by a rule. The same object is used for all of them.</summary>
public abstract class ActionBase(ActionType type)
{
    public ActionType GetActionType() => type;

    public abstract void DoAction(NpcActionInfo row, PathingObject walker);
}

/// <summary>The action that plays an animation of the person.</summary>
public sealed class AnimationAction() : ActionBase(ActionType.PlayAnimation)
{
    public override void DoAction(NpcActionInfo row, PathingObject walker) => walker.PlayAnimation(row.Params);
}

/// <summary>The action that plays a sound of the person.</summary>
public sealed class AudioAction() : ActionBase(ActionType.PlayAudio)
{
    public override void DoAction(NpcActionInfo row, PathingObject walker) => walker.PlayAudio(row.Params);
}
