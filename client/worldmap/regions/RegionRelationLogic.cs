namespace Ordovan.GameLogic.Service;

/// <summary>
/// The relation between the player and the holder of a place. Some names are the same as in <see
/// cref="eGuideRelation"/>, but not all of them have the same number, so don't cast one to the other.
/// </summary>
public enum RegionRelationLogic
{
    /// <summary>The place belongs to the player.</summary>
    GUILD_RELATION_SELF = -1,

    /// <summary>The holder of the place has no relation to the player's alliance.</summary>
    GUILD_RELATION_NULL = 0,

    /// <summary>The place belongs to the player's alliance or one of its members.</summary>
    GUILD_RELATION_SAME = 1,

    /// <summary>The place belongs to a friend, a vassal or the liege of the player's alliance.</summary>
    GUILD_RELATION_FRIEND = 2,

    /// <summary>
    /// The place belongs to an enemy of the player's alliance. On the island, this also stands for all other
    /// players.
    /// </summary>
    GUILD_RELATION_ENEMY = 3,

    /// <summary>The place belongs to another player or to an alliance, while the player is in no alliance.</summary>
    GUILD_RELATION_ENEMY_GROUP_NOGUILD = 4,

    /// <summary>
    /// The place belongs to somebody who is neither friend nor enemy, for example to a player without an alliance.
    /// </summary>
    GUILD_RELATION_NEUTRALITY = 5,

    /// <summary>The place has no holder.</summary>
    GUILD_RELATION_NPC = 6,
    GUILD_RELATION_MAX = 7,
}
