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
    const int Percent = 100;

    /// <summary>The number of teams for which an army has a place.</summary>
    const int Places = 5;

    const int MaxUpdates = 1000;

    // Milliseconds of an update, and of each step into which it is split.
    const int MinTime = 1;
    const int MaxTime = 1000;
    const int MaxStep = 100;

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

    // The distance between the purposes of two enemies, and of two skills of a hero. Without it, all enemies or skills
    // would get the same random number.
    const int DrawsOfEnemy = 8;
    const int DrawsOfSkill = 1 << 16;

    /// <summary>The highest draw for a chance in thousandths, which begin at 0.</summary>
    const int MaxChance = 999;

    /// <summary>
    /// The lowest percentage of their normal walking and attack speed to which effects can slow figures down.
    /// </summary>
    const int MinSpeedPercent = 20;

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

    /// <summary>
    /// The average damage that one soldier does to another in a second, by the values of both armies. All damage is
    /// divided by it, so that strong soldiers fight as long as recruits and players can follow every battle. The better
    /// army still wins.
    /// </summary>
    long pace = MinBlows;

    /// <summary>The velocity at which the others push each figure away in this step.</summary>
    (int X, int Z)[] pushes = [];

    /// <summary>Number of teams on each side that still have soldiers.</summary>
    readonly int[] standingTeams = new int[2];

    /// <summary>The number of figures created so far, from which they get their ids.</summary>
    int figureCount;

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
        team.UpdateMorale();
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
        messages?.ReportTeam(TeamMessage.State, team, Text((int)previousState));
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
            Field("armyPos", team.Place),
            living == 0 ? "\"isDead\":true" : "\"isDead\":false",
            Field("soldierCount", living),
            Field("wounderSoldierCountSum", (long)lostSoldiers * wounded / 1000),
            Field("loseSoldierCountSum", team.LostSoldiers),
            Field("restoreSoldierCountSum", team.Restored),
            Field("comAtkDamageSum", Math.Min(team.Damage / Figure.OneSoldier, int.MaxValue)),
            Field("teamSkillCountSum", team.SkillsUsed),
            Field("attackTimeSum", team.AttackTime),
        ];
        return $"{{{string.Join(',', fields)}}}";
    }

    static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);

    static string Field(string name, long value) => string.Create(CultureInfo.InvariantCulture, $"\"{name}\":{value}");
}
