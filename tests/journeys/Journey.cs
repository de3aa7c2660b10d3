using Drive;
using Ordovan.Core;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using TestKit;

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

    /// <summary>Logs in for the first time, and founds a city in the middle of the map.</summary>
    protected void BeginNewRole()
    {
        Newcomer.Login(Player);
        Newcomer.Settle(Player);
    }

    protected static void Picture(string name) => Shot.Save(Path.Combine(GameData.Folder, "../journeys", name + ".png"));

    public override void Dispose()
    {
        game.Dispose();
        base.Dispose();
    }
}
