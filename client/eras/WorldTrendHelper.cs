namespace Ordovan.GameLogic.Utils;

/// <summary>The eras of the game world, and the values in their messages and records.</summary>
public static class WorldTrendHelper
{
    /// <summary>The eras of the game world, in the order in which they follow each other.</summary>
    public enum EraIndex
    {
        /// <summary>The era isn't known.</summary>
        ERA_INDEX_NONE = -1,

        /// <summary>The first era, in which there is peace: alliances can't declare war yet.</summary>
        ERA_INDEX_PEACE = 0,
        ERA_INDEX_WAR = 1,

        /// <summary>The era of castles.</summary>
        ERA_INDEX_CASTLE = 2,

        /// <summary>The era of kingdoms.</summary>
        ERA_INDEX_KINGDOM = 3,

        /// <summary>The era of emperors.</summary>
        ERA_INDEX_EMPEROR = 4,

        /// <summary>The era of hegemony.</summary>
        ERA_INDEX_HEGEMONY = 5,

        /// <summary>The last era.</summary>
        ERA_INDEX_HEGEMONY2 = 6,

        /// <summary>The number of eras.</summary>
        ERA_INDEX_MAX = 7,
    }

    /// <summary>The ranks of <see cref="GuildLevel"/> up to empire, in the list of alliances by rank.</summary>
    public enum GuildState
    {
        None = 0,
        ERA_GUILD_TYPE_ALLIANCE = 1,
        ERA_GUILD_TYPE_DUCHY = 2,

        /// <summary>A kingdom.</summary>
        ERA_GUILD_TYPE_KINDOM = 3,
        ERA_GUILD_TYPE_EMPIRE = 4,
    }

    /// <summary>Whether an era is over, running or still to come.</summary>
    public enum AgeState
    {
        None = -1,

        /// <summary>The era is over.</summary>
        History = 0,

        /// <summary>The era is the present one.</summary>
        Now = 1,

        /// <summary>The era hasn't begun yet.</summary>
        Future = 2,
    }

    /// <summary>The number of alliances that have a certain rank now.</summary>
    public sealed record GuildSumsInfo(GuildState mGuildState, int mNums);
}
