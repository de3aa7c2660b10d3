namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the window that buys passage for the alliance through a province. The server says who sells it, and
/// for how much.
/// </summary>
public sealed class BuyPassRightPanelService : WindowService<BuyPassRightPanel>
{
    /// <param name="Area">The id of any area in the province.</param>
    public sealed record Arguments(int Area);

    int mProvinceID;

    /// <summary>
    /// The offer that the player sees. It is part of the order, so that the server sells nothing else if the offer has
    /// changed.
    /// </summary>
    PassageOffer shownOffer;

    protected override void OnStart(VarStore? varStore)
    {
        mProvinceID = WorldMapManager.ProvinceOf(varStore?.Get<Arguments>()?.Area ?? 0);
        Receive<PassageState>(AllianceAnswers.SC_GUILD_QUERY_PASS_RIGHT, OnBuyPassRightHandler);
        Receive<PassageState>(AllianceAnswers.SC_GUILD_BUY_PASS_RIGHT, OnBuyPassRightHandler);
        Request(() => Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_PASS_RIGHT, mProvinceID));
    }

    protected override void OnPanel(BuyPassRightPanel panel) =>
        panel.On(BuyPassRightPanel.BUYPASSRIGHT, () =>
            SingleRequest.Send(
                panel.Yes,
                () => panel.ShownQuestions,
                () =>
                    Helper.Net.Send(
                        AllianceOrders.CS_GUILD_BUY_PASS_RIGHT,
                        new BuyPassage { Province = mProvinceID, Offer = shownOffer }
                    )
            )
        );

    void OnBuyPassRightHandler(PassageState state)
    {
        if (state.Province != mProvinceID || Shown is not { } panel)
            return;
        shownOffer = state.Offer;
        switch (state.Offer)
        {
            case PassageOffer.Held:
                panel.ShowBuyInfo(state.Seller, state.SecondsLeft);
                break;
            case PassageOffer.ForSale:
                panel.ShowBuyPass(state.Seller, state.Price);
                break;
            case PassageOffer.InPlaceOfAnother:
                panel.ShowReplace(state.Seller, state.Price);
                break;
            default:
                panel.ShowNothing();
                break;
        }
    }
}
