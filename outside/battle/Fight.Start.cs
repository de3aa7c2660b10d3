/*
 * Builds both armies from their data and sets the values that hold for the whole battle. Begin
 * creates the teams through CreateTeam, which also creates their figures, and then draws each
 * side's luck and calculates the pace from the finished teams. It has to come before the first
 * Update, which computes no steps while there are no figures. Positions and keys of the two sides
 * mirror each other, so that neither side gains from where it stands.
 */
namespace Outside.Battle;

// The armies at the start of a battle.
sealed partial class Fight
{
    /// <summary>The number of figures that stand side by side at the start.</summary>
    const int FigureRow = 3;

    /// <summary>Places both armies. Returns false if one is missing, or if they have already been placed.</summary>
    public bool Begin(ArmyData? attacker, ArmyData? defender)
    {
        if (Figures.Length > 0 || attacker is null || defender is null)
            return false;
        Teams =
        [
            .. attacker.Teams.Select(team => CreateTeam(attacker, team, Side.Attack)),
            .. defender.Teams.Select(team => CreateTeam(defender, team, Side.Defense)),
        ];
        Figures = [.. Teams.SelectMany(static team => team.Figures)];
        // Figure ids count from 1 in the order of creation, so Id - 1 is the index in this array.
        pushes = new (int, int)[Figures.Length];
        var number = 0;
        // With a LuckPercent of 10, each side does 90 to 110 percent damage. Step 0 keeps this
        // draw apart from those of the battle, whose steps begin at 1.
        for (var side = 0; side < luck.Length; side++)
            luck[side] =
                Percent
                + chance.Between(
                    -rules.Factors.LuckPercent,
                    rules.Factors.LuckPercent,
                    step: 0,
                    KeyOf((Side)side),
                    LuckDraw
                );
        pace = CalculatePace();
        foreach (var team in Teams)
        {
            // Skills of the early stages look for the nearest enemy before any step has computed
            // the middles.
            FindMiddle(team);
            messages?.ReportTeam(TeamMessage.Create, team);
            foreach (var figure in team.Figures)
                messages?.ReportFigure(FigureMessage.Create, number++);
        }
        return true;
    }

    /// <summary>
    /// Takes the root of the product of both sides' values, so swapping the armies doesn't change
    /// the pace. A weapon of strength 10 with a pause of 2000 ms yields 500 in a second; with
    /// attack and defence 0, this becomes 500 * 100 / 100 = 500.
    /// </summary>
    long CalculatePace()
    {
        return Fixed.Root(
            Math.Max(MinBlows, Blows(Side.Attack) / Toughness(Side.Defense))
                * Math.Max(MinBlows, Blows(Side.Defense) / Toughness(Side.Attack))
        );

        long Blows(Side side) =>
            Mean(side, static team =>
                Math.Max(InASecond(team.Melee), InASecond(team.Remote)) * (Percent + team.Attack)
            );
        long Toughness(Side side) => Math.Max(1, Mean(side, static team => Percent + team.Defence));
        // Weights each team by its soldiers: 100 soldiers with 500 and 300 with 900 give 800. A
        // side without soldiers gives 0, which the callers raise to their minimum.
        long Mean(Side side, Func<TeamData, long> value)
        {
            var teams = Teams.Where(team => team.Side == side).Select(static team => team.Data).ToList();
            return teams.Sum(team => team.Soldiers * value(team))
                / Math.Max(1, teams.Sum(static team => (long)team.Soldiers));
        }
        static long InASecond(Weapon weapon) => weapon.Strength * 1000L * Percent / Math.Max(1, weapon.Pause);
    }

    Team CreateTeam(ArmyData army, TeamData data, Side side)
    {
        var position = data.ArmyPos % Places;
        var station = rules.StationOf(army.Formation, position);
        var kind = rules.SoldierOf(data.SubSoldierType);
        // A team without soldiers gets no figures, so the loop below, which divides by count,
        // doesn't run.
        var count = data.Soldiers == 0 ? 0 : rules.FiguresOf(kind.ActorType, data.Soldiers);
        var figures = new Figure[count];
        for (var i = 0; i < count; i++)
        {
            // The first figures take the remainder: 10 soldiers in 3 figures become 4, 3 and 3.
            var soldiers = data.Soldiers / count + (i < data.Soldiers % count ? 1 : 0);
            var (x, z) = StartOf(i, side, station, kind);
            // The key leaves room for 64 figures per team; with more, the keys would run into
            // those of the next position. Figure 3 at position 2 has 2 * 64 + 3 = 131, plus the
            // side's bit.
            figures[i] = new()
            {
                Id = ++figureCount,
                Kind = kind,
                Trait = rules.TraitOf(kind.ActorType),
                Key = KeyOf(side) | position * KeysOfTeam + i,
                Start = soldiers * Figure.OneSoldier,
                Living = soldiers * Figure.OneSoldier,
                Ammunition = data.Ammunition,
                X = x,
                Z = z,
            };
        }
        var skills = data
            .Skills.Where(skill => rules.Skills.ContainsKey(skill.Id))
            .Select(skill => (Skill: rules.Skills[skill.Id], skill.Level))
            .ToArray();
        // Attackers have the places 0 to 4 and defenders 5 to 9. Waits has the same order as
        // Skills, since UseSkills reads both with one index.
        var team = new Team
        {
            Data = data,
            Side = side,
            Place = position + (side == Side.Defense ? Places : 0),
            Delay = station.Delay,
            Figures = figures,
            Skills = skills,
            Waits = [.. skills.Select(static skill => skill.Skill.First)],
            Bonuses = [.. rules.Factors.Bonuses.Where(bonus => bonus.Formation == army.Formation)],
        };
        team.SumEffects();
        // Figures are created before their team, so their Team is null until here.
        foreach (var figure in figures)
            figure.Team = team;
        return team;
    }

    /// <summary>Returns where a figure starts. The figures of a team stand in rows of three.</summary>
    /// <param name="index">The figure's number in its team.</param>
    (int X, int Z) StartOf(int index, Side side, Station station, SoldierKind kind)
    {
        // Only x is mirrored, around the middle of the ground. Figure 4 stands in the middle row
        // (4 % 3 - 1 = 0) of the second column, one spacing further from the enemy than the first.
        var direction = side == Side.Attack ? 1 : -1;
        var row = index % FigureRow - 1;
        var column = index / FigureRow;
        var x = direction * Fixed.OfThousandths(station.X - rules.Factors.StartDistance - column * kind.Spacing);
        var z = Fixed.OfThousandths(station.Z + row * kind.Spacing);
        return (
            Math.Clamp(x, -Ground.Width / 2, Ground.Width / 2),
            Math.Clamp(z, -Ground.Height / 2, Ground.Height / 2)
        );
    }

    /// <summary>Returns the bit that the keys of one side have, and those of the other don't.</summary>
    int KeyOf(Side side)
    {
        // The bit is far above the largest position and figure number, so it can be combined with
        // them without changing them.
        var sideWithBit = SwapsDraws ? Side.Attack : Side.Defense;
        return side == sideWithBit ? KeyOfSide : 0;
    }
}
