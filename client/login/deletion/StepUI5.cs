/*
 * Carries out the deletion as a chain in which each reply starts the next call. A click on mNext
 * starts another Apple sign-in, its token goes to the game server with CS_DELETE_ACCOUNT, and the
 * server's answer reaches OnAnswer through the subscription. If the server accepts, the platform
 * is asked to delete the role, and OnDeleted moves on to the next step. The platform calls read
 * panel.name and panel.num, so these must be filled before this step.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// Step 5: the request. The player signs in once more, the game server agrees, and the platform deletes the account.
/// </summary>
[Layout("DeactivateAccountPanel", "Window/Step5")]
public sealed class StepUI5(SceneObject go, DeactivateAccountPanel panel) : StepUI(go)
{
    const string RoleType = "1";
    const string DeletionKind = "1";

    [Child("Scroll/Content/Text")]
    ImageText mContent = null!;

    [Child("Next")]
    CButton mNext = null!;

    [Child("Cancel")]
    CButton mCancel = null!;

    public override void OnStart()
    {
        base.OnStart();
        mNext.Clicked.Add(SignInAgain);
        mCancel.Clicked.Add(() => Raise(Cancel));
        mContent.onHrefClick.Add(static (address, _) => Host.OpenLink(address));
        Subscriptions.Receive<AccountDeletionAnswer>(PayShopCallBack.SC_DELETE_ACCOUNT, OnAnswer);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        mContent.text = API.Text.GetUIString("DeactivateAccountPanel010"); // "Once your account is deleted, nobody…"
    }

    void SignInAgain()
    {
        // Without bAppleID, the chain ends here and nothing is sent to the server.
        if (!Config.bAppleID)
        {
            ShowTip("DeactivateAccountPanel030"); // "Your sign-in could not be confirmed."
            return;
        }
        Helper.Sdk.Aided.SignAppleLoginComplete(reply =>
        {
            // The reply can arrive after this step was destroyed, and then nothing may be shown or
            // sent.
            if (Status == StatusEnum.Destroied)
                return;
            // A null reply and one without appleToken both count as a failed sign-in.
            if (reply?["appleToken"] is null)
            {
                ShowTip("DeactivateAccountPanel030"); // "Your sign-in could not be confirmed."
                return;
            }
            Helper.Net.Send(
                ChargeNetStateType.CS_DELETE_ACCOUNT,
                new AccountDeletion
                {
                    Number = API.Role.AccountID,
                    Account = API.Role.Account,
                    Player = API.Role.Name,
                    Login = Json.Text(reply, "loginStr"),
                    Token = Json.Text(reply, "appleToken"),
                }
            );
        });
    }

    void OnAnswer(AccountDeletionAnswer answer)
    {
        if (!answer.IsAccepted)
        {
            ShowTip("DeactivateAccountPanel031"); // "The server refused to delete this account."
            return;
        }
        if (!panel.IsShow())
            return;
        var sdk = Helper.Sdk.Aided;
        var role = API.Role;
        // panel.name has two roles: with bInternet it is passed as authCode, otherwise as realName
        // beside panel.num. The account differs too: AccountID as culture-independent text in the
        // first call, role.Account in the second.
        if (LaunchInfo.bInternet)
            sdk.DestructionRoleAccount(
                account: role.AccountID.ToString(CultureInfo.InvariantCulture),
                gameid: Config.gameId,
                serverid: Config.serverId,
                roletype: RoleType,
                role: role.Name,
                type: DeletionKind,
                authCode: panel.name,
                OnDeleted
            );
        else
            sdk.DestructionRole(
                identity: panel.num,
                realName: panel.name,
                account: role.Account,
                gameid: Config.gameId,
                serverid: Config.serverId,
                roletype: RoleType,
                role: role.Name,
                type: DeletionKind,
                OnDeleted
            );
    }

    void OnDeleted(JsonObject? reply)
    {
        // A reply that fails CheckReply leaves the player on this step.
        if (Status != StatusEnum.Destroied && CheckReply(reply))
            GoToNextStep();
    }
}
