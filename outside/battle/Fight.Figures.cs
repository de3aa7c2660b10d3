namespace Outside.Battle;

/// <summary>What each figure does in a step: choose an enemy, go there, strike.</summary>
sealed partial class Fight
{
    const int LookAgain = 8, Room = Fixed.One / 4, MostHurt = 1 << 28;
    const int RemoteBeyondMelee = 2, HuntedLookNearer = 4;
    /// <summary>Percent of its own speed that whatever slows it leaves to a figure.</summary>
    const int LeastSpeed = 20;

    void Decide(Figure me, int milliseconds)
    {
        (me.VelocityX, me.VelocityZ) = (0, 0);
        if (me.Pause > 0) me.Pause -= milliseconds;
        if (me.Team.Is(EffectKind.Dizzy))
        {
            me.State = FigureState.Dizzy;
            return;
        }
        if (time <= me.Team.Delay)
        {
            me.State = FigureState.Idle;
            return;
        }
        if (me.Target is not { Alive: true } || (turn + me.Key % KeyOfSide) % LookAgain == 0) Aim(me);
        if (me.Target is not { } enemy)
        {
            me.State = FigureState.Idle;
            return;
        }
        var data = me.Team.Data;
        var (melee, remote) = (Reach(data.Melee), Reach(data.Remote));
        var distance = Fixed.Length(enemy.X - me.X, enemy.Z - me.Z);
        var shoots = me.Ammunition > 0 && remote > melee && distance > melee * RemoteBeyondMelee;
        if (distance <= (shoots ? remote : melee))
        {
            me.State = FigureState.Attack;
            me.Kinds = shoots ? AttackKind.Remote : AttackKind.Melee;
            me.Team.AttackTime += milliseconds;
            if (me.Pause > 0) return;
            var weapon = shoots ? data.Remote : data.Melee;
            me.Pause += weapon.Pause * Percent / Math.Max(LeastSpeed, Percent + me.Team[EffectKind.AttackSpeed]);
            if (shoots) me.Ammunition--;
            messages?.Figure(FigureMessage.Attack, me.Id - 1, me.HasStruck ? "0" : "1");
            Strike(me, enemy, weapon);
            return;
        }
        if (me.Team.Is(EffectKind.Immobilised))
        {
            me.State = FigureState.Immobilised;
            return;
        }
        me.State = FigureState.Move;
        var (x, z) = Ground.Toward(me.X, me.Z, enemy.X, enemy.Z);
        var length = Math.Max(1, Fixed.Length(x - me.X, z - me.Z));
        var speed = (long)Fixed.OfThousandths(data.Speed * rules.Factors.SpeedScale / 10_000);
        speed = speed * rules.TerrainOf(terrain, data.SoldierType).SpeedPercent / 100 * Math.Max(LeastSpeed, Percent + me.Team[EffectKind.Speed]) / Percent;
        // Without any morale it is half as fast.
        speed = speed * (500 + me.Team.Morale / 2) / 1000;
        me.VelocityX = (int)((x - me.X) * speed / length);
        me.VelocityZ = (int)((z - me.Z) * speed / length);
    }

    long Reach(Weapon weapon) => Fixed.OfThousandths(weapon.Range * rules.Factors.RangeScale / 10_000);

    /// <summary>The nearest enemy; those against whom it fights well count as nearer.</summary>
    void Aim(Figure me)
    {
        var (best, least, drawn) = ((Figure?)null, long.MaxValue, 0u);
        foreach (var enemy in Figures)
        {
            if (!enemy.Alive || enemy.Team.Side == me.Team.Side) continue;
            long x = enemy.X - me.X, z = enemy.Z - me.Z;
            var far = (x * x + z * z) / Math.Max(1, rules.AdvantageOf(me.Team.Data.SoldierType, enemy.Team.Data.SoldierType)) * 100;
            if (me.Team.Hunts == enemy.Team.Data.SoldierType) far /= HuntedLookNearer;
            if (far > least) continue;
            var draw = chance.Draw(turn, me.Key, TargetDraw + enemy.Key % KeyOfSide * 8);
            if (far < least || draw < drawn) (best, least, drawn) = (enemy, far, draw);
        }
        if (best == me.Target) return;
        me.Target = best;
        if (best is not null) messages?.Figure(FigureMessage.SwitchTarget, me.Id - 1);
    }

    void Strike(Figure me, Figure enemy, Weapon weapon)
    {
        var (team, other) = (me.Team, enemy.Team);
        var hit = Math.Clamp(rules.Factors.HitBase + team.Data.Hit - other.Data.Dodge - other[EffectKind.Dodge] * 10, 100, 1000) * (Percent + team[EffectKind.Hit]) / Percent;
        if (chance.Between(0, WholeChance, turn, me.Key, HitDraw) >= hit)
        {
            messages?.Two(FigureMessage.Effect, me.Id - 1, enemy.Id - 1, "0|0|0");
            return;
        }
        var hurt = Damage(me, enemy, weapon);
        if (!me.HasStruck) hurt = hurt * (Percent + team[EffectKind.FirstBlow]) / Percent;
        me.HasStruck = true;
        if (chance.Between(0, WholeChance, turn, me.Key, CriticalDraw) < team.Data.Critical + team[EffectKind.Critical] * 10)
        {
            hurt = hurt * rules.Factors.CriticalPercent / Percent;
            messages?.Two(FigureMessage.Effect, me.Id - 1, enemy.Id - 1, $"1|{Text((int)Math.Min(hurt, MostHurt) / 1000)}|0");
        }
        Hit(me, enemy, hurt);
    }

