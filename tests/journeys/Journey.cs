using Drive;
using Ordovan.Core;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using TestKit;
using Xunit;

/// <summary>Plays the real game against its own new server, off screen. Each journey leaves pictures in artifacts/journeys.</summary>
public abstract class Journey : ErrorWatch
{
    readonly DrivenGame game;

    /// <param name="options">As for ./drive.</param>
    protected Journey(params string[] options)
    {
        Ordovan.Core.StaticState.Reset();                       // what a game before this one left in the process
        game = new(options);
    }

    protected Driver Player => game.Player;

    protected const string Form = "LoginPanel/UI/ChildAccountPanel";
    protected const int Province = 6001;
    const int Hero = 1001;

    protected static bool In(SceneType scene) => API.Scene?.CurSceneType == scene;

    protected void TypeAccount(string account, string password)
    {
        Player.Until(Form);
        Player.Wait(0.5);
        Player.Do("key ctrl+a");
        Player.Type(account);
        Player.Do("key tab");
        Player.Type(password);
    }

    /// <summary>Logs in for the first time and founds a city, without the screens that ask for both.</summary>
    protected void BeginNewRole()
    {
        TypeAccount("anna", "secret");
        Player.Do("key enter");
        Player.Wait(0.7);
        Player.Do("key enter");
        Player.Until(() => In(SceneType.CreatScene), "Nobody asked for a role");
        var role = VarStore.CreateVarStore();
        role.AddInt(0);
        role.AddWideStr("Anna");
        role.AddInt(Hero);
        Assert.True(Helper.Net.CreateRole(role));
        Player.Until(() => Helper.Net.GetCurrentPlayer() != null, "The role did not enter");
        var home = VarStore.CreateVarStore();
        home.AddInt(1);
        home.AddInt(Province);
        Assert.True(Helper.Net.SendCustom(Common.ClientMsgDefine.CLIENT_CUSTOMMSG_CREATE_ROLE, home));
        Player.Until(() => API.Role.IsMainCityExist, "No city was founded");
    }

    protected static void Picture(string name) => Shot.Save(Path.Combine(GameData.Folder, "../journeys", name + ".png"));

    public override void Dispose()
    {
        game.Dispose();
        base.Dispose();
    }
}
