using Common;
using Server.Wire;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

public sealed partial class Lord
{
    /// <summary>Whom he knows from outside of the game.</summary>
    IEnumerable<Lord> others = [];
    public void Knows(IEnumerable<Lord> lords) => others = [.. lords.Where(lord => lord != this)];
    List<string> Friends => [.. others.Select(static lord => lord.Name)];

    /// <summary>Things that one does seldom: a few of them each day, and after a while again.</summary>
    int tried;

    public void TrySomething()
    {
        if (!HasTime || tried >= Diary.Day * 3) return;
        var (x, y) = Home;
        var friend = Friends.Count > 0 ? Friends[Diary.Day % Friends.Count] : Name;
        Action[] ideas =
        [
            () => { Do(CLIENT_CUSTOMMSG_GUIDE, 0, Role.Int("GuideID"), 1); Do(CLIENT_CUSTOMMSG_GUIDE, 1); },
            () => Do(CLIENT_CUSTOMMSG_PLAYER, 1, Wide("Bread first, walls second.")),
            () => Do(CLIENT_CUSTOMMSG_SET_PHOTO, 1, Table("RoleHeadInfo").Rows.First(static head => head.Int("HeadType") == 0).Int("HeadID")),
            () => { Do(CLIENT_CUSTOMMSG_HEAD_FRAME, 0, 1); Do(CLIENT_CUSTOMMSG_HEAD_FRAME, 2, 1); },
            () => Do(CLIENT_CUSTOMMSG_SUBCITY_NAME_CHANGE, 1, MainCity, Wide(Name + "burg")),
            () => { Do(CLIENT_CUSTOMMSG_REGION, 2, x, y, Wide("Home"), Wide("Home")); Do(CLIENT_CUSTOMMSG_REGION, 3, 0, x, y); },
            () => Do(CLIENT_CUSTOMMSG_FRIEND, 2, Wide(friend), Wide("It is me.")),
            () => { Do(CLIENT_CUSTOMMSG_FRIEND, 6, Wide(friend)); Do(CLIENT_CUSTOMMSG_FRIEND, 7, Wide(friend)); },
            () => { Do(CLIENT_CUSTOMMSG_FRIEND, 11, Wide(friend)); Do(CLIENT_CUSTOMMSG_FRIEND, 12, Wide(friend)); },
            ComeHomeAtOnce,
            () => Do(CLIENT_CUSTOMMSG_CHAT_ROOM, 3),
            () => Do(CLIENT_CUSTOMMSG_CHAT_ROOM, 4),
            () => Do(CLIENT_CUSTOMMSG_CHAT_ROOM, 10),
            TryArmies,
            TryLooks,
            () => { Do(CLIENT_CUSTOMMSG_MAP, 13, x, y); Do(CLIENT_CUSTOMMSG_MAP, 14, x, y); },
            () => { Do(CLIENT_CUSTOMMSG_BATTLE_QUEUE, 2, 1); Do(CLIENT_CUSTOMMSG_BATTLE_QUEUE, 2, 0); },
            () => { if (Role.Table("player_grid_rec") is [var field, ..]) { Do(CLIENT_CUSTOMMSG_MAP, 8, field.Int("x"),
                field.Int("y")); Do(CLIENT_CUSTOMMSG_MAP, 9, field.Int("x"), field.Int("y")); } },
            ChangeHisMind,
            TryLetters,
            () => Do(CLIENT_CUSTOMMSG_PAY, 10, Wide(Table("GiftCode").Rows[0]["Code"])),
            () => Do(CLIENT_CUSTOMMSG_TAXATION, 2, 1),
            () => Do(CLIENT_CUSTOMMSG_LOTTERY, 0, Table("DrawRollsKind").Rows[0]["ItemID"]),
            () => { for (var row = 0; row < Role.Table("ExChangeRec").Count; row++) Do(CLIENT_CUSTOMMSG_ASK_EXCHANGE, row); },
            () => { Do(CLIENT_CUSTOMMSG_MARKET, 2, MainCity); Do(CLIENT_CUSTOMMSG_PLAYER_RES, 1); Do(CLIENT_CUSTOMMSG_PLAYER_RES,
                2); Do(CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH); },
            () => { if (Do(CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL, MainCity) && Diary.Day % 2 == 0) Do(CLIENT_CUSTOMMSG_CANCEL_UPLEVEL, MainCity); },
            () => Do(CustomHeader.CLIENT_CUSTOMMSG_GMCC_MSG, 1, Wide(friend), 1, Wide("He laughs too loudly."), Wide("In the chat.")),
            () => { if (LedArmies.LastOrDefault(IsIdle) is { } army && Role.Table("player_grid_rec") is [var land, ..]
                && March(army, 10, land.Int("x"), land.Int("y"))) Do(CLIENT_CUSTOMMSG_MAP, 50, Uid(army)); },
            () => { if (Role.Int("GuildPosition") > 1) Do(CLIENT_CUSTOMMSG_GUILD, 23); },
            () => { if (Fighters.FirstOrDefault() is { } hero
                && hero.Text("FormationID").Split(',') is [var first, ..]) { Do(CLIENT_CUSTOMMSG_HERO_CULTIVATE, 16, Uid(hero),
                int.Parse(first) * 10 + 2); Do(CLIENT_CUSTOMMSG_HERO_CULTIVATE, 17, Uid(hero), int.Parse(first)); } },
            OpenGiftsOfTheHall,
            TrySoldiers,
            TryMedals,
            () => { Do(CLIENT_CUSTOMMSG_MAP, 21, x, y); Do(CLIENT_CUSTOMMSG_MAP, 14, x, y); },
            () => Do(CLIENT_CUSTOMMSG_SHOP, 2, 1),
            () => Do(CLIENT_CUSTOMMSG_SHOP, MallRules.Bought), () => Do(CLIENT_CUSTOMMSG_SHOP, MallRules.Buy, "stores1"),
            () => { Do(CLIENT_CUSTOMMSG_PAY, 14, "1"); Do(CLIENT_CUSTOMMSG_PAY, 13, "1", Table("LimitShop").Rows[0].Int("ID"), 1); },
            () => { Do(CLIENT_CUSTOMMSG_PUSH, 0, 1, 0, 0, 0, ""); Do(CLIENT_CUSTOMMSG_PUSH, 2,
                Role.Table("push_event_rec") is [var notice, ..] ? notice.Int("notice id") : 1, 1); },
            () => { if (Role.Table("PubFavorRec").OrderByDescending(static favor => favor.Int("favour"))
                .FirstOrDefault() is { } guest) Do(CLIENT_CUSTOMMSG_PUB, 6, guest.Text("hero config id")); },
            () => { Do(CLIENT_CUSTOMMSG_MAP, 16, 1, 1); Do(CLIENT_CUSTOMMSG_MAP, 16, 0, 0); },
            () => { Do(CLIENT_CUSTOMMSG_ASK_ASK_DEL_REDNOTE, 1); Do(CLIENT_CUSTOMMSG_RUINS, 2); },
            () => { if (Role.Table("DynamicActivityRec") is [var contest, ..]) Do(CLIENT_CUSTOMMSG_CANCEL_NEWNOTIFY, 1, contest.Int("activity id")); },
            MoveCity,
            () => { Do(CLIENT_CUSTOMMSG_ASK_TRANSFER_WW); Do(CLIENT_CUSTOMMSG_ASK_TRANSFER_TP); },
            () => { if (Told.HeroesOwned.LastOrDefault() is { } last) { Do(CLIENT_CUSTOMMSG_HERO_CULTIVATE, 10, Uid(last)); Do(CLIENT_CUSTOMMSG_HERO_CULTIVATE,
                10, Uid(last)); Do(CLIENT_CUSTOMMSG_HERO_CULTIVATE, 8, Uid(last), 3); } },
            () => Do(CLIENT_CUSTOMMSG_CHANGE_NAME, Wide(Name + "a")),
        ];
        ideas[tried++ % ideas.Length]();
    }

