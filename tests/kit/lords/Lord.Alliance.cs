using Common;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

public sealed partial class Lord
{
    bool IsMember => Role.Text("GuildName") != "";

    /// <summary>Founds an alliance, if the lord can pay for it and isn't in one.</summary>
    public void FoundAlliance(string name, string shortName)
    {
        if (!IsMember && HasTime && Money(Copper) >= GameSetting(JoinRules.FoundingPriceSetting))
            Do(AllianceOrders.CS_GUILD_CREATE, new FoundAlliance { Name = name, ShortName = shortName });
    }

    /// <summary>
    /// Asks to join this alliance, once a day at most. If the lord is already an officer of an alliance, they resign
    /// from that office instead.
    /// </summary>
    public void JoinAlliance(string name)
    {
        if (!HasTime || DidToday())
            return;
        NoteToday();
        if (Role.Int("GuildPosition") > AllianceOffices.Leader)
            Do(AllianceOrders.CS_GUILD_LEAVE_POS);
        if (IsMember)
            return;
        Ask(AllianceOrders.CS_GUILD_SEARCH, Wide(name));
        if (State.Answer<AllianceSearchResult>(AllianceAnswers.SC_GUILD_SEARCH_RESULT) is { Alliances.Count: > 0 })
            Do(AllianceOrders.CS_GUILD_APPLY_JOIN, Wide(name));
    }

    /// <summary>
    /// Plays a lord who often changes alliances. Depending on the day, the lord leaves or dissolves one, founds one
    /// alone, or asks to join another.
    /// </summary>
    public void Wander(string name)
    {
        const string own = "Loners";
        const int cycle = 12; // days
        if (!HasTime || DidToday())
            return;
        NoteToday();
        if (Role.Text("GuildName") == own)
            Do(AllianceOrders.CS_GUILD_DISMISS);
        else if (IsMember && Diary.Day % cycle == 0)
            Do(AllianceOrders.CS_GUILD_QUIT);
        else if (!IsMember && Diary.Day % cycle is > 0 and < 4)
            FoundAlliance(own, "LONE");
        else if (!IsMember && Do(AllianceOrders.CS_GUILD_APPLY_JOIN, Wide(name)) && Diary.Day % 2 == 0)
            Do(AllianceOrders.CS_GUILD_CANCEL_APPLY_JOIN, Wide(name));
    }

    /// <summary>
    /// Gives the alliance all items of the kind "AllianceOrder". Also gives it the lord's medals, except for one of
    /// each kind.
    /// </summary>
    public void Donate()
    {
        if (!IsMember || !HasTime)
            return;
        if (State.CardCount(ItemIds.AllianceOrder) > 0)
            Do(
                CS_ITEM.CS_SUB_MSG_USE_ITEM,
                new UseItem
                {
                    Item = ItemIds.AllianceOrder,
                    Amount = State.CardCount(ItemIds.AllianceOrder),
                    Choice = "",
                }
            );
        foreach (
            var medal in Table("DonateAward")
                .Rows.Select(static row => row["ConfigID"])
                .Where(medal => State.CardCount(medal) > 1)
        )
            Do(
                CS_ITEM.CS_SUB_MSG_USE_DONATE_ITEM,
                new DonateMedals { Medal = medal, Amount = State.CardCount(medal) - 1 }
            );
    }

    /// <summary>
    /// Leads the alliance: answers applications, and once a day takes the next step of an agenda and answers other
    /// alliances.
    /// </summary>
    /// <param name="neighbour">The alliance with which the lord's own begins and ends relations.</param>
    public void Lead(string neighbour)
    {
        if (!IsMember || !HasTime)
            return;
        AnswerApplicants();
        if (DidToday())
            return;
        NoteToday();
        Ask(AllianceOrders.CS_GUILD_MEMBER_NAME);
        var members = State.Answer<MemberNameList>(AllianceAnswers.SC_GUILD_MEMBER_NAME)?.Members ?? [];
        var others = members.FindAll(member => member.Name != Name).ConvertAll(static member => member.Name);
        Action[] agenda = [.. StepsInside(others), .. StepsOutside(neighbour)];
        // Leaders go through the same agenda, but not on the same days.
        agenda[(Diary.Day + habit.Lord.Length) % agenda.Length]();
        AnswerAlliances();
    }

    /// <summary>Accepts those who want to join, or declines them on every third day.</summary>
    void AnswerApplicants()
    {
        var answer = Diary.Day % 3 == 2 ? AllianceOrders.CS_GUILD_REFUSE_APPLY : AllianceOrders.CS_GUILD_ACCEPT_APPLY;
        Ask(AllianceOrders.CS_GUILD_APPLY_LIST);
        foreach (var applicant in State.Answer<ApplicantList>(AllianceAnswers.SC_GUILD_APPLY_LIST)?.Applicants ?? [])
            Do(answer, Wide(applicant.Name));
    }

