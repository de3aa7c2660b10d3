namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the window for tax decrees. How much they bring depends on the average tax, which the server sends.
/// </summary>
public sealed class CostTaxationPanelService : WindowService<CostTaxationPanel>
{
    readonly TaxationDecreeRecord record = new();
    int averageTax;

    /// <summary>
    /// The decree that the player has just ordered, or 0. Its coins fly to the player's money when the server has
    /// confirmed it.
    /// </summary>
    int orderedDecree;

    /// <summary>Asks the server for the average amount of a tax collection.</summary>
    public static void QueryCostTax() => Helper.Net.Send(TaxationOrders.C2S_SUB_MSG_GET_TAXTION);

    protected override void OnStart(VarStore? varStore)
    {
        Receive<int>(SCBuildConstuct.SC_BUILD_TAXION_COUNT, copper =>
        {
            averageTax = copper;
            Shown?.Fill(ListDecrees());
        });
        Keep(record, OnChange);
        Request(QueryCostTax);
        Listen(EventDefine.BuildingRecord_Change, static _ => QueryCostTax());
    }

    protected override CostTaxationPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<CostTaxationPanel>(VarStores.Of(ListDecrees()));

    protected override void OnPanel(CostTaxationPanel panel)
    {
        panel.On<int>(TaxationItem.OnClickTaxation, index =>
        {
            orderedDecree = index;
            SingleRequest.Send(
                panel.BuyButton(index),
                () => record.Contains(index),
                () => Helper.Net.Send(TaxationOrders.C2S_SUB_MSG_DECREE, index)
            );
        });
    }

    DecreeList ListDecrees()
    {
        CostTaxationConfigInfo[] decrees = [.. Tables.Get<CostTaxationConfigSerializer>()?.Data ?? []];
        foreach (var row in decrees)
            SetState(row);
        return new(averageTax, decrees);
    }

    /// <summary>Updates whether a decree was bought today, and how much copper it has brought.</summary>
    void SetState(CostTaxationConfigInfo row)
    {
        var purchase = record.GetData(row.Index);
        row.SyncDataByServer(purchase is not null, purchase?.Money ?? 0);
    }

    void OnChange(RecordMode mode, Record<TaxationDecreeData> rows, TaxationDecreeData? item, int index)
    {
        if (Shown is not { } panel)
            return;
        if (mode is not (RecordMode.ADD or RecordMode.UPDATE) || item is null || item.Index != orderedDecree)
        {
            // The player hasn't just bought this decree. The change comes from a new day, on which all decrees can be
            // bought again, or from a reconnect.
            panel.Fill(ListDecrees());
            return;
        }
        if (Tables.Get<CostTaxationConfigSerializer>()?.GetCostTaxationConfigInfo(item.Index) is not { } row)
            return;
        orderedDecree = 0;
        SetState(row);
        panel.FreshItem(item.Index, row);
    }
}
