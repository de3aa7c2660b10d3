namespace Ordovan.GameLogic.Service;

/// <summary>The relation between the player and the holder of a place.</summary>
public enum RegionRelationLogic
{
    GUILD_RELATION_SELF = -1,
    GUILD_RELATION_NULL = 0,
    GUILD_RELATION_SAME = 1,
    GUILD_RELATION_FRIEND = 2,
    GUILD_RELATION_ENEMY = 3,

    /// <summary>The place belongs to another player or to an alliance, while the player is in no alliance.</summary>
    GUILD_RELATION_ENEMY_GROUP_NOGUILD = 4,
    GUILD_RELATION_NEUTRALITY = 5,

    /// <summary>The place has no holder.</summary>
    GUILD_RELATION_NPC = 6,
    GUILD_RELATION_MAX = 7,
}
