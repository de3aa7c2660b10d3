using static Ordovan.GameLogic.Service.HeroBondDataService;

namespace Ordovan.GameLogic.Service;

/// <summary>A bond of a hero with others.</summary>
/// <param name="Level">The bond's level, or 0 before the player has activated it.</param>
/// <param name="NextLevel">The level that the bond gets next, which can be several levels higher. At the highest level,
/// this is a level that doesn't exist.</param>
/// <param name="State">What the player can do about the bond now.</param>
public sealed record HeroBond(int Level, int NextLevel, BondActiveState State)
{
    public bool IsActive => Level > 0;

    /// <summary>Whether the player can activate the bond, or raise it to the next level.</summary>
    public bool CanImprove => State is BondActiveState.CanActive or BondActiveState.CanUpgrade;
}
