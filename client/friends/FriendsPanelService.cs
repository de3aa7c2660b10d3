namespace Ordovan.GameLogic.Service;

/// <summary>The window of friends, contacts and those whom the player does not want to hear.</summary>
public sealed class FriendsPanelService : WindowService<FriendsPanel>
{
    /// <summary>First of the arguments: the form for a new friend is open, with the name that follows.</summary>
    public const int WithName = 1;
}
