namespace Outside.Battle;

// The actions of each figure in a step: it chooses an enemy, walks there and strikes.
sealed partial class Fight
{
    /// <summary>A figure looks for a better enemy once in this number of steps.</summary>
    const int StepsBetweenSearches = 8;

    /// <summary>The distance within which figures push each other away.</summary>
    const int FigureSpacing = Fixed.One / 4;

    const int MaxHurt = 1 << 28;

    /// <summary>Soldiers who can shoot do so beyond this multiple of their melee reach.</summary>
    const int RemoteBeyondMelee = 2;

    /// <summary>
    /// The divisor for the squared distance to enemies that the team hunts, so that they count as nearer.
    /// </summary>
    const int HuntedLookNearer = 4;

    /// <summary>
    /// The lowest percentage of their normal walking and attack speed to which effects can slow figures down.
    /// </summary>
    const int MinSpeedPercent = 20;

    /// <summary>Milliseconds after which all damage begins to grow, so that equal armies also come to an end.</summary>
    const int LongBattle = 20_000;

    /// <summary>Milliseconds after <see cref="LongBattle"/> until the damage has doubled.</summary>
    const int DamageGrowthTime = 10_000;

    /// <summary>How far a figure must run before its next blow counts as a charge.</summary>
    const int RunBeforeCharge = Fixed.One / 2;

    /// <summary>Milliseconds that the landing takes for flying soldiers without a row in the rules.</summary>
    const int DefaultLanding = 1000;

    /// <summary>The percentage of their speed at which riders move while they shoot.</summary>
    const int RidingSpeed = 60;

    /// <summary>The number of steps after which riders who shoot turn around.</summary>
    const int StepsOfRide = 25;

    void ChooseAction(Figure me, int milliseconds)
    {
        me.VelocityX = 0;
        me.VelocityZ = 0;
        if (me.UntilNextBlow > 0)
            me.UntilNextBlow -= milliseconds;
        if (me.Trait.Flies)
            LandIfDone(me);
        if (me.Team.Is(EffectKind.Dizzy) || time < me.DazedUntil)
        {
            me.State = FigureState.Dizzy;
            return;
        }
        if (time <= me.Team.Delay || me.LandsAt > 0)
        {
            me.State = FigureState.Idle;
            return;
        }
        if (
            me.Target is not { Alive: true }
            || !IsInReach(me, me.Target)
            || (step + me.Key % KeyOfSide) % StepsBetweenSearches == 0
        )
            ChooseEnemy(me);
        if (me.Target is not { } enemy)
        {
            me.State = FigureState.Idle;
            return;
        }
        StrikeOrApproach(me, enemy);
    }

    /// <summary>
    /// Fights the enemy if it is within reach. Otherwise walks to it, unless the team is immobilised.
    /// </summary>
    void StrikeOrApproach(Figure me, Figure enemy)
    {
        var data = me.Team.Data;
        var melee = Reach(data.Melee);
        var remote = Reach(data.Remote);
        var distance = Fixed.Length(enemy.X - me.X, enemy.Z - me.Z);
        var isShot =
            me.Ammunition > 0
            && remote > melee
            && (distance > melee * RemoteBeyondMelee || enemy.Trait.Flies || me.Trait.Flies);
        if (distance > (isShot ? remote : melee))
        {
            if (me.Team.Is(EffectKind.Immobilised))
                me.State = FigureState.Immobilised;
            else
                WalkTo(me, FigureState.Move, enemy.X, enemy.Z, Percent);
            return;
        }
        me.State = FigureState.Attack;
        me.LastAttack = isShot ? AttackKind.Remote : AttackKind.Melee;
        // Ride up and down in front of the enemy, and away if it comes close.
        if (isShot && me.Trait.ShootsRiding && !me.Team.Is(EffectKind.Immobilised))
            WalkTo(
                me,
                FigureState.MoveAttack,
                me.X + (distance < remote / 2 ? me.X - enemy.X : 0),
                me.Z + ((step / StepsOfRide + me.Key) % 2 == 0 ? Fixed.One : -Fixed.One),
                RidingSpeed
            );
        if (me.UntilNextBlow <= 0)
            Attack(me, enemy, isShot ? data.Remote : data.Melee, isShot);
    }

    void Attack(Figure me, Figure enemy, Weapon weapon, bool isShot)
    {
        me.UntilNextBlow +=
            weapon.Pause * Percent / Math.Max(MinSpeedPercent, Percent + me.Team[EffectKind.AttackSpeed]);
        if (isShot)
            me.Ammunition--;
        var isCharge = !isShot && me.Trait.Charge > 0 && me.ChargeDistance >= RunBeforeCharge;
        messages?.ReportFigure(FigureMessage.Attack, me.Id - 1, isCharge ? "1" : "0");
        Strike(me, enemy, weapon, isShot, isCharge);
        if (isShot && me.Kind.Targets > 1)
            HurtNeighbours(me, enemy, weapon);
        me.ChargeDistance = 0;
    }

