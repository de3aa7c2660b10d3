namespace Common;

/// <summary>The list that a report of an arena fight comes from. The server needs it to find the fight.</summary>
public enum ArenaReportSource
{
    /// <summary>The player's own fights.</summary>
    Personal = 0,

    /// <summary>Reports that were shared in the chat.</summary>
    Chat = 2,
}

/// <summary>
/// The state of the arena while the player can't fight there: the time until it opens, and the player's rank and
/// points.
/// </summary>
public sealed record ArenaClosed : IMessageValues
{
    /// <summary>Always true, which distinguishes this record from <see cref="ArenaLists"/>.</summary>
    public bool IsClosed { get; init; } = true;

    public required int MinutesToOpening { get; init; }

    /// <summary>The grade in which the player fights. Players of each grade have their own ranking.</summary>
    public required int Grade { get; init; }

    /// <summary>The player's rank in their grade, 0 for none. In <see cref="ArenaRanking"/>, none is -1.</summary>
    public required int Rank { get; init; }

    public required int PointsToday { get; init; }

    /// <summary>The points that the player needs on a day with fights to stay in the grade.</summary>
    public required int PointsNeeded { get; init; }
}

/// <summary>The opponents that a player can choose from in the arena, and the player's own armies there.</summary>
public sealed record ArenaLists : IMessageValues
{
    /// <summary>Always false, which distinguishes this record from <see cref="ArenaClosed"/>.</summary>
    public bool IsClosed { get; init; }

    public required List<ArenaOpponent> Opponents { get; init; }

    /// <summary>The grade in which the player fights. Players of each grade have their own ranking.</summary>
    public required int Grade { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    /// <summary>The player's rank in their grade, 0 for none. In <see cref="ArenaRanking"/>, none is -1.</summary>
    public required int Rank { get; init; }

    public required int PointsToday { get; init; }
    public required int FightsToday { get; init; }

    // How often the player has refilled an army today, and how often they can each day.
    public required int RefillsToday { get; init; }
    public required int MostRefills { get; init; }

    public required int VictoriesToday { get; init; }
    public required int DrawsToday { get; init; }
    public required List<ArenaArmy> Armies { get; init; }
}

/// <summary>An opponent that the player can choose, or a card that refills the player's army.</summary>
public sealed record ArenaOpponent : IMessageValues
{
    public required int Id { get; init; }

    public required ArenaOpponentKind Kind { get; init; }

    /// <summary>A player's name, the text key of an NPC's name, or empty for a card.</summary>
    [Wide]
    public required string Name { get; init; }

    /// <summary>The id of the leading hero's card, or of the card that refills the player's army.</summary>
    public required string Card { get; init; }

    public int Level { get; init; }
    public int Color { get; init; }
    public int Stars { get; init; }

    /// <summary>The opponent's rank, or the number of soldiers on a card.</summary>
    public required int RankOrSoldiers { get; init; }

    /// <summary>
    /// The points for beating the opponent, without the bonus for beating a stronger army. For a card, its price in
    /// arena points.
    /// </summary>
    public required int PointsOrPrice { get; init; }

    public bool IsSoldierCard => Kind == ArenaOpponentKind.SoldierCard;
}

/// <summary>An army that the player has signed up.</summary>
public sealed record ArenaArmy : IMessageValues
{
    public required int Id { get; init; }

    /// <summary>The id of the leading hero's card.</summary>
    public required string Hero { get; init; }
    public required int Level { get; init; }
    public required int Color { get; init; }
    public required int Stars { get; init; }

    /// <summary>Whether any soldiers are left.</summary>
    public required bool HasSoldiers { get; init; }
    public required int Formation { get; init; }

    /// <summary>The soldiers at each place of the army, -1 for a place without a hero.</summary>
    [Uncounted(5)]
    public required List<int> Soldiers { get; init; }

    /// <summary>
    /// The points that the army is worth. The player gets a bonus for beating an army that is worth more than this one.
    /// </summary>
    public required int Points { get; init; }
}

/// <summary>The player's standing, and a part of a grade's ranking.</summary>
public sealed record ArenaRanking : IMessageValues
{
    /// <summary>The grade that the client asked for, 0 for the player's own.</summary>
    public required int AskedGrade { get; init; }

    /// <summary>
    /// The index of the first row, counted from the top of the ranking. If the client asked with <see
    /// cref="AskArenaRanking.OwnGrade"/>, it is counted from the player, and negative for rows above them.
    /// </summary>
    public required int First { get; init; }

    public required int Grade { get; init; }
    public required int Points { get; init; }
    public required int VictoriesToday { get; init; }
    public required int DrawsToday { get; init; }
    public required int FightsToday { get; init; }

    /// <summary>The award id of the prize that the player can collect, 0 for none.</summary>
    public required int Prize { get; init; }

    /// <summary>The player's rank in their grade, -1 for none. In the other answers, none is 0.</summary>
    public required int Rank { get; init; }

    public required int PointsToday { get; init; }

    // Whether the player has signed up for today and for tomorrow.
    public required BattleState Today { get; init; }
    public required BattleState Tomorrow { get; init; }

    public required List<ArenaRankingRow> Rows { get; init; }

    public bool IsOwnGrade => AskedGrade == AskArenaRanking.OwnGrade;
    public bool HasPrize => Prize > 0;
}

/// <summary>A player or an army of the game in the ranking.</summary>
public sealed record ArenaRankingRow : IMessageValues
{
    public required int Grade { get; init; }
    public required int Rank { get; init; }

