using Common;
using Ordovan.GameLogic.Net;

/// <summary>Letters and friends, between a player and his neighbour.</summary>
public sealed class MailJourney : ServerJourney
{
    static MailDataService Mails => API.DataService.Get<MailDataService>()!;
    static FriendsDataService People => API.DataService.Get<FriendsDataService>()!;

    [Fact]
    public void The_first_letter_is_read_emptied_and_thrown_away()
    {
        BeginNewRole();
        Player.Until(() => Mails.MailData.Count == 1, "The realm does not write");
        Player.Until("GotMailPanel");
        Player.Wait(0.6);
        Picture("mail-notice");
        Player.Until(() => SceneView.Find("GotMailPanel") == null, "The notice stays");
        Assert.True(API.RedPoint.GetRedResult(Ordovan.GameLogic.RedPoint.RedPointType.RED_TYPE_MAIL));
        API.UIService.Open<MailPanelService>();
        Player.Until("MailPanel");
        Player.Until(() => Mails.MailData[0].bReadFlag, "The letter stays unread");
        Player.Wait(0.6);
        Picture("mail-letter");
        Player.Tap("MailPanel/Content/Attach/BtnReceive");
        Player.Until(() => Mails.MailData[0].bPickFlag, "The gift is not taken");
        Player.Until("RewardPanel");
        Player.Wait(1);
        Picture("mail-gift");
        // What flies to its counter is in nobody's way.
        Assert.NotNull(SceneView.Find("RewardPanel"));
        Player.Tap("MailPanel/Content/BtnDelete");
        Player.Until(() => Mails.MailData.Count == 0, "The letter stays");
        Player.Wait(0.6);
        Picture("mail-empty");
        Assert.False(API.RedPoint.GetRedResult(Ordovan.GameLogic.RedPoint.RedPointType.RED_TYPE_MAIL));

        // Long ones can be read to their end, and each from its beginning.
        const string goesOn = "MailPanel/Content/More";
        Server.Loop.Ask(() =>
        {
            for (var i = 0; i < 2; i++)
                global::Server.Holdings.Mails.Send(Server.World.PlayerNamed("Anna")!, global::Server.Holdings.MailKind.System, "Letter_Realm", "Letter_News",
                    string.Join('\n', Enumerable.Repeat("Hold the ford.", 40)), Server.Clock.Now);
            return 0;
        });
        Player.Until(() => Letters().Count() == 2, "The letters don't come");
        foreach (var letter in Letters().ToList())
        {
            Hand.Tap(letter.GetChild("Sheet")!);
            Player.Until(goesOn);
            Hand.Wheel(SceneView.Find("MailPanel/Content/ContentScroll")!, new(0, -2000));
            Player.Until(() => SceneView.Find(goesOn) == null, "The end of the letter is out of reach");
        }

        // After a lost connection the letters are there a moment later than the player. He reads on.
        var read = Read();
        Assert.NotEqual(0, read);
        Helper.Net.Record.Empty(RecordOwner.Player);
        Player.Wait(0.2);
        Player.Cut();
        Assert.Equal(read, Read());

        // The second half of a double click is not meant for the letter that comes in the place of the first.
        Hand.TapTwice(SceneView.Find("MailPanel/Content/BtnDelete")!);
        Player.Until(() => Mails.MailData.Count == 1, "The letter stays");
        Player.Wait(0.5);
        Assert.Single(Mails.MailData);

        // What lies in another tab is not cleared without a word.
        Server.Loop.Ask(() => global::Server.Holdings.Mails.Send(Server.World.PlayerNamed("Anna")!, global::Server.Holdings.MailKind.Alliance,
            "Letter_Realm", "Letter_News", "To arms.", Server.Clock.Now)["read"] = 1);
        Player.Until(() => Mails.MailData.Count(static mail => mail.IsDone) == 2, "The letters are not read");
        Player.Tap("MailPanel/BtnAllHor/BtnAllDelete");
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Player.Wait(0.6);
        Picture("mail-clear");
        Assert.Equal(2, Mails.MailData.Count);
        Player.Tap("MessagePanel/hideNode/Bg/Yes");
        Player.Until(() => Mails.MailData.Count == 0, "The letters stay");

        static int Read() => SceneView.Find("MailPanel/MailScroll")!.Get<LoopVerticalScrollRect>()!.SelectedIndex;
        static IEnumerable<MailCell> Letters() => SceneView.Find("MailPanel/MailScroll")!.Get<LoopVerticalScrollRect>()!.GetAllScrollBase<MailCell>();
    }

