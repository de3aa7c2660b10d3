/*
 * Shows a red packet's sender, time, portions and state, and raises its id when a tap can take a
 * portion. SetData fills the cell, while the handler from Init checks the state again at each tap.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A red packet in the list, with a button to take a portion.</summary>
[Layout("RedPacketItem")]
public sealed class RedPacketItem : ScrollCellBase
{
    /// <summary>Raised with the id of the red packet from which the player takes a portion.</summary>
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
            // UpdateValue can change the state of the same object after it was shown, so it is
            // read here. Other states ignore the tap.
            if (m_data is RedPacketItemData { State: RedPacketState.NoGet } packet)
                Raise(ONGETGIFT, packet.sGiftUID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not RedPacketItemData packet)
            return;
        mTitle.text = API.Text.GetUIString("UI_RedPacket_01", packet.mSender); // "From {0}"
        mTime.text = Wording.Date(packet.mSendTimer);
        // With 3 of 10 portions taken, the text receives 3 and 10.
        mNum.text =
            packet.State == RedPacketState.None
                ? ""
                : API.Text.GetUIString("UI_RedPacket_02", packet.HasGetCount, packet.TotalCount);
        // All three marks are set each time, so none remains from an earlier packet or state.
        mYes.SetActive(packet.State == RedPacketState.HasGet);
        mNo.SetActive(packet.State == RedPacketState.NoGet);
        mNone.SetActive(packet.State == RedPacketState.None);
    }
}
