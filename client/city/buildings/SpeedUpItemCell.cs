/*
 * Fills one row of the speed-up list from a BuildSpeedUpInfo, whose Type decides between the
 * silver look and the card look. SetData sets texts, visibility and pictures on each call, so
 * nothing of an earlier row stays visible. A click only raises an event with the row; paying or
 * using the card is left to the listener.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A row with a way to shorten work: for silver, or with a card.</summary>
[Layout("SpeedUpItemCell")]
public sealed class SpeedUpItemCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks the row, with its <see cref="BuildSpeedUpInfo"/>.</summary>
    public const int OnSpeedUpItemCellClick = 10001;

    [Child("CButton")]
    CButton mButton = null!;

    [Child("CButton/Text")]
    CText mPrice = null!;

    [Child("NameText")]
    CText mName = null!;

    [Child("Des")]
    CText mDes = null!;

    [Child("Count")]
    CText mCount = null!;

    [Child("Icon")]
    CRawImage mIcon = null!;

    [Child("Card")]
    CRawImage mCard = null!;

    [Child("BackGroud")]
    CRawImage mBack = null!;

    public override void Init()
    {
        base.Init();
        // Reads m_data at the time of the click, so one handler serves whichever row the cell
        // holds then.
        mButton.Clicked.Add(() => Raise(OnSpeedUpItemCellClick, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not BuildSpeedUpInfo row)
            return;
        var isSilver = row.Type == BuildSpeedUpInfo.Silver;
        mName.text = API.Text.GetUIString(row.OptionTitle);
        mDes.text = API.Text.GetUIString(row.OptionDesc);
        // A count of 1 or less leaves the text empty.
        mCount.text = row.Count > 1 ? "× " + Wording.FullAmount(row.Count) : "";
        if (!isSilver)
            mPrice.text = API.Text.GetUIString("UI_ItemUse_01"); // "Use"
        else if (row.Cost > 0)
            mPrice.text = API.Text.GetUIString("UIUnLockRegion014", row.Cost); // "Now: {0}"
        else
            mPrice.text = API.Text.GetUIString("UISpeedUpFreeNow");
        // Only silver rows can look disabled: with 30 silver owned, a cost of 50 does, a cost of
        // 30 doesn't.
        mButton.LooksDisabled = isSilver && CapitalService.OwnSilver < row.Cost;
        mIcon.Owner.SetActive(isSilver);
        mCard.Owner.SetActive(!isSilver);
        mBack.Owner.SetActive(!isSilver && row.BackIGround.Length > 0);
        API.UITools.SetRawImage(
            isSilver ? mIcon : mCard,
            ResourceDefine.ItemIcon,
            row.PicID.Length > 0 ? row.PicID : "Item_Silver"
        );
        // The background is loaded only for a card row that names one, the case in which it was
        // activated above.
        if (mBack.Owner.ActiveSelf)
            API.UITools.SetRawImage(mBack, ResourceDefine.ItemIcon, row.BackIGround);
    }
}
