/*
 * Sends the questions that a client asks about the map, the city, people, heroes, alliances,
 * offers and reports. LookAround is the way in: DoTheRest calls it in its round, and it runs one
 * method for each subject, every few days. Everything goes through Ask, which takes none of the
 * lord's seconds. The answers aren't read here, but SendAndNote still records each request in the
 * order book, and refusals and changes of wealth in the diary.
 */
using Common;
using static Common.AllianceOrders;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

// The requests that windows send when they open. A lord looks into each window once in a while.
public sealed partial class Lord
{
    /// <summary>
    /// Some requests carry text as WideText and others as a plain string, so each call has to
    /// choose. The lord's own name is sent in both forms below.
    /// </summary>
    static WideText Wide(string text) => new(text);

    /// <summary>The day on which the lord last looked into all windows, or 0.</summary>
    int lookedAroundOn;

    /// <summary>
    /// The time is checked only once, at the start. Since Ask takes no seconds, a look that has
    /// begun goes through all the windows.
    /// </summary>
    public void LookAround()
    {
        const int daysBetween = 3;
        // The && binds first, so with 0 the lord looks at once, whatever the day. After a look on
        // day 2, days 3 and 4 are skipped and day 5 is the next. DidToday wouldn't do here,
        // because it only knows the current day.
        if (!HasTime || lookedAroundOn > 0 && Diary.Day < lookedAroundOn + daysBetween)
            return;
        lookedAroundOn = Diary.Day;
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
        const int screen = 2000; // pixels
        // Asks for the square that reaches Sight tiles from the city in each direction. The grids
        // that come back are dropped, as only the request matters here.
        LookAt(new(x - Sight, y - Sight, x + Sight, y + Sight));
        // This takes the fixed ProvinceOfRealm, not the province in which x and y lie.
        Ask(CLIENT_CUSTOMMSG_NEW_REGION, TestClient.ProvinceOfRealm);
        Ask(CS_CreateRole.CS_SUB_MSG_REQUEST_REGIION_INFO);
        Ask(MapOrders.CS_SUB_MSG_BYTE_FILE_VERSION);
        // These requests share one form, a single tile, so they can go through one loop. One that
        // needs other values has to stand on its own, like those below.
        foreach (
            var ofTile in new MapOrders[]
            {
                MapOrders.CS_SUB_MSG_QUERY_GRID,
                MapOrders.CS_SUB_MSG_QUERY_ARMY_COUNT,
                MapOrders.CS_SUB_MSG_RESGRID_REACH_LIMIT,
                MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_QUERY,
                MapOrders.CS_SUB_MSG_WILD_OCCUPATION,
            }
        )
            Ask(ofTile, new MapPoint { X = x, Y = y });
        Ask(MapOrders.CS_SUB_MSG_GRIDS_LIST, new PlacesToLookUp { Places = [new() { X = x, Y = y }] });
        // The size of the screen is in pixels, but its place is given in tiles.
        Ask(
            MapOrders.CS_SUB_MSG_QUERY_ARMIES_ON_MAP,
            new MapScreen
            {
                Width = screen,
                Height = screen,
                X = x,
                Y = y,
            }
        );
        Ask(BookmarkOrders.CS_SUB_MSG_REGION_OWNER);
        // The owner is read from each row instead of taking the lord's own uid, so a march of
        // somebody else is asked for correctly too. Without marches nothing is sent.
        foreach (var march in Role.Table("march_rec"))
            Ask(MarchOrders.AskRoute, new AskRoute { Army = march.Text("army uid"), Player = march.Text("owner uid") });
        Ask(MarchOrders.CS_MSG_GUILD_PASS_INFO);
        Ask(SingularityC2S.CS_SINGULARITY_SUB_MSG_QUERY_INFO, new MapPoint { X = x, Y = y });
        Ask(SingularityRumourOrders.CS_PSBUILDING_QUERY_SEED);
        Ask(CLIENT_CUSTOMMSG_ASK_BIGT_COUNT);
        Ask(C2S_RESET.Where, "");
        Ask(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY);
    }

