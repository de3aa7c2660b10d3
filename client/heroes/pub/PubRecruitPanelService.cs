using Ordovan.GameLogic.UI;

namespace Ordovan.GameLogic.Service;

/// <summary>The tavern, where letters bring guests to the table and the player talks with them.</summary>
public sealed class PubRecruitPanelService : WindowService<PubRecruitPanel>
{
    /// <summary>The guest that the player talks to.</summary>
    public sealed record CardRecruitInfo(int nIndex, HeroInfo heroInfo, int favor, string strInterAct);

    const int What = 2;
    const int Result = 3;
    const int Place = 4;
    const int Favor = 5;
    const int Miss = 6;
    const int Gift = 7;
    const int Good = 1;

    readonly PubRecuitRecord guests = new();
    readonly PubFavorRecord favors = new();
    readonly PubCardPackRecord packs = new();

    /// <summary>Opens the tavern, from the map or from any window.</summary>
    public static void GoThere()
    {
        // The tavern needs the city's data, which isn't loaded until the player has visited the city.
        if (!API.DataService.StateRunning<MainCityDataService>())
            API.DataService.Open<MainCityDataService>();
        API.GoToTools.GoToWindow<PubRecruitPanelService>();
    }

    protected override void OnStart(VarStore? varStore)
    {
        Keep(guests, () => Shown?.RefreshCardsPool());
        Keep(favors, () => Shown?.RefreshCardsPool());
        Keep(packs, () => Shown?.Refresh());
        Follow(RolePropertyManager.DAILYWORLDCOUNT, () => Shown?.Refresh());
        Follow(RolePropertyManager.DAILYAREACOUNT, () => Shown?.Refresh());
        Follow(RolePropertyManager.PUBREFRESHCNT, () => Shown?.ShowRefresh());
        Follow(RolePropertyManager.LASTSPECIALRECRUITTIME, () => Shown?.RefreshCardsPool());
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_PUB, OnPubMsgHandler);
    }

    protected override void OnShown(PubRecruitPanel panel) => panel.Fill(guests, favors, packs);

    protected override void OnPanel(PubRecruitPanel panel)
    {
        panel.On<PubCardPack>(PubRecruitPanel.ON_CARDPACK_RECRUIT, OnDraw);
        panel.On(PubRecruitPanel.ON_REFRESH, OnRefresh);
        panel.On<CardRecruitInfo>(PubRecruitPanel.ON_CLICK_CARD, static guest =>
            API.UIService.Open<PubInterActPanelService>(VarStores.Of(guest))
        );
        panel.On<PubCardPack>(PubRecruitPanel.ON_CARDPACK_CHECK, static pack =>
            API.UIService.Open<HeroDropCardsPanelService>(
                VarStores.Of(HeroDropCardsPanelService.FromWindow, HeroDropCardsPanelService.PREVIEW, pack)
            )
        );
    }

    /// <summary>
    /// Invites new guests. They replace the guests at the table, so the player has to confirm it first.
    /// </summary>
    void OnDraw(PubCardPack pack)
    {
        // The letter disappears if the alliance loses its last city meanwhile.
        (int, int Guests, bool) Offer() =>
            (
                pack.nRefreshCount,
                guests.Data.Count(static guest => guest.cardStatus == CARD_STATUS.CARD_STATUS_NORMAL),
                pack.nCardState == CardState.CARD_PACK_STATUS_DELETE
            );
        void Draw() =>
            Spending.Send(Shown?.CardPacks, Offer, () =>
                Helper.Net.Send(PubOrders.C2S_SUB_MSG_REFRESH, pack.nSource, pack.nCardPackId)
            );
        if (Offer().Guests == 0)
            Draw();
        else
            Spending.Ask(API.Text.GetUIString(guests.Data.Any(IsGift) ? "PubGiftWaits" : "UIRecruit044"), Offer, Draw);

        static bool IsGift(PubRecuitCard guest) =>
            guest.cardStatus == CARD_STATUS.CARD_STATUS_NORMAL && !PubRules.MayChange(guest.strInterAct);
    }

    /// <summary>How the next replacement of the guests is paid.</summary>
    public static int RefreshPayment =>
        PubRules.FreshBy(API.Role.PubRefreshCnt, Setting("FreshFree"), Setting("FreshCopper"));

    static int Setting(string key) => Tolerant.Int(API.Text.GetGameConfigString(key));

    /// <summary>
    /// Replaces the guests after the player has confirmed it. Without enough copper they can pay in silver.
    /// </summary>
    void OnRefresh()
    {
        var way = RefreshPayment;
        var lacksCopper =
            way == PubRules.FreshForCopper
            && API.DataService.Running<CapitalService>()?.Copprer < Setting("CopperCost");
        var (question, by) = lacksCopper
            ? (API.Text.GetUIString("UIRecruit014", Setting("SilverCount")), PubRules.FreshForCopperInSilver)
            : (API.Text.GetUIString("UIRecruit013"), way);
        Spending.Ask(
            question,
            static () => API.Role.PubRefreshCnt,
            () =>
                Spending.Send(
                    Shown?.RefreshButton,
                    static () => API.Role.PubRefreshCnt,
                    () => Helper.Net.Send(PubOrders.C2S_SUB_MSG_HANDLE_TASK, 0, by)
                )
        );
    }

    void OnPubMsgHandler(VarStore args)
    {
        switch ((PubAnswers)args.GetInt(What))
        {
            case PubAnswers.S2C_SUB_MSG_INTERACT
            or PubAnswers.S2C_SUB_MSG_HANDLE_RANDOM when args.GetInt(Result) == Good:
                OnAnswer(args.GetInt(Place), args.GetInt(Favor), (CARD_MISS_TYPE)args.GetInt(Miss));
                if (args.GetCount() > Gift && args.GetString(Gift) is { Length: > 0 } gift)
                    Reveal(gift);
                break;
            case PubAnswers.S2C_SUB_MSG_HANDLE_TASK when args.GetInt(Result) == Good:
                const int outcome = 5;
                OnAnswer(args.GetInt(Place), favor: -1, (CARD_MISS_TYPE)args.GetInt(outcome));
                break;
            case PubAnswers.S2C_SUB_MSG_RESET_COOL_DOWN:
                Shown?.Refresh();
                break;
        }
    }

    /// <param name="favor">How much the guest likes the player now; -1 when this hasn't changed.</param>
    void OnAnswer(int place, int favor, CARD_MISS_TYPE outcome)
    {
        if (guests.GetCardByIndex(place) is { } guest)
            API.UIService.Running<PubInterActPanelService>()
                ?.UpdateChat(guest, favor < 0 ? favors.GetRecruitFavor(guest.strConfig) : favor, outcome);
    }

    /// <summary>
    /// Reveals a hero who has joined. If the player already had the hero, shows the card for the next star instead.
    /// </summary>
    static void Reveal(string gift)
    {
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(gift) is { ItemType: (int)Card_Type.HeroCard } row)
            API.UIService.Open<GetHeroCradPanelService>(
                VarStores.Of(
                    (int)HeroCardSouce.PubRecruit,
                    new General(row, bHandBook: true, nLevel: 1, soldierLvType: 0)
                )
            );
        else
            API.CommonUI.ShowAwardPanel([new AwardItemCellData(gift, 1)]);
    }
}
