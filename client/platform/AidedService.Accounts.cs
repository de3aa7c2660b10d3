using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>The parsed answer of the platform's account services: "msgcode", 1 for success, and "message" for the player.</summary>
public delegate void OnAccountReply(JsonObject? reply);

/// <summary>Phone numbers and the end of accounts. Only the phone platforms offer these; elsewhere no answer comes, and the direct ones are -1.</summary>
public partial class AidedService
{
    const int NotOffered = -1;

    // Open for tests, which play the platform.

    /// <summary>An empty code asks for one to be sent.</summary>
    public virtual int RepeatPhoneNumberFbiSendAndValidateBindingMobileWith(string phone, string code) => NotOffered;
    public virtual int RepeatPhoneNumberBindingSendWith(string phone) => NotOffered;
    public virtual int RepeatPhoneNumberBindingValideWith(string phone, string code) => NotOffered;

    public virtual void BindMobileChangeSendOldWithCallBack(string oldNum, OnAccountReply handler) { }
    public virtual void BindMobileChangeCheckCodeWithCallBack(string oldNum, string code, OnAccountReply handler) { }
    public virtual void BindMobileChangeSendNewWithCallBack(string newNum, OnAccountReply handler) { }
    public virtual void BindMobileChangeWithCallBack(string aid, string newNum, string code, OnAccountReply handler) { }

    /// <summary>Answers with the number and the address that the account is bound to.</summary>
    public virtual void iOSGetBindMobileOrEmailStatus(OnAccountReply handler) { }

    public virtual void AuthEmailRole(string account, OnAccountReply handler) { }
    public virtual void MatchingRole(string identity, string realName, string account, OnAccountReply handler) { }
    public virtual void SignAppleLoginComplete(OnAccountReply handler) { }
    public virtual void DestructionRoleAccount(string account, string gameid, string serverid, string roletype, string role, string type, string authCode, OnAccountReply handler) { }
    public virtual void DestructionRole(string identity, string realName, string account, string gameid, string serverid, string roletype, string role, string type, OnAccountReply handler) { }
}
