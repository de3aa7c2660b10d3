/*
 * Draws one payout as a list cell: SetData fills the label, the items and the button from the row,
 * and a click raises GetReward with the row's ID.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A reward of the growth fund or of a savings plan.</summary>
[Layout("WelfareScrollItem")]
public sealed class WelfareScrollItem : ScrollCellBase
{
    [Child("Day")]
    CText mDay = null!;

    [Child("Awards")]
    LoopHorizontalScrollRect mAwards = null!;

    [Child("BtnReward")]
    CButton mGet = null!;

    [Child("BtnReward/Text")]
    CText mGetText = null!;

    public override void Init()
    {
        base.Init();
        mAwards.SetCellClass<ActivityAwardLoopScrollItem>();
        mGet.Clicked.Add(() =>
        {
            if (m_data is not WelfareActivity reward)
                return;
            // Disabled before the request goes out, so that a second click can't send it again.
            mGet.Interactable = false;
            Raise(WelfarePanel.GetReward, reward.ID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not WelfareActivity reward)
            return;
        // Extend is a level for the growth fund and a day otherwise: a savings plan's row with 3
        // reads "Day 3".
        mDay.text = API.Text.GetUIString(
            reward.Kind == PayoutKind.GrowthFund ? "UI_Level" : "UI_LoginActivity_05", // "Day {0}"
            reward.Extend
        );
        mAwards.Fill(reward.AwardContent);
        reward.State.Show(mGet, mGetText);
    }

    public override void Destroy()
    {
        mAwards.ClearCells(true);
        base.Destroy();
    }
}
