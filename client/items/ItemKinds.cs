namespace Ordovan.GameLogic.UI;

/// <summary>
/// The kind of item in a row built from the tables. Only the client uses these numbers, to display items: elsewhere
/// resources have those of <see cref="ResType"/>, and money those of <see cref="CapitalType"/>. The column ItemType of
/// the table Hero has those of <see cref="Card_Type"/>.
/// </summary>
public enum ItemType
{
    None = -1,

    /// <summary>Experience of the player.</summary>
    RoleExp = 0,
    Crop = 1,
    Wood = 2,
    Metal = 3,
    Stone = 4,
    Hero = 5,

    /// <summary>Reserves: soldiers without an army.</summary>
    Redif = 6,
    Build = 7,
    Copper = 8,
    Buff = 9,

    /// <summary>Experience of the player's alliance.</summary>
    GuildExp = 10,
    Silver = 11,
    StaminaLimitAdd = 12,
    StaminaUnLimitAdd = 13,
    HeroExpAdd = 14,

    /// <summary>An item without a kind of its own.</summary>
    Other = 15,
    Precious = 16,
    HeroFragment3 = 17,

    /// <summary>Fragments that become a four-star hero, or a star for a four-star hero of the player.</summary>
    HeroFragment4 = 18,

    /// <summary>Fragments that become a five-star hero, or a star for a five-star hero of the player.</summary>
    HeroFragment5 = 19,

    // Fragments of the cards with which heroes evolve. Only items of the first kind exist.
    HeroEvoFragment3 = 20,
    HeroEvoFragment4 = 21,
    HeroEvoFragment5 = 22,

    /// <summary>An item that promotes soldiers.</summary>
    SoldierEvoCard = 23,

    /// <summary>An item that pays for a lesson, in which a hero learns to lead other soldiers.</summary>
    RandomArmCard = 24,

    /// <summary>A book from which a hero learns a talent.</summary>
    TalentBook = 25,

    // These three kinds are not in use.
    ITEMTYPE_5STAR_ADVANCE_FRAGMENT = 28,
    ITEMTYPE_SUPERCARD_ADVANCE_FRAGMENT = 29,
    ITEMTYPE_HERO_FRAGMENT = 30,

    /// <summary>An item that gives experience to a hero.</summary>
    HeroExpCard = 31,

    /// <summary>A seal that raises a hero's level cap.</summary>
    HeroLevelBreach = 32,
}

/// <summary>Functions that return the kind and the picture of an item from its name.</summary>
public static class ItemKinds
{
    static readonly Dictionary<string, ItemType> kindsByName = new()
    {
        [Currencies.Copper] = ItemType.Copper,
        [Currencies.Silver] = ItemType.Silver,
        [Currencies.Crop] = ItemType.Crop,
        [Currencies.Wood] = ItemType.Wood,
        [Currencies.Metal] = ItemType.Metal,
        [Currencies.Stone] = ItemType.Stone,
        ["CityResInfantry"] = ItemType.Redif,
        ["CityResCavalry"] = ItemType.Redif,
        ["CityResArcher"] = ItemType.Redif,
        ["StaminaLimitAdd"] = ItemType.StaminaLimitAdd,
        ["StaminaUnLimitAdd"] = ItemType.StaminaUnLimitAdd,
        ["HeroExpAdd"] = ItemType.HeroExpAdd,
        ["HeroCardFragment01"] = ItemType.HeroFragment4, // "Portrait Piece"
        ["HeroCardFragment02"] = ItemType.HeroFragment5, // "Fine Portrait Piece"
        ["EvolveCardFragment01"] = ItemType.HeroEvoFragment3, // "Piece of a Legend"
        ["EvolveCardFragment02"] = ItemType.HeroEvoFragment4,
        ["EvolveCardFragment03"] = ItemType.HeroEvoFragment5,
    };

    /// <summary>The kinds of items whose name contains a certain text. The first match decides.</summary>
    static readonly (string Part, ItemType Kind)[] kindsByPart =
    [
        ("TalentBook", ItemType.TalentBook),
        ("Exp", ItemType.HeroExpCard),
        ("GradeBreakthrough", ItemType.HeroLevelBreach),
        ("Resources", ItemType.Other),
        ("Reserve", ItemType.Other),
        ("PayCard", ItemType.Other),
        ("SpeedUp", ItemType.Other),
        ("ArmEvolutionCard", ItemType.SoldierEvoCard),
        ("UI_Item", ItemType.Precious),
    ];

    public static ItemType GetKind(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return ItemType.None;
        if (name == "RandomArmCard")
            return ItemType.RandomArmCard;
        if (kindsByName.TryGetValue(name, out var kind))
            return kind;
        foreach (var (part, matchingKind) in kindsByPart)
            if (name.Contains(part, StringComparison.Ordinal))
                return matchingKind;
        return ItemType.Other;
    }

    /// <summary>Returns the path of an item's picture. Items found on the map have a folder of their own.</summary>
    public static string GetPicture(string? path, string? name)
    {
        var isFoundOnMap = name?.Contains("UI_Item", StringComparison.Ordinal) == true;
        return (isFoundOnMap ? path?.Replace("Textures/Item", "Textures/WorldResNpc") : path) ?? "";
    }
}
