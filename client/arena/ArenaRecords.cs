namespace Ordovan.GameLogic.Service;

/// <summary>Somebody in the list of a grade.</summary>
/// <param name="PlayerName">A text key for one whom the arena keeps.</param>
/// <param name="DeltaRank">How far he has risen since yesterday.</param>
public sealed record ArenaPlayerData(
    int ArenaGrade, int Rank, string PlayerName, string GuildName, int PhotoID, ArenaPlayerData.DataType DType, int YestodayWinNum,
        int BeforeYestodayWinNum, int DeltaRank, int Score)
{
    public enum DataType { NPC, PLAYER }

    public bool BSelf => DType == DataType.PLAYER && PlayerName == API.Role.Name;
    public string Name => DType == DataType.NPC ? API.Text.GetUIString(PlayerName) : PlayerName;
}

/// <summary>How the player stands, and the part of a grade's list that he has looked at.</summary>
public sealed class ArenaRankData
{
    readonly SortedList<int, ArenaPlayerData> rows = [];

    /// <summary>0 for the player's own grade, else the grade.</summary>
    public int Mode { get; init; }
    public int ArenaGrade { get; set; }
    /// <summary>-1 for whoever never signed up.</summary>
    public int Rank { get; set; }
    public int ArenaScore { get; set; }
    public int TodayScore { get; set; }
    /// <summary>The prize that waits for him; 0 for none.</summary>
    public int RewardID { get; set; }
    public bool Breceived => RewardID > 0;

    /// <summary>By ranks, without a gap.</summary>
    public List<ArenaPlayerData> PlayerData => [.. rows.Values];
    public void Add(ArenaPlayerData row) => rows[row.Rank] = row;
}

/// <summary>Whom the player can choose to fight, or a card that brings soldiers.</summary>
public abstract record EnemyBaseInfo(int ID, EnemyBaseInfo.EnemyType Type)
{
    public enum EnemyType { NPC, PLAYER, SOLDIER }
}

/// <param name="Name">A text key for one whom the arena keeps.</param>
/// <param name="Score">The points that beating this army brings.</param>
/// <param name="EnemyGeneral">Its leader, to be shown.</param>
public sealed record EnemyArmyInfo(int ID, EnemyBaseInfo.EnemyType Type, string Name, int Rank, int Score, General? EnemyGeneral) : EnemyBaseInfo(ID, Type)
{
    public string ShownName => Type == EnemyType.NPC ? API.Text.GetUIString(Name) : Name;
}

/// <param name="NeedCredits">Its price, in arena points.</param>
public sealed record EnemySoldierInfo(int ID, string CardID, int SoldierNum, int NeedCredits) : EnemyBaseInfo(ID, EnemyType.SOLDIER);

/// <summary>An army that the player has signed up.</summary>
/// <param name="Integral">The points that others would win by beating it.</param>
public sealed record SelfArmyInfo(int ID, bool CanUse, int FormationName, int TotalSoldiersNum, int MaxSoldiersNum, int Integral, General? SelfGeneral)
{
    /// <summary>Soldiers that could still join it.</summary>
    public int Lacks => Math.Max(0, MaxSoldiersNum - TotalSoldiersNum);
}

/// <summary>All that the player needs to choose his next fight.</summary>
public sealed class BattleArenaArmyInfo
{
    /// <summary>Nobody fights now; the gates open in so many minutes.</summary>
    public int? OpensIn { get; init; }
    public int CurGrade { get; set; }
    public int Rank { get; set; }
    /// <summary>The points of the day, and those that keep the grade.</summary>
    public int CurScore { get; set; }
    public int MinScore { get; set; }
    public int ChallengCount { get; set; }
    public int VictoryCount { get; set; }
    public int DrawToday { get; set; }
    /// <summary>How often soldiers joined today, and how often they may.</summary>
    public int RecoverCount { get; set; }
    public int RecoverTotalCount { get; set; }
    public List<EnemyBaseInfo> EnemyArmyList { get; } = [];
    /// <summary>The strongest first, those that can't fight any more last.</summary>
    public List<SelfArmyInfo> SelfArmyList { get; set; } = [];
}

/// <summary>How a challenge was taken.</summary>
public sealed record BattleResult(EnemyBaseInfo.EnemyType EType, int SoldierNum, int ConstomScore);
