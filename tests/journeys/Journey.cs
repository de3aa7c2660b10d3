using Drive;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Outside.Credentials;
using Server;
using TestKit;

/// <summary>Plays the real game off screen, against a new server. Each journey leaves pictures in artifacts/journeys.</summary>
public abstract class Journey : ErrorWatch
{
    readonly DrivenGame game;

    /// <param name="options">As for ./drive.</param>
    protected Journey(params string[] options) : this(null, options) { }

    private protected Journey(LocalServer? server, params string[] options) => game = new(new MemoryStore(), server, options);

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

/// <summary>A journey that looks into its server, or changes what happens there.</summary>
public abstract class ServerJourney : Journey
{
    protected LocalServer Server { get; }

    /// <summary>The whole world, in memory.</summary>
    protected ServerJourney(params string[] options) : this(new(new() { Places = Game.RunningGame.Places(), StandingTime = Driver.Clock }), options) { }

    protected ServerJourney(LocalServer server, params string[] options) : base(server, options) => Server = server;

    public override void Dispose()
    {
        base.Dispose();
        Server.DisposeAsync().AsTask().Wait();
    }
}
