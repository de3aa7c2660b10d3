using Common;
using Server.Holdings;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

// How the lord fights in the challenges of the city and in the arena, and spends what they bring.
public sealed partial class Lord
{
    /// <summary>The last fight of the hero challenge, and the <see cref="Strength"/> that the lord had then.</summary>
    (int Stage, int Strength) lastHeroFight;

    /// <summary>
    /// A measure of how far the heroes have grown. When it changes, a lost fight is worth another try.
    /// </summary>
    int Strength => State.HeroesOwned.Sum(static hero => hero.Int("Level") + 3 * hero.Int("Stage")) / 5;

    /// <summary>
    /// Plays the next stage of the hero challenge. After a defeat, tries it again only when the heroes have grown.
    /// </summary>
    public void Challenge()
    {
        if (!HasTime || Role.Table("challenge_rec").By("type", (int)ChallengeType.CHALLENGE_GENERAL) is not { } state)
            return;
        var fight = (Stage: state.Int("current index"), Strength);
        // After a victory, the army goes on to the next stage without coming home.
        if (
            state.Int("state") == (int)ChallengeState.CHALLENGE_RETURN
            && lastHeroFight.Stage < fight.Stage
            && LedArmies.FirstOrDefault(army => Uid(army) == state.Text("own army uid")) is { } winner
        )
        {
            lastHeroFight = fight;
            Do(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_REWARD_GET_REWARD, "");
            SendToHeroChallenge(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO, winner);
        }
        else if (
            state.Int("state") == (int)ChallengeState.CHALLENGE_NONE
            && fight.Stage <= Role.Int("GeneralFinalRound")
            && fight != lastHeroFight
            && ReadyArmy() is { } army
            && SendToHeroChallenge(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, army)
        )
            lastHeroFight = fight;
    }

    bool SendToHeroChallenge(CS_CHALLENGE_MSG order, KnownThing army) =>
        SendToChallenge(order, ChallengeType.CHALLENGE_GENERAL, army);

    bool SendToChallenge(CS_CHALLENGE_MSG order, ChallengeType challenge, KnownThing army) =>
        Do(
            order,
            new SendToChallenge
            {
                Challenge = challenge,
                Army = Uid(army),
                City = MainCity,
            }
        );

    /// <summary>
    /// Fights once a day in each open challenge of the city, except for the hero challenge. In the ranked challenge,
    /// first skips the ranks that can be skipped.
    /// </summary>
    public void Drill()
    {
        foreach (
            var challenge in Table("ChallengeConf")
                .Rows.Where(row =>
                    row.Int("ChallengeType") != (int)ChallengeType.CHALLENGE_GENERAL
                    && row.Int("OpenCastleLv") <= LevelOf(Castle)
                )
        )
        {
            var kind = challenge.Int("ChallengeType");
            var state = Role.Table("challenge_rec").By("type", kind)
                ?? Role.Table("challenge_rec_new").By("type", kind)
                ?? Role.Table("challenge_rec_rank").By("type", kind);
            if (
                !HasTime
                || state is null
                || state.Int("state") != (int)ChallengeState.CHALLENGE_NONE
                || DidToday($"challenge {kind}")
            )
                continue;
            NoteToday($"challenge {kind}");
            if (kind == (int)ChallengeType.CHALLENGE_FORMATION_RANK)
                Do(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, kind);
            if (ReadyArmy() is { } army)
                SendToChallenge(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, (ChallengeType)kind, army);
        }
    }

    // ---------- the arena

    /// <summary>Signs up for the arena with a full army. If the lord has done that, fights there.</summary>
    public void Arena()
    {
        const int signedUp = (int)BattleState.SignedUp;
        if (!HasTime)
            return;
        if (Role.Int("ArenaTodayStatus") >= signedUp || Role.Int("ArenaTomorrowStatus") >= signedUp)
        {
            FightInArena();
            return;
        }
        if (DidToday())
            return;
        var fullArmy = LedArmies.FirstOrDefault(static army =>
            army.Int("TotalCount") >= army.Int("SoldierCountMax") && army.Int("TotalCount") > 0
        );
        if (fullArmy is null)
            return;
        NoteToday();
        Do(ArenaOrders.CS_ARENA_USER_REGISTER, new SignUpForArena { Armies = [Uid(fullArmy)] });
    }

