using System.Globalization;

namespace Ordovan.GameLogic.UI;

/// <summary>The request: the player signs in once more, the game server agrees, and the platform deletes the account.</summary>
[Layout("DeactivateAccountPanel", "Window/Step5")]
public sealed class StepUI5(SceneObject go, DeactivateAccountPanel panel) : StepUI(go)
{
    const int Accepted = 1;
    const int SubCommandAt = 2, ResultAt = 7;
    const string RoleType = "1", Kind = "1";

    [Child("Scroll/Content/Text")] ImageText mContent = null!;
    [Child("Next")] CButton mNext = null!;
    [Child("Cancel")] CButton mCancel = null!;

    public override void OnStart()
    {
        base.OnStart();
        mNext.Clicked.Add(Ask);
        mCancel.Clicked.Add(() => DispatchEvent(new BubbleEvent(Cancel)));
        mContent.onHrefClick.Add(static (address, _) => Host.OpenLink(address));
        Subscriptions.Receive(ServerMsgDefine.SERVER_CUSTOMMSG_PAY, OnAnswer);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        mContent.text = API.Text.GetUIString("DeactivateAccountPanel010");
    }

    void Ask()
    {
        if (!Config.bAppleID) return;
        Helper.Sdk.Aided.SignAppleLoginComplete(reply =>
        {
            if (Status == StatusEnum.Destroied) return;
            if (reply?["appleToken"] is null)
            {
                Tip("DeactivateAccountPanel030");
                return;
            }
            var request = VarStore.CreateVarStore();
            request.AddInt((int)ChargeNetStateType.CS_DELETE_ACCOUNT);
            request.AddInt(API.Role.AccountID);
            request.AddString(API.Role.Account);
            request.AddWideStr(API.Role.Name);
            request.AddString(Text(reply, "loginStr"));
            request.AddString(Text(reply, "appleToken"));
            request.AddInt(1);
            Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_PAY, request);
        });
    }

    void OnAnswer(VarStore args)
    {
        if (args.GetInt(SubCommandAt) != (int)PayShopCallBack.SC_DELETE_ACCOUNT) return;
        if (args.GetInt(ResultAt) != Accepted)
        {
            Tip("DeactivateAccountPanel031");
            return;
        }
        if (!panel.IsShow()) return;
        var (sdk, role) = (Helper.Sdk.Aided, API.Role);
        if (LaunchInfo.bInternet)
            sdk.DestructionRoleAccount(role.AccountID.ToString(CultureInfo.InvariantCulture), Config.gameId, Config.serverId, RoleType,
                role.Name, Kind, panel.name, OnDeleted);
        else sdk.DestructionRole(panel.num, panel.name, role.Account, Config.gameId, Config.serverId, RoleType, role.Name, Kind, OnDeleted);
    }

    void OnDeleted(System.Text.Json.Nodes.JsonObject? reply)
    {
        if (Status != StatusEnum.Destroied && Worked(reply)) GoOn();
    }
}