    /// <summary>Returns the steps of the leader's agenda that are about the alliance itself.</summary>
    /// <param name="others">The names of the other members. Steps that need more of them do nothing.</param>
    Action[] StepsInside(List<string> others) =>
        [
            () => Do(AllianceOrders.CS_GUILD_NOTICE, Wide("Nobody marches alone.")),
            OpenToBeginners,
            () => AppointMarshal(others),
            () => ReplaceMarshal(others),
            () => MoveBetweenGroups(others),
            LetEnvoyBuild,
            CreateAndDeleteOffice,
            () => BeginAndCancelHandover(others),
            () => Do(SystemMailSubMsg.MAIL_SUB_MSG_MASS, LetterOf("Market day tomorrow.")),
            () => Do(SystemMailSubMsg.MAIL_SUB_MSG_GROUP, LetterOf("To the officers.")),
            () => ExpelMember(others),
        ];

    static MailToMany LetterOf(string text) => new() { Text = text, Channel = 0 };

    void OpenToBeginners()
    {
        const int lowestLevel = 1;
        Do(
            AllianceOrders.CS_GUILD_REQUEST_SETTING,
            new ChangeAllianceSettings { LevelToJoin = lowestLevel, IsClosed = false }
        );
    }

    // Offices that every alliance has, by their numbers in the table "PositionConf".
    const int Marshal = 2;
    const int Envoy = 3;

    void AppointMarshal(List<string> others)
    {
        if (others is [var member, ..])
            Do(AllianceOrders.CS_GUILD_ASSIGN_POS, new AppointMember { Member = member, Office = Marshal });
    }

    /// <summary>Appoints a marshal, replaces them with another member, and dismisses that one.</summary>
    void ReplaceMarshal(List<string> others)
    {
        if (others is not [var holder, var successor, ..])
            return;
        AppointMarshal(others);
        Do(
            AllianceOrders.CS_GUILD_REPLACE_POS,
            new ReplaceOfficeHolder
            {
                Holder = holder,
                NewHolder = successor,
                Office = Marshal,
            }
        );
        Do(AllianceOrders.CS_GUILD_EXPEL_POS, Wide(successor));
    }

    /// <summary>Moves a member into the lord's group and out again, and then empties the group.</summary>
    void MoveBetweenGroups(List<string> others)
    {
        if (others is not [var member, ..])
            return;
        Do(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, Wide(member));
        Do(AllianceOrders.CS_GUILD_MOVE_OUT_GROUP, Wide(member));
        Do(AllianceOrders.CS_GUILD_CLEAR_GROUP_MEMBER, Wide(""));
    }

    void LetEnvoyBuild() =>
        Do(
            AllianceOrders.CS_GUILD_MODIFY_PRIV,
            new ChangeOfficeRights { Office = Envoy, Rights = [(int)EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD] }
        );

    void CreateAndDeleteOffice()
    {
        Do(AllianceOrders.CS_GUILD_CREATE_POS, Wide("Baker"));
        Do(AllianceOrders.CS_GUILD_DELETE_POS, AllianceOffices.FirstCustom);
    }

    void BeginAndCancelHandover(List<string> others)
    {
        if (others is not [var heir, ..])
            return;
        Do(AllianceOrders.CS_GUILD_DO_DEMISE, Wide(heir));
        Do(AllianceOrders.CS_GUILD_CANCEL_DEMISE);
    }

    void ExpelMember(List<string> others)
    {
        if (others is [_, var second, ..])
            Do(AllianceOrders.CS_GUILD_FIRE, Wide(second));
    }

    /// <summary>
    /// Returns the steps of the leader's agenda that are about another alliance, and about treasure hunts.
    /// </summary>
    Action[] StepsOutside(string neighbour)
    {
        return
        [
            () =>
            {
                Offer(eGuideRelation.GUILD_RELATION_FRIEND);
                Do(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, new RelationOrder { Alliance = neighbour });
            },
            () => Offer(eGuideRelation.GUILD_RELATION_FRIEND),
            () => Do(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, Wide(neighbour)),
            () => Offer(eGuideRelation.GUILD_RELATION_ENEMY),
            () => Do(CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE, 1),
        ];

        void Offer(eGuideRelation relation) =>
            Do(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = neighbour, Kind = relation }
            );
    }

    /// <summary>Answers offers of other alliances. Some offers of friendship are refused.</summary>
    void AnswerAlliances()
    {
        Ask(AllianceOrders.CS_GUILD_REQUEST_RELATION_APPLY_INFO);
        var answer = State.Answer<RelationOfferList>(AllianceAnswers.SC_GUILD_REQUEST_RELATION_APPLY_INFO);
        foreach (var offer in answer?.Offers ?? [])
            if (!offer.IsOwn)
                Do(
                    offer.Kind == eGuideRelation.GUILD_RELATION_FRIEND && Diary.Day % 3 == 0
                        ? AllianceOrders.CS_GUILD_REFUSE_RELAITIONSHIP
                        : AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP,
                    Wide(offer.Other.Name)
                );
    }
}
