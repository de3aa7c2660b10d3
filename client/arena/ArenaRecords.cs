namespace Ordovan.GameLogic.Service;

/// <summary>A player or NPC in a grade's ranking list.</summary>
/// <param name="PlayerName">The name; for an NPC the text key of the name.</param>
/// <param name="DeltaRank">How many ranks they have risen since the last day on which they fought; negative when they
/// have fallen.</param>
public sealed record ArenaPlayerData(
    int ArenaGrade,
    int Rank,
    string PlayerName,
    string GuildName,
    int PhotoID,
    ArenaPlayerData.DataType DType,
    int YestodayWinNum,
    int BeforeYestodayWinNum,
    int DeltaRank,
    int Score
)
{
    /// <summary>
    /// Whether a rank is held by a player or by an army of the game. The client's older name for
    /// <see cref="ArenaOpponentKind"/>.
    /// </summary>
    public enum DataType
    {
        NPC = (int)ArenaOpponentKind.Npc,
        PLAYER = (int)ArenaOpponentKind.Player,
    }

    /// <summary>Whether this is the player's own row.</summary>
    public bool BSelf => DType == DataType.PLAYER && PlayerName == API.Role.Name;

    /// <summary>The name as the list shows it, translated for an NPC.</summary>
    public string Name => DType == DataType.NPC ? API.Text.GetUIString(PlayerName) : PlayerName;
}

/// <summary>The player's standing, and the rows of a grade's ranking list that have been loaded so far.</summary>
public sealed class ArenaRankData
{
    readonly SortedList<int, ArenaPlayerData> rows = [];

    /// <summary>The grade that the client asked for, or <see cref="AskArenaRanking.OwnGrade"/>.</summary>
    public int Mode { get; init; }

    public bool IsOwnGrade => Mode == AskArenaRanking.OwnGrade;

    public int ArenaGrade { get; set; }

    /// <summary>The player's rank; -1 for none.</summary>
    public int Rank { get; set; }

    public int ArenaScore { get; set; }
    public int TodayScore { get; set; }

    /// <summary>The prize that the player can collect; 0 for none.</summary>
    public int RewardID { get; set; }

    public bool HasPrize => RewardID > 0;

    /// <summary>The rows that have been loaded, sorted by rank.</summary>
    public List<ArenaPlayerData> PlayerData => [.. rows.Values];

    public void Add(ArenaPlayerData row) => rows[row.Rank] = row;

    /// <summary>Not in use. Means the same as <see cref="HasPrize"/>.</summary>
    public bool Breceived => HasPrize;
}

/// <summary>An entry that the player can choose in the arena: an opponent, or a card that refills an army.</summary>
public abstract record EnemyBaseInfo(int ID, EnemyBaseInfo.EnemyType Type)
{
    /// <summary>The client's older name for <see cref="ArenaOpponentKind"/>.</summary>
    public enum EnemyType
    {
        NPC = (int)ArenaOpponentKind.Npc,
        PLAYER = (int)ArenaOpponentKind.Player,
        SOLDIER = (int)ArenaOpponentKind.SoldierCard,
    }
}

/// <param name="Name">The name; for an NPC the text key of the name.</param>
/// <param name="Score">The points that beating this army brings, without the bonus for a stronger army.</param>
/// <param name="EnemyGeneral">The leading hero.</param>
public sealed record EnemyArmyInfo(
    int ID,
    EnemyBaseInfo.EnemyType Type,
    string Name,
    int Rank,
    int Score,
    General? EnemyGeneral
) : EnemyBaseInfo(ID, Type)
{
    public string ShownName => Type == EnemyType.NPC ? API.Text.GetUIString(Name) : Name;
}

/// <summary>A card that refills an army with soldiers.</summary>
/// <param name="CardID">The id of the card's item, which gives it its picture.</param>
/// <param name="NeedCredits">The price in arena points.</param>
public sealed record EnemySoldierInfo(int ID, string CardID, int SoldierNum, int NeedCredits)
    : EnemyBaseInfo(ID, EnemyType.SOLDIER);

/// <summary>An army that the player has signed up.</summary>
/// <param name="Integral">The points that the army is worth. Beating an army that is worth more brings a bonus.</param>
public sealed record SelfArmyInfo(
    int ID,
    bool CanUse,
    int FormationName,
    int TotalSoldiersNum,
    int MaxSoldiersNum,
    int Integral,
    General? SelfGeneral
)
{
    /// <summary>How many soldiers the army is missing.</summary>
    public int MissingSoldiers => Math.Max(0, MaxSoldiersNum - TotalSoldiersNum);
}

/// <summary>The server's data for choosing the next fight.</summary>
public sealed class BattleArenaArmyInfo
{
    /// <summary>Minutes until the arena opens next; null if the player can fight now.</summary>
    public int? MinutesUntilOpen { get; init; }

    public int CurGrade { get; set; }
    public int Rank { get; set; }

    /// <summary>Today's score. The player needs <see cref="MinScore"/> to stay in the grade.</summary>
    public int CurScore { get; set; }

    /// <summary>Today's score that the player needs to stay in the grade.</summary>
    public int MinScore { get; set; }

    /// <summary>The number of fights that the player has begun today.</summary>
    public int ChallengCount { get; set; }

    /// <summary>The number of fights that the player has won today.</summary>
    public int VictoryCount { get; set; }

    /// <summary>The number of today's fights that ended in a draw.</summary>
    public int DrawToday { get; set; }

    /// <summary>How many times soldiers were bought today. <see cref="RecoverTotalCount"/> is the limit.</summary>
    public int RecoverCount { get; set; }

    /// <summary>How many times the player can buy soldiers in a day.</summary>
    public int RecoverTotalCount { get; set; }
    public List<EnemyBaseInfo> EnemyArmyList { get; init; } = [];

    /// <summary>
    /// The player's armies, sorted by the points that they are worth. Armies that can't fight any more are at the end.
    /// </summary>
    public List<SelfArmyInfo> SelfArmyList { get; init; } = [];
}

/// <summary>The server's answer to a challenge or to buying soldiers.</summary>
public sealed record BattleResult(EnemyBaseInfo.EnemyType EType, int SoldierNum, int ConstomScore);
