using Common;
using Server.Wire;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

/// <summary>What windows ask when they open. A lord looks into each of them once in a while.</summary>
public sealed partial class Lord
{
    static WideText Wide(string text) => new(text);

    int lookedOnDay;

    public void LookAround()
    {
        const int everyDays = 3;
        if (!HasTime || lookedOnDay > 0 && Diary.Day < lookedOnDay + everyDays) return;
        lookedOnDay = Diary.Day;
        var (x, y) = Home;
        LookAtMap(x, y);
        LookAtCity();
        LookAtPeople();
        LookAtHeroes();
        LookAtAlliances(x, y);
        LookAtOffers();
        LookAtReports();
    }

    void LookAtMap(int x, int y)
    {
        const int screen = 2000, province = 7009;
        Ask(CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, x - 30 << 16 | y - 30, x + 30 << 16 | y + 30, 0, 0);
        Ask(CLIENT_CUSTOMMSG_NEW_REGION, province);
        Ask(CLIENT_CUSTOMMSG_CREATE_ROLE, 0);
        Ask(CLIENT_CUSTOMMSG_MAP, 7);
        foreach (var ofTile in (int[])[2, 5, 12, 25, 29]) Ask(CLIENT_CUSTOMMSG_MAP, ofTile, x, y);
        Ask(CLIENT_CUSTOMMSG_MAP, 17, x, y);
        Ask(CLIENT_CUSTOMMSG_MAP, 40, screen, screen, x, y);
        Ask(CLIENT_CUSTOMMSG_REGION, 4);
        foreach (var march in Role.Table("march_rec")) Ask(CLIENT_CUSTOMMSG_MARCH, 1, march.Text("army uid"), march.Text("owner uid"));
        Ask(CLIENT_CUSTOMMSG_MARCH, 2);
        Ask(CLIENT_CUSTOMMSG_SINGULARITY, 0, x, y);
        Ask(CLIENT_CUSTOMMSG_PERSONAL_BUILDING, 7);
        Ask(CLIENT_CUSTOMMSG_ASK_BIGT_COUNT);
        Ask(CLIENT_CUSTOMMSG_PLAYER_RES, 3, "");
        Ask(CLIENT_CUSTOMMSG_TRADE_HOUSE, 8);
    }

    void LookAtCity()
    {
        Ask(CLIENT_CUSTOMMSG_TAXATION, 3);
        Ask(CLIENT_CUSTOMMSG_REDIF, 3);
        Ask(CLIENT_CUSTOMMSG_SUBCITY_NAME_CHANGE, 0, MainCity);
        Ask(CLIENT_CUSTOMMSG_CCG_ASK_INFO, MainCity);
        Ask(CLIENT_CUSTOMMSG_BUFFER, 1, Role.Text("Uid"), 0, 0);
        Ask(CLIENT_CUSTOMMSG_ARMY_MGT, 14);
        foreach (var army in LedArmies.Take(1).ToList())
        {
            Ask(CLIENT_CUSTOMMSG_ARMY_MGT, 3, Uid(army));
            Ask(CLIENT_CUSTOMMSG_ARMY_MGT, 7, Uid(army));
            Ask(CLIENT_CUSTOMMSG_TRANSPORT, 0, Uid(army));
            Ask(CLIENT_CUSTOMMSG_BATTLE_QUEUE, 0, Uid(army));
        }
    }

    void LookAtPeople()
    {
        Ask(CLIENT_CUSTOMMSG_PLAYER, 2, Wide(Name));
        foreach (var friend in Friends.Take(1)) Ask(CLIENT_CUSTOMMSG_FRIEND, 13, Wide(friend), "");
        Ask(CLIENT_CUSTOMMSG_CHAT_ROOM, 1, Wide(Name), 0);
        Ask(CLIENT_CUSTOMMSG_CHAT_ROOM, 2);
        Ask(CLIENT_CUSTOMMSG_CHAT_ROOM, 0, Name);
    }

