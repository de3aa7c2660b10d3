using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Fragments of cards. Players combine several of them to get a card, such as a hero, or a star for a hero whom they
/// already have. The result is drawn from what is still useful to the player. If nothing is, they can get a substitute.
/// The client's ItemContents follows the same rules to show the possible results with their chances.
/// </summary>
static class Fragments
{
    public static bool IsFragment(HeroConfig item) =>
        StarFragments.QualityOf(item.ItemType) is not null
        || GameTables.Get<HeroCardFragmentConfig>().Find("FragmentID", item.ID) is not null;

    /// <summary>Combines fragments, of which the player must have enough, and gives the player the results.</summary>
    /// <returns>The results, or an empty list if nothing that the fragments can bring is of use.</returns>
    public static List<Drop> Use(Session session, HeroConfig item, int times)
    {
        var player = session.Me;
        var results = new List<Drop>();
        var remainingTimes = times;
        while (remainingTimes > 0 && DrawResult(player, item) is { } drop)
        {
            // When there are no new heroes left, keep the remaining fragments. The player can ask again to exchange all
            // of them for a substitute.
            var isSubstitute = drop.Id is Substitutes.ForHero or Substitutes.ForStar;
            if (isSubstitute && results.Count > 0)
                break;
            var count = isSubstitute ? remainingTimes : 1;
            Bag.Take(player, item.ID, item.UsedEachTime * count);
            results.AddRange(Rewards.Give(player, [drop with { Count = drop.Count * count }]));
            session.Server.Events.Tell(
                player,
                GameEvent.PutTogether,
                GameTables.Get<HeroConfig>().Find(drop.Id)?.Color ?? 0,
                count
            );
            remainingTimes -= count;
        }
        return results;
    }

    /// <summary>Shows a single result in a window of its own.</summary>
    public static void Reveal(Session session, Drop result)
    {
        var hero = result.Kind == DropKind.Hero ? Heroes.FindHeroOf(session.Me, result.Id) : null;
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT,
            new CombinedFragments
            {
                Card = result.Id,
                Amount = result.Count,
                Level = hero?.Level ?? 1,
                Soldiers = hero?.SoldierLvType ?? 0,
            }
        );
    }

    static Drop? DrawResult(Player player, HeroConfig item)
    {
        if (StarFragments.QualityOf(item.ItemType) is { } quality)
            return DrawStar(player, quality);
        var results = GameTables.Get<HeroCardFragmentConfig>().Find("FragmentID", item.ID)!.Results;
        // Choose from the first group that still contains something useful.
        foreach (var group in results.GroupBy(static result => result.Group))
        {
            var possible = group.Where(result => IsUseful(player, result.Card));
            if (Chance.Draw(possible, static result => result.Weight) is { } chosen)
                return Rewards.One(chosen.Card, count: 1);
        }
        return Rewards.One(Substitutes.ForHero, count: 1);
    }

    /// <summary>
    /// Returns a star card for one of the player's heroes of this quality. If none of them needs one, returns a
    /// substitute, or null if there is none.
    /// </summary>
    static Drop? DrawStar(Player player, int quality)
    {
        var heroes = player.Own<Hero>().Where(hero => hero.Color == quality).ToList();
        var cards = heroes
            .Where(hero => Heroes.IsCardUseful(player, hero.Config))
            .Select(static hero => Heroes.StarCard(hero.Config))
            .OfType<string>()
            .ToList();
        if (cards.Count > 0)
            return Rewards.One(cards[Random.Shared.Next(cards.Count)], count: 1);
        return StarFragments.HasSubstitute(quality, hasHero: heroes.Count > 0)
            ? Rewards.One(Substitutes.ForStar, Substitutes.StarCount)
            : null;
    }

    static bool IsUseful(Player player, string id)
    {
        if (GameTables.Get<HeroConfig>().Find(id) is not { } card)
            return false;
        return card.ItemType == Card_Type.EvolveCard ? HasUseFor(player, id) : Heroes.IsCardUseful(player, id);
    }

    /// <summary>
    /// Returns whether the player has a use for an item. It is false only for a card for evolving or its fragments, if
    /// the player already has the card, has evolved the hero, or the card isn't on offer yet in the current era.
    /// </summary>
    public static bool HasUseFor(Player player, string item)
    {
        if (GameTables.Get<HeroCardFragmentConfig>().Find("FragmentID", item) is { } fragment)
            return fragment.Results.Any(result => HasUseFor(player, result.Card));
        EvolutionRow? firstEvolution = GameTables.Get<HeroEvolutionConfig>().Find("ConsumeCardID", item);
        var evolution = firstEvolution ?? GameTables.Get<HeroEvolution2Config>().Find("ConsumeCardID", item);
        if (evolution is null)
            return true;
        var evolutionNumber = firstEvolution is null ? 2 : 1;
        var hero = Heroes.FindHeroOf(player, evolution.NewHeroID);
        return EvolutionRules.IsCardUseful(
            WorldTypes.Of(Eras.Now(player.World)),
            evolutionNumber,
            Bag.Count(player, item),
            hasEvolved: hero is not null && Heroes.CountEvolutions(hero) >= evolutionNumber
        );
    }
}
