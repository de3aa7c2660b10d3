namespace Ordovan.GameLogic.UI;

/// <summary>
/// A list of all portrait frames. The selected one is shown around the player's portrait, with its buffs and price.
/// </summary>
[Layout("ChangeFramePanel")]
public sealed class ChangeFramePanel : FFBasePanel
{
    /// <summary>Raised when the player buys a frame. Value: the id of the frame.</summary>
    public const int BuyFrame = 1002;

    /// <summary>Raised when the player puts a frame around their portrait. Value: the id of the frame.</summary>
    public const int UseFrame = 1003;

    const int FrameSize = 170;

    [Child("MaskBtn")]
    CButton mMaskBtn = null!;

    [Child("Window/Close")]
    CButton mClose = null!;

    [Child("Window/Scroll")]
    LoopVerticalScrollRect mHeadSrollRect = null!;

    [Child("Window/Right/Head")]
    CImage mHeadImg = null!;

    [Child("Window/Right/Frame")]
    CImage mHeadFrameImg = null!;

    [Child("Window/Right/Name")]
    CText mNameText = null!;

    [Child("Window/Right/Desc")]
    CText mDescText = null!;

    [Child("Window/Right/Buff")]
    CText mBuffText = null!;

    [Child("Window/Right/BtnUse")]
    CButton mBtnUse = null!;

    [Child("Window/Right/BtnBuy")]
    CButton mBtnBuy = null!;

    [Child("Window/Right/BtnBuy/Price")]
    CText mPriceText = null!;

    [Child("Window/Right/BtnBuy/Icon")]
    CImage mPriceIcon = null!;

    DHeadFrameInfo? mSelHeadFrameData;

    public SceneObject BuyButton => mBtnBuy.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mMaskBtn.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mHeadSrollRect.SetCellClass<HeadFrameCell>();
        mHeadSrollRect.On<DHeadFrameInfo>(HeadFrameCell.Select, SelHeadFrame);
        mBtnBuy.Clicked.Add(() => RaiseWithFrame(BuyFrame));
        mBtnUse.Clicked.Add(() => RaiseWithFrame(UseFrame));
    }

    void RaiseWithFrame(int clickEvent)
    {
        if (mSelHeadFrameData is { } frame)
            Raise(clickEvent, frame.ID);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        List<DHeadFrameInfo> frames = [.. Tables.Get<DHeadFrameSerializer>()?.mArrays ?? []];
        mHeadSrollRect.Fill(frames);
        if ((frames.Find(static frame => frame.ID == API.Role.HeadFrame) ?? frames.FirstOrDefault()) is { } first)
            SelHeadFrame(first);
    }

    /// <summary>Shows the selected frame again after the player's frames, money or portrait have changed.</summary>
    public void UpdateSelHeadFrame()
    {
        if (mSelHeadFrameData is { } frame)
            SelHeadFrame(frame);
    }

    /// <summary>Selects a frame, and shows it with its buffs and price.</summary>
    void SelHeadFrame(DHeadFrameInfo frame)
    {
        mSelHeadFrameData = frame;
        API.UITools.SetPortrait(mHeadImg, API.Role.RoleIconID);
        API.UITools.SetHeadFrame(mHeadFrameImg, frame.Img, FrameSize);
        mNameText.text = API.Text.GetNameString(frame.Name);
        var buffs = frame.Buff.Select(static id => API.Buff.GetBufferInfo(id)).OfType<BufferInfo>();
        mBuffText.text = string.Join(
            '\n',
            buffs.Select(static buff =>
                API.Text.GetUIString("UI_Skin_WhileInUse", API.Text.GetBuffString(buff.BuffDes))
            )
        );
        ShowButtons(frame);
        ShowPrice(frame);
    }

    void ShowButtons(DHeadFrameInfo frame)
    {
        var canUse = PortraitRules.CanUse(
            frame.ObtainType,
            isOwned: API.UIService.Running<ChangeFramePanelService>()?.HasFrame(frame.ID) == true
        );
        mBtnUse.Owner.SetActive(canUse);
        mBtnUse.Interactable = API.Role.HeadFrame != frame.ID;
        mBtnBuy.Owner.SetActive(!canUse && frame.ObtainType == HeadFrameObainType.Buy);
        mDescText.Owner.SetActive(!canUse && frame.ObtainType == HeadFrameObainType.UseItem);
        // If the item that contains the frame is in the bag, tell the player to use it there.
        var isInBag = MaterialInfoService.Count(frame.Name) > 0;
        mDescText.text = API.Text.GetUIString(isInBag ? "UI_ChangeFrame_InBag" : frame.Desc);
    }

    void ShowPrice(DHeadFrameInfo frame)
    {
        // The button stays clickable, because the server then says what is missing.
        mBtnBuy.LooksDisabled = CapitalService.Count(frame.MoneyType) < frame.Price;
        mPriceText.text = API.Text.GetUIString(
            mBtnBuy.LooksDisabled ? "StaticsFontColorRed2" : "StaticsFontColorGreen",
            frame.Price
        );
        mPriceIcon.ChangeSprite(
            frame.MoneyType == (int)CapitalType.CAPITAL_COPPRE ? "UI_MainUI_yinbi" : "UI_MainUI_zhuang"
        );
    }
}

/// <summary>A frame in the list, around the player's portrait.</summary>
[Layout("HeadFrameCell")]
public sealed class HeadFrameCell : ScrollCellBase
{
    /// <summary>Raised with the table row of the frame that was clicked.</summary>
    public const int Select = 1001;

    const int FrameSize = 110;

    [Child("Head")]
    CImage photo = null!;

    [Child("Frame")]
    CImage headFrame = null!;

    [Child("Name")]
    CText nameText = null!;

    [Child("Button")]
    CButton itembtn = null!;

    public override void Init()
    {
        base.Init();
        itembtn.Clicked.Add(() => Raise(Select, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DHeadFrameInfo frame)
            return;
        API.UITools.SetPortrait(photo, API.Role.RoleIconID);
        API.UITools.SetHeadFrame(headFrame, frame.Img, FrameSize);
        nameText.text = API.Text.GetNameString(frame.Name);
    }
}
