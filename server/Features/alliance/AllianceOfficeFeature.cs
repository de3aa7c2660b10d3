/*
 * Manages which offices an alliance has, what rights they carry, who holds them, which groups they
 * lead and how the leadership passes on. Register connects the orders to handlers that receive the
 * sender's alliance. Offices come from the table for the alliance's level plus those it created,
 * and are known by their ids, which members' rows refer to. Handlers that change something check
 * the player's rank, edit the rows, add to the log and then call UpdateMembers, so that the
 * members' own copies of office and rights follow the rows.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The offices of an alliance and their rights, the groups that officers lead, and the succession of the leader.
/// </summary>
sealed partial class AllianceOfficeFeature(LocalServer server) : IFeature
{
    /// <summary>A member, and their row in the alliance's table.</summary>
    sealed record Member(Player Player, AllianceMember Row)
    {
        /// <summary>
        /// Reads and writes go straight to the row, so setting this changes the alliance's data at
        /// once.
        /// </summary>
        public int Office
        {
            get => Row.Office;
            set => Row.Office = value;
        }
    }

    public void Register(Router router)
    {
        // The right only opens these orders; most handlers compare ranks as well. OnCreate
        // doesn't, so for it this entry is the sole check of authority. Resigning is not listed
        // because players act on themselves, and the handover orders that change something test
        // for the leader instead.
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_TABLE_MODIFY,
            AllianceOrders.CS_GUILD_ASSIGN_POS,
            AllianceOrders.CS_GUILD_MODIFY_PRIV,
            AllianceOrders.CS_GUILD_CREATE_POS,
            AllianceOrders.CS_GUILD_REPLACE_POS,
            AllianceOrders.CS_GUILD_EXPEL_POS,
            AllianceOrders.CS_GUILD_DELETE_POS
        );
        // MoveMember and OnClearGroup don't check this right themselves. They only make sure that
        // the group is the player's own.
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_GROUP_MANAGER,
            AllianceOrders.CS_GUILD_MOVE_TO_GROUP,
            AllianceOrders.CS_GUILD_MOVE_OUT_GROUP,
            AllianceOrders.CS_GUILD_CLEAR_GROUP_MEMBER
        );
        router.OnForMembers(AllianceOrders.CS_GUILD_REQUEST_POS_INFO, SendOffices);
        router.OnForMembers(AllianceOrders.CS_GUILD_REQUEST_POS_ASSIGN_INFO, SendAssignableOffices);
        router.OnForMembers<int>(AllianceOrders.CS_GUILD_REQUEST_POS_RIGHT, SendRights);
        router.OnForMembers<ChangeOfficeRights>(AllianceOrders.CS_GUILD_MODIFY_PRIV, OnChangeRights);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_CREATE_POS, OnCreate);
        router.OnForMembers<int>(AllianceOrders.CS_GUILD_DELETE_POS, OnDelete);

        router.OnForMembers<AppointMember>(AllianceOrders.CS_GUILD_ASSIGN_POS, OnAppoint);
        router.OnForMembers<ReplaceOfficeHolder>(AllianceOrders.CS_GUILD_REPLACE_POS, OnReplace);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_EXPEL_POS, OnRelieve);
        router.OnForMembers(AllianceOrders.CS_GUILD_LEAVE_POS, OnResign);

        router.OnForMembers(AllianceOrders.CS_GUILD_DEMISE_INFO, SendHandover);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_DO_DEMISE, OnBeginHandover);
        router.OnForMembers(AllianceOrders.CS_GUILD_CANCEL_DEMISE, OnCancelHandover);

        router.OnForMembers(AllianceOrders.CS_GUILD_REQUEST_GROUP_NUM, SendGroups);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_REQUEST_GROUP_MEM_DATA, SendGroupMembers);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, OnAddToGroup);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_MOVE_OUT_GROUP, OnRemoveFromGroup);
        router.OnForMembers(AllianceOrders.CS_GUILD_CLEAR_GROUP_MEMBER, OnClearGroup);

        // Handovers are finished by this timer, so the leader changes even if nobody in the
        // alliance sends an order.
        router.EverySecond(FinishHandovers);
    }

    /// <summary>Updates what all members know of their offices and rights, and confirms the order.</summary>
    void UpdateMembersAndConfirm(Session session, Alliance alliance, AllianceAnswers answer)
    {
        // Call this only after the rows have been changed, since the members' copies are made from
        // them.
        Alliances.UpdateMembers(server.World, alliance);
        session.Reply(answer, true);
    }

    /// <summary>Returns a member by name. They may have left while the officer was looking at the list.</summary>
    Member? FindMember(Alliance alliance, string name) =>
        server.World.PlayerNamed(name) is { } player && Alliances.MemberRow(alliance, player) is { } row
            ? new(player, row)
            : null;

    /// <summary>Returns whether the player's own office ranks above another one.</summary>
    static bool RanksAbove(Session session, Alliance alliance, int office) =>
        AllianceOffices.RanksAbove(
            Alliances.Office(Alliances.OfficeOf(alliance, session.Me))?.ColorLv,
            Alliances.Office(office)?.ColorLv
        );

    /// <summary>Returns whether the player may decide about the rights and the holder of an office.</summary>
    static bool CanManage(Session session, Alliance alliance, int office) =>
        office > AllianceOffices.Leader
        && OfficesOf(alliance).Contains(office)
        && RanksAbove(session, alliance, office);

    /// <summary>Tells a member that they were given an office or lost it.</summary>
    void NotifyMember(Session session, Alliance alliance, Player member, string text, int office) =>
        News.Tell(server, member, text, session.Me.Name, Alliances.WriteOffice(alliance, office));

    /// <summary>Adds an entry about members or offices to the alliance's log.</summary>
    static void AddToLog(Session session, Alliance alliance, AllianceLogEvent what, params string[] values) =>
        Alliances.AddToLog(alliance, session.Clock.Now, what, values);

    // ---------- offices

    /// <summary>Returns the offices that come with the alliance's level, and those that it created itself.</summary>
    static List<int> OfficesOf(Alliance alliance) =>
        [.. Alliances.Level(alliance.Level)?.AvailablePos.Select(int.Parse) ?? [], .. CustomOfficesOf(alliance)];

    /// <summary>
    /// The Offices table mixes two kinds of rows: offices the alliance created, marked Own, and
    /// rows that only hold changed rights for an office of the level. Without the filter, the
    /// second kind would be listed twice and count against the limit for created offices.
    /// </summary>
    static IEnumerable<int> CustomOfficesOf(Alliance alliance) =>
        alliance.Offices.Where(static office => office.Own).Select(static office => office.Office);

    /// <summary>
    /// Searches the members' rows for the office. The result is null if it is vacant, which callers
    /// use as the test for a free office.
    /// </summary>
    Player? HolderOf(Alliance alliance, int office) =>
        Alliances.MembersOf(server.World, alliance).FirstOrDefault(member => member.Row.Office == office).Player;

    void SendOffices(Session session, Alliance alliance)
    {
        // Both lists are built from this one list, so a portrait belongs to the office at the same
        // position. A vacant office has an empty holder and portrait 0.
        var offices = OfficesOf(alliance);
        session.Reply(
            AllianceAnswers.SC_GUILD_RESPONSE_POS_INFO,
            new OfficeList
            {
                Offices =
                [
                    .. offices.Select(office => new ListedOffice
                    {
                        Id = office,
                        Name = Alliances.NameOf(alliance, office),
                        IsCustom = Alliances.IsCustom(alliance, office),
                        Holder = HolderOf(alliance, office)?.Name ?? "",
                    }),
                ],
                Portraits = [.. offices.Select(office => HolderOf(alliance, office)?.Role.PhotoID ?? 0)],
            }
        );
    }

    /// <summary>
    /// Leaves out the leader's office, which passes on only by handover. Offices above the player's
    /// rank are still listed; CanAppoint decides when the order comes.
    /// </summary>
    void SendAssignableOffices(Session session, Alliance alliance) =>
        session.Reply(
            AllianceAnswers.SC_GUILD_RESPONSE_ASSIGN_POS_INFO,
            new AssignableOfficeList
            {
                Offices =
                [
                    .. OfficesOf(alliance)
                        .Where(static office => office != AllianceOffices.Leader)
                        .Select(office => new AssignableOffice
                        {
                            Id = office,
                            IsCustom = Alliances.IsCustom(alliance, office),
                            Name = Alliances.NameOf(alliance, office),
                            Holder = HolderOf(alliance, office)?.Name ?? "",
                        }),
                ],
            }
        );

    static void SendRights(Session session, Alliance alliance, int office)
    {
        // Rights are stored as bits in one number. The answer lists the granted ones by their enum
        // numbers, written as text.
        var rights = Alliances.RightsOf(alliance, office);
        var grantedRights = Enum.GetValues<EAllianceRight>().Where(right => OfficeRights.Has(rights, right));
        session.Reply(
            AllianceAnswers.SC_GUILD_RESPONSE_POS_RIGHT,
            new OfficeRightList { Office = office, Rights = [.. grantedRights.Select(static right => $"{(int)right}")] }
        );
    }

    /// <summary>
    /// The order names the rights to switch, not the full set wanted, so sending the same order
    /// twice can undo the change.
    /// </summary>
    void OnChangeRights(Session session, Alliance alliance, ChangeOfficeRights order)
    {
        var office = order.Office;
        if (!CanManage(session, alliance, office))
        {
            session.Refuse(AllianceRefusals.NoRight);
            return;
        }
        var oldRights = Alliances.RightsOf(alliance, office);
        var fixedRights = Alliances.RightsAlwaysOf(office) | Alliances.RightsNeverOf(office);
        // Rights that may not be switched are dropped without a refusal, and the rest still go
        // through. That depends on the office's present rights, on the player's own, and on those
        // that the office must always or may never have.
        var changedRights = order.Rights.Where(right =>
            OfficeRights.CanSwitch((EAllianceRight)right, oldRights, session.Role.GuildRight, fixedRights)
        );
        // XOR flips the chosen bits. Old rights 0110 with the switches 1010 give 1100; the log
        // below then reports 1000 as granted and 0010 as taken away.
        var newRights = oldRights ^ OfficeRights.Bits(changedRights);
        // An office whose rights were never changed may have no row yet. The new one isn't marked
        // Own, so it doesn't count as an office the alliance created.
        var settings = Alliances.SettingsOf(alliance, office) ?? alliance.Offices.Add(new() { Office = office });
        settings.Rights = newRights;
        AddToLog(
            session,
            alliance,
            AllianceLogEvent.RightsChanged,
            session.Me.Name,
            Alliances.WriteOffice(alliance, office),
            $"{newRights & ~oldRights}",
            $"{oldRights & ~newRights}"
        );
        UpdateMembersAndConfirm(session, alliance, AllianceAnswers.SC_GUILD_MODIFY_PRIV);
    }

    static void OnCreate(Session session, Alliance alliance, string typedName)
    {
        var name = typedName.Trim();
        var customOffices = CustomOfficesOf(alliance).ToList();
        // Without a table row for the level the limit is 0, so the first check refuses the order.
        var maxOffices = Alliances.Level(alliance.Level)?.CustomPosMax ?? 0;
        // Stays None unless the office is made. The answer at the end, which is sent after a
        // refusal too, takes its IsDone from this.
        var office = AllianceOffices.None;
        if (customOffices.Count >= maxOffices)
            session.Refuse(AllianceOffices.HasAllCustom, maxOffices);
        else if (!PlayerNames.Fits(name, PlayerNames.LongestOffice))
            session.Refuse(AllianceOffices.BadTitle);
        else
        {
            // Takes the number after the highest one in use. If FirstCustom were 100, the first
            // office would get 100, and with 100 and 102 in use the next would get 103. The
            // appended value also keeps Max from failing on an empty list.
            office = customOffices.Append(AllianceOffices.FirstCustom - 1).Max() + 1;
            alliance.Offices.Add(
                new()
                {
                    Office = office,
                    Own = true,
                    Name = name,
                }
            );
            AddToLog(
                session,
                alliance,
                AllianceLogEvent.OfficeMade,
                session.Me.Name,
                Alliances.WriteOffice(alliance, office)
            );
        }
        session.Reply(
            AllianceAnswers.SC_GUILD_CREATE_POS,
            new OfficeCreated
            {
                IsDone = office != AllianceOffices.None,
                Office = office,
                Name = name,
            }
        );
    }

    /// <summary>
    /// Abolishes an office that the alliance created and that ranks below the player's own. Offices
    /// that come with the level can't be deleted.
    /// </summary>
    void OnDelete(Session session, Alliance alliance, int office)
    {
        if (!Alliances.IsCustom(alliance, office) || !RanksAbove(session, alliance, office))
        {
            session.Refuse(AllianceRefusals.NoRight);
            session.Reply(AllianceAnswers.SC_GUILD_DELETE_POS, new OfficeAbolished { IsDone = false, Office = office });
            return;
        }
        // The log and the news come before the removal, while the alliance's row can still supply
        // the office's name. The holder also has to be looked up before the loop clears their
        // office.
        AddToLog(
            session,
            alliance,
            AllianceLogEvent.OfficeAbolished,
            session.Me.Name,
            Alliances.WriteOffice(alliance, office)
        );
        if (HolderOf(alliance, office) is { } holder)
            NotifyMember(session, alliance, holder, "UIAlliance_Relieved", office);
        // Clears both uses of the id, as office and as group. OnCreate can give the id out again,
        // and members who kept it would then belong to the new office.
        foreach (var member in alliance.Members)
        {
            if (member.Office == office)
                member.Office = AllianceOffices.None;
            if (member.Group == office)
                member.Group = Alliances.NoGroup;
        }
        // IsCustom has been checked above, so the office's row is expected to exist.
        alliance.Offices.Remove(Alliances.SettingsOf(alliance, office)!);
        // Runs after the row is gone, so the members' copies are made from the final state.
        Alliances.UpdateMembers(server.World, alliance);
        server.Rules.Feature<ChatFeature>().ForgetGroup(alliance, office);
        session.Reply(AllianceAnswers.SC_GUILD_DELETE_POS, new OfficeAbolished { IsDone = true, Office = office });
    }
}
