namespace Common;

/// <summary>
/// The reasons against a march on which further rules depend. Like all other reasons, they are text keys.
/// </summary>
public static class MarchRefusals
{
    /// <summary>The place belongs to the player, an ally or the alliance, so it can't be attacked.</summary>
    public const string AlreadyOurs = "March_OwnField";

    /// <summary>The place has the wrong owner for what the player wants to do there.</summary>
    public const string Foreign = "March_Foreign";

    /// <summary>The field was only just taken from another player, so no army can set out for it yet.</summary>
    public const string JustWon = "March_JustWon";

    /// <summary>The player has attacked these robbers a short time ago.</summary>
    public const string OnGuard = "March_WildRest";

    /// <summary>The land is out of reach, but perhaps not for armies that march from a fort.</summary>
    public const string TooFar = "March_TooFar";

    /// <summary>The city or fort is out of reach, but perhaps not for armies that march from a fort.</summary>
    public const string NeedsFort = "March_NeedsFort";

    /// <summary>Only newcomers of one country can attack this famous city.</summary>
    public const string ForNewcomers = "March_ForNewcomers";

    /// <summary>Only members of an alliance can take the place, or guard the sea there.</summary>
    public const string ForAlliances = "March_ForAlliances";

    /// <summary>The alliance can't hold any more gold mines.</summary>
    public const string AllianceFull = "March_AllianceFull";

    /// <summary>The alliance already holds a yard of this kind.</summary>
    public const string AllianceHasYard = "March_AllianceHasYard";

    /// <summary>The place belongs to an alliance that isn't an enemy.</summary>
    public const string NoEnemy = "March_NoEnemy";

    /// <summary>The player can't hold any more cities of this kind.</summary>
    public const string NoRoomForCity = "March_NoRoomForCity";

    /// <summary>Nobody can hold the place, such as water or rock.</summary>
    public const string NoLand = "March_NoLand";

    /// <summary>The place belongs to others, and the player can't take it or settle there.</summary>
    public const string Held = "March_Held";

    /// <summary>The player can't hold any more land.</summary>
    public const string HasEnoughLand = "map_occupy_msg_1";

    /// <summary>The player's city is away for a battle, so they can't take land or towns.</summary>
    public const string AwayForBattle = "Ruins_NoLand";

    /// <summary>The city is away for a battle, so only players in the same battle can attack it.</summary>
    public const string OnlyInSameBattle = "Ruins_ForGuests";

    /// <summary>The city is on the island, where players can only attack during the battle.</summary>
    public const string NoIslandBattle = "Island_NotYet";

    /// <summary>Open ground can't be taken in the peaceful first era.</summary>
    public const string EraOfPeace = "UIEstate_Peace";
}
