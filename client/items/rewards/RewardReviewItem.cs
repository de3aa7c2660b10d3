namespace Ordovan.GameLogic.UI;

/// <summary>An item in a <see cref="RewardReview"/>, with its use, and with its chance if it has one.</summary>
[Layout("RewardReviewItem")]
public sealed class RewardReviewItem : ScrollCellBase
{
    [Child("PropItem")]
    PropItemBase mItem = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Desc")]
    CText mDesc = null!;

    [Child("WeightPercent")]
    CText mWeightPercent = null!;

    [Child("SpecialTip")]
    CText mSpecialTip = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AwardItemData award)
            return;
        mItem.Init();
        mItem.SetData(award);
        mName.text = mItem.ShownName;
        mDesc.text = HeroManager.Instance.GetDesc(award.ItemID);
        mWeightPercent.Owner.SetActive(award.WeightPercent > 0);
        mWeightPercent.text = API.Text.GetUIString("UI_Percent", Wording.Share(award.WeightPercent, decimals: 3));
        mSpecialTip.Owner.SetActive(award.WeightPercent <= 0);
        if (!award.Missing)
            mSpecialTip.text = API.Text.GetUIString("UI_DrawRollFull");
        else
            // The wheel leaves out heroes whom the player will get as a gift, and those whose cards they can't use.
            mSpecialTip.text = API.Text.GetUIString(
                HeroManager.Instance.HeroCanbeGot(award.ItemID) ? "DrawRolls_Promised" : "DrawRolls_Enough"
            );
    }

    public override void Destroy()
    {
        mItem.Destroy();
        base.Destroy();
    }
}
