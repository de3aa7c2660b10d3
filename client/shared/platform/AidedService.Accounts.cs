using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>
/// The parsed answer of the platform's account services: "msgcode", 1 for success, and "message" for the player.
/// </summary>
public delegate void OnAccountReply(JsonObject? reply);

// The part of the service for phone numbers and for deleting accounts. Only iOS offers these functions. Elsewhere
// requests get no answer, and methods with a result return -1.
public partial class AidedService
{
    OnAccountReply? mOnGetOldMobileVerifyCodeResultHandler;
    OnAccountReply? mOnCheckOldMobileNumberResultHandler;
    OnAccountReply? mOnGetNewMobileVerifyCodeResultHandler;
    OnAccountReply? mOnBindNewMobileChangeResultHandler;
    OnAccountReply? bindStatusHandler;
    OnAccountReply? mOnMatchingRoleResultHandler;
    OnAccountReply? mOnDestructionRoleResultHandler;
    OnAccountReply? mOnQueryRoleResultHandler;
    OnAccountReply? mOnSignAppleLoginHandler;
    OnAccountReply? mOnAuthemailRoleHandler;
    OnAccountReply? mOnDestructionRoleAccount;

    void RegisterAccounts()
    {
        Reply(AidedCallbackDefine.ONGETOLDMOBILEVERIFYCODERESULT, () => mOnGetOldMobileVerifyCodeResultHandler);
        Reply(AidedCallbackDefine.ONCHECKOLDMOBILENUMBERRESULT, () => mOnCheckOldMobileNumberResultHandler);
        Reply(AidedCallbackDefine.ONGETNEWMOBILEVERIFYCODERESULT, () => mOnGetNewMobileVerifyCodeResultHandler);
        Reply(AidedCallbackDefine.ONBINDNEWMOBILECHANGERESULT, () => mOnBindNewMobileChangeResultHandler);
        Reply(AidedCallbackDefine.ONGETBINDMOBILEOREMAIL, () => bindStatusHandler);
        Reply(AidedCallbackDefine.ONMATCHINGROLERESULT, () => mOnMatchingRoleResultHandler);
        Reply(AidedCallbackDefine.ONDESTRUCTIONROLERESULT, () => mOnDestructionRoleResultHandler);
        Reply(AidedCallbackDefine.ONQUERYROLERESULT, () => mOnQueryRoleResultHandler);
        Reply(AidedCallbackDefine.ONSIGNAPPLELOGINCOMPLETE, () => mOnSignAppleLoginHandler);
        Reply(AidedCallbackDefine.ONAUTHEMAILROLE, () => mOnAuthemailRoleHandler);
        Reply(AidedCallbackDefine.ONDESTRUCTIONROLEACCOUNT, () => mOnDestructionRoleAccount);
    }

    void Reply(string name, Func<OnAccountReply?> handler) =>
        RegisterHandler(name, data => handler()?.Invoke(JsonNode.Parse(data)?.AsObject()));

    // These methods are virtual, so that tests can simulate the platform.

    /// <summary>
    /// Links the account to its first phone number, if this code was sent to it. If the code is empty, sends a new one.
    /// </summary>
    public virtual int RepeatPhoneNumberFbiSendAndValidateBindingMobileWith(string phone, string code) =>
        LaunchInfo.bIPhone
            ? MobileSDKDllImport.RepeatPhoneNumberFbiSendAndValidateBindingMobileWith(phone, code)
            : PlatformReply.NotOffered;

    /// <summary>Sends a code to the phone number that is linked to the account.</summary>
    public virtual int RepeatPhoneNumberBindingSendWith(string phone) =>
        LaunchInfo.bIPhone ? MobileSDKDllImport.RepeatPhoneNumberBindingSendWith(phone) : PlatformReply.NotOffered;

    /// <summary>Checks the code that was sent to the linked phone number.</summary>
    public virtual int RepeatPhoneNumberBindingValideWith(string phone, string code) =>
        LaunchInfo.bIPhone
            ? MobileSDKDllImport.RepeatPhoneNumberBindingValideWith(phone, code)
            : PlatformReply.NotOffered;