    [Fact]
    public void Two_players_write_to_each_other()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var atBert = new TestTalker(Server, bert);
        Server.Loop.Ask(() => Server.World.PlayerNamed("Anna")!.Thing["Level"] = Server.World.PlayerNamed("Bert")!.Thing["Level"] = 5);
        atBert.Whisper(API.Role.UniqueId, "Will you hold the ford at (1200,1300)?");
        // His own line comes back to him.
        atBert.Hears();
        Player.Until(() => API.DataService.Get<ChatDataService>()!.GetUnreadSecretMsgCount() == 1, "The letter does not come");
        API.UIService.Open<MailPanelService>();
        Player.Until("MailPanel/chat");
        Player.Wait(0.6);
        Player.Tap("MailPanel/chat/CInputField");
        Player.Type("Until the bell.");
        Player.Do("key enter");
        Player.Until(() => SceneView.Find("MailPanel/chat/CInputField")!.Get<InputField>()!.Text == "", "The answer does not go");
        Player.Wait(0.6);
        Picture("mail-talk");
        Assert.Contains("Until the bell.", atBert.Hears());
        Player.Tap("MailPanel/BtnWriteMail");
        Player.Until("WriteMailPanel");
        // Without the mouse, and as he remembers the name.
        Player.Type("bert");
        Player.Do("key tab");
        Player.Type("One more thing: bring bread.\n\nAnd salt.");
        Player.Tap("WriteMailPanel/Sheet/BtnFriend");
        Player.Wait(0.6);
        Picture("mail-addressees");
        Player.Tap("WriteMailPanel/Ressee/BtnClose");
        // As when the program ends here: nothing closes the window.
        Assert.EndsWith("And salt.", Helper.Sdk.Aided.GetDataFromDevice(API.Role.AccountID + "MailDraft", ""));
        Player.Wait(0.6);
        Picture("mail-write");
        // What was refused can be written anew.
        var sheet = SceneView.Find("WriteMailPanel/Sheet/Content")!.Get<CInputField>()!;
        var letter = sheet.Written;
        sheet.Written = "\u2800";
        Player.Tap("WriteMailPanel/Sheet/BtnSend");
        Player.Until(() => SceneView.Find("WriteMailPanel/Sheet/BtnSend")!.Get<CButton>()!.Interactable, "The refused letter is the last one");
        sheet.Written = letter;
        Player.Tap("WriteMailPanel/Sheet/BtnSend");
        Player.Until(() => SceneView.Find("WriteMailPanel") == null, "The letter stays");
        Assert.EndsWith("bring bread.\n\nAnd salt.", atBert.Hears());
        Assert.Equal("Bert", Assert.Single(API.DataService.Get<ChatDataService>()!.GetAllSecretList()).Name);

        // Nothing waits of somebody who was shut out before he was read.
        API.UIService.Close<MailPanelService>();
        atBert.Whisper(API.Role.UniqueId, "No bread!");
        Player.Until(() => API.DataService.Get<ChatDataService>()!.GetUnreadSecretMsgCount() == 1, "The letter does not come");
        People.AddBlackList("Bert");
        Player.Until(() => API.DataService.Get<ChatDataService>()!.GetUnreadSecretMsgCount() == 0, "His letter waits for ever");

