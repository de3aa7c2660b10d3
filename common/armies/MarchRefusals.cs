namespace Common;

/// <summary>
/// Reasons against a march that client and server both check, that several rules share, or on which further rules
/// depend. Like all other reasons, they are text keys. The client gets their texts with <c>GetStringPlus</c>, because
/// they are in different tables.
/// </summary>
public static class MarchRefusals
{
    // ---------- the army

    /// <summary>The player's main city has no place on the map.</summary>
    public const string NoHome = "March_NoHome";

    /// <summary>None of the army's heroes has any soldiers.</summary>
    public const string NoSoldiers = "March_NoSoldiers";

    /// <summary>A hero of the army is wounded.</summary>
    public const string Wounded = "March_Wounded";

    /// <summary>A hero of the army has too little stamina for the march.</summary>
    public const string Tired = "March_Tired";

    /// <summary>A hero of the army has too little stamina for the training.</summary>
    public const string TooTiredToTrain = "culti_msg_info_33"; // "This army is too tired. Let its heroes rest."

    /// <summary>The army has too few heroes for the work at the place.</summary>
    public const string TooFewHeroes = "map_msg_error_68"; // "You need an idle army with five heroes."

    /// <summary>The army has too few soldiers to help with a building of the alliance.</summary>
    public const string TooFewBuilders = "March_FewBuilders";

    /// <summary>The army lives in a fort, so it can't bring goods to a player's city.</summary>
    public const string LivesInFort = "March_FromFort";

    /// <summary>The army already lives at the place.</summary>
    public const string AtHome = "March_AtHome";

    /// <summary>The player has too few alliance orders for a watch at sea.</summary>
    public const string NoOrders = "UIAlliance_NoOrders";

    // ---------- the place

    /// <summary>The army can't get to the place, usually because no route leads there.</summary>
    public const string NoRoute = "ChooseArmyPanel_PathBlock";

    /// <summary>The target of the march isn't there any more.</summary>
    public const string Gone = "March_Gone";

    /// <summary>The city or fort has no room for another army.</summary>
    public const string NoFreeSlot = "UIChooseArmy24"; // "This building has no room for another army."

    /// <summary>Armies can't gather or train on the field, for example because its level is too low.</summary>
    public const string PoorField = "March_PoorField";

    /// <summary>The place belongs to the player, an ally or the alliance, so it can't be attacked.</summary>
    public const string AlreadyOurs = "March_OwnField";

    /// <summary>
    /// The place belongs to somebody for whom the army can't do what the player wants, such as guard it.
    /// </summary>
    public const string Foreign = "March_Foreign";

    /// <summary>The city has a truce, during which it can't be attacked.</summary>
    public const string HasTruce = "UIRedeploy47"; // "This city has a truce."

    /// <summary>Armies can't march to the place for this purpose, such as a fight where nobody is on guard.</summary>
    public const string WrongPurpose = "March_NoField"; // "Armies can only fight for land that can be farmed or mined."

    /// <summary>Nothing is being built at the place, so armies can't help there.</summary>
    public const string NothingToBuild = "Fort_NoWork";

    /// <summary>The field was only just taken from another player, so no army can set out for it yet.</summary>
    public const string JustWon = "March_JustWon";

    /// <summary>The player attacked these robbers a short time ago, and can't do so again yet.</summary>
    public const string OnGuard = "March_WildRest";

    /// <summary>The army can't reach the land. It may reach it from a fort.</summary>
    public const string TooFar = "March_TooFar";

    /// <summary>The army can't reach the city or fort. It may reach it from another fort.</summary>
    public const string NeedsFort = "March_NeedsFort";

    /// <summary>
    /// For now, only players of the city's country can attack this famous city, and the player isn't one.
    /// </summary>
    public const string ForNewcomers = "March_ForNewcomers";

    /// <summary>The player has no alliance, and needs one to take the place or to guard the sea there.</summary>
    public const string ForAlliances = "March_ForAlliances";

    /// <summary>The alliance can't hold any more gold mines.</summary>
    public const string AllianceFull = "March_AllianceFull";

    /// <summary>The alliance already holds a yard of this kind.</summary>
    public const string AllianceHasYard = "March_AllianceHasYard";

    /// <summary>The place belongs to an alliance that isn't an enemy.</summary>
    public const string NoEnemy = "March_NoEnemy";

    /// <summary>The player can't hold any more cities of this kind.</summary>
    public const string NoRoomForCity = "March_NoRoomForCity";

    /// <summary>The target is land that no player can hold, such as water or rock.</summary>
    public const string NoLand = "March_NoLand";

    /// <summary>A building or a great treasure covers the land.</summary>
    public const string BuiltOver = "March_BuiltOver";

    /// <summary>The place belongs to others, and the player can't take it or settle there.</summary>
    public const string Held = "March_Held";

    /// <summary>The player can't hold any more land.</summary>
    public const string HasEnoughLand = "map_occupy_msg_1";

    /// <summary>The player's city is away for a battle, so they can't take land or towns.</summary>
    public const string AwayForBattle = "Ruins_NoLand";

    /// <summary>The target is a city that is away for a battle, and the player isn't in the same battle.</summary>
    public const string OnlyInSameBattle = "Ruins_ForGuests";

    /// <summary>The city is on the island, where players can only attack during the battle.</summary>
    public const string NoIslandBattle = "Island_NotYet";

    /// <summary>The player can't take open ground or build estates yet, because the first era is peaceful.</summary>
    public const string EraOfPeace = "UIEstate_Peace";
}
