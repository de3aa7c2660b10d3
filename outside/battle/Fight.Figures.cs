namespace Outside.Battle;

// What each figure does in a step: it chooses an enemy, walks there and strikes.
sealed partial class Fight
{
    /// <summary>A figure looks for a better enemy once in this number of steps.</summary>
    const int StepsBetweenSearches = 8;

    /// <summary>Soldiers who can shoot do so beyond this multiple of their melee reach.</summary>
    const int RemoteBeyondMelee = 2;

    /// <summary>
    /// The divisor for the squared distance to enemies that the team hunts, so that they count as nearer.
    /// </summary>
    const int HuntedLookNearer = 4;

    /// <summary>Milliseconds that the landing takes for flying soldiers without a row in the rules.</summary>
    const int DefaultLanding = 1000;

    /// <summary>The layer of figures on the ground, in the message about a change of the layer.</summary>
    const string GroundLayer = "0";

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
            messages?.ReportFigure(FigureMessage.ChangeLayer, me.Id - 1, $"{Text(landing)}|{GroundLayer}");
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
                * Percent;
            if (me.Team.Hunts == enemy.Team.Data.SoldierType)
                distance /= HuntedLookNearer;
            if (distance > shortestDistance)
                continue;
            var draw = chance.Draw(step, me.Key, TargetDraw + enemy.Key % KeyOfSide * DrawsOfEnemy);
            if (distance < shortestDistance || draw < lowestDraw)
                (best, shortestDistance, lowestDraw) = (enemy, distance, draw);
        }
        if (best == me.Target)
            return;
        me.Target = best;
        if (best is not null)
            messages?.ReportFigure(FigureMessage.SwitchTarget, me.Id - 1);
    }
}
