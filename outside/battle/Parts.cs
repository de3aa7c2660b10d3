namespace Outside.Battle;

enum Side { Attack, Defense }
enum FigureState { None = -1, Idle, Move, Attack, MoveAttack, Dead, Dizzy, Immobilised }
enum AttackKind { None = -1, Remote, Melee }
enum TeamState { None = -1, March, CoverMarch, Standby, TakeCover, MarchToTarget, FreeMove, WaitForTarget, Avoid }

/// <summary>A hero with his soldiers.</summary>
sealed class Team
{
    /// <summary>Places are counted on over both armies, and this is added to each.</summary>
    public const int FirstId = 10_000;

    public required TeamData Data { get; init; }
    public required Side Side { get; init; }
    /// <summary>0 to 4, or 5 to 9 for the defender.</summary>
    public required int Role { get; init; }
    public required int Delay { get; init; }
    public required Figure[] Figures { get; init; }
    public int Id => FirstId + Role;

    public TeamState State { get; set; } = TeamState.Standby;
    /// <summary>Its middle: that of the figures that live.</summary>
    public int X { get; set; }
    public int Z { get; set; }
    /// <summary>0 to 1000. Who has lost much fights and walks worse.</summary>
    public int Morale { get; set; } = 1000;
    public long Damage { get; set; }
    public int AttackTime { get; set; }
    /// <summary>Soldiers who fell, and those of them who came back.</summary>
    public int Lost { get; set; }
    public int Restored { get; set; }

    public (Skill Skill, int Level)[] Skills { get; init; } = [];
    /// <summary>Milliseconds until the hero thinks of each skill again.</summary>
    public int[] Waits { get; init; } = [];
    public int SkillsUsed { get; set; }
    public List<Buff> Buffs { get; } = [];
    /// <summary>What its army's formation does for it.</summary>
    public Bonus[] Bonuses { get; init; } = [];

    /// <summary>All that acts on it, by kind, so that a blow need not ask each.</summary>
    readonly int[] sums = new int[(int)EffectKind.Strike];
    public int this[EffectKind kind] => sums[(int)kind];
    public bool Is(EffectKind kind) => sums[(int)kind] != 0;
    /// <summary>The type of soldiers whom it looks for first; below 0 none.</summary>
    public int Hunts { get; private set; } = -1;

    /// <summary>At the start, and after each change of <see cref="Buffs"/>.</summary>
    public void Reckon()
    {
        Array.Clear(sums);
        Hunts = -1;
        foreach (var bonus in Bonuses) sums[(int)bonus.Kind] += bonus.Strength;
        foreach (var (effect, strength, _) in Buffs)
        {
            sums[(int)effect.Kind] += strength;
            if (effect.Kind == EffectKind.Hunt) Hunts = effect.Against;
        }
    }

    /// <summary>A part of a soldier still counts as one.</summary>
    public int Soldiers
    {
        get
        {
            var sum = 0;
            foreach (var figure in Figures) sum += figure.Soldiers;
            return sum;
        }
    }
}

/// <summary>What one sees of a team: each figure stands for some of its soldiers.</summary>
sealed class Figure
{
    public required int Id { get; init; }
    public required SoldierKind Kind { get; set; }
    public required Trait Trait { get; set; }
    /// <summary>For draws: the same for the figure at this place on either side but for one bit.</summary>
    public required int Key { get; init; }
    public Team Team { get; set; } = null!;

    public int X, Z, VelocityX, VelocityZ;
    /// <summary>Soldiers at the start and now, in thousandths.</summary>
    public int Start, Living;
    public FigureState State;
    public AttackKind Kinds = AttackKind.None;
    public Figure? Target;
    public int Pause, Ammunition;
    /// <summary>How far it ran since its last blow.</summary>
    public int Run;
    /// <summary>Until then it can do nothing.</summary>
    public int DazedUntil;
    /// <summary>When one that flies comes down; 0 as long as it stays up.</summary>
    public int LandsAt;

    public bool HasStruck;

    // What others do to it in the step that runs.
    public int Hurt, Healed, DazedBy;
    public Figure? HurtBy;

    public bool Alive => Living > 0;
    public int Soldiers => (Living + 999) / 1000;
}
