namespace Common;

/// <summary>The kind of a card: a hero, or an item that is shown as a card.</summary>
public enum Card_Type
{
    /// <summary>Not in use: a resource, such as wood.</summary>
    RSC = -1,
    HeroCard = 0,

    /// <summary>A card that gives a star to a hero.</summary>
    HeroUp = 1,

    /// <summary>A treatise, which improves a hero's skill.</summary>
    SkillUp = 2,

    /// <summary>A card that trains soldiers for the next level.</summary>
    SoldierUp = 3,

    /// <summary>An item that gives experience to a hero.</summary>
    HeroExpUp = 4,

    /// <summary>A resource, money, or another value such as stamina.</summary>
    Resource = 5,

    /// <summary>A token that turns the wheel of fortune once.</summary>
    Lottery = 6,

    /// <summary>An item that shortens the work on a building.</summary>
    BuildSpeedUPCard = 7,

    /// <summary>A seal that raises a hero's level cap.</summary>
    PayCard = 8,

    // The kinds from OuterSkin to Medal aren't in use. Looks, frames and medals have other kinds.
    OuterSkin = 9,
    WorldLottery = 10,
    HeadFrame = 11,
    Medal = 12,

    /// <summary>A card with which a hero evolves.</summary>
    EvolveCard = 13,

    /// <summary>A fragment of a card with which a hero evolves.</summary>
    Fragment = 14,

    /// <summary>A pack that contains a hero.</summary>
    HeroPacket = 15,

    /// <summary>A pack that contains a great hero.</summary>
    HeroEvoPacket = 16,

    /// <summary>A lesson that trains a hero up to the standard of the era.</summary>
    HeroTraining = 17,

    /// <summary>An item that fits none of the other kinds, such as an alliance order or a portrait frame.</summary>
    RefreshCard = 18,

    /// <summary>No item has this kind yet.</summary>
    Scroll = 19,

    /// <summary>Not in use. Alliance orders have the kind RefreshCard.</summary>
    ITEMTYPE_GUILD_ORDER = 20,

    /// <summary>A book from which a hero learns a talent.</summary>
    TalentBook = 21,

    /// <summary>
    /// An item that promotes soldiers, or pays for a lesson in which a hero learns to lead another type of soldiers.
    /// </summary>
    RandomArmCard = 22,

    /// <summary>Not in use: a book of talents from a lottery.</summary>
    ITEMTYPE_TALENT_BOOK_LOTTERY = 23,

    /// <summary>Not in use: a portrait.</summary>
    ITEMTYPE_PHOTO = 25,

    /// <summary>A chest or another item with contents.</summary>
    ITEMTYPE_GIFTBAG = 26,

    /// <summary>Not in use: a fragment of a look.</summary>
    ITEMTYPE_STYPE_FRAGMENT = 27,

    /// <summary>A fragment for a star of great heroes.</summary>
    ITEMTYPE_5STAR_ADVANCE_FRAGMENT = 28,

    /// <summary>A fragment for a star of the best heroes.</summary>
    ITEMTYPE_SUPERCARD_ADVANCE_FRAGMENT = 29,

    /// <summary>A fragment of a hero's card.</summary>
    ITEMTYPE_HERO_FRAGMENT = 30,

    // The kinds from here to ITEMTYPE_BOAT_STYLE aren't in use.
    ITEMTYPE_5STAR_TALENT_FRAGMENT = 31,
    ITEMTYPE_COMMON_FRAGMENT = 32,
    ITEMTYPE_BOAT_STYLE = 33,

    /// <summary>No item has this kind yet.</summary>
    ITEMTYPE_HERO_EVOLUTION_FRAGMENT = 34,

    /// <summary>Not in use: a look for marching armies.</summary>
    ITEMTYPE_MARCH_STYLE = 35,

    /// <summary>Equipment that a hero can wear.</summary>
    ITEMTYPE_EQUIPMENT = 36,

    /// <summary>Pages from which books of talents are made.</summary>
    ITEMTYPE_TALENT_FRAGMENT = 37,

    /// <summary>Not in use: a fruit.</summary>
    ITEMTYPE_FRUIT = 38,

    /// <summary>A part from which equipment is made.</summary>
    ITEMTYPE_EQUIPMENT_COMPOSE = 39,

    /// <summary>A medal.</summary>
    ITEMTYPE_MEDAL = 40,

    /// <summary>Not in use: a look for a hero.</summary>
    ITEMTYPE_HERO_SKIN = 41,

    /// <summary>Not in use: experience for a card that players pay for.</summary>
    ITEMTYPE_PAYCARD_EXP = 42,

    /// <summary>A hero whom players can't own, such as a leader of robbers.</summary>
    ITEMTYPE_NOTUSE = 1000,
    Max = 9999,
}

/// <summary>Whether the player has ever had a hero of the handbook.</summary>
public enum HistoryHeroCardState
{
    /// <summary>Not in use: the hero is in the handbook, but the player has never had them.</summary>
    HERO_STATUS_ONLY_ACTIVE = 1,

    /// <summary>The player has had the hero.</summary>
    HERO_STATUS_ACTIVE_AND_GET = 2,
}
