using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>An amount of one thing in a reward.</summary>
public sealed record Drop(DropKind Kind, string Id, int Count);

/// <summary>The contents of rewards and gift boxes.</summary>
public static class Rewards
{
    /// <summary>The text key of the refusal to give a reward that the player hasn't earned or has already had.</summary>
    public const string NothingToCollect = "Arena_NoPrize"; // "You have no prize to collect."

    /// <summary>Returns everything that a drop group can contain.</summary>
    public static IEnumerable<Drop> Choices(int dropGroup) =>
        Groups(dropGroup)
            .SelectMany(static group =>
                Read(group["PrimaryItems"]).Concat(Read(group["RandomItem"])).Select(static entry => entry.Drop)
            );

    /// <summary>Chooses the contents of a drop group at random.</summary>
    /// <param name="player">The player who gets them. Heroes whose cards they can't use any more are left out. If null,
    /// everything can be chosen.</param>
    public static List<Drop> Draw(int dropGroup, Player? player = null)
    {
        var drawn = new List<Drop>();
        foreach (var group in Groups(dropGroup))
        {
            drawn.AddRange(Read(group["PrimaryItems"]).Select(static entry => entry.Drop));
            var possible = Read(group["RandomItem"])
                .Where(entry =>
                    player is null || entry.Drop.Kind != DropKind.Hero || Heroes.IsCardUseful(player, entry.Drop.Id)
                );
            if (Chance.Draw(possible, static entry => entry.Weight).Drop is { } byChance)
                drawn.Add(byChance);
        }
        return drawn;
    }

    /// <summary>Returns the contents of a reward in the reward table.</summary>
    public static List<Drop> Of(int reward)
    {
        if (GameTables.Get<RewardConfig>().Find(reward) is not { } row)
            return [];
        string[] columns = ["Capital", "Resource", "Item", "Hero", "Buffer"];
        return [.. columns.SelectMany(row.Pairs).Select(static part => One(part.Name, (int)part.Value))];
    }

    /// <summary>Returns an amount of a thing as a part of a reward. The kind of thing follows from its id.</summary>
    public static Drop One(string id, int count) => new(KindOf(id), id, count);

    /// <summary>
    /// Combines equal things. Otherwise opening ten thousand boxes would cause as many separate changes.
    /// </summary>
    public static IEnumerable<Drop> Together(IEnumerable<Drop> drops) =>
        drops
            .GroupBy(static drop => (drop.Kind, drop.Id))
            .Select(static same => same.First() with { Count = same.Sum(static drop => drop.Count) });

    /// <summary>
    /// Gives rewards to a player, and returns what the player really got. Instead of a hero whom they already have, it
    /// is the card for the next star. Resources that don't fit into the stores come in carts.
    /// </summary>
    /// <param name="intoStores">Whether the rewards come out of an item that the player has used. Then resources go
    /// into the stores even if these are full, because a player who opens a cart wants its contents.</param>
    public static List<Drop> Give(Player player, IEnumerable<Drop> drops, bool intoStores = false)
    {
        var given = new List<Drop>();
        foreach (var drop in intoStores ? drops : drops.SelectMany(drop => Carts.Load(player, drop)))
        {
            var remainingCount = drop.Count;
            while (remainingCount > 0)
            {
                var part = drop.Kind == DropKind.Hero ? OfHeroes(drop.Id, remainingCount) : drop;
                GiveOne(player, part);
                given.Add(part);
                remainingCount -= part.Count;
            }
        }
        if (
            !intoStores
            && given is [{ Kind: DropKind.Item, Id: var book, Count: 1 }]
            && GameTables.Get<HeroConfig>().Find(book)?.ItemType == Card_Type.TalentBook
        )
            player.World.Events.Tell(player, GameEvent.BookGained, book);
        return given;

        // A player can have a hero only once. If a reward contains the same hero several times, the others are cards
        // for stars.
        Drop OfHeroes(string hero, int count) =>
            Heroes.HasHeroOf(player, hero) && Heroes.StarCard(hero) is { } star
                ? new(DropKind.Item, star, count)
                : new(DropKind.Hero, hero, 1);
    }

