namespace Outside.Battle;

enum Side
{
    Attack,
    Defense,
}

/// <summary>A hero in a battle, with their soldiers.</summary>
sealed class Team
{
    public required TeamData Data { get; init; }
    public required Side Side { get; init; }

    /// <summary>The team's place: 0 to 4 for the attacker, 5 to 9 for the defender.</summary>
    public required int Place { get; init; }

    public required int Delay { get; init; }
    public required Figure[] Figures { get; init; }
    public int Id => IBattleLibrary.FirstTeamId + Place;

    public TeamState State { get; set; } = TeamState.Standby;

    /// <summary>The middle of the team's living figures.</summary>
    public int X { get; set; }

    public int Z { get; set; }

    /// <summary>
    /// The morale, which falls with the team's losses. The lower it is, the slower and weaker is the team.
    /// </summary>
    public int Morale { get; private set; } = FullMorale;

    const int FullMorale = 1000;

    /// <summary>The morale that a team has lost when nearly all of its soldiers have fallen.</summary>
    const int MaxMoraleLoss = 800;

    public void UpdateMorale() =>
        Morale = FullMorale - (int)((long)MaxMoraleLoss * (Data.Soldiers - Soldiers) / Data.Soldiers);

    /// <summary>
    /// Returns what is left of the team's normal speed or damage with its morale. It would be half without any morale.
    /// </summary>
    public long AfterMorale(long value) => value * (FullMorale / 2 + Morale / 2) / FullMorale;

    public long Damage { get; set; }
    public int AttackTime { get; set; }

    /// <summary>The number of soldiers who fell, including those who were restored later.</summary>
    public int LostSoldiers { get; set; }

    public int Restored { get; set; }

    public (Skill Skill, int Level)[] Skills { get; init; } = [];

    /// <summary>Milliseconds until the hero tries to use each skill again.</summary>
    public int[] Waits { get; init; } = [];

    public int SkillsUsed { get; set; }
    public List<Buff> Buffs { get; } = [];

    /// <summary>The effects of the army's formation on the team.</summary>
    public Bonus[] Bonuses { get; init; } = [];

    /// <summary>The sum of all effects on the team, by kind, so that a blow doesn't need to add them up.</summary>
    readonly int[] sums = new int[(int)EffectKind.Strike];
    public int this[EffectKind kind] => sums[(int)kind];

    public bool Is(EffectKind kind) => sums[(int)kind] != 0;

    /// <summary>The type of soldiers that the team prefers to attack, or -1 for none.</summary>
    public int Hunts { get; private set; } = -1;

    /// <summary>Adds up all effects. Call it at the start and after each change of <see cref="Buffs"/>.</summary>
    public void SumEffects()
    {
        Array.Clear(sums);
        Hunts = -1;
        foreach (var bonus in Bonuses)
            sums[(int)bonus.Kind] += bonus.Strength;
        foreach (var (effect, strength, _) in Buffs)
        {
            sums[(int)effect.Kind] += strength;
            if (effect.Kind == EffectKind.Hunt)
                Hunts = effect.Against;
        }
    }

    /// <summary>The number of soldiers who are left.</summary>
    public int Soldiers
    {
        get
        {
            var sum = 0;
            foreach (var figure in Figures)
                sum += figure.Soldiers;
            return sum;
        }
    }
}
