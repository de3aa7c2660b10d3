namespace Common;

/// <summary>The rights of an alliance's members, as positions of bits.</summary>
public enum EAllianceRight
{
    /// <summary>
    /// The right to manage the offices and their rights, to set the level that players need to join, and to refuse all
    /// offers of relations.
    /// </summary>
    GUILD_AUZ_TABLE_MODIFY = 0,

    /// <summary>The right to accept and decline requests to join.</summary>
    GUILD_AUZ_ADD_MEMBER = 1,

    /// <summary>The right to expel members.</summary>
    GUILD_AUZ_EXPEL_MEMBER = 2,

    /// <summary>The right to begin buildings of the alliance.</summary>
    GUILD_AUZ_BUILD_GUILD_BUILD = 3,

    /// <summary>
    /// The right to upgrade buildings, famous cities and wonders, call rallies, start truces for members' cities, and
    /// spend alliance orders on group marches, catapults, treasure hunts and the like.
    /// </summary>
    GUILD_AUZ_MANAGE_GUILD_BUILD = 4,

    /// <summary>The right to pull the alliance's buildings down.</summary>
    GUILD_AUZ_DESTORY_GUILD_BUILD = 5,

    /// <summary>The right to lead a group of members.</summary>
    GUILD_AUZ_GROUP_MANAGER = 6,

    /// <summary>The right to change the ranks of members. The server doesn't use it yet.</summary>
    GUILD_AUZ_CHANGE_IDENTITY = 7,

    /// <summary>The right to write to all members.</summary>
    GUILD_AUZ_CHANGE_SEND_MAIL = 8,

    /// <summary>The right to change the alliance's notice.</summary>
    GUILD_AUZ_CHANGE_MODIFY_NOTICE = 9,

    /// <summary>
    /// The right to change the relations to other alliances, buy passage, declare war, use stratagems, and release
    /// members' cities.
    /// </summary>
    GUILD_AUZ_HANDLE_RELATIONSHIP = 10,

    /// <summary>The right to write to the members of a group.</summary>
    GUILD_AUZ_CHANGE_SEND_GROUP_MAIL = 11,

    /// <summary>The right to give up land of the alliance.</summary>
    GUILD_AUZ_DROP_GUILD_GRID = 12,
    GUILD_AUZ_MAX = 13,
}