    /// <summary>Fights against the first opponent that the arena offers, and reads the report.</summary>
    void FightInArena()
    {
        const SC_ARENA_USER lists = SC_ARENA_USER.SC_ARENA_USER_JOIN;
        const int count = 10;
        Ask(ArenaOrders.CS_ARENA_USER_JOIN);
        // The answer begins with 0 if the arena is open. Otherwise it is an ArenaClosed.
        if (
            State.Answer(lists) is not [0, ..]
            || State.Answer<ArenaLists>(lists) is not { Opponents: [var opponent, ..], Armies: [var own, ..] }
        )
            return;
        if (!Do(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = opponent.Id, Army = own.Id }))
            return;
        Ask(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_LIST, new AskArenaReports { Count = count });
        var reports = State.Answer<ArenaReportList>(SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_LIST)?.Reports;
        if (reports is [var report, ..])
            Ask(
                ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_INFO,
                new AskArenaFight
                {
                    Source = 0,
                    FightId = report.FightId,
                    Owner = Role.Text("Uid"),
                }
            );
    }

    /// <summary>
    /// Takes the prizes of the arena and the ruins, spends the points from the arena and from battles, and asks for a
    /// higher rank.
    /// </summary>
    public void SpendGlory()
    {
        if (!HasTime || DidToday())
            return;
        NoteToday();
        Do(ArenaOrders.CS_ARENA_GET_REWARD);
        Do(CS_SUB_MSG_RUINS.CS_SUB_MSG_OBTAIN_TODAY_TASK_REWARD);
        BuyForPoints(ShopType.SHOP_TYPE_EXPLOIT, "ShopExploit", "ExploitShopRec");
        BuyForPoints(ShopType.SHOP_TYPE_ARENA, "ShopArena", "ArenaShopRec");
        BuyFromConquerors();
        Do(
            NobilityOrders.CS_NOBILITY_MSG_HONOUR_PROMOTE,
            NobilityNeeds.NextHonour(Role.Int("PlayerNobility"), Role.Int("HonourNobility"))
        );
        Do(
            NobilityOrders.CS_NOBILITY_MSG_PROMOTE,
            Math.Max((int)GameSetting(NobilityNeeds.FirstRankSetting), Role.Int("PlayerNobility") + 1)
        );
    }

    /// <summary>Buys everything in a shop for which the lord has enough points.</summary>
    /// <param name="table">The table of all goods that the shop can have.</param>
    /// <param name="offers">The lord's own table of the goods that are on offer today.</param>
    void BuyForPoints(ShopType shop, string table, string offers)
    {
        foreach (var place in Role.Table(offers).Where(static place => !IsSold(place)).ToList())
            if (
                Table(table).Find("ID", place.Int("index")) is { } goods
                && Shops.PriceOf(goods) is var (currency, price)
                && Held(currency) >= price
            )
                Do(ShopOrders.C2S_SUB_MSG_SHOP_BUY, new BuyShopGoods { Shop = shop, Goods = goods.Int("Index") });
    }

    /// <summary>Buys the last goods of the conquerors' shop that the lord's attacks have opened.</summary>
    void BuyFromConquerors()
    {
        var lastOpen = Table("ConquerShop")
            .Rows.LastOrDefault(goods =>
                goods.Int("CSType") == 0 && Role.Int("CurAtkCityValue") >= goods.Int("NeedAmount")
            );
        if (lastOpen is not null)
            Do(CLIENT_CUSTOMMSG_ASK_CSSHOP_BUY, lastOpen.Int("ID"));
    }
}