    void TryArmies()
    {
        if (LedArmies.FirstOrDefault(IsIdle) is not { } army) return;
        Do(CLIENT_CUSTOMMSG_FORMATION_ARYM, 1, Wide("Best"), Uid(army));
        if (Role.Table("CustomFormationRec") is [var saved, ..])
        {
            Do(CLIENT_CUSTOMMSG_ARMY_MGT, 2, MainCity, Uid(army), 1);
            Do(CLIENT_CUSTOMMSG_FORMATION_ARYM, 3, saved.Text("formation uid"), MainCity, Uid(army));
            Do(CLIENT_CUSTOMMSG_FORMATION_ARYM, 2, saved.Text("formation uid"));
        }
        if (HeroesOf(army).FirstOrDefault() is { } chief && chief.Text("FormationID").Split(',') is [.., var last])
            Do(CLIENT_CUSTOMMSG_ARMY_MGT, 8, MainCity, Uid(army), int.Parse(last));
    }

    void TryLooks()
    {
        const int towns = 2, palms = 2;
        Do(CLIENT_CUSTOMMSG_STYLE, 2, palms);
        Do(CLIENT_CUSTOMMSG_STYLE, 1, towns, palms);
        Do(CLIENT_CUSTOMMSG_STYLE, 4, palms, towns);
        Do(CLIENT_CUSTOMMSG_STYLE, 7, palms, towns);
        foreach (var (shop, kind) in ((int, int)[])[(3, 3), (5, 4), (6, 5)])
            if (Table("StyleConf").Rows.FirstOrDefault(look => look.Int("Type") == kind && look.Int("ObtainMode") == 0) is { } look)
                Do(CLIENT_CUSTOMMSG_STYLE, shop, look.Int("ID"));
    }

