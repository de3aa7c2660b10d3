/// <summary>A player founds an alliance, and a neighbour joins it.</summary>
public sealed class AllianceJourney : ServerJourney
{
    /// <summary>The number of members in the alliance with the long list.</summary>
    const int Members = 45;

    /// <summary>
    /// Starts from a new role and gives it copper and order items on the server. The role must
    /// exist before it can receive them, so the order of the two calls matters.
    /// </summary>
    void Begin()
    {
        BeginNewRole();
        ChangeWorld(() =>
            Rewards.Give(Anna, [new(DropKind.Money, "Copper", 20_000), new(DropKind.Item, "AllianceOrder", 40)])
        );
    }

    /// <summary>
    /// The steps build on the window and the state that the step before leaves behind. The Foxes
    /// must be listed before the player can apply to them, the search then empties the list, and
    /// founding the Owls opens the hall in which the notice and the gift take place. Bert can apply
    /// to the Owls only after that.
    /// </summary>
    [Fact]
    public void An_alliance_is_founded_and_grows_by_a_gift()
    {
        Begin();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        API.DataService.Running<AllianceService>()!.OpenWindow();
        Player.Until("CreatAlliancePanel");
        Picture("alliance-none");

        // An open list must show new alliances.
        using var carl = TestClient.Settled(Server, "Carl", API.Role.BornRegion);
        Server.Loop.Ask(() => Server.FoundAlliance("Foxes", "Carl"));
        FailToApply();
        ApplyAndWithdraw();
        SearchForAnAlliance();
        FoundTheOwls();
        PublishANotice();

        // Bert applies while the hall is open, so the red mark shows that the open window learns
        // of it without being reopened.
        bert.Ask(AllianceOrders.CS_GUILD_APPLY_JOIN, "Owls");
        Player.Until("AlliancePanel/Main/Btns/BtnGroup/BtnMember/red");
        GiveUntilTheAllianceGrows();
    }

    /// <summary>
    /// After a failed application, the player can try again. This server refuses in another way, so the test sends the
    /// answer itself.
    /// </summary>
    void FailToApply()
    {
        Player.Until("JoinAllianceLoopScrollItem");
        // The answer goes into Anna's session without any application in the world, so only the
        // client's handling of it is tested.
        Server.Loop.Ask(() =>
            Server
                .Sessions[Anna]
                .Reply(
                    AllianceAnswers.SC_GUILD_APPLY_RESULT,
                    new JoinRequestAnswer { IsDone = false, Alliance = "Foxes" }
                )
        );
        Player.Until("MessagePanel/hideNode/Bg/Close");
        // The button for withdrawing would mean that the client counts the failed application as
        // made.
        Assert.Null(SceneView.Find("JoinAllianceLoopScrollItem/btnCancelApply"));
        Player.AnswerMessage("Close");
    }

    /// <summary>Applies to the listed alliance, and takes the application back.</summary>
    void ApplyAndWithdraw()
    {
        Player.Tap("JoinAllianceLoopScrollItem/btndetails");
        Player.Until("OtherAlliancePanel/NoAlliance/BtnApply");
        // No message may be open before the tap, or the answer below could go to an old message
        // rather than to the one about this application.
        Assert.Null(SceneView.Find("MessagePanel"));
        Player.Tap("OtherAlliancePanel/NoAlliance/BtnApply");
        Player.AnswerMessage("Close");
        Player.Until("OtherAlliancePanel/NoAlliance/BtnCancelApply");
        Picture("alliance-asked");
        Player.Tap("OtherAlliancePanel/NoAlliance/BtnCancelApply");
        Player.Until("OtherAlliancePanel/NoAlliance/BtnApply");
        API.UIService.Close<OtherAlliancePanelService>();
        Player.UntilGone("OtherAlliancePanel");
    }

