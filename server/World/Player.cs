using Common;

namespace Server.World;

/// <summary>One role with its cities, heroes, armies and cards.</summary>
public sealed class Player(Thing thing, string account)
{
    /// <summary>The client knows these three views by number.</summary>
    public static readonly IReadOnlyDictionary<string, int> Views = new Dictionary<string, int>
    {
        [Schema.HeroOwner] = 1, [Schema.ArmyOwner] = 2, [Schema.MaterialOwner] = 3,
    };

    readonly List<Thing> owned = [];

    public Thing Thing { get; } = thing;
    public string Account { get; } = account;
    public string Uid => Thing.Uid;
    public string Name => Thing.Text("Name");

    /// <summary>Everything of one kind that belongs to the player.</summary>
    public IEnumerable<Thing> Own(string kind) => owned.Where(thing => thing.Kind == kind);
    public IEnumerable<Thing> Everything => owned;
    public Thing? City(string uid) => owned.Find(thing => thing.Kind == Schema.CityOwner && thing.Uid == uid);

    internal void Take(Thing thing) => owned.Add(thing);
    internal void Lose(Thing thing) => owned.Remove(thing);

    /// <summary>The first free place of a view.</summary>
    internal int FreeSlot(string kind)
    {
        var taken = Own(kind).Select(thing => thing.Slot).ToHashSet();
        var slot = 1;
        while (taken.Contains(slot)) slot++;
        return slot;
    }
}
