namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the window that buys passage for the alliance through the province of an area. The server says who
/// sells it, and for how much. Its argument is the area.
/// </summary>
public sealed class BuyPassRightPanelService : WindowService<BuyPassRightPanel>
{
    // The province, and the server's last offer. It is part of the order, because the player has agreed to nothing
    // else.
    int mProvinceID;
    int offered;

    protected override void OnStart(VarStore? varStore)
    {
        mProvinceID = WorldMapManager.GetRegionProvinceId(varStore?.GetCount() > 0 ? varStore.GetInt(0) : 0);
        Receive(AllianceAnswers.SC_GUILD_QUERY_PASS_RIGHT, OnBuyPassRightHandler);
        Receive(AllianceAnswers.SC_GUILD_BUY_PASS_RIGHT, OnBuyPassRightHandler);
        Request(() => Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_PASS_RIGHT, mProvinceID));
    }

    protected override void OnPanel(BuyPassRightPanel panel) =>
        panel.On(BuyPassRightPanel.BUYPASSRIGHT, () =>
            Spending.Send(
                panel.Yes,
                () => panel.Shows,
                () => Helper.Net.Send(AllianceOrders.CS_GUILD_BUY_PASS_RIGHT, mProvinceID, offered)
            )
        );

    void OnBuyPassRightHandler(VarStore args)
    {
        if (args.GetInt() != mProvinceID || Shown is not { } panel)
            return;
        var state = args.GetInt();
        var name = args.GetWideStr();
        var gold = args.GetInt64();
        var time = args.GetInt64();
        offered = state;
        if (state == PassageOffer.Held)
            panel.ShowBuyInfo(name, time);
        else if (state == PassageOffer.ForSale)
            panel.ShowBuyPass(name, gold);
        else if (state == PassageOffer.InPlaceOfAnother)
            panel.ShowReplace(name, gold);
        else
            panel.ShowNothing();
    }
}
