/// <summary>Officers of an alliance change its settings, and the rights of its offices.</summary>
public sealed class AllianceOfficesJourney : ServerJourney
{
    // The numbers of two offices in the table "PositionConf".
    const int Marshal = 2;
    const int Envoy = 3;

    const string CloseRights = "AllianceAuthor/UIFrame/btnClose";

    /// <summary>
    /// The three steps build on each other. The first leaves the rights page open with the Envoy
    /// chosen and the change saved, the second makes a new change in that same page before Anna
    /// loses her office, and the third has to appoint her again before it can begin.
    /// </summary>
    [Fact]
    public void Unsaved_rights_are_asked_about_unless_the_office_was_lost()
    {
        BeginNewRole();
        using var carl = TestClient.Settled(Server, "Carl", API.Role.BornRegion);
        Server.Loop.Ask(() => Server.FoundAlliance("Foxes", "Carl", "Anna"));
        Assert.Null(
            carl.Refusal(AllianceOrders.CS_GUILD_ASSIGN_POS, new AppointMember { Member = "Anna", Office = Marshal })
        );
        Assert.Null(
            carl.Refusal(
                AllianceOrders.CS_GUILD_MODIFY_PRIV,
                new ChangeOfficeRights { Office = Marshal, Rights = [(int)EAllianceRight.GUILD_AUZ_TABLE_MODIFY] }
            )
        );
        Player.Until(
            static () => API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_TABLE_MODIFY),
            "The player was not given the right to change offices"
        );
        ChangeARightAndSaveItWhenAsked();
        LoseTheOfficeWhileAsked(carl);
        LoseTheRightToSeeApplicants(carl);
    }

    void ChangeARightAndSaveItWhenAsked()
    {
        API.UIService.Open<AllianceAuthorService>();
        Player.Until("PositionCell");
        Hand.Tap(
            Cell<PositionCell, AllianceAuthor.PositionCellInfo>("OfficialPosition", static office => office.ID == Envoy)
                .GetChild("Bg")!
        );
        // The choice of an office decides whose rights are shown, so the test waits a moment
        // before it taps one of them.
        Player.Wait(0.5);
        ToggleRight(EAllianceRight.GUILD_AUZ_EXPEL_MEMBER);
        Player.Tap(CloseRights);
        Player.Until("MessagePanel");
        Picture("alliance-unsaved");
        // The answer "No" leaves the page open with the change still in it, and the button below
        // then saves it.
        Player.AnswerMessage("No");
        Player.UntilGone("MessagePanel");
        Player.Tap("AllianceAuthor/Authorization/BtnConfirm");
        // The rights are a bit field: the shift moves the wanted bit to the lowest place, and & 1
        // drops the others. A right numbered 3 in the value 10 gives 10 >> 3 = 1, so it is set.
        // The Envoy must lack the right at first, since the tap toggles it.
        Player.Until(
            () =>
                Server.Loop.Ask(() =>
                    Alliances.RightsOf(Alliances.Named(Server.World, "Foxes")!, Envoy)
                        >> (int)EAllianceRight.GUILD_AUZ_EXPEL_MEMBER
                    & 1
                ) == 1,
            "The right was not saved"
        );
        // A missing button does not match the pattern, so it does not count as disabled. The wait
        // also makes sure that saving is finished before the next step makes a new change.
        Player.Until(
            static () =>
                SceneView.Find("AllianceAuthor/Authorization/BtnConfirm")?.Get<CButton>() is { Interactable: false },
            "The button stays enabled after saving"
        );
    }

    /// <summary>The window asks about unsaved changes, and closes when they can no longer be saved.</summary>
    void LoseTheOfficeWhileAsked(TestClient carl)
    {
        ToggleRight(EAllianceRight.GUILD_AUZ_EXPEL_MEMBER);
        Player.Tap(CloseRights);
        Player.Until("MessagePanel");
        // Carl takes the office away while the question is open, so the question and the page must
        // both go without an answer from the player.
        Assert.Null(carl.Refusal(AllianceOrders.CS_GUILD_EXPEL_POS, "Anna"));
        Player.Until(
            static () => SceneView.Find("AllianceAuthor") is null && SceneView.Find("MessagePanel") is null,
            "The rights page stays open without the office"
        );
    }

    /// <summary>All members can see the list of members, but only some can see the applicants.</summary>
    void LoseTheRightToSeeApplicants(TestClient carl)
    {
        const string members = "AllianceMember/UIFrame/";
        Assert.Null(
            carl.Refusal(AllianceOrders.CS_GUILD_ASSIGN_POS, new AppointMember { Member = "Anna", Office = Marshal })
        );
        Player.Until(
            static () => API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_ADD_MEMBER),
            "The player was not given the right to take in members"
        );
        API.UIService.Open<AllianceMemberService>();
        Player.Tap(members + "TabGroup/TabButtonApply");
        Player.Until(members + "Apply");
        Assert.Null(carl.Refusal(AllianceOrders.CS_GUILD_EXPEL_POS, "Anna"));
        // The applicants' page was open when the right was lost, so the window has to switch to
        // the member list by itself.
        Player.Until(members + "Member/Scroll");
        Assert.False(SceneView.Find(members + "TabGroup/TabButtonApply") is { Active: true });
    }

    void ToggleRight(EAllianceRight right) =>
        Hand.Tap(
            Cell<PriorityCell, AllianceAuthor.PriorityCellInfo>("Authorization", row => row.PriorityID == (int)right)
                .GetChild("CToggle")!
        );

    /// <summary>
    /// Finds a cell by its data and not by its position. The cast throws if a cell holds data of
    /// another type, and Single throws unless exactly one cell fits.
    /// </summary>
    static TCell Cell<TCell, T>(string list, Func<T, bool> which)
        where TCell : ScrollCellBase =>
        CellsOf<TCell>($"AllianceAuthor/{list}/Scroll").Single(cell => which((T)cell.GetData()!));

    [Fact]
    public void Two_officers_can_change_settings_without_undoing_each_others_choices()
    {
        const string openSettings = "AlliancePanel/Main/Btns/BtnGroup/BtnSetting";
        const string closeToNewMembers = "AllianceSetting/Setting/Item2/CToggle";
        const int neededLevel = 7;
        BeginNewRole();
        var owls = Server.Loop.Ask(() => Server.FoundAlliance("Owls", "Anna"));
        UntilMemberOf("Owls");
        API.DataService.Running<AllianceService>()!.OpenWindow();
        Player.Tap(openSettings);
        Player.Tap(closeToNewMembers);
        // A direct change of the world plays the other officer while the player's own choice is
        // still unsaved. The level must differ from the one at the start, or the wait below would
        // pass at once.
        Server.Loop.Ask(() => owls.ApplyLevel = neededLevel);
        Player.Until(
            static () =>
                TextOf("AllianceSetting/Setting/Item1/Label")
                == API.Text.GetUIString("UIAllianceSetting01", neededLevel),
            "The other officer's choice does not show"
        );
        // Closing the window is what saves the player's choice. The level must still be 7
        // afterwards; it would be lost if the window sent back the settings it had read when it
        // was opened.
        Player.Tap("AllianceSetting/UIFrame/btnClose");
        Player.Until(() => Server.Loop.Ask(() => owls.Closed), "The player's own choice was lost");
        Assert.Equal(neededLevel, Server.Loop.Ask(() => owls.ApplyLevel));
        Player.Tap(openSettings);
        Player.Until(closeToNewMembers);
        Assert.True(IsOn(closeToNewMembers));
    }
}
