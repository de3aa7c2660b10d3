using static Ordovan.Logic.InnerCity.TaxationMessage;

namespace Ordovan.GameLogic.Service;

/// <summary>The service of the window for tax decrees. The server first sends how much one collection brings.</summary>
public sealed class CostTaxationPanelService : WindowService<CostTaxationPanel>
{
    readonly TaxationDecreeRecord record = new();
    int baseAmount;

    /// <summary>
    /// The decree that the player has just bought. Its coins fly to the counter when the server has confirmed it.
    /// </summary>
    int signed;

    public static void QueryCostTax() => Helper.Net.Send(TaxationOrders.C2S_SUB_MSG_GET_TAXTION);

    protected override void OnStart(VarStore? varStore)
    {
        Receive(SCBuildConstuct.SC_BUILD_TAXION_COUNT, args =>
        {
            if (args.GetCount() < 4)
                return;
            baseAmount = args.GetInt(3);
            if (Shown is { } panel)
                panel.Fill(Values());
        });
        Keep(record, OnChange);
        Request(QueryCostTax);
        Listen(EventDefine.BuildingRecord_Change, static _ => QueryCostTax());
    }

    protected override CostTaxationPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<CostTaxationPanel>(Values());

    protected override void OnPanel(CostTaxationPanel panel) => panel.On(TaxationItem.OnClickTaxation, data =>
        {
            var index = signed = data.GetInt(0);
            Spending.Send(
                panel.BuyButton(index),
                () => record.Contains(index),
                () => Helper.Net.Send(TaxationOrders.C2S_SUB_MSG_DECREE, index)
            );
        });

    VarStore Values()
    {
        var shown = VarStores.Of((float)baseAmount);
        foreach (var row in Tables.Get<CostTaxationConfigSerializer>()?.Data ?? [])
        {
            SetState(row);
            shown.AddObject(row);
        }
        return shown;
    }

    void SetState(CostTaxationConfigInfo row)
    {
        var bought = record.GetData(row.Index);
        row.SyncDataByServer(bought is not null, bought?.Money ?? 0);
    }

    void OnChange(RecordMode mode, Record<TaxationDecreeData> rows, TaxationDecreeData? item, int index)
    {
        if (Shown is not { } panel)
            return;
        if (mode is not (RecordMode.ADD or RecordMode.UPDATE) || item is null || item.Index != signed)
        {
            // This is either a new day, on which all decrees can be bought again, or a reconnect.
            panel.Fill(Values());
            return;
        }
        if (Tables.Get<CostTaxationConfigSerializer>()?.GetCostTaxationConfigInfo(item.Index) is not { } row)
            return;
        signed = 0;
        SetState(row);
        panel.FreshItem(item.Index, row);
    }
}