    void LookAtHeroes()
    {
        const int firstTree = 1;
        foreach (var hero in Fighters.Take(1).ToList())
        {
            Ask(CLIENT_CUSTOMMSG_TALENT_TREE, 2, Uid(hero), firstTree);
            Ask(CLIENT_CUSTOMMSG_TALENT_BOOK, 1, Uid(hero));
            Ask(CLIENT_CUSTOMMSG_TALENT_BOOK, 5, Uid(hero));
            Ask(CLIENT_CUSTOMMSG_HERO_CULTIVATE, 6, Uid(hero));
        }
        Ask(CLIENT_CUSTOMMSG_TALENT_BOOK, 3);
        Ask(CLIENT_CUSTOMMSG_TALENT_BOOK, 4, "TalentBook301");
        Ask(CLIENT_CUSTOMMSG_TALENT_BOOK, 6);
        Ask(CLIENT_CUSTOMMSG_HERO_WELFARE, 0);
    }

    void LookAtAlliances(int x, int y)
    {
        Ask(CLIENT_CUSTOMMSG_GUILD, 1, 0);
        Ask(CLIENT_CUSTOMMSG_GUILD, 2, Wide("O"));
        foreach (var own in (int[])[7, 8, 9, 14, 26, 28, 30, 33, 34, 40, 41, 42, 46, 48, 52, 53, 54, 55, 56, 57, 62, 70]) Ask(CLIENT_CUSTOMMSG_GUILD, own);
        Ask(CLIENT_CUSTOMMSG_GUILD, 27, 2);
        Ask(CLIENT_CUSTOMMSG_GUILD, 29, Wide(""));
        Ask(CLIENT_CUSTOMMSG_GUILD, 43, Wide(Role.Text("GuildName")));
        Ask(CLIENT_CUSTOMMSG_GUILD, 58, Wide(Role.Text("GuildName")));
        Ask(CLIENT_CUSTOMMSG_GUILD, 64, 0, 50);
        Ask(CLIENT_CUSTOMMSG_GUILD, 44, server.Places.AreaAt(x, y).Province);
        Ask(CLIENT_CUSTOMMSG_GUILD, 67, x, y);
        Ask(CLIENT_CUSTOMMSG_HEGEMONY, 0);
        Ask(CLIENT_CUSTOMMSG_ASK_GUILD_PRO, "Tre_Score");
        Ask(CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK);
        Ask(CLIENT_CUSTOMMSG_ASK_UPDATE_GUILDTRE_DATA);
        foreach (var question in (int[])[0, 1, 2, 3]) Ask(CLIENT_CUSTOMMSG_SCITY_WAR, question);
        Ask(CLIENT_CUSTOMMSG_WAR_STRATAGEM, 2, x, y);
        Ask(CLIENT_CUSTOMMSG_WAR_FORT_EFFECT, 2, x, y);
        Ask(CLIENT_CUSTOMMSG_ASK_CATAPULT_INFO, x, y);
    }

    void LookAtOffers()
    {
        foreach (var packs in (int[])[4, 8, 10, 12]) Ask(CLIENT_CUSTOMMSG_LOGIN_REWARD, packs);
        Ask(ISLAND_MSG.CLIENT_CUSTOMMSG_ISLAND_SURVIVE, 0);
        Ask(CLIENT_CUSTOMMSG_ASK_OPENUI_SUPER_WELFARE);
        Ask(CLIENT_CUSTOMMSG_SPEED_UPGRADE, 1);
        Ask(CLIENT_CUSTOMMSG_REQUEST_GIFT, 0);
        Ask(CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY, 7);
        Ask(CLIENT_CUSTOMMSG_PAY, 14, "1");
        Ask(CLIENT_CUSTOMMSG_PAY, 15, "1");
        Ask(CLIENT_CUSTOMMSG_PAY, 7, "1");
        Ask(CLIENT_CUSTOMMSG_ARENA_CHALLENGE, 1);
        Ask(CLIENT_CUSTOMMSG_ARENA_CHALLENGE, 3, 0, 0, 10);
    }

    void LookAtReports()
    {
        const int first = 0, count = 10;
        for (var type = 0; type < 3; type++) Ask(CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, 1, type, 0, first, count);
        if (Role.Table("ReportPersonallyRec") is [.., var last] && last.Text("battle uid") is var report)
        {
            Ask(CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, 2, 0, report);
            Ask(CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, 4, report, 0);
            Ask(CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, 5, 0, report);
        }
        Ask(CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, 3);
        Ask(CLIENT_CUSTOMMSG_ARENA_REPORT, 1, 0, 0, first, count);
    }
}
