using Common;
using Server.World;

namespace Server.Features;

/// <summary>Pieces that become somebody, or a star for one who serves already. Who it is, chance decides among those who are still of use.</summary>
static class Fragments
{
    const int Combined = 0;
    const int EvolveCard = 13, ForStars = 28, ForBestStars = 29;
    const int GreatColor = 5, BestColor = 6;

    public static bool IsOne(PlainRow item) =>
        item.Int("ItemType") is ForStars or ForBestStars || GameTables.Get("HeroCardFragment").Find("FragmentID", item["ID"]) is not null;

    /// <returns>False when there are too few, or when nobody could come of them.</returns>
    public static bool Use(Session session, PlainRow item)
    {
        if (Bag.Count(session.Me, item["ID"]) < item.Int("ComNeedCount") || Become(session, item) is not { } drop) return false;
        Bag.Take(session.Me, item["ID"], item.Int("ComNeedCount"));
        var given = Rewards.Give(session.Me, [drop])[0];
        var hero = given.Kind == DropKind.Hero ? Heroes.Serving(session.Me, given.Id) : null;
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT, Combined, given.Id, given.Count, hero?.Int("Level") ?? 1,
            hero?.Int("SoldierLvType") ?? 0);
        session.Server.Events.Tell(session.Me, GameEvent.PutTogether, GameTables.Get("Hero").Find("ID", drop.Id)?.Int("Color") ?? 0);
        return true;
    }

    static Drop? Become(Session session, PlainRow item)
    {
        var player = session.Me;
        if (item.Int("ItemType") is ForStars or ForBestStars)
        {
            var best = item.Int("ItemType") == ForBestStars;
            var serving = player.Own(Schema.HeroOwner).Where(hero => hero.Int("Color") == (best ? BestColor : GreatColor)).ToList();
            var open = serving.Where(hero => Heroes.IsOfUse(player, hero.Text("Config")))
                .Select(static hero => Heroes.StarCard(hero.Text("Config"))).OfType<string>().ToList();
            if (open.Count > 0) return Rewards.One(open[Random.Shared.Next(open.Count)], 1);
            if (!best && serving.Count > 0) return Rewards.One(Substitutes.ForStar, Substitutes.StarCount);
            session.Refuse(best ? "super_not_fill" : "fill_not_world_type");
            return null;
        }
        var rows = GameTables.Get("HeroCardFragment").Find("FragmentID", item["ID"])!.Inner;
        foreach (var group in rows.GroupBy(static row => row["GroupID"]))
        {
            var possible = group.Where(row => IsOfUse(player, row["ID"])).ToList();
            var at = Random.Shared.Next(Math.Max(1, possible.Sum(static row => row.Int("Weight"))));
            if (possible.FirstOrDefault(row => (at -= row.Int("Weight")) < 0) is { } chosen) return Rewards.One(chosen["ID"], 1);
        }
        return Rewards.One(Substitutes.ForHero, 1);
    }

    /// <summary>Cards that let a hero awaken come with the world in which he may, and as long as he has not.</summary>
    static bool IsOfUse(Player player, string id)
    {
        if (GameTables.Get("Hero").Find("ID", id) is not { } card) return false;
        if (card.Int("ItemType") != EvolveCard) return Heroes.IsOfUse(player, id);
        var (first, second) = (GameTables.Get("HeroEvolution").Find("ConsumeCardID", id), GameTables.Get("HeroEvolution2").Find("ConsumeCardID", id));
        return (first ?? second) is { } evolution && WorldTypes.Awakens(WorldTypes.Of(Eras.Now(player.World)), first is null ? 2 : 1)
            && player.Own(Schema.HeroOwner).All(hero => hero.Text("Config") != evolution["NewHeroID"]);
    }
}
