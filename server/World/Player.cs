using System.Collections;
using Common;

namespace Server.World;

/// <summary>A role with its cities, heroes, armies and cards.</summary>
public sealed class Player(Role role, string account, GameWorld world)
{
    /// <summary>
    /// The kinds of things that clients get in numbered lists, called views: heroes, armies and materials. Each has the
    /// number of its view in messages.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, int> Views = new Dictionary<string, int>
    {
        [Schema.HeroOwner] = DataViewNameDefine.VIEWPORT_HERO,
        [Schema.ArmyOwner] = DataViewNameDefine.VIEWPORT_ARMY,
        [Schema.MaterialOwner] = DataViewNameDefine.VIEWPORT_MATERIAL,
    };

    /// <summary>The player's things, in a typed list for each kind.</summary>
    readonly Dictionary<string, IList> owned = [];

    public Role Role { get; } = role;
    public string Account { get; } = account;
    public GameWorld World { get; } = world;
    public string Uid => Role.Uid;
    public string Name => Role.Name;

    /// <summary>Returns everything of one kind that belongs to the player.</summary>
    public IReadOnlyList<T> Own<T>()
        where T : Thing, IKind => owned.TryGetValue(T.Kind, out var things) ? (List<T>)things : [];

    internal IReadOnlyList<Thing> Own(string kind) =>
        owned.TryGetValue(kind, out var things) ? (IReadOnlyList<Thing>)things : [];

    public City? City(string uid) => Own<City>().FirstOrDefault(city => city.Uid == uid);

    internal void Add(Thing thing)
    {
        if (!owned.TryGetValue(thing.KindName, out var things))
            owned[thing.KindName] = things = WorldFactory.CreateList(thing.KindName);
        things.Add(thing);
    }

    internal void Remove(Thing thing) => owned[thing.KindName].Remove(thing);

    /// <summary>
    /// Returns the first free position in the client's list of the player's things of a kind, from 1.
    /// </summary>
    internal int FreeSlot(string kind)
    {
        var taken = Own(kind).Select(thing => thing.Slot).ToHashSet();
        var slot = 1;
        while (taken.Contains(slot))
            slot++;
        return slot;
    }
}
