using static Common.ServerMsgDefine.ISLAND_MSG;

namespace Common;

/// <summary>The state of the battle on the island.</summary>
public sealed record IslandStatus : IMessageValues
{
    public required IsLandSurviveState Phase { get; init; }

    /// <summary>The player's part in the battle. Clients follow the property IslandSurviveState instead.</summary>
    public required IsLandSurvivePlayerState Player { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    /// <summary>
    /// The time at which the phase of the battle ends, in seconds since 1970. Meaningless while no battle is announced.
    /// </summary>
    public required long PhaseEnd { get; init; }

    /// <summary>
    /// The latest end of the last battle on the island that the player left early or lost, in seconds since 1970. 0 if
    /// there was none.
    /// </summary>
    public required long BattleEnd { get; init; }
}