    void WalkTo(Figure me, FigureState state, int toX, int toZ, int percent)
    {
        me.State = state;
        var (x, z) = Ground.NextPoint(me.X, me.Z, toX, toZ);
        var length = Math.Max(1, Fixed.Length(x - me.X, z - me.Z));
        var speed = (long)Fixed.OfThousandths(me.Team.Data.Speed * rules.Factors.SpeedScale / 10_000);
        speed =
            speed
            * terrainEffects[me.Team.Data.SoldierType].Speed
            / Percent
            * Math.Max(MinSpeedPercent, Percent + me.Team[EffectKind.Speed])
            / Percent
            * percent
            / Percent;
        // Without any morale a figure is half as fast.
        speed = speed * (500 + me.Team.Morale / 2) / 1000;
        me.VelocityX = (int)((x - me.X) * speed / length);
        me.VelocityZ = (int)((z - me.Z) * speed / length);
    }

    /// <summary>
    /// Lets a flying figure land once it has no ammunition left or its time is over, and turns it into soldiers on the
    /// ground.
    /// </summary>
    void LandIfDone(Figure me)
    {
        var change = rules.Changes.GetValueOrDefault(me.Kind.SubType);
        if (me.LandsAt == 0 && (me.Ammunition == 0 || change is not null && time >= change.After))
        {
            var landing = change?.Landing ?? DefaultLanding;
            me.LandsAt = time + landing;
            messages?.ReportFigure(FigureMessage.ChangeLayer, me.Id - 1, $"{Text(landing)}|0");
        }
        if (me.LandsAt == 0 || time < me.LandsAt)
            return;
        var newKind = rules.SoldierOf(change?.To ?? 0);
        (me.LandsAt, me.Kind, me.Trait, me.Ammunition) = (0, newKind, rules.TraitOf(newKind.ActorType), 0);
        messages?.ReportFigure(FigureMessage.Transform, me.Id - 1, Text(newKind.SubType));
    }

    static bool IsInReach(Figure me, Figure enemy) =>
        !enemy.Trait.Flies
        || enemy.LandsAt > 0
        || me.Ammunition > 0 && me.Team.Data.Remote.Range > me.Team.Data.Melee.Range;

    long Reach(Weapon weapon) => Fixed.OfThousandths(weapon.Range * rules.Factors.RangeScale / 10_000);

    /// <summary>
    /// Chooses the nearest enemy. Enemies count as nearer if the figure fights well against them, or if its team hunts
    /// them.
    /// </summary>
    void ChooseEnemy(Figure me)
    {
        Figure? best = null;
        var shortestDistance = long.MaxValue;
        var lowestDraw = 0u;
        foreach (var enemy in Figures)
        {
            if (!enemy.Alive || enemy.Team.Side == me.Team.Side || !IsInReach(me, enemy))
                continue;
            long x = enemy.X - me.X;
            long z = enemy.Z - me.Z;
            var distance =
                (x * x + z * z)
                / Math.Max(1, rules.AdvantageOf(me.Team.Data.SoldierType, enemy.Team.Data.SoldierType))
                * 100;
            if (me.Team.Hunts == enemy.Team.Data.SoldierType)
                distance /= HuntedLookNearer;
            if (distance > shortestDistance)
                continue;
            var draw = chance.Draw(step, me.Key, TargetDraw + enemy.Key % KeyOfSide * 8);
            if (distance < shortestDistance || draw < lowestDraw)
                (best, shortestDistance, lowestDraw) = (enemy, distance, draw);
        }
        if (best == me.Target)
            return;
        me.Target = best;
        if (best is not null)
            messages?.ReportFigure(FigureMessage.SwitchTarget, me.Id - 1);
    }

    /// <summary>Decides by chance whether a blow hits. The chances are in thousandths.</summary>
    bool HasHit(Figure me, Figure enemy)
    {
        var team = me.Team;
        var other = enemy.Team;
        var hitChance = rules.Factors.HitBase + team.Data.Hit - other.Data.Dodge - other[EffectKind.Dodge] * 10;
        hitChance = Math.Clamp(hitChance, 100, 1000) * (Percent + team[EffectKind.Hit]) / Percent;
        return chance.Between(0, MaxChance, step, me.Key, HitDraw) < hitChance;
    }

