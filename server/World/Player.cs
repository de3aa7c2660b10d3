using Common;

namespace Server.World;

/// <summary>One role with its cities, heroes, armies and cards.</summary>
public sealed class Player(Thing thing, string account, GameWorld world)
{
    /// <summary>
    /// The kinds of things that the client shows in views (heroes, armies and materials), each with the number of its
    /// view in messages.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, int> Views = new Dictionary<string, int>
    {
        [Schema.HeroOwner] = DataViewNameDefine.VIEWPORT_HERO,
        [Schema.ArmyOwner] = DataViewNameDefine.VIEWPORT_ARMY,
        [Schema.MaterialOwner] = DataViewNameDefine.VIEWPORT_MATERIAL,
    };

    readonly Dictionary<string, List<Thing>> owned = [];

    public Thing Thing { get; } = thing;
    public string Account { get; } = account;
    public GameWorld World { get; } = world;
    public string Uid => Thing.Uid;
    public string Name => Thing.Text("Name");

    /// <summary>Returns everything of one kind that belongs to the player.</summary>
    public IReadOnlyList<Thing> Own(string kind) => owned.TryGetValue(kind, out var things) ? things : [];

    public Thing? City(string uid) => Own(Schema.CityOwner).FirstOrDefault(city => city.Uid == uid);

    internal void Take(Thing thing)
    {
        if (!owned.TryGetValue(thing.Kind, out var things))
            owned[thing.Kind] = things = [];
        things.Add(thing);
    }

    internal void Lose(Thing thing) => owned[thing.Kind].Remove(thing);

    /// <summary>Returns the first free position in the player's view of a kind of things, from 1.</summary>
    internal int FreeSlot(string kind)
    {
        var taken = Own(kind).Select(thing => thing.Slot).ToHashSet();
        var slot = 1;
        while (taken.Contains(slot))
            slot++;
        return slot;
    }
}
