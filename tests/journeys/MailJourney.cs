using Ordovan.GameLogic.Net;

/// <summary>A player reads mails, and writes private messages with a neighbour.</summary>
public sealed class MailJourney : ServerJourney
{
    static MailDataService Mails => API.DataService.Running<MailDataService>()!;
    static FriendsDataService Friends => API.DataService.Running<FriendsDataService>()!;

    [Fact]
    public void The_first_letter_is_read_its_gift_taken_and_the_letter_deleted()
    {
        // BeginNewRole would only return when the notice about the mail is gone.
        Server.Accounts.Check("anna", "secret").Wait();
        Server.Loop.Ask(() => Newcomer.EnsurePlayer(Server, "anna", "Anna"));
        Newcomer.Enter(Player);
        Player.Until(() => Mails.MailData.Count == 1, "The first letter did not arrive");
        Player.Until("GotMailPanel");
        Picture("mail-notice");
        Player.UntilGone("GotMailPanel");
        Assert.True(API.RedPoint.GetRedResult(Ordovan.GameLogic.RedPoint.RedPointType.RED_TYPE_MAIL));
        TakeGiftAndDeleteLetter();
        ReadLongLetters();
        ReconnectWhileReading();
        DeleteOneByDoubleClick();
        DeleteAllAfterQuestion();
        TakeManyGifts();
    }

    void SendLetter(SYETEM_MAIL_TYPE type, string text) =>
        Server.Loop.Ask(() =>
            global::Server.Holdings.Mails.Send(Anna, type, "Letter_Realm", "Letter_News", text, Server.Clock.Now)
        );

    void TakeGiftAndDeleteLetter()
    {
        API.UIService.Open<MailPanelService>();
        Player.Until("MailPanel");
        Player.Until(() => Mails.MailData[0].bReadFlag, "The letter was not marked as read");
        Picture("mail-letter");
        Player.Tap("MailPanel/Content/Attach/BtnReceive");
        Player.Until(() => Mails.MailData[0].bPickFlag, "The gift was not taken");
        Player.Until(static () => SceneView.Find("RewardPanel") is not null, "The reward does not show");
        SavePicture("mail-gift");
        // A flying reward must not block the buttons, so tap one without waiting for the windows.
        Hand.Tap(SceneView.Find("MailPanel/Content/BtnDelete")!);
        Player.Until(() => Mails.MailData.Count == 0, "The letter was not deleted");
        Picture("mail-empty");
        Assert.False(API.RedPoint.GetRedResult(Ordovan.GameLogic.RedPoint.RedPointType.RED_TYPE_MAIL));
    }

    void ReadLongLetters()
    {
        // Long mails can be read to their end, and each one opens at its beginning.
        const string more = "MailPanel/Content/More";
        for (var i = 0; i < 2; i++)
            SendLetter(SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM, string.Join('\n', Enumerable.Repeat("Hold the ford.", 40)));
        Player.Until(() => ListedLetters().Count() == 2, "The letters did not arrive");
        foreach (var letter in ListedLetters().ToList())
        {
            Hand.Tap(letter.GetChild("Sheet")!);
            Player.Until(more);
            Hand.TurnWheel(SceneView.Find("MailPanel/Content/ContentScroll")!, new(0, -2000));
            Player.Until(() => SceneView.Find(more) == null, "The end of the letter can't be reached");
        }
    }

    void ReconnectWhileReading()
    {
        // After a reconnect the mails arrive a moment later. The same mail must still be open.
        var openLetter = OpenLetter();
        Assert.NotEqual(0, openLetter);
        Helper.Net.Record.Empty(RecordOwner.Player);
        Player.Wait(0.2);
        Player.Cut();
        Assert.Equal(openLetter, OpenLetter());
    }

    void DeleteOneByDoubleClick()
    {
        // The second click of a double-click must not delete the mail that takes the place of the first.
        Hand.TapTwice(SceneView.Find("MailPanel/Content/BtnDelete")!);
        Player.Until(() => Mails.MailData.Count == 1, "The letter was not deleted");
        // Wait a moment, so that the test also fails if the other mail is deleted a little later.
        Player.Wait(1);
        Assert.Single(Mails.MailData);
    }

    void DeleteAllAfterQuestion()
    {
        // Mails in other tabs are only deleted after a question.
        Server.Loop.Ask(() =>
            global::Server
                .Holdings.Mails.Send(
                    Anna,
                    SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD,
                    "Letter_Realm",
                    "Letter_News",
                    "To arms.",
                    Server.Clock.Now
                )
                .Read = true
        );
        Player.Until(
            () => Mails.MailData.Count(static mail => mail.IsDone) == 2,
            "The letters were not marked as read"
        );
        Player.Tap("MailPanel/BtnAllHor/BtnAllDelete");
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Picture("mail-clear");
        Assert.Equal(2, Mails.MailData.Count);
        Player.AnswerMessage("Yes");
        Player.Until(() => Mails.MailData.Count == 0, "The letters were not deleted");
    }

    /// <summary>Returns the position of the open mail in the list.</summary>
    static int OpenLetter() => SceneView.Find("MailPanel/MailScroll")!.Get<LoopVerticalScrollRect>()!.SelectedIndex;

    static IEnumerable<MailCell> ListedLetters() => CellsOf<MailCell>("MailPanel/MailScroll");

