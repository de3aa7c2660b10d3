namespace Outside.Battle;

// How figures walk, and push each other away.
sealed partial class Fight
{
    /// <summary>The distance within which figures push each other away.</summary>
    const int FigureSpacing = Fixed.One / 4;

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
        speed = me.Team.AfterMorale(speed);
        me.VelocityX = (int)((x - me.X) * speed / length);
        me.VelocityZ = (int)((z - me.Z) * speed / length);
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
}
