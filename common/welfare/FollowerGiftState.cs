namespace Common;

/// <summary>The state of the gift for players who follow the game's community.</summary>
public enum FollowerGiftState
{
    NotFollowing = 0,
    CanCollect = 1,
    Collected = 2,
}
