using Server.World;

namespace Server;

/// <summary>What players do. Each says what its id and its amount mean.</summary>
public enum GameEvent
{
    /// <summary>The player came into the game, also after a lost connection. The time for what he must hear again.</summary>
    Entered,
    /// <summary>The player left, or his connection ended.</summary>
    Left,
    /// <summary>The first time that the player is there on a day; how many days that makes.</summary>
    DayBegun,
    /// <summary>A kind of building; the level that it reached.</summary>
    Built,
    /// <summary>A region of a city that its guard lost.</summary>
    RegionFreed,
    /// <summary>The kind of its resource; the level of a field that the player took.</summary>
    FieldTaken,
    /// <summary>The same, when another player held it.</summary>
    FieldConquered,
    /// <summary>A city that another player held.</summary>
    CityConquered,
    /// <summary>His alliance took a famous city; its level.</summary>
    FamousCityTaken,
    /// <summary>His main city stands somewhere else now.</summary>
    CityMoved,
    /// <summary>Goods that an army brought to a place of his alliance.</summary>
    GoodsCarried,
    /// <summary>A war of his alliance began.</summary>
    WarDeclared,
    /// <summary>The kind of a challenge of which he won a fight.</summary>
    ChallengeWon,
    /// <summary>An officer who set out to do some work for the city.</summary>
    OfficerSent,
    /// <summary>A cart of resources; how many came because the stores were full.</summary>
    Carted,
    /// <summary>A hero who joined.</summary>
    Recruited,
    /// <summary>A hero whom the player won over in the tavern, also when he serves already.</summary>
    WonInTavern,
    /// <summary>The task that a guest of the tavern had asked for.</summary>
    ErrandDone,
    /// <summary>A letter of the tavern that brought new guests.</summary>
    GuestsInvited,
    /// <summary>A hero; the star, level or skill level that he reached.</summary>
    StarGained, HeroLevel, SkillGained,
    /// <summary>A hero who learned a talent, or whose soldiers learned something.</summary>
    HeroTaught,
    /// <summary>A bonus that a reward brings; for how many hours.</summary>
    BuffGained,
    /// <summary>A talent book that a shop or a reward brought, and nothing beside it.</summary>
    BookGained,
    /// <summary>The hero that another one has become.</summary>
    Awakened,
    /// <summary>"Copper", "Silver", a resource such as "ResCrop", or another price's id; how much of it.</summary>
    Spent,
    /// <summary>"Copper"; how much the taxes brought.</summary>
    Taxed,
    /// <summary>A resource; how much a levy brought.</summary>
    Levied,
    /// <summary>The market or shop, by the table of its goods; how many of them.</summary>
    Bought,
    /// <summary>A trade house; the copper that its order brought.</summary>
    Traded,
    /// <summary>The resource that the market gave; how much it took for it.</summary>
    Exchanged,
    /// <summary>The kind of soldiers, 0 on foot, 1 riders, 2 archers; how many joined the reserves.</summary>
    Trained,
    /// <summary>The hero who leads a new army, or serves in one from now on.</summary>
    ArmyRaised, ArmyJoined,
    /// <summary>An army that took up reserves; how many.</summary>
    ArmyFilled,
    /// <summary>An army that lives in another city of the player's from now on.</summary>
    ArmyMoved,
    /// <summary>Some of the player's heroes joined or left an army, or it has another home; also by no order of his.</summary>
    HeroesMoved,
    /// <summary>The kind of work that an army finished in the open: 1 collecting, 2 searching, 3 training, 4 salvage.</summary>
    WorkDone,
    /// <summary>The number of an area, or of a province, where an army finished a search; told once more with 0 when the player lives there.</summary>
    AreaSearched, ProvinceSearched,
    /// <summary>"region:kind" of a field whose guards an army beat; its level. In his own region it is told once more with 0 for the region.</summary>
    GuardBeaten,
    /// <summary>"region:kind" of a building that robbers lived in, and in the same way the type of a great treasure.</summary>
    WildTaken, GreatTreasureTaken,
    /// <summary>Guards who had come back to land that the player or his alliance holds.</summary>
    Swept,
    /// <summary>The kind of land that he took for his alliance; the siege strength that his army brought there.</summary>
    AllianceLandTaken,
    /// <summary>The kind of a building of his alliance, at which one of his armies worked; the level that it reached.</summary>
    FortRaised,
    /// <summary>A battle for a famous city; one with somebody of another alliance; a duel with an ally.</summary>
    FamousCityFought, AllianceFought, DuelFought,
    /// <summary>A war of his alliance in which he fought; the exploit that he earned in it.</summary>
    WarFought,
    /// <summary>1 for a small treasure, 2 for a great one.</summary>
    TreasureTaken,
    /// <summary>The kind of a small treasure; its level.</summary>
    SmallTreasureTaken,
    /// <summary>The value of a hero that a master raised; by how much.</summary>
    LessonTaken,
    /// <summary>The stars of the hero whose pieces the player put together.</summary>
    PutTogether,
    /// <summary>"Silver" from the store, where somebody sells it; how much.</summary>
    Charged,
    /// <summary>A product of the shop's file that was paid for.</summary>
    Purchased,
    /// <summary>A fight that the player began.</summary>
    FightWon,
    /// <summary>An affair of the town; the answer that ended it.</summary>
    AffairDecided,
    /// <summary>How much vitality a day's work brought.</summary>
    Vitality,
    /// <summary>"PlayerNobility" or "HonourNobility"; the rank.</summary>
    Promoted,
    /// <summary>The alliance's name.</summary>
    AllianceJoined,
    /// <summary>A battle for the ruins that the player took part in is over for him.</summary>
    RuinsLeft,
    /// <summary>Another minute in the game.</summary>
    Stayed,
}

/// <summary>The one stream of what players do. <see cref="Totals"/> adds it up, and what asks for something compares with them.</summary>
public sealed class Events(Action<Exception> fault)
{
    readonly List<Action<Player, GameEvent, string, long>> listeners = [];

    /// <summary>Hears of everything, at once and on the world's thread.</summary>
    public void Listen(Action<Player, GameEvent, string, long> listener) => listeners.Add(listener);

    public void Listen(GameEvent what, Action<Player, string, long> listener) =>
        listeners.Add((player, told, id, amount) => { if (told == what) listener(player, id, amount); });

    /// <summary>To be told after the change is made. A listener that fails spoils nothing for who tells.</summary>
    public void Tell(Player player, GameEvent what, string id = "", long amount = 1)
    {
        Totals.Keep(player, what, id, amount);
        foreach (var listener in listeners)
            try { listener(player, what, id, amount); }
            catch (Exception e) { fault(e); }
    }

    public void Tell(Player player, GameEvent what, int id, long amount = 1) => Tell(player, what, id.ToString(), amount);
}
