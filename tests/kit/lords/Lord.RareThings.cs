/*
 * Works through a fixed list of orders that players seldom give, one for each call of
 * TryRareThing. The counter triedThings both limits the tries by the day and picks the next entry,
 * so entries run in list order and start over after the last. Entries read the role's tables when
 * their turn comes, and several do nothing if they find no row. Some give an order and then the
 * one that undoes it, so the order of calls inside a method matters. Apart from UpgradeCityOnMap
 * and GuardField, the methods here send their orders without looking at whether Do succeeded.
 */
using Common;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

// What players rarely do, such as to change their portrait or to complain about somebody.
public sealed partial class Lord
{
    /// <summary>
    /// How many things that players rarely do were tried so far. A few are tried each day, and all of them again after
    /// a while.
    /// </summary>
    int triedThings;

    /// <summary>The name of another lord, in turn by the day, or this lord's own name if there are no others.</summary>
    string SomeName => OtherNames.Count > 0 ? OtherNames[Diary.Day % OtherNames.Count] : Name;

    /// <summary>
    /// Tries at most one thing per call, so reaching the day's limit takes several calls.
    /// </summary>
    public void TryRareThing()
    {
        const int perDay = 3;
        const int firstDecree = 1;
        // The limit is a running total and not a count for today: by day 2, up to 6 things may
        // have been tried, so a day with too few calls is made up for later. On day 0 the limit is
        // 0, and nothing is tried.
        if (!HasTime || triedThings >= Diary.Day * perDay)
            return;
        // The lambdas run only when they are picked, so tables such as GiftCode are read on their
        // turn and must have a row by then. An entry inserted in the middle shifts the turn of
        // those after it.
        Action[] things =
        [
            FinishTutorial,
            () => Do(CS_SUBMSG_PLAYER.C_S_NOTICE_CHANGE, Wide("Bread first, walls second.")),
            ChangePortrait,
            ChangeHeadFrame,
            () => Do(CS_CHANGENAME.CS_NAME_CHANGE, new RenameCity { City = MainCity, Name = Name + "burg" }),
            AddAndRemoveBookmark,
            AskForFriendship,
            BlockAndUnblock,
            AddAndRemoveContact,
            ComeHomeAtOnce,
            () => Do(ChatOrders.CLIENT_SUB_MSG_WORLD_CHAT_SUC),
            () => Do(ChatOrders.CLIENT_SUB_MSG_CONTINENT_CHAT_SUC),
            () => Do(ChatOrders.CLIENT_SUB_MSG_ADD_CHANSLATION_COUNT),
            TryArmies,
            TryLooks,
            BeginTruce,
            StopAndResumeDefence,
            AbandonAndKeepField,
            CancelThings,
            TryLetters,
            () => Do(ChargeNetStateType.CS_PAY_EXCHANGE_ITEM_CARD, Wide(Table("GiftCode").Rows[0]["Code"])),
            () => Do(TaxationOrders.C2S_SUB_MSG_DECREE, firstDecree),
            () => Do(LotteryOrders.CS_CHALLENGE_MSG_LOTTERY_BUY, Table("DrawRollsKind").Rows[0]["ItemID"]),
            ExchangeEverything,
            RenewGoodsAndTreasures,
            UpgradeCityOnMap,
            Complain,
            GuardField,
            LeaveOffice,
            ImproveFormation,
            OpenGiftsOfTheHall,
            TrySoldiers,
            TryMedals,
            BeginAllTruces,
            () => Do(ShopOrders.C2S_SUB_MSG_SHOP_REFRESH, ShopType.SHOP_TYPE_EXPLOIT),
            () => Do(ShopOrders.AskMall),
            () => Do(ShopOrders.BuyInMall, "stores1"),
            BuyWeeklyOffer,
            UseNotifications,
            RecruitGuest,
            WatchWars,
            ClearRedPoints,
            LookAtContest,
            MoveCity,
            SendScouts,
            LockAndResetHero,
            () => Do(CLIENT_CUSTOMMSG_CHANGE_NAME, Wide(Name + "a")),
        ];
        // The counter goes up before the thing runs, so one that throws isn't picked again by the
        // next call. With 47 entries and 3 a day, the second round starts on day 16 at the
        // earliest, when the 48th try has the index 47 % 47 = 0.
        things[triedThings++ % things.Length]();
    }