    /// <summary>Sends a code to the linked phone number, which the player wants to replace.</summary>
    public virtual void BindMobileChangeSendOldWithCallBack(string oldNum, OnAccountReply handler) =>
        Request(ref mOnGetOldMobileVerifyCodeResultHandler, handler, () =>
            MobileSDKDllImport.BindMobileChangeSendOldWithCallBack(oldNum)
        );

    /// <summary>Checks the code that was sent to the phone number that the player wants to replace.</summary>
    public virtual void BindMobileChangeCheckCodeWithCallBack(string oldNum, string code, OnAccountReply handler) =>
        Request(ref mOnCheckOldMobileNumberResultHandler, handler, () =>
            MobileSDKDllImport.BindMobileChangeCheckCodeWithCallBack(oldNum, code)
        );

    /// <summary>Sends a code to the player's new phone number.</summary>
    public virtual void BindMobileChangeSendNewWithCallBack(string newNum, OnAccountReply handler) =>
        Request(ref mOnGetNewMobileVerifyCodeResultHandler, handler, () =>
            MobileSDKDllImport.BindMobileChangeSendNewWithCallBack(newNum)
        );

    /// <summary>Replaces the linked phone number, if the code that was sent to the new one is right.</summary>
    /// <param name="aid">The id of the account.</param>
    public virtual void BindMobileChangeWithCallBack(string aid, string newNum, string code, OnAccountReply handler) =>
        Request(ref mOnBindNewMobileChangeResultHandler, handler, () =>
            MobileSDKDllImport.BindMobileChangeWithCallBack(aid, newNum, code)
        );

    /// <summary>
    /// Requests the phone number and email address of the account. The answer contains "mobile" and "email".
    /// </summary>
    public void iOSGetBindMobileOrEmailStatus(OnAccountReply handler) =>
        Request(ref bindStatusHandler, handler, QuorlUnikitDllImport.UnikitGetBindMobileOrEmailStatus);

    /// <summary>Requests the number of roles that are being deleted. The answer contains it as "count".</summary>
    public void QueryRole(string gameid, string account, string serverId, OnAccountReply handler) =>
        Request(ref mOnQueryRoleResultHandler, handler, () => MobileSDKDllImport.QueryRole(gameid, account, serverId));

    /// <summary>Sends the player a code by email, with which they can confirm the deletion of the account.</summary>
    public virtual void AuthEmailRole(string account, OnAccountReply handler) =>
        Request(ref mOnAuthemailRoleHandler, handler, () => MobileSDKDllImport.AuthEmailRole(account));

    /// <summary>Checks the player's full name and ID number before the account is deleted.</summary>
    /// <param name="identity">The ID number.</param>
    public virtual void MatchingRole(string identity, string realName, string account, OnAccountReply handler) =>
        Request(ref mOnMatchingRoleResultHandler, handler, () =>
            MobileSDKDllImport.MatchingRole(identity, realName, account)
        );

    /// <summary>Lets the player sign in with Apple again. The answer contains the result as "appleToken".</summary>
    public virtual void SignAppleLoginComplete(OnAccountReply handler) =>
        Request(ref mOnSignAppleLoginHandler, handler, MobileSDKDllImport.SignAppleLoginComplete);

    /// <summary>Deletes the account. The player confirms this with a code, if the account needs one.</summary>
    public virtual void DestructionRoleAccount(
        string account,
        string gameid,
        string serverid,
        string roletype,
        string role,
        string type,
        string authCode,
        OnAccountReply handler
    ) =>
        Request(ref mOnDestructionRoleAccount, handler, () =>
            MobileSDKDllImport.DestructionRoleAccount(account, gameid, serverid, roletype, role, type, authCode)
        );

    /// <summary>Deletes the account. The player confirms this with their full name and ID number.</summary>
    /// <param name="identity">The ID number.</param>
    public virtual void DestructionRole(
        string identity,
        string realName,
        string account,
        string gameid,
        string serverid,
        string roletype,
        string role,
        string type,
        OnAccountReply handler
    ) =>
        Request(ref mOnDestructionRoleResultHandler, handler, () =>
            MobileSDKDllImport.DestructionRole(identity, realName, account, gameid, serverid, roletype, role, type)
        );

    static void Request(ref OnAccountReply? slot, OnAccountReply handler, Action ask)
    {
        slot = handler;
        if (LaunchInfo.bIPhone)
            ask();
    }
}
