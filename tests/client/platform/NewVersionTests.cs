/*
 * Plays the page that announces a newer program, and checks what the client makes of its answer. A
 * broken answer and an older version must leave the offer hidden, while a higher version opens a
 * panel whose button leads to the announced address.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic.UI;
using Xunit;

namespace ClientTests.Platform;

public sealed class NewVersionTests : UiTest
{
    readonly WebService page = new();

    public override void Dispose()
    {
        page.Dispose();
        base.Dispose();
    }

    static bool IsOfferShown => Helper.GUI.GetPanel<MessagePanel>()?.IsShow() == true;

    /// <summary>
    /// The check has to start first, because Answer waits for its request while stepping the game.
    /// The callback may come some frames later.
    /// </summary>
    string CheckForNewVersion(string offer)
    {
        string? heard = null;
        Helper.Sdk.Aided.CheckNewVersionUpdate(page.Address, answer => heard = answer);
        page.Answer(status: 200, System.Text.Encoding.UTF8.GetBytes(offer));
        WebService.Until(() => heard is not null);
        return heard!;
    }

    [Fact]
    public void A_newer_program_is_offered_and_its_page_opens()
    {
        Assert.Equal("Remote Version.json parse error .", CheckForNewVersion("<html>"));
        Assert.Equal(
            "nothing newer",
            CheckForNewVersion("""{"isforce":false,"apppath":"https://example.org/game","appversion":"0.9"}""")
        );
        Assert.False(IsOfferShown);
        Assert.Equal(
            "offered",
            CheckForNewVersion("""{"isforce":false,"apppath":"https://example.org/game","appversion":"99.1"}""")
        );
        Assert.True(StepsUntil(() => IsOfferShown));
        Steps(30);

        var opened = "";
        void Listen(LogLevel level, string text) => opened += text;
        // The test looks for the opened address in the log.
        Log.Written += Listen;
        Hand.Tap(SceneView.Find("MessagePanel/hideNode/Bg/Yes")!);
        Steps(60);
        Log.Written -= Listen;
        Assert.Contains("https://example.org/game", opened);
        Assert.False(IsOfferShown);
    }
}