    void LookAtCity()
    {
        Ask(TaxationOrders.C2S_SUB_MSG_GET_TAXTION);
        Ask(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_COUNT);
        Ask(CS_CHANGENAME.CS_NAME_CAN_CHANGE, MainCity);
        Ask(CLIENT_CUSTOMMSG_CCG_ASK_INFO, MainCity);
        // Target and Kind belong together: the uid comes from Role, so the kind must be the
        // player.
        Ask(
            C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER,
            new BuffQuestion
            {
                Target = Role.Text("Uid"),
                Kind = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER,
                Form = QUERYTYPE.ALL,
            }
        );
        Ask(ArmyOrders.CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT);
        // One army is enough to send each request once; a lord without armies skips them. The list
        // is made before the first request, because answers can change the lord's state while the
        // loop runs.
        foreach (var army in LedArmies.Take(1).ToList())
        {
            Ask(ArmyOrders.CS_SUB_MSG_QUERY_RECRUIT, Uid(army));
            Ask(ArmyOrders.CS_SUB_MSG_ARMY_ARMY_HEROS, Uid(army));
            Ask(TransportOrders.CS_SUB_QUERY_TRANSPORT_LIMIT, Uid(army));
            Ask(BattleQueueOrders.CS_SUB_MSG_RANDOM_TARGET, Uid(army));
        }
    }

    void LookAtPeople()
    {
        // Raid sends the same query about other lords and reads the city's position from the
        // answer. Here it is about the lord's own name.
        Ask(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, Wide(Name));
        foreach (var other in OtherNames.Take(1))
            Ask(FriendOrders.CS_FRIEND_REQUEST_IS_IN_BLACK, new AskIfBlocked { Player = other, PlayerId = "" });
        Ask(ChatOrders.CLIENT_SUB_MSG_REQUEST_PLAY_UID, new PlayerIdQuestion { Name = Name });
        Ask(ChatOrders.CLIENT_SUB_MSG_CAN_WORLD_CHAT);
        Ask(ChatOrders.CLIENT_SUB_MSG_REQUEST_ROOM_ID, Name);
    }

    void LookAtHeroes()
    {
        const int firstTree = 1;
        // As with the armies, one hero stands for all, and the choice is fixed before answers
        // arrive.
        foreach (var hero in Fighters.Take(1).ToList())
        {
            Ask(TalentOrders.CS_SUB_MSG_QUERY_TREE_INFO, new AskTalents { Hero = Uid(hero), Tree = firstTree });
            Ask(TalentBookOrders.CS_TALENT_BOOK_QUERY, Uid(hero));
            Ask(TalentBookOrders.CS_TALENT_BOOK_HERO_CAN_LEARN_QUERY, Uid(hero));
            Ask(HeroOrders.CS_SUB_MSG_REQUEST_SOLDIER_TYPE, Uid(hero));
        }
        Ask(TalentBookOrders.CS_TALENT_BOOK_LEARNT_QUERY);
        // The id of the book is fixed, so the request doesn't depend on which books the lord has.
        Ask(TalentBookOrders.CS_TALENT_BOOK_HERO_QUERY, "TalentBook301");
        Ask(TalentBookOrders.CS_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY);
        Ask(HeroWelfareOrders.CS_CHALLENGE_MSG_HEROW_OPEN_FORM);
    }

    /// <summary>
    /// Requests about the lord's own alliance that are sent without values. LookAtAlliances sends
    /// them in this order and doesn't check whether the lord has an alliance; a refusal only
    /// becomes an obstacle in the diary. A request that needs a value belongs in that method
    /// instead.
    /// </summary>
    static readonly AllianceOrders[] ownAlliance =
    [
        CS_GUILD_GUILD_INFO,
        CS_GUILD_MEMBER_LIST,
        CS_GUILD_APPLY_LIST,
        CS_GUILD_MEMBER_NAME,
        CS_GUILD_REQUEST_POS_INFO,
        CS_GUILD_REQUEST_GROUP_NUM,
        CS_GUILD_REQUEST_POS_ASSIGN_INFO,
        CS_GUILD_DEMISE_INFO,
        CS_GUILD_REQUEST_GUILD_LOG,
        CS_GUILD_REQUEST_GUILD_CITY_INFO,
        CS_GUILD_REQUEST_GUILD_RELATION_INFO,
        CS_GUILD_REQUEST_RELATION_APPLY_INFO,
        CS_GUILD_ESTABLISH_STATE_COND,
        CS_GUILD_ESTABLISH_STATE_UPGRADE_COND,
        CS_GUILD_STATE_CHOOSED_COLOUR,
        CS_GUILD_STATE_REGION_COLOUR,
        CS_GUILD_QUERY_GUILD_GRID,
        CS_GUILD_REQUEST_GUILD_BUILD_INFO,
        CS_GUILD_QUERY_GUILD_LITMI_INFO,
        CS_GUILD_QUERY_GUILD_ACTIVITY_INFO,
        CS_GUILD_QUERY_INIT_RELATION_INFO,
        CS_GUILD_QUERY_SHOP_WARES,
    ];