        // A letter that was lost with the connection can be sent again.
        API.UIService.Open<WriteMailPanelService>(VarStores.Of((int)WriteMailPanel.FromType.SharePos, "The ford"));
        Player.Until("WriteMailPanel");
        Assert.Equal("The ford", SceneView.Find("WriteMailPanel/Sheet/Content")!.Get<CInputField>()!.Written);
        SceneView.Find("WriteMailPanel/Sheet/Recipients")!.Get<InputField>()!.Text = "Carl";
        var send = SceneView.Find("WriteMailPanel/Sheet/BtnSend")!.Get<CButton>()!;
        send.Clicked.Raise();
        Player.Cut();
        Assert.True(send.Interactable);
    }

    [Fact]
    public void Two_players_become_friends_and_part_again()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var carl = TestClient.Settled(Server, "Carl", API.Role.BornRegion);
        bert.Ask(FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND, "Anna", "We hold the ford <b>together</b>.");
        Player.Until(() => People.ApplyFriendsData.Count == 1, "Bert does not ask");
        carl.Ask(FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND, "Anna", "いつも川の渡しを守ってくださってありがとうございます。私たちも一緒に戦いたいので、友達になってください。お願いします。");
        Player.Until(() => SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null, "The world does not open");
        Player.Wait(1);
        API.UIService.Open<FriendsPanelService>();
        Player.Until("FriendsPanel");
        Player.Until("FriendsPanel/Frame/Friends/BtnApply/New/RedPoint");
        Player.Wait(0.6);
        Picture("friends-empty");
        Player.Tap("FriendsPanel/Frame/Friends/BtnApply");
        Player.Until("FriendApplyCell");
        Player.Wait(0.6);
        Picture("friends-request");
        // A new lord reads that he can write to friends alone before he writes.
        const string why = "WriteMailPanel/Sheet/FriendsOnly";
        API.UIService.Open<WriteMailPanelService>();
        Player.Until("WriteMailPanel");
        Assert.Equal("Below prestige level 3 you can write to friends only.", SceneView.Find(why)!.Get<CText>()!.text);
        Player.Do("key escape");
        Player.Until(() => SceneView.Find("WriteMailPanel") is null, "The sheet stays");
        // Carl comes in his place, and the second half of a double click is not meant for him.
        Hand.TapTwice(SceneView.Find("FriendsPanel/Frame/Requests")!.Get<LoopVerticalScrollRect>()!
            .GetAllScrollBase<FriendApplyCell>()[0].GetChild("Item/BtnConfirm")!);
        Player.Until(() => People.ContainsFriend("Bert"), "Bert stays a stranger");
        Player.Wait(0.5);
        Assert.Equal("Carl", Assert.Single(People.ApplyFriendsData).playerName);
        Player.Tap("FriendApplyCell/Item/BtnRefuse");
        API.UIService.Open<WriteMailPanelService>();
        Player.Until("WriteMailPanel");
        Player.Type("Bert");
        Assert.Equal("", SceneView.Find(why)!.Get<CText>()!.text);
        // Friends may part and meet again while he writes.
        BeFriends(false);
        Player.Until(() => SceneView.Find(why)!.Get<CText>()!.text != "", "The sheet takes Bert for a friend still");
        BeFriends(true);
        Player.Until(() => SceneView.Find(why)!.Get<CText>()!.text == "", "The sheet takes Bert for a stranger still");
        Player.Tap("WriteMailPanel/Sheet/BtnClose");
        Player.Until(() => SceneView.Find("WriteMailPanel") is null, "The sheet stays");
        Player.Until("FriendsItemCell");
        Player.Tap("FriendsItemCell/Item/BtnMore");
        Player.Wait(0.6);
        Picture("friends-one");
        Player.Tap("FriendsItemCell/BtnDelete");
        Player.Until(() => !People.ContainsFriend("Bert"), "Bert stays a friend");
        Player.Tap("FriendsPanel/Frame/Friends/BtnAdd");
        Player.Wait(0.6);
        Picture("friends-add");
        // What he has written is not lost by a tap beside the window.
        SceneView.Find("FriendsPanel/Frame/Add/Additional")!.Get<CInputField>()!.Text = "Well met!";
        Player.Tap("FriendsPanel/Frame/Close");
        Player.Until("MessagePanel");

        void BeFriends(bool they) => Server.Loop.Ask(() =>
        {
            var (anna, bert) = (Server.World.PlayerNamed("Anna")!, Server.World.PlayerNamed("Bert")!);
            if (they) Acquaintances.Add(anna, Acquaintances.Friends, bert);
            else Acquaintances.Remove(anna, Acquaintances.Friends, bert);
            return they;
        });
    }
}
