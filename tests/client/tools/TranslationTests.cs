/*
 * Follows the translation of a chat text from the player's press to the answer, an error or
 * silence. Press reports a tap on a text, events stand for the replies of the chat service, and
 * the state and content are then read back by key. Time is under the test's control through
 * GameTime.WallClock.
 */
using ClientTests.Data;
using Common;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Tools;
using Xunit;
using static Ordovan.GameLogic.Manager.TranslationDataManager;

namespace ClientTests.Tools;

/// <summary>Tests of translations of what other players have written.</summary>
public sealed class TranslationTests : OnlineTest
{
    [Fact]
    public void A_text_is_translated_once_and_failures_are_shown()
    {
        var clock = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        GameTime.WallClock = () => clock;
        API.Role.Init();
        Init();
        const int serviceIsDown = 401;
        var changes = 0;
        API.Event.Add(EventDefine.Translation_Change, _ => changes++);

        Press("a");
        API.Event.Send(
            EventDefine.Translation_Received,
            VarStores.Of(new TranslatedText { Key = "a", Text = "Hallo" })
        );
        // With the translation there, a press only switches between it and the original. The text
        // "Hallo" is kept, so the next press shows it without a new answer. Three presses and one
        // answer make the four changes.
        Press("a");
        Assert.Equal((TranslationState.NotTranslated, "Hallo"), (GetTranslateState("a"), GetTranslateContent("a")));
        Press("a");
        Assert.Equal((TranslationState.TranslatedSuccess, 4), (GetTranslateState("a"), changes));

        Press("b");
        API.Event.Send(
            EventDefine.Chat_Error,
            VarStores.Of(
                new ChatError
                {
                    Reason = ChatRefusal.NotTranslated,
                    Key = "b",
                    ServiceError = serviceIsDown,
                }
            )
        );
        Press("c");
        Steps(60);
        Assert.Equal(
            (TranslationState.TranslationMaintenance, TranslationState.IsTranslating),
            (GetTranslateState("b"), GetTranslateState("c"))
        );
        // Frames alone don't end the wait for "c". It fails only once the clock has moved on
        // without an answer.
        clock = clock.AddSeconds(15);
        Steps(60);
        Assert.Equal(TranslationState.TranslatedFailure, GetTranslateState("c"));
        TranslationDataManager.Clear();
    }

    static void Press(string key) => OnTranslationStateChange(key, "text of " + key, roomID: 0);
}