    void Strike(Figure me, Figure enemy, Weapon weapon, bool isShot, bool isCharge)
    {
        var team = me.Team;
        var other = enemy.Team;
        if (!HasHit(me, enemy))
        {
            messages?.ReportPair(FigureMessage.Effect, me.Id - 1, enemy.Id - 1, "0|0|0");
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
            team.Data.Critical - other.Data.Steadiness + (team[EffectKind.Critical] + me.Trait.Critical) * 10;
        if (chance.Between(0, MaxChance, step, me.Key, CriticalDraw) < criticalChance)
        {
            damage = damage * rules.Factors.CriticalPercent / Percent;
            messages?.ReportPair(
                FigureMessage.Effect,
                me.Id - 1,
                enemy.Id - 1,
                $"1|{Text((int)Math.Min(damage, MaxHurt) / 1000)}|0"
            );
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
            AddDamage(me, other, Damage(me, other, weapon, true) / 2);
            remainingTargets--;
        }
    }

    /// <summary>Returns the damage of a blow, in thousandths of a soldier.</summary>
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
        var soldiers = (me.Soldiers + me.Start / 1000) / 2L * luck[(int)team.Side] / Percent;
        var damage = soldiers * weapon.Strength * (100 + attack) / (100 + defence) * factors.DamageScale / pace;
        if (time > LongBattle)
            damage += damage * (time - LongBattle) / DamageGrowthTime * (time - LongBattle) / DamageGrowthTime;
        damage =
            damage
            * rules.AdvantageOf(team.Data.SoldierType, other.Data.SoldierType)
            / Percent
            * terrainEffects[team.Data.SoldierType].Attack
            / Percent;
        damage = damage * (500 + team.Morale / 2) / 1000 * chance.Between(90, 110, step, me.Key, DamageDraw) / Percent;
        var attackPercent = Percent + team[EffectKind.Attack] + team[EffectKind.Pack] * standingTeams[(int)team.Side];
        if (team.Hunts == other.Data.SoldierType)
            attackPercent += team[EffectKind.Hunt];
        var damagePercent = Percent + other[EffectKind.Hurt] - (isShot ? enemy.Trait.Cover : 0);
        return damage * Math.Max(0, attackPercent) / Percent * Math.Max(0, damagePercent) / Percent;
    }

    static void AddDamage(Figure me, Figure enemy, long damage)
    {
        damage = Math.Clamp(damage, 1, MaxHurt);
        enemy.Hurt = (int)Math.Min(enemy.Hurt + damage, MaxHurt);
        enemy.HurtBy = me;
        me.Team.Damage += damage;
    }

    /// <summary>Moves all figures, and pushes apart those that are too close to each other.</summary>
    void Walk(int milliseconds)
    {
        foreach (var me in Figures)
            if (me.Alive)
                pushes[me.Id - 1] = FindPush(me);
        foreach (var me in Figures)
            if (me.Alive)
                Move(me, milliseconds);
    }

    (int X, int Z)[] pushes => field ??= new (int, int)[Figures.Length];

    /// <summary>Returns the velocity at which the figures nearby push this one away.</summary>
    (int X, int Z) FindPush(Figure me)
    {
        var x = 0L;
        var z = 0L;
        foreach (var other in Figures)
        {
            if (other == me || !other.Alive)
                continue;
            var dx = me.X - other.X;
            var dz = me.Z - other.Z;
            if (dx is >= FigureSpacing or <= -FigureSpacing || dz is >= FigureSpacing or <= -FigureSpacing)
                continue;
            var distance = Math.Max(Math.Abs(dx), Math.Abs(dz));
            if (distance == 0)
            {
                // Two figures on exactly the same spot would stay there for ever, so push each in a direction of its
                // own.
                dx = me.Team.Side == Side.Attack ? -1 : 1;
                dz = me.Key % KeyOfSide > other.Key % KeyOfSide ? 1 : -1;
                distance = 1;
            }
            x += (long)dx * (FigureSpacing - distance) / distance;
            z += (long)dz * (FigureSpacing - distance) / distance;
        }
        return ((int)Math.Clamp(x, -FigureSpacing, FigureSpacing), (int)Math.Clamp(z, -FigureSpacing, FigureSpacing));
    }

    void Move(Figure me, int milliseconds)
    {
        var (pushX, pushZ) = pushes[me.Id - 1];
        var x = Math.Clamp(me.X + (me.VelocityX + pushX) * milliseconds / 1000, -Ground.Width / 2, Ground.Width / 2);
        var z = Math.Clamp(me.Z + (me.VelocityZ + pushZ) * milliseconds / 1000, -Ground.Height / 2, Ground.Height / 2);
        if (me.Trait.Charge > 0 && me.State == FigureState.Move)
            me.ChargeDistance = Math.Min(
                me.ChargeDistance + (int)(Fixed.Length(me.VelocityX, me.VelocityZ) * milliseconds / 1000),
                Fixed.One
            );
        if (Ground.IsFree(x, z))
            (me.X, me.Z) = (x, z);
        else if (Ground.IsFree(x, me.Z))
            me.X = x;
        else if (Ground.IsFree(me.X, z))
            me.Z = z;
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
