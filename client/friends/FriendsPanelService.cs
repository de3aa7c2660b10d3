namespace Ordovan.GameLogic.Service;

/// <summary>The window with the player's friends, contacts and blocked players.</summary>
public sealed class FriendsPanelService : WindowService<FriendsPanel>
{
    /// <summary>If this is the first argument, the form for a new friend opens with the name that follows.</summary>
    public const int WithName = 1;
}
