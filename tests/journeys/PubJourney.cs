/// <summary>
/// Tests of the pub: an invitation brings guests, who talk and play with the player, and can join them.
/// </summary>
public sealed class PubJourney : ServerJourney
{
    /// <summary>
    /// Follows one guest from the invitation to the hero reveal. At the end the client must count
    /// the hero as gained, and the guest's place in the pub window must be empty.
    /// </summary>
    [Fact]
    public void A_guest_who_is_won_in_the_pub_is_shown_and_leaves_the_table()
    {
        BeginNewRole();
        Player.Wait(2);
        // The pub has to stand before the window opens, because without it the window offers a
        // building button in place of the invitations.
        ChangeWorld(() => Server.Build(Anna, BuildType.BUILD_TYPE_PUB));
        API.UIService.Open<PubRecruitPanelService>();
        Player.Until("PubRecruitPanel");
        Picture("pub-empty");
        Player.Tap("PubRecruitPanel/CardPacks/Pack02/BtnPreview");
        Player.Until("HeroDropCardsPanel");
        Picture("pub-preview");
        Player.Tap("HeroDropCardsPanel/UI/Close");
        Player.Tap("PubRecruitPanel/CardPacks/Pack01/BtnRecuit");
        // The pattern is false both when the guest's object is missing and when it exists but is
        // inactive, so the wait ends only once the guest is really visible.
        Player.Until(
            () => SceneView.Find("PubRecruitPanel/CardsPool/Card2/Component") is { Active: true },
            "No guest came"
        );
        Player.Wait(2.5);
        Picture("pub-guests");

        // The invitation decides who comes, so the test learns the hero's id from the server. It
        // asks before the talk, while the guest still sits at position 2, and needs the id for the
        // last checks.
        var id = Server.Loop.Ask(() => Anna.Role.PubGuests.Find(row => row.PoolPosition == 2)!.HeroConfigId);
        Player.Tap("PubRecruitPanel/CardsPool/Card2/Component/Bg");
        Player.Until("PubInterActPanel");
        Picture("pub-talk");
        Hand.Tap(Choices().Single(static choice => choice.index == 0).GetChild("BtnAction")!);
        Player.Until("GetHeroCradPanel");
        Player.Wait(2.5);
        Picture("pub-reveal");
        Player.CloseHeroCard();
        Picture("pub-goodbye");
        Assert.True(API.DataService.Running<GeneralInfoService>()!.IsGeneralGainedByID(id));
        Assert.Null(SceneView.Find("PubRecruitPanel/CardsPool/Card2/Component"));
    }

    /// <summary>
    /// Seats a known guest instead of inviting one, so the topics of the talk are fixed. The talk
    /// then runs in order: begin the game, make a bet, wait for the game to end, and ask for the
    /// manual.
    /// </summary>
    [Fact]
    public void A_guest_of_the_pub_plays_dice_and_gives_a_manual()
    {
        BeginNewRole();
        Player.Wait(1);
        ChangeWorld(() =>
        {
            // PoolPosition 2 matches Card2 in the window's paths. The guest and the money are in
            // place before the window opens.
            Anna.Role.PubGuests.Add(
                new()
                {
                    PoolPosition = 2,
                    HeroConfigId = "SoldierUpgrade13",
                    Interaction = "2;3;7;6",
                    State = CARD_STATUS.CARD_STATUS_NORMAL,
                }
            );
            Rewards.Give(Anna, [new(DropKind.Money, "Copper", 5000), new(DropKind.Money, "Silver", 500)]);
        });
        API.UIService.Open<PubRecruitPanelService>();
        Player.Until("PubRecruitPanel");
        Player.Wait(2.5);
        Picture("pub-sergeant");
        Player.Tap("PubRecruitPanel/CardsPool/Card2/Component/Bg");
        Player.Tap("PubInterActPanel/Card/Look");
        Player.Until("HeroSoldierInfoPanel");
        // The talk must be in front again before the next choice, because Choose searches only the
        // cells of PubInterActPanel.
        API.UIService.Back();
        Player.UntilGone("HeroSoldierInfoPanel");
        Choose("PubDice_Desc");
        Player.Until(IsPlayingDice, "The guest did not begin the game of dice");
        Picture("pub-dice");
        Choose("PubDiceLow_Desc");
        // Waiting for the end matters because the choices change with the game, and Choose throws
        // if the wanted topic is not there exactly once.
        Player.Until(() => !IsPlayingDice(), "The game of dice did not end");
        Picture("pub-played");
        Choose("PubDebt_Desc");
        // This guest ends in a material card, not in a hero reveal, so the proof is a count of
        // exactly 1 in the client's data.
        Player.Until(
            () => API.DataService.Running<MaterialInfoService>()!.GetMaterialCardCount("SoldierUpgrade13") == 1,
            "The player did not get the manual"
        );
        Player.Wait(2.5);
        Picture("pub-manual");
    }

