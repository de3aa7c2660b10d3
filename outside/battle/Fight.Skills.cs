/*
 * Decides which hero skills are used and turns them into buffs, damage or healing. RunStage,
 * before the first update, and UseSkills, in each step, gather skills in usedSkills;
 * ApplyUsedSkills then picks their targets, applies the effects and empties the list. Lasting
 * effects become buffs, which count in the team's summed effects until EndBuffs removes them.
 * Healing is only collected in Figure.Healed, and Step hands it to ApplyDamage after the figures
 * have moved. Step calls EndBuffs before UseSkills, so an expired buff can't block a new one of
 * its class.
 */
namespace Outside.Battle;

// The heroes' skills. All skills that are used in a step are chosen before any of them takes effect.
sealed partial class Fight
{
    /// <summary>
    /// Milliseconds until a hero tries again to use a skill that its conditions or chance have prevented.
    /// </summary>
    const int RetryMilliseconds = 1000;

    const int Millionths = 1_000_000;

    readonly List<(Team Team, Skill Skill, int Level)> usedSkills = [];
    /// <summary>
    /// The lowest stage that RunStage still accepts. Stages can be skipped, but not repeated or
    /// made up for later.
    /// </summary>
    SkillStage nextStage;

    /// <summary>
    /// Uses the passive skills or the commands. Each stage is possible once, in this order, before the first step.
    /// </summary>
    public void RunStage(SkillStage stage)
    {
        if (updates > 0 || stage < nextStage || Debug.isDisableHeroSkill != 0)
            return;
        // The stage is used up even if no skill turns out to be ready. Only the conditions count
        // here; chance and waiting times belong to UseSkills.
        nextStage = stage + 1;
        foreach (var team in Teams)
        foreach (var (skill, level) in team.Skills)
            if (skill.Stage == stage && IsReady(team, skill))
                usedSkills.Add((team, skill, level));
        ApplyUsedSkills();
    }

    void UseSkills(int milliseconds)
    {
        if (Debug.isDisableHeroSkill != 0)
            return;
        foreach (var team in Teams)
        {
            for (var i = 0; i < team.Skills.Length; i++)
            {
                var (skill, level) = team.Skills[i];
                // This comes before the countdown, so the waiting time stands still while the team
                // is dizzy.
                if (skill.Stage != SkillStage.Fight || team.Soldiers == 0 || team.Is(EffectKind.Dizzy))
                    continue;
                // Waits start at the skill's First value and are checked once per step, so they
                // round up to whole steps: 250 ms with steps of 100 ms goes 150, 50, -50, and the
                // skill is tried in the third step. The excess of 50 ms is dropped, because a new
                // wait is set below.
                if ((team.Waits[i] -= milliseconds) > 0)
                    continue;
                // If the skill's conditions are not met, or chance decides against it, try again soon.
                var isReady =
                    IsReady(team, skill)
                    && chance.Between(min: 0, MaxChance, step, KeyOf(team), SkillDraw + i * DrawsOfSkill)
                        < skill.Chance;
                if (!isReady)
                {
                    team.Waits[i] = RetryMilliseconds;
                    continue;
                }
                // Without a repeat time the skill is used once. A battle lasts at most 1000
                // updates of 1000 ms, so a wait of int.MaxValue can't run out.
                team.Waits[i] = skill.Repeat > 0 ? skill.Repeat : int.MaxValue;
                usedSkills.Add((team, skill, level));
            }
        }
        ApplyUsedSkills();
    }

    /// <summary>
    /// Place % Places takes away the 5 that CreateTeam adds for defenders, so opposite teams differ
    /// only in the side's bit. Place 7 gives 2 * 64 = 128, plus that bit if its side has it.
    /// </summary>
    int KeyOf(Team team) => KeyOf(team.Side) | team.Place % Places * KeysOfTeam;

    /// <summary>
    /// All conditions must be met. Ids that the rules don't know and kinds without a case below
    /// don't prevent the skill, and neither does an empty list.
    /// </summary>
    bool IsReady(Team team, Skill skill)
    {
        foreach (var id in skill.Conditions)
        {
            if (!rules.SkillConditions.TryGetValue(id, out var condition))
                continue;
            // PercentLeft rounds down, so even the smallest loss gives 99 or less and counts as
            // hurt. The comparisons are strict: with a value of 50, exactly 50 percent is not yet
            // below.
            var isMet = condition.Kind switch
            {
                SkillConditionKind.OwnSoldiersBelow => PercentLeft(team.Side) < condition.Value,
                SkillConditionKind.EnemySoldiersBelow => PercentLeft(Other(team.Side)) < condition.Value,
                SkillConditionKind.AfterTime => time >= condition.Value,
                SkillConditionKind.AnyoneHurt => PercentLeft(team.Side) < Percent,
                SkillConditionKind.AnyoneFallen => HasFallen(team.Side),
                _ => true,
            };
            if (!isMet)
                return false;
        }
        return true;
    }

