using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>One thing that a reward holds.</summary>
public sealed record Drop(DropKind Kind, string Id, int Count);

/// <summary>The numbers are those of the tables and of the message that tells of a reward.</summary>
public enum DropKind
{
    Resource = 0, Money = 1, Hero = 2, Reserves = 3, Item = 7,
    /// <summary>For the heroes of an army that opened a treasure.</summary>
    Stamina = 5, HeroExp = 6,
    /// <summary>A bonus by its row among the buffs; it works for so many hours.</summary>
    Buff = 8,
}

/// <summary>What rewards and gift boxes hold, and how a player gets it.</summary>
public static class Rewards
{
    const int Shown = 1, FromNowhere = 0, TalentBook = 21;

    static readonly Dictionary<string, int> resources = Numbers(Purse.ResourceIds), moneys = Numbers(Purse.MoneyIds);
    static readonly Dictionary<string, int> reserves = new() { ["CityResInfantry"] = 101, ["CityResCavalry"] = 102, ["CityResArcher"] = 103 };

    /// <summary>All that may be in a drop group.</summary>
    public static IEnumerable<Drop> Choices(int dropGroup) => Groups(dropGroup).SelectMany(static group =>
        Read(group["PrimaryItems"]).Concat(Read(group["RandomItem"])).Select(static entry => entry.Drop));

    /// <summary>What comes out of a drop group this time.</summary>
    /// <param name="player">He was shown the chances. Heroes with all their stars have none to come by chance.</param>
    public static List<Drop> Draw(int dropGroup, Player? player = null)
    {
        var drawn = new List<Drop>();
        foreach (var group in Groups(dropGroup))
        {
            drawn.AddRange(Read(group["PrimaryItems"]).Select(static entry => entry.Drop));
            var possible = Read(group["RandomItem"])
                .Where(entry => player is null || entry.Drop.Kind != DropKind.Hero || Heroes.IsOfUse(player, entry.Drop.Id));
            if (Chance.Draw(possible, static entry => entry.Weight).Drop is { } byChance) drawn.Add(byChance);
        }
        return drawn;
    }

    /// <summary>What a reward of the reward table holds.</summary>
    public static List<Drop> Of(int reward)
    {
        if (GameTables.Get("Reward").Find("ID", reward) is not { } row) return [];
        string[] columns = ["Capital", "Resource", "Item", "Hero", "Buffer"];
        return [.. columns.SelectMany(row.Pairs).Select(static part => One(part.Name, (int)part.Value))];
    }

    /// <summary>So many of one thing, whatever it is.</summary>
    public static Drop One(string id, int count) => new(KindOf(id), id, count);

    /// <summary>Equal things as one. Whoever opens ten thousand chests would not keep up with a change for each.</summary>
    public static IEnumerable<Drop> Together(IEnumerable<Drop> drops) =>
        drops.GroupBy(static drop => (drop.Kind, drop.Id)).Select(static same => same.First() with { Count = same.Sum(static drop => drop.Count) });

    /// <summary>
    /// Answers what it became: a hero who serves already brings the card for his next star, and resources that don't fit into the stores
    /// wait in carts.
    /// </summary>
    /// <param name="intoStores">Out of an item that was used: whoever opens a cart wants to have it, however full the stores are, and reads there
    /// what it was.</param>
    public static List<Drop> Give(Player player, IEnumerable<Drop> drops, bool intoStores = false)
    {
        var given = new List<Drop>();
        foreach (var drop in intoStores ? drops : drops.SelectMany(drop => Carts.Load(player, drop)))
            for (var left = drop.Count; left > 0;)
            {
                var part = drop.Kind == DropKind.Hero ? OfHeroes(drop.Id, left) : drop;
                GiveOne(player, part);
                given.Add(part);
                left -= part.Count;
            }
        if (!intoStores && given is [{ Kind: DropKind.Item, Id: var book, Count: 1 }] && GameTables.Get("Hero").Find("ID", book)?.Int("ItemType") == TalentBook)
            player.World.Events.Tell(player, GameEvent.BookGained, book);
        return given;

        // Only the first of several equal heroes joins.
        Drop OfHeroes(string hero, int count) => Heroes.Serves(player, hero) && Heroes.StarCard(hero) is { } star
            ? new(DropKind.Item, star, count)
            : new(DropKind.Hero, hero, 1);
    }

    static void GiveOne(Player player, Drop drop)
    {
        if (resources.TryGetValue(drop.Id, out var resource)) Purse.GiveAll(player, resource, drop.Count);
        else if (moneys.TryGetValue(drop.Id, out var money)) Purse.GiveMoney(player, money, drop.Count);
        else if (reserves.TryGetValue(drop.Id, out var soldiers)) GiveReserves(player, soldiers, drop.Count);
        else if (drop.Kind == DropKind.Hero) Heroes.Recruit(player, drop.Id);
        else if (drop.Kind == DropKind.Buff) player.World.Events.Tell(player, GameEvent.BuffGained, drop.Id, drop.Count);
        else Bag.Add(player, drop.Id, drop.Count);
    }

    /// <summary>For rewards that no answer of their own tells of.</summary>
    /// <param name="source">Treasures of the map have a window of their own.</param>
    public static void Show(Session session, IReadOnlyCollection<Drop> drops, int source = FromNowhere) =>
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_DROP_ITEM,
        [Shown, source, drops.Count, .. drops.SelectMany(static drop => (object[])[(int)drop.Kind, drop.Id, drop.Count])]);

    static DropKind KindOf(string id)
    {
        if (resources.ContainsKey(id)) return DropKind.Resource;
        if (moneys.ContainsKey(id)) return DropKind.Money;
        if (reserves.ContainsKey(id)) return DropKind.Reserves;
        if (GameTables.Get("Hero").Find("ID", id) is { } card) return card.Int("ItemType") == 0 ? DropKind.Hero : DropKind.Item;
        return GameTables.Get("Buffer").Find("BuffID", id) is null ? DropKind.Item : DropKind.Buff;
    }

    /// <summary>They wait in the main city until an army needs them.</summary>
    static void GiveReserves(Player player, int kind, int count)
    {
        if (player.City(player.Thing.Text("MainCityUID"))?.Table("city_resource_rec") is not { } stock) return;
        var row = stock.RowBy("resource type", kind) ?? stock.Add(("resource type", kind));
        row["amount"] = row.Long("amount") + count;
    }

    static Dictionary<string, int> Numbers(string[] ids) => ids.Index().ToDictionary(static id => id.Item, static id => id.Index + 1);

    static IEnumerable<PlainRow> Groups(int dropGroup) => GameTables.Get("DropGroupConf").Find("DropGroupID", dropGroup)?.Pairs("ItemGroupList")
        .Select(static group => GameTables.Get("ItemGroupConf").Find("ItemGroupID", group.Name)).OfType<PlainRow>() ?? [];

    /// <summary>"kind:id:amount:weight" and more of them. Without a weight it is as likely as any other.</summary>
    static IEnumerable<(Drop Drop, int Weight)> Read(string column)
    {
        foreach (var entry in column.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            var part = entry.Split(':');
            var drop = new Drop((DropKind)int.Parse(part[0]), part[1], int.Parse(part[2]));
            yield return (drop, part.Length > 3 ? int.Parse(part[3]) : 1);
        }
    }
}
