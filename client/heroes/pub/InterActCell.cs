/*
 * Shows one choice in a conversation with its gain and price, and raises an event with the whole
 * choice when the button is clicked. SetData handles two kinds of row: a topic from the table, or,
 * when mInfo is null, the closing line of the conversation. Init attaches the click handler once,
 * and it reads the cell's current data, so the cell can be given another choice later.
 */
using static Ordovan.GameLogic.Service.PubInterActPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>A row with something that the player can say or give, and its price.</summary>
[Layout("InterActCell")]
public sealed class InterActCell : ScrollCellBase
{
    [Child("Desc")]
    CText mDesc = null!;

    [Child("Gain")]
    CText mGain = null!;

    [Child("BtnAction")]
    CButton mBtnAction = null!;

    [Child("BtnAction/Text")]
    CText mActionText = null!;

    [Child("Cost")]
    CStateImage mCostImage = null!;

    [Child("Cost/Amount")]
    CText mCostText = null!;

    public override void Init()
    {
        base.Init();
        mBtnAction.Clicked.Add(() => Raise(PubInterActPanel.ON_CLICK_INTERACT, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not InteractiveTypeInfoAdv choice)
            return;
        if (choice.mInfo is { } topic)
        {
            // The suffix selects a second set of texts: a Desc of "Talk" would be looked up as
            // "Talk_InPack".
            var suffix = choice.bInPack ? "_InPack" : "";
            mDesc.text = API.Text.GetUIString(topic.Desc + suffix);
            mActionText.text = API.Text.GetUIString(topic.Name + suffix);
            // For most topics the gain is read from FriendlyGiven, where "3:5" gives a minimum of
            // 3 and a maximum of 5. Text that doesn't split into exactly two parts leaves the gain
            // empty.
            mGain.text = DescribeGain(topic, choice);
        }
        else
        {
            // The closing row takes its text ready-made from the choice, and its button label
            // depends on whether the guest has joined.
            mDesc.text = choice.strMissContent;
            mActionText.text = API.Text.GetUIString(choice.hasJoined ? "UI_BattleDemo_Continue" : "UI_PubFarewell");
            mGain.text = "";
        }
        // A closing row, a topic without Consume and an amount of zero or less all count as free
        // and give null.
        var price = choice.mInfo?.Consume is { ItemVaule: > 0 } cost ? cost : null;
        mCostImage.Owner.SetActive(price is not null);
        // This is set before the return below, so that a free row doesn't keep the button state of
        // the choice shown before it.
        mBtnAction.Interactable = choice.bEnoughMoney;
        if (price is null)
            return;
        // The name of the item to pay with selects the picture, so the image needs a state of that
        // name.
        mCostImage.SetState(price.ItemName);
        mCostText.text = API.Text.GetUIString(
            choice.bEnoughMoney ? "StaticsFontColorGreen" : "StaticsFontColorRed2",
            price.ItemVaule
        );
    }

    /// <summary>Returns a text for what the choice brings, such as trust or money.</summary>
    static string DescribeGain(InteractiveTypeInfo topic, InteractiveTypeInfoAdv choice) =>
        (INTERACT_OPTYPE)topic.InterActOpType switch
        {
            INTERACT_OPTYPE.INTERACT_MONEY_FOR_CARD or INTERACT_OPTYPE.INTERACT_FREE_FOR_CARD => choice.prize,
            INTERACT_OPTYPE.INTERACT_MONEY_FOR_MONEY => API.Text.GetUIString("PubGain_Money"),
            INTERACT_OPTYPE.INTERACT_SUB_MONEY_FOR_MONEY => API.Text.GetUIString(
                "PubGain_Prize",
                Wording.Amount(PubDialogue.GetMaxPrize(topic))
            ),
            _ when topic.FriendlyGiven.Split(':') is [var minTrust, var maxTrust] => API.Text.GetUIString(
                "PubGain_Trust",
                minTrust,
                maxTrust,
                choice.favor
            ),
            _ => "",
        };
}
