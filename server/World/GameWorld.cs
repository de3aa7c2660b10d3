using Common;
using Server.Wire;

namespace Server.World;

/// <summary>All players and what they own. Only data: rules live in the features.</summary>
public sealed class GameWorld(IChanges changes)
{
    readonly Dictionary<string, Player> players = [];
    uint lastNumber;

    public IReadOnlyCollection<Player> Players => players.Values;

    public Player? PlayerOf(string account) => players.Values.FirstOrDefault(player => player.Account.Equals(account, StringComparison.OrdinalIgnoreCase));
    public Player? PlayerNamed(string name) => players.Values.FirstOrDefault(player => player.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    public Player? PlayerBy(string uid) => players.GetValueOrDefault(uid);

    /// <summary>A new thing's uid: its kind's letter and a running number.</summary>
    public string NextUid(char letter) => $"{letter}{++lastNumber}";

    public Player AddPlayer(string account)
    {
        var player = new Player(new Thing(Schema.PlayerOwner, NextUid('P')), account);
        Join(player);
        return player;
    }

    /// <summary>A city, hero, army or card that begins to exist. <paramref name="fill"/> sets its first values.</summary>
    public Thing Give(Player player, string kind, Action<Thing> fill)
    {
        var thing = new Thing(kind, NextUid(char.ToUpperInvariant(kind[0])), player.Thing, Player.Views.ContainsKey(kind) ? player.FreeSlot(kind) : 0);
        fill(thing);
        player.Take(thing);
        thing.Changes = changes;
        changes.Appeared(thing);
        return thing;
    }

    public void Take(Player player, Thing thing)
    {
        player.Lose(thing);
        changes.Gone(thing);
        thing.Changes = null;
    }

    /// <summary>Puts back what was saved, without telling anybody.</summary>
    internal void Restore(Player player, IEnumerable<Thing> owned)
    {
        Join(player, tell: false);
        foreach (var thing in owned)
        {
            player.Take(thing);
            thing.Changes = changes;
            Count(thing.Uid);
        }
    }

    void Join(Player player, bool tell = true)
    {
        players.Add(player.Uid, player);
        Count(player.Uid);
        player.Thing.Id = new ObjectId(1, uint.Parse(player.Uid.AsSpan(1)));
        player.Thing.Changes = changes;
        if (tell) changes.Appeared(player.Thing);
    }

    void Count(string uid) => lastNumber = Math.Max(lastNumber, uint.Parse(uid.AsSpan(1)));
}
