using System.Collections;
using System.Globalization;
using Common;
using Server.Wire;

namespace Server.World;

/// <summary>
/// All players with everything they own, and all things that belong to no player, such as alliances. This class only
/// holds data. The rules are in the features.
/// </summary>
public sealed class GameWorld(IChanges changes, Events events)
{
    readonly Dictionary<string, Player> players = [];

    /// <summary>The things that belong to no player, in a typed list for each kind.</summary>
    readonly Dictionary<string, IList> shared = [];

    /// <summary>
    /// The number of the newest thing. It begins at random, because clients store conversations by these numbers, and a
    /// player can use several servers.
    /// </summary>
    uint lastNumber = (uint)Random.Shared.Next(1 << 30);

    public Events Events { get; } = events;

    /// <summary>An index of everything that is on the map, by its tile.</summary>
    public Tiles Tiles { get; } = new(changes);

    public IReadOnlyCollection<Player> Players => players.Values;

    /// <summary>
    /// The last day that has begun in this world. Use it to count days, because the clock can already be a moment ahead
    /// of it, or fall behind the beginning of the day, for example when summer time ends.
    /// </summary>
    public long Day
    {
        get => Only<Calendar>().Day;
        internal set => Only<Calendar>().Day = value;
    }

    /// <summary>The number of the week to which <see cref="Day"/> belongs. Weeks begin on Monday.</summary>
    public long Week => Clock.WeekOf(Day);

    public Player? PlayerOf(string account) => players.Values.FirstOrDefault(player => player.Account == account);

    /// <summary>
    /// Returns the player with a name, ignoring case. Worlds saved by older versions can have two players whose names
    /// differ only in that, so an exact match comes first.
    /// </summary>
    public Player? PlayerNamed(string name) =>
        players.Values.FirstOrDefault(player => player.Name == name)
        ?? players.Values.FirstOrDefault(player => TypedText.AreEqual(player.Name, name));

    /// <summary>
    /// Returns whether a name could be mistaken for another player's. A player's former name counts, too, because open
    /// lists, old mails and old reports still show it.
    /// </summary>
    /// <param name="except">The player who wants the name, or null for a new player.</param>
    public bool IsTaken(string name, Player? except = null) =>
        players.Values.Any(other =>
            other != except
            && (PlayerNames.LookAlike(other.Name, name) || PlayerNames.LookAlike(other.Role.OldName, name))
        );

    public Player? PlayerBy(string uid) => players.GetValueOrDefault(uid);

    /// <summary>Returns the player whose table contains a row.</summary>
    public Player PlayerOf(Row row) => players[row.Table.Owner.Uid];

    /// <summary>Returns the uid for a new thing: a letter for its kind, and the next number.</summary>
    public string NextUid(char letter) => $"{letter}{++lastNumber}";

    internal static uint NumberOf(string uid) => uint.Parse(uid.AsSpan(1), CultureInfo.InvariantCulture);

    public Player AddPlayer(string account)
    {
        var player = new Player(new Role(NextUid('P')), account, this);
        Join(player);
        Tiles.OnThingAdded(player.Role);
        return player;
    }

    /// <summary>
    /// Creates a thing that belongs to a player, such as a city, a hero, an army or a card.
    /// </summary>
    /// <param name="fill">Sets the first values, before the new thing is sent to clients.</param>
    public T Give<T>(Player player, Action<T> fill)
        where T : Thing, IKind
    {
        var thing = Make(fill, player.Role, Player.Views.ContainsKey(T.Kind) ? player.FreeSlot(T.Kind) : 0);
        player.Add(thing);
        ReportAdded(thing);
        return thing;
    }

    /// <summary>Removes a thing that belongs to a player.</summary>
    public void Take(Player player, Thing thing)
    {
        player.Remove(thing);
        ReportRemoved(thing);
    }

    // ---------- things that belong to no player

    /// <summary>Returns all things of a kind that belong to no player, such as alliances, the oldest first.</summary>
    public IReadOnlyList<T> All<T>()
        where T : Thing, IKind => shared.TryGetValue(T.Kind, out var things) ? (List<T>)things : [];

    public T? Find<T>(string uid)
        where T : Thing, IKind => All<T>().FirstOrDefault(thing => thing.Uid == uid);

    /// <summary>Returns the only thing of a kind. If it doesn't exist yet, it is created with empty values.</summary>
    public T Only<T>()
        where T : Thing, IKind => All<T>() is [var only, ..] ? only : Add<T>(static _ => { });

    public T Add<T>(Action<T> fill)
        where T : Thing, IKind
    {
        var thing = Make(fill);
        AddToShared(thing);
        ReportAdded(thing);
        return thing;
    }

    public void Remove(Thing thing)
    {
        shared[thing.KindName].Remove(thing);
        ReportRemoved(thing);
    }

    // ---------- loading, without reporting changes

    internal void Restore(Player player, IEnumerable<Thing> owned)
    {
        Join(player);
        foreach (var thing in owned)
        {
            player.Add(thing);
            AddToIndex(thing);
        }
    }

    internal void Restore(Thing thing)
    {
        AddToShared(thing);
        AddToIndex(thing);
    }

    // ---------- helpers

    T Make<T>(Action<T> fill, Thing? parent = null, int slot = 0)
        where T : Thing, IKind
    {
        var thing = (T)WorldFactory.CreateThing(T.Kind, NextUid(char.ToUpperInvariant(T.Kind[0])), parent, slot);
        fill(thing);
        return thing;
    }

    void AddToShared(Thing thing)
    {
        if (!shared.TryGetValue(thing.KindName, out var things))
            shared[thing.KindName] = things = WorldFactory.CreateList(thing.KindName);
        things.Add(thing);
    }

    /// <summary>Reports a new thing to the world's listeners. From now on its changes are reported, too.</summary>
    void ReportAdded(Thing thing)
    {
        thing.Changes = Tiles;
        Tiles.OnThingAdded(thing);
    }

    void ReportRemoved(Thing thing)
    {
        Tiles.OnThingRemoved(thing);
        thing.Changes = null;
    }

    void Join(Player player)
    {
        players.Add(player.Uid, player);
        player.Role.Id = new ObjectId(Ident: 1, NumberOf(player.Uid));
        AddToIndex(player.Role);
    }

    void AddToIndex(Thing thing)
    {
        Tiles.AddToIndex(thing);
        thing.Changes = Tiles;
        lastNumber = Math.Max(lastNumber, NumberOf(thing.Uid));
    }
}