    /// <summary>
    /// Searches for an alliance that doesn't exist. The result must stay when the server sends changes.
    /// </summary>
    void SearchForAnAlliance()
    {
        Player.Tap("CreatAlliancePanel/UI/Input");
        Player.Type("Geese");
        Player.Tap("CreatAlliancePanel/UI/BtnSearch");
        Player.Until(
            static () => SceneView.Find("JoinAllianceLoopScrollItem") is null,
            "The search still shows other alliances"
        );
        // Prestige has nothing to do with the search, so a row that comes back means that the
        // update has rebuilt the list without the search word.
        ChangeWorld(() => Anna.Role.Prestige = 500);
        Assert.Null(SceneView.Find("JoinAllianceLoopScrollItem"));
    }

    void FoundTheOwls()
    {
        Player.Tap("CreatAlliancePanel/UI/BtnCreat");
        Player.Tap("CreatAlliancePanel/CreatPanel/InputAlliance");
        // Player.Type names no target, so the field must be tapped before typing. Later steps find
        // the alliance by exactly this name.
        Player.Type("Owls");
        Player.Tap("CreatAlliancePanel/CreatPanel/InputAbb");
        Player.Type("OWL");
        Picture("alliance-found");
        Player.Tap("CreatAlliancePanel/CreatPanel/BtnSure");
        Player.Until("AlliancePanel/Main");
        Picture("alliance-hall");
    }

    void PublishANotice()
    {
        Player.Tap("AlliancePanel/Main/Notice/BtnPublish");
        Player.Tap("AlliancePanel/Main/NoticeEditSubUI/NoticeInput");
        Player.Type("Bread first, walls second.");
        Picture("alliance-notice");
        Player.Tap("AlliancePanel/Main/NoticeEditSubUI/BtnPublish");
        Player.AnswerMessage("Close");
        Player.UntilGone("MessagePanel");
    }

    void GiveUntilTheAllianceGrows()
    {
        Player.Tap("AlliancePanel/Main/BtnContri");
        Player.Until("AllianceDonateBoxPanel");
        Picture("alliance-gift");
        Player.Tap("AllianceDonateBoxPanel/sure");
        // The gift is sent once, and this only asks the server until the level is 2. It must be
        // exactly 2, so a gift that raised it further would fail here.
        Player.Until(
            () => Server.Loop.Ask(() => Alliances.Named(Server.World, "Owls")!.Level == 2),
            "The gift did not raise the alliance's level"
        );
        Picture("alliance-grown");
    }

    /// <summary>
    /// The order of the steps matters: Bert must be a member before he can be offered the
    /// leadership or an office, and the last step changes the rights of the office that he is given
    /// here. Carl founds the Foxes because the offers of friendship come from him.
    /// </summary>
    [Fact]
    public void A_member_is_taken_in_appointed_and_makes_a_friend_of_another_alliance()
    {
        Begin();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var carl = TestClient.Settled(Server, "Carl", API.Role.BornRegion);
        Server.Loop.Ask(() =>
        {
            Server.FoundAlliance("Owls", "Anna");
            return Server.FoundAlliance("Foxes", "Carl");
        });
        bert.Ask(AllianceOrders.CS_GUILD_APPLY_JOIN, "Owls");
        // Reading Bert's answer makes sure that the server has handled his application before Anna
        // opens the list.
        bert.Answer(AllianceAnswers.SC_GUILD_APPLY_RESULT);
        UntilMemberOf("Owls");
        TakeInTheApplicant();
        PlanAndCancelANewLeader();
        GiveBertAnOffice();
        MakeFriends(carl);
        ChangeAllRightsAtOnce();
    }

    void TakeInTheApplicant()
    {
        API.UIService.Open<AllianceMemberService>();
        Player.Until("AllianceMember/UIFrame/TabGroup/TabButtonApply/RedPoint");
        Player.Tap("AllianceMember/UIFrame/TabGroup/TabButtonApply");
        Player.Until("ApplyCell");
        Picture("alliance-door");
        Player.Tap("ApplyCell/BtnAgree");
        Player.Until(() => SceneView.Find("ApplyCell") == null, "The accepted applicant is still listed");
        Player.Tap("AllianceMember/UIFrame/TabGroup/TabButtonMember");
        Picture("alliance-members");
        Hand.Tap(Row("AllianceMember", "Bert").GetChild("Manager")!);
        Player.Until("AllianceManager");
        Picture("alliance-manage");
        // Only the menu is closed. The member window stays open, since the next steps read the
        // offices from its rows.
        API.UIService.Close<AllianceManagerService>();
    }

