namespace Ordovan.GameLogic.Service;

/// <summary>The special events that the main screen announces, with their phases.</summary>
public enum SpecialEvent
{
    None,

    /// <summary>The last day of peace, for players who see the countdown.</summary>
    EndOfPeace,

    RuinsOpenSoon,
    RuinsOpen,

    /// <summary>The ruins have closed for today.</summary>
    RuinsOver,

    // The days on which the player can send scouts for treasure.
    HuntInWest,
    HuntInSouth,

    // The phases of the island must come last: MainPanelService handles a click on this event or any later one in the
    // same way.

    /// <summary>The battle on the island is announced.</summary>
    IslandAnnounced,

    /// <summary>The player can move to the island.</summary>
    IslandOpen,

    /// <summary>The player has moved to the island, and the battle begins soon.</summary>
    IslandEntered,

    /// <summary>The battle on the island has begun, and the player takes part.</summary>
    IslandBattle,

    /// <summary>The battle on the island has begun without the player.</summary>
    IslandMissed,

    /// <summary>The player has left the battle on the island early, or was sent home after a defeat.</summary>
    IslandLeft,

    /// <summary>The battle on the island is over.</summary>
    IslandOver,
}

/// <summary>Decides which special event the main screen announces, because there is only room for one.</summary>
public static class SpecialEvents
{
    public static SpecialEvent Current => GetCurrent(out _);

    /// <param name="secondsLeft">Receives the seconds until the event enters its next phase. Without meaning during a
    /// treasure hunt.</param>
    public static SpecialEvent GetCurrent(out long secondsLeft)
    {
        secondsLeft = 0;
        if (API.DataService.Running<IslandService>()?.GetEvent(out secondsLeft) is { } island and not SpecialEvent.None)
            return island;
        var eraEvent = GetEraEvent(out secondsLeft);
        if (
            eraEvent is SpecialEvent.EndOfPeace or SpecialEvent.RuinsOpenSoon
            || eraEvent == SpecialEvent.RuinsOpen && (Ruins.IsInside || Ruins.CanJoin)
        )
            return eraEvent;
        // The player can't fight in the ruins now, so announce a treasure hunt if there is one.
        if (ScoutHunts.CanGoSouth)
            return SpecialEvent.HuntInSouth;
        return ScoutHunts.CanGoWest ? SpecialEvent.HuntInWest : eraEvent;
    }

    /// <summary>Returns the phase of the ruins or, long before the first ones open, the end of peace.</summary>
    internal static SpecialEvent GetEraEvent(out long secondsLeft)
    {
        secondsLeft = API.DataService.Running<WorldTrendDataService>()?.PeaceCountdown ?? 0;
        if (secondsLeft > 0)
            return SpecialEvent.EndOfPeace;
        return Ruins.GetPhase(out secondsLeft) switch
        {
            RuinsPhase.Soon => SpecialEvent.RuinsOpenSoon,
            RuinsPhase.Open => SpecialEvent.RuinsOpen,
            RuinsPhase.Over => SpecialEvent.RuinsOver,
            _ => SpecialEvent.None,
        };
    }
}
