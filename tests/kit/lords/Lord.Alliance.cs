using Common;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

public sealed partial class Lord
{
    bool IsMember => Role.Text("GuildName") != "";

    /// <summary>Founds an alliance if the lord isn't in one.</summary>
    public void Found(string name, string brief)
    {
        if (!IsMember && HasTime && Money(1) >= GameSetting("BuildGuildCoin"))
            Do(AllianceOrders.CS_GUILD_CREATE, Wide(name), Wide(brief));
    }

    /// <summary>Applies to this alliance, once a day at most.</summary>
    public void JoinAlliance(string name)
    {
        const int leader = 1;
        if (!HasTime || asked == Diary.Day)
            return;
        asked = Diary.Day;
        // An office means work, so some members give it back.
        if (Role.Int("GuildPosition") > leader)
            Do(AllianceOrders.CS_GUILD_LEAVE_POS);
        if (IsMember)
            return;
        Ask(AllianceOrders.CS_GUILD_SEARCH, Wide(name));
        if (Told.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, 1) is [> 0, ..])
            Do(AllianceOrders.CS_GUILD_APPLY_JOIN, Wide(name));
    }

    int asked;

    /// <summary>
    /// Plays a lord who never stays: leaves the alliance, founds one alone, closes it, and applies elsewhere again.
    /// </summary>
    public void Wander(string name)
    {
        const string own = "Loners";
        if (!HasTime || wandered == Diary.Day)
            return;
        wandered = Diary.Day;
        if (Role.Text("GuildName") == own)
            Do(AllianceOrders.CS_GUILD_DISMISS);
        else if (IsMember && Diary.Day % 12 == 0)
            Do(AllianceOrders.CS_GUILD_QUIT);
        else if (!IsMember && Diary.Day % 12 is > 0 and < 4)
            Found(own, "LONE");
        else if (!IsMember && Do(AllianceOrders.CS_GUILD_APPLY_JOIN, Wide(name)) && Diary.Day % 2 == 0)
            Do(AllianceOrders.CS_GUILD_CANCEL_APPLY_JOIN, Wide(name));
    }

    int wandered;

    /// <summary>Gives the alliance all orders, and all medals that the lord has more than once.</summary>
    public void Donate()
    {
        const string orders = "AllianceOrder";
        if (!IsMember || !HasTime)
            return;
        if (Told.CardCount(orders) > 0)
            Do(
                CS_ITEM.CS_SUB_MSG_USE_ITEM,
                new UseItem
                {
                    Item = orders,
                    Amount = Told.CardCount(orders),
                    Choice = "",
                }
            );
        foreach (
            var medal in Table("DonateAward")
                .Rows.Select(static row => row["ConfigID"])
                .Where(medal => Told.CardCount(medal) > 1)
        )
            Do(CS_ITEM.CS_SUB_MSG_USE_DONATE_ITEM, medal, Told.CardCount(medal) - 1);
    }

    int ledOn;

    /// <summary>
    /// Leads the alliance: answers applications, and once a day changes offices or the relation to another alliance.
    /// </summary>
    public void Lead(string other)
    {
        if (!IsMember || !HasTime)
            return;
        Ask(AllianceOrders.CS_GUILD_APPLY_LIST);
        foreach (var request in Listed(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, 8, 0, 5))
            Do(
                Diary.Day % 3 == 2 ? AllianceOrders.CS_GUILD_REFUSE_APPLY : AllianceOrders.CS_GUILD_ACCEPT_APPLY,
                Told.Plain(request[0]) is string name ? Wide(name) : request[0]
            );
        if (ledOn == Diary.Day)
            return;
        ledOn = Diary.Day;
        Ask(AllianceOrders.CS_GUILD_MEMBER_NAME);
        var members = Listed(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, 39, 0, 3)
            .Select(static member => (string)Told.Plain(member[0]))
            .Where(member => member != Name)
            .ToList();
        var member = members.FirstOrDefault();
        var second = members.ElementAtOrDefault(1);
        const int marshal = 2;
        const int steward = 3;
        Action[] agenda =
        [
            () => Do(AllianceOrders.CS_GUILD_NOTICE, Wide("Nobody marches alone.")),
            () => Do(AllianceOrders.CS_GUILD_REQUEST_SETTING, 1, 0),
            () =>
            {
                if (member is not null)
                    Do(AllianceOrders.CS_GUILD_ASSIGN_POS, Wide(member), marshal);
            },
            () =>
            {
                if (second is not null)
                {
                    Do(AllianceOrders.CS_GUILD_ASSIGN_POS, Wide(member!), marshal);
                    Do(AllianceOrders.CS_GUILD_REPLACE_POS, Wide(member!), Wide(second), marshal);
                    Do(AllianceOrders.CS_GUILD_EXPEL_POS, Wide(second));
                }
            },
            () =>
            {
                if (member is not null)
                {
                    Do(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, Wide(member));
                    Do(AllianceOrders.CS_GUILD_MOVE_OUT_GROUP, Wide(member));
                    Do(AllianceOrders.CS_GUILD_CLEAR_GROUP_MEMBER, Wide(""));
                }
            },
            () => Do(AllianceOrders.CS_GUILD_MODIFY_PRIV, steward, 1, 3),
            () =>
            {
                Do(AllianceOrders.CS_GUILD_CREATE_POS, Wide("Baker"));
                Do(AllianceOrders.CS_GUILD_DELETE_POS, 100);
            },
            () =>
            {
                if (member is not null)
                {
                    Do(AllianceOrders.CS_GUILD_DO_DEMISE, Wide(member));
                    Do(AllianceOrders.CS_GUILD_CANCEL_DEMISE);
                }
            },
            () => Do(SystemMailSubMsg.MAIL_SUB_MSG_MASS, 1, Wide("Market day tomorrow."), 40),
            () =>
            {
                Do(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, Wide(other), 1);
                Do(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, Wide(other));
            },
            () => Do(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, Wide(other), 1),
            () => Do(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, Wide(other)),
            () => Do(SystemMailSubMsg.MAIL_SUB_MSG_GROUP, 1, Wide("To the officers."), 42),
            () => Do(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, Wide(other), 2),
            () =>
            {
                if (second is not null)
                    Do(AllianceOrders.CS_GUILD_FIRE, Wide(second));
            },
            () => Do(CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE, 1),
        ];
        // Leaders go through the same agenda, but not on the same days.
        agenda[(Diary.Day + habit.Lord.Length) % agenda.Length]();
        AnswerAlliances();
    }

    /// <summary>Answers offers of other alliances. Some offers of friendship are refused.</summary>
    void AnswerAlliances()
    {
        const int friendship = 1;
        const int kind = 5;
        const int mine = 6;
        Ask(AllianceOrders.CS_GUILD_REQUEST_RELATION_APPLY_INFO);
        foreach (var offer in Listed(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, 54, 0, 8))
            if ((int)offer[mine] == 0)
                Do(
                    (int)offer[kind] == friendship && Diary.Day % 3 == 0
                        ? AllianceOrders.CS_GUILD_REFUSE_RELAITIONSHIP
                        : AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP,
                    offer[0]
                );
    }
}