    static Side Other(Side side) => side == Side.Attack ? Side.Defense : Side.Attack;

    /// <summary>Returns the percentage of a side's soldiers that are left.</summary>
    int PercentLeft(Side side)
    {
        // The sums are in thousandths of soldiers, so they need a long: 30,000 soldiers times 1000
        // times 100 is already more than an int holds.
        var living = 0L;
        var all = 0L;
        foreach (var figure in Figures)
            if (figure.Team.Side == side)
                (living, all) = (living + figure.Living, all + figure.Start);
        return all == 0 ? 0 : (int)(living * Percent / all);
    }

    /// <summary>
    /// Returns whether a side has fallen figures that can be revived. If all figures of a team have fallen, none of
    /// them can.
    /// </summary>
    bool HasFallen(Side side)
    {
        // Teams without soldiers are left out here just as in TargetsOf, which doesn't offer them
        // as friends to revive.
        foreach (var figure in Figures)
            if (figure.Team.Side == side && !figure.Alive && figure.Team.Soldiers > 0)
                return true;
        return false;
    }

    void ApplyUsedSkills()
    {
        if (usedSkills.Count == 0)
            return;
        // Choose all targets first, because the first effect would already change the state that they are chosen by.
        var chosen = usedSkills.ConvertAll(skill => ChooseTargets(skill.Team, skill.Skill, skill.Level));
        // ConvertAll has already run for the whole list, so chosen[i] belongs to usedSkills[i] and
        // stays as it is while the effects below change the teams.
        for (var i = 0; i < usedSkills.Count; i++)
        {
            var (team, skill, _) = usedSkills[i];
            team.SkillsUsed++;
            messages?.ReportTeam(TeamMessage.UseSkill, team, Text(skill.Id));
            // A buff with a duration of 3000 that is added at time 1500 ends in the first step
            // whose time reaches 4500. Without a duration it lasts for the whole battle.
            foreach (var (to, effect, strength) in chosen[i])
                if (effect.AtOnce)
                    ApplyAtOnce(team, to, effect, strength);
                else
                    AddBuff(to, new(effect, strength, effect.Duration > 0 ? time + effect.Duration : int.MaxValue));
        }
        usedSkills.Clear();
    }

    List<(Team To, SkillEffect Effect, int Strength)> ChooseTargets(Team team, Skill skill, int level)
    {
        var chosen = new List<(Team, SkillEffect, int)>();
        foreach (var id in skill.Effects)
        {
            if (!rules.Effects.TryGetValue(id, out var effect))
                continue;
            // Level 1 gives just the start value. With Start 200, Step 50, level 3 and a share of
            // 50, the strength is (200 + 100) * 50 / 100 = 150.
            var strength = (skill.Start + skill.Step * (level - 1)) * effect.Share / Percent;
            // The conditions are checked after the choice, so if the nearest enemy doesn't meet
            // them, the effect is lost and no other enemy takes its place.
            foreach (var target in TargetsOf(team, effect))
                if (MeetsConditions(target, effect))
                    chosen.Add((target, effect, strength));
        }
        return chosen;
    }

    IEnumerable<Team> TargetsOf(Team team, SkillEffect effect)
    {
        var friends = Teams.Where(other => other.Side == team.Side && other.Soldiers > 0);
        var enemies = Teams.Where(other => other.Side != team.Side && other.Soldiers > 0);
        // Distances use the middles that FindMiddle has set in Begin or at the start of the step.
        // Soldiers are negated so that the smallest value is the strongest team. The last case
        // finds the friend with the smallest share of soldiers left, possibly the team itself: 30
        // of 100 (300,000) comes before 200 of 400 (500,000).
        return effect.Target switch
        {
            EffectTarget.Self => [team],
            EffectTarget.Army => friends,
            EffectTarget.Enemies => enemies,
            EffectTarget.NearestEnemy => Least(enemies, other => Fixed.Length(other.X - team.X, other.Z - team.Z)),
            EffectTarget.StrongestEnemy => Least(enemies, static other => -other.Soldiers),
            _ => Least(friends, static other => (long)other.Soldiers * Millionths / Math.Max(1, other.Data.Soldiers)),
        };

        // If two teams are equal, the place in the army decides. Both sides count these places in the same way, so
        // neither has an advantage.
        static IEnumerable<Team> Least(IEnumerable<Team> teams, Func<Team, long> value) =>
            teams.OrderBy(value).ThenBy(static other => other.Place).Take(1);
    }

