namespace Ordovan.GameLogic.Service;

/// <summary>
/// The wheel of fortune for any kind of ticket. On some wheels, players without tickets can buy a few draws a day.
/// </summary>
public sealed class CommonDrawRollsPanelService : WheelService<CommonDrawRollsPanel>
{
    // Automatic draws are only offered to players with this many tickets or this much silver.
    const int ManyTickets = 100;
    const int MuchSilver = 5000;

    const float SecondsBetweenDraws = 1;

    readonly DrawRollRecord mDrawRollRecord = new();
    DrawRollsKindInfo? kind;
    bool mAutoDraw;

    /// <summary>
    /// Whether automatic draws may cost silver. It is false if the player has only agreed to use up tickets.
    /// </summary>
    bool canSpendSilver;

    protected override string Ticket => kind?.ItemID ?? "";
    protected override IEnumerable<int> FieldIds =>
        (kind?.Items ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static id => Tolerant.Int(id));
    protected override (string Name, string Desc) Texts => (kind?.Name ?? "", kind?.Desc ?? "");

    protected override bool DrawsAutomatically => mAutoDraw;

    /// <summary>How many tickets the player can still buy today.</summary>
    int PurchasesLeft =>
        kind is null
            ? 0
            : WheelTickets.PurchasesLeft(
                kind.CanBuy,
                kind.BuyTimes,
                boughtToday: mDrawRollRecord.GetDrawRollRecordDataByID(Ticket)?.Times ?? 0
            );

    /// <param name="ticket">The item id of the ticket.</param>
    public static void OpenFor(string ticket)
    {
        if (DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(ticket) is { } row)
            API.UIService.Open<CommonDrawRollsPanelService>(row);
    }

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        mAutoDraw = false;
        var ticket = varStore?.Get<DSuperItemInfo>();
        kind = ticket is null ? null : Tables.Get<DrawRollsKindSerializer>()?.GetDrawRollsKindInfo(ticket.ID);
        Keep(mDrawRollRecord, Refresh);
    }

    protected override void OnPanel(CommonDrawRollsPanel panel)
    {
        base.OnPanel(panel);
        panel.On(CommonDrawRollsPanel.Auto, StartAutoDraw);
        panel.On(CommonDrawRollsPanel.Skip, () =>
        {
            mAutoDraw = false;
            Refresh();
        });
    }

    /// <summary>
    /// Draws once. Without tickets the same button costs silver, so ask first: one click too many must not cost
    /// anything.
    /// </summary>
    protected override void Choose()
    {
        if (TicketCount > 0 || kind is null)
            Draw();
        else
            SingleRequest.Ask(
                Texts.Name,
                API.Text.GetUIString("CommonDrawRollsPanel0008", kind.Price), // "Buy one more draw for {0} silver?"
                () => (TicketCount, PurchasesLeft),
                Draw
            );
    }

    void StartAutoDraw()
    {
        if (kind is null)
            return;
        var mustBuy = TicketCount == 0;
        SingleRequest.Ask(
            "UI_DrawRolls_Auto",
            mustBuy
                ? PriceOf((int)Math.Min(PurchasesLeft, CapitalService.OwnSilver / Math.Max(1, kind.Price)))
                : API.Text.GetUIString("CommonDrawRollsPanel0007"), // "Use up all your draws?"
            () => (TicketCount == 0, PurchasesLeft),
            () =>
            {
                mAutoDraw = true;
                canSpendSilver = mustBuy;
                Draw();
            }
        );

        string PriceOf(int draws) =>
            draws == 1
                ? API.Text.GetUIString("CommonDrawRollsPanel0008", kind.Price) // "Buy one more draw for {0} silver?"
                : API.Text.GetUIString("CommonDrawRollsPanel0009", draws, draws * kind.Price); // "Buy {0} draws for…"
    }

    protected override void SendDraw() => Helper.Net.Send(LotteryOrders.CS_CHALLENGE_MSG_LOTTERY_BUY, Ticket);

    protected override void Refresh(CommonDrawRollsPanel panel)
    {
        if (kind is null)
            return;
        panel.Fresh(TicketCount, PurchasesLeft, kind.Price, CapitalService.OwnSilver, kind.CanBuy);
        panel.ShowAuto(
            mAutoDraw,
            TicketCount >= ManyTickets || PurchasesLeft > 0 && CapitalService.OwnSilver >= MuchSilver
        );
    }

    /// <summary>
    /// While draws are automatic, starts the next one after a moment. Ends them if this draw failed, or if the next one
    /// can't be paid.
    /// </summary>
    protected override void OnDrawn(bool won)
    {
        var canBuy = canSpendSilver && PurchasesLeft > 0 && CapitalService.OwnSilver >= kind?.Price;
        if (!won || TicketCount == 0 && !canBuy)
            mAutoDraw = false;
        if (!mAutoDraw)
            return;
        Helper.Timer.CreateNormalTimer("CommonDrawRollsPanel002", SecondsBetweenDraws, _ =>
        {
            if (mAutoDraw)
                Draw();
        });
    }
}
