/*
 * Walks through the windows for binding a phone and for deleting an account, with Platform
 * answering in place of the real platform services. The constructor installs it before a test
 * opens a window, and its answers arrive while the call is still running. At finds a control by
 * its path and Press submits a button and lets two frames pass. Deleting also needs the game
 * server's consent, so that test opens a local socket and sends the acceptance itself.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using ClientTests.Net;
using Common;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Service;
using Ordovan.Launch.Utils;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of phone numbers and of deleting an account, on a platform that offers both.</summary>
public sealed class AccountServicesTests : UiTest
{
    /// <summary>
    /// Accepts or refuses by fixed rules and records the deletion, so a test can see whether and
    /// with which values it was asked for.
    /// </summary>
    sealed class Platform : AidedService
    {
        /// <summary>
        /// Stays empty until a deletion is requested, which the test uses both to prove that none
        /// came too early and to wait for it.
        /// </summary>
        public string Deleted = "";

        /// <summary>
        /// The codes "" and "123" give 1, and others give 7. In the test, 7 leaves the window open
        /// and 1 closes it.
        /// </summary>
        public override int RepeatPhoneNumberFbiSendAndValidateBindingMobileWith(string phone, string code) =>
            code is "" or "123" ? 1 : 7;

        /// <summary>Answers immediately, and once more when the next step is already open.</summary>
        public override void AuthEmailRole(string account, OnAccountReply handler)
        {
            handler(Reply("13125"));
            handler(Reply("13125"));
        }

        public override void SignAppleLoginComplete(OnAccountReply handler) =>
            handler(new() { ["appleToken"] = "token", ["loginStr"] = "string" });

        public override void DestructionRoleAccount(
            string account,
            string gameid,
            string serverid,
            string roletype,
            string role,
            string type,
            string authCode,
            OnAccountReply handler
        )
        {
            // The quotes make an empty code visible: the test expects "12 1 1 ''". The values are
            // recorded before the handler is called, as the handler moves the window on.
            Deleted = $"{serverid} {roletype} {type} '{authCode}'";
            handler(Reply("1"));
        }

        static JsonObject Reply(string code) => new() { ["msgcode"] = code, ["message"] = "" };
    }

    readonly Platform platform = new();

    /// <summary>
    /// Windows reach the platform through Helper.Sdk, so it is set before any test body runs.
    /// </summary>
    public AccountServicesTests() => Helper.Sdk.Aided = platform;

    /// <summary>
    /// Looks the control up at once and doesn't wait for it. The caller must first make sure that
    /// the window is there.
    /// </summary>
    static T At<T>(string path)
        where T : Component => SceneView.Find(path)!.Get<T>()!;

    static void Press(string path)
    {
        At<CButton>(path).OnSubmit();
        Steps(2);
    }

    [Fact]
    public void A_code_can_be_asked_for_once_a_minute_also_in_a_new_window()
    {
        const string get = "FirstBind/CGetValidateNumButton";
        API.UIService.Open<BindPhonePanelService>();
        Assert.True(StepsUntil(() => SceneView.Find(get) is not null));
        At<CInputField>("FirstBind/CInputPhoneNumField").Text = "0170";
        Press(get);
        Assert.False(At<CButton>(get).Interactable);

        // The window is closed and opened again to show that the waiting time and the phone number
        // outlast it.
        API.UIService.Close<BindPhonePanelService>();
        Steps(2);
        API.UIService.Open<BindPhonePanelService>();
        Assert.True(StepsUntil(() => SceneView.Find(get) is not null));
        Assert.False(At<CButton>(get).Interactable);
        Assert.Equal("0170", At<CInputField>("FirstBind/CInputPhoneNumField").Text);

        // A wrong code must leave the window open for another try, and the right one closes it.
        At<CInputField>("FirstBind/CInputValidateNumField").Text = "999";
        Press("FirstBind/CValidateButton");
        Assert.True(API.UIService.StateRunning<BindPhonePanelService>());
        At<CInputField>("FirstBind/CInputValidateNumField").Text = "123";
        Press("FirstBind/CValidateButton");
        Assert.False(API.UIService.StateRunning<BindPhonePanelService>());
    }

    [Fact]
    public void An_account_is_deleted_step_by_step()
    {
        Config.bAppleID = true;
        API.UIService.Open<DeactivateAccountPanelService>();
        Assert.True(StepsUntil(() => SceneView.Find("DeactivateAccountPanel/Window/Step1/Next") is not null));
        // Pressed before the box is ticked, so the first step must still be there afterwards.
        Press("Step1/Next");
        Assert.NotNull(SceneView.Find("DeactivateAccountPanel/Window/Step1"));
        At<CToggle>("Step1/Agree").isOn = true;
        Press("Step1/Next");
        At<CToggle>("Step2/Agree").isOn = true;
        Press("Step2/Next");
        Press("Step3/Next");
        Press("Email/Get");
        Press("Step5/Next");

        // All steps for the player are done, but the platform must not delete anything until the
        // server has accepted.
        Assert.Equal("", platform.Deleted);
        using (var server = new TcpListener(IPAddress.Loopback, 0))
        {
            server.Start();
            Config.serverId = "12";
            // Port 0 lets the system choose a free port, which is read back here. The server id is
            // set beforehand because it comes first in the recorded deletion.
            Helper.Net.Connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
            using var connection = server.AcceptSocket();
            var answer = new AccountDeletionAnswer
            {
                Number = 0,
                Account = "",
                IsAccepted = true,
            };
            connection.Send(
                MessageFrames.Pack(
                    Messages.Custom(
                        ServerMsgDefine.SERVER_CUSTOMMSG_PAY,
                        [(int)PayShopCallBack.SC_DELETE_ACCOUNT, .. MessageFormat.ToValues(answer)]
                    )
                )
            );
            // The answer travels over a real socket, so the time it takes isn't known in frames.
            // The condition itself runs a frame each time, because waiting alone would not let the
            // client handle the message.
            Assert.True(
                SpinWait.SpinUntil(
                    () =>
                    {
                        Steps(1);
                        return platform.Deleted != "";
                    },
                    TimeSpan.FromSeconds(60)
                )
            );
            Helper.Net.Disconnect();
        }
        Assert.Equal("12 1 1 ''", platform.Deleted);
        Assert.NotNull(SceneView.Find("DeactivateAccountPanel/Window/Step6"));
        Press("Step6/Next");
        Assert.False(API.UIService.StateRunning<DeactivateAccountPanelService>());
    }
}
