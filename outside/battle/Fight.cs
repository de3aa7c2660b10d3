using System.Globalization;

namespace Outside.Battle;

/// <summary>The outcome of a battle, with the numbers that callers and reports use.</summary>
enum BattleResult
{
    /// <summary>The time ran out, or the battle still goes on.</summary>
    Undecided = 0,
    AttackerWon = 1,
    DefenderWon = 2,

    /// <summary>Both armies have lost all their soldiers.</summary>
    AllFell = 3,
}

/// <summary>
/// The computation of one battle. In each step all figures choose what to do before any of them moves or is hurt. So
/// neither side has an advantage from being computed first, and the order of lists never matters.
/// </summary>
sealed partial class Fight(BattleGround ground, uint terrain, uint seed, Rules rules, IMessages? messages)
{
    /// <summary>The number of teams for which an army has a place.</summary>
    const int Roles = 5;

    const int MaxUpdates = 1000;

    // Milliseconds of an update, and of each step into which it is split.
    const int MinTime = 1;
    const int MaxTime = 1000;
    const int MaxStep = 100;

    /// <summary>The number of figures that stand side by side at the start.</summary>
    const int FigureRow = 3;

    // Each figure and hero has a key, a number from which their random numbers follow. It consists of a bit for the
    // side, the team's position and the figure's number in the team.
    const int KeysOfTeam = 64;
    const int KeyOfSide = 1 << 16;

    // The purposes of random numbers, so that each purpose gets different ones.
    const int LuckDraw = 1;
    const int HitDraw = 2;
    const int DamageDraw = 3;
    const int CriticalDraw = 4;
    const int TargetDraw = 5;
    const int SkillDraw = 6;

    /// <summary>
    /// The distance between the purposes of two skills of a hero, so that each skill gets its own random numbers.
    /// </summary>
    const int DrawsOfSkill = 1 << 16;

    /// <summary>
    /// Milliseconds until a hero tries again to use a skill that its conditions or chance have prevented.
    /// </summary>
    const int RetryMilliseconds = 1000;

    const int SoldierTypes = 3;

    /// <summary>
    /// The least damage per soldier and second, in hundredths, that is assumed for an army. Otherwise the opponent of
    /// an army without weapons would do far too much damage, see <see cref="pace"/>.
    /// </summary>
    const int MinBlows = 100;

    readonly Chance chance = new(seed);
    readonly (int Speed, int Attack)[] terrainEffects =
    [
        .. Enumerable.Range(0, SoldierTypes).Select(type => rules.TerrainOf(terrain, type)),
    ];

    /// <summary>The damage of each side in percent of the normal one, which is decided by chance.</summary>
    readonly int[] luck = new int[2];

    /// <summary>Number of teams on each side that still have soldiers.</summary>
    readonly int[] standingTeams = new int[2];

    /// <summary>The number of updates so far.</summary>
    int updates;

    /// <summary>The number of steps computed so far. A long update is split into several steps.</summary>
    int step;

    /// <summary>Milliseconds since the beginning.</summary>
    int time;

    public BattleGround Ground { get; } = ground;
    public Team[] Teams { get; private set; } = [];
    public Figure[] Figures { get; private set; } = [];
    public ClientDebugParam Debug { get; set; }

    /// <summary>
    /// Whether to swap the random numbers of both sides. Tests use it to compare a battle with its mirror image.
    /// </summary>
    public bool SwapsDraws { get; init; }

    /// <summary>
    /// The version of the rules. The result contains it, because the same battle can end differently with other rules.
    /// </summary>
    public string Version { get; init; } = "";

    public BattleResult Result { get; private set; }

    public bool Ended { get; private set; }