    /// <summary>To the next town that is free, or wherever the winds blow.</summary>
    void MoveCity()
    {
        if (server.Places.Realm is not { } realm) return;
        // Another day, when they are.
        if (!AllAreHome)
        {
            tried--;
            return;
        }
        var beside = new List<int>();
        realm.Neighbours(realm.AreaAt(Home.X, Home.Y), beside);
        if (beside.Select(realm.CentreOf).LastOrDefault(town => server.Places.CityKind(town.X, town.Y) is 1 or 2) is { X: > 0 } free
            && !Do(CLIENT_CUSTOMMSG_CITY_MIGRATION, 5, free.X, free.Y))
            Do(CLIENT_CUSTOMMSG_CITY_MIGRATION, 8);
        Do(CLIENT_CUSTOMMSG_CITY_MIGRATION, 3, server.Places.AreaAt(Home.X, Home.Y).Province);
        // The land around is another now.
        near = null;
    }

    /// <summary>Some are for everybody.</summary>
    void OpenGiftsOfTheHall()
    {
        int[] gifts = [CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW, CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT, CLIENT_CUSTOMMSG_BJ_LUXURY_GIFT, CLIENT_CUSTOMMSG_BJ_YEARCARD_GIFT,
            CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW_FORQQ, CLIENT_CUSTOMMSG_BJ_NEW_EVERYDAY_FORQQ];
        foreach (var gift in gifts) Do(gift);
        foreach (var ofLevel in (int[])[CLIENT_CUSTOMMSG_BJ_LEVEL_GIFT, CLIENT_CUSTOMMSG_BJ_LEVEL_DRAW_FORQQ]) Do(ofLevel, 10);
    }

    void TrySoldiers()
    {
        foreach (var hero in Fighters.Take(5).ToList())
        {
            foreach (var other in Table("Hero").Find("ID", hero.Text("Config"))!.List("ChangeType").Select(int.Parse))
                if (!hero.Table("soldier_type_rec").Exists(known => known.Int("level type") / 100 == other / 100))
                    Do(CLIENT_CUSTOMMSG_HERO_CULTIVATE, 3, Uid(hero), other);
            if (hero.Table("soldier_type_rec") is [.., var last]) Do(CLIENT_CUSTOMMSG_HERO_CULTIVATE, 4, Uid(hero), last.Int("level type"));
            Do(CLIENT_CUSTOMMSG_HERO_CULTIVATE, 12, Uid(hero));
            Do(CLIENT_CUSTOMMSG_HERO_CULTIVATE, 13, Uid(hero), hero.Int("SoldierLvType"));
        }
    }

