using Common;
using Server.World;

namespace Server.Features;

/// <summary>Items that players can use, such as boxes with random contents and letters that offer a choice.</summary>
sealed class ItemFeature : IFeature
{
    const int Done = 1;
    const int Failed = 0; // answers
    const int MostAtOnce = 10_000;

    public void Register(Router router)
    {
        router.On(CS_ITEM.CS_SUB_MSG_USE_ITEM, OnUse);
        router.On(CS_ITEM.CS_SUB_MSG_USE_DONATE_ITEM, static (session, args) =>
            GiveMedals(session, args.Text(), args.Int())
        );
    }

    static void OnUse(Session session, Args args)
    {
        var item = args.Text();
        var amount = args.Int();
        var target = args.Text();
        if (item == ItemIds.AllianceOrder)
        {
            GiveOrders(session, amount);
            return;
        }
        if (amount == 1 && PortraitFeature.FrameIn(item) is { } frame)
        {
            var taken = PortraitFeature.TakeFrame(session.Me, frame);
            session.Reply(
                SC_ITEM.SC_SUB_MSG_USE_ITEM,
                taken ? Done : Failed,
                item,
                taken ? item : "",
                taken ? 1 : 0,
                0
            );
            return;
        }
        if (amount == 1 && LotteryFeature.WheelOf(item) is { } wheel)
        {
            LotteryFeature.Draw(session, wheel, mayBuy: false);
            return;
        }
        if (
            amount is > 0 and <= MostAtOnce
            && GameTables.Get("Hero").Find("ID", item) is { } card
            && Fragments.IsFragment(card)
        )
        {
            var became = Fragments.Use(session, card, amount);
            if (became.Count == 0)
                Fail(session, item);
            else if (became is [{ Count: 1 } single])
                Fragments.Reveal(session, single);
            else
                Tell(session, item, became);
            return;
        }
        // Count the player's items first: opening ten thousand chests takes a while, and all other players would have
        // to wait for it.
        var needed = amount * Math.Max(1, GameTables.Get("Hero").Find("ID", item)?.Int("ComNeedCount") ?? 1);
        if (
            amount is < 1 or > MostAtOnce
            || Bag.Count(session.Me, item) < needed
            || Contents(session.Me, item, amount, target) is not { } drops
            || !Bag.Take(session.Me, item, needed)
        )
        {
            Fail(session, item);
            return;
        }
        Tell(session, item, Rewards.Give(session.Me, Rewards.Together(drops), intoStores: true));
    }

    static void Fail(Session session, string item) =>
        session.Reply(SC_ITEM.SC_SUB_MSG_USE_ITEM, Failed, item, "", 0, 0);

    static void Tell(Session session, string used, List<Drop> came)
    {
        var gained = came.GroupBy(static drop => drop.Id)
            .Select(static same => (Id: same.Key, Count: same.Sum(static drop => drop.Count)))
            .ToList();
        if (gained is [var only])
        {
            session.Reply(SC_ITEM.SC_SUB_MSG_USE_ITEM, Done, used, only.Id, only.Count, 0);
            return;
        }
        var pairs = gained.SelectMany(static thing => (object[])[thing.Id, thing.Count]);
        session.Reply(SC_ITEM.SC_SUB_MSG_USE_ITEM2, [Done, used, 0, 0L, .. pairs]);
    }

    /// <summary>Gives orders to the player's alliance, which uses them for marches and buildings.</summary>
    static void GiveOrders(Session session, int amount)
    {
        if (Alliances.Of(session.Me) is not { } alliance)
            session.Refuse("AllianceActivityPanel001");
        else if (amount < 1 || !Bag.Take(session.Me, ItemIds.AllianceOrder, amount))
            session.Refuse("UIAlliance_NoOrders");
        else
            Alliances.Donate(alliance, session.Me, ItemIds.AllianceOrder, amount, session.Clock.Now);
    }

    /// <summary>
    /// Donates copies of a medal to the alliance, which grows by them, and rewards the player. One copy always stays
    /// with the player.
    /// </summary>
    static void GiveMedals(Session session, string medal, int amount)
    {
        var drops = GameTables.Get("DonateAward").Find("ConfigID", medal)?.Int("DropID") ?? 0;
        if (Alliances.Of(session.Me) is not { } alliance)
            session.Refuse("AllianceActivityPanel001");
        else if (
            drops == 0
            || amount is < 1 or > MostAtOnce
            || Bag.Count(session.Me, medal) <= amount
            || !Bag.Take(session.Me, medal, amount)
        )
            session.Refuse("UI_CollectionsOneStays");
        else
        {
            Alliances.Donate(alliance, session.Me, medal, amount, session.Clock.Now);
            Rewards.Show(
                session,
                Rewards.Give(
                    session.Me,
                    Rewards.Together(Enumerable.Range(0, amount).SelectMany(_ => Rewards.Draw(drops)))
                )
            );
        }
    }

    static Drop Book(IReadOnlyList<PlainRow> books) =>
        Rewards.One(Chance.Draw(books, static book => book.Int("Weight"))!["ID"], 1);

    /// <summary>Returns what the items contain, or null if they can't be used like this.</summary>
    static List<Drop>? Contents(Player player, string item, int amount, string target)
    {
        if (GameTables.Get("RandTalentBook").Find("ID", item) is { } pages)
            return [.. Enumerable.Range(0, amount).Select(_ => Book(pages.Inner))];
        if (
            GameTables.Get("Hero").Find("ID", item) is not { } card
            || card.Int("DropGroupID") is not (> 0 and var group)
        )
            return null;
        if (card.Int("CanSelect") == 0)
        {
            var usable = GameTables.Get("ItemPropConfig").Find("ID", item)?.Int("UsingType") > 0;
            return usable ? [.. Enumerable.Range(0, amount).SelectMany(_ => Rewards.Draw(group, player))] : null;
        }
        if (card.Int("MaxGain") == 1 && amount > 1)
            return null;
        var choices = Rewards.Choices(group).ToList();
        // A player who has all heroes on offer, with all their stars, gets a substitute.
        if (
            target == Substitutes.ForHero
            && choices.TrueForAll(choice => choice.Kind == DropKind.Hero && !Heroes.IsCardUseful(player, choice.Id))
        )
            return [Rewards.One(target, amount)];
        return choices.Find(IsMeant) is { } chosen ? [chosen with { Count = chosen.Count * amount }] : null;

        // If the player already has a hero, clients offer the card for the next star instead.
        bool IsMeant(Drop choice) =>
            choice.Id == target || choice.Kind == DropKind.Hero && Heroes.StarCard(choice.Id) == target;
    }
}
