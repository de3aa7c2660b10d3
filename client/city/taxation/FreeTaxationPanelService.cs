namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which the player collects taxes a few times a day. After a waiting time this is free, and before that
/// it costs silver.
/// </summary>
public sealed class FreeTaxationPanelService : WindowService<FreeTaxationPanel>
{
    readonly TaxationGetRecord record = new();
    bool isWaitingForCopper;

    /// <summary>How often players can collect taxes in a day, free collections and paid ones together.</summary>
    public static int mMaxFreeCount => API.Text.GetGameConfigInt(TaxRules.CollectionsSetting);

    /// <summary>The silver that a collection costs during the waiting time.</summary>
    static int mCostMoney => API.Text.GetGameConfigInt(TaxRules.PriceSetting);

    int UsedCollections => record.Data.Count;

    protected override void OnStart(VarStore? varStore)
    {
        Keep(record, OnChange);
        Follow(RolePropertyManager.NEXTTAXATIONTIME, Fresh);
    }

    protected override FreeTaxationPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<FreeTaxationPanel>(VarStores.Of(DescribeDay()));

    TaxDay DescribeDay() => new(mCostMoney, API.Role.NextTaxationTime, GetList());

    protected override void OnPanel(FreeTaxationPanel panel)
    {
        panel.On(FreeTaxationPanel.FreeTaxation, () =>
            Collect(() => SendOrder(panel.FreeButton, TAXATION_TYPE.TAXATION_TYPE_FREE))
        );
        panel.On(FreeTaxationPanel.UseMoneyTaxation, () => Collect(AskForSilver));
        panel.On(FreeTaxationPanel.GetMore, () => API.UIService.Open<CostTaxationPanelService>());

        void AskForSilver() =>
            SingleRequest.Ask(
                "UITaxation_Collect",
                API.Text.GetUIString("UITaxation017", mCostMoney), // "Collect now for {0} silver?"
                () => (UsedCollections, panel.process),
                Pay
            );
        void Pay() =>
            CapitalService.PaySilver(mCostMoney, () => SendOrder(panel.CostButton, TAXATION_TYPE.TAXATION_TYPE_NOW));
    }

    /// <summary>
    /// Returns one entry for each collection of the day. The entries of used collections contain the copper that they
    /// brought.
    /// </summary>
    List<FreeTaxationData> GetList()
    {
        var list = new List<FreeTaxationData>();
        for (var i = 0; i < mMaxFreeCount; i++)
            if (i < UsedCollections)
                list.Add(new(i, record.Data[i].TaxationNum, FreeTaxationData.Used));
            else
                list.Add(new(i, Tax: 0, FreeTaxationData.Available));
        return list;
    }

    void SendOrder(SceneObject button, TAXATION_TYPE price)
    {
        isWaitingForCopper = true;
        SingleRequest.Send(
            button,
            () => UsedCollections,
            () => Helper.Net.Send(TaxationOrders.C2S_SUB_MSG_TAXATION, price)
        );
    }

    /// <summary>
    /// Runs the action, unless the player has used all tax collections of the day. Then a message says so.
    /// </summary>
    void Collect(Action sendOrder)
    {
        if (UsedCollections < mMaxFreeCount)
            sendOrder();
        else
            API.CommonUI.ShowMsgBox(API.Text.GetUIString(TaxRules.NoCollectionsLeft));
    }

    void Fresh() => Shown?.FreshPanel(DescribeDay());

    void OnChange(RecordMode mode, Record<TaxationData> rows, TaxationData? item, int row)
    {
        Fresh();
        // Play the effect only for a collection that the player has just made. After a reconnect, all of the day's
        // collections arrive again.
        if (!isWaitingForCopper || mode != RecordMode.ADD || item is null)
            return;
        isWaitingForCopper = false;
        Shown?.PlayEffect(item.TaxationNum, row);
    }
}
