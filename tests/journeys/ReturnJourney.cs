using Drive;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Outside.Credentials;
using TestKit;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>A player who was here before starts the game again.</summary>
public sealed class ReturnJourney : ErrorWatch
{
    const string Enter = "LoginPanel/UI/ChildLoginPanel/Enter";

    readonly string folder = Directory.CreateTempSubdirectory("ordovan-return-").FullName;
    readonly MemoryStore keyring = new();

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    static bool In(SceneType scene) => API.Scene?.CurSceneType == scene;

    DrivenGame Start(ICredentialStore store) => new(store, "--user-folder", folder);

    static void Picture(string name) => Shot.Save(Path.Combine(GameData.Folder, "../journeys", name + ".png"));

    [Fact]
    public void One_tap_leads_back_into_the_world()
    {
        using (var first = Start(keyring))
        {
            Newcomer.Login(first.Player);
            Newcomer.Settle(first.Player);
        }
        using (var again = Start(keyring))
        {
            again.Player.Until(Enter);
            again.Player.Wait(2);
            Picture("return");
            again.Player.Tap(Enter);
            again.Player.Until(() => In(SceneType.MainScene), "The player did not come back");
        }
        // A system without a keyring: the password is all that has to be typed.
        using (var forgetful = Start(new MemoryStore()))
        {
            forgetful.Player.Until("LoginPanel/UI/ChildAccountPanel");
            forgetful.Player.Wait(2);
            Picture("return-forgetful");
            Assert.Equal("anna", SceneView.Find("ChildAccountPanel/Account")!.Get<CInputField>()!.Text);
            forgetful.Player.Type("secret");
            forgetful.Player.Do("key enter");
            forgetful.Player.Do("key enter");
            forgetful.Player.Until(() => In(SceneType.MainScene), "The password did not help");
        }
    }
}
