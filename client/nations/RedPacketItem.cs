/*
 * Shows one gift of the alliance with its sender, date and portions, and raises ONGETGIFT when the
 * player clicks one that can still be taken. SetData turns on one of three marks according to the
 * gift's state.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A gift for the alliance, with a button to take a portion.</summary>
[Layout("RedPacketItem")]
public sealed class RedPacketItem : ScrollCellBase
{
    /// <summary>Raised with the id of the gift that the player takes.</summary>
    public const int ONGETGIFT = 10001;

    [Child("imgBg")]
    CButton mTap = null!;

    [Child("imgNameBg/Title")]
    CText mTitle = null!;

    [Child("txtTime")]
    CText mTime = null!;

    [Child("txtNum")]
    CText mNum = null!;

    [Child("State/Yes")]
    SceneObject mYes = null!;

    [Child("State/No")]
    SceneObject mNo = null!;

    [Child("State/None")]
    SceneObject mNone = null!;

    public override void Init()
    {
        base.Init();
        mTap.Clicked.Add(() =>
        {
            // The state is read at the click, not when the cell was filled, because UpdateValue
            // can change the gift in between.
            if (m_data is RedPacketItemData { State: RedPacketState.NoGet } gift)
                Raise(ONGETGIFT, gift.sGiftUID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not RedPacketItemData gift)
            return;
        mTitle.text = API.Text.GetUIString("UI_RedPacket_01", gift.mSender); // "From {0}"
        mTime.text = Wording.Date(gift.mSendTimer);
        // A gift with 5 of 5 portions taken is in state None and shows no numbers, even if the
        // player had one of them.
        mNum.text =
            gift.State == RedPacketState.None
                ? ""
                : API.Text.GetUIString("UI_RedPacket_02", gift.HasGetCount, gift.TotalCount);
        mYes.SetActive(gift.State == RedPacketState.HasGet);
        mNo.SetActive(gift.State == RedPacketState.NoGet);
        mNone.SetActive(gift.State == RedPacketState.None);
    }
}
