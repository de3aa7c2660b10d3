namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the player's friends, contacts and blocked players. If its argument is a player's name, the form for
/// a new friend opens with that name.
/// </summary>
public sealed class FriendsPanelService : WindowService<FriendsPanel>;
