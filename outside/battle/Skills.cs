using System.Text.Json.Serialization;

namespace Outside.Battle;

// The rows of the texts about skills. Shares are in percent, chances in thousandths, times in milliseconds.

/// <summary>When a skill works: as long as its hero fights, from his first command on, or again and again in the fight.</summary>
public enum SkillStage { Passive, Command, Fight }

/// <summary>What an effect changes, and by how many percent. Those from <see cref="Strike"/> on happen at once and leave nothing behind.</summary>
public enum EffectKind
{
    /// <summary>The damage that its soldiers do, and that they take.</summary>
    Attack, Hurt,
    Defence, Speed, AttackSpeed, Hit, Dodge, Critical,
    /// <summary>The damage of each figure's first blow.</summary>
    FirstBlow,
    /// <summary>The damage done to soldiers of the type <see cref="SkillEffect.Against"/>, whom they look for first.</summary>
    Hunt,
    /// <summary>The damage, once for each own team that still stands.</summary>
    Pack,
    /// <summary>They can't do anything, or only not walk.</summary>
    Dizzy, Immobilised,

    /// <summary>Hits as a part of one blow of the hero's own soldiers.</summary>
    Strike,
    /// <summary>Brings back a part of the lost soldiers.</summary>
    Heal,
    /// <summary>Fallen figures stand up with a part of their soldiers.</summary>
    Revive,
}

/// <summary>Whom it reaches. The strongest enemy has the most soldiers left, the weakest friend has lost the greatest part of his.</summary>
public enum EffectTarget { Self, Army, Enemies, NearestEnemy, StrongestEnemy, WeakestFriend }

public enum SkillConditionKind { OwnSoldiersBelow, EnemySoldiersBelow, AfterTime, AnyoneHurt, AnyoneFallen }
public enum EffectConditionKind { SoldierType, SoldiersBelow }
/// <summary>What becomes of a second effect of the same class.</summary>
public enum ClassRule { Adds, StrongerWins, Refused }

/// <param name="Repeat">0: it works only once.</param>
/// <param name="Start">How strong it is on the first level, and what each further one adds.</param>
public sealed record Skill(int Id, SkillStage Stage, int First, int Repeat, int Chance, int[] Conditions, int[] Effects, int Start = 0, int Step = 0);
public sealed record SkillCondition(int Id, SkillConditionKind Kind, int Value);
/// <param name="Share">How much of the skill's strength it has; below 0 it takes away.</param>
/// <param name="Duration">0: as long as the battle.</param>
public sealed record SkillEffect(int Id, EffectKind Kind, EffectTarget Target, int Class, int[] Conditions, int Share = 100, int Duration = 0, int Against = -1)
{
    [JsonIgnore]
    public bool AtOnce => Kind >= EffectKind.Strike;
}
public sealed record EffectClass(int Class, bool Good, ClassRule Rule);
public sealed record EffectCondition(int Id, EffectConditionKind Kind, int Value);

/// <summary>An effect that lasts.</summary>
sealed record Buff(SkillEffect Effect, int Strength, int Until);
