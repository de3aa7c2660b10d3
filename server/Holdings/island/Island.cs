using Common;
using Server.World;
using Part = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;
using Phase = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurviveState;

namespace Server.Holdings;

/// <summary>The battle on the island: which players take part, and when it takes place.</summary>
public static class Island
{
    public static bool IsInside(Player player) => player.Role.IslandSurviveState == Part.ISP_ENTER;

    /// <summary>
    /// Returns whether the map shows a province to the player without marking land of allies. This is so for the island
    /// from the announcement of a battle until its end.
    /// </summary>
    public static bool HidesAllies(Player player, int province) =>
        province == IslandHours.Province && player.Role.IslandSurviveState != Part.ISP_CLOSED;

    static string? Hours => GameTables.Get<GameConfig>().Find(IslandHours.Setting)?.Value;

    /// <summary>Returns when the battle will be over at the latest.</summary>
    public static long LatestEnd(LocalServer server)
    {
        var phase = IslandHours.At(Hours, server.Clock.LocalTime, out var secondsLeft);
        var secondsOfBattle = 0L;
        if (phase == Phase.IS_ENTER)
            IslandHours.At(Hours, server.Clock.LocalTime.AddSeconds(secondsLeft), out secondsOfBattle);
        return server.Clock.Now + secondsLeft + secondsOfBattle;
    }

    /// <param name="secondsLeft">Receives the seconds until the next phase.</param>
    public static Phase PhaseOf(LocalServer server, out long secondsLeft)
    {
        var phase = IslandHours.At(Hours, server.Clock.LocalTime, out secondsLeft);
        if (Eras.Now(server.World) < IslandHours.FirstEra)
            return Phase.IS_NONE;
        // The battle ends early as soon as no player is on the island any more.
        var hasEndedEarly = phase == Phase.IS_BEGIN && !server.World.Players.Any(IsInside);
        return hasEndedEarly ? Phase.IS_NONE : phase;
    }

    /// <summary>Returns whether a place is on the island while it is open.</summary>
    public static bool IsBattlefield(LocalServer server, int x, int y) =>
        PhaseOf(server, out _) is Phase.IS_ENTER or Phase.IS_BEGIN
        && server.Places.AreaAt(x, y).Province == IslandHours.Province;
}