    /// <summary>Taps what the player can say to the guest.</summary>
    /// <param name="text">The key of the text.</param>
    static void Choose(string text) =>
        Hand.Tap(
            Choices()
                .Single(choice =>
                    choice.GetData() is PubInterActPanelService.InteractiveTypeInfoAdv { mInfo: { } topic }
                    && topic.Desc == text
                )
                .GetChild("BtnAction")!
        );

    /// <summary>
    /// Reads the cells anew on each call. Callers that poll or choose again therefore see the list
    /// as it is after the guest's last answer.
    /// </summary>
    static InterActCell[] Choices() => CellsOf<InterActCell>("PubInterActPanel/Actions/Scroll");

    /// <summary>
    /// Judges by the data behind the cells, not by their text: one cell with a game is enough. An
    /// empty list gives false, so it counts as no game.
    /// </summary>
    static bool IsPlayingDice() =>
        Choices()
            .Any(static choice =>
                choice.GetData() is PubInterActPanelService.InteractiveTypeInfoAdv { game: not null }
            );

    /// <summary>
    /// Two guests share one pub window. The guest at position 2 goes through ale, reconnect and
    /// favour, in that order, since each step uses the talk the former one left open. Only then
    /// does the guest at position 1 hand over the card.
    /// </summary>
    [Fact]
    public void A_guest_asks_for_a_favour_and_an_old_companion_brings_a_card()
    {
        BeginNewRole();
        Player.Wait(1);
        ChangeWorld(() =>
        {
            Anna.Role.PubGuests.Add(
                new()
                {
                    PoolPosition = 1,
                    HeroConfigId = "Hero3001",
                    Interaction = "6",
                    State = CARD_STATUS.CARD_STATUS_NORMAL,
                }
            );
            Anna.Role.PubGuests.Add(
                new()
                {
                    PoolPosition = 2,
                    HeroConfigId = "Hero4010",
                    Interaction = "2;3;4;8;6",
                    State = CARD_STATUS.CARD_STATUS_NORMAL,
                }
            );
            Rewards.Give(Anna, [new(DropKind.Money, "Copper", 5000), new(DropKind.Money, "Silver", 500)]);
        });
        API.UIService.Open<PubRecruitPanelService>();
        Player.Tap("PubRecruitPanel/CardsPool/Card2/Component/Bg");
        Player.Until("PubInterActPanel");
        OfferAleOnce();
        ReconnectDuringTalk();
        PromiseFavour();
        Player.Tap("PubRecruitPanel/CardsPool/Card1/Component/Bg");
        Player.Until("PubInterActPanel");
        Choose("PubDebt_Desc");
        Player.Until("RewardPanel");
        Picture("pub-companion");
        // The companion's gift comes in the reward window. The hero reveal, which ends the talk in
        // the first test, must not appear here.
        Assert.Null(SceneView.Find("GetHeroCradPanel"));
    }

    void OfferAleOnce()
    {
        // The second tap of a double-click comes after the guest has answered. It must not pay for a second ale.
        Choose("PubAle_Desc");
        Player.Wait(0.25);
        // Choose needs the topic to be listed still, so this tap also relies on the ale staying
        // among the choices after the first answer.
        Choose("PubAle_Desc");
        Player.Wait(2);
        // Dialogue holds the answers separated by semicolons. One ale leaves one part, while a
        // second one would give "x;x", which splits into two and fails.
        Assert.Single(
            Server.Loop.Ask(() => Anna.Role.PubGuests.Find(row => row.PoolPosition == 2)!.Dialogue.Split(';'))
        );
    }

    /// <summary>
    /// Must follow OfferAleOnce, whose single answer is doubled here to imitate a second one. The
    /// number of tries left is what reveals whether the client received it.
    /// </summary>
    void ReconnectDuringTalk()
    {
        // An answer that came while the connection was broken must show after the reconnect.
        var tries = RemainingTries();
        // Keeps the original text, which is needed both to build the doubled answer and to restore
        // the row afterwards.
        var ale = Server.Loop.Ask(() => RowOfGuest().GetText("dialogue"));
        Player.Cut(() => Server.Loop.Ask(() => RowOfGuest()["dialogue"] = $"{ale};{ale}"));
        Player.Until(() => RemainingTries() != tries, "The guest's answer was lost");
        // Undoes the imitated answer on the server, so that the favour is asked with only the one
        // real ale on record.
        Server.Loop.Ask(() => RowOfGuest()["dialogue"] = ale);
    }