    void PlanAndCancelANewLeader()
    {
        // The text shown now is the measure for the checks below, so the test needs no fixed
        // title: the text must first differ from it and then return to it.
        var leader = Office("AllianceMember", "Anna");
        ChooseAction("Bert", "AllianceManager006"); // "Hand over the leadership"
        Player.AnswerMessage("Yes");
        Player.Until(() => Office("AllianceMember", "Anna") != leader, "The planned change of leaders does not show");
        ChooseAction("Anna", "AllianceManager013"); // "Keep the leadership"
        Player.Until(() => Office("AllianceMember", "Anna") == leader, "The cancelled change of leaders still shows");
        // Wait a moment, so that the test also fails if the office changes a little later.
        Player.Wait(1);
        Assert.Equal(leader, Office("AllianceMember", "Anna"));
    }

    /// <summary>Clicks an action in the menu of a member.</summary>
    void ChooseAction(string member, string labelKey)
    {
        Hand.Tap(Row("AllianceMember", member).GetChild("Manager")!);
        Player.Until("MemberActionCell");
        // The action is found by the label key in the cell's data, not by the shown text. Single
        // throws if the key is missing or occurs twice.
        var button = CellsOf<MemberActionCell>("AllianceManager/UIFrame/Btns")
            .Single(cell => ((MemberAction)cell.GetData()!).Label == labelKey);
        // A cell can offer its action on one of two buttons. Grave is used only if it exists and
        // is active; a missing child fails the pattern too, which leads to Btn.
        Hand.Tap(button.GetChild("Grave") is { Active: true } grave ? grave : button.GetChild("Btn")!);
    }

    void GiveBertAnOffice()
    {
        API.UIService.Open<AllianceAssignService>(new AllianceAssignService.Arguments("Bert"));
        Player.Until("PositionCell");
        Picture("alliance-appoint");
        Player.Tap("AllianceAssign/UIFrame/Scroll/Content/PositionCell/Bg");
        Player.AnswerMessage("Yes");
        // The check accepts any office with a number above the leader's, as it does not matter
        // which cell the tap hit. The server is asked first and the screen after it, so the
        // failure message tells which of them lags behind.
        Player.Until(
            () => Server.Loop.Ask(() => Server.Player("Bert").Role.GuildPosition > AllianceOffices.Leader),
            "Bert was not given the office"
        );
        Player.Until(() => Office("AllianceMember", "Bert").Length > 0, "Bert's new office does not show");
        // Bert has an office but no group, so he must be listed under "No group".
        API.UIService.Open<AllianceGroupService>(new AllianceGroupService.Arguments("", "No group"));
        Player.Until("AllianceGroup/UIFrame/Member/Scroll/Content/MemberCell");
        Picture("alliance-group");
        // The member window is still open from the earlier steps, and both windows must name the
        // same office.
        Assert.Equal(Office("AllianceMember", "Bert"), Office("AllianceGroup", "Bert"));
        API.UIService.Close<AllianceGroupService>();

        API.UIService.Open<AllianceAuthorService>();
        Player.Until("PriorityCell");
        Picture("alliance-offices");
        Player.CloseAllWindows();
    }

