/*
 * Names the numbers by which a table row says what its task asks for, so that code can compare a
 * row with a word. They are plain integers and not an enum: a number read from a row needs no
 * cast, and the compiler doesn't notice one that has no name here.
 */
namespace Common;

/// <summary>What tasks ask for: the numbers in the column "CriteriaType" of the table "TaskMain".</summary>
public static class TaskKinds
{
    /// <summary>
    /// A value may change only together with the rows that carry it. The numbers run without a gap
    /// from 1 to 74 and then jump to 113, 116, 121, 132 and 140, so a range check can't tell
    /// whether one has a name.
    /// </summary>
    public const int Build = 1, ArmySize = 2, TakeField = 3, GiveItems = 4, TakeRareField = 5, Nobility = 6, HaveCities = 7,
        TakeFamousCity = 8, AllianceLevel = 9, AllianceState = 10, JoinAlliance = 11, FreeRegion = 12, WinChallenge = 13, HeroLevel = 14,
        Level = 15, Recruit = 16, RaiseArmy = 17, Train = 18, Tax = 19, FillArmy = 20, Sweep = 21, Yield = 22, Levy = 23,
        ConquerField = 24, ConquerCity = 25, ConquerRareField = 26, WinChallenges = 27, AllYields = 28, RaiseFort = 29, Talents = 30,
        HeroesOfArmy = 31, CarryGoods = 32, MoveArmy = 33, TakeGold = 34, MoveCity = 35, StormGold = 36, BreakWalls = 37,
        TradeInMarket = 38, BuyInMarket = 39, HeroCount = 40, TakeGreatCity = 41, SoldierLevel = 42, GainStar = 43, SkillLevel = 44,
        KnowSoldiers = 45, FullFormation = 46, Contribution = 47, ArenaPoints = 48, Exploit = 49, BuyForExploit = 50, TreasureOfKind = 51,
        SkillOfStars = 52, SoldiersOfStars = 53, ArenaRank = 54, HoldCard = 55, TalentFromBook = 56, Awaken = 57, AnyTreasure = 58,
        BuySilver = 59, DeclaredWars = 60, SmallTreasure = 61, GreatTreasure = 62, OverRuins = 63, FightForCity = 64, FightAlliance = 65,
        ExploitInWar = 66, Duel = 67, TakeLesson = 68, PutTogether = 69, Collect = 70, Search = 71, Salvage = 72, TrainOutside = 73,
        SendOfficer = 74, SearchArea = 113, SearchProvince = 116, TakeGreatTreasure = 121, TakeWild = 132, BeatGuards = 140;

    /// <summary>Asks the player to sail to another trade house, whose id is in the column "CriteriaInfo".</summary>
    public const int SailToHouse = 150;
}
