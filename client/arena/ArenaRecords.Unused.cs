/*
 * Wraps the arena's records in classes with other member names. Most properties read the wrapped
 * record anew on each access, while the leading heroes and the lists of a BattleArenaArmyInfo are
 * built once, in the constructor. The nested enums take their numbers from ArenaOpponentKind,
 * which is what lets the wrappers convert a kind with a plain cast. GetArenaRankData is the way in
 * from the data service and wraps its OwnRanking.
 */
namespace Ordovan.GameLogic.Service;

// Other names for the arena's answers. The windows use the answers themselves: ArenaRanking, ArenaLists, ArenaClosed
// and ArenaResult.

/// <summary>Not in use: a row of an <see cref="ArenaRanking"/>.</summary>
public sealed class ArenaPlayerData(ArenaRankingRow row)
{
    /// <summary>
    /// Has no member for a soldier card, so a new kind of row needs a member here too; the cast in
    /// DType would otherwise give a value without a name.
    /// </summary>
    public enum DataType
    {
        NPC = (int)ArenaOpponentKind.Npc,
        PLAYER = (int)ArenaOpponentKind.Player,
    }

    public int ArenaGrade => row.Grade;
    public int Rank => row.Rank;
    public string PlayerName => row.Name;
    public string GuildName => row.Alliance;
    public int PhotoID => row.Portrait;
    public DataType DType => (DataType)row.Kind;
    public int YestodayWinNum => row.VictoriesYesterday;
    public int BeforeYestodayWinNum => row.VictoriesBeforeYesterday;
    public int DeltaRank => row.RanksGained;
    public int Score => row.Points;
    /// <summary>
    /// Compares kind and name, so an NPC that shares the player's name doesn't count.
    /// </summary>
    public bool BSelf => ArenaRankList.IsOwn(row);
}

/// <summary>Not in use: an <see cref="ArenaRanking"/>.</summary>
public sealed class ArenaRankData(ArenaRanking ranking)
{
    public int Mode => ranking.AskedGrade;
    public int ArenaGrade => ranking.Grade;
    public int Rank => ranking.Rank;
    public int ArenaScore => ranking.Points;
    public int TodayScore => ranking.PointsToday;
    public int RewardID => ranking.Prize;
    /// <summary>
    /// True means that there is a prize, not that it has been received.
    /// </summary>
    public bool Breceived => ranking.HasPrize;
    /// <summary>
    /// Builds a new list with new wrappers on each read. Keep the result in a local variable when
    /// looping, and don't expect changes to the list to reach the ranking.
    /// </summary>
    public List<ArenaPlayerData> PlayerData => ranking.Rows.ConvertAll(static row => new ArenaPlayerData(row));
}

/// <summary>Not in use: an <see cref="ArenaOpponent"/>.</summary>
public abstract class EnemyBaseInfo(ArenaOpponent entry)
{
    public enum EnemyType
    {
        NPC = (int)ArenaOpponentKind.Npc,
        PLAYER = (int)ArenaOpponentKind.Player,
        SOLDIER = (int)ArenaOpponentKind.SoldierCard,
    }

    /// <summary>
    /// Subclasses read through this property instead of their own constructor parameter, which
    /// would store the same reference twice.
    /// </summary>
    protected ArenaOpponent Entry { get; } = entry;

    public int ID => Entry.Id;
    public EnemyType Type => (EnemyType)Entry.Kind;
}

/// <summary>Not in use: an <see cref="ArenaOpponent"/> with an army.</summary>
public sealed class EnemyArmyInfo(ArenaOpponent army) : EnemyBaseInfo(army)
{
    public string Name => Entry.Name;
    /// <summary>
    /// RankOrSoldiers and PointsOrPrice depend on the kind of entry: rank and points here, soldiers
    /// and price in EnemySoldierInfo.
    /// </summary>
    public int Rank => Entry.RankOrSoldiers;
    public int Score => Entry.PointsOrPrice;
    /// <summary>
    /// An initializer, not a getter body: CreateLeader runs once and each read returns the same
    /// object.
    /// </summary>
    public General? EnemyGeneral { get; } = army.CreateLeader();
}

/// <summary>Not in use: an <see cref="ArenaOpponent"/> that is a card with soldiers.</summary>
public sealed class EnemySoldierInfo(ArenaOpponent card) : EnemyBaseInfo(card)
{
    public string CardID => Entry.Card;
    public int SoldierNum => Entry.RankOrSoldiers;
    public int NeedCredits => Entry.PointsOrPrice;
}

/// <summary>Not in use: an <see cref="ArenaArmy"/>.</summary>
public sealed class SelfArmyInfo(ArenaArmy army)
{
    public int ID => army.Id;
    public bool CanUse => army.HasSoldiers;
    public int FormationName => army.Formation;
    public int TotalSoldiersNum => army.CountSoldiers();
    public int MaxSoldiersNum => army.CountMaxSoldiers();
    public int Integral => army.Points;
    public General? SelfGeneral { get; } = army.CreateLeader();
}

/// <summary>Not in use: <see cref="ArenaLists"/>.</summary>
public sealed class BattleArenaArmyInfo(ArenaLists lists)
{
    public int CurGrade => lists.Grade;
    public int Rank => lists.Rank;
    public int CurScore => lists.PointsToday;
    /// <summary>
    /// Comes from the grade table and not from the lists; 0 if the table has no such grade.
    /// </summary>
    public int MinScore => ArenaGrade.Of(lists.Grade)?.DailyScore ?? 0;
    public int ChallengCount => lists.FightsToday;
    public int VictoryCount => lists.VictoriesToday;
    public int DrawToday => lists.DrawsToday;
    public int RecoverCount => lists.RefillsToday;
    public int RecoverTotalCount => lists.MostRefills;

    /// <summary>
    /// IsSoldierCard decides the subclass, so callers can tell the entries apart by type. The order
    /// of the opponents is kept.
    /// </summary>
    public List<EnemyBaseInfo> EnemyArmyList { get; } =
        lists.Opponents.ConvertAll<EnemyBaseInfo>(static entry =>
            entry.IsSoldierCard ? new EnemySoldierInfo(entry) : new EnemyArmyInfo(entry)
        );

    public List<SelfArmyInfo> SelfArmyList { get; } = lists.Armies.ConvertAll(static army => new SelfArmyInfo(army));
}

/// <summary>Not in use: an <see cref="ArenaResult"/>.</summary>
public sealed class BattleResult(ArenaResult result)
{
    public EnemyBaseInfo.EnemyType EType => (EnemyBaseInfo.EnemyType)result.Kind;
    public int SoldierNum => result.Soldiers;
    public int ConstomScore => result.Points;
}

public sealed partial class BattleArenaDataService
{
    /// <summary>
    /// Returns null while there is no ranking, and otherwise a new wrapper on each call, so two
    /// results are never the same object.
    /// </summary>
    public ArenaRankData? GetArenaRankData() => OwnRanking is { } ranking ? new(ranking) : null;
}
