namespace Common;

/// <summary>
/// What tasks ask for: the numbers in the column "CriteriaType" of the table "TaskMain". Some need further details, see
/// <see cref="TaskDetails"/>.
/// </summary>
public static class TaskCriteria
{
    public const int Build = 1;

    /// <summary>Asks for armies with a number of soldiers.</summary>
    public const int ArmySize = 2;

    /// <summary>Asks the player to take fields of a kind, and of a level or higher.</summary>
    public const int TakeField = 3;
    public const int GiveItems = 4;

    /// <summary>Asks the player to take rare land of a kind, and of a level or higher.</summary>
    public const int TakeRareField = 5;
    public const int Nobility = 6;

    /// <summary>Asks for a number of branch cities or outposts.</summary>
    public const int HaveCities = 7;

    /// <summary>Asks for a famous city or a wonder that the player's alliance takes.</summary>
    public const int TakeFamousCity = 8;
    public const int AllianceLevel = 9;

    /// <summary>Asks for a rank that the player's alliance has as a nation.</summary>
    public const int AllianceState = 10;
    public const int JoinAlliance = 11;

    /// <summary>Asks the player to beat the guards of a region in their city.</summary>
    public const int FreeRegion = 12;
    public const int WinChallenge = 13;
    public const int HeroLevel = 14;

    /// <summary>Asks for a level of prestige.</summary>
    public const int Level = 15;

    /// <summary>Asks the player to win over guests of the pub.</summary>
    public const int Recruit = 16;
    public const int RaiseArmy = 17;

    /// <summary>Asks the player to train reserves.</summary>
    public const int Train = 18;
    public const int Tax = 19;

    /// <summary>Asks the player to fill armies with soldiers.</summary>
    public const int FillArmy = 20;

    /// <summary>
    /// Asks the player to beat guards who have returned to a place that the player or their alliance holds.
    /// </summary>
    public const int Sweep = 21;

    /// <summary>Asks for an amount of any one resource that the player produces in an hour.</summary>
    public const int Yield = 22;

    /// <summary>Asks the player to raise levies, which immediately bring resources.</summary>
    public const int Levy = 23;

    /// <summary>Asks the player to take fields of a level or higher from other players.</summary>
    public const int ConquerField = 24;
    public const int ConquerCity = 25;

    /// <summary>Asks the player to take rare land of a kind, and of a level or higher, from other players.</summary>
    public const int ConquerRareField = 26;
    public const int WinChallenges = 27;

    /// <summary>Asks for an amount of all resources together that the player produces in an hour.</summary>
    public const int AllYields = 28;

    /// <summary>Asks the player to help build an alliance building up to a level.</summary>
    public const int RaiseFort = 29;

    /// <summary>Asks for heroes on whom the player has spent a number of talent points.</summary>
    public const int Talents = 30;

    /// <summary>Asks for armies with a number of heroes.</summary>
    public const int HeroesOfArmy = 31;

    /// <summary>Asks the player to carry goods to allies, or to places of the alliance.</summary>
    public const int CarryGoods = 32;

    /// <summary>Asks the player to move armies to another city.</summary>
    public const int MoveArmy = 33;

    /// <summary>Asks the player to take gold mines for the alliance.</summary>
    public const int TakeGold = 34;
    public const int MoveCity = 35;

    /// <summary>Asks for the siege strength of the armies with which the player takes gold mines.</summary>
    public const int StormGold = 36;

    /// <summary>Asks the player to damage walls.</summary>
    public const int BreakWalls = 37;

    /// <summary>Asks the player to exchange resources.</summary>
    public const int TradeInMarket = 38;
    public const int BuyInMarket = 39;
    public const int HeroCount = 40;

    /// <summary>Asks for a famous city or a wonder of a level or higher that the player's alliance takes.</summary>
    public const int TakeGreatCity = 41;
    public const int SoldierLevel = 42;
    public const int GainStar = 43;
    public const int SkillLevel = 44;

    /// <summary>Asks for heroes who can lead a kind of soldiers.</summary>
    public const int KnowSoldiers = 45;

    /// <summary>Asks for armies in which each place of a formation has a hero.</summary>
    public const int FullFormation = 46;
    public const int Contribution = 47;
    public const int ArenaPoints = 48;
    public const int Exploit = 49;
    public const int BuyForExploit = 50;

    /// <summary>Asks the player to take small treasures of a kind, and of a level or higher.</summary>
    public const int TreasureOfKind = 51;

    /// <summary>Asks for heroes of a quality or better whose skill has a level.</summary>
    public const int SkillOfStars = 52;

    /// <summary>Asks for heroes of a quality or better whose soldiers have a level.</summary>
    public const int SoldiersOfStars = 53;
    public const int ArenaRank = 54;

    /// <summary>Asks for a card, such as the monthly card, that is still valid.</summary>
    public const int HoldCard = 55;
    public const int TalentFromBook = 56;

    /// <summary>Asks for heroes who have evolved to a stage.</summary>
    public const int Evolve = 57;

    /// <summary>Asks for small treasures, like <see cref="SmallTreasure"/>.</summary>
    public const int AnyTreasure = 58;
    public const int BuySilver = 59;

    /// <summary>Asks for declared wars in which the player's alliance takes part.</summary>
    public const int DeclaredWars = 60;
    public const int SmallTreasure = 61;
    public const int GreatTreasure = 62;

    /// <summary>
    /// Asks the player to take part in battles for the ruins. A battle counts when the player's city has returned home,
    /// even after a defeat.
    /// </summary>
    public const int OverRuins = 63;
    public const int FightForCity = 64;
    public const int FightAlliance = 65;

    /// <summary>Asks for wars in which the player earns an amount of exploit.</summary>
    public const int ExploitInWar = 66;

    /// <summary>Asks the player to fight duels with allies.</summary>
    public const int Duel = 67;

    /// <summary>Asks for lessons in which a master raises an attribute of a hero.</summary>
    public const int TakeLesson = 68;

    /// <summary>Asks the player to combine fragments into heroes or cards of quality 4.</summary>
    public const int PutTogether = 69;

    // Work of armies on the map: collecting, searching, salvaging at sea, and training.
    public const int Collect = 70;
    public const int Search = 71;
    public const int Salvage = 72;
    public const int TrainOutside = 73;

    /// <summary>Asks the player to give officers some work.</summary>
    public const int SendOfficer = 74;
    public const int SearchArea = 113;
    public const int SearchProvince = 116;

    /// <summary>Asks the player to take a kind of great treasure in a region.</summary>
    public const int TakeGreatTreasure = 121;

    /// <summary>Asks the player to take a building from robbers in a region.</summary>
    public const int TakeWild = 132;

    /// <summary>Asks the player to beat guards of fields of a kind, and of a level or higher, in a region.</summary>
    public const int BeatGuards = 140;

    /// <summary>Asks the player to sail to another trade house, whose id is in the column "CriteriaInfo".</summary>
    public const int SailToHouse = 150;
}
