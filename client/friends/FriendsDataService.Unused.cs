namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class FriendsDataService
{
    /// <summary>The reason for asking the server whether somebody has blocked the player.</summary>
    public enum AskInBlackListType
    {
        /// <summary>The player wants to send a friend request.</summary>
        AddFriend = 0,

        /// <summary>The player wants to send a mail.</summary>
        SendMail = 1,
    }

    /// <summary>Asks the server whether somebody has blocked the player.</summary>
    public void AskInBlackList(string name, string uid, AskInBlackListType reason)
    {
        if (reason == AskInBlackListType.AddFriend)
            mAddFriendAdditional[TypedText.Fold(name)] = "";
        Helper.Net.Send(FriendOrders.CS_FRIEND_REQUEST_IS_IN_BLACK, new AskIfBlocked { Player = name, PlayerId = uid });
    }

    public void ConfirmAddPlayer(string name) => AcceptRequest(name);

    public void RefuseAddPlayer(string name) => DeclineRequest(name);

    public void DelPlayer(string name) => EndFriendship(name);

    public bool ContainsBlack(string name) => IsBlack(name);

    public void RegisterFriendsHandler(DelegateFunction<Record<FriendsData>, FriendsData> handler) =>
        mFriendsRecord.RegistCallback(handler);

    public void UnregisterFriendsHandler(DelegateFunction<Record<FriendsData>, FriendsData> handler) =>
        mFriendsRecord.UnRegistCallback(handler);

    public void RegisterContactsHandler(DelegateFunction<Record<ContactsData>, ContactsData> handler) =>
        mContactsRecord.RegistCallback(handler);

    public void UnregisterContactsHandler(DelegateFunction<Record<ContactsData>, ContactsData> handler) =>
        mContactsRecord.UnRegistCallback(handler);

    public void RegisterBlackHandler(DelegateFunction<Record<BlackListData>, BlackListData> handler) =>
        mBlackListRecord.RegistCallback(handler);

    public void UnregisterBlackHandler(DelegateFunction<Record<BlackListData>, BlackListData> handler) =>
        mBlackListRecord.UnRegistCallback(handler);
}
