using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Whom a player keeps in his lists: friends, who wants to be one, contacts, and whom he does not want to hear. They hold ids. Name,
/// alliance and face beside each are there to be read, and <see cref="Introduce"/> writes them anew when they change.
/// </summary>
public static class Acquaintances
{
    public const string Friends = "friend_rec", Asking = "friend_apply_rec", Contacts = "contact_rec", Blocked = "blacklist_rec";
    const int MostPeople = 200;

    static readonly string[] lists = [Friends, Asking, Contacts, Blocked];

    public static bool Has(Player owner, string list, Player person) => RowOf(owner, list, person) is not null;
    public static bool IsFull(Player owner, string list) => owner.Thing.Table(list).Rows.Count >= MostPeople;

    /// <summary>Null when he is there already, or when the list is full.</summary>
    public static Row? Add(Player owner, string list, Player person)
    {
        if (Has(owner, list, person) || IsFull(owner, list)) return null;
        var row = owner.Thing.Table(list).Add(("player uid", person.Uid));
        Write(row, person);
        return row;
    }

    public static void Remove(Player owner, string list, Player person)
    {
        if (RowOf(owner, list, person) is { } row) owner.Thing.Table(list).Remove(row);
    }

    /// <summary>Whoever of the two has asked the other to be his friend: the question is answered.</summary>
    public static void EndRequest(Player one, Player other)
    {
        Remove(one, Asking, other);
        Remove(other, Asking, one);
    }

    /// <summary>Everybody who knows him reads what he is called now.</summary>
    public static void Introduce(Player person)
    {
        foreach (var other in person.World.Players)
            foreach (var list in lists)
                if (RowOf(other, list, person) is { } row) Write(row, person);
    }

    /// <summary>Worlds of old hold names that nobody has any more.</summary>
    public static void Renew(Player owner)
    {
        foreach (var list in lists)
            foreach (var row in owner.Thing.Table(list).Rows)
                if (owner.World.PlayerBy(row.Text("player uid")) is { } person) Write(row, person);
    }

    static Row? RowOf(Player owner, string list, Player person) => owner.Thing.Table(list).RowBy("player uid", person.Uid);

    static void Write(Row row, Player person) =>
        (row["player name"], row["alliance name"], row["portrait"]) = (person.Name, person.Thing.Text("GuildName"), person.Thing.Int("PhotoID"));
}