    /// <summary>A player's name, or the text key of an NPC's name.</summary>
    [Wide]
    public required string Name { get; init; }

    [Wide]
    public required string Alliance { get; init; }
    public required int Portrait { get; init; }

    public required ArenaOpponentKind Kind { get; init; }

    public required int VictoriesYesterday { get; init; }
    public required int VictoriesBeforeYesterday { get; init; }

    /// <summary>
    /// How many ranks the player has risen since the end of the last day on which they fought. Negative if they have
    /// fallen, and 0 if they have changed their grade since.
    /// </summary>
    public required int RanksGained { get; init; }

    public required int Points { get; init; }
}

/// <summary>A list of arena reports.</summary>
public sealed record ArenaReportList : IMessageValues
{
    /// <summary>
    /// The source and the kind of reports that the client asked for, see <see cref="AskArenaReports"/>.
    /// </summary>
    public required ArenaReportSource Source { get; init; }

    public required AttackType Kind { get; init; }
    public required List<ArenaReport> Reports { get; init; }
}

/// <summary>The summary of an arena fight in a player's list.</summary>
public sealed record ArenaReport : IMessageValues
{
    /// <summary>The time of the fight, in seconds since 1970.</summary>
    public required long Time { get; init; }

    public required string FightId { get; init; }

    public required ShowAttack Kind { get; init; }

    public required FightResultType Result { get; init; }
    public bool IsRead { get; init; } = true;
    public bool IsKept { get; init; }

    /// <summary>The points that the player has won by the fight. 0 unless they attacked and won.</summary>
    public required int Points { get; init; }

    [Wide]
    public required string Text { get; init; }
}

/// <summary>A fight from a report, for the player to watch.</summary>
public sealed record ArenaReportDetail : IMessageValues
{
    public required BattleRecording Recording { get; init; }

    /// <summary>The list in which the fight was found, as the client named it in <see cref="AskArenaFight"/>.</summary>
    public required ArenaReportSource Source { get; init; }

    /// <summary>The id of the player whose report this is.</summary>
    public required string Owner { get; init; }

    public required ArenaReport Report { get; init; }
}

/// <summary>The fight that has just ended, for the player to watch.</summary>
public sealed record ArenaFightReport : IMessageValues
{
    public required ArenaReport Report { get; init; }
    public required BattleRecording Recording { get; init; }
}

/// <summary>An order that asks for a part of the ranking.</summary>
public sealed record AskArenaRanking : IMessageValues
{
    /// <summary>The value of <see cref="Grade"/> for the player's own grade.</summary>
    public const int OwnGrade = 0;

    public required int Grade { get; init; }

    /// <summary>
    /// The index of the first row to list, counted from the top of the ranking. With <see cref="OwnGrade"/> it is
    /// counted from the player, and negative for rows above them.
    /// </summary>
    public required int First { get; init; }

    /// <summary>The largest number of rows to list.</summary>
    public required int Count { get; init; }
}

/// <summary>Answers a player who has signed up for the arena.</summary>
public sealed record ArenaSignUp : IMessageValues
{
    /// <summary>Always 0, because the server refuses an order with a message to the player instead.</summary>
    public int Error { get; init; }

    /// <summary>The time until the arena opens, in seconds. 0 if it is open.</summary>
    public required int SecondsToOpening { get; init; }
}

/// <summary>The result of a fight, or of buying soldiers for an army.</summary>
public sealed record ArenaResult : IMessageValues
{
    /// <summary>Always 0, because the server refuses an order with a message to the player instead.</summary>
    public int Error { get; init; }

    public required ArenaOpponentKind Kind { get; init; }

    /// <summary>The number of soldiers that were bought, 0 after a fight.</summary>
    public required int Soldiers { get; init; }

    /// <summary>The points that were won or paid.</summary>
    public required int Points { get; init; }
}

/// <summary>An order that asks for the player's reports.</summary>
public sealed record AskArenaReports : IMessageValues
{
    /// <summary>Always <see cref="ArenaReportSource.Personal"/>.</summary>
    public ArenaReportSource Source { get; init; }

    public AttackType Kind { get; init; }

    /// <summary>The number of reports to skip.</summary>
    public int First { get; init; }

    /// <summary>The largest number of reports to list.</summary>
    public required int Count { get; init; }
}

/// <summary>An order that asks for a whole fight.</summary>
public sealed record AskArenaFight : IMessageValues
{
    public required ArenaReportSource Source { get; init; }

    public required string FightId { get; init; }

    /// <summary>The id of the player who shared the fight. Empty for a report of the player's own.</summary>
    public required string Owner { get; init; }
}

/// <summary>An order that signs the player up for the arena with some of their armies.</summary>
public sealed record SignUpForArena : IMessageValues
{
    /// <summary>The ids of the armies.</summary>
    public required List<string> Armies { get; init; }
}

/// <summary>An order that fights an opponent in the arena, or buys the soldiers that one of the cards offers.</summary>
public sealed record ChallengeInArena : IMessageValues
{
    /// <summary>The id of the opponent or the card.</summary>
    public required int Opponent { get; init; }

    /// <summary>The id of the player's army in the arena.</summary>
    public required int Army { get; init; }
}
