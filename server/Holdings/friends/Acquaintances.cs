using Server.World;

namespace Server.Holdings;

/// <summary>
/// The lists of people that a player has: friends, requests to be friends, contacts and blocked players. They store
/// ids. The name, alliance and portrait beside each id are copies for the client, and <see cref="UpdateEverywhere"/>
/// updates them when they change.
/// </summary>
public static class Acquaintances
{
    const int MaxPeople = 200;

    static Table<Acquaintance>[] ListsOf(Role role) =>
        [role.Friends, role.FriendRequests, role.Contacts, role.BlockedPlayers];

    public static bool Has(Table<Acquaintance> list, Player person) => Find(list, person) is not null;

    public static bool IsFull(Table<Acquaintance> list) => list.Count >= MaxPeople;

    /// <summary>
    /// Adds a player to a list, unless they are already in it. Returns their entry, or null if the list is full.
    /// </summary>
    public static Acquaintance? Add(Table<Acquaintance> list, Player person)
    {
        if (Find(list, person) is { } known)
            return known;
        if (IsFull(list))
            return null;
        var entry = list.Add(new() { PlayerUid = person.Uid });
        Update(entry, person);
        return entry;
    }

    public static void Remove(Table<Acquaintance> list, Player person)
    {
        if (Find(list, person) is { } entry)
            list.Remove(entry);
    }

    /// <summary>Removes a request to be friends between two players, whoever made it.</summary>
    public static void RemoveRequest(Player one, Player other)
    {
        Remove(one.Role.FriendRequests, other);
        Remove(other.Role.FriendRequests, one);
    }

    /// <summary>Updates a player's name, alliance and portrait in everybody's lists.</summary>
    public static void UpdateEverywhere(Player person)
    {
        foreach (var other in person.World.Players)
        foreach (var list in ListsOf(other.Role))
            if (Find(list, person) is { } entry)
                Update(entry, person);
    }

    /// <summary>
    /// Updates all entries in a player's lists. In worlds saved by older versions they can have outdated names.
    /// </summary>
    public static void UpdateLists(Player owner)
    {
        foreach (var list in ListsOf(owner.Role))
        foreach (var entry in list)
            if (owner.World.PlayerBy(entry.PlayerUid) is { } person)
                Update(entry, person);
    }

    static Acquaintance? Find(Table<Acquaintance> list, Player person) =>
        list.Find(entry => entry.PlayerUid == person.Uid);

    static void Update(Acquaintance entry, Player person)
    {
        entry.PlayerName = person.Name;
        entry.AllianceName = person.Role.GuildName;
        entry.Portrait = person.Role.PhotoID;
    }
}
