namespace Ordovan.GameLogic.Service;

/// <summary>The pub, where letters bring guests to the table and the player talks with them.</summary>
public sealed class PubRecruitPanelService : WindowService<PubRecruitPanel>
{
    /// <summary>A guest at the table.</summary>
    /// <param name="nIndex">The guest's seat.</param>
    /// <param name="favor">How much the guest trusts the player.</param>
    /// <param name="strInterAct">The topics that the player can talk about, as ids between semicolons.</param>
    public sealed record CardRecruitInfo(int nIndex, HeroInfo heroInfo, int favor, string strInterAct);

    readonly PubRecuitRecord guests = new();
    readonly PubFavorRecord trust = new();
    readonly PubCardPackRecord letters = new();

    /// <summary>Opens the pub, from the map or from any window.</summary>
    public static void GoThere()
    {
        // The pub needs the city's data, which isn't loaded until the player has visited the city.
        if (!API.DataService.StateRunning<MainCityDataService>())
            API.DataService.Open<MainCityDataService>();
        API.GoToTools.GoToWindow<PubRecruitPanelService>();
    }

    protected override void OnStart(VarStore? varStore)
    {
        Keep(guests, () => Shown?.RefreshCardsPool());
        Keep(trust, () => Shown?.RefreshCardsPool());
        Keep(letters, () => Shown?.Refresh());
        Follow(RolePropertyManager.DAILYWORLDCOUNT, () => Shown?.Refresh());
        Follow(RolePropertyManager.DAILYAREACOUNT, () => Shown?.Refresh());
        Follow(RolePropertyManager.PUBREFRESHCNT, () => Shown?.ShowChangeGuestsButton());
        Follow(RolePropertyManager.LASTSPECIALRECRUITTIME, () => Shown?.RefreshCardsPool());
        Receive<GuestReaction>(PubAnswers.S2C_SUB_MSG_INTERACT, OnPubMsgHandler);
        Receive(PubAnswers.S2C_SUB_MSG_RESET_COOL_DOWN, () => Shown?.Refresh());
    }

    /// <summary>
    /// Shows the hero or card that the player got from a guest. The conversation's own window shows the rest of the
    /// reaction.
    /// </summary>
    static void OnPubMsgHandler(GuestReaction reaction)
    {
        if (reaction.Card.Length > 0)
            GeneralInfoService.Reveal(HeroCardSouce.PubRecruit, reaction.Card);
    }

    protected override void OnShown(PubRecruitPanel panel) => panel.Fill(guests, trust, letters);

    protected override void OnPanel(PubRecruitPanel panel)
    {
        panel.On<PubCardPack>(PubRecruitPanel.ON_CARDPACK_RECRUIT, SendLetter);
        panel.On(PubRecruitPanel.ON_CHANGE_GUESTS, ChangeGuests);
        panel.On<CardRecruitInfo>(PubRecruitPanel.ON_CLICK_CARD, static guest =>
            API.UIService.Open<PubInterActPanelService>(guest)
        );
        panel.On<PubCardPack>(PubRecruitPanel.ON_CARDPACK_CHECK, static letter =>
            API.UIService.Open<HeroDropCardsPanelService>(new HeroDropCardsPanelService.Arguments(letter))
        );
    }

    // ---------- letters, which bring new guests

    /// <summary>
    /// Invites new guests. If somebody is still at the table, the player has to confirm it first, because the new
    /// guests replace the old ones.
    /// </summary>
    void SendLetter(PubCardPack letter)
    {
        var seated = guests.Seated;
        if (seated.Count == 0)
        {
            Send();
            return;
        }
        var waitsForFree = seated.Exists(static guest => PubRules.JoinsForFree(guest.strInterAct));
        SingleRequest.Ask(
            "UIRecruit010", // "New guests"
            API.Text.GetUIString(waitsForFree ? "PubGiftWaits" : "UIRecruit044"), // "Somebody here is still…"
            GetOfferState,
            Send
        );

        void Send() =>
            SingleRequest.Send(Shown?.CardPacks, GetOfferState, () =>
                Helper.Net.Send(
                    PubOrders.C2S_SUB_MSG_REFRESH,
                    new SendPubLetter { Place = letter.nSource, Letter = letter.nCardPackId }
                )
            );

        // The question closes when one of these values changes. For example, the letter is withdrawn when the alliance
        // loses its last city.
        (int TimesSent, int GuestCount, bool IsWithdrawn) GetOfferState() =>
            (letter.nRefreshCount, guests.Seated.Count, letter.nCardState == CardState.CARD_PACK_STATUS_DELETE);
    }

    // ---------- changing the guests

    /// <summary>Whether the next change of the guests at the table is free, or costs copper or silver.</summary>
    public static GuestChangePrice PriceOfGuestChange =>
        PubRules.PriceOfGuestChange(API.Role.PubRefreshCnt, ReadSetting);

    /// <summary>Returns how much copper or silver it costs to change the guests.</summary>
    public static int GetAmount(GuestChangePrice price) => PubRules.AmountOf(price, ReadSetting);

    static int ReadSetting(string key) => API.Text.GetGameConfigInt(key);

    /// <summary>
    /// Replaces the guests at the table after the player has confirmed it. A player without enough copper can pay in
    /// silver.
    /// </summary>
    void ChangeGuests()
    {
        var price = PriceOfGuestChange;
        var question = API.Text.GetUIString("UIRecruit013"); // "These guests will leave, and others from the city…"
        if (price == GuestChangePrice.Copper && CapitalService.OwnCopper < GetAmount(price))
        {
            price = GuestChangePrice.SilverForCopper;
            question = API.Text.GetUIString("UIRecruit014", GetAmount(price)); // "Not enough copper. Pay…"
        }
        SingleRequest.Ask(
            "UIRecruit010", // "New guests"
            question,
            GetChangesToday,
            () => SingleRequest.Send(Shown?.ChangeGuestsButton, GetChangesToday, Send)
        );

        // The answer to a guest's errand is an order with the same number, but has one value more.
        void Send() => Helper.Net.Send(PubOrders.C2S_SUB_MSG_HANDLE_TASK, new ChangeGuests { Price = price });
        static int GetChangesToday() => API.Role.PubRefreshCnt;
    }
}
