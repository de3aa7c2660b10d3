namespace Server.World;

// The rows of tables. The .tsv files say which columns they have, see Things.cs.

/// <summary>An army on the march, as its owner or other players see it.</summary>
[Rows("player", "march_rec", "Marches")]
[Rows("player", "other_march_rec", "OtherMarches")]
public sealed partial class March : IPurpose, IArmyLook;

/// <summary>An army that stands on a tile of the map, as its owner or other players see it.</summary>
[Rows("player", "army_pos_rec", "StandingArmies")]
[Rows("player", "other_army_pos_rec", "OtherStandingArmies")]
public sealed partial class StandingArmy : IPurpose, IArmyLook;

/// <summary>
/// An order that an army carries out again and again by itself: to defend a place whenever it is attacked, or to repeat
/// a fight.
/// </summary>
[Rows("player", "auto_defend_army_rec", "StandingOrders")]
public sealed partial class StandingOrder;

/// <summary>The work of an army on a tile of the map, such as collecting or training.</summary>
[Rows("player", "collect_rec", "TileWorks")]
public sealed partial class TileWork;

/// <summary>Work on the map that an army has finished today.</summary>
[Rows("player", "collect_history_rec", "FinishedTileWorks")]
public sealed partial class FinishedTileWork;

/// <summary>A reward that the player has taken for the number of soldiers in their armies.</summary>
[Rows("player", "army_reward_rec", "TakenArmyRewards")]
public sealed partial class TakenArmyReward;

/// <summary>The heroes of an army that the player has saved.</summary>
[Rows("player", "CustomFormationRec", "SavedArmies")]
public sealed partial class SavedArmy;

/// <summary>A report about a battle.</summary>
[Rows("player", "ReportPersonallyRec", "Reports")]
[Rows("player", "ReportOverlayRec", "EarlierFights")]
[Rows("player", "ReportFavoritesRec", "KeptReports")]
[Rows("player", "arena_report_rec", "ArenaReports")]
public sealed partial class ReportRow;

/// <summary>A stratagem in a war, as clients show it.</summary>
[Rows("player", "WarStratagemRec", "ShownStratagems")]
public sealed partial class ShownStratagem;

/// <summary>The exploit of one kind that the player has earned, such as that from the ruins.</summary>
[Rows("player", "exploit_rec", "Exploits")]
public sealed partial class ExploitRow;

/// <summary>An army that the player has signed up for the arena.</summary>
[Rows("player", "arena_army_rec", "ArenaArmies")]
public sealed partial class ArenaEntry
{
    /// <summary>Returns how many soldiers a hero has in the arena.</summary>
    /// <param name="position">The hero's position in the army, from 1.</param>
    public int GetSoldiers(int position) => GetInt($"soldiers {position}");

    public void SetSoldiers(int position, int soldiers) => this[$"soldiers {position}"] = soldiers;
}

/// <summary>An opponent whom the player has beaten today in the arena.</summary>
[Rows("player", "arena_beaten_rec", "BeatenOpponents")]
public sealed partial class BeatenOpponent;

/// <summary>An opponent or a soldier card that the arena offers the player.</summary>
[Rows("player", "arena_offer_rec", "ArenaOffers")]
public sealed partial class ArenaOffer;

/// <summary>The player's progress in a challenge.</summary>
[Rows("player", "challenge_rec", "Challenges")]
[Rows("player", "challenge_rec_new", "FormationChallenges")]
[Rows("player", "challenge_rec_rank", "RankingChallenges")]
public sealed partial class Challenge;

/// <summary>An army that defends a formation challenge.</summary>
[Rows("player", "challenge_guard_rec", "ChallengeGuards")]
public sealed partial class ChallengeGuard;

/// <summary>A difficulty of the formation challenge that the player has cleared.</summary>
[Rows("player", "challenge_reward_rec", "ClearedChallenges")]
public sealed partial class ClearedChallenge;

/// <summary>A reward of the ranked challenge that the player has taken.</summary>
[Rows("player", "rank_reward_rec", "RankingRewards")]
public sealed partial class RankingReward;
