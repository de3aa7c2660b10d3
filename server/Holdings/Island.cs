using Common;
using Server.World;
using Part = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;
using Phase = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurviveState;

namespace Server.Holdings;

/// <summary>The battle on the island: who takes part, and when it is.</summary>
public static class Island
{
    const string State = "IslandSurviveState";

    public static Part PartOf(Player player) => (Part)player.Thing.Int(State);

    public static void SetPart(Player player, Part part) => player.Thing[State] = (int)part;

    public static bool IsInside(Player player) => PartOf(player) == Part.ISP_ENTER;

    /// <summary>Returns whether two players can fight each other there. Allies can, too.</summary>
    public static bool CanFight(Player player, Player other) => other != player && IsInside(player) && IsInside(other);

    /// <summary>
    /// Returns whether the player can't see which land in a province belongs to allies. This is so on the island while
    /// it is open.
    /// </summary>
    public static bool HidesAllies(Player player, int province) =>
        province == IslandHours.Province && PartOf(player) != Part.ISP_CLOSED;

    static string? Hours => GameTables.Get("GameConfig").Find("ID", IslandHours.Setting)?["Value"];

    /// <summary>Returns when the battle will be over at the latest.</summary>
    public static long LatestEnd(LocalServer server)
    {
        var phase = IslandHours.At(Hours, server.Clock.LocalTime, out var left);
        var battle = 0L;
        if (phase == Phase.IS_ENTER)
            IslandHours.At(Hours, server.Clock.LocalTime.AddSeconds(left), out battle);
        return server.Clock.Now + left + battle;
    }

    public static Phase PhaseOf(LocalServer server, out long left)
    {
        var phase = IslandHours.At(Hours, server.Clock.LocalTime, out left);
        if (Eras.Now(server.World) < IslandHours.FirstEra)
            return Phase.IS_NONE;
        // The battle ends early as soon as nobody is there any more.
        var hasEndedEarly = phase == Phase.IS_BEGIN && !server.World.Players.Any(IsInside);
        return hasEndedEarly ? Phase.IS_NONE : phase;
    }

    /// <summary>Returns whether a place is on the island while it is open.</summary>
    public static bool IsBattlefield(LocalServer server, int x, int y) =>
        PhaseOf(server, out _) is Phase.IS_ENTER or Phase.IS_BEGIN
        && server.Places.AreaAt(x, y).Province == IslandHours.Province;
}
