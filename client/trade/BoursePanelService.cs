namespace Ordovan.GameLogic.Service;

/// <summary>The window with a trade house's offers. Its argument is the id of the house.</summary>
public sealed class BoursePanelService : WindowService<BoursePanel>
{
    int mTradeID;

    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        mTradeID = varStore?.Get<int>() ?? 0;
        foreach (
            var property in new string[]
            {
                RolePropertyManager.TRADEHOUSETASKCOMPLETECOUNT,
                RolePropertyManager.TRADEHOUSETASKMAXCOMPLETECOUNT,
                RolePropertyManager.TRADEHOUSETASKMAXDISPATCHCOUNT,
                RolePropertyManager.TRADESHIPYARDLEVELUPCAP,
                RolePropertyManager.TRADEBOATCAP,
            }
        )
            Follow(property, ShowOffers);
        Keep(new TradeHouseTaskRecord(), ShowOffers);
        Request(() => Trade?.QueryTradeInfo(mTradeID));
    }

    protected override void OnShown(BoursePanel panel) => ShowOffers();

    /// <summary>Shows the last known offers until the server sends new ones.</summary>
    void ShowOffers() => Shown?.UpdateUI(mTradeID, Trade?.tradeInfoDic.GetValueOrDefault(mTradeID));

    public void ReceiveTradeInfo(TradeInfoArrData offers)
    {
        if (offers.srcTradeID == mTradeID)
            ShowOffers();
    }
}
