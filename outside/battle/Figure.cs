namespace Outside.Battle;

/// <summary>A visible figure of a team, which stands for some of its soldiers.</summary>
sealed class Figure
{
    public required int Id { get; init; }
    public required SoldierKind Kind { get; set; }
    public required Trait Trait { get; set; }

    /// <summary>
    /// The number from which the figure's random numbers follow. The figure at the same place of the other side has the
    /// same number except for one bit.
    /// </summary>
    public required int Key { get; init; }

    public Team Team { get; set; } = null!;

    // The position in 65536ths of a unit, and the velocity in the same unit per second.
    public int X;
    public int Z;
    public int VelocityX;
    public int VelocityZ;

    /// <summary>The number that stands for one soldier in <see cref="Start"/>, <see cref="Living"/> and damage.</summary>
    public const int OneSoldier = 1000;

    // Soldiers at the start and now, in thousandths.
    public int Start;
    public int Living;

    public FigureState State;
    public AttackKind LastAttack = AttackKind.None;
    public Figure? Target;

    /// <summary>Milliseconds until the figure can strike again.</summary>
    public int UntilNextBlow;
    public int Ammunition;

    /// <summary>
    /// How far the figure has run since its last attack, up to one unit. It is only counted for soldiers that can
    /// charge.
    /// </summary>
    public int ChargeDistance;

    /// <summary>The time until which the figure is stunned, in milliseconds since the battle began.</summary>
    public int DazedUntil;

    /// <summary>
    /// The time at which a flying figure reaches the ground, in milliseconds since the battle began. 0 if it isn't
    /// landing.
    /// </summary>
    public int LandsAt;

    /// <summary>Whether a blow of this figure has already hit an enemy.</summary>
    public bool HasStruck;

    // The effects of other figures on this one in the present step.
    public int Hurt;
    public int Healed;
    public int DazedBy;
    public Figure? HurtBy;

    public bool Alive => Living > 0;

    /// <summary>The soldiers who are left. One who has only lost a part of their strength counts fully.</summary>
    public int Soldiers => (Living + OneSoldier - 1) / OneSoldier;

    public int SoldiersAtStart => Start / OneSoldier;
}
