/// <summary>Tests that a player can go on writing and reading, no matter what happens in between.</summary>
public sealed class WritingJourney : ServerJourney
{
    const string Field = "ChatPanel/Right/Input/CInputField";
    const string Lines = "MailPanel/chat";

    [Fact]
    public void A_half_typed_line_survives_a_reconnect_and_old_lines_stay_in_view()
    {
        BeginNewRole();
        Player.Tap("MainPanel/LeftBottomPart/TalkButton");
        Player.Until("ChatPanel");
        Player.Tap(Field);
        Player.Type("Hold the ford");
        // The field isn't tapped again after the cut, so the rest of the line lands there only if
        // both text and focus survive.
        Player.Cut();
        Player.Type(" until dawn");
        Assert.Equal("Hold the ford until dawn", InputOf(Field));
        Player.CloseAllWindows();

        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        // The chat login uses Bert's game connection to get its ticket and rooms, so he must be
        // settled first.
        using var friend = new TestChat(Server, bert);
        // Level 6 is below the limit of 10 set further down, so only the earlier whispers keep
        // Bert from being hidden.
        Server.Loop.Ask(() => Server.Player("Bert").Role.Level = 6);
        for (var line = 1; line <= 12; line++)
        {
            // Two digits keep "Verse 01" from also matching verses 10 to 12.
            Whisper($"Verse {line:00} of the long song of the ford");
            Server.Clock.Advance(5);
            Player.Wait(0.3);
        }
        API.UIService.Open<MailPanelService>();
        Player.Until(Lines);
        // The first verse must start out of view, or finding it after the drags would prove
        // nothing.
        Assert.DoesNotContain("Verse 01", ContentOf(Lines));
        const string linesTop = "700,250";
        const string linesBottom = "700,600";
        for (var times = 0; times < 4; times++)
        {
            // Dragging downwards, from y 250 to 600, pulls older lines into view.
            Player.Do($"drag {linesTop} {linesBottom}");
            Player.Wait(0.5);
        }
        // A new line arriving now must not make the list jump back to its end.
        Whisper("And one more");
        Player.Wait(1.5);
        Assert.Contains("Verse 01", ContentOf(Lines));
        // The player hides strangers of low levels in the chat. Somebody the player talks with is no stranger.
        API.Setting.ChatLevelLimit = 10;
        Whisper("Do you still hear me?");
        Player.Until(
            () =>
                API.DataService.Running<ChatDataService>()!.GetAllSecretList()[0].mChatRecordList[^1].Written
                == "Do you still hear me?",
            "The private message did not arrive"
        );

        void Whisper(string text)
        {
            friend.WritePrivately(API.Role.UniqueId, text);
            // Blocks until the chat server sends Bert a message or an error, so whispers don't
            // pile up.
            friend.NextMessage();
        }
    }
}