    /// <summary>
    /// Accepts the favour in the chat, then checks that it became a task and that the task board
    /// can open on it.
    /// </summary>
    void PromiseFavour()
    {
        Choose("PubErrand_Desc");
        // Searches the text of the whole scene for the word on the answer button, in the game's
        // current wording, so no path to the chat line is needed.
        Player.Until(
            () => SceneView.Tree().Contains(API.Text.GetUIString("UI_PubYes"), StringComparison.Ordinal),
            "The guest did not ask for a favour"
        );
        Picture("pub-favour");
        // The details of the guest don't block the answer.
        Player.Tap("PubInterActPanel/Card/Look");
        Player.Until("NewHeroCardInfoPanel");
        API.UIService.Back();
        Player.UntilGone("NewHeroCardInfoPanel");
        // Only a line that waits for an answer has a TopicToAnswer above 0. Single throws if no
        // line or more than one line waits.
        var asked = Widgets
            .CellsOf<FakeChatCell>("PubInterActPanel/ChatScroll")
            .Single(static line => line.GetData() is FakeChatData { TopicToAnswer: > 0 });
        Hand.Tap(asked.GetChild("Answer/BtnYes")!);
        // The exact count of 1 also prepares the Single call below, which takes this task's id to
        // open the board.
        Player.Until(
            () => API.DataService.Running<TaskDataService>()!.GetTasks(TaskKind.Guest).Count == 1,
            "The promised favour is not among the tasks"
        );
        Picture("pub-promised");
        API.UIService.Back();
        Player.Wait(0.5);
        API.UIService.Open<TaskPanelService>(
            VarStores.Of(API.DataService.Running<TaskDataService>()!.GetTasks(TaskKind.Guest).Single().TaskID)
        );
        Player.Until("TaskPanel");
        Picture("pub-promise-board");
        API.UIService.Back();
        Player.Wait(0.5);
    }

    /// <summary>Returns how often the player can still talk with the guest.</summary>
    static string RemainingTries() => TextOf("PubInterActPanel/Tries");

    /// <summary>
    /// Reads the server's own state, so it is called inside Server.Loop.Ask. It expects a guest at
    /// position 2.
    /// </summary>
    global::Server.World.Row RowOfGuest() => Anna.Role.PubGuests.Find(row => row.PoolPosition == 2)!;

    /// <summary>
    /// Opens the window before there is a pub and keeps it open while the server builds one. The
    /// later steps work only if the window updates itself.
    /// </summary>
    [Fact]
    public void The_window_of_the_pub_leads_to_the_building_site_and_later_invites_friends()
    {
        BeginNewRole();
        Player.Wait(1);
        API.UIService.Open<PubRecruitPanelService>();
        Player.Until("PubRecruitPanel/Unbuilt/BtnBuild");
        Picture("pub-unbuilt");
        BuildPubAndMakeFriends();
        ChooseInvitation();
        InviteFriend();
    }

    /// <summary>
    /// Changes everything in one call on the server's loop. The alliance is founded first, because
    /// the city is added to the alliance that Anna then belongs to.
    /// </summary>
    void BuildPubAndMakeFriends()
    {
        Server.Loop.Ask(() =>
        {
            Server.FoundAlliance("Owls", "Anna");
            Alliances
                .Of(Anna)!
                .Cities.Add(
                    new()
                    {
                        X = 1803,
                        Y = 315,
                        Kind = (int)AreaKind.FamousCity,
                        Level = 6,
                        Name = "Ashmere",
                    }
                );
            Server.Build(Anna, BuildType.BUILD_TYPE_PUB);
            // Four heroes trust Anna, and the two recruits below match two of them, Hero5002
            // directly and Hero5001 through its evolved form. That leaves 4 - 2 = 2, the number
            // InviteFriend expects.
            foreach (
                var (id, favour) in new[] { ("Hero5007", 60), ("Hero6003", 20), ("Hero5002", 44), ("Hero5001", 30) }
            )
                Anna.Role.TrustOfHeroes.Add(new() { HeroConfigId = id, Favour = favour });
            Heroes.Recruit(Anna, "Hero5002");
            Heroes.Recruit(Anna, "Hero6101"); // the evolved form of Hero5001
        });
    }

    void ChooseInvitation()
    {
        Player.Until("PubRecruitPanel/CardPacks/Pack03/BtnSwitch");
        Picture("pub-letters");
        Player.Tap("PubRecruitPanel/CardPacks/Pack03/BtnSwitch");
        Player.Until("UISelPanel");
        Picture("pub-which-letter");
        // Indexes start at 0, so the tap below picks the second kind of invitation and needs at
        // least two in the list.
        var letters = PartsOf<CButton>("UISelPanel/Scroll/Content");
        Hand.Tap(letters[1].Owner);
        // A red point must still show that the other kind of invitation is free.
        Player.Until("PubRecruitPanel/CardPacks/Pack03/BtnSwitch/RedPoint");
        Picture("pub-other-letter");
    }

    /// <summary>
    /// Relies on the heroes set up by BuildPubAndMakeFriends: it expects exactly two friends and
    /// invites the second. Success shows as the same hero reveal that follows a won guest.
    /// </summary>
    void InviteFriend()
    {
        Player.Tap("PubRecruitPanel/BtnInviteHero");
        Player.Until("PubInviteHeroPanel");
        Assert.Equal(2, Friends().Count);
        Hand.Tap(Friends()[1].Owner);
        Picture("pub-friends");
        Player.Tap("PubInviteHeroPanel/UI/BtnInvite");
        Player.Until("GetHeroCradPanel");
    }

    /// <summary>
    /// Collects the cards afresh from the open window, so PubInviteHeroPanel must be showing before
    /// the call.
    /// </summary>
    static List<HeroItem> Friends()
    {
        var cards = PartsOf<HeroItem>("PubInviteHeroPanel/UI/NewHero/Content");
        return cards;
    }
}