    /// <summary>
    /// Reports step 1 of the tutorial that the role is in, and only then the end of the guide.
    /// </summary>
    void FinishTutorial()
    {
        Do(GuideOrders.CS_MSG_GUIDE_NEXT_STEP, new ReachedGuideStep { Tutorial = Role.Int("GuideID"), Step = 1 });
        Do(GuideOrders.CS_MSG_GUIDE_FINISH);
    }

    /// <summary>
    /// Picks the first portrait in the table whose HeadType is 0. The table must have one, because
    /// First throws otherwise.
    /// </summary>
    void ChangePortrait() =>
        Do(
            PortraitOrders.CS_SUB_MSG_PLAYER_SET_PHOTO,
            Table("RoleHeadInfo").Rows.First(static head => head.Int("HeadType") == 0).Int("HeadID")
        );

    /// <summary>
    /// Buys the frame before using it. The second order is sent even if the purchase is refused,
    /// for instance in a later round when the lord may own the frame already.
    /// </summary>
    void ChangeHeadFrame()
    {
        const int firstFrame = 1;
        Do(HeadFrameMsgEnum.Buy, firstFrame);
        Do(HeadFrameMsgEnum.Use, firstFrame);
    }

    void AddAndRemoveBookmark()
    {
        Do(
            BookmarkOrders.CS_SUB_MSG_COLLECT_POS,
            new NewBookmark
            {
                X = Home.X,
                Y = Home.Y,
                Name = "Home",
                DefaultName = "Home",
            }
        );
        // Names the same tile as the bookmark above, so the two orders have to change together.
        Do(
            BookmarkOrders.CS_SUB_MSG_CANCEL_COLLECT_POS,
            new UnwantedBookmark
            {
                Row = 0,
                X = Home.X,
                Y = Home.Y,
            }
        );
    }

    /// <summary>
    /// SomeName depends on the day: with 3 other lords, day 5 picks index 5 % 3 = 2. A lord who has
    /// met nobody sends the request to their own name.
    /// </summary>
    void AskForFriendship() =>
        Do(FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND, new FriendRequest { Player = SomeName, Greeting = "It is me." });

    /// <summary>
    /// Both orders must reach the same player. SomeName is worked out twice, but gives the same
    /// name as long as the day and the list of others stay the same.
    /// </summary>
    void BlockAndUnblock()
    {
        Do(FriendOrders.CS_FRIEND_ADD_BLACKLIST, Wide(SomeName));
        Do(FriendOrders.CS_FRIEND_DELETE_BLACKLIST, Wide(SomeName));
    }

    void AddAndRemoveContact()
    {
        Do(FriendOrders.CS_FRIEND_REQUEST_ADD_CNNTACT, Wide(SomeName));
        Do(FriendOrders.CS_FRIEND_REQUEST_DELETE_CNNTACT, Wide(SomeName));
    }

