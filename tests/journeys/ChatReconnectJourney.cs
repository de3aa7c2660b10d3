using Ordovan.GameLogic.Chat;

/// <summary>The chat loses its connection, or the player changes the alliance, while somebody writes.</summary>
public sealed class ChatReconnectJourney : ChatWindowJourney
{
    [Fact]
    public void No_chat_line_is_lost_in_a_reconnect()
    {
        Open();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var atBert = new TestChat(Server, bert);
        atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "First");
        Assert.True(
            StaysTrue(
                "ChatPanel",
                static () => API.UIService.Open<ChatPanelService>(),
                () => atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "Second")
            )
        );
        // Lines that others wrote while the connection was broken stay marked as new until the player reads them.
        Assert.Empty(ChatHistoryDataManager.UnreadChannels);
        Player.Cut(() => atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "Third"));
        Player.Cut();
        Assert.Equal([ChatTypeData.CHATROOMTYPE_WORLD], ChatHistoryDataManager.UnreadChannels);

        KeepAllianceLinesPrivate();
        MoveATextToAnotherChannel();
        SendATextAfterTheChatReconnects();

        // The chat logs in again while a line is being sent.
        API.Chat.Connect();
        Assert.True(API.Chat.SendToChannel(ChatTypeData.CHATROOMTYPE_WORLD, "Bread for sale"));
        Player.Until(
            () => ChatHistoryDataManager.GetLastChat()?.Written == "Bread for sale",
            "The line was lost with the old login"
        );
    }

    /// <summary>Lines to an alliance must reach nobody else, even after a reconnect or a change of alliance.</summary>
    void KeepAllianceLinesPrivate()
    {
        Server.Loop.Ask(() => Server.FoundAlliance("Owls", "Anna"));
        API.UIService.Open<ChatPanelService>();
        Player.Until(() => Shows("ChatPanel", Word("UIChatGuild")), "The alliance's channel does not show");
        TapText("ChatPanel", Word("UIChatGuild"));
        Player.Wait(0.5);
        Player.Cut();
        Player.Wait(1);
        Assert.Equal(ChatTypeData.CHATROOMTYPE_GUILD, API.UIService.Running<ChatPanelService>()!.mCurChatChannel);
        Assert.Null(SceneView.Find("MainPanel/LeftBottomPart"));
        API.Chat.SendToChannel(ChatTypeData.CHATROOMTYPE_GUILD, "Owls only");
        Player.Until(() => Shows("ChatPanel", "Owls only"), "The line to the alliance does not show");
        Server.Loop.Ask(() =>
        {
            Alliances.Leave(Alliances.Of(Anna)!, Anna, Server.Clock.Now);
            return Server.FoundAlliance("Foxes", "Anna");
        });
        Player.Until(() => !Shows("ChatPanel", "Owls only"), "The new alliance's channel shows the former one's lines");
        Player.Until(
            () => API.Chat.getRoomId(ChatTypeData.CHATROOMTYPE_GUILD) > 0,
            "The new alliance has no chat room"
        );
        API.Chat.SendToChannel(ChatTypeData.CHATROOMTYPE_GUILD, "Foxes only");
        Player.Until(
            () => ChatHistoryDataManager.GetLastChat()?.Written == "Foxes only",
            "The line to the new alliance does not show"
        );
        Server.Loop.Ask(() =>
        {
            Alliances.Leave(Alliances.Of(Anna)!, Anna, Server.Clock.Now);
        });
        Player.Until(
            () => ChatHistoryDataManager.GetLastChat()?.Written != "Foxes only",
            "The main screen still shows a line of the alliance that the player left"
        );
    }

    void MoveATextToAnotherChannel()
    {
        // A text that was written for the alliance must not go to the realm until the player sends it there.
        Player.Tap(Line);
        Player.Type("They march tonight");
        Player.Do("key enter");
        Player.Wait(1);
        Assert.Equal("They march tonight", Field);
        TapText("ChatPanel", Word("UIChatWorld"));
        Player.Do("key enter");
        Player.Until(() => Field == "", "The line to the realm was not sent");
        // Wait until the player may write in the realm's channel again.
        Player.Do("later 60");
        API.UIService.Close<ChatPanelService>();
        Player.Wait(0.5);
    }

    void SendATextAfterTheChatReconnects()
    {
        // Only the chat's connection is lost: the text stays in its field, and can be sent after the reconnect.
        API.UIService.Open<ChatPanelService>();
        Player.Until(Line);
        Server.Chat.Faults.Refuse = true;
        Server.Chat.ConnectionFrom(API.Chat.Traffic!.Value.Port)!.Close();
        Player.Tap(Line);
        Player.Type("Can you hear me?");
        Player.Do("key enter");
        Player.Wait(1);
        Assert.Equal("Can you hear me?", Field);
        API.UIService.Close<ChatPanelService>();
        Player.Wait(0.5);
        API.UIService.Open<ChatPanelService>();
        Player.Until(Line);
        Assert.Equal("Can you hear me?", Field);
        Server.Chat.Faults.Refuse = false;
        Player.Until(() => API.Chat.getRoomId(ChatTypeData.CHATROOMTYPE_WORLD) > 0, "The chat did not reconnect");
        Player.Tap("ChatPanel/Right/Input/SendBtn");
        Player.Until(() => Field == "", "The line was not sent");
    }
}
