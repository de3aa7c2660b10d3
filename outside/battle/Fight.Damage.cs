namespace Outside.Battle;

// The blows and shots of figures, and what they do to the enemy.
sealed partial class Fight
{
    /// <summary>
    /// The most damage that a figure can take in a step, in thousandths of a soldier. No figure has that many soldiers.
    /// </summary>
    const int MaxHurt = 1 << 28;

    // Chances in thousandths. Effects on them are in percent.
    const int LowestHitChance = 100;
    const int Always = 1000;
    const int ThousandthsOfPercent = 10;

    /// <summary>Milliseconds after which all damage begins to grow, so that equal armies also come to an end.</summary>
    const int LongBattle = 20_000;

    /// <summary>Milliseconds after <see cref="LongBattle"/> until the damage has doubled.</summary>
    const int DamageGrowthTime = 10_000;

    /// <summary>How far a figure must run before its next blow counts as a charge.</summary>
    const int RunBeforeCharge = Fixed.One / 2;

    // The parameter of the message about an attack.
    const string UsualBlow = "0";
    const string ChargingBlow = "1";

    void Attack(Figure me, Figure enemy, Weapon weapon, bool isShot)
    {
        me.UntilNextBlow +=
            weapon.Pause * Percent / Math.Max(MinSpeedPercent, Percent + me.Team[EffectKind.AttackSpeed]);
        if (isShot)
            me.Ammunition--;
        var isCharge = !isShot && me.Trait.Charge > 0 && me.ChargeDistance >= RunBeforeCharge;
        messages?.ReportFigure(FigureMessage.Attack, me.Id - 1, isCharge ? ChargingBlow : UsualBlow);
        Strike(me, enemy, weapon, isShot, isCharge);
        if (isShot && me.Kind.Targets > 1)
            HurtNeighbours(me, enemy, weapon);
        me.ChargeDistance = 0;
    }

    /// <summary>Decides by chance whether a blow or shot hits.</summary>
    bool HasHit(Figure me, Figure enemy)
    {
        var team = me.Team;
        var other = enemy.Team;
        var hitChance =
            rules.Factors.HitBase + team.Data.Hit - other.Data.Dodge - other[EffectKind.Dodge] * ThousandthsOfPercent;
        hitChance = Math.Clamp(hitChance, LowestHitChance, Always) * (Percent + team[EffectKind.Hit]) / Percent;
        return chance.Between(min: 0, MaxChance, step, me.Key, HitDraw) < hitChance;
    }

    void Strike(Figure me, Figure enemy, Weapon weapon, bool isShot, bool isCharge)
    {
        var team = me.Team;
        var other = enemy.Team;
        if (!HasHit(me, enemy))
        {
            ReportEffect(PairEffect.Dodge, me, enemy, soldiers: 0);
            return;
        }
        var damage = Damage(me, enemy, weapon, isShot);
        if (!me.HasStruck)
            damage = damage * (Percent + team[EffectKind.FirstBlow]) / Percent;
        me.HasStruck = true;
        if (isCharge)
        {
            damage = damage * (Percent + me.Trait.Charge) / Percent;
            enemy.DazedBy = Math.Max(enemy.DazedBy, me.Trait.Daze);
        }
        var criticalChance =
            team.Data.Critical
            - other.Data.Steadiness
            + (team[EffectKind.Critical] + me.Trait.Critical) * ThousandthsOfPercent;
        if (chance.Between(min: 0, MaxChance, step, me.Key, CriticalDraw) < criticalChance)
        {
            damage = damage * rules.Factors.CriticalPercent / Percent;
            ReportEffect(PairEffect.Critical, me, enemy, (int)Math.Min(damage, MaxHurt) / Figure.OneSoldier);
        }
        AddDamage(me, enemy, damage);
    }

    /// <summary>
    /// Hurts figures near the target after a shot that can hit several. Only figures of the target's own team are hit,
    /// and they take half of the damage.
    /// </summary>
    void HurtNeighbours(Figure me, Figure enemy, Weapon weapon)
    {
        var remainingTargets = me.Kind.Targets - 1;
        var blast = Fixed.OfThousandths(me.Kind.Blast);
        foreach (var other in enemy.Team.Figures)
        {
            if (remainingTargets == 0)
                return;
            if (other == enemy || !other.Alive || Fixed.Length(other.X - enemy.X, other.Z - enemy.Z) > blast)
                continue;
            AddDamage(me, other, Damage(me, other, weapon, isShot: true) / 2);
            remainingTargets--;
        }
    }

