using static Ordovan.GameLogic.Manager.HeroManager;
using ItemData = Ordovan.GameLogic.UI.PropItemCellClass2.ItemData;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The display of what the player has received. Small rewards fly to their counters, larger ones have a window.
/// </summary>
public sealed class DropItemDataService : BaseService
{
    public enum DROP_SOURCE
    {
        DROP_SRC_TYPE_NONE = 0,
        DROP_SRC_TYPE_DYNAMIC_RES = 1,
        DROP_SRC_TYPE_DYNAMIC_BIG_TREASURE = 2,
    }

    /// <summary>Whether a reward with a text lists items or heroes.</summary>
    public enum ShowType
    {
        StringNum = 0,
        General = 1,
    }

    const int Command = 2;
    const int First = 3;
    const int Pulled = 1;
    const int Success = 1;
    const int ValuesOfDrop = 3;
    const float SecondsAfterFight = 1.5f;
    const char Separator = '#';

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GET_TALENTBOOK, OnGetTalentbookHandler);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_DROP_ITEM, OnMessageCallBack);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_CONTAINER, OnItemContainerHandler);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID, OnGetAwardHandler);
        Receive<SmallTreasureFound>(ServerMsgDefine.SERVER_CUSTOMMSG_DYNAMIC_RES_BATTLE_RESULT, OnTreasure);
        Receive<GreatTreasureFound>(BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_REWARD_TIPS, OnGreatTreasure);
        return true;
    }

    // ---------- rewards

    /// <summary>Handles a list of item ids with their source.</summary>
    static void OnMessageCallBack(VarStore args)
    {
        if (args.GetInt(Command) != Pulled)
            return;
        var source = (DROP_SOURCE)args.GetInt(First);
        var things = new Dictionary<string, int>();
        for (
            int i = 0, at = First + 2;
            i < args.GetInt(First + 1) && at + ValuesOfDrop <= args.GetCount();
            i++, at += ValuesOfDrop
        )
            if (args.GetString(at + 1) is { Length: > 0 } id)
                things[id] = things.GetValueOrDefault(id) + args.GetInt(at + 2);
        if (things.Count == 0 || !Enum.IsDefined(source))
            return;
        var list = things.Select(static thing => new AwardItemCellData(thing.Key, thing.Value)).ToList();
        // Treasures on the map have their own window.
        if (source == DROP_SOURCE.DROP_SRC_TYPE_NONE)
        {
            CelebrationService.Show(() => API.CommonUI.ShowAwardPanel(list), asked: true);
            API.Event.Send(EventDefine.OnCommitTaskSuccess);
        }
        else if (source == DROP_SOURCE.DROP_SRC_TYPE_DYNAMIC_RES)
            API.CommonUI.ShowWorldTreasureAwardPanel(
                list,
                posX: 0,
                posY: 0,
                resType: 0,
                resLv: 0,
                heroUid: "",
                heroConfig: ""
            );
        else
            API.CommonUI.ShowBigTreasureAwardPanel(list, null);
    }

    /// <summary>
    /// Tells the window which treasure the items came from. They arrive in a message of their own, even while the
    /// player is in a city or watches a battle.
    /// </summary>
    static void OnTreasure(SmallTreasureFound treasure)
    {
        if (treasure.IsShown)
            API.CommonUI.ShowWorldTreasureAwardPanel(
                [],
                treasure.X,
                treasure.Y,
                treasure.Kind,
                treasure.Level,
                treasure.Pupil,
                treasure.PupilCard
            );
    }

    static void OnGreatTreasure(GreatTreasureFound treasure) =>
        API.CommonUI.ShowBigTreasureAwardPanel(
            [],
            new(treasure.Id, treasure.Type, treasure.FinderCount, treasure.Finders.Count, treasure.Finders)
        );

    static void OnGetAwardHandler(VarStore args)
    {
        if (DSerMgr.Ins.GetRewardItemInfoList(args.GetInt(Command).ToString()) is not { Count: > 0 } items)
            return;
        CelebrationService.Show(() => API.CommonUI.ShowAwardPanel(items), asked: true);
        API.Event.Send(EventDefine.OnCommitTaskSuccess);
    }

    static void OnGetTalentbookHandler(VarStore args) => ObtainFreeTalentPanelService.Show(args.GetString(Command));

    // ---------- items that were used

    static void OnItemContainerHandler(VarStore args)
    {
        switch ((SC_ITEM)args.GetInt(Command))
        {
            // A wheel of fortune shows its prize itself.
            case SC_ITEM.SC_SUB_MSG_USE_ITEM
                when !API.UIService.StateRunning<CommonDrawRollsPanelService>()
                    && !API.UIService.StateRunning<DrawRollsPanelService>():
                OnUsed(args);
                break;
            case SC_ITEM.SC_SUB_MSG_USE_ITEM2:
                OnUsedForMany(args);
                break;
            case SC_ITEM.SC_SUB_MSG_GET_ITEMS:
                var letter = VarStores.Of(
                    (int)ShowType.StringNum,
                    API.ChatDataTool.ProcessMailContent(args.GetWideStr(First), Separator)
                );
                var items = API.ChatDataTool.ParseMailAttachInfo(args.GetWideStr(First + 1));
                letter.AddInt64(items.Count);
                foreach (var item in items)
                {
                    letter.AddString(item.strID);
                    letter.AddInt(item.ItemCount);
                }
                // Wait for the end of the battle, which would hide the reward.
                if (API.UIService.StateRunning<BattleDemoPanelService>())
                    Helper.Timer.CreateNormalTimer(
                        nameof(ShowRewardHandler),
                        SecondsAfterFight,
                        ShowRewardHandler,
                        letter
                    );
                else
                    ShowRewardHandler(letter);
                break;
            case SC_ITEM.SC_SUB_MSG_HERO_GETPROP:
                OnHeroesGrown(args);
                break;
        }
    }

    static void OnUsed(VarStore args)
    {
        var used = args.GetString(First + 1);
        var gained = args.GetString(First + 2);
        var count = args.GetInt(First + 3);
        if (args.GetInt(First) != Success)
            TellFailure(used);
        else
        {
            var card = Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(gained);
            if (card?.ItemType == (int)Card_Type.TalentBook && count == 1)
                ObtainFreeTalentPanelService.Show(gained);
            else if (card?.ItemType == (int)Card_Type.ITEMTYPE_EQUIPMENT)
                API.UIService.Open<GetHeroCradPanelService>(
                    new GetHeroCradPanelService.Arguments(
                        HeroCardSouce.EquipCompound,
                        new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0)
                    )
                );
            else if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(used)?.ItemType == (int)Card_Type.Scroll)
                API.CommonUI.ShowMsgBox(
                    API.Text.GetUIString("UI_UseScrollTips01", NameOf(used)),
                    MessageBoxType.OK_CANCEL,
                    OnItemSure
                );
            else if (DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(gained) is not null)
                API.CommonUI.ShowAwardPanel([new AwardItemCellData(gained, count)]);
        }
    }

    static void OnUsedForMany(VarStore args)
    {
        var used = args.GetString(First + 1);
        if (args.GetInt(First) != Success)
        {
            TellFailure(used);
            return;
        }
        var items = new List<ItemData>();
        for (var at = First + 4; at + 1 < args.GetCount(); at += 2)
            items.Add(new(args.GetString(at), args.GetInt(at + 1)));
        var heading = NameOf(used) is { Length: > 0 } name ? API.Text.GetUIString("UI_CommonReward_01", name) : "";
        Open(new(items, null, null) { useItemId = used, strItemRewardContent = heading });
    }

    static void OnHeroesGrown(VarStore args)
    {
        if (API.DataService.Get<GeneralInfoService>() is not { } owned)
            return;
        var heroes = new List<General>();
        for (int i = 0, at = First + 5; i < args.GetInt(First + 2) && at < args.GetCount(); i++, at++)
            if (owned.GetGeneralByID(args.GetString(at)) is { } hero)
                heroes.Add(hero);
        var text = API.Text.GetUIString(
            "UI_FruitReward",
            API.Text.GetUIString(args.GetString(First + 3)),
            args.GetFloat(First + 4)
        );
        var reward = VarStores.Of((int)ShowType.General, text);
        reward.AddInt64(heroes.Count);
        foreach (var hero in heroes)
            reward.AddObject(hero);
        ShowRewardHandler(reward);
    }

    /// <summary>
    /// Shows a reward, given as its <see cref="ShowType"/>, a text, a count, and that many items or heroes.
    /// </summary>
    public static void ShowRewardHandler(VarStore? reward)
    {
        if (reward is null)
            return;
        API.UIService.Close<BattleDemoPanelService>();
        var (items, heroes, text) = ReadReward(reward);
        if (items.Count + heroes.Count > 0)
            Open(new(items, null, heroes) { strItemRewardContent = text });
        else if (text.Length > 0)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(text));
        API.Event.Send(EventDefine.OnCommitTaskSuccess);
    }

    public static (List<ItemData> Items, List<General> Heroes, string Text) ReadReward(VarStore reward)
    {
        const int text = 1;
        const int count = 2;
        const int first = 3;
        var items = new List<ItemData>();
        var heroes = new List<General>();
        if (reward.GetCount() <= count)
            return (items, heroes, "");
        var kind = (ShowType)reward.GetInt(0);
        for (var i = 0; i < reward.GetInt64(count); i++)
            if (kind == ShowType.StringNum && first + 2 * i + 1 < reward.GetCount())
                items.Add(new(reward.GetString(first + 2 * i), reward.GetInt(first + 2 * i + 1)));
            else if (
                kind == ShowType.General
                && first + i < reward.GetCount()
                && reward.GetObject(first + i) is General hero
            )
                heroes.Add(hero);
            else
                break;
        return (items, heroes, reward.GetString(text));
    }

    static void Open(FullRewardClass reward) =>
        CelebrationService.Show(() => API.UIService.Open<FullRewardPanelService>(VarStores.Of(reward)), asked: true);

    static void TellFailure(string item)
    {
        if (NameOf(item) is { Length: > 0 } name)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_UseMatItem_Failure", name));
    }

    static string NameOf(string item) =>
        DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(item) is { } row ? API.Text.GetNameString(row.Name) : "";

    /// <summary>Goes to the main city, because a scroll works on the land around it.</summary>
    static void OnItemSure(VarStore? _) => API.GoToTools.GoToTile(API.Role.MainCityPos);
}
