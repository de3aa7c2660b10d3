/*
 * Lists the alliance's gifts and leads to the shop, where packs that bring gifts are sold.
 * FreshPanel fills the scroll list, whose cells raise ONGETGIFT with a gift's id; the panel
 * forwards that event to its own listeners. The send button gives no gift itself but explains
 * where gifts come from.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window with the gifts that members' purchases have brought to their alliance.</summary>
[Layout("RedPacketPanel")]
public sealed class RedPacketPanel : IPanel
{
    [Child("shade")]
    CButton mShade = null!;

    [Child("UI/Frame/btnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("UI/None")]
    SceneObject mNone = null!;

    [Child("BtnSend")]
    CButton mBtnSend = null!;

    public override void OnStart()
    {
        base.OnStart();
        mShade.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnSend.Clicked.Add(OnClickSend);
        // The button only looks disabled. It still takes clicks, so that OnClickSend can say why
        // nothing is sold.
        mBtnSend.LooksDisabled = !Helper.shopHelper.HasStore;
        mScroll.SetCellClass<RedPacketItem>();
        Forward(mScroll, RedPacketItem.ONGETGIFT);
        // Hidden until FreshPanel knows the list, so that the sign for an empty list doesn't show
        // before there is an answer.
        mNone.SetActive(false);
    }

    public void FreshPanel(List<RedPacketItemData> gifts)
    {
        // Only the lengths are compared: going from 4 gifts to 4 others also keeps the position,
        // while 4 to 5, or the first filling, builds the list anew.
        var same = mScroll.ObjectData is { } shown && shown.Count == gifts.Count;
        mScroll.SetObjectsToFill(gifts);
        // Keep the scroll position if only values have changed.
        if (same)
            mScroll.RefreshCells();
        else
            mScroll.RefillCells();
        mNone.SetActive(gifts.Count == 0);
    }

    /// <summary>Explains that gifts come with purchased packs, or that this realm sells none.</summary>
    static void OnClickSend()
    {
        if (!Helper.shopHelper.HasStore)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_NothingSold"));
        else
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("UI_RedPacket_12"),
                MessageBoxType.OK,
                static _ => OnGoTo(),
                confrContent: API.Text.GetUIString("UI_RedPacket_13")
            );
    }

    static void OnGoTo()
    {
        // A shop that is already running is left as it is.
        if (!API.UIService.StateRunning<ShopPanelService>())
            API.UIService.Open<ShopPanelService>();
    }
}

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
            // Gifts that are used up or already taken ignore the click. The state is read now
            // because UpdateValue may have changed it since the cell was filled.
            if (m_data is RedPacketItemData { State: RedPacketState.NoGet } gift)
                Raise(ONGETGIFT, gift.sGiftUID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not RedPacketItemData gift)
            return;
        mTitle.text = API.Text.GetUIString("UI_RedPacket_01", gift.mSender);
        mTime.text = Wording.Date(gift.mSendTimer);
        mNum.text =
            gift.State == RedPacketState.None
                ? ""
                : API.Text.GetUIString("UI_RedPacket_02", gift.HasGetCount, gift.TotalCount);
        // Exactly one mark is on. With 2 of 5 portions taken it is mYes or mNo, depending on
        // whether the player has one; at 5 of 5 it is mNone for everybody.
        mYes.SetActive(gift.State == RedPacketState.HasGet);
        mNo.SetActive(gift.State == RedPacketState.NoGet);
        mNone.SetActive(gift.State == RedPacketState.None);
    }
}
