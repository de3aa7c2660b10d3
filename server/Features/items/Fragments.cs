using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Fragments that can be put together to a hero, or to a star for one whom the player has. The result is drawn among
/// those still of use.
/// </summary>
static class Fragments
{
    const int EvolveCard = (int)Card_Type.EvolveCard;
    const int ForStars = (int)Card_Type.ITEMTYPE_5STAR_ADVANCE_FRAGMENT;
    const int ForBestStars = (int)Card_Type.ITEMTYPE_SUPERCARD_ADVANCE_FRAGMENT;

    public static bool IsFragment(PlainRow item) =>
        item.Int("ItemType") is ForStars or ForBestStars
        || GameTables.Get("HeroCardFragment").Find("FragmentID", item["ID"]) is not null;

    /// <returns>The results, or an empty list if there were too few fragments or nobody to get.</returns>
    public static List<Drop> Use(Session session, PlainRow item, int times)
    {
        var player = session.Me;
        var needed = item.Int("ComNeedCount");
        var became = new List<Drop>();
        if (Bag.Count(player, item["ID"]) < (long)needed * times)
            return became;
        for (var left = times; left > 0 && DrawResult(player, item) is { } drop; )
        {
            // When there are no new heroes left, keep the remaining fragments. The player can ask again to exchange all
            // of them for a substitute.
            var instead = drop.Id is Substitutes.ForHero or Substitutes.ForStar;
            if (instead && became.Count > 0)
                break;
            var count = instead ? left : 1;
            Bag.Take(player, item["ID"], needed * count);
            became.AddRange(Rewards.Give(player, [drop with { Count = drop.Count * count }]));
            session.Server.Events.Tell(
                player,
                GameEvent.PutTogether,
                GameTables.Get("Hero").Find("ID", drop.Id)?.Int("Color") ?? 0,
                count
            );
            left -= count;
        }
        if (became.Count == 0)
            session.Refuse(item.Int("ItemType") == ForBestStars ? "super_not_fill" : "fill_not_world_type");
        return became;
    }

    /// <summary>Shows a single result in a window of its own.</summary>
    public static void Reveal(Session session, Drop came)
    {
        var hero = came.Kind == DropKind.Hero ? Heroes.FindHeroOf(session.Me, came.Id) : null;
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT,
            new CombinedFragments
            {
                Card = came.Id,
                Amount = came.Count,
                Level = hero?.Int("Level") ?? 1,
                Soldiers = hero?.Int("SoldierLvType") ?? 0,
            }
        );
    }

    static Drop? DrawResult(Player player, PlainRow item)
    {
        if (item.Int("ItemType") is ForStars or ForBestStars)
        {
            var best = item.Int("ItemType") == ForBestStars;
            var serving = player
                .Own(Schema.HeroOwner)
                .Where(hero => hero.Int("Color") == (best ? HeroGrades.Best : HeroGrades.Great))
                .ToList();
            var open = serving
                .Where(hero => Heroes.IsCardUseful(player, hero.Text("Config")))
                .Select(static hero => Heroes.StarCard(hero.Text("Config")))
                .OfType<string>()
                .ToList();
            if (open.Count > 0)
                return Rewards.One(open[Random.Shared.Next(open.Count)], 1);
            return !best && serving.Count > 0 ? Rewards.One(Substitutes.ForStar, Substitutes.StarCount) : null;
        }
        var rows = GameTables.Get("HeroCardFragment").Find("FragmentID", item["ID"])!.Inner;
        foreach (var group in rows.GroupBy(static row => row["GroupID"]))
        {
            var possible = group.Where(row => IsOfUse(player, row["ID"]));
            if (Chance.Draw(possible, static row => row.Int("Weight")) is { } chosen)
                return Rewards.One(chosen["ID"], 1);
        }
        return Rewards.One(Substitutes.ForHero, 1);
    }

    static bool IsOfUse(Player player, string id) =>
        GameTables.Get("Hero").Find("ID", id) is { } card
        && (card.Int("ItemType") == EvolveCard ? NeedsAwakening(player, id) : Heroes.IsCardUseful(player, id));

    /// <summary>
    /// Returns whether the player needs an item to awaken a hero, either the card or fragments of it. They do if heroes
    /// can awaken in the current world, and they have neither the card nor awakened the hero. True for all other items.
    /// </summary>
    public static bool NeedsAwakening(Player player, string item)
    {
        if (GameTables.Get("HeroCardFragment").Find("FragmentID", item) is { } pieces)
            return pieces.Inner.Any(row => NeedsAwakening(player, row["ID"]));
        var first = GameTables.Get("HeroEvolution").Find("ConsumeCardID", item);
        if ((first ?? GameTables.Get("HeroEvolution2").Find("ConsumeCardID", item)) is not { } evolution)
            return true;
        var time = first is null ? 2 : 1;
        return WorldTypes.CanAwaken(WorldTypes.Of(Eras.Now(player.World)), time)
            && Bag.Count(player, item) == 0
            && !(
                Heroes.FindHeroOf(player, evolution["NewHeroID"]) is { } hero && EvolutionFeature.TimesOf(hero) >= time
            );
    }
}
