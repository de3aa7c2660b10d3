namespace Common;

/// <summary>Fragments that players combine to get a star card for one of their great or best heroes.</summary>
public static class StarFragments
{
    /// <summary>Returns the quality of the heroes who can get a star, or null for all other items.</summary>
    public static int? QualityOf(Card_Type item) =>
        item switch
        {
            Card_Type.ITEMTYPE_5STAR_ADVANCE_FRAGMENT => HeroQuality.Great,
            Card_Type.ITEMTYPE_SUPERCARD_ADVANCE_FRAGMENT => HeroQuality.Best,
            _ => null,
        };

    /// <summary>
    /// Returns whether the player gets <see cref="Substitutes.ForStar"/> if no hero of this quality needs a star.
    /// </summary>
    /// <param name="hasHero">Whether the player has any hero of this quality.</param>
    public static bool HasSubstitute(int quality, bool hasHero) => quality == HeroQuality.Great && hasHero;

    /// <summary>Returns the key of the text that says why the player gets neither a star nor a substitute.</summary>
    public static string WhyUseless(int? quality) =>
        quality == HeroQuality.Best ? "super_not_fill" : "fill_not_world_type";
}