    /// <summary>
    /// Receives offers from Carl's alliance. One that offers protection is shown as a liege. Friendship begins as soon
    /// as both sides have offered it.
    /// </summary>
    void MakeFriends(TestClient carl)
    {
        const eGuideRelation friend = eGuideRelation.GUILD_RELATION_FRIEND;
        const eGuideRelation vassal = eGuideRelation.GUILD_RELATION_AFFILIATED;
        const eGuideRelation liege = eGuideRelation.GUILD_RELATION_GET_AFFILIATE;
        Assert.Null(
            carl.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = vassal }
            )
        );
        API.DataService.Running<AllianceService>()!.OpenDetails("Foxes");
        Player.Until("OtherAlliancePanel/NonRelation/ToAffiliated");
        // Carl's order says vassal, but the button shows the tie from the other side, so the
        // expected name is that of the liege.
        Assert.Equal(NameOf(liege), TextOf("OtherAlliancePanel/NonRelation/ToAffiliated/Text"));
        // The page stays open while the offer is withdrawn and replaced, so the text awaited below
        // has to come from an update.
        Assert.Null(
            carl.Refusal(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, new RelationOrder { Alliance = "Owls" })
        );
        Assert.Null(
            carl.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = friend }
            )
        );
        Player.Until(
            () =>
                TextOf("OtherAlliancePanel/InRelation/RelatonContent")
                == API.Text.GetUIString("UIAlliance_TheyOffer", NameOf(friend)),
            "The page does not show the other alliance's new offer"
        );
        Picture("alliance-offered");
        Player.Tap("OtherAlliancePanel/NonRelation/ToFriend");
        Player.Until("OtherAlliancePanel/InRelation/BtnCancel");
        // Everything is closed here so that the BtnCancel awaited below must belong to the page
        // that the list opens, not to this one.
        Player.CloseAllWindows();
        API.UIService.Open<AllianceDiplomacyPanelService>();
        Player.Until("AllianceRelationCell");
        Picture("alliance-ties");
        Player.Tap("AllianceRelationCell/Name");
        Player.Until("OtherAlliancePanel/InRelation/BtnCancel");
        Picture("alliance-other");
        Player.CloseAllWindows();
    }

    /// <summary>
    /// Changes all rights of an office together. This is a single log entry, which is longer than a line.
    /// </summary>
    void ChangeAllRightsAtOnce()
    {
        // The order is sent directly and not through the rights window, so that all rights travel
        // together. The office is Bert's, which is why he must have been appointed before.
        Helper.Net.Send(
            AllianceOrders.CS_GUILD_MODIFY_PRIV,
            new ChangeOfficeRights
            {
                Office = Server.Loop.Ask(() => Server.Player("Bert").Role.GuildPosition),
                Rights = [.. Enum.GetValues<EAllianceRight>().Select(static right => (int)right)],
            }
        );
        // The test has no window open that would show the arrival of the order, so it waits a
        // little before it opens the log.
        Player.Wait(0.6);
        API.UIService.Open<AllianceLogPanelService>();
        Player.Until("AlliaLogCell");
        Player.Tap("AllianceLogPanel/UIFrame/TabGroup/Members");
        Picture("alliance-log");
        // A text higher than twice its font size has more than one line. At size 20 a line of the
        // plain font is 23 high, so one line stays below 40, and two lines with 46 exceed it.
        Assert.Contains(CellsOf<AlliaLogCell>("AllianceLogPanel/LoopVerticalScrollRect"), static row =>
            row.GetChild<ImageText>("LogPart/txtLogContent") is { } text && text.Box.Size.Y > 2 * text.Style.Size
        );
    }

    static string NameOf(eGuideRelation relation) => AllianceTexts.GetRelationName(relation);

    static string Office(string window, string name) => Row(window, name).GetChild<CText>("Position")!.text;

    /// <summary>
    /// Finds the cell by the member's name in its data and expects exactly one. Single throws if
    /// the list has no cell for that name, so callers must first wait until the list is filled.
    /// </summary>
    static MemberCell Row(string window, string name) =>
        CellsOf<MemberCell>(window + "/UIFrame/Member/Scroll")
            .Single(row => row.GetData() is MemberBase member && member.Name == name);

    [Fact]
    public void A_long_member_list_keeps_its_scroll_position_when_something_changes()
    {
        Begin();
        // The alliance is returned so that the check below can change its notice. With Anna it has
        // 46 members, which makes the list long enough to scroll.
        var owls = Server.Loop.Ask(() =>
        {
            var alliance = Server.FoundAlliance("Owls", "Anna");
            for (var i = 0; i < Members; i++)
            {
                var member = Server.World.AddPlayer($"owl{i}");
                member.Role.Name = $"Owl {i}";
                Alliances.Join(alliance, member, Server.Clock.Now);
            }
            return alliance;
        });
        UntilMemberOf("Owls");
        API.UIService.Open<AllianceMemberService>();
        KeepsItsPosition("AllianceMember");
        API.UIService.Open<AllianceGroupService>(new AllianceGroupService.Arguments("", "No group"));
        KeepsItsPosition("AllianceGroup");

        void KeepsItsPosition(string window)
        {
            Player.Until(window + "/UIFrame/Member/Scroll/Content/MemberCell");
            var list = SceneView.Find(window + "/UIFrame/Member/Scroll")!.Get<LoopVerticalScrollRect>()!;
            list.RefillCellsFromEnd();
            Player.Wait(0.5);
            var firstShown = list.itemTypeStart;
            var membersBefore = list.ObjectData;
            // This guards the test itself: the first shown index must lie between 22 and 45. If
            // the list had stayed at 0, an unchanged position would prove nothing.
            Assert.InRange(firstShown, Members / 2, Members);
            Server.Loop.Ask(() =>
            {
                // Change the members' exploit, as fights do all day. The list must not scroll back.
                foreach (var owl in Server.World.Players)
                    owl.Role.ExploitTotal += 1;
                // A new notice makes the client ask for the members again.
                owls.Notice = window;
            });
            // A different ObjectData is the sign that the new members have arrived. Without this
            // wait, the position could be compared before the list was filled again.
            Player.Until(() => list.ObjectData != membersBefore, $"{window} did not ask for the members again");
            // Wait a moment, so that the test also fails if the list scrolls back a little later.
            Player.Wait(1);
            Assert.Equal(firstShown, list.itemTypeStart);
        }
    }

    [Fact]
    public void An_expelled_member_is_told_and_the_alliances_windows_close()
    {
        Begin();
        using var carl = TestClient.Settled(Server, "Carl", API.Role.BornRegion);
        // Carl is named first, as he must be able to expel Anna below. The fort belongs to the
        // alliance through its Uid, and at level 1 it gives the "Crop +1%" that the page must
        // show.
        Server.Loop.Ask(() =>
        {
            var foxes = Server.FoundAlliance("Foxes", "Carl", "Anna");
            return Server.World.Add<Fort>(fort =>
            {
                fort.Alliance = foxes.Uid;
                fort.Kind = CityType.CONF_CITY_TYPE_PRODUCT;
                fort.Name = "Tools";
                fort.Level = 1;
            });
        });
        UntilMemberOf("Foxes");
        API.DataService.Running<AllianceService>()!.OpenWindow();
        Player.Until("AlliancePanel/Main");
        Player.Until(
            static () => Shows("AlliancePanel", "Crop +1%"),
            "The alliance page does not show the workshops' bonus"
        );
        // Changes by other members must show immediately.
        Server.Loop.Ask(() => Alliances.Named(Server.World, "Foxes")!.Orders = 77);
        Player.Until(
            static () => Shows("AlliancePanel", "77"),
            "The alliance page does not show the new number of orders"
        );
        // Four more windows are opened besides the alliance page. The wait after the expulsion
        // ends only when no window is left, so a single one that ignores the loss fails the test.
        API.UIService.Open<AllianceAuthorService>();
        API.UIService.Open<AllianceLogPanelService>();
        API.UIService.Open<TreasurePanelService>();
        API.UIService.Open<AllianceCityPanelService>();
        Player.Until("AllianceCityPanel");
        Assert.Null(carl.Refusal(AllianceOrders.CS_GUILD_FIRE, "Anna"));
        Player.Until(
            static () => !API.UIService.IsAnyOpen,
            "Some alliance windows stay open after the player was expelled"
        );
        Player.Until("SystemTipsPanel/Lines/TextBg0");
        Picture("alliance-expelled");
    }
}
