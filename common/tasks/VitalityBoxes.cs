namespace Common;

/// <summary>The boxes that players open with the vitality that they gain each day.</summary>
public static class VitalityBoxes
{
    /// <summary>Returns whether a box was opened, can be opened, or needs more vitality.</summary>
    /// <param name="index">The number of the box, from 0.</param>
    /// <param name="openedBoxes">The boxes that the player has opened today, one bit for each.</param>
    public static GetAwardState StateOf(int index, int openedBoxes, int vitality, int neededVitality) =>
        RewardStates.Of(isCollected: (openedBoxes & 1 << index) != 0, isEarned: vitality >= neededVitality);
}