    /// <summary>
    /// Gives a reward that a player can collect once, if it is ready. Returns the answer for the client, which always
    /// contains the current state.
    /// </summary>
    /// <param name="id">The id under which the client knows the reward.</param>
    /// <param name="reward">A row of the table "Reward".</param>
    /// <param name="state">The state of the reward before this order.</param>
    public static CollectedReward Collect(Player player, int id, int reward, GetAwardState state, Action markCollected)
    {
        var isReady = state == GetAwardState.ACT_AWARD_STATE_CAN;
        if (isReady)
        {
            markCollected();
            Give(player, Of(reward));
        }
        return new()
        {
            Id = id,
            IsGiven = isReady,
            State = isReady ? GetAwardState.ACT_AWARD_STATE_GOT : state,
        };
    }

    static void GiveOne(Player player, Drop drop)
    {
        if (Purse.NumberOfResource(drop.Id) is { } resource)
            Purse.GiveBeyondLimit(player, resource, drop.Count);
        else if (Currencies.MoneyOf(drop.Id) is { } money)
            Purse.GiveMoney(player, money, drop.Count);
        else if (Recruits.RewardIds.Contains(drop.Id))
            GiveSoldiers(player, drop);
        else if (drop.Kind == DropKind.Hero)
            Heroes.Recruit(player, drop.Id);
        else if (drop.Kind == DropKind.Buff)
            player.World.Events.Tell(player, GameEvent.BuffGained, drop.Id, drop.Count);
        else
            Bag.Add(player, drop.Id, drop.Count);
    }

    /// <summary>Shows rewards to the player. Call it if no other message contains them.</summary>
    /// <param name="source">The source of the rewards. The client shows treasures of the map in a window of their
    /// own.</param>
    public static void Show(
        Session session,
        IReadOnlyCollection<Drop> drops,
        DROP_SOURCE source = DROP_SOURCE.DROP_SRC_TYPE_NONE
    ) =>
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_DROP_ITEM,
            new ReceivedItems
            {
                DropSource = source,
                Items =
                [
                    .. drops.Select(static drop => new ReceivedItem
                    {
                        Kind = drop.Kind,
                        Id = drop.Id,
                        Count = drop.Count,
                    }),
                ],
            }
        );

    static DropKind KindOf(string id)
    {
        if (Purse.NumberOfResource(id) is not null)
            return DropKind.Resource;
        if (Currencies.MoneyOf(id) is not null)
            return DropKind.Money;
        if (Recruits.RewardIds.Contains(id))
            return DropKind.Reserves;
        if (GameTables.Get<HeroConfig>().Find(id) is { } card)
            return card.ItemType == Card_Type.HeroCard ? DropKind.Hero : DropKind.Item;
        return GameTables.Get<BufferConfig>().Find("BuffID", id) is null ? DropKind.Item : DropKind.Buff;
    }

    /// <summary>Adds soldiers to the reserves of the main city.</summary>
    static void GiveSoldiers(Player player, Drop drop)
    {
        if (player.City(player.Role.MainCityUID) is { } city)
            Reserves.Add(city, (SoldierClass)Array.IndexOf(Recruits.RewardIds, drop.Id), drop.Count);
    }

    static IEnumerable<PlainRow> Groups(int dropGroup) =>
        GameTables
            .Get<DropGroupConf>()
            .Find("DropGroupID", dropGroup)
            ?.ItemGroupList.Select(static group => GameTables.Get<ItemGroupConf>().Find("ItemGroupID", group.Name))
            .OfType<PlainRow>()
        ?? [];

    /// <summary>
    /// Parses "kind:id:amount:weight", with semicolons between several of them. Without a weight, an entry has the
    /// weight 1.
    /// </summary>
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
