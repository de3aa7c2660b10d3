using Drive;
using Ordovan.Core;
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

    protected static void Picture(string name) => Shot.Save(Path.Combine(GameData.Folder, "../journeys", name + ".png"));

    public override void Dispose()
    {
        game.Dispose();
        base.Dispose();
    }
}
