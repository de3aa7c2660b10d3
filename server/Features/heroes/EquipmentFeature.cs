using Common;
using Server.World;

namespace Server.Features;

/// <summary>Equipment. Each hero can wear one piece. Better pieces are forged from others and from materials.</summary>
sealed class EquipmentFeature : IFeature
{
    public void Register(Router router)
    {
        router.OnHero<ChangeEquipment>(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, static (session, hero, order) =>
        {
            if (CheckCanWear(session, hero, order.Piece) && Costs.Pay(session, (order.Piece, 1)))
                ReplacePiece(session.Me, hero, order.Piece);
        });
        router.OnHero<ChangeEquipment>(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_REMOVE, static (session, hero, order) =>
        {
            if (PieceOf(hero) == order.Piece)
                ReplacePiece(session.Me, hero, newPiece: "");
        });
        router.On<ForgePiece>(HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE, OnForge);
        router.On<ForgeFromWornPiece>(HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE_WEAR, OnForgeFromWornPiece);
    }

    static void OnForge(Session session, ForgePiece order)
    {
        if (FindRecipe(session, order.Recipe) is not { } recipe || !Costs.Pay(session, PriceOf(recipe)))
            return;
        Rewards.Give(session.Me, [Rewards.One(recipe.GetItem, 1)]);
        // Report the new piece like something that came out of an item, so that clients show it in the same way.
        session.Reply(
            SC_ITEM.SC_SUB_MSG_USE_ITEM,
            new UsedItem
            {
                Succeeded = true,
                Item = recipe.Item1,
                Gained = recipe.GetItem,
                Count = 1,
            }
        );
    }

    /// <summary>Forges a better piece from the one that a hero wears. The hero then wears the better one.</summary>
    static void OnForgeFromWornPiece(Session session, ForgeFromWornPiece order)
    {
        if (
            FindRecipe(session, order.Recipe) is not { } recipe
            || Heroes.Of(session.Me, order.Hero) is not { } hero
            || PieceOf(hero) != order.WornPiece
        )
            return;
        var price = PriceOf(recipe).ToList();
        var wornPart = price.FindIndex(part => part.Id == order.WornPiece);
        if (wornPart < 0 || !CheckCanWear(session, hero, recipe.GetItem))
            return;
        // The piece that the hero wears counts as one of those that the recipe needs, so take one less from the bag.
        price[wornPart] = (order.WornPiece, price[wornPart].Count - 1);
        if (!Costs.Pay(session, price))
            return;
        // The old piece is used up, so it must not return to the bag.
        hero.Equipment.Clear();
        ReplacePiece(session.Me, hero, recipe.GetItem);
    }

    /// <summary>Returns a recipe, or null if it doesn't exist or comes only in a later era.</summary>
    static EquItemCompriseConfig? FindRecipe(Session session, int id)
    {
        var recipe = GameTables.Get<EquItemCompriseConfig>().Find(id);
        if (recipe is null || recipe.Era <= Eras.Now(session.World))
            return recipe;
        session.Refuse(EraLimits.NeedsLaterEra);
        return null;
    }

    static IEnumerable<(string Id, long Count)> PriceOf(EquItemCompriseConfig recipe)
    {
        foreach (var part in recipe.Items)
            yield return part;
        yield return (Currencies.Copper, recipe.Copper);
        yield return (Currencies.Silver, recipe.Silver);
    }

    /// <summary>
    /// Returns whether the hero's level is high enough for a piece. Otherwise tells the player which level it needs.
    /// </summary>
    static bool CheckCanWear(Session session, Hero hero, string piece)
    {
        if (GameTables.Get<EquipmentEffectConfig>().Find(piece) is not { } equipment)
            return false;
        if (hero.Level >= equipment.WearLevel)
            return true;
        session.Refuse("UI_Equip10", equipment.WearLevel); // "The hero must reach level {0} to wear this."
        return false;
    }

    /// <summary>Returns the item id of the piece that a hero wears, or an empty text if they wear none.</summary>
    static string PieceOf(Hero hero) => hero.Equipment is [var worn, ..] ? worn.EquipmentId : "";

    /// <summary>Lets a hero wear another piece, and returns the old one to the bag.</summary>
    /// <param name="newPiece">The item id of the new piece, or empty if the hero should wear none.</param>
    static void ReplacePiece(Player player, Hero hero, string newPiece)
    {
        Heroes.ReturnEquipment(player, hero);
        if (newPiece.Length > 0)
            hero.Equipment.Add(new() { EquipmentId = newPiece });
        HeroValues.Recalculate(player, hero);
    }
}
