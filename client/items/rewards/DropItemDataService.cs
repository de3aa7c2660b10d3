using ItemData = Ordovan.GameLogic.UI.PropItemCellClass2.ItemData;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The display of what the player has received. Small rewards fly to their counters, larger ones have a window.
/// </summary>
public sealed class DropItemDataService : BaseService
{
    const float SecondsAfterFight = 1.5f;
    const char Separator = '#';

    protected override void OnStart(VarStore? varStore)
    {
        Receive<string>(ServerMsgDefine.SERVER_CUSTOMMSG_GET_TALENTBOOK, OnGetTalentbookHandler);
        Receive<int>(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID, OnGetAwardHandler);
        Receive<ReceivedItems>(ServerMsgDefine.SERVER_CUSTOMMSG_DROP_ITEM, OnReceived);
        Receive<SmallTreasureFound>(ServerMsgDefine.SERVER_CUSTOMMSG_DYNAMIC_RES_BATTLE_RESULT, OnTreasure);
        Receive<GreatTreasureFound>(BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_REWARD_TIPS, OnGreatTreasure);
        Receive<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM, OnItemContainerHandler);
        Receive<UsedItemForMany>(SC_ITEM.SC_SUB_MSG_USE_ITEM2, OnUsedForMany);
        Receive<GiftLetter>(SC_ITEM.SC_SUB_MSG_GET_ITEMS, OnLetter);
        Receive(SC_ITEM.SC_SUB_MSG_HERO_GETPROP, OnHeroesGrown);
    }

    // ---------- rewards

    static void OnReceived(ReceivedItems received)
    {
        if (!received.IsShown || !Enum.IsDefined(received.DropSource))
            return;
        var items = received
            .Items.Where(static item => item.Id.Length > 0)
            .GroupBy(static item => item.Id)
            .Select(static equalItems => new AwardItemCellData(
                equalItems.Key,
                (int)Math.Min(int.MaxValue, equalItems.Sum(static item => (long)item.Count))
            ))
            .ToList();
        if (items.Count == 0)
            return;
        switch (received.DropSource)
        {
            case DROP_SOURCE.DROP_SRC_TYPE_NONE:
                CelebrationService.Show(() => API.CommonUI.ShowAwardPanel(items), isRequested: true);
                API.Event.Send(EventDefine.OnCommitTaskSuccess);
                break;
            // Treasures on the map have their own windows.
            case DROP_SOURCE.DROP_SRC_TYPE_DYNAMIC_RES:
                API.CommonUI.ShowWorldTreasureAwardPanel(
                    items,
                    posX: 0,
                    posY: 0,
                    resType: 0,
                    resLv: 0,
                    heroUid: "",
                    heroConfig: ""
                );
                break;
            case DROP_SOURCE.DROP_SRC_TYPE_DYNAMIC_BIG_TREASURE:
                API.CommonUI.ShowBigTreasureAwardPanel(items, bigTreasureRewardData: null);
                break;
        }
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

    /// <param name="reward">The id in the table "Reward".</param>
    static void OnGetAwardHandler(int reward)
    {
        if (DSerMgr.Ins.GetRewardItemInfoList(reward.ToString()) is not { Count: > 0 } items)
            return;
        CelebrationService.Show(() => API.CommonUI.ShowAwardPanel(items), isRequested: true);
        API.Event.Send(EventDefine.OnCommitTaskSuccess);
    }

    /// <summary>Shows the talent of a book that the player has received.</summary>
    static void OnGetTalentbookHandler(string book) => ObtainFreeTalentPanelService.Show(book);

    // ---------- items that were used

    /// <summary>Shows the result of using an item or of forging equipment.</summary>
    static void OnItemContainerHandler(UsedItem used)
    {
        // A wheel of fortune shows its prize itself.
        if (
            API.UIService.StateRunning<CommonDrawRollsPanelService>()
            || API.UIService.StateRunning<DrawRollsPanelService>()
        )
            return;
        if (!used.Succeeded)
        {
            ShowFailure(used.Item);
            return;
        }
        var gained = Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(used.Gained);
        if (gained?.ItemType == (int)Card_Type.TalentBook && used.Count == 1)
            ObtainFreeTalentPanelService.Show(used.Gained);
        else if (gained?.ItemType == (int)Card_Type.ITEMTYPE_EQUIPMENT)
            GetHeroCradPanelService.Reveal(
                HeroCardSouce.EquipCompound,
                new General(gained, bHandBook: true, nLevel: 1, soldierLvType: 0)
            );
        // Not in use: no item is a scroll.
        else if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(used.Item)?.ItemType == (int)Card_Type.Scroll)
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("UI_UseScrollTips01", GetName(used.Item)), // "Use {0}?"
                MessageBoxType.OK_CANCEL,
                OnItemSure,
                titleContent: "UI_ItemUse"
            );
        else if (DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(used.Gained) is not null)
            API.CommonUI.ShowAwardPanel([new AwardItemCellData(used.Gained, used.Count)]);
    }

    static void OnUsedForMany(UsedItemForMany used)
    {
        if (!used.Succeeded)
        {
            ShowFailure(used.Item);
            return;
        }
        var name = GetName(used.Item);
        var heading = name.Length > 0 ? API.Text.GetUIString("UI_CommonReward_01", name) : ""; // "From {0}"
        var items = used.Gained.ConvertAll(static item => new ItemData(item.Item, item.Count));
        OpenReward(
            new()
            {
                items = items,
                strItemRewardContent = heading,
                useItemId = used.Item,
            }
        );
    }

    // ---------- rewards with a text. This server sends none of them.

    static void OnLetter(GiftLetter letter)
    {
        var text = API.ChatDataTool.ProcessMailContent(letter.Text, Separator);
        var items = API.ChatDataTool.ParseMailAttachInfo(letter.Gifts);
        var reward = new FullRewardClass
        {
            items = items.ConvertAll(static item => new ItemData(item.strID, item.ItemCount)),
            strItemRewardContent = text,
        };
        // Let the player look at the results of the challenge for a moment. ShowRewardHandler then closes that window,
        // because it would hide the reward.
        if (API.UIService.StateRunning<BattleDemoPanelService>())
            Helper.Timer.CreateNormalTimer(nameof(ShowRewardHandler), SecondsAfterFight, _ =>
                ShowRewardHandler(reward)
            );
        else
            ShowRewardHandler(reward);
    }

    /// <summary>
    /// Shows heroes who have gained something. The values are two that aren't used, the number of heroes, the text key
    /// of what they gained, the amount, and the ids of the heroes.
    /// </summary>
    static void OnHeroesGrown(VarStore args)
    {
        if (API.DataService.Running<GeneralInfoService>() is not { } heroService)
            return;
        args.Position += 2;
        var count = args.GetInt();
        var text = API.Text.GetUIString("UI_FruitReward", API.Text.GetUIString(args.GetString()), args.GetFloat());
        var heroes = new List<General>();
        while (count-- > 0 && args.Position < args.GetCount())
            if (heroService.GetGeneralByID(args.GetString()) is { } hero)
                heroes.Add(hero);
        ShowRewardHandler(new() { generalList = heroes, strItemRewardContent = text });
    }

    /// <summary>Shows a reward, or only its text if it contains nothing.</summary>
    static void ShowRewardHandler(FullRewardClass reward)
    {
        API.UIService.Close<BattleDemoPanelService>();
        if (reward.Entries.Count > 0)
            OpenReward(reward);
        else if (reward.strItemRewardContent.Length > 0)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(reward.strItemRewardContent));
        API.Event.Send(EventDefine.OnCommitTaskSuccess);
    }

    static void OpenReward(FullRewardClass reward) =>
        CelebrationService.Show(() => API.UIService.Open<FullRewardPanelService>(reward), isRequested: true);

    static void ShowFailure(string item)
    {
        if (GetName(item) is { Length: > 0 } name)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_UseMatItem_Failure", name));
    }

    static string GetName(string item) =>
        DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(item) is { } row ? API.Text.GetNameString(row.Name) : "";

    /// <summary>
    /// Not in use: shows the main city on the map after the player has used a scroll, because the scroll works on the
    /// land around the city.
    /// </summary>
    static void OnItemSure(VarStore? _) => API.GoToTools.GoToTile(API.Role.MainCityPos);

    // ---------- not in use

    /// <summary>Whether a reward with a text contains items or heroes.</summary>
    public enum ShowType
    {
        StringNum = 0,
        General = 1,
    }
}
