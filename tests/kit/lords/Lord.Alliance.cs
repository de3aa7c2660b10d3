using Common;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

public sealed partial class Lord
{
    const int OfAlliance = CLIENT_CUSTOMMSG_GUILD;

    bool IsMember => Role.Text("GuildName") != "";

    /// <summary>Whoever is asked by nobody founds one himself.</summary>
    public void Found(string name, string brief)
    {
        if (!IsMember && HasTime && Money(1) >= GameSetting("BuildGuildCoin")) Do(OfAlliance, 0, Wide(name), Wide(brief));
    }

    /// <summary>Asks the first of the list that takes members.</summary>
    public void JoinAlliance(string name)
    {
        const int leader = 1;
        if (!HasTime || asked == Diary.Day) return;
        asked = Diary.Day;
        // An office is work, and some give it back.
        if (Role.Int("GuildPosition") > leader) Do(OfAlliance, 23);
        if (IsMember) return;
        Ask(OfAlliance, 2, Wide(name));
        if (Told.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, 1) is [> 0, ..]) Do(OfAlliance, 3, Wide(name));
    }
    int asked;

    /// <summary>Some can't stay anywhere: he leaves, founds one of his own, is alone there, and looks for others again.</summary>
    public void Wander(string name)
    {
        const string own = "Loners";
        if (!HasTime || wandered == Diary.Day) return;
        wandered = Diary.Day;
        if (Role.Text("GuildName") == own) Do(OfAlliance, 12);
        else if (IsMember && Diary.Day % 12 == 0) Do(OfAlliance, 10);
        else if (!IsMember && Diary.Day % 12 is > 0 and < 4) Found(own, "LONE");
        else if (!IsMember && Do(OfAlliance, 3, Wide(name)) && Diary.Day % 2 == 0) Do(OfAlliance, 4, Wide(name));
    }
    int wandered;

    /// <summary>Orders keep an alliance going, and so do medals that he has more than once.</summary>
    public void Donate()
    {
        const string orders = "AllianceOrder";
        if (!IsMember || !HasTime) return;
        if (Told.CardCount(orders) > 0) Do(CLIENT_CUSTOMMSG_ITEM_CONTAINER, 1, orders, Told.CardCount(orders), "");
        foreach (var medal in Table("DonateAward").Rows.Select(static row => row["ConfigID"]).Where(medal => Told.CardCount(medal) > 1))
            Do(CLIENT_CUSTOMMSG_ITEM_CONTAINER, 3, medal, Told.CardCount(medal) - 1);
    }

    int ledOn;

    /// <summary>Once a day: who wants to join, who holds which office, and how one stands to others.</summary>
    public void Lead(string other)
    {
        if (!IsMember || !HasTime) return;
        Ask(OfAlliance, 9);
        foreach (var request in Listed(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, 8, 0, 5))
            Do(OfAlliance, Diary.Day % 3 == 2 ? 6 : 5, Told.Plain(request[0]) is string name ? Wide(name) : request[0]);
        if (ledOn == Diary.Day) return;
        ledOn = Diary.Day;
        Ask(OfAlliance, 14);
        var members = Listed(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, 39, 0, 3).Select(static member => (string)Told.Plain(member[0]))
            .Where(member => member != Name).ToList();
        var (member, second) = (members.FirstOrDefault(), members.ElementAtOrDefault(1));
        const int marshal = 2, steward = 3;
        Action[] agenda =
        [
            () => Do(OfAlliance, 13, Wide("Nobody marches alone.")),
            () => Do(OfAlliance, 66, 1, 0),
            () => { if (member is not null) Do(OfAlliance, 15, Wide(member), marshal); },
            () =>
            {
                if (second is not null)
                {
                    Do(OfAlliance, 15, Wide(member!), marshal);
                    Do(OfAlliance, 19, Wide(member!), Wide(second), marshal);
                    Do(OfAlliance, 24, Wide(second));
                }
            },
            () => { if (member is not null) { Do(OfAlliance, 18, Wide(member)); Do(OfAlliance, 20, Wide(member)); Do(OfAlliance, 21, Wide("")); } },
            () => Do(OfAlliance, 16, steward, 1, 3),
            () => { Do(OfAlliance, 17, Wide("Baker")); Do(OfAlliance, 25, 100); },
            () => { if (member is not null) { Do(OfAlliance, 31, Wide(member)); Do(OfAlliance, 32); } },
            () => Do(CLIENT_CUSTOMMSG_SYSTEM_MAIL, 6, 1, Wide("Market day tomorrow."), 40),
            () => { Do(OfAlliance, 35, Wide(other), 1); Do(OfAlliance, 36, Wide(other)); },
            () => Do(OfAlliance, 35, Wide(other), 1),
            () => Do(OfAlliance, 39, Wide(other)),
            () => Do(CLIENT_CUSTOMMSG_SYSTEM_MAIL, 7, 1, Wide("To the officers."), 42),
            () => Do(OfAlliance, 35, Wide(other), 2),
            () => { if (second is not null) Do(OfAlliance, 11, Wide(second)); },
            () => Do(CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE, 1),
        ];
        // Leaders do the same things, though not on the same day.
        agenda[(Diary.Day + habit.Lord.Length) % agenda.Length]();
        AnswerAlliances();
    }

    /// <summary>What other alliances offer: friendship is taken, the rest is not.</summary>
    void AnswerAlliances()
    {
        const int friendship = 1, kind = 5, mine = 6;
        Ask(OfAlliance, 42);
        foreach (var offer in Listed(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, 54, 0, 8))
            if ((int)offer[mine] == 0) Do(OfAlliance, (int)offer[kind] == friendship && Diary.Day % 3 == 0 ? 38 : 37, offer[0]);
    }
}