    void TakeManyGifts()
    {
        // Together, the letters hold more than an int can count.
        const int copper = 1_500_000_000;
        for (var i = 0; i < 2; i++)
            Server.Loop.Ask(() =>
                global::Server.Holdings.Mails.Send(
                    Anna,
                    "Letter_Realm",
                    "Letter_News",
                    Server.Clock.Now,
                    global::Server.Holdings.Rewards.One("Copper", copper)
                )
            );
        Player.Tap("MailPanel/BtnAllHor/BtnAllReceive");
        Player.Until(static () => SceneView.Find("RewardPanel") is not null, "The rewards do not show");
    }

    [Fact]
    public void Two_players_write_to_each_other()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var bertsChat = new TestChat(Server, bert);
        Server.Loop.Ask(() =>
        {
            foreach (var player in Server.World.Players)
                player.Role.Level = 6;
        });
        AnswerPrivateMessage(bertsChat);
        WriteLetter();
        SendRefusedLetterAgain(bertsChat);
        BlockPlayer(bertsChat);
        SendLostLetterAgain();
    }

    void AnswerPrivateMessage(TestChat bertsChat)
    {
        bertsChat.WritePrivately(API.Role.UniqueId, "Will you hold the ford at (1200,1300)?");
        // Skip Bert's own line, which the chat sends back to him.
        bertsChat.NextMessage();
        Player.Until(static () => Chat.GetUnreadSecretMsgCount() == 1, "The private message did not arrive");
        API.UIService.Open<MailPanelService>();
        Player.Tap("MailPanel/chat/CInputField");
        Player.Type("Until the bell.");
        Player.Do("key enter");
        Player.Until(() => InputOf("MailPanel/chat/CInputField") == "", "The answer was not sent");
        Picture("mail-talk");
        Assert.Contains("Until the bell.", bertsChat.NextMessage());
        // After a reconnect the server sends Bert's message again, because it can't be sure that it has arrived.
        ReconnectChat();
        var conversation = Assert.Single(Chat.GetAllSecretList());
        Assert.Equal(2, conversation.mChatRecordList.Count);
        Chat.DeleteSecreMsg(conversation.PlayerUID);
        ReconnectChat();
        Assert.Empty(Chat.GetAllSecretList());
    }

    static ChatDataService Chat => API.DataService.Running<ChatDataService>()!;

    void ReconnectChat()
    {
        Player.Cut();
        Player.Until(() => API.Chat.getRoomId(ChatTypeData.CHATROOMTYPE_WORLD) > 0, "The chat did not reconnect");
    }

    void WriteLetter()
    {
        Player.Tap("MailPanel/BtnWriteMail");
        Player.Until("WriteMailPanel");
        // Write a mail without the mouse, with the recipient's name in lower case.
        Player.Type("bert");
        Player.Do("key tab");
        Player.Type("One more thing: bring bread.\n\nAnd salt.");
        Player.Tap("WriteMailPanel/Sheet/BtnFriend");
        Picture("mail-addressees");
        Player.Tap("WriteMailPanel/Ressee/BtnClose");
        // The draft must already be saved, because nothing closes the window if the program ends here.
        Assert.EndsWith("And salt.", Helper.Sdk.Aided.GetDataFromDevice(API.Role.AccountID + "MailDraft", ""));
        Picture("mail-write");
    }

    void SendRefusedLetterAgain(TestChat bertsChat)
    {
        // A refused mail can be changed and sent again.
        var sheet = SceneView.Find("WriteMailPanel/Sheet/Content")!.Get<CInputField>()!;
        var letter = sheet.TextWithCodes;
        sheet.TextWithCodes = "\u2800";
        Player.Tap("WriteMailPanel/Sheet/BtnSend");
        Player.Until(() => CanPress("WriteMailPanel/Sheet/BtnSend"), "The send button stays disabled after a refusal");
        sheet.TextWithCodes = letter;
        Player.Tap("WriteMailPanel/Sheet/BtnSend");
        Player.Until(() => SceneView.Find("WriteMailPanel") == null, "The letter was not sent");
        Assert.EndsWith("bring bread.\n\nAnd salt.", bertsChat.NextMessage());
        Assert.Equal("Bert", Assert.Single(Chat.GetAllSecretList()).Name);
    }

    void BlockPlayer(TestChat bertsChat)
    {
        // An unread message must not count any more after its sender was blocked.
        API.UIService.Close<MailPanelService>();
        bertsChat.WritePrivately(API.Role.UniqueId, "No bread!");
        Player.Until(static () => Chat.GetUnreadSecretMsgCount() == 1, "The private message did not arrive");
        Friends.AddBlackList("Bert");
        Player.Until(
            static () => Chat.GetUnreadSecretMsgCount() == 0,
            "The blocked player's message still counts as unread"
        );
    }

    void SendLostLetterAgain()
    {
        // A mail that was lost with the connection can be sent again.
        API.UIService.Open<WriteMailPanelService>(new WriteMailPanelService.Arguments(Text: "The ford"));
        Player.Until("WriteMailPanel");
        Assert.Equal("The ford", SceneView.Find("WriteMailPanel/Sheet/Content")!.Get<CInputField>()!.TextWithCodes);
        SceneView.Find("WriteMailPanel/Sheet/Recipients")!.Get<InputField>()!.Text = "Carl";
        var send = SceneView.Find("WriteMailPanel/Sheet/BtnSend")!.Get<CButton>()!;
        send.Clicked.Raise();
        Player.Cut();
        Assert.True(send.Interactable);
    }
}
