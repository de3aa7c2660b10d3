using Common;
using Server.World;

namespace Server.Features;

/// <summary>Items that players can use, such as boxes with random contents and letters that offer a choice.</summary>
sealed class ItemFeature : IFeature
{
    public void Register(Router router) => router.On<UseItem>(CS_ITEM.CS_SUB_MSG_USE_ITEM, OnUse);

    static void OnUse(Session session, UseItem order)
    {
        var (item, amount) = (order.Item, order.Amount);
        var card = GameTables.Get<HeroConfig>().Find(item);
        if (item == ItemIds.AllianceOrder)
            DonationFeature.DonateOrders(session, amount);
        else if (amount == 1 && PortraitFeature.FrameIn(item) is { } frame)
            UnpackFrame(session, item, frame);
        // Not in use: the client sends CS_CHALLENGE_MSG_LOTTERY_BUY to turn a wheel.
        else if (amount == 1 && LotteryFeature.WheelOf(item) is { } wheel)
            LotteryFeature.Draw(session, wheel, canBuyTicket: false);
        else if (amount is > 0 and <= ItemRules.MaxUses && card is not null && Fragments.IsFragment(card))
            UseFragments(session, card, amount);
        else
            Open(session, order, itemsPerUse: card?.UsedEachTime ?? 1);
    }

    static void UnpackFrame(Session session, string item, HeadFrameConfig frame)
    {
        if (PortraitFeature.TakeFrame(session.Me, frame))
            ReplyUsed(session, item, item, count: 1);
        else
            ReplyFailed(session, item);
    }

    static void UseFragments(Session session, HeroConfig fragment, int times)
    {
        if (Bag.Count(session.Me, fragment.ID) < (long)fragment.UsedEachTime * times)
        {
            ReplyFailed(session, fragment.ID);
            return;
        }
        var results = Fragments.Use(session, fragment, times);
        if (results.Count == 0)
            session.Refuse(StarFragments.WhyUseless(StarFragments.QualityOf(fragment.ItemType)));
        else if (results is [{ Count: 1 } single])
            Fragments.Reveal(session, single);
        else
            ReplyGained(session, fragment.ID, results);
    }

    /// <summary>Opens boxes and similar items, and gives the player what they contain.</summary>
    static void Open(Session session, UseItem order, int itemsPerUse)
    {
        var needed = order.Amount * itemsPerUse;
        // Count the player's items first: opening ten thousand chests takes a while, and all other players would have
        // to wait for it.
        if (
            order.Amount is < 1 or > ItemRules.MaxUses
            || Bag.Count(session.Me, order.Item) < needed
            || FindContents(session.Me, order) is not { } contents
            || !Bag.Take(session.Me, order.Item, needed)
        )
            ReplyFailed(session, order.Item);
        else
            ReplyGained(session, order.Item, Rewards.Give(session.Me, Rewards.Together(contents), intoStores: true));
    }

    static void ReplyFailed(Session session, string item) =>
        session.Reply(SC_ITEM.SC_SUB_MSG_USE_ITEM, new UsedItem { Succeeded = false, Item = item });

    static void ReplyUsed(Session session, string item, string gained, int count) =>
        session.Reply(
            SC_ITEM.SC_SUB_MSG_USE_ITEM,
            new UsedItem
            {
                Succeeded = true,
                Item = item,
                Gained = gained,
                Count = count,
            }
        );

    static void ReplyGained(Session session, string item, List<Drop> drops)
    {
        var gained = drops
            .GroupBy(static drop => drop.Id)
            .Select(static same => new GainedItem { Item = same.Key, Count = same.Sum(static drop => drop.Count) })
            .ToList();
        if (gained is [var single])
            ReplyUsed(session, item, single.Item, single.Count);
        else
            session.Reply(SC_ITEM.SC_SUB_MSG_USE_ITEM2, new UsedItemForMany { Item = item, Gained = gained });
    }

    /// <summary>Returns what the items contain, or null if they can't be used like this.</summary>
    static List<Drop>? FindContents(Player player, UseItem order)
    {
        var (item, amount) = (order.Item, order.Amount);
        if (GameTables.Get<RandTalentBookConfig>().Find(item) is { } pages)
            return [.. Enumerable.Range(0, amount).Select(_ => DrawBook(pages.Books))];
        var card = GameTables.Get<HeroConfig>().Find(item);
        var group = card?.DropGroupID ?? 0;
        if (card is null || group <= 0)
            return null;
        // The player chooses one of the contents. With "MaxGain", they can only use one such item at a time.
        if (card.CanSelect)
            return card.MaxGain && amount > 1 ? null : FindChoice(player, group, order);
        var isUsable = GameTables.Get<ItemPropConfig>().Find(item)?.UsingType > 0;
        return isUsable ? [.. Enumerable.Range(0, amount).SelectMany(_ => Rewards.Draw(group, player))] : null;
    }

    static Drop DrawBook(IReadOnlyList<PlainRow> books) =>
        Rewards.One(Chance.Draw(books, static book => book.Int("Weight"))!["ID"], count: 1);

    /// <summary>Returns what the player has chosen, or null if the item doesn't offer this choice.</summary>
    static List<Drop>? FindChoice(Player player, int group, UseItem order)
    {
        var choices = Rewards.Choices(group).ToList();
        // A player who has all heroes on offer, with all their stars, gets a substitute.
        if (
            order.Choice == Substitutes.ForHero
            && choices.TrueForAll(choice => choice.Kind == DropKind.Hero && !Heroes.IsCardUseful(player, choice.Id))
        )
            return [Rewards.One(order.Choice, order.Amount)];
        // If the player already has a hero, clients offer the card for the next star instead.
        var chosen = choices.Find(choice =>
            choice.Id == order.Choice || choice.Kind == DropKind.Hero && Heroes.StarCard(choice.Id) == order.Choice
        );
        return chosen is null ? null : [chosen with { Count = chosen.Count * order.Amount }];
    }
}
