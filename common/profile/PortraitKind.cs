namespace Common;

/// <summary>The players who can use a portrait. It is the column "HeadType" of the table RoleHeadInfo.</summary>
public enum PortraitKind
{
    /// <summary>A portrait that everybody can use.</summary>
    ForEverybody = 0,

    /// <summary>Not in use: a portrait for the tutorials.</summary>
    OfTutorial = 2,

    /// <summary>
    /// The portrait of a hero, for players who have or have had the hero, or have chosen the portrait when they began.
    /// </summary>
    OfHero = 4,
}
