namespace Ordovan.GameLogic.Service;

/// <summary>
/// Friends, those who want to be, contacts, and whom the player does not want to hear. The lists are the records' own: they
/// change only when the server says so.
/// </summary>
public sealed class FriendsDataService : BaseService
{
    /// <summary>Why the player asks whether somebody has shut him out.</summary>
    public enum AskInBlackListType { AddFriend = 0, SendMail = 1 }

    readonly FriendsRecord mFriendsRecord = new();
    readonly FriendsApplyRecord mFriendsApplyRecord = new();
    readonly ContactsRecord mContactsRecord = new();
    readonly BlackListRecord mBlackListRecord = new();

    AskInBlackListType mAskInBlackListType;
    string mAddFriendAdditional = "";

    /// <summary>One of the lists is another one.</summary>
    public Signal Changed { get; } = new();

    public List<FriendsData> FriendsData => mFriendsRecord.Data;
    public List<FriendsApplyData> ApplyFriendsData => mFriendsApplyRecord.Data;
    public List<ContactsData> ContactsData => mContactsRecord.Data;
    public List<BlackListData> BlackListData => mBlackListRecord.Data;

    // ---------- who is who

    public bool ContainsFriend(string name) => GetFriendByName(name) is not null;
    public bool ContainsFriendByUID(string uid) => FriendsData.Exists(friend => friend.uID == uid);
    /// <summary>What a friend or a contact is called now; null for others.</summary>
    public string? NameOf(string uid) =>
        FriendsData.Find(friend => friend.uID == uid)?.playerName ?? ContactsData.Find(contact => contact.uID == uid)?.playerName;
    /// <summary>As players type it.</summary>
    public FriendsData? GetFriendByName(string name) => FriendsData.Find(friend => Typed.Same(friend.playerName, name));
    public bool IsBlack(string name) => BlackListData.Exists(black => black.playerName == name);
    public bool ContainsBlack(string name) => IsBlack(name);
    public bool ContainsBlackByUID(string uid) => BlackListData.Exists(black => black.uID == uid);

    public void RegisterFriendsHandler(DelegateFunction<Record<FriendsData>, FriendsData> handler) => mFriendsRecord.RegistCallback(handler);
    public void UnregisterFriendsHandler(DelegateFunction<Record<FriendsData>, FriendsData> handler) => mFriendsRecord.UnRegistCallback(handler);
    public void RegisterContactsHandler(DelegateFunction<Record<ContactsData>, ContactsData> handler) => mContactsRecord.RegistCallback(handler);
    public void UnregisterContactsHandler(DelegateFunction<Record<ContactsData>, ContactsData> handler) => mContactsRecord.UnRegistCallback(handler);
    public void RegisterBlackHandler(DelegateFunction<Record<BlackListData>, BlackListData> handler) => mBlackListRecord.RegistCallback(handler);
    public void UnregisterBlackHandler(DelegateFunction<Record<BlackListData>, BlackListData> handler) => mBlackListRecord.UnRegistCallback(handler);

    // ---------- requests

    /// <summary>First asks whether that player has shut this one out.</summary>
    public void AddFriend(string name, string additional)
    {
        mAddFriendAdditional = additional;
        AskInBlackList(name, "", AskInBlackListType.AddFriend);
    }

    public void AskInBlackList(string name, string uid, AskInBlackListType why)
    {
        mAskInBlackListType = why;
        Helper.Net.Send(FriendOrders.CS_FRIEND_REQUEST_IS_IN_BLACK, new Wide(name), uid);
    }

    public void ConfirmAddPlayer(string name) => Helper.Net.Send(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, new Wide(name));
    public void RefuseAddPlayer(string name) => Helper.Net.Send(FriendOrders.CS_FRIEND_DELETE_APPLY, new Wide(name));
    public void DelPlayer(string name) => Helper.Net.Send(FriendOrders.CS_FRIEND_REQUEST_DELETE_FRIEND, new Wide(name));
    public void AddBlackList(string name) => Helper.Net.Send(FriendOrders.CS_FRIEND_ADD_BLACKLIST, new Wide(name));
    public void DelBlackList(string name) => Helper.Net.Send(FriendOrders.CS_FRIEND_DELETE_BLACKLIST, new Wide(name));
    public void AddContact(string name) => Helper.Net.Send(FriendOrders.CS_FRIEND_REQUEST_ADD_CNNTACT, new Wide(name));
    public void DelContact(string name) => Helper.Net.Send(FriendOrders.CS_FRIEND_REQUEST_DELETE_CNNTACT, new Wide(name));

    void OnServerHandler(VarStore args)
    {
        switch ((S2CFrienMsg)args.GetInt(2))
        {
            case S2CFrienMsg.S2C_MSG_IN_BLACK: API.CommonUI.ShowSystemText(API.Text.GetUIString("UIFunc1008")); break;
            case S2CFrienMsg.S2C_MSG_NOT_IN_BLACK when mAskInBlackListType == AskInBlackListType.AddFriend:
                Helper.Net.Send(FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND, new Wide(args.GetWideStr(3)), new Wide(mAddFriendAdditional));
                break;
            case S2CFrienMsg.Asked: API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_Friends_Sent", args.GetWideStr(3))); break;
        }
    }

    // ---------- life

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Keep(mFriendsRecord, Changed.Raise);
        Keep(mFriendsApplyRecord, OnApplyChange);
        Keep(mContactsRecord, Changed.Raise);
        Keep(mBlackListRecord, Changed.Raise);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_FRIEND, OnServerHandler);
        return true;
    }

    /// <summary>Drives the red mark.</summary>
    void OnApplyChange()
    {
        API.Event.Send(EventDefine.FriendApplyRecord_Change, VarStores.Of(ApplyFriendsData.Count > 0));
        Changed.Raise();
    }
}
