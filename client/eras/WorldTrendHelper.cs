namespace Ordovan.GameLogic.Utils;

/// <summary>The eras of the game world, and the values in their messages and records.</summary>
public static class WorldTrendHelper
{
    public enum EraIndex
    {
        ERA_INDEX_NONE = -1,
        ERA_INDEX_PEACE = 0,
        ERA_INDEX_WAR = 1,
        ERA_INDEX_CASTLE = 2,
        ERA_INDEX_KINGDOM = 3,
        ERA_INDEX_EMPEROR = 4,
        ERA_INDEX_HEGEMONY = 5,
        ERA_INDEX_HEGEMONY2 = 6,
        ERA_INDEX_MAX = 7,
    }

    public enum GuildState
    {
        None = 0,
        ERA_GUILD_TYPE_ALLIANCE = 1,
        ERA_GUILD_TYPE_DUCHY = 2,
        ERA_GUILD_TYPE_KINDOM = 3,
        ERA_GUILD_TYPE_EMPIRE = 4,
    }

    public enum AgeState
    {
        None = -1,
        History = 0,
        Now = 1,
        Future = 2,
    }

    /// <summary>The number of alliances that have reached a rank.</summary>
    public sealed record GuildSumsInfo(GuildState mGuildState, int mNums);
}
