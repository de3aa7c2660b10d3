namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of services for wheels of fortune. It asks the server for prizes, and shows what the player has won.
/// </summary>
public abstract class WheelService<TPanel> : WindowService<TPanel>
    where TPanel : WheelPanel, new()
{
    const string AnswerTimer = "WheelAnswer";

    /// <summary>The id of the wheel's ticket, which is an item.</summary>
    protected abstract string Ticket { get; }

    /// <summary>The ids of the fields in the table "DrawRollsMain", clockwise from the top.</summary>
    protected abstract IEnumerable<int> FieldIds { get; }

    protected abstract (string Name, string Desc) Texts { get; }

    /// <summary>The number of tickets that the player has.</summary>
    protected int TicketCount => MaterialInfoService.Count(Ticket);

    protected abstract void SendDraw();
    protected abstract void Refresh(TPanel panel);

    /// <summary>Whether draws follow each other automatically.</summary>
    protected virtual bool DrawsAutomatically => false;

    /// <summary>Called when a draw has ended or failed, unless the window has been closed.</summary>
    protected virtual void OnDrawn(bool won) { }

    protected override void OnStart(VarStore? varStore)
    {
        Receive<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM, OnAnswer);
        Receive<WheelFieldChances>(SC_ITEM.Chances, OnChances);
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Refresh());
        Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        AtEnd(static () => Helper.Timer.DestroyTimer(AnswerTimer));
    }

    protected override void OnPanel(TPanel panel)
    {
        panel.On(WheelPanel.TurnWheel, Choose);
        // Ask the server for the chances, because they depend on the player's heroes and promised gifts.
        panel.On<DDrawRollsMainInfo>(WheelPanel.FieldClicked, field =>
            Helper.Net.Send(LotteryOrders.AskChances, new AskWheelChances { Ticket = Ticket, Field = field.ID })
        );
    }

    protected override void OnShown(TPanel panel)
    {
        var rows = Tables.Get<DDrawRollsMainSer>();
        panel.ShowFields(
            API.Text.GetUIString(Texts.Name),
            API.Text.GetUIString(Texts.Desc),
            [.. FieldIds.Select(id => rows?.GetByID(id))]
        );
        Refresh();
    }

    protected void Refresh()
    {
        if (Shown is { } panel)
            Refresh(panel);
    }

    /// <summary>Handles a click on the button.</summary>
    protected virtual void Choose() => Draw();

    protected void Draw()
    {
        if (Shown is not { IsDrawing: false } panel)
            return;
        panel.IsDrawing = true;
        Refresh();
        SendDraw();
        // Stop waiting after a while: without an answer the buttons would stay disabled.
        const float timeoutSeconds = 10;
        Helper.Timer.CreateNormalTimer(AnswerTimer, timeoutSeconds, _ => EndDraw(won: false));
    }

    void OnAnswer(UsedItem draw)
    {
        if (draw.Item != Ticket || Shown is not { } panel)
            return;
        Helper.Timer.DestroyTimer(AnswerTimer);
        var prize = draw.Succeeded ? RewardItems.Find(draw.Gained, draw.Count) : null;
        if (prize is null || Tables.Get<DDrawRollsMainSer>()?.GetByID(draw.WheelField) is not { } row)
            EndDraw(won: false);
        else
            panel.InitGetItems([prize], row.Angle, DrawsAutomatically, () =>
            {
                // The wheel's own window lists the prizes of automatic draws. Show a prize separately if the player has
                // turned the wheel by hand, or has left the window.
                if (!DrawsAutomatically || Shown is null)
                    CelebrationService.Show(
                        () =>
                            API.CommonUI.ShowAwardPanel(
                                new Dictionary<string, int> { [prize.ItemID] = prize.ItemCount }
                            ),
                        isRequested: true
                    );
                EndDraw(won: true);
            });
    }

    void OnChances(WheelFieldChances chances)
    {
        if (Tables.Get<DDrawRollsMainSer>()?.GetByID(chances.Field) is { } row)
            Shown?.ShowPrizes(row, chances.Items.ToDictionary(static item => item.Item, static item => item.Chance));
    }

    /// <summary>Lets the player turn the wheel again.</summary>
    /// <param name="won">False if the draw has failed, or the server hasn't answered.</param>
    void EndDraw(bool won)
    {
        if (Shown is not { } panel)
            return;
        panel.IsDrawing = false;
        OnDrawn(won);
        Refresh();
    }
}
