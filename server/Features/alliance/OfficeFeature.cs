/*
 * MemberOrders finds the player's alliance before a handler here runs. Handlers that change
 * something check the member, office or rank, change the alliance's rows, and then usually write
 * to the log, send news to whoever is affected and update the members. Offices are numbers, and a
 * group goes by the number of the office that leads it, so both have to be cleaned up when an
 * office goes. A handover takes time: an order stores the heir and the start on the alliance, and
 * a check each second completes it when the time is up.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The offices of an alliance and their rights, the groups that officers lead, and the succession of the leader.
/// </summary>
sealed class OfficeFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// Stored as the group of a member who is in none. Any other value is the number of the office
    /// that leads the group.
    /// </summary>
    const int NoGroup = 0;

    /// <summary>The number of the first office that an alliance creates itself.</summary>
    const int FirstOwnOffice = 100;

    const int MembersOnPage = 20;

    /// <summary>A member, and their row in the alliance's table.</summary>
    sealed record Member(Player Player, AllianceMember Row)
    {
        /// <summary>
        /// Reads and writes the row itself, so assigning an office here is the whole change. The
        /// record keeps no office of its own.
        /// </summary>
        public int Office
        {
            get => Row.Office;
            set => Row.Office = value;
        }
    }

    public void Register(Router router)
    {
        // The handlers check offices and ranks, but not this right. OnCreate doesn't look at the
        // player's office at all, so this list alone decides who may create one. A new order that
        // changes offices belongs here too.
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_TABLE_MODIFY,
            AllianceOrders.CS_GUILD_ASSIGN_POS,
            AllianceOrders.CS_GUILD_MODIFY_PRIV,
            AllianceOrders.CS_GUILD_CREATE_POS,
            AllianceOrders.CS_GUILD_REPLACE_POS,
            AllianceOrders.CS_GUILD_EXPEL_POS,
            AllianceOrders.CS_GUILD_DELETE_POS
        );
        // The group handlers take the player's own office as the group, without testing that it
        // may lead one. That condition is set here.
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

        // A handover begun at 1000 with a DemiseTime of 600 is completed by the first check at
        // 1600 or later. ReplaceLeader clears the heir, so it runs once for each handover.
        router.EverySecond(now =>
        {
            foreach (var alliance in server.World.All<Alliance>())
                if (alliance.Heir.Length > 0 && alliance.HandedOver + GameTables.Setting("DemiseTime") <= now)
                    ReplaceLeader(alliance, now);
        });
    }

    /// <summary>Updates what all members know of their offices and rights, and confirms the order.</summary>
    void Confirm(Session session, Alliance alliance, AllianceAnswers answer)
    {
        // Call this after the rows have changed, because the members are updated from the alliance
        // as it is now.
        Alliances.UpdateMembers(server.World, alliance);
        session.Reply(answer, true);
    }

    /// <summary>
    /// Sends two messages: the reason for the player to read, and a negative result for the order,
    /// which thus gets its answer on failure as well as on success.
    /// </summary>
    static void Refuse(Session session, AllianceAnswers answer, string reason)
    {
        session.Refuse(reason);
        session.Reply(answer, false);
    }

    /// <summary>
    /// Refuses an order about a player who is no member. They may have left while the officer was looking at the list.
    /// </summary>
    static void RefuseNoMember(Session session, AllianceAnswers answer) =>
        Refuse(session, answer, "UIAlliance_NoMember");

    static void RefuseNoRight(Session session, AllianceAnswers answer) => Refuse(session, answer, "UIAlliance_NoRight");

    /// <summary>
    /// Returns null both when nobody has this name and when the player isn't in this alliance. The
    /// callers treat the two alike.
    /// </summary>
    Member? FindMember(Alliance alliance, string name) =>
        server.World.PlayerNamed(name) is { } player && Alliances.MemberRow(alliance, player) is { } row
            ? new(player, row)
            : null;

    /// <summary>
    /// Goes by the member's office and not by the alliance's Leader field. ReplaceLeader changes
    /// both together.
    /// </summary>
    static bool IsLeader(Session session, Alliance alliance) =>
        Alliances.OfficeOf(alliance, session.Me) == Alliances.Leader;

    /// <summary>Returns whether the player's own office ranks above another one.</summary>
    static bool RanksAbove(Session session, Alliance alliance, int office) =>
        Alliances.Rank(Alliances.OfficeOf(alliance, session.Me)) < Alliances.Rank(office);

    /// <summary>
    /// Returns whether the player may give a member an office. Both the new office and the member's current one must
    /// rank below the player's.
    /// </summary>
    static bool CanAppoint(Session session, Alliance alliance, Member member, int office) =>
        office > Alliances.Leader
        && OfficesOf(alliance).Contains(office)
        && RanksAbove(session, alliance, office)
        && RanksAbove(session, alliance, member.Office);

    /// <summary>Tells a member that they were given an office or lost it.</summary>
    void NotifyMember(Session session, Alliance alliance, Player member, string text, int office) =>
        News.Tell(server, member, text, session.Me.Name, Alliances.WriteOffice(alliance, office));

    /// <summary>Adds an entry about members or offices to the alliance's log.</summary>
    static void AddToLog(Session session, Alliance alliance, AllianceNews news, params string[] values) =>
        Alliances.Tell(alliance, session.Clock.Now, news, AliLogEventType.Member, values);

    // ---------- offices

    /// <summary>Returns the offices that come with the alliance's level, and those that it created itself.</summary>
    static List<int> OfficesOf(Alliance alliance) =>
        [.. Alliances.Level(alliance.Level)?.AvailablePos.Select(int.Parse) ?? [], .. OwnOfficesOf(alliance)];

    /// <summary>
    /// The filter is needed because Offices also has rows for offices that come with the level,
    /// once their rights have been changed. See OnChangeRights.
    /// </summary>
    static IEnumerable<int> OwnOfficesOf(Alliance alliance) =>
        alliance.Offices.Where(static office => office.Own).Select(static office => office.Office);

    /// <summary>
    /// Also false for a number that no office has, so OnDelete needs no separate check for that.
    /// </summary>
    static bool IsOwn(Alliance alliance, int office) => OwnOfficesOf(alliance).Contains(office);

    /// <summary>
    /// WriteOffice gives "id;name;own", so the name is the second part.
    /// </summary>
    static string NameOf(Alliance alliance, int office) => Alliances.WriteOffice(alliance, office).Split(';')[1];

    /// <summary>
    /// Without a holder, FirstOrDefault gives an empty tuple whose Player is null, so the result is
    /// null. Ask about real offices: for NoOffice this would return whichever member without an
    /// office comes first.
    /// </summary>
    Player? HolderOf(Alliance alliance, int office) =>
        Alliances.MembersOf(server.World, alliance).FirstOrDefault(member => member.Row.Office == office).Player;

    void SendOffices(Session session, Alliance alliance)
    {
        // Offices and Portraits are both built from this list, so entries at the same position
        // belong together. A vacant office keeps its place, with an empty holder and portrait 0.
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
                        Name = NameOf(alliance, office),
                        IsOwn = IsOwn(alliance, office),
                        Holder = HolderOf(alliance, office)?.Name ?? "",
                    }),
                ],
                Portraits = [.. offices.Select(office => HolderOf(alliance, office)?.Role.PhotoID ?? 0)],
            }
        );
    }

    /// <summary>
    /// The leader's office is left out, because it passes on by a handover and CanAppoint refuses
    /// it. The list isn't narrowed to offices below the player's; CanAppoint checks the rank when
    /// an order comes.
    /// </summary>
    void SendAssignableOffices(Session session, Alliance alliance) =>
        session.Reply(
            AllianceAnswers.SC_GUILD_RESPONSE_ASSIGN_POS_INFO,
            new AssignableOfficeList
            {
                Offices =
                [
                    .. OfficesOf(alliance)
                        .Where(static office => office != Alliances.Leader)
                        .Select(office => new AssignableOffice
                        {
                            Id = office,
                            IsOwn = IsOwn(alliance, office),
                            Name = NameOf(alliance, office),
                            Holder = HolderOf(alliance, office)?.Name ?? "",
                        }),
                ],
            }
        );

    static void SendRights(Session session, Alliance alliance, int office)
    {
        // Right number n is bit n of this value. For example, binary 1010 grants rights 1 and 3.
        // Bits without a value in EAllianceRight are left out of the answer.
        var rights = Alliances.RightsOf(alliance, office);
        var grantedRights = Enum.GetValues<EAllianceRight>().Where(right => (rights >> (int)right & 1) == 1).ToList();
        session.Reply(
            AllianceAnswers.SC_GUILD_RESPONSE_POS_RIGHT,
            new OfficeRightList
            {
                Office = office,
                Count = grantedRights.Count,
                Rights = [.. grantedRights.Select(static right => $"{(int)right}")],
            }
        );
    }

    void OnChangeRights(Session session, Alliance alliance, ChangeOfficeRights order)
    {
        var office = order.Office;
        // This refuses changes to the leader's rights, to offices that don't exist, and to offices
        // of the player's own rank or above. Nobody can change the rights of their own office, as
        // it doesn't rank above itself.
        if (
            office <= Alliances.Leader
            || !OfficesOf(alliance).Contains(office)
            || !RanksAbove(session, alliance, office)
        )
        {
            session.Refuse("UIAlliance_NoRight");
            return;
        }
        // The old value is kept, because both the switching and the log entry below compare with
        // it.
        var oldRights = Alliances.RightsOf(alliance, office);
        var playersRights = Alliances.RightsOf(alliance, Alliances.OfficeOf(alliance, session.Me));
        // The order names the rights to switch, not the full set that the office should have.
        // Those that CanSwitch rejects are dropped without a message, and the others still take
        // effect.
        var changedRights = Enum.GetValues<EAllianceRight>()
            .Select(static right => (int)right)
            .Where(right =>
                order.Rights.Contains(right)
                && OfficeRights.CanSwitch(
                    right,
                    oldRights,
                    playersRights,
                    Alliances.RightsAlwaysOf(office),
                    Alliances.RightsNeverOf(office)
                )
            );
        // Exclusive or turns each chosen right to its opposite. With old rights 0110 and changes
        // 0011 the result is 0101: right 0 is gained, right 1 is lost, and right 2 stays.
        var newRights = oldRights ^ OfficeRights.Bits(changedRights);
        // If no row is found for the office, one is added to hold its rights. Own isn't set on it,
        // so the office doesn't count towards CustomPosMax and can't be deleted.
        var settings = Alliances.OwnOffice(alliance, office) ?? alliance.Offices.Add(new() { Office = office });
        settings.Rights = newRights;
        // The last two values are bit sets, first of the rights gained and then of those lost. In
        // the example above they are 1 and 2.
        AddToLog(
            session,
            alliance,
            AllianceNews.RightsChanged,
            session.Me.Name,
            Alliances.WriteOffice(alliance, office),
            $"{newRights & ~oldRights}",
            $"{oldRights & ~newRights}"
        );
        Confirm(session, alliance, AllianceAnswers.SC_GUILD_MODIFY_PRIV);
    }

    static void OnCreate(Session session, Alliance alliance, string typedName)
    {
        // The trimmed name is the one that is checked, stored and sent back.
        var name = typedName.Trim();
        var ownOffices = OwnOfficesOf(alliance).ToList();
        // If there is no entry for the level, the limit is 0 and the order is refused.
        var maxOffices = Alliances.Level(alliance.Level)?.CustomPosMax ?? 0;
        // Stays 0 if nothing is created, which the answer turns into IsDone. Created offices are
        // numbered from FirstOwnOffice, so 0 can't be one of them.
        var office = 0;
        if (ownOffices.Count >= maxOffices)
            session.Refuse("UIAlliance_Offices", maxOffices);
        else if (!PlayerNames.Fits(name, PlayerNames.LongestOffice))
            session.Refuse("AllianceAuthor0011"); // "This title can't be used."
        else
        {
            // The new number is one above the highest in use. The appended 99 makes the first
            // office 100, and keeps Max from failing on an empty list. With 100 and 102 in use the
            // next is 103, so gaps aren't filled, but the number of a deleted highest office is
            // given out again.
            office = ownOffices.Append(FirstOwnOffice - 1).Max() + 1;
            alliance.Offices.Add(
                new()
                {
                    Office = office,
                    Own = true,
                    Name = name,
                }
            );
            // The log comes after the row is added, because WriteOffice gets just the number and
            // has to find the name in the alliance.
            AddToLog(
                session,
                alliance,
                AllianceNews.OfficeMade,
                session.Me.Name,
                Alliances.WriteOffice(alliance, office)
            );
        }
        session.Reply(
            AllianceAnswers.SC_GUILD_CREATE_POS,
            new OfficeCreated
            {
                IsDone = office != 0,
                Office = office,
                Name = name,
            }
        );
    }

    void OnDelete(Session session, Alliance alliance, int office)
    {
        // Offices that come with the level can't be deleted, whatever the player's rank.
        if (!IsOwn(alliance, office) || !RanksAbove(session, alliance, office))
        {
            session.Refuse("UIAlliance_NoRight");
            session.Reply(AllianceAnswers.SC_GUILD_DELETE_POS, new OfficeAbolished { IsDone = false, Office = office });
            return;
        }
        // The log entry and the holder's news are written while the row still exists, because
        // WriteOffice needs its name.
        AddToLog(
            session,
            alliance,
            AllianceNews.OfficeAbolished,
            session.Me.Name,
            Alliances.WriteOffice(alliance, office)
        );
        // The holder is found by the office in their row, so this must come before the loop that
        // clears it.
        if (HolderOf(alliance, office) is { } holder)
            NotifyMember(session, alliance, holder, "UIAlliance_Relieved", office);
        // The holder loses the office, and the members of the group that it led become free.
        // Without this, they would belong to the next office that gets the same number.
        foreach (var member in alliance.Members)
        {
            if (member.Office == office)
                member.Office = Alliances.NoOffice;
            if (member.Group == office)
                member.Group = NoGroup;
        }
        // The row exists, because IsOwn has found it above.
        alliance.Offices.Remove(Alliances.OwnOffice(alliance, office)!);
        // Confirm isn't used here, because this answer also carries the number of the office.
        Alliances.UpdateMembers(server.World, alliance);
        session.Reply(AllianceAnswers.SC_GUILD_DELETE_POS, new OfficeAbolished { IsDone = true, Office = office });
    }

    // ---------- appointments

    void OnAppoint(Session session, Alliance alliance, AppointMember order)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_ASSIGN_POS;
        var member = FindMember(alliance, order.Member);
        var office = order.Office;
        // An office that is held is refused here, and has to go through OnReplace. A member who
        // already has a lower office than the player's can be appointed to another, and the former
        // one falls vacant.
        if (member is null)
            RefuseNoMember(session, answer);
        else if (HolderOf(alliance, office) is not null || !CanAppoint(session, alliance, member, office))
            RefuseNoRight(session, answer);
        else
        {
            member.Office = office;
            AddToLog(
                session,
                alliance,
                AllianceNews.Appointed,
                session.Me.Name,
                member.Player.Name,
                Alliances.WriteOffice(alliance, office)
            );
            NotifyMember(session, alliance, member.Player, "UIAlliance_Appointed", office);
            Confirm(session, alliance, answer);
        }
    }

    void OnReplace(Session session, Alliance alliance, ReplaceOfficeHolder order)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_REPLACE_POS_RESULT;
        var office = order.Office;
        var oldHolder = FindMember(alliance, order.Holder);
        var newHolder = FindMember(alliance, order.NewHolder);
        // The order names the holder whom the player saw. If that member has left or no longer has
        // the office, the order is refused instead of relieving somebody else. The rank check on
        // the office covers the old holder too.
        if (newHolder is null)
            RefuseNoMember(session, answer);
        else if (oldHolder?.Office != office || !CanAppoint(session, alliance, newHolder, office))
            RefuseNoRight(session, answer);
        else
        {
            // The old holder is cleared first. If the order names the same member twice, the
            // reverse order would leave the office vacant.
            oldHolder.Office = Alliances.NoOffice;
            newHolder.Office = office;
            AddToLog(
                session,
                alliance,
                AllianceNews.Replaced,
                oldHolder.Player.Name,
                newHolder.Player.Name,
                Alliances.WriteOffice(alliance, office)
            );
            NotifyMember(session, alliance, oldHolder.Player, "UIAlliance_Relieved", office);
            NotifyMember(session, alliance, newHolder.Player, "UIAlliance_Appointed", office);
            Confirm(session, alliance, answer);
        }
    }

    void OnRelieve(Session session, Alliance alliance, string name)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_EXPEL_POS_RESULT;
        var member = FindMember(alliance, name);
        // The member's current office is passed as the one to give, so the check asks whether it
        // exists and ranks below the player's. The leader can't be relieved this way.
        if (member is null)
            RefuseNoMember(session, answer);
        else if (!CanAppoint(session, alliance, member, member.Office))
            RefuseNoRight(session, answer);
        else
        {
            // Kept for the log and the news, which name the office after the row has been cleared.
            var office = member.Office;
            member.Office = Alliances.NoOffice;
            AddToLog(
                session,
                alliance,
                AllianceNews.Relieved,
                session.Me.Name,
                member.Player.Name,
                Alliances.WriteOffice(alliance, office)
            );
            NotifyMember(session, alliance, member.Player, "UIAlliance_Relieved", office);
            Confirm(session, alliance, answer);
        }
    }

    void OnResign(Session session, Alliance alliance)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_LEAVE_POS_RESULT;
        // The row exists, because the alliance was found through this player's membership.
        var member = Alliances.MemberRow(alliance, session.Me)!;
        var office = member.Office;
        // The leader can't resign, and has to hand over the leadership instead. No rank is
        // checked, as the office is the player's own.
        if (office <= Alliances.Leader)
        {
            RefuseNoRight(session, answer);
            return;
        }
        member.Office = Alliances.NoOffice;
        AddToLog(
            session,
            alliance,
            AllianceNews.GaveUpOffice,
            session.Me.Name,
            Alliances.WriteOffice(alliance, office)
        );
        Confirm(session, alliance, answer);
    }

    // ---------- handover of the leadership

    void SendHandover(Session session, Alliance alliance) =>
        session.Reply(
            AllianceAnswers.SC_GUILD_DEMISE_INFO,
            new LeadershipHandover
            {
                StartedAt = alliance.HandedOver,
                Heir = server.World.PlayerBy(alliance.Heir)?.Name ?? "",
            }
        );

    void OnBeginHandover(Session session, Alliance alliance, string name)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_REQUEST_DEMISE;
        var heir = FindMember(alliance, name)?.Player;
        // The heir has to be a member now, but may still leave before the time is up, so
        // ReplaceLeader checks again.
        if (heir is null)
            RefuseNoMember(session, answer);
        else if (!IsLeader(session, alliance) || heir == session.Me)
            RefuseNoRight(session, answer);
        else
        {
            // NotifyHeir writes to whoever is stored as the heir, so a former one must be told
            // before the field is overwritten.
            if (alliance.Heir != heir.Uid)
                NotifyHeir(session, alliance, "UIAlliance_OtherHeir");
            alliance.Heir = heir.Uid;
            // Choosing the same heir again starts the waiting time anew.
            alliance.HandedOver = session.Clock.Now;
            NotifyHeir(session, alliance, "UIAlliance_WillLead");
            Confirm(session, alliance, answer);
        }
    }

    void OnCancelHandover(Session session, Alliance alliance)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_CANCEL_DEMISE_RESULT;
        if (!IsLeader(session, alliance))
        {
            RefuseNoRight(session, answer);
            return;
        }
        // The heir is told before EndHandover, which clears the field that NotifyHeir reads.
        NotifyHeir(session, alliance, "UIAlliance_LeadsOn");
        EndHandover(alliance);
        Confirm(session, alliance, answer);
    }

    /// <summary>
    /// The empty heir is what stops the check each second, and SendHandover reports both fields.
    /// </summary>
    static void EndHandover(Alliance alliance)
    {
        alliance.Heir = "";
        alliance.HandedOver = 0;
    }

    /// <summary>Sends news to the next leader, if one has been chosen.</summary>
    void NotifyHeir(Session session, Alliance alliance, string text)
    {
        if (server.World.PlayerBy(alliance.Heir) is { } heir)
            News.Tell(server, heir, text, session.Me.Name, alliance.Name);
    }

    void ReplaceLeader(Alliance alliance, long now)
    {
        // Both players are looked up first, because EndHandover clears the heir.
        var oldLeader = server.World.PlayerBy(alliance.Leader);
        var newLeader = server.World.PlayerBy(alliance.Heir);
        // The handover ends even if the heir has left the alliance. Otherwise it would stay due
        // and be tried again each second. In that case the old leader stays in office.
        EndHandover(alliance);
        if (newLeader is null || Alliances.MemberRow(alliance, newLeader) is not { } newMembership)
            return;
        // A missing old leader doesn't stop the handover. If they are still a member, they go on
        // without an office.
        if (oldLeader is not null && Alliances.MemberRow(alliance, oldLeader) is { } oldMembership)
            oldMembership.Office = Alliances.NoOffice;
        // The leader is recorded twice, and the two must agree: IsLeader reads the office, and the
        // next handover finds the old leader by the alliance's field. Any office that the new
        // leader had falls vacant.
        newMembership.Office = Alliances.Leader;
        alliance.Leader = newLeader.Uid;
        // This writes to the log directly, because AddToLog needs a session and the timer has
        // none.
        Alliances.Tell(
            alliance,
            now,
            AllianceNews.HandedOver,
            AliLogEventType.Member,
            oldLeader?.Name ?? "",
            newLeader.Name
        );
        Alliances.UpdateMembers(server.World, alliance);
        News.Tell(server, newLeader, "UIAlliance_Leads", alliance.Name);
        foreach (var member in Alliances.OnlineMembersOf(server, alliance))
            member.Reply(AllianceAnswers.SC_GUILD_DEMISE_HEADER, true);
    }

    // ---------- groups

    /// <summary>
    /// Sends the groups, one for each officer who has the right to lead one. The last entry counts the members without
    /// a group.
    /// </summary>
    void SendGroups(Session session, Alliance alliance)
    {
        // An office that may lead a group but has no holder gets no entry, so the counts needn't
        // add up to all members.
        var groups = new List<ListedGroup>();
        foreach (var office in OfficesOf(alliance))
            if (Alliances.LeadsGroup(alliance, office) && HolderOf(alliance, office) is { } leader)
                groups.Add(
                    new()
                    {
                        Office = Alliances.WriteOffice(alliance, office),
                        Leader = leader.Name,
                        Members = MembersOfGroup(alliance, office).Count(),
                    }
                );
        groups.Add(
            new()
            {
                Office = "",
                Leader = "",
                Members = MembersOfGroup(alliance, NoGroup).Count(),
            }
        );
        session.Reply(AllianceAnswers.SC_GUILD_RESPONSE_GROUP_NUM_INFO, new GroupList { Groups = groups });
    }

    /// <param name="group">The office that leads the group, or <see cref="NoGroup"/>.</param>
    IEnumerable<(Player Player, AllianceMember Row)> MembersOfGroup(Alliance alliance, int group) =>
        Alliances.MembersOf(server.World, alliance).Where(member => Alliances.GroupOf(alliance, member.Row) == group);

    void SendGroupMembers(Session session, Alliance alliance, string leadingOffice)
    {
        // The office is written as "id;name;own", or empty for members without a group.
        var group = int.TryParse(leadingOffice.Split(';')[0], out var office) ? office : NoGroup;
        // Send at least one page, because the client waits for it.
        var pages = MembersOfGroup(alliance, group).Chunk(MembersOnPage).DefaultIfEmpty([]).ToList();
        // Pages are numbered from 0, and each carries the total. A group of 45 gives pages 0, 1
        // and 2 of 3, with 20, 20 and 5 members.
        foreach (var (page, members) in pages.Index())
            session.Reply(
                AllianceAnswers.SC_GUILD_RESPONSE_GROUP_MEM_INFO,
                new GroupMemberPage
                {
                    Pages = pages.Count,
                    Page = page,
                    Members = [.. members.Select(member => Describe(alliance, member.Player, member.Row, group))],
                }
            );
    }

    /// <summary>
    /// The test for NoGroup keeps anyone from being marked as a leader in the list of members
    /// without a group, whatever number their office has.
    /// </summary>
    static ListedGroupMember Describe(Alliance alliance, Player player, AllianceMember member, int group) =>
        new()
        {
            Scores = AllianceFeature.ScoresOf(player, member),
            Role = group != NoGroup && member.Office == group ? ListedGroupMember.Leads : 0,
            Level = player.Role.Level,
            Nobility = player.Role.PlayerNobility,
            Office = Alliances.WriteOffice(alliance, member.Office),
            WeekAttackPoints = member.WeekAttack,
            AttackPoints = player.Role.HistoryAtkCityValue,
        };

    void OnAddToGroup(Session session, Alliance alliance, string name) =>
        MoveMember(session, alliance, name, isJoining: true);

    void OnRemoveFromGroup(Session session, Alliance alliance, string name) =>
        MoveMember(session, alliance, name, isJoining: false);

    /// <summary>Takes a member into the group that the player leads, or removes them from it.</summary>
    void MoveMember(Session session, Alliance alliance, string name, bool isJoining)
    {
        var answer = isJoining
            ? AllianceAnswers.SC_GUILD_BE_MOVE_TO_GROUP_RESULT
            : AllianceAnswers.SC_GUILD_BE_MOVE_OUT_GROUP_RESULT;
        // A group has the number of its leader's office, so the player's own office says which
        // group is meant. The order itself names just the member.
        var ownGroup = Alliances.OfficeOf(alliance, session.Me);
        // A member must be free to join, and in the player's own group to be removed. For an
        // officer with office 5, joining changes the group from 0 to 5, and removal from 5 to 0.
        var neededGroup = isJoining ? NoGroup : ownGroup;
        var member = FindMember(alliance, name);
        if (member is null)
            RefuseNoMember(session, answer);
        // Members who lead a group, or belong to that of another officer, can't be moved.
        else if (
            Alliances.LeadsGroup(alliance, member.Office)
            || Alliances.GroupOf(alliance, member.Row) != neededGroup
        )
            RefuseNoRight(session, answer);
        else
        {
            member.Row.Group = isJoining ? ownGroup : NoGroup;
            AddToLog(
                session,
                alliance,
                isJoining ? AllianceNews.IntoGroup : AllianceNews.OutOfGroup,
                session.Me.Name,
                member.Player.Name,
                Alliances.WriteOffice(alliance, ownGroup)
            );
            Confirm(session, alliance, answer);
        }
    }

    void OnClearGroup(Session session, Alliance alliance)
    {
        // As in MoveMember, the player's own office is the group, so officers can clear no group
        // but their own.
        var group = Alliances.OfficeOf(alliance, session.Me);
        foreach (var member in alliance.Members.Where(member => member.Group == group))
            member.Group = NoGroup;
        // The order is confirmed even if the group was empty already.
        Confirm(session, alliance, AllianceAnswers.SC_GUILD_CLEAR_GROUP_RESULT);
    }
}
