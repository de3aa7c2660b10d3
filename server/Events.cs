using Server.World;

namespace Server;

/// <summary>
/// The events that happen to players, mostly because of what they do. Most events have an id and an amount, and their
/// comments say what these are. An amount that isn't mentioned is 1. Don't rename an event: worlds store what players
/// have done under these names.
/// </summary>
public enum GameEvent
{
    /// <summary>
    /// The player has entered the game, also after a lost connection. Listeners send again what the client must know.
    /// </summary>
    Entered,

    /// <summary>The player has left the game, or the connection has ended.</summary>
    Left,

    /// <summary>The player is in the game for the first time on a day. Amount: how many such days there were.</summary>
    DayBegun,

    /// <summary>A building in a city reached a level. Id: kind. Amount: level.</summary>
    Built,

    /// <summary>The guards of a part of the city's land were beaten. Id: region.</summary>
    RegionFreed,

    /// <summary>The player took a field. Id: kind of resource. Amount: level.</summary>
    FieldTaken,

    /// <summary>The player took a field from another player. Id: kind of resource. Amount: level.</summary>
    FieldConquered,

    /// <summary>The player took a city from another player.</summary>
    CityConquered,

    /// <summary>
    /// The player's alliance took a famous city or a wonder. All its members get this event. Amount: level.
    /// </summary>
    FamousCityTaken,

    /// <summary>The player's main city has moved, or another city has become the main one.</summary>
    CityMoved,

    /// <summary>An army brought goods to an ally, or to a place that the player's alliance holds.</summary>
    GoodsCarried,

    /// <summary>A war of the player's alliance began. All its members get this event.</summary>
    WarDeclared,

    /// <summary>The player won a fight of a challenge. Id: kind of challenge.</summary>
    ChallengeWon,

    /// <summary>An officer set out to work for the city. Id: card.</summary>
    OfficerSent,

    /// <summary>
    /// A reward of resources came in carts, because the stores had no room for it. Id: item of the carts. Amount:
    /// number of carts.
    /// </summary>
    Carted,

    /// <summary>A hero joined the player. Id: card.</summary>
    Recruited,

    /// <summary>The player won over a guest of the pub, perhaps a hero whom they already had. Id: card.</summary>
    WonInTavern,

    /// <summary>The player finished the task that a guest of the pub had asked for. Id: task.</summary>
    ErrandDone,

    /// <summary>A letter brought new guests to the pub. Id: letter.</summary>
    GuestsInvited,

    /// <summary>A hero gained a star. Id: card. Amount: number of stars that the hero has now.</summary>
    StarGained,

    /// <summary>A hero reached a level. Id: card. Amount: the level.</summary>
    HeroLevel,

    /// <summary>A hero's skill reached a level. Id: card. Amount: the level.</summary>
    SkillGained,

    /// <summary>A hero learned a talent, was trained by a master, or got better soldiers. Id: card.</summary>
    HeroTaught,

    /// <summary>A reward brought a buff. Id: buff. Amount: hours.</summary>
    BuffGained,

    /// <summary>A shop or a reward brought a single talent book, and nothing else. Id: book.</summary>
    BookGained,

    /// <summary>A hero evolved. Id: card of the new hero.</summary>
    Awakened,

    /// <summary>
    /// The player paid something. Id: a currency such as "Silver", a resource such as "ResCrop", or an item. Amount:
    /// how much.
    /// </summary>
    Spent,

    /// <summary>A tax collection or a decree brought copper. Id: "Copper". Amount: how much.</summary>
    Taxed,

    /// <summary>A levy brought a resource. Id: resource. Amount: how much.</summary>
    Levied,

    /// <summary>
    /// The player bought something in a market or shop, except for the weekly shop. Id: a table that belongs to the
    /// shop.
    /// </summary>
    Bought,

    /// <summary>
    /// A fleet has sold its goods to a trade house. Id: house that had asked for the goods. Amount: profit in copper.
    /// </summary>
    Traded,

    /// <summary>The player exchanged resources. Id: the resource received. Amount: how much was given.</summary>
    Exchanged,

    /// <summary>
    /// A camp finished training soldiers, who joined the reserves. Id: the number of their
    /// <see cref="Common.SoldierClass"/>. Amount: how many.
    /// </summary>
    Trained,

    /// <summary>An army was created with this hero as its leader. Id: card.</summary>
    ArmyRaised,

    /// <summary>A hero joined an army that has a leader. Id: card.</summary>
    ArmyJoined,

    /// <summary>Reserves joined an army. Id: army. Amount: how many.</summary>
    ArmyFilled,

    /// <summary>An army moved to another city of the player. Id: army.</summary>
    ArmyMoved,

    /// <summary>Heroes joined or left armies, or an army moved, perhaps without an order of the player.</summary>
    HeroesMoved,

