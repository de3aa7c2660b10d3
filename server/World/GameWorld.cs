using System.Globalization;
using Common;
using Server.Wire;

namespace Server.World;

/// <summary>All players and what they own, and what belongs to nobody. Only data: rules live in the features.</summary>
public sealed class GameWorld(IChanges changes, Events events)
{
    readonly Dictionary<string, Player> players = [];
    readonly Dictionary<string, List<Thing>> shared = [];
    /// <summary>Players go from server to server, and keep their talks by these numbers: no two worlds begin with the same.</summary>
    uint lastNumber = (uint)Random.Shared.Next(1 << 30);

    public Events Events { get; } = events;
    /// <summary>What is where on the map.</summary>
    public Tiles Tiles { get; } = new(changes);
    public IReadOnlyCollection<Player> Players => players.Values;

    /// <summary>The last day that began here. For what counts by days: the clock may be a moment ahead of it.</summary>
    public long Day
    {
        get => Only("calendar").Long("day");
        internal set => Only("calendar")["day"] = value;
    }

    public Player? PlayerOf(string account) => players.Values.FirstOrDefault(player => player.Account == account);
    /// <summary>A world may have two that are typed alike, from before such names were refused: whoever names one exactly means him.</summary>
    public Player? PlayerNamed(string name) => players.Values.FirstOrDefault(player => player.Name == name)
        ?? players.Values.FirstOrDefault(player => Typed.Same(player.Name, name));

    /// <summary>
    /// Whether others would take somebody of this name for another player. That one's former name counts too: lists that are open, and
    /// old letters and reports, still call him so.
    /// </summary>
    public bool IsTaken(string name, Player? by = null) => players.Values.Any(other => other != by
        && (PlayerNames.LookAlike(other.Name, name) || PlayerNames.LookAlike(other.Thing.Text("OldName"), name)));
    public Player? PlayerBy(string uid) => players.GetValueOrDefault(uid);
    /// <summary>Whose row it is, of a player's table.</summary>
    public Player PlayerOf(Row row) => players[row.Table.Owner.Uid];

    /// <summary>A new thing's uid: its kind's letter and a running number.</summary>
    public string NextUid(char letter) => $"{letter}{++lastNumber}";
    internal static uint NumberOf(string uid) => uint.Parse(uid.AsSpan(1), CultureInfo.InvariantCulture);

    public Player AddPlayer(string account)
    {
        var player = new Player(new Thing(Schema.PlayerOwner, NextUid('P')), account, this);
        Join(player);
        Tiles.Appeared(player.Thing);
        return player;
    }

    /// <summary>A city, hero, army or card that begins to exist. <paramref name="fill"/> sets its first values.</summary>
    public Thing Give(Player player, string kind, Action<Thing> fill)
    {
        var thing = Make(kind, fill, player.Thing, Player.Views.ContainsKey(kind) ? player.FreeSlot(kind) : 0);
        player.Take(thing);
        Begin(thing);
        return thing;
    }

    public void Take(Player player, Thing thing)
    {
        player.Lose(thing);
        End(thing);
    }

    // ---------- what belongs to no player

    /// <summary>All of a kind that belong to no player, such as alliances, the oldest first.</summary>
    public IReadOnlyList<Thing> All(string kind) => shared.TryGetValue(kind, out var things) ? things : [];

    public Thing? Find(string kind, string uid) => All(kind).FirstOrDefault(thing => thing.Uid == uid);

    /// <summary>For a kind of which there is one in the world. Its first values are empty.</summary>
    public Thing Only(string kind) => All(kind) is [var only, ..] ? only : Add(kind, static _ => { });

    public Thing Add(string kind, Action<Thing> fill)
    {
        var thing = Make(kind, fill);
        Share(thing);
        Begin(thing);
        return thing;
    }

    public void Remove(Thing thing)
    {
        shared[thing.Kind].Remove(thing);
        End(thing);
    }

    // ---------- what was saved comes back, without telling anybody

    internal void Restore(Player player, IEnumerable<Thing> owned)
    {
        Join(player);
        foreach (var thing in owned)
        {
            player.Take(thing);
            Know(thing);
        }
    }

    internal void Restore(Thing thing)
    {
        Share(thing);
        Know(thing);
    }

    // ----------

    Thing Make(string kind, Action<Thing> fill, Thing? parent = null, int slot = 0)
    {
        var thing = new Thing(kind, NextUid(char.ToUpperInvariant(kind[0])), parent, slot);
        fill(thing);
        return thing;
    }

    void Share(Thing thing)
    {
        if (!shared.TryGetValue(thing.Kind, out var things)) shared[thing.Kind] = things = [];
        things.Add(thing);
    }

    void Begin(Thing thing)
    {
        thing.Changes = Tiles;
        Tiles.Appeared(thing);
    }

    void End(Thing thing)
    {
        Tiles.Gone(thing);
        thing.Changes = null;
    }

    void Join(Player player)
    {
        players.Add(player.Uid, player);
        player.Thing.Id = new ObjectId(1, NumberOf(player.Uid));
        Know(player.Thing);
    }

    void Know(Thing thing)
    {
        Tiles.Know(thing);
        thing.Changes = Tiles;
        lastNumber = Math.Max(lastNumber, NumberOf(thing.Uid));
    }
}
