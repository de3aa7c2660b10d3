namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's friends, friend requests, contacts, and the players that they have blocked. The lists belong to the
/// records, so they change only when the server says so.
/// </summary>
public sealed partial class FriendsDataService : BaseService
{
    readonly FriendsRecord mFriendsRecord = new();
    readonly FriendsApplyRecord mFriendsApplyRecord = new();
    readonly ContactsRecord mContactsRecord = new();
    readonly BlackListRecord mBlackListRecord = new();

    /// <summary>
    /// The greetings of friend requests, by the folded names of the other players. The client sends a request only
    /// after the server has said that the other player hasn't blocked this one.
    /// </summary>
    readonly Dictionary<string, string> mAddFriendAdditional = [];

    /// <summary>Raised when one of the lists has changed.</summary>
    public Signal Changed { get; } = new();

    public List<FriendsData> FriendsData => mFriendsRecord.Data;
    public List<FriendsApplyData> ApplyFriendsData => mFriendsApplyRecord.Data;
    public List<ContactsData> ContactsData => mContactsRecord.Data;
    public List<BlackListData> BlackListData => mBlackListRecord.Data;

    // ---------- lookups

    public bool ContainsFriend(string name) => GetFriendByName(name) is not null;

    public bool ContainsFriendByUID(string uid) => FriendsData.Exists(friend => friend.uID == uid);

    /// <summary>Returns the current name of a friend or a contact, or null for other players.</summary>
    public string? NameOf(string uid) =>
        FriendsData.Find(friend => friend.uID == uid)?.playerName
        ?? ContactsData.Find(contact => contact.uID == uid)?.playerName;

    /// <summary>Finds a friend by the name that the player has typed.</summary>
    public FriendsData? GetFriendByName(string name) =>
        FriendsData.Find(friend => TypedText.AreEqual(friend.playerName, name));

    public bool IsContact(string name) => ContactsData.Exists(contact => contact.playerName == name);

    /// <summary>Returns whether the player has blocked the player with this name.</summary>
    public bool IsBlack(string name) => BlackListData.Exists(black => black.playerName == name);

    /// <summary>Returns whether the player has blocked the player with this UID.</summary>
    public bool ContainsBlackByUID(string uid) => BlackListData.Exists(black => black.uID == uid);

    // ---------- requests

    /// <summary>
    /// Sends a friend request, unless the other player has blocked this one. The server is asked that first.
    /// </summary>
    public void AddFriend(string name, string additional)
    {
        mAddFriendAdditional[TypedText.Fold(name)] = additional;
        Helper.Net.Send(FriendOrders.CS_FRIEND_REQUEST_IS_IN_BLACK, new AskIfBlocked { Player = name, PlayerId = "" });
    }

    /// <summary>Accepts the friend request of this player.</summary>
    public void AcceptRequest(string name) =>
        Helper.Net.Send(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, new WideText(name));

    public void DeclineRequest(string name) => Helper.Net.Send(FriendOrders.CS_FRIEND_DELETE_APPLY, new WideText(name));

    public void EndFriendship(string name) =>
        Helper.Net.Send(FriendOrders.CS_FRIEND_REQUEST_DELETE_FRIEND, new WideText(name));

    public void AddBlackList(string name) => Helper.Net.Send(FriendOrders.CS_FRIEND_ADD_BLACKLIST, new WideText(name));

    /// <summary>Asks the server to unblock this player.</summary>
    public void DelBlackList(string name) =>
        Helper.Net.Send(FriendOrders.CS_FRIEND_DELETE_BLACKLIST, new WideText(name));

    public void AddContact(string name) =>
        Helper.Net.Send(FriendOrders.CS_FRIEND_REQUEST_ADD_CNNTACT, new WideText(name));

    public void DelContact(string name) =>
        Helper.Net.Send(FriendOrders.CS_FRIEND_REQUEST_DELETE_CNNTACT, new WideText(name));

    void OnNotBlocked(AskedPlayer player)
    {
        if (mAddFriendAdditional.Remove(TypedText.Fold(player.Name), out var greeting))
            Helper.Net.Send(
                FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
                new FriendRequest { Player = player.Name, Greeting = greeting }
            );
    }

    // ---------- lifecycle

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mFriendsRecord, Changed.Raise);
        Keep(mFriendsApplyRecord, OnApplyChange);
        Keep(mContactsRecord, Changed.Raise);
        Keep(mBlackListRecord, Changed.Raise);
        Receive(S2CFrienMsg.S2C_MSG_IN_BLACK, static () =>
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIFunc1008")) // "This player has blocked you."
        );
        Receive<AskedPlayer>(S2CFrienMsg.S2C_MSG_NOT_IN_BLACK, OnNotBlocked);
        Receive<string>(S2CFrienMsg.Asked, static name =>
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_Friends_Sent", name))
        );
    }

    /// <summary>Updates the red point for friend requests, and the lists on the screen.</summary>
    void OnApplyChange()
    {
        API.Event.Send(EventDefine.FriendApplyRecord_Change, VarStores.Of(ApplyFriendsData.Count > 0));
        Changed.Raise();
    }
}