    /// <summary>
    /// Cancels the truce for the same tile right after asking for it, so that the lord's city stays
    /// open to war for the rest of the test.
    /// </summary>
    void BeginTruce()
    {
        Do(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = Home.X, Y = Home.Y });
        Do(MapOrders.CS_SUB_MSG_CANCEL_INIT_AVOID_WAR, new MapPoint { X = Home.X, Y = Home.Y });
    }

    void StopAndResumeDefence()
    {
        // The order matters: true switches the automatic defence off and false switches it on
        // again, so the lord ends with it on.
        foreach (var isOff in new bool[] { true, false })
            Do(BattleQueueOrders.CS_SUB_MSG_AUTO_DEFEND_SETTING, isOff);
    }

    void AbandonAndKeepField()
    {
        // Only the first field is given up, and the cancelling order names the same tile so that
        // the lord keeps it. A lord without land skips both.
        if (Role.Table("player_grid_rec") is [var field, ..])
        {
            Do(MapOrders.CS_SUB_MSG_DROP_GRID, new MapPoint { X = field.Int("x"), Y = field.Int("y") });
            Do(MapOrders.CS_SUB_MSG_CANCEL_DROP, new MapPoint { X = field.Int("x"), Y = field.Int("y") });
        }
    }

    void ExchangeEverything()
    {
        // The orders name rows by index. The count is read again before each step, so the loop
        // stays within the table even if an exchange changes its length.
        for (var row = 0; row < Role.Table("ExChangeRec").Count; row++)
            Do(CLIENT_CUSTOMMSG_ASK_EXCHANGE, row);
    }

    void RenewGoodsAndTreasures()
    {
        Do(MarketOrders.C2S_SUB_MSG_MARKET_REFRESH, MainCity);
        // Asks for the free reset before the other one. Both are sent, whatever the answer to the
        // first.
        Do(C2S_RESET.CS_SUB_MSG_FREE_RESET);
        Do(C2S_RESET.CS_SUB_MSG_RESET);
        Do(CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH);
    }

    void UpgradeCityOnMap()
    {
        // Cancels only an upgrade that was accepted, and only on even days. On odd days it goes
        // on, so both outcomes occur over the rounds.
        if (Do(CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL, MainCity) && Diary.Day % 2 == 0)
            Do(CLIENT_CUSTOMMSG_CANCEL_UPLEVEL, MainCity);
    }

    void Complain() =>
        Do(
            ComplaintOrders.GMCC_ACCUSE,
            new Complaint
            {
                Player = SomeName,
                Reason = 1,
                Explanation = "They laugh too loudly.",
                Written = "In the chat.",
            }
        );

    void GuardField()
    {
        // The conditions run from left to right, so March is called only once there are both an
        // idle army and a field to guard. The last idle army is taken, and the order is cancelled
        // only if the march began.
        if (
            LedArmies.LastOrDefault(IsIdle) is { } army
            && Role.Table("player_grid_rec") is [var land, ..]
            && March(army, MarchType.PURPOSE_TYPE_AUTO_DEFEND, land.Int("x"), land.Int("y"))
        )
            Do(MapOrders.CS_SUB_MSG_CANCEL_AUTO_MARCH, Uid(army));
    }

    void LeaveOffice()
    {
        // Only a position with a number above the leader's is given up, so the leader never sends
        // this order.
        if (Role.Int("GuildPosition") > AllianceOffices.Leader)
            Do(AllianceOrders.CS_GUILD_LEAVE_POS);
    }

    /// <summary>
    /// Asks for truces everywhere at once, but cancels with the same order and tile as BeginTruce.
    /// </summary>
    void BeginAllTruces()
    {
        Do(MapOrders.CS_SUB_MSG_INIT_ALL_AVOID_WAR, new MapPoint { X = Home.X, Y = Home.Y });
        Do(MapOrders.CS_SUB_MSG_CANCEL_INIT_AVOID_WAR, new MapPoint { X = Home.X, Y = Home.Y });
    }

    void BuyWeeklyOffer()
    {
        Do(ChargeNetStateType.CS_REFRESH_PlUS_ITEM);
        // Takes the first offer in the table, which must have at least one row. The refresh goes
        // out before the purchase.
        Do(ChargeNetStateType.CS_BUY_PLUS_ITEM, new WeeklyPurchase { Offer = Table("LimitShop").Rows[0].Int("ID") });
    }

    void UseNotifications()
    {
        Do(PushOrders.CLIENT_CUSTOMMSG_PUSH_SEND_BASE_INFO, new PushDevice { Language = 1, Token = "" });
        Do(
            PushOrders.CLIENT_CUSTOMMSG_PUSH_EVENT_STATE,
            new SwitchNotifications { Event = NotificationEvent.DeclaredWar, IsOff = true }
        );
    }

    void RecruitGuest()
    {
        // Chooses the guest with the most favour. Among equals the first row wins, because the
        // sort is stable, and an empty table means that no order is sent.
        if (
            Role.Table("PubFavorRec").OrderByDescending(static favor => favor.Int("favour")).FirstOrDefault() is
            { } guest
        )
            Do(PubOrders.C2S_SUB_MSG_RECURITE_SP_HERO, guest.Text("hero config id"));
    }

    /// <summary>
    /// Opens the list of battles with its whole content and closes it again, so the lord doesn't go
    /// on watching.
    /// </summary>
    void WatchWars()
    {
        Do(MapOrders.CS_SUB_MSG_GUILD_WAR_SWITCH, new BattleListSwitch { IsOpen = true, NeedsWholeList = true });
        Do(MapOrders.CS_SUB_MSG_GUILD_WAR_SWITCH, new BattleListSwitch { IsOpen = false, NeedsWholeList = false });
    }

    void ClearRedPoints()
    {
        Do(CLIENT_CUSTOMMSG_ASK_ASK_DEL_REDNOTE, RedNoteType.RNT_FIRST_PAY);
        Do(CS_SUB_MSG_RUINS.CS_SUB_MSG_CANCEL_REDPOINT);
    }

    void LookAtContest()
    {
        if (Role.Table("DynamicActivityRec") is [var contest, ..])
            Do(NoticeSeenOrders.Contest, contest.Int("activity id"));
    }

    void SendScouts()
    {
        Do(CLIENT_CUSTOMMSG_ASK_TRANSFER_WW);
        Do(CLIENT_CUSTOMMSG_ASK_TRANSFER_TP);
    }

    void TryLooks()
    {
        const STYLE_TYPE towns = STYLE_TYPE.STYLE_TYPE_OUTER;
        const int palms = 2;
        // Buys the look before putting it on, and raises its level before resetting it, since each
        // order builds on the one before.
        Do(StyleOrders.CS_SUB_MSG_BUY_OUTER_STYLE, palms);
        Do(StyleOrders.CS_SUB_MSG_CHANGE_STYLE, new UseLook { Kind = towns, Look = palms });
        Do(StyleOrders.CS_SUB_MSG_STYLE_UPDATE, new ChangeLookLevel { Look = palms, Kind = towns });
        Do(StyleOrders.CS_SUB_MSG_STYLE_RESET, new ChangeLookLevel { Look = palms, Kind = towns });
        // Town looks are left out because the orders above cover them. For each other kind, the
        // first look that the shop sells is bought, and a kind without one is skipped.
        foreach (var (kind, buy) in LookRules.Purchases.Where(static purchase => purchase.Key != towns))
            if (
                Table("StyleConf")
                    .Rows.FirstOrDefault(look =>
                        look.Int("Type") == (int)kind && look.Int("ObtainMode") == (int)LookSource.Shop
                    ) is
                { } look
            )
                Do(buy, look.Int("ID"));
    }

    /// <summary>Takes the gifts of the game hall. Some of them need no membership.</summary>
    void OpenGiftsOfTheHall()
    {
        int[] gifts =
        [
            CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW,
            CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT,
            CLIENT_CUSTOMMSG_BJ_LUXURY_GIFT,
            CLIENT_CUSTOMMSG_BJ_YEARCARD_GIFT,
            CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW_FORQQ,
            CLIENT_CUSTOMMSG_BJ_NEW_EVERYDAY_FORQQ,
        ];
        // Every gift is asked for, even if an earlier one is refused.
        foreach (var gift in gifts)
            Do(gift);
        const int level = 10;
        Do(CLIENT_CUSTOMMSG_BJ_LEVEL_GIFT, level);
        Do(CLIENT_CUSTOMMSG_BJ_LEVEL_DRAW_FORQQ, level);
    }

    /// <summary>
    /// Shows the first medal and hides it again before giving it away, while the lord still has it.
    /// Without a friend, the medal is kept.
    /// </summary>
    void TryMedals()
    {
        if (Role.Table("player_medal_rec") is not [var medal, ..])
            return;
        Do(PlayerMedalC2S.CS_SUB_MSG_MEDAL_SHOW, medal.Text("config id"));
        Do(PlayerMedalC2S.CS_SUB_MSG_MEDAL_CANCEL, medal.Text("config id"));
        if (Role.Table("friend_rec") is [var friend, ..])
            Do(
                PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE,
                new MedalGift { Medal = medal.Text("config id"), Friend = friend.Text("player uid") }
            );
    }

    /// <summary>Cancels some things that are underway or were done.</summary>
    void CancelThings()
    {
        // An end time above 0 marks work that is underway. Each part of this method stands alone,
        // so one that finds nothing doesn't stop the next.
        if (Buildings.Find(static building => building.Long("end time") > 0) is { } building)
            Do(
                BuildOperteType.Cancel,
                TestOrders.Building((BuildType)building.Int("building type"), building.Int("chunk id"), MainCity)
            );
        if (City.Table("BuildingRecruitRec").Find(static order => order.Long("end time") > 0) is { } recruits)
            Do(
                C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_CANCEL,
                new StopTraining { Camp = (BuildType)recruits.Int("building type"), City = MainCity }
            );
        RelieveOfficer();
        if (Fighters.FirstOrDefault(static hero => hero.Table("TalentTreeRec").Count > 0) is { } learned)
            Do(TalentOrders.CS_SUB_MSG_CLEAR_ALL_TREE, Uid(learned));
        // Takes off only the first piece of the first hero who wears any.
        if (Fighters.FirstOrDefault(static hero => hero.Table("equipment_rec").Count > 0) is { } worn)
            Do(
                HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_REMOVE,
                new ChangeEquipment { Hero = Uid(worn), Piece = worn.Table("equipment_rec")[0].Text("equipment id") }
            );
    }

    /// <summary>Takes an officer's post away, and makes them a merchant.</summary>
    void RelieveOfficer()
    {
        // If nobody holds a post, FirstOrDefault returns a default tuple whose hero is null, so
        // the check below is on the hero and not on the slot.
        var (slot, officer) = State.HeroSlots.FirstOrDefault(static item => item.Hero.Int("CurOfficer") > 0);
        if (officer is null)
            return;
        Do(
            CLIENT_CUSTOMMSG_OM_ASK_RELIEVE,
            new RelieveOfficer { HeroSlot = slot, Post = (HeroAssistDef.OfficerType)officer.Int("CurOfficer") }
        );
        // Comes after the relief, so that the hero no longer holds a post when the profession
        // changes. PrepareMerchants looks for merchants too, and can gain one from this.
        Do(
            CLIENT_CUSTOMMSG_CHANGE_JOB,
            new LearnProfession { HeroSlot = slot, Profession = HeroAssistDef.AssistJobType.AJT_MERCHANT }
        );
    }

    void TryLetters()
    {
        if (Role.Table("system_mail_rec") is not [var letter, ..])
            return;
        // The letter is read and picked before it is deleted, because later orders couldn't refer
        // to it. Deleting all comes last for the same reason.
        Do(SystemMailSubMsg.MAIL_SUB_MSG_READ, letter.Text("mail id"));
        Do(SystemMailSubMsg.MAIL_SUB_MSG_PICK, letter.Text("mail id"));
        Do(SystemMailSubMsg.MAIL_SUB_MSG_DELETE, letter.Text("mail id"));
        Do(SystemMailSubMsg.MAIL_SUB_MSG_DELETE_ALL);
    }
}
