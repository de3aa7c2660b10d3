using System.Text.Json.Serialization;

namespace Outside.Battle;

// Rows of the texts about skills. Shares are in percent, chances in thousandths, times in milliseconds.

/// <summary>
/// The way in which a skill is used: as a passive skill or as a command, each once before the first step, or during the
/// battle.
/// </summary>
public enum SkillStage
{
    Passive,
    Command,
    Fight,
}

/// <summary>
/// The value that an effect changes, in percent. <see cref="Strike"/> and the kinds after it act only once, and don't
/// last.
/// </summary>
public enum EffectKind
{
    /// <summary>The damage that the team does.</summary>
    Attack,

    /// <summary>The damage that the team takes.</summary>
    Hurt,
    Defence,
    Speed,
    AttackSpeed,
    Hit,
    Dodge,
    Critical,

    /// <summary>The damage of each figure's first blow that hits.</summary>
    FirstBlow,

    /// <summary>
    /// The damage to soldiers of the type <see cref="SkillEffect.Against"/>, whom the team prefers to attack.
    /// </summary>
    Hunt,

    /// <summary>Additional damage for each team on the hero's side that still has soldiers.</summary>
    Pack,

    /// <summary>The team can neither walk nor fight.</summary>
    Dizzy,

    /// <summary>The team can't walk, but it can fight enemies within its reach.</summary>
    Immobilised,

    /// <summary>
    /// An additional hit on each figure of the target, with a share of the damage that all figures of the hero's own
    /// team do in one blow.
    /// </summary>
    Strike,

    /// <summary>Restores a part of the lost soldiers, but not in figures that have fallen.</summary>
    Heal,

    /// <summary>Revives fallen figures with a part of their soldiers.</summary>
    Revive,
}

/// <summary>
/// The teams that an effect works on. The strongest enemy has the most soldiers left, and the weakest friend has lost
/// the greatest part.
/// </summary>
public enum EffectTarget
{
    Self,
    Army,
    Enemies,
    NearestEnemy,
    StrongestEnemy,
    WeakestFriend,
}

/// <summary>The conditions for using a skill. Percentages of soldiers are those of a whole side.</summary>
public enum SkillConditionKind
{
    OwnSoldiersBelow,
    EnemySoldiersBelow,
    AfterTime,
    AnyoneHurt,
    AnyoneFallen,
}

/// <summary>The property of a team that decides whether an effect works on it.</summary>
public enum EffectConditionKind
{
    SoldierType,
    SoldiersBelow,
}

/// <summary>The rule for a team that gets a second effect of the same class.</summary>
public enum ClassRule
{
    Adds,
    StrongerWins,
    Refused,
}

/// <summary>A skill of heroes.</summary>
/// <param name="First">Milliseconds until the skill can be used for the first time.</param>
/// <param name="Repeat">Milliseconds until the skill can be used again, or 0 if it works only once.</param>
/// <param name="Start">Strength at the first level. Each further level adds Step.</param>
public sealed record Skill(
    int Id,
    SkillStage Stage,
    int First,
    int Repeat,
    int Chance,
    int[] Conditions,
    int[] Effects,
    int Start = 0,
    int Step = 0
);

/// <summary>A condition for using a skill.</summary>
/// <param name="Value">The percentage of soldiers below which the condition is met, or for <see
/// cref="SkillConditionKind.AfterTime"/> the milliseconds since the battle began. The other kinds don't use it.</param>
public sealed record SkillCondition(int Id, SkillConditionKind Kind, int Value);

/// <summary>An effect of a skill.</summary>
/// <param name="Class">The number of its <see cref="EffectClass"/>.</param>
/// <param name="Share">The part of the skill's strength that this effect has. A negative one reduces the value.</param>
/// <param name="Duration">Milliseconds, or 0 for the rest of the battle. Effects that act only once don't use
/// it.</param>
public sealed record SkillEffect(
    int Id,
    EffectKind Kind,
    EffectTarget Target,
    int Class,
    int[] Conditions,
    int Share = 100,
    int Duration = 0,
    int Against = -1
)
{
    [JsonIgnore]
    public bool AtOnce => Kind >= EffectKind.Strike;
}

/// <summary>A class of effects, with the rule for several of them on one team.</summary>
/// <param name="Good">Not in use: whether the effects help the team.</param>
public sealed record EffectClass(int Class, bool Good, ClassRule Rule);

/// <summary>A condition for an effect, which each target must meet.</summary>
/// <param name="Value">A type of soldiers, or the percentage of soldiers below which the condition is met.</param>
public sealed record EffectCondition(int Id, EffectConditionKind Kind, int Value);

/// <summary>A lasting effect on a team.</summary>
sealed record Buff(SkillEffect Effect, int Strength, int Until);