    void LookAtAlliances(int x, int y)
    {
        Ask(AllianceOrders.CS_GUILD_GUILD_LIST);
        Ask(AllianceOrders.CS_GUILD_SEARCH, Wide("O"));
        foreach (var own in ownAlliance)
            Ask(own);
        Ask(AllianceOrders.CS_GUILD_REQUEST_POS_RIGHT, Marshal);
        Ask(AllianceOrders.CS_GUILD_REQUEST_GROUP_MEM_DATA, Wide(""));
        // The alliance's name is read from Role at each look, so a change of alliance needs no
        // care here.
        Ask(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION, Wide(Role.Text("GuildName")));
        Ask(AllianceOrders.CS_GUILD_REQUEST_GUILD_PART_REGION_ROUTE, Wide(Role.Text("GuildName")));
        Ask(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT_LIST, new AskRedPackets { First = 0, Last = 50 });
        // Unlike the request about the region, this one names the province of the tile at x and y.
        Ask(AllianceOrders.CS_GUILD_QUERY_PASS_RIGHT, server.Places.AreaAt(x, y).Province);
        Ask(AllianceOrders.CS_GUILD_REQUEST_PVP_CONDITION, new MapPoint { X = x, Y = y });
        Ask(ContestOrders.AskTimes);
        Ask(CLIENT_CUSTOMMSG_ASK_GUILD_PRO, "Tre_Score");
        Ask(CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK);
        Ask(CLIENT_CUSTOMMSG_ASK_UPDATE_GUILDTRE_DATA);
        // Sends each value that the enum declares, without further data. A value added to
        // S2CSW_QUERY is therefore sent as well, with no change here.
        foreach (var question in Enum.GetValues<S2CSW_QUERY>())
            Ask(question);
        Ask(StratagemOrders.Ask, new MapPoint { X = x, Y = y });
        Ask(C2SWarFortSubMsg.C2SWF_QUERY_ALL_WAR_FORT_INFO, new MapPoint { X = x, Y = y });
        Ask(CLIENT_CUSTOMMSG_ASK_CATAPULT_INFO, new MapPoint { X = x, Y = y });
    }

    void LookAtOffers()
    {
        foreach (
            var packs in new CS_LOGIN_REWARD[]
            {
                CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_LIST,
                CS_LOGIN_REWARD.CS_ONE_WEEK_REWARD_LIST,
                CS_LOGIN_REWARD.CS_ONE_MONTY_REWARD_LIST,
                CS_LOGIN_REWARD.CS_LEVELUP_REWARD_LIST,
            }
        )
            Ask(packs);
        Ask(IslandOrders.CS_IS_SUB_MSG_QUERY);
        Ask(CLIENT_CUSTOMMSG_ASK_OPENUI_SUPER_WELFARE);
        Ask(FastUpgradeOrders.SPEED_UPGRADE_CS_QUERY_BUY);
        Ask(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT);
        Ask(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_LIST_RED);
        Ask(ChargeNetStateType.CS_REFRESH_PlUS_ITEM);
        Ask(ChargeNetStateType.CS_QUERY_CARD_LEFT_DAY);
        Ask(ChargeNetStateType.CS_PAY_CAN_PAY_ITEM, "Silver1");
        Ask(ArenaOrders.CS_ARENA_USER_JOIN);
        // Asks for ten places from the start of the ranking, in the lord's own grade.
        Ask(
            ArenaOrders.CS_ARENA_USER_RANK,
            new AskArenaRanking
            {
                Grade = AskArenaRanking.OwnGrade,
                First = 0,
                Count = 10,
            }
        );
    }

    void LookAtReports()
    {
        const int count = 10;
        foreach (var source in new ReportSource[] { ReportSource.Personal, ReportSource.Alliance, ReportSource.Kept })
            Ask(
                CSSubMsgReport.CS_SUB_MSG_QUERY_INTRO_REPORTS,
                new AskReports
                {
                    Source = source,
                    Filter = AttackType.All,
                    First = 0,
                    Count = count,
                }
            );
        // The list pattern fails on an empty table, so a lord without personal reports skips the
        // block. The second part always matches and only gives the uid a name.
        if (Role.Table("ReportPersonallyRec") is [.., var last] && last.Text("battle uid") is var report)
        {
            // The uid comes from the table of personal reports, so all three requests about this
            // battle must name Personal as their source.
            Ask(
                CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO,
                new AskBattle { Source = ReportSource.Personal, Battle = report }
            );
            Ask(
                CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT,
                new KeepReport { Battle = report, Source = ReportSource.Personal }
            );
            Ask(
                CSSubMsgReport.CS_SUB_MSG_SET_REPORT_OVERLAY,
                new AskEarlierFights { Source = ReportSource.Personal, Battle = report }
            );
        }
        // Stands outside the block, so it is sent even if there was no battle to look at.
        Ask(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_READ_ALL);
        Ask(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_LIST, new AskArenaReports { Count = count });
    }
}
