namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the player's friends, contacts and blocked players. With arguments, it opens the form for a new
/// friend.
/// </summary>
public sealed class FriendsPanelService : WindowService<FriendsPanel>
{
    /// <summary>The player whose name is filled in on the form for a new friend.</summary>
    public sealed record Arguments(string NewFriend);
}
