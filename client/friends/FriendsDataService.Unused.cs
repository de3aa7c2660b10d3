namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class FriendsDataService
{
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
