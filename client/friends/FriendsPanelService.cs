namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the player's friends, contacts and blocked players. With arguments, it opens the form for a new
/// friend.
/// </summary>
public sealed class FriendsPanelService : WindowService<FriendsPanel>
{
    /// <summary>The player whose name is filled in on the form for a new friend.</summary>
    public sealed record Arguments(string NewFriend);

    static FriendsDataService? People => API.DataService.Running<FriendsDataService>();

    protected override void OnStart(VarStore? varStore) => Listen(People?.Changed, () => Shown?.Refresh());

    protected override void OnPanel(FriendsPanel panel)
    {
        panel.On<string, string>(FriendsPanel.AddFriend, static (name, greeting) => People?.AddFriend(name, greeting));
        panel.On<string>(FriendApplyCell.Confirm, static name => People?.AcceptRequest(name));
        panel.On<string>(FriendApplyCell.Refuse, static name => People?.DeclineRequest(name));
        panel.On<string>(FriendsItemCell.EndFriendship, static name => People?.EndFriendship(name));
        panel.On<string>(ContactItemCell.RemoveContact, static name => People?.DelContact(name));
        panel.On<string>(BlackListItemCell.Unblock, static name => People?.DelBlackList(name));
    }
}
