/*
 * Fills one row of a trade house's offers and handles its two buttons. Init attaches the click
 * handlers, and SetData then writes the offer's texts, colors and button state. The take button
 * raises OnClickTaskEvent, which BoursePanel forwards to BoursePanelService to accept the offer or
 * unload the fleet; the place button goes to the target house that SetData stored.
 */
namespace Ordovan.GameLogic.UI;

// The cell of an offer.
public sealed partial class BoursePanel
{
    /// <summary>Goods that a trade house wants to buy, with their prices.</summary>
    [Layout("BourseTaskCell")]
    public sealed class BourseTaskCell : ScrollCellBase
    {
        /// <summary>
        /// Indexed by the offer's colorType, so the order matters. A value outside 0 to 3 gets the
        /// first color.
        /// </summary>
        static readonly Color[] offerColors =
        [
            new(0.93f, 0.89f, 0.8f),
            new(0.45f, 0.85f, 0.45f),
            new(0.45f, 0.7f, 1),
            new(0.8f, 0.6f, 1),
        ];

        [Child("Icon")]
        CRawImage mIcon = null!;

        [Child("Name/Text")]
        CText nameTxt = null!;

        [Child("Pos/Text")]
        CText posTxt = null!;

        [Child("BuyPrice/Text")]
        CText buyPriceTxt = null!;

        [Child("PurchasePrice/Text")]
        CText purchasePriceTxt = null!;

        [Child("Capacity/Text")]
        CText capacityTxt = null!;

        [Child("RemainCount/Text")]
        CText remainCountTxt = null!;

        [Child("Gain/Text")]
        CText gainTxt = null!;

        [Child("Pos")]
        CButton gotoBtn = null!;

        [Child("TakeBtn")]
        CButton receiveBtn = null!;

        [Child("TakeBtn/Text")]
        CText gotoTxt = null!;

        /// <summary>
        /// The house that wants the goods, not the one whose window is open. The click handler
        /// reads it when clicked, so it follows the latest SetData.
        /// </summary>
        DTradeHouseBaseDataInfo? mBaseData;

        public override void Init()
        {
            base.Init();
            receiveBtn.Clicked.Add(() => Raise(OnClickTaskEvent, m_data));
            gotoBtn.Clicked.Add(() =>
            {
                if (mBaseData is { } house)
                    TradePlaces.GoTo(house);
            });
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not TradeInfo offer)
                return;
            mBaseData = TradePlaces.Find(offer.targetTradeID);
            if (mBaseData is { } house)
            {
                nameTxt.text = TradePlaces.GoodsName(house);
                posTxt.text = Wording.Place(house.PosX, house.PosZ);
                API.UITools.SetRawImage(mIcon, ResourceDefine.ItemIcon, house.ItemID);
            }
            var colorIndex = (int)offer.colorType;
            var color = colorIndex >= 0 && colorIndex < offerColors.Length ? offerColors[colorIndex] : offerColors[0];
            foreach (var text in new CText[] { nameTxt, buyPriceTxt, purchasePriceTxt, capacityTxt, remainCountTxt })
                text.Color = color;
            buyPriceTxt.text = Wording.FullAmount(offer.buyPrice);
            purchasePriceTxt.text = Wording.FullAmount(offer.purchasePrice);
            // The profit is reckoned with the player's own TradeCap, not the capacity that the
            // offer asks for, and then adjusted for the fleet's sales skill.
            gainTxt.text = Wording.Amount(
                MerchantSkills.Profit(
                    SeaTrade.Profit(API.Role.TradeCap, offer.buyPrice, offer.purchasePrice),
                    GetSalesSkill(offer)
                )
            );
            // The same test as in GetObstacle, where an equal capacity is enough: with a TradeCap
            // of 500, an offer of 500 fits and one of 501 is shown in the other format.
            var hasCapacity = API.Role.TradeCap >= offer.capacity;
            capacityTxt.text = hasCapacity
                ? Wording.FullAmount(offer.capacity)
                : API.Text.GetUIString("StaticsFontColorRed2", offer.capacity);
            remainCountTxt.text = API.Text.GetUIString("UI_Trade_Of", offer.remainCount, offer.TimesADay);
            var trade = Trade?.tradeHouseTaskRecord.GetDataBySTTradeUID(offer.targetTradeID, offer.srcTradeID);
            // IsBack is tested before the stages, so a fleet that has returned can be unloaded
            // whatever its TaskState. The remaining stages only show progress and can't be
            // clicked.
            var (buttonText, canClick) = trade switch
            {
                null => ("UI_Trade10", true), // "Take"
                { IsBack: true } => ("UI_Trade19", true), // "Unload"
                { TaskState: TradeStage.LacksCopper } => ("UI_Trade15", false), // "Needs copper"
                { TaskState: TradeStage.SailingBack } => ("UI_Trade17", false), // "Sails back"
                _ => ("UI_Trade16", false), // "On its way"
            };
            gotoTxt.text = API.Text.GetUIString(buttonText);
            receiveBtn.Interactable = canClick;
            // An offer that can't be accepted only looks disabled: it stays clickable, so that
            // AcceptOffer can tell the player the reason. GetObstacle reads othersCantReceive,
            // which the panel's ShowOffers must set before it renews the list.
            receiveBtn.LooksDisabled = trade is null && BoursePanelService.GetObstacle(offer) is not null;
        }

        /// <summary>Returns the highest sales skill of the merchants in the fleet that would sail.</summary>
        static int GetSalesSkill(TradeInfo offer)
        {
            // Without a known house, a fleet there or the skill service, the gain is shown for
            // skill 0.
            if (
                TradePlaces.Find(offer.srcTradeID) is not { } house
                || TradePlaces.FindFleetAt(house.PosX, house.PosZ) is not { } fleet
                || API.DataService.Running<HeroAssistDataService>() is not { } skills
            )
                return 0;
            // DefaultIfEmpty supplies a 0 when the fleet has no merchant, as Max would throw on an
            // empty sequence. Levels don't add up: merchants with 2 and 5 give 5.
            return fleet
                .Heroes.Where(static hero => hero.AssistJob == HeroAssistDef.AssistJobType.AJT_MERCHANT)
                .Select(merchant => skills.GetLevel(merchant, MerchantSkills.Salesmanship))
                .DefaultIfEmpty()
                .Max();
        }
    }
}