    /// <summary>What a blow does, in thousandths of a soldier.</summary>
    long Damage(Figure me, Figure enemy, Weapon weapon)
    {
        var (team, other, factors) = (me.Team, enemy.Team, rules.Factors);
        var (attack, defence) = Debug.isDisableHeroAttr == 0 ? (team.Data.Attack, other.Data.Defence) : (0, 0);
        defence = defence * Math.Max(0, Percent + other[EffectKind.Defence]) / Percent;
        // Half of the strength stays with the losses, or the last few would fight on for minutes.
        var men = (me.Soldiers + me.Start / 1000) / 2L * luck[(int)team.Side] / 100;
        var hurt = men * weapon.Strength * (100 + attack) / (100 + defence) * factors.DamageScale / 1000;
        hurt = hurt * rules.AdvantageOf(team.Data.SoldierType, other.Data.SoldierType) / 100 * rules.TerrainOf(terrain, team.Data.SoldierType).AttackPercent / 100;
        hurt = hurt * (500 + team.Morale / 2) / 1000 * chance.Between(90, 110, turn, me.Key, DamageDraw) / 100;
        var more = Percent + team[EffectKind.Attack] + team[EffectKind.Pack] * standing[(int)team.Side];
        if (team.Hunts == other.Data.SoldierType) more += team[EffectKind.Hunt];
        return hurt * Math.Max(0, more) / Percent * Math.Max(0, Percent + other[EffectKind.Hurt]) / Percent;
    }

    static void Hit(Figure me, Figure enemy, long hurt)
    {
        hurt = Math.Clamp(hurt, 1, MostHurt);
        enemy.Hurt = (int)Math.Min(enemy.Hurt + hurt, MostHurt);
        enemy.HurtBy = me;
        me.Team.Damage += hurt;
    }

    /// <summary>Nobody stands in another's place: who comes too near is pushed off.</summary>
    void Walk(int milliseconds)
    {
        foreach (var me in Figures)
        {
            if (!me.Alive) continue;
            var (x, z) = (0L, 0L);
            foreach (var other in Figures)
            {
                if (other == me || !other.Alive) continue;
                var (dx, dz) = (me.X - other.X, me.Z - other.Z);
                if (dx is >= Room or <= -Room || dz is >= Room or <= -Room) continue;
                var apart = Math.Max(Math.Abs(dx), Math.Abs(dz));
                if (apart == 0)
                {
                    // On the same spot each goes a way of its own.
                    dx = me.Team.Side == Side.Attack ? -1 : 1;
                    dz = me.Key % KeyOfSide > other.Key % KeyOfSide ? 1 : -1;
                    apart = 1;
                }
                x += (long)dx * (Room - apart) / apart;
                z += (long)dz * (Room - apart) / apart;
            }
            pushes[me.Id - 1] = ((int)Math.Clamp(x, -Room, Room), (int)Math.Clamp(z, -Room, Room));
        }
        foreach (var me in Figures)
        {
            if (!me.Alive) continue;
            var (pushX, pushZ) = pushes[me.Id - 1];
            var x = Math.Clamp(me.X + (me.VelocityX + pushX) * milliseconds / 1000, -Ground.Width / 2, Ground.Width / 2);
            var z = Math.Clamp(me.Z + (me.VelocityZ + pushZ) * milliseconds / 1000, -Ground.Height / 2, Ground.Height / 2);
            if (Ground.IsFree(x, z)) (me.X, me.Z) = (x, z);
            else if (Ground.IsFree(x, me.Z)) me.X = x;
            else if (Ground.IsFree(me.X, z)) me.Z = z;
        }
    }

    (int X, int Z)[] pushes => field ??= new (int, int)[Figures.Length];

    void Suffer(Figure me)
    {
        var (fallen, before) = (!me.Alive, me.Soldiers);
        me.Living = Math.Max(0, me.Living - me.Hurt);
        me.Team.Lost += before - me.Soldiers;
        before = me.Soldiers;
        // Whoever falls now is beyond help in this step.
        if (me.Alive || fallen) me.Living = Math.Min(me.Start, me.Living + me.Healed);
        me.Team.Restored += me.Soldiers - before;
        (me.Hurt, me.Healed) = (0, 0);
        if (fallen && me.Alive)
        {
            me.State = FigureState.Idle;
            messages?.Figure(FigureMessage.Revive, me.Id - 1);
        }
        if (fallen || me.Alive) return;
        me.State = FigureState.Dead;
        me.Target = null;
        me.VelocityX = me.VelocityZ = 0;
        messages?.Figure(FigureMessage.Dead, me.Id - 1, Text(me.HurtBy?.Id ?? -1));
    }
}