    void TryMedals()
    {
        if (Role.Table("player_medal_rec") is not [var medal, ..]) return;
        Do(CLIENT_CUSTOMMSG_MEDAL, 0, medal.Text("config id"));
        Do(CLIENT_CUSTOMMSG_MEDAL, 1, medal.Text("config id"));
        if (Role.Table("friend_rec") is [var friend, ..]) Do(CLIENT_CUSTOMMSG_MEDAL, 2, medal.Text("config id"), friend.Text("player uid"), 1);
    }

    /// <summary>What an army pays with men for.</summary>
    void ComeHomeAtOnce()
    {
        if (LedArmies.FirstOrDefault(static army => army.Int("MoveStatus") != Idle) is { } away) Do(CLIENT_CUSTOMMSG_MAP, 6, Uid(away));
        if (LedArmies.Count() > 1)
        {
            Do(CLIENT_CUSTOMMSG_ARMY_MGT, 15, Uid(LedArmies.Last()));
            // To call back thousands costs more than stores hold.
            if (Soldiers < 3000) Do(CLIENT_CUSTOMMSG_ARMY_MGT, 17);
        }
    }

    /// <summary>What was begun can be stopped.</summary>
    void ChangeHisMind()
    {
        if (Buildings.Find(static building => building.Long("end time") > 0) is { } building)
            Do(CLIENT_CUSTOMMSG_BUILDING, 2, building.Int("building type"), building.Int("chunk id"), MainCity);
        if (City.Table("BuildingRecruitRec").Find(static order => order.Long("end time") > 0) is { } recruits)
            Do(CLIENT_CUSTOMMSG_REDIF, 2, recruits.Int("building type"), MainCity);
        foreach (var (slot, hero) in Told.HeroSlots.Where(static item => item.Hero.Int("CurOfficer") > 0).Take(1).ToList())
        {
            Do(CLIENT_CUSTOMMSG_OM_ASK_RELIEVE, slot, hero.Int("CurOfficer"));
            Do(CLIENT_CUSTOMMSG_CHANGE_JOB, slot, 2);
        }
        if (Fighters.FirstOrDefault(static hero => hero.Table("TalentTreeRec").Count > 0) is { } learned) Do(CLIENT_CUSTOMMSG_TALENT_TREE, 1, Uid(learned));
        if (Fighters.FirstOrDefault(static hero => hero.Table("equipment_rec").Count > 0) is { } worn)
            Do(CLIENT_CUSTOMMSG_HERO_EQUIPMENT, 1, Uid(worn), worn.Table("equipment_rec")[0].Text("equipment id"));
    }

    void TryLetters()
    {
        if (Role.Table("system_mail_rec") is not [var letter, ..]) return;
        Do(CLIENT_CUSTOMMSG_SYSTEM_MAIL, 5, letter.Text("mail id"));
        Do(CLIENT_CUSTOMMSG_SYSTEM_MAIL, 3, letter.Text("mail id"));
        Do(CLIENT_CUSTOMMSG_SYSTEM_MAIL, 1, letter.Text("mail id"));
        Do(CLIENT_CUSTOMMSG_SYSTEM_MAIL, 2);
    }

    /// <summary>Whoever asks to be a friend is one.</summary>
    public void AnswerFriends()
    {
        foreach (var asking in Role.Table("friend_apply_rec").ToList())
            if (HasTime) Do(CLIENT_CUSTOMMSG_FRIEND, Diary.Day % 2 == 0 ? 4 : 3, Wide(asking.Text("player name")));
        if (HasTime && Role.Table("friend_rec") is [_, var second, ..]) Do(CLIENT_CUSTOMMSG_FRIEND, 5, Wide(second.Text("player name")));
    }
}
