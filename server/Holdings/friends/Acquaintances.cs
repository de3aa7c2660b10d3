using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The lists of people that a player has: friends, requests to be friends, contacts and blocked players. They store
/// ids. The name, alliance and portrait beside each id are copies for the client, and <see cref="UpdateEverywhere"/>
/// updates them when they change.
/// </summary>
public static class Acquaintances
{
    public const string Friends = RecordNameDefine.RECORDNAME_FRIENDS;
    public const string Asking = RecordNameDefine.RECORDNAME_APPLYFRIENDS;
    public const string Contacts = RecordNameDefine.RECORDNAME_CONTACTS;
    public const string Blocked = RecordNameDefine.RECORDNAME_BLACKLIST;
    const int MaxPeople = 200;

    static readonly string[] lists = [Friends, Asking, Contacts, Blocked];

    public static bool Has(Player owner, string list, Player person) => RowOf(owner, list, person) is not null;

    public static bool IsFull(Player owner, string list) => owner.Role.Table(list).Rows.Count >= MaxPeople;

    /// <summary>Adds somebody to a list. Returns null if they are already in it, or if the list is full.</summary>
    public static Row? Add(Player owner, string list, Player person)
    {
        if (Has(owner, list, person) || IsFull(owner, list))
            return null;
        var row = owner.Role.Table(list).Add(("player uid", person.Uid));
        Write(row, person);
        return row;
    }

    public static void Remove(Player owner, string list, Player person)
    {
        if (RowOf(owner, list, person) is { } row)
            owner.Role.Table(list).Remove(row);
    }

    /// <summary>Removes a request to be friends between two players, whoever made it.</summary>
    public static void RemoveRequest(Player one, Player other)
    {
        Remove(one, Asking, other);
        Remove(other, Asking, one);
    }

    /// <summary>Updates a player's name, alliance and portrait in everybody's lists.</summary>
    public static void UpdateEverywhere(Player person)
    {
        foreach (var other in person.World.Players)
        foreach (var list in lists)
            if (RowOf(other, list, person) is { } row)
                Write(row, person);
    }

    /// <summary>
    /// Updates all entries in a player's lists. In worlds saved by older versions they can have outdated names.
    /// </summary>
    public static void UpdateLists(Player owner)
    {
        foreach (var list in lists)
        foreach (var row in owner.Role.Table(list).Rows)
            if (owner.World.PlayerBy(row.GetText("player uid")) is { } person)
                Write(row, person);
    }

    static Row? RowOf(Player owner, string list, Player person) =>
        owner.Role.Table(list).RowBy("player uid", person.Uid);

    static void Write(Row row, Player person)
    {
        row["player name"] = person.Name;
        row["alliance name"] = person.Role.GuildName;
        row["portrait"] = person.Role.PhotoID;
    }
}
