using Common;
using Server.World;

namespace Server.Features;

/// <summary>Equipment. Each hero can wear one piece, and several pieces can be made into a better one.</summary>
sealed class EquipmentFeature : IFeature
{
    const int Done = 1; // lets clients show the new piece like any other product
    const string Worn = "equipment_rec";
    const string Piece = "equipment id";

    public void Register(Router router)
    {
        router.On(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, static (session, args) =>
        {
            if (Heroes.Of(session.Me, args.Text()) is { } hero)
                OnWear(session, hero, args.Text());
        });
        router.On(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_REMOVE, static (session, args) =>
        {
            if (Heroes.Of(session.Me, args.Text()) is { } hero && WornBy(hero) == args.Text())
                Put(session.Me, hero, "");
        });
        router.On(HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE, static (session, args) =>
        {
            if (Recipe(session, args) is not { } recipe || !Costs.Pay(session, PriceOf(recipe)))
                return;
            Rewards.Give(session.Me, [Rewards.One(recipe["GetItem"], 1)]);
            session.Reply(SC_ITEM.SC_SUB_MSG_USE_ITEM, Done, recipe["Item1"], recipe["GetItem"], 1, 0);
        });
        router.On(HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE_WEAR, static (session, args) =>
        {
            if (Recipe(session, args) is { } recipe && Heroes.Of(session.Me, args.Text()) is { } hero)
                OnComposeWorn(session, recipe, hero, args.Text());
        });
    }

    static void OnWear(Session session, Thing hero, string piece)
    {
        if (CheckCanWear(session, hero, piece) && Costs.Pay(session, (piece, 1)))
            Put(session.Me, hero, piece);
    }

    /// <summary>Uses the piece that a hero wears to make a better one, which the hero wears at once.</summary>
    static void OnComposeWorn(Session session, PlainRow recipe, Thing hero, string source)
    {
        var price = PriceOf(recipe).ToList();
        var worn = price.FindIndex(part => part.Id == source);
        if (worn < 0 || WornBy(hero) != source || !CheckCanWear(session, hero, recipe["GetItem"]))
            return;
        price[worn] = (source, price[worn].Count - 1);
        if (!Costs.Pay(session, price))
            return;
        hero.Table(Worn).Clear();
        Put(session.Me, hero, recipe["GetItem"]);
    }

    static PlainRow? Recipe(Session session, Args args)
    {
        var recipe = GameTables.Get("EquItemComprise").Find("ID", args.Int());
        args.Text(); // the product, which is in the recipe, too
        if (recipe is null || recipe.Int("Era") <= Eras.Now(session.World))
            return recipe;
        session.Refuse("Fort_Era");
        return null;
    }

    static IEnumerable<(string Id, long Count)> PriceOf(PlainRow recipe)
    {
        const int places = 5;
        for (var place = 1; place <= places; place++)
            if (recipe["Item" + place] is { Length: > 0 } item)
                yield return (item, recipe.Int("Num" + place));
        yield return (Purse.MoneyIds[0], recipe.Int("Copper"));
        yield return (Purse.MoneyIds[1], recipe.Int("Silver"));
    }

    static bool CheckCanWear(Session session, Thing hero, string piece)
    {
        if (GameTables.Get("EquipmentEffect").Find("ID", piece) is not { } row)
            return false;
        if (hero.Int("Level") >= row.Int("WearLevel"))
            return true;
        session.Refuse("UI_Equip10", row.Int("WearLevel"));
        return false;
    }

    static string WornBy(Thing hero) => hero.Table(Worn).Rows is [var piece, ..] ? piece.Text(Piece) : "";

    /// <summary>Lets a hero wear another piece, or none, and returns the old one to the bag.</summary>
    static void Put(Player player, Thing hero, string piece)
    {
        if (WornBy(hero) is { Length: > 0 } old)
            Bag.Add(player, old, 1);
        hero.Table(Worn).Clear();
        if (piece != "")
            hero.Table(Worn).Add((Piece, piece));
        HeroValues.Recalculate(player, hero);
    }
}