    bool MeetsConditions(Team team, SkillEffect effect)
    {
        foreach (var id in effect.Conditions)
        {
            if (!rules.EffectConditions.TryGetValue(id, out var condition))
                continue;
            // Multiplying both sides avoids rounding: 40 of 100 soldiers are below 50 percent,
            // because 4000 < 5000.
            var isMet = condition.Kind switch
            {
                EffectConditionKind.SoldierType => team.Data.SoldierType == condition.Value,
                _ => team.Soldiers * (long)Percent < team.Data.Soldiers * (long)condition.Value,
            };
            if (!isMet)
                return false;
        }
        return true;
    }

    // ---------- lasting effects

    void AddBuff(Team team, Buff buff)
    {
        // Classes without a rule add up. For the others a team keeps one buff per class, so the
        // existing one has to give way or the new one is dropped.
        var rule = rules.Classes.GetValueOrDefault(buff.Effect.Class)?.Rule ?? ClassRule.Adds;
        if (
            rule != ClassRule.Adds
            && team.Buffs.Find(other => other.Effect.Class == buff.Effect.Class) is { } existingBuff
        )
        {
            // Strength counts without its sign: -30 holds out against 20 but gives way to -40. If
            // both are equally strong, the newer one wins.
            if (rule == ClassRule.Refused || Math.Abs(existingBuff.Strength) > Math.Abs(buff.Strength))
                return;
            // The new effect is as strong as the old one, so only its time begins anew.
            if (existingBuff.Effect == buff.Effect && existingBuff.Strength == buff.Strength)
            {
                // Effect and strength are unchanged, so there is nothing to sum again or to
                // report.
                team.Buffs[team.Buffs.IndexOf(existingBuff)] = buff;
                return;
            }
            RemoveBuff(team, existingBuff);
        }
        team.Buffs.Add(buff);
        messages?.ReportTeam(TeamMessage.AddBuff, team, Text(buff.Effect.Id));
        team.SumEffects();
    }

    void RemoveBuff(Team team, Buff buff)
    {
        team.Buffs.Remove(buff);
        messages?.ReportTeam(TeamMessage.RemoveBuff, team, Text(buff.Effect.Id));
        team.SumEffects();
    }

    /// <summary>
    /// Runs backwards, because RemoveBuff shortens the list during the loop.
    /// </summary>
    void EndBuffs()
    {
        foreach (var team in Teams)
            for (var i = team.Buffs.Count - 1; i >= 0; i--)
                if (team.Buffs[i].Until <= time)
                    RemoveBuff(team, team.Buffs[i]);
    }

    // ---------- immediate effects

    void ApplyAtOnce(Team from, Team to, SkillEffect effect, int strength)
    {
        messages?.ReportTeam(TeamMessage.ExecuteBuff, to, Text(effect.Id));
        // One figure has to be named as the origin of the damage. If none is alive, the first one
        // serves.
        var source = Array.Find(from.Figures, static figure => figure.Alive) ?? from.Figures[0];
        foreach (var figure in to.Figures)
        {
            // Reviving works only on fallen figures, and everything else only on living ones.
            if (figure.Alive == (effect.Kind == EffectKind.Revive))
                continue;
            switch (effect.Kind)
            {
                case EffectKind.Strike:
                    // All figures of the team strike together.
                    var canShoot = from.Data.Ammunition > 0;
                    // Each living target gets the full blow: a damage of 200 from 3 living figures
                    // at strength 150 is 200 * 3 * 150 / 100 = 900.
                    AddDamage(
                        source,
                        figure,
                        Damage(source, figure, canShoot ? from.Data.Remote : from.Data.Melee, canShoot)
                            * from.Figures.Count(static own => own.Alive)
                            * strength
                            / Percent
                    );
                    break;
                case EffectKind.Heal:
                    // Healing restores a share of what is missing, reviving a share of the start.
                    // With 4000 of 10,000 left, a heal of 50 gives 3000. Several heals in one step
                    // add up.
                    figure.Healed += (int)((long)(figure.Start - figure.Living) * strength / Percent);
                    break;
                case EffectKind.Revive:
                    figure.Healed += (int)((long)figure.Start * strength / Percent);
                    break;
            }
            if (figure.Healed > 0)
                ReportEffect(PairEffect.Healing, figure, figure, figure.Healed / Figure.OneSoldier);
        }
    }
}