    /// <summary>Returns the damage of a blow or shot, in thousandths of a soldier.</summary>
    long Damage(Figure me, Figure enemy, Weapon weapon, bool isShot)
    {
        var team = me.Team;
        var other = enemy.Team;
        var factors = rules.Factors;
        var (attack, defence) = Debug.isDisableHeroAttr == 0 ? (team.Data.Attack, other.Data.Defence) : (0, 0);
        defence =
            defence
            * Math.Max(0, Percent + other[EffectKind.Defence])
            / Percent
            * (Percent - me.Trait.Pierce)
            / Percent;
        // Losses only reduce half of the strength, otherwise the last few soldiers would fight on for minutes.
        var soldiers = (me.Soldiers + me.SoldiersAtStart) / 2L * luck[(int)team.Side] / Percent;
        var damage = soldiers * weapon.Strength * (Percent + attack) / (Percent + defence) * factors.DamageScale / pace;
        if (time > LongBattle)
            damage += damage * (time - LongBattle) / DamageGrowthTime * (time - LongBattle) / DamageGrowthTime;
        damage =
            damage
            * rules.AdvantageOf(team.Data.SoldierType, other.Data.SoldierType)
            / Percent
            * terrainEffects[team.Data.SoldierType].Attack
            / Percent;
        // Each blow or shot is up to a tenth weaker or stronger than the average one.
        damage = team.AfterMorale(damage) * chance.Between(min: 90, max: 110, step, me.Key, DamageDraw) / Percent;
        var attackPercent = Percent + team[EffectKind.Attack] + team[EffectKind.Pack] * standingTeams[(int)team.Side];
        if (team.Hunts == other.Data.SoldierType)
            attackPercent += team[EffectKind.Hunt];
        var damagePercent = Percent + other[EffectKind.Hurt] - (isShot ? enemy.Trait.Cover : 0);
        return damage * Math.Max(0, attackPercent) / Percent * Math.Max(0, damagePercent) / Percent;
    }

    /// <param name="soldiers">The damage or healing, in soldiers.</param>
    void ReportEffect(PairEffect effect, Figure source, Figure target, int soldiers) =>
        messages?.ReportPair(
            FigureMessage.Effect,
            source.Id - 1,
            target.Id - 1,
            $"{Text((int)effect)}|{Text(soldiers)}|0"
        );

    static void AddDamage(Figure me, Figure enemy, long damage)
    {
        damage = Math.Clamp(damage, 1, MaxHurt);
        enemy.Hurt = (int)Math.Min(enemy.Hurt + damage, MaxHurt);
        enemy.HurtBy = me;
        me.Team.Damage += damage;
    }

    void ApplyDamage(Figure me)
    {
        var hadFallen = !me.Alive;
        var soldiersBefore = me.Soldiers;
        me.Living = Math.Max(0, me.Living - me.Hurt);
        me.Team.LostSoldiers += soldiersBefore - me.Soldiers;
        soldiersBefore = me.Soldiers;
        // A figure that falls in this step can't be healed in the same step.
        if (me.Alive || hadFallen)
            me.Living = Math.Min(me.Start, me.Living + me.Healed);
        me.Team.Restored += me.Soldiers - soldiersBefore;
        if (me.DazedBy > 0)
            me.DazedUntil = time + me.DazedBy;
        me.Hurt = 0;
        me.Healed = 0;
        me.DazedBy = 0;
        if (hadFallen && me.Alive)
        {
            me.State = FigureState.Idle;
            messages?.ReportFigure(FigureMessage.Revive, me.Id - 1);
        }
        if (hadFallen || me.Alive)
            return;
        me.State = FigureState.Dead;
        me.Target = null;
        me.VelocityX = me.VelocityZ = 0;
        messages?.ReportFigure(FigureMessage.Dead, me.Id - 1, Text(me.HurtBy?.Id ?? -1));
    }
}
