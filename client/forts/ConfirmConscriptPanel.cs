namespace Ordovan.GameLogic.UI;

/// <summary>
/// The question whether to fill all armies of a fort with soldiers. The alliance pays one alliance order for it, which
/// is a currency.
/// </summary>
[Layout("ConfirmConscriptPanel")]
public sealed class ConfirmConscriptPanel : IPanel
{
    /// <summary>Raised when the player confirms the shown number of soldiers.</summary>
    public const int ConfirmConscriptEvent = 1001;

    /// <summary>The value for a number that the server hasn't sent yet.</summary>
    public const int Unknown = -1;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Content")]
    CText mContentText = null!;

    [Child("AllianceOrderTxt")]
    CText mAllianceOrderTxt = null!;

    [Child("sure")]
    CButton mConfirmBtn = null!;

    [Child("cancel")]
    CButton mCancelBtn = null!;

    [Child("Close")]
    CButton mCloseBtn = null!;

    bool isFull;

    public SceneObject SureButton => mConfirmBtn.Owner;

    public override void OnStart()
    {
        base.OnStart();
        foreach (var button in new CButton[] { mMask, mCancelBtn, mCloseBtn })
            button.Clicked.Add(Close);
        mConfirmBtn.Clicked.Add(() =>
        {
            if (mConfirmBtn.LooksDisabled)
                API.CommonUI.ShowSystemText(
                    API.Text.GetStringPlus(isFull ? Recruits.RanksAreFull : OrderStock.TooSmall)
                );
            else
                Raise(ConfirmConscriptEvent);
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        UpdateUI(Unknown, Unknown);
        base.OnShow(varStore);
    }

    /// <summary>Shows how many soldiers are missing, and how many alliance orders there are to pay for them.</summary>
    /// <param name="nNeedRecruitCount">The number of missing soldiers, or <see cref="Unknown"/>.</param>
    /// <param name="nGuildOrderAmount">How much the alliance has of the currency "alliance orders", or <see
    /// cref="Unknown"/>.</param>
    public void UpdateUI(int nNeedRecruitCount, int nGuildOrderAmount)
    {
        // "Soldiers needed: {0}"
        mContentText.text = API.Text.GetUIString("UI_GroupConscript01", FormatCount(nNeedRecruitCount));
        mAllianceOrderTxt.text = API.Text.GetUIString(
            "UI_AllianceOrderAmount01", // "Orders {0}"
            nGuildOrderAmount < 0
                ? FormatCount(nGuildOrderAmount)
                : Wording.Cost(nGuildOrderAmount, FortRules.OrdersPerAction)
        );
        isFull = nNeedRecruitCount == 0;
        mConfirmBtn.Interactable = nNeedRecruitCount >= 0;
        mConfirmBtn.LooksDisabled = isFull || nGuildOrderAmount < FortRules.OrdersPerAction;
    }

    static string FormatCount(int count) =>
        count < 0 ? API.Text.GetUIString("UI_QuestionMask") : Wording.FullAmount(count);
}