    // ---------- setup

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
        var number = 0;
        for (var side = 0; side < luck.Length; side++)
            luck[side] =
                100
                + chance.Between(-rules.Factors.LuckPercent, rules.Factors.LuckPercent, 0, KeyOf((Side)side), LuckDraw);
        pace = CalculatePace();
        foreach (var team in Teams)
        {
            FindMiddle(team);
            messages?.ReportTeam(TeamMessage.Create, team);
            foreach (var figure in team.Figures)
                messages?.ReportFigure(FigureMessage.Create, number++);
        }
        return true;
    }

    /// <summary>
    /// The average damage that one soldier does to another in a second, by the values of both armies. All damage is
    /// divided by it, so that strong soldiers fight as long as recruits and players can follow every battle. The better
    /// army still wins.
    /// </summary>
    long pace = MinBlows;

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
        long Mean(Side side, Func<TeamData, long> value)
        {
            var teams = Teams.Where(team => team.Side == side).Select(static team => team.Data).ToList();
            return teams.Sum(team => team.Soldiers * value(team))
                / Math.Max(1, teams.Sum(static team => (long)team.Soldiers));
        }
        static long InASecond(Weapon weapon) => weapon.Strength * 1000L * Percent / Math.Max(1, weapon.Pause);
    }

    int figureCount;

    Team CreateTeam(ArmyData army, TeamData data, Side side)
    {
        var position = data.ArmyPos % Roles;
        var station = rules.StationOf(army.Formation, position);
        var kind = rules.SoldierOf(data.SubSoldierType);
        var count = data.Soldiers == 0 ? 0 : rules.FiguresOf(kind.ActorType, data.Soldiers);
        var figures = new Figure[count];
        for (var i = 0; i < count; i++)
        {
            var soldiers = data.Soldiers / count + (i < data.Soldiers % count ? 1 : 0);
            var (x, z) = StartOf(i, side, station, kind);
            figures[i] = new()
            {
                Id = ++figureCount,
                Kind = kind,
                Trait = rules.TraitOf(kind.ActorType),
                Key = KeyOf(side) | position * KeysOfTeam + i,
                Start = soldiers * 1000,
                Living = soldiers * 1000,
                Ammunition = data.Ammunition,
                X = x,
                Z = z,
            };
        }
        var skills = data
            .Skills.Where(skill => rules.Skills.ContainsKey(skill.Id))
            .Select(skill => (Skill: rules.Skills[skill.Id], skill.Level))
            .ToArray();
        var team = new Team
        {
            Data = data,
            Side = side,
            Role = position + (side == Side.Defense ? Roles : 0),
            Delay = station.Delay,
            Figures = figures,
            Skills = skills,
            Waits = [.. skills.Select(static skill => skill.Skill.First)],
            Bonuses = [.. rules.Factors.Bonuses.Where(bonus => bonus.Formation == army.Formation)],
        };
        team.SumEffects();
        foreach (var figure in figures)
            figure.Team = team;
        return team;
    }

    /// <summary>Returns where a figure starts. The figures of a team stand in rows of three.</summary>
    /// <param name="index">The figure's number in its team.</param>
    (int X, int Z) StartOf(int index, Side side, Station station, SoldierKind kind)
    {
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
        var sideWithBit = SwapsDraws ? Side.Attack : Side.Defense;
        return side == sideWithBit ? KeyOfSide : 0;
    }

    // ---------- steps

    public void Update(int milliseconds)
    {
        // Split the time into equal steps of at most MaxStep milliseconds.
        var remainingTime = Math.Clamp(milliseconds, MinTime, MaxTime);
        for (var parts = (remainingTime + MaxStep - 1) / MaxStep; parts > 0 && !Ended && Figures.Length > 0; parts--)
        {
            var part = remainingTime / parts;
            remainingTime -= part;
            Step(part);
        }
        if (++updates >= MaxUpdates)
            Ended = true;
    }

    void Step(int milliseconds)
    {
        step++;
        time += milliseconds;
        foreach (var team in Teams)
            FindMiddle(team);
        Array.Clear(standingTeams);
        foreach (var team in Teams)
            if (team.Soldiers > 0)
                standingTeams[(int)team.Side]++;
        EndBuffs();
        UseSkills(milliseconds);
        foreach (var figure in Figures)
            if (figure.Alive)
                ChooseAction(figure, milliseconds);
        Walk(milliseconds);
        foreach (var figure in Figures)
            if (figure.Hurt > 0 || figure.Healed > 0)
                ApplyDamage(figure);
        foreach (var team in Teams)
            UpdateTeam(team, milliseconds);
        var hasAttackers = HasLiving(Side.Attack);
        var hasDefenders = HasLiving(Side.Defense);
        if (hasAttackers && hasDefenders && time < rules.Factors.TimeLimit)
            return;
        Ended = true;
        Result = (hasAttackers, hasDefenders) switch
        {
            (true, true) => BattleResult.Undecided,
            (true, false) => BattleResult.AttackerWon,
            (false, true) => BattleResult.DefenderWon,
            _ => BattleResult.AllFell,
        };
    }

    bool HasLiving(Side side)
    {
        foreach (var figure in Figures)
            if (figure.Alive && figure.Team.Side == side)
                return true;
        return false;
    }

    static void FindMiddle(Team team)
    {
        var x = 0L;
        var z = 0L;
        var count = 0;
        foreach (var figure in team.Figures)
            if (figure.Alive)
                (x, z, count) = (x + figure.X, z + figure.Z, count + 1);
        if (count > 0)
            (team.X, team.Z) = ((int)(x / count), (int)(z / count));
    }

    void UpdateTeam(Team team, int milliseconds)
    {
        var isFighting = false;
        foreach (var figure in team.Figures)
            isFighting |= figure.State is FigureState.Attack or FigureState.MoveAttack;
        if (isFighting)
            team.AttackTime += milliseconds;
        if (team.State == TeamState.None)
            return;
        if (team.Soldiers == 0)
        {
            SetState(team, TeamState.None);
            messages?.ReportTeam(TeamMessage.Dead, team);
            return;
        }
        team.Morale = 1000 - (int)(800L * (team.Data.Soldiers - team.Soldiers) / team.Data.Soldiers);
        // Once a team has fought, it stays in free movement.
        var movesFreely = isFighting || team.State == TeamState.FreeMove;
        if (movesFreely)
            SetState(team, TeamState.FreeMove);
        else
            SetState(team, time < team.Delay ? TeamState.Standby : TeamState.March);
    }

    void SetState(Team team, TeamState state)
    {
        if (team.State == state)
            return;
        var previousState = team.State;
        team.State = state;
        messages?.ReportTeam(TeamMessage.State, team, ((int)previousState).ToString(CultureInfo.InvariantCulture));
    }

    // ---------- result

    /// <summary>Returns the result as reports store it. Some of the lost soldiers are only wounded.</summary>
    public string ResultText()
    {
        return $"{{{Field("result", (int)Result)},\"version\":\"{Version}\",\"army\":[{ArmyText(Side.Attack)},{ArmyText(Side.Defense)}]}}";

        string ArmyText(Side side) =>
            $"{{\"team\":[{string.Join(',', Teams.Where(team => team.Side == side).Select(TeamText))}]}}";
    }

    string TeamText(Team team)
    {
        var living = team.Soldiers;
        var lostSoldiers = team.Data.Soldiers - living;
        var wounded = team.Data.WoundedShare > 0 ? team.Data.WoundedShare : rules.Factors.WoundedShare;
        string[] fields =
        [
            Field("armyPos", team.Role),
            living == 0 ? "\"isDead\":true" : "\"isDead\":false",
            Field("soldierCount", living),
            Field("wounderSoldierCountSum", (long)lostSoldiers * wounded / 1000),
            Field("loseSoldierCountSum", team.LostSoldiers),
            Field("restoreSoldierCountSum", team.Restored),
            Field("comAtkDamageSum", Math.Min(team.Damage / 1000, int.MaxValue)),
            Field("teamSkillCountSum", team.SkillsUsed),
            Field("attackTimeSum", team.AttackTime),
        ];
        return $"{{{string.Join(',', fields)}}}";
    }

    static string Field(string name, long value) => string.Create(CultureInfo.InvariantCulture, $"\"{name}\":{value}");
}
