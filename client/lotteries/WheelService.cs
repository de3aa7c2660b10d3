namespace Ordovan.GameLogic.Service;

/// <summary>Asks for draws, and shows what the server drew.</summary>
public abstract class WheelService<TPanel> : WindowService<TPanel> where TPanel : WheelPanel, new()
{
    const int Drawn = 1;

    int answers;

    /// <summary>What is spent for a draw.</summary>
    protected abstract string Ticket { get; }
    /// <summary>The rows of the places, from the top on.</summary>
    protected abstract IEnumerable<int> Places { get; }
    protected abstract (string Name, string Desc) Texts { get; }

    protected int Count => API.DataService.Get<MaterialInfoService>()?.GetMaterialCardCount(Ticket) ?? 0;

    protected abstract void SendDraw();
    protected abstract void Refresh(TPanel panel);
    /// <summary>One draw after the other: the window lists what was won, and nothing comes over it.</summary>
    protected virtual bool Hurries => false;
    /// <summary>The needle rests, or no prize came.</summary>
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
        panel.AddEventListener(WheelPanel.DrawRollsPanelOnGetRewardEvent, _ => Choose());
        // Who is promised to the player as a gift is drawn only after that: the server knows.
        panel.On<DDrawRollsMainInfo>(WheelPanel.Touched, place => Helper.Net.Send(LotteryOrders.AskChances, Ticket, place.ID));
    }

    protected override void OnShown(TPanel panel)
    {
        var rows = API.Serial.GetXmlSerializer<DDrawRollsMainSer>();
        Shown?.ShowPlaces(API.Text.GetUIString(Texts.Name), API.Text.GetUIString(Texts.Desc), [.. Places.Select(id => rows?.GetByID(id))]);
        Refresh();
    }

    protected void Refresh()
    {
        if (Shown is { } panel) Refresh(panel);
    }

    /// <summary>The player presses the button.</summary>
    protected virtual void Choose() => Draw();

    protected void Draw()
    {
        if (Shown is not { Rolls: false } panel) return;
        panel.Rolls = true;
        Refresh();
        var before = answers;
        SendDraw();
        // An answer that never comes must not leave the player without buttons.
        const float longest = 10;
        var end = GameTime.Time + longest;
        API.UpdateFrame.Add(this, _ =>
        {
            if (answers == before && GameTime.Time < end) return;
            API.UpdateFrame.Remove(this);
            if (answers == before) End(won: false);
        });
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        API.UpdateFrame?.Remove(this);
        return true;
    }

    void OnAnswer(VarStore args)
    {
        if (args.GetString(4) != Ticket || Shown is not { } panel) return;
        answers++;
        var items = new List<AwardItemData>();
        if (args.GetInt(3) == Drawn) AwardItemCellDataModel.GetAwardItemCellData(args.GetString(5), args.GetInt(6), items);
        if (items.Count == 0 || API.Serial.GetXmlSerializer<DDrawRollsMainSer>()?.GetByID(args.GetInt(7)) is not { } row) End(won: false);
        else panel.InitGetItems(items, row.Angle, Hurries, () =>
        {
            // Nobody who has left sees the list.
            if (!Hurries || Shown is null) CelebrationService.Show(() =>
                API.CommonUI.ShowAwardPanel(items.ToDictionary(static item => item.ItemID, static item => item.ItemCount)), asked: true);
            End(won: true);
        });
    }

    void OnChances(VarStore args)
    {
        const int place = 3, first = 4;
        var chances = new Dictionary<string, float>();
        for (var at = first; at + 1 < args.GetCount(); at += 2) chances[args.GetString(at)] = args.GetFloat(at + 1);
        if (API.Serial.GetXmlSerializer<DDrawRollsMainSer>()?.GetByID(args.GetInt(place)) is { } row) Shown?.Review(row, chances);
    }

    void End(bool won)
    {
        if (Shown is not { } panel) return;
        panel.Rolls = false;
        OnDrawn(won);
        Refresh();
    }
}
