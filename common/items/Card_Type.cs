namespace Common;

/// <summary>The kind of a card: a hero, or an item that is shown as a card.</summary>
public enum Card_Type
{
    RSC = -1,
    HeroCard = 0,

    /// <summary>A card that gives a star to a hero.</summary>
    HeroUp = 1,
    SkillUp = 2,
    SoldierUp = 3,
    HeroExpUp = 4,
    Resource = 5,
    Lottery = 6,
    BuildSpeedUPCard = 7,
    PayCard = 8,
    OuterSkin = 9,
    WorldLottery = 10,
    HeadFrame = 11,
    Medal = 12,
    EvolveCard = 13,
    Fragment = 14,
    HeroPacket = 15,
    HeroEvoPacket = 16,
    HeroTraining = 17,
    RefreshCard = 18,
    Scroll = 19,
    ITEMTYPE_GUILD_ORDER = 20,
    TalentBook = 21,
    RandomArmCard = 22,
    ITEMTYPE_TALENT_BOOK_LOTTERY = 23,
    ITEMTYPE_PHOTO = 25,
    ITEMTYPE_GIFTBAG = 26,
    ITEMTYPE_STYPE_FRAGMENT = 27,

    /// <summary>A fragment for a star of heroes of the second best colour.</summary>
    ITEMTYPE_5STAR_ADVANCE_FRAGMENT = 28,

    /// <summary>A fragment for a star of heroes of the best colour.</summary>
    ITEMTYPE_SUPERCARD_ADVANCE_FRAGMENT = 29,
    ITEMTYPE_HERO_FRAGMENT = 30,
    ITEMTYPE_5STAR_TALENT_FRAGMENT = 31,
    ITEMTYPE_COMMON_FRAGMENT = 32,
    ITEMTYPE_BOAT_STYLE = 33,
    ITEMTYPE_HERO_EVOLUTION_FRAGMENT = 34,
    ITEMTYPE_MARCH_STYLE = 35,
    ITEMTYPE_EQUIPMENT = 36,
    ITEMTYPE_TALENT_FRAGMENT = 37,
    ITEMTYPE_FRUIT = 38,
    ITEMTYPE_EQUIPMENT_COMPOSE = 39,
    ITEMTYPE_MEDAL = 40,
    ITEMTYPE_HERO_SKIN = 41,
    ITEMTYPE_PAYCARD_EXP = 42,
    ITEMTYPE_NOTUSE = 1000,
    Max = 9999,
}

/// <summary>Whether the player has ever had a hero of the handbook.</summary>
public enum HistoryHeroCardState
{
    HERO_STATUS_ONLY_ACTIVE = 1,
    HERO_STATUS_ACTIVE_AND_GET = 2,
}
