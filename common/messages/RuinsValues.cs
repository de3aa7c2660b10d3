using static Common.ServerMsgDefine.ISLAND_MSG;

namespace Common;

/// <summary>The state of the battle on the island.</summary>
public sealed record IslandStatus : IMessageValues
{
    public required IsLandSurviveState Phase { get; init; }

    /// <summary>Whether the player takes part in the battle.</summary>
    public required IsLandSurvivePlayerState Player { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    /// <summary>When the phase ends, in seconds since 1970.</summary>
    public required long PhaseEnd { get; init; }

    /// <summary>
    /// The latest end of the battle that the player has left or lost, in seconds since 1970. 0 if they never have.
    /// </summary>
    public required long BattleEnd { get; init; }
}
