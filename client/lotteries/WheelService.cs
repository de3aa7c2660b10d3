namespace Ordovan.GameLogic.Service;

/// <summary>Requests draws, and shows what the server has drawn.</summary>
public abstract class WheelService<TPanel> : WindowService<TPanel>
    where TPanel : WheelPanel, new()
{
    const int Drawn = 1;

    int answers;

    /// <summary>The id of the item that a draw costs.</summary>
    protected abstract string Ticket { get; }

    /// <summary>The row ids of the places, clockwise from the top.</summary>
    protected abstract IEnumerable<int> Places { get; }
    protected abstract (string Name, string Desc) Texts { get; }

    protected int Count => API.DataService.Get<MaterialInfoService>()?.GetMaterialCardCount(Ticket) ?? 0;

    protected abstract void SendDraw();
    protected abstract void Refresh(TPanel panel);

    /// <summary>
    /// Whether draws follow each other automatically. The prizes are then listed in this window only.
    /// </summary>
    protected virtual bool DrawsAutomatically => false;

    /// <summary>Called when the needle has stopped, or when a draw has brought no prize.</summary>
    protected virtual void OnDrawn(bool won) { }

    protected override void OnStart(VarStore? varStore)
    {
        Receive(SC_ITEM.SC_SUB_MSG_USE_ITEM, OnAnswer);
        Receive(SC_ITEM.Chances, OnChances);
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Refresh());
        Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
    }

    protected override void OnPanel(TPanel panel)
    {
        panel.On(WheelPanel.DrawRollsPanelOnGetRewardEvent, Choose);
        // Ask the server for the chances, because they depend on the player's heroes and promised gifts.
        panel.On<DDrawRollsMainInfo>(WheelPanel.PlaceClicked, place =>
            Helper.Net.Send(LotteryOrders.AskChances, Ticket, place.ID)
        );
    }

    protected override void OnShown(TPanel panel)
    {
        var rows = Tables.Get<DDrawRollsMainSer>();
        Shown?.ShowPlaces(
            API.Text.GetUIString(Texts.Name),
            API.Text.GetUIString(Texts.Desc),
            [.. Places.Select(id => rows?.GetByID(id))]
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
        var before = answers;
        SendDraw();
        // Stop waiting after a while: without an answer the buttons would stay disabled.
        const float longest = 10;
        var end = GameTime.Time + longest;
        API.UpdateFrame.Add(this, _ =>
        {
            if (answers == before && GameTime.Time < end)
                return;
            API.UpdateFrame.Remove(this);
            if (answers == before)
                End(won: false);
        });
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        API.UpdateFrame?.Remove(this);
        return true;
    }

    void OnAnswer(VarStore args)
    {
        if (args.GetString(4) != Ticket || Shown is not { } panel)
            return;
        answers++;
        var items = new List<AwardItemData>();
        if (args.GetInt(3) == Drawn)
            AwardItemCellDataModel.GetAwardItemCellData(args.GetString(5), args.GetInt(6), items);
        if (items.Count == 0 || Tables.Get<DDrawRollsMainSer>()?.GetByID(args.GetInt(7)) is not { } row)
            End(won: false);
        else
            panel.InitGetItems(items, row.Angle, DrawsAutomatically, () =>
            {
                // Players who have left the window don't see its list of prizes.
                if (!DrawsAutomatically || Shown is null)
                    CelebrationService.Show(
                        () =>
                            API.CommonUI.ShowAwardPanel(
                                items.ToDictionary(static item => item.ItemID, static item => item.ItemCount)
                            ),
                        asked: true
                    );
                End(won: true);
            });
    }

    void OnChances(VarStore args)
    {
        const int place = 3;
        const int first = 4;
        var chances = new Dictionary<string, float>();
        for (var at = first; at + 1 < args.GetCount(); at += 2)
            chances[args.GetString(at)] = args.GetFloat(at + 1);
        if (Tables.Get<DDrawRollsMainSer>()?.GetByID(args.GetInt(place)) is { } row)
            Shown?.ShowPrizes(row, chances);
    }

    void End(bool won)
    {
        if (Shown is not { } panel)
            return;
        panel.IsDrawing = false;
        OnDrawn(won);
        Refresh();
    }
}