    /// <summary>An army finished some work outside. Id: the number of its <see cref="Common.CollectType"/>.</summary>
    WorkDone,

    /// <summary>
    /// An army finished a search. Id: area. If the player lives there, a second event follows with the id 0.
    /// </summary>
    AreaSearched,

    /// <summary>
    /// An army finished a search. This event comes together with <see cref="AreaSearched"/>. Id: province. If the
    /// player lives there, a second event follows with the id 0.
    /// </summary>
    ProvinceSearched,

    /// <summary>
    /// An army beat the guards of a field. Id: "region:kind". Amount: level. In the region where the player lives, a
    /// second event follows with 0 for the region.
    /// </summary>
    GuardBeaten,

    /// <summary>
    /// An army took a building from robbers. Id: "region:kind". In the region where the player lives, a second event
    /// follows with 0 for the region.
    /// </summary>
    WildTaken,

    /// <summary>
    /// An army took a great treasure. Id: "region:kind". In the region where the player lives, a second event follows
    /// with 0 for the region.
    /// </summary>
    GreatTreasureTaken,

    /// <summary>An army fought only the guards of a place, for experience, and won.</summary>
    Swept,

    /// <summary>The player took land for the alliance. Id: kind of land. Amount: siege strength of the army.</summary>
    AllianceLandTaken,

    /// <summary>
    /// A building of the alliance was finished at which an army of the player worked. Id: kind. Amount: level.
    /// </summary>
    FortRaised,

    /// <summary>The player took part in a fight for a famous city.</summary>
    FamousCityFought,

    /// <summary>The player fought against a player of another alliance.</summary>
    AllianceFought,

    /// <summary>The player fought a duel with an ally.</summary>
    DuelFought,

    /// <summary>A war ended in which the player fought. Amount: exploit earned in it.</summary>
    WarFought,

    /// <summary>The player took a treasure. Id: the number of its <see cref="TreasureSize"/>.</summary>
    TreasureTaken,

    /// <summary>The player took a small treasure. Id: kind. Amount: level.</summary>
    SmallTreasureTaken,

    /// <summary>A master raised an attribute of a hero. Id: attribute. Amount: by how much.</summary>
    LessonTaken,

    /// <summary>The player combined fragments. Id: colour of the resulting card. Amount: how often.</summary>
    PutTogether,

    /// <summary>The player bought silver in the store. Id: "Silver". Amount: how much.</summary>
    Charged,

    /// <summary>A product of the store was paid. Id: product.</summary>
    Purchased,

    /// <summary>The player won a fight that they had begun.</summary>
    FightWon,

    /// <summary>
    /// The player decided one of the town's affairs. Id: affair. Amount: id of the last option chosen.
    /// </summary>
    AffairDecided,

    /// <summary>The day's tasks brought vitality. Amount: how much.</summary>
    Vitality,

    /// <summary>The player got a higher rank or honour. Amount: rank or honour.</summary>
    Promoted,

    /// <summary>The player joined an alliance. Id: name.</summary>
    AllianceJoined,

    /// <summary>A battle for the ruins is over for a player who took part.</summary>
    RuinsLeft,

    /// <summary>The player has been in the game for another minute.</summary>
    Stayed,
}

/// <summary>The sizes of treasures in <see cref="GameEvent.TreasureTaken"/>.</summary>
public enum TreasureSize
{
    Small = 1,
    Great = 2,
}

/// <summary>
/// The events that tell listeners what players do. <see cref="Totals"/> adds them up, so tasks and rewards can compare
/// with these totals.
/// </summary>
public sealed class Events(Action<Exception> fault)
{
    readonly List<Action<Player, GameEvent, string, long>> listeners = [];

    /// <summary>
    /// Adds a listener to all events. It is called immediately when an event is reported, on the world's thread.
    /// </summary>
    public void Listen(Action<Player, GameEvent, string, long> listener) => listeners.Add(listener);

    /// <summary>Adds a listener to one kind of event.</summary>
    public void Listen(GameEvent wanted, Action<Player, string, long> listener) =>
        Listen(
            (player, what, id, amount) =>
            {
                if (what == wanted)
                    listener(player, id, amount);
            }
        );

    /// <summary>
    /// Informs the listeners about an event. Call it after the change has been made. If a listener fails, the others
    /// and the caller go on.
    /// </summary>
    public void Tell(Player player, GameEvent what, string id = "", long amount = 1)
    {
        Totals.Count(player, what, id, amount);
        foreach (var listener in listeners)
            try
            {
                listener(player, what, id, amount);
            }
            catch (Exception e)
            {
                fault(e);
            }
    }

    public void Tell(Player player, GameEvent what, int id, long amount = 1) =>
        Tell(player, what, id.ToString(), amount);
}
