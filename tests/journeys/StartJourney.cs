/*
 * Drives the game from launch to login and checks what a reset does there. One test resets the
 * shared player's game twice and compares object counts with the first start, another starts a
 * separate game for each edition, and the last resets after a change of language. All wait for the
 * login scene as their common goal.
 */
using Ordovan.GameLogic.Guide;
using Ordovan.Launch;

/// <summary>The start of the game up to the login, in all editions.</summary>
public sealed class StartJourney : Journey
{
    static bool IsAtLogin => In(SceneType.LoginScene);

    /// <summary>
    /// Returns one tuple, so a single equality check covers all six counts.
    /// </summary>
    static (int Handlers, int Timers, int EveryFrame, int LaterFrames, int Kept, int Objects) CountObjects() =>
        (
            API.Event.Count,
            Helper.Timer.Count,
            API.UpdateFrame.Count,
            API.NextFrame.Count,
            GameDontDestroys.Instance.Count,
            Scenes.ObjectCount
        );

    /// <summary>Waits until the launch screen has faded out.</summary>
    void Settle() => Player.Wait(1.5);

    [Fact]
    public void The_game_starts_and_a_restart_leaves_nothing_behind()
    {
        Player.Until(() => IsAtLogin, "The login scene did not open");
        Picture("start");
        // The launch screen may still be fading when the login scene opens, so each count waits
        // for it.
        Settle();
        var first = CountObjects();
        for (var i = 0; i < 2; i++)
        {
            // The old login scene can still be open just after the reset. Only a different event
            // bus proves that the login belongs to the new start.
            var bus = API.Event;
            App.Instance.ResetApp();
            Player.Until(() => !ReferenceEquals(bus, API.Event) && IsAtLogin, "The game did not start again");
            Settle();
            Assert.Equal(first, CountObjects());
        }
    }

    [Theory]
    [InlineData("Mian")]
    [InlineData("Steam")]
    [InlineData("UWP")]
    [InlineData("Android-home")]
    public void Each_edition_reaches_its_login(string edition)
    {
        using var game = new DrivenGame("--edition", edition);
        game.Player.Until(() => IsAtLogin, "The login scene did not open");
        // Most editions ask for an account. In the UWP edition, the store's program should name the player, but there
        // is none in this test.
        if (edition == "UWP")
            game.Player.Tap("LoginPanel/UI/ChildLoginPanel/Enter");
        game.Player.Until(
            edition == "UWP" ? "MessagePanel/hideNode/Bg/content" : "LoginPanel/UI/ChildAccountPanel/Account"
        );
        Picture("start-" + edition);
    }

    [Fact]
    public void In_Chinese_the_start_begins_with_advice()
    {
        Player.Until(() => IsAtLogin, "The login scene did not open");
        Language.SetLanguageType((int)Language.LanguageType.China);
        App.Instance.ResetApp();
        Player.Until("ExplainPanel/Title");
        Assert.All(["Title", "Text"], static part => Assert.NotEmpty(TextOf($"ExplainPanel/{part}")));
        Player.Until(() => IsAtLogin, "The game did not start again");
    }
}
